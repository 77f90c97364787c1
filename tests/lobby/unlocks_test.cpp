// What the player's rank opens, by a table of its own, and how features introduce themselves.
#include "tests/fixtures/lobby.h"

#include "core/device/game_prefs.h"
#include "core/doors/lobby.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/next_feature.h"
#include "data/global/player/whole_datas.h"
#include "data/tables/feature_ids.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "engine/assets/templates.h"
#include "lobby/DepotMainUILogic.h"
#include "lobby/previews/MilitaryFunctionPreviewUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdFuncitonPreview.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdRoleRank.h"
#include "ui/common/lobby_entries.h"
using namespace PROTO_ROLE;

namespace {
// Puts a player of rank 10 into the lobby and checks which buttons are open, locked or hidden,
// when a feature's preview pages appear and when its sign of being new goes. The fixture clears
// two saved sets before the role arrives, so that visits from an earlier test don't count. Some
// tests write their own table rows and then ask the lobby entries, the helpers or the open
// screens; the others load the game's tables with OpenMetaData.
struct Unlocks : Lobby, testing::Test {
  Unlocks() {
    for (const PrefsType set : {PrefsType_Function_Enter, PrefsType_Function_Preview}) GamePrefs::ClearKey(set);
    Receive(SM_ROLE_INFO, {.RoleInfo = TcltRoleInfo{.Name = "Mara", .CreateTime = 1700000000, .MilitaryRank = 10}});
  }
  DepotMainUILogic& Shown() {
    OpenLobbyScreens();
    Frame();
    Frame();
    return GetUI<DepotMainUILogic>();
  }
};

// An empty answer means the button isn't locked. An unknown name gets a text of its own, so a
// misspelt button fails its comparison instead of passing as open.
std::string LockOf(std::string_view button) {
  for (const LobbyEntry* entry : LobbyEntries())
    if (entry->node == button) return LobbyEntryLock(*entry);
  return "no such button";
}
// Visibility is asked first: a button that is both hidden and locked counts as hidden, and its
// lock text goes unchecked.
std::string StateOf(const DepotMainUILogic& lobby, std::string_view button) {
  if (!IsShown(lobby, button)) return "hidden";
  const std::string lock = LockOf(button);
  return lock.empty() ? "open" : lock;
}
}

TEST_F(Unlocks, ButtonsFollowTheTableAtOnceWhenTheRankRises) {
  SetLocalText("ID_LockFunc_Level_Militray", "From {0} on");
  SetLocalText("ID_Captain", "Captain");
  // The lock text takes two steps: rank 11 leads to ID_Captain, and that text fills {0}, which
  // gives "From Captain on".
  SetMetaData(StdRoleRank{.rank = 11, .rankname = {"ID_Captain"}});
  struct Case {
    const char* button;
    StdFunctionUnlock row;
    const char *before, *after;
  };
  // With unlockLevel 11, a player of rank 10 sees MemberButton locked, because isDefaultShow keeps
  // it in sight, but doesn't see PetButton; at 11 both are open. hiddenLevel works the other way
  // round: SkillButton goes as soon as the rank equals 11. isOpen 0 hides PaintingButton in spite
  // of isDefaultShow, and a hidetime hides its button only once it has passed.
  const Case cases[] = {
      {"MemberButton", {.ID = 1200, .isOpen = 1, .unlockLevel = 11, .isDefaultShow = 1}, "From Captain on", "open"},
      {"PetButton", {.ID = 21000, .isOpen = 1, .unlockLevel = 11}, "hidden", "open"},
      {"SkillButton", {.ID = 1300, .isOpen = 1, .hiddenLevel = 11}, "open", "hidden"},
      {"PaintingButton", {.ID = 1400, .isOpen = 0, .isDefaultShow = 1}, "hidden", "hidden"},
      {"StorageButton", {.ID = 1500, .isOpen = 1, .hidetime = "2023-01-01 00:00:00"}, "hidden", "hidden"},
      {"GuildButton", {.ID = 1600, .isOpen = 1, .hidetime = "2033-01-01 00:00:00"}, "open", "open"},
      {"RankButton",
       {.ID = 3200, .isOpen = 1, .unlockLevel = 11, .isDefaultShow = 1},
       "open",
       "open"},                                       // seen: it opens
      {"ShopButton", {.ID = 7777}, "open", "open"},   // its own feature has no row
  };
  for (const Case& one : cases) SetMetaData(one.row);
  auto& lobby = Shown();
  for (const Case& one : cases) EXPECT_EQ(StateOf(lobby, one.button), one.before) << one.button;
  // The lobby isn't opened again after this, so the buttons already on screen have to follow from
  // the message alone.
  Receive(SM_UPDATE_MILITARY_RANK, {.new_rank = 11});
  for (const Case& one : cases) EXPECT_EQ(StateOf(lobby, one.button), one.after) << one.button;
}

