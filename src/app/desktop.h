// What the game asks of the player's desktop: windows shown, hidden and closed, pages of the web, and notices while he
// looks elsewhere or has closed the game.
#pragma once

struct SDL_Window;
void UseDesktop(SDL_Window* window);
void LeaveDesktop(SDL_Window* window);   // the game ends: from now on the desktop itself tells what is due
