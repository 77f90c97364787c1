// What Enter and a gamepad's A press: all is played by both.
#include "ui/gamepad/light.h"

#include <SDL_keycode.h>

#include "app/keys.h"
#include "core/doors/dialogs.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/controls.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_SHOP.h"
#include "tests/fixtures/lobby.h"
#include "ui/framework/singletons.h"
#include "ui/framework/touch.h"
#include "ui/gamepad/InputUIConnector.h"
#include "ui/gamepad/question.h"
#include "ui/lists/TagUI.h"

using PROTO_SHOP::CM_SHOP_BUY;

namespace {
// The places matter as much as the names, because the tests steer from one control to the next. In
// LightShop, Buy is in the middle, Help to its left and Ask to its right. In LightDays, Draw
// stands between Gold and Oil but 71 units off their line (-176 against -105).
constexpr auto kLightPages = R"(
@ LightShop   page
  Help        button at=-300,200
  Buy         button=primary at=0,0
  Ask         button at=300,0
  Sell        button at=300,-200
@ LightPrizes hidden panel
  Ground      tap fill
  Prize       tap at=0,0 size=90,90
  Words       label text=Tap at=0,-200 PadStart
@ LightStory  hidden panel
  Ground      tap fill
@ LightDays   page
  Months      grid cols=1 cell=150,50 at=-520,200 size=150,150
    Template  tap size=150,50
      Label   label
  Day         tap at=0,200 size=120,190
    Claim     sprite=primary size=100,30 at=0,-70
  Send        button=primary at=300,200
  Shop        tap at=-533,-255 size=176,54
  Goods       tap at=-328,-206 size=200,280
  Gold        tap at=80,-105 size=66,80
  Draw        button=primary at=294,-176 size=172,40
  Oil         tap at=508,-105 size=66,80
)";

void Buy() { Send(CM_SHOP_BUY, {}); }

struct LightPrizes : Screen {   // one after the other
  void ShowNext() {
    // The count goes up before it is compared: from 0, nine presses leave the window open and the
    // tenth closes it. A test that sets seen to 9 needs just one press.
    if (++seen == 10) Close();
  }
  Click mGround{this, "Ground", &LightPrizes::ShowNext}, mPrize{this, "Prize", [] {}};
  int seen = 0;
};
const TemplateOf<LightPrizes> kPrizes{"LightPrizes"};

struct LightStory : Screen {
  Click mGround{this, "Ground", &LightStory::Close};
};
const TemplateOf<LightStory> kStory{"LightStory"};

struct LightDays : Screen {
  void OnMonth(int) {}
  TagUI<LabelledTag> mMonths{this, "Months", &LightDays::OnMonth};
  Click mDay{this, "Day", [] {}}, mSend{this, "Send", [] {}}, mDraw{this, "Draw", [] {}};
  // The handlers are empty because only the place and look of these controls matter to the tests.
  Click mShop{this, "Shop", [] {}}, mGoods{this, "Goods", [] {}}, mGold{this, "Gold", [] {}}, mOil{this, "Oil", [] {}};
  Node mClaim{this, "Claim"};
};
const TemplateOf<LightDays> kDays{"LightDays"};

struct LightShop : Screen {
  void OnBuy() {
    // Here Buy runs only as the answer to the question. The method ends at this line, so no prizes
    // open on this path.
    if (takesMoney) return AskToPay("A card", "¥ 30", Buy, [] {});
    Buy();
    // Open can hand back the screen of last time with its old count, so the count starts anew with
    // each purchase.
    if (hasPrizes) Open<LightPrizes>().seen = 0;
  }
  Click mHelp{this, "Help", [] { Open<LightStory>(); }}, mBuy{this, "Buy", &LightShop::OnBuy};
  // Ask and Sell open questions with the same button names. Ask's is an ordinary one, Sell's warns
  // of a loss, and the tests expect the light on a different answer in each.
  Click mAsk{this, "Ask", [] { ShowDialog(DialogData("Buy it?", "Yes", Buy, "No")); }};
  Click mSell{this, "Sell", [] { AskBeforeLosing("Sell it?", {}); }};
  void OnPress(SceneObject&, bool isPressed) { isHeld = isPressed; }
  bool hasPrizes = false, takesMoney = false, isHeld = false;
};
const TemplateOf<LightShop> kShop{"LightShop"};

