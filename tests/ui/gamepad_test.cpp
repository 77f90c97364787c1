// Buttons and sticks, and what screens and battles make of them.
#include "ui/gamepad/gamepad.h"

#include "engine/device/keyboard.h"
#include "tests/fixtures/interface.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/HandleUIManager.h"
#include "ui/gamepad/InputBattleConnector.h"
#include "ui/gamepad/InputUIConnector.h"
#include "ui/gamepad/light.h"
#include "ui/gamepad/menu_keys.h"

namespace {
// Tests feed the pad one frame at a time and compare a string of what the handlers wrote. The
// handlers are bound to this object, so the destructor drops the connectors and the pad's manager,
// which would otherwise keep pointing at it. mPad is fetched before the constructor's body runs
// and stays valid until then.
struct GamepadTest : Tracked, testing::Test {
  GamepadTest() {   // a battle may have left its own
    ForgetRegistered();
    gHasHelm = true;
    gHasPage = false;
  }
  ~GamepadTest() override {
    ForgetRegistered();
    TSingleton<InputManagerCompat>::Reset();
  }
  static void ForgetRegistered() {
    TSingleton<InputUIConnector>::Reset();
    TSingleton<InputBattleConnector>::Reset();
  }
  // One call is one frame. The text is cleared first, so the answer holds this frame's events and
  // nothing older. The light follows after the pad has been updated, and so sees the new state. A
  // full press takes two calls, one with the button and one without.
  std::string Play(const GamepadState& state) {
    mHeard.clear();
    mPad.Update(state);
    gLight.Follow();
    return mHeard;
  }
  // The number and a space, so "13 1 " means two events, 13 before 1.
  void Hear(E_InputHandle handle) { mHeard += Format("{0} ", int(handle)); }
  void OnPress(bool pressed) { mHeard += pressed ? "press " : "release "; }
  void OnTouched(SceneObject& object) { mHeard += object.name + " "; }
  void OnClick() { mHeard += "click "; }
  void OnView(float x, float y) { mHeard += Format("{0},{1} ", x, y); }
  void OnSteer(bool pressed, int direction) { mHeard += Format("{0}{1} ", pressed ? "steer" : "rest", direction); }

  Interface mInterface;
  InputManagerCompat& mPad = TSingleton<InputManagerCompat>::GetInstance();
  std::string mHeard;
};
}

TEST_F(GamepadTest, OnceHeldAndLetGo) {
  mPad.OnEventHandle += {this, &GamepadTest::Hear};
  const GamepadState right{.dpad = {1, 0}}, down{.leftStick = {0, -1}}, half{.leftStick = {0, -0.5f}};
  // Of the two events for a push to the right, 13 comes again in each frame while it is held and 1
  // comes in the first alone. The stick does the same downwards with 15 and 3.
  EXPECT_EQ(Play(right), "13 1 ");
  EXPECT_EQ(Play(right), "13 ");
  EXPECT_EQ(Play({}), "");
  EXPECT_EQ(Play(down), "15 3 ");
  // Half way back is neither held nor let go: no event comes. That is why the swing to the top
  // gives 14 without a first-frame event, and why 27, the letting go, waits for the empty state.
  EXPECT_EQ(Play(half), "");
  EXPECT_EQ(Play({.leftStick = {0, 1}}), "14 ") << "it didn't rest in between";
  EXPECT_EQ(Play({}), "27 ");
  // Two buttons go down here but one event comes. The next frame lets both go and presses another,
  // and its three events arrive together.
  EXPECT_EQ(Play({.buttons = {true, false, false, false, false, false, false, false, true}}), "5 ");
  EXPECT_EQ(Play({.buttons = {false, true}}), "17 28 6 ");
}

