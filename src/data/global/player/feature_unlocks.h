// Which features the player sees and may use, by their ids in StdFunctionUnlock. What this edition has at all:
// core/lookups/feature_switches.h.
#pragma once
#include "core/lookups/feature_switches.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/list.h"

namespace FunctionPreviewHelper {
bool GetIsFunctionVisible(int functionId);                          // some show themselves while they are still locked
bool GetIsFunctionVisible(int functionId, int smallGameMainType);   // on that tab of the small games
bool GetIsFunctionUnlock(int functionId);
int GetFunctionUnlockLevel(int functionId);         // the military rank that opens it; -1: none is needed
List<int> GetAllUnlockFunction(int militrayRank);   // what that rank opens, as far as it is worth telling
std::string RankLock(int functionId);               // what keeps the player's rank out; empty: nothing does

// How far the player is with the main features, by the phases that the rules give them: 0 to 3.
inline int CurrentStage = 0;
List<int> GetOpenFunctionList();   // the main features, open or not; sets the stage

// What this device remembers, for all roles: a feature glows until it was entered, and introduces itself once.
bool GetEnterState(int funId);
void NoteEntered(int funId);   // not before the tutorial is over
bool GetPreviewState(int funId);
void AddPreviewState(int funId);
bool GetIsShowUnlockEffect(int functionId);   // it glows
void CheckPreview(int funcType, bool ignorePreviewState = false);
}
