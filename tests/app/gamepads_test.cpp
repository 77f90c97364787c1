// A controller that is plugged in while the client runs.
#include "app/gamepads.h"

#include <SDL.h>

#include "engine/device/keyboard.h"
#include "tests/fixtures/interface.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/gamepad.h"
#include "ui/gamepad/menu_keys.h"

TEST(Gamepads, ArePluggedInAndOut) {
  struct Ear : Tracked {
    void Hear(E_InputHandle handle) { heard += Format("{0} ", int(handle)); }
    std::string heard;
  } ear;
  // One frame of the client as far as controllers go. Returns the handles heard in this frame
  // only, since the exchange empties the text for the next one.
  const auto frame = [&] {
    SDL_PumpEvents();
    PollGamepads();
    return std::exchange(ear.heard, "");
  };
  Interface client;
  TSingleton<InputManagerCompat>::Reset();   // another test's client may have had one
  // Must follow the reset, or the ear would listen to the instance that was thrown away.
  TSingleton<InputManagerCompat>::GetInstance().OnEventHandle += {&ear, &Ear::Hear};
  EXPECT_EQ(frame(), "");
  const int device = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                               SDL_CONTROLLER_BUTTON_MAX, 0);
  ASSERT_GE(device, 0) << SDL_GetError();
  // Polling is what opens the new device; SDL finds a joystick by its instance only once it is
  // open, so the lookup below would give null without this frame.
  frame();
  SDL_Joystick* pad = SDL_JoystickFromInstanceID(SDL_JoystickGetDeviceInstanceID(device));
  ASSERT_TRUE(pad) << "it was opened";
  SDL_JoystickSetVirtualButton(pad, SDL_CONTROLLER_BUTTON_A, 1);
  SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_LEFTY, -32768);
  EXPECT_EQ(frame(), "5 14 2 ");
  // 900 of 32767 is less than 3 percent of the way, which a real stick shows when nobody touches
  // it.
  SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_LEFTY, 900);
  EXPECT_EQ(frame(), "26 ") << "near the middle is at rest";
  for (const auto& [button, key] :
       {std::pair(SDL_CONTROLLER_BUTTON_BACK, SDLK_TAB), {SDL_CONTROLLER_BUTTON_START, SDLK_ESCAPE}}) {
    SDL_JoystickSetVirtualButton(pad, button, 1);
    frame();
    EXPECT_TRUE(gHeldKeys.contains(key)) << "the scores; the way out";
    // Ends the tap while the button is still down: the next frame must let the key go and not
    // press it again, however long the button is held.
    gTaps.EndFrame();
    frame();
    EXPECT_FALSE(gHeldKeys.contains(key)) << "once";
    SDL_JoystickSetVirtualButton(pad, button, 0);
    frame();
  }
  client.EnterStage(StageType_Arena);
  for (const bool sails : {false, true}) {   // who is sunk looks at the chart, too
    gHasHelm = sails;
    SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_TRIGGERLEFT, 32767);
    // The trigger gets a frame of its own so that it is already held when Start goes down;
    // together they press M, where Start alone pressed Escape.
    frame();
    SDL_JoystickSetVirtualButton(pad, SDL_CONTROLLER_BUTTON_START, 1);
    frame();
    EXPECT_TRUE(gHeldKeys.contains(SDLK_m));
    // Both are let go and the tap is ended, so the second round starts from rest.
    SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_TRIGGERLEFT, 0);
    SDL_JoystickSetVirtualButton(pad, SDL_CONTROLLER_BUTTON_START, 0);
    gTaps.EndFrame();
    frame();
  }
  // Button A has been down since the first press. Unplugging has to report its release once, and
  // the frame after that stays silent.
  SDL_JoystickDetachVirtual(device);
  EXPECT_EQ(frame(), "17 ") << "what was held is let go";
  EXPECT_EQ(frame(), "");
}
