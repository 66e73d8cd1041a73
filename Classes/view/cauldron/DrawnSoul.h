#pragma once

#include "Classes/records/JuhundingSoulInfo.h"
#include "Classes/records/PromptKinds.h"

// What the cauldron and the prompt of its drawn soul share.
namespace ZR {

// An empty one before the first reply.
JuhundingSoulInfo& GetDrawnSoul();

// Takes over a drawn soul with its prices, and what is left of the player's materials and stamina.
void ReadDrawnSoul(const ink::Json& data);

// Raises the home city's prompt, which hands the answer back.
void AskAtHome(HomePromptKind kind, HomePromptAction action);

}  // namespace ZR