TEST_F(Unlocks, AbroadOnlyTheShipsFeaturesWaitUntilTheyArePublished) {
  SetLocalText("ID_WorkNotPublic", "Not yet");
  // Both switches get the same values, so the different answers below come from the features: with
  // AreaMark 1, MemberButton waits for its switch and StrongestKingButton doesn't.
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::Crew, .status = 0, .active = 1});
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::StrongestKing, .status = 0, .active = 1});
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::Area, .AreaMark = 0});
  EXPECT_EQ(LockOf("MemberButton"), "") << "at home";
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::Area, .AreaMark = 1});
  EXPECT_EQ(LockOf("MemberButton"), "Not yet");
  EXPECT_EQ(LockOf("StrongestKingButton"), "");
}

TEST_F(Unlocks, AFeatureIntroducesItselfOnce) {
  Datas<WholeDatas>().GuideFinish = false;
  using namespace FunctionPreviewHelper;
  SetMetaData(StdFunctionUnlock{
      .ID = FuncitonType::CangKu, .uiPrefabName = "StorageFrame", .isOpen = 1, .unlockEffect = 1, .isShowPreview = 1});
  // Two features name the same screen here. This one has no preview rows, which must not keep
  // CangKu's pages from showing.
  SetMetaData(
      StdFunctionUnlock{.ID = 778, .uiPrefabName = "StorageFrame", .isOpen = 1, .isShowPreview = 1});   // no pages
  // A rectSize1 of 200,100,0 puts Rectangle1 on the first page, while 0,0,0 leaves the second
  // without Rectangle1 and Mask1.
  SetMetaData(StdFuncitonPreview{.ID = 1, .functionId = 1500, .description = {"ID_Hold"}, .rectSize1 = "200,100,0"});
  SetMetaData(StdFuncitonPreview{.ID = 2, .functionId = 1500, .description = {"ID_Crates"}, .rectSize1 = "0,0,0"});
  SetLocalText("ID_Hold", "Your hold");
  SetLocalText("ID_Crates", "Your crates");
  auto& preview = GetUI<MilitaryFunctionPreviewUILogic>();
  // The half second gives the preview time to appear. The storage screen stays open afterwards, so
  // it is closed before the next visit to make that a new showing.
  const auto visit = [&] {
    Open<StorageUILogic>();
    Pass(0.5f);
    return preview.IsVisible();
  };
  Shown();
  EXPECT_FALSE(visit()) << "the tutorial comes first";
  // A visit during the tutorial uses nothing up: the unlock effect is still due, and the preview
  // still comes on the next visit.
  EXPECT_TRUE(GetIsShowUnlockEffect(FuncitonType::CangKu));
  GetUI<StorageUILogic>().Close();
  Pass(1);

  Datas<WholeDatas>().GuideFinish = true;
  EXPECT_TRUE(visit());
  EXPECT_FALSE(GetIsShowUnlockEffect(FuncitonType::CangKu)) << "the player has been there";
  EXPECT_EQ(TextOf(preview, "Label"), "Your hold");
  EXPECT_TRUE(IsShown(preview, "Rectangle1"));
  Touch(preview, "NextButton");
  EXPECT_EQ(TextOf(preview, "Label"), "Your crates");
  EXPECT_FALSE(IsShown(preview, "Rectangle1") || IsShown(preview, "Mask1"));
  // The second page is the last, so this touch closes the preview, and the next visit brings none.
  Touch(preview, "NextButton");
  Pass(1);
  EXPECT_FALSE(preview.IsVisible());
  GetUI<StorageUILogic>().Close();
  Pass(1);
  EXPECT_FALSE(visit());
  CheckPreview(FuncitonType::CangKu, true);   // from a help button
  Pass(0.5f);
  EXPECT_TRUE(preview.IsVisible());
  preview.Close();
  Pass(1);
  CheckPreview(778);
  Pass(0.5f);
  EXPECT_FALSE(preview.IsVisible());
  ForgetFaults();   // the lesson began, and had no scene here
}

