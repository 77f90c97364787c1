// Skills that one press uses, and that need no state of their own.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/bombs.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// Each method does its work within the press or hands it to Bombs, Flights or Skills. Where a
// press would achieve nothing, FireBlindly, Rearm and Regroup set the skill's ready time to 0, so
// that it can be used again at once.
class OnePressSkills : public Part {
 public:
  using Part::Part;
  void Blind(Ship& ship, SeaSkill& skill);
  void FireBlindly(Ship& ship, SeaSkill& skill);
  void Rearm(Ship& ship, SeaSkill& skill);
  void Regroup(Ship& ship, SeaSkill& skill);
  void Enter(Ship& ship, SeaSkill& skill);
  // Takes the buff and tells clients nothing of the fortress itself; the message that it is off
  // comes from OnBuffOver.
  void Leave(Ship& ship, SeaSkill& skill, const TCM_SKILL_WATERFORTRESS_CANCEL&) { mBattle.Take(ship, {skill.id}); }
  void OnBuffOver(Ship& ship, std::uint32_t buff) override;
  void Revive(Ship& ship, SeaSkill& skill, const TCM_SKILL_REVIVE_SELECT& ask);

 private:
  void TellFortress(const Ship& ship, std::uint32_t skill, bool isOn);
};
const SkillRows kOnePressSkills{{ST_QianTingLightBombSkill, OnPress(&OnePressSkills::Blind)},
                                {ST_XunYangBlindShootSkill, OnPress(&OnePressSkills::FireBlindly)},
                                {ST_HangMuAmmoAddSkill, OnPress(&OnePressSkills::Rearm)},
                                {ST_ReFreshCDSkill, OnPress(&OnePressSkills::Regroup)},
                                {ST_WaterFortressSkill, OnPress(&OnePressSkills::Enter)},
                                {ST_SelectReviveSkill, OnPress(CM_SKILL_REVIVE_SELECT, &OnePressSkills::Revive)}};
const SkillWords kOnePressWords{{CM_SKILL_WATERFORTRESS_CANCEL, &OnePressSkills::Leave}};
}

void OnePressSkills::Blind(Ship& ship, SeaSkill& skill) {
  constexpr float kNear = 40;   // units
  for (Ship* enemy : mSea.EnemiesOf(ship, kNear)) Give(*enemy, skill, ship);
}

// At the nearest whom nobody sees; else at the nearest.
void OnePressSkills::FireBlindly(Ship& ship, SeaSkill& skill) {
  constexpr std::uint32_t kMarked = 9;   // StdBuffer
  constexpr float kShellSpeed = 60, kSpread = 8;
  const List<Ship*> enemies = mSea.EnemiesOf(ship, ship.figures.gunRange);
  if (enemies.empty()) return mBattle.The<Skills>().SetReady(ship, skill, 0);
  // The first match is the nearest only because EnemiesOf is taken to list enemies by distance. If
  // all are seen, the search ends at end() and the first enemy is taken, which needs the check for
  // an empty list above.
  const auto hidden = std::ranges::find_if(enemies, [&](const Ship* enemy) { return !mSea.IsSeen(*enemy); });
  Ship& target = hidden == enemies.end() ? *enemies[0] : **hidden;
  // Shells that need 2 seconds for 120 units are aimed where the target will be after 2 seconds on
  // her present way. The distance is to where she is now, so the lead is an estimate.
  const float seconds = glm::distance(ship.place, target.place) / kShellSpeed;
  mBattle.The<Bombs>().Drop(
      {ship.index, target.place + target.Way() * seconds, {kSpread, kSpread}, 0, skill.Figure(), kMainGun}, seconds);
  // She is marked at the press, before the shells come down, and whether or not they hit.
  Give(target, kMarked, ship);
}

void OnePressSkills::Rearm(Ship& ship, SeaSkill& skill) {
  if (!mBattle.The<Flights>().Rearm(ship)) mBattle.The<Skills>().SetReady(ship, skill, 0);
}

void OnePressSkills::Regroup(Ship& ship, SeaSkill& skill) {
  Skills& skills = mBattle.The<Skills>();
  bool helps = false;
  // Skips the pressed skill by address, so it must be the very object in the list. Otherwise its
  // own waiting time could count as help, and it would refresh itself. With two others waiting,
  // both become ready and this one stays spent; with none waiting, it is given back.
  for (SeaSkill& other : skills.Of(ship))
    if (&other != &skill && other.ready > mSea.now) {
      skills.SetReady(ship, other, 0);
      helps = true;
    }
  if (!helps) skills.SetReady(ship, skill, 0);   // it isn't wasted
}

// A fortress, which she may leave before its time

void OnePressSkills::Enter(Ship& ship, SeaSkill& skill) {
  mBattle.The<Skills>().Apply(ship, skill);
  TellFortress(ship, skill.id, true);
}
void OnePressSkills::OnBuffOver(Ship& ship, std::uint32_t buff) {
  // Called for other buffs too. A buff bears the number of its skill, so a SeaSkill made from that
  // number alone is enough to tell a fortress from the rest.
  if (SeaSkill{.id = buff}.Type() == ST_WaterFortressSkill) TellFortress(ship, buff, false);
}
void OnePressSkills::TellFortress(const Ship& ship, std::uint32_t skill, bool isOn) {
  Tell(SM_SKILL_WATER_FORTRESS_INFO,
       {.time = Now(), .skill_stdid = skill, .Skill_State = isOn, .UnitIndex = ship.index});
}

void OnePressSkills::Revive(Ship& ship, SeaSkill& skill, const TCM_SKILL_REVIVE_SELECT& ask) {
  Ship* mate = mSea.Find(ask.target_index);
  // Refuses an unknown ship, one still afloat and one of the other camp, before anything is told.
  // The skill isn't given back here.
  if (!mate || mate->IsAfloat() || mate->camp != ship.camp) return;
  Tell(SM_SKILL_FIRE, {.skill_stdid = skill.id, .UnitIndex = ship.index});
  mBattle.Raise(*mate);
}
}
