// What a touch does, row by row as docs/what-a-touch-does.md lists it. The stand-in answers after `delay` seconds.
#include <SDL_keycode.h>

#include "app/keys.h"
#include "core/doors/waiting.h"
#include "core/timers.h"
#include "data/global/ships/skill_growth.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/touch_count.h"
#include "handlers/shops/gold_exchange.h"
#include "handlers/shops/monday_shop.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "messages/PROTO_MONDAYSHOP.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SKILL.h"
#include "messages/WARSHIP.h"
#include "ships/skills/SkillUILogic.h"
#include "tests/fixtures/captain_here.h"
#include "ui/cells/prices.h"
#include "ui/common/PopUp.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/framework/touch.h"
#include "ui/gamepad/light.h"
#include "ui/gamepad/menu_keys.h"

namespace {
struct DrawStand : Screen {   // its prizes are shown at once
  void OnDraw();
  Click mDraw{this, "Draw", &DrawStand::OnDraw};
};
const TemplateOf<DrawStand> kDrawStand{"DrawStand"};
struct DrawnPrize : PopUp {   // one after the other
  void OnNext() {
    // Each touch takes one prize away, and the last one closes the window.
    if (--left == 0) Close();
  }
  Click mNext{this, "Next", &DrawnPrize::OnNext};
  int left = 1;
};
const TemplateOf<DrawnPrize> kDrawnPrize{"DrawnPrize"};
void DrawStand::OnDraw() {
  SendServerExchangeGoldType(1);
  Open<DrawnPrize>();
}

struct MarketStall : Screen {   // its button says what others make of it
  void OnBuy() { SendServerExchangeGoldType(1); }
  Click mBuy{this, "Buy", &MarketStall::OnBuy};
};
const TemplateOf<MarketStall> kMarketStall{"MarketStall"};
struct CostlyStall : Screen {
  void OnAsk() {
    const auto buy = [] { SendServerExchangeGoldType(1); };
    // Nothing is sent by Ask itself. The request goes out with OK, and AtPrice ties the price of
    // 500 to that button.
    ShowDialog(DialogData("Buy it?", "OK", AtPrice([] { return 500; }, buy), "No"));
  }
  Click mAsk{this, "Ask", &CostlyStall::OnAsk};
};
const TemplateOf<CostlyStall> kCostlyStall{"CostlyStall"};
struct StallWindow : PopUp {   // closes as he buys
  void OnBuy() {
    SendServerExchangeGoldType(1);
    // Closes in the same call that sends. If the request has to be asked about first, the window
    // must stay as well.
    Close();
  }
  Click mBuy{this, "Buy", &StallWindow::OnBuy};
};
const TemplateOf<StallWindow> kStallWindow{"StallWindow"};

// Three classes from one body, since pages of one class couldn't be stacked as three different
// screens.
template <int N>
struct Storey : Screen {
  Click mBack{this, "Back", &Storey::Close};
};
const TemplateOf<Storey<1>> kFirst{"FirstStorey"};
const TemplateOf<Storey<2>> kSecond{"SecondStorey"};
const TemplateOf<Storey<3>> kThird{"ThirdStorey"};

struct Touches : CaptainHere {
  Touches() {
    AddTemplates(
        "@ DrawStand page\n  Draw button at=0,0\n@ DrawnPrize popup size=600,500\n  Next button at=0,0\n"
        "@ MarketStall new page\n  Buy button=primary at=0,0\n    Label label\n    About label text=About at=0,200 "
        "size=90,20\n  "
        "Price stack at=0,60\n@ StallWindow popup "
        "size=600,500\n  Buy "
        "button "
        "at=0,0\n"
        "@ CostlyStall page\n  Ask button at=106,-120\n@ FirstStorey page\n  Back button=back at=0,0\n@ SecondStorey "
        "page\n  Back button=back at=0,0\n"
        "@ ThirdStorey page\n  Back button=back at=0,0\n",
        "test.ui");
    gLink.hideWaiting = HideWaitingUI;
    // The old function is copied into `answer` before the new one takes its place. Calling
    // gLink.send from inside would only call this function again.
    gLink.send = [this, answer = gLink.send](Command command, const std::string& body) {
      commands.push_back(command);
      // Copies everything: `body` is a reference and may be gone when the timer fires. The delay
      // is read as the command is sent, so changing it later touches no answer already on its way.
      GameManager::TimeManager().RegisteTime(delay, [=] { answer(command, body); });
    };
    Open<MarketStall>();
    TapAfter(0.5f);   // what comes from now on is asked for, or not
    Pass(2);
    commands.clear();
  }
  // Counts what was sent, whether or not an answer has come.
  int Paid(Command command = PROTO_EXCHANGE_GOLD::CM_EXCHANGE_TYPE) const {
    return int(std::ranges::count(commands, command));
  }
  void TapAfter(float pause, glm::vec2 place = {0, 0}) {
    // Steps of 0.02 s, fine enough for pauses that differ by a few hundredths.
    Pass(pause, 0.02f);
    PointerDown(0, place);
    PointerUp(0, place);
  }
  // The name is asked first, so GetUI is reached only if the dialog is open.
  static bool IsAsked() { return IsOpenByName("DialogUILogic") && GetUI<DialogUILogic>().IsVisible(); }
  float delay = 0.05f;
  List<Command> commands;
};
}

