// The order of a guild's members, its red envelopes; teams on the world map; rooms of e-sports.
#include "data/global/guild/guild.h"
#include "data/global/esports/rooms.h"
#include "data/global/worldmap/teams.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdFleetRedPack.h"
#include "tables/StdFleetScience.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/state.h"

using Together = State;

TEST_F(Together, AGuildListsItsMembersByPresenceRankAndMerit) {
  using namespace PROTO_CLIENT_FLEET;
  const auto member = [](const char* id, bool isOnline, EFleetJob job, std::uint64_t merit) {
    return Ref<TMember>(TMember{.role_id = id, .job = job, .contribute = merit, .is_online = isOnline});
  };
  auto& guild = Datas<Guild>();
  guild.GuildInfo =
      TSM_FLEET_INFO{.member = {member("a", false, EFleetJob_Captain, 9), member("b", true, EFleetJob_ready, 9),
                                member("c", true, EFleetJob_Member, 5), member("d", true, EFleetJob_Member, 7)}};
  // Online members come first, so the captain a falls to the end. Among them Member stands before
  // ready, and merit decides last, d with 7 before c with 5. That gives d c b a.
  guild.GuildMemberSort();
  // e must find its place without another sort: merit 6 puts it between d and c.
  guild.GuildInsertMember(member("e", true, EFleetJob_Member, 6));
  // f is told twice and listed once, behind the captain, since both are offline.
  for (int told = 0; told < 2; ++told) guild.GuildInsertMember(member("f", false, EFleetJob_ready, 6));
  std::string ids;
  for (const auto& one : guild.GuildInfo->member) ids += ToText(one->role_id);
  EXPECT_EQ(ids, "decbaf");
  EXPECT_EQ(guild.GetGuildMemberJob("a"), EFleetJob_Captain);
  EXPECT_EQ(guild.GetGuildMemberJob("stranger"), EFleetJob_Member);
}

TEST_F(Together, AScienceWidensTheGuildsReserve) {
  using namespace PROTO_CLIENT_FLEET;
  SetMetaData(StdFleetScience{.id = kId, .result_type = 1, .result_value1 = 5, .result_value2 = 8});
  auto& guild = Datas<Guild>();
  guild.GuildInfo = TSM_FLEET_INFO{};
  // The reserve is the value for the science's level, 5 at level 1 and 8 at level 2. The repeat
  // must not make it 10, and the step up replaces the 5 instead of adding to it.
  for (int told = 0; told < 2; ++told)
    guild.AddGuildScience({.ScienceData = {TScienceData{.ScienceID = kId, .ScienceLevel = 1}}});
  EXPECT_EQ(guild.GuildInfo->max_member_ready, 5u);
  guild.UpdataGuildScience({.ScienceData = TScienceData{.ScienceID = kId, .ScienceLevel = 2}});
  EXPECT_EQ(guild.GuildInfo->max_member_ready, 8u);
  EXPECT_EQ(guild.GuildInfo->ScienceData.size(), 1u);
}

TEST_F(Together, AnEnvelopeWaitsUntilItIsTaken) {
  using namespace PROTO_CLIENT_FLEET;
  SetMetaData(StdFleetRedPack{.id = kId, .TaskType = 4, .Param = 10});
  SetMetaData(StdFleetRedPack{.id = kId + 1, .TaskType = 4, .Param = 20});
  auto& guild = Datas<Guild>();
  // 10 done meets the Param of 10, so the envelope can be taken.
  guild.SetRedPackageInfo({.fleetRedPackageInfo = {TFleetRedPackageInfo{.RedPackageId = kId, .process = 10}}});
  EXPECT_TRUE(guild.IsGuildRedPackageCanRecive(4) && guild.IsHasGuildRedPackCanRecive());
  // This envelope wants 20, which the 10 done before does not reach, so nothing is left to take.
  guild.UpdateRedPackageInfo({.redpackageID = kId + 1});   // the next one of that type
  EXPECT_FALSE(guild.IsHasGuildRedPackCanRecive());
}

