// The stake of a room: its owner names it, one member of each side pays it, and the winners share it.
#pragma once
#include "handlers/matches/rooms.h"
#include "ui/cells/DropDown.h"
#include "ui/framework/screen.h"

struct StdRoomBet;

class RoomGuaranty : public Screen {
 public:
  void LoadResource() override;
  void ReloadDatas() override;

 private:
  struct Side : GUIGridCell {
    Child<Label> mName{this, "TeamName"}, mState{this, "Guaranty"}, mPaidBy{this, "GuarantyName"};
  };
  void ShowButton();
  void OnClickOkButton();
  void OnClickBuyButton();

  Child<Label> mTitle{this, "GuarantyTitle", "ID_Room_Guaranty_Title"},
      mDesc{this, "QuitDesc", "ID_Room_Guaranty_Desc"};
  Slot<Side> mSides[2]{{this, "ATeam"}, {this, "BTeam"}};
  Child<Label> mReward{this, "GuarantyRewardLabel"}, mVsLabel{this, "VS", "ID_Room_VsLabelName"};
  Child<Texture> mIcon{this, "GuarantyIcon"};
  Slot<DropDown> mAmount{this, "GuarantySelect"};
  Click mOkButton{this, "GuarantyOkButton", &RoomGuaranty::OnClickOkButton};
  Click mBuyButton{this, "GuarantyBuyButton", &RoomGuaranty::OnClickBuyButton, "ID_Room_Guaranty_buyButton"};
  Click mCloseButton{this, "GuarantyCloseButton", &RoomGuaranty::HideUI};
  WhileShown mChanges{this, &RoomGuaranty::ReloadDatas, OnDelegateReceiveRoomChange};
};
Row<StdRoomBet> RoomStakes();   // what can be at stake
