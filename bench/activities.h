#pragma once

// The spinning fruit machine and the achievements, over an old hand's city.
void measureActivities();
