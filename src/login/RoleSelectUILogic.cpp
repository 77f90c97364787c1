// Sorts the roles, and asks before one is gone for good.
#include "login/RoleSelectUILogic.h"

#include "core/device/game_prefs.h"
#include "core/game_manager.h"
#include "core/lookups/player_names.h"
#include "data/global/player/lobby_state.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/role_choice.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdRoleRank.h"
#include "ui/common/help.h"
#include "ui/common/toasts.h"
#include "ui/doors.h"
#include "ui/framework/ui_manager.h"
using PROTO_ROLE::TRoleDigest;

const TemplateOf<RoleSelectUILogic> kTemplate{"RoleSelectFrame"};
void OpenRoleSelection() { GetUI<RoleSelectUILogic>(); }   // it opens when it hears the list

RoleSelectUILogic::RoleSelectUILogic() {
  OnDelegateReceiveRoleList += {this, &RoleSelectUILogic::OnReceiveRoleList};
  OnDelegateReceiveDeleteRole += {this, &RoleSelectUILogic::OnReceiveDeleteRole};
}

void RoleSelectUILogic::OnReceiveRoleList(const PROTO_ROLE::TSM_ROLE_LIST& list) {
  const std::string last = GamePrefs::GetStringValue(PrefsTypes_LastLoginRoleID);
  const auto rank = [&](const Role& role) {
    return std::tuple(ToText(role->RoleID) == last, role->VipLevel, role->RoleLevel);
  };
  mRoles = list.Roles, mSelected = 0;
  std::stable_sort(mRoles.begin(), mRoles.end(), [&](const Role& a, const Role& b) { return rank(a) > rank(b); });
  PushUI(*this, nullptr);
  GameManager::UIManager().CloseLoadingUI();
}
void RoleSelectUILogic::OnReceiveDeleteRole(const PROTO_ROLE::TSM_DELETE_ROLE& deleted) {
  std::erase_if(mRoles, [&](const Role& role) { return role->RoleID == deleted.RoleID; });
  OnSelected(0);
}

void RoleSelectUILogic::ReloadDatas() {
  mRoleSelectGrid.Fill(mRoles.size(), [&](RoleItem& cell, int i) { cell.Show(*mRoles[i], i == mSelected); });
}
void RoleSelectUILogic::OnSelected(int index) {
  mSelected = index;
  ReloadDatas();
}

void RoleSelectUILogic::RoleItem::Show(const TRoleDigest& role, bool isSelected) {
  const auto rank = GetMetaData<StdRoleRank>(int(role.MilitaryRank), false);
  mHeadTexture->path = GameUtil::GetHeadIcon(int(role.HeadIcon), false);
  mSuperman->text = ToText(role.RoleName);
  mMRankLabel->text = rank ? ToText(rank->rankname) : "";
  mFleetName->text = ToText(role.FleetName);
  mVIPItem->spriteName = Format("VIP{0}", role.VipLevel);
  mStarValue->spriteName = Format("stars/{0}", role.RoleLevel);
  mRoleSelectPanel.SetActive(isSelected);
}
void RoleSelectUILogic::RoleItem::OnClickItem() { Owner<RoleSelectUILogic>().OnSelected(Index()); }
void RoleSelectUILogic::RoleItem::OnClickDeleteButton() { Owner<RoleSelectUILogic>().OnClickDeleteRole(Index()); }

void RoleSelectUILogic::OnClickDeleteRole(int index) {
  if (mRoles.size() < 2) return ShowToast(Localise("ID_RoleDelete_Error"));
  const std::string id = ToText(mRoles[index]->RoleID);
  ShowToast(Localise("ID_RoleDelete_Tip1") + ToText(mRoles[index]->RoleName));
  ShowToast(Localise("ID_RoleDelete_Tip3"));
  AskForText([id](const std::string& text) {
    text == "delete" ? SendToServerDeleteRole(id) : ShowToast(Localise("ID_RoleDelete_Tip2"));
  });
}

void RoleSelectUILogic::OnClickOKButton() {
  const std::string id = ToText(mRoles[mSelected]->RoleID);
  SendToServerSelectRole(id, true);
  Datas<LobbyState>().SelectRoleId = id;
  GamePrefs::SetStringValue(PrefsTypes_LastLoginRoleID, id);
}
