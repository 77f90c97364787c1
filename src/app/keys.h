// Keys, from the keyboard or from a script.
#pragma once
#include <SDL_keycode.h>

void PressKey(SDL_Keycode key);   // what is held down is told again and again
void ReleaseKey(SDL_Keycode key);
