// A hand of cards as a player has it: by touches, against the computer, without a window.
#include "core/doors/match.h"
#include "data/global/items/storage.h"
#include "data/global/minigames/landlord.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/widgets/arrangement.h"
#include "match/invitations/InviteUILogic.h"
#include "messages/PROTO_DDZ_ARENA_BATTLE.h"
#include "messages/PROTO_DDZ_ARENA_LOGIN.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/WARSHIP.h"
#include "minigames/cards/LandClassicLogic.h"
#include "minigames/cards/LandExchangeUILogic.h"
#include "minigames/cards/LandMainUILogic.h"
#include "tables/StdDDZFastBuy.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lobby_in_time.h"
#include "tools/standin/servers/cards/card_table.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/dialogs/small_dialogs.h"
#include "ui/gamepad/light.h"
using namespace PROTO_DDZ_ARENA_BATTLE;
using namespace PROTO_SOCIAL_DDZ;

namespace {
// Plays the card game through the buttons and cards of its table and checks the hand, the beans
// and the commands sent. Queue leads from the hall to waiting, and SitDown goes on to the table
// and reports it ready, which has to come before any play. PlayHand then calls Act again and again
// until the report opens, and Act answers whichever group of buttons is shown. The player's beans
// and things come from the login events in the constructor.
struct CardGame : LobbyInTime, testing::Test {
  CardGame() {
    // The data are shared by the whole program, so a hand from an earlier test would still be
    // there.
    Datas<Landlord>() = {};
    standin::Happen(standin::FirstLogin, room);
    standin::Happen(standin::EachLogin, room);
  }
  LandClassicLogic& table() { return GetUI<LandClassicLogic>(); }
  int Beans() { return GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_DDZ_Bean); }
  bool IsOpen(const char* node) { return IsShown(table(), node); }
  // True only if the button can really be used: it and all above it are active, and it is enabled.
  // The node has to exist and have a button.
  bool IsOn(const char* node) {
    const auto object = GetUIGameObject(*table().GetGameObject(), node);
    return object->IsActiveInHierarchy() && object->Get<Button>()->isEnabled;
  }

  void Queue(const char* button = "BtnBeginGame") {
    auto& hall = Open<LandMainUILogic>();
    Pass(0.5f);
    Touch(&CellOf(hall, "grdLevels", 0));
    Pass(0.5f);
    Touch(table(), button);
    Pass(0.5f);
  }
  void SitDown(const char* button = "BtnBeginGame") {
    Queue(button);
    Pass(3.5f);
    Dispatch(PROTO_DDZ_ARENA_LOGIN::SM_ARENA_READY, "");   // no real connection: the table's server speaks first
  }
  // The bid counts only as yes or no: anything but 0 takes BtnTimes3 while that is on, and
  // otherwise he passes. When no group is shown it isn't his turn, and nothing happens.
  void Act(int bid) {   // does whatever he is asked for
    if (IsOpen("BtnsLoot"))
      Touch(table(), bid && IsOn("BtnTimes3") ? "BtnTimes3" : "BtnLootPass");
    else if (IsOpen("BtnsAddScord"))
      Touch(table(), "BtnNotAddScord");
    else if (IsOpen("BtnsPlay"))
      Play();
  }
  // Help chooses the cards where it is offered. Without it, and with nothing playable raised, he
  // raises the last card. The frame lets the button follow the new choice, and if it is still off
  // he passes.
  void Play() {
    if (IsOn("BtnPlayHelp"))
      Touch(table(), "BtnPlayHelp");
    else if (!IsOn("BtnPlay"))
      TapLastCard();
    Frame();
    Touch(table(), IsOn("BtnPlay") ? "BtnPlay" : "BtnPass");
  }
  void TapLastCard() {   // and all like it
    const auto hand = GetUIGameObject(*table().GetGameObject(), "MyOpenDealCardInfo/OpenDealCards");
    const glm::vec2 last = PlaceOf(*hand->Child(hand->ChildCount() - 1))({20, 0});
    PointerDown(0, last);
    PointerUp(0, last);
  }
  // Counts the cards shown in each row and the different places they lie in. If two lie on the
  // same place, the set is smaller than the count.
  void ExpectPlaysSideBySide() {
    for (const char* row : {"MyPlayedCardInfo/Cards", "UpPlayer/Cards", "NextPlayer/Cards"}) {
      // With steps of 20, cards at 40 and 47 both fall on 2 and count as one place, while one at
      // 60 falls on 3.
      std::set<std::pair<int, int>> places;   // in steps that leave a card's value to be read
      int shown = 0;
      for (const auto& card : GetUIGameObject(*table().GetGameObject(), row)->Children())
        if (card->IsActive()) {
          ++shown;
          places.emplace(std::lround(card->position.x / 20), std::lround(card->position.y / 20));
        }
      EXPECT_EQ(int(places.size()), shown) << row;
    }
  }
  void PlayHand(int bid) {
    // The limit is 300 seconds of play, 1200 rounds of a quarter each, so a hand that gets stuck
    // fails below instead of running for ever.
    for (int i = 0; i < 1200 && !IsOpen("PnlReport"); ++i) {
      Act(bid);
      Pass(0.25f);
      ExpectPlaysSideBySide();
    }
    ASSERT_TRUE(IsOpen("PnlReport"));
  }
};
}

