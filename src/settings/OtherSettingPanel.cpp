// Leaves the account or the game, and clears what was downloaded.
#include "settings/OtherSettingPanel.h"

#include <span>

#include "core/assets/resources.h"
#include "core/device/edition.h"
#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/doors/account.h"
#include "core/doors/dialogs.h"
#include "core/doors/links.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "core/switches.h"
#include "core/versions.h"
#include "data/global/matches/team.h"
#include "data/global/player/login_account.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/social_team.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/player/forced_logout.h"
#include "login/cdn/installed.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"

// Chooses the buttons by the server's options, the switches and the kind of SDK, and sends each
// click to the platform, the server or another screen. The watch button only asks for the opposite
// option; the reply then draws the panel again and tells what holds. A guest's account is tied in
// BindAccount, which refreshes this panel when it is done. ClickSure clears the cache at once, but
// asks first when the downloaded resources are to go too, as that ends the game.
const TemplateOf<OtherSettingPanel> kTemplate{"OtherSettingPanel"};
const TemplateOf<CleanResUILogic> kCleanRes{"CleanResFrame"};

constexpr int kWatchStatus = 1;   // of the options that the server keeps: whether others may watch
static bool IsWatched() { return Datas<ServerSettings>().GetSetting(kWatchStatus) != 0; }

void OtherSettingPanel::ReloadDatas() {
  mWatchWarButoon.SetText(Localise(IsWatched() ? "ID_ObserveOff" : "ID_ObserveOn"));
  mUnregisterRoleButoon.SetActive(gSwitches.UnregisterRole);
  ShowAccountButtons();
  mCustomerServicesButton.SetActive(SDKConnectorManager::HasCustomerService());
  // Comes after the buttons have been shown or hidden, so that the grid is laid out for those that
  // remain.
  mButtonsGrid->Reposition();
  ShowAgreements();
}
// Abroad, accounts belong to the maker, to other networks or to the publisher.
static bool IsOfNetworks() {
  return VeridaSDKTypeDefine::IsRavelundChannel() && !VeridaSDKTypeDefine::HasOwnAccounts();
}
static bool CanSwitchAccount() { return VeridaSDKTypeDefine::GetSDKType() == VerIdaTesmir; }
void OtherSettingPanel::ShowAccountButtons() {
  // Guests see the button on every channel; other players see it only where accounts belong to
  // networks.
  mBindButton.SetActive(IsOfNetworks() || SDKConnectorManager::IsVisitorLogin());
  // One button with two uses: it switches the account for one SDK type and opens the user's page
  // for the other. Any further type hides it.
  mAccountButton.SetActive(CanSwitchAccount() || VeridaSDKTypeDefine::GetSDKType() == Vietnam);
  mAccountButton.SetText(Localise(CanSwitchAccount() ? "ID_AccountSwitch" : "ID_AccountInfo"));
}
void OtherSettingPanel::OnClickMakeRollBindButton() {
  // Must be asked first: IsOfNetworks is false for own accounts too, and they would end up in the
  // guest's form.
  if (VeridaSDKTypeDefine::HasOwnAccounts()) return SDKConnectorManager::TellPlatform("BindingAccount");
  IsOfNetworks() ? PushUIBase(&*mNetworksPanel) : PushUIBase(&*mBindPanel);
}
void OtherSettingPanel::OnClickAccountButton() {
  SDKConnectorManager::TellPlatform(CanSwitchAccount() ? "SwitchAccout" : "UserCenter");
}

// The fourth kind must stay last, as the others are shown by taking only the first three of the
// table.
void OtherSettingPanel::ShowAgreements() {
  static constexpr std::pair<const char*, const char*> kinds[] = {{"userAgrUrl", "ID_Setting_Agreement"},
                                                                  {"priAgrUrl", "ID_Setting_Privacy"},
                                                                  {"childAgrUrl", "ID_Setting_Privacy_Child"},
                                                                  {"sdkAgrUrl", "ID_Setting_Privacy_Other"}};
  const bool hasOthers = SDKConnectorManager::GetChannelCode() == "23";
  // Kinds without an address are left out before the grid is filled. With addresses for the first
  // and third only, there are two cells, and the child's agreement stands in the second without a
  // gap.
  List<std::pair<std::string, std::string>> shown;
  for (const auto& [key, name] : std::span(kinds, hasOthers ? 4 : 3))
    if (const std::string* address = SDKConnectorManager::ProtocalResult.TryGet(key); address && !address->empty())
      shown.push_back({*address, Localise(name)});
  mAgreements.Fill(shown.size(), [&](Agreement& cell, int i) {
    cell.mAddress = shown[i].first;
    cell.mButton.SetText(shown[i].second);
  });
}
void OtherSettingPanel::Agreement::OnClick() { FollowLink(mAddress); }

void OtherSettingPanel::OnClickLogoutButton() {
  ShowDialog(DialogData(Localise("ID_Setting_LogOutDefine"), Localise("ID_OK"), SDKConnectorManager::Logout,
                        Localise("ID_Cancel")));
}
void OtherSettingPanel::OnClickQuitButton() { SDKConnectorManager::Quit(); }
void OtherSettingPanel::OnClickClearCacheButton() { Open<CleanResUILogic>(); }

