// An account with a name and a password, in place of this device's guest account.
#pragma once
#include "handlers/player/login.h"
#include "ui/framework/screen.h"

class LoginUI_LoginUserPassword : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;   // with what was remembered

 private:
  void OnClickLogin();
  void OnReceiveLoginResult(const PROTO_SVRLIST::TSM_LOGIN2& msg);   // closes it when the account is in

  bool mIsNew = false;   // nobody has that name yet

  Child<InputField> mUserInput{this, "UserNameInput"}, mPasswordInput{this, "PasswordInput"};
  Click mLoginButton{this, "LoginButton", &LoginUI_LoginUserPassword::OnClickLogin, "ID_Login_Login"};
  Click mCloseButton{this, "CloseButton", &LoginUI_LoginUserPassword::OnClose};
  Click mBackground{this, "LoginClose", &LoginUI_LoginUserPassword::OnClose};   // around it
  WhileShown mResults{this, &LoginUI_LoginUserPassword::OnReceiveLoginResult, OnReceiveServerLoginResult};
};
