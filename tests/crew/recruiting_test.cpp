// Attempts to win somebody of the crew over: three a day are free, then ten at once, until he comes aboard.
#include "crew/recruiting/MemberRecruitUILogic.h"
#include "data/global/crew/members.h"
#include "data/global/player/money.h"
#include "data/prices/shops.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_MEMBER_RECRUIT.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "tables/StdMemberRecruitGlobal.h"
#include "tables/StdMemberRecruitHouse.h"
#include "tests/fixtures/late_answers.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/refusals.h"
#include "tools/standin/servers/lobby_here.h"
using namespace PROTO_MEMBER_RECRUIT;

namespace {
// Tries to win crew members over on the recruiting page, against a server that runs within the
// test. Recruiting sets up that server's records, opens the page, and offers helpers that touch
// the button or read the price. Attempts looks at the server's count while Cost looks at the
// label, so a test can tell what was really done from what is shown. Free attempts, paid ones,
// refreshes and resets each change these two in their own way.
constexpr std::uint32_t kHouse = 10103;   // three stars: 30,000 gold an attempt, 60 points to win

// The role and the offer are set before the page opens, because the page asks for them at once.
// The two frames let the list fill before a cell is touched.
struct Recruiting : Lobby, testing::Test {
  Recruiting() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Level = 30, .Gold = 2000000};
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    room.Kept(SCM_MEMBER_RECRUIT_INFO).RecruitInfo = {TRecruitInfo{.RecruitStdID = kHouse}};
    Open<MemberRecruitUILogic>();
    Frame();
    Frame();
  }
  // The inner block bounds LateAnswers to the touch itself; it is gone before the two frames run,
  // in which the page takes up the answer.
  void Recruit() {
    {
      const LateAnswers late(server.captain);
      Touch(GetUIGameObject(CellOf(Screen(), "listGrdRecruit", 0), "btnRecruit"));
    }
    Frame();
    Frame();
  }
  void RecruitAndAgree() {   // for what was free until now
    Recruit();
    Touch(*GameManager::UIManager().GetTopUI(), "OKButton");
    Pass(1);
  }
  std::uint32_t Attempts() { return room.Kept(SCM_MEMBER_RECRUIT_INFO).RecruitCnt; }
  std::string Cost() { return GetUIComponet<Label>(CellOf(Screen(), "listGrdRecruit", 0), "lblCost")->text; }
  MemberRecruitUILogic& Screen() { return GetUI<MemberRecruitUILogic>(); }

  standin::LobbyHere server;
  // Refers into server and so must be declared after it, since members are set up in the order of
  // their declaration.
  standin::Room& room = server.room;
};
}

TEST_F(Recruiting, ThreeAreFreeThenOneTouchPaysForAllThatHeNeeds) {
  Touch(Screen(), "btnChangeTen");
  Frame();
  for (std::uint32_t free = 1; free <= 3; ++free) {
    // Reads 3, 2 and 1 left before the attempts one to three.
    EXPECT_EQ(Cost(), Localise("ID_MemberRecruit_FreeLeft", 4 - free));
    Recruit();
    EXPECT_EQ(Attempts(), free);
  }
  Recruit();
  // The fourth touch only asks, and the server's count stays until he agrees.
  EXPECT_EQ(Attempts(), 3u) << "the touch was meant for a free one";
  Touch(*GameManager::UIManager().GetTopUI(), "CancelButton");
  Pass(2);
  const auto house = GetMetaData<StdMemberRecruitHouse>(kHouse);
  const auto value = int(room.Kept(SCM_MEMBER_RECRUIT_INFO).RecruitInfo[0]->RecruitValue);
  // Rounds up by adding one less than the divisor. If 45 points were missing at 20 an attempt, (45
  // + 19) / 20 gives 3, where plain division would give 2.
  const int needed = (house->AssembleValueMax - value + house->AssembleValue - 1) / house->AssembleValue;
  EXPECT_EQ(Cost(), GameUtil::SpiltMoney(std::uint32_t(needed * house->CurrencyNum)));
  RecruitAndAgree();
  // Three free attempts and at most three paid ones, though ten were chosen.
  EXPECT_LE(Attempts(), 6u);   // he needs no more
  const auto& members = room.Kept(PROTO_MEMBER_RECRUIT::SCM_MEMBER_RECRUIT_INFO).RecruitInfo[0];
  EXPECT_EQ(members->IsRecruitSuccess, 1u);
  EXPECT_TRUE(IsShown(Screen(), "listGrdRecruit"));
  EXPECT_FALSE(GetUIGameObject(CellOf(Screen(), "listGrdRecruit", 0), "btnRecruit")->IsActive());
}

