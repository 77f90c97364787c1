// The festival at sea.
#include "tools/standin/servers/topics/activities/festival.h"
#include "data/global/carnival/festival_pve.h"
#include "data/global/carnival/festival_rules.h"
#include "data/global/player/currencies.h"
#include "data/tables/meta_data.h"
#include "events/festival/FestivalPVEMainUILogic.h"
#include "events/festival/TowerChoice.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdFestivalPVE.h"
#include "tables/StdFestivalPVEDetail.h"
#include "tables/StdFestivalPVEParam.h"
#include "tables/StdFestivalPVEReward.h"
#include "tables/StdGlobalPVE.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/framework/lookup.h"
using namespace PROTO_FESTIVAL_PVE;

namespace {
// A captain of level 60 has three ships, and the festival's data have been asked for, before a
// test begins. Tests change what the room keeps and then send it, so that the client hears of it
// like any other news.
struct Festival : Lobby, testing::Test {
  Festival() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    for (std::uint32_t ship : {11003, 12003, 13003})
      room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST)
          .Warships.push_back(PROTO_WARSHIP::TWarshipData{.StdWarshipID = ship, .Rank = 1, .Equiped = 1});
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
    SendServerSpringFestivalPVEInfo();
  }
  // This is the kept record itself, not a copy, so changes stay for later messages. It needs the
  // first entry of the festival's list to be there.
  TFestivalPveInfo& Tower() { return *room.Kept(SCM_FESTIVAL_PVE_INFO).FestivalPveInfo[0]; }
  // Marks a floor as passed with commander 15 and two of the three ships, uses up one entry of
  // today and sends the news. An unsigned number means a floor and a float means seconds: Pass(1u)
  // passes floor 1, while Pass(1.f) waits one second.
  void Pass(std::uint32_t floor) {   // with these on board
    Tower().ClimbingTower->Layers.push_back(TLayer{
        .Layer = floor, .IsPass = true, .UseCommanderID = 15, .UseWarshipStdID = {11003, 12003}, .TodayJoinNum = 1});
    Tower().ClimbingTower->HistoryTopLayer = floor;
    room.Send(SCM_FESTIVAL_PVE_UPDATE, {.FestivalPveInfo = {Tower()}});
  }
  using Interface::Pass;
  static int Diamonds() { return Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Diamond); }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}   // namespace

TEST_F(Festival, TheTiersFollowTheScore) {
  // A tier begins exactly at its lower bound: 2999 is still tier 1 and 3000 is tier 2. Above 40000
  // there is no further tier, so 90000 stays at 5.
  const List<std::pair<std::uint32_t, int>> tiers{{0, 1},    {500, 1},   {2999, 1},  {3000, 2},  {7999, 2},
                                                  {8000, 3}, {18000, 4}, {39999, 4}, {40000, 5}, {90000, 5}};
  for (const auto& [score, tier] : tiers) EXPECT_EQ(FestivalTier(score), tier) << score;
}

TEST_F(Festival, APassedFloorLeadsToTheNextAndKeepsItsCrew) {
  auto& screen = Open<FestivalPVEMainUILogic>(int(FestivalMode::Tower));
  Pass(0.5f);
  auto& tower = screen.Tower();
  EXPECT_EQ(tower.CurSelectLayer(), 1);
  EXPECT_EQ(TextOf(tower, "lblAddButton"), Localise("ID_FestivalPveSingle_CanEnterTimes", 3));
  Pass(1u);
  EXPECT_EQ(tower.CurSelectLayer(), 2);
  // The crew of the passed floor is offered again for the next one.
  EXPECT_EQ(SailedInTower().ships, (List<std::uint32_t>{11003, 12003}));
  // Floor 1 has used one of its 3 entries, so going back to it shows 2.
  tower.ResetselectLayer(1);
  EXPECT_EQ(TextOf(tower, "lblAddButton"), Localise("ID_FestivalPveSingle_CanEnterTimes", 2));
  SendServerSpringFestivalPVEInfo();   // news of others change nothing that he has chosen
  EXPECT_EQ(tower.CurSelectLayer(), 1);
}

TEST_F(Festival, AnEntryIsBoughtForTheFloorThatHeWasAskedAbout) {
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 100);
  auto& tower = Open<FestivalPVEMainUILogic>(int(FestivalMode::Tower)).Tower();
  Pass(0.5f);
  Touch(tower, "btnAddTimes");
  // The floor is passed while the question is still open, which moves the choice to floor 2. The
  // purchase must still go to floor 1: 3 - 1 + 1 is 3. Bought for the chosen floor instead, it
  // would leave 2 on the first and 4 on the second.
  Pass(1u);
  ASSERT_EQ(tower.CurSelectLayer(), 2);
  Answer();
  EXPECT_EQ(FestivalEntriesLeft(*FestivalBattle(FestivalMode::Tower, 1)), 3) << "3, one used, one bought";
  EXPECT_EQ(FestivalEntriesLeft(*FestivalBattle(FestivalMode::Tower, 2)), 3);
}

