// What the keyboard does in menus: Tab, Enter, arrows, and the back key on what a screen has opened within itself.
#include "ui/gamepad/menu_keys.h"

#include <SDL_keycode.h>

#include "app/keys.h"
#include "core/doors/top_up.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/touch_count.h"
#include "tests/fixtures/interface.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/InputUIConnector.h"
#include "ui/gamepad/free_focus.h"
#include "ui/gamepad/paying.h"
#include "ui/gamepad/question.h"

namespace {
struct KeyForm : Screen {
  void OnOk() {
    heard += "ok ";
    wasHabit = IsHabit();
    if (offers) ShowDialog(Ref<TopUpOffer>(TopUpOffer("Top up?", "Yes", [this] { heard += "shop "; }, "No")));
    if (asks) ShowDialog(DialogData(question, "Yes", [this] { heard += "sure "; }, "No"));
  }
  void OnTaken() { heard += "taken "; }
  void OnOther() { heard += "other "; }
  void OnCloseInner() { mInner.SetActive(false); }
  void OnCloseList() { mList.SetActive(false); }
  void OnClose() override { heard += "closed "; }
  Click mOk{this, "Ok", &KeyForm::OnOk}, mOther{this, "Other", &KeyForm::OnOther};
  Node mInner{this, "Inner"}, mList{this, "List"};
  Click mCloseInner{this, "CloseInner", &KeyForm::OnCloseInner}, mBeside{this, "Beside", &KeyForm::OnCloseList};
  std::string heard;
  std::string question = "Sure?";
  bool asks = false, offers = false, wasHabit = false;
};
const TemplateOf<KeyForm> kForm{"KeyForm"};

struct KeyPrizes : Screen {
  Click mOk{this, "Prizes", &KeyPrizes::Close};
};
const TemplateOf<KeyPrizes> kPrizes{"KeyPrizes"};

struct KeyGift : Screen {
  Click mGround{this, "Ground", &KeyGift::Close}, mPrize{this, "Prize", [] {}};
};
const TemplateOf<KeyGift> kGift{"KeyGift"};

struct KeyCrate : Screen {
  void Open() {
    ++opened;
    ::Open<KeyPrizes>();
  }
  Click mOpen{this, "Open", &KeyCrate::Open}, mSkip{this, "Skip", &KeyCrate::Close};
  int opened = 0;
};
const TemplateOf<KeyCrate> kCrate{"KeyCrate"};

struct KeyDraws : Screen {
  Click mDraw{this, "Draw", [] {}}, mClaim{this, "Claim", [] {}};
  Child<Texture> mCost{this, "Key"}, mPrize{this, "Prize"};
};
const TemplateOf<KeyDraws> kDraws{"KeyDraws"};

struct KeyShips : Screen {   // whoever is chosen stands first
  void Choose() { std::swap(mSecondName->text, mFirstName->text); }
  Click mFirst{this, "Ship", [] {}}, mSecond{this, "Next/Ship", &KeyShips::Choose};
  Child<::Label> mFirstName{this, "Ship/Name"}, mSecondName{this, "Next/Ship/Name"};
};
const TemplateOf<KeyShips> kShips{"KeyShips"};

struct KeyRange : Screen {
  Child<PopupList> mRange{this, "Range"};
};
const TemplateOf<KeyRange> kRange{"KeyRange"};

struct MenuKeys : testing::Test {
  MenuKeys() : form(Open<KeyForm>()) {
    TSingleton<InputUIConnector>::Reset();   // another test may have taken its gamepad away
    mInterface.Pass(0.1f);
  }
  static Interface& WithTemplates(Interface& interface) {
    AddTemplates(
        "@ KeyForm page\n  Name input enter=Other\n  Other button\n  Secret input\n  Ok button=primary\n"
        "  Inner popup size=600,500 at=0,0 hidden\n    CloseInner button=close side=topright\n"
        "  List panel size=4,4 at=0,0 hidden\n    Beside tap at=0,0 size=3000,2000\n    Choice button at=0,0\n"
        "@ KeyGift screen\n  Ground tap fill\n  Prize tap at=0,0 size=90,90\n  Tip label at=0,-200 PadStart\n"
        "@ KeyCrate popup size=600,500\n  Fuel row\n    - sprite=oil size=24,24\n"
        "  Skip button text=Skip at=-100,-200\n  Open button=primary text=Open at=100,-200\n"
        "@ KeyDraws screen\n  Draw button at=0,0\n  Cost size=2,2 at=0,34\n    Key texture size=24,24\n    - label "
        "text=2\n"
        "  Claim button at=0,-200\n  Prize texture size=60,60 at=0,-166\n"
        "@ KeyShips popup size=600,500\n  Ship tap at=0,100 size=200,60\n    Name label text=A\n"
        "  Next size=2,2\n    Ship tap at=0,-100 size=200,60\n      Name label text=B\n"
        "@ KeyRange popup size=600,500\n  Range choice at=0,100\n"
        "@ KeyPrizes popup size=600,500\n  Prize tap size=90,90\n  Prizes button text=ID_OK\n",
        "test.ui");
    return interface;
  }
  std::string Key(int key, float pause = 1.1f) {
    PressKey(key);
    ReleaseKey(key);
    gTaps.EndFrame();
    mInterface.Pass(pause);
    return std::exchange(form.heard, "");
  }
  static std::string Lit() { return gKeyFocus && gKeyFocus == HoveredObject() ? gKeyFocus->name : ""; }
  Interface mInterface;
  Interface& mReady = WithTemplates(mInterface);
  KeyForm& form;
};
}

