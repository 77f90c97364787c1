// Asks for the account, and logs it in at once.
#include "login/LoginUI_LoginUserPassword.h"

#include "core/doors/account.h"
#include "data/global/player/login_account.h"

void LoginUI_LoginUserPassword::ReloadDatas() {
  mUserInput->Set(Datas<LoginAccount>().UserId(), false);
  mPasswordInput->Set(Datas<LoginAccount>().Password(), false);
}

void LoginUI_LoginUserPassword::OnClickLogin() {
  Datas<LoginAccount>().Try(mUserInput->Value(), mPasswordInput->Value());
  ForgetLogin();
  SDKConnectorManager::Login();
}

void LoginUI_LoginUserPassword::OnReceiveLoginResult(const PROTO_SVRLIST::TSM_LOGIN2& msg) {
  if (msg.Error == PROTO_SVRLIST::ELoginError_Sccess) Close();
}