TEST_F(Touches, TwoOnADrawPayOnceAndLeaveItsPrizeOpen) {
  Open<DrawStand>();
  TapAfter(1);
  // Next stands where Draw was, and one touch would close the prize. A tap so soon after it came
  // must do nothing.
  TapAfter(0.25f);
  Pass(1);
  EXPECT_EQ(Paid(), 1);
  EXPECT_TRUE(GetUI<DrawnPrize>().IsVisible());
}

TEST_F(Touches, ThreeInOneGoPayOnce) {
  // The answer comes after 0.05 s, so the second and third tap can't be stopped merely by waiting
  // for it.
  for (int i = 0; i < 3; ++i) TapAfter(0.34f);
  Pass(2);
  EXPECT_EQ(Paid(), 1);
}

TEST_F(Touches, ThreeOnBackLeaveThreePages) {
  // Once by taps and once by the back key. Unlike a payment, each of three quick steps back has to
  // count.
  for (const bool isByKey : {false, true}) {
    Open<Storey<1>>();
    Open<Storey<2>>();
    Open<Storey<3>>();
    Pass(2);
    const glm::vec2 back = PlaceOnScreen(GetUI<Storey<3>>().mBack.Object());
    for (int i = 0; i < 3; ++i) {
      isByKey ? GameManager::UIManager().BackUIFrame() : TapAfter(0, back);
      Pass(0.33f);
    }
    EXPECT_TRUE(GetUI<MarketStall>().IsVisible()) << isByKey;
    // The stall's Buy stands where the Back buttons were, so one tap too many would have paid.
    EXPECT_EQ(Paid(), 0);
  }
}

TEST_F(Touches, WhoStopsAsTheWheelTurnsHasBoughtOnce) {
  // The answer to the first tap comes after the fifth, which falls 1.6 s later.
  delay = 3;
  for (int i = 0; i < 5; ++i) TapAfter(0.4f);
  EXPECT_TRUE(IsWaitingUIVisible());
  EXPECT_EQ(std::ranges::count(Toasts(), Localise("ID_webShopBuyAgainNotice")), 0) << "nothing is said about it";
  Pass(5);
  EXPECT_EQ(Paid(), 1);
}

