// Skills out of crates, in battles of all against all. A crate holds one; the same twice make one of the next level.
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tables/StdDiamondBattleSkill.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/world/chance.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
class Crates : public Part {
 public:
  using Part::Part;
  void Begin() override;
  void OnOpened(Ship& ship, const TCM_GET_SKILL_PUBG& ask);
  void OnThrownAway(Ship& ship, const TCM_REMOVE_SKILL_PUBG& ask) { mBattle.The<Skills>().Remove(ship, ask.skillid); }
};
const Words kCrates{{CM_GET_SKILL_PUBG, &Crates::OnOpened}, {CM_REMOVE_SKILL_PUBG, &Crates::OnThrownAway}};
}

// Some on each captain's way, others on a grid over the whole sea.
void Crates::Begin() {
  if (mBattle.wishes.mode != WARSHIP::emBattleType_DiamondBattle) return;
  constexpr float kRange = 30, kFirst = 60, kGap = 45;
  constexpr int kAside = 4, kKinds = 3;   // crates along each side of the grid; rows of StdDiamondBattleSkillPackge
  const auto skills = RowsWhere<StdDiamondBattleSkill>([](const StdDiamondBattleSkill& row) { return row.Level == 1; });
  std::uint32_t count = 0;
  const auto lay = [&](glm::vec2 wanted) {
    const glm::vec2 place = mSea.waters.NearestFree(wanted, 5);
    Tell(SM_INIT_SKILLBAG, {.unitindex = 1000 + count,
                            .type = 1,
                            .id = 1 + count % kKinds,
                            .range = kRange * 100,
                            .position_x = place.x,
                            .position_z = place.y,
                            .skill_id = {std::uint32_t(InTurn(skills, count / 2)->Id)}});
    ++count;
  };
  for (const SeaCaptain& captain : mBattle.Captains())
    for (int i = 0; i < 4; ++i)
      if (const Ship* ship = mSea.Find(captain.index))   // else he looks on
        lay(ship->place + (kFirst + kGap * float(i)) * Ahead2(ship->heading));
  for (int i = 0; i < kAside * kAside; ++i)
    lay(mSea.waters.Size() * 0.4f * (glm::vec2(i % kAside, i / kAside) - (kAside - 1) / 2.f));
}

void Crates::OnOpened(Ship& ship, const TCM_GET_SKILL_PUBG& ask) {
  Skills& skills = mBattle.The<Skills>();
  std::uint32_t skill = ask.skillid;
  Tell(SM_SKILLBAG_UPDATE, {.unitindex = ask.Index});
  while (skills.Find(ship, skill)) {
    const auto rule = GetMetaData<StdDiamondBattleSkill>(int(skill), false);
    if (!rule || !rule->IfCompose) return;
    skills.Remove(ship, skill);
    skill = std::uint32_t(rule->ComposeSkillId);
  }
  skills.Add(ship, {.id = skill});
}
}
