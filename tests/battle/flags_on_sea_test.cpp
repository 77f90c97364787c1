// Zones on the sea: how their marks follow what the server tells.
#include "engine/world/light_ring.h"
#include "tests/fixtures/sea_battle.h"

// Feeds messages about capture zones into a running battle and checks the flag they leave behind
// and the ring of light drawn for it. ZoneA builds the message that introduces zone 101, held by
// camp 1 and taken by camp 2 to 3000 of its 10000 ms. Later messages find their flag by UnitIndex
// and change what earlier ones left, so their order matters.
static TSM_INIT_FLAG ZoneA() {
  return {.UnitIndex = 101,
          .Name = "A",
          .TimeCount = 10000,
          .CampID = 2,
          .progress = 3000,
          .range = 45,
          .position_x = 60,
          .position_z = -20,
          .BelongCampID = 1};
}

TEST(FlagsOnSea, TheRingFillsWhileAZoneIsTaken) {
  SeaBattle battle;
  battle.Receive(ZoneA());
  battle.Receive(ZoneA());   // told again
  ASSERT_EQ(Battle().GetArenaFlag().GetAllFlags().size(), 1u);
  // This reference is used until the end, so the flag must stay the same object when its zone is
  // told of anew.
  const CampFlag& flag = *Battle().GetArenaFlag().GetCampFlag(101);
  battle.Pass(0.1f);
  EXPECT_EQ(flag.Owner(), 1);
  // 3000 of 10000 is 0.3, and the tenth of a second that passed adds 0.01.
  EXPECT_NEAR(flag.Progress(), 0.31f, 0.01f);
  const auto rings = Scene().Top().GetBelow<LightRing>();
  ASSERT_EQ(rings.size(), 1u);
  EXPECT_FLOAT_EQ(rings[0]->radius, 45);
  EXPECT_EQ(rings[0]->Object().position.x, 60);
  EXPECT_NEAR(rings[0]->filled, 0.31f, 0.01f);

  battle.Receive(TSM_FLAG_UPDATE{.UnitIndex = 101, .suspended = true, .CampID = 2, .progress = 5000});
  battle.Pass(3);
  EXPECT_FLOAT_EQ(flag.Progress(), 0.5f);   // both sides are in it
  battle.Receive(TSM_FLAG_BELONG{.UnitIndex = 101, .CampID = 2});
  EXPECT_EQ(flag.Owner(), 2);
  EXPECT_EQ(flag.Progress(), 0);
  battle.Receive(TSM_FLAG_UPDATE{.UnitIndex = 7, .CampID = 2});   // nobody knows it

  battle.Receive(ZoneA());   // after a reconnection: it was lost again meanwhile
  EXPECT_EQ(flag.Owner(), 1);
  EXPECT_NEAR(flag.Progress(), 0.3f, 0.01f);
}

TEST(FlagsOnSea, EachStageOfAZoneHasItsOwnTime) {
  SeaBattle battle;
  battle.Receive(TSM_INIT_FLAG_MULTISTAGE{.UnitIndex = 102,
                                          .Name = "B",
                                          .suspended = true,
                                          .CampInit = 2,
                                          .progress = 5000,
                                          .range = 30,
                                          .stage = 1,
                                          .TimeCount = {10000, 20000},
                                          .CampID = 1});
  // The stage counts from zero: stage 1 lasts 20000, so 5000 is a quarter of it. Measured by the
  // first stage it would be 0.5.
  EXPECT_FLOAT_EQ(Battle().GetArenaFlag().GetCampFlag(102)->Progress(), 0.25f);
  battle.Receive(
      TSM_FLAG_UPDATE_MULTISTAGE{.UnitIndex = 102, .suspended = true, .progress = 5000, .stage = 99, .CampID = 1});
  EXPECT_FLOAT_EQ(Battle().GetArenaFlag().GetCampFlag(102)->Progress(), 0.25f);   // beyond the last stage
}
