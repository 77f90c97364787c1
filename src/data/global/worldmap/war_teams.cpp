// Keeps the player's war teams, and what he changes in them.
#include "data/global/worldmap/war_teams.h"

#include <cmath>

#include "core/text/server_time.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/records.h"
#include "data/global/worldmap/escort_bonuses.h"
#include "data/global/worldmap/nobility.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_rules.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGFetterBuff.h"
#include "tables/StdSLGWarship.h"
#include "tables/StdWarship.h"

// The list replaces all teams, but edits of teams that are still in it survive.
void WarTeams::AddRoleTeamList(const List<Ref<Team>>& teams) {
  RoleWarTeam.clear();
  for (const Ref<Team>& team : teams) PutBy(RoleWarTeam, team, &Team::TeamID);
  // Walks over a list of its own, because clearing an edit removes it from the dictionary that the
  // list was made from.
  for (const Ref<Team>& edited : GetSettingTeamsNotSave())
    if (!GetRoleTeamWar(edited->TeamID)) ClearSettingTeamWar(edited->TeamID);
}
void WarTeams::UpdateRoleTeam(const Ref<Team>& team) {
  PutBy(RoleWarTeam, team, &Team::TeamID);
  ClearSettingTeamWar(team->TeamID);
}
Ref<WarTeams::Team> WarTeams::GetRoleTeamWar(const std::string& id) const {
  return FindBy(RoleWarTeam, &Team::TeamID, id);
}
int WarTeams::GetRoleTeamIndex(const std::string& id) const {
  for (std::size_t i = 0; i < RoleWarTeam.size(); ++i)
    if (ToText(RoleWarTeam[i]->TeamID) == id) return int(i);
  // An unknown id gives 0 as well, the same as the first team.
  return 0;
}
List<Ref<WarTeams::Team>> WarTeams::GetRoleTeamListByStatusType(int status) const {
  return AllBy(RoleWarTeam, &Team::Status, status);
}
bool WarTeams::IsSelfMapMoveTeam(const std::string& id) const {
  // Without the first check, an empty id would match a team whose MapTeamID is empty.
  return !id.empty() && FindBy(RoleWarTeam, &Team::MapTeamID, id);
}
void WarTeams::AddSLGWarshipList(const List<Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarShip>>& ships) {
  for (const auto& ship : ships) mWarhipDic[ship->WarshipStdID] = ship;
}

// Without an edit this is the very object in RoleWarTeam, so changes must go through Edited and
// not through what is returned here.
Ref<WarTeams::Team> WarTeams::GetSettingTeamWar(const std::string& id) const {
  const Ref<Team>* edited = mSettingWarTeam.TryGet(id);
  return edited ? *edited : GetRoleTeamWar(id);
}
Ref<WarTeams::Warship> GlobalDatas::WarshipAt(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team, int place) {
  const auto ship = FindBy(team.WarshipList, &WarTeams::Warship::Index, place);
  // A place is empty without an entry, but also with one whose ship is 0, as EmptySettingTeam
  // leaves them.
  return ship && ship->WarshipStdId ? ship : nullptr;
}
Ref<WarTeams::Warship> WarTeams::GetRoleSettingTeamWarShip(const std::string& id, int place) const {
  const Ref<Team> team = GetSettingTeamWar(id);
  return team ? WarshipAt(*team, place) : nullptr;
}

