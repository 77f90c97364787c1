// Pages of the web, shown by a program of its own: brackmoor_browser, which stands beside the client where it was
// built.
#pragma once
#include <string>

struct SDL_Window;
std::string BrowserProgram();   // empty: there is none, and the game has no such pages
void UseBrowser(const std::string& program, SDL_Window* window);
