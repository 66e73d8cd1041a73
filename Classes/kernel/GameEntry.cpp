/*
 * Brings the game up, drives it each frame and takes it down. InitAppContent sets the design size
 * and the search folders, then has InitGameRoot create the framework and schedule two frame
 * callbacks. Launch comes after that, since it reaches the screens through posted events. In a
 * frame, MainLoop runs queued tasks and the framework, while HpCDCount grows the player's stamina.
 * ReleaseGameRoot stops the callbacks first and releases the framework last.
 */
#include "Classes/kernel/GameEntry.h"

#include <utility>

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/Settings.h"
#include "Classes/UpdateAppRes/CBFileUtils.h"
#include "Classes/UpdateAppRes/CCUpdataAppResHelper.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/GameNetPackProcessCenter.h"
#include "Classes/kernel/Channel.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/kernel/Post.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/PlayerData.h"
#include "Classes/services/CCTalkingDataHelper.h"
#include "Classes/services/DeviceServices.h"
#include "Classes/services/MainQueue.h"
#include "engine/director.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/scheduler.h"

namespace ZR {

namespace {

constexpr int kPicScale = 2;
constexpr float kFontScale = 2;

void ChooseDesignSize(ink::Size window) {
    ink::Director& director = ink::Director::instance();
    const auto is = [&](float width, float height) { return window == ink::Size{width, height}; };
    if (is(960, 640) || is(1136, 640) || is(1024, 768)) {
        director.setDesignSize(window, ink::Fit::ShowAll);  // also when the window is resized later
    } else if (is(2048, 1536)) {
        director.setDesignSize({1024, 768}, ink::Fit::ShowAll);
    } else if (is(480, 320)) {
        director.setDesignSize({960, 640}, ink::Fit::Fill);
    } else {
        director.setDesignSize(GameEntry::GetDesignResolutionSize(window), ink::Fit::ShowAll);
    }
}

void WriteFirstRunSettings() {
    IUserDefault& settings = *KGameRoot::s_pUserDefault;
    // An absent key reads as 0, so this is the sign of a first run. A stored 0 looks the same and
    // would bring both volumes back to 1.
    if (settings.GetIntegerForKey("music_sound_flag") == 0) {
        settings.SetIntegerForKey("music_sound_flag", 1);
        settings.SetFloatForKey("musicProgress", 1);
        settings.SetFloatForKey("soundProgress", 1);
    }
    if (StringUtil::IntValue(settings.GetStringForKey("res_version")) == 0) {
        settings.SetStringForKey("res_version", "0");
    }
}

}  // namespace

void GameEntry::InitAppContent() {
    CBFileUtils::GetInstance()->checkAppResourcePath();
    ink::log("App resource root path : ");  // none: the search folders are relative
    Game().m_PicScale = kPicScale;
    ChooseDesignSize(ink::Director::instance().windowPixels());
    ink::Files::instance().setSearchFolders(
        {"ccbi", "config", "plist", "ccbResources", "iphonehd"});
    InitGameRoot();
    KGameRoot::s_pGlobalVariableSystem->SetGlobalVariable("FontScalRate", kFontScale);
}

ink::Size GameEntry::GetDesignResolutionSize(ink::Size window) {
    ink::log("winSize.width = %f,winSize.height = %f,picScale = %d", window.width, window.height,
             kPicScale);
    // Shapes are held between 960 by 768 (1.25) and 1136 by 640 (1.775); a window beyond either
    // gets that limit as its design size.
    const float ratio = window.width / window.height;
    if (ratio >= 1.775f) return {1136, 640};
    if (ratio <= 1.25f) return {960, 768};
    const bool fits =
        window.width >= 960 && window.width <= 1136 && window.height >= 640 && window.height <= 768;
    if (fits) return window;
    // Starts from 3:2 and lengthens one side to match the window: 1280 by 800 is 1.6 and gives
    // 1024 by 640, while 800 by 600 is 1.33 and gives 960 by 720.
    ink::Size design{960, 640};
    if (ratio > 1.5f) design.width = 640 * window.width / window.height;
    if (ratio < 1.5f) design.height = 960 / ratio;
    ink::log("visibleSize.width = %f,visibleSize.height = %f", design.width, design.height);
    return design;
}

void GameEntry::InitGameRoot() {
    KGameRoot::InitGameCore();
    KGameRoot::SetActiveProc(KGameRoot::s_pProcedure_Login.get());
    ink::Scheduler::instance().schedule(this, &GameEntry::MainLoop, 0);
    GameEventProcessCenter::GetInstance()->RegisterEvent();
    GameNetPackProcessCenter::GetInstance()->RegisterNetPackProcess();
    WriteFirstRunSettings();
    ink::Scheduler::instance().schedule(this, &GameEntry::HpCDCount, 0);
    Audio().preloadEffect("sound/se_do.mp3");
    Audio().preloadEffect("sound/se_close.mp3");
}

void GameEntry::ReleaseGameRoot() {
    // Comes first, so that no frame callback can reach the framework while it is taken apart.
    ink::Scheduler::instance().unscheduleAll(this);
    Audio().unloadEffect("sound/se_do.mp3");
    Audio().unloadEffect("sound/se_close.mp3");
    // Their threads end here, and what they still had to say is for nobody.
    CCUpdataAppResHelper::Destory();
    CBFileUtils::Destory();
    // Cleared only after both helpers are gone, when their threads can add nothing more.
    MainQueue::Clear();
    KGameRoot::ReleaseGameCore();
}

// Without a network the start ends with the tip: neither analytics nor the start screen follows.
// The framework must be up by now, as its main loop delivers the events.
void GameEntry::Launch() {
    if (!CCCheckNetwork::DoCheckNetwork()) {
        Post(EVENT_SHOW_NET_NOT_REACHABILITY_MSG, "请您检查网络是否正确连接!");
        return;
    }
    CCTalkingDataHelper::OnStart(Settings::Get().analyticsKey, StringUtil::valueOf(kThirdPartyId));
    EnterGame();
}

// Events are handled in the order of posting, so the platform's start is dealt with before the
// start screen's.
void GameEntry::EnterGame() {
    Post(EVENT_SDK_INIT);
    Post(EVENT_SHOW_BEGIN_LAYER);
}

void GameEntry::ExitGame() {
    ink::Director::instance().end();
}

void GameEntry::MainLoop(float) {
    MainQueue::Run();
    KGameRoot::MainLoop();
}

// As on the server: a point each so many seconds, and nothing runs while the stamina is full. After
// the frame's reply, so that one which comes late is followed by what has grown since.
void GameEntry::HpCDCount(float) {
    PlayerData* player = Game().m_pPlayerData;
    const ConstantInfo* rules = Game().m_pConstantInfo;
    if (!player || !rules || rules->m_AutoRecoverHpTime <= 0) return;
    Countdown& next = player->m_CountDownOfRecoverHp;
    const int before = player->m_Hp;
    // Adds the points that are due in one go but stops at the maximum: from 48 of 50 it adds two
    // at most, however long the gap was.
    for (; player->m_Hp < player->m_HpMax && next.IsOver(); next.Repeat(rules->m_AutoRecoverHpTime))
        ++player->m_Hp;
    // While the stamina is full the countdown is set anew each frame, so after the next loss the
    // first point takes a whole interval.
    if (player->m_Hp >= player->m_HpMax) next = Countdown(rules->m_AutoRecoverHpTime);
    if (player->m_Hp != before) Post(EVENT_UPDATE_BASE_MENU);
    const int wait = next.SecondsLeft();
    // This runs each frame, but the event goes out only when the number of seconds has changed.
    if (std::exchange(m_ShownWait, wait) != wait) Post(EVENT_UPDATE_HP_INFO);
}

void GameEntry::DoPause() {
    ink::Director::instance().stopAnimation();
    Audio().pauseBackgroundMusic();
    Audio().pauseAllEffects();
}

void GameEntry::DoResume() {
    ink::Director::instance().startAnimation();
    Audio().resumeBackgroundMusic();
    Audio().resumeAllEffects();
    CCSendLocalNotificationHelper::SendLocalNotification(
        "主公！青梅酒已经煮熟了，快去一饮而尽吧。喝完即可补满体力继续驰骋沙场，"
        "纵横《琉砂夜曲》！");
    Post(EVENT_UPDATE_BASE_MENU);
    Post(EVENT_SDK_PAUSE);
}

}  // namespace ZR
