#pragma once

// What the arena with its five rings adds to a frame of the home city.
void measureArena();
