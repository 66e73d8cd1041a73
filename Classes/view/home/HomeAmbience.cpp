// What moves in the home city by itself: birds, sun rays, the cauldron's seal, and the buildings
// that have something to collect.

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/ArenaNews.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/view/home/CCBaseBackLayer.h"
#include "engine/director.h"
#include "engine/random.h"

namespace ZR {

namespace {

constexpr int kBubbleZ = 20;

// In front of the buildings.
constexpr int kBirdZ = 16;
constexpr int kSunZ = 17;

struct Yield {
    int building;
    int BuildStatusInfo::*waits;
};
constexpr Yield kYields[] = {
    {CCBaseBackLayer::LUMBER_MILL, &BuildStatusInfo::m_GetWoodStatus},
    {CCBaseBackLayer::HARDWARE_SHOP, &BuildStatusInfo::m_GetMineralStatus},
    {CCBaseBackLayer::SUPPLY_CAMP, &BuildStatusInfo::m_GetMoneyStatus},
};

}  // namespace

void CCBaseBackLayer::StartAmbience() {
    BirdFly();
    schedule(&CCBaseBackLayer::BirdFly, 20);
    SunShine();
    schedule(&CCBaseBackLayer::SunShine, 25);
    runAction(ink::sequence(
        {ink::delay(5), ink::call({this, [this](ink::Node*) { RequestMarQueeInfo(); }})}));
    schedule(&CCBaseBackLayer::RequestMarQueeInfo, 300);
    WelcomeToArena();
}

void CCBaseBackLayer::RequestMarQueeInfo(float) {
    Post(EVENT_REQUEST_MARQUEE_INFO);
}

// --- Birds and sun ------------------------------------------------------------------------------

void CCBaseBackLayer::BirdFly(float) {
    const ink::Size window = ink::Director::instance().winSize();
    const auto flock = ink::Sprite::create();
    flock->setAnchor({0, 0.5f});
    m_pBgSprite->addChild(flock, kBirdZ);
    const auto upToAQuarter = [] { return static_cast<float>(ink::randomInt(0, 9)) / 40; };
    for (int i = ink::randomInt(3, 7); i > 0; --i) {
        const auto bird = ink::Sprite::create();
        bird->setPosition(upToAQuarter() * window.width, (0.5f + upToAQuarter()) * window.height);
        bird->setScale(0.9f);
        bird->runAction(ActionUtil::PlaySheet("bird", 4, ANIMATION_KEEP_FOREVER));
        flock->addChild(bird);
    }
    flock->runAction(
        ink::sequence({ink::moveBy(10, {m_pBgSprite->contentSize().width, 0}), ink::removeSelf()}));
}

void CCBaseBackLayer::SunShine(float) {
    if (!ink::TextureCache::instance().exists("yangguang.png")) return;
    const auto ray = ink::Sprite::create("yangguang.png");
    ray->setAnchor({0.5f, 1});
    ray->setOpacity(0);
    ray->setBlend(ink::Blend::Additive);
    Tools::AddAt(*m_pBgSprite, ray, {0.25f, 1.4f}, kSunZ);
    // Eight steps a second. They are too small to be seen, and each has half of the city drawn
    // again.
    constexpr int kSteps = 320;
    ray->runAction(ink::inSteps(
        ink::sequence(
            {ink::together({ink::rotateBy(10, -10), ink::fadeTo(10, 150)}), ink::rotateBy(20, -15),
             ink::together({ink::rotateBy(10, -10), ink::fadeTo(10, 0)}), ink::removeSelf()}),
        kSteps));
}

// --- The cauldron's seal ------------------------------------------------------------------------

void CCBaseBackLayer::AddSealBoard() {
    m_pZhaohunCDSprite = ink::Sprite::create("lqsj.png");
    Tools::AddAt(*m_BuildSprites[SOUL_CAULDRON], m_pZhaohunCDSprite, {0.503f, 0.335f});
    m_pZhaohunCDLabel = ink::Label::create("", Tools::kUsualFont, 20);
    Tools::AddAt(*m_pZhaohunCDSprite, m_pZhaohunCDLabel, {0.51f, 0.506f});
    schedule(&CCBaseBackLayer::CDZhaohunCountdown);
}

void CCBaseBackLayer::CDZhaohunCountdown(float) {
    const Juhunding* cauldron = Game().m_pJuhunding;
    const int left = cauldron ? cauldron->m_CountDownOfSearchSoul.SecondsLeft() : 0;
    m_pZhaohunCDSprite->setVisible(left > 0);
    m_pZhaohunCDLabel->setText(Tools::GetTimeWithSecond(left));
}

// --- Yields that wait ---------------------------------------------------------------------------

void CCBaseBackLayer::BuildStatusAction() {
    const BuildStatusInfo* status = Game().m_pBuildStatusInfo;
    if (!status) return;
    for (const auto& [building, waits] : kYields) {
        const ink::Ref<ink::Sprite>& sprite = m_BuildSprites[building];
        if (sprite && status->*waits == 1 && !sprite->hasActions())
            sprite->runAction(ActionUtil::CreateBounce(0.8f));
    }
}

void CCBaseBackLayer::StopBuildAction() {
    const BuildStatusInfo* status = Game().m_pBuildStatusInfo;
    if (!status) return;
    for (const auto& [building, waits] : kYields) {
        const ink::Ref<ink::Sprite>& sprite = m_BuildSprites[building];
        if (!sprite || status->*waits != 0) continue;
        sprite->stopAllActions();
        sprite->setScale(1);
    }
}

// --- The arena ----------------------------------------------------------------------------------

void CCBaseBackLayer::WelcomeToArena() {
    if (!IsArenaNews()) return;
    NoteArenaTold();
    const EVENT greeting{.params = {"竞技场现在开放了，主公可以去与其他玩家进行较量了。"}};
    GameEventProcessCenter::OpenScreen("GCWelcomDialog", kBubbleZ, ink::kNoTag, greeting);
}

}  // namespace ZR
