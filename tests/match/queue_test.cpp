// What helps the player while he waits for a battle.
#include "core/doors/match.h"
#include "core/lookups/match_modes.h"
#include "core/stages/arena_connection.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/matches/team.h"
#include "data/global/player/battle_totals.h"
#include "data/tables/meta_data.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/matches/match_search.h"
#include "match/queue/GamePushMatchUILogic.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "net/session/ping_socket_manager.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/lobby_in_time.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/wishes.h"

namespace {
constexpr std::uint32_t kFlag = 1200711;   // half as much experience again

struct WaitingForABattle : LobbyInTime, testing::Test {
  WaitingForABattle() {
    standin::gWishes.wait = 40;
    SetServerTime(room.time());
    SetLocalText("ID_Matchbuy_Item_Used", "{0} more");
    const auto ship = FirstRow<StdWarship>(&StdWarship::level, 5);
    // The server's own copy is changed first and then told, so that both sides agree about the
    // ship before it is sent into a search.
    room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships = {
        PROTO_WARSHIP::TWarshipData{.StdWarshipID = std::uint32_t(ship->id), .Rank = 1, .Equiped = 1}};
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    room.Kept(PROTO_STAMINA::SM_STAMINA).Value = 100;
    // Two, so that using one still leaves one to be counted in the storage.
    standin::Give(room, kFlag, 2);
    SendToServerStartGameMatch(emMatchMode_Normal, std::uint32_t(ship->id));
    ShowMatchUILogic();
    Pass(1);
  }
  ~WaitingForABattle() override { standin::gWishes = {}; }
  std::string Text(const char* part) const { return TextOf(screen, Format("Item1/{0}", part)); }
  // Bound before the constructor's body runs, thus before the window is shown; tests ask
  // IsVisible() to learn whether it is.
  const UIBase& screen = GetUI<GamePushMatchUILogic>();
};
}

TEST_F(WaitingForABattle, AnOfferHelpsForAnHour) {
  ASSERT_TRUE(screen.IsVisible());
  // An idle offer can be activated from the storage: its button says so and no price is shown.
  const auto isIdle = [&] {
    return Text("ActiveButton/Label") == Localise("ID_Matchbuy_Item_yijihuo") && !IsShown(screen, "Item1/Currency");
  };
  EXPECT_TRUE(isIdle());
  Touch(screen, "Item1/ActiveButton");
  Pass(0.5f);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kFlag), 1u);
  EXPECT_EQ(Text("ItemDesc"), "115 more");
  EXPECT_FALSE(isIdle());
  const std::string left = Text("UseTime");
  // The hour has just begun. Depending on whether a second has already gone by, the label reads
  // 1:00:00 or something from 0:59:50 to 0:59:59, which the shortened prefix covers.
  EXPECT_TRUE(left.starts_with(Localise("ID_NavaPortRemainingTime", "0:59:5")) || left.ends_with("1:00:00")) << left;
  // One second past the hour. The clock is moved rather than waited for, and the window must
  // notice it by itself.
  SetServerTime(CurServerTime() + 3601);
  Pass(0.2f);
  EXPECT_TRUE(isIdle());
}

TEST_F(WaitingForABattle, WhatHasGoneFromTheStorageIsNotBoughtInItsPlaceUnread) {
  standin::Take(room, standin::ItemOfKind(room, kFlag), 2);
  int asked = 0;
  // Counts the requests to buy in place of sending them, and keeps the former sender in serve.
  // Adding the comparison adds 1 for a purchase and 0 for other commands.
  const auto serve = std::exchange(
      gLink.send, [&](Command command, const std::string&) { asked += command == PROTO_MATCH::CM_ROOM_MATCH_BUY; });
  // This touch answers a button that still spoke of an item in his storage, so it may only bring
  // up the price. The second touch, a second later, is made with the price in view and buys.
  Touch(screen, "Item1/ActiveButton");
  EXPECT_EQ(asked, 0) << "he has read that he has one";
  EXPECT_TRUE(IsShown(screen, "Item1/Currency"));
  Pass(1);
  Touch(screen, "Item1/ActiveButton");
  EXPECT_EQ(asked, 1);
  // The replacement refers to the local asked, so it must not stay in gLink beyond this test.
  gLink.send = serve;
}

TEST_F(WaitingForABattle, AnOfferForWhichNoEndIsToldLasts) {
  const auto offer = Datas<MatchSearch>().MatchEnterData->RecommItem[0];
  offer->is_activity = true;
  // No end was told. Compared with the clock, 0 would lie long in the past and the running offer
  // would be taken for an expired one.
  offer->due_time = 0;
  GetUI<GamePushMatchUILogic>().ReloadDatas();
  Pass(0.5f);
  EXPECT_TRUE(offer->is_activity) << "else he pays for it again";
  EXPECT_EQ(Text("UseTime"), "");
}

