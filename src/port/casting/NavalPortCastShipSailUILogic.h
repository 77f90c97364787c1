// When the finished ship is launched: so many hours and minutes from now.
#pragma once
#include "ui/cells/ShipFace.h"
#include "ui/common/PopUp.h"

// Declares a popup whose whole choice is one pair of numbers, mSelectHour and mSelectMinute. The
// cells of both grids write into that pair through a pointer, and Delay turns it into the seconds
// that LaunchObstacle judges and the server gets.
struct StdCastshipClientGlobal;

// Why she can't be launched then; empty: she can. Times are Unix seconds.
std::string LaunchObstacle(const StdCastshipClientGlobal& rules, std::int64_t now, std::int64_t delay);

class NavalPortCastShipSailUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;   // of StdCastship
  void ReloadDatas() override;

 private:
  struct CastingShipTimeItem : GUIGridCell {
    void Show(int value, int& chosen);
    void OnClick();
    Child<Label> mText{this, "Label"};
    Node mSelect{this, "Select"};
    Click mClick{this, ".", &CastingShipTimeItem::OnClick};
    int mValue = 0;
    // The screen's mSelectHour or mSelectMinute, depending on the grid. It is null until Show has
    // run, so OnClick needs a Show before it.
    int* mChosen = nullptr;
  };
  void ShowTimes();
  // In seconds: 2 hours and 30 minutes give 7200 + 1800 = 9000.
  std::int64_t Delay() const { return mSelectHour * 3600 + mSelectMinute * 60; }
  void OnClickOKButton();

  int mShipId = 0, mSelectHour = 0, mSelectMinute = 0;
  Child<Label> mTitle{this, "Title", "ID_CastShipFinishCongratulation"}, mTips{this, "Tips", "ID_CastShip_Sail_Tips"},
      mSailDescLabel1{this, "SailDescLabel1", "ID_CastShip_Sail_Desc1"},
      mSailDescLabel2{this, "SailDescLabel2", "ID_CastShip_Sail_Hour"},
      mSailDescLabel3{this, "SailDescLabel3", "ID_CastShip_Sail_Desc3"}, mHourLabel{this, "HourLabel"},
      mMinuteLabel{this, "MinuteLabel"};
  Slot<ShipFace> mShip{this, "Ship"};
  GUIGrid<CastingShipTimeItem> mHours{this, "HourGrid", "HourItem"}, mMinutes{this, "MinuteGrid", "MinuteItem"};
  Click mOKButton{this, "OKButton", &NavalPortCastShipSailUILogic::OnClickOKButton, "ID_OK"};
  Click mBackButton{this, "BackButton", &NavalPortCastShipSailUILogic::Close, "ID_Room_return"};
};
