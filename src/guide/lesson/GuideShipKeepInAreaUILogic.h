// How a beacon is won: sail there, then stay until its time has run. A touch leads on.
#pragma once
#include "ui/framework/screen.h"

class GuideShipKeepInAreaUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  void HideUI() override;
  void OnClose() override { OnClickClose(); }

 private:
  void OnClickClose();
  void InitKeepInUI();

  Node mGetInObject{this, "GetInArea"}, mKeepInObject{this, "KeepInArea"};
  Child<ProgressBar> mKeepingBar{this, "FlagTimeProgress"};
  Child<Label> mKeepingLabel{this, "KeepInArea/FTime"};
  Child<Label> mKeepingDesc{this, "KeepInArea/Desc", "ID_Guide_KeepingZhanLingDesc"};
  Child<Label> mZhanLingDesc{this, "GetInArea/Desc", "ID_Guide_ZhanLingDesc"};
  Click mBackground{this, "Background", &GuideShipKeepInAreaUILogic::OnClickClose};
  double mKeepsSince = -1;   // by the clock; below 0: the ship is still under way
};
