/*
 * Keeps marches and map teams by the id of the map team, and for each grid the last id that was
 * reported there. Removing a march also drops what is known of the map team's members, and so does
 * a team's leaving its grid. Stationed ids are written both here and into the grid that WarMap
 * holds, and the entry here is read first. Forgetting the places leaves the members of map teams
 * as they are.
 */
#include "data/global/worldmap/war_marches.h"

#include "data/global/records.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_teams.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"

void WarMarches::AddMapMoveTeam(const Ref<March>& march) { mMarches[march->MapTeamID] = march; }
void WarMarches::AddMapMoveTeamList(const List<Ref<March>>& marches) {
  for (const Ref<March>& march : marches) AddMapMoveTeam(march);
}
void WarMarches::RemoveMapMoveTeam(const std::string& id) {
  mMarches.Remove(id);
  RemoveMapWarTeam(id);
}
Ref<WarMarches::March> WarMarches::GetMapMoveTeam(const std::string& id) const { return ValueAt(mMarches, id); }

void WarMarches::AddMapWarTeam(const Ref<MapTeam>& team) { mMapTeams[team->MapTeamID] = team; }
Ref<WarMarches::MapTeam> WarMarches::GetMapWarTeam(const std::string& id) const { return ValueAt(mMapTeams, id); }

void WarMarches::Station(std::uint32_t grid, const std::string& id) {
  // Kept here as well, because the grid may not be known yet, and WarMap replaces its grids when
  // newer ones come.
  mStationed[grid] = id;
  if (const auto info = Datas<WarMap>().GetMapGridInfo(int(grid))) info->MapTeamID = id;
}
void WarMarches::StationedTeamAdd(std::uint32_t grid, const std::string& id) { Station(grid, id); }
// The grid keeps the id that left, until an answer says that nobody is there.
void WarMarches::StationedTeamRemove(std::uint32_t grid, const std::string& id) {
  Station(grid, id);
  RemoveMapWarTeam(id);
}
std::string WarMarches::GetStationedTeamInfo(std::uint32_t grid) const {
  // An empty id counts as an answer too: nobody is there, and the grid isn't consulted.
  if (const std::string* id = mStationed.TryGet(grid)) return *id;
  const auto info = Datas<WarMap>().GetMapGridInfo(int(grid));
  return info ? ToText(info->MapTeamID) : "";
}
void WarMarches::ForgetPlaces() {
  mMarches.Clear();
  mStationed.Clear();
}

MarchOwner GlobalDatas::GetMapMoveTeamType(const PROTO_SOCIAL_SLG_WAR::TMovingTeamDetail& march) {
  // Asked first, since the player's own marches may bear his country's id as well.
  if (Datas<WarTeams>().IsSelfMapMoveTeam(march.MapTeamID)) return MarchOwner::Player;
  const std::uint32_t own = Datas<WarMap>().MyCountryId();
  // Without a country the own id is 0, which must not match marches whose country is 0 too.
  return own && march.CountryID == own ? MarchOwner::Country : MarchOwner::Others;
}
