// What the cup is doing and for how long, while the room doesn't know it yet.
#pragma once
#include "ui/common/PopUp.h"

class Tw2BattleMapSelectPanelUILogic : public PopUp {
 public:
  void OnUpdate() override;

 private:
  Child<Label> mReadyTimeTitle{this, "ReadyTimeTitle"}, mReadyTimeValue{this, "ReadyTimeValue"};
  Click mMark{this, "ScreeningMark", &Tw2BattleMapSelectPanelUILogic::Close},
      mCloseButton{this, "CloseButton", &Tw2BattleMapSelectPanelUILogic::Close};
};