TEST_F(MenuKeys, TabGoesThroughTheFieldsAndEnterPressesWhatTheyName) {
  const auto selected = [] { return InputField::Selected() ? InputField::Selected()->Object().name : ""; };
  Key(SDLK_TAB);
  EXPECT_EQ(selected(), "Name");
  Key(SDLK_TAB);
  EXPECT_EQ(selected(), "Secret");
  Key(SDLK_TAB);
  EXPECT_EQ(selected(), "Name");
  EXPECT_EQ(Key(SDLK_RETURN), "other ");
  EXPECT_EQ(selected(), "Name") << "he may go on";
  Key(SDLK_TAB);
  EXPECT_EQ(Key(SDLK_RETURN), "");
  EXPECT_EQ(selected() + Lit(), "") << "it names none";
  Key(SDLK_TAB);
  Key(SDLK_TAB);
  InputField::Selected()->onSubmit += {&form, &KeyForm::OnTaken};
  EXPECT_EQ(Key(SDLK_RETURN), "taken ");
  EXPECT_EQ(selected(), "") << "the next one goes on";
}

TEST_F(MenuKeys, WithoutFieldsTabGoesThroughTheButtons) {
  Open<KeyCrate>();
  mInterface.Pass(1);
  std::string lit;
  for (int i = 0; i < 3; ++i) {
    Key(SDLK_TAB);
    lit += Lit() + " ";
  }
  EXPECT_EQ(lit, "Skip Open Skip ");
}

TEST_F(MenuKeys, EnterLightsTheGoldenButtonBeforeItPressesIt) {
  EXPECT_EQ(Key(SDLK_RETURN, 0.2f), "");
  EXPECT_EQ(Lit(), "Ok");
  EXPECT_EQ(Key(SDLK_RETURN, 0.2f), "") << "by habit";
  EXPECT_EQ(Key(SDLK_RETURN), "") << "again";
  PressKey(SDLK_RETURN, true);
  EXPECT_EQ(form.heard, "") << "it is only held";
  EXPECT_EQ(Key(SDLK_RETURN), "ok ");
}

TEST_F(MenuKeys, AQuestionIsAnsweredOnceHeCanHaveReadIt) {
  Key(SDLK_TAB);   // the field below hears nothing any more
  ShowDialog(DialogData("Pay?", "Yes", [this] { form.heard += "paid "; }, "No"));
  mInterface.Pass(0.2f);
  for (int i = 0; i < 2; ++i) EXPECT_EQ(Key(SDLK_RETURN), "");
  EXPECT_EQ(Key(SDLK_RETURN), "paid ");
}

