// Changes teams place by place, and knows which ships and commanders are taken.
#include "data/global/worldmap/teams.h"

#include "data/global/records.h"
#include "data/global/worldmap/escort_bonuses.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGEscortParam.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

// Keeps the teams of each type, lets single places be changed, and checks the number of ships
// against the escort rules. A type must have arrived through UpDateTeamData before its teams can
// be changed: TeamOf makes a missing team, but not a missing type. Ships and commanders of
// ETeamRichMan are also marked in ShipIsFormation, under the keys made here. The setters keep
// these marks up to date by themselves, but UpDateTeamData doesn't, so UpDateTeam has to run after
// it.
static std::string KeyOfShip(std::uint32_t id) { return Format("ship_{0}", id); }
static std::string KeyOfCommander(std::uint32_t id) { return Format("Commonder_{0}", id); }

void WorldMapTeams::UpDateTeamData(const Ref<TCltTeamDataType>& data) { TeamEscortTeamData[data->TeamType] = data; }
void WorldMapTeams::UpDateTeamData(int type, const List<Ref<TCltTeamData>>& teams) {
  // Teams of a type that hasn't arrived are dropped; teams that the list doesn't name stay as they
  // are.
  if (const auto own = ValueAt(TeamEscortTeamData, type))
    for (const auto& team : teams) PutBy(own->TeamDataList, team, &TCltTeamData::TeamIndex);
}
void WorldMapTeams::UpDateTeamData(int type, const Ref<TCltTeamData>& team, std::uint32_t defaultIndex) {
  if (const auto own = ValueAt(TeamEscortTeamData, type)) own->DefaultTeamIndex = defaultIndex;
  UpDateTeamData(type, List<Ref<TCltTeamData>>{team});
}
std::uint32_t WorldMapTeams::GetDefaultTeamIndex(int type) const {
  // The result 0 can also mean that the type is unknown.
  const auto own = ValueAt(TeamEscortTeamData, type);
  return own ? own->DefaultTeamIndex : 0;
}
Ref<TCltTeamData> WorldMapTeams::GetTCltTeamData(int type, std::uint32_t teamId) const {
  const auto own = ValueAt(TeamEscortTeamData, type);
  return own ? FindBy(own->TeamDataList, &TCltTeamData::TeamIndex, teamId) : nullptr;
}
Ref<TCltTeamData> WorldMapTeams::TeamOf(int type, std::uint32_t teamId) {   // made when it isn't there
  const auto own = ValueAt(TeamEscortTeamData, type);
  Ref<TCltTeamData> team = GetTCltTeamData(type, teamId);
  // The new team goes into the list before it is returned, so what the caller changes in it is
  // kept. Without the type there is no list to put it in, and the result is null.
  if (own && !team) own->TeamDataList.push_back(team = TCltTeamData{.TeamIndex = teamId});
  return team;
}

void WorldMapTeams::UpDateTeam() {
  // Emptied first, or ships that have left their team would stay marked. If there are no teams of
  // the board game, it stays empty.
  ShipIsFormation.Clear();
  const auto own = ValueAt(TeamEscortTeamData, ETeamRichMan);
  if (!own) return;
  for (const auto& team : own->TeamDataList) {
    SetFormation(KeyOfCommander(team->CommandID), team->TeamIndex);
    for (const auto& ship : team->FightWarshipList) SetFormation(KeyOfShip(ship->WarshipStdId), team->TeamIndex);
  }
}
void WorldMapTeams::SetFormation(const std::string& key, int team) {
  // Free ships have no entry at all, so Clear in UpDateTeam frees everything at once.
  if (team == -1)
    ShipIsFormation.Remove(key);
  else
    ShipIsFormation[key] = team;
}
int WorldMapTeams::GetShipIsFormation(const std::string& key) const {
  // Asked by pointer, since 0 may be a team's index and must differ from "not there".
  const int* team = ShipIsFormation.TryGet(key);
  return team ? *team : -1;
}

