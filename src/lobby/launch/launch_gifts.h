// The launch of the player's own great ship, and the red packet that goes with every launch.
#pragma once
#include "handlers/port/ship_casting.h"
#include "ui/common/PopUp.h"
#include "ui/lists/UIListManager.h"

// Two pop-ups around a launch's red packet: the first shows the launch held in CastShips and opens
// its packet, the second shows the packet of a given ship and owner together with its log. Their
// requests return nothing; the answers come through the delegates that the WhileShown members
// bind, and these fill the screen.
class CastShipExhibitionUILogic : public PopUp {
 public:
  void ReloadDatas() override;
  void OnClose() override;

 private:
  void OnClickOpen();
  Child<Label> mOwner{this, "Owner"}, mShipName{this, "ShipName"}, mCount{this, "Count"};
  Child<Sprite> mMoneyIcon{this, "MoneyIcon"};
  Child<Texture> mPicture{this, "Picture"};
  Node mGain{this, "Gain"};
  Click mOpenButton{this, "OpenButton", &CastShipExhibitionUILogic::OnClickOpen, "ID_Email_ReceiveAward"};
  // Bound to OnClose and not to Close, so that the button also clears away a launch whose packet
  // was opened.
  Click mCloseButton{this, "CloseButton", &CastShipExhibitionUILogic::OnClose};
  WhileShown mGrabbed{this, &CastShipExhibitionUILogic::ReloadDatas, OnDelegateReceiveCastShipRedPacketGrab};
};

// To be opened through ShowCastShipRedPacketUI, which says whose packet is meant.
class NavalPortCastShipRedPacketUILogic : public PopUp {
 public:
  static void ShowCastShipRedPacketUI(std::uint32_t castShipId, const std::string& ownerRoleId);
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct RedPacketLogItem : GUIGridCell {
    Child<Label> mName{this, "Name"}, mCount{this, "Count"};
  };
  void OnReceiveRedPacketGrab();
  void OnReceiveRedPacketLog(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_VIDEO_REDPACKET_LOG& log);
  void AskForLog(int from);
  void OnUpdateLogItem(RedPacketLogItem& item, int row);

  // Together with mOwnerRoleId the key of the packet on show.
  std::uint32_t mCastShipStdId = 0;
  std::string mOwnerRoleId;
  // Without gaps from index 0, so its size is also the index at which the next page must begin.
  List<Ref<PROTO_SOCIAL_CASTSHIP::TRedPacketLog>> mLogDataList;
  Child<Label> mTitle{this, "Title"}, mShipName{this, "ShipName"}, mGetLabel{this, "Get", "ID_Award"},
      mCount{this, "MyCount"};
  Child<Sprite> mMoneyIcon{this, "MoneyIcon"};
  Node mEffect{this, "YRLA_fx_ui_NavalPortCastShipRedPacketUI_dakai_hongbao"};
  UIListManager<RedPacketLogItem> mLogGrid{this, "Grid", &NavalPortCastShipRedPacketUILogic::OnUpdateLogItem,
                                           &NavalPortCastShipRedPacketUILogic::AskForLog, "LogItem"};
  Click mCloseButton{this, "CloseButton", &NavalPortCastShipRedPacketUILogic::Close};
  WhileShown mGrab{this, &NavalPortCastShipRedPacketUILogic::OnReceiveRedPacketGrab,
                   OnDelegateReceiveCastShipRedPacketGrab};
  WhileShown mLog{this, &NavalPortCastShipRedPacketUILogic::OnReceiveRedPacketLog,
                  OnDelegateReceiveCastShipRedPacketLog};
};