TEST_F(GamepadTest, ABattleHearsOnlyWhatItRegisteredFor) {
  auto& battle = InputBattleConnector::Instance();
  EXPECT_TRUE(battle.RegisterSkill(C_Button_X, {this, &GamepadTest::OnPress}, {this, &GamepadTest::OnClick}));
  // The first to register for a button keeps it; the second is refused and told so.
  EXPECT_FALSE(battle.RegisterSkill(C_Button_X, {this, &GamepadTest::OnPress}, {this, &GamepadTest::OnClick}));
  battle.RegisterJoystick(C_DPAD_Down, {this, &GamepadTest::OnSteer});
  battle.RegisterClick(Up_LeftAXIS, {this, &GamepadTest::OnClick});
  const GamepadState x{.buttons = {false, false, true}},
      stickIn{.buttons = {false, false, false, false, false, false, false, false, true}};
  EXPECT_EQ(Play(x), "") << "in the lobby";
  Play(stickIn);
  // The click of the stick comes when it is let go, and it is heard in the lobby, where the skill
  // above stayed silent.
  EXPECT_EQ(Play({}), "click ");
  for (const StageType atSea : {StageType_Guide, StageType_Arena}) {   // the lesson before the first battle, too
    mInterface.EnterStage(atSea);
    // A skill hears the press and the click in the same frame, and the release when the button
    // goes up.
    EXPECT_EQ(Play(x), "press click ");
    EXPECT_EQ(Play({}), "release ");
  }
  // Registered for the cross, the handler hears the left stick as well. Letting go calls it once
  // more with the same direction and pressed false.
  EXPECT_EQ(Play({.leftStick = {0, -1}}), "steer-1 ");
  EXPECT_EQ(Play({}), "rest-1 ");
}

TEST_F(GamepadTest, ABattleHearsWhatIsHeldAndHowFarTheViewIsPushed) {
  auto& battle = InputBattleConnector::Instance();
  battle.RegisterClick(P_AXIS_Right, {this, &GamepadTest::OnClick});
  battle.RegisterView({this, &GamepadTest::OnView});
  mInterface.EnterStage(StageType_Arena);
  // Cross and stick reach the same handler. Two frames each show that it is called as long as the
  // push lasts, and that the view is reported in every frame, even at 0,0.
  for (const GamepadState& right : {GamepadState{.dpad = {1, 0}}, GamepadState{.leftStick = {1, 0}}})
    for (int frame = 0; frame < 2; ++frame) EXPECT_EQ(Play(right), "click 0,0 ");
  EXPECT_EQ(Play({.rightStick = {0.5f, -1}}), "0.5,-1 ");
}

TEST_F(GamepadTest, BesideL2TheCrossSteersNothingUntilItIsLetGo) {
  auto& battle = InputBattleConnector::Instance();
  battle.RegisterJoystick(C_DPAD_Up, {this, &GamepadTest::OnSteer});
  battle.RegisterClick(L2_DPAD_Up, {this, &GamepadTest::OnClick});
  mInterface.EnterStage(StageType_Arena);
  const GamepadState l2{.buttons = {false, false, false, false, false, false, true}}, up{.dpad = {0, 1}};
  GamepadState both = l2;
  both.dpad = up.dpad;
  EXPECT_EQ(Play(l2), "");
  // Together they are one click, and the steering handler for the same direction stays silent.
  EXPECT_EQ(Play(both), "click ");
  // Holding on doesn't repeat the click. Letting go of L2 first leaves the cross pushed, and that
  // must not turn into steering: a new push is needed, as the last line shows.
  EXPECT_EQ(Play(both) + Play(up) + Play({}), "");
  EXPECT_EQ(Play(up), "steer1 ");
}

