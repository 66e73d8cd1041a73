#include "Classes/widgets/BattleResultLayer.h"

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/Achievements.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGlobalObject.h"
#include "engine/director.h"

namespace ZR {

BattleResultLayer::BattleResultLayer(std::string fanfare) : m_Fanfare(std::move(fanfare)) {
    if (!m_Fanfare.empty()) Audio().preloadEffect(m_Fanfare);
}

BattleResultLayer::~BattleResultLayer() {
    ink::Director::instance().purgeCachedData();
    if (!m_Fanfare.empty()) Audio().unloadEffect(m_Fanfare);
}

void BattleResultLayer::BindButton(const std::string& name, ink::Ref<ink::ControlButton>& button) {
    Bind().member(name, button);
    m_Buttons.push_back(&button);
}

void BattleResultLayer::Initialization() {
    for (const ink::Ref<ink::ControlButton>* button : m_Buttons)
        Tools::FitButton(**button);
    m_pBgSprite->setBlend(ink::Blend::Opaque);
    if (!m_Fanfare.empty()) Audio().playEffect(m_Fanfare);
}

void BattleResultLayer::Close() {
    Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
}

void BattleResultLayer::LeaveFor(EventId scene) {
    PlayClick();
    Close();
    Post(scene);
}

void BattleResultLayer::LeaveForWorldMap() {
    PlayClick();
    Close();
    Post(EVENT_SHOW_WORLD_SCENCE, 0);
}

void BattleResultLayer::ShowNews() {
    if (!Game().m_LevelUp) return ShowAchievementRewards();
    PlayerData& player = GetPlayerData();
    player.m_Hp = player.m_HpMax;
    Post(EVENT_SHOW_UPGRADE_LAYER);  // its notice leads on to the achievements by itself
}

void BattleResultLayer::ContinueGauntlet() {
    constexpr int kFromBattle = 1;
    Post(EVENT_SHOW_GGZJ_LAYER, kFromBattle);
}

}  // namespace ZR
