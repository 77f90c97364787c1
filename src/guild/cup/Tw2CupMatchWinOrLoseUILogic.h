// Whether the player's fleet goes on to the next round.
#pragma once
#include "engine/scene/routine.h"
#include "ui/common/PopUp.h"

class Tw2CupMatchWinOrLoseUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override;
  void OnClose() override;   // once it is told

 private:
  Routine Tell();
  Node mWon{this, "YRLA_ui_jinji_chenggong"}, mLost{this, "YRLA_ui_jinji_shibai"};
  Child<Label> mWonText{this, "YRLA_ui_jinji_chenggong/Label", "ID_TW2Advanced"},
      mLostText{this, "YRLA_ui_jinji_shibai/Label", "ID_TW2Eliminated"};
  Click mMark{this, "Mark", &Tw2CupMatchWinOrLoseUILogic::OnClose};
  bool mIsTold = false;
};
