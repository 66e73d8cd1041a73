/*
 * Shows what lies over the battlefield: a banner for each side, the slots of the souls, the
 * countdown and a skill's prelude. InitBaseBattleInfo sorts the balls, gives them slots and notes
 * each slot under its ball's key. Later events bring just such a key, and SeatOf joins the slot
 * with the ball's present data; keys without a slot are ignored. The table also registers the
 * methods for the shot and the overlays, which stand in BattleShot.cpp.
 */
#include "Classes/view/battle_display/CCBattleUpLayer.h"

#include <algorithm>

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/FightingSouls.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/PlayerData.h"
#include "engine/action.h"

namespace ZR {

namespace {

using Display = CCBattleUpLayer;

// The argument is "side_hp_hpMax".
void RelayWall(Display& display, const std::string& wall) {
    // "1_80_100" sets the wall of side 1 to 80 of 100. A text with fewer than three numbers
    // changes nothing.
    const std::vector<int> numbers = StringUtil::SplitNumbers(wall);
    if (numbers.size() >= 3) display.UpdatePlayerHP(numbers[0], numbers[1], numbers[2]);
}

// The battle screen's replay takes EVENT_SKILL_INITIATE_EFFECT too, and this rank sets the display
// apart from it in the order of calls.
constexpr int kAfterTheField = 1;

// The error view's code is read from the event itself, because the battle screen also posts that
// event without one.
const bool registered = RegisterScreen<Display>({
    .name = "CCBattleUpLayer",
    .events =
        {
            {EVENT_SHOW_ERROR_VIEW,
             [](Display& display, const EVENT& event) { display.ShowErrorView(event.Int(0)); }},
            {EVENT_SHOW_READY, &Display::ShowReady},
            {EVENT_SHOW_GO, &Display::ShowGo},
            {EVENT_START_READY_BATTLE, &Display::StartReadyBattle},
            {EVENT_UPDATE_PLAYER_HP, RelayWall},
            {EVENT_INIT_BASE_BATTLE_INFO, &Display::InitBaseBattleInfo},
            {EVENT_UPDATE_WUHUN_INFO, &Display::UpdateWuhunInfo},
            {EVENT_UPDATE_BATTLE_SOUL_HP, &Display::UpdateBattleSoulHP},
            {EVENT_UPDATE_BATTLE_SOUL_PP, &Display::UpdateBattleSoulPP},
            {EVENT_SKILL_INITIATE_EFFECT, &Display::ShowSkillInitiateEffect, kAfterTheField},
            {EVENT_GC_SHOW_TIP, &Display::GCShowTip},
            {EVENT_SHOW_MASK_VIEW, &Display::ShowMaskView},
            {EVENT_REMOVE_MASK_VIEW, &Display::RemoveMaskView},
            {EVENT_START_BATTLE_CD, &Display::StartCD},
            {EVENT_PAUSE_BATTLE_CD, &Display::PauseCD},
            {EVENT_RESUME_BATTLE_CD, &Display::ResumeCD},
            {EVENT_REMOVE_BATTLE_READY_SOUND, &Display::RemoveBattleReadySound},
        },
});

}  // namespace

// Banners and slots are each bound under numbers from 1, so the count starts over between the two
// loops.
CCBattleUpLayer::CCBattleUpLayer() {
    int number = 0;
    for (SideBanner& banner : m_Banners)
        banner.Bind(Bind(), ++number);
    number = 0;
    for (SoulSlot& slot : m_Slots)
        slot.Bind(Bind(), ++number);
}

void CCBattleUpLayer::Initialization() {
    for (SoulSlot& slot : m_Slots)
        slot.Initialization();

    // The label starts with the full time, and CDCallFun replaces its text each second.
    m_pCDLabel = Tools::CreateDigits(std::to_string(m_CDTime), "hhsz.png", {10, 15});
    m_pCDLabel->setAnchor({0.5f, 0.5f});
    Tools::AddAt(*m_pCDSprite, m_pCDLabel, {0.5f, 0.6f});

    Audio().preloadEffect(kReadySound);
    // Touches stay off until the walls have arrived, when the battle screen turns them on. A tap
    // before that would fire while they still slide.
    setTouchEnabled(false);
}

// --- Lords and souls ----------------------------------------------------------------------------

void CCBattleUpLayer::InitBaseBattleInfo() {
    const KGlobalObject& game = Game();
    // The first banner is the player's. The other gets an avatar only in a snatch, where the
    // opponent's is known from Game().
    if (game.m_pPlayerData) m_Banners[0].ShowAvatar(game.m_pPlayerData->m_AvatarId);
    if (game.m_BattleType == BATTLE_KIND_SNATCH) m_Banners[1].ShowAvatar(game.m_BattleAvatarId);
    Post(EVENT_SHOW_STONE_SPRITE_INFO_VIEW);

    const auto& balls = game.m_SoulDragonBoneDataMap;
    // Emptied first, because the tutorial can post this event again, and keys would then stand in
    // the order twice.
    m_BallOrder.clear();
    for (const auto& ball : balls)
        m_BallOrder.push_back(ball.first);
    // The map yields balls by its own order and not by the line-up's. Orders 2, 0 and 1 come out
    // as 0, 1 and 2, and balls with equal orders keep the map's sequence.
    std::ranges::stable_sort(m_BallOrder, {},
                             [&](const std::string& key) { return balls.at(key).m_OrderId; });
    for (const Seat& seat : Seats()) {
        seat.slot.Fill(seat.soul);
        m_SlotsByKey.try_emplace(seat.key, &seat.slot);
    }
}

// Seats are worked out anew from the records, so the slots show the balls' present data.
void CCBattleUpLayer::UpdateWuhunInfo() {
    for (const Seat& seat : Seats())
        seat.slot.Refresh(seat.soul);
}

void CCBattleUpLayer::UpdateBattleSoulHP(const std::string& key) {
    // A ball without a slot, such as one beyond kSlotsPerSide, has nothing to update.
    if (const auto seat = SeatOf(key)) seat->slot.ShowHealth(seat->soul);
}

void CCBattleUpLayer::UpdateBattleSoulPP(const std::string& key) {
    if (const auto seat = SeatOf(key)) seat->slot.ShowSkillPoints(seat->soul);
}

void CCBattleUpLayer::UpdatePlayerHP(int side, int hp, int hpMax) {
    if (SideBanner* banner = BannerOf(side)) banner->ShowWall(hp, hpMax);
}

void CCBattleUpLayer::FlashHead(int side) {
    if (SideBanner* banner = BannerOf(side)) banner->Flash();
}

// Deals out slots in line-up order, counting each side for itself. Attackers take the first
// kSlotsPerSide slots and defenders the rest, so the second defender sits at kSlotsPerSide + 1.
std::vector<CCBattleUpLayer::Seat> CCBattleUpLayer::Seats() {
    std::vector<Seat> seats;
    std::array<int, 2> taken{};
    for (const std::string& key : m_BallOrder) {
        const SoulDragonBoneData* ball = FindSoulDragonBoneData(key);
        // The order outlives the records: a tutorial fight replaces the balls that were sorted for
        // aiming.
        if (!ball) continue;
        const int half = ball->m_Side == SIDE_ATTACK ? 0 : 1;
        // Skips the ball but goes on, since the other side may still have room.
        if (taken[half] == kSlotsPerSide) continue;
        seats.push_back({key, *ball, m_Slots[half * kSlotsPerSide + taken[half]++]});
    }
    return seats;
}

// Needs both the ball's record and a slot noted by InitBaseBattleInfo. Callers take an empty
// result as nothing to do.
std::optional<CCBattleUpLayer::Seat> CCBattleUpLayer::SeatOf(const std::string& key) {
    const SoulDragonBoneData* ball = FindSoulDragonBoneData(key);
    const auto slot = m_SlotsByKey.find(key);
    if (!ball || slot == m_SlotsByKey.end()) return std::nullopt;
    return Seat{slot->first, *ball, *slot->second};
}

// Sides count from 1 and banners from 0. The check comes first because the number may stem from an
// event's text.
SideBanner* CCBattleUpLayer::BannerOf(int side) {
    return side == SIDE_ATTACK || side == SIDE_DEFENSE ? &m_Banners[side - 1] : nullptr;
}

// --- The countdown ------------------------------------------------------------------------------

void CCBattleUpLayer::StartCD() {
    schedule(&CCBattleUpLayer::CDCallFun, 1);
}

// It only informs: the replay ends the battle by a count of its own.
void CCBattleUpLayer::CDCallFun(float) {
    // Counts down before showing: from 2 the label goes to 1 and 0, and the next call reaches -1
    // and ends the schedule with 0 still in view.
    if (--m_CDTime < 0) return unschedule(&CCBattleUpLayer::CDCallFun);
    m_pCDLabel->setText(std::to_string(m_CDTime));
}

// --- A skill's prelude --------------------------------------------------------------------------

// The mask shows nothing. It keeps the time, because the display itself is paused by now.
void CCBattleUpLayer::ShowMaskView() {
    // An earlier mask goes first, or its delay would set off a second flash.
    removeChild(m_pMaskLayer.get());
    m_pMaskLayer = ink::Node::create();
    addChild(m_pMaskLayer);
    // The caster's key is read when the delay ends, not when the mask is laid. The event reaches
    // the replay as well as ShowSkillInitiateEffect below.
    const auto flash = [] { Post(EVENT_SKILL_INITIATE_EFFECT, Game().m_SkillCasterKey); };
    m_pMaskLayer->runAction(ink::sequence({ink::delay(0.5f), ink::call({this, flash})}));
}

// Needs only the slot and not the ball's data, so it looks in the map directly.
void CCBattleUpLayer::ShowSkillInitiateEffect(const std::string& key) {
    const auto slot = m_SlotsByKey.find(key);
    if (slot != m_SlotsByKey.end()) slot->second->ShowSkillFlash();
}

void CCBattleUpLayer::RemoveMaskView() {
    removeChild(m_pMaskLayer.get());
    m_pMaskLayer = nullptr;
    // The skill's own animation follows once the mask is gone.
    Post(EVENT_SHOW_BATTLE_SKILL_ANI_LAYER);
}

}  // namespace ZR
