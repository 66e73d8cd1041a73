#include "Classes/guide/GCWelcomDialog.h"

#include <algorithm>

#include "Classes/dispatch/ArenaNews.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/guide/GCPromptStep.h"
#include "Classes/view/menu/CCBaseMenuBottomLayer.h"
#include "engine/action.h"

namespace ZR {

namespace {

const bool registered =
    RegisterScreen<GCWelcomDialog>({.name = "GCWelcomDialog", .touch = {.priority = TOUCH_GUIDE}});

void RevealArenaUnlessTold() {
    auto* bar = KGlobalObject::Live<CCBaseMenuBottomLayer>();
    if (bar && IsArenaNews()) bar->addChild(getPromptStep(STEP_REVEAL, AT_ARENA_BUTTON));
}

// The city's pop-ups open over its greeting, which would be asked for a touch before them.
bool IsBeneathDialog(const ink::Node& bubble) {
    return std::ranges::any_of(bubble.parent()->children(), [&](const ink::Ref<ink::Node>& other) {
        const auto* dialog = dynamic_cast<const Screen*>(other.get());
        return dialog && dialog->z() >= Z_DIALOG && dialog->z() > bubble.z() &&
               dialog->GetTouchStyle().takesTouches;
    });
}

}  // namespace

GCWelcomDialog::~GCWelcomDialog() {
    ContinueGuide();
}

void GCWelcomDialog::Initialization() {
    m_pTextLabel->setDimensions({m_pBgSprite->contentSize().width / 2, 0});
}

void GCWelcomDialog::OnOpened(const EVENT& event) {
    setTextLabel(event.Text(0));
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

void GCWelcomDialog::createCenterButton(std::string_view text) {
    m_pCenterButton = ink::make<ink::ControlButton>(text, "Marker Felt", 20, "tsicon.png");
    m_pCenterButton->setTitleColor(ink::kWhite);
    m_pCenterButton->addHandler(ink::kTouchDown, {this, [this] { removeFromParent(); }});
    m_pControlPoint->addChild(m_pCenterButton);
}

bool GCWelcomDialog::ccTouchBegan(ink::Touch* touch) {
    if (IsBeneathDialog(*this)) return false;
    if (m_pCenterButton) {
        m_pCenterButton->ccTouchBegan(touch);
    } else {
        RevealArenaUnlessTold();
        removeFromParent();
    }
    return true;
}

ink::Ref<GCWelcomDialog> getWelcomDialog(std::string_view text, std::string_view buttonText,
                                         bool withButton) {
    const ink::Ref<Screen> screen = GameEventProcessCenter::LoadCCNode("GCWelcomDialog");
    const ink::Ref<GCWelcomDialog> bubble(dynamic_cast<GCWelcomDialog*>(screen.get()));
    if (!bubble) return nullptr;
    bubble->setTextLabel(text);
    if (withButton) bubble->createCenterButton(buttonText);
    return bubble;
}

}  // namespace ZR