TEST_F(GamepadTest, TheFocusMovesAlongAScreensList) {
  AddTemplates("@ HandleUIManager screen\n  HandleMark sprite=glow\n", "test");
  Open<HandleUIManager>();
  mInterface.Pass(0.3f);
  auto& screens = InputUIConnector::Instance();
  // Each item writes its own trace: its name when func is called, + or - for the highlight, and <
  // for the scroll to the start.
  for (const std::string name : {"a", "b", "c"})
    screens.RegisterItem("HandleUIManager", {.obj = &Scene().NewObject(name),
                                             .func = [this, name] { mHeard += name; },
                                             .SetHighlight = [this](auto&, bool isOn) { mHeard += isOn ? "+" : "-"; },
                                             .ScrollToStart = [this] { mHeard += "<"; }});
  const GamepadState right{.dpad = {1, 0}}, left{.dpad = {-1, 0}}, y{.buttons = {false, false, false, true}};
  std::string heard;
  for (const auto& state : {right, right, right, left, left, left}) {
    // The empty frame makes the next push a new one instead of a held one.
    heard += Play(state);
    Play({});
  }
  // The focus starts at a. Each move takes the highlight from the old item, gives it to the new
  // one and calls the new one's func: "-+b". The third push to the right finds no item after c and
  // adds no move.
  EXPECT_EQ(heard, "-+b-+c-+b-+a<");
  Play(y);
  // Letting go of y calls the func of the item in focus.
  EXPECT_EQ(Play({}), "a");
}

TEST_F(GamepadTest, WithoutAListTheFocusGoesFromButtonToButton) {
  const auto button = [this](const char* name, glm::vec3 place) {
    SceneObject& object = Scene().Find("Camera")->NewChild(name);
    object.position = place;
    object.Add<Sprite>();
    object.Add<BoxCollider>();
    object.Add<Button>();
    EventListener::Get(object).onClick += {this, &GamepadTest::OnTouched};
  };
  button("middle", {0, 0, 0});
  button("above", {0, 200, 0});
  button("right", {300, 20, 0});
  // Called for its effect: the fixture dropped the connector, and this makes a new one, which
  // turns the pad's events into moves and clicks.
  InputUIConnector::Instance();
  const GamepadState up{.dpad = {0, 1}}, right{.dpad = {1, 0}}, left{.dpad = {-1, 0}}, a{.buttons = {true}};
  std::string heard;
  for (const auto& state : {up, a, right, a, left, a}) {
    Play(state);
    heard += Play({});
    // A press counts only once the light has been on its button for a while, so time has to pass
    // between the steps.
    gClock.seconds += 1;
  }
  // From "right" at height 20 the way left leads to "middle" at 0, not to "above" at 200, though
  // both stand equally far to the left.
  EXPECT_EQ(heard, "above right middle ");
}

TEST_F(GamepadTest, WhatStandsInTheSameRowOrColumnIsNext) {
  const auto button = [](const char* name, glm::vec3 place, glm::vec2 size) {
    SceneObject& object = Scene().Find("Camera")->NewChild(name);
    object.position = place;
    Widget& face = object.Add<Sprite>();
    face.width = size.x;
    face.height = size.y;
    object.Add<BoxCollider>();
    object.Add<Button>();
    return &object;
  };
  SceneObject* less = button("less", {-160, -118, 0}, {52, 48});
  SceneObject* more = button("more", {160, -118, 0}, {52, 48});
  // Its middle, at 0, is nearer to "less" than "more" is, yet a push to the right must go to
  // "more", which shares the row. Downwards it is next, since its width, from -186 to 186, covers
  // the column of "less".
  SceneObject* pay = button("pay", {0, -184, 0}, {372, 52});
  SceneObject* aside = button("aside", {300, 20, 0}, {100, 48});
  // Farther up than "aside", but in the column of "more": a push upwards passes "aside" by.
  SceneObject* top = button("top", {160, 200, 0}, {100, 48});
  struct Push {
    SceneObject *from, *to;
    glm::vec2 way;
  };
  for (const auto& [from, to, way] : {Push{less, more, {1, 0}},
                                      {more, less, {-1, 0}},
                                      {less, pay, {0, -1}},
                                      {more, top, {0, 1}},
                                      {more, aside, {1, 0}}}) {
    gLight.Lead(*from);
    gLight.Move(way);
    EXPECT_EQ(gKeyFocus->name, to->name) << "from " << from->name;
  }
}

