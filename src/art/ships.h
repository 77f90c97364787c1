// Ships made from a few numbers, for every ship without a model of its own.
#pragma once
#include "art/planes.h"
#include "engine/view/machine.h"

namespace view {

enum class ShipClass { Destroyer, Cruiser, Battleship, Carrier, Submarine };
enum class TowerStyle { Stepped, Round, Tripod, Pagoda, Block, Obelisk };
enum class Dress { Working, Flags, Lanterns };                // what hangs between her masts
enum class Costume { None, Gala, Toys, IceCastle, Garden };   // what is built on her for fun

// A paint: patches of up to three colours over the ship's own.
struct Livery {
  enum Pattern { Plain, Belt, Dazzle, Splinter, Patches, Waves, Trim, Stars, Petals, Scales, Cracks, Flames, Sparks };
  Pattern pattern = Plain;
  vec3 first{0}, second{0}, third{0};
  Dress dress = Dress::Working;
  bool operator==(const Livery&) const = default;
};

// Metres. The bow points along +z, the waterline is y = 0.
struct Decal {   // on both bows, behind her number
  enum Figure { None, Star, Clover, Jaws, Seven, Cat, Tally, Eye, Whales, Chart } figure = None;
  vec3 ground{0}, ink{1};
  int points = 5;   // of a star
  bool operator==(const Decal&) const = default;
};

struct ShipSpec {
  ShipClass kind = ShipClass::Cruiser;
  float length = 190, beam = 21, draft = 6, freeboard = 6;
  float flare = 0.5f;    // how far the bow widens above the water, 0 to 1
  float sheer = 0.55f;   // rise of the deck towards the bow, part of the freeboard
  int turretsFore = 2, turretsAft = 2, barrels = 3;
  float gun = 1;   // size of the main turrets, 1 = 203 mm
  int funnels = 2;
  float tower = 22;   // height of the bridge tower above the deck
  TowerStyle style = TowerStyle::Stepped;
  int sideGuns = 4;           // secondary mounts on each side
  int torpedoTubes = 0;       // mounts on the middle line
  bool planesOnDeck = true;   // of a carrier, as part of the picture
  int number = 17;            // painted on the bow
  vec3 paint{0.37f, 0.405f, 0.44f};
  vec3 deck{0.50f, 0.40f, 0.29f};
  vec3 band{0};   // painted round the funnels, if any
  Livery livery;
  Decal decal;
  Costume costume = Costume::None;
  PlanePaint planes;                                             // of a carrier
  vec3 flag{0.75f, 0.13f, 0.11f}, stripe{0.75f, 0.13f, 0.11f};   // at the stern; the stripe lies across it
  int country = 1;                                               // 1 to 6: whose yard built her (yards.h)
  int guns = 0;                                                  // 1 to 6: whose gunhouses she has; 0: her yard's
  int id = 0;                                                    // chooses what else tells her from her sisters
  bool operator==(const ShipSpec&) const = default;
};

struct ShipModel : Machine {
  ShipSpec spec;
  std::vector<vec3> sideGuns, tubes, funnels;   // secondary mounts, torpedo mounts on the middle line, funnel tops
  float deck = 0;                               // its height amidships
};

ShipSpec TypicalShip(ShipClass kind);
// The look of one ship: always the same for an id, and unlike her sisters. Countries count from 1.
ShipSpec ShipById(ShipClass kind, int country, int id);
ShipSpec Sized(ShipSpec spec, float length, float beam);   // her guns and towers grow with her; 0: as it is
ShipModel BuildShip(const ShipSpec& spec);                 // kept: the same numbers give the same mesh

}
