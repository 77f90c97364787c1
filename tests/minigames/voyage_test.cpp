// The board of voyages: ships end where their last record says, and each of the player's walks with a landing.
#include "core/random.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/rich_man.h"
#include "data/global/worldmap/voyage_places.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/rich_man.h"
#include "messages/WARSHIP.h"
#include "minigames/voyage/RichManGameUILogic.h"
#include "minigames/voyage/voyage_texts.h"
#include "tables/StdRichManBox.h"
#include "tables/StdRichManBoxCard.h"
#include "tables/StdRichManBoxMap.h"
#include "tables/StdRichManCheckerBoard.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lobby_in_time.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/framework/touch.h"
using namespace PROTO_SOCIAL_RICH_MAN;

namespace {
// Gives access to both copies of the player's record: Record() is the server's, Me() the one the
// client has received. A test changes the first, lets a message carry it over, and then checks the
// second or the board.
struct Voyager : LobbyInTime, testing::Test {
  RichManGameUILogic& game() { return GetUI<RichManGameUILogic>(); }
  Ref<PROTO_SOCIAL_RICH_MAN::TPlayerInfo> Me() { return ValueAt(Datas<RichMan>().RichManPlayerInfo, room.role); }
  Ref<PROTO_SOCIAL_RICH_MAN::TPlayerInfo> Record() {
    return FindBy(room.Kept(SCM_RICH_MAN_ROOM_INFO).PlayerInfo, &PROTO_SOCIAL_RICH_MAN::TPlayerInfo::PlayerId,
                  room.role);
  }
  // Changes only the space and the kind of walk, but sends the whole record. WalkCnt stays as it
  // was.
  void Tell(std::uint32_t place, EWalkStatus status) {   // where he is now
    Record()->GridId = place;
    Record()->WalkStatus = status;
    room.Send(SCM_RICH_MAN_UPDATA_PLAYER_INFO, {.PlayerInfo = Record()});
  }
};
// Opens the board and gives it time to settle before each test.
struct BoardOfVoyages : Voyager {
  BoardOfVoyages() {
    Open<RichManGameUILogic>();
    Pass(1);
  }
};
}

TEST_F(BoardOfVoyages, AThrowLeadsToAHouseThatCanBeBought) {
  (*room.numbers)["wanted die"] = 4;
  Touch(game(), "LaunchDice");
  Pass(0.1f);
  // The client's record has the new space almost at once, 1 + 4 = 5, while the ship on screen
  // still has to get there. The offer must wait for the ship, not for the record.
  EXPECT_EQ(Me()->GridId, 5u);
  Pass(1.8f);
  EXPECT_FALSE(IsOpenByName("RichManGameWindowUILogic")) << "the die rolls, the ship hops";
  Pass(3);
  ASSERT_TRUE(IsOpenByName("RichManGameWindowUILogic"));
  Touch(*UIByName("RichManGameWindowUILogic"), "Btn");
  Pass(0.5f);
  EXPECT_EQ(ToText(Voyage::GridOf(5)->GirdOwner), room.role);
  // Both scores are added up, so it doesn't matter which of them pays: 1000, plus 40 from the
  // throw, less 200 for the house, makes 840.
  EXPECT_EQ(Me()->RoomScore + Me()->Score, 1000u + 40 - 200);
}

TEST_F(BoardOfVoyages, AMineLiesThereFromWhenItIsLaidUntilHisShipHasSetItOff) {
  constexpr std::uint32_t kSpace = 4;
  const auto isMined = [&] {
    // Spaces count from 1 and cells from 0, so space 4 is cell 3.
    return GetUIGameObject(CellOf(game(), "MapPanel/Spaces", int(kSpace) - 1), "CardResource")->IsActive();
  };
  // The ship starts from space 1, so a die of 3 takes her exactly onto the mine.
  Record()->GridId = 1;
  OnSendToServerRICH_MAN_USE_ITEM(CardItemID_Mine, 1, {ToText(kSpace)});
  EXPECT_TRUE(isMined());
  (*room.numbers)[Format("card on space {0} laid by", kSpace)] = 2;   // as if it were a rival's
  (*room.numbers)["wanted die"] = kSpace - 1;
  Touch(game(), "LaunchDice");
  Pass(0.1f);
  // The card is gone from the data as soon as the throw is answered, but its picture has to stay
  // until she arrives.
  EXPECT_EQ(Voyage::GridOf(kSpace)->CardId, 0u);
  EXPECT_TRUE(isMined()) << "she is still on her way";
  Pass(5);
  EXPECT_FALSE(isMined());
}

