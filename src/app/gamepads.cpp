// Reads all controllers as if they were one.
#include "app/gamepads.h"

#include <algorithm>
#include <cmath>
#include <set>

#include <SDL.h>

#include "app/keys.h"
#include "battle/hud/PadControl.h"
#include "core/doors/battle.h"
#include "engine/device/keyboard.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/InputBattleConnector.h"
#include "ui/gamepad/InputUIConnector.h"
#include "ui/gamepad/menu_keys.h"

constexpr float kRest = 0.2f;   // a stick that nobody touches may stand a little off

static List<SDL_GameController*> Controllers() {
  // Tried once, at the first poll. If it fails, the loop below never runs and the list stays
  // empty.
  static const bool isThere = SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) == 0;
  List<SDL_GameController*> controllers;
  for (int i = 0; isThere && i < SDL_NumJoysticks(); ++i) {
    // Asks for one that is already open, by the id that stays the same while others come and go.
    // Opening it anew in each frame would raise SDL's count of its users each time.
    SDL_GameController* open = SDL_GameControllerFromInstanceID(SDL_JoystickGetDeviceInstanceID(i));
    if (!open && SDL_IsGameController(i)) open = SDL_GameControllerOpen(i);
    if (open) controllers.push_back(open);
  }
  return controllers;
}

static float Axis(SDL_GameController* controller, SDL_GameControllerAxis axis) {
  // Full deflection is about 1. A reading of 6000 gives 0.18 and counts as rest; 7000 gives 0.21
  // and is passed on as it is, not stretched to begin at 0.
  const float value = SDL_GameControllerGetAxis(controller, axis) / 32767.f;
  return std::abs(value) < kRest ? 0 : value;
}

// Both Add and PressAsKeys read this, so PollGamepads clears it only after both have run.
static std::set<int> gTapped;
void TapGamepad(int button) { gTapped.insert(button); }

static void Add(GamepadState& state, SDL_GameController* controller) {
  const auto isDown = [&](SDL_GameControllerButton button) {
    return SDL_GameControllerGetButton(controller, button) != 0 || gTapped.contains(button);
  };
  // The place in this list is the index in GamepadState::buttons, so the order must not change.
  // Triggers are axes and count as pressed beyond half way.
  const bool buttons[] = {isDown(SDL_CONTROLLER_BUTTON_A),
                          isDown(SDL_CONTROLLER_BUTTON_B),
                          isDown(SDL_CONTROLLER_BUTTON_X),
                          isDown(SDL_CONTROLLER_BUTTON_Y),
                          isDown(SDL_CONTROLLER_BUTTON_LEFTSHOULDER),
                          isDown(SDL_CONTROLLER_BUTTON_RIGHTSHOULDER),
                          Axis(controller, SDL_CONTROLLER_AXIS_TRIGGERLEFT) > 0.5f,
                          Axis(controller, SDL_CONTROLLER_AXIS_TRIGGERRIGHT) > 0.5f,
                          isDown(SDL_CONTROLLER_BUTTON_LEFTSTICK),
                          isDown(SDL_CONTROLLER_BUTTON_RIGHTSTICK)};
  // A button is down if it is down on one of the controllers. Directions are added up instead, so
  // two pads held to the right give 2.
  for (std::size_t i = 0; i < std::size(buttons); ++i) state.buttons[i] |= buttons[i];
  state.dpad += glm::vec2(isDown(SDL_CONTROLLER_BUTTON_DPAD_RIGHT) - isDown(SDL_CONTROLLER_BUTTON_DPAD_LEFT),
                          isDown(SDL_CONTROLLER_BUTTON_DPAD_UP) - isDown(SDL_CONTROLLER_BUTTON_DPAD_DOWN));
  const auto stick = [&](SDL_GameControllerAxis x, SDL_GameControllerAxis y) {
    // SDL counts y downwards; the sign is turned so that up is positive, as with the pad's arrows
    // above.
    return glm::vec2(Axis(controller, x), -Axis(controller, y));
  };
  state.leftStick += stick(SDL_CONTROLLER_AXIS_LEFTX, SDL_CONTROLLER_AXIS_LEFTY);
  state.rightStick += stick(SDL_CONTROLLER_AXIS_RIGHTX, SDL_CONTROLLER_AXIS_RIGHTY);
}

// Start and Back do what these keys do. In a battle Start opens the settings, and beside L2 both show what else there
// is, and close it.
static void PressStartOrBack(int button) {
  const bool isStart = button == SDL_CONTROLLER_BUTTON_START, isInBattle = IsBattleInView();
  const bool isWithL2 = IsBattleOnTop() && TSingleton<InputManagerCompat>::GetInstance().IsShifted();
  if (isWithL2) PadControl::SpendL2();
  if (isWithL2 && !isStart) return TurnBattleChat();
  if (isStart && isInBattle && !isWithL2) return OpenBattleSettings();
  // Back with L2 and a plain Start in battle have returned above. What is left: Start with L2 is
  // M, Start outside a battle is Escape, and Back alone is Tab.
  const int key = isWithL2 ? SDLK_m : isStart ? SDLK_ESCAPE : SDLK_TAB;
  if (isInBattle || isWithL2) {
    // Goes straight to the taps, past the fields and menus that PressKey would ask first.
    gTaps.Down(key);
    return gTaps.Up(key);
  }
  PressKey(key);
  // ReleaseKey is where Escape takes effect, so the press alone wouldn't go back.
  ReleaseKey(key);
}
static void PressAsKeys(const List<SDL_GameController*>& controllers) {
  static std::set<int> held;
  for (const auto button : {SDL_CONTROLLER_BUTTON_START, SDL_CONTROLLER_BUTTON_BACK}) {
    const bool isDown = gTapped.contains(button) || std::ranges::any_of(controllers, [&](SDL_GameController* pad) {
                          return SDL_GameControllerGetButton(pad, button) != 0;
                        });
    // The insertion succeeds only in the first poll of a press, so a button held for sixty frames
    // acts once.
    if (isDown && held.insert(button).second) PressStartOrBack(button);
    if (!isDown) held.erase(button);
  }
}

void PollGamepads() {
  static bool wasThere = false;
  const List<SDL_GameController*> controllers = Controllers();
  // Leaves early only if there was no controller in the last poll either. The first poll after the
  // last one is unplugged goes on with an empty list, and so hands on a state with nothing
  // pressed.
  if (!std::exchange(wasThere, !controllers.empty()) && controllers.empty()) return gTapped.clear();
  InputUIConnector::Instance();
  InputBattleConnector::Instance();
  GamepadState state;   // with the last one unplugged, all is let go
  for (SDL_GameController* controller : controllers) Add(state, controller);
  // Comes before Update, so whether L2 shifts is asked before this frame's state is handed over.
  PressAsKeys(controllers);
  gTapped.clear();
  TSingleton<InputManagerCompat>::GetInstance().Update(state);
}
