// Accounts on this device: what each launcher's servers learn, and what outlasts an update.
#include "core/device/account_secrets.h"
#include "core/doors/account.h"
#include "data/global/player/login_account.h"
#include "platform/device_account.h"
#include "tests/fixtures/full_disk.h"
#include "tests/fixtures/state.h"
#include "ui/common/dialogs/DialogUILogic.h"
using SDKConnectorManager::GuestSecret;

namespace {
// Each test starts with an empty launcher address, since mLauncher takes the old one away as it is
// initialised, and the destructor gives it back. Tests move between launchers by setting
// gLauncherUrl and compare Guest(), which joins the device's text with the guest's secret. Saving
// and loading the preferences stands for a restart.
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
  GamePrefs::SaveGamePrefs();
  GamePrefs::LoadGamePrefs();
  EXPECT_EQ(Guest(), guest);
}

TEST_F(Accounts, EachLauncherHasItsOwn) {
  // Read while no launcher is set; the first launcher in the list takes this guest over.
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
    // The first 32 characters of earlier are the device's part; the secret follows them.
    EXPECT_EQ(GuestSecret() == earlier.substr(32), isFirst) << launcher;
    EXPECT_EQ(Datas<LoginAccount>().UserId(), isFirst ? "captain" : "") << launcher;
    EXPECT_EQ(Datas<LoginAccount>().Password(), isFirst ? "open sesame" : "") << launcher;
  }
  gLauncherUrl = "https://evil.example";
  const std::string there = Guest();
  GamePrefs::SaveGamePrefs();
  GamePrefs::LoadGamePrefs();
  EXPECT_EQ(Guest(), there) << "the same at the next visit";
}

TEST_F(Accounts, AnOperatorWhoMovesToHttpsKeepsHisPlayers) {
  // Joins the guest with what AtThisLauncher makes of a key, so that one comparison covers both.
  const auto at = [](const char* launcher) {
    gLauncherUrl = launcher;
    return Guest() + AtThisLauncher("ServerList");
  };
  // Another launcher goes first, so that play.example doesn't simply inherit the guest from before
  // there were launchers.
  at("https://first.example");
  const std::string before = at("http://play.example:8000");
  Datas<LoginAccount>().Remember("captain", "open sesame");
  EXPECT_EQ(at("https://play.example"), before);
  EXPECT_EQ(Datas<LoginAccount>().UserId() + Datas<LoginAccount>().Password(), "captainopen sesame");
  const std::string later = at("http://play.example:8000");
  EXPECT_NE(later, before) << "anybody may answer there now";
  EXPECT_EQ(Datas<LoginAccount>().Password(), "");
  GamePrefs::SaveGamePrefs();
  GamePrefs::LoadGamePrefs();
  // A capital in the host, the default port 443 and a closing slash still name the same address.
  EXPECT_EQ(at("https://Play.example:443/"), before);
  EXPECT_EQ(at("http://play.example:8000"), later);

  // Two plain ports of one host each have a guest, so https can't tell whose to take over and
  // begins with a new one.
  const std::string one = at("http://two.example:1"), two = at("http://two.example:2"),
                    safe = at("https://two.example");
  EXPECT_TRUE(one != two && safe != one && safe != two) << "whose would it be?";
}

TEST_F(Accounts, WhoComesToANewAddressReadsThatHeIsNewThere) {
  const std::pair<const char*, bool> launchers[] = {
      {"http://127.0.0.1:4000", false},     {"http://friend.example:8000", false}, {"https://friend.example", false},
      {"http://friend.example:9000", true}, {"http://friend.example:9000", true},  {"http://127.0.0.1:5000", false}};
  for (const auto& [launcher, isTold] : launchers) {
    // This drops what wasn't saved, so the second visit to port 9000 has to tell him again.
    GamePrefs::LoadGamePrefs();   // the client has ended before he had read it
    gLauncherUrl = launcher;
    EXPECT_EQ(SDKConnectorManager::KeepGuest(), !isTold) << launcher;
    Frame();
    Frame();
    if (isTold) EXPECT_EQ(TextOf(GetUI<DialogUILogic>(), "Description"), Localise("ID_Login_NewAddress"));
  }
  gLauncherUrl = "http://friend.example:9000";
  Touch(GetUI<DialogUILogic>(), "OKButton");
  Pass(0.5f);
  EXPECT_TRUE(SDKConnectorManager::KeepGuest());
}

TEST_F(Accounts, AGuestWhoCantBeKeptDoesntLogIn) {
  {
    // The disk is full only until this block ends; KeepGuest has to succeed after it.
    const FullDisk full;
    SDKConnectorManager::KeepGuest();
    Frame();
    Frame();
    EXPECT_EQ(TextOf(GetUI<DialogUILogic>(), "Description"), Localise("ID_NoRoomForAccount"));
    EXPECT_FALSE(SDKConnectorManager::KeepGuest());
  }
  EXPECT_TRUE(SDKConnectorManager::KeepGuest());
  const std::string guest = Guest();
  // The test itself saves nothing here, so the guest is found again only if KeepGuest has written
  // him.
  GamePrefs::LoadGamePrefs();
  EXPECT_EQ(Guest(), guest);
}