TEST_F(BoardOfVoyages, AHouseThatIsOfferedUnderHisFingerIsntBought) {
  (*room.numbers)["wanted die"] = 4;
  Touch(game(), "LaunchDice");
  while (!IsOpenByName("RichManGameWindowUILogic")) Pass(0.05f);
  const UIBase& offer = *UIByName("RichManGameWindowUILogic");
  Frame();
  // The button's place is read once and both taps go there. The first comes right after the window
  // opens and must not count; the same tap does buy once the window has been up for a while.
  const glm::vec2 buy = PlaceOnScreen(*GetUIGameObject(*offer.GetGameObject(), "Btn"));
  const auto tap = [&] {
    PointerDown(0, buy);
    PointerUp(0, buy);
    Pass(0.2f);
  };
  tap();
  EXPECT_EQ(ToText(Voyage::GridOf(5)->GirdOwner), "");
  Pass(1);
  tap();
  Pass(0.5f);
  EXPECT_EQ(ToText(Voyage::GridOf(5)->GirdOwner), room.role);
}

TEST_F(BoardOfVoyages, NoDieIsBoughtWhenAFreeOneHasCome) {
  Datas<RichMan>().DiceCnt = 0;
  Touch(game(), "LaunchDice");
  Pass(0.5f);
  EXPECT_TRUE(IsOpenByName("DialogUILogic"));
  // The count is written straight into the client's data with no message, so the open dialog has
  // to notice it and close by itself.
  Datas<RichMan>().DiceCnt = 1;
  Pass(0.5f);
  EXPECT_FALSE(IsOpenByName("DialogUILogic"));
}

TEST_F(BoardOfVoyages, EachSpaceDoesWhatItSays) {
  // Throws directly, without the screen, and returns the dice left out of 5: 4 means the throw was
  // used up, 5 that it was given back. The answer is read at once, so no ship has to be waited
  // for.
  const auto land = [&](int steps) {   // from the first one
    Record()->GridId = 1;
    // A hold left by an earlier landing would affect the next throw. Clearing it also makes
    // BuffInfo[0] below the one from the reef.
    Record()->BuffInfo.clear();
    (*room.numbers)["wanted die"] = steps;
    room.Kept(SCM_RICH_MAN_ROOM_INFO).DiceInfo->DiceCnt = 5;
    OnSendToServerRICH_MAN_THROW_DICE();
    return room.Kept(SCM_RICH_MAN_ROOM_INFO).DiceInfo->DiceCnt;
  };
  const std::size_t news = Datas<RichMan>().RichManReports.size();
  // From space 1 the throws of 2, 5 and 12 lead to spaces 3, 6 and 13.
  EXPECT_EQ(land(2), 4u);
  EXPECT_EQ(Datas<RichMan>().RichManReports.size(), news + 1) << "what the bottle told";
  EXPECT_EQ(land(5), 5u) << "a good wind gives the throw back";
  EXPECT_EQ(land(12), 4u);
  EXPECT_GT(Record()->BuffInfo[0]->BuffDueTime, room.time()) << "a reef holds him";
}

TEST_F(BoardOfVoyages, AFortSendsStoresEveryHourUntilItIsLost) {
  constexpr std::uint32_t kFort = 20, kStores = 1202002, kHour = 3600;
  const auto now = std::uint32_t(room.time());
  const auto fort = FindBy(room.Kept(SCM_RICH_MAN_ROOM_INFO).GirdInfo, &TGirdInfo::GirdId, kFort);
  fort->GirdOwner = room.role;
  // GridBuyTime holds the end of the ownership, here an hour ahead.
  fort->GridBuyTime = now + kHour;
  fort->ExtraReward = {TAreanRewarInfo{.RewardStdId = 4, .Cnt = 1}};
  // Sets when the next stores are due, runs one second's event and returns how many stores it
  // added. Overdue hours are made up for in that single event.
  const auto sent = [&](std::int64_t next) {
    const std::uint32_t before = standin::HeldOf(room, kStores);
    (*room.numbers)["next stores of fort 20"] = next;
    standin::Happen(standin::EachSecond, room);
    return standin::HeldOf(room, kStores) - before;
  };
  EXPECT_EQ(sent(now + 60), 0u);
  // Due two hours ago, one hour ago and now: three deliveries.
  EXPECT_EQ(sent(now - 2 * kHour), 3u) << "while he was away";
  // The hold ended four hours ago, so of the deliveries due from five hours ago only two count, at
  // five and at four. The same event takes the fort from its owner.
  fort->GridBuyTime = now - 4 * kHour;
  EXPECT_EQ(sent(now - 5 * kHour), 2u) << "until he lost it";
  EXPECT_EQ(ToText(fort->GirdOwner), "");
}

