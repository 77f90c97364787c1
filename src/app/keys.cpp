// Which keys the client answers itself; all others go to the selected field.
#include "app/keys.h"

#include "core/game_manager.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/interface.h"

static bool IsBack(SDL_Keycode key) { return key == SDLK_ESCAPE || key == SDLK_AC_BACK; }

void PressKey(SDL_Keycode key) {
  gHeldKeys.insert(key);
  if (key == SDLK_F12 && GameManager::DebugMode())
    GameManager::Find<ConsoleSubSystem>(SubSystemType::ConsoleManager)->ShowConsoleGUI();
  else if (key == SDLK_F1 && GameManager::DebugMode())
    GameManager::SetVisibleAllUI();
  else if (!IsBack(key))
    KeyPressed(key);
}
void ReleaseKey(SDL_Keycode key) {
  gHeldKeys.erase(key);
  if (IsBack(key)) GameManager::OnBackKey();
}
