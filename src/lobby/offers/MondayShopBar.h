// The shop that opens on Mondays, as a pill at the top of the lobby: it announces the sale, counts the last minute, and
// leads there. The player may fold it to its icon; a new status unfolds it.
#pragma once
#include "handlers/activities/cycle_activities.h"
#include "ui/framework/gui_grid.h"

class MondayShopBar : public GUIGridCell {
 public:
  void UpdateMondayShopBtn(bool listRequest = false);   // listRequest: the whole timetable has just come
  void OnSecond();

 private:
  void OnReciveCycleActivityList() { UpdateMondayShopBtn(true); }
  void OnReciveCycleActivityUpdate() { UpdateMondayShopBtn(); }
  void SetMondayShopCardState(bool isOpen);
  void OnClickShopMonday();
  void OnClickShopMondayClose();
  int SecondsLeft() const;   // until the sale; less than 0: unknown

  Node mBar{this, "Bar"}, mWords{this, "Bar/ShopMondayBtn"};
  Click mShop{this, "Bar/ShopMondayBtn", &MondayShopBar::OnClickShopMonday};
  Child<Label> mTip{this, "Bar/ShopMondayBtn/Label"};
  Click mFold{this, "Bar/ShopMondayClose", &MondayShopBar::OnClickShopMondayClose};
  WhileShown mLists{this, &MondayShopBar::OnReciveCycleActivityList, OnReceiveRycleActivityListInfoCall};
  WhileShown mUpdates{this, &MondayShopBar::OnReciveCycleActivityUpdate, OnReceiveRycleActivityInfoUpdateCall};

  int mStatus = 0;          // EActivityCycleStatus, when it was last looked at
  int mSecondsFolded = 0;   // until it unfolds by itself; 0: it stays as it is
  bool mLastMinuteIsNew = false;
};
