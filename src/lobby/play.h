// The two large buttons: back to the team, room or contest that the player is in; else to a new battle.
#pragma once
#include <string>

void OnClickPlayGame();
void OnClickTeamPlayButton();
std::string InTeamText();      // "In Team 2/5"; empty: in no team
std::string PlayButtonTip();   // when the next great battle opens; empty: nothing to tell
