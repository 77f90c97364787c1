// Which keys the client answers itself; all others go to the selected field.
#include "app/keys.h"

#include "core/game_manager.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/interface.h"
#include "ui/gamepad/menu_keys.h"

static bool IsBack(SDL_Keycode key) { return key == SDLK_ESCAPE || key == SDLK_AC_BACK; }

void PressKey(SDL_Keycode key) {
  gTaps.Down(key);
  if (key == SDLK_F12 && GameManager::DebugMode())
    GameManager::Find<ConsoleSubSystem>(SubSystemType::ConsoleManager)->ShowConsoleGUI();
  else if (key == SDLK_F1 && GameManager::DebugMode())
    GameManager::SetVisibleAllUI();
  else if (!IsBack(key) && !AnswerMenuKey(key))
    KeyPressed(key);
}
void ReleaseKey(SDL_Keycode key) {
  gTaps.Up(key);
  if (IsBack(key)) {
    SelectObject(nullptr);
    GameManager::OnBackKey();
  }
}
