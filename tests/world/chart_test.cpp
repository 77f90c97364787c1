// The sea chart of the war: where grids lie, whose they are, which ships are drawn, and how a place changes hands.
#include "data/global/records.h"
#include "data/global/worldmap/war_rallies.h"
#include "engine/view/sea_chart.h"
#include "handlers/worldmap/rallies.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "tests/world/sea_war.h"
#include "world/map/Map.h"
#include "world/map/SLGMapLogicManager.h"
#include "world/map/war_places.h"
using namespace PROTO_SOCIAL_SLG_WAR;

// Checks the geometry of the war map, what is drawn on it and how its records follow the server.
// The Chart tests work without the fixture of the war. The SeaWar tests either hand in messages
// with Receive or send a player's orders, and then read WarMap, WarTeams, WarMarches and
// WarRallies. Where an order sets ships moving, ArriveNow has to come before the checks of who
// holds the place.
TEST(Chart, GridsAreDiamonds) {
  for (const Cell cell : {Cell{1, 1}, {64, 1}, {1, 64}, {53, 44}, {64, 64}}) {
    EXPECT_EQ(PosToCellCenter(CellCenterToPos(cell)), cell);
    EXPECT_EQ(OntoMap(CellCenterToPos(cell)), CellCenterToPos(cell));
    EXPECT_EQ(SLGWarMapDataIdToPos(SLGWarMapPosToDataId(cell)), cell);
  }
  const glm::vec2 step = CellToWorld({11, 10}) - CellToWorld({10, 10});
  // One cell along x moves half a unit across and a quarter along y, so a diamond is twice as wide
  // as it is high.
  EXPECT_EQ(step, glm::vec2(0.5f, 0.25f));
  const glm::vec2 onBorder = OntoMap({500, -300});   // a target outside goes onto the border
  EXPECT_NE(onBorder, glm::vec2(500, -300));
  // A point already on the border has to stay there when it is clamped again; the 0.01 leaves room
  // for rounding.
  EXPECT_LT(glm::distance(OntoMap(onBorder), onBorder), 0.01f);
}

TEST_F(SeaWar, OwnGridsAreThoseThatAreOursNow) {
  const auto held = [] { return Datas<WarMap>().MySLGCountryInfo()->OccupiedGrids; };
  const auto isHeld = [&](std::uint32_t grid) { return AnyOf(held(), [=](auto one) { return one == grid; }); };
  const std::uint32_t own = Datas<WarMap>().MyCountryId();
  ASSERT_EQ(own, 1u);
  Receive(SCM_SLGWAR_GRID_OCCUPY, {.GridInfo = TGridInfo{.GridID = kFishery, .CountryID = own, .Type = 6}});
  EXPECT_TRUE(isHeld(kFishery));
  // Fishery goes to country 3, while ours is 1. The update must also take the grid out of
  // OccupiedGrids, not just change its owner.
  Receive(SCM_SLGWAR_GRID_UPDATE, {.GridInfo = TGridInfo{.GridID = kFishery, .CountryID = 3, .Type = 6}});
  EXPECT_FALSE(isHeld(kFishery));
}

TEST_F(SeaWar, APlaceShowsTheBuildingThatTheServerNames) {
  constexpr std::uint32_t kDockyard = 8;
  Datas<WarMap>() = {};
  // The line above replaces the whole record, so the war has to be marked as open again.
  Datas<WarMap>().IsOpen = true;
  EXPECT_TRUE(PictureOfPlace(kFishery).starts_with("fishery_")) << "by the rules, until it was heard";
  EXPECT_EQ(TypeOfPlace(kFishery), 6);
  // The message gives 8 as building and as type, and both picture and type must now follow it
  // instead of the 6 found before.
  Receive(SCM_SLGWAR_GRID_UPDATE,
          {.GridInfo = TGridInfo{.GridID = kFishery, .BuildingID = kDockyard, .Type = kDockyard}});
  EXPECT_TRUE(PictureOfPlace(kFishery).starts_with("dockyard_"));
  EXPECT_EQ(TypeOfPlace(kFishery), int(kDockyard)) << "its name, too";
}

TEST_F(SeaWar, AWayLeadsOverOwnWatersAlone) {
  auto& held = Datas<WarMap>().MySLGCountryInfo()->OccupiedGrids;
  const auto isWay = [](int from, int to) { return Datas<WarMap>().IsMapGridReachable(from, to); };
  // An id is x times 1000 plus y, so 10010 is cell (10,10) and 11011 is (11,11). The straight way
  // to (10,13) runs over (10,11) and (10,12).
  held = {10010, 10011, 10012, 11010, 11011};
  EXPECT_TRUE(isWay(10010, 10013)) << "the last grid needn't be ours";
  EXPECT_FALSE(isWay(10010, 20020));
  EXPECT_FALSE(isWay(10009, 10011)) << "the first must be";
  // Now (10,12) is cut off, since (11,11) lies diagonally to it and that is no step. 10011 itself
  // can still be a target, as a target needn't be held.
  std::erase(held, 10011u);
  EXPECT_FALSE(isWay(10010, 10013));
  EXPECT_TRUE(isWay(10010, 10011)) << "another way round";
}

