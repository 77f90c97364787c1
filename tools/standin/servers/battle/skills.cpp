// What captains' skills do: most change their own ship for a while, or the next enemy that she strikes.
#include "battle/control/angles.h"
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBuffer.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/sea_battle.h"
#include "tools/standin/servers/battle/ship_skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
// OnStrike takes this share of figures.hitPoints, not of what she has left: a ship of 40000 loses
// 6000 at each blow, however battered she is.
constexpr float kPart = 0.15f;                                    // of a fresh ship's strength: what a blow takes
// Messages carry these as they are, while mSea.now runs in seconds. Hence the division by 1000
// wherever an end is worked out: bombs called at 100 are due at 105.
constexpr std::uint32_t kBombFlies = 5000, kSmokeLasts = 15000;   // ms
// A cloud reaches 2500 / 100 = 25 units from its centre. Clouds are numbered from 9000 upwards.
constexpr std::uint32_t kSmokeReach = 2500, kFirstCloud = 9000;   // hundredths of a unit; a unit's number

// Tells of the skill first, then applies what it does by its rows in two tables. Either row may be
// absent, so each is tested before use. A sunk or unknown ship does nothing, and nobody is told.
void SeaBattle::OnSkill(std::uint32_t index, std::uint32_t skill) {
  Ship* ship = mSea.Find(index);
  if (!ship || !ship->IsAfloat()) return;
  Tell(SM_SKILL_FIRE, {.skill_stdid = skill, .UnitIndex = index});
  const auto buff = GetMetaData<StdBuffer>(int(skill), false);   // it has the skill's number
  const auto row = GetMetaData<StdSkill>(int(skill), false);
  OnSingleSkill(*ship, skill);
  if (row && row->type == ST_QianTingLightBombSkill) return;   // it has struck all who are near
  // A bad buff isn't for the ship that fires the skill: it waits in her single `curse`, so a
  // second such skill replaces one that is still waiting. Any other buff she gets herself, at
  // once.
  if (buff && buff->bad)
    ship->curse = skill;
  else if (buff)
    Give(*ship, skill, index);
  if (IsFortress(skill)) TellFortress(index, skill, true);
  OnAirSkill(index, skill);
}

// She may leave it before its time.
bool SeaBattle::IsFortress(std::uint32_t skill) {
  const auto row = GetMetaData<StdSkill>(int(skill), false);
  return row && row->type == ST_WaterFortressSkill;
}
void SeaBattle::TellFortress(std::uint32_t index, std::uint32_t skill, bool isOn) {
  Tell(SM_SKILL_WATER_FORTRESS_INFO,
       {.time = float(mSea.now), .skill_stdid = skill, .Skill_State = isOn, .UnitIndex = index});
}
// Leaving early only moves the buff's end to now and lets EndBuffs do the rest. A ship without
// that buff is left as she is.
void SeaBattle::OnLeaveFortress(std::uint32_t index, std::uint32_t skill) {
  Ship* ship = mSea.Find(index);
  // Without a ship there is no map to search, so an empty iterator stands in. It must not be
  // compared with anything, which is why the next line asks for the ship first.
  const auto buff = ship ? ship->buffs.find(skill) : std::map<std::uint32_t, Buff>::iterator{};
  if (!ship || buff == ship->buffs.end()) return;
  buff->second.until = mSea.now;
  EndBuffs(*ship);
}

// Aircraft from afar: what they were called for comes down some seconds later.

