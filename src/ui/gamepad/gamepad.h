// Controllers of game consoles: their buttons and sticks become events, which reach every connector in turn. C_ comes
// once, when a button or a direction is pressed; P_ in each frame while a direction is held; Up_ when it is let go.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

enum E_InputHandle {
  C_DPAD_Left,
  C_DPAD_Right,
  C_DPAD_Up,
  C_DPAD_Down,
  C_Button_X,
  C_Button_A,
  C_Button_B,
  C_Button_Y,
  C_Button_L1,
  C_Button_L2,
  C_Button_R1,
  C_Button_R2,
  P_AXIS_Left,
  P_AXIS_Right,
  P_AXIS_Up,
  P_AXIS_Down,
  Up_Button_X,
  Up_Button_A,
  Up_Button_B,
  Up_Button_Y,
  Up_Button_L1,
  Up_Button_L2,
  Up_Button_R1,
  Up_Button_R2,
  Up_AXIS_Left,
  Up_AXIS_Right,
  Up_AXIS_Up,
  Up_AXIS_Down,
  Up_LeftAXIS,
  Up_RightAXIS,
  Axis_R,         // the right stick, in each frame: how far it is pushed
  L2_DPAD_Left,   // once, and in place of the others, when L2 is down already
  L2_DPAD_Right,
  L2_DPAD_Up,
  L2_DPAD_Down,
};

// Of all controllers together. Up and right are more than 0; at rest a direction is exactly 0.
struct GamepadState {
  bool buttons[10]{};   // A, B, X, Y, L1, R1, L2, R2, the left and the right stick pressed in
  glm::vec2 dpad{0}, leftStick{0}, rightStick{0};
};

class InputManagerCompat {
 public:
  Notification<E_InputHandle> OnEventHandle;
  Notification<E_InputHandle, float, float> OnEventHandleAxis;
  void Update(const GamepadState& state);               // once a frame
  const GamepadState& State() const { return mLast; }   // of this frame
  bool IsShifted() const { return mLast.buttons[6]; }   // L2 is down

 private:
  struct Direction {
    E_InputHandle less, more;   // C_DPAD_Left and C_DPAD_Right; the other events lie at a fixed distance
    bool tellsRelease;
    int latch = 0;   // -1 or 1 from the event that comes once to the return to rest
  };
  void Follow(Direction& direction, float value);
  glm::vec2 CrossWithoutL2(glm::vec2 last);

  GamepadState mLast;
  bool mIsCrossTaken = false;   // by L2, until the cross is let go
  Direction mDirections[4]{{C_DPAD_Left, C_DPAD_Right, false},
                           {C_DPAD_Down, C_DPAD_Up, false},
                           {C_DPAD_Left, C_DPAD_Right, true},
                           {C_DPAD_Down, C_DPAD_Up, true}};
};

// Listens from its construction on.
class InputConnectorBase : public Tracked {
 protected:
  InputConnectorBase();
  virtual void OnEventHandle(E_InputHandle handle) = 0;
  virtual void OnEventHandleAxis(E_InputHandle, float /*x*/, float /*y*/) {}
};
