#include "Classes/dispatch/EventTables.h"

#include <vector>

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/kernel/Post.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/HomeStatus.h"
#include "engine/director.h"
#include "engine/log.h"
#include "engine/sprite.h"

namespace ZR {

namespace {

// --- Dialogs ------------------------------------------------------------------------------------

// An event's argument that the dialog reads from a named variable while it loads.
enum ParameterKind { NUMBER, TEXT };
struct Parameter {
    const char* variable;
    ParameterKind kind;
};

struct Opener {
    EventId event;
    const char* screen;
    std::vector<Parameter> parameters = {};
    int z = Z_DIALOG;
    int tag = ink::kNoTag;
};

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

bool OpenDialog(const EVENT& event) {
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
    const auto number = [&](std::size_t i) {
        return i < parts.size() ? StringUtil::IntValue(parts[i]) : 0;
    };
    if (parts.size() >= 3) SetVariable("positionState", number(2));
    SetVariable("promptIndex", number(0));
    SetVariable("whichWeed", number(1));
    GameEventProcessCenter::OpenScreen("CCRemoveWeedLayer", Z_DIALOG, ink::kNoTag, event);
}

// Without an argument it is the skill that was explained last.
void ShowSkillInfoLayer(const EVENT& event) {
    int& skill = Game().m_SkillInfoId;
    skill = event.Int(0, skill);
    GameEventProcessCenter::OpenScreen("CCSkillInfoLayer", Z_DIALOG, ink::kNoTag, event);
}

// Shows the next of the pop-ups that wait, one an event.
void ShowPushQueueInfosLayer() {
    KGlobalObject& game = Game();
    if (game.m_PushQueueInfos.empty()) return;
    const int info = game.m_PushQueueInfos.front();
    game.m_PushQueueInfos.pop_front();
    if (info >= POPUP_VIP_REWARD && info <= POPUP_SOUL_IN_CAULDRON)
        SetVariable("informationIndex", info);
    if (info == POPUP_LOGIN_PRIZE) {
        const KeepLogingPrizeStateInfo* prize = game.m_pKeepLogingPrizeStateInfo;
        if (prize && prize->m_Days != 0) Post(EVENT_SHOW_KEEP_LOGING_PRIZE_LAYER);
    } else if (info == POPUP_VIP_REWARD || info == POPUP_VIP_GIFT) {
        Post(EVENT_SHOW_HAVE_GIFT_LAYER);
    } else if (info == POPUP_SOUL_IN_CAULDRON) {
        const float soul = GetVariable("JuHunDingSoulInfoDefID", 0.f);
        Post(EVENT_SHOW_SOUL_PROMPT_LAYER, soul);
    }
}

// --- Frames with tabs ---------------------------------------------------------------------------

// A frame shows one content at a time inside its background picture, at a fraction of its size.
struct Frame {
    const char* screen;
    int tag;
    ink::Point contentPlace;
};

const Frame kStrengthening{"CCStrongBgLayer", 0, {0.015f, 0.08f}};
const Frame kRankings{"CCRankLayer", TAG_RANK_FRAME, {0.02f, 0.08f}};
const Frame kSouls{"CCAstrologyLayer", 0, {0.02f, 0.025f}};

struct Content {
    const Frame& frame;
    const char* screen;
    int tag;
    EventId show;
    EventId remove;
};

const Content kContents[] = {
    {kStrengthening, "CCStrongDragonLayer", 1, EVENT_SHOW_STRONG_DRAGON_LAYER,
     EVENT_REMOVE_STRONG_DRAGON_LAYER},
    {kStrengthening, "CCStrongWeaponLayer", 2, EVENT_SHOW_STRONG_WEAPON_LAYER,
     EVENT_REMOVE_STRONG_WEAPON_LAYER},
    {kStrengthening, "CCStoneCreateLayer", 3, EVENT_SHOW_STONE_CREATE_LAYER,
     EVENT_REMOVE_STONE_CREATE_LAYER},
    {kStrengthening, "CCStoneStrongLayer", 4, EVENT_SHOW_STONE_STRONG_LAYER,
     EVENT_REMOVE_STONE_STRONG_LAYER},
    {kRankings, "CCAceRankLayer", 21, EVENT_SHOW_ACE_RANK_LAYER, EVENT_REMOVE_ACE_RANK_LAYER},
    {kRankings, "CCAttackRankLayer", 22, EVENT_SHOW_ATTACK_RANK_LAYER,
     EVENT_REMOVE_ATTACK_RANK_LAYER},
    {kRankings, "CCDeffenceRankLayer", 23, EVENT_SHOW_DEFFENCE_RANK_LAYER,
     EVENT_REMOVE_DEFFENCE_RANK_LAYER},
    {kRankings, "CCAthleticsRankLayer", 24, EVENT_SHOW_ATHLETICS_RANK_LAYER,
     EVENT_REMOVE_ATHLETICS_RANK_LAYER},
    {kSouls, "CCSoulInnLayer", 1, EVENT_SHOW_SOUL_INN_LAYER, EVENT_REMOVE_SOUL_INN_LAYER},
    {kSouls, "CCMySoulLayer", 2, EVENT_SHOW_MY_SOUL_LAYER, EVENT_REMOVE_MY_SOUL_LAYER},
    {kSouls, "CCSoulIllustrationsLayer", 3, EVENT_SHOW_SOUL_ILLUSTRATION_LAYER,
     EVENT_REMOVE_SOUL_ILLUSTRATION_LAYER},
    {kSouls, "CCAstrologyUpLayer", 4, EVENT_SHOW_ASTROLOGY_UP, EVENT_REMOVE_ASTROLOGY_UP_LAYER},
};

ink::Sprite* BackgroundOf(const Frame& frame) {
    // By its class: two frames share one tag on the scene.
    auto* screen = dynamic_cast<FrameScreen*>(GameEventProcessCenter::FindScreen(frame.screen));
    return screen ? screen->GetBgSprite() : nullptr;
}

void ShowContent(const Content& content) {
    if (!BackgroundOf(content.frame)) return;
    const ink::Ref<Screen> screen = GameEventProcessCenter::LoadCCNode(content.screen);
    ink::Sprite* background = BackgroundOf(content.frame);
    if (!screen || !background) return;
    screen->setPosition(background->contentSize().at(content.frame.contentPlace));
    background->addChild(screen, 0, content.tag);
}

bool ChangeContent(const EVENT& event) {
    for (const Content& content : kContents) {
        if (content.show == event.id) {
            ShowContent(content);
            return true;
        }
        if (content.remove == event.id) {
            if (ink::Sprite* background = BackgroundOf(content.frame)) {
                background->removeChildByTag(content.tag);
            }
            return true;
        }
    }
    return false;
}

void ShowFrame(const Frame& frame, EventId firstContent) {
    if (!GameEventProcessCenter::OpenScreen(frame.screen, Z_DIALOG, frame.tag)) return;
    ChangeContent(EVENT{firstContent});
}

void ShowStrongLayer() {
    const float onStatues = GetVariable("StoneStrong", 0.f);
    if (onStatues == 1) {
        ShowFrame(kStrengthening, EVENT_SHOW_STONE_STRONG_LAYER);
        SetVariable("StoneStrong", 0);
    } else {
        ShowFrame(kStrengthening, EVENT_SHOW_STRONG_DRAGON_LAYER);
    }
}

void ShowRankLayer(const EVENT& event) {
    const int tab = event.Int(0);
    SetVariable("RankIndex", tab);
    ShowFrame(kRankings, tab == 4 ? EVENT_SHOW_ATHLETICS_RANK_LAYER : EVENT_SHOW_ATTACK_RANK_LAYER);
}

bool OpenFrame(const EVENT& event) {
    switch (event.id) {
        case EVENT_SHOW_STRONG_LAYER:
        case EVENT_SHOW_STRONG_LAYER_ALIAS:
            ShowStrongLayer();
            return true;
        case EVENT_SHOW_RANK_LAYER:
            ShowRankLayer(event);
            return true;
        case EVENT_SHOW_ASTROLOGY_LAYER:
            ShowFrame(kSouls, EVENT_SHOW_SOUL_INN_LAYER);
            return true;
        default:
            return false;
    }
}

// --- Scenes -------------------------------------------------------------------------------------

void RemoveFromScene(std::initializer_list<int> tags) {
    ink::Scene* scene = GameEventProcessCenter::g_pScene.get();
    for (const int tag : tags) {
        if (scene) scene->removeChildByTag(tag);
    }
}

// What a switch does first, for the events that may stay on their scene.
void StopForSwitch() {
    GameEventProcessCenter::PurgeCaches();
    Audio().stopBackgroundMusic(true);
}

void ShowBattleScence(const EVENT& event) {
    KGlobalObject& game = Game();
    game.m_BattleType = event.Int(0, game.m_BattleType);
    game.m_GuideBattleIndex = event.Int(1, game.m_GuideBattleIndex);
    GameEventProcessCenter::SwitchScene("CCBattleLayer", TAG_BATTLE_LAYER);
}

// The battle is rebuilt in place, after a retry or for the next fight.
void ResetBattleScence() {
    StopForSwitch();
    if (!GameEventProcessCenter::g_pScene) return;
    RemoveFromScene(
        {TAG_BATTLE_LAYER, TAG_BATTLE_UP_LAYER, TAG_BATTLE_PK_LAYER, TAG_BATTLE_SKILL_LAYER});
    for (const char* result :
         {"CCBattleWinLayer", "CCBattleLostLayer", "CCPKWinLayer", "CCPKLostLayer"}) {
        if (Screen* screen = GameEventProcessCenter::FindScreen(result)) screen->removeFromParent();
    }
    GameEventProcessCenter::OpenScreen("CCBattleLayer", 0, TAG_BATTLE_LAYER);
    GameEventProcessCenter::OpenScreen("CCBattleUpLayer", 1, TAG_BATTLE_UP_LAYER);
}

void ShowBattleUPLayer() {
    if (GameEventProcessCenter::FindScreen("CCBattleUpLayer")) return;
    GameEventProcessCenter::OpenScreen("CCBattleUpLayer", 1, TAG_BATTLE_UP_LAYER);
}

void ShowBaseScence() {
    GameEventProcessCenter::SwitchScene("CCBaseBackLayer", TAG_BASE_BACK_LAYER);
}

void ResetBaseScence() {
    if (!GameEventProcessCenter::g_pScene) return StopForSwitch();
    RemoveFromScene({TAG_BASE_BACK_LAYER, TAG_BASE_MENU_TOP_LAYER, TAG_BASE_MENU_BOTTOM_LAYER,
                     TAG_ACTIVITY_LAYER});
    ShowBaseScence();
}

void ShowLoginScence() {
    if (GameEventProcessCenter::FindScreen("CCLoginLayer")) return StopForSwitch();
    GameEventProcessCenter::SwitchScene("CCLoginLayer", TAG_LOGIN_LAYER);
}

bool ChangeScene(const EVENT& event) {
    switch (event.id) {
        case EVENT_SHOW_BATTLE_SCENCE:
            ShowBattleScence(event);
            return true;
        case EVENT_RESET_BATTLE_SCENCE:
            ResetBattleScence();
            return true;
        case EVENT_SHOW_BASE_SCENCE:
            ShowBaseScence();
            return true;
        case EVENT_RESET_BASE_SCENCE:
            ResetBaseScence();
            return true;
        case EVENT_SHOW_WORLD_SCENCE:
            GameEventProcessCenter::SwitchScene("CCWorldTitleLayer");
            return true;
        case EVENT_SHOW_LOGIN_SCENCE:
            ShowLoginScence();
            return true;
        case EVENT_SHOW_SELECT_ROLE_SCENCE:
            GameEventProcessCenter::SwitchScene("CCSelectRoleLayer");
            return true;
        case EVENT_SHOW_BEGIN_LAYER:
            GameEventProcessCenter::SwitchScene("CCBeginLayer");
            return true;
        case EVENT_SHOW_BATTLE_UP_LAYER:
            ShowBattleUPLayer();
            return true;
        case EVENT_DO_CG_OVER:
            Post(EVENT_SHOW_BATTLE_SCENCE, int{BATTLE_KIND_DEMO}, -1);
            return true;
        case EVENT_DO_CG_JUMP:
        case EVENT_DO_BATTLE_SHOW_OVER:
            Post(EVENT_SHOW_BASE_SCENCE);
            return true;
        default:
            return false;
    }
}

}  // namespace

std::vector<EventId> EventsThatOpen(std::string_view screen) {
    // Those that a switch treats one by one.
    static const std::vector<Opener> special = {
        {EVENT_SHOW_BATTLE_SCENCE, "CCBattleLayer"},
        {EVENT_SHOW_BATTLE_SCENCE, "CCBattleUpLayer"},
        {EVENT_SHOW_BASE_SCENCE, "CCBaseBackLayer"},
        {EVENT_SHOW_WORLD_SCENCE, "CCWorldTitleLayer"},
        {EVENT_SHOW_LOGIN_SCENCE, "CCLoginLayer"},
        {EVENT_SHOW_SELECT_ROLE_SCENCE, "CCSelectRoleLayer"},
        {EVENT_SHOW_BEGIN_LAYER, "CCBeginLayer"},
        {EVENT_SHOW_STRONG_LAYER, kStrengthening.screen},
        {EVENT_SHOW_RANK_LAYER, kRankings.screen},
        {EVENT_SHOW_ASTROLOGY_LAYER, kSouls.screen},
        {EVENT_SHOW_REMOVE_WEED_LAYER, "CCRemoveWeedLayer"},
        {EVENT_SHOW_SKILL_INFO_LAYER, "CCSkillInfoLayer"},
    };
    for (const Content& content : kContents) {
        if (content.screen == screen) return EventsThatOpen(content.frame.screen);
    }
    std::vector<EventId> events;
    for (const std::vector<Opener>* table : {&Openers(), &special}) {
        for (const Opener& opener : *table) {
            if (opener.screen == screen) events.push_back(opener.event);
        }
    }
    return events;
}

bool HandleByTables(const EVENT& event) {
    switch (event.id) {
        case EVENT_REMOVE_SOUL_INN_CHARGE_LAYER:
            RemoveFromScene({TAG_SOUL_INN_CHARGE_LAYER});
            return true;
        case EVENT_SHOW_REMOVE_WEED_LAYER:
            ShowRemoveWeedLayer(event);
            return true;
        case EVENT_SHOW_SKILL_INFO_LAYER:
            ShowSkillInfoLayer(event);
            return true;
        case EVENT_SHOW_PUSH_QUEUE_INFOS_LAYER:
            ShowPushQueueInfosLayer();
            return true;
        case EVENT_DO_REMOVE_UNUSED_TEXTURE:
            ink::Director::instance().purgeCachedData();
            return true;
        case EVENT_DO_RELOAD_USING_TEXTURE:
            ink::TextureCache::instance().logContents();
            return true;
        case EVENT_LOAD_SCENCE_DATA:  // the home set-up adds the bars
        case EVENT_SHOW_SYSTEM_LAYER:
        case EVENT_RESERVED_195:
            return true;
        default:
            return ChangeScene(event) || OpenFrame(event) || OpenDialog(event) ||
                   ChangeContent(event);
    }
}

}  // namespace ZR
