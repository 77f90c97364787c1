// Keys, from the window, a gamepad or a script.
#pragma once
#include <SDL_keycode.h>

struct SDL_KeyboardEvent;

void HearKey(const SDL_KeyboardEvent& event);
void HearText(const char* text);

void PressKey(SDL_Keycode key, bool isRepeat = false);   // what is held down is told again and again
void ReleaseKey(SDL_Keycode key);
