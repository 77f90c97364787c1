// A press loads special shells into the main guns: the next ones that strike do more harm.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr int kSpecialShellsFlag = 2296;   // they show
constexpr std::uint32_t kSpecialShells = 3;

namespace {
class SpecialShells : public Part {
 public:
  using Part::Part;
  void Load(Ship& ship, SeaSkill& skill);
  void TellLeft(Ship& ship, SeaSkill& skill);
  void OnFire(Volley& volley) override;
  void OnHarm(Blow& blow) override;
  void EachSecond() override;

 private:
  // left counts shells still in the guns, until says when those are lost, and flying holds the
  // UIDs of special shells already fired.
  struct Loaded {
    std::uint32_t left = 0;
    double until = 0;
    std::set<std::uint32_t> flying;   // shells
  };
  void Change(Ship& ship, SeaSkill& skill, std::uint32_t left);
  std::map<std::uint32_t, Loaded> mLoaded;   // by ship
};
const SkillRows kSpecialShellRows{
    {ST_TessarinoSkill, OnPress(&SpecialShells::Load), AtStart(&SpecialShells::TellLeft)}};
}

void SpecialShells::TellLeft(Ship& ship, SeaSkill& skill) {
  const Loaded& loaded = mLoaded[ship.index];
  Tell(SM_SKILL_SPECIAL_SHELL_INFO, {.unitindex = ship.index,
                                     .time = Now(),
                                     .skill_stdid = skill.id,
                                     .Count = loaded.left,
                                     .active_time = std::uint32_t(std::max(loaded.until - mSea.now, 0.) * 1000)});
}
// Every change of left goes through here, so that the ship's flag and the clients' count stay in
// step with it.
void SpecialShells::Change(Ship& ship, SeaSkill& skill, std::uint32_t left) {
  mLoaded[ship.index].left = left;
  mBattle.SetFlag(ship, kSpecialShellsFlag, left > 0);
  TellLeft(ship, skill);
}
void SpecialShells::Load(Ship& ship, SeaSkill& skill) {
  constexpr double kStay = 30;   // seconds in the guns
  // Set before Change, which sends the remaining time. A new press starts the 30 seconds again and
  // fills up to three: with one left she has three, not four.
  mLoaded[ship.index].until = mSea.now + kStay;
  Change(ship, skill, kSpecialShells);
}

void SpecialShells::OnFire(Volley& volley) {
  Loaded& loaded = mLoaded[volley.ship.index];
  if (volley.weapon.kind != kMainGun || !loaded.left) return;
  // With three loaded, a volley of two takes two and leaves one; a volley of nine has three
  // special shells among its nine.
  const std::size_t count = std::min<std::size_t>(loaded.left, volley.shells.size());
  for (std::size_t i = 0; i < count; ++i) loaded.flying.insert(volley.shells[i]->UID);
  // The skill is looked up because the news must name it; Change then stores the smaller count.
  for (SeaSkill& skill : mBattle.The<Skills>().Of(volley.ship))
    if (skill.Type() == ST_TessarinoSkill) Change(volley.ship, skill, loaded.left - std::uint32_t(count));
}
void SpecialShells::OnHarm(Blow& blow) {
  // erase returns 1 only for a special shell that hasn't done harm yet, so a shell adds its extra
  // once. The striker is tested first, as her index is needed for the lookup.
  if (!blow.by || !mLoaded[blow.by->index].flying.erase(blow.shell)) return;
  for (const SeaSkill& skill : mBattle.The<Skills>().Of(*blow.by))
    if (skill.Type() == ST_TessarinoSkill) blow.damage += skill.Figure();
}
void SpecialShells::EachSecond() {
  mBattle.The<Skills>().ForEach(ST_TessarinoSkill, [&](Ship& ship, SeaSkill& skill) {
    // Testing left first means the end is told once, not every second. Only the shells in the guns
    // are lost; those in flying keep their extra harm.
    if (const Loaded& loaded = mLoaded[ship.index]; loaded.left && mSea.now >= loaded.until) Change(ship, skill, 0);
  });
}
}
