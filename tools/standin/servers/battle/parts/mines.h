// Mines lie where they were laid, until an enemy comes near.
#pragma once
#include "tools/standin/servers/battle/part.h"

namespace PROTO_ARENA_LOGIC {
struct TCM_MINE_ATTACK;
}
namespace standin {
class Mines : public Part {
 public:
  using Part::Part;
  void Lay(Ship& ship, const ShellInfo& mine, std::uint32_t skill = 0);   // 0: from a rack
  void Lay(Ship& ship, glm::vec2 place, std::uint32_t skill = 0);
  void Step(float) override;

  void OnRack(Ship& ship, const PROTO_ARENA_LOGIC::TCM_MINE_ATTACK& ask);
  template <class Ask>
  void OnSkill(Ship& ship, SeaSkill& skill, const Ask& ask) {
    for (auto& mine : ask.Shells)
      if (IsPlace(mine->StartPosition)) Lay(ship, At(mine->StartPosition), skill.id);
  }

 private:
  struct Mine {
    std::uint32_t owner = 0;
    glm::vec2 place{0};
  };
  std::map<std::uint32_t, Mine> mMines;   // by unit
  std::uint32_t mLaid = 0;                // so far
};
}
