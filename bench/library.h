#pragma once

// The weapon library of an old hand, over the home city.
void measureLibrary();
