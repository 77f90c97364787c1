// A battle at sea: captains sail some of the ships with their clients; the computer sails the others, and those whose
// captain is away. What ships and captains can do, and what a battle is about, is the business of its parts: part.h.
//   fleets.cpp    who sails, and where they begin       battle.cpp   its course: loading, start, end
//   captains.cpp  who is there, and what he has to know  rules.cpp    harm, sinking, coming back
//   buffs.cpp     what ships carry for a while          sailors.cpp, orders.cpp, gunners.cpp   the computer's
//                                                                captains
#pragma once
#include <ctime>
#include <functional>
#include <typeindex>

#include "data/gains/gains.h"
#include "net/codec/codec.h"
#include "tools/standin/servers/battle/sea.h"
#include "tools/standin/servers/battle/ship_skills.h"
#include "tools/standin/servers/world/room.h"
#include "tools/standin/servers/world/wishes.h"

namespace standin {
class Part;

constexpr int kPointsToWin = 1000, kBountyToWin = 1000;
constexpr int kFleet = 6;   // ships of each side

struct SeaCaptain {
  std::string name;
  int ship = 0, rank = 1;                              // by the rules' numbers
  int ladder = 0;                                      // his score
  bool isBeginner = false;                             // he hasn't won yet: those who fight him are beginners, too
  List<std::uint32_t> skins;                           // that his ship wears, as they look
  List<SeaSkill> skills;                               // that he brings; none: the usual ones, but for beginners
  std::map<int, Mounted> weapons;                      // by slot; else those of the yard
  ShipGains gains;                                     // what he has made of his ship
  std::uint32_t trainingMap = 0;                       // whose gains are among them
  std::function<void(std::uint32_t skill)> takeItem;   // that he has used, from his store; may be none
  std::optional<Room> home;                            // his lobby, with his purse; none: he has none
  std::optional<int> side;       // 0 or 1: with whom he sails; none: captains go by turns to either
  std::string fleet;             // his own, or what his side calls itself in a room
  std::uint32_t title = 0;       // that he wears: StdRoleTitle
  List<std::uint32_t> effects;   // that all see when he sinks a ship: StdArenaSpecialEffect
  std::uint32_t stake = 0;       // in gold, that he has paid for it
  bool mayWin = true;            // loot that is rolled for: not beyond what he gets in a day

  std::uint32_t index = 0;   // of his ship in the battle
  std::string role;          // as his client calls him
  std::function<bool()> isThere;
  std::function<void(Command, const std::string&)> say;
  bool hasLoaded = false;
  bool wasAboard = false;     // stays so when he has to load again
  bool hasLeft = false;       // while his ship was afloat. Who goes home when he is sunk has done his part
  bool isUnopposed = false;   // he was still there when all captains of the other side had gone home
  int task = 0;               // StdRandomWarshipTaskTask, of this battle alone; 0: he has none
  bool hasDoneTask = false;
  std::optional<double> clock;   // his client's time less the battle's
  double heard = 0;              // the battle's, by his client's last message

  bool IsHome() const { return isThere && !say; }               // he has gone himself, and isn't led back
  bool CountsForHim() const { return wasAboard && !hasLeft; }   // as it ends, also when he is home by then
};

class SeaBattle {
 public:
  // First side 1: the first captain is of camp 2. Battles with the same seed begin alike. Not filled: nobody else
  // sails.
  SeaBattle(const std::string& scene, const List<SeaCaptain>& captains, int firstSide = 0,
            std::uint32_t seed = std::random_device{}(), bool isFilled = true);
  // A mission: it is about sinking them all, and who is sunk stays away, but for fleets that fight each other.
  SeaBattle(const std::string& scene, const List<SeaCaptain>& captains, const Fleets& fleets, std::uint32_t seed);
  SeaBattle(const SeaBattle&) = delete;
  ~SeaBattle();
  Wishes wishes = UsualWishes();                                                // its own, until captains log in
  List<std::function<void(int winner)>> onEnd;                                  // before the captains are sent home
  List<std::function<void()>> onOver;                                           // also when all have left it
  std::string talk;                                                             // its room of the chat service
  std::function<std::int64_t()> unixTime = [] { return std::time(nullptr); };   // by the lobby's clock

