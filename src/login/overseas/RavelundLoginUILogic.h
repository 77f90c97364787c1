// One button for each outside account that a regional publisher accepts, before the title screen's own controls.
#pragma once
#include "handlers/player/login.h"
#include "ui/framework/screen.h"

enum E_LoginChannel { Facebook = 0, Google = 1, Twitter = 2, Naver = 3, Guest = 9 };
// The publisher's connector logs in there, or ties the account to it. None: there is only the guest's way.
inline void (*gVeridaLogin)(E_LoginChannel channel, bool isBind) = nullptr;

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
    E_LoginChannel mChannel = Guest;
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
