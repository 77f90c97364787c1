// How each of the six countries builds: what tells her ships from afar.
#pragma once
#include "art/ships.h"

namespace view {

struct Yard {
  enum Cap { Lip, Cowl, Cage, Crown };   // on a funnel
  enum Gunhouse { Angular, Wedge, Low, Round, Box, Dome };
  enum Aerial { Grid, Ball, Dish };
  TowerStyle tower;
  Cap cap;
  Gunhouse gunhouse;
  Aerial aerial;
  float rake;          // how far funnels and masts lean aft
  float stem, curve;   // the bow's overhang, part of the length; above 1: hollow, below: full
  float step;          // where a cruiser's forecastle ends, from stern (0) to bow (1); 0: her deck has no step
  bool hasRoundStern;
  vec3 paint, band, wood;
};
const Yard& YardOf(int country);

// The lines of a hull. t runs from the stern (0) to the bow (1); side: 1 port, -1 starboard.
class HullLines {
 public:
  explicit HullLines(const ShipSpec& spec) : s(spec), yard(YardOf(spec.country)) {}

  float Z(float t) const { return (t - 0.5f) * s.length; }
  float T(float z) const { return z / s.length + 0.5f; }
  float Deck(float t) const;
  float HalfWidth(float t, float y) const;
  vec3 Point(float t, float y, float side) const;
  vec3 Edge(float t, float side, float inwards = 0) const;   // of the deck
  std::vector<float> Stations() const;                       // closer together where she curves

 private:
  float Step() const;
  const ShipSpec& s;
  const Yard& yard;
};

}