TEST_F(Festival, ACallSaysWhichBattleItIsFor) {
  using namespace PROTO_SOCIAL_TEAM;
  const auto battle = FestivalBattle(FestivalMode::Survival);
  // The call comes before the screen is open, so it has to be kept until the page for teams shows
  // it.
  Receive(
      SCM_TEAM_CHAT_INVITE,
      {.Role = stRole{.RoleName = "Ann"},
       .Chat_TeamInfo = stTeamChatInfo{
           .TeamID = "7", .Team_Type = ETeamType_PVE, .Member_Count = 2, .PVEID = std::uint32_t(battle->LogicMapID)}});
  auto& screen = Open<FestivalPVEMainUILogic>();
  Pass(0.5f);
  Touch(screen, "btnTeamModel");
  Pass(0.5f);
  const std::string call = GetUIGameObject(CellOf(screen, "grdPveInvitation", 0), "lblBattle")->Get<Label>()->text,
                    name = ToText(GetMetaData<StdGlobalPVE>(battle->LogicMapID)->Name);
  // The call brings 2 members and a battle's id. The 5 isn't in the message, so the screen has to
  // find the size of the team by itself.
  EXPECT_TRUE(call.find(name) != call.npos && call.ends_with("2/5")) << call;
}

TEST_F(Festival, EntriesCostDiamondsFiveTimesADay) {
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 500);
  const int before = Diamonds();
  // Seven are asked for and five are sold, for 5 * 30 = 150 diamonds. All seven would cost 210 of
  // the 500, so it is the day's limit that stops him and not his purse. The 3 entries of the day
  // and the 5 bought make 8.
  for (int i = 0; i < 7; ++i) SendServerSpringFestivalPVEBuyJoinNum(1, 3);
  EXPECT_EQ(before - Diamonds(), 5 * 30);
  EXPECT_EQ(FestivalEntriesLeft(*FestivalBattle(FestivalMode::Tower, 3)), 8);
}

TEST_F(Festival, ItSaysWhichBattlesAreItsOwn) {
  constexpr int kNewTower = 41;
  auto tower = *FestivalRow(FestivalMode::Tower);
  auto festival = *CurrentFestival();
  // The tower gets a new id and the festival is pointed to it. Both rows must change together,
  // because the tower is looked up through the festival's own list of battles.
  tower.ID = festival.PVEID1 = kNewTower;
  SetMetaData(tower);
  SetMetaData(festival);
  EXPECT_EQ(FestivalRow(FestivalMode::Tower)->ID, kNewTower);
  // The other battle must still be found by its type, although the tower's id has changed.
  EXPECT_EQ(FestivalRow(FestivalMode::Survival)->PVEType, int(FestivalMode::Survival));
}

TEST_F(Festival, TheBestTimeMarksItsPrize) {
  EXPECT_EQ(SurvivalPrize()->Time, 1);        // whoever takes part
  // A prize needs more than its time: 600 seconds still give the one for 360, and 601 give the one
  // for 600.
  standin::HeldOut(room, 600, room.time());   // exactly ten minutes don't reach that prize yet
  EXPECT_EQ(SurvivalPrize()->Time, 360);
  standin::HeldOut(room, 601, room.time());
  EXPECT_EQ(SurvivalPrize()->Time, 600);
  EXPECT_GT(Datas<FestivalPve>().FestivalPveInfo->ScoreGet, 0u);
}

TEST_F(Festival, APrizeThatTheRulesLackIsNotShownAsAnother) {
  // The kind belongs to this test alone, so the first cell of the list is the row set here. It has
  // one prize that the tables know and one that they don't.
  constexpr int kKind = 77, kUnknown = 999'999'999, kOwnPrize = 2111;
  SetMetaData(StdFestivalPVEReward{.ID = kKind,
                                   .AwardType = kKind,
                                   .RewardItem1 = kOwnPrize,
                                   .RewardNum1 = 1,
                                   .RewardItem2 = kUnknown,
                                   .RewardNum2 = 1});
  OpenByName("FestivalPVERewardIntroduceUILogic", kKind);
  Pass(0.3f);
  const UIBase& screen = *UIByName("FestivalPVERewardIntroduceUILogic");
  int shown = 0;
  // Cells that are switched off are still children, so only the active ones are counted. The
  // unknown prize must not fill a cell with something else.
  for (const auto& prize : GetUIGameObject(CellOf(screen, "EndlessGrid", 0), "RewardGrid")->Children())
    shown += prize->IsActiveInHierarchy();
  EXPECT_EQ(shown, 1);
}