TEST_F(Touches, FromTheFifthSecondOnHeIsAskedUntilTheAnswerComes) {
  delay = 12;
  TapAfter(1);
  // 4.9 s after the first tap this one is simply ignored. The next, at 5.9 s, opens the question.
  TapAfter(4.9f);
  EXPECT_FALSE(IsAsked());
  TapAfter(1);
  Pass(0.5f);
  EXPECT_TRUE(IsAsked());
  EXPECT_EQ(TextOf(GetUI<DialogUILogic>(), "Description"), Localise("ID_PayAgain"));
  // More than 12 s have passed now. The answer has come and takes the question away, since nothing
  // is left to decide.
  Pass(7);
  EXPECT_FALSE(IsAsked());
  EXPECT_EQ(Paid(), 1);
}

TEST_F(Touches, AfterALostLineHeHasBoughtOnce) {
  Open<StallWindow>();
  Pass(1);
  // In effect no answer at all: the line is lost before it comes.
  delay = 1000;
  Touch(GetUI<StallWindow>(), "Buy");
  Open<StallWindow>();
  Pass(4);
  room.Send(PROTO_ROOM_MAIN::SM_READY, {.serverid = 1, .version = "1.0"});
  // Touched between SM_READY and SM_DATA_END, while the new connection is still telling what he
  // owns. Nothing may be sent a second time.
  Touch(GetUI<StallWindow>(), "Buy");
  Pass(1);
  EXPECT_EQ(Paid(), 1);
  room.Send(PROTO_ROOM_MAIN::SM_DATA_END);
  Pass(1);
  EXPECT_FALSE(GetUI<StallWindow>().IsVisible());
}

TEST_F(Touches, WhoTapsTenPrizesAwayDrawsAgainAfterAPause) {
  Open<DrawStand>();
  TapAfter(1);
  Pass(1);
  GetUI<DrawnPrize>().left = 10;
  // At 0.4 s apart at most every second tap is heard, seven of the fourteen, so the ten prizes
  // can't all be gone yet.
  for (int i = 0; i < 14; ++i) TapAfter(0.4f);   // a button hears one in half a second
  GetUI<DrawnPrize>().left = 1;
  // One of these closes the last prize, and those after it land on Draw. They belong to the same
  // run of taps and must not pay.
  for (int i = 0; i < 4; ++i) TapAfter(0.4f);
  EXPECT_FALSE(GetUI<DrawnPrize>().IsVisible());
  EXPECT_EQ(Paid(), 1);
  TapAfter(0.6f);
  EXPECT_EQ(Paid(), 2);
}

TEST_F(Touches, WhatComesGoesOrChangesByItselfHearsNothingAtFirst) {
  auto& stall = GetUI<MarketStall>();
  const auto say = [&](const char* price) { StandsFor(stall.mBuy.Object(), std::string(price)); };
  say("500");
  bool isOver = false;
  // The order matters: the page that opens is the one that closes next, and the question stays
  // until isOver ends it.
  const std::pair<const char*, std::function<void()>> news[] = {
      {"others raise the price", [&] { say("600"); }},
      {"a page opens", [] { Open<DrawStand>(); }},
      {"it closes", [] { GetUI<DrawStand>().Close(); }},
      {"a question",
       [&] {
         ShowDialog(DialogData("Buy it?", "OK", [] { SendServerExchangeGoldType(1); }, "No"), [&] { return !isOver; });
       }},
      {"its time is over", [&] { isOver = true; }}};
  for (const auto& [what, happens] : news) {
    Pass(3);
    happens();
    Pass(0.15f);
    // Taps where money could be spent at that moment: on OK while the question is open, else on
    // the button in the middle.
    const glm::vec2 place =
        IsAsked() ? PlaceOnScreen(*GetUIGameObject(*GetUI<DialogUILogic>().GetGameObject(), "OKButton")) : glm::vec2(0);
    PointerDown(0, place);
    PointerUp(0, place);
    Pass(0.3f);
    EXPECT_EQ(Paid(), 0) << what;
  }
  TapAfter(0.6f);
  EXPECT_EQ(Paid(), 1) << "he sees it, and touches again";
}

