// The whole map of the war in a running client: what the server is asked, and what follows the finger.
#include <set>

#include "core/stages/stage_manager.h"
#include "data/global/worldmap/war_marches.h"
#include "engine/view/canvas.h"
#include "engine/view/sea_chart.h"
#include "engine/widgets/interface.h"
#include "engine/world/audio_source.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarBuilding.h"
#include "tables/StdSLGWarCountry.h"
#include "tables/StdSLGWarMap.h"
#include "tests/fixtures/running_client.h"
#include "world/map/SLGMapSubSystem.h"
#include "world/map/WarSea.h"
#include "world/map/war_places.h"
using namespace PROTO_SOCIAL_SLG_WAR;

// Starts a client on the war map with its outgoing link replaced by a recorder. Requests for map
// areas are counted by grid in grids, other commands are appended to asked in the order they were
// sent, and nothing is passed on. No answer comes by itself, so a test plays the server through
// Tell, and OpenMap tells enough to bring up the view. Time moves only with Pass, which has to
// follow whatever a test sets going. The recorder refers to the fixture, so the former link is put
// back when the test ends.
struct MapVisit : RunningClient {
  static constexpr std::uint32_t kCapital = 53044;

  MapVisit() {
    mBefore = std::exchange(gLink.send, [this](Command command, const std::string& body) {
      // One request may name many grids. Each naming counts, so a grid that is named twice shows
      // up as 2 whether it came in one request or in two.
      if (command == CSM_SLGWAR_MAP_AREA)
        for (const std::uint32_t grid : Decode<TCSM_SLGWAR_MAP_AREA>(body).GridIDs) ++grids[grid];
      else
        asked += Format("{0}/{1} ", command.module, command.number);
    });
    StageManagerSubsystem::EnterSLGStage();
    // The requests made on entering have to be out by now, because EachGridIsAskedForOnce reads
    // them before it does anything else.
    Pass(0.5f);
  }
  ~MapVisit() override { gLink.send = mBefore; }
  // Body is taken from the command alone. The type_identity_t keeps the second parameter out of
  // the deduction, so callers can pass bare braces, even {}.
  template <class Body>
  void Tell(FromServer<Body> command, const std::type_identity_t<Body>& body) {
    Dispatch(command, Encode(body));
  }
  // Tells the role first, then where the capital of its country lies, and the marches last: areas
  // are only asked for once those are known.
  SLGMapManager& OpenMap() {
    Tell(SCM_SLGWAR_ROLE_INFO, {.BaseInfo = TSLGWarRole{.RoleID = "me", .CountryID = 1}});
    Tell(SCM_SLGWAR_COUNTRY_INFO,
         {.CountryInfos = {PROTO_SOCIAL_SLG_WAR::TCountryInfo{.ID = 1, .MainCityGridID = kCapital}}});
    Tell(SCM_SLGWAR_MOVE_ALL, {});
    Pass(2);
    return SLGMapSubSystem::Current()->View();
  }

  std::string asked;
  Dict<std::uint32_t, int> grids;   // how often each was asked for

 private:
  std::function<void(Command, const std::string&)> mBefore;
};

TEST_F(MapVisit, EachGridIsAskedForOnce) {
  const std::string first = "147/1 147/3 147/4 149/8 147/6 147/16 ";
  EXPECT_EQ(asked, first);
  SLGMapManager& view = OpenMap();
  EXPECT_LT(glm::distance(view.Place(), CellCenterToPos(SLGWarMapDataIdToPos(kCapital))), 0.01f);
  // The view is led to four corners and then to {53, 44}, with time at each stop to ask for what
  // came into sight.
  for (const Cell corner : {Cell{1, 1}, {64, 1}, {64, 64}, {1, 64}, {53, 44}}) {
    view.SetPosXY(CellCenterToPos(corner));
    Pass(0.2f);
  }
  EXPECT_GT(grids.Count(), 100u);
  for (const auto& [grid, times] : grids) {
    EXPECT_EQ(times, 1) << grid;
    EXPECT_TRUE(IsGridInMap(SLGWarMapDataIdToPos(int(grid)))) << grid;
  }
  asked.clear();
  OnReceiveDepotServerEnd();   // after a cut all is asked again
  // Only the beginning is compared, since more requests may follow the first six.
  EXPECT_EQ(asked.substr(0, first.size()), first);
  const std::size_t known = grids.Count();
  Pass(0.2f);
  // The view hasn't moved since the cut, so counts may rise but no new grid may appear.
  EXPECT_EQ(grids.Count(), known);
  // Only some grids are asked for again, so it's enough that one of them has reached 2.
  int twice = 0;
  for (const auto& [grid, times] : grids) twice += times == 2;
  EXPECT_GT(twice, 0);
}

