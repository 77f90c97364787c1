// The choice of a role.
#include "login/RoleSelectUILogic.h"

#include "core/device/game_prefs.h"
#include "core/game_manager.h"
#include "core/lookups/nations.h"
#include "core/lookups/player_names.h"
#include "data/global/player/lobby_state.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/role_choice.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdRoleRank.h"
#include "ui/common/toasts.h"
#include "ui/doors.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ROLE;

const TemplateOf<RoleSelectUILogic> kTemplate{"RoleSelectFrame"};

void OpenRoleSelection() { GetUI<RoleSelectUILogic>(); }   // it shows itself when the list arrives

void RoleSelectUILogic::Init(Weak<UIBase> owner, Weak<SceneObject> object) {
  OnDelegateReceiveRoleList = {this, &RoleSelectUILogic::OnReceiveRoleList};
  OnDelegateReceiveDeleteRole = {this, &RoleSelectUILogic::OnReceiveDeleteRole};
  Screen::Init(owner, object);
}
void RoleSelectUILogic::OnDestory() {
  OnDelegateReceiveRoleList.Clear();
  OnDelegateReceiveDeleteRole.Clear();
}

// The last one that was played comes first, then those who are worth most.
void RoleSelectUILogic::OnReceiveRoleList(const TSM_ROLE_LIST& msg) {
  const std::string last = GamePrefs::GetStringValue(PrefsTypes_LastLoginRoleID);
  const auto worth = [&](const Role& role) { return std::tuple(!last.empty() && role->RoleID == last, role->VipLevel, role->RoleLevel); };
  mRoles.assign(msg.Roles.begin(), msg.Roles.end());
  Sort(mRoles, [&](const Role& a, const Role& b) { return worth(a) > worth(b); });
  mCurSelectedRole = mRoles.empty() ? nullptr : mRoles.front();
  bCanSend = true;
  if (IsVisible()) ReloadDatas();
  else Open<RoleSelectUILogic>();   // until the lobby is there
  GameManager::UIManager().CloseLoadingUI();
}

void RoleSelectUILogic::ReloadDatas() {
  mRoleSelectGrid.Fill(mRoles.size(), [&](RoleItem& cell, int i) { cell.Show(mRoles[i], i + 1); });
  OnSelected(mCurSelectedRole);
}

void RoleSelectUILogic::RoleItem::Show(const Role& role, int index) {
  mRole = role;
  mRoleIndexLabel->text = Format("{0}{1}", Localise("ID_SelectRole"), index);
  mSuperman->text = role->RoleName;
  mVIP->text = Format("VIP {0}", role->VipLevel);
  mFlag->spriteName = GameUtil::GetFlagName(int(role->Country), CountryType_Large);
  mHeadTexture->path = GameUtil::GetHeadIcon(int(role->HeadIcon), false);
  const auto rank = GetMetaData<StdRoleRank>(int(role->MilitaryRank), false);
  mMRankLabel->text = rank ? ToText(rank->rankname) : "";
  mMilitaryRankIcon.SetActive(bool(rank));
  if (rank) mMilitaryRankIcon->path = GameUtil::GetMilitaryRankIcon(rank->rank);
  mStarValue->spriteName = Format("stars/{0}", role->RoleLevel);
  mFleetName->text = role->FleetName;
}
void RoleSelectUILogic::RoleItem::SetSelected(bool isSelected) { mRoleSelectPanel.SetActive(isSelected); }

void RoleSelectUILogic::OnSelected(const Role& role) {
  mCurSelectedRole = role;
  for (int i = 0; i < mRoleSelectGrid.Size(); ++i) mRoleSelectGrid[i].SetSelected(mRoleSelectGrid[i].mRole == role);
}

void RoleSelectUILogic::OnClickOKButton() {
  if (!mCurSelectedRole || !std::exchange(bCanSend, false)) return;
  SendToServerSelectRole(mCurSelectedRole->RoleID, true);
  Datas<LobbyState>().SelectRoleId = mCurSelectedRole->RoleID;
  GamePrefs::SetStringValue(PrefsTypes_LastLoginRoleID, mCurSelectedRole->RoleID);
}

void RoleSelectUILogic::OnClickDeleteRole(const Role& role) {
  if (mRoles.size() < 2) return ShowToast({.mDesc = Localise("ID_RoleDelete_Error")}, true);
  PushUIBase(&*mTipBox, role);
}
void RoleSelectUILogic::OnReceiveDeleteRole(const TSM_DELETE_ROLE& msg) {
  std::erase_if(mRoles, [&](const Role& role) { return role->RoleID == msg.RoleID; });
  mCurSelectedRole = mRoles.empty() ? nullptr : mRoles.front();
  ReloadDatas();
}

void TipBoxUILogic::ShowUI(const Any& param) {
  const auto* role = param.TryGet<Ref<TRoleDigest>>();
  if (!role) return;
  mTRoleDigest = *role;
  Screen::ShowUI(param);
  mTipNameLabel->text = mTRoleDigest->RoleName;
  mNoticeInput->Set("");
}
void TipBoxUILogic::OnClickOKButton() {
  if (mNoticeInput->Value() != "delete") return ShowToast({.mDesc = Localise("ID_RoleDelete_Tip3")}, true);
  SendToServerDeleteRole(mTRoleDigest->RoleID);
  OnClose();
}
