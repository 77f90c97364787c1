// What becomes of a ship that is hit.
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/part.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// Whoever attacks her, and however many: a sound ship has time to act.
static float OfOnce(Ship& victim, double now, float damage) {
  constexpr double kOnce = 2;      // seconds
  constexpr float kTakes = 0.6f;   // of her whole strength, at most
  // Wounds older than 2 seconds are dropped here, so the rest is what she has taken of late.
  std::erase_if(victim.wounds, [=](const auto& wound) { return wound.first < now - kOnce; });
  // With 1000 hit points and 450 taken in these 2 seconds, 600 - 450 leaves 150, so a blow of 400
  // does 150; nothing left gives 0.
  float left = kTakes * victim.figures.hitPoints;
  for (const auto& [when, took] : victim.wounds) left -= took;
  return std::min(damage, std::max(std::floor(left), 0.f));
}

void SeaBattle::Harm(Blow blow) {
  if (mIsOfRivals && mCaptains[0].home && !IsSailed(mCaptains[0].index)) return;   // it is for him alone: they wait
  Ship& victim = blow.victim;
  // Fires, leaks and blows without an attacker pass by both gains: 100 with 0.2 of AllDamage
  // against 0.5 of Protection does 60, but a fire keeps its full 100.
  if (blow.by && blow.kind != kBurns && blow.kind != kLeaks) {
    if (victim.Gain(AtSea::Protection) >= 1) return;
    blow.damage *= (1 + blow.by->Gain(AtSea::AllDamage)) * (1 - victim.Gain(AtSea::Protection));
  }
  // Comes before OfOnce, so 0.6 of her strength in 2 seconds still holds for attackers.
  if (mSea.isDecided) blow.damage *= 5;   // nobody has to watch for long
  for (Part* part : mParts) part->OnHarm(blow);
  // Asked before rounding, which would lift a blow of 0 to 1.
  if (blow.damage <= 0) return;
  float damage = std::max(std::round(blow.damage), 1.f);
  if (blow.by) damage = OfOnce(victim, mSea.now, damage);
  // Noted after OfOnce, so that a blow doesn't count against itself. Harm without an attacker is
  // noted too and leaves less for those who attack.
  victim.wounds.push_back({mSea.now, damage});
  // Deeds count what she really lost: 200 against her last 30 hit points is 30.
  const float done = std::min(damage, victim.hitPoints);
  victim.hitPoints -= done;
  victim.struck = mSea.now;
  victim.deeds[LinesOf(blow.kind).taken] += int(done);
  victim.deeds[EReportField_DecHP] += int(done);
  if (Ship* by = blow.by) {
    by->deeds[LinesOf(blow.kind).done] += int(done);
    by->deeds[EReportField_AtkOut] += int(done);
    by->hasNews = true;
    victim.hitters[by->index] = mSea.now;
  }
  Tell(SM_DAMAGE, {.Index = victim.index,
                   .hp = std::uint32_t(victim.hitPoints),
                   .Damage = std::uint32_t(done),
                   .DamageEffect = std::uint32_t(blow.effects),
                   .Sourceindex = blow.by ? blow.by->index : 0,
                   .ShellUID = blow.shell});
  if (!victim.IsAfloat()) Sink(victim, blow.by, blow.kind);
}

void SeaBattle::Sink(Ship& victim, Ship* by, int kind) {
  victim.isDived = false;
  victim.speed = 0;
  victim.streak = 0;
  ++victim.deeds[EReportField_Die];
  Tell(SM_DIE, {.Index = victim.index, .BeKilledIndex = by ? by->index : 0, .BulletType = std::uint32_t(kind)});
  EndBuffs(victim);
  // The parts hear of it last, when she has stopped and her buffs have ended.
  for (Part* part : mParts) part->OnSunk(victim, by);
}

static glm::vec2 BerthFor(const Sea& sea, const Ship& ship) {   // where she began, or beside who lies there
  constexpr float kAside = 28, kRoom = 14;                      // units
  const auto isFree = [&](glm::vec2 place) {
    return sea.waters.IsFree(place, kRoom) && std::ranges::none_of(sea.ships, [&](const Ship& other) {
             return &other != &ship && other.IsAfloat() && glm::distance(other.place, place) < kAside;
           });
  };
  if (isFree(ship.start)) return ship.start;
  // Eight ways at 28 units, then at 56, starting abeam; if none is free she returns to her start
  // even so.
  for (const float far : {kAside, 2 * kAside})
    for (float way = 90; way < 450; way += 45)
      if (const glm::vec2 place = ship.start + Ahead2(ship.startHeading + way) * far; isFree(place)) return place;
  return ship.start;
}
void SeaBattle::Raise(Ship& ship) {
  ship.place = BerthFor(mSea, ship);
  ship.heading = ship.startHeading;
  ship.hitPoints = ship.figures.hitPoints;
  // Her old way and target belong to the place where she sank.
  ship.mind = {};
  Tell(SM_RESET_POSITION, {.Index = ship.index,
                           .position_x = ship.place.x,
                           .position_z = ship.place.y,
                           .Orientation = std::uint32_t(ship.heading)});
  Tell(SM_RELIVE, {.Index = ship.index});
  const auto whole = std::uint32_t(ship.hitPoints);
  Tell(SM_INC_HP, {.Index = ship.index, .hp = whole, .incValue = whole});
  Give(ship, {.id = kSafe}, ship.index);
  for (Part* part : mParts) part->OnRaised(ship);
}
}