TEST_F(Recruiting, RefreshesCostMoreEachTimeUpToTheLastStep) {
  std::string prices;
  for (int refreshed = 0; refreshed < 8; ++refreshed) prices += ToText(PriceOfRecruitRefresh(refreshed).money) + " ";
  // Two refreshes are free, then the price climbs by steps and stays at the last one.
  EXPECT_EQ(prices, "0 0 20 40 60 100 100 100 ");
  StdMemberRecruitGlobal rules = *GetMetaData<StdMemberRecruitGlobal>(1);
  // Takes out the third paid step. The search stops there, so even the eighth refresh costs 40,
  // the second step, and the later 100 is not reached.
  rules.ResertCurrencyType3 = -1;
  SetMetaData(rules);
  EXPECT_EQ(PriceOfRecruitRefresh(7).money, 40) << "a gap ends the steps";
  // Drops the changed row, so that other tests find the usual steps.
  ForgetSetMetaData();
}

// The server has heard of the refresh, and the line broke before its answer came.
TEST_F(Recruiting, AfterALostLineThePageAsksAgainWhatARefreshCosts) {
  // Sends the begin and the end of the data, as a new connection would, and says nothing about
  // recruiting itself.
  const auto comeBack = [&] {
    room.Send(PROTO_ROOM_MAIN::SM_DATA_BEGIN);
    room.Send(PROTO_ROOM_MAIN::SM_DATA_END);
    Frame();
  };
  comeBack();
  Screen().Close();
  Pass(0.5f);
  Open<MemberRecruitUILogic>();
  Pass(0.5f);
  EXPECT_EQ(TextOf(Screen(), "lblFreshCost"), Localise("ID_Shop_free"));
  // Changes only the server's record and tells nobody, so the new price can reach the page only if
  // it asks. Three refreshes done make the fourth cost 40.
  room.Kept(SCM_MEMBER_RECRUIT_INFO).RefreshCnt = 3;
  room.Kept(SCM_MEMBER_RECRUIT_INFO).RecruitInfo = {TRecruitInfo{.RecruitStdID = kHouse + 1}};
  comeBack();
  EXPECT_EQ(TextOf(Screen(), "lblFreshCost"), "40");
}

// Who has been won as often as may be can be won again at once, also if he is on offer already.
TEST_F(Recruiting, AResetIsPaidOnceAndCountsAtOnce) {
  constexpr std::uint32_t kOften = 10004, kTimes = 6, kPrice = 400;
  // Gives both lists the same member with all his wins used, and sends both, for the page reads
  // the full list as well as the offer.
  const auto tell = [&](std::uint32_t attempts) {
    const TRecruitInfo info{.RecruitStdID = kOften, .RecruitGetCnt = kTimes};
    room.Kept(SCM_MEMBER_RECRUIT_ALL_INFO).RecruitInfo = {info};
    room.Kept(SCM_MEMBER_RECRUIT_INFO) = {.RecruitInfo = {info}, .RecruitCnt = attempts};
    room.Tell(SCM_MEMBER_RECRUIT_ALL_INFO);
    room.Tell(SCM_MEMBER_RECRUIT_INFO);
    Pass(2);
  };
  tell(0);
  // A reference into the server's record, so the payment made below is seen in it.
  auto& diamonds = room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 1000;
  // Calls the server's handler directly, past the page. The second call finds nothing to reset and
  // must cost nothing: 1000 - 400 = 600.
  for (int touch = 0; touch < 2; ++touch)
    (*standin::FindAnswer(CSM_MEMBER_RESET_RECRUIT))(room, Encode(TCSM_MEMBER_RESET_RECRUIT{.RecruitStdId = kOften}));
  EXPECT_EQ(diamonds, 1000 - kPrice);
  Pass(2);
  Recruit();
  EXPECT_EQ(Attempts(), 1u);

  tell(3);   // the free ones are over; another server tells no more than the reset
  room.Kept(SCM_MEMBER_RECRUIT_INFO).RecruitInfo[0]->RecruitGetCnt = 0;
  // Only the reset is sent, not the offer, so the page has to put the count back by itself. The
  // attempt that follows is a paid one and makes 3 + 1 = 4.
  room.Send(SCM_MEMBER_RESET_RECRUIT, {.RecruitStdId = kOften, .RecruitCnt = 0});
  Pass(2);
  RecruitAndAgree();
  EXPECT_EQ(Attempts(), 4u);
}

TEST_F(Recruiting, WhatIsRefusedChangesNothing) {
  ExpectRefusal(*this, Screen(), SCM_MEMBER_RECRUIT_ERROR, [&] { Recruit(); });
}
