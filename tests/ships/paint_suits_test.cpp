// Suits of paints: the Swift's four pieces, from the screen to the stand-in's captain and back.
#include "data/global/ships/paint_suits.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/paints/ShipPaintingSuitUILogic.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingSuitNewExpend.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/late_answers.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
using namespace PROTO_SKIN;
using PROTO_WARSHIP::TNewSkinSuit;

namespace {
enum { kSuited = 12009, kSuit = 8, kHull = 1508, kOtherHull = 1001, kChip = 1190024, kThinner = 1190025 };

struct PaintSuits : Lobby, testing::Test {
  PaintSuits() {
    OpenMetaData();
    // Clears the suits the scenario may have given, before the first login, so that each test
    // begins with nothing bound.
    for (const auto& ship : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships) ship->NewSkinSuit = TNewSkinSuit{};
    Login();
  }
  // Forgets what the client knows and has it told again from the server's lists. The ship is
  // selected last, because she exists on the client only after her list has arrived.
  void Login() {
    ForgetPlayer();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
    room.Tell(SM_SKIN_LIST);
    Datas<Warships>().SetSelectPlayerShip(Swift());
  }
  static Ref<AWarship> Swift() { return Datas<Warships>().GetWarship(kSuited); }
  // Fetches the ship's data anew with each call, so a test doesn't hold on to what an answer may
  // have replaced.
  static TNewSkinSuit& Worn() { return *Swift()->Warship->NewSkinSuit; }
  static std::uint32_t Held(std::uint32_t kind) { return Datas<Storage>().GetStuffCountByStdID(kind); }
  ShipPaintingSuitUILogic& Page() {
    auto& page = Open<ShipPaintingSuitUILogic>();
    Pass(0.3f);
    return page;
  }

  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(PaintSuits, ThreePiecesBringABonusAndTheFourthOneThatCanBeDrawnAndRaised) {
  auto& page = Page();
  Touch(page, "BindButton");
  Answer();
  EXPECT_EQ(Worn().StdNewSuitId, std::uint32_t(kSuit));
  EXPECT_TRUE(TextOf(page, "ThreeProperDesc").starts_with("[00ff00]")) << "green: it counts";
  const auto chips = Held(kChip), thinners = Held(kThinner);

  Touch(page, "RefreshButton");
  Touch(page, "RefreshSub/UpButton");
  EXPECT_EQ(Held(kChip), chips - 10);
  const auto drawn = Worn().StdFreshExtraPropId;
  ASSERT_NE(drawn, 0u);
  EXPECT_EQ(TextOf(page, "HaveProperDesc"), GetDrawnProperty(drawn, 1));
  // Closing the window of draws does not put the drawn property in force. That takes the button
  // below and a yes to its question.
  Touch(page, "RefreshSub/Mask");
  Pass(0.3f);
  Touch(page, "ReplaceButton");
  Answer();
  EXPECT_EQ(Worn().StdExtraPropId, drawn);

  Touch(page, "Four/UpButton");
  Touch(page, "UpGradeSub/UpButton");
  EXPECT_EQ(Worn().ExtraPropLevel, 2u);
  EXPECT_EQ(Held(kThinner), thinners - 8);
  // Everything the client knew is gone after this, so a level of 2 can only come from the server.
  Login();
  EXPECT_EQ(Worn().ExtraPropLevel, 2u);
}

TEST_F(PaintSuits, ADrawnPropertyIsntGivenBackByASecondAnswerToOneQuestion) {
  auto& page = Page();
  const auto touch = [&](const char* button) {
    Touch(page, button);
    Pass(0.5f);
  };
  touch("BindButton");
  Answer();
  touch("RefreshButton");
  touch("RefreshSub/UpButton");
  touch("RefreshSub/Mask");
  const auto drawn = Worn().StdFreshExtraPropId;
  ASSERT_NE(drawn, 0u);
  {
    // Holds back the captain's answers until the end of this block. The button can thus be touched
    // a second time while the first exchange is still open.
    const LateAnswers late(server.captain);
    touch("ReplaceButton");
    Answer();
    Pass(0.5f);
    touch("ReplaceButton");   // nothing has happened yet
  }
  // If the second touch did bring up a question, it is answered as well. Even then the drawn
  // property must stay in force and not be changed back for the old one.
  if (const auto question = UIByName("DialogUILogic"); question && question->IsVisible()) Answer();
  Pass(0.5f);
  EXPECT_EQ(Worn().StdExtraPropId, drawn);
}

TEST_F(PaintSuits, APieceForAWeekDoesNotCount) {
  // Gives the hull an end in time on the server. The new login is needed to bring this to the
  // client.
  for (const auto& skin : room.Kept(SM_SKIN_LIST).skins)
    if (skin->skin_std_id == kHull) skin->over_time = 2000000000;
  Login();
  auto& page = Page();
  EXPECT_EQ(TextOf(page, "ThreeProperDesc"), "???");
  EXPECT_FALSE(GetUIComponet<Button>(*page.GetGameObject(), "BindButton")->isEnabled);
}

TEST_F(PaintSuits, AShipWithoutSuitsShowsNothingOfTheLast) {
  // The page must first have shown a suit, or there would be nothing left over that could wrongly
  // remain.
  Page().Close();
  Pass(0.3f);
  Datas<Warships>().SetSelectPlayerShip(Datas<Warships>().GetWarship(kShield));
  auto& page = Page();
  EXPECT_TRUE(IsShown(page, "None"));
  EXPECT_FALSE(IsShown(page, "BindButton"));
}

TEST_F(PaintSuits, AnotherPaintOverAnActiveSuitCostsOnce) {
  const auto other = GetMetaData<StdPainting>(kOtherHull);
  // With nothing bound yet, another hull breaks nothing and needs no payment.
  EXPECT_FALSE(BreaksSuit(*Swift(), *other));
  room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST);
  Touch(Page(), "BindButton");
  Answer();
  EXPECT_TRUE(BreaksSuit(*Swift(), *other));
  // The suit's own hull is no break, even while the suit is active.
  EXPECT_FALSE(BreaksSuit(*Swift(), *GetMetaData<StdPainting>(kHull)));
  const auto thinners = Held(kThinner);
  OnSendToServerChangeSkin(kSuited, kOtherHull, SuitCost(3).ExpendType());
  EXPECT_EQ(Held(kThinner), thinners - 5);
  EXPECT_TRUE(Swift()->Warship->Skins.Contains(std::uint32_t(kOtherHull)));
  // The suit is already broken after the change, so the same paint asks for no second payment.
  EXPECT_FALSE(BreaksSuit(*Swift(), *other));
}

TEST_F(PaintSuits, APriceMayBeMoneyAlone) {
  // The order counts: the values 0, 1 and 2 are compared with what ExpendType returns.
  enum { None, Items, Money };
  // Three made-up prices: 91 names money but no item, 92 exists without any cost, and 93 is never
  // set. An existing row without cost must stay different from a missing one.
  SetMetaData(StdPaintingSuitNewExpend{.id = 91, .expend_count = 1, .expend_moneytype = 1, .expend_money_count = 30});
  SetMetaData(StdPaintingSuitNewExpend{.id = 92});
  EXPECT_EQ(SuitCost(91).ExpendType(), std::uint32_t(Money));
  EXPECT_EQ(SuitCost(92).ExpendType(), std::uint32_t(Items)) << "free";
  EXPECT_EQ(SuitCost(93).ExpendType(), std::uint32_t(None)) << "unknown to the rules";
  // Takes the made-up rows away again, so that they don't reach tests that run later.
  ForgetSetMetaData();
}
