// Leaves the account or the game, and clears what was downloaded.
#include "settings/OtherSettingPanel.h"

#include "core/assets/resources.h"
#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "core/switches.h"
#include "core/versions.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/social/chat_blacklist.h"
#include "engine/lang/localise.h"
#include "handlers/forced_logout.h"
#include "login/cdn/installed.h"
#include "messages/PROTO_ROLE.h"
#include "platform/account.h"
#include "ui/common/dialogs.h"
#include "ui/common/links.h"
#include "ui/common/toasts.h"

const TemplateOf<OtherSettingPanel> kTemplate{"OtherSettingPanel"};
const TemplateOf<CleanResUILogic> kCleanRes{"CleanResFrame"};

constexpr int kWatchStatus = 1;   // of the options that the server keeps: whether others may watch
static bool IsWatched() { return Datas<ServerSettings>().GetSetting(kWatchStatus) != 0; }

void OtherSettingPanel::ReloadDatas() {
  mWatchWarButoon.SetText(Localise(IsWatched() ? "ID_ObserveOff" : "ID_ObserveOn"));
  mUnregisterRoleButoon.SetActive(gSwitches.UnregisterRole);
  ShowAgreements();
}
void OtherSettingPanel::ShowAgreements() {
  static constexpr std::pair<const char*, const char*> kinds[] = {{"userAgrUrl", "ID_Setting_Agreement"},
                                                                  {"priAgrUrl", "ID_Setting_Privacy"},
                                                                  {"childAgrUrl", "ID_Setting_Privacy_Child"},
                                                                  {"sdkAgrUrl", "ID_Setting_Privacy_Other"}};
  List<std::pair<std::string, std::string>> shown;
  for (const auto& [key, name] : kinds)
    if (const std::string* address = SDKConnectorManager::ProtocalResult.TryGet(key); address && !address->empty())
      shown.push_back({*address, Localise(name)});
  mAgreements.Fill(shown.size(), [&](Agreement& cell, int i) {
    cell.mAddress = shown[i].first;
    cell.mButton.SetText(shown[i].second);
  });
}
void OtherSettingPanel::Agreement::OnClick() { OpenInBrowser(mAddress); }

void OtherSettingPanel::OnClickLogoutButton() { StageManagerSubsystem::EnterLoginStage(); }
void OtherSettingPanel::OnClickQuitButton() {
  ShowDialog(DialogData(Localise("ID_Setting_QuitGameDefine"), Localise("ID_OK"), GameManager::QuiteGame, Localise("ID_Cancel")));
}
void OtherSettingPanel::OnClickClearCacheButton() { Open<CleanResUILogic>(); }

void OtherSettingPanel::OnClickWatchWarButoon() { SendServerSettingOpt(kWatchStatus, !IsWatched()); }
void OtherSettingPanel::OnDelegateReceiveSaveSettingOptlist() {
  ReloadDatas();
  ShowToast(Localise(IsWatched() ? "ID_ObserveOnTips" : "ID_ObserveOffTips"));
}

void OtherSettingPanel::OnClickUnregisterRoleButoon() {
  const auto giveUp = [] {
    if (const auto role = Datas<Player>().PlayerInfo) SendToServerFreezeRole(role->Id);
  };
  ShowDialog(DialogData(Localise("ID_Setting_UnregisterRole_Title"), Localise("ID_OK"), giveUp, Localise("ID_Cancel")));
}

void CleanResUILogic::ClickSure() {
  if (!tglRemoteRes->Value()) return tglHotRes->Value() ? ClearCache() : void();
  const auto clear = [this] {
    if (tglHotRes->Value()) ClearCache();
    ClearRemoteRes();
  };
  ShowDialog(DialogData(Localise("ID_ClearRemoteRes_Tip"), Localise("ID_OK"), {this, clear}, Localise("ID_Cancel")));
}

// Rules of earlier versions, too.
void CleanResUILogic::ClearCache() {
  const std::string root = PathManager::GetPersistentPath();
  for (const std::string& folder : GameUtil::FoldersIn(root))
    if (folder == "LoginAdTexture" || folder == "TempZipDirectory" || (folder.ends_with("_DABASE") && folder != CACKDATAVERSION))
      GameUtil::DeleteDirectory(root + folder);
  for (const char* type : {"data", "DataLang"}) CDNHelper::DeleteCDNCache(type);
  CDNHelper::DeleteMD5Configs({"data", "DataLang"});
  Datas<ChatBlacklists>().ClearChatBlacklist();
  ShowToast(Localise("ID_ClearCacheSuccess"), Positive);
}
void CleanResUILogic::ClearRemoteRes() {
  ResourceManagerSubsystem::Package().DeleteCache();
  CDNHelper::DeleteCDNCache("resource");
  CDNHelper::DeleteMD5Configs(CDNHelper::CDNTypes);
  GameManager::QuiteGame();
}
