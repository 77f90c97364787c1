// Which features the player sees and may use, by their ids in StdFunctionUnlock. What this edition has at all:
// core/lookups/feature_switches.h.
#pragma once
#include "core/lookups/feature_switches.h"
#include "engine/lang/list.h"

namespace FunctionPreviewHelper {
bool GetIsFunctionVisible(int functionId);   // some show themselves while they are still locked
bool GetIsFunctionUnlock(int functionId);
int GetFunctionUnlockLevel(int functionId);         // the military rank that opens it; -1: none is needed
List<int> GetAllUnlockFunction(int militrayRank);   // what that rank opens, as far as it is worth telling
void ShowFunciton(int functionId);                  // opens it, or tells why not
void ShowFunctionLockedTips(int functionId);
}
