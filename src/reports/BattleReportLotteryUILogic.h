// A crate of supplies that the player has found in the battle: he may open it for fuel.
#pragma once
#include <optional>

#include "handlers/matches/arena.h"
#include "ui/framework/screen.h"

class BattleReportLotteryUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;

 private:
  void OnClickOpenButton();
  void OnOpened();
  Child<Label> mTitle{this, "Title", "ID_BattleLottery_Title"}, mDesc{this, "Desc", "ID_BattleLottery_Desc"},
      mDesc1{this, "Desc1"};
  Child<Label> mEngeryDesc{this, "EngeryDesc"}, mEngeryDesc1{this, "EngeryDesc1", "ID_BattleLottery_EngeryDesc1"},
      mEngeryNumber{this, "EngeryNumbe"};
  Node mFuel{this, "Fuel"};   // what it costs
  Click mOpenBtn{this, "OpenButton", &BattleReportLotteryUILogic::OnClickOpenButton, "ID_BatleSupplies_BtnOpen"};
  Click mCloseBtn{this, "CloseButton", &BattleReportLotteryUILogic::OnClose, "ID_BatleSupplies_BtnClose"};
  WhileShown mNews{this, &BattleReportLotteryUILogic::OnOpened, OnReceiveUpdateSuppliesCount};
  double mNextTouch = 0;
  std::optional<float> mBeside;   // where the button to close stands beside the other
  bool mHasOpened = false;        // since it was offered
};