TEST_F(BoardOfVoyages, EachShipEndsWhereItsLastRecordSays) {
  // A fixed seed makes the sixty rounds repeatable. The record isn't reset, so each round starts
  // where the last one ended.
  SeedRandom(7);
  const int last = Voyage::LatticeCount();
  for (int i = 0; i < 60; ++i) {
    for (int moves = RandomRange(1, 4); moves > 0; --moves) {
      const int here = int(Record()->GridId), steps = RandomRange(1, 7);
      const auto status = EWalkStatus(RandomRange(0, 4));
      // Spaces run from 1 to last, so the sum is done from 0 and moved back by 1. Going back adds
      // last - steps, which keeps the remainder from turning negative. With 40 spaces, 3 back from
      // 2 gives (1 + 37) % 40 + 1 = 39, and 3 on from 39 gives 2.
      Tell(std::uint32_t((here - 1 + (status == EWalkStatus_back ? last - steps : steps)) % last + 1), status);
      // The pause is short and may be zero, so new records often arrive while the ship is still
      // busy with earlier ones.
      Pass(0.05f * float(RandomRange(0, 10)));
    }
    Pass(22);
    EXPECT_EQ(GetUIGameObject(*game().GetGameObject(), "NowLattice")->Get<Label>()->text,
              Localise("ID_RichManBoxCurrent", Voyage::GetCountryID(int(Record()->WalkCnt)),
                       Voyage::GetCountryLatticeId(int(Record()->GridId))));
  }
}

TEST_F(BoardOfVoyages, TheEndOfAHoldIsToldOnceAndAgainForANewOne) {
  auto& game = Datas<RichMan>();
  game.RichManGirdInfo[5] = TGirdInfo{.GirdId = 5, .GirdType = 7, .GirdOwner = "she", .GridBuyTime = 1000};
  // The end counts as reached at the very second: nothing at 999, the grid at 1000, and nothing
  // again at 1001 because it has been told.
  EXPECT_TRUE(game.TakeDueGrids(999).empty());
  EXPECT_EQ(game.TakeDueGrids(1000), (List<std::uint32_t>{5}));
  EXPECT_TRUE(game.TakeDueGrids(1001).empty());
  // A new end makes the same grid due again, but not before 2000 is reached.
  game.RichManGirdInfo[5]->GridBuyTime = 2000;
  EXPECT_TRUE(game.TakeDueGrids(1500).empty());
  EXPECT_EQ(game.TakeDueGrids(2001), (List<std::uint32_t>{5}));
  // The card has an end of its own. At 2501 the grid is told for the card, although its hold, past
  // since 2000, was told before.
  game.RichManGirdInfo[5]->CardId = 1;
  game.RichManGirdInfo[5]->CardTimeOut = 2500;
  EXPECT_EQ(game.TakeDueGrids(2501), (List<std::uint32_t>{5})) << "a card that lies there";
  EXPECT_TRUE(game.TakeDueGrids(2502).empty()) << "a server that leaves both isn't asked without end";
}

TEST_F(BoardOfVoyages, FightsForFortsHaveAPageThatTellsThem) {
  // Replaces whatever reports there were with a single fight, so row 0 of the page must be that
  // one.
  Datas<RichMan>().RichManReports = {
      PROTO_SOCIAL_RICH_MAN::TlogData{.EType = PROTO_SOCIAL_RICH_MAN::EActionType_AreanAttack,
                                      .LogTime = 1,
                                      .param = {Datas<Player>().RoleId(), "he", "1", "fight", "1", "4", "1"}}};
  OpenByName("RichManGameReportUILogic");
  Pass(0.5f);
  const UIBase& report = *GameManager::UIManager().GetTopUI();
  Touch(&CellOf(report, "ReportButtonGrid", 2));
  Pass(0.3f);
  EXPECT_TRUE(IsShown(report, "Fights"));
  EXPECT_NE(GetUIGameObject(CellOf(report, "Fights/ReportGrid", 0), "PlunderResult")->Get<Label>()->text, "");
}

TEST_F(BoardOfVoyages, AFortsTimeIsTheSameInTheRulesAsOnTheBoard) {   // the page counts from it
  // The types serve as row ids, and counting through them relies on their values being
  // consecutive.
  for (int fort = RichManGridType_Arean1; fort <= RichManGridType_Arean6; ++fort)
    EXPECT_EQ(GetMetaData<StdRichManBox>(fort)->PropertyRights, Voyage::Param(ERichManParamID_AreanOccupyTime));
}

