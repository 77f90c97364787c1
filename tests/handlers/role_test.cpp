// The player's role and profile: what the lobby server says, and what the client asks of it.
#include "handlers/player/role.h"
#include "core/stages/run_flags.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/guild/guild.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "data/global/player/role_titles.h"
#include "data/global/player/server_settings.h"
#include "handlers/player/role_choice.h"
#include "handlers/player/role_queries.h"
#include "handlers/player/settings.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SETTING.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdFrame.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/dialogs/small_dialogs.h"
using namespace PROTO_ROLE;

namespace {
// Checks how messages about the player's own role change the shared player data, the run flags and
// the dialogs, and which requests the client sends in return. Each test starts as role "7", named
// Mara, so a message for another id is about somebody else. Dialogs are read through Asked or from
// the notice itself once some time has passed, and the signs of a new connection decide whether a
// list adds to the old data or replaces it.
struct Role : Lobby, testing::Test {
  Role() {
    gRunFlags = {};
    Receive(SM_ROLE_INFO, {.RoleInfo = TcltRoleInfo{.Id = "7", .Name = "Mara", .MilitaryRank = 3}});
  }
  // The flags are global and some tests switch them, so they are reset on the way out as well as
  // on the way in.
  ~Role() override { gRunFlags = {}; }
  static TcltRoleInfo& Info() { return *Datas<Player>().PlayerInfo; }
  std::string Asked() {   // the text of the dialog that is open
    // The text is read only after two frames, which gives a dialog requested by the last message
    // time to come up.
    Frame();
    Frame();
    return TextOf(GetUI<DialogUILogic>(), "Description");
  }
};
}

TEST_F(Role, ANewNameReachesTheGuildToo) {
  using namespace PROTO_CLIENT_FLEET;
  Datas<Guild>().GuildInfo =
      TSM_FLEET_INFO{.member = {TMember{.role_id = "6", .name = "Ben"}, TMember{.role_id = "7", .name = "Mara"}}};
  // The message holds no role id. The guild member to rename is found by the player's own id, "7",
  // so Ben with "6" keeps his name.
  Receive(SM_ROLE_NAME, {.Name = "Nora"});
  EXPECT_EQ(Info().Name, "Nora");
  EXPECT_EQ(Datas<Guild>().GuildInfo->member[0]->name, "Ben");
  EXPECT_EQ(Datas<Guild>().GuildInfo->member[1]->name, "Nora");
}

TEST_F(Role, IsSentAwayForGood) {
  SetLocalText("ID_Login_KickOut_Error", "You were removed.");
  SetLocalText("ID_Login_UnregisterRole_Error", "Your role is frozen.");
  Receive(SM_FREEZE_ROLE, {.RoleID = "8"});   // somebody else's
  // Neither the freezing of role "8" nor this error may end the automatic reconnection. Only the
  // freezing of role "7" does.
  Receive(PROTO_ROOM_MAIN::SM_ERROR, {.error = 12});
  EXPECT_TRUE(gRunFlags.AutoConnect);
  Receive(SM_FREEZE_ROLE, {.RoleID = "7"});
  EXPECT_FALSE(gRunFlags.AutoConnect);
  EXPECT_EQ(Asked(), "Your role is frozen.");
}

TEST_F(Role, IsSentAwayAmidAQuestionButSetFreeAfterIt) {
  SetLocalText("ID_Login_KickOut_Error", "You were removed.");
  ShowDialog(DialogData("Buy it?", "OK", {}, "Cancel"));
  EXPECT_EQ(Asked(), "Buy it?");
  // Being set free is no reason to disturb the player: the open question stays. A kick-out, in
  // contrast, takes its place at once.
  Dispatch(SM_UNFREEZE_ROLE, "");
  EXPECT_EQ(Asked(), "Buy it?");
  Dispatch(SM_KICKOUT, "");
  EXPECT_EQ(Asked(), "You were removed.");
}

TEST_F(Role, ALockedOneMayStayWhenTheServerLetsHim) {
  SetLocalText("ID_LockRoleTip", "Locked until {0}");
  // The expected text holds a clock time, which depends on the time zone: 3600 seconds after the
  // epoch is 01:00 in UTC.
  SetTimeZone("UTC");
  const auto& notice = GetUI<MustReadDialogUI>();
  // A question is already open, so the notice of the lock has to get past it.
  ShowDialog(DialogData("Buy it?", "OK", {}, "Cancel"));
  for (const bool mayStay : {true, false}) {
    Receive(SM_LOCK_INFO, {.UnLockTime = 3600, .IsShowCancel = mayStay});
    Pass(0.6f);
    EXPECT_EQ(TextOf(notice, "Description"), "Locked until 1970/01/01 01:00");
    EXPECT_TRUE(gRunFlags.IsLockRole);
    // Closes everything that is open, the notice too. If the player may stay, that ends the lock;
    // if not, the lock holds and the notice must be visible again a second later.
    GameManager::UIManager().PopAllUIS();
    GameManager::UIManager().BackUIFrame();
    Pass(1);
    EXPECT_EQ(gRunFlags.IsLockRole, !mayStay);
    EXPECT_EQ(notice.IsVisible(), !mayStay) << "until he has read it";
  }
  SetTimeZone(nullptr);
}

