// Every ship that the numbers can ask for.
#include "art/ships.h"

#include <gtest/gtest.h>

using namespace view;

// Builds ships from a class, a country and a number, and compares their meshes and measures.
// Nothing is drawn; the tests read counts and sizes only. The same three arguments must give the
// same ship again.
constexpr ShipClass kClasses[] = {ShipClass::Destroyer, ShipClass::Cruiser, ShipClass::Battleship, ShipClass::Carrier,
                                  ShipClass::Submarine};

TEST(ShipModels, HaveLessToDrawTheFartherTheyAre) {
  constexpr int kMounts = 12;   // as many as solid.glsl turns
  for (const ShipClass kind : kClasses)
    for (int country = 1; country <= 6; ++country) {
      const ShipModel ship = BuildShip(ShipById(kind, country, 11000 + 37 * country));
      const int all = int(ship.mesh->indices.size());
      // All three figures count indices, three to a triangle, so close / 3 below is a number of
      // triangles.
      EXPECT_LT(ship.mesh->coarse, ship.mesh->close);
      EXPECT_LT(ship.mesh->close, all);
      EXPECT_LT(ship.mesh->close / 3, 25000) << "battles show twelve of them";
      EXPECT_LE(ship.mounts.size(), kMounts);
      EXPECT_NEAR(ship.mesh->high.z - ship.mesh->low.z, ship.spec.length, ship.spec.length * 0.1f);
    }
}

TEST(ShipModels, OfOneCountryDifferFromEachOther) {
  for (const ShipClass kind : kClasses)
    for (int id = 1; id < 20; ++id) {
      const ShipSpec one = ShipById(kind, 2, id), other = ShipById(kind, 2, id + 1);
      EXPECT_EQ(one, ShipById(kind, 2, id));
      EXPECT_EQ(one.style, other.style);
      // Neighbours may share some of these; the test fails only when all six are equal.
      EXPECT_FALSE(one.length == other.length && one.tower == other.tower && one.paint == other.paint &&
                   one.livery == other.livery && one.funnels == other.funnels && one.number == other.number);
    }
}

TEST(ShipModels, GrowToTheLengthOfTheirRow) {
  const ShipSpec small = Sized(TypicalShip(ShipClass::Cruiser), 95, 12);
  EXPECT_EQ(small.length, 95);
  EXPECT_EQ(small.beam, 12);
  EXPECT_LT(small.gun, TypicalShip(ShipClass::Cruiser).gun);
  // Zeros ask for no change of length or beam.
  EXPECT_EQ(Sized(small, 0, 0), small);
}
