// What the keyboard does in menus: Tab, Enter, arrows, and the back key on what a screen has opened within itself.
#include "ui/gamepad/menu_keys.h"

#include <SDL_keycode.h>

#include "app/keys.h"
#include "engine/device/keyboard.h"
#include "tests/fixtures/interface.h"
#include "ui/gamepad/light.h"

namespace {
// Drives small screens, built from text templates, with key presses and checks what gets selected,
// lit or pressed. The fixture adds the templates to its interface, opens a KeyForm and sends keys
// through Key(), which lets time pass and hands back what the form's handlers wrote to `heard`.
// Two separate states are watched: the field selected for typing, and gKeyFocus, the lit node.
// Some tests open a further screen before they send keys. The last test works on gTaps directly,
// to show when a key counts as held.
struct KeyForm : Screen {
  void OnOk() { heard += "ok "; }
  void OnTaken() { heard += "taken "; }
  void OnOther() { heard += "other "; }
  void OnCloseInner() { mInner.SetActive(false); }
  void OnCloseList() { mList.SetActive(false); }
  void OnClose() override { heard += "closed "; }
  Click mOk{this, "Ok", &KeyForm::OnOk}, mOther{this, "Other", &KeyForm::OnOther};
  Node mInner{this, "Inner"}, mList{this, "List"};
  Click mCloseInner{this, "CloseInner", &KeyForm::OnCloseInner}, mBeside{this, "Beside", &KeyForm::OnCloseList};
  std::string heard;
};
const TemplateOf<KeyForm> kForm{"KeyForm"};

struct KeyCrate : Screen {
  Click mOpen{this, "Open", [] {}}, mSkip{this, "Skip", [] {}};
};
const TemplateOf<KeyCrate> kCrate{"KeyCrate"};

struct KeyShips : Screen {   // whoever is chosen stands first
  // Swaps the two texts and leaves the nodes where they are, so the second button, once pressed,
  // reads A instead of B.
  void Choose() { std::swap(mSecondName->text, mFirstName->text); }
  Click mFirst{this, "Ship", [] {}}, mSecond{this, "Next/Ship", &KeyShips::Choose};
  Child<::Label> mFirstName{this, "Ship/Name"}, mSecondName{this, "Next/Ship/Name"};
};
const TemplateOf<KeyShips> kShips{"KeyShips"};

struct KeySearch : Screen {
  Click mFind{this, "Find", [] {}};
};
const TemplateOf<KeySearch> kSearch{"KeySearch"};

struct KeyRange : Screen {
  Child<PopupList> mRange{this, "Range"};
};
const TemplateOf<KeyRange> kRange{"KeyRange"};

struct MenuKeys : testing::Test {
  MenuKeys() : form(Open<KeyForm>()) { mInterface.Pass(0.1f); }
  static Interface& WithTemplates(Interface& interface) {
    AddTemplates(
        "@ KeyForm page\n  Name input enter=Other\n  Other button\n  Secret input\n  Ok button=primary\n"
        "  Inner popup size=600,500 at=0,0 hidden\n    CloseInner button=close side=topright\n"
        "  List panel size=4,4 at=0,0 hidden\n    Beside tap at=0,0 size=3000,2000\n    Choice button at=0,0\n"
        "@ KeyCrate popup size=600,500\n  Skip button text=Skip at=-100,-200\n  Open button=primary text=Open "
        "at=100,-200\n"
        "@ KeyShips popup size=600,500\n  Ship tap at=0,100 size=200,60\n    Name label text=A\n"
        "  Next size=2,2\n    Ship tap at=0,-100 size=200,60\n      Name label text=B\n"
        "@ KeySearch popup size=600,500\n  Word input at=0,100\n  Find button at=0,-100\n"
        "@ KeyRange popup size=600,500\n  Range choice at=0,100\n",
        "test.ui");
    return interface;
  }
  // Returns what was heard since the last call and empties it, so each expectation sees only its
  // own key. The default pause is long enough for a second Enter to count; a test that wants quick
  // presses passes a shorter one.
  std::string Key(int key, float pause = 1.1f) {
    PressKey(key);
    ReleaseKey(key);
    // A key let go in the frame it was pressed in stays held until the frame ends. Without this
    // step it would still count as held while time passes.
    gTaps.EndFrame();
    mInterface.Pass(pause);
    return std::exchange(form.heard, "");
  }
  static std::string Lit() { return gKeyFocus ? gKeyFocus->name : ""; }
  Interface mInterface;
  // Initialised between mInterface and form, because members are built in the order of their
  // declaration: the templates must be there before the constructor opens KeyForm. Moving it below
  // form would break that.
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
  // The selected field is Secret here, the one without `enter=`: were it Name, Enter would press
  // Other and "other " would be heard.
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
  // Open comes first though Skip stands before it in the template; the third Tab wraps round.
  EXPECT_EQ(lit, "Open Skip Open ");
}

TEST_F(MenuKeys, ALoneFieldLetsTabGoOn) {
  Open<KeySearch>();
  mInterface.Pass(1);
  Key(SDLK_TAB);
  ASSERT_TRUE(InputField::Selected());
  Key(SDLK_TAB);
  EXPECT_EQ(Lit(), "Find");
  Key(SDLK_TAB);
  EXPECT_EQ(Lit(), "Word");
  HearText("Ha");
  EXPECT_EQ(InputField::Selected()->Value(), "Ha");
}

TEST_F(MenuKeys, EnterLightsTheGoldenButtonBeforeItPressesIt) {
  // Three presses fall at about 0, 0.2 and 0.4 seconds: the first only lights Ok, the other two
  // come too soon to press it. The last Key comes more than a second later and does.
  EXPECT_EQ(Key(SDLK_RETURN, 0.2f), "");
  EXPECT_EQ(Lit(), "Ok");
  EXPECT_EQ(Key(SDLK_RETURN, 0.2f), "") << "by habit";
  EXPECT_EQ(Key(SDLK_RETURN), "") << "again";
  PressKey(SDLK_RETURN, true);
  EXPECT_EQ(form.heard, "") << "it is only held";
  EXPECT_EQ(Key(SDLK_RETURN), "ok ");
}

TEST_F(MenuKeys, WhatHeTypesGoesToTheLitField) {
  Key(SDLK_TAB);
  HearText("Ha");
  EXPECT_EQ(Key(SDLK_DOWN), "");
  EXPECT_NE(Lit(), "") << "there is no line below the first one";
  EXPECT_FALSE(InputField::Selected());
  // Goes up until Name is lit, five steps at most, so that a broken path fails the test instead of
  // looping forever.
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
  // Puts the key among the held ones without a press the menu could act on; the repeat that
  // follows must then light nothing.
  gTaps.Down(SDLK_RIGHT);
  PressKey(SDLK_RIGHT, true);
  EXPECT_EQ(Lit(), "");
  ReleaseKey(SDLK_RIGHT);
}

TEST_F(MenuKeys, ArrowsLeadToButtonsThatEnterPresses) {
  PointerMoved(0, PlaceOnScreen(*Scene().Find("Other")));   // wherever the mouse rests
  Key(SDLK_UP);
  EXPECT_EQ(Lit(), "Ok");
  Key(SDLK_UP);
  EXPECT_EQ(Key(SDLK_RETURN), "other ");
}

TEST_F(MenuKeys, TheBackKeyClosesWhatLiesOnTop) {
  // Each is closed by its own button, CloseInner or Beside, whose handler writes nothing to
  // `heard`. An empty answer therefore shows that the form itself wasn't closed along with it.
  for (const Node* opened : {&form.mInner, &form.mList}) {
    opened->SetActive(true);
    EXPECT_EQ(Key(SDLK_ESCAPE), "");
    EXPECT_FALSE(opened->IsActive());
  }
  EXPECT_EQ(Key(SDLK_ESCAPE), "closed ");
}

TEST_F(MenuKeys, TheyChooseFromAnOpenList) {
  PopupList& range = *Open<KeyRange>().mRange;
  range.items = {"1-5", "6-10", "11-15"};
  range.Set("6-10");
  mInterface.Pass(1);
  // Down lights the choice, Enter opens it, Down steps from 6-10 to 11-15 and Enter takes that. A
  // list that began at its first item would end on 6-10.
  for (const int key : {SDLK_DOWN, SDLK_RETURN, SDLK_DOWN, SDLK_RETURN}) Key(key);
  EXPECT_EQ(range.Value(), "11-15");
  EXPECT_FALSE(range.IsOpen());
  EXPECT_EQ(Lit(), "Range");
}

TEST_F(MenuKeys, TheLightStaysInItsPlaceWhenItsListIsArrangedAnew) {
  Open<KeyShips>();
  mInterface.Pass(1);
  Key(SDLK_DOWN);
  Key(SDLK_DOWN);
  const auto lit = [] { return gKeyFocus ? gKeyFocus->GetBelow<::Label>()[0]->text : ""; };
  ASSERT_EQ(lit(), "B");
  Key(SDLK_RETURN);
  EXPECT_EQ(lit(), "A");
}

TEST(Taps, AreHeldForOneFrame) {
  gTaps.Down('x');
  gTaps.Up('x');
  EXPECT_TRUE(gHeldKeys.contains('x'));
  gTaps.EndFrame();
  EXPECT_FALSE(gHeldKeys.contains('x'));
  // Held across the end of a frame this time, so the release takes effect at once and nothing
  // stays held for later tests.
  gTaps.Down('x');
  gTaps.EndFrame();
  EXPECT_TRUE(gHeldKeys.contains('x'));
  gTaps.Up('x');
  EXPECT_FALSE(gHeldKeys.contains('x'));
}
