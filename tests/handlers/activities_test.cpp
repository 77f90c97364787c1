// Shops, invitations and activities: how lists of the store change with each message.
#include "data/global/activities/casting_event.h"
#include "tests/fixtures/listed.h"
#include "tests/fixtures/lobby.h"

#include "core/device/later_notices.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/activities/beginners.h"
#include "data/global/activities/digger.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/guild_pve.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/team.h"
#include "data/global/minigames/small_games.h"
#include "data/global/player/player.h"
#include "data/global/port/port_works.h"
#include "data/global/shops/recharge_ads.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/global/social/chat.h"
#include "data/global/worldmap/rich_man.h"
#include "handlers/port/port_buildings.h"
#include "handlers/shops/shops.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_GASHAPON.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "messages/PROTO_RECHARGE_IMAGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SUDOKU.h"
#include "tables/StdCastingWarshipsContribute.h"
#include "tables/StdCastingWarshipsStage.h"
#include "tables/StdWorldBattleKey.h"

namespace {
// Plays the lobby server by handing its messages to the client's handlers, then looks at what they
// left: records in the store, toasts, planned notices, raised events or a request sent back. The
// messages of a test form one story, since a later one is judged against the records that the
// earlier ones made. Their order and repeats are therefore part of what is tested, and so are
// fields left out of them.
struct Activities : Lobby, testing::Test {};
// Tells how often an event was raised and not only that it was, so a refresh announced twice is
// noticed as well as one that never came.
struct Counter : Tracked {
  int count = 0;
  void Count() { ++count; }
};

}

// Goods alone, even when told twice, must not raise the refresh event; the first status that joins
// them raises it once.
TEST_F(Activities, AShopIsShownOnceItsGoodsAndItsStatusAreThere) {
  using namespace PROTO_SHOP;
  Counter shown;
  OnReceiveShopRefresh += {&shown, &Counter::Count};
  const auto item = [](std::uint32_t id, const char* name) {
    return Ref<TShopItem>(TShopItem{.ShopItemID = id, .GoodsName = name});
  };
  Receive(SM_SHOP_ITEM_LIST, {.ShopID = 4, .items = {item(1, "rum"), item(2, "rope")}});
  Receive(SM_SHOP_ITEM_LIST, {.ShopID = 4, .items = {item(1, "rum"), item(2, "rope")}});
  EXPECT_EQ(shown.count, 0);
  // ~0u is the largest unsigned 32-bit number. The store must keep it as the signed -1, and not as
  // a time far ahead.
  Receive(SM_SHOP_STATUS, {.ShopID = 4, .NextRefresf = ~0u});
  EXPECT_EQ(shown.count, 1);
  EXPECT_EQ(Datas<Shops>().GetShopData(4)->EndTime, -1);

  // Item 2 is in the list, so its new record takes the old one's place and "rum rope" becomes "rum
  // tar". Item 9 isn't there: it is neither added nor announced, which is why two updates bring
  // the count from 1 to 2 and not to 3.
  Receive(SM_SHOP_UPDATE, {.ShopID = 4, .item = item(2, "tar")});
  Receive(SM_SHOP_UPDATE, {.ShopID = 4, .item = item(9, "tea")});
  EXPECT_EQ(shown.count, 2);
  EXPECT_EQ(Listed(Datas<Shops>().GetShopData(4)->itemList->items, &TShopItem::GoodsName), "rum tar ");
}

TEST_F(Activities, MatchServersComeInTheRulesOrder) {
  using namespace PROTO_SOCIAL_TEAM;
  // The list is sorted by keyorder and not by key or arrival: key 2 (order 3) comes before key 1
  // (order 9). Key 3 would be first with its order 1, but is left out as it is merely active,
  // neither valid nor main. Key 77 is valid but has no row here, so it is left out too.
  SetMetaData(StdWorldBattleKey{.keyid = 1, .keyorder = 9});
  SetMetaData(StdWorldBattleKey{.keyid = 2, .keyorder = 3});
  SetMetaData(StdWorldBattleKey{.keyid = 3, .keyorder = 1});
  Receive(SCM_TEAM_MATCH_SVR_LIST,
          {.MatchSvr = {stMatchSvr{.MatchSvr_Key = 1, .is_Valid = true}, stMatchSvr{.MatchSvr_Key = 2, .is_Main = true},
                        stMatchSvr{.MatchSvr_Key = 3, .is_Active = true},
                        stMatchSvr{.MatchSvr_Key = 77, .is_Valid = true}}});
  EXPECT_EQ(Listed(Datas<Team>().GetMatchServerList(), &stMatchSvr::MatchSvr_Key), "2 1 ");
}

