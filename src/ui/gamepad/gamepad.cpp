// Compares each frame's buttons and sticks with those of the frame before.
#include "ui/gamepad/gamepad.h"

#include <algorithm>
#include <cmath>

#include "ui/framework/singletons.h"
#include "ui/gamepad/light.h"

// Turns the controllers' state, handed over once a frame, into events for the connectors. Update
// stores the new state and compares it with the last: releases go out before presses, then come
// the directions and the right stick. The cross passes CrossWithoutL2 first, and Follow remembers
// for each axis whether its push has been told.
constexpr float kThreshold = 0.9f;   // from here on a stick counts as pushed
// Both tables keep the order of GamepadState::buttons, not that of the enum, as one index serves
// state and event.
constexpr E_InputHandle kPressed[] = {C_Button_A,  C_Button_B,  C_Button_X,  C_Button_Y,
                                      C_Button_L1, C_Button_R1, C_Button_L2, C_Button_R2};
constexpr E_InputHandle kReleased[] = {Up_Button_A,  Up_Button_B,  Up_Button_X,  Up_Button_Y, Up_Button_L1,
                                       Up_Button_R1, Up_Button_L2, Up_Button_R2, Up_LeftAXIS, Up_RightAXIS};

void InputManagerCompat::Update(const GamepadState& state) {
  const GamepadState last = std::exchange(mLast, state);
  const bool isTouched =
      std::ranges::count(state.buttons, true) || state.dpad != glm::vec2(0) || state.leftStick != glm::vec2(0);
  if (isTouched) gHand = Hand::Pad;
  for (std::size_t i = 0; i < std::size(kReleased); ++i)
    if (last.buttons[i] && !state.buttons[i]) OnEventHandle(kReleased[i]);
  for (std::size_t i = 0; i < std::size(kPressed); ++i)
    if (!last.buttons[i] && state.buttons[i]) OnEventHandle(kPressed[i]);
  const glm::vec2 cross = CrossWithoutL2(last.dpad);
  const float values[] = {cross.x, cross.y, state.leftStick.x, state.leftStick.y};
  for (std::size_t i = 0; i < std::size(values); ++i) Follow(mDirections[i], values[i]);
  OnEventHandleAxis(Axis_R, state.rightStick.x, state.rightStick.y);
}

glm::vec2 InputManagerCompat::CrossWithoutL2(glm::vec2 last) {
  const glm::vec2 cross = mLast.dpad;
  if (cross == glm::vec2(0)) mIsCrossTaken = false;
  // Only a cross that leaves rest while L2 is down is taken. From then on it reads as 0 until it
  // rests, even if L2 is let go sooner.
  if (IsShifted() && last == glm::vec2(0) && cross != last) {
    mIsCrossTaken = true;
    OnEventHandle(cross.y > 0 ? L2_DPAD_Up : cross.y < 0 ? L2_DPAD_Down : cross.x < 0 ? L2_DPAD_Left : L2_DPAD_Right);
  }
  return mIsCrossTaken ? glm::vec2(0) : cross;
}

// C_DPAD_Left is 0, so adding a group's first event keeps the place in it: C_DPAD_Up, 2, plus 12
// gives 14, P_AXIS_Up.
static E_InputHandle Held(E_InputHandle direction) { return E_InputHandle(direction + P_AXIS_Left); }
static E_InputHandle Released(E_InputHandle direction) { return E_InputHandle(direction + Up_AXIS_Left); }

// Between rest and the threshold nothing changes, so a wavering stick presses once: 0.95, 0.5,
// 0.95, 0 sends P_ twice, but C_ and the release once.
void InputManagerCompat::Follow(Direction& direction, float value) {
  const int latch = direction.latch;
  if (std::abs(value) >= kThreshold) {
    const E_InputHandle pushed = value > 0 ? direction.more : direction.less;
    OnEventHandle(Held(pushed));
    if (latch != 0) return;   // also when it jumped to the other side
    direction.latch = value > 0 ? 1 : -1;
    OnEventHandle(pushed);
  } else if (value == 0) {
    direction.latch = 0;
    if (latch != 0 && direction.tellsRelease) OnEventHandle(Released(latch > 0 ? direction.more : direction.less));
  }
}

InputConnectorBase::InputConnectorBase() {
  auto& pad = TSingleton<InputManagerCompat>::GetInstance();
  pad.OnEventHandle += {this, &InputConnectorBase::OnEventHandle};
  pad.OnEventHandleAxis += {this, &InputConnectorBase::OnEventHandleAxis};
}
