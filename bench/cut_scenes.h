#pragma once

// Opening a duel and each skill, with all the sheets that they come to load.
void measureCutScenes();
