// While the player flies the camera himself: four pads, which keys and stick also stand for, and the way back to the
// ship. The rest of the screen is away.
#pragma once
#include "battle/hud/HudParking.h"
#include "ui/framework/screen.h"

class BattleCameraCntUILogic : public Screen {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnUpdate() override;
  void OnClose() override;
  bool IsBaseUI() const override { return true; }

 private:
  void OnPress(SceneObject& pad, bool isDown);
  Node mUp{this, "Control_UP"}, mDown{this, "Control_Down"}, mLeft{this, "Control_Left"}, mRight{this, "Control_Right"};
  Click mReturn{this, "ReturnSkill", &BattleCameraCntUILogic::OnClose};
  HudParking mParking;
  Weak<SceneObject> mHeld;   // the pad under the finger
};
