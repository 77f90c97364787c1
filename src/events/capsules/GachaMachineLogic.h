// The two frames of machines for capsules, and their page of the activity centre.
#pragma once
#include "events/capsules/CapsuleMachine.h"
#include "ui/cells/currency_bars.h"

class GachaMachineLogic : public Screen {
 public:
  void ShowUI(const Any& param) override;   // the machine's number, as an int; none: 1
  void OnClose() override;                  // its windows go first
  void ShowShop() { mMachine->ShowShop(); }

 private:
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Part<CapsuleMachine> mMachine{this, "Machine"};
  Click mCloseButton{this, "CloseButton", &GachaMachineLogic::OnClose};
};
class GachaMachineTwoUILogic : public GachaMachineLogic {};
