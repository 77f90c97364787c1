// Screens that leave with their event: `LeaveWithEvent(*this, activity);` in OnUpdate.
#pragma once

class Screen;

bool IsEventOver(int activity);                      // of an unknown one nobody can tell
void LeaveWithEvent(Screen& screen, int activity);   // and tells the player why