// For fingers they reach beyond what is seen, and so into the column of the next.
TEST_F(GamepadTest, ACardIsAboveTheNextCardAndNotAboveTheMenuBesideIt) {
  const auto button = [](const char* name, glm::vec3 place, glm::vec2 size) {
    SceneObject& object = Scene().Find("Camera")->NewChild(name);
    object.position = place;
    Widget& face = object.Add<Sprite>();
    face.width = size.x;
    face.height = size.y;
    // Drawn, the card ends at -428 on the left and the menu at -444 on the right, so they don't
    // overlap. Enlarged by 1.2 they reach -448 and about -426, and the menu, which is nearer in
    // height, would count as below the card. The column must therefore go by the drawn size.
    object.Add<BoxCollider>().enlarged = 1.2f;
    object.Add<Button>();
  };
  button("card", {-328, 87, 0}, {200, 278});
  button("next card", {-328, -203, 0}, {200, 278});
  button("menu", {-532, -105, 0}, {176, 54});
  // It stands exactly in the card's row, so the row alone would choose it over the menu.
  button("folded away", {-720, 87, 0}, {100, 54});
  gLight.Lead(*Scene().Find("card"));
  gLight.Move({0, -1});
  EXPECT_EQ(gKeyFocus->name, "next card");
  // Back up to the card, so that the push to the left starts there.
  gLight.Move({0, 1});
  gLight.Move({-1, 0});
  EXPECT_EQ(gKeyFocus->name, "menu") << "no finger reaches beyond the edge";
}

TEST_F(GamepadTest, AWideButtonIsNextToAllThatItFaces) {
  const auto button = [this](const char* name, glm::vec3 place, glm::vec2 size) {
    SceneObject& object = Scene().Find("Camera")->NewChild(name);
    object.position = place;
    Widget& face = object.Add<Sprite>();
    face.width = size.x;
    face.height = size.y;
    object.Add<BoxCollider>();
    object.Add<Button>();
    EventListener::Get(object).onClick += {this, &GamepadTest::OnTouched};
  };
  // It reaches from 458 to 622 and "Use" from 382 to 502. They share 458 to 502, so upwards "Use"
  // is next, being nearer than "x", although "x" lies wholly within the width.
  button("Team", {540, -202, 0}, {164, 48});
  button("Use", {442, -97, 0}, {120, 44});
  button("x", {513, -45, 0}, {32, 32});
  button("arrow", {500, 6, 0}, {40, 40});
  InputUIConnector::Instance();
  const GamepadState up{.dpad = {0, 1}}, left{.dpad = {-1, 0}}, down{.dpad = {0, -1}}, a{.buttons = {true}};
  std::string heard;
  for (const auto& state : {up, a, down, a, left, a, down, a, up, a}) {
    Play(state);
    heard += Play({});
    gClock.seconds += 1;
  }
  EXPECT_EQ(heard, "arrow x Use Team Use ");
}

TEST_F(GamepadTest, WhoHasNoShipToSteerReachesTheButtons) {
  const auto button = [this](const char* name, glm::vec3 place) {
    SceneObject& object = Scene().Find("Camera")->NewChild(name);
    object.position = place;
    object.Add<Sprite>();
    object.Add<BoxCollider>();
    object.Add<Button>();
    EventListener::Get(object).onClick += {this, &GamepadTest::OnTouched};
  };
  button("next ship", {300, 0, 0});
  InputUIConnector::Instance();
  mInterface.EnterStage(StageType_Arena);
  std::string heard;
  // With a helm, cross and button belong to the battle and the button on screen hears nothing.
  // Without one, the same presses light it and click it.
  for (const bool sails : {true, false}) {
    gHasHelm = sails;
    Play({});
    gClock.seconds += 1;   // he has seen it
    Play({.dpad = {1, 0}});
    Play({});
    Play({.buttons = {true}});
    heard += Play({}) + "|";
  }
  gHasHelm = true;
  EXPECT_EQ(heard, "|next ship |");
}

