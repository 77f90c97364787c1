// A part of a battle: one weapon, one kind of skill, or what one kind of battle is about. It changes the sea and its
// own state, which nobody else sees, and tells the captains. README.md shows how to add one.
#pragma once
#include "tools/standin/servers/battle/battle.h"

namespace PROTO_ARENA_LOGIC {
struct Coordinate3D;
struct ShellInfo;
struct TargetInfo;
}

namespace standin {
using PROTO_ARENA_LOGIC::Coordinate3D;   // skills have their own, which are named in full
using PROTO_ARENA_LOGIC::ShellInfo;
using PROTO_ARENA_LOGIC::TargetInfo;

struct Volley {   // that a captain fires
  Ship& ship;
  const Weapon& weapon;
  List<Ref<ShellInfo>> shells;
  float damage;   // of each
};

// Short texts for a captain, in the order of assets/rules/battle/recipes/notices.py: HITS, WOUNDS of his own ship,
// EVENTS.
enum class HitNews {
  OverPenetration = 1,
  Magazine,
  Ricochet,
  Rudder,
  Engine,
  Turret,
  Fire,
  Flooding,
  ShieldBroken,
  Assist,
  BeaconTaken,
  BeaconHeld,
  Spotted,
  AircraftDown,
  MineCleared,
  OwnMagazine,
  OwnRudder,
  OwnEngine,
  OwnTurret,
  OwnFire,
  OwnFlooding,
  OthersLeft
};
constexpr std::uint32_t kShortTexts = 1300000;   // StdNotice

class Part {
 public:
  explicit Part(SeaBattle& battle) : mBattle(battle), mSea(battle.mSea) {}
  virtual ~Part() = default;
  enum Turn { kFires, kFlies, kStrikes, kActs, kReports };   // in this order
  static constexpr Turn kTurn = kActs;

  // The battle's course
  virtual void Prepare() {}                      // its ships are there, and its wishes known
  virtual void Show(const SeaCaptain&) {}        // with the ships, to each who comes
  virtual void Begin() {}                        // now they may move
  virtual void TellState(const SeaCaptain&) {}   // after SM_START, also to one who comes back
  virtual void Step(float /*seconds*/) {}        // a tenth
  virtual void EachSecond() {}
  virtual int Winner(bool /*isTimeUp*/) { return 0; }   // a camp; 0: nobody yet, or others know
  virtual bool GoesOn(int /*last*/) { return false; }   // though that side alone is afloat

  // What befalls ships
  virtual void OnFire(Volley&) {}                                          // may change it
  virtual void OnHarm(Blow&) {}                                            // may soften it; with 0 nothing happens
  virtual void OnStruck(Ship& /*victim*/, Ship& /*by*/, int /*kind*/) {}   // by a shell, and is still afloat
  virtual void OnUnitStruck(std::uint32_t /*unit*/, Ship& /*by*/) {}       // what isn't a ship
  virtual void OnSunk(Ship& /*victim*/, Ship* /*by*/) {}
  virtual void OnRaised(Ship&) {}
  virtual bool Allows(Ship&, const SeaSkill&) { return true; }   // a press; else it changes nothing
  virtual void OnUsed(Ship&, const SeaSkill&) {}
  virtual void OnFlightBegun(Ship&, std::uint32_t /*group*/) {}   // EAirforceType
  virtual void OnFlightOver(Ship&, std::uint32_t /*group*/) {}    // home, or an aircraft that flew alone is lost
  virtual void OnBuffOver(Ship&, std::uint32_t /*buff*/) {}

 protected:
  template <class Body>
  void Tell(FromServer<Body> command, const std::type_identity_t<Body>& body, std::uint32_t but = 0, int camp = 0) {
    mBattle.Tell(command, body, but, camp);
  }
  // A buff; that of a skill has the skill's own number.
  void Give(Ship& ship, std::uint32_t buff, const Ship& by) { mBattle.Give(ship, {.id = buff}, by.index); }
  void Give(Ship& ship, const SeaSkill& buff, const Ship& by) { mBattle.Give(ship, buff, by.index); }
  float Now() const { return float(mSea.now); }   // as messages say it
  void Note(Ship& ship, HitNews news);            // to her captain, now and then
  SeaBattle& mBattle;
  Sea& mSea;
};

// Each battle has one of each kind. Words and skills (skills.h) make their parts known; one without them joins by
// itself: `const Joins<Raids> kRaids;`
struct PartKind {
  std::type_index type;
  Part::Turn turn;
  std::unique_ptr<Part> (*make)(SeaBattle&);
};
void AddPart(const PartKind& kind);
template <class P>
struct Joins {
  Joins() {
    static const bool isKnown = (AddPart({typeid(P), P::kTurn, Make}), true);
    static_cast<void>(isKnown);
  }
  static std::unique_ptr<Part> Make(SeaBattle& battle) { return std::make_unique<P>(battle); }
};

// What captains' clients say, beside the part that answers: `const Words kMines{{CM_MINE_ATTACK, &Mines::OnAttack}};`
// An answer that takes the ship hears those who are afloat; one that takes her index hears the sunk and onlookers, too.
using WordCall = std::function<void(SeaBattle&, std::uint32_t index, std::string_view body)>;
void AddWord(Command command, WordCall call);   // throws GameError for a second one
struct Word {
  template <class P, class Body>
  Word(ToServer<Body> command, void (P::*answer)(Ship&, const Body&)) {
    Add<P>(command, [answer](SeaBattle& battle, Ship& ship, std::string_view body) {
      (battle.The<P>().*answer)(ship, Decode<Body>(body));
    });
  }
  template <class P, class Body>
  Word(ToServer<Body> command, void (P::*answer)(Ship&)) {   // it has nothing more to say
    Add<P>(command, [answer](SeaBattle& battle, Ship& ship, std::string_view) { (battle.The<P>().*answer)(ship); });
  }
  template <class P, class Body>
  Word(ToServer<Body> command, void (P::*answer)(std::uint32_t, const Body&)) {
    Joins<P>();
    AddWord(command, [answer](SeaBattle& battle, std::uint32_t index, std::string_view body) {
      (battle.The<P>().*answer)(index, Decode<Body>(body));
    });
  }

 private:
  template <class P>
  static void Add(Command command, std::function<void(SeaBattle&, Ship&, std::string_view)> call) {
    Joins<P>();
    AddWord(command, [call](SeaBattle& battle, std::uint32_t index, std::string_view body) {
      if (Ship* ship = battle.AfloatShip(index)) call(battle, *ship, body);
    });
  }
};
struct Words {
  Words(std::initializer_list<Word>) {}   // each has added itself
};

// Places on the sea as messages carry them: those of skills have a type of their own.
struct Place {
  glm::vec2 at{0};
  float height = 0;
  template <class Message>
  operator Ref<Message>() const {
    return Message{.px = at.x, .py = height, .pz = at.y};
  }
};
template <class Message>
bool IsPlace(const Ref<Message>& place) {
  return place && std::isfinite(place->px + place->pz);
}
template <class Message>
glm::vec2 At(const Ref<Message>& place) {
  return {place->px, place->pz};
}
}