TEST_F(BoardOfVoyages, AHouseCostsWhatItsRowSays) {
  constexpr int kDiamonds = WARSHIP::ECurrencyType_Diamond;
  // Works on a copy of the row and changes the price from points to 30 diamonds. The offer's text
  // and the server's charge are both checked against it.
  StdRichManBox hut = *GetMetaData<StdRichManBox>(RichManGridType_Room);
  hut.IsUseScore = 0;
  hut.BuyType = kDiamonds;
  hut.BuyValue = 30;
  SetMetaData(hut);
  standin::Earn(room, kDiamonds, 100);
  // Read after the diamonds are earned, so that only the price makes a difference.
  const std::uint32_t diamonds = standin::AmountOf(room, kDiamonds);
  (*room.numbers)["wanted die"] = 4;
  Touch(game(), "LaunchDice");
  Pass(5);
  const auto window = UIByName("RichManGameWindowUILogic");
  const auto icon = [&](const char* node) {
    return GetUIGameObject(*window->GetGameObject(), node)->Get<Texture>()->path;
  };
  EXPECT_NE(icon("GoldIcon"), icon("ScoreSprite")) << "its toll is paid in points";
  // A plain pattern makes the question predictable; the other texts appear in it as their ids.
  SetLocalText("ID_PayThis", "{0} for {1}?");
  for (const char* price : {"free", ""})   // so he is asked
    StandsFor(*GetUIGameObject(*window->GetGameObject(), "Btn"), std::string(price));
  Touch(*window, "Btn");
  Pass(0.5f);
  EXPECT_EQ(TextOf(GetUI<DialogUILogic>(), "Description"), "ID_RichManBuyRoom for 30 ID_Diamond?");
  // The offer stays open behind the question and closes only after the OK.
  EXPECT_TRUE(window->IsVisible());
  Touch(GetUI<DialogUILogic>(), "OKButton");
  Pass(0.5f);
  EXPECT_FALSE(window->IsVisible());
  EXPECT_EQ(ToText(Voyage::GridOf(5)->GirdOwner), room.role);
  // The pattern is nothing but the placeholder, so just this one part of the newest report is
  // compared.
  EXPECT_EQ(FormReport(*Datas<RichMan>().RichManReports.back(), "{5}"), Voyage::GetRuleLatticeTypeName(5));
  EXPECT_EQ(standin::AmountOf(room, kDiamonds), diamonds - 30);
  // No points are spent: 1040, against 840 when the house is paid for in points.
  EXPECT_EQ(Me()->RoomScore + Me()->Score, 1000u + 40);
  // Drops the changed row so that later tests find the usual price.
  ForgetSetMetaData();
}

namespace {
// A country of 100 spaces, far wider than the view. The tables are changed before the screen
// opens, which is why this doesn't build on BoardOfVoyages, whose constructor opens it first.
struct LongCountry : Voyager {
  LongCountry() {
    SetMetaData(StdRichManCheckerBoard{.ID = ERichManParamID_OnGroupGridCnt, .Value = 100});
    for (int id = 1; id <= 100; ++id) SetMetaData(StdRichManBoxMap{.ID = id, .value3 = id});
    Open<RichManGameUILogic>();
    Pass(1);
  }
  // The result counts from the middle of the screen, so she is in view while its absolute value is
  // below half the width.
  float PlaceOfShip() { return PlaceOnScreen(*GetUIGameObject(*game().GetGameObject(), "Ships")->Child(1)).x; }
};
}
TEST_F(LongCountry, TheViewFollowsTheShipAndLeadsBackToHer) {
  const float half = InterfaceSize().width / 2;
  const auto isInView = [&] { return std::abs(PlaceOfShip()) < half; };
  Tell(30, EWalkStatus_front);
  Pass(16);
  EXPECT_TRUE(isInView());
  EXPECT_FALSE(IsShown(game(), "LRegression") || IsShown(game(), "RRegression"));
  PointerDown(0, {300, 0});
  // Twenty moves of 40 take the finger from 300 to -500, with a frame after each so that the board
  // sees a gradual drag. It pulls the board to the left, and the ship leaves the view on that
  // side, hence the left arrow below.
  for (int i = 1; i <= 20; ++i) {
    PointerMoved(0, {300 - 40 * i, 0});
    Frame();
  }
  PointerUp(0, {-500, 0});
  Pass(0.3f);
  EXPECT_FALSE(isInView());
  Touch(game(), "LRegression");
  Pass(2);
  EXPECT_TRUE(isInView());
  // Only 1 passes here, against 16 for the 29 spaces from 1 to 30, so she is put on the last space
  // without sailing there and the view has to jump along.
  Tell(100, EWalkStatus_null);
  Pass(1);
  EXPECT_TRUE(isInView()) << "the last space, at the shore";
}
