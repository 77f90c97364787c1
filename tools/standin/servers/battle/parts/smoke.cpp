// Smoke hides everyone within it: round the ship that lays it, or where a shell takes it.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr float kSmokeReach = 25, kShellSmokes = 20;   // units

namespace {
class Smoke : public Part {
 public:
  using Part::Part;
  void Lay(Ship& ship, SeaSkill& skill, const TCM_SKILL_FOG& ask);
  void Shoot(Ship& ship, SeaSkill& skill, const TCM_SKILL_SKY_BOMB& ask);
  void Show(const SeaCaptain& captain) override;
  void EachSecond() override;

 private:
  // from and until are on the battle's clock. A cloud whose from is still to come is a shell on
  // its way. It holds its own copy of the skill, so it doesn't depend on the ship keeping hers.
  struct Cloud {
    double from = 0, until = 0;
    Circle place;
    std::uint32_t by = 0;
    SeaSkill skill;
    bool isSeen = false;
  };
  void Add(const Ship& ship, const SeaSkill& skill, const Circle& place, double after);
  bool IsWithin(const Ship& ship, std::uint32_t skill) const;
  TSM_SKILL_FOG NewsOf(std::uint32_t unit, const Cloud& cloud) const;
  std::map<std::uint32_t, Cloud> mClouds;   // by unit
  std::uint32_t mNext = 9000;
};
const SkillRows kSmoke{{ST_QuZhuShipVeilSkill, OnPress(CM_SKILL_FOG, &Smoke::Lay)},
                       {ST_FogSign, OnPress(CM_SKILL_SKY_BOMB, &Smoke::Shoot)}};
}

void Smoke::Lay(Ship& ship, SeaSkill& skill, const TCM_SKILL_FOG&) { Add(ship, skill, {ship.place, kSmokeReach}, 0); }
void Smoke::Shoot(Ship& ship, SeaSkill& skill, const TCM_SKILL_SKY_BOMB& ask) {
  constexpr float kShellSpeed = 150;   // units a second
  if (!IsPlace(ask.AttackPos)) return;
  const glm::vec2 place = At(ask.AttackPos);
  // The smoke starts when the shell would arrive: 300 units away means 2 seconds.
  Add(ship, skill, {place, kShellSmokes}, glm::distance(ship.place, place) / kShellSpeed);
}

void Smoke::Add(const Ship& ship, const SeaSkill& skill, const Circle& place, double after) {
  const double from = mSea.now + after;
  // The end is counted from the arrival, so a long flight doesn't shorten the smoke.
  mClouds[mNext++] = {.from = from, .until = from + skill.Lasts(), .place = place, .by = ship.index, .skill = skill};
  // Run at once, so that smoke laid round the ship hides her now and not at the next second.
  EachSecond();
}
// LifeTime is what remains at the moment of telling, so a captain who joins late gets the shorter
// rest.
TSM_SKILL_FOG Smoke::NewsOf(std::uint32_t unit, const Cloud& cloud) const {
  return {.time = Now(),
          .AttackPos = Place{cloud.place.centre},
          .skill_stdid = cloud.skill.id,
          .ShipIndex = cloud.by,
          .UnitIndex = unit,
          .R = std::uint32_t(cloud.place.radius * 100),
          .LifeTime = std::uint32_t((cloud.until - mSea.now) * 1000)};
}
void Smoke::Show(const SeaCaptain& captain) {
  for (const auto& [unit, cloud] : mClouds)
    if (cloud.isSeen) mBattle.TellOne(captain, SM_SKILL_FOG, NewsOf(unit, cloud));
}

bool Smoke::IsWithin(const Ship& ship, std::uint32_t skill) const {   // smoke of that skill
  // Looks through all clouds of the skill, not just one. Where two overlap, a ship that leaves the
  // first but is still in the second keeps the buff.
  return std::ranges::any_of(mClouds, [&](const auto& entry) {
    const Cloud& cloud = entry.second;
    return cloud.skill.id == skill && mSea.now >= cloud.from && mSea.now < cloud.until && cloud.place.Holds(ship.place);
  });
}
void Smoke::EachSecond() {
  for (auto& [unit, cloud] : mClouds) {
    if (mSea.now < cloud.from) continue;
    // exchange sets the mark and returns the old one, so a cloud is announced once.
    if (!std::exchange(cloud.isSeen, true)) Tell(SM_SKILL_FOG, NewsOf(unit, cloud));
    for (Ship& ship : mSea.ships) {
      const bool isWithin = IsWithin(ship, cloud.skill.id);
      // The buff has the skill's number. Only a ship that has just come in or gone out differs
      // here, so the buff isn't given again each second.
      if (isWithin == ship.buffs.contains(cloud.skill.id)) continue;
      isWithin ? Give(ship, cloud.skill, *mSea.Find(cloud.by)) : mBattle.Take(ship, {cloud.skill.id});
    }
    if (mSea.now >= cloud.until) Tell(SM_SKILL_FOG_DISAPPEAR, {.UnitIndex = unit});
  }
  // Clouds go only after the loop. In its last pass a cloud no longer counts as holding anyone, so
  // its buff is taken from the ships; erased earlier, it would leave them the buff with nothing to
  // end it. Erasing inside the loop would also break the iteration.
  std::erase_if(mClouds, [&](const auto& entry) { return mSea.now >= entry.second.until; });
}
}