// Each test runs twice, once with the keyboard and once with the gamepad. What it expects is the
// same for both hands.
struct Light : Lobby, testing::TestWithParam<Hand> {
  Light() {
    TSingleton<InputUIConnector>::Reset();   // another test may have taken its gamepad away
    InputUIConnector::Instance();
    AddTemplates(kLightPages, "test.ui");
    Receive(PROTO_DIAMOND::SM_DIAMOND, {.Diamond = mDiamonds});
    shop = &Open<LightShop>();
    Pass(1);
  }
  ~Light() override {
    // Both singletons outlive the fixture, so a gamepad they know of would still be there in the
    // next test.
    TSingleton<InputUIConnector>::Reset();
    TSingleton<InputManagerCompat>::Reset();
  }

  // Each tells what is lit a second later: "Buy", or "(Buy)" if the page has lit it.
  std::string Press(float pause = 1) { return Play(SDLK_RETURN, {.buttons = {true}}, pause); }
  std::string GoBack() { return Play(SDLK_ESCAPE, {.buttons = {false, true}}, 1); }
  // Unlike Play, this doesn't let go by itself, so a test can let time pass while the button is
  // down.
  void Hold(bool isDown) {
    if (GetParam() == Hand::Pad) return TSingleton<InputManagerCompat>::GetInstance().Update({.buttons = {isDown}});
    isDown ? PressKey(SDLK_RETURN) : ReleaseKey(SDLK_RETURN);
  }
  std::string Left() { return Play(SDLK_LEFT, {.dpad = {-1, 0}}, 1); }
  std::string Right() { return Play(SDLK_RIGHT, {.dpad = {1, 0}}, 1); }
  std::string Lit() const {
    const std::string name = gKeyFocus ? gKeyFocus->name : "";
    // Brackets mark a light that the page has put there and the player hasn't led. An empty name
    // gets none, so that "nothing lit" reads "" and not "()".
    return gLight.IsLed() || name.empty() ? name : "(" + name + ")";
  }
  // Counts the purchases since the last call and forgets them, so that none is counted twice. The
  // answer takes 10 diamonds however many were sent: 1000 becomes 990.
  int TakeBought() {   // the server has taken the money
    const int bought = CountSent(CM_SHOP_BUY);
    ForgetSent();
    if (bought) Receive(PROTO_DIAMOND::SM_DIAMOND, {.Diamond = mDiamonds -= 10});
    Pass(1);
    return bought;
  }
  LightShop* shop;

 private:
  // One short press, down and up with no time between, after which the pause passes. The gamepad's
  // empty second state is the release; without it the next press of the same button would look
  // like the same one held on.
  std::string Play(int key, const GamepadState& state, float pause) {
    if (GetParam() == Hand::Keys) {
      PressKey(key);
      ReleaseKey(key);
      gTaps.EndFrame();
    } else {
      TSingleton<InputManagerCompat>::GetInstance().Update(state);
      TSingleton<InputManagerCompat>::GetInstance().Update({});
    }
    Pass(pause);
    return Lit();
  }
  std::uint32_t mDiamonds = 1000;
};
INSTANTIATE_TEST_SUITE_P(By, Light, testing::Values(Hand::Keys, Hand::Pad));
}

