// The account's roles on this server: the player starts with one of them, or deletes it.
#pragma once
#include "handlers/player/role_choice.h"
#include "ui/framework/gui_grid.h"
#include "ui/framework/screen.h"

namespace PROTO_ROLE {
struct TRoleDigest;
}

// Asks for a word before a role is gone for good.
class TipBoxUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // the role

 private:
  void OnClickOKButton();

  Child<Label> mTipNameLabel{this, "TipNameLabel"};
  Child<InputField> mNoticeInput{this, "NoticeInput"};
  Click mCancelButton{this, "CancelButton", &TipBoxUILogic::OnClose, "ID_Cancel"};
  Click mDelOKButton{this, "DelOKButton", &TipBoxUILogic::OnClickOKButton, "ID_OK"};
  Click mTipCloseButton{this, "TipCloseButton", &TipBoxUILogic::OnClose};
  Ref<PROTO_ROLE::TRoleDigest> mTRoleDigest;
};

class RoleSelectUILogic : public Screen {
 public:
  using Role = Ref<PROTO_ROLE::TRoleDigest>;
  RoleSelectUILogic();
  bool IsBaseUI() const override { return true; }
  void OnClose() override;   // back to the title screen
  void ReloadDatas() override;

 private:
  struct RoleItem : GUIGridCell {
    void Show(const PROTO_ROLE::TRoleDigest& role, bool isSelected);
    void OnClickItem(), OnClickDeleteButton();
    Click mItem{this, ".", &RoleItem::OnClickItem};
    Child<Label> mRoleIndexLabel{this, "RoleIndexLabel"};
    Child<Texture> mHeadTexture{this, "HeadTexture"}, mMilitaryRankIcon{this, "MilitaryRankIcon"};
    Child<Label> mSuperman{this, "Superman"}, mMRankLabel{this, "MRankLabel"}, mFleetName{this, "FleetName"};
    Child<Sprite> mFlag{this, "Flag"}, mVIPItem{this, "VIPPanel"}, mStarValue{this, "StarValue"};
    Node mRoleSelectPanel{this, "RoleSelectPanel"};
    Click mDeleteButton{this, "DeleteButton", &RoleItem::OnClickDeleteButton, "ID_Friends_No"};
  };

  void OnReceiveRoleList(const PROTO_ROLE::TSM_ROLE_LIST& list);
  void OnReceiveDeleteRole(const PROTO_ROLE::TSM_DELETE_ROLE& deleted);
  void OnRefused();   // he may start again, with any of them
  void OnSelected(int index);
  void OnClickDeleteRole(int index);
  void OnClickOKButton();

  Click mReturnButton{this, "ReturnButton", &RoleSelectUILogic::OnClose};
  GUIGrid<RoleItem> mRoleSelectGrid{this, "RoleSelectGrid", "RoleSelectItem"};
  Click mOkButton{this, "OKButton", &RoleSelectUILogic::OnClickOKButton, "ID_SelectRole_StartGame"};
  Part<TipBoxUILogic> mTipBox{this, "TipBox"};
  List<Role> mRoles;   // the one that was played last comes first
  int mSelected = 0;
  bool bCanSend = true;   // one request, until it is refused
  WhileShown mRefusals{this, &RoleSelectUILogic::OnRefused, OnReceiveRoleRefused};
};
