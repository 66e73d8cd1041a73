// The events that put a dialog on the current scene.

#include "Classes/dispatch/EventTables.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/JuhundingSoulInfo.h"
#include "engine/log.h"

namespace ZR {

namespace {

// An event's argument that the dialog reads from a named variable while it loads.
enum ParameterKind { NUMBER, TEXT };
// A parameter's position in its opener's list is the position of the argument in the event. For
// EVENT_SHOW_SOUL_INFO_LAYER argument 0 goes to "soulinfoid" and argument 1 to "srctype", so
// reordering the list means reordering the arguments wherever the event is posted.
struct Parameter {
    const char* variable;
    ParameterKind kind;
};

// One row of the table: the event, the screen that it loads, and how that screen is put on the
// scene. A row that needs its own z but no parameters has to write an empty list in between.
struct Opener {
    EventId event;
    const char* screen;
    std::vector<Parameter> parameters = {};
    int z = Z_DIALOG;
    // Needed only by a dialog that is looked up or removed by tag later, as the soul inn's charge
    // dialog is by its remove event.
    int tag = ink::kNoTag;
};

// Built at the first call and shared by the opening and the listing of dialogs, so a new row
// serves both.
const std::vector<Opener>& Openers() {
    static const std::vector<Opener> openers = {
        {EVENT_SHOW_TEAR_PACK_LAYER, "CCTearPackLayer"},
        {EVENT_SHOW_SOCIAL_LAYER, "CCSocialLayer", {}, 0},
        {EVENT_SHOW_ROLE_INFO_LAYER, "CCRoleLayer"},
        {EVENT_SHOW_AUTO_MAT_LAYER, "CCAutoMatLayer"},
        {EVENT_SHOW_REGISTERED_LAYER, "CCRegisteredLayer", {}, 0},
        {EVENT_SHOW_HUNG_UP_LAYER, "CCHangUpLayer"},
        {EVENT_SHOW_LOGIN_INFO_LAYER, "CCLoginInfoLayer", {}, 0},
        {EVENT_SHOW_MAKER_INFO_LAYER, "CCMakerInfoLayer", {}, 0},
        {EVENT_SHOW_ABOUT_INFO_LAYER, "CCAboutInfoLayer", {}, 0},
        {EVENT_SHOW_SET_INFO_LAYER, "CCSetInfoLayer"},
        {EVENT_SHOW_MODIFY_INFO_LAYER, "CCModifyInfoLayer", {}, 0},
        {EVENT_SHOW_SOUL_PROMPT_LAYER, "CCSoulPromptLayer", {{"soulPromptSoulDefId", NUMBER}}},
        {EVENT_SHOW_DUPLICATE_LAYER, "CCLevelLayer", {{"castledefid", TEXT}}},
        {EVENT_SHOW_MAGIC_LIBRARY_LAYER, "CCMagicLibraryLayer"},
        {EVENT_SHOW_PLAYER_INFO_OPERATE_LAYER, "CCPlayerInforOperateLayer"},
        {EVENT_SHOW_WEAPON_INTRO_LAYER, "CCWeaponIntroLayer", {{"whichWeapon", NUMBER}}},
        {EVENT_SHOW_SOUL_INFO_LAYER, "CCSoulInfoLayer", {{"soulinfoid", TEXT}, {"srctype", TEXT}}},
        {EVENT_SHOW_ZHONGJUNZHANG_LAYER, "CCZhongjunzhangLayer"},
        {EVENT_SHOW_ASTROLOGY_PROMPT_LAYER, "CCAstrologyPromptLayer"},
        {EVENT_SHOW_BAIMUFANG_LAYER, "CCBaimufangLayer"},
        {EVENT_SHOW_WUJINPU_LAYER, "CCWujinpuLayer"},
        {EVENT_SHOW_ZIZHONGYING_LAYER, "CCZizhongyingLayer"},
        {EVENT_SHOW_MENU_TOP_LAYER, "CCBaseMenuTopLayer", {}, 0},
        {EVENT_SHOW_BATTLE_WIN_LAYER, "CCBattleWinLayer"},
        {EVENT_SHOW_BATTLE_LOST_LAYER, "CCBattleLostLayer"},
        {EVENT_SHOW_BATTLE_PK_LAYER,
         "CCBattlePKLayer",
         {{"vsdataid", TEXT}},
         Z_BATTLE_PK,
         TAG_BATTLE_PK_LAYER},
        {EVENT_SHOW_BATTLE_SKILL_ANI_LAYER,
         "CCBattleSkillLayer",
         {},
         Z_DIALOG,
         TAG_BATTLE_SKILL_LAYER},
        {EVENT_SHOW_RANK_PROMPT_LAYER, "CCRankPromptLayer", {{"rankPromptIndex", NUMBER}}},
        {EVENT_SHOW_STATION_LETTERS_LAYER, "CCStationLettersLayer"},
        {EVENT_SHOW_STRONG_PROMPT_LAYER, "CCStrongPromptLayer"},
        {EVENT_SHOW_VIP_LAYER, "CCVipLayer"},
        {EVENT_SHOW_RAIDER_LAYER, "CCRaiderLayer", {{"GongLueItemIndex", NUMBER}}},
        {EVENT_SHOW_PLAYER_LETTER_LAYER, "CCPlayerLetterLayer"},
        {EVENT_SHOW_JUHUNDING_LAYER, "CCJuHunDingLayer"},
        {EVENT_SHOW_UPGRADE_LAYER, "CCUpgradeLayer"},
        {EVENT_SHOW_TALK_LAYER, "CCTalkLayer"},
        {EVENT_SHOW_GIFT_LAYER, "CCGiftLayer"},
        {EVENT_SHOW_HAVE_GIFT_LAYER, "CCHaveGiftLayer"},
        {EVENT_SHOW_PAY_LAYER, "CCPayLayer", {{"ShowPayLayerFlag", NUMBER}}},
        {EVENT_SHOW_BUY_INPUT_LAYER, "CCBuyInputLayer", {}, Z_BUY_INPUT},
        {EVENT_SHOW_KEEP_LOGING_PRIZE_LAYER, "CCKeepLogingPrizeLayer"},
        {EVENT_SHOW_ANNOUNCEMENT_LAYER, "CCAnnouncementLayer"},
        {EVENT_SHOW_CAN_BAI_LAYER, "CCBaiErGeLayer"},
        {EVENT_SHOW_QMZJ_LAYER, "CCQMZJLayer"},
        {EVENT_SHOW_WORDS_WAR_LAYER, "CCWordsWarLayer"},
        {EVENT_SHOW_GGZJ_LAYER, "CCGGZJLayer", {{"ContinueGGZJ", NUMBER}}},
        {EVENT_SHOW_GGZJ_WIN_LAYER, "CCGGZJWinLayer"},
        {EVENT_SHOW_ACHIEVEMENT_LAYER, "CCAchievementLayer"},
        {EVENT_SHOW_CHIP_SNAT_LAYER, "CCChipSnatchLayer", {{"ChipStoneDefId", NUMBER}}},
        {EVENT_SHOW_SOUL_INN_CHARGE_LAYER,
         "CCSoulInnChargeLayer",
         {},
         Z_DIALOG,
         TAG_SOUL_INN_CHARGE_LAYER},
        {EVENT_SHOW_MONEY_EXCHANGE_LAYER,
         "CCMoneyExchangeLayer",
         {},
         Z_DIALOG,
         TAG_MONEY_EXCHANGE_LAYER},
        {EVENT_SHOW_SOUL_BALL_CONFIG_LAYER,
         "CCSoulBallConfigLayer",
         {},
         Z_DIALOG,
         TAG_SOUL_BALL_CONFIG_LAYER},
        {EVENT_SHOW_PUSH_STONE_LAYER, "CCPushStoneLayer"},
        {EVENT_SHOW_CONTACT_GM_LAYER, "CCContactGMLayer"},
        {EVENT_SHOW_JJC_SELECT_LAYER, "CCJJCSelectLayer", {{"JJCContinueFlag", NUMBER}}},
        {EVENT_SHOW_JJC_CONFIRM_LAYER, "CCJJCConfirmLayer"},
        {EVENT_SHOW_BATTLEFIELD_LAYER, "CCBattlefieldLayer"},
        {EVENT_SHOW_PK_WIN_LAYER, "CCPKWinLayer"},
        {EVENT_SHOW_PK_LOST_LAYER, "CCPKLostLayer"},
        {EVENT_SHOW_JJC_REWARD_LAYER, "CCJJCRewardLayer"},
    };
    return openers;
}

// Must run before the screen is opened, since the dialog reads the variables while it loads. An
// event with more arguments than the row has parameters leaves the rest unstored; they still reach
// OpenScreen with the event.
void StoreParameters(const Opener& opener, const EVENT& event) {
    for (std::size_t i = 0; i < opener.parameters.size(); ++i) {
        const Parameter& parameter = opener.parameters[i];
        if (parameter.kind == TEXT) {
            SetVariable(parameter.variable, event.Text(i));
        } else {
            SetVariable(parameter.variable, event.Int(i));
        }
    }
}

// The first row with the event's id wins, so a second row for the same event would not be reached.
// True means that the event belongs to this table, whether or not the screen could be opened.
bool OpenByTable(const EVENT& event) {
    for (const Opener& opener : Openers()) {
        if (opener.event != event.id) continue;
        StoreParameters(opener, event);
        GameEventProcessCenter::OpenScreen(opener.screen, opener.z, opener.tag, event);
        return true;
    }
    return false;
}

// The weed prompt's three numbers travel in one text.
void ShowRemoveWeedLayer(const EVENT& event) {
    ink::log("parameter is %s", event.Text(0).c_str());
    const std::vector<std::string> parts = StringUtil::Split(event.Text(0), "_");
    // A part that is missing counts as 0, so a short text doesn't read past the end.
    const auto number = [&](std::size_t i) {
        return i < parts.size() ? StringUtil::IntValue(parts[i]) : 0;
    };
    // The text "3_1_2" sets "promptIndex" to 3, "whichWeed" to 1 and "positionState" to 2. With
    // "3_1" there is no third part, and "positionState" keeps the value it had, where the other
    // two would become 0.
    if (parts.size() >= 3) SetVariable("positionState", number(2));
    SetVariable("promptIndex", number(0));
    SetVariable("whichWeed", number(1));
    GameEventProcessCenter::OpenScreen("CCRemoveWeedLayer", Z_DIALOG, ink::kNoTag, event);
}

// Without an argument it is the skill that was explained last.
void ShowSkillInfoLayer(const EVENT& event) {
    // A reference, so the assignment below also stores the skill for the next event that comes
    // without an argument. The old value is read as the default before it is overwritten.
    int& skill = Game().m_SkillInfoId;
    skill = event.Int(0, skill);
    GameEventProcessCenter::OpenScreen("CCSkillInfoLayer", Z_DIALOG, ink::kNoTag, event);
}

// Shows the next of the pop-ups that wait, one an event.
void ShowPushQueueInfosLayer() {
    KGlobalObject& game = Game();
    if (game.m_PushQueueInfos.empty()) return;
    const int info = game.m_PushQueueInfos.front();
    // Taken off before it is looked at, so an entry that turns out to have nothing to show is used
    // up and can't block those behind it.
    game.m_PushQueueInfos.pop_front();
    // Set before the popup's event is posted. The gift popup's row in the table has no parameters,
    // so this variable is what tells a VIP reward from a VIP gift.
    if (info >= POPUP_VIP_REWARD && info <= POPUP_SOUL_IN_CAULDRON)
        SetVariable("informationIndex", info);
    if (info == POPUP_LOGIN_PRIZE) {
        const KeepLogingPrizeStateInfo* prize = game.m_pKeepLogingPrizeStateInfo;
        // Without a prize record, or with 0 days in it, nothing is shown for this event; the next
        // entry waits for the next one.
        if (prize && prize->m_Days != 0) Post(EVENT_SHOW_KEEP_LOGING_PRIZE_LAYER);
    } else if (info == POPUP_VIP_REWARD || info == POPUP_VIP_GIFT) {
        Post(EVENT_SHOW_HAVE_GIFT_LAYER);
    } else if (info == POPUP_SOUL_IN_CAULDRON) {
        // The id travels as argument 0, which the table stores in "soulPromptSoulDefId".
        Post(EVENT_SHOW_SOUL_PROMPT_LAYER, game.m_pJuhundingSoulInfo.Make().m_SoulDefId);
    }
}

}  // namespace

// Events that need more than storing arguments and opening a screen are handled by name; the rest
// go to the table. False means that the event is no dialog's, and the caller may pass it on.
bool OpenDialog(const EVENT& event) {
    switch (event.id) {
        case EVENT_SHOW_REMOVE_WEED_LAYER:
            ShowRemoveWeedLayer(event);
            return true;
        case EVENT_SHOW_SKILL_INFO_LAYER:
            ShowSkillInfoLayer(event);
            return true;
        case EVENT_SHOW_PUSH_QUEUE_INFOS_LAYER:
            ShowPushQueueInfosLayer();
            return true;
        case EVENT_REMOVE_SOUL_INN_CHARGE_LAYER:
            // Found by the tag that its row in the table gives it, so the two must name the same
            // one.
            GameEventProcessCenter::RemoveFromScene({TAG_SOUL_INN_CHARGE_LAYER});
            return true;
        default:
            return OpenByTable(event);
    }
}

// The first two rows stand here by hand, because their events are handled outside the table;
// another such screen has to be added here as well. The pop-up queue and the removal name no
// screen of their own and are left out.
std::vector<ScreenEvent> ListDialogEvents() {
    std::vector<ScreenEvent> rows = {{EVENT_SHOW_REMOVE_WEED_LAYER, "CCRemoveWeedLayer"},
                                     {EVENT_SHOW_SKILL_INFO_LAYER, "CCSkillInfoLayer"}};
    for (const Opener& opener : Openers())
        rows.push_back({opener.event, opener.screen});
    return rows;
}

}  // namespace ZR