TEST_P(Light, WhatAPageHasLitCostsNothingWithoutAQuestion) {
  EXPECT_EQ(Press(), "(Buy)") << "at first it only comes on";
  // Each round opens the question, where the page lights Cancel, and then presses Cancel. Somebody
  // who just keeps pressing never gets to OK.
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(Press(), "(CancelButton)");
    EXPECT_EQ(Press(), "(Buy)");
  }
  EXPECT_EQ(TakeBought(), 0);
  Press();
  EXPECT_EQ(Right(), "OKButton");
  EXPECT_EQ(Press(), "Buy") << "he has said that he means it";
  // His choice in the question now counts for the page too, so each press buys at once. A round
  // collects the purchase made before it, and the one from the last press is left uncounted.
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(TakeBought(), 1);
    Press();
  }
}

TEST_P(Light, APageBeginsAtWhatLooksGoldenWhateverItsPictureIsCalled) {
  shop->mBuy->normalSprite = "button_yellow";
  EXPECT_EQ(Press(), "(Buy)");
}

TEST_P(Light, APageBeginsAtACardWithGoldOnItAndElseAtTheChosenTab) {
  auto& days = Open<LightDays>();
  days.mMonths.SetCurTagIndex(1);
  days.mMonths.Fill(3, [](LabelledTag& tag, int i) { tag.mLabel->text = ToText(i); });
  days.mSend->SetState(Button::State::Disabled, true);   // it only says why not
  // Draw and Send both look golden. With one hidden and the other disabled, the gold left on the
  // page is Claim, which lies on Day and can't be pressed itself, so Day is lit.
  days.mDraw.SetActive(false);
  Pass(1);
  EXPECT_EQ(Press(), "(Day)");
  days.mClaim.SetActive(false);
  // Light and focus are global. Both are cleared so that the next press starts as on a page just
  // opened, this time with no gold on it.
  gLight = {};
  gKeyFocus = nullptr;
  Press();
  EXPECT_EQ(gKeyFocus, days.mMonths[1].GetGameObject());
}

TEST_P(Light, ItStaysInItsColumnAndPassesNothingGoldenBy) {
  auto& days = Open<LightDays>();
  Pass(1);
  gLight.Lead(days.mGoods.Object());
  gLight.Move({0, -1});
  EXPECT_EQ(Lit(), "Goods") << "the shops stand beside it";
  EXPECT_EQ(Left(), "Shop");
  // The straight way from Gold at 80 to Oil at 508 would miss Draw at 294, which is off the line.
  // Being golden, it is a stop in both directions.
  gLight.Lead(days.mGold.Object());
  EXPECT_EQ(Right(), "Draw");
  EXPECT_EQ(Right(), "Oil");
  EXPECT_EQ(Left(), "Draw");
}

TEST_P(Light, WhatHeHoldsIsHeldAsByAFinger) {
  EventListener::Get(shop->mHelp.Object()).onPress += {shop, &LightShop::OnPress};
  Press();
  Left();
  // The press is felt while the button is down, but the click, which opens the story, comes only
  // with the release.
  Hold(true);
  Pass(1);
  EXPECT_TRUE(shop->isHeld);
  EXPECT_FALSE(GetUI<LightStory>().IsVisible());
  Hold(false);
  Pass(0.1f);
  EXPECT_FALSE(shop->isHeld);
  EXPECT_TRUE(GetUI<LightStory>().IsVisible());
}

TEST_P(Light, ItsNextStepMayComeOnceTheServerHasAnswered) {
  shop->mBuy.SetActive(false);
  EXPECT_EQ(Press(), "(Help)");
  // The player has chosen nothing so far, so the light leaves Help for the golden button as soon
  // as that appears.
  shop->mBuy.SetActive(true);
  Pass(0.3f);
  EXPECT_EQ(Lit(), "(Buy)");
  // This press comes just after the light has moved. It must not open Buy's question, since
  // whoever pressed was still looking at Help.
  Press(0.1f);
  EXPECT_FALSE(gQuestions) << "it was meant for the other one";
  Left();
  shop->mBuy.SetActive(false);
  shop->mBuy.SetActive(true);
  Pass(1);
  EXPECT_EQ(Lit(), "Help") << "he has chosen";
}

