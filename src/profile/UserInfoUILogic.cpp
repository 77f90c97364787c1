// Opens captains' pages, and keeps the player's own up to date while it is looked at.
#include "profile/UserInfoUILogic.h"

#include "core/doors/profile.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/player/role_titles.h"
#include "data/global/player/server_settings.h"
#include "data/global/worldmap/countries.h"
#include "engine/lang/localise.h"
#include "handlers/player/role_queries.h"
#include "messages/PROTO_ROLE.h"
#include "ui/common/QuickUI.h"
#include "ui/common/lobby_entries.h"

// Opens the page on a profile that is already complete, and reloads it as news arrives. The
// player's own page opens at once from local data, while another captain's must wait for the
// server's answer. From then on both take the same way: OnOpen stores the profile, and ReloadDatas
// hands it to the details.
const TemplateOf<UserInfoUILogic> kTemplate{"UserInfoFrame"};
const LobbyEntry kEntry{"UserInfo", nullptr, ShowOwnProfile, 0, {.hasNews = HasRoleTitleNews}};
const QuickUI::Jump kJump{QuiickUI_UserInfo, [](const Any&) { ShowOwnProfile(); }};

// The four requests are not waited for. Their answers come later, and those that mChanges listens
// to refresh the page.
void ShowOwnProfile() {
  SendToServerGET_CURRENCY();
  OnSendToServerQueryAdept();
  SendToServerRoleTitleList();
  SendToServerRoleTitleConditionList();
  Open<UserInfoUILogic>(OwnProfile());
}
// Only asks; the page opens through the overload below that takes the answer. A group of 0 is left
// out of the request.
void ShowProfile(const std::string& roleId, std::uint32_t group) {
  group ? SendToServerRoleInfo(roleId, group) : SendToServerRoleInfo(roleId);
}
void ShowProfile(const PROTO_COMMON::TSM_OTHER_ROLE_INFO& answer) { Open<UserInfoUILogic>(ProfileOf(answer)); }

void UserInfoUILogic::OnOpen(const Any& param) {
  if (const auto* profile = param.TryGet<UserInfoData>()) mUserInfoData = *profile;
  mDetails->ShowUI();
}
void UserInfoUILogic::ShowUI(const Any& param) {
  CameraEffectManager::EnableCameraBlur();
  Screen::ShowUI(param);
  // PlayerInfo must be set by now; OwnProfile and ProfileOf both see to that.
  const std::string id = mUserInfoData.PlayerInfo->Id;
  if (!id.empty() && !Datas<Countries>().GetSLGRoleInfo(id)) SendToServerCountryRoleInfo(id);
  // A reference, so the shared flag itself goes from 1 to 2; other values stay.
  int& chat = Datas<LobbyFlags>().MemberInfoDetialState;
  if (chat == 1) chat = 2;   // it opened this page, and comes back after it
}
void UserInfoUILogic::HideUI() {
  Screen::HideUI();
  CameraEffectManager::DisableCameraBlur();
}

void UserInfoUILogic::ReloadDatas() {
  const bool isOwn = mUserInfoData.IsPlayerSelf;
  // Another captain's profile is only shown again, since it came from one answer and has no local
  // store to be rebuilt from.
  if (isOwn) mUserInfoData = OwnProfile();
  mTitle->text = Localise(isOwn ? "ID_UserInfo_Self" : "ID_UserInfo_Others");
  mPlayerGoldDiamond->SetActive(isOwn);
  mDetails->Show(mUserInfoData);
}