// A copy of its own, ships too.
WarTeams::Team& WarTeams::Edited(const std::string& id) {
  if (!mSettingWarTeam.Contains(id)) {
    // The team must exist, since the result is followed unchecked; the methods that change
    // something look it up before they come here.
    Team copy = *GetRoleTeamWar(id);
    // Copying the team copies only references to its ships. Unless each is replaced by a ship of
    // its own, an edit would change the server's state too, and clearing it would bring nothing
    // back.
    for (Ref<Warship>& ship : copy.WarshipList) ship = Ref<Warship>(Warship(*ship));
    mSettingWarTeam[id] = Ref<Team>(std::move(copy));
  }
  return *mSettingWarTeam[id];
}
void WarTeams::SetRoleSettingTeamWarShipId(const std::string& id, int place, std::uint32_t ship, std::uint32_t rank) {
  if (!GetRoleTeamWar(id)) return;
  Team& team = Edited(id);
  // The maximum depends on the commander whom the edited team has at this moment; when he changes,
  // SetRoleTeamSettingCommonderId works it out again.
  const std::uint32_t most = GetWrshipMaxPropertyValue(team.CommandID, team.CommandRank, ship);
  Warship entry{.Index = std::uint32_t(place), .WarshipStdId = ship, .WarshipRank = rank, .CurHp = most, .MaxHp = most};
  // A ship of which nothing was told counts as whole. Otherwise her strength and recovery times
  // come from the player's list, while the maximum stays the one for this team.
  if (const auto known = ValueAt(mWarhipDic, ship)) {
    entry.CurHp = known->CurHp;
    entry.RecoverStartTime = known->RecoverStartTime;
    entry.RecoverEndTime = known->RecoverEndTime;
  }
  PutBy(team.WarshipList, Ref<Warship>(std::move(entry)), &Warship::Index);
}
void WarTeams::SetRoleTeamSettingCommonderId(const std::string& id, std::uint32_t commander, std::uint32_t rank) {
  if (!GetRoleTeamWar(id)) return;
  Team& team = Edited(id);
  team.CommandID = commander;
  team.CommandRank = rank;
  for (const Ref<Warship>& ship : team.WarshipList) {
    // Must be asked before MaxHp changes. A whole ship stays whole: 500 of 500 becomes 600 of 600.
    // A damaged one keeps her strength up to the new maximum: 300 of 500 becomes 300 of 600, or
    // 250 of 250.
    const bool isWhole = ship->CurHp >= ship->MaxHp;
    ship->MaxHp = GetWrshipMaxPropertyValue(commander, rank, ship->WarshipStdId);
    ship->CurHp = isWhole ? ship->MaxHp : std::min(ship->CurHp, ship->MaxHp);
  }
}
bool WarTeams::FillSettingTeamWarWarship(const std::string& id, std::uint32_t ship, std::uint32_t rank) {
  // Takes the lowest empty place: with places 0, 1 and 3 filled, the ship goes to 2. Edits count,
  // so a place emptied but not saved yet is free.
  int place = 0;
  while (place < kWarTeamShips && GetRoleSettingTeamWarShip(id, place)) ++place;
  if (place == kWarTeamShips) return false;
  SetRoleSettingTeamWarShipId(id, place, ship, rank);
  return true;
}
void WarTeams::EmptySettingTeam(const std::string& id) {
  if (!GetRoleTeamWar(id)) return;
  Team& team = Edited(id);
  team.CommandID = team.CommandRank = 0;
  // The entries stay and keep their Index; only the ships leave them. They belong to the edited
  // copy, so the server's team keeps its ships.
  for (const Ref<Warship>& ship : team.WarshipList) *ship = Warship{.Index = ship->Index, .WarshipStdId = 0};
}
List<Ref<WarTeams::Team>> WarTeams::GetSettingTeamsNotSave() const {
  List<Ref<Team>> teams;
  for (const auto& [id, team] : mSettingWarTeam) teams.push_back(team);
  return teams;
}
int WarTeams::GetRoleSettingTeamWarCommonderTeamIndex(std::uint32_t commander) const {
  // Looks at teams as edited: a commander moved without saving is found in his new team. The
  // result counts from 1, unlike that of GetRoleTeamIndex.
  for (std::size_t i = 0; i < RoleWarTeam.size(); ++i)
    if (GetSettingTeamWar(RoleWarTeam[i]->TeamID)->CommandID == commander) return int(i) + 1;
  return -1;
}

