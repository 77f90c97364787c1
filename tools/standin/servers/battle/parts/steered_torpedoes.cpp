// A torpedo that its captain steers.
#include "battle/skills/skill_types.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/craft_moves.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
// Keeps at most one steered torpedo for each ship and passes on what its captain does with it. The
// torpedo's path is not worked out here: OnMove takes the place from messages. It ends when it
// strikes something, when it has been shot to pieces, or when its time is up, and each of these
// goes through End, which tells of the unit's death and then that the skill is over. Captains who
// are shown the battle later get it as it is by then.
constexpr std::uint32_t kSteeredFor = 40000, kTorpedoStrength = 4;   // ms

namespace {
class SteeredTorpedoes : public Part {
 public:
  using Part::Part;
  void Launch(Ship& ship, SeaSkill& skill, const TCM_SKILL_OPEN_AIR_TORPEDO& ask);
  void OnMove(std::uint32_t index, const TCM_OPENAIR_TORPEDO_MOVE& move);
  void OnStrikes(std::uint32_t index, const TCM_OPENAIR_TORPEDO_DASH& hit);
  void OnRunInto(Ship& ship, const TCM_TORPEDO_TRIGGER& torpedo);
  void OnUnitStruck(std::uint32_t unit, Ship& by) override;
  void Show(const SeaCaptain& captain) override;
  void EachSecond() override;

 private:
  // Worked out from the ship's index, so it is stored nowhere. To find a torpedo by its unit, the
  // methods below compare this for each entry.
  static std::uint32_t Unit(std::uint32_t index) { return UnitOf({index, 9}); }
  void End(std::uint32_t index);
  // Damage and look are fixed at launch; place, ahead and hitPoints change as it runs.
  struct Torpedo {
    std::uint32_t skill = 0;
    float damage = 0;
    double until = 0;
    std::uint32_t look = 0;         // StdBullet
    glm::vec2 place{0}, ahead{0};   // and where it will soon be
    std::uint32_t hitPoints = kTorpedoStrength;
  };
  TSM_OPENAIR_TORPEDO_INIT NewsOf(std::uint32_t index) const;
  std::map<std::uint32_t, Torpedo> mTorpedoes;   // by their ship
};
const SkillRows kSteeredTorpedo{
    {ST_OpenSkyTorpedoSkill, OnPress(CM_SKILL_OPEN_AIR_TORPEDO, &SteeredTorpedoes::Launch)}};
const Words kSteeredTorpedoes{{CM_OPENAIR_TORPEDO_MOVE, &SteeredTorpedoes::OnMove},
                              {CM_OPENAIR_TORPEDO_DASH, &SteeredTorpedoes::OnStrikes},
                              {CM_TORPEDO_TRIGGER, &SteeredTorpedoes::OnRunInto}};
}

void SteeredTorpedoes::Launch(Ship& ship, SeaSkill& skill, const TCM_SKILL_OPEN_AIR_TORPEDO& ask) {
  const std::uint32_t index = ship.index;
  // Without the last test a second launch would overwrite the first torpedo, and nobody would be
  // told of its end.
  if (!IsPlace(ask.StartPosition) || !IsPlace(ask.TargetPosition) || mTorpedoes.contains(index)) return;
  // The dot in 1000. keeps the division in floating point; the torpedo lives for 40 seconds.
  mTorpedoes[index] = {.skill = skill.id,
                       .damage = TorpedoOf(ship.figures) + skill.Figure(),
                       .until = mSea.now + kSteeredFor / 1000.,
                       .look = ask.UID,
                       .place = At(ask.StartPosition),
                       .ahead = At(ask.TargetPosition)};
  // Only after the entry is stored, because NewsOf reads it with at(), which throws if there is
  // none.
  Tell(SM_OPENAIR_TORPEDO_INIT, NewsOf(index));
  Tell(SM_SKILL_OPENAIR_TORPEDO_INFO, {.time = Now(),
                                       .skill_stdid = skill.id,
                                       .Skill_State = 1,
                                       .UnitIndex = index,
                                       .left_time = kSteeredFor,
                                       .max_time = kSteeredFor});
}