TEST_F(Touches, OnlyWhatComesToTheSamePlaceIsNews) {
  SceneObject& row = GetUI<MarketStall>().mBuy.Object();
  const struct {
    int id;
    float by;   // it was scrolled
    bool isNews;
    const char* what;
  } steps[] = {{1, 0, false, "the first"}, {1, 0, false, "drawn again"}, {2, 0, true, "another one"},
               {3, 80, false, "scrolled"}, {0, 0, true, "nobody"},       {4, 0, false, "where nobody was"}};
  for (const auto& [id, by, isNews, what] : steps) {
    // Lets the rest from the step before run out, or it would be taken for news of this one.
    Pass(1);
    row.position.y += by;
    StandsFor(row, id);
    EXPECT_EQ(IsResting(row), isNews) << what;
  }
}

TEST_F(Touches, WhatHeCannotHaveReadAsksBeforeItTakesMoney) {
  auto& stall = GetUI<MarketStall>();
  // The button stood for something free and now costs money, although he never touched it in
  // between.
  const auto takeLastFree = [&] {
    for (const char* price : {"free", "money"}) StandsFor(stall.mBuy.Object(), std::string(price));
  };
  // A case asks only if the pause is shorter than `asks`: at 1.5 the taps after 0.55 s and 1.4 s
  // are asked about and the one after 1.6 s pays. With 0 none is asked about, with 1000 each of
  // them.
  const struct {
    const char* what;
    glm::vec2 first;   // he touches there
    std::function<void()> happens;
    float asks;   // for so many seconds
  } cases[] = {{"another button has come there", {0, 0}, [] { Open<StallWindow>(); }, 1.5f},
               {"it has come elsewhere", {300, 0}, [] { Open<StallWindow>(); }, 0},
               {"the same button", {0, 0}, [] {}, 0},
               {"it said Free", {0, 0}, [&] { stall.mBuy.SetText("500"); }, 1.5f},
               {"only a figure has changed", {0, 0}, [&] { stall.mBuy.SetText("Free: 2"); }, 0},
               {"he took the last free one elsewhere", {300, 0}, takeLastFree, 1000}};
  for (const auto& [what, first, happens, asks] : cases)
    for (const float pause : {0.55f, 1.4f, 1.6f}) {
      // A tap away from the button, so that no case begins with the last touch of the one before.
      TapAfter(2, {300, 0});
      stall.mBuy.SetText("Free: 3");
      TapAfter(2, first);
      happens();
      const int paid = Paid();
      TapAfter(pause);
      Pass(0.3f);
      EXPECT_EQ(IsAsked(), pause < asks) << what << pause;
      // Either he is asked or he has paid, never both and never neither.
      EXPECT_EQ(Paid() - paid, !IsAsked()) << what << pause;
      if (IsAsked()) GetUI<DialogUILogic>().Close();
      if (IsOpenByName("StallWindow")) GetUI<StallWindow>().Close();
    }
}

TEST_F(Touches, TheLastFreeOneMayGoWhileHisFingerIsDown) {
  SceneObject& buy = GetUI<MarketStall>().mBuy.Object();
  StandsFor(buy, std::string("free"));
  TapAfter(1);
  // 0.42 s and then 0.12 s: the finger goes down before half a second has passed since the first
  // tap, and lifts after it. The price changes in between, so the release has to ask although the
  // press began on something free.
  Pass(0.42f, 0.02f);
  PointerDown(0, {0, 0});
  StandsFor(buy, std::string("500"));   // the answer to the first
  Pass(0.12f, 0.02f);
  PointerUp(0, {0, 0});
  EXPECT_EQ(Paid(), 1);
  Pass(0.3f);
  EXPECT_TRUE(IsAsked());
}

