#pragma once

// The two requests of a battle that the server computes. The kind's table says what they carry, the
// words of KGlobalObject give the values.
namespace ZR {

void RequestLineUps(int kind);  // under the loading layer
void RequestFight(int kind, int fireAngle);

}  // namespace ZR
