// What servers are told of this device, and the accounts that live on it.
#include "core/doors/account.h"

#include <openssl/rand.h>
#include <sys/utsname.h>

#include <nlohmann/json.hpp>

#include "core/device/account_secrets.h"
#include "core/device/command_line.h"
#include "core/device/edition.h"
#include "core/device/game_prefs.h"
#include "core/device/machine.h"
#include "core/doors/dialogs.h"
#include "core/doors/links.h"
#include "core/doors/waiting.h"
#include "core/lookups/global_variables.h"
#include "core/switches.h"
#include "core/text/StringMessageLoc.h"
#include "core/versions.h"
#include "data/global/player/login_account.h"
#include "data/global/player/servers.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/view/graphics_memory.h"
#include "engine/widgets/interface.h"
#include "platform/connector.h"
#include "platform/device_account.h"
#include "platform/native_class.h"

// Gathers what servers are told of the device and keeps the guest's account and secret. Kept makes
// each of them once, under a key for this launcher; KeepGuest saves both and stops the login with
// a dialog if they aren't stored. GetCltParam collects the device's facts from the platform's
// classes, the connector and the system.
static constexpr NativeClass kReports("com.games.Zunq.SDK.BDCSDK.BDCSDKConnector");   // both name one device

std::string SDKConnectorBase::DeviceOS() const {
  // Zeroed, so a failing uname leaves an empty name rather than stray bytes.
  utsname system{};
  uname(&system);
  return system.sysname;
}