// Nothing changes here yet; the label turns only when the reply calls ReloadDatas.
void OtherSettingPanel::OnClickWatchWarButoon() { SendServerSettingOpt(kWatchStatus, !IsWatched()); }
void OtherSettingPanel::OnDelegateReceiveSaveSettingOptlist() {
  ReloadDatas();
  // The toast names the state and the button the next step: while others may watch, the toast says
  // on and the button offers off.
  ShowToast(Localise(IsWatched() ? "ID_ObserveOnTips" : "ID_ObserveOffTips"));
}

void OtherSettingPanel::OnClickUnregisterRoleButoon() {
  const auto giveUp = [] {
    // The role is looked up when he agrees, not when he asks; if there is none by then, nothing is
    // sent.
    if (const auto role = Datas<Player>().PlayerInfo) SendToServerFreezeRole(role->Id);
  };
  ShowCountDownDialog(
      DialogData(Localise("ID_Setting_UnregisterRole_Title"), Localise("ID_OK"), giveUp, Localise("ID_Cancel")));
}

void BindAccount::ReloadDatas() { mUIDLabel->text = WhoIsBound(); }
void BindAccount::OnClickBind() {
  // A name of spaces alone counts as empty. The password is not trimmed, so spaces in it are part
  // of it.
  if (Trim(mUserInput->Value()).empty() || mPasswordInput->Value().empty())
    return ShowToast(Localise("ID_BindAccount_Fill"));
  const std::string user(Trim(mUserInput->Value())), password = mPasswordInput->Value();
  // Each try is kept, equal or not, and compared with the one before. Typing "abc", "abd", "abd"
  // asks again twice and goes on at the third. The first try is compared with an empty text and so
  // always asks again.
  if (std::exchange(mTyped, password) != password)   // mistyped, it would lock him out of every other device
  {
    mPasswordInput->Set("");
    return ShowToast(Localise("ID_BindAccount_Again"));
  }
  // The callback takes copies of name and password, because the local ones are gone once this
  // method returns.
  RegisteBindMsg(
      SDKConnectorManager::LoginDataOf(user, password), [=] { Datas<LoginAccount>().Remember(user, password); }, user);
}
void BindAccount::OnBound() {
  // The owner decides anew whether its bind button still belongs there.
  Owner<OtherSettingPanel>().ReloadDatas();
  Close();
}

void CleanResUILogic::ClickSure() {
  // Without the downloaded resources there is nothing to confirm: the cache goes if it is ticked,
  // otherwise nothing happens.
  if (!tglRemoteRes->Value()) {
    if (tglHotRes->Value()) ClearCache();
    return;
  }
  // The cache's tick is read when he agrees. The cache goes first, since clearing the resources
  // may quit the game.
  const auto clear = [this] {
    if (tglHotRes->Value()) ClearCache();
    ClearRemoteRes();
  };
  ShowDialog(DialogData(Localise("ID_ClearRemoteRes_Tip"), Localise("ID_OK"), {this, clear}, Localise("ID_Cancel")));
}

// Judges by what is left on the disk and not by the deletion's own result; a folder that was not
// there counts as gone.
static bool IsGone(const std::string& folder) {
  GameUtil::DeleteDirectory(folder);
  return !GameUtil::DirectoryExsit(folder);
}

// Rules of earlier versions, too.
void CleanResUILogic::ClearCache() {
  // Folder names are appended directly, so this path has to end with a separator.
  const std::string root = PathManager::GetPersistentPath();
  // One folder that stays makes this false for good, but `&=` still tries the rest. Folders ending
  // in "_DABASE" go unless the name equals CACKDATAVERSION, so the data in use is kept.
  bool isClear = true;
  for (const std::string& folder : GameUtil::FoldersIn(root))
    if (folder == "LoginAdTexture" || folder == "TempZipDirectory" ||
        (folder.ends_with("_DABASE") && folder != CACKDATAVERSION))
      isClear &= IsGone(root + folder);
  for (const char* type : {"data", "DataLang"}) CDNHelper::DeleteCDNCache(type);
  // The lists of checksums go together with the files they belong to, for the same two types.
  CDNHelper::DeleteMD5Configs({"data", "DataLang"});
  Datas<ChatBlacklists>().ClearChatBlacklist();
  // Only the folders decide between success and failure; the steps after them are not measured.
  ShowToast(Localise(isClear ? "ID_ClearCacheSuccess" : "ID_ClearCacheFailed"), isClear ? Positive : UnPositive);
}
void CleanResUILogic::ClearRemoteRes() {   // a team may be on its way to a map that was downloaded
  const auto search = Datas<SocialTeam>().SocialMemberMatchInfo;
  // Both refusals come before the first deletion, so the resources stay whole. If the cache was
  // ticked as well, it has been cleared already.
  if (search && search->IsSearch) return ShowToast(Localise("ID_ClearRemoteRes_Search"));
  if (Datas<Team>().IsTheTeam()) return ShowToast(Localise("ID_ClearRemoteRes_Team"));
  ResourceManagerSubsystem::Package().DeleteCache();
  CDNHelper::DeleteCDNCache("resource");
  CDNHelper::DeleteMD5Configs(CDNHelper::CDNTypes);
  // Comes last: the running game has just lost the resources it loads from.
  GameManager::QuiteGame();
}
