// Rankings as a player meets them: a list page by page, his own place, and what others are asked about whom he touches.
#include "tools/standin/servers/topics/matches/rankings.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "data/global/matches/clan_war.h"
#include "data/global/matches/ranking.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/parse.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "rankings/FamilyRanking.h"
#include "rankings/RankMainUILogic.h"
#include "rankings/RankUIBase.h"
#include "rankings/SandEnterShipUILogic.h"
#include "rankings/guide/WinningRateRankMainUILogic.h"
#include "rankings/kings/KingStrongestMainUILogic.h"
#include "rankings/peak/NewPeakBattleRankUILogic.h"
#include "rankings/peak/NewPeakBattleRankingRewardUILogic.h"
#include "ships/page/HonorTypeRankLogic.h"
#include "tables/Stdranking.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "ui/cells/rank_badges.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_RANKING;

namespace {
// Makes a page of rows that follow each other: PageFrom(81, 7, 150) holds the places 81 to 87 and
// says that the player himself is at 150. With own left out the page carries 0, as one that does
// not tell his place.
TSM_RANKING_RESULT PageFrom(std::uint32_t begin, std::uint32_t count, std::uint32_t own = 0) {
  TSM_RANKING_RESULT page{.ranking_type = 1, .own_rank = own};
  for (std::uint32_t rank = begin; rank < begin + count; ++rank) page.rows.push_back(TRankingResultRow{.rank = rank});
  return page;
}
// A list of 100 places that loads 50 at first and 30 at each later step. The member ranking is
// built before this body runs, so the row is not yet put in place when Ranking{1} is made.
struct Rankings : testing::Test {
  Rankings() { SetMetaData(Stdranking{.id = 1, .shownum = 100, .firstload = 50, .dragload = 30, .uv_tiling_v = 2}); }
  // Writes the next request as begin+count: "51+30" asks for 30 rows from place 51 on.
  std::string Next() {
    const auto page = ranking.NextPage();
    return Format("{0}+{1}", page.begin, page.count);
  }
  Ranking ranking{1};
};
}

TEST_F(Rankings, ArePutTogetherFromPages) {
  EXPECT_EQ(Next(), "1+50");
  EXPECT_FALSE(ranking.AddRankDatas({.ranking_type = 2})) << "of another list";
  EXPECT_TRUE(ranking.AddRankDatas(PageFrom(1, 50)));
  EXPECT_EQ(Next(), "51+30");
  ranking.AddRankDatas(PageFrom(51, 30));
  // 80 rows are there and 100 are shown, so 20 are asked for and not the usual 30.
  EXPECT_EQ(Next(), "81+20") << "no more than are shown";
  ranking.AddRankDatas(PageFrom(81, 7, 150));
  EXPECT_EQ(ranking.Rows().size(), 87u);
  // Only 7 of the 20 came. The next request starts after what really arrived, at 88, and asks for
  // the 100 - 87 = 13 that are left.
  EXPECT_EQ(Next(), "88+13") << "pages may be short";
  ranking.AddRankDatas({.ranking_type = 1});
  // The empty page carries 0 as his place, which must not wipe out the 150 told before.
  EXPECT_EQ(ranking.OwnRank(), 150u) << "the last page leaves it out";
  EXPECT_FALSE(ranking.IsOwnListed()) << "150 is beyond the last place that is shown";
}

TEST_F(Rankings, WhoSharesAPlaceStandsThereToo) {
  const auto captain = [](std::uint32_t rank, const char* role) {
    return TRankingResultRow{.rank = rank, .role_id = role};
  };
  for (int times = 0; times < 2; ++times)   // the page comes again
    ranking.AddRankDatas({.ranking_type = 1, .rows = {captain(1, "a"), captain(1, "b"), captain(2, "c")}});
  // Two captains share place 1, so a place alone does not identify a row; and the repeated page
  // must add nobody twice.
  EXPECT_EQ(ranking.Rows().size(), 3u);
  // Counted by rows, not by places: three rows are there, so the next is 4, although the last
  // place was 2.
  EXPECT_EQ(Next(), "4+30");
}

