// One button for each outside account that a regional publisher accepts, before the title screen's own controls.
#pragma once
#include "core/device/login_channels.h"
#include "handlers/player/login.h"
#include "ui/framework/screen.h"

class RavelundLoginUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;
  void OnClose() override;

 private:
  struct ChannelButton : GUIGridCell {
    void OnClick();
    Click mButton{this, ".", &ChannelButton::OnClick};
    E_LoginChannel mChannel = E_LoginChannel::Guest;
  };
  void SetLoginPanelActive(bool active);   // false: the account is in
  void OnLogin(const PROTO_SVRLIST::TSM_LOGIN2& msg);
  void OnClickLogoutButton();
  void OnClickClearAccountButton();

  Node mChannelLoginPanel{this, "ChannelLoginPanel"}, mBottomPanel{this, "BottomPanel"};
  GUIGrid<ChannelButton> mChannels{this, "ChannelGrid"};
  Click mLoutButton{this, "LogoutButton", &RavelundLoginUILogic::OnClickLogoutButton, "ID_Login_Logout"};
  Click mClearAccountButton{this, "ClearAccountButton", &RavelundLoginUILogic::OnClickClearAccountButton};
  WhileShown mLogins{this, &RavelundLoginUILogic::OnLogin, OnReceiveServerLoginResult};
};