TEST_F(Together, AShipSailsInOneTeamOfTheBoardGame) {
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  auto& teams = Datas<WorldMapTeams>();
  for (const ETeamType type : {ETeamRichMan, ETeamEscort}) teams.UpDateTeamData(TCltTeamDataType{.TeamType = type});
  teams.SetEscortWarship(ETeamRichMan, 2, 0, 70);
  teams.SetEscortWarship(ETeamRichMan, 2, 3, 71);
  // Place 0 already holds 70, so 72 pushes it out and 70 belongs to no team.
  teams.SetEscortWarship(ETeamRichMan, 2, 0, 72);
  teams.SetEscortWarship(ETeamEscort, 5, 0, 73);
  const auto marks = [&] {
    std::string text;
    for (int ship : {70, 71, 72, 73}) text += ToText(teams.GetShipIsFormation(Format("ship_{0}", ship))) + " ";
    return text;
  };
  // The answer is the team's number, or -1. 73 does sail, in escort team 5, but only the teams of
  // ETeamRichMan count here.
  EXPECT_EQ(marks(), "-1 2 2 -1 ");
  // A team has ten places. The index is the place and 0 means an empty one, which is why setting
  // ship 0 below clears place 3.
  EXPECT_EQ(teams.GetEscortWarshipList(ETeamRichMan, 2), (List<std::uint32_t>{72, 0, 0, 71, 0, 0, 0, 0, 0, 0}));
  teams.SetEscortWarship(ETeamRichMan, 2, 3, 0);
  EXPECT_EQ(marks(), "-1 -1 2 -1 ");
  teams.UpDateTeam();
  EXPECT_EQ(marks(), "-1 -1 2 -1 ");
}

TEST_F(Together, PagesOfRoomsReplaceWhatStoodBehind) {
  using namespace PROTO_SOCIAL_ESPORTS;
  auto& rooms = Datas<EsportsRooms>();
  const auto receive = [&](std::uint32_t start, List<std::uint32_t> ids) {
    TSCM_ESPORTS_BASE_LIST page{.Ctl_ESportsID_Start = start};
    for (const std::uint32_t id : ids) page.ESPorts_Base_list.push_back(stESportsBase{.ESportsID = id});
    rooms.UpdateEsportsRoomList(page);
    std::string text;
    for (const auto& room : rooms.EsportRoomList) text += ToText(room->ESportsID);
    return text;
  };
  EXPECT_EQ(receive(0, {1, 2, 3}), "123");
  EXPECT_EQ(receive(4, {4, 5}), "12345");
  // The page starts at 3, so the old 3, 4 and 5 go, and its own 3 and 6 follow 1 and 2. Keeping
  // the old ones would show 3 twice.
  EXPECT_EQ(receive(3, {3, 6}), "1236");
  // A start of 0 lies before all rooms held, so the whole list is replaced.
  EXPECT_EQ(receive(0, {7}), "7");
}

TEST_F(Together, AMemberOfARoomSitsInOneCamp) {
  using namespace PROTO_SOCIAL_ESPORTS;
  auto& rooms = Datas<EsportsRooms>();
  rooms.SetEsprotRoomInfo(stESports{.ES_Base = stESportsBase{.ESportsID = 1}});
  const auto member = [](ESportsCamp camp) {
    return stESMember{.Role = stRole{.RoleID = "x"}, .CampID = camp, .CampPos = 1};
  };
  rooms.AddEsportRoomMember(member(ESportsCamp_Spare));
  // If the repeat were kept as a second member, one of the two would stay behind after the move
  // and the spare camp would not be empty.
  rooms.AddEsportRoomMember(member(ESportsCamp_Spare));
  rooms.EsportsRoomSwitchPos({.Member_RoleID = "x", .New_CampID = ESportsCamp(1), .New_CampPos = 4});
  EXPECT_TRUE(rooms.GetEsportsRoomMembers(ESportsCamp_Spare).empty());
  EXPECT_TRUE(rooms.GetEsportsRoomCampPosMemeber(1, 4));
  // The member's own CampID has to change together with the camp that lists him.
  EXPECT_EQ(rooms.GetEsportRoomMemebr("x")->CampID, 1);
}

TEST_F(Together, WhoeverEntersARoomSitsInHisOwnCampAlsoIfItWasEmpty) {
  using namespace PROTO_SOCIAL_ESPORTS;
  auto& rooms = Datas<EsportsRooms>();
  const Ref<stESMember> early = stESMember{.Role = stRole{.RoleID = "early"}};
  rooms.SetEsprotRoomInfo(
      stESports{.ES_Base = stESportsBase{.ESportsID = 1}, .ESCamps = {stESCamp{.ESCampID = 0, .Members = {early}}}});
  const std::pair<const char*, ESportsCamp> members[] = {
      {"a", ESportsCamp_Red}, {"b", ESportsCamp_Red}, {"c", ESportsCamp_NULL}, {"d", ESportsCamp_NULL}};
  // The room came without a red camp: a makes it necessary, and b must join the same one instead
  // of replacing it.
  for (const auto& [role, camp] : members)
    rooms.AddEsportRoomMember(stESMember{.Role = stRole{.RoleID = role}, .CampID = camp});
  EXPECT_EQ(rooms.GetEsportsRoomMembers(ESportsCamp_Red).size(), 2u);
  // These are early, who came with the room in camp 0, and c and d, whose camp is
  // ESportsCamp_NULL.
  EXPECT_EQ(rooms.GetEsportsRoomMembers(ESportsCamp_Spare).size(), 3u) << "the bench";
}
