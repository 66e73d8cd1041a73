#pragma once

// Soul feeding with a full page, over the home city of an old hand.
void measureStrengthening();
