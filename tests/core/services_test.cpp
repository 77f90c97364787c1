// What the client keeps and asks outside of itself: a role's file, the browser, pictures, web services.
#include <gtest/gtest.h>

#include <filesystem>

#include "core/device/capture.h"
#include "core/device/command_line.h"
#include "core/device/files.h"
#include "core/device/http.h"
#include "core/doors/links.h"
#include "core/doors/toasts.h"
#include "core/scenes/scene_objects.h"
#include "core/text/dates.h"
#include "data/global/matches/server_log.h"
#include "data/global/player/player.h"
#include "data/global/player/player_setting.h"
#include "data/global/player/whole_datas.h"
#include "engine/device/files.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "handlers/player/guide_progress.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SETTING.h"
#include "tables/StdGuid.h"
#include "tests/fixtures/lobby.h"
#include "ui/lists/TableUI.h"
using namespace PROTO_SETTING;

namespace {
// Checks what the client leaves on disk and passes outside: a role's settings, captures, logs and
// links, along with launcher words and the objects that effects and tables are built of. Services
// points the persistent folder to one of its own and, at the end, restores the old one and clears
// the hooks for browser and screen. BeRole switches the role and loads its file, and Saved reads
// back the latest setting that was sent.
std::string gOpened;

struct Services : Lobby, testing::Test {
  Services() : mBefore(PersistentFolder()) { SetPersistentFolder(mFolder); }
  ~Services() override {
    SetPersistentFolder(mBefore);
    std::filesystem::remove_all(mFolder);
    gOpenPage = nullptr;
    gTakeScreen = nullptr;
  }
  void BeRole(const std::string& id) {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = id};
    LocalDeviceDataManager::LoadPlayerSetting();
  }
  std::string Saved() const {   // the latest setting: "3=12"
    const auto settings = Sent(CM_SETTING2_SAVE).Settings;
    // The number and the text are printed without a gap, so 3=012 is id 3, number 0 and text 12,
    // and 2=05,7 is id 2, number 0 and text 5,7.
    return settings.empty() ? "" : Format("{0}={1}{2}", settings[0]->Id, settings[0]->nValue, settings[0]->sValue);
  }
  const std::string mFolder = testing::TempDir() + "brackmoor_services/", mBefore;
};
}

TEST_F(Services, EachRoleHasItsOwnTutorial) {
  using namespace LocalDeviceDataManager;
  BeRole("a1");
  StartGuideProcess(12);
  EXPECT_EQ(Saved(), "1=12");
  CompletedGuideProcess(12);
  EXPECT_EQ(Saved(), "3=012");
  CompletedGuideID({5, 7, 5});
  EXPECT_EQ(Saved(), "2=05,7");
  // An id that reads like a path still gets its file inside PlayerSetting, as the loop below
  // shows. This role starts without a1's tutorial, and cancelling here must not reach a1.
  BeRole("../b");
  EXPECT_TRUE(Datas<PlayerSetting>().CompletedGuideID.empty());
  CancleGuide();
  BeRole("a1");
  EXPECT_EQ(Datas<PlayerSetting>().CompletedGuideID, (List<int>{5, 7}));
  EXPECT_EQ(Datas<PlayerSetting>().CompletedGuideProcess, List<int>{12});
  EXPECT_FALSE(Datas<PlayerSetting>().CancleGuide);
  for (const auto& file : std::filesystem::recursive_directory_iterator(testing::TempDir() + "brackmoor_services"))
    EXPECT_TRUE(file.path().string().starts_with(mFolder + "PlayerSetting")) << file.path();
  // The file isn't complete JSON and holds a word for a number, so loading falls back to 0 instead
  // of failing.
  ASSERT_TRUE(WriteFileAtomically(mFolder + "PlayerSetting/a1.json", R"({"CurrentGuideProcess": "x")"));
  BeRole("a1");
  EXPECT_EQ(Datas<PlayerSetting>().CurrentGuideProcess, 0);
}