// Built from the stored state, so it serves both the launch and Show. CurHP is what is left, while
// the Hull figure stays at full strength.
TSM_OPENAIR_TORPEDO_INIT SteeredTorpedoes::NewsOf(std::uint32_t index) const {
  const Torpedo& torpedo = mTorpedoes.at(index);
  return {
      .RoleIndex = index,
      .UnitIndex = Unit(index),
      .CurHP = torpedo.hitPoints,
      .SkillId = torpedo.skill,
      .Position = Place{torpedo.place},
      .props = {TFightProp{.id = AtSea::TorpedoSpeed, .value = 1000}, TFightProp{.id = AtSea::Turning, .value = 3500},
                TFightProp{.id = AtSea::Hull, .value = int(kTorpedoStrength)},
                TFightProp{.id = AtSea::Sight, .value = 10000}},   // 100 units: its pilot's sight
      .UID = torpedo.look,
      .TargetPosition = Place{torpedo.ahead}};
}
void SteeredTorpedoes::Show(const SeaCaptain& captain) {
  for (const auto& [index, _] : mTorpedoes) mBattle.TellOne(captain, SM_OPENAIR_TORPEDO_INIT, NewsOf(index));
}

void SteeredTorpedoes::OnMove(std::uint32_t index, const TCM_OPENAIR_TORPEDO_MOVE& move) {
  const auto torpedo = mTorpedoes.find(index);
  const glm::vec2 place{move.current_x, move.current_z}, ahead{move.position_x, move.position_z};
  // One NaN or infinity among the four spoils the sum, so a single test covers them all.
  if (torpedo == mTorpedoes.end() || !std::isfinite(place.x + place.y + ahead.x + ahead.y)) return;
  torpedo->second.place = place;
  torpedo->second.ahead = ahead;
  auto told = PassedOn<TSM_OPENAIR_TORPEDO_MOVE>(move, Now());
  // Ship and unit are set from the entry that was found, whatever the message said.
  told.WarshipIndex = index;
  told.UnitIndex = Unit(index);
  Tell(SM_OPENAIR_TORPEDO_MOVE, told, index);
}

// Whatever it struck, the torpedo ends; only an afloat ship of another camp is harmed.
void SteeredTorpedoes::OnStrikes(std::uint32_t index, const TCM_OPENAIR_TORPEDO_DASH& hit) {
  // The same hit may be told both by the one who steers and by the one who is struck (OnRunInto).
  // The first report ends the torpedo, and the second finds nothing here.
  if (!mTorpedoes.contains(index)) return;
  Ship *by = mSea.Find(index), *victim = mBattle.AfloatShip(hit.index);   // or another torpedo, or its own: land
  // Before End, which erases the entry that holds the damage.
  if (victim && victim->camp != by->camp) mBattle.Harm({*victim, by, mTorpedoes[index].damage, kTorpedo});
  End(index);
}

void SteeredTorpedoes::OnRunInto(Ship& ship, const TCM_TORPEDO_TRIGGER& torpedo) {
  // Goes over a copy, because OnStrikes erases from mTorpedoes and would pull the current entry
  // from under the loop.
  for (const auto& [index, _] : std::map(mTorpedoes))
    if (Unit(index) == torpedo.TorpedoUnitIndex) OnStrikes(index, {.index = ship.index});
}

void SteeredTorpedoes::OnUnitStruck(std::uint32_t unit, Ship& by) {
  for (auto& [index, torpedo] : mTorpedoes) {
    if (Unit(index) != unit) continue;
    // The count drops before it is sent: the first hit on a new torpedo tells 3, the fourth tells
    // 0 and ends it.
    Tell(SM_OPENAIR_TORPEDO_DAMAGE,
         {.WarshipIndex = index, .UnitIndex = unit, .hp = --torpedo.hitPoints, .Damage = 1, .Sourceindex = by.index});
    if (!torpedo.hitPoints) End(index);
    // Needed after End: the entry that the loop stands on is gone. End takes the index by value,
    // so it can still use it after erasing.
    return;
  }
}

// Call it only for a torpedo that exists; otherwise the lookup would make an empty one and tell of
// its death.
void SteeredTorpedoes::End(std::uint32_t index) {
  // Copied before the entry goes, for the second message.
  const std::uint32_t skill = mTorpedoes[index].skill;
  mTorpedoes.erase(index);
  Tell(SM_OPENAIR_TORPEDO_DIE, {.WarshipIndex = index, .UnitIndex = Unit(index)});
  Tell(SM_SKILL_OPENAIR_TORPEDO_INFO, {.time = Now(), .skill_stdid = skill, .UnitIndex = index});
}

void SteeredTorpedoes::EachSecond() {
  // A copy again, since End erases. The time is checked only here, so a torpedo may outlast its 40
  // seconds until the next call.
  for (const auto& [index, torpedo] : std::map(mTorpedoes))
    if (mSea.now >= torpedo.until) End(index);
}
}
