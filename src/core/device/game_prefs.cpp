// Preferences by key. Passwords lie apart, encrypted.
#include "core/device/game_prefs.h"

#include "core/device/account_secrets.h"
#include "core/device/path_manager.h"
#include "engine/device/preferences.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"

// Divides the preferences between two stores: IsOfAccount sends names and passwords to
// AccountSecrets, under a name that depends on the launcher, and everything else goes to
// gPreferences. LoadGamePrefs opens both and has to come before any other call. Functions that
// take a PrefsType choose the store themselves, while those that take a name use the plain one
// directly.
static Preferences gPreferences;
constexpr double kSavePause = 0.5;   // seconds between two writes

const char* ToText(PrefsType key) {
  switch (key) {
// Each key's own spelling is the name it is saved under, so renaming a key loses what players have
// saved.
#define NAME(name) \
  case name: return #name;
    PREFS_TYPES(NAME)
#undef NAME
    default: throw GameError("no such preference");
  }
}

// Names lie with their passwords: without one, the player would be somebody new.
static bool IsOfAccount(PrefsType key) {
  return key == PrefsType_UserName || key == PrefsType_Password || key == PrefsType_GuestAccount ||
         key == PrefsType_GuestPassword;
}
static std::string NameOf(PrefsType key) { return IsOfAccount(key) ? AtThisLauncher(ToText(key)) : ToText(key); }

void GamePrefs::LoadGamePrefs() {
  const std::string folder = PathManager::GetPersistentPath();
  // An empty folder stays an empty path; with the file's name added, it would point into the
  // working directory.
  gPreferences.Open(folder.empty() ? "" : folder + "preferences.json");
  AccountSecrets().Open(folder);
}
void GamePrefs::SaveGamePrefs() {
  gPreferences.Save();
  AccountSecrets().Save();
}
void GamePrefs::SaveChanges() {
  static double last = -1;
  // After a write at 10.0, a call at 10.3 does nothing and one at 10.5 writes again. A change that
  // falls into the pause waits for the next call, or for SaveGamePrefs. If the clock has gone back
  // behind the last write, it writes at once instead of waiting for the old time to return.
  if (gClock.seconds >= last && gClock.seconds < last + kSavePause) return;
  last = gClock.seconds;
  gPreferences.Save();
}

// Earlier versions kept them among the plain preferences: the first look moves them.
static void MoveSecret(PrefsType key) {
  if (!IsOfAccount(key)) return;
  // Looks under the bare name and under this launcher's; for the first launcher both are the same.
  for (const std::string& name : {std::string(ToText(key)), NameOf(key)}) {
    if (!gPreferences.Has(name)) continue;
    AccountSecrets().GetOrMake(name, [&] { return gPreferences.Get<std::string>(name, ""); });
    // The plain copy goes only when the secret is really kept. Otherwise a failed write would lose
    // the password; so it stays, and the next look tries again.
    if (AccountSecrets().IsKept(name)) gPreferences.Remove(name);
  }
}

bool GamePrefs::HasPrefsType(PrefsType key) {
  // Has to come before the question, or a password that still lies among the plain preferences
  // would seem to be missing.
  MoveSecret(key);
  return IsOfAccount(key) ? AccountSecrets().Get(NameOf(key)).has_value() : gPreferences.Has(NameOf(key));
}
void GamePrefs::ClearKey(PrefsType key) {
  if (IsOfAccount(key)) AccountSecrets().Remove(NameOf(key));
  // Account keys are removed here as well, since MoveSecret would bring back a plain copy at the
  // next look.
  gPreferences.Remove(NameOf(key));
}
void GamePrefs::ClearPrefs() {
  gPreferences.Clear();
  AccountSecrets().Clear();
}

int GamePrefs::GetIntValue(PrefsType key, int fallback) {
  // Asking stores the fallback, so the first one holds: after GetIntValue(key, 3),
  // GetIntValue(key, 5) gives 3 too. GetFloatValue and GetInt store nothing.
  if (!gPreferences.Has(ToText(key))) SetIntValue(key, fallback);
  return int(gPreferences.Get<std::int64_t>(ToText(key), 0));
}
// Only 1 is true. Through GetIntValue, asking for a flag stores its fallback as well.
bool GamePrefs::GetBoolValue(PrefsType key, bool fallback) { return GetIntValue(key, fallback) == 1; }
float GamePrefs::GetFloatValue(PrefsType key, float fallback) {
  return float(gPreferences.Get<double>(ToText(key), fallback));
}
std::string GamePrefs::GetStringValue(PrefsType key, const std::string& fallback) {
  MoveSecret(key);
  return IsOfAccount(key) ? AccountSecrets().Get(NameOf(key)).value_or(fallback)
                          : gPreferences.Get<std::string>(NameOf(key), fallback);
}
List<std::string> GamePrefs::GetArrayString(PrefsType key) {
  const std::string text = GetStringValue(key);
  // An empty text is an empty list, so a list of one empty string comes back with nothing in it.
  return text.empty() ? List<std::string>() : Split(text, ";");
}
List<int> GamePrefs::GetArrayInt(PrefsType key) {
  List<int> values;
  // A part that is no number becomes 0 and keeps its place, so the positions of the others hold.
  for (const std::string& part : GetArrayString(key)) values.push_back(ParseOrZero(part));
  return values;
}

void GamePrefs::SetIntValue(PrefsType key, int value) { gPreferences.Set(ToText(key), std::int64_t(value)); }
void GamePrefs::SetBoolValue(PrefsType key, bool value) { SetIntValue(key, value); }
void GamePrefs::SetFloatValue(PrefsType key, float value) { gPreferences.Set(ToText(key), double(value)); }
void GamePrefs::SetStringValue(PrefsType key, const std::string& value) {
  if (!IsOfAccount(key)) return gPreferences.Set(NameOf(key), value);
  // Any old plain value is moved first, so that the new one is written last and stands.
  MoveSecret(key);
  AccountSecrets().Set(NameOf(key), value);
}
void GamePrefs::SetArrayString(PrefsType key, const List<std::string>& values) {
  std::string text;
  // Compares addresses, not texts: in {"a", "a"} the second equals the first but still needs its
  // ";". A value that contains ";" comes back as several.
  for (const std::string& value : values) text += (&value == &values.front() ? "" : ";") + value;
  SetStringValue(key, text);
}
void GamePrefs::SetArrayInt(PrefsType key, const List<int>& values) {
  List<std::string> texts;
  for (const int value : values) texts.push_back(ToText(value));
  SetArrayString(key, texts);
}

int GamePrefs::GetInt(const std::string& name, int fallback) {
  return int(gPreferences.Get<std::int64_t>(name, fallback));
}
void GamePrefs::SetInt(const std::string& name, int value) { gPreferences.Set(name, std::int64_t(value)); }
std::string GamePrefs::GetString(const std::string& name) { return gPreferences.Get<std::string>(name, ""); }
void GamePrefs::SetString(const std::string& name, const std::string& value) { gPreferences.Set(name, value); }
void GamePrefs::Remove(const std::string& name) { gPreferences.Remove(name); }