TEST_F(MenuKeys, AQuestionThatComesByItselfIsLitFirst) {
  for (const bool isWriting : {false, true}) {
    SCOPED_TRACE(isWriting);
    if (isWriting) Key(SDLK_TAB);
    ShowDialog(DialogData("Pay again?", "Yes", [this] { form.heard += "paid "; }, "No"));
    mInterface.Pass(5);
    EXPECT_EQ(Key(SDLK_RETURN), "") << "it was meant for what lay there until now";
    EXPECT_EQ(Key(SDLK_RETURN), "paid ");
  }
}

TEST_F(MenuKeys, AQuestionThatHeHasAskedForIsLitFirst) {
  form.asks = true;
  Key(SDLK_RETURN);
  EXPECT_EQ(Key(SDLK_RETURN, 0.6f), "ok ");
  EXPECT_EQ(Key(SDLK_RETURN), "") << "it may take what can't be brought back";
  EXPECT_EQ(Key(SDLK_RETURN), "sure ");
  EXPECT_EQ(Key(SDLK_RETURN), "") << "one too many: back on the page, its button is still lit";
  EXPECT_EQ(Lit(), "Ok");
  EXPECT_EQ(Key(SDLK_RETURN), "ok ");
}

TEST_F(MenuKeys, APriceThatHeHasAskedForIsLitFirst) {
  form.asks = true;
  form.question = "Three for 300 gold?";
  Key(SDLK_RIGHT);
  Key(SDLK_LEFT);
  ASSERT_EQ(Lit(), "Ok");
  EXPECT_EQ(Key(SDLK_RETURN), "ok ");
  EXPECT_EQ(Key(SDLK_RETURN), "");
  EXPECT_EQ(Key(SDLK_RETURN), "sure ");
}

TEST_F(MenuKeys, WhatEnterAlonePressesIsKnownToWhoeverPays) {
  Key(SDLK_RETURN);
  EXPECT_EQ(Key(SDLK_RETURN), "ok ");
  EXPECT_TRUE(form.wasHabit);
  Key(SDLK_RIGHT);
  Key(SDLK_LEFT);
  ASSERT_EQ(Lit(), "Ok");
  EXPECT_EQ(Key(SDLK_RETURN), "ok ");
  EXPECT_FALSE(form.wasHabit);
}

TEST_F(MenuKeys, WhatBesidesOkThereIsToChooseIsntLeftOut) {   // no button is golden
  ShowCountDownDialog(DialogData("Disband?", Localise("ID_OK"), [this] { form.heard += "disbanded "; }, "No"));
  mInterface.Pass(30);
  EXPECT_EQ(Key(SDLK_RIGHT), "");   // he plays by keys
  ForgetLitButton();
  EXPECT_EQ(Key(SDLK_RETURN), "");
  EXPECT_EQ(Key(SDLK_RETURN), "");
}

TEST_F(MenuKeys, AnOfferOfTheShopIsLitFirst) {
  form.offers = true;
  Key(SDLK_RETURN);
  EXPECT_EQ(Key(SDLK_RETURN), "ok ");
  EXPECT_EQ(Key(SDLK_RETURN), "") << "it was meant for the same button";
  EXPECT_EQ(Key(SDLK_RETURN), "shop ");
}

TEST_F(MenuKeys, WhatHeTypesGoesToTheLitField) {
  Key(SDLK_TAB);
  HearText("Ha");
  EXPECT_EQ(Key(SDLK_DOWN), "");
  EXPECT_NE(Lit(), "") << "there is no line below the first one";
  EXPECT_FALSE(InputField::Selected());
  for (int i = 0; i < 5 && Lit() != "Name"; ++i) Key(SDLK_UP);
  HearText("l");
  EXPECT_EQ(InputField::Selected()->Value(), "Hal");
}

TEST_F(MenuKeys, EscapeLeavesWhatHeHasWrittenBeforeThePage) {
  Key(SDLK_TAB);
  TextTyped("Dear admiral");
  EXPECT_EQ(Key(SDLK_ESCAPE), "");
  EXPECT_FALSE(InputField::Selected());
  EXPECT_EQ(Key(SDLK_ESCAPE), "closed ");
}

