// An opened red packet: whose it was, and who got how much. Before that, some ask for their phrase.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/screen.h"

namespace PROTO_RED_PACKET {
// Declares two screens around one red packet: the list of who got how much, and the question that
// comes before some packets open. Each holds its packet by Ref from OnOpen on, and its labels are
// filled from there in ReloadDatas.
struct TREDPACKAGE_INFO;
}

class ChatRedPacketInfoUILogic : public Screen {
 public:
  void OnOpen(const Any& packet) override;   // Ref<TREDPACKAGE_INFO>
  void ReloadDatas() override;
  void OnClose() override { HideUI(); }

 private:
  // One record of the packet; cells are filled by row number, so rows follow the order of the
  // packet's records.
  struct InfoReceiveItem : GUIGridCell {
    Child<Label> mName{this, "NameLabel"}, mNumber{this, "NumberLabel"};
  };
  void ShowShare(InfoReceiveItem& cell, int row);
  Child<Label> mInfoTitle{this, "RedPacketInfoTitle"}, mInfoContent{this, "RedPacketInfoDesc"},
      mMoneyNumber{this, "InfoMoneyNumber"}, mInfoType{this, "InfoTypeLabel"}, mInfoNumber{this, "InfoMumberLabel"},
      mInfoReceiveLabel{this, "InfoReceiveLabel"};
  Child<Sprite> mMoneyTypeIcon{this, "InfoMoneyTypeIcon"}, mRedPacketTypeIcon{this, "RedPacketTypeIcon"};
  // ReloadDatas gives it the number of records, and ShowShare then reads mInfo by row, so mInfo
  // must be set before it is filled.
  GUIGrid<InfoReceiveItem> mShares{this, "RedPacketInfoGrid", &ChatRedPacketInfoUILogic::ShowShare, "InfoItem"};
  Click mCloseButton{this, "RedPacketInfoCloseButton", &ChatRedPacketInfoUILogic::OnClose};
  Ref<PROTO_RED_PACKET::TREDPACKAGE_INFO> mInfo;
};

class ChatRedPacketPasswordUILogic : public Screen {
 public:
  void OnOpen(const Any& packet) override;   // Ref<TREDPACKAGE_INFO>
  void ReloadDatas() override;
  void OnClose() override { HideUI(); }

 private:
  void OnClickReceiveBtn();
  Child<Label> mPhrase{this, "PasswordContentLabel"};
  Click mReceive{this, "PasswordReceiveButton", &ChatRedPacketPasswordUILogic::OnClickReceiveBtn, "ID_OK"};
  Click mCloseButton{this, "PasswordCloseButton", &ChatRedPacketPasswordUILogic::OnClose};
  Ref<PROTO_RED_PACKET::TREDPACKAGE_INFO> mInfo;
};
