// Chooses the nearest server for who has played nowhere yet.
#include "login/overseas/VerIdaLoginUILogic.h"

#include "core/device/edition.h"
#include "core/doors/dialogs.h"
#include "engine/lang/localise.h"
#include "login/server_choice.h"

// Shows a row for each listed server, keeps the pings on them current and picks the nearest server
// while nothing else has decided. OnUpdate drives the measuring; a tap or the automatic choice
// goes through PickServer and then rebuilds the rows, so that the mark follows DepotServerInfo.
// The login button consults the same pings before it hands over to LoginUI_LoginQuick.
const TemplateOf<VerIdaLoginUILogic> kTemplate{"VerIdaLoginUIFrame"};
constexpr int kFar = 250;   // milliseconds from which battles suffer

void VerIdaLoginUILogic::ReloadDatas() {
  mQuickLoginUI->ShowUI();
  ShowSwitchAccount();
}
void VerIdaLoginUILogic::ShowSwitchAccount() {
  mSwitchAccount.SetActive(VeridaSDKTypeDefine::GetSDKType() == VerIdaTesmir && SDKConnectorManager::IsLoginSuccess());
}

void VerIdaLoginUI_LoginQuick::ReloadDatas() {
  LoginUI_LoginQuick::ReloadDatas();
  const auto& servers = Datas<Servers>().mFreshServerInfo;
  const auto current = Datas<Servers>().DepotServerInfo;
  mServerItems.Fill(servers.size(), [&](VerIdaServerItemButton& cell, int i) {
    cell.mServerInfo = servers[i];
    cell.mServerName->text = Localise(servers[i]->name.Get());
    cell.mServerStatus->color = StatusOf(*servers[i]).color;
    // The current server may be none, or one outside this list: then no row is marked.
    cell.mSelect.SetActive(current && current->id == servers[i]->id);
    cell.mLastLoginLabel.SetActive(servers[i]->id == LastLoginServerID());
  });
  ShowPings();
}
void VerIdaLoginUI_LoginQuick::ShowPings() {
  for (int i = 0; i < mServerItems.Size(); ++i) {
    const auto ping = mPings.Of(mServerItems[i].mServerInfo->id);
    // A server that stayed silent looks like one not measured yet: both show no number.
    mServerItems[i].mPing->text = ping && *ping < ServerPings::kSilent ? Format("{0} ms", *ping) : "";
  }
}
void VerIdaLoginUI_LoginQuick::VerIdaServerItemButton::OnClick() {
  PickServer(mServerInfo);
  Owner<VerIdaLoginUI_LoginQuick>().ReloadDatas();
}

void VerIdaLoginUI_LoginQuick::OnUpdate() {
  LoginUI_LoginQuick::OnUpdate();
  mPings.Update();
  ShowPings();
  const Servers& servers = Datas<Servers>();
  const bool isChosen = servers.mCurSelectServerId > 0 || FindLastServerId() > 0;
  // PickServer sets mCurSelectServerId, so with an id above 0 this happens once, and later pings
  // don't move the choice.
  if (const auto nearest = servers.GetRoomSvrInfo(mPings.Nearest()); nearest && !isChosen) {
    PickServer(nearest);
    ReloadDatas();
  }
}

void VerIdaLoginUI_LoginQuick::OnClickLogin() {
  const auto server = Datas<Servers>().DepotServerInfo;
  const auto ping = server ? mPings.Of(server->id) : std::nullopt;
  const bool isOpen = server && server->Status != PROTO_SVRLIST::eRoomSvrStatus_maintain;
  // Distance counts only for an open server and after the agreement; the other cases are left to
  // the base class. A ping of 250 enters at once, 251 asks first.
  if (!isOpen || !HasAgreed() || (ping && *ping <= kFar)) return LoginUI_LoginQuick::OnClickLogin();
  // Without a measurement the tap ends in a notice, and it takes another tap to log in.
  if (!ping) return ShowDialog(DialogData(Localise("VerIdaLoadingTipsHelp1"), Localise("ID_OK")));
  const auto anyway = [this] { LoginUI_LoginQuick::OnClickLogin(); };
  ShowDialog(DialogData(Localise("ID_VerIdaloadingTips"), Localise("ID_OK"), {this, anyway}, Localise("ID_Cancel")));
}
