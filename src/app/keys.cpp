// Which keys the client answers itself; all others go to the selected field, or are the battle's.
#include "app/keys.h"

#include <SDL_events.h>

#include <cctype>
#include <cstring>
#include <map>

#include "core/game_manager.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "ui/gamepad/menu_keys.h"

// Keys of other alphabets do what they do on a US keyboard.
static SDL_Keycode CodeOf(const SDL_Keysym& key) {
  const bool isForeign = key.sym > 0xff && !(key.sym & SDLK_SCANCODE_MASK);
  const char* name = SDL_GetScancodeName(key.scancode);
  return isForeign && std::strlen(name) == 1 ? std::tolower(*name) : key.sym;
}

void HearKey(const SDL_KeyboardEvent& event) {
  static std::map<SDL_Scancode, SDL_Keycode> names;   // of keys that are down: the layout may change meanwhile
  const SDL_Keysym& key = event.keysym;
  gHeldModifiers = key.mod;
  if (event.type == SDL_KEYDOWN) {
    SDL_Keycode& name = names[key.scancode];
    if (!event.repeat || !name) name = CodeOf(key);
    return PressKey(name, event.repeat);
  }
  const auto name = names.extract(key.scancode);
  ReleaseKey(name ? name.mapped() : CodeOf(key));
}

void HearText(const char* text) {
  if (!(gHeldModifiers & KMOD_CTRL)) TextTyped(text);   // of some layouts Ctrl+V types a letter besides
}

static bool IsBack(SDL_Keycode key) { return key == SDLK_ESCAPE || key == SDLK_AC_BACK; }

static bool AnswerDeveloper(SDL_Keycode key) {
  if (!GameManager::DebugMode() || (key != SDLK_F12 && key != SDLK_F1)) return false;
  if (key == SDLK_F12)
    GameManager::Find<ConsoleSubSystem>(SubSystemType::ConsoleManager)->ShowConsoleGUI();
  else
    GameManager::SetVisibleAllUI();
  return true;
}

// What a field or a menu has taken isn't held: the ship would obey as soon as that has gone.
void PressKey(SDL_Keycode key, bool isRepeat) {
  const bool isDesktops = gHeldModifiers & (KMOD_ALT | KMOD_GUI), isWritten = bool(InputField::Selected());
  if (IsEnter(key) && (isRepeat || isDesktops)) return;
  if (!IsBack(key) && !AnswerDeveloper(key)) {
    if (!isDesktops && AnswerMenuKey(key)) return;
    KeyPressed(key);
  }
  if (!isDesktops && !isRepeat && (!isWritten || IsBack(key))) gTaps.Down(key);
}
void ReleaseKey(SDL_Keycode key) {
  const bool wasHeld = gHeldKeys.contains(key);
  gTaps.Up(key);
  if (!IsBack(key) || !wasHeld) return;
  SelectObject(nullptr);
  GameManager::OnBackKey();
}