TEST_F(CardGame, AHandByTouchesAndAnotherOne) {
  SitDown();
  // He starts with 20000, and 10 are taken.
  EXPECT_EQ(Beans(), 19990) << "the room takes its charge";
  PlayHand(3);
  const auto report = Datas<Landlord>().LandClasssicReport;
  EXPECT_EQ(Beans(), 19990 + FindBy(report->Player_Report, &TPlayerReport::RoleID, room.role)->Bean);
  EXPECT_TRUE(IsOpen("UpPlayer/OpenDealCards") && IsOpen("NextPlayer/OpenDealCards"));
  // Each of these may be sent only once in a hand; a second one would mean that the client had
  // entered or reported itself ready twice.
  for (const Command sent : {Command(CSM_DDZ_MATCH_ENTER), Command(PROTO_DDZ_ARENA_LOGIN::CM_LOGIN),
                             Command(CSM_DDZ_DEAL_CARDS_READY), Command(CSM_DDZ_CARD_OUT_READY)})
    EXPECT_EQ(CountSent(sent), 1) << int(sent.module) << "/" << int(sent.number);
  EXPECT_EQ(CountSent(CSM_DDZ_ARENA_INFO_REQ), 0) << "hand and server agree all the time";

  Touch(table(), "BtnReportBeginGame");
  PassUntil([this] { return CountSent(CSM_DDZ_MATCH_ENTER) == 2; }, 5);
  EXPECT_FALSE(IsOpen("PnlReport"));
}

TEST_F(CardGame, AHandByKeysAlone) {
  const auto press = [] {
    gLight.Press();
    gLight.Release();
  };
  const auto isAsked = [this] { return IsOpen("BtnsLoot") || IsOpen("BtnsAddScord") || IsOpen("BtnsPlay"); };
  const auto isCard = [] { return gKeyFocus && gKeyFocus->Parent()->name == "Face"; };
  SitDown();
  // The first press chooses nothing, so the loop below can count on a lit button for its answers.
  press();   // brings the light
  while (!IsOpen("BtnsPlay")) {
    Pass(0.25f);
    if (isAsked()) press();
  }
  gLight.Move({0, -1});
  ASSERT_TRUE(isCard());
  const float height = gKeyFocus->Parent()->position.y;
  press();
  Pass(0.25f);
  EXPECT_NE(gKeyFocus->Parent()->position.y, height) << "it is raised, or lowered if the table had raised it";

  // Time passes in the loop's own step, so it also passes in the rounds that are skipped because
  // he isn't asked to play.
  for (int i = 0; i < 1200 && !IsOpen("PnlReport"); ++i, Pass(0.25f)) {
    if (!IsOpen("BtnsPlay")) continue;
    // If a card has the light but the cards can already be played, one move up must reach the
    // button. In all other cases he presses what is lit.
    if (IsOn("BtnPlay") && isCard()) {
      gLight.Move({0, 1});
      EXPECT_EQ(gKeyFocus->name, "BtnPlay");
    }
    press();
  }
  EXPECT_TRUE(IsOpen("PnlReport"));
}

