// A battle: two fleets fight over three flags, until one side has enough points or no ship afloat, or the time is up.
// Captains sail some of the ships with their clients; the computer sails the others, and those whose captain is away.
//   sea_battle.cpp   its course: loading, start, end      captains.cpp   what captains' clients say
//   rules.cpp        hits, sinkings, points               sailors.cpp, gunners.cpp   the computer's ships
//   missiles.cpp, mines.cpp   what stays on its way, or where it was laid
//   story.cpp        what courses tell, while nothing moves
//   buffs.cpp        fires, repairs, what skills change   skills.cpp, single_skills.cpp   what captains' skills do
//   muster.cpp       who meets                            reports.cpp, tally.h         what it was worth
#pragma once
#include <functional>

#include "messages/PROTO_ARENA_CHAT.h"
#include "net/codec/codec.h"
#include "tools/standin/servers/battle/sea.h"
#include "tools/standin/servers/battle/wishes.h"

namespace PROTO_ARENA_LOGIC {
struct Coordinate3D;
struct ShellInfo;
struct TargetInfo;
struct TCM_ATTACK;
struct TCM_ATTACK_OK;
struct TCM_MOVE;
struct TCM_GET_SKILL_PUBG;
struct TCM_OPENAIR_TORPEDO_MOVE;
struct TCM_SUSPEND;
struct TCM_WARPLANE_MOVE;
struct TCM_WARPLANE_TAKEOFF;
struct TSM_BOUNTY;
struct TSM_INIT_WARPLANE;
}
namespace PROTO_SKILL {
struct TSkillData;
}
namespace PROTO_ARENA_SKILL {
struct Coordinate3D;
struct TCM_SKILL_AIRCARRIER_BOMB_ATK;
struct TCM_SKILL_AIRDROP;
struct TCM_SKILL_BUFF_CIRCLE;
struct TCM_SKILL_BURNBOMB_ATTACK;
struct TCM_SKILL_CLUSTER_ROCKETS_ATTACK;
struct TCM_SKILL_CLUSTER_ROCKETS_ATTACK_OK;
struct TCM_SKILL_DEATH_CHAIN_DETERMINE;
struct TCM_SKILL_DEATH_CHAIN_TARGET;
struct TCM_SKILL_DETECTWARPLANE_OPER;
struct TCM_SKILL_FOG;
struct TCM_SKILL_HETorpedo;
struct TCM_SKILL_OPEN_AIR_TORPEDO;
struct TCM_SKILL_PLANE_EXPLODE;
struct TCM_SKILL_PLANE_FIGHT_CHANGE_STATE;
struct TCM_SKILL_PLANE_WRECK;
struct TCM_SKILL_REVIVE_SELECT;
struct TCM_SKILL_SKY_BOMB;
struct TCM_SKILL_SUBMARINE_WARPLANE_TAKEOFF;
struct TCM_SKILL_THROW_WATERMINE;
}

namespace standin {
using PROTO_ARENA_LOGIC::Coordinate3D;   // skills have their own, which are named in full
using PROTO_ARENA_LOGIC::ShellInfo;
using PROTO_ARENA_LOGIC::TargetInfo;

constexpr int kPointsToWin = 1000;
constexpr std::uint32_t kFirstFlag = 101;   // ships count from 1

constexpr int kFleet = 6;                      // ships of each side
constexpr std::uint32_t kFirstFlight = 1000;   // units that fly
inline std::uint32_t UnitOf(std::uint32_t ship, std::uint32_t group) { return kFirstFlight + ship * 10 + group; }

struct SeaCaptain {
  std::string name;
  int ship = 0, rank = 1;                      // by the rules' numbers
  int ladder = 0;                              // his score
  bool isBeginner = false;                     // so are those who fight him
  List<std::uint32_t> skins;                   // that his ship wears, as they look
  List<Ref<PROTO_SKILL::TSkillData>> skills;   // of the team that he chose; none: all there are
  std::optional<int> side;                     // 0 or 1: with whom he sails; none: captains go by turns to either
  std::string fleet;                           // what his side calls itself, in a room
  std::uint32_t stake = 0;                     // in gold, that he has paid for it

