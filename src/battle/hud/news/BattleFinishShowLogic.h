// Victory or defeat, over the battle's last seconds.
#pragma once
#include "ui/framework/screen.h"

class BattleFinishShowLogic : public Screen {
 public:
  void ShowUI(const Any& victory) override;   // the server's TSM_SEND_VICTORY_CAMP
  bool IsHidePreUI() const override { return false; }

 private:
  Node goSuccess{this, "Success"}, goFail{this, "Fail"}, goWatch_blue{this, "WatchBlue"}, goWatch_red{this, "WatchRed"};
};
