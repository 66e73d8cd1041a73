#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "Classes/Common/Singleton.h"
#include "Classes/kernel/Owned.h"
#include "Classes/records/SoulDragonBoneData.h"
#include "engine/object.h"

namespace ink {
class Node;
}

namespace ZR {

class MySoulTopSprite;
class NewHandGuideController;

// Records: include the header named beside the members that hold them.
struct AceRankInfo;
struct AchievementInfo;
struct AchievementLayerInfo;
struct ActivityInfo;
struct ActivityStatusInfo;
struct AnnouncementInfo;
struct AutoMatLayerInfo;
struct BaiErGeInfo;
struct Baimufang;
struct BattlefieldInfo;
struct BattleResultInfo;
struct BattleZhongJunZhangInfo;
struct BuildStatusInfo;
struct ChipSnatchInfo;
struct ConstantInfo;
struct DragonBoneInfo;
struct GGZJInfo;
struct GiftLayerInfo;
struct GroundTrash;
struct JJCSelectRoleInfos;
struct Juhunding;
struct JuhundingSoulInfo;
struct Juxianzhuang;
struct JuxianzhuangUpInfo;
struct JuXianZhuangWuHunInfo;
struct KeepLogingPrizeStateInfo;
struct MarQueeInfo;
struct MemcacheQueueInfo;
struct PayInfo;
struct PlayerData;
struct PlayerServerInfo;
struct PushStoneDetailInfo;
struct PushStoneInitInfo;
struct QMZJInfo;
struct ResDownLoadResponInfo;
struct Shenbingku;
struct ShowWeaponInfo;
struct SoulDefInfo;
struct SoulInfo;
struct SoulInnBagInfo;
struct SoulInnInfo;
struct StageData;
struct StoneCreateInfo;
struct StoneSpriteInfo;
struct StoneStrongInfo;
struct StrongInfo;
struct TalkLayerInfo;
struct UserGroundInfo;
struct UserInfo;
struct UserSoulDefInfo;
struct UserWeaponInfo;
struct VipInfo;
struct VSData;
struct WeaponInfo;
struct WeaponStrongInfo;
struct WeaponUpInfo;
struct WinData;
struct WordsWarInfo;
struct WorldTitleInfo;
struct Wujinpu;
struct Zhongjunzhang;
struct Zizhongying;

// KGlobalObject is the game state that screens share for the whole run: what the server has told,
// how far the guide is, and which battle comes next. Everybody reads and writes its members,
// through Game(). A pointer is null until the first reply that fills its record calls Make() on it.
//
// It also finds the live screen of each class. That part stands on its own, so a screen that
// outlives the game state at the end of the process does no harm.
class KGlobalObject : public Singleton<KGlobalObject> {
  public:
    KGlobalObject();
    ~KGlobalObject();
    KGlobalObject(const KGlobalObject&) = delete;
    KGlobalObject& operator=(const KGlobalObject&) = delete;

    // The live screen of a class, or null: `Live<CCVipLayer>()`. RegisterScreen sees to it that
    // every new screen says SetLive. The newest one holds the word until it begins to die, and the
    // late death of an older one changes nothing.
    template <class T>
    static T* Live() {
        return Word<T>().get();
    }
    template <class T>
    static void SetLive(T* screen) {
        Word<T>() = screen;
    }

    // The player and the server (PlayerData.h, ConstantInfo.h, PlayerServerInfo.h)
    Owned<PlayerData> m_pPlayerData;
    Owned<UserInfo> m_pUserInfo;
    Owned<ConstantInfo> m_pConstantInfo;  // null: the server's rules are not known yet
    std::vector<PlayerServerInfo> m_PlayerServerInfos;
    std::string m_ServerUrl;  // for every request that names no other
    std::string m_ClientVersion;
    std::string m_ThirdPartyToken;  // from the platform, for the login
    std::string m_ThirdPartyUserId;

