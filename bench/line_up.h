#pragma once

// An old hand's line-up screen with all its places taken, over the home city.
void measureLineUp();
