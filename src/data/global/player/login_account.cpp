// Remembers the account between runs.
#include "data/global/player/login_account.h"

#include "core/device/game_prefs.h"

std::string LoginAccount::UserId() const { return GamePrefs::GetStringValue(PrefsType_UserName); }
std::string LoginAccount::Password() const { return GamePrefs::GetStringValue(PrefsType_Password); }
void LoginAccount::Remember(const std::string& id, const std::string& password) {
  GamePrefs::SetStringValue(PrefsType_UserName, id);
  GamePrefs::SetStringValue(PrefsType_Password, password);
}