  // Its course
  void Pass(double until);   // seconds since it was made
  bool IsRunning() const { return mPhase == Running; }
  bool IsOver() const { return mPhase == Over; }
  bool IsDecided() const { return mIsDecided; }           // else it ended since nobody was there any more
  bool IsHeld() const { return mIsHeld && !IsEmpty(); }   // its time stands still
  void Hold(bool isHeld) { mIsHeld = isHeld; }
  void Wait(double seconds);   // it has stood still, but not its captains' clocks
  double Lasted() const { return mSea.now - mStart; }
  bool IsMission() const { return mIsMission; }
  bool IsToTheEnd() const;   // the sunk stay away
  bool IsTruce() const;      // the computer's captains hold their fire

  // Its captains. `index` is a ship's, and that of the captain who sails her.
  void OnLogin(std::uint32_t index, const std::string& role, std::function<bool()> isThere,
               std::function<void(Command, const std::string&)> say);
  std::uint32_t OnLookOn(const std::string& role, std::function<bool()> isThere,
                         std::function<void(Command, const std::string&)> say);   // he has no ship; what to call him
  void OnLoaded(std::uint32_t index);
  double OnTime(std::uint32_t index, float clientTime);   // the battle's time then; it follows his client
  void OnQuit(std::uint32_t index);
  bool HasLost(std::uint32_t index);     // his client broke off, or never came: he hasn't left
  void LoadAgain(std::uint32_t index);   // his next client knows nothing of the battle yet
  bool IsEmpty() const;                  // nobody is there
  bool IsAbandoned() const;              // nor is anybody home who was sunk, and has to hear how it ends
  std::uint32_t IndexOf(std::size_t captain) const { return mCaptains[captain].index; }
  const List<SeaCaptain>& Captains() const { return mCaptains; }
  SeaCaptain* CaptainOf(std::uint32_t index);   // null: the computer
  int CampOf(const SeaCaptain& captain) const;
  bool HasStakes() const;                          // captains have paid for it
  std::string RoleOf(std::uint32_t index) const;   // of the captain who sails her; "sailor3": the computer
  std::string RoleFor(const SeaCaptain& reader, std::uint32_t index) const;   // each sees his own under its name

  // What he says goes to the part that has a word for it.
  void Hear(std::uint32_t index, Command command, std::string_view body);
  template <class Body>
  void Hear(std::uint32_t index, ToServer<Body> command, const std::type_identity_t<Body>& body) {
    Hear(index, command, Encode(SchemaOf<Body>(), &body));
  }
  // To all captains, but for the one who sails `but`. A `time` in it is the battle's: each reads it by his own clock.
  template <class Body>
  void Tell(FromServer<Body> command, const std::type_identity_t<Body>& body, std::uint32_t but = 0, int camp = 0) {
    for (const SeaCaptain& captain : mCaptains)
      if (captain.hasLoaded && captain.index != but && (!camp || CampOf(captain) == camp))
        TellOne(captain, command, body);
  }
  template <class Body>
  static void TellOne(const SeaCaptain& captain, FromServer<Body> command, std::type_identity_t<Body> body) {
    if constexpr (requires { requires std::is_same_v<decltype(body.time), float>; })
      body.time += float(captain.clock.value_or(0));
    if (captain.say) captain.say(command, Encode(SchemaOf<Body>(), &body));
  }
  static void TellOne(const SeaCaptain& captain, FromServer<> command) {
    if (captain.say) captain.say(command, "");
  }