std::uint32_t WorldMapTeams::GetEscortWarship(int type, std::uint32_t teamId, int index) const {
  const auto team = GetTCltTeamData(type, teamId);
  // Searched by Index, not by position: the list may have gaps and need not be in order.
  const auto place = team ? FindBy(team->FightWarshipList, &TCltFightWarship::Index, index) : nullptr;
  return place ? place->WarshipStdId : 0;
}
int WorldMapTeams::GetFightWarshipCount(int type, std::uint32_t teamId) const {
  const auto team = GetTCltTeamData(type, teamId);
  return team ? int(team->FightWarshipList.size()) : 0;
}
bool WorldMapTeams::IsEscortWarshipEquied(int type, std::uint32_t teamId, std::uint32_t ship) const {
  const auto team = GetTCltTeamData(type, teamId);
  // Meant for a real ship: 0 would match a place that is listed without one.
  return team && FindBy(team->FightWarshipList, &TCltFightWarship::WarshipStdId, ship);
}
void WorldMapTeams::SetEscortWarship(int type, std::uint32_t teamId, int index, std::uint32_t ship) {
  const auto team = TeamOf(type, teamId);
  if (!team) return;
  const bool isMarked = type == ETeamRichMan;
  // Has to be read before the list changes, or the ship that leaves could no longer be freed.
  const std::uint32_t before = GetEscortWarship(type, teamId, index);
  // The old ship is freed before the new one is marked. If ship 7 is put where it already stands,
  // its mark is removed and set again; the other way round it would end up free.
  if (isMarked && before) SetFormation(KeyOfShip(before), -1);
  if (isMarked && ship) SetFormation(KeyOfShip(ship), teamId);
  if (ship == 0 && RemoveBy(team->FightWarshipList, &TCltFightWarship::Index, index)) return;
  PutBy(team->FightWarshipList, Ref<TCltFightWarship>({.Index = std::uint32_t(index), .WarshipStdId = ship}),
        &TCltFightWarship::Index);
}
List<std::uint32_t> WorldMapTeams::GetEscortWarshipList(int type, std::uint32_t teamId) const {
  // Starts as ten zeros and is filled by place: ship 7 at place 0 and ship 12 at place 3 give 7,
  // 0, 0, 12 and six more zeros. Places from 10 on are left out, so the length stays ten.
  List<std::uint32_t> ships(10);
  if (const auto team = GetTCltTeamData(type, teamId))
    for (const auto& place : team->FightWarshipList)
      if (place->Index < ships.size()) ships[place->Index] = place->WarshipStdId;
  return ships;
}

void WorldMapTeams::SetEscortCommonderId(int type, std::uint32_t teamId, std::uint32_t commander) {
  const bool isMarked = type == ETeamRichMan;
  if (const auto team = TeamOf(type, teamId)) {
    // The former commander is freed here, before the new one is marked below, so that choosing the
    // same one again leaves him marked.
    const std::uint32_t before = std::exchange(team->CommandID, commander);
    if (isMarked && before) SetFormation(KeyOfCommander(before), -1);
  }
  // With 0 the team is left without a commander, and the bonuses aren't worked out anew.
  if (commander == 0) return;
  if (isMarked) SetFormation(KeyOfCommander(commander), teamId);
  CacluteEscortCommondertPropertyUpDateList(commander);
}
std::uint32_t WorldMapTeams::GetEscortCommonderId(int type, std::uint32_t teamId) const {
  const auto team = GetTCltTeamData(type, teamId);
  if (!team) return 0;
  // This read has an effect beyond its result, though it is const: asking about another team
  // switches the bonuses, too. An unknown team leaves them alone.
  CacluteEscortCommondertPropertyUpDateList(team->CommandID);
  return team->CommandID;
}

int WorldMapTeams::CountShips(int type, std::uint32_t teamId) const {
  const List<std::uint32_t> ships = GetEscortWarshipList(type, teamId);
  // Ten places less the empty ones: with eight zeros the team has 2 ships. GetFightWarshipCount
  // counts listed places instead and can give more.
  return int(ships.size() - std::count(ships.begin(), ships.end(), 0u));
}
std::string WorldMapTeams::CheckEscortWarshipLimit(int type, std::uint32_t teamId) const {
  const auto limits = GetMetaData<StdSLGEscortParam>(1);
  const int count = CountShips(type, teamId);
  // Both limits are themselves allowed: with 1 and 5, a team of 0 or 6 ships is refused, one of 1
  // or 5 is not. Without the rules' row, nothing is refused.
  if (limits && count < limits->ShipNumMin) return Localise("ID_SLG_SelectShipLimitMin", limits->ShipNumMin);
  if (limits && count > limits->ShipNumMax) return Localise("ID_SLG_SelectShipLimitMax", limits->ShipNumMax);
  return "";
}
std::string WorldMapTeams::CheckEscortWarshipLimitMax(int type, std::uint32_t teamId) const {
  const auto limits = GetMetaData<StdSLGEscortParam>(1);
  // Asked before a ship is added, so the maximum itself is already too many: with a limit of 5, a
  // team of 5 is full here but may still sail.
  const bool isFull = limits && CountShips(type, teamId) >= limits->ShipNumMax;
  return isFull ? Localise("ID_SLG_SelectShipLimitMax", limits->ShipNumMax) : "";
}
