#pragma once

// Prints the speed of the event queue, the configuration tables and the signing of requests.
void measureFramework();