  // What befalls ships
  void Harm(Blow blow);
  void Mend(Ship& ship, float share);   // of her whole strength
  void Raise(Ship& ship);
  // The buff of that number, in so many layers; again: it lasts longer.
  void Give(Ship& ship, const SeaSkill& buff, std::uint32_t by, std::uint32_t layers = 1);
  void Take(Ship& ship, const List<std::uint32_t>& buffs);
  void Change(Ship& ship, const SeaSkill& skill, int times = 1);   // by what it does without a buff, until 0 times
  void Refit(std::uint32_t index);                                 // after her captain's gains have changed
  void SetFlag(Ship& ship, int flag, bool isOn);                   // of fight_flags.h, or one that a single skill reads
  struct Berth {
    glm::vec2 place{0};
    float heading = 0;
  };
  Ship& AddShip(int camp, const Sailor& sailor, int rank);   // in her side's line; once they fight, all see her come
  Ship& AddShip(int camp, const Sailor& sailor, int rank, const Berth& berth);

  template <class P>
  P& The() {   // that part
    return static_cast<P&>(PartOf(typeid(P)));
  }
  template <class P>
  const P& The() const {
    return static_cast<const P&>(*mPartsByType.at(typeid(P)));
  }
  const List<Part*>& Parts() const { return mParts; }
  const Sea& State() const { return mSea; }
  Ship* AfloatShip(std::uint32_t index) {   // null: sunk, or nobody's
    Ship* ship = mSea.Find(index);
    return ship && ship->IsAfloat() ? ship : nullptr;
  }
  List<Ship> Fighters() const;                               // without towers
  const int* Points() const { return mSea.points.data(); }   // by camps, from 1 on
  const std::string& Scene() const { return mScene; }

 private:
  friend Part;
  enum Phase { Loading, Ready, Running, Over };
  Part& PartOf(std::type_index type);
  void MakeParts();
  void MeasureArms();
  Arms UsualArms() const;   // of the computer's ships
  void AddCaptain(int camp, const SeaCaptain& captain);
  void NoteUnopposed();
  bool HasOutstayed(const SeaCaptain& captain) const;
  void Fit(Ship& ship, const SeaCaptain& captain);   // as he has made her
  void Surround(glm::vec2 centre);
  void BeginAt(Ship& ship, glm::vec2 place, float heading);
  void HumbleEnemiesOf(int camp);
  void EvenOut(bool isHunt);
  void SendLoadingInfo(const SeaCaptain& captain);
  void SendShip(const SeaCaptain& captain, const Ship& ship);
  void SendShips(const SeaCaptain& captain);
  void SendStart(const SeaCaptain& captain);
  std::uint32_t SecondsLeft() const;
  std::uint64_t EndTime() const;   // Unix time, as that of its start
  std::uint64_t StartTime() const { return EndTime() - std::uint64_t(wishes.seconds); }
  bool IsSailed(std::uint32_t index);   // by a captain's client; one that hears of her moves stops reporting them
  void Prepare();
  void Step(float seconds);
  void Load(float seconds);
  void CountDown();
  void Start();
  void Run(float seconds);
  void Sink(Ship& victim, Ship* by, int kind);
  void EndBuffs(Ship& ship);   // those whose time is up; of a sunk ship all
  void Recount(Ship& ship);
  void Suffer(Ship& ship);   // each second
  int Winner();              // 0: nobody yet
  int LastAfloat() const;
  void End(int winner);

  Sea mSea;
  std::string mScene;
  bool mIsMission = false, mIsOfRivals = false;
  std::map<int, int> mArms;   // steps that the captains' weapons have risen on average, by WeaponKind; 0: by all
  List<SeaCaptain> mCaptains;
  std::map<std::type_index, std::unique_ptr<Part>> mPartsByType;
  List<Part*> mParts;      // in the order in which they act
  List<float> mProgress;   // of ships while they load, to 100
  Phase mPhase = Loading;
  double mStart = 0, mNextSecond = 0;
  double mLastSeen = 0;                // when a captain was there last
  std::optional<double> mDesertedAt;   // when one side had none any more
  bool mIsHeld = false, mIsDecided = false;
  double mWaited = 0;                   // seconds that its captains don't know of yet
  std::uint32_t mNextOnlooker = 1000;   // beyond all ships
};
}
