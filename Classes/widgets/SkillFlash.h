#pragma once

#include "engine/node.h"

namespace ZR {

// The wheel of light that announces a skill, behind the caster's ball on the field and behind his
// head on the display. It grows, turns and goes after 1.5 s, also while its parent is paused.
void AddSkillFlash(ink::Node& parent, ink::Point place, int z, ink::Callback<> done = {});

}  // namespace ZR
