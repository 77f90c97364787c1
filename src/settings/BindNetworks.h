// Ties the account to other networks: whoever loses his device comes back by one of them.
#pragma once
#include "core/device/login_channels.h"
#include "handlers/player/account_binding.h"
#include "ui/framework/screen.h"

class BindNetworks : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct Network : GUIGridCell {
    void OnClick();
    Click mButton{this, ".", &Network::OnClick};
    E_LoginChannel mChannel = E_LoginChannel::Normal;
  };
  void OnBound();
  Child<Label> mUIDLabel{this, "UIDLabel"};
  GUIGrid<Network> mNetworks{this, "NetworkGrid"};
  Click mCloseButton{this, "CloseButton", &BindNetworks::OnClose};
  Click mBindCloseButton{this, "BindCloseButton", &BindNetworks::OnClose};   // around it
  WhileShown mBound{this, &BindNetworks::OnBound, OnReceiveServerAccountBind};
};
std::string WhoIsBound();   // "Ann (id: 7)"
