#pragma once

// A long chat and the guide book, over the home city.
void measureMessages();
