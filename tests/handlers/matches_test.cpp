// Teams, the guilds' fights and battles: how lists of the store change with each message.
#include "tests/fixtures/listed.h"
#include "tests/fixtures/lobby.h"

#include "core/device/game_prefs.h"
#include "core/device/later_notices.h"
#include "core/doors/screens.h"
#include "core/text/server_time.h"
#include "data/global/battle/arena_items.h"
#include "data/global/guild/bosses.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/matches/clan_war.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/tasks.h"
#include "data/global/shops/mall_goods.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/web_shop.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "data/tables/meta_data.h"
#include "handlers/battle/arena_items.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SETTING.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_SUPPLIES.h"
#include "tables/StdArenaItem.h"
#include "tables/StdTeamMode.h"

namespace {
// Feeds server messages through the handlers and checks what they leave behind: lists in the
// store, requests sent, open screens and reminders planned on the device. The tests first put in
// place what an outcome depends on, such as the player's id, a table row or a setting, and then
// send messages in an order that matters. Where something happens only after a wait, Pass lets the
// time go by, and the test looks both before and after the moment it is due.
struct Matches : Lobby, testing::Test {};
}

TEST_F(Matches, ATeamFollowsItsMessages) {
  using namespace PROTO_CLIENT_TEAM;
  // The id has to be known before the team arrives: the team's captain is "me" too, which is why
  // the status below is that of the header.
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
  Receive(SM_TEAM_INFO, {.Captain_RoleId = "me",
                         .MemberInfo = {TMemberInfo{.Position = 1, .RoleID = "me"}, TMemberInfo{.RoleID = "a"}}});
  const Team& team = Datas<Team>();
  EXPECT_TRUE(team.IsTheTeam() && team.METeamStatus == ETeamStatus_Header);
  // The screen is looked for two frames after the message, not straight after its handler has run.
  Frame();
  Frame();
  EXPECT_TRUE(IsOpenByName("TeamMainUILogic"));

  // "stranger" is not in the team and must not be added to it. Only "me" takes ship 7, while "a"
  // keeps 0, which gives "7 0 ".
  Receive(SM_UPDATE_WARSHIP, {.ship = {TWARSHIP_INFO{.RoleID = "stranger", .WarshipStdID = 3},
                                       TWARSHIP_INFO{.RoleID = "me", .WarshipStdID = 7}}});
  Receive(SM_UPDATA_MODE, {.movePos = {TMemPos{.szRoleId = "a", .pos = 4}}});
  EXPECT_EQ(Listed(team.TeamInfo->MemberInfo, &TMemberInfo::WarshipStdID), "7 0 ");
  EXPECT_EQ(Listed(team.TeamInfo->MemberInfo, &TMemberInfo::Position), "1 4 ");
  // The player's own row in the update also sets the ship he has selected, besides the one in the
  // member list.
  EXPECT_EQ(team.CurTeamSelectWarShipId, 7u);

  Receive(SM_REMOVE_MEMBER, {.RoleID = "a"});
  EXPECT_EQ(Listed(team.TeamInfo->MemberInfo, &TMemberInfo::RoleID), "me ");
  Dispatch(SM_DISBAND_TEAM, "");
  // Both halves must be false: no team is left, and the status is back at Create.
  EXPECT_FALSE(team.IsTheTeam() || team.METeamStatus != ETeamStatus_Create);
}

TEST_F(Matches, InvitationsWaitByTeamTheOldestGoFirst) {
  using namespace PROTO_FLEET_BOSS;
  const Invitations& kept = Datas<Invitations>();
  // Six teams fit. After 1 to 6, the second message of team 1 moves it to the end, so the order is
  // 2 3 4 5 6 1. Team 7 then pushes out the first, which is 2 and not 1.
  for (const char* team : {"1", "2", "3", "4", "5", "6", "1", "7"})
    Receive(SM_BOSS_INVITE, {.teamid = team, .role_id = "a"});
  EXPECT_EQ(kept.InviteListIds.size(), 6u);
  EXPECT_FALSE(kept.TeamInviteDatas.TryGet("GuildBoss_Invite2"));
  EXPECT_EQ(kept.TeamInviteDatas["GuildBoss_Invite1"].size(), 1u);   // the same player asked again
  // Another player of a known team is added under the team's key: there are two askers now, but
  // still one id in the list, moved behind team 7.
  Receive(SM_BOSS_INVITE, {.teamid = "1", .role_id = "b"});
  EXPECT_EQ(kept.TeamInviteDatas["GuildBoss_Invite1"].size(), 2u);
  EXPECT_EQ(kept.InviteListIds.back(), "GuildBoss_Invite1");
  Receive(SM_BOSS_REMOVE_TEAM, {.teamid = "1"});
  EXPECT_FALSE(kept.TeamInviteDatas.Contains("GuildBoss_Invite1")) << "who comes finds nobody";
}

