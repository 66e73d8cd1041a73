#pragma once

#include <string>
#include <string_view>

#include "engine/label.h"
#include "engine/sprite.h"

namespace ZR {

// MySoulTopSprite is one place for a soul on the screens that arrange and strengthen souls: its
// head with the name across it, or an empty place, which draws nothing but has a head's size. The
// screens move it and test touches against it.
class MySoulTopSprite : public ink::Node {
  public:
    // An empty place has the definition 0. The index also picks the stars from the page of souls
    // that can be fed.
    static ink::Ref<MySoulTopSprite> SpriteModelWithFile(int orderId, int soulDefId,
                                                         std::string_view soulId, int index);
    // A locked place: a button that offers to open it.
    static ink::Ref<MySoulTopSprite> SpriteModelWithNotSoul(int index);
    void openBlock();

    ink::Rect GetCollisionRect() const;  // in its parent
    ink::Sprite* GetBgSprite() const { return m_pBgSprite.get(); }
    ink::Label* GetNameLabel() const { return m_pNameLabel.get(); }  // null without a soul
    int GetSpriteNumber() const { return m_SpriteNumber; }
    int GetOrderId() const { return m_OrderId; }  // the ball, or the place in a block, from 1
    void SetOrderId(int orderId) { m_OrderId = orderId; }
    int GetStarLevel() const { return m_StarLevel; }
    const std::string& GetSouId() const { return m_SoulId; }
    int GetSoulDefId() const { return m_SoulDefId; }

  private:
    void ShowSoul();

    ink::Ref<ink::Sprite> m_pBgSprite;
    ink::Ref<ink::Label> m_pNameLabel;
    int m_SpriteNumber = 0;
    int m_OrderId = 0;
    int m_StarLevel = -1;
    std::string m_SoulId;
    int m_SoulDefId = -1;
};

// MySoulSprite is the same without a name: a head alone, centred on its position.
class MySoulSprite : public ink::Node {
  public:
    static ink::Ref<MySoulSprite> SpriteModelWithFile(int number, int soulDefId);

    ink::Rect GetCollisionRect() const;
    int GetNumber() const { return m_Number; }
    int GetSoulDefId() const { return m_SoulDefId; }

  private:
    int m_Number = 0;
    int m_SoulDefId = 0;
};

}  // namespace ZR
