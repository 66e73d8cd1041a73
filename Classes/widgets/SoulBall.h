#pragma once

#include <array>
#include <string>

#include "Classes/records/SoulInfo.h"
#include "Classes/widgets/SoulSprites.h"
#include "engine/layout.h"
#include "engine/particles.h"

namespace ZR {

// SoulBall is one ball of the line-up as the screens show it: chained while it is locked, glowing
// once it is open, with the head, weapon badge and name of its soul. Ball and chain come from the
// screen's layout; the rest is put beside them, into the ball's parent.
class SoulBall {
  public:
    // Heights are parts of the ball's own y.
    struct Look {
        float glowHeight;
        int glowZ;
        float nameHeight;
        int nameZ;
    };

    // The layout calls them "m_pBall<number>" and "m_pChain<number>".
    void Bind(ink::Bindings& names, int number, const Look& look);
    // Shows what the game's lists say of this ball. What hasn't changed stays, with its actions.
    void Update();
    // A soul that the lists don't know yet. No update takes it away.
    void AddPassingSoul(int soulDefId) const;

    int GetNumber() const { return m_Number; }
    bool IsOpen() const { return bool(m_pGlow); }
    ink::Sprite* GetBall() const { return m_pBall.get(); }
    ink::Sprite* GetChain() const { return m_pChain.get(); }
    MySoulTopSprite* GetHead() const { return m_pHead.get(); }  // null without a soul

  private:
    void Open();
    bool Shows(const SoulInfo& soul) const;
    ink::Ref<MySoulTopSprite> AddHead(const SoulInfo& soul) const;
    ink::Ref<ink::Label> AddName(int soulDefId) const;

    int m_Number = 0;
    Look m_Look{};
    ink::Ref<ink::Sprite> m_pBall;
    ink::Ref<ink::Sprite> m_pChain;
    ink::Ref<ink::ParticleSystem> m_pGlow;
    ink::Ref<MySoulTopSprite> m_pHead;
    ink::Ref<ink::Label> m_pName;
    int m_WeaponGrade = 0;
};

using SoulBalls = std::array<SoulBall, kBallCount>;

}  // namespace ZR
