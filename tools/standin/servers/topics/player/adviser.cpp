// How strong the captain's ships are, part by part, for whoever compares them.
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/ships/ships.h"

namespace standin::adviser {
using namespace PROTO_WARSHIP;

// A ship of which nothing is known yet is as strong as her stars and her rank.
static TSM_FIGHT_CAPACITY_WARSHIP& PowersOf(Room& room, std::uint32_t id) {
  auto& power = room.Kept(SM_FIGHT_CAPACITY_WARSHIP, id);
  power.StdWarshipID = id, power.IsInit = true;   // as it stands: no gain
  const auto row = GetMetaData<StdWarship>(int(id), false);
  const auto ship = WarshipOf(room, id);
  if (row && ship && power.WarshipFightCapacitys.empty()) {
    const std::uint32_t hull = std::uint32_t(row->level) * 4000 + ship->Rank * kRankPower;
    power.WarshipFightCapacitys = {
        TWarshipFightCapacity{.Type = EFIGHT_CAPACITY_Warship, .FightCapacity = hull},
        TWarshipFightCapacity{.Type = EFIGHT_CAPACITY_Weapon, .FightCapacity = hull * 3 / 4}};
  }
  return power;
}
static void TellShip(Room& room, const TCM_FIGHT_CAPACITY_WARSHIP& ask) {
  const auto row = GetMetaData<StdWarship>(int(ask.StdWarshipID), false);
  if (row) room.Send(SM_FIGHT_CAPACITY_WARSHIP, PowersOf(room, ask.StdWarshipID));
}
static void TellFleet(Room& room) { room.Tell(SM_FIGHT_CAPACITY_PUBLIC); }
static void TellEffects(Room& room) {
  using namespace PROTO_CLIENT_ARENA_SPECIAL_EFFECT;
  room.Tell(SCM_ARENA_SPECIAL_EFFECT_LIST);
}
const Answers kAdviser{{CM_FIGHT_CAPACITY_WARSHIP, TellShip},
                       {CM_FIGHT_CAPACITY_PUBLIC, TellFleet},
                       {PROTO_CLIENT_ARENA_SPECIAL_EFFECT::CSM_ARENA_SPECIAL_EFFECT_LIST, TellEffects}};
}

namespace standin {
std::uint32_t PowerOf(Room& room, std::uint32_t ship) {
  std::uint32_t sum = 0;
  for (const auto& power : adviser::PowersOf(room, ship).WarshipFightCapacitys) sum += power->FightCapacity;
  return sum;
}
void RaisePower(Room& room, std::uint32_t ship, PROTO_WARSHIP::EFIGHT_CAPACITY_TYPE part, std::int64_t by,
                bool isLeap) {
  using namespace PROTO_WARSHIP;
  const auto& all = adviser::PowersOf(room, ship);
  room.Send(SM_FIGHT_CAPACITY_WARSHIP, all);   // a part that his client doesn't know would count as a gain
  for (const auto& power : all.WarshipFightCapacitys) {
    if (power->Type != part) continue;
    power->FightCapacity = std::uint32_t(power->FightCapacity + by);
    room.Send(SM_FIGHT_CAPACITY_WARSHIP, {.StdWarshipID = ship, .WarshipFightCapacitys = {power}, .MsgType = isLeap});
  }
}
}
