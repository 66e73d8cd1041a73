#pragma once

// A page of an old hand's collection book, in the manor over the home city.
void measureSoulBook();
