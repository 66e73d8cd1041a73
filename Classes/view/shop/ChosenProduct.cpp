#include "Classes/view/shop/ChosenProduct.h"

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"

namespace ZR {

const PayInfo* GetChosenProduct() {
    const KGlobalObject& game = Game();
    return ElementAt(game.m_PayInfos, game.m_PayIndex);
}

std::string MakePayText(const PayInfo& product) {
    constexpr int count = 1;
    std::string text = product.m_ProductDefId;
    for (const int number : {product.m_Price, product.m_OriginalPrice, count, product.m_Gold})
        text += "_" + std::to_string(number);
    return text;
}

}  // namespace ZR