TEST_F(Rankings, AShorterListForgetsTheLongerOne) {
  Next();
  ranking.AddRankDatas(PageFrom(1, 50, 3));
  EXPECT_EQ(ranking.GetOwnRankStr(), "3");
  // A new object drops rows and own place together, so the seven rows that follow are not mixed
  // with the fifty before.
  ranking = Ranking(1);
  Next();
  ranking.AddRankDatas(PageFrom(1, 7));
  EXPECT_EQ(ranking.Rows().size(), 7u);
}

namespace {
// The client's player and the role that the room keeps are made the same, id included, so the
// server finds him in its lists and the screen knows which row is his. This server starts without
// the scenario of the profile tests.
struct RankScreen : Lobby, testing::Test {
  RankScreen() {
    OpenMetaData();
    auto& role = Datas<GlobalDatas::Player>().PlayerInfo;
    role = PROTO_ROLE::TcltRoleInfo{.Id = server.room.role,
                                    .Name = "Mara",
                                    .Score = 46120,
                                    .ScoreSeason = 1860,
                                    .LadderScore = 1620,
                                    .warcollect = PROTO_ROLE::WarCollect{12, 104},
                                    .LadderScore_single = 1620,
                                    .LadderScore_team = 1480};
    server.room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = *role;
  }
  // Opens the screen at the list with this type and gives it half a second to ask for the first
  // page and fill its rows.
  RankMainUILogic& Opened(int kind) {
    auto& screen = Open<RankMainUILogic>(kind);
    Pass(0.5f);
    return screen;
  }
  // Takes what stands before the first ", ". The commas inside a figure have no space behind them,
  // so "8,5288" stays whole. If there is one label find gives npos and all of it is taken; if
  // there is none the result is empty.
  static std::string First(const UIBase& screen, const char* label) {
    const std::string all = TextsOf(screen, label);
    return all.substr(0, all.find(", "));
  }
  standin::LobbyHere server;
};
}

TEST_F(RankScreen, ShowsEachListAndTheOwnPlace) {
  auto& screen = Opened(1);   // the players
  EXPECT_EQ(TextsOf(screen, "MyRankValue"), "48");
  EXPECT_EQ(First(screen, "IntegralValue"), "8,5288");
  // Tabs are counted from 0, so this is the third list of the family, and it has a column of its
  // own for its figure.
  Touch(&CellOf(screen, "ListGrid", 2));
  EXPECT_EQ(First(screen, "KillValue"), "3399");
  EXPECT_EQ(TextsOf(screen, "IntegralValue"), "") << "the list before is gone";
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  EXPECT_FALSE(screen.IsVisible()) << "the back key leaves the whole screen";
}

TEST_F(RankScreen, APlaceBeyondTheListStandsThereUnlessTheListEndsWithIt) {
  constexpr std::uint32_t kPlayers = 1, kDeeds = 2, kFar = 900;
  auto& screen = Opened(1);
  // The same place, 900, is told for both lists. The first shows the number all the same; the
  // second says that he is not listed.
  for (const auto& [type, place] : {std::pair(kPlayers, ToText(kFar)), {kDeeds, Localise("ID_Rank_NotListed")}}) {
    // The second list must be the one on the screen before its answer is made up, since an answer
    // belongs to the list of its type.
    if (type == kDeeds) {
      Touch(&CellOf(screen, "ListGrid", 2));
      Pass(0.5f);
    }
    Receive(SM_RANKING_RESULT, {.ranking_type = type, .own_rank = kFar, .own_row = TRankingResultRow{.rank = kFar}});
    Pass(0.2f);
    const auto pages = screen.GetGameObject()->GetBelow<Label>();
    std::string own;
    for (const auto& label : pages)
      if (label->Object().name == "RankingValue" && label->Object().Parent()->name == "OwnRankItem") own = label->text;
    EXPECT_EQ(own, place);
    EXPECT_EQ(TextsOf(screen, "MyRankValue"), place) << "the head tells the same";
  }
}

TEST_F(RankScreen, TheFirstServersDontTellThePlayersOwnFigures) {
  // Without version information the client takes the server for one of the first. His own row
  // comes last among the labels, so its figure has to be the "-" at the end. The information is
  // put back, as the data outlives this test.
  const auto version = std::exchange(Datas<Servers>().ServerVersionInfo, nullptr);
  auto& screen = Opened(1);
  const std::string figures = TextsOf(screen, "IntegralValue");
  EXPECT_TRUE(figures.starts_with("8,5288, ") && figures.ends_with(", -")) << figures;
  Datas<Servers>().ServerVersionInfo = version;
}