TEST_F(Matches, WhoIsBlockedInvitesNobody) {
  // Sends one invitation of each of four kinds and adds up the two places where they can land. The
  // sum is 0 if all were dropped and 4 if each was kept once.
  const auto invite = [this] {
    Receive(PROTO_FLEET_BOSS::SM_BOSS_INVITE, {.teamid = "1", .role_id = "eve"});
    Receive(PROTO_CLIENT_TEAM::SM_TEAM_INVITE, {.Inviter_RoleID = "eve", .TeamID = "2", .TeamMode = 1});
    Receive(PROTO_CLIENT_TEAM::SM_CHAT_INVITE, {.RoleID = "eve", .TeamID = "2", .TeamMode = 1});
    Receive(PROTO_CLIENT_FLEET::SM_ASK_CHAT_INVITER, {.FleetID = "3", .InviterID = "eve"});
    return Datas<Invitations>().InviteListIds.size() + Datas<LobbyChat>().ComplexDataList.size();
  };
  SetMetaData(StdTeamMode{.mode_id = 1, .min_ship_level = 1, .max_ship_level = 3});
  Datas<ChatBlacklists>().AddToChatBlacklist("eve", "Eve");
  EXPECT_EQ(invite(), 0u);
  // The same four messages are sent again. If the blocked round had left anything behind, the sum
  // could not be trusted to be 4 for the right reason.
  Datas<ChatBlacklists>().ClearChatBlacklist();
  EXPECT_EQ(invite(), 4u);
}

TEST_F(Matches, OnlyThoseMayInviteWhomThePlayerLets) {
  using namespace PROTO_CLIENT_TEAM;
  // Ann is a mate of the guild and not set up as a friend, so the guild setting decides about her.
  Datas<Guild>().GuildInfo =
      PROTO_CLIENT_FLEET::TSM_FLEET_INFO{.member = {PROTO_CLIENT_FLEET::TMember{.role_id = "ann"}}};
  // Each row holds the friends setting, the guild setting and the expected error code, where 0
  // means no refusal. With the guild setting off she is refused, and the friends setting chooses
  // between 617 and 619.
  const std::tuple<int, int, std::uint32_t> cases[] = {{1, 1, 0}, {1, 0, 617}, {0, 1, 0}, {0, 0, 619}};
  const auto likes = [](int stars, int answer) {
    Datas<ServerSettings>().AddServerSetting(
        PROTO_SETTING::TCltSetting{.Id = std::uint32_t(PrefsType_OneStar + stars - 1), .nValue = answer}, true);
  };
  // The mode takes ships of levels 1 to 3, so an answer for two stars counts here and one for five
  // stars doesn't.
  SetMetaData(StdTeamMode{.mode_id = 1, .min_ship_level = 1, .max_ship_level = 3});
  Receive(SM_TEAM_INVITE, {.Inviter_RoleID = "ann", .TeamID = "t", .TeamMode = 1});
  EXPECT_EQ(CountSent(CM_IGNORE_INVITE), 0) << "he hasn't chosen yet";
  likes(2, 1);
  int refused = 0;
  for (const auto& [friends, guild, refusal] : cases) {
    GamePrefs::SetIntValue(PrefsType_FriendTeam, friends);
    GamePrefs::SetIntValue(PrefsType_GuildTeam, guild);
    Receive(SM_TEAM_INVITE, {.Inviter_RoleID = "ann", .TeamID = "t", .TeamMode = 1});
    // The count of refusals runs on through the rows: 0, 1, 1, 2. An invitation that is let
    // through must leave it as it was.
    EXPECT_EQ(CountSent(CM_IGNORE_INVITE), refused += refusal > 0);
    // The last refusal is read only in rows that expect one. In the others it would be missing or
    // left over from an earlier row.
    EXPECT_EQ(refusal ? Sent(CM_IGNORE_INVITE).error_code : 0, refusal);
  }
  GamePrefs::SetIntValue(PrefsType_FriendTeam, 1);
  GamePrefs::SetIntValue(PrefsType_GuildTeam, 1);
  likes(2, 0);
  // Five stars lie outside the mode's 1 to 3 and two stars are now off, so Ann is refused although
  // both other settings let her in.
  likes(5, 1);
  Receive(SM_TEAM_INVITE, {.Inviter_RoleID = "ann", .TeamID = "t", .TeamMode = 1});
  EXPECT_EQ(CountSent(CM_IGNORE_INVITE), refused + 1) << "none of his ships may go";
}

