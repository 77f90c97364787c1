// An event where commanders' equipment is drawn; many draws bring rewards. Opened with its TActivity.
#pragma once
#include "crew/equipment/PrefabCommanderEquip.h"
#include "engine/scene/routine.h"
#include "engine/widgets/controls.h"
#include "handlers/activities/lottery_core.h"
#include "ui/cells/CellLotteryDrawBtn.h"
#include "ui/cells/LotteryStages.h"
#include "ui/lists/TabPage.h"

// Declares the page for drawing equipment, with its prize cell, its tip and its subscriptions to
// lottery messages. Clicks lead to requests, and the answers come back through the WhileShown
// members, each of which refreshes as much as its message affects. Activity and lottery are set
// together by ShowUI and read by the methods that fill the page or draw.
struct StdLotteryCoreShow;
namespace PROTO_ACTIVITY {
struct TActivity;
}

class CommanderEquipDrawUILogic : public TabPage {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  // A click on a prize goes to the page that owns the cell, because the one tip is shared by all
  // prizes.
  struct PrefabShowItem : GUIGridCell {
    void Flesh(const StdLotteryCoreShow& prize);
    void ClickGo() { Owner<CommanderEquipDrawUILogic>().ShowTip(mItemId); }
    Child<Sprite> mBg{this, "sprBg"};
    Child<Texture> mIcon{this, "texIcon"};
    Child<Label> mName{this, "lblName"};
    Click mClick{this, ".", &PrefabShowItem::ClickGo};
    // Set by Flesh once the item is known; ClickGo passes it on.
    int mItemId = 0;
  };
  void FleshStageReward();
  void PlayDrawPlayPar(bool isSingle, std::uint32_t voucher);
  // Takes the lottery's id by value, so a change of mLottery during the wait doesn't alter the
  // request.
  Routine Draw(int lottery, bool isSingle, std::uint32_t voucher);
  void ReceiveWAY();
  void ClickShow();
  void ClickHelp();
  void ShowTip(int itemId);
  void HideTip() { mTip.SetActive(false); }

  Child<Label> mTitle{this, "lblTitle", "ID_CommanderEquipLottery_2"},
      mTimeTitle{this, "lblTimeTitle", "ID_CommanderEquipLottery_3"}, mTime{this, "lblTime"},
      mCountTitle{this, "lblDrawCountTitle", "ID_CommanderEquipLottery_6"}, mOwned{this, "lblOwned"};
  Child<Texture> mOwnedIcon{this, "texOwned"};
  GUIGrid<PrefabShowItem> mPrizes{this, "listGrdShow", "prefabShowItem"};
  GUIGrid<CellLotteryDrawBtn> mDrawButtons{this, "grdDrawBtn", "cellDrawBtn"};
  Slot<LotteryStages> mStages{this, "."};
  // mEffect also blocks further draws while it is active.
  Node mEffect{this, "goOpenBoxPar"}, mTip{this, "winEquipTip"};
  Slot<PrefabCommanderEquip> mTipPiece{this, "goInfo"};
  Click mTipMask{this, "goMask", &CommanderEquipDrawUILogic::HideTip};
  Click mShowButton{this, "btnShow", &CommanderEquipDrawUILogic::ClickShow, "ID_CommanderEquipLottery_1"};
  Click mHelpButton{this, "btnHelp", &CommanderEquipDrawUILogic::ClickHelp};
  // The result of a draw ends the effect and then reloads everything, as tickets and stages may
  // have changed.
  WhileShown mDrawn{this, &CommanderEquipDrawUILogic::ReceiveWAY,
                    TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_WAY>()};
  WhileShown mTold{this, &CommanderEquipDrawUILogic::ReloadDatas,
                   TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_INFO>()};
  // A claimed stage redraws the stage rewards alone.
  WhileShown mTaken{this, &CommanderEquipDrawUILogic::FleshStageReward,
                    TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_STAGE_AWARD_UPDATE>()};

  // Both may be empty, mLottery even when the activity is known; code that reads them checks first
  // or runs from buttons that were filled with a lottery.
  Ref<PROTO_ACTIVITY::TActivity> mActivity;
  Row<StdLotteryCore> mLottery;
};