TEST_F(Touches, AWindowThatClosesAsItSellsIsThereToBeReadUntilHeAgrees) {
  for (const std::string answer : {"CancelButton", "OKButton"}) {
    // Pays at the stall first. The window then opens with its own Buy under the same finger, which
    // is what brings up the question.
    TapAfter(2);
    Open<StallWindow>();
    TapAfter(0.6f);
    Pass(1.1f);
    ASSERT_TRUE(IsAsked());
    EXPECT_TRUE(GetUI<StallWindow>().IsVisible());
    Touch(GetUI<DialogUILogic>(), answer);
    Pass(1);
    // Cancel leaves the window as it was. OK lets the request go and the window close, as OnBuy
    // would have done at once.
    EXPECT_EQ(GetUI<StallWindow>().IsVisible(), answer == "CancelButton");
    if (GetUI<StallWindow>().IsVisible()) GetUI<StallWindow>().Close();
  }
}

TEST_F(Touches, TheQuestionRepeatsWhatStandsOnTheButtonAndItsPriceBeside) {
  SetLocalText("ID_PayFor", "{0}: go on?");
  SetLocalText("ID_PayThis", "{0} for {1}?");
  SetLocalText("ID_PayAtAll", "Go on?");
  auto& stall = GetUI<MarketStall>();
  SetLocalText("ID_Gold", "Gold");
  SceneObject& beside = GetUIGameObject(*stall.GetGameObject(), "Price")->NewChild("Amount");
  // Beside the button, a plain "3 left" is no price, but a number at the button's own height is
  // read along with its words. Colour codes are dropped, and so is the old price that is struck
  // out. Without any words the question is a general one.
  const struct {
    const char *words, *price;
    float y;   // where the price stands
    bool isPrice;
    const char* question;
  } cases[] = {{"Buy", "3 left", 60, false, "Buy: go on?"},
               {"Roll", "20", 0, false, "Roll 20: go on?"},
               {"[ff0000]Rank Up[-]", "453,600", 60, true, "Rank Up for 453,600 Gold?"},
               {"进阶", "[s]50,4000[/s] [ff0000]45,3600[-]", 60, true, "进阶 for 45,3600 Gold?"},
               {"", "", 60, true, "Go on?"}};
  beside.Add<Label>();
  // The two rows without a currency come first: the label is shared by all, and a currency once
  // named isn't taken off it for them.
  for (const auto& [words, price, y, isPrice, question] : cases) {
    TapAfter(2, {300, 0});
    stall.mBuy.SetText("Free");
    TapAfter(2);
    // He last tapped on "Free", and now the button says something else. That makes the next tap a
    // question.
    stall.mBuy.SetText(words);
    beside.Get<Label>()->text = price;
    beside.position.y = y - 60;   // its box is 60 above the button
    if (isPrice) NameCurrency(*beside.Get<Label>(), *price ? WARSHIP::ECurrencyType_Gold : 0);
    TapAfter(0.6f);
    Pass(0.3f);
    EXPECT_EQ(TextOf(GetUI<DialogUILogic>(), "Description"), question);
    GetUI<DialogUILogic>().Close();
  }
}

TEST_F(Touches, WhoKnowsTheGameGetsThroughBuyAndOkInOnePlace) {
  // Ask was put where the dialog has its OK, so one place serves for both.
  const glm::vec2 ok = PlaceOnScreen(Open<CostlyStall>().mAsk.Object());
  int paid = 0;
  for (const float pause : {0.55f, 0.7f, 0.9f}) {
    Pass(2);
    for (int i = 0; i < 6; ++i) TapAfter(pause, ok);
    Pass(0.5f);
    // Six taps are three rounds of Ask and OK, so three payments more for each pace.
    EXPECT_EQ(Paid(), paid += 3) << pause;
  }
  for (const float pause : {2.f, 0.25f}) TapAfter(pause, ok);
  Pass(0.5f);
  EXPECT_TRUE(IsAsked()) << "a double-click only opens the question";
  EXPECT_EQ(Paid(), paid);
}