TEST_F(Services, AGuideSettingTellsWhatIsOver) {
  SetMetaData(StdGuid{.id = 990105, .server_hit_end_id = 0});
  SetMetaData(StdGuid{.id = 990106, .server_hit_end_id = 1});
  // Entries are parted by | and counted from 0. One that starts with 2 is over for the guide whose
  // server_hit_end_id is 0, at index 1, but not for the one with 1, at index 2. One that starts
  // with 5 is over even with x for an id, and index 5 lies behind the last entry.
  const Ref<TCltSetting> setting = TCltSetting{.sValue = "1,|2,990105|2,990106|4,990106|5,x"};
  const bool over[] = {false, true, false, false, true, false};
  for (int index = 0; index < 6; ++index)
    EXPECT_EQ(WholeDatas::GetGuideStatusByIndex(index, setting), over[index]) << index;
  EXPECT_FALSE(WholeDatas::GetGuideStatusByIndex(1, {}));
  auto& datas = Datas<WholeDatas>();
  datas.AddSkillPosByName("SkillFire7Node", {1, 2, 3});
  EXPECT_EQ(datas.GetSkillPosByName("SkillFire6Node"), glm::vec3(1, 2, 3));
}

TEST_F(Services, OnlyPagesReachTheBrowser) {
  gOpenPage = [](const std::string& url) {
    gOpened = url;
    return true;
  };
  const std::pair<const char*, const char*> links[] = {{"HTTPS://example.org/a?b", "HTTPS://example.org/a?b"},
                                                       {"http://x", "http://x"},
                                                       {"file:///etc/http://", ""},
                                                       {"-http", ""}};
  for (auto [link, opened] : links) {
    gOpened.clear();
    FollowLink(link);
    EXPECT_EQ(gOpened, opened) << link;
  }
}

TEST_F(Services, ErrorsInThePlayersWords) {
  SetLocalTexts({{"ID_eError_LevelLack", "Your level is too low"}, {"empty", ""}});
  ShowErrorMsg(1);
  ShowMessageError(1, "Ann");
  ShowErrorMsg(99999999);
  ShowMessageError("empty");
  EXPECT_EQ(Toasts(), (List<std::string>{"Your level is too low", "Ann Your level is too low", "ID_99999999"}));
  SetLocalTexts({});
}

TEST_F(Services, ThePictureFolderStaysSmall) {
  gTakeScreen = [] { return view::Image{.size = {4, 3}, .pixels = std::vector<std::uint32_t>(12, 0xFF0000FF)}; };
  std::string file;
  for (int i = 0; i < 6; ++i) {
    GameUtil::GetCapture([&](const std::string& saved) { file = saved; }, 1, 1, 2, 0);
    Pass(1, 1);
  }
  const view::Image image = view::DecodeImage(*ReadFile(file));
  // Both sides in one number: 22 is 2 wide and 2 high, cut from a screen of 4 by 3.
  EXPECT_EQ(image.size.x * 10 + image.size.y, 22);
  EXPECT_EQ(
      std::distance(std::filesystem::directory_iterator(mFolder + "share"), std::filesystem::directory_iterator()), 1);
}

TEST_F(Services, TheServersLogIsWrittenADay) {
  SetTimeZone("UTC");
  // The same moment as the log's 1711886400 seconds, in milliseconds; 1711886460 is a minute
  // later, hence 12:01. Without the fixed zone the hour would follow the machine.
  gClock.startUnixMilliseconds = 1711886400000;
  GameUtil::SaveServerLogToFile("\none\ntwo", 1711886400);
  GameUtil::SaveServerLogToFile("three", 1711886460);
  EXPECT_EQ(ReadFile(mFolder + "ServegLog2024_3_31.log"), "\n2024/03/31 12:00onetwo\n2024/03/31 12:01three");
  SetTimeZone(nullptr);
}

