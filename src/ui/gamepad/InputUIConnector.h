// Screens by gamepad: the directions lead from button to button (free_focus.h). A screen with tabs or a row of ships
// registers those instead, in order; moving the focus also sets it off.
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

 private:
  struct Focus {
    List<Node> nodes;
    int index = 0;
  };
  void OnEventHandle(E_InputHandle handle) override;
  void OnEventHandleAxis(E_InputHandle, float x, float y) override;   // in each frame
  void MoveFocus(int by);
  void MoveFreely(glm::vec2 direction);
  void Scroll(float push) const;
  void Press();
  void Enter(const std::string& screen);
  bool IsBack();
  bool IsTooSoon() const;
  bool IsMeantForIt(E_InputHandle handle);
  void Confirm();
  void GoBack();
  Focus* CurrentFocus();

  bool mIsInHand = false;                  // and not a finger or the mouse
  double mNextOffer = 0;                   // by the clock
  Dict<std::string, glm::vec2> mPressed;   // by screen: where, the last time
  std::optional<glm::vec2> mBackTo;        // once the window that lay over it has gone
  std::string mScreen;                     // on top,
  double mOnTopSince = -1;                 // by the clock
  double mHastyAt = -1;                    // when A came too soon; he has to pause
  std::string mPressedOn[4];               // by C_Button_X and those after it: the page; at the helm none
  Dict<std::string, Focus> mUIs;           // by the name of the screen's class
};
