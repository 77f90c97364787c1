// Skills out of crates, in battles of all against all. A crate holds one; the same twice make one of the next level.
#pragma once
#include "tools/standin/servers/battle/part.h"

namespace PROTO_ARENA_LOGIC {
struct TCM_GET_SKILL_PUBG;
struct TCM_REMOVE_SKILL_PUBG;
struct TSM_INIT_SKILLBAG;
}

namespace standin {
class Crates : public Part {
 public:
  using Part::Part;
  void Lay(glm::vec2 wanted, int level = 1);   // with a skill of that level
  void Begin() override;
  void TellState(const SeaCaptain& captain) override;
  void OnOpened(Ship& ship, const PROTO_ARENA_LOGIC::TCM_GET_SKILL_PUBG& ask);
  void OnThrownAway(Ship& ship, const PROTO_ARENA_LOGIC::TCM_REMOVE_SKILL_PUBG& ask);

 private:
  struct Crate {
    std::uint32_t kind = 1;   // StdDiamondBattleSkillPackge
    glm::vec2 place{0};
    std::uint32_t skill = 0;
  };
  static PROTO_ARENA_LOGIC::TSM_INIT_SKILLBAG MessageOf(std::uint32_t unit, const Crate& crate);
  std::map<std::uint32_t, Crate> mCrates;   // by unit, until they are opened
  std::uint32_t mLaid = 0;                  // so far
};
}