TEST_F(Services, WordsOfTheLauncher) {
  using ProcessCommandLine::FindParameter;
  // A value runs to the next blank and may hold an = itself; the first of two equal words counts,
  // and an empty one reads like one that is missing.
  const std::string line = "client --x DEVICE_ID=a=b DEVICE_ID=c PLATFORM= ";
  EXPECT_EQ(FindParameter(line, "DEVICE_ID") + "|" + FindParameter(line, "PLATFORM") + "|" +
                FindParameter(line, "LOGIN_DATA"),
            "a=b||");
  using OrvelWebRequestUtil::StandardizationHttpUrl;
  for (auto [given, full] : {std::pair("a.b/c", "http://a.b/c"), {"HTTPS://a", "HTTPS://a"}, {"", ""}})
    EXPECT_EQ(StandardizationHttpUrl(given), full);
}

TEST_F(Services, ObjectsBelowObjects) {
  SceneObject& root = Scene().NewObject("Root");
  SceneObject& hidden = root.NewChild(" Btn ");
  hidden.SetActive(false);
  SceneObject& icon = root.NewChild("MyBtnIcon");
  icon.layer = 8;
  EXPECT_EQ(GameUtil::FindSubGameObject(&root, "Btn"), Weak<SceneObject>(&hidden));
  EXPECT_EQ(GameUtil::FindSubGameObjects(&root, "Btn").size(), 2u);
  GameUtil::SetLayer(&root, 5, {8});
  // The digits are the layers of root, hidden and icon: root gets the 5, the inactive child keeps
  // 0 and the excluded 8 stays.
  EXPECT_EQ(root.layer * 100 + hidden.layer * 10 + icon.layer, 508);

  GameUtil::CreateParticle2(&root, "one");
  const auto effect = GameUtil::FindSubGameObject(&root, "one");
  // An empty name hides the effect but keeps the object, which the same name shows again; with
  // CreateParticle it is gone.
  GameUtil::CreateParticle2(&root, "");
  EXPECT_FALSE(effect->IsActive());
  GameUtil::CreateParticle2(&root, "one");
  EXPECT_TRUE(effect->IsActive()) << "the same again";
  GameUtil::CreateParticle(&root, "two");
  GameUtil::CreateParticle(&root, "");
  EXPECT_FALSE(GameUtil::FindSubGameObject(&root, "Particle"));
}

TEST_F(Services, ColumnsShareTheWidth) {
  SceneObject &bar = Scene().NewObject("Bar"), &row = Scene().NewObject("Row");
  SceneObject& piece = Scene().NewObject("Piece");
  piece.Add<Label>();
  SceneObject& head = Scene().NewObject("Head");
  head.NewChild("HeadLabel").Add<Label>();
  head.NewChild("HeadBG").Add<Sprite>();
  TableUI::TableManager table(bar, row, 10);
  // The width is 1280, from -640 on: a quarter is 320, and 0.2 of that puts Lock at 64. Id starts
  // after 320 and the gap of 10, and half of its 960 is 480. Lock has no head, so the first head
  // belongs to the second cell of the row.
  table.AddCell({.RowObj = &piece, .RowObjName = "Lock", .TotalPercent = 0.25f, .RowCellPercent = 0.2f});
  table.AddCell({.HeadObj = &head, .HeadObjName = "Id", .RowObj = &piece, .RowObjName = "Id", .TotalPercent = 0.75f});
  table.RefreshLocation();
  table.RefreshRowLabelsWidth();
  table.SetHeadLabelValue({"Room"});
  EXPECT_EQ(row.Child(0)->position.x, -640 + 64);
  EXPECT_EQ(row.Child(1)->position.x, -640 + 320 + 10 + 480);
  EXPECT_EQ(row.Child(1)->Get<Label>()->width, 956);
  EXPECT_EQ(bar.Child(0)->position.x, row.Child(1)->position.x);
  EXPECT_EQ(table.mHeadItems[0].mHeadLabel->text, "Room");
}
