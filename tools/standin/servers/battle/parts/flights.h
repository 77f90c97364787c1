// Aircraft of ships: they may take off whenever they ask, others see them fly, and enemies' flak thins them out.
#pragma once
#include "battle/aircraft/air_types.h"
#include "tools/standin/servers/battle/part.h"

namespace PROTO_ARENA_LOGIC {
struct TCM_WARPLANE_ATTACK_COUNT;
struct TCM_WARPLANE_BOMB_RUN;
struct TCM_WARPLANE_DASH;
struct TCM_WARPLANE_LAND;
struct TCM_WARPLANE_MOVE;
struct TCM_WARPLANE_TAKEOFF;
struct TSM_INIT_WARPLANE;
struct TWarplane;
}

namespace standin {
struct Plane {
  float hitPoints = 0, whole = 1500;   // whole: as one has that flies alone, without a rule of its own
  bool IsHurt() const { return hitPoints < whole; }
  double back = 0;   // when there is a new one
};
struct Flight {
  glm::vec2 place{0};
  std::optional<glm::vec2> target;   // of one that flies alone: where it was sent
  bool isUp = false, hasMoved = false;
  bool isOpen = false;         // its formation: flak hits less
  bool hasFormed = false;      // since it took off
  int speed = 0;               // as clients know it, in hundredths; 0: not yet
  std::uint32_t skill = 0;     // its button, where it has one of its own
  std::uint32_t attacks = 0;   // that it may still make
  double rearms = 0;           // when a beginner who dropped where nobody was gets new weapons, once; 0: he hasn't yet
  std::map<std::uint32_t, Plane> planes;   // by slot
};
constexpr int kNewFighterTakes = 8000;                   // ms; less where one was only hurt
using Group = std::pair<std::uint32_t, std::uint32_t>;   // a ship, and which of hers: EAirforceType
inline std::uint32_t UnitOf(Group group) { return 1000 + group.first * 10 + group.second; }

class Flights : public Part {
 public:
  using Part::Part;
  static constexpr Turn kTurn = kFlies;
  Flight& Of(Group group) { return mFlights[group]; }
  bool IsUp(Group group) const {
    const auto flight = mFlights.find(group);
    return flight != mFlights.end() && flight->second.isUp;
  }
  std::map<Group, Flight>& All() { return mFlights; }
  void SendOne(Group group, std::uint32_t skill, const Place& from, const Place& to);   // that flies alone
  bool Rearm(const Ship& ship);                      // her aircraft have new weapons; false: none is up
  void Form(const Ship& ship, int formation);        // ESkillType; of those that are up
  bool HasFormed(const Ship& ship, int formation);   // since they took off
  void Land(Group group);
  void Crash(Group group);   // into an island, or down with their ship
  void Hit(Group group, std::uint32_t slot, std::uint32_t by, float damage, bool isAimed);
  static float Flak(const Ship& ship, int property);   // of her guns that have it, on the average

  void OnTakeOff(Ship& ship, const PROTO_ARENA_LOGIC::TCM_WARPLANE_TAKEOFF& ask);
  void OnMove(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_WARPLANE_MOVE& move);
  void OnLanded(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_WARPLANE_LAND& news);
  void OnCrash(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_WARPLANE_DASH& news);
  void OnAttack(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_WARPLANE_ATTACK_COUNT& news);
  void OnBombRun(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_WARPLANE_BOMB_RUN& news);

  void Show(const SeaCaptain& captain) override;
  void EachSecond() override;
  void OnRaised(Ship& ship) override;

 private:
  PROTO_ARENA_LOGIC::TSM_INIT_WARPLANE NewsOf(Group group);
  List<Ref<PROTO_ARENA_LOGIC::TWarplane>> PlanesOf(Group group);
  void Lose(Group group, std::uint32_t slot, std::uint32_t by);
  void TellSpeed(Group group, Flight& flight);
  void HelpBeginner(Group group, Flight& flight);
  void OrderFlak(Group group);
  void FireFlak(Group group, Flight& flight);
  float StrengthOf(Group group, std::uint32_t slot);
  Flight& FormedBy(const Ship& ship, int formation);
  std::map<Group, Flight> mFlights;
};
}
