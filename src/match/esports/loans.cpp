// The kind of the room says which group of each table is open there.
#include "match/esports/loans.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_names.h"
#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdESports.h"
#include "tables/StdESportsCommander.h"
#include "tables/StdESportsPokemon.h"
#include "tables/StdESportsSpecialDevice.h"
#include "tables/StdESportsWarship.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdWarship.h"
using namespace PROTO_SOCIAL_ESPORTS;

Ref<stESports> MatchRoom() { return Datas<EsportsRooms>().EsprotRoomInfo(); }
Ref<stESMember> MatchSelf() { return Datas<EsportsRooms>().GetEsportRoomMemebr(Datas<Player>().RoleId()); }
// Without a room this is ESportsStatus_NULL, so callers can compare the status without asking for
// the room first.
int MatchStatus() { return MatchRoom() ? int(MatchRoom()->ES_Base->ES_Status) : int(ESportsStatus_NULL); }
bool IsChoosing() { return MatchStatus() == ESportStatus_BP || MatchStatus() == ESportStatus_VSPre_Wait; }
bool LooksOn() {
  const int camp = GetEsportsMemeberCamp(Datas<Player>().RoleId());
  return camp == ESportsCamp_Referee || camp == ESportsCamp_Watcher;
}

// Id 0 stands for no ship and never reaches the table; it gives the same empty row that callers
// must test for.
Row<StdESportsWarship> LentShipRow(std::uint32_t ship) {
  return ship ? FindMetaData<StdESportsWarship>(int(ship)) : Row<StdESportsWarship>();
}
// Builds a new ship on each call from the kind and rank in the lending row; the remaining fields
// of the message keep their defaults.
Ref<AWarship> LentShip(std::uint32_t ship) {
  const auto row = LentShipRow(ship);
  if (!row) return nullptr;
  return New<AWarship>(PROTO_WARSHIP::TWarshipData{.StdWarshipID = std::uint32_t(row->WarshipStdid),
                                                   .Rank = std::uint32_t(row->WarshipRank)},
                       false);
}
// Takes two lookups: the room's ship number leads to the lending row, and its WarshipStdid to the
// kind that has the name. If either is missing, the name is empty.
std::string LentShipName(std::uint32_t ship) {
  const auto row = LentShipRow(ship);
  const auto kind = row ? FindMetaData<StdWarship>(row->WarshipStdid) : Row<StdWarship>();
  return kind ? ToText(kind->name) : "";
}

// Walks the whole table and turns each row whose group column equals the wanted one into a card.
// The column comes as a member pointer, so one loop serves commanders, pets and devices.
template <class T>
static List<Companion> All(std::int32_t T::* group, int wanted, Companion (*card)(const T&)) {   // 0: of every group
  List<Companion> all;
  for (const auto& row : EveryRow<T>())
    if (!wanted || (*row).*group == wanted) all.push_back(card(*row));
  return all;
}
// Looks up by id alone and doesn't check the group, so it also finds a card that the list for this
// room would leave out.
template <class T>
static Companion One(std::uint32_t id, Companion (*card)(const T&)) {
  const auto row = id ? FindMetaData<T>(int(id)) : Row<T>();
  return row ? card(*row) : Companion{};
}
// Reads one group column of the room's kind. Without a room or a row for it the result is 0, which
// All takes as no filter.
static int GroupOf(std::int32_t StdESports::* group) {
  const auto kind = MatchRoom() ? FindMetaData<StdESports>(int(MatchRoom()->ES_Base->ES_Stdid)) : Row<StdESports>();
  return kind ? (*kind).*group : 0;
}

// The card carries the id of the lending row, not CommanderStdid, because One looks that same id
// up again.
static Companion CardOfCommander(const StdESportsCommander& row) {
  return CommanderCard(std::uint32_t(row.id), row.CommanderStdid, row.CommanderRank, row.CommanderLevel);
}
static Companion CardOfPet(const StdESportsPokemon& row) {
  return {.id = std::uint32_t(row.id),
          .name = row.name,
          .picture = PathManager::GetPokemonPath(row.item_icon),
          .frame = "S_orange",
          .grade = GameUtil::GetLevelStarSprint(row.PokemonRank1, false),
          .level = row.PokemonRank2};
}
static Companion CardOfDevice(const StdESportsSpecialDevice& row) {
  // The card shows the step within a rank, from 1 to 10: level 23 gives 3, and level 20 gives 10
  // where the bare remainder would be 0.
  constexpr int kStep = 10;   // levels of a rank
  // If the device's kind is missing, only name and picture stay empty; the other fields come from
  // the lending row.
  const auto device = FindMetaData<StdSpecialDevice>(row.SD_Stdid);
  return {.id = std::uint32_t(row.id),
          .name = device ? ToText(device->name) : "",
          .picture = device ? PathManager::GetItemIconPath(device->small_res) : "",
          .frame = GameUtil::GetSpecialDeviceQuality(row.SD_Star),
          .grade = GameUtil::StarsName(row.SD_Star),
          .rank = GameUtil::GetSpecialDeviceRankSprite(row.SD_Rank),
          .level = row.SD_Level % kStep ? row.SD_Level % kStep : kStep};
}

List<Companion> LentCommanders() {
  return All(&StdESportsCommander::CommanderGroupID, GroupOf(&StdESports::ESCommanderGroupID), CardOfCommander);
}
List<Companion> LentPets() {
  return All(&StdESportsPokemon::PokemonGroupID, GroupOf(&StdESports::ESPokemonGroupID), CardOfPet);
}
// Here the group comes from the ship, not from the room's kind. Ship 0 or an unknown one gives
// group 0, and so the devices of every group.
List<Companion> LentDevices(std::uint32_t ship) {
  const auto row = LentShipRow(ship);
  return All(&StdESportsSpecialDevice::SD_GroupID, row ? row->SD_GroupID : 0, CardOfDevice);
}
Companion LentCommander(std::uint32_t commander) { return One(commander, CardOfCommander); }
Companion LentPet(std::uint32_t pet) { return One(pet, CardOfPet); }
Companion LentDevice(std::uint32_t device) { return One(device, CardOfDevice); }
