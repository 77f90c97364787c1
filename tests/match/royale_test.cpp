// Into a battle of all against all: the ships on offer, their price, and what the server refuses.
#include "match/royale/DiamondBattleUILogic.h"

#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "messages/PROTO_DIAMOND_BATTLE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdDiamondBattle.h"
#include "tables/Stdranking.h"
#include "tests/fixtures/refusals.h"
#include "ui/common/dialogs/DialogUILogic.h"
using namespace PROTO_DIAMOND_BATTLE;

namespace {
// Tests the screen on which a player gets a ticket, chooses a ship and sails, with the server's
// messages handed in directly. The constructor loads the tables, takes the first row of rules and
// announces its activity; the tests then open the screen by that row's Id. Offer puts ships on the
// screen as a message would, and what the touches lead to is read from the commands sent. The last
// tests follow the ranking of the same battle.
struct RoyaleAshore : Lobby, testing::Test {
  RoyaleAshore() {
    OpenMetaData();
    mRules = FirstRow<StdDiamondBattle>([](const StdDiamondBattle&) { return true; });
    Receive(PROTO_ACTIVITY_CYCLE::SCM_AC_LIST,
            {.ac_list = {PROTO_ACTIVITY_CYCLE::TAC{.id = std::uint32_t(mRules->CycleActivityID), .Status = 100}}});
  }
  // Age moves the beginning of the offer into the past: 3600 means that it was made an hour ago.
  // Refreshed is how many refreshes have been used, and 0 for chosen means that no ship has been
  // taken.
  void Offer(std::uint32_t refreshed, std::uint32_t age = 0, std::uint32_t chosen = 0,
             const List<std::uint32_t>& ships = {11012, 12012, 13012}) {
    TDiamondBattle battle{.DB_Stdid = std::uint32_t(mRules->Id), .EnterTime = std::uint32_t(CurServerTime()) - age};
    battle.RefreshCount = refreshed;
    battle.WarshipStdid = chosen;
    for (const std::uint32_t ship : ships) battle.Select_Ship_list.push_back(TDiamondWarship{.WarshipStdid = ship});
    Receive(SM_DIAMOND_BATTLE_INFO, {.DB_info = battle});
    Pass(0.3f);
  }
  // Puts one ticket into the storage without a purchase. Tests that leave this out have a player
  // without a ticket.
  void HoldTicket() {
    Datas<Storage>().AddStorageItem(
        PROTO_ITEM::TCltItemInfo{.ItemID = 5, .StdItemId = std::uint32_t(mRules->TicketItemID1), .Count = 1});
  }
  Row<StdDiamondBattle> mRules;
};
}

TEST_F(RoyaleAshore, ATicketThatWasJustBoughtLeadsInByItself) {
  Open<DiamondBattleUILogic>(int(mRules->Id));
  Pass(0.5f);
  Receive(SM_DIAMOND_BATTLE_SCORE, {.DB_Score = 120});
  EXPECT_EQ(TextOf(GetUI<DiamondBattleUILogic>(), "UserDiamondBattleScore/Count"), "120");
  const auto ticket = std::uint32_t(mRules->TicketItemID1);
  // A ticket that merely changed must not lead in, or any change in the storage could start a
  // battle. Only the one that is added does, so the count goes from 0 to 1.
  OnReceiveStorageUpdate({.ItemID = 5, .StdItemId = ticket, .UpdataStateValue = StorageUpdataDate::Changed});
  EXPECT_EQ(CountSent(CM_DIAMOND_BATTLE_ENTER), 0);
  OnReceiveStorageUpdate({.ItemID = 5, .StdItemId = ticket, .UpdataStateValue = StorageUpdataDate::Added});
  EXPECT_EQ(CountSent(CM_DIAMOND_BATTLE_ENTER), 1);
}

TEST_F(RoyaleAshore, AsksAgainAfterRefusedShipsAndTickets) {
  Open<DiamondBattleUILogic>(int(mRules->Id));
  Pass(0.5f);
  auto& screen = GetUI<DiamondBattleUILogic>();
  ExpectRefusal(*this, screen, SM_DIAMOND_BATTLE_ERROR, [&] {
    Touch(screen, "EnterBattle");
    Answer();
  });
  // All free refreshes are used up by this, so the next one has its price, shown in red because he
  // can't pay.
  Offer(std::uint32_t(mRules->FreeRefreshCount));
  EXPECT_EQ(TextOf(screen, "Refersh/Price"), Format("[ff0000]{0}[-]", mRules->RefreshCurrencyNum_1))
      << "he has no money";
  ExpectRefusal(*this, screen, SM_DIAMOND_BATTLE_ERROR, [&] {
    Touch(screen, "Refersh");
    Pass(0.5f);
    // The question is answered only where it is asked, so the action also works if the refresh
    // goes out without one.
    if (IsOpenByName("DialogUILogic")) Touch(GetUI<DialogUILogic>(), "OKButton");   // it was free until now
  });
}

TEST_F(RoyaleAshore, WhoTookTooLongStillChoosesHisShipButChangesItNoMore) {
  constexpr std::uint32_t kNow = 1700000000, kHour = 3600;
  SetServerTime(kNow);
  Open<DiamondBattleUILogic>(int(mRules->Id));
  Pass(0.5f);
  // The count runs on through both rounds, so the order matters. With 12012 already chosen the
  // touch sends nothing; with 0 it sends the first choice, although the time is over in both.
  for (const std::uint32_t chosen : {12012, 0}) {
    Offer(0, kHour, chosen);
    Touch(&CellOf(GetUI<DiamondBattleUILogic>(), "ShipConet", 0));
    EXPECT_EQ(CountSent(CM_DIAMOND_BATTLE_SHIP_SELECT), chosen ? 0 : 1) << chosen;
  }
}

