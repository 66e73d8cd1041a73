#include "Classes/guide/GCWelcomDialog.h"

#include "Classes/Common/LabelTools.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/action.h"

namespace ZR {

namespace {

const bool registered =
    RegisterScreen<GCWelcomDialog>({.name = "GCWelcomDialog", .touch = {.priority = -1000}});

}  // namespace

GCWelcomDialog::GCWelcomDialog() {
    Bind().member("m_pBgSprite", m_pBgSprite);
    Bind().member("m_pTextLabel", m_pTextLabel);
    Bind().member("m_pPoint", m_pPoint);
}

GCWelcomDialog::~GCWelcomDialog() {
    Post(EVENT_GC_BEGIN_GUIDE, -1);
}

void GCWelcomDialog::Initialization() {
    m_pTextLabel->setDimensions({m_pBgSprite->contentSize().width / 2, 0});
    Tools::ScaleFont(*m_pTextLabel);
}

void GCWelcomDialog::setTextLabel(std::string_view text) {
    m_pTextLabel->setText(text);
}

void GCWelcomDialog::createArrow() {
    const auto arrow = ink::Sprite::create("arrow-icon.png");
    arrow->runAction(
        ink::repeatForever(ink::sequence({ink::jumpTo(0.9f, {0, 25}, 0, 3), ink::place({0, 0})})));
    m_pPoint->addChild(arrow);
}

bool GCWelcomDialog::ccTouchBegan(ink::Touch*) {
    removeFromParent();
    return true;
}

ink::Ref<GCWelcomDialog> getWelcomDialog(std::string_view text) {
    const ink::Ref<Screen> screen = GameEventProcessCenter::LoadCCNode("GCWelcomDialog");
    const ink::Ref<GCWelcomDialog> bubble(dynamic_cast<GCWelcomDialog*>(screen.get()));
    if (bubble) bubble->setTextLabel(text);
    return bubble;
}

}  // namespace ZR
