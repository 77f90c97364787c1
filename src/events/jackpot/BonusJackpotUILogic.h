// The jackpot's frame, for the hall of games.
#pragma once
#include "events/jackpot/JackpotBoard.h"
#include "ui/cells/currency_bars.h"

class BonusJackpotUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override;   // its window goes first

 private:
  Child<Label> mTitle{this, "Title", "ID_JACKPOT_Entrance"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Part<JackpotBoard> mBoard{this, "Board"};
  Click mCloseButton{this, "CloseButton", &BonusJackpotUILogic::OnClose};
};