TEST_F(GamepadTest, AnOpenPageTakesItFromTheHelm) {
  InputUIConnector::Instance();
  InputBattleConnector::Instance().RegisterSkill(C_Button_A, {this, &GamepadTest::OnPress},
                                                 {this, &GamepadTest::OnClick});
  SceneObject& golden = Scene().Find("Camera")->NewChild("golden");
  golden.Add<Sprite>();
  golden.Add<BoxCollider>();
  // This sprite marks the button to begin with. No push is made in this test, so the light has to
  // find it unasked.
  golden.Add<Button>().normalSprite = "primary";
  EventListener::Get(golden).onClick += {this, &GamepadTest::OnTouched};
  mInterface.EnterStage(StageType_Arena);
  std::string heard;
  // The first round belongs to the helm. In the second the page has just opened and the press goes
  // to neither side; the third clicks what is lit by then.
  for (const bool isOpen : {false, true, true}) {
    gHasPage = isOpen;
    Play({});
    gClock.seconds += 1;
    heard += Play({.buttons = {true}}) + Play({}) + "|";
  }
  gHasPage = false;
  EXPECT_EQ(heard, "press click release ||golden |") << "first he sees what it would press";
}

TEST_F(GamepadTest, WhatItWouldPressIsLitBeforehand) {
  const auto button = [this](const char* name, glm::vec3 place) -> SceneObject& {
    SceneObject& object = Scene().Find("Camera")->NewChild(name);
    object.position = place;
    object.Add<Sprite>();
    object.Add<BoxCollider>();
    object.Add<Button>();
    EventListener::Get(object).onClick += {this, &GamepadTest::OnTouched};
    return object;
  };
  // A second and an idle frame give the light its chance to settle; the answer is empty while
  // nothing is lit.
  const auto lit = [this] {
    gClock.seconds += 1;
    Play({});
    return gKeyFocus ? gKeyFocus->name : "";
  };
  InputUIConnector::Instance();
  button("way back", {-600, 330, 0});
  EXPECT_EQ(lit(), "") << "nobody holds it";
  // The press clicks nothing, but from here on the pad is in use. The button in the upper corner
  // is still not lit unasked.
  Play({.buttons = {true}});
  EXPECT_EQ(lit(), "") << "nobody means to leave";
  // A button with the close sprite isn't chosen either. Of the two in the same row, the left one
  // is lit.
  button("x", {-400, 200, 0}).Get<Button>()->normalSprite = "close";
  SceneObject& first = button("first", {-300, 100, 0});
  button("second", {300, 100, 0});
  EXPECT_EQ(lit(), "first");
  Play({.dpad = {1, 0}});
  EXPECT_EQ(lit(), "second") << "from there on";
  // Here the sprite itself is "primary", not the button's normalSprite. It would be preferred at
  // the start, but the push to "second" was a choice, and that outweighs it.
  button("golden", {0, -200, 0}).Get<Sprite>()->spriteName = "primary";
  EXPECT_EQ(lit(), "second") << "he has chosen";
  PointerDown(0, PlaceOnScreen(first));
  gClock.seconds += 1;
  Play({});
  PointerUp(0, PlaceOnScreen(first));
  // The pointer stays on the button after the click, and that puts the light out.
  PointerMoved(0, PlaceOnScreen(first));
  EXPECT_EQ(lit(), "") << "the mouse has taken over, and rests there";
  // This press brings the light back and clicks nothing. The earlier choice is gone, so the golden
  // button is now the one to begin with.
  Play({.buttons = {true}});
  EXPECT_EQ(Play({}), "") << "he hasn't seen what it would press";
  EXPECT_EQ(lit(), "golden");
}

