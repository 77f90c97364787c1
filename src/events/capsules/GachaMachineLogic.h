// The two frames of machines for capsules, and their page of the activity centre.
#pragma once
#include "events/capsules/CapsuleMachine.h"
#include "ui/cells/currency_bars.h"
#include "ui/common/event_ends.h"

class GachaMachineLogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnPushedAgain(const Any& param) override { ShowUI(param); }   // whoever can't pay is sent on
  void OnClose() override;                                           // its windows go first
  void OnUpdate() override { LeaveWithEvent(*this, mActivity); }
  void ShowShop() { mMachine->ShowShop(); }

 private:
  int mNumber = 1, mActivity = 0;
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Part<CapsuleMachine> mMachine{this, "Machine"};
  Click mCloseButton{this, "CloseButton", &GachaMachineLogic::OnClose};
};
class GachaMachineTwoUILogic : public GachaMachineLogic {};
