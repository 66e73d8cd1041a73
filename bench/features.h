#pragma once

// What the benchmark measures, one function and one file for each feature.

// The engine alone: the start, a scene as full as the city, idle nodes and a layout.
void measureEngine();

// The spinning fruit machine and the achievements, over an old hand's city.
void measureActivities();

// What the arena with its five rings adds to a frame of the home city.
void measureArena();

// The demo battle at its busiest.
void measureBattleField();

// The card packs over the home city: opening the screen, and dragging a card of five stars.
void measureCardPacks();

// Opening a duel and each skill, with all the sheets that they come to load.
void measureCutScenes();

// The local server's longest fight, from the two armies to the reply.
void measureFight();

// The statue formation with a full page, over the home city.
void measureFormation();

// Prints the speed of the event queue, the configuration tables and the signing of requests.
void measureFramework();

// The choice of the first soul over the city, and how soon the guide's arrow follows a tap.
void measureGuide();

// The real home city of an old hand, played against a local server.
void measureHomeCity();

// The weapon library of an old hand, over the home city.
void measureLibrary();

// An old hand's line-up screen with all its places taken, over the home city.
void measureLineUp();

// A long chat and the guide book, over the home city.
void measureMessages();

// The local server's answer with a ranking, from the request to the reply's text.
void measureRankings();

// A page of an old hand's collection book, in the manor over the home city.
void measureSoulBook();

// Soul feeding with a full page, over the home city of an old hand.
void measureStrengthening();

// The longest frame and the growth of memory while a large file downloads and a package unpacks.
void measureUpdate();
