// Battles by gamepad: controls register for the buttons and directions that they answer to.
#pragma once
#include "ui/gamepad/gamepad.h"

class InputBattleConnector : public InputConnectorBase {
 public:
  static InputBattleConnector& Instance();
  // False: the event is taken already.
  bool RegisterSkill(E_InputHandle handle, const Notification<bool>::Method& onPress,
                     const Notification<>::Method& onClick);
  bool RegisterJoystick(E_InputHandle handle, const Notification<bool, int>::Method& onPress);   // 1: up, -1: down
  bool RegisterClick(E_InputHandle handle, const Notification<>::Method& onClick);               // P_: in each frame
  void RegisterView(const Notification<float, float>::Method& onPush) { mView = onPush; }        // the right stick
  void ClearRegister();

 private:
  struct BattleFunc {
    Notification<bool> OnPress;
    Notification<> OnClick;
  };
  void OnEventHandle(E_InputHandle handle) override;
  void OnEventHandleAxis(E_InputHandle handle, float x, float y) override;
  void Press(E_InputHandle handle, bool pressed) const;
  void PressAndClick(E_InputHandle handle) const;
  void Release(E_InputHandle handle, E_InputHandle pressed) const;
  void Steer(E_InputHandle handle, bool pressed, int direction) const;
  void Click(E_InputHandle handle) const;

  Dict<int, Ref<BattleFunc>> mSkill;   // by event, like the others
  Dict<int, Ref<Notification<bool, int>>> mJoystick;
  Dict<int, Ref<Notification<>>> mOnClickFunc;
  Notification<float, float> mView;
};
