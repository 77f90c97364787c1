// The research tree, from the lobby's button.
#include "core/doors/guide.h"
#include "core/game_manager.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warship_task_data.h"
#include "data/global/ships/warships.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/scroll_view.h"
#include "guide/GuideConversationUILogic.h"
#include "guide/tasks/GuidTask.h"
#include "guide/tasks/UIGuideUILogic.h"
#include "guide/tours/MainTaskGuideManager.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/tree/ResearchTreeUILogic.h"
#include "tables/StdNewTree.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/framework/ui_manager.h"

namespace {
constexpr int kCruisers = 1, kDestroyers = 2, kBattleships = 3;
struct Tree : Lobby, testing::Test {
  Tree() {
    OpenMetaData();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
  }
  // The argument is what the page is opened with: a ship type here, and in the last test the
  // number of the groups. The half second lets the page fill before a test reads it.
  ResearchTreeUILogic& Show(const Any& param = nullptr) {
    auto& tree = Open<ResearchTreeUILogic>(param);
    Pass(0.5f);
    return tree;
  }
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  // This refers into server, so server has to be declared above it: members are built in the order
  // of their declaration.
  standin::Room& room = server.room;
};
}

// The rules are checked without a page. The sections of the battleships hold 10 + 2 + 1 + 1 + 2 =
// 16 ships, the total that the page shows as 4/16 in other tests.
TEST_F(Tree, SectionsFollowTheRules) {
  std::string counts;
  for (const TreeSection& section : SectionsOf(kBattleships, {})) counts += std::to_string(section.ships.size()) + " ";
  EXPECT_EQ(counts, "10 2 1 1 2 ");
  const auto sixStars = SectionsOf(kBattleships, {.isPromote = true});
  // An ASSERT, because the next line takes the first section and must not run on an empty list.
  ASSERT_EQ(sixStars.size(), 1u);
  EXPECT_EQ(GetHaveSixShipStr(sixStars[0].ships), Localise("ID_SixShip_PromoteNum", "0/2"));
  // Adds up all sections, so the figures below don't depend on how a filter spreads the ships
  // among them.
  const auto count = [](const TreeFilter& filter) {
    std::size_t ships = 0;
    for (const TreeSection& section : SectionsOf(kBattleships, filter)) ships += section.ships.size();
    return ships;
  };
  // Owned and not owned, 4 + 12, give the 16 ships of the unfiltered sections. The third check
  // joins two conditions: of his four, one has a single star.
  EXPECT_EQ(count({.ownership = ShaiXuan::HaveGet}), 4u);
  EXPECT_EQ(count({.ownership = ShaiXuan::HaveNoGet}), 12u);
  EXPECT_EQ(count({.ownership = ShaiXuan::HaveGet, .stars = 1}), 1u);
}

TEST_F(Tree, WhatIsFoldedStaysFolded) {
  auto& tree = Show(kBattleships);
  EXPECT_EQ(TextOf(tree, "CommonNum"), Localise("ID_Owner_Counter", "4/16"));
  // Asks whether any ship's name can be read on the page at all, so a fold has to leave none.
  const auto hasShips = [&] { return !TextsOf(tree, "ShipNameLabel").empty(); };
  EXPECT_TRUE(hasShips());
  tree.OnShipTitleItemClick(0);
  EXPECT_FALSE(hasShips());
  // The other view has its own state: its ships are there although the first view was folded.
  // Going back must find the fold as he left it.
  GetUIComponet<Toggle>(*tree.GetGameObject(), "XunYangButton")->Set(true);
  Frame();
  EXPECT_TRUE(hasShips());
  GetUIComponet<Toggle>(*tree.GetGameObject(), "ZhanLieButton")->Set(true);
  Frame();
  EXPECT_FALSE(hasShips());
}

TEST_F(Tree, AShipOpensHerPageAndTheTreeStaysWhereItWas) {
  auto& tree = Show(kBattleships);
  Touch(GetUIGameObject(CellOf(tree, "ShipTable", 2), "Ships")->Child(1));
  Pass(0.5f);
  EXPECT_TRUE(GetUI<ShipResearchBaseUILogic>().IsVisible());
  // The ship's page is closed and the tree isn't opened again, so it must come back by itself,
  // with the type it showed before.
  GetUI<ShipResearchBaseUILogic>().OnClose();
  Pass(0.5f);
  EXPECT_TRUE(tree.IsVisible());
  EXPECT_EQ(TextOf(tree, "CommonNum"), Localise("ID_Owner_Counter", "4/16"));
}

