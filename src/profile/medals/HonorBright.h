// One honour: the medals that it asks for, what it gives, and what a try to light it costs.
#pragma once
#include "data/global/items/cost.h"
#include "engine/scene/routine.h"
#include "handlers/items/items.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/player/medals.h"
#include "profile/medals/MedalFace.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

// Declares the panel for a single honour. It keeps little of its own, namely the honour's table
// row and the last second drawn; progress and ownership are read from the store at each redraw.
// OnOpen has to supply the row before anything can be drawn. While the panel is shown, messages
// about medals and storage lead to ReloadDatas, and those about honours to OnChange, which redraws
// and also tells how a try ended.
struct StdMedalHonor;
namespace PROTO_MEDAL_WALL {
struct THonor;
}

class HonorBright : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // its id in StdMedalHonor, as an int
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // The common medal face with a mark that is on when the player's rank is high enough.
  struct HonorBrightMember : MedalFace {
    Node mSatisfy{this, "sprSatisfy"};
  };
  Ref<PROTO_MEDAL_WALL::THonor> Own() const;   // none: never tried
  // Also fills the grid of medals, so it has to run at each redraw.
  bool ShowConditions();                       // true: all are met
  void ShowPrice();
  void OnPutOnClick();
  void OnDisboardClick();
  void OnBrightClick();
  void Try();
  void OnChange(HonorChange change);
  Routine ShowSuccessOrFail(bool hasSucceeded);

  Click mMask{this, "sprMask", &HonorBright::Close}, mClose{this, "HonorClose", &HonorBright::Close};
  Child<Label> mName{this, "HonorName"}, mSatisfyCondition{this, "SatisfyCondition", "ID_MedalWall_SatisfyCondition"};
  GUIGrid<HonorBrightMember> mConditions{this, "Grid", "ConditionMember"};
  Child<Label> mAttributeTitle{this, "lblAttributeTitle", "ID_MedalWall_AttributeTitle"};
  Child<Label> mAttribute{this, "lblAttribute"}, mTime{this, "lblTime"}, mRateOfSuccess{this, "lblRateOfSuccess"};
  Child<Label> mSatisfyLabel{this, "SatisfyLabel", "ID_MedalHonorWallNotSatisfy"};
  GUIGrid<CostCell> mCosts{this, "grdCostItems", "costItem"};
  Click mPutOn{this, "btnPutOn", &HonorBright::OnPutOnClick, "ID_MedalHonorWallPutOn"};
  Click mDisboard{this, "btnDisboard", &HonorBright::OnDisboardClick, "ID_MedalHonorWallUnload"};
  Click mBright{this, "btnBright", &HonorBright::OnBrightClick};
  Child<Label> mBrightLabel{this, "btnBright/Label", "ID_MedalHonorWallShine"};
  // Visible only when money is due; the click on mBright relies on that to decide whether to ask
  // first.
  Node mBrightItem{this, "BrightItem"};
  Child<Sprite> mBrightIcon{this, "BrightItem/sprCostIcon"};
  Child<Label> mBrightPrice{this, "BrightItem/lblCostNum"};
  Node mSuccess{this, "Success"}, mFail{this, "Fail"}, mSmoke{this, "Vorsk_fx_ui_MedalWallFrame_shangsheng"};
  WhileShown mChanges{this, &HonorBright::ReloadDatas, OnReceiveServerUPDATE_MEDALUILogic, OnReceiveStorageUpdate};
  WhileShown mHonours{this, &HonorBright::OnChange, OnReceiveServerHONOR_UPDATEUILogic};

  // ReloadDatas does nothing while this is empty, but Own and the requests read its ID directly,
  // so they need it set.
  Row<StdMedalHonor> mHonor;
  std::int64_t mShownAt = 0;
};
