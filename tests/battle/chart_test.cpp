// The sea chart: what it shows, and what touches on it do.
#include <gtest/gtest.h>

#include "battle/hud/chart/BattleMapController.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tests/fixtures/battle_screen.h"
#include "tests/fixtures/carrier_at_sea.h"
#include "ui/hud/SmallMapZoom.h"

namespace {
// Tries the sea chart from two sides: touches and keys on the screen, and marks set through
// BattleMapController by kind and number. The tests then look at the messages sent, at the ship's
// course and at the sprites below Marks. Open has to come before Touch with PointOf, which reckons
// with the scale of the large chart. Hidden marks stay below their parent to serve again, so Shown
// and PlaceOf pass over inactive ones.
struct Charted : Screened {
  BattleMapController& Map() { return BattleMapController::MapInstance(); }
  void Open() {
    SmallMapZoom::Instance()->DoOnZoomClick(true);
    Pass(0.1f);
  }
  // Chart points count from the place of Items. {0, 50} lies 50 * 2.5 = 125 above it on the
  // screen.
  glm::vec2 PointOf(glm::vec2 onMap) {   // of the large chart on the screen
    SceneObject& items = Node("Items");
    return PlaceOnScreen(items) + onMap * 2.5f;
  }
  // Down and up fall into different frames. One touch takes 0.1 s, so two in a row are close
  // enough to count as a pair.
  void Touch(glm::vec2 point) {
    PointerDown(0, point);
    Pass(0.05f);
    PointerUp(0, point);
    Pass(0.05f);
  }
  int Shown(const std::string& sprite) {
    int count = 0;
    for (auto& mark : Node("Marks").GetBelow<Sprite>())
      count += mark->spriteName == sprite && mark->Object().IsActive();
    return count;
  }
  // Gives the first visible mark with that sprite, or {-1, -1} if there is none.
  glm::vec2 PlaceOf(const std::string& sprite) {
    for (auto& mark : Node("Marks").GetBelow<Sprite>())
      if (mark->spriteName == sprite && mark->Object().IsActive()) return mark->Object().position;
    return {-1, -1};
  }
};
}

TEST(SeaChart, ATapTellsTheTeamAndTwoLetHerSailThere) {
  Charted battle;
  battle.Open();
  battle.Touch(battle.PointOf({0, 50}));
  // The chart can't know at once whether a second tap follows, so the notice is looked for after
  // half a second.
  battle.Pass(0.5f);
  ASSERT_EQ(battle.Sent<TCM_MAP_NOTICE>().size(), 1);
  EXPECT_NEAR(battle.Sent<TCM_MAP_NOTICE>()[0].position_z, 50, 1);
  EXPECT_NE(battle.Own().AutoMoveType(), AutoMove_MoveToTarget);
  battle.Touch(battle.PointOf({0, 50}));
  battle.Touch(battle.PointOf({0, 50}));
  battle.Pass(0.5f);
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_MoveToTarget);
  // Still the one from before: a pair of taps sets her course and isn't told to the team as well.
  EXPECT_EQ(battle.Sent<TCM_MAP_NOTICE>().size(), 1);
}

TEST(SeaChart, ArrowKeysLeadToTheCallsBesideIt) {
  Charted battle;
  battle.Key(SDLK_m);
  battle.Key(SDLK_RIGHT);
  battle.Key(SDLK_RIGHT);
  battle.Key(SDLK_RETURN);
  EXPECT_EQ(battle.Sent<TCM_QUICK_VOICE>().size(), 1u);
}

TEST(SeaChart, MarksAreKnownByTheirNumberAndServeAgain) {
  Charted battle;
  battle.Map().ShowMark(ChartMark::AirDrop, 7, {.place = {400, 3, -400}});
  battle.Map().ShowMark(ChartMark::AirDrop, 8, {});
  EXPECT_EQ(battle.Shown("crate"), 2);
  // The sea is drawn 3.2 times smaller: 400 / 3.2 = 125, and z becomes the chart's y. The height
  // of 3 plays no part.
  EXPECT_EQ(battle.PlaceOf("crate"), glm::vec2(125, -125));
  battle.Map().HideMark(ChartMark::AirDrop, 7);
  EXPECT_EQ(battle.Shown("crate"), 1);
  const auto all = battle.Node("Marks").ChildCount();
  battle.Map().ShowMark(ChartMark::Collect, 7, {});
  // The star takes the sprite that crate 7 left, so no child is added, though kind and picture
  // differ.
  EXPECT_EQ(battle.Node("Marks").ChildCount(), all);
  EXPECT_EQ(battle.Shown("star"), 1);
}

