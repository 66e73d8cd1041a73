#pragma once

#include "engine/layout.h"
#include "engine/particles.h"
#include "engine/sprite.h"

namespace ZR {

// PackTear is the pack in the player's hands: it tears from top to bottom as the finger follows an
// arrow, and then flies apart. It is a member of CCTearPackLayer and binds its own part of the
// layout. All places are those of the panel.
class PackTear : public ink::Object {
  public:
    static constexpr int kKinds = 3;  // of packs

    explicit PackTear(ink::Bindings& bind);
    ~PackTear() override;

    // The layout stands. The finger's way is as long as a pack is high.
    void Measure(float packHeight);

    void Begin(int kind);  // 1 silver, 2 gold, 3 platinum
    // True once the pack is torn through. It never mends, and places off the way do nothing.
    bool TearTo(ink::Point place);
    void FlyApart(ink::Callback<> gone);

  private:
    int CalculateTearSpriteFrameIndex(ink::Point place) const;
    void NextTearSpriteFrame();
    void ShowArrow();
    void EndSparks();
    void AddLight();

    ink::Ref<ink::Sprite> m_pTear;
    ink::Ref<ink::Sprite> m_pTearLeft;
    ink::Ref<ink::Sprite> m_pTearRight;
    ink::Ref<ink::Sprite> m_pArrow;
    ink::Ref<ink::ParticleSystem> m_pSparks;  // where the tear has come to

    ink::Rect m_Strip;  // the finger's way; it hangs from the arrow
    int m_Step = 1;     // of it for each frame
    ink::Point m_ArrowStart;
    ink::Point m_PackStart;
    int m_Kind = 1;
    int m_Index = 0;  // how far it is torn
};

}  // namespace ZR
