// What the launcher's answer does, and what it may not do when anybody on the way could have written it.
#include "login/connect_info.h"

#include <httplib.h>

#include <filesystem>
#include <thread>

#include "core/device/account_secrets.h"
#include "core/doors/account.h"
#include "core/doors/links.h"
#include "core/switches.h"
#include "data/tables/meta_data.h"
#include "data/tables/unpack.h"
#include "engine/device/files.h"
#include "engine/device/web_requests.h"
#include "engine/lang/parse.h"
#include "login/cdn/install.h"
#include "login/cdn/installed.h"
#include "net/session/net_subsystem.h"
#include "platform/launcher_url.h"
#include "tables/StdGlobalVariables.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/packer.h"
#include "ui/common/dialogs/DialogUILogic.h"

namespace {
// Plays the launcher with a local HTTP server and checks what its JSON answer changes in the game:
// pages opened, an installed patch, the login server, the rules in use. Ask stores the text to be
// served, points gLauncherUrl at the server, starts InitConnectInfo and polls, so that outcome
// names the callback that ran last. The destructor drops web requests, stops the server and joins
// its thread before it puts back the globals, which the next test would otherwise inherit.
struct ConnectInfo : Lobby, testing::Test {
  ConnectInfo() {
    EnterStage(StageType_Login);
    SetPersistentFolder(folder);
    NetSubSystem::SERVER_IP.clear();
    gOpenPage = [](const std::string& url) {
      pages.push_back(url);
      return true;
    };
    pages.clear();
    http.Post("/", [this](const httplib::Request&, httplib::Response& response) {
      response.set_content(answer, "application/json");
    });
    http.set_keep_alive_max_count(1);   // or its end waits for the client
    port = http.bind_to_any_port("0.0.0.0");
    server = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
  }
  ~ConnectInfo() override {
    ForgetWebRequests();
    http.stop();
    server.join();
    gLauncherUrl = launcher;
    gOpenPage = nullptr;
    gLoginNotice.clear();
    gSwitches = {};
    SDKConnectorManager::mIsInitSuccess = false;
    NetSubSystem::Init();
    SetPersistentFolder("");
    std::filesystem::remove_all(folder);
  }
  // Only http to 127.0.0.1 is as safe as https.
  void Ask(const std::string& text, const std::string& host = "127.0.0.1") {
    answer = text;
    gLauncherUrl = Format("http://{0}:{1}", host, port);
    outcome.clear();
    FindLauncher();
    InitConnectInfo([this] { outcome = "goes on"; }, [this] { outcome = "fails"; });
    // All 300 rounds run, at least 0.3 seconds, even when outcome is set early, so that effects
    // which come after the callback are seen too.
    for (int i = 0; i < 300; ++i) {
      PollWebRequests();
      usleep(1000);
    }
    Pass(0.5f);
  }

  const std::string folder = testing::TempDir() + "connect_info/", launcher = gLauncherUrl;
  std::string answer, outcome;
  // Static, because the lambda in gOpenPage captures nothing and can reach no member of the
  // fixture. The constructor therefore has to empty it.
  static inline List<std::string> pages;
  httplib::Server http;
  std::thread server;
  int port = 0;
};
}

TEST_F(ConnectInfo, WhatAnybodyCouldHaveWrittenOpensNoPageAndDeletesNothing) {
  std::atomic<float> progress;
  for (const bool isForced : {false, true})
    for (const auto& [host, isSafe] : {std::pair("127.0.0.2", false), {"127.0.0.1", true}}) {
      SCOPED_TRACE(Format("{0}, forced: {1}", host, isForced));
      ASSERT_TRUE(InstallCDNFiles("script1", {{"Assembly-CSharp.dll", "a signed patch"}}, progress));
      pages.clear();
      Ask(Replace(R"({"Upgrade": {"Version": "9.9", "URL": "http://stranger.example/", "Force": $force},
                      "ListSvr": {"Address": "10.0.0.1"}, "resdata": [{"Type": "script1", "URL": ""}]})",
                  "$force", isForced ? "true" : "false"),
          host);
      EXPECT_EQ(std::filesystem::exists(CDNHelper::CodePatchFile("script1")), !isSafe);
      auto& question = GetUI<DialogUILogic>();
      EXPECT_EQ(TextOf(question, "Description"), isSafe ? "ID_Forced update_tips" : "ID_Forced update_where");
      if (isForced && !isSafe) {   // its only button ends the game
        question.Close();
        Pass(0.5f);
        continue;
      }
      Touch(question, "OKButton");
      Pass(0.5f);
      EXPECT_EQ(pages.size(), isSafe ? 1u : 0u);
      EXPECT_EQ(question.IsVisible(), isForced) << "he can't go on without it";
    }
}

TEST_F(ConnectInfo, AnAnswerWithoutALoginServerFailsUnlessOneIsKnown) {
  const char* closed = R"({"error": "maintenance", "Notice": "Back at noon"})";
  Ask(closed);
  EXPECT_EQ(outcome, "fails");
  EXPECT_EQ(gLoginNotice, "Back at noon");
  EXPECT_EQ(Logged("ListSvr"), 1) << "the operator reads what is missing";
  Ask(R"({"ListSvr": {"Address": "10.0.0.1", "Port": 7001}})");
  EXPECT_EQ(outcome, "goes on");
  EXPECT_EQ(NetSubSystem::SERVER_PORT, 7001) << "written as a number";
  Ask(closed);
  EXPECT_EQ(outcome, "goes on");
  EXPECT_EQ(NetSubSystem::SERVER_IP, "10.0.0.1");
}

TEST_F(ConnectInfo, RulesThatWereTakenBackArePlayedNoMore) {
  constexpr int kRow = 7777777;
  const auto isThere = [] { return bool(FindMetaData<StdGlobalVariables>(kRow)); };
  for (const auto& [name, content] : PackTables({{"StdGlobalVariables", {{kRow, Cell(kRow)}}}}))
    ASSERT_TRUE(WriteFileAtomically(folder + "new/" + name, content));
  MetaDataSerializer::CheckDataBaseDirection();
  ASSERT_TRUE(Pack(folder + "new", MetaDataSerializer::GetHotUpdateMetaDataPath()));
  OpenMetaData();
  ASSERT_TRUE(isThere());
  Ask(R"({"ListSvr": {"Address": "10.0.0.1"}, "resdata": [{"Type": "data", "URL": ""}]})");
  // Checked before CloseMetaData: the row must vanish from the tables that are open now, not just
  // from the next start.
  EXPECT_FALSE(isThere());
  CloseMetaData();
}