TEST_P(Light, WhatHeHasChosenIsPressedAsByATouch) {
  Press();
  EXPECT_EQ(Left(), "Help");
  EXPECT_EQ(Left(), "Help");
  EXPECT_EQ(Right(), "Buy");
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Press(), "Buy");
    EXPECT_EQ(TakeBought(), 1);
  }
  shop->mHelp.SetActive(false);
  shop->mAsk.SetActive(false);
  shop->mSell.SetActive(false);
  // Forgets that he has led the light. Left then finds nothing to go to, yet Buy reads without
  // brackets: the attempt alone counts as choosing, and the next press buys unasked.
  gLight = {};
  Press();
  EXPECT_EQ(Left(), "Buy") << "nothing lies on that side";
  Press();
  EXPECT_EQ(TakeBought(), 1);
}

TEST_P(Light, OfAQuestionTheAnswerIsLitThatHeMeans) {
  Press();
  Right();
  EXPECT_EQ(Press(), "OKButton") << "he has asked for it";
  EXPECT_EQ(Press(), "Ask");
  EXPECT_EQ(TakeBought(), 1);
  gLight.Lead(shop->mSell.Object());
  EXPECT_EQ(Press(), "CancelButton") << "much is at stake";
  // The no takes his choice back, hence the brackets on Sell.
  EXPECT_EQ(Press(), "(Sell)") << "he has said no";
  shop->mBuy.SetActive(false);
  shop->mHelp.SetActive(false);
  shop->mSell.SetActive(false);
  Pass(1);
  EXPECT_EQ(Lit(), "(Ask)");
  EXPECT_EQ(Press(), "(CancelButton)") << "he hasn't chosen that";
}

TEST_P(Light, OfTwoQuestionsEachLightsItsOwnGoldenAnswer) {   // they have the same buttons
  Press();
  for (const auto& [button, answer] : {std::pair(&shop->mSell, "CancelButton"), {&shop->mAsk, "OKButton"}}) {
    gLight.Lead(button->Object());
    // Done by hand because Press looks only after its pause, and the answer has to be right in the
    // first frame after the release.
    Hold(true);
    Pass(0.3f);
    Hold(false);
    Frame();
    EXPECT_EQ(Lit(), answer) << "as it opens";
    Pass(1);
    EXPECT_EQ(Lit(), answer);
    // Closes this question before the next opens, as both use the same buttons.
    GoBack();
  }
}

TEST_P(Light, OfAQuestionAboutMoneyOneAnswerIsLitAndStaysLit) {
  shop->takesMoney = true;
  Press();
  // First the page has lit Buy, so Cancel is lit and nothing is bought. Then he has led the light
  // there himself, so OK is lit and one purchase follows.
  for (const bool hasChosen : {false, true}) {
    const std::string answer = hasChosen ? "OKButton" : "(CancelButton)";
    if (hasChosen) gLight.Lead(shop->mBuy.Object());
    EXPECT_EQ(Press(0.3f), answer) << "OK isn't ready yet";
    // By now OK has become ready, and that must not draw the light over to it.
    Pass(2);
    EXPECT_EQ(Lit(), answer);
    Press();
    EXPECT_EQ(TakeBought(), int(hasChosen));
  }
}

TEST_P(Light, AQuestionThatComesByItselfHearsNothingAtFirstAndThenNo) {
  const auto ask = [this](Ref<DialogData> question) {
    ShowDialog(question);
    Pass(0.3f);
    // Comes 0.3 seconds after the question and must not answer it: whoever pressed can't have read
    // it yet.
    Press(0.1f);
    EXPECT_TRUE(gQuestions);
    Pass(1);
    return Lit();
  };
  Press();
  for (const bool says : {false, true}) {
    EXPECT_EQ(ask(DialogData("Pay again?", "Yes", Buy, "No")), "(CancelButton)");
    // Going right to OK counts for this question only. Back on the page Buy is in brackets again,
    // although he has just bought.
    if (says) Right();
    EXPECT_EQ(Press(), "(Buy)") << "he has chosen nothing here";
    EXPECT_EQ(TakeBought(), int(says));
  }
  // Quit does something of its own, unlike the plain "No" above. Where both answers have
  // consequences, the light begins at OK.
  EXPECT_EQ(ask(DialogData(
                "The line is lost", "Retry", [] {}, "Quit", [] {})),
            "(OKButton)")
      << "no answer leaves all as it is";
  Press();
  EXPECT_EQ(TakeBought(), 0);
}

