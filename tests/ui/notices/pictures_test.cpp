// Pictures from the web: fetched once, and again when the file is damaged.
#include <gtest/gtest.h>
#include <httplib.h>

#include <filesystem>
#include <thread>

#include "core/main_thread.h"
#include "engine/device/files.h"
#include "engine/device/web_requests.h"
#include "engine/lang/parse.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/image.h"
#include "engine/widgets/picture.h"
#include "ui/notices/AsyncImageDownload.h"

namespace {
struct RemotePictures : testing::Test {
  RemotePictures() {
    SetPersistentFolder(folder);
    http.Get("/(slow|sale).png", [this](const httplib::Request& ask, httplib::Response& response) {
      if (ask.path == "/slow.png") usleep(200'000);
      ++served;
      response.set_content(view::EncodePng({{2000, 10}, std::vector<std::uint32_t>(20000, 0xff00ff00u)}), "image/png");
    });
    http.set_keep_alive_max_count(1);
    url = Format("http://127.0.0.1:{0}/sale.png", http.bind_to_any_port("127.0.0.1"));
    server = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
  }
  ~RemotePictures() override {
    http.stop();
    server.join();
    ForgetWebRequests();
    ResetScene();
    std::filesystem::remove_all(folder);
  }
  std::string Show(bool needZip = false) {
    Texture& texture = Scene().NewObject("Picture").Add<Texture>();
    bool shown = false;
    AsyncImageDownload::SetAsyncImage(url, &texture, [&] { shown = true; }, needZip);
    for (int i = 0; i < 5000 && !shown; ++i) {
      PollWebRequests();
      UIRunTaskManager::Run();
      usleep(1000);
    }
    return texture.path;
  }
  const std::string folder = "/tmp/brackmoor_pictures_" + std::to_string(getpid()) + "/";
  httplib::Server http;
  std::string url;
  std::thread server;
  int served = 0;
};
}

TEST_F(RemotePictures, TheLastOneAskedForStays) {
  Texture& texture = Scene().NewObject("Picture").Add<Texture>();
  int shown = 0;
  for (const std::string& address : {Replace(url, "sale", "slow"), url})
    AsyncImageDownload::SetAsyncImage(address, &texture, [&] { ++shown; });
  for (int i = 0; i < 5000 && shown < 2; ++i) {
    PollWebRequests();
    UIRunTaskManager::Run();
    usleep(1000);
  }
  EXPECT_EQ(shown, 2);
  EXPECT_EQ(texture.path, "image/" + url);
}

TEST_F(RemotePictures, ComeFromTheDeviceTheSecondTime) {
  EXPECT_EQ(AsyncImageDownload::CacheFile("abc"), folder + "ImageCache/1099313834");
  const std::string path = Show(true);
  EXPECT_NE(path, "");
  const std::string file = AsyncImageDownload::CacheFile(url);
  EXPECT_EQ(view::DecodeImage(*ReadFile(file)).size, glm::ivec2(1280, 6));
  EXPECT_EQ(Show(), path);
  EXPECT_EQ(served, 1);
  WriteFileAtomically(file, "half a pic");
  EXPECT_EQ(Show(), path);
  EXPECT_EQ(served, 2);
  AsyncImageDownload::PreDownLoadImage({{{"name", "no address"}}, {{"fullPath", url}}});
  AsyncImageDownload::CleanFiles();
  EXPECT_FALSE(std::filesystem::exists(file));
}