namespace SDKConnectorManager {

static std::string RandomName() {
  unsigned char bytes[16];
  // Stops here rather than make a name from bytes that were never filled.
  if (RAND_bytes(bytes, sizeof bytes) != 1) throw GameError("no random numbers");
  std::string name;
  // Two hex digits for each of the 16 bytes make a name of 32 characters.
  for (const unsigned char byte : bytes) name += NumberText(std::uint64_t(byte), "x2");
  return name;
}

// Made when first asked for, then the same in every run.
static std::string Kept(const char* name, const std::function<std::string()>& make = RandomName) {
  return AccountSecrets().GetOrMake(AtThisLauncher(name), make);
}
std::string GuestSecret() { return Kept("guest"); }
std::string GetPackageName() { return Connector().PackageName(); }
// A launcher may name the machine. Who starts the game without it the next day, or did so before, is the same guest.
static std::string GivenName() { return ProcessCommandLine::GetCommandLineParameterValue("DEVICE_ID"); }
std::string GuestAccount() {
  // The launcher's DEVICE_ID counts only while nothing is kept yet. Once a name is stored, that
  // one is returned whatever a later launch passes.
  return Kept("device", [] { return GivenName().empty() ? RandomName() : GivenName(); });
}
std::string GetDeviceInfo() {
  // GuestAccount is asked first even when its answer goes unused, so the guest's name is made with
  // the first query. The platform's id wins, then the launcher's, then the kept one.
  const std::string kept = GuestAccount(), told = kReports.Ask<std::string>("GetDeviceId");
  if (!told.empty()) return told;
  return GivenName().empty() ? kept : GivenName();
}

// Reports the error, shows the dialog and returns false, so KeepGuest can return the call itself.
// When the button is pressed, read runs before Login, so that the new attempt no longer meets the
// condition that was just acknowledged.
static bool Refuse(
    const char* text, const char* button, const std::string& otherwise = "", std::function<void()> read = [] {}) {
  OnLoginError(text);
  ShowDialog(DialogData(
      Localise(text), Localise(button),
      [=] {
        read();
        Login();
      },
      otherwise));
  return false;
}
bool KeepGuest() {
  Secrets& secrets = AccountSecrets();
  // Both are called only for what they leave behind: they make the entries if need be, so that the
  // Save below includes them.
  GuestAccount();
  GuestSecret();
  secrets.Save();
  // The name and the secret are both needed to be the same guest again, so one without the other
  // counts as not kept.
  const bool isKept = secrets.IsKept(AtThisLauncher("guest")) && secrets.IsKept(AtThisLauncher("device"));
  if (!isKept) return Refuse("ID_NoRoomForAccount", "ID_Retry", Localise("ID_Cancel"));
  // The loss is forgotten only when the player presses the button. Until then each attempt is
  // refused with the same message.
  if (secrets.HasLost()) return Refuse("ID_AccountsDamaged", "ID_OK", "", [&] { secrets.ForgetLoss(); });
  const std::string isNew = AtThisLauncher(kNewAddress);
  // Passes when no mark is set. Otherwise the dialog removes it, so the notice is read once and
  // the next attempt goes through. The key is captured by copy because the dialog outlives this
  // call.
  return !secrets.Get(isNew) ||
         Refuse("ID_Login_NewAddress", "ID_OK", "", [&secrets, isNew] { secrets.Remove(isNew); });
}
// True on the server with id 905, whoever is logged in, or for a user whose id is found in the
// ExamineAccounts switch. Without login data the id is empty and the search is skipped, as an
// empty text would be found in any other.
bool IsExamineAccounts() {
  constexpr int kReviewServer = 905;
  const auto server = Datas<Servers>().DepotServerInfo;
  if (server && int(server->id) == kReviewServer) return true;
  const auto login = Datas<Account>().SvrListLoginData;
  const std::string user = login ? ToText(login->UserID) : "";
  return !user.empty() && gSwitches.ExamineAccounts.find(user) != std::string::npos;
}
bool IsLoginSuccess() { return bool(Datas<Account>().SvrListLoginData); }

std::string LoginDataOf(const std::string& user, const std::string& password) {
  return JsonText(nlohmann::json{{"channel", "local"}, {"username", user}, {"password", password}});
}

// The page where players get help stands in the rules; 0 hides the button everywhere.
bool HasCustomerService() {
  return gSwitches.CustomerServiceOpenFlag && GameUtil::GetStdGlobalVariablesInt(Variable::CustomerService) == 1;
}
void OpenCustomerServies() {   // the platform's own, and the page that the rules name
  // The platform is told in any case; the browser opens only if the rules name a page.
  const std::string page = GameUtil::GetStdGlobalVariablesString(Variable::CustomerService);
  TellPlatform("OpenCustomerServies");
  if (!page.empty()) OpenInBrowser(page);
}

List<CltParam> GetCltParam() {
  utsname system{};
  uname(&system);
  static constexpr NativeClass phone("com.games.Zunq.SDK.SDKInfo");
  // Only the model and the system's version bring a fallback of their own; the other facts asked
  // this way fall back to an empty text.
  const auto ask = [](const char* method, const std::string& otherwise = "") { return phone.Ask(method, otherwise); };
  const glm::ivec2 screen = ScreenPixels();
  // DeviceID and deviceUDID carry the same value. IDFA, APPUDID and IDFV are sent empty, and
  // language is the fixed word "Chinese", while packagelanguage holds the language in use. A
  // screen of 1920 by 1080 is sent as "1920*1080".
  return {{"DeviceID", GetDeviceInfo()},
          {"Phone", ask("GetDeviceModel", GetDeviceModel())},
          {"apkname", GetPackageName()},
          {"apkversion", SERVER_VERSION},
          {"systemMemorySize", ToText(view::GraphicsMemory())},
          {"deviceIMEI", ask("GetDeviceIMEI")},
          {"deviceIMSI", ask("GetDeviceIMSI")},
          {"resolution", Format("{0}*{1}", screen.x, screen.y)},
          {"deviceOS", Connector().DeviceOS()},
          {"deviceOSVersion", ask("GetDeviceOSVersion", system.release)},
          {"deviceUDID", GetDeviceInfo()},
          {"IDFA", ""},
          {"APPUDID", ""},
          {"language", "Chinese"},
          {"channelcode", Connector().GetChannelCode()},
          {"packagelanguage", GameUtil::GetCurLanguage()},
          {"IDFV", ""},
          {"systemtype", Connector().SystemType()},
          {"androidid", ask("GetAndroidID")},
          {"appchannelid", Connector().GetAppChannelID()},
          {"bdc_sdk_value", kReports.Ask<std::string>("GetBDCValue")},
          {"imgchannelid", Connector().GetImgChannelId()}};
}

}