TEST_F(GamepadTest, AWindowOfCardsBeginsAtThem) {
  AddTemplates(
      "@ HandleUIManager screen\n  HandleMark sprite=glow\n  Close button=close at=300,250\n"
      "  Card tap size=200,260 at=0,0\n",
      "test");
  const SceneObject& screen = *Open<HandleUIManager>().GetGameObject();
  for (const char* part : {"Card", "Close"})
    EventListener::Get(*GetUIGameObject(screen, part)).onClick += {this, &GamepadTest::OnTouched};
  mInterface.Pass(0.5f);
  // Nothing is lit yet, so the first push finds a starting place instead of moving from one. The
  // close button stands higher but isn't taken.
  gLight.Move({0, -1});
  EXPECT_EQ(gKeyFocus->name, "Card");
}

TEST_F(GamepadTest, TheBarOnTopIsMeantOnceNothingElseLiesOnThatSide) {
  const auto button = [](const char* name, glm::vec3 place) -> SceneObject& {
    SceneObject& object = Scene().Find("Camera")->NewChild(name);
    object.position = place;
    object.Add<Sprite>();
    object.Add<BoxCollider>();
    object.Add<Button>();
    return object;
  };
  SceneObject& letter = button("letter", {0, 150, 0});
  // It is nearer in height to the letter than the gift is, 170 against 350, and still comes
  // second.
  button("more fuel", {400, 320, 0});
  SceneObject& gift = button("gift", {300, -200, 0});
  for (const char* meant : {"gift", "more fuel"}) {
    gLight.Lead(letter);
    gLight.Move({1, 0});
    EXPECT_EQ(gKeyFocus->name, meant);
    // After the first round the gift is gone, and the bar is what remains on the right.
    gift.SetActive(false);
  }
}

TEST_F(GamepadTest, OutOfAWindowHeIsWhereHeWasAndAHastyPressOpensNothing) {
  AddTemplates("@ HandleUIManager screen\n  HandleMark sprite=glow\n", "test");
  const auto button = [this](const char* name, glm::vec3 place) {
    SceneObject& object = Scene().Find("Camera")->NewChild(name);
    object.position = place;
    object.Add<Sprite>();
    object.Add<BoxCollider>();
    object.Add<Button>();
    EventListener::Get(object).onClick += {this, &GamepadTest::OnTouched};
  };
  button("first", {-300, 0, 0});
  button("second", {300, 0, 0});
  InputUIConnector::Instance();
  const GamepadState right{.dpad = {1, 0}}, a{.buttons = {true}};
  // The second passes before the press, so what is lit counts as seen. Clicks come with the
  // letting go, hence the answer is taken from the empty frame.
  const auto play = [this](const GamepadState& state) {
    gClock.seconds += 1;
    Play(state);
    return Play({});
  };
  // The first push lights "first", the second moves on to "second".
  play(right);
  play(right);
  EXPECT_EQ(play(a), "second ");
  HandleUIManager& window = Open<HandleUIManager>();
  Play({});
  // No time has passed since the window opened, unlike in play, so the press is ignored.
  Play(a);
  EXPECT_EQ(Play({}), "") << "he pressed before he could see it";
  window.Close();
  // Time for the window to close; then the light returns to the button it had left.
  mInterface.Pass(1);
  gClock.seconds += 1;
  Play({});
  EXPECT_EQ(gKeyFocus ? gKeyFocus->name : "", "second");
}

