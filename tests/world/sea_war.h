// The stand-in's captain on the map of the sea war, whose arrivals the test decides.
#pragma once
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_teams.h"
#include "handlers/worldmap/rallies.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/topics/worldmap/war.h"

// Puts the captain into the sea war and keeps time in the test's hands. The constructor opens the
// map and asks for all that its pages read; the destructor empties the three stores, which outlive
// a test. A test sends teams off and then calls ArriveNow, so it need not wait out a voyage.
struct SeaWar : CaptainHere {
  static constexpr std::uint32_t kFishery = 53037;

  SeaWar() {
    Datas<WarMap>().IsOpen = true;
    SendSLGStageEnter();
    SendSLGGetRoleInfo();
    SendSLGGetCountryInfo();
    SendSLGwarGetFightGroupInfo();
    SendSLGGetRoleTeamList();
  }
  ~SeaWar() override {
    Datas<WarMap>() = {};
    Datas<WarMarches>() = {};
    Datas<WarTeams>() = {};
  }

  void ArriveNow() {   // all who are under way
    standin::Room war = standin::WarOf(room);
    // An arrival time of zero is long past, so the shared second that follows finds each march
    // due.
    for (const auto& march : war.Kept(PROTO_SOCIAL_SLG_WAR::SCM_SLGWAR_MOVE_ALL).Movingteams) march->ArriveTime = 0;
    standin::Happen(standin::SharedSecond, room);
  }
  // The id is looked up anew at each call, and at() throws if the captain has fewer teams.
  static std::string Team(std::size_t index) { return Datas<WarTeams>().RoleWarTeam.at(index)->TeamID; }
};
