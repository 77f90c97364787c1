// Assets are downloaded whole and unchanged, or not at all.
#include "core/assets/pak_asset_loader.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <filesystem>
#include <thread>

#include "core/assets/bundle_update.h"
#include "core/assets/resources.h"
#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "engine/assets/templates.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"

namespace {
constexpr const char* kHello = "2cf24dba5fb0a30e26e83b2ac5b9e29e1b161e5c1fa7425e73043362938b9824";   // of "hello"
constexpr const char* kWorld = "486ea46224d1bb4fb680f34f7c9ad96a8f24ec88be73ea8e5a6c65260e9cb8a7";   // of "world"

struct Server {
  Server() {
    http.Get("/(.*)", [this](const httplib::Request& request, httplib::Response& response) {
      const auto file = files.find(request.matches[1]);
      if (file == files.end())
        response.status = 404;
      else
        response.set_content(file->second, "application/octet-stream");
    });
    http.set_keep_alive_max_count(1);   // else it waits for the client at its end
    port = http.bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
  }
  ~Server() {
    http.stop();
    thread.join();
  }
  std::map<std::string, std::string> files;
  httplib::Server http;
  int port = 0;
  std::thread thread;
};

struct PackageTest : testing::Test {
  PackageTest() : mBefore(PersistentFolder()) { SetPersistentFolder(mFolder); }
  ~PackageTest() override {
    ForgetWebRequests();
    SetPersistentFolder(mBefore);
    std::filesystem::remove_all(mFolder);
  }
  template <class Start>
  int Wait(Start start) {   // what the answer says
    int answer = -1;
    start([&](auto result) { answer = int(result); });
    for (int i = 0; i < 2000 && answer < 0; ++i) {
      PollWebRequests();
      std::this_thread::yield();
      usleep(1000);
    }
    return answer;
  }
  int Version() {
    return Wait([&](auto done) { package.UpdateVersionAsync(done); });
  }
  int Manifest() {
    return Wait([&](auto done) { package.UpdateManifestAsync(done); });
  }
  int Download() {
    const auto download = package.DownloadRemoteWithTag();
    return Wait([&](auto done) { download->Start([&](const DownloadProgress& at) { progress = at; }, done); });
  }
  const std::string mFolder = testing::TempDir() + "brackmoor_package_" + std::to_string(getpid()) + "/", mBefore;
  DownloadProgress progress;
  PakAssetLoader package;
  Server server;
};
}

TEST_F(PackageTest, OnlyWhatHasItsDigestIsTaken) {
  const std::string url = Format("http://127.0.0.1:{0}/pak", server.port);
  server.files["pak/Default.version"] = "7\n";
  const std::string manifest = R"({"files": {
    "Datas/Hello.txt": {"sha256": "HELLO", "size": 5, "tags": ["buildin"]},
    "Datas/World.txt": {"sha256": "WORLD", "size": 5, "tags": ["firstdown"]},
    "Datas/Later.txt": {"sha256": "WORLD", "size": 5}}})";
  server.files["pak/Default_7.json"] = Replace(Replace(manifest, "HELLO", kHello), "WORLD", kWorld);
  server.files[std::string("pak/files/") + kHello] = "hello";
  server.files[std::string("pak/files/") + kWorld] = "w0rld";

  package.Init(url);
  EXPECT_EQ(Version(), 0);
  EXPECT_EQ(Manifest(), 0);
  EXPECT_TRUE(package.DownloadRemoteWithTag()->IsNeeded());
  EXPECT_EQ(Download(), false) << "one file was changed on its way";
  EXPECT_EQ(package.LoadAsset("Datas/Hello.txt"), "hello");
  EXPECT_FALSE(package.LoadAsset("Datas/World.txt"));
  EXPECT_TRUE(package.IsNeedDownloadFromRemote("Datas/World.txt"));

  server.files[std::string("pak/files/") + kWorld] = "world";
  EXPECT_TRUE(package.DownloadRemoteWithTag()->IsNeeded());
  EXPECT_EQ(Download(), true);
  EXPECT_EQ(progress.files, 1);
  EXPECT_EQ(progress.bytesDone, 5);
  EXPECT_FALSE(package.DownloadRemoteWithTag()->IsNeeded());

  PakAssetLoader nextRun;
  nextRun.Init("");
  EXPECT_EQ(nextRun.LoadAsset("Datas/World.txt"), "world");
}

