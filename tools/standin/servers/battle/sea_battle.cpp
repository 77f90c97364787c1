// A battle for one captain: both fleets sail round the islands and fire at him or are fired at, until the time is up or
// he leaves. What nobody asked for happens when his client pings, every other second.
#include <chrono>
#include <map>

#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_MAIN.h"
#include "messages/PROTO_MATCH.h"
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

constexpr int kHitPoints = 20000, kDamage = 900;         // of a ship; of a shell that strikes
constexpr float kRange = 220, kReload = 8, kSunk = 15;   // units; seconds between salvos, and until a sunk ship is back

struct Fighter {
  int hitPoints = kHitPoints;
  float back = 0, loaded = 0;   // when she floats again, and may fire again
};
struct SeaBattle {
  std::uint32_t ship = 0;     // the captain's
  glm::vec2 place{0, -190};   // where she is, as his client reports
  std::map<std::uint32_t, Fighter> fighters;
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

const Answer kLoaded{CM_LOADING_PROCESS, [](Room& room, const TCM_LOADING_PROCESS& ask) {
                       static const bool hasRules = (OpenMetaData(), true);
                       if (!hasRules || !ask.completed) return;
                       SeaBattle& battle = room.State<SeaBattle>();
                       battle.loaded = std::chrono::steady_clock::now();
                       room.Send(SM_INIT_BEGIN);
                       room.Send(SM_SELF_HERO, {.SelfRoleIndex = 1});
                       for (std::uint32_t index = 1; index <= kSailors.size(); ++index) SendShip(room, battle, index);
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

// Each enemy in range fires at the captain in turn. They aim as people do: not badly, and worse from afar.
static void FireAtCaptain(Room& room, SeaBattle& battle, float seconds) {
  if (battle.fighters[1].hitPoints <= 0) return;
  for (std::uint32_t index = 2; index <= kSailors.size(); ++index) {
    Fighter& fighter = battle.fighters[index];
    const glm::vec2 from = CourseOf(kSailors[index - 1], seconds).place;
    const float distance = glm::distance(from, battle.place);
    if (kSailors[index - 1].camp == 1 || fighter.hitPoints <= 0 || seconds < fighter.loaded || distance > kRange)
      continue;
    fighter.loaded = seconds + kReload;
    TSM_ATTACK salvo{.UnitIndex = index, .EquipSlot = 1, .Speed = 50, .time = seconds};
    for (int shell = 0; shell < 3; ++shell) {
      const glm::vec2 aim =
          battle.place + glm::vec2(std::rand() % 200 - 100, std::rand() % 200 - 100) / 100.f * (4 + distance / 12);
      salvo.Shells.push_back(ShellInfo{.UID = ++battle.lastShell,
                                       .StartPosition = Coordinate3D{.px = from.x, .py = 2, .pz = from.y},
                                       .AttackPosition = Coordinate3D{.px = aim.x, .pz = aim.y}});
    }
    room.Send(SM_ATTACK, salvo);
  }
}

static void Strike(Room& room, SeaBattle& battle, std::uint32_t victim, std::uint32_t shooter, std::uint32_t shell) {
  const auto campOf = [](std::uint32_t index) {
    return index >= 1 && index <= kSailors.size() ? kSailors[index - 1].camp : 0;
  };
  Fighter& fighter = battle.fighters[victim];
  if (campOf(victim) == 0 || campOf(victim) == campOf(shooter) || fighter.hitPoints <= 0) return;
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
                     if (seconds > kDuration) return room.Send(SM_GOROOM);
                     Sail(room, battle, seconds);
                     Raise(room, battle, seconds);
                     FireAtCaptain(room, battle, seconds);
                   }};
const Answer kQuit{CM_QUIT, [](Room& room) { room.Send(SM_GOROOM); }};
}