void SeaBattle::OnCallBomber(std::uint32_t index, const TCM_SKILL_SKY_BOMB& call) {
  if (!MayCall(index, call.AttackPos)) return;
  const auto row = GetMetaData<StdSkill>(int(call.skill_stdid), false);
  // 1200 fiftieths are 24 units across. Dividing by 100 rather than 50 gives half of that, 12
  // units, as DropBombs measures from the centre.
  const auto diameter = std::uint32_t(row ? row->propid2_par1 : 1200);   // fiftieths of a unit
  const float half = float(diameter) / 100;
  mBombs.push_back({mSea.now + kBombFlies / 1000., index, {call.AttackPos->px, call.AttackPos->pz}, {half, half}});
  Tell(SM_SKILL_SKY_BOMB, {.time = float(mSea.now),
                           .AttackPos = call.AttackPos,
                           .ShipIndex = index,
                           .skill_stdid = call.skill_stdid,
                           .FlyTime = kBombFlies,
                           .R = diameter});
}
// Works as OnCallBomber does, but on a strip turned by the captain's angle. Half of it is stored:
// 15 units to each side and 25 ahead and astern of the centre.
void SeaBattle::OnCallBarrage(std::uint32_t index, const TCM_SKILL_AIRCARRIER_BOMB_ATK& call) {
  constexpr glm::vec2 kStrip{30, 50};   // units, across and along, as the captain sees it
  if (!MayCall(index, call.centrePosition)) return;
  const glm::vec2 centre{call.centrePosition->px, call.centrePosition->pz};
  mBombs.push_back({mSea.now + kBombFlies / 1000., index, centre, kStrip / 2.f, call.fAngle});
  Tell(SM_SKILL_FIRE, {.skill_stdid = call.Skill_Stdid, .UnitIndex = index});
  const auto row = GetMetaData<StdSkill>(int(call.Skill_Stdid), false);
  // ~0u means that there is no count to tell. With 3 uses the first call leaves 3 - 1 = 2. The
  // minimum stops a fourth call from wrapping below zero: it leaves 3 - 3 = 0.
  if (const std::uint32_t uses = row ? UsesOf(*row) : ~0u; uses != ~0u)   // her client waits for that
    Tell(SM_SKILL_COUNTLEFT, {.UnitIndex = index,
                              .skill_id = call.Skill_Stdid,
                              .count_left = uses - std::min(++mSea.Find(index)->barrages, uses)});
  Tell(SM_SKILL_RECTANGLES_BOMB, {.time = float(mSea.now),
                                  .AttackPos = call.centrePosition,
                                  .ShipIndex = index,
                                  .skill_stdid = call.Skill_Stdid,
                                  .FlyTime = kBombFlies,
                                  .fAngle = call.fAngle,
                                  .fWight = kStrip.x,
                                  .fHight = kStrip.y});
}
bool SeaBattle::MayCall(std::uint32_t index, const Ref<PROTO_ARENA_SKILL::Coordinate3D>& place) {
  const Ship* ship = mSea.Find(index);
  // One sum tests both numbers: if either is infinite or not a number, so is the sum. The order
  // matters, since `place` may be null.
  return ship && ship->IsAfloat() && place && std::isfinite(place->px + place->pz);
}

void SeaBattle::DropBombs() {
  const auto isDue = [&](const Bombs& bombs) { return mSea.now >= bombs.due; };
  // A copy is walked, so the loop holds even if mBombs changes while ships are harmed.
  for (const Bombs& bombs : List<Bombs>(mBombs))
    for (Ship& ship : mSea.ships) {
      // Splits her distance from the centre into a part along the heading and a part across it. At
      // heading 0 `along` is {0, 1}, so z is along and x across. A quarter of her length widens
      // both limits: with half.y = 25 and a length of 20 she is struck within 30.
      const glm::vec2 off = ship.place - bombs.centre, along = Ahead2(bombs.heading);
      const bool isBelow = std::abs(glm::dot(off, along)) < bombs.half.y + ship.figures.length / 4 &&
                           std::abs(glm::dot(off, {along.y, -along.x})) < bombs.half.x + ship.figures.length / 4;
      if (isDue(bombs) && isBelow && ship.IsAfloat() && mSea.Find(bombs.by)->camp != ship.camp)
        Harm(ship, mSea.Find(bombs.by), ship.figures.hitPoints * bombs.part, 0, 0, kBomber);
    }
  // Removed only after every ship has been looked at, since one load may strike several.
  std::erase_if(mBombs, isDue);
}

// Smoke hides everyone within it.

