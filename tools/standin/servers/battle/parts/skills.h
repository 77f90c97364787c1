// What captains' skills do when they are pressed: a row for each type, beside the part that answers.
//   const SkillRows kFans{{ST_QuZhuTorpedoSpiltSkill, &Fans::OnPress}};
// A type without one changes its own ship for a while, or the next enemy that she strikes.
#pragma once
#include "tools/standin/servers/battle/part.h"

namespace PROTO_ARENA_SKILL {
struct TCM_SKILL_FIRE;
}

namespace standin {
class Skills : public Part {
 public:
  using Part::Part;
  void OnFire(Ship& ship, const PROTO_ARENA_SKILL::TCM_SKILL_FIRE& press);
  void Apply(Ship& ship, std::uint32_t skill);   // the buff of its number
  void OnStruck(Ship& victim, Ship& by, int kind) override;
  void OnSunk(Ship& victim, Ship*) override { mCurses.erase(victim.index); }

 private:
  std::map<std::uint32_t, std::uint32_t> mCurses;   // buffs for the next that a ship strikes
};

using PressCall = std::function<void(SeaBattle&, Ship&, std::uint32_t skill)>;
void AddSkillRow(int type, PressCall press);
struct SkillRow {
  template <class P>
  SkillRow(int type, void (P::*press)(Ship&, std::uint32_t skill)) {
    Joins<P>();
    AddSkillRow(type,
                [press](SeaBattle& battle, Ship& ship, std::uint32_t skill) { (battle.The<P>().*press)(ship, skill); });
  }
};
struct SkillRows {
  SkillRows(std::initializer_list<SkillRow>) {}
};
int TypeOf(std::uint32_t skill);   // ESkillType; -1: there is no such skill
}