  std::uint32_t index = 0;   // of his ship in the battle
  std::string role;          // as his client calls him
  std::function<bool()> isThere;
  std::function<void(Command, const std::string&)> say;
  bool hasLoaded = false;
  std::optional<double> clock;   // his client's time less the battle's
};

class SeaBattle {
 public:
  // First side 1: the first captain is of camp 2. Battles with the same seed begin alike. Not filled: nobody else
  // sails.
  SeaBattle(const std::string& scene, const List<SeaCaptain>& captains, int firstSide = 0,
            std::uint32_t seed = std::random_device{}(), bool isFilled = true);
  // A mission: it is about sinking them all, and who is sunk stays away, but for fleets that fight each other.
  SeaBattle(const std::string& scene, const List<SeaCaptain>& captains, const Fleets& fleets, std::uint32_t seed);
  std::uint32_t IndexOf(std::size_t captain) const { return mCaptains[captain].index; }
  bool IsOver() const { return mPhase == Over; }
  bool IsHeld() const { return mIsHeld; }              // its time stands still
  bool IsEmpty() const;                                // all captains have left
  void Pass(double until);                             // seconds since it was made
  void Wait(double seconds) { mHeldFor += seconds; }   // while it is held

  // What a captain's client says; `index` is his ship's.
  void OnLogin(std::uint32_t index, const std::string& role, std::function<bool()> isThere,
               std::function<void(Command, const std::string&)> say);
  std::uint32_t OnLookOn(const std::string& role, std::function<bool()> isThere,
                         std::function<void(Command, const std::string&)> say);   // he has no ship; what to call him
  void OnLoaded(std::uint32_t index);
  bool HasLost(std::uint32_t index);                      // his client broke off: he hasn't left
  void LoadAgain(std::uint32_t index);                    // his next client knows nothing of the battle yet
  double OnTime(std::uint32_t index, float clientTime);   // the battle's time then; it follows the fastest client
  void OnMove(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_MOVE& move);
  void OnAttack(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_ATTACK& attack);
  void OnHit(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_ATTACK_OK& hit);
  // Skills: skills.cpp
  void OnSkill(std::uint32_t index, std::uint32_t skill);
  void OnLeaveFortress(std::uint32_t index, std::uint32_t skill);
  void OnCallBomber(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_SKY_BOMB& call);
  void OnCallBarrage(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_AIRCARRIER_BOMB_ATK& call);
  void OnSmoke(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_FOG& smoke);
  void OnStolen(std::uint32_t index, std::uint32_t target, std::uint32_t skill);
  void OnHeavyTorpedo(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_HETorpedo& shot);
  // single_skills.cpp
  void TellHunter(std::uint32_t index, std::uint32_t skill);
  void OnHunt(std::uint32_t index, std::uint32_t skill);
  void OnChain(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_DEATH_CHAIN_TARGET& ask);
  void OnLink(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_DEATH_CHAIN_DETERMINE& judged);
  void OnRaise(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_REVIVE_SELECT& ask);
  void OnStrike(std::uint32_t index, std::uint32_t target, std::uint32_t shell);   // a missile has come down on him
  void OnChat(std::uint32_t index, const PROTO_ARENA_CHAT::TCM_CHAT& chat);        // heard by his side, or by everybody
  void OnCall(std::uint32_t index);                                                // asks for his ship back
  void OnQuit(std::uint32_t index);
  void OnSuspend(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_SUSPEND& wish);   // a captain reads: story.cpp
  void OnMine(std::uint32_t index, const PROTO_ARENA_LOGIC::ShellInfo& mine, std::uint32_t skill);   // 0: from a rack
  void OnCrate(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_GET_SKILL_PUBG& ask);               // crates.cpp
  void OnThrownAway(std::uint32_t index, std::uint32_t skill);
  void OnDive(std::uint32_t index, bool isDown);
  // Aircraft: aircraft.cpp
  void OnTakeOff(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_WARPLANE_TAKEOFF& ask);
  void OnFlight(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_WARPLANE_MOVE& move);
  void OnLanded(std::uint32_t index, std::uint32_t group);
  void OnAirAttack(std::uint32_t index, std::uint32_t group);
  void OnCrash(std::uint32_t index, std::uint32_t group);
  void OnFighterSkill(std::uint32_t index, std::uint32_t skill) { mFlights[{index, 3}].skill = skill; }
  void OnFighterState(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_PLANE_FIGHT_CHANGE_STATE& news);
  // What aircraft do besides attacking: air_skills.cpp
  void OnAirDrop(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_AIRDROP& drop);
  void OnDropCircle(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_BUFF_CIRCLE& drop);
  void OnDropMines(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_THROW_WATERMINE& drop);
  void OnFirebomb(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_BURNBOMB_ATTACK& bomb);
  void OnRockets(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_CLUSTER_ROCKETS_ATTACK& salvo);
  void OnRocketDown(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_CLUSTER_ROCKETS_ATTACK_OK& hit);
  void OnScout(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_DETECTWARPLANE_OPER& ask);
  void OnSubmarineAircraft(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_SUBMARINE_WARPLANE_TAKEOFF& ask);
  void OnArrived(std::uint32_t index);   // a submarine's aircraft
  void OnWreck(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_PLANE_WRECK& ask);
  void OnExplosion(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_PLANE_EXPLODE& ask);
  void OnSteeredTorpedo(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_OPEN_AIR_TORPEDO& ask);
  void OnTorpedoMove(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_OPENAIR_TORPEDO_MOVE& move);
  void OnTorpedoStrikes(std::uint32_t index, std::uint32_t unit);   // a ship, another torpedo, or its own: land
  void TellScouts(std::uint32_t index, std::uint32_t skill);
  void TellSpares(std::uint32_t index, std::uint32_t skill);

