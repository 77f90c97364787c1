// An account with several roles on a server: the player starts with one of them, or deletes one.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_ROLE {
struct TRoleDigest;
struct TSM_DELETE_ROLE;
struct TSM_ROLE_LIST;
}

// Asks for a word before a role is deleted.
class TipBoxUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& Param) override;   // the role; without one it stays hidden

 private:
  void OnClickOKButton();

  Ref<PROTO_ROLE::TRoleDigest> mTRoleDigest;
  Child<Label> mTipNameLabel{this, "TipNameLabel"}, mTipLabel1{this, "TipLabel1", "ID_RoleDelete_Tip1"};
  Child<Label> mTipLabel2{this, "TipLabel2", "ID_RoleDelete_Tip2"}, mTipLabel3{this, "TipLabel3", "ID_RoleDelete_Tip3"};
  Child<InputField> mNoticeInput{this, "NoticeInput"};
  Click mCancelButton{this, "CancelButton", &TipBoxUILogic::OnClose, "ID_Cancel"};
  Click mDelOKButton{this, "DelOKButton", &TipBoxUILogic::OnClickOKButton, "ID_OK"};
  Click mTipCloseButton{this, "TipCloseButton", &TipBoxUILogic::OnClose};
};

class RoleSelectUILogic : public Screen {
 public:
  void Init(Weak<UIBase> Owner, Weak<SceneObject> UIObj) override;
  void OnDestory() override;
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  using Role = Ref<PROTO_ROLE::TRoleDigest>;
  struct RoleItem : GUIGridCell {
    void Show(const Role& role, int index);
    void SetSelected(bool isSelected);
    void OnClickItem() { Owner<RoleSelectUILogic>().OnSelected(mRole); }
    void OnClickDeleteButton() { Owner<RoleSelectUILogic>().OnClickDeleteRole(mRole); }

    Role mRole;
    Click mItem{this, ".", &RoleItem::OnClickItem};
    Node mRoleSelectPanel{this, "RoleSelectPanel"};   // round the chosen one
    Child<Label> mRoleIndexLabel{this, "RoleIndexLabel"}, mSuperman{this, "Superman"}, mVIP{this, "VIPPanel"};
    Child<Label> mMRankLabel{this, "MRankLabel"}, mFleetLabel{this, "FleetLabel", "ID_PactShadow"}, mFleetName{this, "FleetName"};
    Child<Label> mStarLabel{this, "StarLabel", "ID_Guild_NavalPortLevel"};
    Child<Sprite> mStarValue{this, "StarValue"}, mFlag{this, "Flag"};
    Child<Texture> mHeadTexture{this, "HeadTexture"}, mMilitaryRankIcon{this, "MilitaryRankIcon"};
    Click mDeleteButton{this, "DeleteButton", &RoleItem::OnClickDeleteButton, "ID_Friends_No"};
  };

  void OnReceiveRoleList(const PROTO_ROLE::TSM_ROLE_LIST& msg);
  void OnReceiveDeleteRole(const PROTO_ROLE::TSM_DELETE_ROLE& msg);
  void OnSelected(const Role& role);
  void OnClickDeleteRole(const Role& role);
  void OnClickOKButton();

  List<Role> mRoles;
  Role mCurSelectedRole;
  bool bCanSend = true;   // one choice each time the list arrives
  GUIGrid<RoleItem> mRoleSelectGrid{this, "RoleSelectGrid", "RoleSelectItem"};
  Click mOKButton{this, "OKButton", &RoleSelectUILogic::OnClickOKButton, "ID_SelectRole_StartGame"};
  Part<TipBoxUILogic> mTipBox{this, "TipBox"};
};
