/*
 * Runs the title screen and the chain of requests that leads into a game server. A tap on the
 * enter sprite, or the user button, posts the platform's login; the server list later posts one of
 * the two events registered here, which start the chain at the constants or straight at the login.
 * Every request sets m_pOnReply before it is sent, because all the answers come in through
 * UpdateLogin. A login may need one more request to skip guide steps before EnterGame posts the
 * next scene.
 */
#include "Classes/view/entry/CCLoginLayer.h"

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/GuideTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/dispatch/Tracking.h"
#include "Classes/kernel/Channel.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/records/PlayerData.h"
#include "Classes/view/entry/CCPlayerServerLayer.h"
#include "Classes/view/entry/LoginReply.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr const char* kEnterSound = "sound/se_gointo_game.mp3";
constexpr float kEnterLockSeconds = 3;

const bool registered = RegisterScreen<CCLoginLayer>({
    .name = "CCLoginLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_LOGIN, &CCLoginLayer::UpdateLogin}},
    .events = {{EVENT_GET_CONSTANS_INFO, &CCLoginLayer::RequestConstants},
               {EVENT_DO_LOGIN_OWNER_SERVER_BY_THIRD_PARTY, &CCLoginLayer::RequestLogin}},
});

}  // namespace

CCLoginLayer::CCLoginLayer() {
    Bind().menuItem("OnMenuItemAboutClicked",
                    {this, WithClick([] { Post(EVENT_SHOW_ABOUT_INFO_LAYER); })});
    Bind().menuItem("OnMenuItemUserClicked", {this, &CCLoginLayer::OnMenuItemUserClicked});
    Bind().menuItem("OnMenuItemSoundOn", {this, [this] { SwitchSound(true); }});
    Bind().menuItem("OnMenuItemSoundOff", {this, [this] { SwitchSound(false); }});
}

void CCLoginLayer::Initialization() {
    Post(EVENT_SHOW_LOGIN_ANNOUNCEMENT_LAYER);
    // Only the choice of a role needs the names.
    KGameRoot::s_pConfigSystem->CloseTableFile(TABLE_NICK_NAME_MAN);
    KGameRoot::s_pConfigSystem->CloseTableFile(TABLE_NICK_NAME_WOMEN);
    Audio().preloadEffect(kEnterSound);

    m_pMenuUser->setVisible(false);
    m_pVersionLable->setText("V" + Game().m_ClientVersion);
    const IUserDefault& settings = *KGameRoot::s_pUserDefault;
    // The cast drops the fraction, so a stored 0.4 counts as off, while the 1.0 that SwitchSound
    // writes counts as on. One audible setting is enough to show the sound as on.
    ShowSound(int(settings.GetFloatForKey("musicProgress")) != 0 ||
              int(settings.GetFloatForKey("soundProgress")) != 0);

    // Measured before the pulsing starts, so the area for taps keeps the sprite's resting size
    // while the picture grows and shrinks by 5 percent.
    m_EnterGameRect = m_pSpriteEnterGame->boundingBox();
    m_pSpriteEnterGame->runAction(
        ink::repeatForever(ink::sequence({ink::scaleTo(1.2f, 1.05f), ink::scaleTo(1.2f, 1)})));
}

// --- Touches and buttons ------------------------------------------------------------------------

bool CCLoginLayer::ccTouchBegan(ink::Touch* touch) {
    // Kept until the touch ends, since only then is it decided whether the touch was a tap on the
    // enter sprite.
    m_IsButtonTouched = m_Touches.Began(touch);
    return true;
}

void CCLoginLayer::ccTouchEnded(ink::Touch* touch) {
    m_Touches.Ended(touch);
    // A touch that a button took at its start doesn't count, even if it is lifted over the sprite.
    // Any other touch counts by the place where it ends, wherever it began.
    if (!m_IsButtonTouched && m_EnterGameRect.contains(touch->location())) OnEnterGameClicked();
}

void CCLoginLayer::OnEnterGameClicked() {
    if (m_IsEntering) return;
    m_IsEntering = true;
    // The lock opens by time alone, three seconds after the tap, whether or not the platform has
    // answered by then.
    scheduleOnce(
        "unlock", [this](float) { m_IsEntering = false; }, kEnterLockSeconds);
    Audio().playEffect(kEnterSound);
    Post(EVENT_SDK_LOGIN);
}

void CCLoginLayer::OnMenuItemUserClicked() {
    PlayClick();
    Post(EVENT_SDK_LOGOUT);
    Post(EVENT_SDK_LOGIN);
}

void CCLoginLayer::SwitchSound(bool on) {
    PlayClick();
    // Both settings become exactly 1 or 0, so switching off and on again ends at full volume and
    // not at an earlier value between them.
    for (const char* kind : {"musicProgress", "soundProgress"})
        KGameRoot::s_pUserDefault->SetFloatForKey(kind, on ? 1.0f : 0.0f);
    ShowSound(on);
}

