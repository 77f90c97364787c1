// Remembers the account between runs.
#include "data/global/player/login_account.h"

#include "core/device/account_secrets.h"
#include "core/device/game_prefs.h"

// While a try is open its typed pair answers; after that the remembered one, or nothing once that
// name turned out to be unknown.
std::string LoginAccount::UserId() const {
  return mTried ? mTried->first : sIsUnknown ? "" : GamePrefs::GetStringValue(PrefsType_UserName);
}
std::string LoginAccount::Password() const {
  return mTried ? mTried->second : sIsUnknown ? "" : GamePrefs::GetStringValue(PrefsType_Password);
}
void LoginAccount::EndTry(bool isIn, bool isUnknown) {
  // Emptied whatever the outcome, so after a failed try UserId and Password fall back to the
  // remembered pair.
  const auto tried = std::exchange(mTried, std::nullopt);
  // Without a try it was the remembered name that UserId gave, so only then is it set aside; `|=`
  // holds that until Remember clears it.
  if (!tried) sIsUnknown |= isUnknown;
  if (tried && isIn) Remember(tried->first, tried->second);
}
void LoginAccount::Remember(const std::string& id, const std::string& password) {
  sIsUnknown = false;
  AccountSecrets().Change([name = AtThisLauncher(ToText(PrefsType_UserName)),
                           behind = AtThisLauncher(ToText(PrefsType_Password)), id, password](Secrets::ByName& all) {
    all[name] = id;
    all[behind] = password;   // in one step: no name is left with another one's password
  });
}