TEST_P(Light, AsAWindowClosesTheLightIsWhereItWas) {
  Press();
  Left();
  Press();
  EXPECT_TRUE(GetUI<LightStory>().IsVisible());
  // The brackets show that Help is lit again but no longer counts as chosen.
  EXPECT_EQ(Press(), "(Help)") << "it had nothing to light but its ground";
  EXPECT_FALSE(GetUI<LightStory>().IsVisible());
  Press();
  EXPECT_EQ(GoBack(), "(Help)");
  EXPECT_FALSE(GetUI<LightStory>().IsVisible());
}

TEST_P(Light, WhoPressesOnAfterTenPrizesHasSeenThemAndPaysNothing) {
  shop->hasPrizes = true;
  Press();
  // Away and back again: Buy is now his own choice, and the next press buys without a question.
  Left();
  Right();
  // The light begins at the label marked PadStart and not at Prize, whose tap does nothing.
  // Presses therefore reach the ground and count the prizes.
  EXPECT_EQ(Press(), "(Words)");
  EXPECT_EQ(TakeBought(), 1);
  for (int seen = 0; seen < 10; ++seen) {
    EXPECT_EQ(GetUI<LightPrizes>().seen, seen);
    Press();
  }
  EXPECT_EQ(Lit(), "(Buy)");
  // These go back and forth between the question and its Cancel, so pressing on after the prizes
  // costs nothing.
  for (int i = 0; i < 10; ++i) Press();
  EXPECT_EQ(TakeBought(), 0);
}

TEST_P(Light, WhoHasSaidOkToAButtonAtThisPriceIsNotAskedAgainOnThisVisit) {
  const auto draw = [&](const char* price) {   // true: he is asked first
    // Ties the price to the button. A yes is remembered for the two together, so 900 is asked
    // about even after a yes to 600.
    StandsFor(shop->mBuy.Object(), std::string(price));
    Pass(1);
    Press();
    const bool isAsked = gQuestions > 0;
    if (isAsked) {
      Right();
      Press();
    }
    EXPECT_EQ(TakeBought(), 1);
    // Leaves one press until the prizes close. The light then comes back unchosen, so only the
    // remembered yes can spare him the next question.
    Open<LightPrizes>().seen = 9;
    Pass(1);
    EXPECT_EQ(Press(), "(Buy)");
    return isAsked;
  };
  Press();
  EXPECT_TRUE(draw("600"));
  EXPECT_FALSE(draw("600"));
  EXPECT_TRUE(draw("900"));
  shop->Close();
  Pass(1);
  Open<LightShop>();
  Pass(1);
  // He has said yes to 900 before, but closing the shop ended that visit.
  EXPECT_TRUE(draw("900"));
}

TEST_P(Light, ATouchPutsItOutAndAPressOnlyBringsItBack) {
  Press();
  Right();
  const glm::vec2 place = PlaceOnScreen(shop->mAsk.Object());
  PointerDown(0, place);
  Pass(0.1f);
  PointerUp(0, place);
  Pass(1);
  EXPECT_EQ(Lit(), "");
  // This press only lights the answer, with no brackets because his own touch opened the question.
  // The press after the check buys.
  EXPECT_EQ(Press(), "OKButton");
  EXPECT_EQ(TakeBought(), 0);
  Press();
  EXPECT_EQ(TakeBought(), 1);
}