TEST_F(MenuKeys, WhatWasHeldAsAPageOpenedIsntMeantForIt) {
  gTaps.Down(SDLK_RIGHT);
  PressKey(SDLK_RIGHT, true);
  EXPECT_EQ(Lit(), "");
  ReleaseKey(SDLK_RIGHT);
}

TEST_F(MenuKeys, ArrowsLeadToButtonsThatEnterPresses) {
  PointerMoved(0, PlaceOnScreen(*Scene().Find("Ok")));
  Key(SDLK_UP);
  EXPECT_EQ(Key(SDLK_RETURN), "other ");
}

TEST_F(MenuKeys, TheBackKeyClosesWhatLiesOnTop) {
  for (const Node* opened : {&form.mInner, &form.mList}) {
    opened->SetActive(true);
    EXPECT_EQ(Key(SDLK_ESCAPE), "");
    EXPECT_FALSE(opened->IsActive());
  }
  EXPECT_EQ(Key(SDLK_ESCAPE), "closed ");
}

TEST_F(MenuKeys, AsAWindowClosesTheLightIsWhereItWas) {
  const auto key = [this](int pressed) {
    const std::string heard = Key(pressed);
    KeepLight();
    return heard;
  };
  PointerMoved(0, PlaceOnScreen(*Scene().Find("Ok")));
  key(SDLK_UP);
  EXPECT_EQ(key(SDLK_RETURN), "other ");
  Open<KeyPrizes>();
  mInterface.Pass(1);
  key(SDLK_DOWN);
  EXPECT_EQ(Lit(), "Prizes");
  key(SDLK_RETURN);
  EXPECT_EQ(Lit(), "Other");
  EXPECT_TRUE(gIsKeyLightPale);
  EXPECT_EQ(key(SDLK_RETURN), "") << "one too many";
  EXPECT_FALSE(gIsKeyLightPale);
  EXPECT_EQ(key(SDLK_RETURN), "other ");
  Open<KeyPrizes>();
  mInterface.Pass(1);
  key(SDLK_DOWN);
  GetUI<KeyPrizes>().OnClose();
  gBackAt = gClock.seconds;   // by the back key
  mInterface.Pass(1);
  KeepLight();
  EXPECT_EQ(key(SDLK_RETURN), "other ") << "this one is meant";
}

TEST_F(MenuKeys, TheyChooseFromAnOpenList) {
  PopupList& range = *Open<KeyRange>().mRange;
  range.items = {"1-5", "6-10", "11-15"};
  range.Set("6-10");
  mInterface.Pass(1);
  for (const int key : {SDLK_DOWN, SDLK_RETURN, SDLK_DOWN, SDLK_RETURN}) {
    Key(key);
    KeepLight();
  }
  EXPECT_EQ(range.Value(), "11-15");
  EXPECT_FALSE(range.IsOpen());
  EXPECT_EQ(Lit(), "Range");
}

TEST_F(MenuKeys, EnterPressesTheOnlyButtonOnceThePrizesCanBeRead) {
  for (const bool hasMouse : {false, true}) {
    SCOPED_TRACE(hasMouse);
    Key(SDLK_DOWN);
    if (hasMouse) PointerDown(0, {600, 0});
    KeepLight();
    PointerUp(0, {600, 0});
    gClickedAt = gClock.seconds - 1;   // what comes now does so by itself
    const KeyPrizes& prizes = Open<KeyPrizes>();
    mInterface.Pass(0.1f);
    Key(SDLK_RETURN);
    EXPECT_TRUE(prizes.IsVisible()) << "it has just opened";
    if (hasMouse) Key(SDLK_RETURN);
    if (hasMouse) EXPECT_EQ(Lit(), "Prizes");
    Key(SDLK_RETURN);
    EXPECT_FALSE(prizes.IsVisible());
  }
}