TEST_F(WaitingForABattle, OnceAMatchIsFoundNobodyLeavesIt) {
  using namespace PROTO_MATCH;
  // Past his first battles, so that he is allowed to cancel and the button can be expected.
  Datas<BattleTotals>().UserInfoTotals[WARSHIP::E_TOTAL_TYPE_Global][0] = 2;
  // Both kinds of search are tried. The window is taken from the top of the screen, so the checks
  // hold for whichever one opens.
  for (const auto offer : {ERecommendType_NotFindValid, ERecommendType_Not}) {
    room.Send(SM_ROOM_MATCH_LEAVE);
    Pass(1);
    room.Send(SM_ROOM_MATCH_ENTER, {.can_Cancel = true, .Mode = emMatchMode_Normal, .Recomm_Type = offer});
    ShowMatchUILogic();
    Pass(1);
    const UIBase& window = *GameManager::UIManager().GetTopUI();
    EXPECT_TRUE(IsShown(window, "CancelButton"));
    // A local address at which no arena is expected to answer, so the match counts as found while
    // no battle begins.
    const TSM_ROOM_MATCH_START match{.address_list = {TArenaAddress{.address = "127.0.0.1", .port = 1}}};
    JoinMatch(match);   // as the lobby's stage does
    room.Send(SM_ROOM_MATCH_START, match);
    Pass(0.1f);
    EXPECT_EQ(TextOf(window, "Title"), Localise("ID_Match_Success"));
    EXPECT_FALSE(IsShown(window, "CancelButton"));
    // The back key is another way to cancel, so it too must send nothing once the match is found.
    GameManager::OnBackKey();
    EXPECT_EQ(CountSent(CM_ROOM_MATCH_CANCEL), 0);
    // Dropping the pings gives up the way to the arena. The search is then open again, and so is
    // the way out of it.
    PingSocketManager::Clear();
    Pass(0.1f);
    EXPECT_TRUE(IsShown(window, "CancelButton")) << "there is no way to it after all";
  }
  // This is global, so the match found here must not be left for later tests.
  GMatchStart = nullptr;
}

TEST_F(WaitingForABattle, TheSearchGoesOnWithTheNextClient) {
  // Empties what the client remembers, as a restarted one would be; the search can then come back
  // only from the server at login.
  Datas<MatchSearch>().MatchEnterData = nullptr;
  standin::Happen(standin::EachLogin, room);
  ASSERT_TRUE(Datas<MatchSearch>().MatchEnterData);
  EXPECT_EQ(Datas<MatchSearch>().MatchEnterData->Mode, std::uint32_t(emMatchMode_Normal));
}

// Its window has no other way out.
TEST_F(WaitingForABattle, NoWindowOutlivesItsSearch) {
  using namespace PROTO_MATCH;
  const TSM_ROOM_MATCH_ENTER searches[] = {
      {.Mode = emMatchMode_Normal, .Recomm_Type = ERecommendType_Not},
      {.Mode = emMatchMode_Normal, .Recomm_Type = ERecommendType_NotFindValid},
      {.Mode = emMatchMode_DiamondBattle, .Recomm_Type = ERecommendType_Not},
  };
  // Ends the search that the fixture began, so that each round starts without one.
  room.Send(SM_ROOM_MATCH_LEAVE);
  // Six rounds: each kind of search is ended once right after it begins, before time passes, and
  // once while another page covers its window.
  for (const auto& search : searches)
    for (const char* cover : {"", "HandBookUILogic"}) {   // none: it ends at once
      room.Send(SM_ROOM_MATCH_ENTER, search);
      ShowMatchUILogic();
      if (*cover) Pass(1);
      if (*cover) OpenByName(cover);
      if (*cover) Pass(1);
      EXPECT_TRUE(Datas<MatchSearch>().MatchEnterData) << "the port shows it, too";
      room.Send(SM_ROOM_MATCH_LEAVE);
      Pass(1);
      // The search's window must be gone, so what remains is the covering page or nothing: a count
      // of 1 or 0.
      EXPECT_EQ(GameManager::UIManager().GetCurrentUICount(), *cover != 0) << search.Mode << search.Recomm_Type;
      CloseByName(cover);
      Pass(1);
    }
  room.Send(SM_ROOM_MATCH_ENTER, searches[0]);
  ShowMatchUILogic();
  Pass(1);
  // No time passes between the end and the new beginning. The closing of the old window must not
  // take along the window of the new search.
  for (int i = 0; i < 2; ++i) {   // given up, and begun anew before the window has gone
    room.Send(SM_ROOM_MATCH_LEAVE);
    room.Send(SM_ROOM_MATCH_ENTER, searches[0]);
    ShowMatchUILogic();
  }
  Pass(2);
  EXPECT_TRUE(UIByName("GameMatchUILogic")->IsVisible());
  EXPECT_TRUE(Datas<MatchSearch>().MatchEnterData);
}