TEST_F(Activities, AGuildsCallLeadsToIt) {
  using namespace PROTO_CLIENT_FLEET;
  Receive(SM_GLOBAL_INVITER, {.fleet_info = TBaseInfoShow{.fleet_id = "g7", .name = "Gulls"}});
  // The call arrives as a chat line that carries its own callback and parameter. Running the one
  // with the other must send a request to join the very guild that called, g7.
  const auto line = Datas<LobbyChat>().ComplexDataList.back().Get<Ref<ChatSpecial>>();
  line->mChatSpecialCallback(line->Param);
  EXPECT_EQ(ToText(Sent(CM_APPLY_JOIN).fleetid), "g7");
}

TEST_F(Activities, AGuildInvitesOnce) {
  using namespace PROTO_CLIENT_FLEET;
  const auto invite = [&](const char* guild, std::uint32_t level) {
    Receive(SM_FLEET_RECRUIT_INVITE_LIST, {.FleetList = {TFleetInfo{.Fleetid = guild, .Level = level}}});
  };
  invite("a", 1);
  invite("b", 2);
  invite("a", 3);
  // Guild a called twice but is listed once, with the level of its latest call: 1 has given way to
  // 3, and b's 2 is untouched.
  EXPECT_EQ(Listed(Datas<GuildInvitations>().FleetRecruitInviteList->FleetList, &TFleetInfo::Level), "3 2 ");
  Receive(SM_FLEET_RECRUIT_MEMBER_REFUSE, {.FleetList = {"a"}});
  EXPECT_EQ(Listed(Datas<GuildInvitations>().FleetRecruitInviteList->FleetList, &TFleetInfo::Level), "2 ");
}

TEST_F(Activities, AFriendsShipsAreToldAnew) {
  using namespace PROTO_NAVALPORT_OCEANCENTRE;
  const auto ship = [](const char* role, std::uint32_t id) {
    return Ref<TSUPPORTLIST>(TSUPPORTLIST{.roleid = role, .shipid = id});
  };
  Receive(SM_OTHERSUPPROT_LIST, {.supportlist = {ship("a", 1), ship("b", 2), ship("a", 3)}});
  // An update replaces all ships of the friends it names. Both of a's, 1 and 3, go and 4 is put at
  // the end, while b isn't named and keeps 2.
  Receive(SM_OTHERSUPPROT_UPDATE, {.supportlist = {ship("a", 4)}});
  EXPECT_EQ(Listed(Datas<OceanCentre>().mOceanCentreFriendSupportList, &TSUPPORTLIST::shipid), "2 4 ");
}

TEST_F(Activities, SailingPointsAreGainedOnlyOnceTheCaptainIsAshore) {
  using namespace PROTO_PERIODACTIVITY;
  // The message carries a total and not a gain. Before the captain is ashore it is remembered
  // without a toast; were it not remembered, the next one would announce 5010 points instead of
  // 5010 - 5000 = 10.
  Receive(SM_SAIL_SCORE, {.sail_score = 5000});
  EXPECT_TRUE(Toasts().empty()) << "he has earned them before";
  Datas<Player>().HaveArriveDepotSence = true;
  Receive(SM_SAIL_SCORE, {.sail_score = 5010});
  EXPECT_EQ(Toasts(), List<std::string>{Localise("ID_PeriodActivity_GetSailScore", 10)});
}

TEST_F(Activities, CellsOfTheDiggerComeByTheirNumber) {
  using namespace PROTO_SUDOKU;
  // Sent as 7, 2, 5 and kept as 2, 5, 7, so the order within the message has no say.
  Receive(SM_SUDOKU_INFO, {.sudokuPro = {TSudokuProgress{.sudokuid = 7}, TSudokuProgress{.sudokuid = 2},
                                         TSudokuProgress{.sudokuid = 5}}});
  EXPECT_EQ(Listed(Datas<Digger>().SudokuProgressInfo, &TSudokuProgress::sudokuid), "2 5 7 ");
}