    // The home city (Buildings.h, HomeStatus.h, UserGroundInfo.h)
    Owned<Zhongjunzhang> m_pZhongjunzhang;
    Owned<Zizhongying> m_pZizhongying;
    Owned<Baimufang> m_pBaimufang;
    Owned<Wujinpu> m_pWujinpu;
    Owned<Shenbingku> m_pShenbingku;
    Owned<Juxianzhuang> m_pJuxianzhuang;
    Owned<Juhunding> m_pJuhunding;
    Owned<BuildStatusInfo> m_pBuildStatusInfo;
    Owned<ActivityStatusInfo> m_pActivityStatusInfo;
    Owned<KeepLogingPrizeStateInfo> m_pKeepLogingPrizeStateInfo;
    Owned<UserGroundInfo> m_pUserGroundInfo;
    Owned<GroundTrash> m_pGroundTrash;  // the weed being cleared
    std::deque<int> m_BaseSetupSteps;   // each a SetupStep, still to do
    std::deque<int> m_PushQueueInfos;   // each a WaitingPopup

    // Souls (SoulInfo.h, SoulCollection.h, SoulInnInfo.h)
    std::vector<SoulInfo> m_SoulInfos;  // the line-up
    std::vector<DragonBoneInfo> m_DragonBoneInfos;
    std::vector<SoulDefInfo> m_SoulDefInfos;
    std::vector<UserSoulDefInfo> m_UserSoulDefInfos;
    std::vector<SoulInnInfo> m_SoulInnInfos;
    Owned<SoulInnBagInfo> m_pSoulInnBagInfo;
    Owned<JuhundingSoulInfo> m_pJuhundingSoulInfo;
    Owned<JuxianzhuangUpInfo> m_pJuxianzhuangUpInfo;
    Owned<JuXianZhuangWuHunInfo> m_pJuXianZhuangWuHunInfo;
    int m_SkillInfoId = -1;                         // the skill to be explained
    int m_SoulSpriteIndex = 0;                      // the slot of the soul inn last tapped
    ink::Weak<MySoulTopSprite> m_pMySoulTopSprite;  // the soul slot being unlocked

    // Weapons and strengthening (WeaponInfo.h)
    std::vector<WeaponInfo> m_WeaponInfos;
    std::vector<UserWeaponInfo> m_UserWeaponInfos;
    Owned<ShowWeaponInfo> m_pShowWeaponInfo;
    Owned<WeaponUpInfo> m_pWeaponUpInfo;
    Owned<StrongInfo> m_pStrongInfo;
    Owned<WeaponStrongInfo> m_pWeaponStrongInfo;

    // Statues (StoneSpriteInfo.h, StoneStorage.h, OpponentInfo.h)
    std::vector<StoneSpriteInfo> m_StoneSpriteInfos;  // on the player's ground
    Owned<PushStoneInitInfo> m_pPushStoneInitInfo;
    Owned<PushStoneDetailInfo> m_pPushStoneDetailInfo;
    Owned<StoneCreateInfo> m_pStoneCreateInfo;
    Owned<StoneStrongInfo> m_pStoneStrongInfo;
    std::vector<ChipSnatchInfo> m_ChipSnatchInfos;

    // The campaign (StageData.h)
    std::vector<WorldTitleInfo> m_WorldTitleInfos;
    std::map<int, std::vector<StageData>> m_StageDataMap;  // by row of the stage map
    std::vector<StageData> m_BossStageDatas;
    std::map<int, int> m_EliteStageMap;  // a boss stage's rating
    int m_StageChapter = -1;             // the region of the open stage map
    int m_StageIndex = -1;               // the stage reached, plus 1
    int m_OpenedStageIndex = -1;         // the same when the map was opened
    int m_StageComplete = -1;

    // The next battle
    int m_BattleType = -1;  // a BattleKind
    int m_StageDefId = -1;
    int m_StageValue = -1;  // the soul that leads the enemy
    int m_BattleBgIndex = -1;
    int m_GuideBattleIndex = -1;
    int m_StoneFighterPieceDefId = -1;
    std::string m_DefenseUserId;  // the holder of that piece
    int m_BattleAvatarId = -1;

