#pragma once

#include <optional>
#include <string_view>

#include "engine/particles.h"
#include "engine/sprite.h"

// Badges, bars, particles, downloaded pictures and the places of nodes.
namespace ZR::Tools {

ink::Size GetPictureSize(std::string_view picture);

// The node's rectangle in its parent, as if it stood on this anchor and were moved by the offset.
ink::Rect GetNodeSpaceRect(const ink::Node& node, ink::Point anchor, ink::Point offset = {});

// Adds a child at a place in parts of the parent's size: {0.5f, 0.5f} is its middle.
template <class T>
ink::Ref<T> AddAt(ink::Node& parent, ink::Ref<T> child, ink::Point parts,
                  std::optional<int> z = {}) {
    child->setPosition(parent.contentSize().at(parts));
    parent.addChild(child, z.value_or(child->z()));
    return child;
}

// Whether a place of the window lies in the node's own rectangle, be the node seen or not.
bool IsOn(const ink::Node& node, ink::Point inWindow);

// A bar made from a sprite that the layout keeps hidden, in its place: its left part, from 0 to 1.
ink::Ref<ink::ProgressBar> AddProgressBar(const ink::Sprite& place, float share);

// Particles at a place in the parent. They take themselves away when the last has gone.
ink::ParticleSystem& AddParticles(ink::Node& parent, const ink::Ref<ink::ParticleSystem>& system,
                                  ink::Point place, int z = 0, int tag = ink::kNoTag);
ink::ParticleSystem& AddParticles(ink::Node& parent, std::string_view file, ink::Point place,
                                  int z = 0, int tag = ink::kNoTag);

// A picture that was saved in the game's writable folder. Null when it isn't there, "1.png" when it
// is no picture.
ink::Ref<ink::Sprite> GetSpriteFromWriteablePath(std::string_view name);
// The sprite's picture cut to the shape of a mask, as large as before. Null without a source.
ink::Ref<ink::Sprite> CreateMaskedSprite(const ink::Sprite* source, std::string_view mask);

// How the badge of a soul's grade, 1 to 5, is shown; other grades have none and change nothing.
enum WeaponBadge {
    BADGE_ADDED = 0,       // in the corner of the soul's picture
    BADGE_AS_PICTURE = 1,  // instead of it
};
void SetSoulSpriteWeapon(ink::Sprite& soul, int grade, WeaponBadge mode);

}  // namespace ZR::Tools