TEST_F(RankScreen, AnErrorIsNoAnswerForTheWholeEvening) {
  const auto send = gLink.send;
  bool isRefusing = true;
  int asked = 0;
  // Refuses requests for rankings as long as isRefusing is set and passes the others on to the
  // server. The error arrives while the request is still being sent, and the waiting sign is taken
  // away as well.
  gLink.send = [&](Command command, const std::string& body) {
    if (command == Command(CM_RANKING_ASK)) ++asked;
    if (command != Command(CM_RANKING_ASK) || !isRefusing) return send(command, body);
    Receive(SM_RANKING_ERROR, {.error = PROTO_ERROR::eError_Ranking_RankEnd});
    HideWaitingUI();
  };
  auto& screen = Opened(1);   // the players
  // An error must not lead to asking again at once, which would go round without end.
  EXPECT_EQ(asked, 1);
  EXPECT_NE(TextsOf(screen, "Text"), "") << "it says that nobody is there";
  isRefusing = false;
  Touch(&CellOf(screen, "ListGrid", 2));
  Pass(0.5f);
  // Back to the list that was refused: it has to be asked for anew, since an error that was kept
  // as an empty list would leave it bare.
  Touch(&CellOf(screen, "ListGrid", 0));
  Pass(0.5f);
  EXPECT_EQ(First(screen, "IntegralValue"), "8,5288");
  gLink.send = send;
}

TEST_F(RankScreen, OpensWithTheChosenListsTabInView) {
  constexpr int kInfection = 25, kHalfBar = 245;
  auto& screen = Opened(kInfection);
  const auto lists = RankListsOf(FindRankList(kInfection).family);
  // The place is found by comparing addresses, which works because both functions hand out the
  // same list objects and no copies.
  const auto place = std::ranges::find(lists, &FindRankList(kInfection)) - lists.begin();
  // A tab near the left would be in view without any scrolling, and the check below would prove
  // nothing.
  ASSERT_GT(place, 8) << "far to the right";
  const SceneObject& bar = *GetUIGameObject(*screen.GetGameObject(), "ListBar");
  // Both places are measured on the screen: the middle of the tab may be at most half the bar's
  // width from the middle of the bar.
  EXPECT_LT(std::abs(PlaceOnScreen(CellOf(screen, "ListGrid", int(place))).x - PlaceOnScreen(bar).x), kHalfBar);
}

TEST_F(RankScreen, AListWithoutATabOpensAllTheSame) {
  constexpr int kMostGold = 17;
  auto& screen = Opened(kMostGold);
  EXPECT_NE(First(screen, "KillValue"), "");
}

TEST_F(RankScreen, TheMenuIsAboutWhoWasTouched) {
  auto& screen = Opened(1);
  // Writes the numbers of the marked rows among the first three, so "1" means the second row and
  // no other, and an empty text means none.
  const auto marked = [&] {
    std::string rows;
    for (int i = 0; i < 3; ++i)
      if (GetUIComponet<Sprite>(CellOf(screen, "RankGrid", i), "BGSprite")->spriteName == "结算高亮") rows += ToText(i);
    return rows;
  };
  Touch(&CellOf(screen, "RankGrid", 1));
  EXPECT_TRUE(IsShown(screen, "Menu"));
  EXPECT_EQ(marked(), "1");
  std::string asked;
  // Catches the id in the friend request, which must be that of the touched row and not of the
  // first one or the player.
  gLink.send = [&](Command command, const std::string& body) {
    if (command == Command(PROTO_FRIEND::CM_FRIEND_ADD))
      asked = ToText(Decode<PROTO_FRIEND::TCM_FRIEND_ADD>(body).role_id);
  };
  Touch(screen, "ApplyForFriend");
  EXPECT_EQ(asked, "2000114");
  EXPECT_FALSE(IsShown(screen, "Menu"));
  EXPECT_EQ(marked(), "");
  // The menu has closed itself after the request; touching another row must open it again.
  Touch(&CellOf(screen, "RankGrid", 0));
  EXPECT_TRUE(IsShown(screen, "Menu"));
}