TEST_F(MapVisit, MarchesThatEndedDuringACutAreGone) {
  OpenMap();
  // Tells a complete list of marches with a single team in it and returns the names of the lines
  // that are then on the map.
  const auto tell = [this](const std::string& ends) {
    Tell(SCM_SLGWAR_MOVE_ALL,
         {.Movingteams = {TMovingTeamDetail{.MapTeamID = ends, .SourceGridID = kCapital, .TargetGridID = 53047}}});
    return SLGMapSubSystem::Current()->MoveLines();
  };
  EXPECT_EQ(tell("first"), List<std::string>{"first"});
  // No later message mentions this team, so only the cut itself can make the client forget it.
  Tell(SCM_SLGWAR_STATIONED_TEAM_APPEND, {.GridID = 53047, .MapTeamID = "left since"});
  OnReceiveDepotServerEnd();
  EXPECT_EQ(tell("second"), List<std::string>{"second"});
  EXPECT_EQ(Datas<WarMarches>().GetStationedTeamInfo(53047), "");
}

TEST_F(MapVisit, WhatOneHoldsStaysUnderTheFinger) {
  SLGMapManager& view = OpenMap();
  const glm::vec2 finger{40, -30};
  const glm::vec2 before = view.ScreenToPoint(finger);
  PointerDown(0, finger);
  Pass(0.05f);
  // Forty steps of 5 make 200 in all, spread over two seconds like a real drag.
  for (int step = 1; step <= 40; ++step) {
    PointerMoved(0, finger + glm::vec2(5 * step, 0));
    Pass(0.05f);
  }
  // Measured before the finger is lifted, so that nothing the map does after the release counts.
  // The point that lay under the finger should now be about 200 further right.
  const glm::vec2 moved = view.PointToScreen(before) - finger;
  PointerUp(0, finger + glm::vec2(200, 0));
  Pass(0.05f);
  EXPECT_NEAR(moved.x, 200, 16);   // but for the few that begin a drag
  EXPECT_NEAR(moved.y, 0, 1);
}

TEST_F(MapVisit, WhoHoldsForLongDoesntClick) {
  SLGMapManager& view = OpenMap();
  // The long hold comes first, because a flight begun by the short one could still be under way
  // when the other is checked.
  for (const float seconds : {6.f, 0.2f}) {
    PointerDown(0, {40, -30});
    Pass(seconds);
    PointerUp(0, {40, -30});
    Pass(0.05f);
    EXPECT_EQ(view.IsAutoMove(), seconds < 5) << "a click flies to its grid";
  }
}