TEST_F(Unlocks, TheNextMainFeatureIsTold) {
  SetLocalText("ID_Depot_UnlockWithMilitary", "At {0}");
  SetMetaData(StdRoleRank{.rank = 11, .rankname = {"Captain"}});
  const auto next = [] {
    const auto [name, tip] = FunctionPreviewHelper::GetNextUnlockMainFunctionNameAndTips();
    return name + "/" + tip;
  };
  // Rows loaded elsewhere would compete with those below, so ids 1000 to 1600 get rows that hold
  // nothing but their id.
  for (auto [id, row] : GetMetaDataMap<StdFunctionUnlock>())   // the game's own, if another test has opened them
    if (id >= 1000 && id <= 1600) SetMetaData(StdFunctionUnlock{.ID = id});
  // Level 10 is the player's own rank, so Storage comes with an empty tip. HuanHua at level 11
  // must not take its place.
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::CangKu, .funcName = {"Storage"}, .unlockLevel = 10});
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::HuanHua, .funcName = {"No main one"}, .unlockLevel = 11});
  EXPECT_EQ(next(), "Storage/");
  // A main feature still to come goes before one already reached, and the name of rank 11
  // completes its tip.
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::JiNeng, .funcName = {"Skills"}, .unlockLevel = 11});
  EXPECT_EQ(next(), "Skills/At Captain");
}

TEST(RanksOfTheGame, OpenWhatHasAScreenAndRoomOnTheirPage) {
  OpenMetaData();
  constexpr int kPlacesOnPage = 6;
  for (const auto& rank : EveryRow<StdRoleRank>()) {
    const List<int> features = FunctionPreviewHelper::GetAllUnlockFunction(rank->rank);
    EXPECT_LE(features.size(), kPlacesOnPage) << rank->rank;
    for (const int id : features) EXPECT_NE(GetMetaData<StdFunctionUnlock>(id)->uiPrefabName, "") << id;
  }
}

// The first showing of that screen takes the new feature's sign away.
TEST(FeaturesOfTheGame, NameTheirScreenAsItIsCalled) {
  OpenMetaData();
  // With an empty table the loop would check nothing and pass.
  ASSERT_FALSE(EveryRow<StdFunctionUnlock>().empty());
  for (const auto& feature : EveryRow<StdFunctionUnlock>())
    if (const std::string& screen = feature->uiPrefabName; !screen.empty())
      EXPECT_TRUE(TemplateNames().Contains("Gui/DepotPrefab/" + screen)) << feature->ID << " " << screen;
}

// Also when it leads to another screen than the rules name for the feature.
TEST_F(Unlocks, TheSignOfANewFeatureGoesOnceItsButtonWasUsed) {
  OpenMetaData();
  Receive(SM_UPDATE_MILITARY_RANK, {.new_rank = 40});
  List<const LobbyEntry*> fresh = LobbyEntries();
  std::erase_if(fresh, [](auto* entry) { return !IsEntryNew(*entry); });
  // Makes sure that rank 40 leaves enough new entries for the loop below to prove something.
  EXPECT_GT(fresh.size(), 10u);
  Shown();
  for (const LobbyEntry* entry : fresh) {
    Guard(entry->node, [&] { OpenEntry(*entry); });
    EXPECT_FALSE(IsEntryNew(*entry)) << entry->node;
  }
  ForgetFaults();   // some screens ask for what no server has told here
}
