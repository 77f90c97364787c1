// Where the player is.
#pragma once
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"

// Asks the stage manager for the current stage's type, so IsInLobby() stays true while the card
// game is played over the lobby.
inline bool IsAt(StageType stage) { return GameManager::StageManager().GetCurStageType() == stage; }
inline bool IsAtTitle() { return IsAt(StageType_Login); }
inline bool IsInLobby() { return IsAt(StageType_Depot); }
inline bool IsInBattle() { return IsAt(StageType_Arena); }
inline bool IsInLesson() { return IsAt(StageType_Guide); }
inline bool IsAtSea() { return IsInBattle() || IsInLesson(); }
