#pragma once

// The local server's longest fight, from the two armies to the reply.
void measureFight();
