// A short text in a bubble beside what the player holds down; ShowBattleTip of core/doors/tips.h opens it.
#pragma once
#include "ui/common/tips/TipUILogic.h"

class BattleTipUILogic : public AnyTip {
 public:
  BattleTipUILogic() : AnyTip("BGSprite") {}
  void Show(const BattleTipData& data, Weak<SceneObject> owner);
  void ReloadDatas() override;

 private:
  Child<Label> mTips{this, "Tips"};
  BattleTipData mData;
};
