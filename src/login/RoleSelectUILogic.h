// The account's roles on this server: the player starts with one of them, or deletes it.
#pragma once
#include "ui/framework/gui_grid.h"
#include "ui/framework/screen.h"

namespace PROTO_ROLE {
struct TRoleDigest;
struct TSM_DELETE_ROLE;
struct TSM_ROLE_LIST;
}

class RoleSelectUILogic : public Screen {
 public:
  using Role = Ref<PROTO_ROLE::TRoleDigest>;
  RoleSelectUILogic();
  bool IsBaseUI() const override { return true; }
  void OnClose() override {}   // there is no way back
  void ReloadDatas() override;

 private:
  struct RoleItem : GUIGridCell {
    void Show(const PROTO_ROLE::TRoleDigest& role, bool isSelected);
    void OnClickItem(), OnClickDeleteButton();
    Click mItem{this, ".", &RoleItem::OnClickItem};
    Child<Texture> mHeadTexture{this, "HeadTexture"};
    Child<Label> mSuperman{this, "Superman"}, mMRankLabel{this, "MRankLabel"}, mFleetName{this, "FleetName"};
    Child<Sprite> mVIPItem{this, "VIPPanel"}, mStarValue{this, "StarValue"};
    Node mRoleSelectPanel{this, "RoleSelectPanel"};
    Click mDeleteButton{this, "DeleteButton", &RoleItem::OnClickDeleteButton, "ID_Friends_No"};
  };

  void OnReceiveRoleList(const PROTO_ROLE::TSM_ROLE_LIST& list);
  void OnReceiveDeleteRole(const PROTO_ROLE::TSM_DELETE_ROLE& deleted);
  void OnSelected(int index);
  void OnClickDeleteRole(int index);
  void OnClickOKButton();

  GUIGrid<RoleItem> mRoleSelectGrid{this, "RoleSelectGrid", "RoleSelectItem"};
  Click mOkButton{this, "OKButton", &RoleSelectUILogic::OnClickOKButton, "ID_SelectRole_StartGame"};
  List<Role> mRoles;   // the one that was played last comes first
  int mSelected = 0;
};
