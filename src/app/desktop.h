// What the game asks of the player's desktop: windows shown, hidden and closed, notices while he looks
// elsewhere, and pages of the web.
#pragma once

struct SDL_Window;
void UseDesktop(SDL_Window* window);
void LeaveDesktop();