TEST_F(MenuKeys, EnterGoesOnFromAPrizeWhereATouchAnywhereDoes) {
  EXPECT_TRUE(LightButtonAt(PlaceOnScreen(*Scene().Find("Other"))));
  const KeyGift& gift = Open<KeyGift>();
  mInterface.Pass(1);
  for (int i = 0; i < 3 && Lit() != "Prize"; ++i) Key(SDLK_DOWN);
  EXPECT_EQ(Lit(), "Prize");
  Key(SDLK_RETURN);
  EXPECT_FALSE(gift.IsVisible());
  KeepLight();
  EXPECT_EQ(Lit(), "Other") << "where he came from";
}

TEST_F(MenuKeys, EnterAlonePaysNothing) {
  const auto key = [this](int pressed) {
    Key(pressed, 1);
    KeepLight();
    return Lit();
  };
  KeyCrate& crate = Open<KeyCrate>();
  mInterface.Pass(1);
  EXPECT_EQ(key(SDLK_RETURN), "Skip");
  EXPECT_EQ(key(SDLK_RIGHT), "Open");
  key(SDLK_RETURN);
  EXPECT_EQ(crate.opened, 1) << "he has led the light there";
  for (int i = 0; i < 4 && crate.IsVisible(); ++i) key(SDLK_RETURN);
  EXPECT_EQ(crate.opened, 1) << "it only came back";
  EXPECT_FALSE(crate.IsVisible());
}

TEST_F(MenuKeys, AGamepadAlonePaysNothing) {
  InputUIConnector::Instance();
  auto& pad = TSingleton<InputManagerCompat>::GetInstance();
  const auto press = [&](const GamepadState& state) {
    for (const GamepadState& now : {state, GamepadState{}}) {
      pad.Update(now);
      mInterface.Pass(0.1f);
    }
    for (int i = 0; i < 10; ++i) {
      mInterface.Pass(0.1f);
      pad.Update({});
    }
    return Lit();
  };
  const GamepadState a{.buttons = {true}}, right{.dpad = {1, 0}};
  const KeyCrate& crate = Open<KeyCrate>();
  mInterface.Pass(1);
  EXPECT_EQ(press({.buttons = {false, false, true}}), "Skip");
  EXPECT_EQ(press(right), "Open");
  press(a);
  EXPECT_EQ(crate.opened, 1) << "he has led the light there";
  EXPECT_FALSE(IsHabit());
  for (int i = 0; i < 2; ++i) press(a);
  EXPECT_TRUE(IsHabit()) << "it only came back";
}

TEST_F(MenuKeys, TheLightGoesWithWhatWasPressedWhenItsListIsArrangedAnew) {
  Open<KeyShips>();
  mInterface.Pass(1);
  Key(SDLK_DOWN);
  Key(SDLK_DOWN);
  const auto lit = [] { return gKeyFocus ? gKeyFocus->GetBelow<::Label>()[0]->text : ""; };
  ASSERT_EQ(lit(), "B");
  Key(SDLK_RETURN);
  KeepLight();
  EXPECT_EQ(lit(), "B");
  Key(SDLK_RETURN);
  KeepLight();
  Key(SDLK_DOWN);
  KeepLight();
  EXPECT_EQ(lit(), "A") << "he has gone on";
}

TEST_F(MenuKeys, APriceMayStandAboveItsButton) {
  const KeyDraws& draws = Open<KeyDraws>();
  mInterface.Pass(1);
  draws.mCost->path = draws.mPrize->path = "key";
  EXPECT_TRUE(HasPrice(draws.mDraw.Object()));
  EXPECT_FALSE(HasPrice(draws.mClaim.Object()));
}

TEST(Taps, AreHeldForOneFrame) {
  gTaps.Down('x');
  gTaps.Up('x');
  EXPECT_TRUE(gHeldKeys.contains('x'));
  gTaps.EndFrame();
  EXPECT_FALSE(gHeldKeys.contains('x'));
  gTaps.Down('x');
  gTaps.EndFrame();
  EXPECT_TRUE(gHeldKeys.contains('x'));
  gTaps.Up('x');
  EXPECT_FALSE(gHeldKeys.contains('x'));
}
