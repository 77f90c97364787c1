// What a battle is about: ships, flags and the sea that they share. Time is in seconds since the battle was made.
#pragma once
#include <random>
#include <set>

#include "tools/standin/servers/battle/figures.h"
#include "tools/standin/servers/battle/flag_zone.h"
#include "tools/standin/servers/battle/muster.h"
#include "tools/standin/servers/battle/waters.h"

namespace standin {
struct Mind {         // of a ship that the computer sails
  double looks = 0;   // when he looks round again
  int flag = -1;      // that he makes for
  glm::vec2 goal{0};
  List<glm::vec2> way;
  bool withdraws = false;
  double astern = 0;                // until then
  glm::vec2 lies{0};                // where he has got no farther
  double since = 0;                 // then
  std::uint32_t target = 0;         // 0: nobody
  double fires = 0;                 // first he has to lay his guns
  int salvos = 0;                   // at this target: they come nearer
  glm::vec2 judged{0};              // the target's way in a second, as he saw it last
  std::optional<glm::vec2> order;   // where a captain who summoned him wants him
};

struct Buff {
  double until = 0;
  std::uint32_t by = 0;                // the ship that caused it
  std::uint32_t rank = 1, level = 1;   // of the skill that gave it
  std::uint32_t layers = 1;
};

constexpr std::uint32_t kFire = 1, kLeak = 2, kRepair = 14, kSafe = 15;   // StdBuffer

constexpr int kAimsSecondaryGuns = 2025;           // a flag: they stand in for her main ones
constexpr int kDives = 1001, kPlanesSent = 1002;   // deeds that no report shows, for tasks

struct Ship {
  std::uint32_t index = 0;
  int camp = 0;
  std::string name;
  std::string fleet;           // her captain's
  std::uint32_t title = 0;     // that he wears: StdRoleTitle
  int level = 1, ladder = 0;   // ladder: her captain's score
  Temper temper;
  Order order = kFreeHand;
  Figures whole, figures;   // as she left the yard, and as buffs have changed her
  glm::vec2 start{0}, place{0};
  std::optional<glm::vec2> decoy;                             // where gunners take her to be
  float startHeading = 0, heading = 0, speed = 0, aims = 0;   // degrees; units a second, below 0 astern
  bool isDived = false, isHunter = false;                     // a hunter makes for the nearest enemy
  bool isSummoned = false;                                    // for a while: she doesn't come back
  bool isSailed = false;   // by a captain's client: it says where she is and what strikes her
  float hitPoints = 0;
  double struck = -100;                                  // last time
  List<std::pair<double, float>> wounds;                 // of the last seconds: when, and how much
  std::map<std::uint32_t, Buff> buffs;                   // by their numbers in the rules
  std::map<std::uint32_t, std::map<int, float>> gifts;   // shares of properties that skills change without a buff
  std::map<int, float> changes;                          // the same, by all gifts and buffs together
  std::set<int> flags;                                   // states that her clients know: FightFlag
  std::map<int, double> loaded;                          // by slot
  std::map<std::uint32_t, double> hitters;
  std::map<int, int> deeds;   // what the report counts: EReportFieldID; and kDives, kPlanesSent
  int streak = 0;             // of sinkings, one soon after the other
  int unbroken = 0;           // sinkings since she was sunk herself
  double lastKill = -100;
  bool hasNews = false;          // of her deeds
  std::map<int, double> noted;   // when her captain read which short text last: HitNews
  bool isKnown = false;          // to the other side
  double seen = -100;            // by it, last time
  Mind mind;
  bool IsAfloat() const { return hitPoints > 0; }
  bool IsTower() const { return whole.type >= 50; }   // stands where it is, and doesn't come back
  bool IsMainTower() const { return whole.type == 51; }
  glm::vec2 SeemsAt() const { return decoy.value_or(place); }
  glm::vec2 Way() const { return Ahead2(heading) * speed; }
  float Gain(int change) const {
    const auto found = changes.find(change);
    return found == changes.end() ? 0 : found->second;
  }
};

struct Shell {
  std::uint32_t shooter = 0;
  int kind = kMainGun;
  float damage = 0, pierces = 0;
  glm::vec2 from{0}, aim{0};
  float speed = 50;
  double fired = 0, ends = 0;
  bool isJudged = false;      // here: computers fire at each other
  bool isDropped = false;     // a torpedo, by a plane
  std::uint32_t target = 0;   // that a missile is after; 0: none
};

struct Blow {   // that a ship takes
  Ship& victim;
  Ship* by = nullptr;    // none: nobody's doing
  float damage = 0;      // hit points
  int kind = kMainGun;   // WeaponKind
  std::uint32_t shell = 0;
  int effects = 0;   // DamageEffect
};

struct Circle {
  glm::vec2 centre{0};
  float radius = 0;
  bool Holds(glm::vec2 place) const { return glm::distance(place, centre) <= radius; }
};

constexpr std::size_t kCamps = 32;

struct Sea {
  static constexpr std::size_t kMostShips = 250;
  Sea(const std::string& scene, std::uint32_t seed) : waters(scene), random(seed) { ships.reserve(kMostShips); }
  Ship* Find(std::uint32_t index) { return index >= 1 && index <= ships.size() ? &ships[index - 1] : nullptr; }
  float Random(float from, float to) { return std::uniform_real_distribution(from, to)(random); }
  bool IsSeen(const Ship& ship) const;                       // by anyone of the other side
  bool KnowsOf(const Ship& ship, const Ship& enemy) const;   // she sees her, or a friend reports her
  static constexpr float kAnywhere = 1e9f;
  List<Ship*> EnemiesOf(const Ship& ship, float within = kAnywhere);   // afloat, the nearest first
  List<Ship*> FriendsOf(const Ship& ship, float within = kAnywhere);   // the same, without herself

  Waters waters;
  List<Ship> ships;   // numbered from 1; whoever comes later moves none of them
  List<FlagZone> flags;
  Circle refuge;   // where the computer's captains roam; without a radius they have better to do
  std::map<std::uint32_t, Shell> shells;          // under way
  std::uint32_t lastShell = 0x40000000;           // clients draw their own numbers
  std::array<int, kCamps> points{}, bounties{};   // by camps, from 1 on
  double now = 0;
  bool isDrawn = false;     // time was up, and neither side was better: clients hear of a winner all the same
  bool isDecided = false;   // whoever played in a mission is sunk for good, and watches
  std::mt19937 random;
};

// sailors.cpp: how the computer sails
void Sail(Sea& sea, Ship& ship, float seconds);
// gunners.cpp: how it fires; one weapon at a time
struct Salvo {
  const Weapon* weapon = nullptr;   // none: nothing is ready
  glm::vec2 aim{0};
  List<std::uint32_t> shells;
};
Salvo Fire(Sea& sea, Ship& ship);
bool Strikes(const Sea& sea, const Shell& shell, const Ship& ship, float seconds);   // in the last `seconds`
}
