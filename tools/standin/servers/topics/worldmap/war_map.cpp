// Who holds which grid, and whoever sails between them.
#include <cmath>
#include <set>

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGWarMap.h"
#include "tables/StdSLGWarParam.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"
using namespace PROTO_SOCIAL_SLG_WAR;

namespace standin {
// Keeps the map of the war and moves it on once a second in GoOn, which lets due marches arrive,
// sends new ones and shifts borders. A grid is worked out from the tables until ChangeGrid stores
// it, so it must be read through GridOf and written through ChangeGrid, which also tells those who
// look on. Marches are kept from SetOut to CallBack. Arrive hands those of captains to
// ArriveForCaptains and settles the others itself, with Take for grids that change hands.
constexpr std::uint32_t kCountries = 6, kCapital = 1, kWaters = 2;

Room WarOf(Room& room) { return room.To("war"); }
std::uint32_t CountryOf(Room& captain) {
  // The role may still be null here, which counts as having no country.
  const auto& role = captain.Kept(PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_ROLE_INFO).Role_Info;
  return role ? role->CountryID : 0;
}
void RefuseWar(Room& captain, std::uint32_t error) { captain.Send(SCM_SLGWAR_ERROR, {.Error = error}); }

namespace {
// A set, so opening the map twice lists a captain once, and closing it unopened does no harm.
struct LookingOn {
  std::set<std::string> roles;
};
}
List<std::string> Lookers(Room& war) {
  const auto& roles = war.State<LookingOn>().roles;
  return {roles.begin(), roles.end()};
}

static const List<std::uint32_t>& Capitals() {   // by country, from 1 on
  static const List<std::uint32_t> capitals = [] {
    List<std::uint32_t> grids;
    for (const auto& [id, row] : GetMetaDataMap<StdSLGWarMap>())
      if (row->Type == int(kCapital)) grids.push_back(std::uint32_t(id));
    // The order begins 0.3 radians past the x axis: a capital at 0.3 comes first, one at 0.2 comes
    // last with about 6.18. The full turn is added because atan2 gives negative angles too, and
    // fmod would keep their sign.
    const auto turn = [](std::uint32_t grid) {   // round the middle, as the rules number them
      const Cell cell = SLGWarMapDataIdToPos(int(grid));
      return std::fmod(std::atan2(cell.y - 32.5, cell.x - 32.5) + 6.2831853 - 0.3, 6.2831853);
    };
    std::sort(grids.begin(), grids.end(), [&](auto a, auto b) { return turn(a) < turn(b); });
    // A 0 in front, so that the country's number is the index and country 0 has no capital.
    grids.insert(grids.begin(), 0);
    return grids;
  }();
  return capitals;
}
// The index isn't checked: country must be 0 or the number of a country that has a capital.
std::uint32_t CapitalOf(std::uint32_t country) { return Capitals()[country]; }

static float Far(Cell a, Cell b) { return std::hypot(float(a.x - b.x), float(a.y - b.y)); }

// At first: all waters near a capital, with ragged borders; strong countries have more. Some places stand free.
static std::uint32_t FirstOwner(std::uint32_t grid) {
  // By country, with 0 unused. The distance is multiplied by it, so more means less land: before
  // the ragged part, country 1 reaches 12.5 / 1.2, about 10 cells, and country 3 reaches 12.5 /
  // 0.9, about 14.
  constexpr float kWeakness[] = {0, 1.2f, 1, 0.9f, 1.05f, 1, 0.9f}, kReach = 12.5f;
  const Cell cell = SLGWarMapDataIdToPos(int(grid));
  for (int x = -1; x <= 1; ++x)
    for (int y = -1; y <= 1; ++y) {
      const auto row = FindMetaData<StdSLGWarMap>(SLGWarMapPosToDataId({cell.x + x, cell.y + y}));
      // x * y == 0 leaves the cell itself and its four direct neighbours. So a place at 10, 11,
      // whose sum 21 divides by 3, stands free together with the cells beside it, but not those at
      // its corners.
      if (row && row->Type > int(kWaters) && (row->X + row->Y) % 3 == 0 && x * y == 0) return 0;
    }
  std::uint32_t owner = 0;
  // Starting at the reach leaves whatever lies farther from all capitals to nobody. In a draw the
  // lower number keeps the grid.
  float least = kReach;
  for (std::uint32_t country = 1; country <= kCountries; ++country) {
    const Cell capital = SLGWarMapDataIdToPos(int(CapitalOf(country)));
    // Waves instead of chance, so the borders come out the same each time. They shift the distance
    // by up to 2.5 cells either way, but not within 3 cells of a capital.
    const float ragged = 1.3f * std::sin(cell.x * 0.55f + country) + 1.2f * std::sin(cell.y * 0.6f + cell.x * 0.3f);
    const float far = Far(cell, capital) * kWeakness[country] + (Far(cell, capital) > 3 ? ragged : 0);
    if (far < least) {
      least = far;
      owner = country;
    }
  }
  return owner;
}

TGridInfo GridOf(Room& war, std::uint32_t id) {
  constexpr std::uint32_t kFirstDay = 1'735'689'600;   // of the countries: 2025-01-01
  // What has changed goes before what the tables give. Callers get a copy, and their edits count
  // only after ChangeGrid.
  if (const auto changed = FindBy(war.Kept(SCM_SLGWAR_MAP_AREA).GridInfos, &TGridInfo::GridID, id)) return *changed;
  // The first owner depends on nothing but the tables, so it is worked out once for each grid;
  // TellCountries asks for the whole map.
  static Dict<std::uint32_t, std::uint32_t> first;
  if (!first.Contains(id)) first[id] = FirstOwner(id);
  const auto row = FindMetaData<StdSLGWarMap>(int(id));
  const std::uint32_t owner = first[id];
  // Waters may belong to a country, but nobody is stationed there at first: no owner's name, no
  // map team.
  const bool isHeld = owner && row && row->Type != int(kWaters);
  const auto holder = Stranger(id % 40);
  // The numbers come from the id, so an unchanged grid looks the same each time. Grid 50, if held,
  // has stranger 10 as owner, 1 + 50 % 3 = 3 teams and 2 defences.
  return {.GridID = id,
          .CountryID = owner,
          .Owner = TSLGWarRole{.RoleID = isHeld ? holder.role_id : "",
                               .Name = isHeld ? holder.name : "",
                               .FleetID = "",
                               .FleetName = isHeld ? NameOfFleet(id % 9) : "",
                               .CountryID = owner},
          .MapTeamID = isHeld ? Format("guard-{0}", id) : "",
          .TeamNum = isHeld ? 1 + id % 3 : 0,
          .DefendNum = id % 4,
          .OccupyTime = owner ? kFirstDay : 0,
          .BuildingID = std::uint32_t(row ? row->BuildingID1 : 0),
          .Type = std::uint32_t(row ? row->Type : 0)};
}

void ChangeGrid(Room& war, const TGridInfo& grid, bool hasFallen) {
  // Stored in either case, in place of an older entry for this grid; hasFallen only chooses the
  // message.
  PutBy(war.Kept(SCM_SLGWAR_MAP_AREA).GridInfos, Ref<TGridInfo>(grid), &TGridInfo::GridID);
  if (hasFallen)
    TellLookers(war, SCM_SLGWAR_GRID_OCCUPY, {.GridInfo = grid});
  else
    TellLookers(war, SCM_SLGWAR_GRID_UPDATE, {.GridInfo = grid});
}
bool IsProtected(Room& war, const TGridInfo& grid) {
  const auto row = GetMetaData<StdSLGWarParam>(31);
  // Param is divided by 1000 to give seconds: 7,200,000 protects for two hours. A grid that was
  // never occupied has time 0 and no protection.
  return grid.OccupyTime && war.time() < grid.OccupyTime + (row ? row->Param / 1000 : 0);
}

void SetOut(Room& war, const std::string& team, std::uint32_t from, std::uint32_t to, std::uint32_t country,
            std::uint32_t action, const Text& name, std::uint32_t head, std::uint32_t faster) {
  // The way in cells, shortened by the bonus: 10 cells at 25 per cent faster count as 10 * 100 /
  // 125 = 8, which takes 40 seconds. Even a march to its own grid lasts at least one second.
  const float way = Far(SLGWarMapDataIdToPos(int(from)), SLGWarMapDataIdToPos(int(to))) * 100 / float(100 + faster);
  const TMovingTeamDetail march{
      .MapTeamID = team,
      .SourceGridID = from,
      .TargetGridID = to,
      .StartTime = std::uint32_t(war.time()),
      .ArriveTime = std::uint32_t(war.time() + std::max(1L, std::lround(way * kSecondsAGrid))),
      .CountryID = country,
      .Action = action,
      .Name = name,
      .HeadSkinID = head};
  // By the id of the map team, so a team that sets out again replaces its old march.
  PutBy(war.Kept(SCM_SLGWAR_MOVE_ALL).Movingteams, Ref<TMovingTeamDetail>(march), &TMovingTeamDetail::MapTeamID);
  TellLookers(war, SCM_SLGWAR_MOVING_TEAM_APPEND, {.MovingTeam = march});
}
void CallBack(Room& war, const std::string& team) {
  RemoveBy(war.Kept(SCM_SLGWAR_MOVE_ALL).Movingteams, &TMovingTeamDetail::MapTeamID, team);
  TellLookers(war, SCM_SLGWAR_MOVING_TEAM_REMOVE, {.MapTeamID = team});
}

// The computer's captains

static void Take(Room& war, TGridInfo grid, std::uint32_t country, std::uint32_t number) {
  const auto he = Stranger(number);
  grid.CountryID = country;
  grid.Owner = TSLGWarRole{.RoleID = he.role_id, .Name = he.name, .FleetID = "", .FleetName = "", .CountryID = country};
  // The grid's new id cuts it off from the team that held it. Captains beaten there have been sent
  // home by then.
  grid.MapTeamID = Format("guard-{0}", grid.GridID);
  grid.TeamNum = 1;
  // Protection starts anew, so the grid can't fall again at once.
  grid.OccupyTime = std::uint32_t(war.time());
  ChangeGrid(war, grid, true);
}

static std::uint32_t AnyGridNear(std::uint32_t grid, int reach) {
  const Cell cell = SLGWarMapDataIdToPos(int(grid));
  std::uniform_int_distribution<int> off(-reach, reach);
  // Cells beyond the edge are moved onto it. The grid itself may come out as well, so callers must
  // allow for that.
  return std::uint32_t(SLGWarMapPosToDataId(
      {std::clamp(cell.x + off(gChance), 1, kMapSide), std::clamp(cell.y + off(gChance), 1, kMapSide)}));
}

static std::uint32_t CaptainsPlace(Room& war, std::uint32_t attacker) {   // 0: none that he could attack
  for (const std::string& role : war.roles()) {
    Room captain = war.To(role);
    // The first team found that is stationed for another country, not one picked by chance.
    for (const auto& team : captain.Kept(SCM_SLGWAR_TEAM_LIST).SLGWarTeam)
      if (team->Status == kStationed && CountryOf(captain) != attacker) return team->GridID;
  }
  return 0;
}
const NumberName kMarches{"marches"};
static void SomebodySetsOut(Room& war) {
  constexpr std::size_t kMost = 14;
  constexpr std::int64_t kOnCaptains = 120;   // each so many marches one goes for a captain's place
  if (war.Kept(SCM_SLGWAR_MOVE_ALL).Movingteams.size() >= kMost) return;
  const std::int64_t number = ++war.Number(kMarches);
  // As 5 and 6 have no common factor, the countries take turns: marches 1, 2 and 3 belong to
  // countries 6, 5 and 4.
  const std::uint32_t country = 1 + std::uint32_t(number * 5 % kCountries), home = CapitalOf(country);
  const std::uint32_t wanted = number % kOnCaptains ? 0 : CaptainsPlace(war, country);
  // If no captain's place was wanted or found, any grid near the capital will do.
  const std::uint32_t goal = wanted ? wanted : AnyGridNear(home, 13), from = AnyGridNear(home, 5);
  const auto he = Stranger(std::uint32_t(number % 40));
  // Goal and start may be the same grid; then nobody sails, though the number is used up.
  if (goal != from)
    SetOut(war, Format("march-{0}", number), from, goal, country,
           GridOf(war, goal).CountryID == country ? kStation : kAttack, he.name, std::uint32_t(1 + number % 12));
}

// Borders move: a grid goes over to a neighbour.
static void SomeGridFalls(Room& war) {
  // Grids are picked by chance and often don't fit, hence many tries; if none fits, no border
  // moves this time.
  for (int i = 0; i < 60; ++i) {
    const std::uint32_t id = AnyGridNear(CapitalOf(1 + std::uint32_t(war.time() / 30 % kCountries)), 13);
    const TGridInfo grid = GridOf(war, id), next = GridOf(war, AnyGridNear(id, 1));
    // The neighbour must belong to another country, which also rules out the grid itself if that
    // was picked.
    if (next.CountryID == 0 || next.CountryID == grid.CountryID || IsProtected(war, grid)) continue;
    // Only waters go over without a fight, and not while a captain's team is stationed there.
    if (grid.Type != kWaters || !OwnTeamsIn(war, grid.MapTeamID).empty()) continue;
    return Take(war, grid, next.CountryID, id % 40);
  }
}

static void Arrive(Room& war, const TMovingTeamDetail& march) {
  if (!OwnTeamsIn(war, march.MapTeamID).empty()) return ArriveForCaptains(war, march);
  const TGridInfo goal = GridOf(war, march.TargetGridID);
  // Asked on arrival, as the goal may have changed since. The computer takes no capitals.
  const bool isOpen =
      march.Action == kAttack && goal.CountryID != march.CountryID && goal.Type != kCapital && !IsProtected(war, goal);
  const bool isCaptains = !OwnTeamsIn(war, goal.MapTeamID).empty();
  // HoldsOut fights and does damage, so it must run only if the goal is open. Elsewhere the
  // arrival time decides: two marches in three succeed.
  const bool isTaken = isOpen && (isCaptains ? !HoldsOut(war, march) : march.ArriveTime % 3 != 0);
  // Only now, as HoldsOut looks up the attackers by this id.
  CallBack(war, march.MapTeamID);
  ForgetRally(war, march.MapTeamID);
  EndRallyFee(war, march.MapTeamID, !isOpen);
  if (isTaken) Take(war, GridOf(war, goal.GridID), march.CountryID, march.ArriveTime % 40);
}

static void GoOn(Room& anyone) {
  Room war = WarOf(anyone);
  const std::int64_t now = war.time();
  // A copy, because Arrive takes marches out of the kept list while this loop runs. The count
  // below is thus the one from before the arrivals.
  const auto marches = war.Kept(SCM_SLGWAR_MOVE_ALL).Movingteams;
  for (const auto& march : marches)
    if (march->ArriveTime <= now) Arrive(war, *march);
  // While fewer than 6 are under way one sets out each second, so an empty map fills quickly;
  // after that every 10 seconds.
  if (now % 10 == 0 || marches.size() < 6) SomebodySetsOut(war);
  if (now % 30 == 0) SomeGridFalls(war);
  GoOnGathering(war);
}

// What clients ask

static void OpenMap(Room& captain) { captain.State<LookingOn>().roles.insert(captain.role); }
static void CloseMap(Room& captain) { captain.State<LookingOn>().roles.erase(captain.role); }

static void TellCountries(Room& captain) {
  Room war = WarOf(captain);
  TSCM_SLGWAR_COUNTRY_INFO all;
  for (std::uint32_t id = 1; id <= kCountries; ++id) {
    const auto king = Stranger(id * 3);
    all.CountryInfos.push_back(TCountryInfo{.ID = id,
                                            .MainCityGridID = CapitalOf(id),
                                            .King = TSLGWarRole{.RoleID = king.role_id,
                                                                .Name = king.name,
                                                                .Job = {1},
                                                                .FleetID = "",
                                                                .FleetName = NameOfFleet(id),
                                                                .CountryID = id}});
  }
  // The countries were added in order from 1 on, so owner - 1 finds the right one.
  for (int x = 1; x <= kMapSide; ++x)
    for (int y = 1; y <= kMapSide; ++y) {
      const std::uint32_t grid = std::uint32_t(SLGWarMapPosToDataId({x, y})), owner = GridOf(war, grid).CountryID;
      if (owner) all.CountryInfos[owner - 1]->OccupiedGrids.push_back(grid);
    }
  captain.Send(SCM_SLGWAR_COUNTRY_INFO, all);
}
static void TellArea(Room& captain, const TCSM_SLGWAR_MAP_AREA& ask) {
  Room war = WarOf(captain);
  TSCM_SLGWAR_MAP_AREA area;
  // The ids come from the client; those outside the map are left out of the answer.
  for (const std::uint32_t grid : ask.GridIDs)
    if (IsGridInMap(SLGWarMapDataIdToPos(int(grid)))) area.GridInfos.push_back(GridOf(war, grid));
  captain.Send(SCM_SLGWAR_MAP_AREA, area);
}
static void TellMarches(Room& captain) {
  Room war = WarOf(captain);
  captain.Send(SCM_SLGWAR_MOVE_ALL, war.Kept(SCM_SLGWAR_MOVE_ALL));
}

const Answers kWarMap{{CSM_SLGWAR_ENTER, OpenMap},
                      {CSM_SLGWAR_LEAVE, CloseMap},
                      {CSM_SLGWAR_COUNTRY, TellCountries},
                      {CSM_SLGWAR_MAP_AREA, TellArea},
                      {CSM_SLGWAR_MOVE_ALL, TellMarches}};
const Events kWarGoesOn{{SharedSecond, GoOn}};
// GoOn compares ArriveTime with the clock each second, so a march that is brought forward needs no
// other change. The whole list is then sent again to those who look on.
const SharedWorks kOnTheMarch{[](Room& anyone, const Sooner& sooner) {
  Room war = WarOf(anyone);
  for (const auto& march : war.Kept(SCM_SLGWAR_MOVE_ALL).Movingteams) {
    sooner(march->StartTime);
    sooner(march->ArriveTime);
  }
  TellLookers(war, SCM_SLGWAR_MOVE_ALL, war.Kept(SCM_SLGWAR_MOVE_ALL));
}};
}