TEST_F(GamepadTest, WhatSlidesInLaterDrawsNobodyThere) {
  AddTemplates("@ HandleUIManager screen\n  HandleMark sprite=glow\n", "test");
  const auto button = [this](const char* name, glm::vec3 place) -> SceneObject& {
    SceneObject& object = Scene().Find("Camera")->NewChild(name);
    object.position = place;
    object.Add<Sprite>();
    object.Add<BoxCollider>();
    object.Add<Button>();
    EventListener::Get(object).onClick += {this, &GamepadTest::OnTouched};
    return object;
  };
  button("battle", {0, 0, 0}).Get<Button>()->normalSprite = "primary";
  SceneObject& card = button("card", {300, 0, 0});
  InputUIConnector::Instance();
  const auto play = [this](const GamepadState& state) {
    gClock.seconds += 1;
    Play(state);
    Play({});
  };
  // One push lights "battle", the next leads to "card", and the press makes "card" the place to
  // return to.
  play({.dpad = {1, 0}});
  play({.dpad = {1, 0}});
  play({.buttons = {true}});
  HandleUIManager& window = Open<HandleUIManager>();
  Play({});
  // Switched off while the window closes, the card can't take the light back, so it goes to the
  // primary button.
  card.SetActive(false);
  window.Close();
  mInterface.Pass(1);
  play({});
  EXPECT_EQ(gKeyFocus->name, "battle");
  // Its return must not pull the light over: by now that rests on "battle".
  card.SetActive(true);
  play({});
  EXPECT_EQ(gKeyFocus->name, "battle");
}

TEST_F(GamepadTest, ListsFollowAndSlidersMove) {
  std::string rows =
      "@ HandleUIManager screen\n  HandleMark sprite=glow\n  Rows scroll size=300,200 at=-300,0\n    - col\n";
  // Twelve rows of 50 need at least 600 in a view of 200, so most begin outside it. The light
  // reaches the last one only if the list scrolls along.
  for (int row = 0; row < 12; ++row) rows += Format("      Row{0} button size=280,50\n", row);
  AddTemplates(rows + "  Volume slider size=200,24 at=300,0\n", "test");
  HandleUIManager& screen = Open<HandleUIManager>();
  const SceneObject& top = *screen.GetGameObject();
  InputUIConnector::Instance();
  mInterface.Pass(0.5f);
  const auto push = [&](glm::vec2 way) {
    gClock.seconds += 1;
    Play({.dpad = way});
    Play({});
  };
  const auto lit = [] { return gKeyFocus ? gKeyFocus->name : ""; };
  // Lights Row0. Each push in the loop then goes one row further, and the eleventh ends on Row11.
  push({0, -1});
  for (int row = 0; row < 11; ++row) {
    EXPECT_EQ(lit(), Format("Row{0}", row));
    push({0, -1});
  }
  EXPECT_EQ(lit(), "Row11");
  Slider& volume = *GetUIGameObject(top, "Volume")->Get<Slider>();
  volume.Set(0.8f);
  push({1, 0});
  EXPECT_EQ(lit(), "Volume");
  // On a slider a push sideways changes the value instead of moving the light. Two of them take it
  // from 0.8 to exactly 1, where it stops, and the push upwards leaves it there.
  push({1, 0});
  push({1, 0});
  push({0, 1});
  EXPECT_EQ(volume.Value(), 1);
}

TEST_F(GamepadTest, KeysMoveAMarkFasterAndFaster) {
  HandleUIManager& screen = Open<HandleUIManager>();
  mInterface.Pass(0.3f);
  SceneObject& mark = *GetUIGameObject(*screen.GetGameObject(), "HandleMark");
  const float start = mark.position.x;
  // One key for each axis, held together, so the mark goes up and to the right at once.
  gHeldKeys = {'d', 'w'};
  mInterface.Pass(0.6f);
  gHeldKeys.clear();
  // 24 in three stretches of rising speed, with 18 to 30 allowed. At the first speed throughout it
  // would be 4 * 3 = 12, which fails.
  EXPECT_NEAR(mark.position.x - start, 4 * (1 + 2 + 3), 6);
  // Both axes take the same steps, so the distances are equal to the last digit. The height is
  // compared without a start of its own, so the mark has to begin at 0.
  EXPECT_EQ(mark.position.x - start, mark.position.y);
}
