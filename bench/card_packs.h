#pragma once

// The card packs over the home city: opening the screen, and dragging a card of five stars.
void measureCardPacks();
