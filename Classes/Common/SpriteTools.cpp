/*
 * Measures nodes, hangs bars, particles and badges on them, and makes sprites from saved or masked
 * pictures. The functions keep no state of their own. Pictures named by the game come through the
 * engine's texture cache, while a saved one is read and decoded here.
 */
#include "Classes/Common/SpriteTools.h"

#include <array>
#include <string>

#include "engine/files.h"

namespace ZR::Tools {

ink::Size GetPictureSize(std::string_view picture) {
    return ink::TextureCache::instance().load(picture)->size();
}

// The node's own anchor isn't asked. A node of 100 x 40 at (200, 100) with the anchor {0.5, 0.5}
// and no offset gives a corner at (150, 80).
ink::Rect GetNodeSpaceRect(const ink::Node& node, ink::Point anchor, ink::Point offset) {
    const ink::Size size = node.contentSize();
    const ink::Point corner{size.width * anchor.x, size.height * anchor.y};
    return {node.position() - corner + offset, size};
}

bool IsOn(const ink::Node& node, ink::Point inWindow) {
    return ink::Rect({}, node.contentSize()).contains(node.fromWindow(inWindow));
}

ink::Ref<ink::ProgressBar> AddProgressBar(const ink::Sprite& place, float share) {
    ink::Ref<ink::ProgressBar> bar = ink::ProgressBar::create(place);
    // The bar takes over the sprite's position but is anchored at the middle of its left edge, so
    // that is where the position puts it.
    bar->setAnchor({0, 0.5f});
    bar->setPosition(place.position());
    bar->setPercentage(share * 100);
    if (place.parent()) place.parent()->addChild(bar);
    return bar;
}

ink::ParticleSystem& AddParticles(ink::Node& parent, const ink::Ref<ink::ParticleSystem>& system,
                                  ink::Point place, int z, int tag) {
    system->setRemovedWhenFinished(true);
    system->setPosition(place);
    parent.addChild(system, z, tag);
    return *system;
}

ink::ParticleSystem& AddParticles(ink::Node& parent, std::string_view file, ink::Point place, int z,
                                  int tag) {
    // The reference outlives this function's own handle because the parent holds the particles; it
    // ends when they remove themselves.
    return AddParticles(parent, ink::ParticleSystem::create(file), place, z, tag);
}

ink::Ref<ink::Sprite> GetSpriteFromWriteablePath(std::string_view name) {
    const ink::Files& files = ink::Files::instance();
    // No separator is put in between, so the folder or the name has to bring it.
    const auto bytes = files.read(files.writablePath() + std::string(name));
    if (!bytes) return nullptr;
    const ink::Ref<ink::Texture> picture = ink::TextureCache::decode(*bytes);
    return picture ? ink::make<ink::Sprite>(picture) : ink::Sprite::create("1.png");
}

ink::Ref<ink::Sprite> CreateMaskedSprite(const ink::Sprite* source, std::string_view mask) {
    if (!source || !source->texture()) return nullptr;
    const ink::Ref<ink::Texture> shape = ink::TextureCache::instance().load(mask);
    return ink::make<ink::Sprite>(source->texture()->cutTo(*shape));
}

void SetSoulSpriteWeapon(ink::Sprite& soul, int grade, WeaponBadge mode) {
    constexpr std::array kBadges = {"bai", "lv", "lan", "zi", "jin"};
    // Keeps the index below within the array: grade 3 reads entry 2, "lan".
    if (grade < 1 || grade > static_cast<int>(kBadges.size())) return;
    const std::string picture = std::string(kBadges[grade - 1]) + "-zhanshitubiao.png";
    if (mode == BADGE_AS_PICTURE) {
        soul.setTexture(ink::TextureCache::instance().load(picture));
        return;
    }
    const auto badge = ink::Sprite::create(picture);
    // For a picture of 100 x 80 this is (100, 8). Each call in this mode adds one more badge.
    badge->setPosition(soul.contentSize().width, soul.contentSize().height / 10);
    soul.addChild(badge);
}

}  // namespace ZR::Tools