TEST_F(Matches, TheListOfBossTeamsOnlyGrowsByNewOnes) {
  using namespace PROTO_FLEET_BOSS;
  // Sends one update and returns the ids then listed. Type 0 does not add an unknown team, type 1
  // adds a team unless it is listed already, and type 2 takes it out.
  const auto update = [&](std::uint32_t type, const char* team) {
    Receive(SM_BOSS_TEAM_INFO_SIMP_UPDATE, {.type = type, .TeamInfoSimp = TTeamInfoSimp{.teamid = team}});
    return Listed(Datas<GuildBoss>().BossTeamInfoSimpS, &TTeamInfoSimp::teamid);
  };
  EXPECT_EQ(update(0, "a"), "");
  EXPECT_EQ(update(1, "a"), "a ");
  EXPECT_EQ(update(1, "b"), "a b ");
  EXPECT_EQ(update(1, "a"), "a b ");
  EXPECT_EQ(update(2, "a"), "b ");
  // A team also leaves this list by the message that drops its invitations, without an update of
  // type 2.
  Receive(SM_BOSS_REMOVE_TEAM, {.teamid = "b"});
  EXPECT_TRUE(Datas<GuildBoss>().BossTeamInfoSimpS.empty());
}

TEST_F(Matches, WhatHuntersSaidStaysUntilThePlayerLeavesThem) {
  using namespace PROTO_FLEET_BOSS;
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
  Receive(SM_BOSS_CHAT, {.teamid = "t", .role_id = "ann", .role_name = "Ann", .txt = "Hello"});
  // The order matters: Ben goes first and the line must stay. Then the player himself goes, which
  // empties the list.
  for (const auto& [role, lines] : {std::pair("ben", 1u), {"me", 0u}}) {
    Receive(SM_BOSS_QUIT_TEAM_MEMBER, {.teamid = "t", .roleid = role});
    EXPECT_EQ(Datas<LobbyChat>().TeamDataList.size(), lines) << role;
  }
}

TEST_F(Matches, AWeaponOfTheClanWarIsBoughtOnce) {
  using namespace PROTO_FLEET_CLANWARS;
  Receive(SM_CLANWARS_READYINFO, {.weaponshop = {TWeaponShop{.weaponstdid = 5, .mum = 3}}});
  // Both messages name the same weapon "w", so it is held once, while the shop's stock follows the
  // number left: 3, then 2, then 1.
  for (const std::uint32_t left : {2, 1})
    Receive(SM_CLANWARS_BUYWEAPON, {.weapon = TWeapon{.weaponid = "w", .weaponstdid = 5}, .num = left});
  EXPECT_EQ(Datas<ClanWar>().GetClanWarWeaponList().size(), 1u);
  EXPECT_EQ(Datas<ClanWar>().GetClarWarWeaponShopById(5)->mum, 1u);
}

TEST_F(Matches, SpecialTasksComeByKind) {
  using namespace PROTO_SPECIALTASK;
  const auto task = [](const char* id, std::uint32_t kind, std::uint32_t index) {
    return Ref<stSpecialTask>(stSpecialTask{.id = id, .stdTaskRestrictId = kind, .taskidx = index});
  };
  // Sent out of order on purpose. The list is sorted by kind and then by index: a is (1, 2), b is
  // (1, 9) and c is (2, 1).
  Receive(SM_SPECIALTASK_LIST, {.list = {task("c", 2, 1), task("b", 1, 9), task("a", 1, 2)}});
  EXPECT_EQ(Listed(Datas<Tasks>().ListSpecialTask, &stSpecialTask::id), "a b c ");
  // The new task takes the place of the old one. Its kind 5 would put it last, but the list is not
  // sorted again, so "d" stands where "b" was.
  Receive(SM_SPECIALTASK_UPDATE, {.oldid = "b", .newtask = task("d", 5, 1)});
  EXPECT_EQ(Listed(Datas<Tasks>().ListSpecialTask, &stSpecialTask::id), "a d c ");
}

