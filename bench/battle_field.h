#pragma once

// The demo battle at its busiest.
void measureBattleField();