TEST_F(Role, IsChosenAgainAfterAReconnection) {
  Receive(SM_ROLE_LIST, {.Roles = {TRoleDigest{.RoleID = "7"}}});
  // No role was chosen before, so the list alone must not lead to a choice, even though it has
  // just one entry.
  EXPECT_FALSE(Sent(CM_SELECT_ROLE).RoleID.IsSet());
  Datas<LobbyState>().SelectRoleId = "7";
  DepotStage::DepotReady = false;   // in a battle
  // The same list is now answered, since SelectRoleId still names the role in use before the line
  // was lost.
  Receive(SM_ROLE_LIST, {.Roles = {TRoleDigest{.RoleID = "7"}}});
  EXPECT_EQ(Sent(CM_SELECT_ROLE).RoleID, "7");
  // A lost choice clears the remembered id, so a later list won't be answered with it.
  Dispatch(SM_SELECT_ROLE_LOST, "");
  EXPECT_EQ(Datas<LobbyState>().SelectRoleId, "");
}

TEST_F(Role, OthersAreAskedForOnceForEachLine) {
  // The numbers are running totals: one query after the first start of data, two after the second.
  for (const int asked : {1, 2}) {
    Dispatch(PROTO_ROOM_MAIN::SM_DATA_BEGIN, "");
    for (int i = 0; i < 2; ++i) {
      RoleInList("8");
      // Time passes after each call, so the second one can't simply share a query with the first.
      // It must be left out because role "8" was asked for already.
      Pass(0.1f);
    }
    EXPECT_EQ(CountSent(PROTO_COMMON::CM_QUERY_ROLE_INFO_BAT), asked);
  }
}

TEST_F(Role, WearsWhatTheServerSays) {
  using namespace PROTO_FRAME;
  using namespace PROTO_HEAD_ICON;
  using namespace PROTO_ROLETITLE;
  // The toast needs the name from this table row, as the messages carry only the id of the frame.
  SetMetaData(StdFrame{.id = 3, .Name = {"Oak"}});
  SetLocalText("ID_FrameDeletePromptMessage", "{0} is gone");
  Receive(SM_FRAME_LIST, {.frame_list = {FrameUnit{.stdframeid = 3}, FrameUnit{.stdframeid = 4}}});
  Receive(SM_FRAME_ADORN, {.stdframeid = 3});
  EXPECT_EQ(Info().RoleFrameStdID, 3u);
  // The frame being worn is taken away, so the role falls back to 0, no frame. Frame 4 is still
  // owned.
  Receive(SM_FRAME_DEL, {.stdframeid = 3});
  EXPECT_EQ(Info().RoleFrameStdID, 0u);
  EXPECT_EQ(Datas<HeadIcons>().FrameUnitDic.Count(), 1u);
  EXPECT_EQ(Toasts().back(), "Oak is gone");

  Receive(SM_HEAD_SKIN_LIST, {.head_skin_list = {THeadSkin{.head_skin_stdid = 1}}});
  Receive(SM_HEAD_SKIN_LIST, {.head_skin_list = {THeadSkin{.head_skin_stdid = 2}}});
  EXPECT_EQ(Datas<HeadIcons>().GetHEAD_SKIN().ObtainSkin.Count(), 2u);   // only a removal takes one away
  Dispatch(PROTO_ROOM_MAIN::SM_DATA_BEGIN, "");
  Receive(SM_HEAD_SKIN_LIST, {.head_skin_list = {THeadSkin{.head_skin_stdid = 2}}});
  EXPECT_EQ(Datas<HeadIcons>().GetHEAD_SKIN().ObtainSkin.Count(), 1u) << "one ended while the line was lost";

  Receive(SM_ROLETITLE_LIST, {.roletileinfo = {RoleTitleInfo{.titleid = "a", .titlestdid = 5}}});
  // This update puts on title 6 but adds no second entry to the list of titles.
  Receive(SM_ROLETITLE_UPDATE, {.updatetype = 1, .roletileinfo = RoleTitleInfo{.titleid = "b", .titlestdid = 6}});
  EXPECT_EQ(Datas<RoleTitles>().mQuipedTitleID, 6u);
  EXPECT_EQ(Datas<RoleTitles>().mRoleTitleInfos.size(), 1u);
}