  // To all captains, but for the one who sails `but`. A `time` in it is the battle's: each reads it by his own clock.
  template <class Body>
  void Tell(FromServer<Body> command, const std::type_identity_t<Body>& body, std::uint32_t but = 0, int camp = 0) {
    for (SeaCaptain& captain : mCaptains)
      if (captain.hasLoaded && captain.index != but && (!camp || CampOf(captain) == camp))
        TellOne(captain, command, body);
  }
  const Sea& State() const { return mSea; }
  List<Ship> Fighters() const;                    // without towers
  const int* Points() const { return mPoints; }   // of camps 1 and 2
  const std::string& Scene() const { return mScene; }
  const List<SeaCaptain>& Captains() const { return mCaptains; }
  double Lasted() const { return mSea.now - mStart; }
  Wishes wishes = gWishes;                       // its own, until captains log in
  List<std::function<void(int winner)>> onEnd;   // before the captains are sent home

 private:
  enum Phase { Loading, Ready, Running, Over };
  Dict<std::uint32_t, List<std::uint32_t>> mFound;   // skills out of crates, by ships
  SeaCaptain* CaptainOf(std::uint32_t index);
  bool IsSailed(std::uint32_t index);   // by a captain's client; one that hears of her moves stops reporting them
  int CampOf(const SeaCaptain& captain) {
    const Ship* ship = mSea.Find(captain.index);
    return ship ? ship->camp : 0;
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
  void ChooseWeather();
  void AddShip(int camp, const Sailor& sailor, int rank);
  void Surround(glm::vec2 centre);
  void HumbleEnemiesOf(int camp);
  void AddFlags();
  void AddTowers();
  void SendLoadingInfo(const SeaCaptain& captain);
  void TellStages(const SeaCaptain& captain, const FlagZone& flag, std::uint32_t unit);
  void SendShips(const SeaCaptain& captain);
  void SendStart(const SeaCaptain& captain);

  void Step(float seconds);
  void Load(float seconds);
  void Begin();
  void Run(float seconds);
  void End(int winner);
  void ReportMoves();
  void TellNews();   // that a scenario wishes for
  void LayCrates();

  // buffs.cpp
  void Give(Ship& ship, std::uint32_t buff, std::uint32_t by);
  void EndBuffs(Ship& ship);   // those whose time is up; of a sunk ship all
  void Recount(Ship& ship);
  void Suffer(Ship& ship);   // each second
  void Mend(Ship& ship, float share);

  // skills.cpp
  static bool IsFortress(std::uint32_t skill);
  void TellFortress(std::uint32_t index, std::uint32_t skill, bool isOn);
  bool MayCall(std::uint32_t index, const Ref<PROTO_ARENA_SKILL::Coordinate3D>& place);
  void DropBombs();
  void ThinSmoke();   // each second

  void BeginStory();   // story.cpp

  // single_skills.cpp
  void OnSingleSkill(Ship& ship, std::uint32_t skill);
  List<Ref<PROTO_ARENA_LOGIC::ShellInfo>> Fan(const List<Ref<PROTO_ARENA_LOGIC::ShellInfo>>& shells);
  void TellChain(std::uint32_t victim, std::uint32_t link);
  void TendChains();   // each second
  struct Chain {
    std::uint32_t skill = 0, by = 0;
    List<int> links;    // ECHAIN_STATUS
    double until = 0;   // the link that is tried now
  };
  std::map<std::uint32_t, Chain> mChains;   // by whom they hold
  static constexpr std::uint32_t kHunterCharges = 3;
  static constexpr double kHunterTakes = 20;   // seconds
  struct Hunter {
    std::uint32_t skill = 0, charges = kHunterCharges;
    double charged = 0;   // when the next one is
  };
  std::map<std::uint32_t, Hunter> mHunters;   // by ship

  // rules.cpp
  void FireAll();
  void Launch(Ship& ship, const Weapon& weapon, const PROTO_ARENA_LOGIC::ShellInfo& missile,
              int target);   // missiles.cpp
  void LaunchAtWill(Ship& ship);
  void OrderSecondaryGuns(Ship& ship);
  void JudgeShells(float seconds);
  void Strike(Ship& victim, std::uint32_t shell);
  void Harm(Ship& victim, Ship* by, float damage, int effects, std::uint32_t shell, int kind);   // WeaponKind
  void Sink(Ship& victim, Ship* by, int kind);
  void PayBounty(Ship& victim, Ship& by);
  PROTO_ARENA_LOGIC::TSM_BOUNTY BountyOn(const Ship& ship) const;
  void Raise(Ship& ship);
  // aircraft.cpp
  PROTO_ARENA_LOGIC::TSM_INIT_WARPLANE NewsOf(std::uint32_t ship, std::uint32_t group);
  void SendFlights(const SeaCaptain& captain);
  void Lose(std::uint32_t ship, std::uint32_t group, std::uint32_t slot, std::uint32_t by);
  void HitPlane(std::uint32_t ship, std::uint32_t group, std::uint32_t slot, std::uint32_t by, float damage,
                bool isAimed);
  void TellFighters(std::uint32_t ship, int state);   // FighterState
  void FightInTheAir();                               // each second, like the next
  void FireFlak();
  void OrderFlak(std::uint32_t carrier, std::uint32_t group);
  // raiders.cpp: aircraft of the computer's carriers
  struct Raid {
    double next = 0, told = 0;   // the next take-off; the next report
    std::uint32_t group = 0, target = 0;
    float heading = 0;
    bool returns = false;
  };
  std::map<std::uint32_t, Raid> mRaids;   // by ship
  void FlyRaids(float seconds);
  void SendRaid(Ship& ship);
  void FlyRaid(Ship& ship, Raid& raid, float seconds);
  void Drop(Ship& ship, const Raid& raid);
  // air_skills.cpp
  struct Zone {   // of friends who are helped, or enemies who burn
    double begins = 0;
    float lasts = 15;
    std::uint32_t by = 0;
    glm::vec2 centre{0};
    float radius = 10;
    std::uint32_t buff = kRepair;
    bool helps = true;
    int kind = 0;   // ESkillType
  };
  std::uint32_t AddZone(Zone zone);
  void TendZones();
  void OnAirSkill(std::uint32_t index, std::uint32_t skill);
  void TellFirebombs(std::uint32_t index, std::uint32_t skill);
  void TellPlane(std::uint32_t index, std::uint32_t group, const PROTO_ARENA_LOGIC::Coordinate3D& place,
                 const PROTO_ARENA_LOGIC::Coordinate3D& target);
  void TellCharges(std::uint32_t index, std::uint32_t skill);
  void TellSkillStates(const SeaCaptain& captain);
  void WatchScouts();
  void ShowBelow(const Ship& ship, std::optional<glm::vec2> centre);
  void EndScout(std::uint32_t index);
  static constexpr std::uint32_t kFirebombs = 3, kSpares = 3, kCharges = 2;
  static constexpr double kChargeTakes = 20;   // seconds
  struct Scout {
    double until = 0;   // then it is called back
    glm::vec2 centre{0};
    std::uint32_t sent = 0, charges = kCharges;
    double charged = 0;   // when the next one is
  };
  std::map<std::pair<std::uint32_t, std::uint32_t>, Scout> mScouts;       // by ship and group
  std::map<std::pair<std::uint32_t, std::uint32_t>, bool> mBelowScouts;   // by the scout's ship, and who is there
  std::map<std::uint32_t, Zone> mZones;                                   // by unit
  std::map<std::uint32_t, std::uint32_t> mFirebombs, mSparesUsed;         // by ship
  std::uint32_t mZonesLaid = 0;
  struct Steered {
    std::uint32_t skill = 0;
    double until = 0;
    std::uint32_t hitPoints = 4;
  };
  std::map<std::uint32_t, Steered> mSteered;   // torpedoes, by their ship
  void HitSteered(std::uint32_t unit, std::uint32_t by);
  void EndSteered(std::uint32_t index);
  void WatchMines();
  void WatchFlags(float seconds);
  void CountFlag(const FlagZone& flag, bool isTaken);
  void CountSightings();
  void CountPoints();
  void ReportDeeds();
  int Winner() const;   // 0: nobody yet
  int LastAfloat() const;
  int WinnerOnTime() const;

  struct Plane {
    float hitPoints = 0;
    double back = 0;   // when there is a new one
  };
  struct Flight {
    glm::vec2 place{0};
    bool isUp = false, isSeen = false;
    std::uint32_t skill = 0;                 // of fighters: their button
    std::uint32_t attacks = 0;               // that it may still make
    std::map<std::uint32_t, Plane> planes;   // by slot
  };
  std::map<std::pair<std::uint32_t, std::uint32_t>, Flight> mFlights;   // by ship and group
  struct Mine {
    std::uint32_t owner = 0;
    glm::vec2 place{0};
  };
  std::map<std::uint32_t, Mine> mMines;          // by unit
  std::uint32_t mMinesLaid = 0, mMissiles = 0;   // so far
  struct Bombs {                                 // on their way to a strip of sea
    double due = 0;
    std::uint32_t by = 0;
    glm::vec2 centre{0}, half{0};
    float heading = 0;
    float part = 0.15f;   // of a fresh ship's strength
  };
  List<Bombs> mBombs;
  struct Cloud {
    double until = 0;
    glm::vec2 centre{0};
  };
  std::map<std::uint32_t, Cloud> mClouds;   // of smoke, by unit
  std::uint32_t mCloudsLaid = 0;
  Sea mSea;
  std::string mScene;
  bool mIsMission = false, mIsOfRivals = false;
  bool IsToTheEnd() const;   // the sunk stay away
  int mWeather = 0;   // StdWarWeather.Weathertype; 0: the scene's own
  List<SeaCaptain> mCaptains;
  List<float> mProgress;   // of ships while they load, to 100
  Phase mPhase = Loading;
  double mLastSeen = 0;   // when a captain was there last
  double mStart = 0, mNextSecond = 0, mNextMoves = 0, mNextFlags = 0;
  bool mIsHeld = false;
  double mHeldFor = 0;                  // seconds
  std::uint32_t mNextOnlooker = 1000;   // beyond all ships
  std::size_t mNewsTold = 0;
  static constexpr int kBountyToWin = 1000;
  static constexpr int kCamps = 32;
  int mPoints[kCamps] = {}, mBounties[kCamps] = {};   // by camps, from 1 on
  bool mHasBlood = false;
};
}
