// The next launch goes out of twice as many tubes, side by side.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// A ship is in mOpen from the press until her next torpedo launch. Clients hear of 2 tubes at the
// one and 1 at the other.
class DoubleTubes : public Part {
 public:
  using Part::Part;
  void Open(Ship& ship, SeaSkill& skill);
  void TellTubes(Ship& ship, SeaSkill&);
  void OnFire(Volley& volley) override;

 private:
  void Change(const Ship& ship, std::uint32_t tubes);
  std::set<std::uint32_t> mOpen;   // ships
};
const SkillRows kDoubleTubes{
    {ST_QianTingDoubleTubeSkill, OnPress(&DoubleTubes::Open), AtStart(&DoubleTubes::TellTubes)}};
}

void DoubleTubes::Change(const Ship& ship, std::uint32_t tubes) {
  // The return leaves the loop at the first torpedo weapon, so just that slot is announced; a ship
  // without torpedoes sends nothing.
  for (const Weapon& weapon : ship.figures.weapons)
    if (weapon.kind == kTorpedo)
      return Tell(SM_TUBECOUNT_UPDATE,
                  {.UnitIndex = ship.index, .EquipSlot = std::uint32_t(weapon.slot), .Count = tubes});
}
void DoubleTubes::TellTubes(Ship& ship, SeaSkill&) {
  constexpr float kApart = 3;   // units
  // The spacing goes to the ship's own captain alone, if she has one.
  if (const SeaCaptain* captain = mBattle.CaptainOf(ship.index))
    mBattle.TellOne(*captain, SM_SKILL_CHANGETORPEDOTUBE, {.time = Now(), .distance = kApart});
  Change(ship, mOpen.contains(ship.index) ? 2 : 1);
}
void DoubleTubes::Open(Ship& ship, SeaSkill& skill) {
  mOpen.insert(ship.index);
  Change(ship, 2);
  Give(ship, skill, ship);
}
void DoubleTubes::OnFire(Volley& volley) {
  // The kind is tested first, so that gunfire does not use up the open tubes. erase then succeeds
  // once for each press.
  if (volley.weapon.kind == kTorpedo && mOpen.erase(volley.ship.index)) Change(volley.ship, 1);
}
}
