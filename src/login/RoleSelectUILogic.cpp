// Sorts the roles, and asks before one is gone for good.
#include "login/RoleSelectUILogic.h"

#include "core/device/game_prefs.h"
#include "core/doors/login.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "core/lookups/nations.h"
#include "core/lookups/player_names.h"
#include "core/stages/stage_manager.h"
#include "data/global/player/lobby_state.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdRoleRank.h"
#include "ui/framework/ui_manager.h"
using PROTO_ROLE::TRoleDigest;

// Lists the account's roles, starts the game with the selected one, and deletes one after a typed
// confirmation. The list event sorts the roles and opens the screen; after that mRoles and
// mSelected are what the grid is filled from. Starting uses up the permit bCanSend, which a
// refusal or a new list gives back. A role leaves mRoles only when the server reports it deleted,
// not when the request is sent.
const TemplateOf<RoleSelectUILogic> kTemplate{"RoleSelectFrame"};
void OpenRoleSelection() { GetUI<RoleSelectUILogic>(); }   // it opens when it hears the list

RoleSelectUILogic::RoleSelectUILogic() {
  // Subscribed for good instead of while shown, because this very event opens the screen.
  OnDelegateReceiveRoleList += {this, &RoleSelectUILogic::OnReceiveRoleList};
  OnDelegateReceiveDeleteRole += {this, &RoleSelectUILogic::OnReceiveDeleteRole};
}

void RoleSelectUILogic::OnReceiveRoleList(const PROTO_ROLE::TSM_ROLE_LIST& list) {
  const std::string last = GamePrefs::GetStringValue(PrefsTypes_LastLoginRoleID);
  const auto rank = [&](const Role& role) {
    // Compared from left to right: (true, 0, 2) comes before (false, 5, 1), and that before
    // (false, 3, 10). So the role played last beats any VIP level, and the VIP level beats the
    // role level.
    return std::tuple(ToText(role->RoleID) == last, role->VipLevel, role->RoleLevel);
  };
  mRoles = list.Roles;
  mSelected = 0;
  bCanSend = true;
  // Stable, so roles of equal rank keep the server's order.
  std::stable_sort(mRoles.begin(), mRoles.end(), [&](const Role& a, const Role& b) { return rank(a) > rank(b); });
  PushUI(*this, nullptr);
  GameManager::UIManager().CloseLoadingUI();
}
void RoleSelectUILogic::OnReceiveDeleteRole(const PROTO_ROLE::TSM_DELETE_ROLE& deleted) {
  std::erase_if(mRoles, [&](const Role& role) { return role->RoleID == deleted.RoleID; });
  // The erase shifts the rows behind it, so the old index could mean another role or lie past the
  // end.
  mSelected = 0;
  ReloadDatas();
}

void RoleSelectUILogic::OnRefused() {
  // Takes back what OnClickOKButton did, except for the stored last role: that one still sorts
  // first next time.
  bCanSend = true;
  Datas<LobbyState>().SelectRoleId.clear();
  IsCanHideWaitingUI(true);
  HideWaitingUI();
}

void RoleSelectUILogic::ReloadDatas() {
  OnSelected(mSelected);
  mRoleSelectGrid.ShowFromStart();
}
void RoleSelectUILogic::OnSelected(int index) {
  // Must be set before the fill, as each cell compares its index with it.
  mSelected = index;
  mRoleSelectGrid.Choose(index);
  mRoleSelectGrid.Fill(mRoles.size(), [&](RoleItem& cell, int i) { cell.Show(*mRoles[i], i == mSelected); });
}

void RoleSelectUILogic::RoleItem::Show(const TRoleDigest& role, bool isSelected) {
  // Without a row in the table, name and icon are emptied, so nothing remains from a role this
  // cell showed before.
  const auto rank = FindMetaData<StdRoleRank>(int(role.MilitaryRank));
  mRoleIndexLabel->text = Format("{0}{1}", Localise("ID_SelectRole"), Index() + 1);
  mFlag->spriteName = GameUtil::GetFlagName(int(role.Country), CountryType_Large);
  mHeadTexture->path = GameUtil::BigHeadIcon(int(role.HeadIcon));
  mSuperman->text = ToText(role.RoleName);
  mMRankLabel->text = rank ? ToText(rank->rankname) : "";
  mMilitaryRankIcon->path = rank ? GameUtil::GetMilitaryRankIcon(rank->rank) : "";
  mFleetName->text = ToText(role.FleetName);
  mVIPItem->spriteName = GameUtil::GetNewVipName(int(role.VipLevel));
  mVIPItem.SetActive(role.VipLevel > 0);
  mStarValue->spriteName = Format("stars/{0}", role.RoleLevel);
  mRoleSelectPanel.SetActive(isSelected);
}
void RoleSelectUILogic::RoleItem::OnClickItem() { Owner<RoleSelectUILogic>().OnSelected(Index()); }
void RoleSelectUILogic::RoleItem::OnClickDeleteButton() { Owner<RoleSelectUILogic>().OnClickDeleteRole(Index()); }

static void Tell(const char* key) { ForceToast({.mDesc = Localise(key)}); }   // the lobby isn't there yet

void RoleSelectUILogic::OnClickDeleteRole(int index) {
  // The last role can't be deleted here. The box gets the role and not its index, which a new list
  // could make wrong.
  mRoles.size() < 2 ? Tell("ID_RoleDelete_Error") : PushUIBase(&*mTipBox, mRoles[index]);
}
void RoleSelectUILogic::OnClose() {
  mTipBox->IsVisible() ? mTipBox->OnClose() : StageManagerSubsystem::EnterLoginStage();
}

void RoleSelectUILogic::OnClickOKButton() {
  // The order matters: with no roles the permit isn't used up. A second tap finds it gone and
  // sends nothing.
  if (mRoles.empty() || !std::exchange(bCanSend, false)) return;
  const std::string id = ToText(mRoles[mSelected]->RoleID);
  SendToServerSelectRole(id, true);
  Datas<LobbyState>().SelectRoleId = id;
  GamePrefs::SetStringValue(PrefsTypes_LastLoginRoleID, id);
}

void TipBoxUILogic::OnOpen(const Any& param) {
  mTRoleDigest = param.Get<RoleSelectUILogic::Role>();
  mTipNameLabel->text = ToText(mTRoleDigest->RoleName);
  // Emptied at each opening, so a word typed for one role can't confirm the next.
  mNoticeInput->SetQuietly("");
}
void TipBoxUILogic::OnClickOKButton() {
  if (mNoticeInput->Value() != "delete") return Tell("ID_RoleDelete_Tip2");
  SendToServerDeleteRole(ToText(mTRoleDigest->RoleID));
  Close();
}
