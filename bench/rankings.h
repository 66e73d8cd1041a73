#pragma once

// The local server's answer with a ranking, from the request to the reply's text.
void measureRankings();
