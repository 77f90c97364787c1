// Keeps countries and grids as the server tells them.
#include "data/global/worldmap/war_map.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarBuilding.h"
#include "tables/StdSLGWarCountry.h"

std::uint32_t WarMap::MyCountryId() const { return MySLGRoleInfo ? MySLGRoleInfo->BaseInfo->CountryID : 0; }
Ref<WarMap::Country> WarMap::MySLGCountryInfo() const { return GetSLGMapCountryInfo(MyCountryId()); }
Ref<WarMap::Country> WarMap::GetSLGMapCountryInfo(std::uint32_t id) const {
  return FindBy(SLGMapCountryInfos, &Country::ID, id);
}
Ref<WarMap::Country> WarMap::GetSLGMapCountryInfoGridId(std::uint32_t grid) const {
  return FindBy(SLGMapCountryInfos, &Country::MainCityGridID, grid);
}

void WarMap::AddSLGMapCountryInfos(const List<Ref<Country>>& countries) {
  for (const Ref<Country>& country : countries) {
    // A country that is known already is overwritten in place and gets no second area: the one
    // laid when it first came stays.
    if (const Ref<Country> known = GetSLGMapCountryInfo(country->ID)) {
      *known = *country;   // screens hold it
      continue;
    }
    SLGMapCountryInfos.push_back(country);
    // CenterGridID is handed on as the id of a building, whose offsets are then laid around the
    // grid of the capital.
    if (const auto row = GetMetaData<StdSLGWarCountry>(country->ID))
      AddArea(country->MainCityGridID, row->CenterGridID);
  }
}

// A grid that belongs to a capital stays with it.
void WarMap::AddArea(int centre, int building) {
  const auto row = FindMetaData<StdSLGWarBuilding>(building);
  // An area is laid once for each centre. A building without a row has none, and its grid then
  // counts as its own centre.
  if (!row || mAreans.Contains(centre)) return;
  for (const int offset : GetPropertyList<std::int32_t>(row, "AreaGridID")) {
    // Offsets work on the ids themselves: 1 is a step in y, 1000 one in x. From centre 10020, the
    // offset -1001 leads to 9019, the cell (9, 19).
    const int grid = centre + offset;
    const int* other = mCenters.TryGet(grid);
    // Skips repeated offsets and grids whose present centre is a known capital. From other centres
    // the newer one takes the grid over in mCenters.
    if (mAreans[centre].Contains(grid) || (other && GetSLGMapCountryInfoGridId(*other))) continue;
    mAreans[centre].push_back(grid);
    mCenters[grid] = centre;
  }
}

int WarMap::GetAreanCenter(int grid) const {
  const int* centre = mCenters.TryGet(grid);
  return centre ? *centre : grid;
}
List<int> WarMap::GetGridAreans(int grid) const {
  const List<int>* area = mAreans.TryGet(GetAreanCenter(grid));
  return area ? *area : List<int>{grid};
}

Ref<WarMap::Grid> WarMap::GetMapGridInfo(int grid) const { return ValueAt(mMapGridInfo, grid); }
void WarMap::AddMapGridInfo(const List<Ref<Grid>>& grids) {
  for (const Ref<Grid>& grid : grids) {
    // Has to be asked before the next line stores the grid, or no grid would ever count as new and
    // no area would be laid.
    if (!mMapGridInfo.Contains(grid->GridID)) AddArea(grid->GridID, grid->BuildingID);
    mMapGridInfo[grid->GridID] = grid;
  }
}
// Areas are only looked at; what changes hands changes the country's list, too.
void WarMap::UpdateMapGridInfo(const Ref<Grid>& grid) {
  // Fetched before the new state replaces it; afterwards the former owner could no longer be told.
  const Ref<Grid> before = GetMapGridInfo(grid->GridID);
  AddMapGridInfo({grid});
  const Ref<Country> own = MySLGCountryInfo();
  // A grid heard of for the first time has no former state, so it goes on to be compared with the
  // list even if its owner didn't change.
  if (!own || (before && before->CountryID == grid->CountryID)) return;
  auto& held = own->OccupiedGrids;
  const auto place = std::find(held.begin(), held.end(), grid->GridID);
  const bool isOurs = grid->CountryID == own->ID;
  if (isOurs && place == held.end()) held.push_back(grid->GridID);
  if (!isOurs && place != held.end()) held.erase(place);
}
void WarMap::SlgwarGridGiveUp(std::uint32_t country, std::uint32_t grid) {
  if (const Ref<Country> owner = GetSLGMapCountryInfo(country)) std::erase(owner->OccupiedGrids, grid);
}

// The country may list the middle of a city alone; what was heard of single grids counts more than her list.
std::set<int> WarMap::OwnWaters() const {
  const Ref<Country> own = MySLGCountryInfo();
  if (!own) return {};
  // Starts from the country's list, then corrects it by what is known of single grids.
  std::set<int> waters(own->OccupiedGrids.begin(), own->OccupiedGrids.end());
  for (const auto& [id, grid] : mMapGridInfo)
    if (grid->CountryID != own->ID) waters.erase(id);
  for (const auto& [id, grid] : mMapGridInfo)
    if (grid->CountryID == own->ID) waters.insert(id);
  // Comes last, because an area follows its centre: a lost centre no longer brings its grids,
  // while a held one brings them all, even those taken out above.
  for (const auto& [centre, area] : mAreans)
    if (waters.contains(centre)) waters.insert(area.begin(), area.end());
  return waters;
}
// Searches backwards from the end through own waters until it meets the start. The end itself is
// never looked up, so it may belong to others. With 5005 and 5006 ours and 5007 as the end, the
// way runs from 5007 to 5006 to 5005, and the answer is true.
bool WarMap::IsMapGridReachable(int start, int end) const {
  constexpr int kNeighbours[] = {1, 1000, -1000, -1};   // grids are numbered x * 1000 + y
  std::set<int> unseen = OwnWaters();
  if (!unseen.contains(start)) return false;
  List<int> way{end};
  while (!way.empty()) {
    const int grid = way.back();
    way.pop_back();
    for (const int step : kNeighbours) {
      // Erasing fails for grids that aren't ours and for those visited before, so no grid is taken
      // twice and the loop comes to an end. Steps over the edge, such as from 5064 to 5065, fail
      // here too, as long as no such id is among the waters.
      if (!unseen.erase(grid + step)) continue;
      if (grid + step == start) return true;
      way.push_back(grid + step);
    }
  }
  return false;
}

// Only filters. The grids count as asked for once they are handed to SetMapGridRequestList.
List<std::uint32_t> WarMap::GetMapGridRequestList(const List<std::uint32_t>& grids) const {
  return Where(grids, [this](std::uint32_t grid) { return !mMapGridDataRequest.Contains(grid); });
}
void WarMap::SetMapGridRequestList(const List<std::uint32_t>& grids) {
  for (const std::uint32_t grid : grids) mMapGridDataRequest[grid] = true;
}