TEST_F(Matches, AReportIsPutTogether) {
  using namespace PROTO_MATCH;
  const auto part = [&](EPackageFlag flag, List<Ref<PROTO_MATCH::TItem>> items) {
    Receive(SM_ROOM_BATTLE_REPORT, {.FleetAward = items, .package_flag = flag});
  };
  const auto item = [](std::uint32_t id, std::uint32_t num) {
    return Ref<PROTO_MATCH::TItem>(PROTO_MATCH::TItem{.stdId = id, .num = num});
  };
  part(EPackageFlag_End, {});   // its begin was lost
  EXPECT_FALSE(Datas<BattleReports>().MReceiveReportFinish);
  // Items of the same kind are added up: 3 and 4 of item 1 become one entry of 7, and item 2 stays
  // at 1.
  part(EPackageFlag_Begin, {item(1, 3), item(2, 1), item(1, 4)});
  part(EPackageFlag_Some, {item(9, 9)});
  EXPECT_FALSE(Datas<BattleReports>().MReceiveReportFinish);
  // The last part only closes the report. Its own item 8 is not in the list expected below,
  // whereas item 9 of the middle part is.
  part(EPackageFlag_End, {item(8, 8)});
  EXPECT_TRUE(Datas<BattleReports>().MReceiveReportFinish);
  EXPECT_EQ(Listed(Datas<BattleReports>().MBattleReport->FleetAward, &PROTO_MATCH::TItem::num), "7 1 9 ");
}

TEST_F(Matches, WhatABattleUsedUpIsBoughtAgainWhereverHeIsThen) {
  using namespace PROTO_ARENA_ITEM;
  using PROTO_SOCIAL_GMDP_SHOP::CSM_GMDP_SHOP_BUY;
  constexpr int kGoods = 7;
  // The row ties arena item 4 to the shop's goods 7. The order sent later is for those goods.
  SetMetaData(StdArenaItem{.id = 4, .BDCGoodsId = kGoods});
  webShopGoodsUnit goods;
  goods.id = kGoods;
  goods.payType = MallPrice::Free;
  Datas<WebShop>().mOtherGoods[kGoods] = goods;
  Receive(SM_ARENA_ITEM_LIST, {.ArenaItems = {TArenaItem{.ID = 4, .Num = 5}}});
  // The items are used up while he is in the arena, and he moves on before the purchase is due.
  // The order must outlive the change of stage.
  EnterStage(StageType_Arena);
  Receive(SM_ARENA_ITEM_UPDATE, {.ArenaItems = {TArenaItem{.ID = 4, .Num = 2, .AutoBuyNum = 5}}, .Reason = 1});
  EXPECT_EQ(Datas<ArenaItems>().GetArenaItem(4)->Num, 2u) << "at once";
  Pass(0.5f);
  EXPECT_EQ(CountSent(CSM_GMDP_SHOP_BUY), 0) << "the shop is still telling its goods";
  EnterStage(StageType_Depot);
  Pass(1);
  // He wants 5 and holds 2, so 3 are ordered.
  EXPECT_EQ(Sent(CSM_GMDP_SHOP_BUY).Num, 3u);

  // A reference to the goods in the store, so the new price below is what the next refill meets.
  auto& sold = *Datas<WebShop>().mOtherGoods[kGoods];
  sold.payType = MallPrice::Money;
  sold.legalTenderTypeData = {{.legalTenderLevelCode = "5,5"}};
  Datas<Recharge>().RechargeBuyItems = {PROTO_RECHARGE::TItemInfo{.ItemID = "pack", .Type_ID = 5}};
  // Four are missing now, and both a price and a pack to pay with are at hand. The count of orders
  // still stays at 1.
  Receive(SM_ARENA_ITEM_UPDATE, {.ArenaItems = {TArenaItem{.ID = 4, .Num = 1, .AutoBuyNum = 5}}, .Reason = 1});
  Pass(10);
  EXPECT_EQ(CountSent(CSM_GMDP_SHOP_BUY), 1) << "real money is never paid by itself";
}