TEST_F(RankScreen, HasAListForEachTabAndItsFiguresInEveryColumn) {
  auto& screen = Opened(1);
  for (int family = 0; family < int(RankFamilies(false).size()); ++family) {
    Touch(&CellOf(screen, "TagGrid", family));
    Pass(0.3f);
    const auto lists = RankListsOf(RankFamilies(false)[family]->family);
    for (int i = 0; i < int(lists.size()); ++i) {
      // Touching a family already opens its first list, so only the later ones need a touch of
      // their own.
      if (i) {
        Touch(&CellOf(screen, "ListGrid", i));
        Pass(0.3f);
      }
      // Each column names the label it fills. A column whose label is missing or stays empty is
      // found here, with the list and the label told in the message.
      for (const RankColumn& column : lists[i]->columns)
        EXPECT_NE(First(screen, column.node), "") << lists[i]->type << " " << lists[i]->caption << ": " << column.node;
    }
  }
}

// Fleet and server come as words in the same row. With one word alone it cannot be known which of
// them is missing, so both columns show "-"; with two, both are told.
TEST(RankColumns, OneWordAloneIsNeitherFleetNorServer) {
  constexpr int kLadder = 14;
  for (const RankColumn& column : FindRankList(kLadder).columns) {
    if (std::string_view(column.node) != "FleetNameValue" && std::string_view(column.node) != "ServerNameValue")
      continue;
    EXPECT_EQ(column.text({.values = {"Dawn"}}), "-") << column.node;
    EXPECT_NE(column.text({.values = {"Dawn", "Harbour 2"}}), "-") << column.node;
  }
}

TEST_F(RankScreen, TheWarForAreasHasTabsOfItsOwn) {
  // Two areas, of which the first is open. This has to be set before the screen opens, since the
  // choice of area lists depends on it.
  Datas<ClanWar>().ClanWarsInfo = PROTO_FLEET_CLANWARS::TSM_CLANWARS_INFO{
      .area = {PROTO_FLEET_CLANWARS::TArea{.areaid = 1, .isopen = true}, PROTO_FLEET_CLANWARS::TArea{.areaid = 2}}};
  auto& screen = Open<RankMainUILogic>(RankChoice{20, 408});
  Pass(0.5f);
  EXPECT_EQ(TextOf(screen, "Title"), Localise("ID_Rank_TerritorialRank"));
  EXPECT_EQ(RankFamilies(true).size(), 2u) << "the fleets and the players of the open area";
  EXPECT_NE(First(screen, "WarScoreValue"), "");
  Datas<ClanWar>().ClanWarsInfo = nullptr;
  // The same choice as above, but the area is ignored once there is no war.
  EXPECT_EQ(FindRankList(20, 408).family, T_Sort_ID) << "without a war: the usual lists";
}

