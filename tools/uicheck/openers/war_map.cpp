// Pages of the sea war. One of the captain's teams holds a fishery.
#include "data/global/worldmap/war_map.h"
#include "../lobby.h"
#include "../opener.h"
#include "core/text/server_time.h"
#include "data/global/worldmap/war_rallies.h"
#include "data/global/worldmap/war_teams.h"
#include "handlers/worldmap/rallies.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "net/codec/handlers.h"
#include "world/gains/NationalWarProceedsItemUILogic.h"
#include "world/gains/NationalWarUseItemUILogic.h"
#include "world/gains/SLGWarCubeInfoUILogic.h"
#include "world/gains/SLGWarFightReportUILogic.h"
#include "world/gains/SLGWarIncomeUILogic.h"
#include "world/map/SLGMapUILogic.h"
#include "world/orders/ArmyGroupStationedUILogic.h"
#include "world/orders/SLGWarAssembleUILogic.h"
#include "world/teams/ArmyGroupStationedFormationUILogic.h"
#include "world/teams/SLGMapFormationUILogic.h"
#include "world/teams/SandTableWarSelectShipUILogic.h"
using namespace PROTO_SOCIAL_SLG_WAR;

// Opens the pages of the sea war over a map that is loaded once per run. LookAtMap asks the server
// for the player's role, country, groups and teams, then plays a message that stations one team on
// this grid. Every opener calls it first, because FirstTeam and GuardedGrid read what those
// answers have stored. The same grid serves as the place of the stationed team, as the target of
// one dialog and as a fallback.
constexpr int kFishery = 53037;

// Asks for details of the grids that the country occupies, waits for them, and takes the first
// whose type is above 2. If none is known or fits, the fishery is used. The country's info must
// have arrived already, since it is read without a test.
static int GuardedGrid() {   // of his country
  constexpr std::uint32_t kWaters = 2;
  const auto country = Datas<WarMap>().MySLGCountryInfo();
  SendSLGMapArean(country->OccupiedGrids);
  PassUntil(0.3f, [] { return false; });
  // A grid whose details haven't come is skipped like one of a low type.
  for (const std::uint32_t id : country->OccupiedGrids)
    if (const auto grid = Datas<WarMap>().GetMapGridInfo(int(id)); grid && grid->Type > kWaters) return int(id);
  return kFishery;
}
static std::string FirstTeam() { return Datas<WarTeams>().RoleWarTeam.at(0)->TeamID; }

static void LookAtMap() {
  // Sets the flag and reads its old value in one step. The first caller gets false and loads the
  // map, later ones return at once and keep the team where it is.
  if (std::exchange(Datas<WarMap>().IsOpen, true)) return;
  SendSLGStageEnter();
  SendSLGGetRoleInfo();
  SendSLGGetCountryInfo();
  SendSLGwarGetFightGroupInfo();
  SendSLGGetRoleTeamList();
  SendSLGGetFightGroupList();
  SendSLGMapArean({kFishery});
  // The teams asked for above must be in the store before the next line takes the last of them.
  PassUntil(0.3f, [] { return false; });
  // A copy, so that the store changes through the message below and not behind its handler's back.
  // It is the last team, while the openers use the first; with two or more teams these differ.
  TSLGWarTeam team = *Datas<WarTeams>().RoleWarTeam.back();
  team.Status = TeamIsStationed;
  team.GridID = kFishery;
  // 86,400 seconds are one day, so the reward time lies a day in the past.
  team.RewardTime = std::uint32_t(CurServerTime() - 86'400);
  // Encoded and dispatched like a message from the server, so the change takes the same way
  // through decoding and handler.
  Dispatch(SCM_SLGWAR_TEAM_UPDATE, Encode(TSCM_SLGWAR_TEAM_UPDATE{.SLGWarTeam = team}));
}

template <class Page>
static void OpenOnMap() {
  LookAtMap();
  Open<Page>();
}
static const Opener kPages[] = {
    {"SLGMapUILogic", OpenOnMap<SLGMapUILogic>},
    {"SLGWarAssembleUILogic", OpenOnMap<SLGWarAssembleUILogic>},
    {"SLGWarIncomeUILogic", OpenOnMap<SLGWarIncomeUILogic>},
    {"SLGWarFightReportUILogic", OpenOnMap<SLGWarFightReportUILogic>},
    {"SLGWarSpeedUpUseItemUILogic", OpenOnMap<SLGWarSpeedUpUseItemUILogic>},
    {"NationalWarProceedsItemUILogic", OpenOnMap<NationalWarProceedsItemUILogic>},
    {"SLGMapFormationUILogic", OpenOnMap<SLGMapFormationUILogic>},
    {"SandTableWarSelectShipUILogic",
     [] {
       // FirstTeam needs the team list, so the map has to be loaded before the argument is worked
       // out.
       LookAtMap();
       Open<SandTableWarSelectShipUILogic>(FirstTeam());
     }},
    {"SLGWarCubeInfoUILogic",
     [] {
       LookAtMap();
       Open<SLGWarCubeInfoUILogic>(GuardedGrid());
     }},
    {"ArmyGroupStationedUILogic",
     [] {
       LookAtMap();
       ArmyGroupStationedUILogic::Show(kFishery, ArmyGroupStationedUILogic::Fight);
     }},
    {"ArmyGroupStationedFormationUILogic",
     [] {
       LookAtMap();
       ArmyGroupStationedFormationUILogic::Show(Datas<WarTeams>().RoleWarTeam.at(0));
     }},
    {"NationalWarUseItemUILogic",
     [] {
       LookAtMap();
       NationalWarUseItemUILogic::Show(NationalWarUseItemUILogic::Recover, {FirstTeam()});
     }},
};