TEST_F(MapVisit, OtherRulesHaveOtherPlacesAndCountries) {
  constexpr int kPlace = 53047, kFisheries = 6, kEleventh = 11;
  StdSLGWarBuilding yard = *GetMetaData<StdSLGWarBuilding>(kFisheries);
  yard.ResName = "yard";
  SetMetaData(yard);
  StdSLGWarMap place = *GetMetaData<StdSLGWarMap>(kPlace);
  place.BuildingID1 = place.Type = kFisheries;
  place.Level = 12;
  SetMetaData(place);
  // A copy of country 1 under another ID, so that an eleventh country exists beside it with a
  // picture, flag and colour of its own.
  StdSLGWarCountry eleventh = *GetMetaData<StdSLGWarCountry>(1);
  eleventh.ID = kEleventh;
  eleventh.CountryPicture = "palace";
  eleventh.CountryFlag = "flag_3";
  eleventh.CountryColour = "colour_of_the_dusk";
  SetMetaData(eleventh);

  OpenMap();
  TSCM_SLGWAR_COUNTRY_INFO all;
  // Each capital lies 3 times its country's ID below kCapital, so country 2 gets 53038 and country
  // 11 gets 53011.
  for (const std::uint32_t id : {2, 3, 4, 5, 6, kEleventh})
    all.CountryInfos.push_back(PROTO_SOCIAL_SLG_WAR::TCountryInfo{.ID = id, .MainCityGridID = kCapital - 3 * id});
  Tell(SCM_SLGWAR_COUNTRY_INFO, all);
  Pass(0.2f);
  const auto& colours = SLGMapSubSystem::Current()->Chart().colours;
  // The set drops repeated colours, so countries that shared one would bring the number below 7.
  EXPECT_EQ(std::set<view::Colour>(colours.begin(), colours.end()).size(), 7u);
  view::Canvas canvas;
  for (const int grid : {int(kCapital), int(kCapital) - 3 * kEleventh}) {
    SLGMapSubSystem::Current()->View().SetPosXY(CellCenterToPos(SLGWarMapDataIdToPos(grid)));
    WarSea().Draw(canvas, view::Rect::Around({0, 0}, 720));
  }
  EXPECT_FALSE(canvas.Shapes().empty());
  EXPECT_EQ(FlagOfCountry(kEleventh), "shahe_qiflag_3");
}

TEST_F(MapVisit, CapitalsMayReachBeyondTheBorder) {
  Tell(SCM_SLGWAR_ROLE_INFO, {.BaseInfo = TSLGWarRole{.RoleID = "me", .CountryID = 1}});
  TSCM_SLGWAR_COUNTRY_INFO all;
  // The player's own country comes last, so the view has to find it by its ID and can't just take
  // the first.
  for (const auto& [id, capital] : {std::pair{2u, 0u}, {3u, 1001u}, {1u, kCapital}})   // the first has none
    all.CountryInfos.push_back(PROTO_SOCIAL_SLG_WAR::TCountryInfo{.ID = id, .MainCityGridID = capital});
  Tell(SCM_SLGWAR_COUNTRY_INFO, all);
  Tell(SCM_SLGWAR_MOVE_ALL, {});
  Pass(0.5f);
  const auto map = SLGMapSubSystem::Current();
  EXPECT_LT(glm::distance(map->View().Place(), CellCenterToPos(SLGWarMapDataIdToPos(kCapital))), 0.01f);
  EXPECT_GT(grids.Count(), 0u) << "it is asked for what lies in view";
  // Nothing is compared after this flight. It's enough that the map gets through a second at that
  // edge.
  map->GoToGrid(1001);
  Pass(1);
}

TEST_F(MapVisit, WhoHasNoCountrySeesTheMapToo) {
  Tell(SCM_SLGWAR_ROLE_INFO, {.BaseInfo = TSLGWarRole{.RoleID = "me"}});
  Tell(SCM_SLGWAR_COUNTRY_INFO, {});
  // The role and the countries are told but the marches aren't, so no area may have been requested
  // yet.
  EXPECT_EQ(grids.Count(), 0u) << "the view may still move";
  Tell(SCM_SLGWAR_MOVE_ALL, {});
  Pass(2);
  EXPECT_GT(grids.Count(), 0u);
}

TEST_F(MapVisit, HasMusic) {
  OpenMap();
  const auto music = Scene().Find("MainCamera/BGM");
  // An ASSERT, because the next line would otherwise reach through an empty reference.
  ASSERT_TRUE(music);
  EXPECT_TRUE(music->Get<AudioSource>()->IsPlaying());
}
