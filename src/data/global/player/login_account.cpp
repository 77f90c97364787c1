// Remembers the account.
#include "data/global/player/login_account.h"

#include "core/device/game_prefs.h"

std::string LoginAccount::UserId() const {
  return mUserId.empty() ? GamePrefs::GetStringValue(PrefsType_UserName) : mUserId;
}
std::string LoginAccount::Password() const {
  return mPassword.empty() ? GamePrefs::GetStringValue(PrefsType_Password) : mPassword;
}
void LoginAccount::Remember() const {
  GamePrefs::SetStringValue(PrefsType_UserName, UserId());
  GamePrefs::SetStringValue(PrefsType_Password, Password());
}
