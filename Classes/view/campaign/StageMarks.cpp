/*
 * Builds the fire, the rating seals and the boss heads for the campaign's maps, and leaves it to
 * the caller to place them.
 */
#include "Classes/view/campaign/StageMarks.h"

#include <array>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"

namespace ZR {

ink::Ref<ink::ParticleSystem> CreateBattleFire() {
    const auto fire = ink::ParticleSystem::create("CCParticleBattleFire.plist");
    fire->setScale(Tools::GetFontScalRate() / 2);
    return fire;
}

ink::Ref<ink::Sprite> CreateRankSprite(int rank) {
    constexpr std::array kSeals{"zdpj-s.png", "zdpj-a.png", "zdpj-b.png", "zdpj-c.png"};
    // Ranks count from 1 and the array from 0, so rank 4 takes kSeals[3], while 0 and 5 are
    // stopped here.
    if (rank < 1 || rank > std::ssize(kSeals)) return ink::Sprite::create();
    return ink::Sprite::create(kSeals[rank - 1]);
}

ink::Ref<ink::MenuItem> CreateBossHead(int soul, bool isLocked, ink::MenuItem::Handler handler) {
    const auto head = ink::Sprite::create(Tools::GetWuhunHeadImageNameByDefID(soul));
    head->setFlipX(true);
    if (isLocked) {
        head->setColor(ink::kBlack);
        const auto riddle = ink::Sprite::create("ui-stage-riddle.png");
        Tools::AddAt(*head, riddle, {0.5f, 0.5f});
    }
    // A locked head gets the handler too and isn't disabled here, so the handler has to allow for
    // it.
    return ink::make<ink::MenuItemImage>(head, nullptr, nullptr, std::move(handler));
}

}  // namespace ZR
