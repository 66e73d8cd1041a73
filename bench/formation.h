#pragma once

// The statue formation with a full page, over the home city.
void measureFormation();
