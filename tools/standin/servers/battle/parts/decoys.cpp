// A likeness sails on from a ship, and gunners take it for her. Her captain's client tells what becomes of it.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/mines.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// A decoy lives in two places: ship.decoy holds where it is now, mDecoys its course, end and
// skill. Release sets both and End clears both; Step relies on that when it moves *ship.decoy for
// each entry.
class Decoys : public Part {
 public:
  using Part::Part;
  void Release(Ship& ship, SeaSkill& skill);
  void OnEnd(Ship& ship, SeaSkill&, const TCM_SKILL_DOPPELGANGER_DEAD&) { End(ship); }
  void OnMine(Ship& ship, const TCM_MINE_DETONATE& mine);
  void OnTorpedo(Ship& ship, const TCM_TORPEDO_DETONATE& torpedo);
  void OnRammed(Ship& ship, const TCM_CRASH_FAKEBODY& crash);
  void Show(const SeaCaptain& captain) override;
  void Step(float seconds) override;
  void OnSunk(Ship& victim, Ship*) override { End(victim); }

 private:
  struct Decoy {
    glm::vec2 way{0};   // in a second
    double until = 0;
    std::uint32_t skill = 0;
  };
  TSM_SKILL_DOPPELGANGER NewsOf(std::uint32_t index, const Decoy& decoy) const;
  void End(Ship& ship);
  std::map<std::uint32_t, Decoy> mDecoys;   // by ship
};
const SkillRows kDecoys{{ST_QianTingConfuseBodySkill, OnPress(&Decoys::Release)}};
const SkillWords kDecoyWords{{CM_SKILL_DOPPELGANGER_DEAD, &Decoys::OnEnd}};
const Words kStruckDecoys{{CM_MINE_DETONATE, &Decoys::OnMine},
                          {CM_TORPEDO_DETONATE, &Decoys::OnTorpedo},
                          {CM_CRASH_FAKEBODY, &Decoys::OnRammed}};
}

TSM_SKILL_DOPPELGANGER Decoys::NewsOf(std::uint32_t index, const Decoy& decoy) const {
  // The time is what remains, not the full length, so a captain who is shown the decoy later sees
  // it vanish with the others. A skill of 20 seconds shown after 5 gives 15.
  return {.time = Now(),
          .speed = glm::length(decoy.way) * 100,   // in hundredths
          .keeptime = float(decoy.until - mSea.now),
          .UnitIndex = index,
          .skill_stdid = decoy.skill};
}
void Decoys::Release(Ship& ship, SeaSkill& skill) {
  // An earlier decoy ends first, so its end is told before the new one is announced.
  End(ship);
  ship.decoy = ship.place;
  // Course and speed are fixed here; what the ship does afterwards no longer steers her likeness.
  mDecoys[ship.index] = {Ahead2(ship.heading) * ship.figures.speed, mSea.now + skill.Lasts(), skill.id};
  Tell(SM_SKILL_DOPPELGANGER, NewsOf(ship.index, mDecoys[ship.index]));
  Give(ship, skill, ship);
}
void Decoys::Show(const SeaCaptain& captain) {
  for (const auto& [index, decoy] : mDecoys) mBattle.TellOne(captain, SM_SKILL_DOPPELGANGER, NewsOf(index, decoy));
}

void Decoys::Step(float seconds) {
  // Goes over a copy, because End erases from mDecoys.
  for (const auto& [index, decoy] : std::map(mDecoys)) {
    Ship& ship = *mSea.Find(index);
    *ship.decoy += decoy.way * seconds;
    if (mSea.now >= decoy.until) End(ship);
  }
}
void Decoys::End(Ship& ship) {
  ship.decoy.reset();
  // Only a decoy that was there is announced as gone, so End may be called for a ship without one,
  // as Release and OnSunk do.
  if (mDecoys.erase(ship.index)) Tell(SM_SKILL_DOPPELGANGER_DEAD, {.time = Now(), .UnitIndex = ship.index});
}

// A hull goes through it, and it is seen for what it is.
void Decoys::OnRammed(Ship& ship, const TCM_CRASH_FAKEBODY& crash) {
  constexpr float kTouches = 40;   // 400 m
  Ship* owner = mSea.Find(crash.TargetIndex);
  // The client's word is checked: the target must have a decoy, and the ramming ship must be
  // within 40 units of it.
  if (owner && owner->decoy && glm::distance(*owner->decoy, ship.place) < kTouches) End(*owner);
}

// What struck it is gone.
void Decoys::OnMine(Ship& ship, const TCM_MINE_DETONATE& mine) {
  if (ship.decoy) mBattle.The<Mines>().GoOff(mine.MineUnitIndex);
}
void Decoys::OnTorpedo(Ship& ship, const TCM_TORPEDO_DETONATE& torpedo) {
  // erase reports whether the torpedo was still there, so a second report of the same one tells
  // nobody anything.
  if (ship.decoy && mSea.shells.erase(torpedo.TorpedoID)) Tell(SM_UNINIT_TORPEDO, {.TorpedoID = torpedo.TorpedoID});
}
}
