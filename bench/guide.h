#pragma once

// The choice of the first soul over the city, and how soon the guide's arrow follows a tap.
void measureGuide();