TEST_F(CardGame, AHandCanBeOpenFromTheStart) {
  SitDown("BtnBeginBright");
  Pass(4);
  EXPECT_TRUE(Datas<Landlord>().GetLandPlayer(room.role)->Is_Bright);
}

// Both neighbours' lists show it, but there is only one.
TEST_F(CardGame, WhoHasThrownHisLastOneBuysNoneUnread) {
  SitDown();
  Pass(3);
  StdDDZFastBuy offer = *FirstRow(&StdDDZFastBuy::BuyType, 0);
  // Without the waiting time the throws can follow each other directly.
  offer.UseCD = 0;
  SetMetaData(offer);
  const std::uint32_t thing = std::uint32_t(offer.BuyId);
  // All but one are taken away, so the first throw uses up the last.
  standin::TakeAll(room, {{thing, Datas<Storage>().GetStuffCountByStdID(thing) - 1}});
  const auto throwAt = [&](const char* seat) {
    Touch(&CellOf(table(), Format("{0}/PnlProps/Grid", seat), 0));
    Pass(0.5f);
  };
  // Both lists are opened before anything is thrown, so the second still shows the one that the
  // first throw uses.
  for (const char* seat : {"UpPlayerInfo/TexHead", "NextPlayerInfo/TexHead"}) {
    Touch(table(), seat);
    Pass(0.5f);
  }
  throwAt("UpPlayerInfo");
  EXPECT_EQ(CountSent(CSM_DDZ_ARENA_USE_ITEM), 1);
  throwAt("NextPlayerInfo");
  EXPECT_EQ(CountSent(CSM_DDZ_ARENA_BUY_USE_ITEM), 0);
  throwAt("NextPlayerInfo");
  EXPECT_EQ(CountSent(CSM_DDZ_ARENA_BUY_USE_ITEM), 1) << "now he has read the price";
  ForgetSetMetaData();
}

TEST_F(CardGame, WhomTheLobbyStillLooksForSeesTheClockAgain) {
  Queue();
  Pass(1);
  // The search is called off by the server and not by him, so he stays in the queue and only his
  // clock starts again.
  Dispatch(SCM_DDZ_CANCEL_MATCH, "");
  Pass(0.5f);
  EXPECT_EQ(TextOf(table(), "PnlWait/LblTime"), "00:00") << "it has begun anew";
  EXPECT_TRUE(IsOpen("PnlWait"));
}

TEST_F(CardGame, WhoLeavesTheQueueIsNotSeated) {
  Queue();
  EXPECT_TRUE(IsOpen("PnlWait"));
  Pass(1);
  Dispatch(SCM_DDZ_MATCH_ENTER, "");   // he still waits
  Pass(0.7f);
  // About 2.2 seconds have passed, 0.5, 1 and 0.7, and the clock shows 2: the message in between
  // hasn't set it back.
  EXPECT_EQ(TextOf(table(), "PnlWait/LblTime"), "00:02");
  table().OnClose();
  Pass(0.5f);
  EXPECT_FALSE(table().IsVisible());
  EXPECT_EQ(CountSent(CSM_DDZ_MATCH_CANCEL), 1);
  // This is longer than SitDown waits for a seat. As he keeps all 20000, no room has taken its
  // charge.
  Pass(5);
  EXPECT_EQ(Beans(), 20000);
}

TEST_F(CardGame, InvitationsWaitUntilHeLeavesTheTable) {
  room.Send(PROTO_SOCIAL_TEAM::SCM_TEAM_INVITE,
            {.Inviter_Role = PROTO_SOCIAL_TEAM::stRole{.RoleID = "ann", .RoleName = "Ann"}, .TeamID = "1"});
  const auto& list = GetUI<InviteUILogic>();
  ShowTeamInviteUI();
  EXPECT_TRUE(list.IsVisible());
  Queue();
  EXPECT_FALSE(list.IsVisible()) << "it would lie over the kings' count";
  table().OnClose();
  Pass(0.5f);
  EXPECT_TRUE(list.IsVisible());
}

