// Teams that hunt the fleet's beast together.
#include "data/global/guild/bosses.h"
#include "data/global/guild/hunted_boss.h"
#include "data/global/matches/team.h"
#include "engine/device/recording.h"
#include "engine/world/audio_source.h"
#include "guild/boss/GuildBossMemberRankUILogic.h"
#include "guild/boss/GuildBossTeamSelectShipFrame.h"
#include "guild/boss/GuildBossTeamUILogic.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "tables/StdTeamMode.h"
#include "tests/fixtures/in_fleet.h"
using namespace PROTO_FLEET_BOSS;

// Follows a hunting team from its founding to its end, through the pages and through messages
// handed straight to the client. The pages and Datas<GuildBoss> must agree: no team may be founded
// while a box waits, and leaving clears both page and team. Leaving the fleet must also clear the
// shared Datas<Team>. The last test checks the ranking of members.
TEST_F(InFleet, ATeamHuntsInARoomOfItsOwn) {
  Visit(T_FleetBoss);
  Tap(hub, "CreatePersonButton");
  EXPECT_FALSE(Datas<GuildBoss>().BossTeamInfo) << "yesterday's box comes first";
  room.Kept(SM_BOSS_AWARD_INFO).award = 2;
  room.Tell(SM_BOSS_AWARD_INFO);
  Tap(hub, "CreatePersonButton");
  auto& team = GetUI<GuildBossTeamUILogic>();
  ASSERT_TRUE(team.IsVisible());
  // Runs the same steps under both rules, so a different result can come only from the rule. An id
  // of 0 means that no ship was taken.
  const auto chosen = [&] {   // with OK
    Touch(GetUIGameObject(CellOf(team, "MembersGrid", 0), "Member/NoShip"));
    Pass(1);
    Tap(GetUI<GuildBossTeamSelectShipFrame>(), "SureOkButton");
    return Datas<GuildBoss>().BossTeamInfo->member[0]->warshipstdid;
  };
  StdTeamMode rule = *HuntersShips();
  rule.min_ship_level = rule.max_ship_level = 9;
  SetMetaData(rule);
  EXPECT_EQ(chosen(), 0u) << "none of his fits";
  Confirm();
  ForgetSetMetaData();
  EXPECT_NE(chosen(), 0u);
  // 8000 samples at 8000 a second last one second, so the voice must still be heard 0.2 seconds
  // later.
  const std::string clip = WriteRecording({List<std::int16_t>(8000, 5000), 8000});
  Receive(SM_TEAM_VOICE, {.role_id = "ann", .role_name = "Ann", .DataStream = clip});
  Pass(0.2f);
  const auto mouth = Scene().Find("_AudioSounds_/_Voice_");
  EXPECT_TRUE(mouth && mouth->Get<AudioSource>()->IsPlaying());
  Tap(team, "ExitButton");
  Confirm();
  EXPECT_FALSE(team.IsVisible() || Datas<GuildBoss>().BossTeamInfo);
}

TEST_F(InFleet, WhoLeavesHisFleetLeavesItsHunters) {
  using PROTO_FLEET_BOSS::TMemberInfo;
  Receive(SM_BOSS_TEAM_INFO, {.teamid = "1", .member = {TMemberInfo{.roleid = room.role, .iscaptain = true}}});
  Receive(SM_BOSS_AWARD_INFO, {.awardidpre = 1, .award = 1});
  ASSERT_TRUE(Datas<Team>().IsTheTeam());
  // The servers' word alone has to clear team and award; no page is open that could do it.
  room.Send(PROTO_CLIENT_FLEET::SM_QUIT_FLEET);
  EXPECT_FALSE(Datas<Team>().IsTheTeam()) << "no other team would take him";
  EXPECT_FALSE(Datas<GuildBoss>().BossAwardInfo) << "nor his next fleet's hunt";
}

TEST_F(InFleet, MembersKeepTheirPlacesWhicheverWayTheyAreListed) {
  Visit(T_FleetBoss);
  Tap(hub, "MemberRankButton");
  auto& ranks = GetUI<GuildBossMemberRankUILogic>();
  const auto first = [&] { return GetUIGameObject(CellOf(ranks, "RankGrid", 0), "RankingValue")->Get<Label>()->text; };
  EXPECT_EQ(first(), "1");
  // Only the order turns round. Of 12 members the first cell then reads 12, not 1, since the
  // number belongs to the member and not to the row.
  Tap(ranks, "UpButton");
  EXPECT_EQ(first(), std::to_string(Datas<GuildBoss>().BossPersonalInfo->info.size()));
}