TEST_F(Touches, AnOkUnderHisFingerWaitsIfHeCannotHaveReadWhatLedToIt) {
  SceneObject& ask = Open<CostlyStall>().mAsk.Object();
  const glm::vec2 ok = PlaceOnScreen(ask);
  Pass(2);
  // Free a moment ago and now for money, without a touch in between: he can't know the price yet.
  for (const char* price : {"free", "money"}) StandsFor(ask, std::string(price));
  // The first tap opens the question. The next two fall on its OK 0.7 s and 1.4 s later and must
  // not count; the one after the loop comes at 2.5 s and pays.
  for (int i = 0; i < 3; ++i) {
    TapAfter(0.6f, ok);
    Pass(0.1f);
    ASSERT_TRUE(IsAsked());
    EXPECT_EQ(Paid(), 0);
  }
  TapAfter(1, ok);
  Pass(0.5f);
  EXPECT_EQ(Paid(), 1);
  for (const float pause : {2.f, 0.6f}) TapAfter(pause, ok);
  Pass(0.5f);
  EXPECT_EQ(Paid(), 2) << "he knows by now that it isn't free";
}

TEST_F(Touches, PagesWaitForHisAnswerToAQuestionToo) {
  auto& stall = GetUI<MarketStall>();
  const struct {
    const char* what;
    std::function<void()> happens;
    bool isPaid;
  } cases[] = {{"OK", [] { Touch(GetUI<DialogUILogic>(), "OKButton"); }, true},
               {"Cancel", [] { Touch(GetUI<DialogUILogic>(), "CancelButton"); }, false},
               {"the price changes", [&] { StandsFor(stall.mBuy.Object(), std::string("600")); }, false}};
  delay = 1;
  for (const auto& [what, happens, isPaid] : cases) {
    // The name of the case serves as the new meaning of the button, so each round goes from free
    // to something unread and the tap leads to a question.
    for (const char* price : {"free", what}) StandsFor(stall.mBuy.Object(), std::string(price));
    TapAfter(0.6f);
    const int before = Paid();
    Pass(7);
    // Nothing has been sent yet, but a page that waits for the payment must go on waiting as long
    // as the question is open.
    EXPECT_TRUE(IsPaying()) << what;
    happens();
    // The answer takes a second. After OK the payment runs through all of these steps; after
    // Cancel or a new price it must be over at the first.
    for (float waited = 0; waited < 0.9f; waited += 0.1f) {
      Pass(0.1f);
      EXPECT_EQ(IsPaying(), isPaid) << what << waited;
    }
    Pass(1);
    EXPECT_FALSE(IsPaying() || IsAsked()) << what;
    EXPECT_EQ(Paid() - before, isPaid) << what;
  }
}

TEST_F(Touches, WhatTheGameSendsLaterIsNotAskedAbout) {
  TapAfter(2, {300, 0});
  // Set by hand as if his last touch had been on something unread. By the time the request goes
  // out that touch is 0.6 s old, so the request isn't taken for its result.
  gWasUnread = gWasUnchosen = true;
  Pass(0.6f);
  SendServerExchangeGoldType(1);
  EXPECT_EQ(Paid(), 1);
}

TEST_F(Touches, OneMayTakeSeveralRequests) {
  delay = 1;
  SendServerExchangeGoldType(1);
  // Sent before the first has its answer. Requests made in one go belong together, and the second
  // must not be held back as a repetition.
  SendModayShopBuyRequest(1, 1);
  EXPECT_EQ(Paid() + Paid(PROTO_MONDAYSHOP::CM_BUY), 2);
}

TEST_F(Touches, WhoBuysSomethingElseReadsThatHeHasToWait) {
  Open<StallWindow>();
  Pass(1);
  delay = 1000;
  Touch(GetUI<StallWindow>(), "Buy");
  Pass(1);
  // The first try comes a second after the unanswered purchase and is held back, the second one
  // some five seconds later and goes out. He reads the notice both times.
  for (const int sent : {0, 1}) {   // the server never says a word
    // Counts as a new touch; without it the request would pass as part of the one before.
    ++gTouches;
    SendModayShopBuyRequest(1, 1);
    EXPECT_EQ(Paid(PROTO_MONDAYSHOP::CM_BUY), sent);
    EXPECT_EQ(Toasts().back(), Localise("ID_webShopBuyAgainNotice"));
    Pass(5);
  }
}

