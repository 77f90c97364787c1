// What the first purchase brings: a ship, and gifts on the days that follow. All its ships can be tried.
#pragma once
#include "engine/widgets/picture.h"
#include "handlers/activities/first_recharge.h"
#include "ui/cells/PrizeCell.h"
#include "ui/cells/ShipFace.h"
#include "ui/common/PopUp.h"

struct StdFirstRechargeTop;

// What was bought and taken is read from the shared records at each drawing. The screen itself
// remembers only the day and the time it last drew, to tell when it must draw again.
class ReceiveThreeDayRewardUILogic : public PopUp {
 public:
  void ReloadDatas() override;
  void OnUpdate() override;   // the time that is left, and a day that begins meanwhile

 private:
  struct Day : GUIGridCell {
    void Show(const StdFirstRechargeTop& row);
    void OnClick();
    int mDay = 0;
    Child<Label> mCaption{this, "Day"};
    Node mDue{this, "State"}, mTaken{this, "Taken"};
    GUIGrid<PrizeCell> mPrizes{this, "ItemGrid", "Item"};
    Click mTouch{this, ".", &Day::OnClick};
    // The button and the whole cell share one handler, so a touch on either passes the same
    // checks.
    Click mClaim{this, "Receive", &Day::OnClick, "ID_shouchongfuli_miaoshu003"};
  };
  // The same cell serves the large slot and the grid of the other ships.
  struct TrialShip : GUIGridCell {
    void Show(int item);   // that stands for her
    void OnClick();
    // The ship's own id, not the item's that Show is given; 0 if no ship was found.
    int mShip = 0;
    Slot<ShipFace> mFace{this, "Face"};
    Click mTouch{this, ".", &TrialShip::OnClick};
    Child<Label> mTry{this, "shijia", "ID_ReceiveThreeDayShijia"};
  };
  void OnRecharge();
  std::int64_t TimeLeft() const;

  void ShowGreatPrize();
  // The time drawn is never below 0, so -1 differs from it and makes the first OnUpdate write the
  // label.
  int mShownDay = 0, mShownTime = -1;
  Child<Label> mTitle{this, "TitleDic", "ID_shouchongfuli_miaoshu010"},
      mDesc{this, "Dic", "ID_shouchongfuli_miaoshu008"};
  Child<Label> mTime{this, "Time"}, mTrialTitle{this, "TestDriveTitle", "ID_ReceiveThreeDayTestDriveTitle"};
  Child<Texture> mPrizeIcon{this, "ItemIcon"};
  Child<Label> mPrizeName{this, "ItemName"};
  Node mBadge{this, "Badge"};
  Slot<TrialShip> mGreatShip{this, "ShipNameRoot"};
  GUIGrid<TrialShip> mShips{this, "TestDriveRoot", "TestDrive"};
  GUIGrid<Day> mDays{this, "ItemListGrid", "ItemList"};
  Click mRecharge{this, "RechargeBtn", &ReceiveThreeDayRewardUILogic::OnRecharge,
                  "ID_ReceiveThreeDayRewardRechargeJump"};
  Click mCloseButton{this, "CloseButton", &ReceiveThreeDayRewardUILogic::Close};
  // A claimed gift shows as taken by this route: the info message comes in and everything is drawn
  // anew.
  WhileShown mChanges{this, &ReceiveThreeDayRewardUILogic::ReloadDatas,
                      OnReceiveServerOnReciveTSCM_FIRST_RECHARGE_INFO};
};
