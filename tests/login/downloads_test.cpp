// Maps on demand, and what a launcher's server has that is newer.
#include <httplib.h>

#include <filesystem>
#include <thread>

#include "core/assets/resources.h"
#include "core/device/files.h"
#include "core/doors/login.h"
#include "core/main_thread.h"
#include "core/switches.h"
#include "engine/device/files.h"
#include "engine/device/web_requests.h"
#include "login/DownloadResUILogic.h"
#include "login/UpdateDialogLogic.h"
#include "login/cdn/update.h"
#include "login/cdn/update_check.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/reef_elsewhere.h"
#include "ui/common/dialogs/DialogUILogic.h"

namespace {
// Checks how maps and updates are fetched, mostly against small local HTTP servers, and what the
// player is shown meanwhile. The tests drive the work themselves: PollWebRequests takes in what
// has arrived, and Frame or UIRunTaskManager::Run carries it on. They loop until a dialog or an
// end reason appears, with a limit on the rounds, so a download that hangs fails the test instead
// of blocking it. Servers are stopped and their threads joined before the locals they use go away,
// and the destructor drops the web requests left over.
struct Maps : Lobby, ReefElsewhere, testing::Test {
  ~Maps() override { ForgetWebRequests(); }
};
}

TEST_F(Maps, AreFetchedWhenThePlayerWants) {
  ASSERT_TRUE(ResourceManagerSubsystem::NeedDownloadSceneFromRemote("Reef"));
  OfferSceneDownload("Reef");
  const auto& screen = GetUI<DownloadResUILogic>();
  // Both sizes are 2MB, as Reef is all there is to fetch here.
  EXPECT_EQ(TextsOf(screen, "lblOneRes"), "ID_DownloadRes_OneRes 2MB, ID_DownloadRes_AllRes 2MB");
  Touch(screen, "btnSure");
  EXPECT_TRUE(IsShown(screen, "goDownloading"));
  Pass(0.6f);
  Touch(screen, "btnClose");
  EXPECT_TRUE(IsShown(screen, "goPreview")) << "it goes on in the corner";
  Touch(screen, "goPreview");
  Pass(0.6f);
  // A second offer during the download leads back to its progress and doesn't ask again.
  OfferSceneDownload("Reef");
  EXPECT_TRUE(IsShown(screen, "goDownloading")) << "it comes already";
  // Cancelling the one download in the list leaves nothing to show, so the screen closes too.
  Touch(GetUIGameObject(CellOf(screen, "listGrdDownloading", 0), "btnCancel"));
  EXPECT_FALSE(screen.IsVisible());
}

// For those who pay for each byte.
TEST_F(Maps, AnUpdateTellsItsSizeFirstWhereThePlayerMayRefuse) {
  httplib::Server http;
  // The lambda is mutable because it counts its own calls: the first gets a 503, later ones the
  // list. The dialog can appear only if the client asks a second time.
  http.Get("/check.txt", [asked = 0](const httplib::Request&, httplib::Response& response) mutable {
    if (asked++ == 0) return void(response.status = 503);   // asked again before anything is fetched
    // 2097152 is 2 x 1024 x 1024 bytes, so the dialog says 2MB, without the space that dataSize
    // has.
    response.set_content("md5Hash=AB\ndataFileName=1.bin\ndataSize=2 MB\ndataSizeByte=2097152\n", "text/plain");
  });
  const int port = http.bind_to_any_port("127.0.0.1");
  std::thread server([&] { http.listen_after_bind(); });
  // A text of nothing but the placeholder and a question mark, so the check below sees just the
  // size.
  SetLocalText("CDN_ConfirmTips1", "{0}?");
  gSwitches.CDNConfirm = true;
  CDNHelper::InitCDNProvider();
  CDNHelper::AddCDNProvider({"data", Format("http://127.0.0.1:{0}/check.txt", port), ""});
  CDNHelper::StartDownloadCDNData([] {});
  const auto& question = GetUI<UpdateDownloadDialogUILogic>();
  // Waits at least five seconds before it gives up, which leaves time for the refused request and
  // the one after it.
  for (int i = 0; i < 5000 && !question.IsVisible(); ++i) {
    PollWebRequests();
    Frame();
    usleep(1000);
  }
  EXPECT_EQ(TextOf(question, "Description"), "2MB?");
  // The switch and the list of providers are global, so both are reset before the next test.
  gSwitches.CDNConfirm = false;
  CDNHelper::InitCDNProvider();
  http.stop();
  server.join();
}

