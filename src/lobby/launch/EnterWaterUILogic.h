// A great ship is launched; at the end he may leave. And the news of a launch, which leads there.
#pragma once
#include "lobby/launch/SuperCastingController.h"
#include "ui/common/PopUp.h"

class EnterWaterUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // of StdWarship; none: the one that was launched last
  void ShowUI(const Any& param) override;
  void OnClose() override;   // not before the end

 private:
  void ShowEnd();
  void OnClickClose();
  void OnClickRedPackageButton();
  Node mEnd{this, "End"}, mPacketMark{this, "RedPackageButton/RedPoint"};
  Child<Label> mShipName{this, "ShipName"};
  Click mCloseButton{this, "CloseButton", &EnterWaterUILogic::OnClickClose, "ID_Layout_Close"};
  Click mRedPackageButton{this, "RedPackageButton", &EnterWaterUILogic::OnClickRedPackageButton, "ID_Rank_RedPacket"};
  WhileShown mLaunched{this, &EnterWaterUILogic::ShowEnd, SuperCastingController::OnLaunched};
  int mShipId = 0;
};

class SuperWarshipOpenEnterWaterUILogic : public PopUp {
 public:
  void ReloadDatas() override;

 private:
  void OnClickWatch();
  Child<Label> mOwner{this, "Owner"}, mShipName{this, "ShipName"};
  Child<Texture> mPicture{this, "Picture"};
  Click mWatch{this, "WatchButton", &SuperWarshipOpenEnterWaterUILogic::OnClickWatch, "ID_Friends_WatchGame"};
  Click mCloseButton{this, "CloseButton", &SuperWarshipOpenEnterWaterUILogic::Close};
};
