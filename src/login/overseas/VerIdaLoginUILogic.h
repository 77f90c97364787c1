// The title screen of the editions for players abroad: all servers stand beside the button, with their distance.
#pragma once
#include "login/LoginUILogic.h"
#include "login/overseas/server_pings.h"

class VerIdaLoginUI_LoginQuick : public LoginUI_LoginQuick {
 public:
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClickLogin() override;   // asks first when the server is far away

 private:
  struct VerIdaServerItemButton : GUIGridCell {
    void OnClick();
    Click mButton{this, ".", &VerIdaServerItemButton::OnClick};
    Node mSelect{this, "Select"}, mLastLoginLabel{this, "LastLoginLabel"};
    Child<Sprite> mServerStatus{this, "Status"};
    Child<Label> mServerName{this, "ServerName"}, mPing{this, "Ping"};
    Ref<PROTO_SVRLIST::TRoomSvrInfo> mServerInfo;
  };
  void ShowPings();

  GUIGrid<VerIdaServerItemButton> mServerItems{this, "Table", "ServerItem"};
  Child<Label> mPingDesc{this, "VerIdaLoginDesc", "ID_VerIdaLoadingTipsHelp2"};
  ServerPings mPings;
};

class VerIdaLoginUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;
  void OnClose() override { mQuickLoginUI->OnClose(); }

 private:
  void OnLogin(const PROTO_SVRLIST::TSM_LOGIN2&) { ShowSwitchAccount(); }
  void ShowSwitchAccount();   // one edition has it, once somebody is in
  void OnClickSwitchAccount() { SDKConnectorManager::TellPlatform("SwitchAccout"); }

  Part<VerIdaLoginUI_LoginQuick> mQuickLoginUI{this, "QuickLoginPanel"};
  Click m16Button{this, "16Button", ShowAgeRating, "ID_age_limit_title_16"};
  Click mSwitchAccount{this, "SwitchAccount", &VerIdaLoginUILogic::OnClickSwitchAccount, "ID_AccountSwitch"};
  WhileShown mLogins{this, &VerIdaLoginUILogic::OnLogin, OnReceiveServerLoginResult};
  WhileShown mLogouts{this, &VerIdaLoginUILogic::ShowSwitchAccount, OnLoggedOut};
};
