// What the game asks of the player's desktop: windows shown, hidden and closed, and notices while he looks elsewhere.
#pragma once

struct SDL_Window;
void UseDesktop(SDL_Window* window);
void LeaveDesktop();