TEST_F(Matches, ARefillIsBoughtOnceHeHasChosenAndNotAfterASale) {
  using namespace PROTO_ARENA_ITEM;
  using PROTO_SOCIAL_GMDP_SHOP::CSM_GMDP_SHOP_BUY;
  constexpr int kGoods = 7;
  SetMetaData(StdArenaItem{.id = 4, .BDCGoodsId = kGoods});
  webShopGoodsUnit goods;
  goods.id = kGoods;
  goods.payType = MallPrice::Free;
  Datas<WebShop>().mOtherGoods[kGoods] = goods;
  Receive(SM_ARENA_ITEM_LIST, {.ArenaItems = {TArenaItem{.ID = 4, .Num = 10, .AutoBuyNum = 10}}});
  EnterStage(StageType_Depot);
  // These updates give no reason, unlike those sent with Reason 1 after a battle. What is to be
  // bought must follow from the amounts alone.
  const auto hear = [this](std::uint32_t held, std::uint32_t wanted) {
    Receive(SM_ARENA_ITEM_UPDATE, {.ArenaItems = {TArenaItem{.ID = 4, .Num = held, .AutoBuyNum = wanted}}});
  };
  hear(10, 20);
  Pass(2);
  // A new wish starts the wait again. Six seconds have passed since the first wish when he turns
  // it off, but only four since the second.
  hear(10, 30);
  Pass(4);
  hear(10, 0);
  Pass(10);
  EXPECT_EQ(CountSent(CSM_GMDP_SHOP_BUY), 0) << "he wanted it off";
  hear(10, 10);
  // The sale has to be announced before the lower count arrives. That is how a drop from 10 to 4
  // is told from items used up, which would be bought again.
  OnSendToServerARENA_ITEM_SELL(4, 6);
  hear(4, 10);
  Pass(10);
  EXPECT_EQ(CountSent(CSM_GMDP_SHOP_BUY), 0) << "he has sold six";
  hear(4, 20);
  Pass(4);
  // Eight seconds after the wish for 20, but only four after the wish for 30, nothing may be sent.
  // Two seconds later the order goes out for the latest wish: 30 - 4 = 26.
  hear(4, 30);
  Pass(4);
  EXPECT_EQ(CountSent(CSM_GMDP_SHOP_BUY), 0);
  Pass(2);
  EXPECT_EQ(Sent(CSM_GMDP_SHOP_BUY).Num, 26u);
  // One more has been used, so 27 are missing, but no second order goes out while the first has no
  // answer.
  hear(3, 30);
  Pass(10);
  EXPECT_EQ(CountSent(CSM_GMDP_SHOP_BUY), 1) << "26 are on their way";
  Receive(PROTO_SOCIAL_GMDP_SHOP::SCM_GMDP_SHOP_BUY_RESULT, {.IsSuccess = true});
  Send(PROTO_SUPPLIES::CM_RAISE);   // which has no answer
  // The 26 have come: 3 + 26 = 29. One is still missing, and it too is ordered only after the
  // wait.
  hear(29, 30);
  Pass(4);
  EXPECT_EQ(CountSent(CSM_GMDP_SHOP_BUY), 1) << "it may still come";
  Pass(2);
  EXPECT_EQ(Sent(CSM_GMDP_SHOP_BUY).Num, 1u);
  Receive(PROTO_SOCIAL_GMDP_SHOP::SCM_GMDP_SHOP_BUY_RESULT, {.IsSuccess = true});
  hear(30, 30);
  // From 30 down to 27 without a sale: these count as used up, and 3 are ordered.
  hear(27, 30);
  Pass(10);
  EXPECT_EQ(Sent(CSM_GMDP_SHOP_BUY).Num, 3u) << "used up, though the server doesn't say so";
}

