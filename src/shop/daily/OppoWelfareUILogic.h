// A reward for each day, for players who come from one store. They are claimed in their order, one a day.
#pragma once
#include "handlers/shops/privilege.h"
#include "ui/cells/ItemCell.h"
#include "ui/common/PopUp.h"

namespace PROTO_PRIVILEGE {
struct TGetAward;
}

class OppoWelfareUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override;

 private:
  enum State { Coming = 1, Today, Claimed };   // as the pictures count them
  struct OppoAwardItem : ItemCell {
    OppoAwardItem();
    void Show(const PROTO_PRIVILEGE::TGetAward& award, State state);
    void SetState(State state);
    Child<Label> mDay{this, "Day"};
    Child<Sprite> mStatus{this, "Status"};
    std::uint32_t mUDay = 0;
  };
  void PrivilegeInfo(const PROTO_PRIVILEGE::TSCM_PRIVILEGE_INFO& info);
  void PrivilegeAward(const PROTO_PRIVILEGE::TSCM_PRIVILEGE_GETAWARD& award);
  void OnClickGetAward() { SendServerPrivilegeGetAward(1, mDay + 1); }

  Slot<OppoAwardItem> mOppoAwardItems[7]{{this, "AwardItem0"}, {this, "AwardItem1"}, {this, "AwardItem2"},
                                         {this, "AwardItem3"}, {this, "AwardItem4"}, {this, "AwardItem5"},
                                         {this, "AwardItem6"}};
  Click mGetAwardButton{this, "GetAward", &OppoWelfareUILogic::OnClickGetAward, "ID_MunitionStore_BoxGet"};
  Click mCloseButton{this, "CloseButton", &OppoWelfareUILogic::Close};
  WhileShown mInfo{this, &OppoWelfareUILogic::PrivilegeInfo, OnDelegateRecivePrivilegeInfo};
  WhileShown mAward{this, &OppoWelfareUILogic::PrivilegeAward, OnDelegateRecivePrivilegeGetAward};
  std::uint32_t mDay = 0;   // the last one that was claimed
};
