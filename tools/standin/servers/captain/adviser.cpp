// How strong the captain's ships are, part by part, for whoever compares them.
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/room.h"

namespace standin::adviser {
using namespace PROTO_WARSHIP;

// A ship of which nothing is known yet is as strong as her stars and her rank.
static void TellShip(Room& room, const TCM_FIGHT_CAPACITY_WARSHIP& ask) {
  auto& power = room.Said(SM_FIGHT_CAPACITY_WARSHIP, ask.StdWarshipID);
  const auto row = GetMetaData<StdWarship>(int(ask.StdWarshipID), false);
  if (!row) return;
  if (power.WarshipFightCapacitys.empty())
    for (const auto& ship : room.Said(SM_WARSHIP_LIST).Warships)
      if (ship->StdWarshipID == ask.StdWarshipID) {
        const std::uint32_t hull = std::uint32_t(row->level) * 4000 + ship->Rank * 1200;
        power.WarshipFightCapacitys = {
            TWarshipFightCapacity{.Type = EFIGHT_CAPACITY_Warship, .FightCapacity = hull},
            TWarshipFightCapacity{.Type = EFIGHT_CAPACITY_Weapon, .FightCapacity = hull * 3 / 4}};
      }
  power.StdWarshipID = ask.StdWarshipID;
  room.Send(SM_FIGHT_CAPACITY_WARSHIP, power);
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
