// A battle for one captain: both fleets sail round the islands and fire at the nearest enemy, until the time is up, one
// side holds every flag, or he leaves. What nobody asked for happens when his client pings, every other second.
#include <chrono>
#include <map>

#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_MAIN.h"
#include "messages/PROTO_MATCH.h"
#include "tools/standin/servers/battle/flag_zone.h"
#include "tools/standin/servers/battle/ship_messages.h"
#include "tools/standin/servers/standin.h"
using namespace PROTO_ARENA_LOADING;
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_MATCH;

namespace standin {
constexpr int kCountdown = 5, kDuration = 600;   // seconds
constexpr float kSpeed = 5;                      // units a second

// Each sails round a point. The captain's own begins on the first one's course.
struct Sailor {
  const char* name;
  int camp, ship;
  glm::vec2 centre;
  float radius, start;   // start: degrees, 0 on the side of the positive z
};
static const List<Sailor> kSailors{
    {"", 1, 11012, {0, -190}, 0, 0},           {"潮汐", 1, 12010, {-60, -170}, 35, 90},
    {"老船长", 1, 13013, {60, -170}, 35, 270}, {"灯塔守夜人", 2, 11010, {0, 0}, 60, 0},
    {"远航的猫", 2, 12010, {0, 0}, 60, 180},   {"赤潮之刃", 2, 13013, {60, 170}, 35, 90},
};

constexpr int kHitPoints = 20000, kDamage = 900;    // of a ship; of a shell that strikes
constexpr float kShellSpeed = 50, kHullReach = 5;   // units a second; how far from her middle a shell still strikes
constexpr float kRange = 220, kReload = 8, kSunk = 15;   // units; seconds between salvos, and until a sunk ship is back

struct Fighter {
  int hitPoints = kHitPoints;
  float back = 0, loaded = 0;   // when she floats again, and may fire again
};
struct Shot {   // from one of the server's own ships at another: no client says whether it strikes
  std::uint32_t shooter, target, shell;
  float lands;   // when
};
struct SeaBattle {
  std::uint32_t ship = 0;     // the captain's
  glm::vec2 place{0, -190};   // where she is, as his client reports
  std::map<std::uint32_t, Fighter> fighters;
  List<Shot> shots;   // under way
  List<FlagZone> flags{{"A", {0, -110}}, {"B", {75, 0}}, {"C", {0, 110}, 2}};
  float watched = 0;                      // when the flags were looked at last
  std::uint32_t lastShell = 0x40000000;   // clients draw their own numbers
  std::string role;
  bool hasBegun = false;
  std::chrono::steady_clock::time_point loaded;   // when his client had the map
  float Seconds() const { return std::chrono::duration<float>(std::chrono::steady_clock::now() - loaded).count(); }
};

struct Course {
  glm::vec2 place;
  float heading;   // degrees
};
static Course CourseOf(const Sailor& sailor, float seconds) {
  if (sailor.radius == 0) return {sailor.centre, 0};
  const float angle = glm::radians(sailor.start) + seconds * kSpeed / sailor.radius;
  const glm::vec2 out{std::sin(angle), std::cos(angle)};
  return {sailor.centre + out * sailor.radius, std::fmod(glm::degrees(angle) + 90, 360.f)};
}
static std::uint32_t ShipOf(const SeaBattle& battle, const Sailor& sailor) {
  return &sailor == &kSailors[0] && battle.ship ? battle.ship : std::uint32_t(sailor.ship);
}
static std::string RoleOf(const SeaBattle& battle, std::uint32_t index) {
  return index == 1 ? battle.role : "sailor" + std::to_string(index);
}

const Answer kEnterMatch{
    CM_ROOM_MATCH_ENTER, [](Room& room, const TCM_ROOM_MATCH_ENTER& ask) {
      room.State<SeaBattle>() = {.ship = ask.ShipID};
      room.Send(SM_ROOM_MATCH_ENTER, {.waittime = 5, .can_Cancel = true, .Mode = ask.Mode});
      const auto port = std::uint32_t(room.port("battle"));
      room.Send(SM_ROOM_MATCH_START,
                {.check_code = "standin",
                 .address_list = {TArenaAddress{.address = "127.0.0.1", .port = port, .type = "1", .socket_type = 2}}});
    }};

const Answer kLogin{PROTO_ARENA_MAIN::CM_LOGIN, [](Room& room, const PROTO_ARENA_MAIN::TCM_LOGIN& ask) {
                      SeaBattle& battle = room.State<SeaBattle>();
                      battle.role = ask.roleid.Get();
                      if (battle.hasBegun) return;   // he is back after a lost connection
                      TSM_LOADING_INFO info{.map_id = 1,
                                            .map_name = "晨雾群岛",
                                            .keep_time = kDuration,
                                            .CltMapName = "Dawnmist",
                                            .map_type = 1,
                                            .battle_id = "standin"};
                      for (const Sailor& sailor : kSailors) {
                        const auto index = std::uint32_t(info.players.size() + 1);
                        info.players.push_back(ArenaPlayer{.roleid = RoleOf(battle, index),
                                                           .rolename = sailor.name,
                                                           .index = index,
                                                           .rolelevel = 21,
                                                           .rolecamp = std::uint32_t(sailor.camp),
                                                           .StdWarShipID = ShipOf(battle, sailor),
                                                           .WarshipRank = 1});
                      }
                      room.Send(SM_LOADING_INFO, info);
                    }};

static void SendShip(Room& room, const SeaBattle& battle, std::uint32_t index) {
  const Sailor& sailor = kSailors[index - 1];
  const Course course = CourseOf(sailor, 0);
  room.Send(SM_INIT_ROLE, {.Index = index,
                           .Camp = std::uint32_t(sailor.camp),
                           .Name = index == 1 ? "晨曦舰长" : sailor.name,
                           .level = 21,
                           .RoleID = RoleOf(battle, index)});
  room.Send(SM_INIT_WARSHIP, ShipMessage(int(index), int(ShipOf(battle, sailor)), {course.place.x, 0, course.place.y},
                                         int(course.heading)));
  if (index != 1) room.Send(SM_SHIP_APPEAR, {.Index = index, .Position = Coordinate3D{}});
}

constexpr std::uint32_t kFirstFlag = 101;   // ships count from 1

static void SendFlags(Room& room, const SeaBattle& battle) {
  for (std::size_t i = 0; i < battle.flags.size(); ++i) {
    const FlagZone& flag = battle.flags[i];
    room.Send(SM_INIT_FLAG, {.UnitIndex = kFirstFlag + std::uint32_t(i),
                             .Type = 1,
                             .Name = flag.name,
                             .TimeCount = std::uint32_t(FlagZone::kTime * 1000),
                             .suspended = true,
                             .range = FlagZone::kRange,
                             .position_x = flag.centre.x,
                             .position_z = flag.centre.y,
                             .BelongCampID = std::uint32_t(flag.owner)});
  }
}

const Answer kLoaded{CM_LOADING_PROCESS, [](Room& room, const TCM_LOADING_PROCESS& ask) {
                       static const bool hasRules = (OpenMetaData(), true);
                       if (!hasRules || !ask.completed) return;
                       SeaBattle& battle = room.State<SeaBattle>();
                       battle.loaded = std::chrono::steady_clock::now();
                       room.Send(SM_INIT_BEGIN);
                       room.Send(SM_SELF_HERO, {.SelfRoleIndex = 1});
                       for (std::uint32_t index = 1; index <= kSailors.size(); ++index) SendShip(room, battle, index);
                       SendFlags(room, battle);
                       room.Send(SM_INIT_END);
                       room.Send(SM_READY, {.Waittime = kCountdown});
                     }};

static void Sail(Room& room, SeaBattle& battle, float seconds) {
  for (std::uint32_t index = 2; index <= kSailors.size(); ++index) {
    if (battle.fighters[index].hitPoints <= 0) continue;
    const Course now = CourseOf(kSailors[index - 1], seconds), soon = CourseOf(kSailors[index - 1], seconds + 2);
    const auto heading = std::uint32_t(now.heading * (255 / 360.f) + 0.5f);
    room.Send(SM_MOVE, {.Index = index,
                        .position_x = soon.place.x,
                        .position_z = soon.place.y,
                        .Orientation = heading << 8 | 1 << 16,   // ahead
                        .time = seconds,
                        .Speed = kSpeed,
                        .current_x = now.place.x,
                        .current_z = now.place.y});
  }
}

static int CampOf(std::uint32_t index) { return index >= 1 && index <= kSailors.size() ? kSailors[index - 1].camp : 0; }
static glm::vec2 PlaceOf(const SeaBattle& battle, std::uint32_t index, float seconds) {
  return index == 1 ? battle.place : CourseOf(kSailors[index - 1], seconds).place;
}
static std::uint32_t NearestEnemy(SeaBattle& battle, std::uint32_t shooter, float seconds) {   // 0: none in range
  const glm::vec2 from = PlaceOf(battle, shooter, seconds);
  std::uint32_t nearest = 0;
  float least = kRange;
  for (std::uint32_t index = 1; index <= kSailors.size(); ++index) {
    const float distance = glm::distance(from, PlaceOf(battle, index, seconds));
    if (CampOf(index) == CampOf(shooter) || battle.fighters[index].hitPoints <= 0 || distance >= least) continue;
    nearest = index, least = distance;
  }
  return nearest;
}

// They aim as people do: not badly, and worse from afar.
static void FireAt(Room& room, SeaBattle& battle, std::uint32_t shooter, std::uint32_t target, float seconds) {
  const glm::vec2 from = PlaceOf(battle, shooter, seconds), to = PlaceOf(battle, target, seconds);
  const float distance = glm::distance(from, to), error = 4 + distance / 12;
  TSM_ATTACK salvo{.UnitIndex = shooter, .EquipSlot = 1, .Speed = kShellSpeed, .time = seconds};
  for (int shell = 0; shell < 3; ++shell) {
    const glm::vec2 miss = glm::vec2(std::rand() % 200 - 100, std::rand() % 200 - 100) / 100.f * error;
    const glm::vec2 aim = to + miss;
    salvo.Shells.push_back(ShellInfo{.UID = ++battle.lastShell,
                                     .StartPosition = Coordinate3D{.px = from.x, .py = 2, .pz = from.y},
                                     .AttackPosition = Coordinate3D{.px = aim.x, .pz = aim.y}});
    if (target != 1 && glm::length(miss) < kHullReach)
      battle.shots.push_back({shooter, target, battle.lastShell, seconds + distance / kShellSpeed});
  }
  room.Send(SM_ATTACK, salvo);
}
static void FireAll(Room& room, SeaBattle& battle, float seconds) {
  for (std::uint32_t index = 2; index <= kSailors.size(); ++index) {
    Fighter& fighter = battle.fighters[index];
    if (fighter.hitPoints <= 0 || seconds < fighter.loaded) continue;
    const std::uint32_t target = NearestEnemy(battle, index, seconds);
    if (!target) continue;
    fighter.loaded = seconds + kReload;
    FireAt(room, battle, index, target, seconds);
  }
}

static void Strike(Room& room, SeaBattle& battle, std::uint32_t victim, std::uint32_t shooter, std::uint32_t shell) {
  Fighter& fighter = battle.fighters[victim];
  if (CampOf(victim) == 0 || CampOf(victim) == CampOf(shooter) || fighter.hitPoints <= 0) return;
  fighter.hitPoints = std::max(fighter.hitPoints - kDamage, 0);
  room.Send(SM_DAMAGE, {.Index = victim,
                        .hp = std::uint32_t(fighter.hitPoints),
                        .Damage = kDamage,
                        .Sourceindex = shooter,
                        .ShellUID = shell});
  if (fighter.hitPoints > 0) return;
  fighter.back = battle.Seconds() - kCountdown + kSunk;
  room.Send(SM_DIE, {.Index = victim, .BeKilledIndex = shooter});
  if (victim == 1) room.Send(SM_RELIVE_CD, {.time = std::uint32_t(kSunk), .ForceTime = std::uint32_t(kSunk)});
}

static void Raise(Room& room, SeaBattle& battle, float seconds) {   // those that have been sunk long enough
  for (auto& [index, fighter] : battle.fighters)
    if (fighter.hitPoints <= 0 && seconds >= fighter.back) {
      fighter.hitPoints = kHitPoints;
      room.Send(SM_RELIVE, {.Index = index});
      room.Send(SM_INC_HP, {.Index = index, .hp = std::uint32_t(kHitPoints), .incValue = std::uint32_t(kHitPoints)});
    }
}

static void LandShots(Room& room, SeaBattle& battle, float seconds) {
  const List<Shot> shots = std::exchange(battle.shots, {});
  for (const Shot& shot : shots)
    if (shot.lands > seconds)
      battle.shots.push_back(shot);
    else
      Strike(room, battle, shot.target, shot.shooter, shot.shell);
}

static std::set<int> CampsIn(SeaBattle& battle, const FlagZone& flag, float seconds) {
  std::set<int> camps;
  for (std::uint32_t index = 1; index <= kSailors.size(); ++index)
    if (battle.fighters[index].hitPoints > 0 &&
        glm::distance(PlaceOf(battle, index, seconds), flag.centre) < FlagZone::kRange)
      camps.insert(CampOf(index));
  return camps;
}
static void WatchFlags(Room& room, SeaBattle& battle, float seconds) {
  const float passed = seconds - std::exchange(battle.watched, seconds);
  for (std::size_t i = 0; i < battle.flags.size(); ++i) {
    FlagZone& flag = battle.flags[i];
    const auto unit = kFirstFlag + std::uint32_t(i);
    const auto before = std::tuple(flag.taker, flag.isContested);
    if (flag.Pass(CampsIn(battle, flag, seconds), passed))
      room.Send(SM_FLAG_BELONG, {.UnitIndex = unit, .CampID = std::uint32_t(flag.owner)});
    else if (flag.taker || before != std::tuple(flag.taker, flag.isContested))
      room.Send(SM_FLAG_UPDATE, {.UnitIndex = unit,
                                 .suspended = flag.isContested || !flag.taker,
                                 .CampID = std::uint32_t(flag.taker),
                                 .progress = std::uint32_t(flag.taken * 1000)});
  }
}
static bool IsWon(const SeaBattle& battle) {   // one side holds every flag
  const int owner = battle.flags[0].owner;
  return owner && std::all_of(battle.flags.begin(), battle.flags.end(),
                              [&](const FlagZone& flag) { return flag.owner == owner; });
}

const Answer kMove{CM_MOVE, [](Room& room, const TCM_MOVE& move) {
                     if (move.Index == 1) room.State<SeaBattle>().place = {move.current_x, move.current_z};
                   }};
const Answer kHit{CM_ATTACK_OK, [](Room& room, const TCM_ATTACK_OK& hit) {
                    for (const Ref<TargetInfo>& target : hit.Targets)
                      Strike(room, room.State<SeaBattle>(), target->Index, hit.Index, hit.UID);
                  }};

const Answer kPing{PROTO_ACTION::CM_PING, [](Room& room, const PROTO_ACTION::TCM_PING& ask) {
                     SeaBattle& battle = room.State<SeaBattle>();
                     const float seconds = battle.Seconds() - kCountdown;
                     room.Send(PROTO_ACTION::SM_PONG, {.time = {ask.time.empty() ? 0 : ask.time[0], seconds}});
                     if (seconds < 0) return;
                     const auto now = std::uint64_t(std::time(nullptr));
                     if (!std::exchange(battle.hasBegun, true))
                       room.Send(SM_START,
                                 {.DurationTime = kDuration, .timestamp = now + kDuration, .starttimestamp = now});
                     if (seconds > kDuration || IsWon(battle)) return room.Send(SM_GOROOM);
                     Sail(room, battle, seconds);
                     Raise(room, battle, seconds);
                     LandShots(room, battle, seconds);
                     FireAll(room, battle, seconds);
                     WatchFlags(room, battle, seconds);
                   }};
const Answer kQuit{CM_QUIT, [](Room& room) { room.Send(SM_GOROOM); }};
}