TEST_F(CardGame, ALineThatBreaksInTheDealLeadsBackToTheTable) {
  SitDown();
  PassUntil([this] { return IsOpen("LblCardCount"); }, 10);
  // The screen goes without his giving up the hand, and what he held has to come from the server's
  // answer.
  table().Close();   // the client is started again
  Pass(1);
  Send(CSM_DDZ_MATCH_INFO);
  Pass(1);
  Dispatch(PROTO_DDZ_ARENA_LOGIN::SM_ARENA_READY, "");
  Pass(0.5f);
  const auto hand = GetUIGameObject(*table().GetGameObject(), "MyOpenDealCardInfo/OpenDealCards");
  int cards = 0;
  // Cells stay in the row when unused, so only the active ones count as cards.
  for (const auto& cell : hand->Children()) cards += cell->IsActive();
  EXPECT_EQ(cards, 17);
}

TEST_F(CardGame, WhoStaysAtATableWhoseLineBrokeIsLedBackToHisHand) {
  SitDown();
  PassUntil([this] { return IsOpen("LblCardCount"); }, 10);
  PokerLandStage::DisConnect();
  PokerLandStage::OnConnectPokerServerFailed();
  Pass(1.5f);
  Touch(GetUI<MustReadDialogUI>(), "CancelButton");
  Pass(1);
  // The count includes the one from before the hand; the second shows that the client has asked
  // where his hand is.
  EXPECT_EQ(CountSent(CSM_DDZ_MATCH_INFO), 2) << "before the hand, and now";
  Dispatch(PROTO_DDZ_ARENA_LOGIN::SM_ARENA_READY, "");
  Pass(0.5f);
  EXPECT_TRUE(IsOpen("LblCardCount"));
}

TEST_F(CardGame, ATableThatIsFoundTooLateOpensAllTheSame) {
  SitDown();
  table().Close();
  Pass(0.5f);
  // The table's address comes when its screen is closed already, and must open it again.
  room.Send(SCM_DDZ_ARENA_SVR_ENTER,
            {.address_list = {TArenaAddress{.address = "127.0.0.1", .port = 1}}, .token = "hand"});
  Pass(0.5f);
  EXPECT_TRUE(table().IsVisible());
}

TEST_F(CardGame, ADearRoomOffersBeans) {
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 100);
  auto& hall = Open<LandMainUILogic>();
  Pass(0.5f);
  Touch(&CellOf(hall, "grdLevels", 2));
  Answer();
  EXPECT_TRUE(IsOpenByName("LandBuyTimeCardUILogic"));
  auto& offers = *UIByName("LandBuyTimeCardUILogic");
  Touch(offers, "btnBuy");
  Answer();
  // The 10000 from the offer are added to the 20000 he had.
  EXPECT_EQ(Beans(), 30000);
  EXPECT_FALSE(IsOpenByName("LandBuyTimeCardUILogic"));
}

TEST_F(CardGame, TheMostThatIsExchangedIsWhatHeCanPayFor) {
  constexpr std::uint32_t kVoucher = 2137;
  const auto most = [&] {
    auto& shop = Open<LandExchangeUILogic>();
    Pass(0.5f);
    SceneObject& goods = CellOf(shop, "grdExchange", 0);
    EXPECT_NE(GetUIGameObject(goods, "Prices")->GetBelow<Label>()[0]->text.find("20"), std::string::npos);
    Touch(GetUIGameObject(goods, "btnBuy"));
    Pass(0.5f);
    const UIBase& box = *UIByName("ComposeUILogic");
    Touch(box, "MaxNumButton");
    Pass(0.5f);
    const std::string count = GetUIComponet<InputField>(*box.GetGameObject(), "Count/Input")->Value();
    CloseByName("ComposeUILogic");
    Pass(0.5f);
    return count;
  };
  EXPECT_EQ(most(), "1") << "the server says what is missing";
  standin::Give(room, kVoucher, 45);   // 20 for each
  // 45 divided by 20 gives 2, and the 5 left over buy nothing.
  EXPECT_EQ(most(), "2");
}