TEST_F(Touches, EnterClicksWhatIsLit) {
  auto& stall = GetUI<MarketStall>();
  gLight.Lead(stall.mBuy.Object());
  delay = 3;
  // Presses 0.6 s apart, all before the answer at 3 s: a key must pay no more often than a finger.
  for (int i = 0; i < 3; ++i) {
    gLight.Press();
    gLight.Release();
    Pass(0.6f);
  }
  EXPECT_EQ(Paid(), 1);
}

TEST_F(Touches, EnterAlonePaysNothing) {   // though it presses the golden button
  for (int i = 0; i < 3; ++i) {
    PressKey(SDLK_RETURN);
    ReleaseKey(SDLK_RETURN);
    gTaps.EndFrame();
    Pass(1.1f);
  }
  EXPECT_EQ(Paid(), 0);
}

namespace {
struct SkillTouches : Touches {
  SkillTouches() {
    using namespace PROTO_SKILL;
    // Plenty of gold, and set before Login, so that a raise can't fail for lack of it.
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold = 50000000;
    Login();
    room.Tell(SM_SKILL_LIST_SHOW);
    room.Tell(SM_SKILL_LIST);
    room.Tell(SM_SEL_SKILLTEAM_LIST);
    auto& page = Open<SkillUILogic>(1);
    Pass(0.5f);
    page.OpenSkill(kSkill);
    Pass(1);
    // The button can be found only once the skill is open, and its place is taken after a second,
    // when the page has settled.
    button = *ReachPoint(*GetUIGameObject(*page.GetGameObject(), "ShengJiButton"));
    delay = 0.3f;
    before = Level();
  }
  static int Level() { return PlayerSkill(kSkill).Level(); }
  static constexpr int kSkill = 20103;
  glm::vec2 button{0};
  int before = 0;
};
}
TEST_F(SkillTouches, RaiseItEachTime) {
  for (int i = 0; i < 10; ++i) {
    PointerDown(0, button);
    PointerUp(0, button);
    // Longer than the answer's 0.3 s, so each tap meets a finished request and counts.
    Pass(0.6f);
  }
  EXPECT_EQ(Level() - before, 10);
  EXPECT_EQ(std::ranges::count(Toasts(), Localise("ID_webShopBuyAgainNotice")), 0);
}
TEST_F(SkillTouches, HeldRaiseItAfterEachAnswer) {
  delay = 0.9f;
  PointerDown(0, button);
  // Each raise waits 0.9 s for its answer before the next is sent, which leaves room for four or
  // five in this time.
  Pass(5);
  PointerUp(0, button);
  const int sent = Paid(PROTO_SKILL::CM_SKILL_LEVELUP);
  EXPECT_GE(sent, 4);
  EXPECT_LE(sent, 5);
  // Lets the answer to the last request arrive, so that levels and requests can be compared.
  Pass(1);
  EXPECT_EQ(Level() - before, sent);
}
TEST_F(SkillTouches, HeldUnreadAskOnce) {
  // Marks what lies under the finger as changed from free to paid, so that holding it may not
  // spend anything.
  for (const char* price : {"free", "money"}) StandsFor(*ObjectAt(button), std::string(price));
  PointerDown(0, button);
  Pass(5);
  PointerUp(0, button);
  Pass(0.5f);
  EXPECT_EQ(Paid(PROTO_SKILL::CM_SKILL_LEVELUP), 0);
  // However long he held it, a single OK sends a single request.
  Confirm();
  Pass(1);
  EXPECT_EQ(Paid(PROTO_SKILL::CM_SKILL_LEVELUP), 1);
}