    // The running battle and its outcome (BattleInfo.h)
    std::map<std::string, SoulDragonBoneData> m_SoulDragonBoneDataMap;
    std::map<int, std::vector<VSData>> m_VSDataMap;
    Owned<BattleZhongJunZhangInfo> m_pBattleZhongJunZhangInfo;
    Owned<BattleResultInfo> m_pBattleResultInfo;
    Owned<WinData> m_pWinData;
    Owned<AchievementInfo> m_pAchievementInfo;
    bool m_LevelUp = false;

    // The skill being cast, for its cut-scene
    std::string m_SkillCasterKey;  // in m_SoulDragonBoneDataMap
    int m_SkillSoulDefId = -1;
    int m_SkillParamA = -1;         // the caster's side
    int m_SkillParamB = -1;         // the skill
    int m_SkillParamC = -1;         // and its type
    std::string m_SkillWallHealth;  // afterwards, as EVENT_UPDATE_PLAYER_HP tells it

    // Arena, gauntlet and rankings (JJCInfo.h, ActivityInfo.h, OpponentInfo.h)
    Owned<JJCSelectRoleInfos> m_pJJCSelectRoleInfos;
    Owned<GGZJInfo> m_pGGZJInfo;
    Owned<AceRankInfo> m_pAceRankInfo;
    std::vector<BattlefieldInfo> m_BattlefieldInfos;

    // Shop and VIP (PayInfo.h)
    Owned<VipInfo> m_pVipInfo;
    std::vector<PayInfo> m_PayInfos;
    int m_PayIndex = -1;  // the one chosen
    std::string m_PayOrderId;

    // Activities and rewards (ActivityInfo.h, GiftInfo.h, AchievementLayerInfo.h)
    std::vector<ActivityInfo> m_ActivityInfos;
    Owned<AutoMatLayerInfo> m_pAutoMatLayerInfo;
    Owned<BaiErGeInfo> m_pBaiErGeInfo;
    Owned<QMZJInfo> m_pQMZJInfo;
    Owned<WordsWarInfo> m_pWordsWarInfo;
    Owned<AchievementLayerInfo> m_pAchievementLayerInfo;
    Owned<GiftLayerInfo> m_pGiftLayerInfo;
    Owned<MemcacheQueueInfo> m_pMemcacheQueueInfo;

    // Messages (MessageInfo.h)
    Owned<TalkLayerInfo> m_pTalkLayerInfo;
    std::vector<AnnouncementInfo> m_AnnouncementInfos;
    std::vector<MarQueeInfo> m_MarQueeInfos;

    // The new player's guide
    Owned<NewHandGuideController> m_pNewHandGuideController;
    bool m_GuideMode = false;    // it runs
    int m_GuideStep = 0;         // the next step
    int m_GuideSoulChoice = -1;  // the card picked, 1 to 3
    int m_GuideWeaponIndex = 0;
    bool m_BattleGuideArrowShown = false;
    std::map<int, int> m_ReportedGuideSteps;  // known to the server
    // Where a resumed guide starts again, by segment.
    const std::map<int, int> m_GuideRestartSteps{{0, 0},  {1, 2},  {2, 6},  {3, 13},
                                                 {4, 17}, {5, 24}, {6, 29}, {7, 32}};
    // What to report as skipped at login, by the step last reported.
    const std::map<int, int> m_GuideSupplySteps{{5, 6}, {15, 16}, {20, 23}, {21, 23}, {31, 32}};

    // Resources (ResDownLoadInfo.h)
    int m_PicScale = -1;
    float m_LoadingProgress = 0;
    bool m_ResDownloadDone = false;
    Owned<ResDownLoadResponInfo> m_pResDownLoadResponInfo;  // of the last download; always there

  private:
    // Never destroyed, for the screens that die last.
    template <class T>
    static ink::Weak<T>& Word() {
        static auto& word = *new ink::Weak<T>;
        return word;
    }
};

inline KGlobalObject& Game() {
    return *KGlobalObject::GetInstance();
}

}  // namespace ZR
