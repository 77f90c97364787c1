// Registers with the battle's gamepad.
#include "battle/hud/PadControl.h"

#include "battle/control/joystick.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/InputBattleConnector.h"

// Turns what the gamepad reports into names of controls that are held. Register has to come before
// Bind, as it clears earlier registrations; Bind then ties a button to a control. The handlers
// note presses and taps, IsHeld answers from those notes, and EndFrame wipes the taps, so it
// belongs after the frame's last question.
void PadControl::Register() {
  auto& pad = InputBattleConnector::Instance();
  pad.ClearRegister();   // the battle before may have left some
  pad.RegisterJoystick(C_DPAD_Up, {this, &PadControl::OnLever});
  pad.RegisterJoystick(C_DPAD_Down, {this, &PadControl::OnLever});
  pad.RegisterClick(P_AXIS_Left, {this, &PadControl::OnPort});
  pad.RegisterClick(P_AXIS_Right, {this, &PadControl::OnStarboard});
  pad.RegisterClick(P_AXIS_Up, {this, &PadControl::OnAhead});
  pad.RegisterClick(P_AXIS_Down, {this, &PadControl::OnAstern});
  pad.RegisterView({this, &PadControl::OnView});
}

// Names in the first table can be held down, those in the second only report a tap. A name in
// neither is ignored.
void PadControl::Bind(const std::string& name, const std::string& control) {
  static const Dict<std::string, E_InputHandle> held{
      {"A", C_Button_A}, {"B", C_Button_B}, {"X", C_Button_X}, {"Y", C_Button_Y}, {"R1", C_Button_R1}},
      tapped{{"L1", C_Button_L1},         {"L2", C_Button_L2},   {"R2", C_Button_R2},
             {"L3", Up_LeftAXIS},         {"R3", Up_RightAXIS},  {"L2+Left", L2_DPAD_Left},
             {"L2+Right", L2_DPAD_Right}, {"L2+Up", L2_DPAD_Up}, {"L2+Down", L2_DPAD_Down}};
  const auto *hold = held.TryGet(name), *tap = tapped.TryGet(name);
  if (!hold && !tap) return;
  // The handlers keep this address, so each button is an object of its own and doesn't move when
  // the list grows.
  Button& button = *mButtons.emplace_back(New<Button>());
  button.name = name;
  button.control = control;
  if (hold)
    InputBattleConnector::Instance().RegisterSkill(*hold, {&button, &Button::OnPress}, {&button, &Button::OnClick});
  else
    InputBattleConnector::Instance().RegisterClick(*tap, {&button, &Button::OnTap});
}

// Once another one was pressed beside it, L2 does nothing itself.
static bool gIsL2Spent = false;
void PadControl::SpendL2() { gIsL2Spent = true; }
static bool TakesL2(const std::string& control) {   // guns fire as ever
  const bool isIt = TSingleton<InputManagerCompat>::GetInstance().IsShifted() && control.starts_with("Skill");
  // Added to the flag, never clearing it: a later button that doesn't take L2 can't undo an
  // earlier one that did.
  gIsL2Spent |= isIt;
  return isIt;
}

void PadControl::Button::OnPress(bool pressed) {
  // L2 is asked about only as the button goes down, not at repeated reports. Letting go of L2 in
  // the middle of a press doesn't switch to another control.
  if (pressed && !std::exchange(isDown, true)) isWithL2 = TakesL2(control);
  isDown = pressed;
}
void PadControl::Button::OnTap() {
  // After L2+Left the flag is set, so this tap of L2 counts for nothing, but it clears the flag
  // and the next one counts again.
  if (name == "L2") return void(isTapped = !std::exchange(gIsL2Spent, false));
  if (name.starts_with("L2+")) SpendL2();
  isTapped = true;
  isWithL2 = TakesL2(control);
}

bool PadControl::IsHeld(const std::string& control, bool isWithL2) const {
  return std::ranges::any_of(mButtons, [&](auto& button) {
    // A tap counts like a held button until the frame ends, else a short one could be missed.
    return button->control == control && button->isWithL2 == isWithL2 && (button->isDown || button->isTapped);
  });
}
void PadControl::EndFrame() {
  for (auto& button : mButtons) button->isTapped = false;
}
void PadControl::Release() {
  for (auto& button : mButtons) button->isDown = button->isTapped = false;
  mWay = glm::vec2(0);
  mGears = 0;
  Joystick::GetView = glm::vec2(0);
}

// A little turns little: so one can aim. At rest it leaves the view to the keys.
void PadControl::OnView(float x, float y) {
  const glm::vec2 push{x, y}, last = std::exchange(mLook, push);
  // Half a push gives a quarter of the turn, 0.5 * 0.5; the factor stops at 1. The first report of
  // rest still differs from the last push and stops the view; further ones write nothing.
  if (push != last || push != glm::vec2(0)) Joystick::GetView = push * std::min(glm::length(push), 1.f);
}