TEST_F(Festival, RankingsShowSharedPlacesOnce) {
  auto& screen = Open<FestivalPVEMainUILogic>();
  Pass(0.5f);
  const std::string places = TextsOf(screen, "lblIndex");
  // Three captains share place 3, so the number stands once and two empty labels follow. The next
  // number is 6, because the shared ones use up 3, 4 and 5.
  EXPECT_TRUE(places.find("3, , , 6, ") != places.npos) << places;
}

TEST_F(Festival, TheRankingThatHeReadsStaysBehindAnotherPage) {
  auto& screen = Open<FestivalPVEMainUILogic>();
  Pass(0.5f);
  Touch(screen, "btnRankSingle");
  OpenByName("EmailUILogic");
  Pass(1.f);
  // The other page must really have hidden the festival, or coming back to it would prove nothing.
  ASSERT_FALSE(screen.IsVisible());
  GameManager::UIManager().BackUIFrame();
  Pass(1.f);
  EXPECT_TRUE(IsShown(screen, "PrefabSingleRank"));
}

TEST_F(Festival, HisPlaceFollowsFromWhatHeHasWon) {
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Name = "me";
  for (const std::uint32_t score : {0, 999}) {
    // The score is set before the screen is opened, because the screen is opened anew for each
    // score and shows what it hears then.
    room.Kept(SCM_FESTIVAL_PVE_INFO).ScoreGet = score;
    auto& screen = Open<FestivalPVEMainUILogic>();
    Pass(0.5f);
    // The lookup goes through the team's ranking first, so that it finds the row belonging to that
    // page.
    const auto own = GetUIGameObject(*GetUIGameObject(*screen.GetGameObject(), "PrefabTeamRank"), "OwnRankItem");
    EXPECT_EQ(own->IsActive(), score > 0);
    if (score) EXPECT_EQ(TextOf(screen, "PrefabTeamRank/OwnRankItem/lblTime"), "999");
    screen.Close();
  }
}

TEST_F(Festival, BothAnswersOfItsShopEndTheWait) {
  int ended = 0;
  // The function that ends the wait is replaced by a counter. Even empty answers must call it,
  // once for the shop and once for its update.
  gLink.hideWaiting = [&] { ++ended; };
  Receive(SCM_FESTIVAL_PVE_SHOP, {});
  Receive(SCM_FESTIVAL_PVE_SHOP_UPDATE, {});
  EXPECT_EQ(ended, 2);
}

TEST_F(Festival, TheStrongestPetsAreOfferedFirst) {
  using namespace PROTO_POKEMON;
  // By level alone Weak would come first with 90, but it has no stars given and goes last. Old and
  // Young have 3 stars each, and there the level decides, 9 before 1.
  room.Kept(SM_POKEMON_LIST).pokemon_list = {
      TPokemonData{.pokemon_uid = 1, .pokemon_stdid = 2, .pokemon_name = "Weak", .pokemon_lv = 90, .warshipid = 11003},
      TPokemonData{.pokemon_uid = 2, .pokemon_stdid = 1, .pokemon_name = "Old", .pokemon_lv = 9, .pokemon_starlv = 3},
      TPokemonData{
          .pokemon_uid = 3, .pokemon_stdid = 2, .pokemon_name = "Young", .pokemon_lv = 1, .pokemon_starlv = 3}};
  Send(CM_POKEMON_LIST);
  const auto& choice = Open<FestivalPVEPetSelectUILogic>(0);
  Pass(0.5f);
  EXPECT_EQ(TextsOf(choice, "ItemName"), "Old, Young, Weak");
}

TEST_F(Festival, AShipThatIsGoneLeavesHerPlaceEmpty) {
  // This leaves a crew of 11003 and 12003 on floor 1 while both ships are still there.
  Pass(1u);
  for (const auto& ship : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
    if (ship->StdWarshipID == 11003) ship->Rank = 0;
  room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
  auto& screen = Open<FestivalPVEMainUILogic>(int(FestivalMode::Tower));
  Pass(0.5f);
  screen.Tower().ResetselectLayer(1);
  Touch(screen.Tower(), "btnPlayGame");
  Pass(0.3f);
  // No other ship may take the empty place by itself, so starting the battle only asks him to
  // choose his main ships.
  EXPECT_EQ(Toasts().back(), Localise("ID_FestivalPveSingle_PleaseSelectMainShips"));
}
