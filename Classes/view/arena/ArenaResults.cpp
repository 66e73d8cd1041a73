// The two screens that close a fight in the arena.

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/Achievements.h"
#include "Classes/dispatch/BattleStart.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/view/arena/ArenaRecord.h"
#include "Classes/widgets/BattleResultLayer.h"

namespace ZR {

namespace {

// ArenaResultLayer tells the opponent, the points and the fights left. Its OK button brings the
// arena over it; it stays beneath until the next battle is built.
class ArenaResultLayer : public BattleResultLayer {
  protected:
    ArenaResultLayer() {
        BindButton("m_pControlButtonCertain", m_pControlButtonCertain);
        Bind().control("OnControlButtonCertainClicked",
                       {this, &ArenaResultLayer::OnControlButtonCertainClicked});
    }

    void Initialization() override {
        BattleResultLayer::Initialization();
        ShowResult();
        Tools::RunLayerShowUpAction(m_pBgSprite.get());
        ShowAchievementRewards();
    }

    void ShowResult() {
        m_pRivalName->setText(GetArena().m_Name);
        m_pGetScore->setText(std::to_string(unsigned(GetArena().m_Reward)));
        m_pSurplusTimes->setText(std::to_string(GetArena().m_RemainTimes));
    }

  private:
    void OnControlButtonCertainClicked() {
        PlayClick();
        Post(EVENT_SHOW_JJC_SELECT_LAYER, kContinueMode);
    }

    ink::Bound<ink::Label> m_pRivalName{Bind(), "m_pRivalName"};
    ink::Bound<ink::Label> m_pGetScore{Bind(), "m_pGetScore"};
    ink::Bound<ink::Label> m_pSurplusTimes{Bind(), "m_pSurplusTimes"};
    ink::Ref<ink::ControlButton> m_pControlButtonCertain;
};

// CCPKWinLayer is the victory, with the player's own figure.
class CCPKWinLayer : public ArenaResultLayer {
  private:
    void Initialization() override {
        m_pPlayerSprite->setPicture(Tools::GetRoleImageName(GetPlayerData().m_AvatarId));
        ArenaResultLayer::Initialization();
    }

    ink::Bound<ink::Sprite> m_pPlayerSprite{Bind(), "m_pPlayerSprite"};
};

// CCPKLostLayer is the defeat. It offers the same opponent again, and more fights when none is
// left.
class CCPKLostLayer : public ArenaResultLayer {
  public:
    CCPKLostLayer() {
        BindButton("m_pControlButtonGoToBattle", m_pControlButtonGoToBattle);
        Bind().control("OnControlButtonGoToBattleClicked",
                       {this, &CCPKLostLayer::OnControlButtonGoToBattleClicked});
    }

    void UpdateBuyBattleTimeInfo(const std::string& text) {
        const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
        if (!reply.Accept()) return;
        ParseJJCBuyTimes(reply.Data());
        ShowResult();
    }

  private:
    void Initialization() override {
        // A revenge has used up its entry of the log.
        m_pControlButtonGoToBattle->setEnabled(!GetArena().m_RevengeType);
        ArenaResultLayer::Initialization();
    }

    void OnControlButtonGoToBattleClicked() {
        PlayClick();
        if (GetArena().m_RemainTimes <= 0)
            return OfferFights(*this,
                               {this, [] { MakeFightsPurchase(PACK_BATTLE_TIME_INFO).Send(); }});
        Close();
        EnterBattle(BATTLE_KIND_ARENA, true);
    }

    ink::Ref<ink::ControlButton> m_pControlButtonGoToBattle;
};

const bool registered =
    RegisterScreen<CCPKWinLayer>({.name = "CCPKWinLayer", .touch = BattleResultLayer::kTouch}) &&
    RegisterScreen<CCPKLostLayer>({
        .name = "CCPKLostLayer",
        .touch = BattleResultLayer::kTouch,
        .replies = {{PACK_BATTLE_TIME_INFO, &CCPKLostLayer::UpdateBuyBattleTimeInfo}},
    });

}  // namespace

}  // namespace ZR