TEST_F(Maps, ADownloadEndsWhenMoreComesThanWasPromised) {
  // Each answer brings 300 bytes. With 206 they continue the file: 300, 600, 900, then 1200, which
  // is more than the 1000 promised. With 200 each answer is the file from its beginning, so the
  // size kept may never pass 1000 though the traffic does. The last case promises 1 TiB, 1 shifted
  // left by 40.
  const struct {
    const char* why;
    int status;
    std::int64_t promised;
  } servers[] = {{"it never ends", 206, 1000}, {"it always begins anew", 200, 1000}, {"a whole disk", 200, 1ll << 40}};
  for (const auto& [why, status, promised] : servers) {
    httplib::Server http;
    http.set_keep_alive_max_count(1);
    http.Get("/1.bin", [status = status](const httplib::Request&, httplib::Response& response) {
      response.status = status;
      // Announces 1 MiB, sends 300 bytes and returns false, which cuts the connection. The client
      // sees an unfinished answer each time and has a reason to ask again.
      response.set_content_provider(1 << 20, "text/plain", [](std::size_t, std::size_t, httplib::DataSink& sink) {
        sink.write(std::string(300, 'x').data(), 300);
        return false;   // breaks off
      });
    });
    const int port = http.bind_to_any_port("127.0.0.1");
    std::thread server([&] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
    std::optional<E_CDNUpdateFailedReason> reason;
    Download download(
        {.md5Hash = "AB", .dataSizeByte = promised}, Format("http://127.0.0.1:{0}/1.bin", port), [](std::int64_t) {},
        [&](E_CDNUpdateFailedReason over) { reason = over; });
    download.Start();
    for (int i = 0; i < 2000 && !reason; ++i) {
      PollWebRequests();
      UIRunTaskManager::Run();
      // Lets up to 400 seconds of game time pass over the 2000 rounds, so pauses counted in game
      // time run out quickly.
      Pass(0.2f);
      usleep(500);
    }
    // Two things are needed: the download must end at all, and not as Complete.
    EXPECT_TRUE(reason && *reason != E_CDNUpdateFailedReason::Complete) << why;
    http.stop();
    server.join();
  }
}

TEST_F(Maps, AnEmptyListIsAFailureThatCanBeTriedAgain) {
  httplib::Server http;
  int asked = 0;
  // The handler sets no content, so the client gets a successful answer with an empty body. That
  // must be told as an invalid file, not taken for a list without updates.
  http.Get("/check.txt", [&](const httplib::Request&, httplib::Response&) { ++asked; });
  const int port = http.bind_to_any_port("127.0.0.1");
  std::thread server([&] { http.listen_after_bind(); });
  CDNHelper::InitCDNProvider();
  CDNHelper::AddCDNProvider({"data", Format("http://127.0.0.1:{0}/check.txt", port), ""});
  CDNHelper::StartDownloadCDNData([] {});
  const auto& question = GetUI<UpdateTipUILogic>();
  const auto isTold = [&] {
    for (int i = 0; i < 5000 && !question.IsVisible(); ++i) {
      PollWebRequests();
      Frame();
      usleep(500);
    }
    return question.IsVisible() && TextOf(question, "Description").starts_with("ID_CDN_FileInvalid");
  };
  EXPECT_TRUE(isTold());
  http.stop();
  server.join();
  CDNHelper::InitCDNProvider();
}

TEST_F(Maps, AFileWithoutASizeIsTakenByItsDigest) {
  httplib::Server http;
  http.Get("/1.bin", [](const httplib::Request&, httplib::Response& response) {
    response.set_content("a whole pack", "text/plain");
  });
  const int port = http.bind_to_any_port("127.0.0.1");
  std::thread server([&] { http.listen_after_bind(); });
  std::optional<E_CDNUpdateFailedReason> reason;
  // dataSizeByte is left out, so no size is promised that the 12 bytes could be measured against.
  // The MD5 digest alone tells that the file is whole.
  Download download(
      {.md5Hash = GameUtil::GetMd5Hash("a whole pack")}, Format("http://127.0.0.1:{0}/1.bin", port),
      [](std::int64_t) {}, [&](E_CDNUpdateFailedReason over) { reason = over; });
  download.Start();
  for (int i = 0; i < 2000 && !reason; ++i) {
    PollWebRequests();
    UIRunTaskManager::Run();
    usleep(500);
  }
  EXPECT_EQ(reason, E_CDNUpdateFailedReason::Complete);
  http.stop();
  server.join();
}

TEST(UpdateCheck, ComparesTheFirstPackageWithWhatIsInstalled) {
  using enum CDNUpdateCheckerResult;
  // An array instead of an object can't be read, and an object without resdata has no
  // configuration. Entries of another type, such as data, are skipped. In the last case the first
  // pkg entry decides: it has no version, so the second one's b is not compared with a.
  const std::tuple<const char*, const char*, CDNUpdateCheckerResult> cases[] = {
      {"[]", "a", SerializeError},
      {"{}", "a", NotFoundConfig},
      {R"({"resdata": [{"Type": "data"}, {"Type": "pkg1", "Version": "b"}]})", "a", NeedUpdate},
      {R"({"resdata": [{"Type": "pkg1", "Version": "b"}]})", "b", None},
      {R"({"resdata": [{"Type": "pkg"}, {"Type": "pkg", "Version": "b"}]})", "a", None}};
  for (const auto& [answer, installed, expected] : cases)
    EXPECT_EQ(CDNUpdateChecker::Compare(answer, installed), expected) << answer;
}