TEST_F(RankScreen, AShipIsEnteredKeptCurrentAndWithdrawn) {
  // With no other captains in the room, his place and score move by what he does himself.
  server.room.roles = [] { return List<std::string>(); };   // nobody else
  const auto ship = AWarship::CreateDefaultWarship(11018, true, 10);
  ship->Warship->Rank = 10;
  ship->Warship->Equiped = 1;
  // The ship goes into the server's list as well as the client's: the client offers her for
  // choosing, and the server reckons her power.
  server.room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships = {*ship->Warship};
  Datas<Warships>().AddWarship(ship);
  auto& screen = Opened(26);
  Touch(screen, "AddShip");
  Pass(0.5f);
  auto& entry = GetUI<SandEnterShipUILogic>();
  EXPECT_EQ(TextOf(entry, "SureOkButton/Label"), Localise("ID_Cancel")) << "nothing is chosen yet";
  Touch(&CellOf(entry, "GuildGrid", 0));
  Touch(entry, "SureOkButton");
  Answer();
  EXPECT_FALSE(entry.IsVisible());
  // Read anew at each call. Text that is no number, such as "-", counts as 0, and the commas are
  // taken out of the score before it is read.
  const auto place = [&] { return ParseOrZero(TextsOf(screen, "MyRankValue")); };
  const auto score = [&] { return ParseOrZero(Replace(TextOf(screen, "OwnRankItem/ShipScore"), ",", "")); };
  const int before = score(), placeBefore = place();
  // He must not be first already, or the rise to place 1 below would show nothing.
  EXPECT_GT(placeBefore, 1);

  // Her power grows on the server alone. Going to the next tab and back shows the list again,
  // without his entering her a second time.
  standin::RaisePower(server.room, 11018, PROTO_WARSHIP::EFIGHT_CAPACITY_Warship, 200'000);
  Touch(&CellOf(screen, "ListGrid", 1));
  Touch(&CellOf(screen, "ListGrid", 0));
  Pass(0.3f);
  EXPECT_GT(score(), before) << "the list has it by itself";
  EXPECT_EQ(place(), 1);

  Touch(screen, "AddShip");
  Pass(0.5f);
  // With a ship entered, the same button takes her back, and nothing has to be chosen first.
  EXPECT_EQ(TextOf(entry, "SureOkButton/Label"), Localise("ID_WarshipRank_Withdraw"));
  Touch(entry, "SureOkButton");
  Answer();
  EXPECT_EQ(TextOf(screen, "OwnRankItem/ShipScore"), "-");
  EXPECT_EQ(std::ranges::count(Toasts(), Localise("ID_WarshipRank018")), 1);
}

TEST_F(RankScreen, AShipsPageTellsWhoIsBestWithHer) {
  (*server.room.numbers)["honour with ship 11018"] = 100'000;   // of their battles
  auto& screen = Open<HonorTypeRankLogic>(11018);
  Pass(0.5f);
  EXPECT_EQ(TextOf(screen, "Own/Row/Score"), "100000");
  EXPECT_EQ(TextOf(screen, "Own/Row/Name"), "Mara");
  EXPECT_NE(First(screen, "Score"), "");
}

TEST(RankBadges, ComeInBands) {
  // The cases lie at the edges, where a band that is off by one would show: 10 still ends the
  // first colour and 11 begins the second, 20 ends it and 21 begins the third. After 40 the
  // colours do not go on but return to the second.
  for (auto [rank, sprite] : {std::pair(1, "排行榜_第一名"),
                              {4, "排行榜_奖励颜色_1_u"},
                              {10, "排行榜_奖励颜色_1_d"},
                              {11, "排行榜_奖励颜色_2_u"},
                              {20, "排行榜_奖励颜色_2_d"},
                              {21, "排行榜_奖励颜色_3_u"},
                              {39, "排行榜_奖励颜色_4_c"},
                              {40, "排行榜_奖励颜色_4_d"},
                              {41, "排行榜_奖励颜色_2_u"}})
    EXPECT_EQ(GetRankSpriteAndColor(rank).sprite, sprite) << rank;
}

TEST_F(RankScreen, TheGuideTellsHowTheBestShipsAreFittedOut) {
  auto& guide = Open<WinningRateRankMainUILogic>();
  Pass(0.5f);
  // The names are copied before the touch, because the two ships change places: the second comes
  // to the middle and the best takes a stand at the side.
  const std::string best = TextOf(guide, "C_ShipInfo/ShipName"), second = TextOf(guide, "Two/ShipName");
  Touch(guide, "Two");
  Frame();
  EXPECT_EQ(TextOf(guide, "C_ShipInfo/ShipName"), second);
  EXPECT_EQ(TextOf(guide, "One/ShipName"), best);
  Touch(guide, "ShipInfoButton");
  Frame();
  EXPECT_FALSE(IsShown(guide, "One"));
  constexpr const char* kPanels[] = {"L_ShipMembers", "L_ShipPaintNew", "L_ShipWeapons", "L_ShipFitting"};
  for (int kind = 0; kind < 4; ++kind) {
    // The first kind is open already. Paints have a grid of their own, while the other three kinds
    // share one.
    if (kind) {
      Touch(&CellOf(guide, "TagGrid", kind));
      Frame();
    }
    Touch(&CellOf(guide, kind == 1 ? "PaintGrid" : "BuildGrid", 0));
    Frame();
    EXPECT_TRUE(IsShown(guide, kPanels[kind])) << kPanels[kind];
  }
  Touch(guide, "ReturnButton");
  Frame();
  // The ship he had chosen stays in the middle; the guide must not fall back to the best one.
  EXPECT_EQ(TextOf(guide, "C_ShipInfo/ShipName"), second) << "and back where he was";
}

TEST_F(RankScreen, ThePeakSeasonHasAListForEachTypeOfShip) {
  auto& peak = Open<NewPeakBattleRankUILogic>();
  Pass(0.5f);
  EXPECT_EQ(First(peak, "IntegralValue"), "3112");
  Touch(&CellOf(peak, "TagGrid", 2));
  Frame();   // battleships
  Touch(&CellOf(peak, "goSeasons", 1));
  Frame();
  EXPECT_NE(First(peak, "NameValue"), "");
  Touch(peak, "btnRankReWard");
  Pass(0.5f);
  EXPECT_TRUE(GetUI<NewPeakBattleRankingRewardUILogic>().IsVisible());
}

TEST_F(RankScreen, SomeListsHaveAPageOfTheirOwn) {
  auto& presents = Open<FlowerEggCollectRankUILogic>();
  Pass(0.5f);
  const std::string flowers = TextsOf(presents, "PresentsValue");
  Touch(&CellOf(presents, "ListGrid", 1));
  Pass(0.5f);
  // The flowers must not be empty, or any text on the other list would pass as different.
  EXPECT_TRUE(!flowers.empty() && TextsOf(presents, "PresentsValue") != flowers);
  auto& race = Open<NewBattlePeaksRankUILogic>();
  Pass(0.5f);
  EXPECT_EQ(First(race, "PointsValue"), "640");
}

TEST_F(RankScreen, NewsOfOtherThingsAskForNoListAnew) {
  Open<FlowerEggCollectRankUILogic>();
  Open<NewPeakBattleRankUILogic>();
  Open<KingStrongestMainUILogic>();
  Pass(0.5f);
  int asked = 0;
  const auto send = gLink.send;
  // Counts whatever is sent, not rankings alone, and passes it on, so the screens go on working.
  gLink.send = [&](Command command, std::string body) {
    ++asked;
    send(command, body);
  };
  // From the top screen down, in the reverse of the order in which they were opened, so that each
  // is uncovered when its turn comes.
  for (const char* name : {"KingStrongestMainUILogic", "NewPeakBattleRankUILogic", "FlowerEggCollectRankUILogic"}) {
    SCOPED_TRACE(name);
    EXPECT_TRUE(IsOpenByName(name));
    // Closing a screen may let the one below ask for something as it comes into view; that is not
    // counted, just what the refresh causes.
    asked = 0;
    GameManager::UIManager().Reflesh();
    EXPECT_EQ(asked, 0);
    CloseByName(name);
    Pass(0.5f);
  }
  gLink.send = send;
}

TEST_F(RankScreen, TheMostBelovedStandThereAgainIfTheyWereShownLast) {
  auto& screen = Open<KingStrongestMainUILogic>();
  Pass(0.5f);
  Touch(&CellOf(screen, "FamilyGrid", 1));
  Pass(0.5f);
  // Closed by its own button; the tab that was chosen last has to outlive that and be marked when
  // the screen opens again.
  Touch(screen, "CloseButton");
  Pass(0.5f);
  Open<KingStrongestMainUILogic>();
  Pass(0.5f);
  EXPECT_TRUE(GetUIGameObject(CellOf(screen, "FamilyGrid", 1), "Background")->IsActive());
}

TEST_F(RankScreen, WhoLooksAtAKingsPageComesBackToWhatStoodAboveThePodium) {
  auto& screen = Open<KingStrongestMainUILogic>();
  Pass(0.5f);
  Touch(screen, "FirstPanel");
  Pass(0.5f);
  // First another window covers the screen and goes again: the king's page stays. Then the screen
  // is closed and opened anew: the page is gone. The order matters, as closing first would leave
  // no page to cover. In both cases the list still begins with place 4.
  for (const bool isCovered : {true, false}) {   // else closed, and opened anew
    if (isCovered)
      OpenByName("EmailUILogic");
    else
      screen.Close();
    Pass(0.5f);
    if (isCovered)
      CloseByName("EmailUILogic");
    else
      Open<KingStrongestMainUILogic>();
    Pass(0.5f);
    EXPECT_EQ(IsShown(screen, "DetailsBox"), isCovered);
    EXPECT_EQ(First(screen, "RankingValue"), "4");
  }
}

TEST_F(RankScreen, KingsAndStrangersHaveNoRowBelowTheKingsList) {
  auto& screen = Open<KingStrongestMainUILogic>();
  Pass(0.5f);
  // Place 0 is a stranger without a rank, and 2 stands on the podium, so neither gets a row below.
  // 49 is beyond the first three and does.
  for (const auto& [place, isListed] : {std::pair(0u, false), {2u, false}, {49u, true}}) {
    Receive(SM_RANKING_RESULT, {.ranking_type = eRankingType_Ladder_TheStrongestKing_Role,
                                .own_rank = place,
                                .own_row = TRankingResultRow{.rank = place}});
    EXPECT_EQ(IsShown(screen, "OwnRankItem"), isListed) << place;
  }
}

TEST_F(RankScreen, AKingChoosesHisShipAndHisWord) {
  const auto ship = AWarship::CreateDefaultWarship(11018, true, 10);
  ship->Warship->Rank = 10;
  ship->Warship->Equiped = 1;
  Datas<Warships>().AddWarship(ship);
  auto& screen = Open<KingStrongestMainUILogic>();
  Pass(0.5f);
  EXPECT_EQ(First(screen, "RankingValue"), "4") << "the first three stand above";
  Touch(&CellOf(screen, "ListGrid", 1));
  Pass(0.5f);   // teams: his is the first
  const auto touchFirst = [&] {
    // Each page has a podium with the same names, so the search is limited to the second page, the
    // one for teams.
    Touch(GetUIGameObject(*GetUIGameObject(*screen.GetGameObject(), "Pages")->Child(1), "FirstPanel"));
    Pass(0.5f);
  };
  touchFirst();
  EXPECT_FALSE(IsShown(screen, "DetailsButton")) << "it is he himself";
  Touch(screen, "UpdateSayingButton");
  Pass(0.5f);
  const auto field = GetUIGameObject(*screen.GetGameObject(), "SayingInput")->Get<InputField>();
  // One letter more than the sixty that are allowed, so the panel has to stay open with his text
  // unsent.
  field->Set(std::string(61, 'a'));
  Touch(screen, "UpdateButton");
  EXPECT_TRUE(IsShown(screen, "SayingPanel")) << "thirty Chinese letters, or sixty others";
  field->Set("Fair winds");
  // The refresh comes between writing and sending; it must neither empty the field nor close the
  // panel.
  GameManager::UIManager().Reflesh();   // news come at any time
  Touch(screen, "UpdateButton");
  Pass(0.5f);
  EXPECT_FALSE(IsShown(screen, "SayingPanel"));
  EXPECT_EQ(First(screen, "ThekingIsSayings"), "“Fair winds”");
  touchFirst();
  Touch(screen, "SelectShipButton");
  Pass(0.5f);
  Touch(&CellOf(screen, "ShipGrid", 0));
  Pass(0.5f);
  // The mark is looked for after the server has had time to answer the choice.
  EXPECT_TRUE(GetUIGameObject(CellOf(screen, "ShipGrid", 0), "Chosen")->IsActive());
}

TEST_F(RankScreen, TheLadderOfWhoFightsAloneCountsTheseBattles) {
  // The score puts him first in each list, so the row at place 1 is his. The battles are 212 alone
  // and 106 in teams, 318 together; as all three differ, a list that took the wrong count would be
  // noticed.
  auto& role = *server.room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  role.LadderScore_single = role.LadderScore_team = 99999;   // the first
  role.LadderFightCount = 318;
  role.LadderFightCount_single = 212;
  role.LadderFightCount_team = 106;
  for (const auto& [list, battles] : {std::pair(eRankingType_Ladder_Rank_Role, 212u),
                                      {eRankingType_Ladder_TheStrongestKing_Role, 212u},
                                      {eRankingType_Ladder_Rank_Team, 106u}}) {
    // Asked of the server's own reckoning, with no screen between, so a failure here lies in how
    // the row is made.
    const TRankingResultRow row = standin::RowAt(server.room, list, 1);
    EXPECT_EQ(row.role_id.Get(), server.room.role) << list;
    EXPECT_EQ(row.value2, battles) << list;
  }
}
