#pragma once

#include "engine/sprite.h"

namespace ZR {

// AnnounceSprite is one of the notices that the server has told, in its frame: title, text and
// footer. All are equally high, however long the text.
class AnnounceSprite : public ink::Sprite {
  public:
    static constexpr const char* kPicture = "bg-gonggao1.png";

    // Null when there is no such notice.
    static ink::Ref<AnnounceSprite> SpriteModelWithFile(int index);

    ink::Rect GetCollisionRect() const;  // in its parent's parent
    static void CallMenuBack();
};

}  // namespace ZR
