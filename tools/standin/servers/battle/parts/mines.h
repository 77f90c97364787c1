// Mines lie where they were laid, or sail there, until an enemy comes near. Some only listen: they mark who passes.
#pragma once
#include "tools/standin/servers/battle/part.h"

namespace PROTO_ARENA_LOGIC {
struct TCM_MINE_ATTACK;
struct TCM_MINE_MOVE;
struct TSM_INIT_MINE;
}
namespace standin {
class Mines : public Part {
 public:
  using Part::Part;
  void Lay(Ship& ship, glm::vec2 place, const SeaSkill& skill);   // as many as that skill lays
  void GoOff(std::uint32_t unit);
  void Clear(Ship& by, const std::function<bool(glm::vec2)>& isHit);   // her enemies'
  void Show(const SeaCaptain& captain) override;
  void Step(float) override;
  void EachSecond() override;

  void OnRack(Ship& ship, const PROTO_ARENA_LOGIC::TCM_MINE_ATTACK& ask);
  void OnMoved(Ship& ship, const PROTO_ARENA_LOGIC::TCM_MINE_MOVE& move);
  void LayAstern(Ship& ship, SeaSkill& skill);
  template <class Ask>
  void OnSkill(Ship& ship, SeaSkill& skill, const Ask&) {
    LayAstern(ship, skill);
  }
  template <class Ask>
  void SendOff(Ship& ship, SeaSkill& skill, const Ask& ask) {
    if (!ask.Shells.empty() && IsPlace(ask.Shells[0]->AttackPosition))
      SendOff(ship, skill, At(ask.Shells[0]->AttackPosition));
  }
  void TellRange(Ship& ship, SeaSkill& skill);

 private:
  struct Mine {
    std::uint32_t owner = 0;
    glm::vec2 place{0}, end{0};   // end: where it sails to
    float damage = 0;             // 0: it listens
    SeaSkill skill;               // without a number: from a rack
    std::uint32_t cable = 0;      // mines on the same one go off together; 0: it has none
    double laid = 0;
  };
  void SendOff(Ship& ship, SeaSkill& skill, glm::vec2 aim);
  void Add(const Mine& mine);
  PROTO_ARENA_LOGIC::TSM_INIT_MINE NewsOf(std::uint32_t unit, const Mine& mine) const;
  List<Ship*> EnemiesAt(const Mine& mine, float reach);
  std::map<std::uint32_t, Mine> mMines;   // by unit
  std::uint32_t mLaid = 0;                // so far
};
}