TEST_F(Role, CountsBattlesByShipAndMode) {
  using namespace PROTO_WARSHIP;
  const auto total = [](std::uint32_t id, std::uint64_t value) -> Ref<TCltTotalData> {
    return TCltTotalData{.total_id = id, .total_value = value};
  };
  Receive(SM_TOTAL, {.TotalType = 2, .Totals = {total(0, 9), total(1, 5), total(52, 1)}});
  // A later message replaces the totals it names and leaves the others: total 0 goes from 9 to 10
  // and total 1 stays 5. Both are checked in one number, 10 * 100 + 5 = 1005.
  Receive(SM_TOTAL, {.TotalType = 2, .Totals = {total(0, 10)}});
  EXPECT_EQ(Datas<BattleTotals>().GetTotal(2, 0) * 100 + Datas<BattleTotals>().GetTotal(2, 1), 1005);
  for (std::uint64_t value : {3, 4})
    Receive(SM_TOTAL_CLASSIFY, {.MatchMode = 2, .BattleType = 1, .Totals = {total(35, value)}});
  // Within one battle type the newer value counts, 4 instead of 3, and the types are added up: 4 +
  // 1 = 5.
  Receive(SM_TOTAL_CLASSIFY, {.MatchMode = 2, .BattleType = 9, .Totals = {total(35, 1)}});
  EXPECT_EQ(Datas<BattleTotals>().GetPVPRankNum(), 5u);
}

TEST_F(Role, SettingsOfTheServerCountUntilTheTutorialIsKnown) {
  using namespace PROTO_SETTING;
  const auto receive = [&](std::uint32_t id, int value) {
    Receive(SM_SETTING, {.Settings = {TCltSetting{.Id = id, .nValue = value}}});
  };
  receive(13, 1);
  receive(13, 2);
  // Up to this setting a newer value replaces the older one, so 13 goes from 1 to 2. Afterwards
  // the 3 from the server is ignored.
  receive(PrefsType_GuideAbout, 0);
  receive(13, 3);
  EXPECT_EQ(Datas<ServerSettings>().GetServerSetting(PrefsType(13))->nValue, 2);
  SendServerSettingOpt(1, 1);
  // Sending alone changes nothing here, and -999 stands for a setting that isn't known. The value
  // counts once the server has sent it back, which the next line plays.
  EXPECT_EQ(Datas<ServerSettings>().GetSetting(1), -999);
  Receive(SM_SETTING_OPT, {.toptSetting = Sent(CM_SETTING_OPT).toptSetting});
  EXPECT_EQ(Datas<ServerSettings>().GetSetting(1), 1);
}

TEST_F(Role, ABanForIdlingTellsTheMinutesLeft) {
  using namespace PROTO_SOCIAL_TEAM;
  SetLocalText("ID_HookMoreNotChallenge3", "{0} min");
  SetServerTime(1000);
  Receive(SCM_TEAM_HOOK_TIPS, {.HookInfo = stHook{.BattleType = 3, .ForbidTime = 999}});
  // The first ban ended a second ago, at 999. This one has 1061 - 1000 = 61 seconds left, and a
  // minute that has begun counts in full, so 2 are told.
  Receive(SCM_TEAM_HOOK_TIPS, {.HookInfo = stHook{.BattleType = 3, .ForbidTime = 1061}});
  Pass(0.2f);
  EXPECT_EQ(TextOf(GetUI<MustReadDialogUI>(), "Description"), "2 min");
}

TEST_F(Role, AnotherOneStartsAfresh) {
  SetLocalText("ID_Info_GainMoney", "+{0}");
  for (const char* id : {"8", "9", "10"}) {
    Datas<HeadIcons>().SetWearID(5);
    // Must come before the new role info: it clears what belonged to the former role, here the
    // worn icon 5. Three rounds show that it works more than once.
    ForgetPlayer();
    Receive(SM_ROLE_INFO, {.RoleInfo = TcltRoleInfo{.Id = id, .Gold = 1}});
    EXPECT_EQ(Datas<HeadIcons>().GetHEAD_SKIN().wearID, 0u);
  }
  Receive(SM_GOLD, {.gold = 3});
  // The role had 1 gold and now has 3, a gain of 2. The whole list is compared, so the gold in the
  // role infos above must not have been told as a gain.
  EXPECT_EQ(Toasts(), List<std::string>{"+2"});
}

// Some servers go on with another role of the account once a line was lost.
TEST_F(Role, NobodyAnswersAnothersQuestions) {
  SetLocalText("ID_NetWorkLessTips", "Log in again.");
  Datas<Player>().HaveArriveDepotSence = true;
  ShowDialog(DialogData("Buy it?", "OK", {}, "Cancel"));
  Receive(SM_ROLE_INFO, {.RoleInfo = TcltRoleInfo{.Id = "7"}});
  EXPECT_EQ(Asked(), "Buy it?");
  // Nothing was forgotten first, unlike in AnotherOneStartsAfresh. The foreign role therefore
  // isn't taken over: the question gives way to the request to log in, and the player remains "7".
  Receive(SM_ROLE_INFO, {.RoleInfo = TcltRoleInfo{.Id = "8"}});
  EXPECT_EQ(Asked(), "Log in again.");
  EXPECT_EQ(Datas<Player>().RoleId(), "7");
}