// Another server tells of the sea before it tells of his ship, with which the chart comes.
TEST(SeaChart, WhatIsToldBeforeItIsThereWaits) {
  SeaBattle battle;
  BattleMapController& map = BattleMapController::MapInstance();
  map.ShowMark(ChartMark::Area, 4, {.place = {40, 0, 0}, .radius = 40});
  map.ShowMark(ChartMark::AirDrop, 5, {});
  // Changes to a waiting mark must be kept too: the area takes its new size and the air drop never
  // appears.
  map.ResizeMark(ChartMark::Area, 4, 80);
  map.HideMark(ChartMark::AirDrop, 5);
  battle.Pass(0.5f);
  List<int> widths;
  for (auto& mark : GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), "Marks")->GetBelow<Sprite>())
    if (mark->Object().IsActive()) widths.push_back(mark->width);
  // One mark is left, as wide as its diameter: 2 * 80 / 3.2 = 50. The first radius of 40 would
  // have given 25.
  EXPECT_EQ(widths, List<int>{50});
}

TEST(SeaChart, AnAreaKeepsItsSizeOnTheLargeChart) {
  Charted battle;
  battle.Open();
  battle.Map().ShowMark(ChartMark::AirDrop, 7, {});
  battle.Pass(0.1f);
  // Leaves a sprite that has been through a frame on the large chart. The circle may get it next,
  // and must not inherit a scale that would falsify its radius.
  battle.Map().HideMark(ChartMark::AirDrop, 7);
  battle.Map().ShowMark(ChartMark::SafeCircle, 0, {.radius = 40});
  battle.Pass(0.1f);
  for (auto& mark : battle.Node("Marks").GetBelow<Sprite>()) EXPECT_EQ(mark->Object().scale.x, 1);
}

// The server tells a flight's number after its take-off, and the next one's is another.
TEST(SeaChart, AircraftLeaveItOnceTheyAreHome) {
  CarrierAtSea battle;
  const auto count = [] {
    const auto marks = GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), "Marks");
    return std::ranges::count_if(marks->Children(), [](auto& mark) { return mark->IsActive(); });
  };
  // Two rounds, since a mark filed under the wrong number would outlast its flight and be counted
  // in the next.
  for (const std::uint32_t flight : {1020, 1021}) {
    battle.TakeOff();
    battle.Receive(TSM_INIT_WARPLANE{.RoleIndex = 1, .UnitIndex = flight, .GroupIndex = TorpedoAirforce});
    battle.Pass(3);
    EXPECT_EQ(count(), 1);
    battle.Group().AirforceGoBackToShip(true);
    battle.Pass(1);
    EXPECT_EQ(count(), 0);
  }
}

TEST(SeaChart, AWreckThatWentBeforeItCameIsNotShown) {
  Charted battle;
  battle.Map().HideMark(ChartMark::Wreck, 5);
  // The earlier HideMark is remembered for number 5 and swallows this one showing. It is used up
  // by that, so the next ShowMark works, and hiding a mark that is there leaves nothing behind for
  // the one after it.
  battle.Map().ShowMark(ChartMark::Wreck, 5, {});
  EXPECT_EQ(battle.Shown("fire"), 0);
  battle.Map().ShowMark(ChartMark::Wreck, 5, {});
  battle.Map().HideMark(ChartMark::Wreck, 5);
  battle.Map().ShowMark(ChartMark::Wreck, 5, {});   // the next one of that number
  EXPECT_EQ(battle.Shown("fire"), 1);
}

TEST(SeaChart, WhatASkillAimsAtIsShownForThePlayersShipAlone) {
  Charted battle;
  // Both ships are told the same; the chart itself must tell the player's from the other.
  for (const int unit : {1, 2}) battle.Map().SetAimCircleVisable(*battle.Ship(unit), true);
  EXPECT_TRUE(battle.Map().GetAimTargetVisable(*battle.Ship(1)));
  EXPECT_FALSE(battle.Map().GetAimTargetVisable(*battle.Ship(2)));
}

TEST(SeaChart, TheRestOfTheScreenLeavesWhileItIsLarge) {
  Charted battle;
  // Read before the chart opens, because the buttons have to come back to exactly this height.
  const float home = battle.Node("ButtleButtons").position.y;
  battle.Open();
  EXPECT_GT(battle.Node("ButtleButtons").position.y, home + 720);
  battle.Tap("Mask");
  battle.Pass(0.5f);
  EXPECT_EQ(battle.Node("ButtleButtons").position.y, home);
}

TEST(SeaChart, ItClosesWhenSheIsSunk) {
  Charted battle;
  battle.Open();
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  // Nobody touches the chart here; the message about unit 1, the player's own ship, has to close
  // it.
  battle.Pass(0.3f);
  EXPECT_FALSE(SmallMapZoom::Instance()->GetZoom());
}

TEST(SeaChart, AtTheFlakGunsItShowsWhereTheyLook) {
  Charted battle;
  battle.Own().SwitchAntiAircraftGunCamera();
  battle.Own().GetCacheAntiAircraftGun()->SetAngles({0, 70, 0});
  battle.Pass(0.1f);
  List<float> views;
  for (auto& mark : battle.Node("Items").GetBelow<Sprite>())
    if (mark->Object().name == "View" && mark->Object().IsActive()) views.push_back(mark->Object().Angles().z);
  // There must be one view alone, not the ship's beside the gun's. The gun's 70 degrees to the
  // side appear as a turn of 90 - 70 = 20.
  ASSERT_EQ(views.size(), 1u);
  EXPECT_NEAR(views[0], 20, 1);
}
