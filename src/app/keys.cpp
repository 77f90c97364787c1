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
#include "ui/gamepad/light.h"
#include "ui/gamepad/menu_keys.h"

static SDL_Keycode OnKeypad(const SDL_Keysym& key) {   // what is printed there
  static constexpr SDL_Keycode moves[] = {SDLK_END,  SDLK_DOWN, SDLK_PAGEDOWN, SDLK_LEFT,   SDLK_KP_5,  SDLK_RIGHT,
                                          SDLK_HOME, SDLK_UP,   SDLK_PAGEUP,   SDLK_INSERT, SDLK_DELETE};
  const int place = key.scancode - SDL_SCANCODE_KP_1;
  if (key.scancode == SDL_SCANCODE_KP_ENTER) return SDLK_RETURN;
  if (place < 0 || place >= int(std::size(moves))) return SDLK_UNKNOWN;
  return key.mod & KMOD_NUM ? "1234567890."[place] : moves[place];
}

// Keys of other alphabets do what they do on a US keyboard.
static SDL_Keycode CodeOf(const SDL_Keysym& key) {
  if (const SDL_Keycode code = OnKeypad(key)) return code;
  const bool isForeign = key.sym > 0xff && !(key.sym & SDLK_SCANCODE_MASK);
  const char* name = SDL_GetScancodeName(key.scancode);
  return isForeign && std::strlen(name) == 1 ? std::tolower(*name) : key.sym;
}

void HearKey(const SDL_KeyboardEvent& event) {
  static std::map<SDL_Scancode, SDL_Keycode> names;   // of keys that are down: the layout may change meanwhile
  const SDL_Keysym& key = event.keysym;
  gHeldModifiers = key.mod;
  if (event.type == SDL_KEYDOWN && !InputField::Selected()) gHand = Hand::Keys;
  if (event.type == SDL_KEYDOWN) {
    SDL_Keycode& name = names[key.scancode];
    if (!event.repeat || !name) name = CodeOf(key);
    return PressKey(name, event.repeat);
  }
  const auto name = names.extract(key.scancode);
  ReleaseKey(name ? name.mapped() : CodeOf(key));
}

void HearText(const char* text) {
  if (gHeldModifiers & KMOD_CTRL) return;   // of some layouts Ctrl+V types a letter besides
  WriteInLitField();
  TextTyped(text);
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
  if (isRepeat && gHeldKeys.contains(key)) return;   // it isn't meant for what has opened since
  if (!IsBack(key) && !AnswerDeveloper(key)) {
    if (!isDesktops && AnswerMenuKey(key)) return;
    KeyPressed(key);
  }
  if (!isDesktops && !isRepeat && (!isWritten || IsBack(key))) gTaps.Down(key);
}
void ReleaseKey(SDL_Keycode key) {
  if (IsEnter(key)) gLight.Release();
  const bool wasHeld = gHeldKeys.contains(key);
  gTaps.Up(key);
  if (!IsBack(key) || !wasHeld) return;
  if (!LeaveField()) GameManager::OnBackKey();
}