TEST_F(PackageTest, ManifestsFromAnywhereElseAreRefused) {
  server.files["Default.version"] = "7";
  server.files["Default_7.json"] = R"({"files": {"a": {"sha256": "../../../x", "size": 1, "tags": ["buildin"]}}})";
  package.Init(Format("http://127.0.0.1:{0}", server.port));
  EXPECT_EQ(Version(), 0);
  EXPECT_EQ(Manifest(), int(EPakUpdateRes::ERR_ResourceUpdateManifestError)) << "a digest that is a path";
  for (const char* url : {"http://assets.example/", "http://127.0.0.1:80@assets.example/"}) {
    package.Init(url);
    EXPECT_EQ(Manifest(), int(EPakUpdateRes::ERR_ResourceUpdateManifestError)) << url;
  }
  server.files["Default.version"] = "../7";
  package.Init(Format("http://127.0.0.1:{0}", server.port));
  EXPECT_EQ(Version(), int(EPakUpdateRes::ERR_ResourceUpdateVersionError));
}

TEST_F(PackageTest, SingleFilesReplaceShippedOnes) {
  const std::string url = Format("http://127.0.0.1:{0}/files", server.port), packed = GameUtil::GZipMemory("new words");
  const auto line = [](const std::string& name, const std::string& bytes) {
    return name + " " + GameUtil::GetMd5Hash(bytes);
  };
  server.files["files/Datas/A.asset"] = packed;
  server.files["files/Datas/B.asset"] = "changed on the way";
  server.files["files/Version.txt"] = line("Datas/A.asset", packed) + "\r\n\n" + line("Datas/B.asset", "b") + "\n" +
                                      line("../C.asset", "c") + "\nnodigest\n";
  BundleUpdate update;
  std::string progress;
  const auto run = [&] {
    return Wait(
        [&](auto done) { update.StartDownload(url, [&](float part) { progress += Format("{0} ", part); }, done); });
  };
  EXPECT_EQ(run(), false);
  EXPECT_EQ(std::exchange(progress, ""), "0.5 1 ");
  EXPECT_EQ(ResourceManagerSubsystem::LoadText("Datas/A"), "new words");
  EXPECT_FALSE(GameUtil::FileExsit(GetAssetBundlePath("Datas/B.asset")));
  server.files["files/Datas/B.asset"] = "b";
  EXPECT_EQ(run(), true);
  EXPECT_EQ(std::exchange(progress, ""), "1 ") << "only what was missing";
  EXPECT_EQ(run(), true);
  EXPECT_EQ(progress, "");
  EXPECT_EQ(Wait([&](auto done) { update.StartDownload("http://example.org/", {}, done); }), false);
}

TEST_F(PackageTest, DownloadedScreensAndPicturesAreUsed) {
  const view::Image dot{.size = {1, 1}, .pixels = {0xff0000ff}};
  GameUtil::SaveByteToFile(GetAssetBundlePath("Gui/Textures/Event"), view::EncodePng(dot));
  GameUtil::SaveByteToFile(GetAssetBundlePath("Gui/DepotPrefab/EventUI"), "@ EventUI\n  Prize label\n");
  ResourceManagerSubsystem::UseDownloads();
  const auto screen = ResourceManagerSubsystem::LoadResourceInstance("EventUI");
  ASSERT_TRUE(screen);
  EXPECT_EQ(screen->Child(0)->name, "Prize");
  EXPECT_EQ(ResourceManagerSubsystem::LoadPicture("Gui/Textures/Event").pixels, dot.pixels);
  EXPECT_FALSE(ResourceManagerSubsystem::LoadPicture("Gui/Textures/Other"));
  ResetTemplates();
}
