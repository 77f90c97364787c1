// Reads what the launcher passed on.
#include "platform/channels/game_halls.h"

#include "core/device/command_line.h"
#include "core/device/game_prefs.h"
#include "core/device/services.h"
#include "core/doors/dialogs.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/main_thread.h"
#include "core/text/durations.h"
#include "engine/lang/base64.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/shops/payments.h"

// Finds what the launcher told of the player and guards the way to a payment page. LauncherWord
// fetches LOGIN_DATA, Value decodes it and looks up one name through PairsIn, and HasLogin and
// Login build on that. PairsIn splits an item at its first '=', so a value may hold more of them,
// and drops items without one. OpenPayPage keeps the time in GamePrefs under PageKey, and
// ForgetPage removes it when a recharge succeeds.
std::map<std::string, std::string> PairsIn(const std::string& text, const char* separator) {
  std::map<std::string, std::string> pairs;
  for (const std::string& item : Split(text, separator))
    if (const std::size_t equal = item.find('='); equal != item.npos)
      pairs.emplace(Trim(std::string_view(item).substr(0, equal)), Trim(std::string_view(item).substr(equal + 1)));
  return pairs;
}
void TellStartFailure(const std::string& text) {   // a hall may fail before there is a screen
  UIRunTaskManager::AddTask([=] { ShowDialog(DialogData(text, Localise("ID_OK"), GameManager::QuiteGame)); });
}

std::string LauncherWord(const std::string& name) {
  const std::string word = ProcessCommandLine::GetCommandLineParameterValue(name);
  return word.empty() ? Services::Value(name) : word;
}
PCSDKConnectorBase::PCSDKConnectorBase(const GameHall& hall) : mHall(&hall) {
  OnReceiveRechargeSuccess += {this, &PCSDKConnectorBase::ForgetPage};
}

// By this machine's clock. The page may outlast the client.
std::string PCSDKConnectorBase::PageKey() const { return Format("PayPageOpenedAt {0}", mHall->channel); }
void PCSDKConnectorBase::ForgetPage() { GamePrefs::Remove(PageKey()); }
// A page counts as open for 1800 seconds after its stamp. Opened at 1000, a second order at 2800
// still asks, and one at 2801 goes straight through.
void PCSDKConnectorBase::OpenPayPage(Callback order) {
  constexpr std::int64_t kPageLives = 30 * 60;   // seconds
  const Callback open{this, [=, this] {
                        // Stamped and saved before the order runs, so the stamp is there even if
                        // the client ends while the page is open.
                        GamePrefs::SetString(PageKey(), ToText(GameUtil::GetTimestamp()));
                        GamePrefs::SaveGamePrefs();
                        order();
                      }};
  std::int64_t openedAt = 0;
  // No stamp, or an unreadable one, opens at once. With abs a stamp far in the future, left when
  // the clock was set back, lapses too.
  if (!TryParse(GamePrefs::GetString(PageKey()), openedAt) ||
      std::abs(GameUtil::GetTimestamp() - openedAt) > kPageLives)
    return open();
  ShowDialog(DialogData(Localise("ID_Pay_PageOpen"), Localise("ID_OK"), open, Localise("ID_Cancel")));
}
std::string PCSDKConnectorBase::LoginData() const { return LauncherWord("LOGIN_DATA"); }
std::string PCSDKConnectorBase::Value(const std::string& name) const {
  // Text that isn't base64 becomes empty, so each name comes out empty and HasLogin fails.
  const auto pairs = PairsIn(FromBase64(LoginData()).value_or(""), ",");
  const auto value = pairs.find(name);
  return value == pairs.end() ? "" : value->second;
}
bool PCSDKConnectorBase::HasLogin() const {
  return std::ranges::none_of(mHall->needed, [this](const char* name) { return Value(name).empty(); });
}
void PCSDKConnectorBase::ReportLogin(bool isIn) { PointEvent("账号登陆", isIn ? "登录成功" : "登录失败"); }
void PCSDKConnectorBase::Login(E_LoginChannel) {
  ReportLogin(HasLogin());
  HasLogin() ? OnLoginSuccess() : TellStartFailure(Localise("ID_PCLogin_Invalid"));
}
