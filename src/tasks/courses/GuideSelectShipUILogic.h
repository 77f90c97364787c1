// Courses for types of ships: the player looks at one, unlocks it, and goes to its lessons.
#pragma once
#include "handlers/activities/novice_guidance.h"
#include "ui/framework/screen.h"

struct StdNoviceGuidance;
struct StdNoviceGuidancePurchase;

// The chosen type is the only choice kept here. What is unlocked and what the next one costs are
// read anew at each reload, so the screen can't hold on to an old price.
class GuideSelectShipUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  // A course in the grid. It doesn't mark itself when touched: it tells the screen, which fills
  // all the cells again, so the former mark goes as the new one comes.
  struct ShipItem : GUIGridCell {
    void UpdateInfo(const Row<StdNoviceGuidance>& row, bool isSelected);
    void OnClick();
    Child<Sprite> mType{this, "sprShipType"};
    Child<Label> mName{this, "lblName"}, mFirstLine{this, "lblDes1"}, mSecondLine{this, "lblDes2"};
    Child<Texture> mPicture{this, "texIcon"};
    Node mSelected{this, "Selected"}, mLock{this, "goLock"}, mUnlock{this, "goUnlock"}, mMask{this, "sprItemMask"};
    Click mTouch{this, ".", &ShipItem::OnClick};
    // Kept for OnClick, so a cell must be filled before it can be touched.
    Row<StdNoviceGuidance> mRow;
  };
  void SetCurSelectShipItem(int type);
  // Here isUnlocked is also true when nothing is chosen or no price is left.
  void ShowPrice(const Row<StdNoviceGuidancePurchase>& price, bool isUnlocked);
  void OnbtnSelectClick();

  Click mClose{this, "btnClose", &GuideSelectShipUILogic::Close};
  GUIGrid<ShipItem> mShips{this, "grdTask", "prefabShipItem"};
  Child<Label> mTips{this, "lblSelectShipTips", "ID_Guide_SelectShipTips"}, mCostTips{this, "lblCostTips"};
  Child<Sprite> mCostIcon{this, "sprCostIcom"};
  Child<Label> mCost{this, "lblCostNum"};
  Click mSelect{this, "btnSelect", &GuideSelectShipUILogic::OnbtnSelectClick};
  // The way back for both the first request and an unlocking.
  WhileShown mNews{this, &GuideSelectShipUILogic::ReloadDatas, OnGuidanceWarShipUpdate};

  int mType = 0;   // of the chosen one; 0: none
};