TEST_F(WaitingForABattle, WhatHeBuysForABattleComesBackWithoutOne) {
  const auto diamonds = [&] { return standin::AmountOf(room, 1); };
  const auto ship = std::uint32_t(FirstRow<StdWarship>(&StdWarship::level, 5)->id);
  standin::Earn(room, 1, 100);
  const std::uint32_t before = diamonds();
  std::set<int> kinds;
  // The main offer changes from search to search; eight are enough for a paint to be among them,
  // as the last check demands, so that both ways of buying are tried.
  for (int searches = 0; searches < 8; ++searches) {
    const auto offer = Datas<MatchSearch>().MatchEnterData->Recomm_Main;
    kinds.insert(offer->Recomm_Type);
    const auto kind = offer->Recomm_Type == PROTO_MATCH::ERecommendType_Skin ? PROTO_MATCH::EBuyType_Skin
                                                                             : PROTO_MATCH::EBuyType_Warship;
    // The second purchase of the same offer must cost nothing: both times the balance is that of
    // before less one price.
    for (const bool isAgain : {false, true}) {
      SendToServerRoomMatchBuy(kind == PROTO_MATCH::EBuyType_Skin ? offer->skin_id : offer->Warship_StdId, kind);
      EXPECT_EQ(diamonds(), before - offer->currency_count) << isAgain;
    }
    standin::Happen(standin::EachLogin, room);
    EXPECT_TRUE(Datas<MatchSearch>().MatchEnterData->Recomm_Main->is_activity) << "it is his still";
    // No battle came of the purchase, so a new search returns the price and the balance is again
    // that of before.
    SendToServerStartGameMatch(emMatchMode_Normal, ship);   // anew
    EXPECT_EQ(diamonds(), before);
    Pass(1);
  }
  EXPECT_TRUE(kinds.contains(PROTO_MATCH::ERecommendType_Skin));
}

TEST_F(WaitingForABattle, AfterALostLineNothingIsBoughtInPlaceOfThePaintThatHeWasAskedAbout) {
  const std::uint32_t ship = Datas<MatchSearch>().MatchEnterData->selectWarshipId;
  standin::Earn(room, 1, 100);
  const std::uint32_t before = standin::AmountOf(room, 1);
  // Reads the offer afresh at each call, since a new search or a login replaces it.
  const auto isPaint = [] {
    return Datas<MatchSearch>().MatchEnterData->Recomm_Main->Recomm_Type == PROTO_MATCH::ERecommendType_Skin;
  };
  for (int searches = 0; searches < 8 && !isPaint(); ++searches) {
    SendToServerStartGameMatch(emMatchMode_Normal, ship);
    Pass(1);
  }
  ASSERT_TRUE(isPaint());
  const auto offer = Datas<MatchSearch>().MatchEnterData->Recomm_Main;
  // Cuts the question down to its price and the paint's name, so that the next check sees just
  // what he is asked about.
  SetLocalText("ID_Matchbuy_Item_TZ_isbuy", "{0} {2}");
  Touch(screen, "PaintingPush/BuyButton");
  Pass(0.5f);
  EXPECT_EQ(TextOf(*GameManager::UIManager().GetTopUI(), "Description"),
            Format("{0} {1}", offer->currency_count, ToText(GetMetaData<StdPainting>(int(offer->skin_id))->name)));
  // The question is still open when the login brings another offer. Agreeing to it now must not
  // buy that one, so the balance stays as it was.
  standin::Happen(standin::EachLogin, room);
  ASSERT_FALSE(isPaint()) << "there is another offer now";
  Answer();
  EXPECT_EQ(standin::AmountOf(room, 1), before);
}

TEST_F(WaitingForABattle, TheLadderLeavesRoomForTheShip) {
  // Alters the search in the client's data alone; ReloadDatas() then makes the window show it.
  Datas<MatchSearch>().MatchEnterData->Mode = emMatchMode_Athletics;
  Datas<MatchSearch>().MatchEnterData->Recomm_Main->Recomm_Type = PROTO_MATCH::ERecommendType_NotFindValid;
  GetUI<GamePushMatchUILogic>().ReloadDatas();
  Pass(0.5f);
  EXPECT_TRUE(IsShown(screen, "HighLadderPush"));
  EXPECT_TRUE(IsShown(screen, "MyShipItem"));
}

TEST_F(WaitingForABattle, HisWishForMatchesWithinHisCountryIsKept) {
  SendToServerFilterCountry(true);
  Pass(0.1f);
  // Only the client forgets the wish, so the login has to bring it back from the server.
  Datas<MatchSearch>().FilterCountry = false;   // a new client
  standin::Happen(standin::EachLogin, room);
  Pass(0.1f);
  EXPECT_TRUE(Datas<MatchSearch>().FilterCountry);
}
