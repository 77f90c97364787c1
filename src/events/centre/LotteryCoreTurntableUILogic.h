// A page of the activity centre: a wheel whose prizes can be won once each, and every turn costs more.
#pragma once
#include "core/doors/toasts.h"
#include "engine/scene/routine.h"
#include "handlers/activities/lottery_core.h"
#include "tables/StdLotteryCore.h"
#include "ui/cells/CellLotteryDrawBtn.h"
#include "ui/cells/LotteryStages.h"
#include "ui/cells/PrizeCell.h"
#include "ui/lists/ActivityPage.h"

// Keeps what a turntable page must remember between the press, the server's answer and the end of
// the light's run. mHoldsToasts is set from the press until the light stands, mTurn covers the run
// itself, and Draw leaves the page alone while either is in force. News about the lottery comes in
// through mChanges and redraws the page, while the answer to a draw comes through mDrawn and
// starts the light.
class LotteryCoreTurntableUILogic : public ActivityPage {
 public:
  void HideUI() override;
  void OnUpdate() override;   // a silent server holds no news back

 private:
  struct Prize : GUIGridCell {
    Slot<PrizeCell> mItem{this, "Item"};
    Node mLight{this, "Light"}, mGreat{this, "Great"};
  };
  void Ask() override;
  void Draw() override;
  bool IsTurning() const { return mTurn && !mTurn->IsOver(); }
  void ShowGrandPrize();
  void ShowLimits();
  void ShowStages();
  void OnDraw(bool isSingle, std::uint32_t voucher);
  void OnDrawn(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_WAY& drawn);
  void OnEnd();
  void EndTurn();
  void HoldToasts(bool isHeld);
  void OnHelp();
  Routine Turn(int place);
  void Light(int place);

  Row<StdLotteryCore> mLottery;
  // A routine that has finished may still be held here, so IsTurning asks IsOver as well as
  // whether there is one.
  std::optional<Routine> mTurn;
  bool mHoldsToasts = false;
  List<ToastData> mWon;   // by the last turn
  // Kept after a turn, so that the next one sets out from the place where the light last stood.
  int mLight = 0;
  std::pair<int, int> mGrandPrizeShown;   // a lottery, and the kind of its prize
  Child<Label> mCount{this, "Count"}, mGrandPrizeName{this, "GrandPrizeName"}, mSure{this, "Sure"},
      mLimit{this, "Limit"};
  Node mGrandPrize{this, "GrandPrize"}, mStagesPanel{this, "Stages"};
  Slot<LotteryStages> mStages{this, "Stages"};
  GUIGrid<Prize> mPrizes{this, "Prizes", "Prize"};
  GUIGrid<CellLotteryDrawBtn> mButtons{this, "Buttons", "Button"};
  Click mHelp{this, "HelpButton", &LotteryCoreTurntableUILogic::OnHelp};
  WhileShown mChanges{this, &LotteryCoreTurntableUILogic::ReloadDatas,
                      TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_INFO>(),
                      TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_GOT_REWARD>(),
                      TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_STAGE_AWARD_UPDATE>()};
  WhileShown mDrawn{this, &LotteryCoreTurntableUILogic::OnDrawn,
                    TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_WAY>()};
};
