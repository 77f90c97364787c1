/*
 * Supplies ship specs and the models built from them. A typical spec per class is varied by a hash
 * of the ship's id and the colours of her yard, and may be resized before building. Finished
 * models are kept in one list shared by all threads, guarded by a mutex.
 */
#include "art/ships.h"

#include <algorithm>
#include <cstdint>
#include <mutex>

#include "art/shipyard/shipwright.h"

namespace view {

// Fields left out keep the defaults of ShipSpec, which are themselves the cruiser.
ShipSpec TypicalShip(ShipClass kind) {
  switch (kind) {
    case ShipClass::Destroyer:
      return {.kind = kind,
              .length = 118,
              .beam = 12,
              .draft = 4,
              .freeboard = 3.8f,
              .flare = 0.6f,
              .sheer = 0.75f,
              .barrels = 2,
              .gun = 0.58f,
              .tower = 12,
              .sideGuns = 1,
              .torpedoTubes = 2,
              .paint = {0.41f, 0.47f, 0.51f},
              .deck = {0.30f, 0.33f, 0.35f}};
    case ShipClass::Cruiser: return {.kind = kind};
    case ShipClass::Battleship:
      return {.kind = kind,
              .length = 250,
              .beam = 35,
              .draft = 9,
              .freeboard = 8,
              .flare = 0.55f,
              .sheer = 0.5f,
              .turretsAft = 1,
              .gun = 1.75f,
              .funnels = 1,
              .tower = 34,
              .sideGuns = 5,
              .paint = {0.35f, 0.38f, 0.41f}};
    case ShipClass::Carrier:
      return {.kind = kind,
              .length = 255,
              .beam = 29,
              .draft = 8,
              .freeboard = 9,
              .flare = 0.7f,
              .sheer = 0.2f,
              .turretsFore = 0,
              .turretsAft = 0,
              .funnels = 1,
              .tower = 16,
              .sideGuns = 6,
              .deck = {0.36f, 0.34f, 0.32f}};
    case ShipClass::Submarine:
      return {.kind = kind,
              .length = 92,
              .beam = 8.6f,
              .draft = 5,
              .freeboard = 2.3f,
              .turretsFore = 0,
              .turretsAft = 0,
              .funnels = 0,
              .tower = 9,
              .sideGuns = 0,
              .deck = {0.27f, 0.26f, 0.25f}};
  }
  return {};
}

ShipSpec Sized(ShipSpec spec, float length, float beam) {
  if (length <= 0) return spec;
  // The ratio must be taken before the length is overwritten. Twice the length gives guns twice
  // the size, but tower, freeboard and draft only 1.75 times.
  const float scale = length / spec.length, slow = glm::mix(1.f, scale, 0.75f);   // decks and doors are made for people
  spec.length = length;
  spec.beam = beam > 0 ? beam : spec.beam * scale;
  spec.gun *= scale;
  spec.tower *= slow;
  spec.freeboard *= slow;
  spec.draft *= slow;
  return spec;
}

ShipSpec ShipById(ShipClass kind, int country, int id) {
  // Each salt is a separate roll, fixed for an id, so changing a salt or the number of sides
  // changes the look of existing ships. Unsigned arithmetic wraps by definition, and the last
  // shift leaves 24 bits, so the int and its remainder are never negative.
  const auto dice = [id](int salt, int sides) {
    std::uint32_t h = std::uint32_t(id) * 2654435761u + std::uint32_t(salt) * 40503u;
    h = (h ^ (h >> 15)) * 2246822519u;
    return int((h ^ (h >> 13)) >> 8) % sides;
  };
  ShipSpec spec = TypicalShip(kind);
  const Yard& yard = YardOf(country);
  spec.country = std::clamp(country, 1, 6);
  spec.id = id;
  spec.paint = yard.paint * (0.92f + 0.05f * dice(1, 4));
  spec.band = spec.flag = yard.band;
  spec.stripe = vec3(0.85f);
  if (kind != ShipClass::Destroyer && kind != ShipClass::Carrier) spec.deck = yard.wood * (0.92f + 0.08f * dice(10, 3));
  const vec3 low = dice(12, 2) ? spec.paint * 0.80f : glm::mix(vec3(0.28f, 0.32f, 0.38f), yard.band, 0.12f),
             high = spec.paint * 1.16f;
  // Of seven results, 4 to 6 leave her plain.
  switch (dice(2, 7)) {
    case 0: spec.livery = {Livery::Dazzle, spec.paint * 0.5f, high}; break;
    case 1:
      spec.livery = {Livery::Splinter, spec.paint * 0.55f, high, glm::mix(spec.paint, yard.band, 0.25f) * 0.8f};
      break;
    case 2:
    case 3: spec.livery = {Livery::Belt, low, dice(13, 2) ? vec3(0.82f) : yard.band}; break;
    default: break;
  }
  spec.style = yard.tower;
  // Five steps from 0.90 to 1.10 of the typical length.
  spec.length *= 0.90f + 0.05f * dice(4, 5);
  spec.tower *= 0.86f + 0.10f * dice(5, 4);
  spec.number = 11 + dice(6, 88);
  // Submarines and carriers leave early, since the rolls below would give them gun barrels and aft
  // turrets.
  if (kind == ShipClass::Submarine) return spec;
  if (kind == ShipClass::Carrier) {
    spec.funnels = 1 + dice(7, 2);
    return spec;
  }
  spec.funnels = 1 + dice(7, kind == ShipClass::Battleship ? 2 : 3);
  spec.barrels = kind == ShipClass::Destroyer ? 1 + dice(8, 2) : 2 + dice(8, 2);
  if (kind != ShipClass::Destroyer) spec.turretsAft = 1 + dice(9, 2);
  return spec;
}

// A few that nobody shows stay for the next time: about 3 MB each.
static void ForgetSpare(std::vector<ShipModel>& known) {
  constexpr int kSpare = 4;
  int spare = 0;
  // A count of 1 means that only the list still holds the mesh. Walking from the back spares the
  // four newest unused ones, and an erase moves only entries already visited. The caller must hold
  // the lock.
  for (std::size_t i = known.size(); i-- > 0;)
    if (known[i].mesh.use_count() == 1 && ++spare > kSpare) known.erase(known.begin() + std::ptrdiff_t(i));
}

// Any thread may ask: pictures of ships are painted beside the frames.
ShipModel BuildShip(const ShipSpec& spec) {
  static std::mutex lock;
  static std::vector<ShipModel> known;
  {
    // The lock covers only the search, so that a slow build below does not stop threads whose ship
    // is already known.
    std::lock_guard guard(lock);
    ForgetSpare(known);
    const auto found = std::find_if(known.begin(), known.end(), [&](const auto& ship) { return ship.spec == spec; });
    if (found != known.end()) return *found;
  }
  const auto build = spec.kind == ShipClass::Submarine ? BuildSubmarine
                     : spec.kind == ShipClass::Carrier ? BuildCarrier
                                                       : BuildWarship;
  const ShipModel ship = build(spec);
  std::lock_guard guard(lock);
  // The returned copy is made before the guard lets go, so another thread cannot move or erase the
  // entry meanwhile.
  return known.emplace_back(ship);
}

}
