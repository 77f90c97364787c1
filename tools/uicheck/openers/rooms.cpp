// A room for a stake whose owner is the player, and the room of a race's team.
#include "data/global/matches/rooms.h"
#include "../opener.h"
#include "core/text/server_time.h"
#include "data/global/matches/battle_peaks.h"
#include "data/global/player/player.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "match/race/BattlePeaksReadyUILogic.h"
#include "match/rooms/BattleRoomMainUILogic.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "tables/StdGlobalRoom.h"
#include "tables/StdIndividualRace.h"

// Builds a room with a stake, a race team and an invitation, and puts them in the stores that the
// room and race screens read. FillRoom and GatherRaceTeam each use a small member function, so
// that people differ only in the fields that matter. Their openers fill the store first and open
// the screen after. The invitation's opener fills its own record and doesn't gather a team.
static void FillRoom() {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  // This id is used for the owner, the captain of team A, the one who bets and the first member.
  // They have to be the same for the room to be the player's.
  const std::string self = Datas<Player>().RoleId();
  const auto member = [](const std::string& role, const char* name, std::uint32_t ship, bool isReady) {
    return TMemberInfo{.RoleID = role,
                       .RoleName = name,
                       .VipLevel = 3,
                       .HeadId = 1,
                       .LadderScore = 1480,
                       .StarLevel = 5,
                       .WarshipStdID = ship,
                       .Ready = isReady,
                       .SvrGroupID = 1,
                       .Ladder_type = 1};
  };
  // The row is read without a check, so the table needs one with PlayMode 2.
  const auto kind = FirstRow<StdGlobalRoom>([](const StdGlobalRoom& row) { return row.PlayMode == 2; });
  // The whole room is replaced. Team A has the player, not ready, and a ready mate; team B has one
  // ready captain; team C has one person with ship 0 who isn't ready. The stake of 1000 stands
  // both in team A and in the room, and only team A names who bets.
  Datas<BattleRoom>().RoomData =
      TRoomInfo{.stdIndex = std::uint32_t(kind->ID),
                .RoomId = 1450,
                .OwerRoleId = self,
                .OwerName = "晨曦舰长",
                .IsCrypt = true,
                .RoomPassword = "1234",
                .TeamA = TTeamInfo{.CaptainRoleId = self,
                                   .FleetName = "深蓝之星",
                                   .BetRoleId = self,
                                   .BetCount = 1000,
                                   .MemberInfo = {member(self, "晨曦舰长",
                                                         std::uint32_t(Datas<Warships>().SelectPlayerShipID()), false),
                                                  member("1000077", "潮汐", 12007, true)}},
                .TeamB = TTeamInfo{.CaptainRoleId = "1000102",
                                   .FleetName = "北风归航",
                                   .MemberInfo = {member("1000102", "灯塔守夜人", 12007, true)}},
                .TeamC = TTeamInfo{.MemberInfo = {member("1000103", "海燕", 0, false)}},
                .NumLevel = 3,
                .BetCount = 1000,
                .IsView = true};
}

static void GatherRaceTeam() {
  using namespace PROTO_INDIVIDUAL_RACE;
  // The first race gives both the table id and the ships below, so the members' ships belong to
  // the race that is shown.
  const auto race = EveryRow<StdIndividualRace>()[0];
  // Ship and skills are plain ints as the table has them, and are converted here once for all
  // members.
  const auto member = [](const std::string& role, const char* name, int ship, int skills) {
    return TMember{.RoleId = role,
                   .Name = name,
                   .HeadIcon = 1,
                   .LadderScore = 1480,
                   .Level = 5,
                   .VipLevel = 3,
                   .WarshipId = std::uint32_t(ship),
                   .SkillGroupId = std::uint32_t(skills),
                   .Ladder_type = 1};
  };
  BattlePeaksData& peaks = Datas<BattlePeaksData>();
  // BASEDATA is written through, so it must exist already, and its other fields are kept. TEAMDATA
  // below is replaced whole.
  peaks.BASEDATA->table_id = std::uint32_t(race->ID);
  // The first two members take ships 1 and 2 of the race, with skill groups A1 and B2. The third
  // has 0 for both, which leaves one member without a ship.
  peaks.TEAMDATA = TSM_IR_MATCH_TEAM_INFO{
      .status = ETeamStatus_Ready,
      .member = {member(Datas<Player>().RoleId(), "晨曦舰长", race->WarshipId1, race->SkillGoupA1),
                 member("1000077", "潮汐", race->WarshipId2, race->SkillGoupB2), member("1000102", "灯塔守夜人", 0, 0)},
      .status_modify_time = std::uint32_t(CurServerTime())};
}

const Opener kOpeners[] = {
    {"BattleRoomMainUILogic",
     [] {
       FillRoom();
       Open<BattleRoomMainUILogic>();
     }},
    {"BattlePeaksReadyUILogic",
     [] {
       GatherRaceTeam();
       Open<BattlePeaksReadyUILogic>();
     }},
    {"BattlePeaksReadyDialogUILogic",
     [] {
       using PROTO_INDIVIDUAL_RACE::TSM_IR_FIGHT_INVITE;
       // The invitation is timed at the server's present time and points to the same first race
       // that GatherRaceTeam uses.
       Datas<BattlePeaksData>().FIGHT_YAOQINGDATA =
           TSM_IR_FIGHT_INVITE{.invite_time = std::uint32_t(CurServerTime()),
                               .table_id = std::uint32_t(EveryRow<StdIndividualRace>()[0]->ID)};
       Open<BattlePeaksReadyDialogUILogic>();
     }},
};