void CCLoginLayer::ShowSound(bool on) {
    Tools::ShowTappable(*m_pMenuItemSoundOn, on);
    Tools::ShowTappable(*m_pMenuItemSoundOff, !on);
}

// --- The way into a game server -----------------------------------------------------------------

void CCLoginLayer::RequestConstants() {
    m_pOnReply = &CCLoginLayer::OnConstants;
    ServerRequest(PACK_LOGIN, LookUp("getConstants")).Send();
}

// The platform's user id and token must already be in Game(); they are sent as they stand there.
void CCLoginLayer::RequestLogin() {
    const KGlobalObject& game = Game();
    m_pOnReply = &CCLoginLayer::OnLogin;
    ServerRequest(PACK_LOGIN, LookUp("loginByThirdParty"))
        .Add("userIdThirdParty", game.m_ThirdPartyUserId)
        .Add("thirdPartyId", kThirdPartyId)
        .Add("token", game.m_ThirdPartyToken)
        .Send();
}

void CCLoginLayer::RequestGuideSkip(int step) {
    m_pOnReply = &CCLoginLayer::OnGuideSkipped;
    ServerRequest(PACK_LOGIN, "newBieGuideSkip").User().Add("guideStep", step).Send();
}

void CCLoginLayer::UpdateLogin(const std::string& text) {
    // A reply that comes before any request is dropped. The handler isn't cleared after the call,
    // because it may itself have sent the next request: OnConstants calls RequestLogin, and
    // clearing would wipe out the handler set there.
    if (m_pOnReply) (this->*m_pOnReply)(ServerReply(text, ServerReply::CODE_OPTIONAL));
}

void CCLoginLayer::OnConstants(const ServerReply& reply) {
    // An unreadable reply and unreadable constants both offer a retry. A readable reply that isn't
    // accepted ends the chain without that window.
    if (!reply.IsReadable()) return ShowGetConstantsInfoFailView();
    if (!reply.Accept({.tellsCode = false})) return;
    if (!ReadConstants(reply.Data())) return ShowGetConstantsInfoFailView();
    const std::string& message = Game().m_pConstantInfo->m_InitMessage;
    // A message from the server takes the place of the login: it is shown, and the chain stops
    // here.
    if (message.empty()) {
        RequestLogin();
    } else {
        Post(EVENT_SHOW_TIP_MSG, message);
    }
}

// Offers a retry: the button sends the constants request again, and another failure leads back
// here.
void CCLoginLayer::ShowGetConstantsInfoFailView() {
    // It would lie over the window and take its touches.
    if (auto* servers = KGlobalObject::Live<CCPlayerServerLayer>()) servers->removeFromParent();
    // The X leads back to the title and from there to another server.
    MessageWindow::Show(*this, {.text = "数据加载失败，请稍后重试！",
                                .buttons = {{.caption = "确定",
                                             .pressed = {this, &CCLoginLayer::RequestConstants},
                                             .sound = [] {}}},
                                .captionColor = ink::kYellow});
}

void CCLoginLayer::OnLogin(const ServerReply& reply) {
    if (!reply.Accept({.tellsCode = false})) return;
    if (!ReadLogin(reply.Data())) return Post(EVENT_SHOW_TIP_MSG, kBadNetwork);
    KGlobalObject& game = Game();
    const PlayerData& player = *game.m_pPlayerData;
    RecordEvent("登陆事件触发", "登陆事件触发用户ID_" + player.m_UserId);

    // Copied before m_GuideStep is overwritten, so that all three guide helpers work from the same
    // step.
    const int reported = game.m_GuideStep;
    const int skipped = Tools::GC_NewHandGuidLastStepSupply(reported, game.m_GuideSupplySteps);
    Tools::GC_NewHandGuidLastStepSynShield(reported, game.m_ReportedGuideSteps);
    game.m_GuideStep = Tools::GC_NewHandGuidLastStepSplicing(reported, game.m_GuideRestartSteps);
    // -1 means that there is nothing to skip. Otherwise the way into the game waits for the reply,
    // which OnGuideSkipped takes up.
    if (skipped != -1) return RequestGuideSkip(skipped);
    // An avatar id of 0 stands for a player without a role; the choice of a role gives ids from 1
    // to 6.
    EnterGame(player.m_AvatarId != 0 ? EVENT_SHOW_BASE_SCENCE : EVENT_SHOW_SELECT_ROLE_SCENCE);
}

void CCLoginLayer::OnGuideSkipped(const ServerReply& reply) {
    if (reply.Accept({.tellsCode = false})) EnterGame(EVENT_SHOW_BASE_SCENCE);
}

// This screen stays until the next scene is there.
void CCLoginLayer::EnterGame(EventId scene) {
    const KGlobalObject& game = Game();
    // While the guide is unfinished the scene opens even if the resources aren't all there. After
    // it, a download that isn't done replaces the scene with the resource check.
    const bool isGuided = game.m_GuideStep < Tools::kGuideFinished;
    Post(isGuided || game.m_ResDownloadDone ? scene : EVENT_CHECK_CLIENT_RES_VALID);
}

}  // namespace ZR
