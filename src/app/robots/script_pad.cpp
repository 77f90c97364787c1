// Presses a virtual device of SDL.
#include "app/robots/script_pad.h"

#include <SDL.h>

#include "engine/lang.h"

// Turns names of controls into the state of a virtual SDL gamepad. The first call with a known
// name plugs the device in and opens it, and later calls use the same one. HoldPad looks for the
// name among the buttons, then among the axes, and sets the state, which stays until another call
// changes it. Faults are thrown, so the script line that asked for the control fails.
static SDL_Joystick& Pad() {
  static const int device = [] {
    SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");   // nobody looks at the window
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
    // As many axes and buttons as SDL's controller layout has, and no hats: the cross is pressed
    // by buttons.
    return SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                     SDL_CONTROLLER_BUTTON_MAX, 0);
  }();
  // Static like the device, so a failure stays too: each later call throws again instead of trying
  // once more.
  static SDL_Joystick* const pad = device < 0 ? nullptr : SDL_JoystickOpen(device);
  if (!pad) throw GameError(Format("no gamepad: {0}", SDL_GetError()));
  return *pad;
}

void HoldPad(const std::string& control, bool isDown) {
  static const Dict<std::string, int> buttons{{"A", SDL_CONTROLLER_BUTTON_A},
                                              {"B", SDL_CONTROLLER_BUTTON_B},
                                              {"X", SDL_CONTROLLER_BUTTON_X},
                                              {"Y", SDL_CONTROLLER_BUTTON_Y},
                                              {"L1", SDL_CONTROLLER_BUTTON_LEFTSHOULDER},
                                              {"R1", SDL_CONTROLLER_BUTTON_RIGHTSHOULDER},
                                              {"L3", SDL_CONTROLLER_BUTTON_LEFTSTICK},
                                              {"R3", SDL_CONTROLLER_BUTTON_RIGHTSTICK},
                                              {"Start", SDL_CONTROLLER_BUTTON_START},
                                              {"Back", SDL_CONTROLLER_BUTTON_BACK},
                                              {"CrossLeft", SDL_CONTROLLER_BUTTON_DPAD_LEFT},
                                              {"CrossRight", SDL_CONTROLLER_BUTTON_DPAD_RIGHT},
                                              {"CrossUp", SDL_CONTROLLER_BUTTON_DPAD_UP},
                                              {"CrossDown", SDL_CONTROLLER_BUTTON_DPAD_DOWN}};
  // An axis and the direction in which a control pushes it, 1 or -1.
  struct Push {
    int axis, way;
  };
  // SDL counts the vertical axes downwards, so up is -1. Triggers know one way only.
  static const Dict<std::string, Push> axes{
      {"Left", {SDL_CONTROLLER_AXIS_LEFTX, -1}},      {"Right", {SDL_CONTROLLER_AXIS_LEFTX, 1}},
      {"Up", {SDL_CONTROLLER_AXIS_LEFTY, -1}},        {"Down", {SDL_CONTROLLER_AXIS_LEFTY, 1}},
      {"LookLeft", {SDL_CONTROLLER_AXIS_RIGHTX, -1}}, {"LookRight", {SDL_CONTROLLER_AXIS_RIGHTX, 1}},
      {"LookUp", {SDL_CONTROLLER_AXIS_RIGHTY, -1}},   {"LookDown", {SDL_CONTROLLER_AXIS_RIGHTY, 1}},
      {"L2", {SDL_CONTROLLER_AXIS_TRIGGERLEFT, 1}},   {"R2", {SDL_CONTROLLER_AXIS_TRIGGERRIGHT, 1}}};
  // Pad is called only once the name is found, so an unknown name plugs nothing in. Letting go
  // sets an axis to 0, so releasing Left also ends a push by Right, which shares its axis. A full
  // push is 32767 either way, which fits into Sint16.
  if (const int* button = buttons.TryGet(control))
    SDL_JoystickSetVirtualButton(&Pad(), *button, isDown);
  else if (const Push* push = axes.TryGet(control))
    SDL_JoystickSetVirtualAxis(&Pad(), push->axis, isDown ? Sint16(push->way * 32767) : 0);
  else
    throw GameError(Format("a gamepad has no {0}", control));
}
