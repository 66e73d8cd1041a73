#pragma once

// The real home city of an old hand, played against a local server.
void measureHomeCity();
