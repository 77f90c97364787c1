// Asks for the account, and logs it in at once.
#include "login/LoginUI_LoginUserPassword.h"

#include "core/doors/account.h"
#include "core/doors/toasts.h"
#include "data/global/player/login_account.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"

void LoginUI_LoginUserPassword::ReloadDatas() {
  mUserInput->SetQuietly(Datas<LoginAccount>().UserId());
  mPasswordInput->SetQuietly(Datas<LoginAccount>().Password());
}

void LoginUI_LoginUserPassword::OnClickLogin() {
  if (mIsNew && !mUserInput->Value().empty() && mPasswordInput->Value().empty())
    return ForceToast({.mDesc = Localise("ID_BindAccount_Fill")});
  const std::string typed = mUserInput->Value();   // nobody sees a blank behind it, and servers may know him with one
  const bool isKnown = typed == Datas<LoginAccount>().UserId();
  Datas<LoginAccount>().Try(isKnown ? typed : std::string(Trim(typed)), mPasswordInput->Value());
  ForgetLogin();
  SDKConnectorManager::Login();
}

void LoginUI_LoginUserPassword::OnReceiveLoginResult(const PROTO_SVRLIST::TSM_LOGIN2& msg) {
  if (msg.Error == PROTO_SVRLIST::ELoginError_Sccess) Close();
  mIsNew = IsNameUnknown(msg);
  if (mIsNew) mPasswordInput->Set("");   // mistyped, it would lock him out of every other device: he types it again
}