void SeaBattle::OnSmoke(std::uint32_t index, const TCM_SKILL_FOG& smoke) {
  if (!MayCall(index, smoke.AttackPos)) return;
  // The same number must go out again in SM_SKILL_FOG_DISAPPEAR, so it is also the key in mClouds.
  const std::uint32_t unit = kFirstCloud + mCloudsLaid++;
  mClouds[unit] = {mSea.now + kSmokeLasts / 1000., {smoke.AttackPos->px, smoke.AttackPos->pz}};
  Tell(SM_SKILL_FOG, {.time = float(mSea.now),
                      .AttackPos = smoke.AttackPos,
                      .skill_stdid = smoke.skill_stdid,
                      .ShipIndex = index,
                      .UnitIndex = unit,
                      .R = kSmokeReach,
                      .LifeTime = kSmokeLasts});
}
// Ships of both camps get the buff, and whoever has it already isn't given it again. Once it has
// run out, a later call renews it for those still within.
void SeaBattle::ThinSmoke() {
  constexpr std::uint32_t kInSmoke = 13;   // StdBuffer
  for (auto cloud = mClouds.begin(); cloud != mClouds.end();) {
    for (Ship& ship : mSea.ships)
      if (glm::distance(ship.place, cloud->second.centre) < kSmokeReach / 100.f && !ship.buffs.contains(kInSmoke))
        Give(ship, kInSmoke, ship.index);
    const bool isGone = mSea.now >= cloud->second.until;
    // Told before the erasing, which would take the number along. The loop itself has no step:
    // erase or std::next yields the following cloud.
    if (isGone) Tell(SM_SKILL_FOG_DISAPPEAR, {.UnitIndex = cloud->first});
    cloud = isGone ? mClouds.erase(cloud) : std::next(cloud);
  }
}

// Thrown at one enemy: takes from her what helps her, and troubles her.
void SeaBattle::OnStolen(std::uint32_t index, std::uint32_t target, std::uint32_t skill) {
  Ship *by = mSea.Find(index), *victim = mSea.Find(target);
  if (!by || !victim || !victim->IsAfloat() || by->camp == victim->camp) return;
  // Only marks the helpful buffs as ended, since erasing them here would upset the loop. EndBuffs
  // must come before Give, or a new buff that isn't bad could be mixed up with the old ones.
  for (auto& [id, buff] : victim->buffs)
    if (const auto row = GetMetaData<StdBuffer>(int(id), false); row && !row->bad) buff.until = mSea.now;
  EndBuffs(*victim);
  Give(*victim, skill, index);
}

// Speed and damage are fixed here, and only the shells come from the call. Each starts at the
// ship's place and can run 25 * 60 = 1500 units. The message wants hundredths, so it says 2500.
void SeaBattle::OnHeavyTorpedo(std::uint32_t index, const TCM_SKILL_HETorpedo& shot) {
  constexpr float kSpeed = 25, kBlow = 3000, kRuns = 60;   // units a second, hit points, seconds
  const Ship* ship = mSea.Find(index);
  if (!ship || !ship->IsAfloat()) return;
  for (const auto& shell : shot.Shells)
    mSea.shells[shell->UID] = {.shooter = index,
                               .kind = kTorpedo,
                               .damage = kBlow,
                               .from = ship->place,
                               .speed = kSpeed,
                               .fired = mSea.now,
                               .ends = mSea.now + kRuns};
  Tell(SM_SKILL_HETorpedo, {.UnitIndex = index,
                            .Shells = shot.Shells,
                            .time = float(mSea.now),
                            .skill_stdid = shot.skill_stdid,
                            .speed = kSpeed * 100});
}

// The victim must be afloat, but the striker needn't be: a blow still counts after she has sunk.
// Shell 0 means that no missile brought it, and it is counted as a bomber's.
void SeaBattle::OnStrike(std::uint32_t index, std::uint32_t target, std::uint32_t shell) {
  Ship *by = mSea.Find(index), *victim = mSea.Find(target);
  if (!by || !victim || !victim->IsAfloat() || by->camp == victim->camp) return;
  Harm(*victim, by, victim->figures.hitPoints * kPart, 0, shell, shell ? kMissile : kBomber);
}
}
