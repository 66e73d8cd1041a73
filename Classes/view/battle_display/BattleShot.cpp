// The display's part in the shot: the touch that fires, "ready" and "go", and the two overlays that
// take the touch instead.

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/BattleKind.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/battle_display/BattleArrow.h"
#include "Classes/view/battle_display/CCBattleUpLayer.h"
#include "Classes/widgets/MessageWindow.h"
#include "engine/action.h"
#include "engine/particles.h"

namespace ZR {

namespace {

// ShowGo finds the arrow that ShowReady laid on the layer by this tag.
constexpr int kReadyArrowTag = 101;
constexpr int kNoStamina = ServerReply::SHORT_OF_STAMINA;

ink::Ref<ink::Sprite> MakeArrow(ink::Point place, float rotation) {
    auto arrow = ink::Sprite::create("zdjt.png");
    arrow->setPosition(place);
    arrow->setRotation(rotation);
    return arrow;
}

// The fire is a child of the arrow and so moves and turns with it. The arrow keeps it alive after
// the local reference ends, which lets the caller use what is returned.
ink::Node& AddFireToTip(ink::Sprite& arrow, std::string_view particles) {
    const auto fire = ink::ParticleSystem::create(particles);
    Tools::AddAt(arrow, fire, {1, 0.5f});
    return *fire;
}

// A lack of stamina leads to the base whatever the battle's kind, and so do the gauntlet and the
// arena. The others go back to the world.
void LeaveBattle(int errorCode) {
    const int kind = Game().m_BattleType;
    if (errorCode == kNoStamina || kind == BATTLE_KIND_GAUNTLET || kind == BATTLE_KIND_ARENA) {
        Post(EVENT_SHOW_BASE_SCENCE);
    } else {
        Post(EVENT_SHOW_WORLD_SCENCE, 0);
    }
}

}  // namespace

bool CCBattleUpLayer::ccTouchBegan(ink::Touch*) {
    // The walls may switch this touch on after the error view came, and so ahead of the view's.
    if (m_pErrorView) return false;
    // The tutorial's arrow waits for its tip to be read, the demo's fires by itself.
    bool& isArrowGuided = Game().m_BattleGuideArrowShown;
    // For an ordinary battle this touch is the shot. While the arrow is guided, a touch without a
    // tip does nothing.
    if (!isArrowGuided) Fire();
    if (m_pGuideTip) {
        GCRemoveConfirmView();
        // A tip may also halt a running fight. The touch then sets the balls going again, and the
        // Fire below has no effect because "ready" was already shown.
        Post(EVENT_RESUM_BATTLE_GC);
        isArrowGuided = false;
        Fire();
    }
    return true;
}

// The drums must not follow a player who leaves before "go".
void CCBattleUpLayer::onExit() {
    RemoveBattleReadySound();
    Screen::onExit();
}

// --- The shot -----------------------------------------------------------------------------------

void CCBattleUpLayer::StartReadyBattle() {
    // The battle screen answers by setting up the line-up, the walls and the arrow again.
    if (Game().m_BattleType >= BATTLE_KIND_GUIDE) {
        Post(EVENT_DO_INIT_GUIDE_BASE_BATTLE_INFO);
    }
}

// Only the first call shoots, since ShowReady sets m_ReadyShown; one touch can come here twice.
// The arrow must be stopped before ShowReady, which reads the angle that StopArrow stores.
void CCBattleUpLayer::Fire() {
    BattleArrow* field = GameEventProcessCenter::FindScreen<BattleArrow>();
    if (m_ReadyShown || !field) return;
    field->StopArrow();
    // The fight is requested a second later, so "ready" stays in view at least that long.
    scheduleOnce(&CCBattleUpLayer::ReadyStartBattleCallFun, 1);
    ShowReady();
}

void CCBattleUpLayer::ReadyStartBattleCallFun(float) {
    Post(EVENT_READY_BATTLE_DATA);
}

// Called by Fire, and by EVENT_SHOW_READY in the demo, where the battle screen has stopped the
// arrow itself.
void CCBattleUpLayer::ShowReady() {
    const BattleArrow* field = GameEventProcessCenter::FindScreen<BattleArrow>();
    if (!field) return;
    // Takes away an earlier layer and its drums, which would otherwise go on under the new ones.
    RemoveReadyView();
    m_ReadyShown = true;
    m_pReadyLayer = ink::ColorLayer::create(ink::kBlack, 160);
    addChild(m_pReadyLayer);

    const ink::Sprite& aimed = *field->GetArrow();
    // The field's arrow is hidden by now, and this one takes its place above the dark layer. Its
    // position counts from another parent, so it goes through window coordinates. A fire angle of
    // 15 becomes a rotation of -15.
    const auto arrow = MakeArrow(fromWindow(aimed.parent()->toWindow(aimed.position())),
                                 static_cast<float>(-field->GetFireAngle()));
    m_pReadyLayer->addChild(arrow, 1, kReadyArrowTag);
    AddFireToTip(*arrow, "battleUpReadyFire.plist");
    // Twelve steps of 0.05 seconds make 0.6 in all, and 1.05 to the twelfth power enlarges the
    // fire about 1.8 times.
    AddFireToTip(*arrow, "battleUpReadyFire2.plist")
        .runAction(ink::repeat(ink::scaleBy(0.05f, 1.05f), 12));
    // The sound loops, so its id must be kept for RemoveBattleReadySound to end it.
    m_ReadySoundId = Audio().playEffect(kReadySound, true);
}

void CCBattleUpLayer::ShowGo() {
    if (m_pReadyLayer) {
        const ink::Node& ready = *m_pReadyLayer->childByTag(kReadyArrowTag);
        // The copy is made while the ready layer still holds the first arrow, as removing the
        // layer takes that arrow along.
        m_pArrowForAction = MakeArrow(ready.position(), ready.rotation());
        addChild(m_pArrowForAction);
        RemoveReadyView();
    }
    // Posted even when no ready layer is up, because the replay waits for it.
    Post(EVENT_START_BATTLE);
}

void CCBattleUpLayer::RemoveReadyView() {
    RemoveBattleReadySound();
    removeChild(m_pReadyLayer.get());
    m_pReadyLayer = nullptr;
}

void CCBattleUpLayer::RemoveBattleReadySound() {
    if (m_ReadySoundId) Audio().stopEffect(*m_ReadySoundId);
    // Forgetting the id makes further calls harmless; the sound is stopped from several places,
    // among them onExit.
    m_ReadySoundId.reset();
}

// --- The overlays -------------------------------------------------------------------------------

void CCBattleUpLayer::GCShowTip(const std::string& picture) {
    // An error view isn't to be covered by a tip, and its touches would not reach ccTouchBegan's
    // code for closing one.
    if (m_pErrorView) return;
    GCRemoveConfirmView();
    m_pGuideTip = ink::ColorLayer::create(ink::kBlack, 200);
    addChild(m_pGuideTip);

    Tools::AddAt(*m_pGuideTip, ink::Sprite::create(picture), {0.5f, 0.5f});
    // Place and anchor are both the lower right corner, so the picture ends flush with the layer's
    // edges.
    Tools::AddAt(*m_pGuideTip, ink::Sprite::create("dianji.png"), {1, 0})->setAnchor({1, 0});
}

void CCBattleUpLayer::GCRemoveConfirmView() {
    removeChild(m_pGuideTip.get());
    // ccTouchBegan takes a set pointer for an open tip.
    m_pGuideTip = nullptr;
}

void CCBattleUpLayer::ShowErrorView(int code) {
    // With the error view up, ccTouchBegan turns touches away before it could remove the tip.
    GCRemoveConfirmView();
    // A later error replaces the view of an earlier one, so that no more than one is open.
    if (m_pErrorView) m_pErrorView->Close();
    m_pErrorView = MessageWindow::Show(
        *this, {.text = code == kNoStamina ? "体力不足，请稍后再试..."
                                           : "对不起，数据加载错误，请稍后在试...",
                .closed = {this, [code] { LeaveBattle(code); }},
                .textPlace = MessageWindow::TextPlace::Middle,
                .isAnimated = false});
}

}  // namespace ZR
