// Which event of the gamepad does what in a battle.
#include "ui/gamepad/InputBattleConnector.h"

#include "core/stages/where.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/menu_keys.h"

// Passes the gamepad's events in a battle to the controls that registered for them. Controls
// register first, each under an event; OnEventHandle then picks the kind of call, and the helpers
// look the event up and do nothing if nobody has it. Skills, joysticks and clicks are kept apart,
// so one event may be taken once in each. All of it lives in one shared instance until
// ClearRegister empties it.
InputBattleConnector& InputBattleConnector::Instance() { return TSingleton<InputBattleConnector>::GetInstance(); }

bool InputBattleConnector::RegisterSkill(E_InputHandle handle, const Notification<bool>::Method& OnPress,
                                         const Notification<>::Method& OnClick) {
  // Nothing is replaced or added to: the first control keeps the event until ClearRegister, and
  // the handlers of a later one are not stored.
  if (mSkill.Contains(handle)) return false;
  const auto& skill = mSkill[handle] = New<BattleFunc>();
  skill->OnPress += OnPress;
  skill->OnClick += OnClick;
  return true;
}
bool InputBattleConnector::RegisterJoystick(E_InputHandle handle, const Notification<bool, int>::Method& OnPress) {
  if (mJoystick.Contains(handle)) return false;
  *(mJoystick[handle] = New<Notification<bool, int>>()) += OnPress;
  return true;
}
bool InputBattleConnector::RegisterClick(E_InputHandle handle, const Notification<>::Method& OnClick) {
  if (mOnClickFunc.Contains(handle)) return false;
  *(mOnClickFunc[handle] = New<Notification<>>()) += OnClick;
  return true;
}
void InputBattleConnector::ClearRegister() {
  mSkill.Clear();
  mJoystick.Clear();
  mOnClickFunc.Clear();
  mView.Clear();
}

void InputBattleConnector::Press(E_InputHandle handle, bool pressed) const {
  if (const auto* skill = mSkill.TryGet(handle)) (*skill)->OnPress(pressed);
}
// The click comes as the button goes down, right after OnPress(true); letting go brings only
// OnPress(false).
void InputBattleConnector::PressAndClick(E_InputHandle handle) const {
  Press(handle, true);
  if (const auto* skill = mSkill.TryGet(handle)) (*skill)->OnClick();
}
// Tells both events that it is over. Up_Button_X sends false to whoever registered for
// Up_Button_X, then to whoever registered for C_Button_X, so a skill registered for the press also
// learns of its end.
void InputBattleConnector::Release(E_InputHandle handle, E_InputHandle pressed) const {
  Press(handle, false);
  Press(pressed, false);
}
void InputBattleConnector::Steer(E_InputHandle handle, bool pressed, int direction) const {
  if (const auto* joystick = mJoystick.TryGet(handle)) (**joystick)(pressed, direction);
}
void InputBattleConnector::Click(E_InputHandle handle) const {
  if (const auto* click = mOnClickFunc.TryGet(handle)) (**click)();
}

void InputBattleConnector::OnEventHandleAxis(E_InputHandle handle, float x, float y) {
  // The other axes are ignored here, and the view stays still while a page is open.
  if (handle == Axis_R && IsAtSea() && !gHasPage) mView(x, y);
}
void InputBattleConnector::OnEventHandle(E_InputHandle handle) {
  // Must come before the check below, or these two would be lost outside a battle and under a
  // page.
  if (handle == Up_LeftAXIS || handle == Up_RightAXIS) return Click(handle);   // in every stage
  if (!IsAtSea() || gHasPage) return;
  switch (handle) {
    case P_AXIS_Left:
    case P_AXIS_Right:
    case P_AXIS_Up:
    case P_AXIS_Down:
    case L2_DPAD_Left:
    case L2_DPAD_Right:
    case L2_DPAD_Up:
    case L2_DPAD_Down: return Click(handle);
    case C_DPAD_Left:
    case C_DPAD_Right: return Press(handle, true);
    // Up and down are looked up among the joysticks, not the skills: a control has to register for
    // each of the two events, and the direction tells its handler which one came.
    case C_DPAD_Up: return Steer(C_DPAD_Up, true, 1);
    case C_DPAD_Down: return Steer(C_DPAD_Down, true, -1);
    case C_Button_X:
    case C_Button_A:
    case C_Button_B:
    case C_Button_Y:
    case C_Button_R1: return PressAndClick(handle);
    case Up_Button_X: return Release(handle, C_Button_X);
    case Up_Button_A: return Release(handle, C_Button_A);
    case Up_Button_B: return Release(handle, C_Button_B);
    case Up_Button_Y: return Release(handle, C_Button_Y);
    case Up_Button_R1: return Release(handle, C_Button_R1);
    // These three act when they are let go, but under the name of the press: a control registers
    // for C_Button_L1 and is called on Up_Button_L1. C_Button_L1 itself ends in the default and
    // does nothing.
    case Up_Button_L1: return Click(C_Button_L1);
    case Up_Button_L2: return Click(C_Button_L2);
    case Up_Button_R2: return Click(C_Button_R2);
    case Up_AXIS_Left: return Release(handle, C_DPAD_Left);
    case Up_AXIS_Right: return Release(handle, C_DPAD_Right);
    // Release would look for C_DPAD_Up among the skills, but it is a joystick's event. So the
    // skill of this event gets false by Press, and the joystick gets (false, 1) by Steer.
    case Up_AXIS_Up: Press(handle, false); return Steer(C_DPAD_Up, false, 1);
    case Up_AXIS_Down: Press(handle, false); return Steer(C_DPAD_Down, false, -1);
    default: return;
  }
}