TEST_F(Matches, ARefillCountsWhatItHasBroughtBefore) {   // that lies in the storage
  using namespace PROTO_ARENA_ITEM;
  using PROTO_SOCIAL_GMDP_SHOP::CSM_GMDP_SHOP_BUY;
  constexpr int kGoods = 7, kItem = 900;
  SetMetaData(StdArenaItem{.id = 4, .item_id = kItem, .BDCGoodsId = kGoods});
  webShopGoodsUnit goods;
  goods.id = kGoods;
  goods.payType = MallPrice::Free;
  Datas<WebShop>().mOtherGoods[kGoods] = goods;
  // The storage holds 14 of the item that the arena item's row names in item_id. With the 6 in the
  // arena list that makes 20, just what he wants.
  Receive(PROTO_ITEM::SM_ITEM_PACK,
          {.Items = {PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = kItem, .Count = 14}}});
  Receive(SM_ARENA_ITEM_LIST, {.ArenaItems = {TArenaItem{.ID = 4, .Num = 6, .AutoBuyNum = 20}}});
  EnterStage(StageType_Depot);
  Receive(SM_ARENA_ITEM_UPDATE, {.ArenaItems = {TArenaItem{.ID = 4, .Num = 5, .AutoBuyNum = 20}}, .Reason = 1});
  Pass(10);
  // Wanted are 20, held are 5 and stored are 14, which leaves 1. Without the storage it would be
  // 15.
  EXPECT_EQ(Sent(CSM_GMDP_SHOP_BUY).Num, 1u);
}

TEST_F(Matches, ASearchLastsUntilItIsCancelled) {
  using namespace PROTO_MATCH;
  Receive(SM_ROOM_MATCH_INIT, {.StaminaConsume = 30, .Mode = {TModeStatus{}}});
  // The stamina cost is replaced by 25, but the one mode from the first message must stay.
  Receive(SM_ROOM_MATCH_INIT, {.StaminaConsume = 25});   // says nothing of the modes
  EXPECT_EQ(Datas<Currencies>().EngeryConsume, 25);
  EXPECT_EQ(Datas<Season>().ModeStatus.size(), 1u);
  Receive(SM_ROOM_MATCH_ENTER, {.waittime = 9, .Recomm_Main = TRecommendMain{}});
  EXPECT_TRUE(Datas<MatchSearch>().MMatchEnter && Datas<MatchSearch>().MatchEnterData);
  Receive(SM_ROOM_CANCEL_MATCH, {.waittime = 1});
  // Cancelling has to clear both the flag and the data that came with it.
  EXPECT_FALSE(Datas<MatchSearch>().MMatchEnter || Datas<MatchSearch>().MatchEnterData);
}

TEST_F(Matches, TheDeviceRemindsOfWhatBegins) {
  constexpr int kRace = 10001, kWar = 882714;
  // A fixed server time, from which the delays are counted.
  SetServerTime(1000);
  const auto delayOf = [](int id) {
    const auto notice = std::ranges::find(gLaterNotices, id, &LaterNotice::id);
    // A delay of 0 stands for no reminder with this id.
    return notice == gLaterNotices.end() ? 0 : int(notice->delay);
  };
  using namespace PROTO_INDIVIDUAL_RACE;
  Receive(SM_INDIVIDUAL_RACE, {.game_status = TIRStatus{.end_time = 4600}});
  // Whoever has waived the race gets no reminder, though its end is known by now. Once he has
  // entered, it is due in 4600 - 1000 = 3600 seconds.
  Receive(SM_UPDATE_PLAYER_STATUS, {.player_status = TIRPlayerStatus{.status = EPlayerIRStatus_Waiver}});
  EXPECT_EQ(delayOf(kRace), 0);
  Receive(SM_UPDATE_PLAYER_STATUS, {.player_status = TIRPlayerStatus{.status = EPlayerIRStatus_EnterSucc}});
  EXPECT_EQ(delayOf(kRace), 3600);

  using namespace PROTO_FLEET_CLANWARS;
  Receive(SM_CLANWARS_INFO, {.signup = true, .endtime = 1300});
  // 1300 - 1000 leaves 300 seconds, less 180.
  EXPECT_EQ(delayOf(kWar), 120) << "three minutes before";
  Receive(SM_CLANWARS_CHANGESIGN, {.signup = false});
  EXPECT_EQ(delayOf(kWar), 0);
  // The reminders are global and would still be there for the next test.
  gLaterNotices.clear();
}