TEST(Chart, MistHidesWhatIsntUncovered) {
  OpenMetaData();
  SceneObject sheet;
  Map map(sheet);
  const auto isHidden = [&](Cell cell) {
    // Grids lie row by row, so a cell's index is y times the side plus x.
    return (map.Chart().grids[std::size_t(cell.y * map.Chart().side + cell.x)].marks & view::SeaChart::Hidden) != 0;
  };
  map.CreateFog();
  map.AddMaskPoint({3, 4});
  // The mirrored cell is checked as well, so a mix-up of x and y in uncovering would show.
  EXPECT_TRUE(isHidden({4, 3}));
  EXPECT_FALSE(isHidden({3, 4}));
}

TEST_F(SeaWar, TenMarchesAreDrawnTheOwnAmongThem) {
  SLGMapLogicManager lines;
  TSCM_SLGWAR_MOVE_ALL all;
  for (std::uint32_t i = 0; i < 12; ++i) {
    const bool isOwn = i >= 9;   // the last three
    if (isOwn) {
      // Marches m9 to m11 get copies of the player's teams 0 to 2. These updates come before the
      // list of marches, so that his own can be told from the others in it.
      TSLGWarTeam team = *Datas<WarTeams>().RoleWarTeam[i - 9];
      team.MapTeamID = Format("m{0}", i);
      team.Status = TeamMoves;
      Receive(SCM_SLGWAR_TEAM_UPDATE, {.SLGWarTeam = team});
    }
    // The foreign ones spread over countries 1 to 3, so m0, m3 and m6 belong to his country
    // without being his.
    all.Movingteams.push_back(TMovingTeamDetail{.MapTeamID = Format("m{0}", i), .CountryID = isOwn ? 1u : 1 + i % 3});
  }
  Receive(SCM_SLGWAR_MOVE_ALL, all);
  const auto isShown = [&](const std::string& team) {
    return AnyOf(lines.Shown(), [&](const std::string& one) { return one == team; });
  };
  EXPECT_EQ(lines.Shown().size(), 10u);
  EXPECT_TRUE(isShown("m9") && isShown("m10") && isShown("m11"));
  Receive(SCM_SLGWAR_MOVING_TEAM_REMOVE, {.MapTeamID = "m10"});
  // Eleven marches are left after m10 is gone, still more than the ten that are drawn.
  EXPECT_EQ(lines.Shown().size(), 10u) << "a waiting one takes its place";
}

TEST_F(SeaWar, APlaceIsTakenHeldAndGivenUp) {
  const auto team = [] { return Datas<WarTeams>().RoleWarTeam[0]; };
  SendSLGTeamAttack({Team(0)}, kFishery);
  ASSERT_EQ(team()->Status, std::uint32_t(TeamMoves));
  const auto march = Datas<WarMarches>().GetMapMoveTeam(team()->MapTeamID);
  ASSERT_TRUE(march);
  // 35 seconds for seven grids make five seconds a grid.
  EXPECT_EQ(march->ArriveTime - march->StartTime, 35u);   // seven grids
  EXPECT_EQ(GetMapMoveTeamType(*march), MarchOwner::Player);

  ArriveNow();
  EXPECT_EQ(Datas<WarMap>().GetMapGridInfo(kFishery)->CountryID, 1u);
  EXPECT_EQ(team()->Status, std::uint32_t(TeamIsStationed));
  EXPECT_EQ(Datas<WarReports>().SLGWarFightRecords.size(), 1u);

  SendSLGTeamExit({Team(0)});
  EXPECT_EQ(team()->Status, std::uint32_t(TeamWaits));
  EXPECT_EQ(Datas<WarTeams>().GetRoleTeamOccpiedGridNum(), 0);
}

TEST_F(SeaWar, AGatheringSailsTogether) {
  SendSLGStartFightGroup(kFishery, 0, {Team(0)}, 0);
  SendSLGGetFightGroupList();
  const auto own = Datas<WarRallies>().GetMapWarFightInfoByType(Channel_My);
  ASSERT_EQ(own.size(), 1u);
  EXPECT_EQ(Datas<WarTeams>().RoleWarTeam[0]->Status, std::uint32_t(TeamGathers));
  // Departure ends the gathering, so it leaves the list at once, while the place changes hands
  // only on arrival.
  SendSLGWarGetFightGroupDepart(own[0]->FightGroupID);
  EXPECT_TRUE(Datas<WarRallies>().GetMapWarFightInfoByType(Channel_My).empty());
  ArriveNow();
  EXPECT_EQ(Datas<WarMap>().GetMapGridInfo(kFishery)->CountryID, 1u);
}
