#pragma once

#include <string>

#include "engine/label.h"
#include "engine/sprite.h"

namespace ZR {

// StoneSprite is the stone statue that the two classes below have in common. The picture hangs on
// it as a child and bears the badge and the captions, so that all of them move and hide together.
class StoneSprite : public ink::Sprite {
  public:
    ink::Sprite* GetStone() const { return m_pStone.get(); }
    int GetStoneDefId() const { return m_StoneDefId; }  // its kind, 1 to 10
    int GetStoneLevel() const { return m_StoneLevel; }
    int GetSpriteNumber() const { return m_SpriteNumber; }  // its place in its list
    const std::string& GetStoneId() const { return m_StoneId; }
    ink::Sprite* GetStoneLevelBg() const { return m_pStoneLevelBg.get(); }
    ink::Label* GetStoneLevelNumber() const { return m_pStoneLevelNumber.get(); }

    // Where it can be tapped, in its parent.
    ink::Rect GetCollisionRect() const;

  protected:
    // Kind 0 is an empty place: it shows nothing and can be tapped all the same.
    void ShowStone(int kind, int level);
    void AddLevel(float fontSize);

    ink::Ref<ink::Sprite> m_pStone;
    ink::Ref<ink::Sprite> m_pStoneLevelBg;
    ink::Ref<ink::Label> m_pStoneLevelNumber;
    int m_StoneDefId = -1;
    int m_StoneLevel = -1;
    int m_SpriteNumber = -1;
    std::string m_StoneId;
};

// StoneStateSprite is a statue in the home city, in battle, and where statues are built and
// strengthened.
class StoneStateSprite : public StoneSprite {
  public:
    // For the battle: the picture alone.
    static ink::Ref<StoneStateSprite> SpriteModelWithNameAndLevel(int kind, int level);
    // With its level; number and id are those it has in the list that the caller shows.
    static ink::Ref<StoneStateSprite> SpriteModelWithNameAndLevel(int kind, int level, int number,
                                                                  std::string id = "");

    // These change what it remembers, not what it shows.
    void SetStoneLevel(int level) { m_StoneLevel = level; }
    void SetSpriteNumber(int number) { m_SpriteNumber = number; }

    void ShowHurtAnimation();
    void ShowDeadAnimation();  // in the end it takes itself away
};

// PushStoneStateSprite is a statue on the formation screen, on the ground or in storage.
class PushStoneStateSprite : public StoneSprite {
  public:
    enum Place { ON_GROUND = 0, IN_STORAGE = 1 };

    // The statue with that number in the list of the place; null when there is none.
    static ink::Ref<PushStoneStateSprite> SpriteModelWithNameAndLevel(int number, int place);

    // Captions for the place to which the player moves it.
    void update(int place);

    int GetXOfGround() const { return m_XOfGround; }
    int GetYOfGround() const { return m_YOfGround; }
    void SetXOfGround(int column) { m_XOfGround = column; }
    void SetYOfGround(int row) { m_YOfGround = row; }

  private:
    bool ReadRecord(int place);

    int m_XOfGround = -1;  // column and row on the ground, from 1
    int m_YOfGround = -1;
    ink::Ref<ink::Label> m_pStoneName;
};

}  // namespace ZR
