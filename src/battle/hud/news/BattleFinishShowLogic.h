// Victory or defeat and the reason, over the battle's last seconds.
#pragma once
#include "battle/hud/Hears.h"
#include "engine/widgets/controls.h"
#include "ui/framework/screen.h"

class BattleFinishShowLogic : public Screen {
 public:
  void OnOpen(const Any& victory) override;   // the server's TSM_SEND_VICTORY_CAMP
  bool IsHidePreUI() const override { return false; }

 private:
  void OnReport(const Any& report);
  std::string Reason(bool hasWon) const;
  Child<Label> mWhyWon{this, "Success/Why"}, mWhyLost{this, "Fail/Why"};
  Hears mReports{this, MsgCmd_UpdateCampReport, &BattleFinishShowLogic::OnReport};
  Dict<std::uint32_t, int> mPoints;   // by camp
  Node goSuccess{this, "Success"}, goFail{this, "Fail"}, goWatch_blue{this, "WatchBlue"}, goWatch_red{this, "WatchRed"};
};
