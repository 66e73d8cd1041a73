#include "Classes/widgets/EditBoxes.h"

namespace ZR {

ink::Ref<ink::EditBox> CreateEditBox(float widths, std::string_view picture) {
    const auto background = ink::Scale9Sprite::create(picture);
    background->setVisible(false);
    const ink::Size size = background->originalSize();
    return ink::EditBox::create({widths * size.width, 2 * size.height}, background);
}

}  // namespace ZR
