#include "Classes/view/card_packs/PackTear.h"

#include <algorithm>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/SpriteTools.h"
#include "engine/director.h"

namespace ZR {

namespace {

constexpr int kFrames = 12;
constexpr int kLeftHalf = 13;
constexpr int kRightHalf = 14;
constexpr float kFlightSeconds = 0.5f;
constexpr ink::Point kTornPlace{0.405f, 0.36f};  // of its left edge, in parts of the panel

std::string SheetOf(int kind) {
    return "tear-" + std::to_string(kind);
}

std::string PictureOf(int kind, int number) {
    return SheetOf(kind) + "-" + std::to_string(number) + ".png";
}

}  // namespace

PackTear::PackTear(ink::Bindings& bind) {
    bind.member("m_pTear", m_pTear);
    bind.member("m_pTearLeft", m_pTearLeft);
    bind.member("m_pTearRight", m_pTearRight);
    bind.member("m_pArrow", m_pArrow);
}

PackTear::~PackTear() {
    for (int kind = 1; kind <= kKinds; ++kind) {
        ink::SpriteFrames::instance().removeSheet(SheetOf(kind) + ".plist");
        ink::TextureCache::instance().remove(PictureOf(kind, kLeftHalf));
        ink::TextureCache::instance().remove(PictureOf(kind, kRightHalf));
    }
}

void PackTear::Measure(float packHeight) {
    const ink::Rect arrow = m_pArrow->boundingBox();
    m_Strip = {arrow.left(), arrow.bottom() - packHeight, 4 * arrow.size.width, packHeight};
    m_Step = std::max(1, int(packHeight / kFrames));
    m_ArrowStart = m_pArrow->position();
    m_PackStart = m_pTear->position();
}

void PackTear::Begin(int kind) {
    EndSparks();  // of a refused pack
    m_Kind = kind;
    m_Index = 0;
    ActionUtil::CreatFrames(SheetOf(kind));  // only now: all three would hold up the screen
    m_pTear->setFrame(ActionUtil::GetSpriteFrame(PictureOf(kind, 1)));
    m_pTear->setAnchor({0.5f, 0.5f});
    m_pTear->setPosition(m_PackStart);
    m_pTear->setVisible(true);
    ShowArrow();
}

bool PackTear::TearTo(ink::Point place) {
    if (!m_Strip.contains(place)) return false;
    if (const int index = CalculateTearSpriteFrameIndex(place); index > m_Index) {
        m_Index = index;
        NextTearSpriteFrame();
        ShowArrow();
    }
    return m_Index == kFrames - 1;
}

int PackTear::CalculateTearSpriteFrameIndex(ink::Point place) const {
    return std::clamp(int(m_Strip.top() - place.y) / m_Step, 1, kFrames - 1);
}

void PackTear::NextTearSpriteFrame() {
    ink::Node& panel = *m_pTear->parent();
    m_pTear->setAnchor({0, 0.5f});
    m_pTear->setPosition(panel.contentSize().at(kTornPlace));
    m_pTear->setFrame(ActionUtil::GetSpriteFrame(PictureOf(m_Kind, m_Index + 1)));
    if (!m_pSparks) m_pSparks = &Tools::AddParticles(panel, "TearSparks.plist", {}, m_pArrow->z());
    m_pSparks->setPosition(m_ArrowStart.x, m_Strip.top() - float(m_Index * m_Step));
}

void PackTear::ShowArrow() {
    m_pArrow->stopAllActions();
    m_pArrow->setPosition(m_ArrowStart.x, m_ArrowStart.y - float(m_Index * m_Step));
    m_pArrow->setVisible(true);
    m_pArrow->runAction(ActionUtil::CreatShakeAnimation({}, SHAKE_VERTICAL));
}

void PackTear::FlyApart(ink::Callback<> gone) {
    m_pTear->setVisible(false);
    m_pArrow->stopAllActions();
    m_pArrow->setVisible(false);
    EndSparks();
    AddLight();

    const auto fly = [this](ink::Sprite& half, int picture, float x, ink::ActionRef then) {
        half.setPicture(PictureOf(m_Kind, picture));
        half.setPosition(m_PackStart);
        half.setOpacity(255);
        half.setVisible(true);
        half.runAction(
            ink::sequence({ink::together({ink::moveTo(kFlightSeconds, {x, m_PackStart.y}),
                                          ink::fadeOut(kFlightSeconds)}),
                           ink::hide(), std::move(then)}));
    };
    const float width = m_pTear->contentSize().width;
    fly(*m_pTearLeft, kLeftHalf, -width, ink::call({this, [gone] { gone(); }}));
    fly(*m_pTearRight, kRightHalf, ink::Director::instance().winSize().width + width, nullptr);
}

void PackTear::EndSparks() {
    if (m_pSparks) m_pSparks->stop();
    m_pSparks = nullptr;
}

// What has welled out of the tear breaks free: rays behind the cards, and sparks before them.
void PackTear::AddLight() {
    ink::Node& panel = *m_pTear->parent();
    const auto rays = ink::Sprite::create("ui-pack-rays.png");
    rays->setPosition(m_PackStart);
    rays->setScale(0.5f);
    rays->runAction(ink::sequence(
        {ink::together({ink::easeOut(ink::scaleTo(0.8f, 1.5f), 3), ink::rotateBy(0.8f, 40),
                        ink::sequence({ink::delay(0.4f), ink::fadeOut(0.4f)})}),
         ink::removeSelf()}));
    panel.addChild(rays);

    Tools::AddParticles(panel, "TearBurst.plist", m_PackStart, m_pArrow->z());
}

}  // namespace ZR
