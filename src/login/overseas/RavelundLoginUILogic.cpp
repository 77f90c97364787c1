// Which accounts there are depends on the edition.
#include "login/overseas/RavelundLoginUILogic.h"

#include <nlohmann/json.hpp>

#include "core/device/account_secrets.h"
#include "core/device/game_prefs.h"
#include "core/doors/account.h"
#include "core/doors/dialogs.h"
#include "core/game_manager.h"
#include "core/switches.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SVRLIST.h"

// Fills a grid with one button for each outside login network plus one for guests, and swaps the
// channel panel for the bottom panel as the login state changes. Unless gVeridaLogin takes over, a
// tap keeps the channel and starts the connector's login; the server's answer reaches OnLogin,
// which keeps a new guest account and then shows the bottom panel.
const TemplateOf<RavelundLoginUILogic> kTemplate{"RavelundLoginUIFrame"};

void RavelundLoginUILogic::ReloadDatas() {
  auto channels = LoginNetworks();
  channels.push_back({E_LoginChannel::Guest, "ID_Login_Guest"});
  mChannels.Fill(channels.size(), [&](ChannelButton& cell, int i) {
    cell.mChannel = channels[i].channel;
    cell.mButton.SetText(Localise(channels[i].name));
  });
  mClearAccountButton.SetActive(gSwitches.ClearGuest);
  SetLoginPanelActive(!SDKConnectorManager::IsLoginSuccess());
}
void RavelundLoginUILogic::SetLoginPanelActive(bool active) {
  mChannelLoginPanel.SetActive(active);
  mBottomPanel.SetActive(!active);
}
void RavelundLoginUILogic::ChannelButton::OnClick() {
  // A hook that is set replaces the whole path below: no channel is kept here then.
  if (gVeridaLogin) return gVeridaLogin(mChannel, false);
  // Comes before Login(), which isn't told the channel.
  KeepLoginChannel(mChannel);
  SDKConnectorManager::Login();
}
// The publisher makes an account for a guest and tells its name and password once: his connector asks for them later.
static void RememberGuest(const PROTO_SVRLIST::TSM_LOGIN2& msg) {
  if (ToText(msg.channel) != "VISITOR") return;
  // value() throws on JSON that isn't an object, so both levels are checked first. Whatever is
  // missing or isn't a string ends up as "" in textOf.
  const auto info = ParseJson(ToText(msg.UserInfo));
  const auto result = info.is_object() ? info.value("_PLATFORM_RESULT_", nlohmann::json()) : nlohmann::json();
  const auto textOf = [&](const char* key) {
    const auto value = result.is_object() ? result.value(key, nlohmann::json()) : nlohmann::json();
    return value.is_string() ? value.get<std::string>() : "";
  };
  // An answer without both leaves what was kept before untouched.
  if (textOf("account").empty() || textOf("password").empty()) return;
  const bool isKept = AccountSecrets().Change(
      [name = AtThisLauncher(ToText(PrefsType_GuestAccount)), behind = AtThisLauncher(ToText(PrefsType_GuestPassword)),
       account = textOf("account"), password = textOf("password")](Secrets::ByName& all) {
        all[name] = account;
        all[behind] = password;   // in one step: neither is of use without the other
      });
  // The retry holds its own copy of msg, as the reference may be gone by the time of the tap, and
  // begins again from the parsing.
  if (!isKept)
    ShowDialog(DialogData(
        Localise("ID_NoRoomForAccount"), Localise("ID_Retry"), [msg] { RememberGuest(msg); }, Localise("ID_Cancel")));
}
void RavelundLoginUILogic::OnLogin(const PROTO_SVRLIST::TSM_LOGIN2& msg) {
  // A failed login leaves the channels on show for another try.
  if (msg.Error != PROTO_SVRLIST::ELoginError_Sccess) return;
  RememberGuest(msg);
  SetLoginPanelActive(false);
}
void RavelundLoginUILogic::OnClickClearAccountButton() {
  const auto clear = [] {
    GamePrefs::ClearKey(PrefsType_GuestAccount);
    GamePrefs::ClearKey(PrefsType_GuestPassword);
  };
  ShowCountDownDialog(DialogData(Localise("ID_ClearGuest_Ask"), Localise("ID_OK"), clear, Localise("ID_Cancel")));
}
void RavelundLoginUILogic::OnClickDisagreeButton() {
  HideUserRulePanel();
  GameManager::QuiteGame();
}
void RavelundLoginUILogic::OnClose() {
  // The first close only puts the rules away; with them hidden, the connector is asked to quit.
  if (mUserRulePanel.IsActive()) return HideUserRulePanel();
  SDKConnectorManager::Quit();
}
