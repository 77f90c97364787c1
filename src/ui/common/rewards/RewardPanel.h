// What panels of rewards have in common: lights run outwards, the title and the rewards follow, a touch closes.
#pragma once
#include "ui/common/PopUp.h"

class RewardPanel : public PopUp {
 public:
  void OnClose() override;   // while the lights still run, it only ends them

 protected:
  void PlayLights();
  bool AreLightsRunning() const { return !mTitle.IsActive(); }
  virtual void ShowRewards() = 0;   // once they have ended

 private:
  void EndLights();
  Node mTitle{this, "SprTitle"}, mLeft{this, "LightLeft"}, mRight{this, "LightRight"};
  Child<Label> mLblCloseTips{this, "LblCloseTips", "ID_ModeSelect_CloseTips"};
  Click mMask{this, "Mask", [this] { OnClose(); }};
};
