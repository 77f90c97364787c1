// Screens by gamepad: its directions and A are the light's (light.h). A screen with tabs or a row of ships registers
// those instead, in order; moving the focus also sets it off.
//   InputUIConnector::Instance().RegisterItem(GetUIID(), {.obj = button, .func = {this, &Shop::OnBuy}});
#pragma once
#include "core/callback.h"
#include "engine/scene/scene_object.h"
#include "ui/gamepad/gamepad.h"

class InputUIConnector : public InputConnectorBase {
 public:
  struct Node {
    Weak<SceneObject> obj;
    Callback func;
    std::function<void(SceneObject& obj, bool isOn)> SetHighlight;
    Callback ScrollToStart;   // the focus is back on the first one
  };
  static InputUIConnector& Instance();
  void RegisterItem(const std::string& sign, Node node, int defauleIndex = 0);   // the first one's index counts
  void ClearRegister() { mUIs.Clear(); }
  void Move(glm::vec2 way);   // of length 1; y is up

 private:
  struct Focus {
    List<Node> nodes;
    int index = 0;
  };
  void OnEventHandle(E_InputHandle handle) override;
  void OnEventHandleAxis(E_InputHandle, float x, float y) override;   // in each frame
  bool IsMeantForIt(E_InputHandle handle);
  void Push(glm::vec2 way);
  void Press();
  void Confirm();
  void GoBack();
  Focus* CurrentFocus();

  std::string mPressedOn[4];       // by C_Button_X and those after it: the page; at the helm none
  Dict<std::string, Focus> mUIs;   // by the name of the screen's class
};