TEST_F(Activities, ABoardShowsOnesOwnWay) {
  using namespace PROTO_SOCIAL_RICH_MAN;
  // The player's Id has to be known before the room is told, as it is compared with the PlayerId
  // of those on the board.
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
  const auto grid = [](std::uint32_t id, RichManGridType type) {
    return Ref<TGirdInfo>(TGirdInfo{.GirdId = id, .GirdType = std::uint32_t(type)});
  };
  Receive(SCM_RICH_MAN_ROOM_INFO, {.GirdInfo = {grid(1, RichManGridType_StartPoint),
                                                grid(2, RichManGridType_StartPoint), grid(3, RichManGridType_Buff)},
                                   .PlayerInfo = {TPlayerInfo{.PlayerId = "a", .BirthStartId = 1},
                                                  TPlayerInfo{.PlayerId = "me", .BirthStartId = 2}},
                                   .DiceInfo = TDiceInfo{.DiceCnt = 0}});
  std::string types;
  for (const auto& [id, one] : Datas<RichMan>().RichManGirdInfo) types += ToText(one->GirdType) + " ";
  // Grids 1 and 2 are sent with the same type but end up as 1 and 10. Grid 2 is the BirthStartId
  // of "me", and the player's own start is told apart from the start of "a".
  EXPECT_EQ(types, "1 10 5 ");
  // The same two entries come twice and leave two reports, not four: a log that is told again
  // doesn't pile up.
  for (int i = 0; i < 2; ++i) Receive(SCM_RICH_MAN_LOG, {.LogData = {TlogData{.LogTime = 7}, TlogData{.LogTime = 8}}});
  EXPECT_EQ(Datas<RichMan>().RichManReports.size(), 2u);
}

TEST_F(Activities, WorksOfThePortComeAndGo) {
  using namespace PROTO_NAVALPORTBUILDING;
  const auto work = [](std::uint32_t status) {
    return Ref<NPWorkData>(NPWorkData{.workid = "w", .buildingid = 1002, .worktype = WorkType_01, .status = status});
  };
  Counter started, ended;
  OnDelegateReceiveNavalPortStartLevelUp += {&started, &Counter::Count};
  OnDelegateReceiveNavalPortEndLevelUp += {&ended, &Counter::Count};
  Receive(SM_NP_WORK_ADD, {.work = work(WorkStatus_running)});
  Receive(SM_NP_WORK_UPDATE, {.work = work(WorkStatus_finish)});
  EXPECT_EQ(Datas<PortWorks>().GetNavalWorkInfoByWorkId("w")->status, std::uint32_t(WorkStatus_finish));
  // The end is counted over both the finishing update and the removal. One of them may raise the
  // event but not both, so a work that is finished and then deleted ends once.
  Receive(SM_NP_WORK_DEL, {.workid = "w"});
  EXPECT_FALSE(Datas<PortWorks>().GetNavalWorkInfoByWorkId("w"));
  EXPECT_EQ(started.count, 1);
  EXPECT_EQ(ended.count, 1);
}

TEST_F(Activities, TheShipThatAllBuildHasRewardsUntilTheyAreTaken) {
  using namespace PROTO_CASTING_WARSHIPS;
  // With all 64 bits set, every reward counts as taken, and the test needn't know which bit
  // belongs to which row.
  constexpr std::uint64_t kAll = ~std::uint64_t(0);
  // The player gives 50, which just reaches this row's 50 and is above the 20 that the stage asks
  // of him. Each reward is thus held back only by what the test hasn't told yet.
  SetMetaData(StdCastingWarshipsContribute{.id = 1, .contribute = 50});
  SetMetaData(StdCastingWarshipsStage{.id = 1, .AwardMinPlayerContribute = 20});
  EXPECT_FALSE(HasCastingNews());
  Receive(SM_OWN_CONTRIBUTE, {.contribute = 50});
  EXPECT_TRUE(HasCastingNews()) << "for what the player gave";
  Receive(SM_GET_AWARD_RECORD, {.contribute_draw_mark = kAll});
  EXPECT_FALSE(HasCastingNews());
  // Reaching the stage brings news again although the player's own reward is marked as taken: the
  // two kinds of reward have separate marks.
  Receive(SM_TOTAL_CONTRIBUTE, {.stage = 1});
  EXPECT_TRUE(HasCastingNews()) << "for the stage";
  // Both marks are sent, so the outcome doesn't hang on what a mark left out of the message would
  // mean.
  Receive(SM_GET_AWARD_RECORD, {.stage_draw_mark = kAll, .contribute_draw_mark = kAll});
  EXPECT_FALSE(HasCastingNews());
}

