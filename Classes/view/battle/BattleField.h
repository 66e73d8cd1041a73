#pragma once

#include <map>
#include <string>
#include <vector>

#include "Classes/view/battle/BattleData.h"
#include "Classes/view/battle/BattleEffects.h"
#include "Classes/view/battle/BattleSprites.h"
#include "Classes/view/battle/BattleWall.h"
#include "Classes/widgets/StoneSprites.h"
#include "engine/layer.h"

namespace ZR {

// BattleField is what the battle screen shows: the ground, two walls with their statues, the arrow
// and the balls. It knows where things stand and how they look; the screen and the replay tell it
// when. Wherever it is given a side, all but the attacker's mean the defender.
class BattleField {
  public:
    void Bind(ink::Bindings& bindings);
    void Initialization(ink::Node& screen);  // the layout stands

    // A place of the server's, in the layer on which the balls fly.
    static ink::Point ToLayer(float x, float y);
    ink::Node& GetLayer() const { return *m_pBattleBgLayer; }
    ink::Sprite& GetArrow() const { return *m_pArrow; }
    BattleWall& GetWall(int side) { return side == SIDE_ATTACK ? m_LeftWall : m_RightWall; }

    // The walls come in from both edges, in the pictures of their headquarters' levels.
    void MoveChengqiang(ink::Callback<ink::Node*> arrived);
    void ShowPKEffectWithSide(int side, PKEffectKind kind);

    // Both draw anew. What has no cell is left out.
    void ShowGroundInfoView(const BattleData& battle);
    void ShowStoneSpriteInfoView(const BattleData& battle);
    // A statue that isn't there, or no longer, shows nothing.
    void StrikeStatue(const std::string& id, bool isBroken);
    StoneStateSprite* FindStoneSpriteByID(const std::string& id) const;

    // Balls begin hidden, and the dead ones stay so.
    void AddBallWithStartPoint(ink::Point start, int side, const std::string& id);
    void RemoveSoulBall(const std::string& id);
    void RemoveBalls();
    void ShowCollision(const std::string& id);  // a burst at the ball; no timeline asks for one
    void OnBallDead(const std::string& id);
    Ball* FindSoulBall(const std::string& id) const;
    const std::map<std::string, ink::Ref<Ball>>& GetBalls() const { return m_SoulBallDict; }

  private:
    void RePlaceBg();
    void RePlaceZhongJunZhang();

    ink::Ref<ink::Sprite> m_pBgSprite;  // the sky
    ink::Ref<ink::Sprite> m_pLeftBg;
    ink::Ref<ink::Sprite> m_pRightBg;
    BattleWall m_LeftWall{SIDE_ATTACK};
    BattleWall m_RightWall{SIDE_DEFENSE};
    ink::Ref<ink::Layer> m_pBattleBgLayer;
    ink::Ref<ink::Sprite> m_pArrow;
    ink::Ref<ink::Sprite> m_pExtensionCord;  // the line of aim; it turns with the arrow
    ink::Ref<HitBadges> m_pBadges;

    std::vector<ink::Ref<GroundSprite>> m_GroundSprites;
    std::map<std::string, ink::Ref<StoneStateSprite>> m_StoneSpriteMap;
    std::map<std::string, ink::Ref<Ball>> m_SoulBallDict;
};

}  // namespace ZR
