// Accounts on this device: what each launcher's servers learn, and what outlasts an update.
#include "core/device/account_secrets.h"
#include "core/doors/account.h"
#include "data/global/player/login_account.h"
#include "platform/device_account.h"
#include "tests/fixtures/state.h"
using SDKConnectorManager::GuestSecret;

namespace {
struct Accounts : State {
  ~Accounts() override { gLauncherUrl = mLauncher; }
  static std::string Guest() { return SDKConnectorManager::GetDeviceInfo() + GuestSecret(); }
  const std::string mLauncher = std::exchange(gLauncherUrl, "");
};
}

TEST_F(Accounts, AGuestWhoLogsInOtherwiseFindsHisAccountAgain) {
  const std::string guest = Guest();
  Datas<LoginAccount>().Remember("captain", "open sesame");
  Datas<LoginAccount>().Remember("", "");
  GamePrefs::SaveGamePrefs(), GamePrefs::LoadGamePrefs();
  EXPECT_EQ(Guest(), guest);
}

TEST_F(Accounts, EachLauncherHasItsOwn) {
  const std::string earlier = Guest();   // before there were others
  Datas<LoginAccount>().Remember("captain", "open sesame");
  const std::pair<const char*, bool> launchers[] = {{"http://127.0.0.1:4000", true},
                                                    {"http://127.0.0.1:5000/", true},
                                                    {"http://127.0.0.1:80@evil.example", false},
                                                    {"https://evil.example", false},
                                                    {"http://127.0.0.1:4000", true}};
  for (const auto& [launcher, isFirst] : launchers) {
    gLauncherUrl = launcher;
    EXPECT_EQ(SDKConnectorManager::GetDeviceInfo() + GuestSecret() == earlier, isFirst) << launcher;
    EXPECT_EQ(GuestSecret() == earlier.substr(32), isFirst) << launcher;
    EXPECT_EQ(Datas<LoginAccount>().UserId(), isFirst ? "captain" : "") << launcher;
    EXPECT_EQ(Datas<LoginAccount>().Password(), isFirst ? "open sesame" : "") << launcher;
  }
  const std::string there = (gLauncherUrl = "https://evil.example", Guest());
  GamePrefs::SaveGamePrefs(), GamePrefs::LoadGamePrefs();
  EXPECT_EQ(Guest(), there) << "the same at the next visit";
}