TEST_F(RoyaleAshore, AChoiceThatRunsOutSailsOnceAndTakesItsQuestionAlong) {
  constexpr std::uint32_t kNow = 1700000000, kHour = 3600;
  SetServerTime(kNow);
  // The ticket makes the touch below lead to the question about sailing; without one it would lead
  // to buying, as the next test shows.
  HoldTicket();
  Open<DiamondBattleUILogic>(int(mRules->Id));
  Pass(0.5f);
  Offer(0, 0, 12012);
  Touch(GetUI<DiamondBattleUILogic>(), "EnterBattle");
  Pass(0.5f);
  EXPECT_TRUE(GetUI<DialogUILogic>().IsVisible());
  // The time for choosing runs out while the question is open and unanswered. He sails with the
  // ship he has chosen, and the single request shows that the question didn't add another.
  SetServerTime(kNow + kHour);
  Pass(0.5f);
  EXPECT_FALSE(GetUI<DialogUILogic>().IsVisible()) << "nothing is left to answer";
  EXPECT_EQ(CountSent(PROTO_MATCH::CM_DIAMOND_BATTLE_MATCH_ENTER), 1);
}

TEST_F(RoyaleAshore, ATicketCanBeBoughtThoughShipsAreOnOfferAlready) {
  Open<DiamondBattleUILogic>(int(mRules->Id));
  Pass(0.5f);
  Offer(0, 0, 12012);
  Touch(GetUI<DiamondBattleUILogic>(), "EnterBattle");
  Answer();
  EXPECT_EQ(CountSent(CM_DIAMOND_BATTLE_BUY_TICKET), 1) << "another battle has used up the one that he had";
}

TEST_F(RoyaleAshore, FewerShipsAreAChoiceToo) {
  Open<DiamondBattleUILogic>(int(mRules->Id));
  Pass(0.5f);
  Offer(0, 0, 0, {11012});
  auto& screen = GetUI<DiamondBattleUILogic>();
  // Only the first cell holds a ship. The empty one comes first and must send nothing, so the 1
  // afterwards belongs to the real choice.
  for (const int place : {2, 0}) {   // nothing lies in the last one
    Touch(&CellOf(screen, "ShipConet", place));
    EXPECT_EQ(CountSent(CM_DIAMOND_BATTLE_SHIP_SELECT), place ? 0 : 1);
  }
}

TEST_F(RoyaleAshore, TheFirstVisitAsksForThePlacesOfItsOwnBattle) {
  using namespace PROTO_RANKING;
  Open<DiamondBattleUILogic>(int(mRules->Id));
  Pass(0.5f);
  EXPECT_EQ(Sent(CM_RANKING_ASK_TEMPLATE_3).params, List<std::uint32_t>{std::uint32_t(mRules->Id)});
  // The answer names the same battle in its params as the request did, and one row is enough to
  // fill the first line of the table.
  Receive(SM_RANKING_RESULT_TEMPLATE_3, {.ranking_type = 441,
                                         .row = {TSheetRow{.value = {"1", "Nelson", "7", "Harbour"}}},
                                         .params = {std::uint32_t(mRules->Id)}});
  EXPECT_TRUE(CellOf(GetUI<DiamondBattleUILogic>(), "Table", 0).IsActive());
}

TEST_F(RoyaleAshore, TheWholeRankingComesInPagesUpToTheLastPlaceThatIsShown) {
  using namespace PROTO_RANKING;
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Name = "Nelson"};
  // Six places are shown, three are loaded first and then two at a time. That gives the pages 1 to
  // 3, 4 to 5 and 6; the last is cut to one, since only one place is left.
  SetMetaData(Stdranking{.id = 441, .shownum = 6, .firstload = 3, .dragload = 2});
  Open<DiamondBattleRankLogic>(int(mRules->Id));
  Pass(0.5f);
  const auto asked = [this] { return SentAs<TCM_RANKING_ASK_TEMPLATE_3>(CM_RANKING_ASK_TEMPLATE_3); };
  constexpr std::pair<std::uint32_t, std::uint32_t> kPages[]{{1, 3}, {4, 2}, {6, 1}};
  for (const auto& [begin, count] : kPages) {
    EXPECT_EQ(asked().back().begin_rank, begin);
    EXPECT_EQ(asked().back().count, count);
    // A result for another ranking arrives before each page. It must be passed over, or its label
    // "Late" would show and it might be taken for the awaited page.
    Receive(SM_RANKING_RESULT_TEMPLATE_3, {.ranking_type = 12, .Labels = {TSheetLabel{0, "Late", 10, 1}}});
    TSM_RANKING_RESULT_TEMPLATE_3 page{.ranking_type = 441, .Labels = {TSheetLabel{0, "Berth", 10, 1}}};
    for (std::uint32_t place = begin; place < begin + count; ++place)
      page.row.push_back(TSheetRow{.value = {ToText(place), "Captain", "1", "Harbour"}});
    // Each page leads to the request for the next, which the following round checks. After the
    // third nothing more may be asked.
    Receive(SM_RANKING_RESULT_TEMPLATE_3, page);
    Pass(0.3f);
  }
  EXPECT_EQ(asked().size(), 3u) << "the seventh place isn't shown";
  EXPECT_EQ(TextOf(GetUI<DiamondBattleRankLogic>(), "RankingLabel"), "Berth");
  // The changed row would otherwise stay in the tables for the tests that follow.
  ForgetSetMetaData();
}