TEST_F(Tree, KnowsOnReturnWhatHappenedMeanwhile) {
  constexpr std::uint32_t kAurora = 11001, kWithTwoStars = 11021;   // a ship of the same name
  auto& tree = Show(kCruisers);
  const std::string owned = TextOf(tree, "CommonNum");
  EXPECT_FALSE(IsShown(tree, "ZhanLieButton/RedPoint"));
  // Everything below happens while the tree is closed, so it can't react on screen and has to take
  // the changes in when it opens again.
  tree.OnClose();
  Pass(0.5f);
  // One ship goes and one of the same name comes, so the text with the number of owned ships must
  // read as it did before.
  room.Send(PROTO_WARSHIP::SM_WARSHIP_DELETE, {.WarshipID = kAurora});
  room.Send(PROTO_WARSHIP::SM_WARSHIP_APPEND,
            {.Warship = PROTO_WARSHIP::TWarshipData{.StdWarshipID = kWithTwoStars, .Rank = 1}});
  // Written straight into the data, with no message to announce it. The mark on the button can
  // therefore come only from what the page reads when it opens.
  WarShipTaskData task;
  task.WarShipID = 13013;
  task.TaskMessage = PROTO_TASKMANAGE::TSM_UPDATE{.status = 1};
  Datas<ShipTasks>().WarShipTaskDatas[1] = task;
  Show(kCruisers);
  EXPECT_EQ(TextOf(tree, "CommonNum"), owned);
  EXPECT_TRUE(IsShown(tree, "ZhanLieButton/RedPoint"));
}

TEST_F(Tree, AGuideExplainsTheTypesAndLeadsToANewShip) {
  auto& tree = Show(kCruisers);
  const auto& girl = GetUI<UIGuideUILogic>();
  // Waits for her to appear and presses on only if she is there. A call too many does no harm,
  // which is why several can follow one another.
  const auto read = [&] {
    Pass(1.7f);
    if (girl.ISVisible()) {
      Touch(GetUIGameObject(*girl.GetGameObject(), "NextButton"));
      Pass(0.2f);
    }
  };
  const auto touch = [&](const std::string& name) {
    Touch(GetUIGameObject(*tree.GetGameObject(), name));
    Pass(0.7f);
  };
  // The order matters from here on: each touch or reading moves the guide on, and the checks
  // between name the step that it must have reached.
  DoGuidTask(5);
  read();
  GuidTask::Pass(GuidTask::Current());   // he has opened the tree
  Pass(0.7f);
  touch("ShipIntroduceButton");
  EXPECT_EQ(GuidTask::Current(), 50003);
  // The explanation begins with the first type: that one is uncovered while the second still lies
  // under its mask.
  EXPECT_FALSE(IsShown(tree, "Type1/Mask"));
  EXPECT_TRUE(IsShown(tree, "Type2/Mask"));
  read();
  read();
  read();
  Pass(0.7f);
  touch("CloseIntroduceButton");
  // The rest makes sense only at this step, so the test ends here if the guide is elsewhere.
  ASSERT_EQ(GuidTask::Current(), kGuideShipChoice);
  // This node marks the button he is to press, and it must vanish once he has pressed it.
  EXPECT_TRUE(IsShown(tree, "QuZhuButton/YRLA_ui_yanfashu_jianzhong"));
  touch("QuZhuButton");
  EXPECT_FALSE(IsShown(tree, "QuZhuButton/YRLA_ui_yanfashu_jianzhong"));
  EXPECT_EQ(TextOf(girl, "Tips"), Localise("ID_Sundrel_Guid_50005ruotishi"));
  const auto ships = SectionsOf(kDestroyers, {})[0].ships;
  // A rank other than 0 marks a ship that he owns. The scenario must hold such a destroyer in the
  // first section, for the result is used at once. Touching her must leave the guide at its step,
  // as it waits for a new ship.
  const auto theirs = std::ranges::find_if(ships, [](auto& ship) { return ship->Rank() != 0; });
  touch(ToText((*theirs)->StdWarshipID()));
  EXPECT_EQ(GuidTask::Current(), kGuideShipChoice) << "she is his already";
}

