// Merit raises a captain's nobility, a rank pays once, and the ranking comes in pages.
#include "data/global/worldmap/nobility.h"
#include "data/global/records.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "tables/StdSLGNobilityRank.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "world/nobility/NobleOverviewUILogic.h"
#include "world/nobility/NobleRankingListUILogic.h"
#include "world/nobility/NobleUILogic.h"
using namespace PROTO_SOCIAL_SLG_PEERAGE;

// Follows a captain's merit from the server's room to the pages of the nobility. Merit is earned
// in the room or a button is tapped on a page, and the outcome is read from Datas<Nobility>, from
// the letters kept in the room or from the page's texts. That data outlives a single test, so the
// fixture empties it at the end.
struct Nobles : CaptainHere {
  ~Nobles() override { Datas<Nobility>() = {}; }
};

TEST_F(Nobles, ARankPaysOnce) {
  constexpr int kGold = 2;
  auto& page = Open<NobleUILogic>();
  Pass(0.5f);
  const int before = Money(kGold);
  Tap(page, "ReceiveButton");
  EXPECT_GT(Money(kGold), before);
  EXPECT_EQ(Datas<Nobility>().PeerageInfo->status, RewardStatus_Geted);

  const auto rank = Datas<Nobility>().PeerageInfo->PeerageID;
  // MaxExp is a running total, so the merit already earned is taken off: with 500 needed and 120
  // earned, 380 are missing. The result is unsigned, so the title must not have been passed yet.
  const auto whatIsMissingAt = [](std::uint32_t title) {
    return std::uint32_t(GetMetaData<StdSLGNobilityRank>(title)->MaxExp) - Datas<Nobility>().PeerageInfo->Exp;
  };
  standin::EarnMerit(room, whatIsMissingAt(rank));
  EXPECT_EQ(Datas<Nobility>().PeerageInfo->PeerageID, rank + 1);
  EXPECT_EQ(Datas<Nobility>().PeerageInfo->status, RewardStatus_NotGet);
  // The captain stands at rank + 1 here. Filling rank + 3 also fills the two before it, which
  // leads to rank + 4.
  standin::EarnMerit(room, whatIsMissingAt(rank + 3));
  EXPECT_EQ(Datas<Nobility>().PeerageInfo->PeerageID, rank + 4) << "three at once";
}

TEST_F(Nobles, WhoHasNoRankYetSeesTheLowest) {
  // With the link silenced, no answer can overwrite the rank of 0 that is set by hand below.
  const auto line = std::exchange(gLink.send, [](Command, std::string) {});
  Datas<Nobility>().PeerageInfo->PeerageID = 0;
  auto& page = Open<NobleUILogic>();
  Pass(0.5f);
  EXPECT_EQ(TextOf(page, "Chosen"), GetNobleRankName(1));
  EXPECT_NE(TextsOf(page, "ExpLimit"), "");
  gLink.send = line;
}

TEST_F(Nobles, WhatWasntClaimedAndEachDaysStipendComeByLetter) {
  enum { kPromoted = 4, kStipend = 55 };
  // A reference, so that each call of from also sees the letters that arrive later.
  const auto& letters = room.Kept(PROTO_EMAIL::SM_LIST).Emails;
  const auto from = [&](std::uint32_t letter) { return AllBy(letters, &PROTO_EMAIL::TEmail::Template, letter); };
  const auto isIn = [&](const auto& mail, int item) {
    return FindBy(mail->items, &PROTO_EMAIL::TItemInfo::id, std::uint32_t(item)) != nullptr;
  };
  // Read before the promotion, because the letter has to bring the reward of the rank that is left
  // behind.
  const auto title = GetMetaData<StdSLGNobilityRank>(int(standin::TitleOf(room)));
  const std::size_t promoted = from(kPromoted).size(), paid = from(kStipend).size();
  standin::EarnMerit(room, std::uint32_t(title->MaxExp) - room.Kept(SCM_PEERAGE_INFO).PersionInfo->Exp);
  ASSERT_EQ(from(kPromoted).size(), promoted + 1);
  EXPECT_TRUE(isIn(from(kPromoted).back(), title->RewardItem1));
  lobby.world.MoveClock("tomorrow");
  ASSERT_EQ(from(kStipend).size(), paid + 1);
  EXPECT_TRUE(isIn(from(kStipend).back(), title->DayRewardItem1));
}

TEST_F(Nobles, EachOpeningAsksForTheFirstPage) {
  auto& page = Open<NobleRankingListUILogic>();
  Pass(0.5f);
  EXPECT_EQ(Datas<Nobility>().NobleRank.Count(), 15u);
  EXPECT_FALSE(Datas<Nobility>().SelfNobleRank);
  // A row that the first page doesn't have. If opening the page again only added to the old rows,
  // there would be 16 of them.
  Datas<Nobility>().NobleRank[77] = PROTO_SOCIAL_SLG_PEERAGE::TRankRow{.RankId = 77};
  Tap(page, "Close");
  Open<NobleRankingListUILogic>();
  Pass(0.5f);
  EXPECT_EQ(Datas<Nobility>().NobleRank.Count(), 15u);
}

TEST_F(Nobles, TheOverviewLeadsToATier) {
  auto& page = Open<NobleUILogic>();
  Pass(0.5f);
  Tap(page, "AllNobleButton");
  auto& overview = GetUI<NobleOverviewUILogic>();
  // Counted from 0, so this is the third tier, both as a cell of the grid and as an index into
  // NobilityTiers.
  constexpr int baron = 2;
  TapCell(overview, "Grid", baron);
  EXPECT_FALSE(overview.IsVisible());
  // Covering and uncovering the page gives it an occasion to fall back to the captain's own rank.
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);   // it stays chosen
  const int lowest = NobilityTiers()[baron].first->Id;
  EXPECT_EQ(TextOf(page, "Chosen"), GetNobleRankName(std::uint32_t(lowest)));
}