TEST_F(Activities, TheOperatorsNoticesAreForThoseWhomTheyName) {
  using namespace PROTO_ACTIVITY;
  Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Level = 5, .CreateTime = 1000}});
  Datas<Player>().PlayerVIPLevel = 3;
  // This list is global and may hold notices from before, which would spoil the count below.
  gLaterNotices.clear();
  // Sits on the edge of its limits: level 5 equals lv_min, VIP level 3 equals vip_max and the
  // creation time 1000 equals tm_create_max. The limits therefore include their own values. One
  // matching language among several is enough.
  const TPushMessage fits{.id = 1,
                          .lv_min = 5,
                          .lv_max = 9,
                          .vip_max = 3,
                          .tm_create_max = 1000,
                          .isopen = true,
                          .push_time = 60,
                          .content = "Come back",
                          .language = {9999, std::uint32_t(StringMessageLoc::LangType)}};
  TPushMessage others[] = {fits, fits, fits, fits, fits};
  // Each gets a number of its own, so none can pass for a repeat of the notice that fits.
  for (std::uint32_t i = 0; i < 5; ++i) others[i].id = 2 + i;
  // Each copy breaks one condition: level 5 is below 6, VIP level 3 is above 2, creation at 1000
  // is before 1001, there is no delay, or the language is another one.
  others[0].lv_min = 6;
  others[1].vip_max = 2;
  others[2].tm_create_min = 1001;
  others[3].push_time = 0;
  others[4].language = {std::uint32_t(StringMessageLoc::LangType) + 1};
  Receive(SM_PUSH_MESSAGE, {.push_message = {fits, others[0], others[1], others[2], others[3], others[4]}});
  ASSERT_EQ(gLaterNotices.size(), 1u);
  EXPECT_EQ(gLaterNotices[0].text, "Come back");
  // A notice that comes again as closed must also take back what was already planned for it.
  TPushMessage off = fits;
  off.isopen = false;
  Receive(SM_PUSH_MESSAGE, {.push_message = {off}});
  EXPECT_TRUE(gLaterNotices.empty());
}

TEST_F(Activities, ServersMayLeaveOutRecordsThatSayNothing) {
  using namespace PROTO_PVE_ROOM;
  Receive(SM_PVE_INFO, {.pve_list = {TPVE{.pve_id = 3}}});   // a raid without a team
  // The raid was told without a team, so the first member has to bring the team's record into
  // being. The same member told again must not be listed twice.
  Receive(SM_ADD_TEAM_MEMBER, {.pve_id = 3, .member = TMemberInfo{.RoleID = "7", .IsCaptain = true}});
  Receive(SM_ADD_TEAM_MEMBER, {.pve_id = 3, .member = TMemberInfo{.RoleID = "7", .IsCaptain = true}});
  EXPECT_TRUE(Datas<GuildPve>().IsPveCaptain(3, "7"));
  EXPECT_EQ(Datas<GuildPve>().GetPveInfo(3)->pve->show_team_info->member_info.size(), 1u) << "told twice";

  using namespace PROTO_GASHAPON;   // a capsule that broke
  Datas<SmallGames>().GachaDic[2] = {.gachaID = 4, .gachaLv = 5};
  // The answer names the capsule but holds no machine for it, and the old entry has to be emptied
  // instead of keeping number 4.
  Receive(SCM_GASHAPON_ADD, {.StdCapsuleId = 2});
  EXPECT_EQ(Datas<SmallGames>().GachaDic[2].gachaID, 0u);

  using namespace PROTO_RECHARGE_IMAGE;   // an advert without a picture
  // The advert without a picture has no id to be found by and must not take a place: number 8 is
  // then the first in the list, and its purchase count arrives there.
  Receive(SM_IMAGE_LIST, {.image_infos = {TImageInfo{}, TImageInfo{.image_data = TImageData{.id = 8}}}});
  Receive(SM_IMAGE_INFO, {.id = 8, .buy_count = 1});
  EXPECT_EQ(Datas<RechargeAds>().RechargeAdInfoList[0]->buy_count, 1u);

  using namespace PROTO_SOCIAL_RICH_MAN;   // a board to which he comes without dice
  // Neither dice nor players are in the message, yet its grid has to reach the store.
  Receive(SCM_RICH_MAN_ROOM_INFO, {.RoomId = 5, .GirdInfo = {TGirdInfo{.GirdId = 1}}});
  EXPECT_EQ(Datas<RichMan>().RichManGirdInfo.Count(), 1);
}