TEST_F(Tree, HundredsOfShipsTakeAFewCellsAndTheLastIsReached) {
  // Copies one ship 300 times under the ids 13500 to 13799, each with a row of her own in the
  // tree's table. It has to be done before the page opens. With the 16 of the scenario that makes
  // 316, of which he still owns four.
  for (int i = 0; i < 300; ++i) {
    StdWarship ship = *GetMetaData<StdWarship>(13002);
    ship.id = 13500 + i;
    ship.name = {"Ship " + ToText(i)};
    SetMetaData(ship);
    SetMetaData(StdNewTree{.id = 1000 + i, .WarshipType_ZhanLie = ship.id});
  }
  auto& tree = Show(kBattleships);
  EXPECT_EQ(TextOf(tree, "CommonNum"), Localise("ID_Owner_Counter", "4/316"));
  const auto isThere = [&](const Ref<AWarship>& ship) {
    return TextsOf(tree, "ShipNameLabel").find(ToText(ship->GetStdWarship()->name)) != std::string::npos;
  };
  const auto ships = SectionsOf(kBattleships, {})[0].ships;
  // Cells are made for what is in view and not for each ship: fewer than 30 stand for 316.
  EXPECT_LT(GetUIGameObject(*tree.GetGameObject(), "ShipTable")->ChildCount(), 30u);
  EXPECT_TRUE(isThere(ships.front()));
  EXPECT_FALSE(isThere(ships.back()));
  // Goes to the lower end. No time passes before the check, so the cells must take their new ships
  // within this call.
  GetUIComponet<ScrollView>(*tree.GetGameObject(), "ScrollView")->SetDragAmount(0, 1);
  EXPECT_TRUE(isThere(ships.back()));
}

TEST_F(Tree, ATourShowsItToWhoeverWonHisFirstBattle) {
  constexpr int kTour = 1008;
  const auto listen = [this] {
    Pass(1);
    GetUI<GuideConversationUILogic>().OnClickNext();
    Pass(1);
  };
  // Finds the control in the whole scene and presses at a point on the screen, so a control that
  // can't be reached fails here. An ASSERT inside leaves this lambda and not the test, which goes
  // on with the next step.
  const auto press = [this](const char* name) {
    const auto control = Scene().Find(name);
    ASSERT_TRUE(control) << name;
    const auto place = ClickPoint(*control);
    ASSERT_TRUE(place) << name;
    PointerDown(0, *place);
    PointerUp(0, *place);
    Pass(1);
  };
  OpenByName("DepotMainUILogic");
  Pass(2);
  GameManager::UIManager().PopAllUIS();
  Pass(1);   // the lobby's news
  OpenByName("TaskChainUILogic");
  Pass(1);
  // The tour is started while another page is open and must hold back until that one is closed.
  MainTaskGuideManager::StartNext(kTour);
  Pass(1);
  EXPECT_FALSE(IsOpenByName("GuideConversationUILogic")) << "other prizes may wait there";
  press("TaskChainFrame/btnClose");
  listen();
  EXPECT_TRUE(GetUI<ResearchTreeUILogic>().IsVisible());
  // During the tour the filter button offers no point to press, unlike the button that the tour
  // wants next.
  EXPECT_FALSE(ClickPoint(*GetUIGameObject(*GetUI<ResearchTreeUILogic>().GetGameObject(), "ShaiXuanButton")));
  press("ResearchTreeFrame/ShipIntroduceButton");
  listen();
  press("ResearchTreeFrame/CloseIntroduceButton");
  listen();
  press("ResearchTreeFrame/QuZhuButton");
  Pass(1);
  press("ResearchTreeFrame/12002");   // the ship that she speaks of
  EXPECT_TRUE(GetUI<ShipResearchBaseUILogic>().IsVisible());
  EXPECT_FALSE(IsOpenByName("GuideConversationUILogic"));
  // No step of the tour may have named a control that the page lacks.
  EXPECT_EQ(Logged("Can't find UI"), 0);
  ForgetFaults();   // the lobby asks for more than this server tells
}

TEST_F(Tree, WhoIsLedToTheGroupsLeavesTheSixStarMode) {
  constexpr int kGroups = 10;
  auto& tree = Show(kBattleships);
  // Switches the six-star mode on, and closing doesn't reset it by itself for this test. Opening
  // the page for the groups has to switch it off.
  tree.JumpPromote();
  const auto isPromote = [&] { return GetUIComponet<Toggle>(*tree.GetGameObject(), "PromoteButton")->Value(); };
  EXPECT_TRUE(isPromote());
  tree.OnClose();
  Pass(0.5f);
  Show(kGroups);
  EXPECT_FALSE(isPromote());
}