int WarTeams::GetRoleTeamOccpiedGridNum() const {
  // The grids serve as keys, so teams that share one count once: three teams on 5005, 5005 and
  // 6010 hold two grids.
  Dict<std::uint32_t, bool> grids;
  for (const Ref<Team>& team : GetRoleTeamListByStatusType(TeamIsStationed)) grids[team->GridID] = true;
  return int(grids.Count());
}
// A team that leaves its grid empty takes no further one.
bool WarTeams::CheckRoleTeamCanAction(const std::string& id, std::uint32_t grid) const {
  const auto stationed = GetRoleTeamListByStatusType(TeamIsStationed);
  const Ref<Team> team = GetRoleTeamWar(id);
  // A grid where one of the player's teams stays already adds nothing to the number held.
  if (FindBy(stationed, &Team::GridID, grid)) return true;
  // If the limit is 3 and three grids are held, a team that stands alone on its grid may still go
  // to a fourth, as it gives one up. One of two teams on the same grid may not.
  if (team && AllBy(stationed, &Team::GridID, team->GridID).size() == 1) return true;
  return GetRoleTeamOccpiedGridNum() < GetSLGMapParam().SelfOccopedMax;
}
bool WarTeams::CheckActionNum() const {
  const auto& role = Datas<WarMap>().MySLGRoleInfo;
  // Until the role's information has come, no order is possible.
  return role && int(role->ActionNum) < GetSLGMapParam().ActionNumMax;
}

static int BonusOf(const std::optional<EscortProperty>& bonus, float share) {
  if (!bonus || !bonus->addEffectBuff) return 0;
  return GameUtil::GetBuffPorpertyEffectDesc(bonus->addEffectBuff->EffectType, bonus->addEffectBuff->AddValue, share);
}
std::uint32_t GlobalDatas::GetWrshipMaxPropertyValue(std::uint32_t commander, std::uint32_t commanderRank,
                                                     std::uint32_t ship) {
  constexpr int kStrength = 1, kAnyShip = 6;
  const auto type = FindMetaData<StdWarship>(ship);
  const auto rules = FindMetaData<StdSLGWarship>(ship);
  // A ship needs a row in both tables; otherwise her strength is 0.
  if (!type || !rules) return 0;
  const auto any = GetCommonderPropertyIdByShip(commander, commanderRank, kAnyShip, kStrength);
  const auto own = GetCommonderPropertyIdByShip(commander, commanderRank, type->type, kStrength);
  // The shares of the bonus for any ship and of the one for her type are added up.
  const float share = (any ? any->prencet : 0) + (own ? own->prencet : 0);
  const auto& peerage = Datas<Nobility>().PeerageInfo;
  const auto noble = GetPeerageInfoPropertyIdByShip(peerage ? peerage->PeerageID : 0, type->type, kStrength);
  // Of the commander's two buffs only one goes in, the type's own before the general one, but with
  // the sum of both shares. The peerage's bonus comes on top without a share.
  return std::uint32_t(std::floor(float(rules->Value_2))) + BonusOf(own ? own : any, share) + BonusOf(noble, 0);
}

// Mind the order: the end of the recovery comes before its start. From 400 of 1000, with a start
// at 100 and an end at 200, the strength at 150 is 400 + 600 * 0.5 = 700.
int GlobalDatas::GetSLGWarshipCurHp(float strength, float most, std::uint32_t recoverEnd, std::uint32_t recoverStart) {
  const std::int64_t now = CurServerTime();
  if (recoverEnd == 0 || now < recoverStart) return int(strength);
  // An end that isn't after the start would divide by zero or give a negative part, so it counts
  // as a finished recovery.
  const float part = recoverEnd > recoverStart ? float(now - recoverStart) / float(recoverEnd - recoverStart) : 1;
  // The part is capped at 1, or the strength would go on growing past the maximum after the end.
  return int(strength + (most - strength) * std::min(part, 1.f));
}
bool GlobalDatas::IsMapWarTeamCanRecover(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team) {
  return AnyOf(team.WarshipList, [](const Ref<WarTeams::Warship>& ship) {
    // CurHp isn't raised here as time goes by, so a ship below her maximum counts as whole once
    // her recovery has ended. With an end of 0 none has begun, and she can still recover.
    return ship->CurHp < ship->MaxHp && (ship->RecoverEndTime == 0 || CurServerTime() < ship->RecoverEndTime);
  });
}
