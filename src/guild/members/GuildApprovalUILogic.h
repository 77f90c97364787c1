// Who wants to join: the player ticks some, and takes them in or not. From here he also calls for more.
#pragma once
#include "guild/GuildDialog.h"
#include "ui/cells/VIPItem.h"

namespace PROTO_CLIENT_FLEET {
// Shows applicants in a grid, with buttons to take them in, refuse them or invite others. The grid
// has ShowApply fill a row; a touched row hands its role id up to OnClickSelectedBox, since the
// ticks are kept in one list of the dialog and not in the cells. The invitation label is refreshed
// on its own, by a delegate that doesn't go through ReloadDatas.
struct TApply;
}

class GuildApprovalUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct ApplyItem : GUIGridCell {
    void ReloadDatas(const PROTO_CLIENT_FLEET::TApply& apply, bool isTicked);
    void OnClickItem() { Owner<GuildApprovalUILogic>().OnClickSelectedBox(mRoleId); }
    Click mRow{this, ".", &ApplyItem::OnClickItem};
    Child<Label> mApplyName{this, "ApplyName"}, mIntegral{this, "Integral"};
    Child<Sprite> mSelectBorder{this, "SelectBorder"}, mUserLevel{this, "UserLevel"};
    Node mItemBG{this, "ItemBG"};
    Slot<VIPItem> mVIPItem{this, "VIPPanel"};
    // Whose row this is at present. A touch sends this id and not a row number, so it must be
    // written whenever the cell is filled for somebody else, or the wrong applicant would be
    // ticked.
    std::string mRoleId;
  };
  void ShowApply(ApplyItem& cell, int row);
  void OnClickSelectedBox(const std::string& roleId);
  void RefreshInvitationTime();
  void OnSendApplyHandle(bool isAgree);
  void OnClickAgreeButton();
  void OnClickRefuseButton();
  void OnClickInvitationButton();

  GUIGrid<ApplyItem> mApplies{this, "PlayerListGrid", &GuildApprovalUILogic::ShowApply, "PlayerListItem"};
  Click mAgreeButton{this, "AgreeButton", &GuildApprovalUILogic::OnClickAgreeButton, "ID_Guild_Agree"};
  Click mRefuseButton{this, "RefuseButton", &GuildApprovalUILogic::OnClickRefuseButton, "ID_Guild_Reject"};
  Click mInvitationButton{this, "InvitationButton", &GuildApprovalUILogic::OnClickInvitationButton,
                          "ID_Guild_InvitationPlayer"};
  Child<Label> mInvitationTimeLabel{this, "InvitationTimeLabel"};
  Click mCloseButton{this, "CloseButton", &GuildApprovalUILogic::OnClose};
  WhileShown mInvitations{this, &GuildApprovalUILogic::RefreshInvitationTime, DelegateOnReceiveGuildInvitationTime};
  List<std::string> mApplyList;   // who is ticked, by role
};
