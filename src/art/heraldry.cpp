/*
 * Turns a fleet's name into a coat of arms and writes it as layers of drawing text, for a shield
 * or a banner. ArmsOf makes the numbers, from a hash of the name or from the name itself when it
 * spells them out. Read brings each number into the range of its table and picks colours that
 * contrast. ShieldLayers and BannerLayers then write the layers from back to front, with
 * AddCharges last.
 */
#include "art/heraldry.h"

#include <algorithm>
#include <sstream>

namespace view {

namespace {

constexpr const char* kMetals[] = {"gold", "white"};
constexpr const char* kColours[] = {"crimson", "royal", "forest", "purple", "ink", "teal"};

constexpr const char* kChargeNames[] = {
    "anchor", "wheel",   "star",    "polaris", "compass",  "sun",   "moon", "trident", "blades", "lighthouse", "crown",
    "ship",   "dolphin", "kraken",  "eagle",   "wolf",     "tower", "key",  "rose",    "snow",   "leaf",       "bolt",
    "flame",  "skull",   "scallop", "lily",    "seahorse", "bell",  "bird", "warship", "gull"};

struct Division {
  const char* path;                      // the second colour's part of a field of 100 * 100
  enum { BESIDE, UNDER, BOTH } charge;   // lies beside that part, on it, or on both
  vec2 place{50};
  float size = 58;
};
// A number picks its row by remainder, so adding, removing or moving rows here or in the lists
// above changes the arms that fleets already have. Where the charge lies beside the second part,
// place and size keep it clear: under the band 27 high, a charge of 48 about y 58 begins at 34.
const Division kDivisions[] = {
    {"", Division::BESIDE},
    {"M 50 0 H 100 V 100 H 50 Z", Division::BOTH},
    {"M 0 50 H 100 V 100 H 0 Z", Division::BOTH},
    {"M 0 0 L 100 100 H 0 Z", Division::BOTH},
    {"M 100 0 V 100 H 0 Z", Division::BOTH},
    {"M 50 0 H 100 V 50 H 50 Z M 0 50 H 50 V 100 H 0 Z", Division::BOTH},
    {"M 0 0 L 50 50 L 0 100 Z M 100 0 V 100 L 50 50 Z", Division::BOTH},
    {"M 50 50 L 0 0 H 50 Z M 50 50 L 100 0 V 50 Z M 50 50 L 100 100 H 50 Z M 50 50 L 0 100 V 50 Z", Division::BOTH},
    {"M 0 100 V 84 L 50 40 L 100 84 V 100 Z", Division::BOTH},
    {"M 0 54 C 10 42 18 42 25 50 C 33 58 42 58 50 50 C 58 42 67 42 75 50 C 83 58 92 58 100 48 V 100 H 0 Z",
     Division::BOTH},
    {"R 20 0 20 100 0 R 60 0 20 100 0", Division::BOTH},
    {"R 0 20 100 16 0 R 0 52 100 16 0 R 0 84 100 16 0", Division::BOTH},
    {"R 0 0 100 27 0", Division::BESIDE, {50, 58}, 48},
    {"M 0 80 C 10 70 18 70 25 77 C 33 84 42 84 50 77 C 58 70 67 70 75 77 C 83 84 92 84 100 75 V 100 H 0 Z",
     Division::BESIDE,
     {50, 44},
     48},
    {"M 0 0 C 28 25 28 75 0 100 Z M 100 0 V 100 C 72 75 72 25 100 0 Z", Division::BESIDE, {50, 50}, 50},
    {"M 0 0 H 14 L 26 17 L 14 33 L 26 50 L 14 67 L 26 83 L 14 100 H 0 Z M 100 0 V 100 H 86 L 74 83 L 86 67 L 74 50 L "
     "86 33 L 74 17 L 86 0 Z",
     Division::BESIDE,
     {50, 50},
     48},
    {"M 0 22 L 12 10 L 25 22 L 37 10 L 50 22 L 62 10 L 75 22 L 87 10 L 100 22 V 0 H 0 Z M 0 78 V 100 H 100 V 78 L 87 "
     "90 L 75 78 L 62 90 L 50 78 L 37 90 L 25 78 L 12 90 Z",
     Division::BESIDE,
     {50, 48},
     48},
    {"R 22 0 56 100 0", Division::UNDER, {50, 48}, 46},
    {"R 0 24 100 50 0", Division::UNDER, {50, 49}, 46},
    {"M 50 4 L 94 49 L 50 94 L 6 49 Z", Division::UNDER, {50, 49}, 46},
    {"M 4 0 H 96 L 50 96 Z", Division::UNDER, {50, 33}, 46},
    {"M 0 0 H 34 L 100 66 V 100 H 66 L 0 34 Z", Division::UNDER, {50, 49}, 40},
};

template <std::size_t N>
const char* Pick(const char* const (&list)[N], unsigned choice, const char* other = "") {   // never the other one
  // If the pick equals `other`, the next entry is taken, wrapping at the end: beside gold, choice
  // 0 gives white; beside white, choice 1 gives gold. The list needs two different entries for
  // this.
  const char* picked = list[choice % N];
  return std::string_view(picked) == other ? list[(choice + 1) % N] : picked;
}

struct Blazon {
  std::string field, second, tint, ground;
  const Division* division;
  const char* charge;
  bool three;
};

Blazon Read(const Arms& arms) {
  const auto& choice = arms.choice;
  constexpr unsigned metals = std::size(kMetals), colours = std::size(kColours);
  // Colours come first: 0 to 5 are colours, 6 is gold, 7 is white, and 9 wraps to 1, royal.
  const unsigned field = choice[Arms::FIELD] % (metals + colours);
  const bool isMetal = field >= colours;
  Blazon b;
  b.division = &kDivisions[choice[Arms::DIVISION] % std::size(kDivisions)];
  b.field = isMetal ? kMetals[field - colours] : kColours[field];
  // Where the charge lies on both parts, they must be of one kind, so that a charge of the other
  // kind contrasts with both. Otherwise the second part is of the opposite kind to the field:
  // 3.1.12.7.0.1 gives a purple field, a white band and a gold trident.
  const bool secondIsMetal = isMetal == (b.division->charge == Division::BOTH);
  b.second = secondIsMetal ? Pick(kMetals, choice[Arms::SECOND], b.field.c_str())
                           : Pick(kColours, choice[Arms::SECOND], b.field.c_str());
  const bool onSecond = b.division->charge == Division::UNDER;
  b.ground = onSecond ? b.second : b.field;
  b.tint =
      (onSecond ? secondIsMetal : isMetal) ? Pick(kColours, choice[Arms::TINT]) : Pick(kMetals, choice[Arms::TINT]);
  b.charge = kChargeNames[choice[Arms::CHARGE] % std::size(kChargeNames)];
  // True for 4, 9, 14 and so on, but only where the charges may cross both parts, since their
  // three places in AddCharges are fixed.
  b.three = choice[Arms::NUMBER] % 5 == 4 && b.division->charge == Division::BOTH;
  return b;
}

std::string Part(const std::string& name, vec2 place, float size, const std::string& paints) {
  std::ostringstream text;
  text << "charge " << name << ' ' << place.x << ' ' << place.y << ' ' << size << " 0 " << paints;
  return text.str();
}

// On a field of which `high` per cent are seen, from the middle.
void AddCharges(Layers& layers, const Blazon& b, float high) {
  const std::string paints = b.tint + ' ' + b.ground;
  const auto add = [&](vec2 place, float size) {
    // Heights and sizes shrink together about y 50: on a banner, with 0.667, a charge of 30 at y
    // 32 becomes one of about 20 at y 38.
    layers.push_back(Part(b.charge, {50 + (place.x - 50) * 0.96f, 50 + (place.y - 50) * high}, size * high, paints));
  };
  if (!b.three) return add(b.division->place, b.division->size);
  add({29, 32}, 30);
  add({71, 32}, 30);
  add({50, 67}, 30);
}

}

Arms ArmsOf(std::string_view fleet) {
  Arms arms;
  std::uint32_t number = 2166136261u;
  for (const char c : fleet) number = (number ^ std::uint8_t(c)) * 16777619u;
  // The low bits of such a generator repeat after a few steps, which the small remainders in Read
  // would show, so they are dropped.
  for (unsigned& choice : arms.choice) choice = (number = number * 1664525u + 1013904223u) >> 12;
  if (fleet.find_first_not_of("0123456789.") != fleet.npos ||
      std::count(fleet.begin(), fleet.end(), '.') != Arms::PARTS - 1)
    return arms;
  std::istringstream text{std::string(fleet)};
  // If a part can't be read, the stream fails and the parts after it keep their hashed numbers.
  for (unsigned& choice : arms.choice) {
    text >> choice;
    text.ignore();
  }
  return arms;
}

Layers ShieldLayers(const Arms& arms) {
  const Blazon b = Read(arms);
  Layers layers{"gold! M 50 1 C 63 10 78 12 93 12 C 95 56 79 85 50 99 C 21 85 5 56 7 12 C 22 12 37 10 50 1 Z",
                b.field + " M 50 8 C 62 16 75 18 87 18 C 88 55 74 80 50 92 C 26 80 12 55 13 18 C 25 18 38 16 50 8 Z"};
  if (*b.division->path) layers.push_back("|" + b.second + ' ' + b.division->path);
  layers.push_back("|white~5%20 O 36 20 34 14");
  AddCharges(layers, b, 0.96f);
  return layers;
}

Layers BannerLayers(const Arms& arms) {
  const Blazon b = Read(arms);
  Layers layers{Part("pennon", vec2(50), 100, b.field)};
  if (*b.division->path) layers.push_back("|" + b.second + ' ' + b.division->path);
  AddCharges(layers, b, 0.667f);
  return layers;
}

}
