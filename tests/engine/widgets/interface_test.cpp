// What is drawn in which order, and which object a finger reaches.
#include "engine/widgets/arrangement.h"
#include "engine/widgets/backdrop.h"
#include "engine/widgets/label.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/touch_count.h"
#include "engine/world/camera.h"
#include "tests/fixtures/stage.h"

namespace {
// Builds small trees of panels, widgets and buttons and checks the order of drawing, the object
// under a point and which clicks are heard. Markers append their names to a static string as they
// are drawn, so that string is the drawing order. The touch tests work with a clock moved by hand,
// because whether a click counts depends on the time since earlier clicks and since something new
// appeared. Heard clicks are collected by name and emptied on reading.
struct Marker : Widget {
  static inline std::string drawn;
  static inline view::Rect place;
  void Draw(view::Canvas&, const view::Rect& at) override {
    drawn += Object().name;
    place = at;
  }
};

struct DrawingTest : InterfaceTest {
  // Takes the names out of the shared string, so that one drawing does not run into the next.
  static std::string Drawn() {
    view::Canvas canvas;
    DrawInterface(canvas);
    return std::exchange(Marker::drawn, {});
  }
};
}

TEST_F(DrawingTest, PanelsThenDepthsThenTheTreeGiveTheOrder) {
  Panel &front = PutPanel(camera, "front", 2), &back = PutPanel(camera, "back", 1);
  Put<Marker>(front.Object(), "d");
  // Depth 5 puts c above a and b although it comes first in the tree; a and b, being equal, keep
  // the tree's order.
  Put<Marker>(back.Object(), "c").depth = 5;
  Put<Marker>(back.Object(), "a");
  Put<Marker>(back.Object(), "b");
  EXPECT_EQ(Drawn(), "abcd");
  front.depth = 0;
  EXPECT_EQ(Drawn(), "dabc");
  front.depth = 1;   // equal: the nearer screen lies in front
  EXPECT_EQ(Drawn(), "dabc");
  // A smaller z is nearer, so between equal depths this panel is now drawn last.
  front.Object().position.z = -100;
  EXPECT_EQ(Drawn(), "abcd");
  back.Object().SetActive(false);
  front.alpha = 0;
  EXPECT_EQ(Drawn(), "");
}

TEST_F(DrawingTest, AListNeverCoversTheScreenAboveItsOwn) {
  Panel &shop = PutPanel(camera, "shop", 0), &dialog = PutPanel(camera, "dialog", 0);
  // The depth of 3 counts only within the shop. The dialog has the same depth as the shop and
  // comes later, so all of the shop, list included, stays below it.
  Panel& list = PutPanel(shop.Object(), "list", 3);
  Put<Marker>(list.Object(), "a");
  Put<Marker>(dialog.Object(), "b");
  EXPECT_EQ(Drawn(), "ab");
}

TEST_F(DrawingTest, APageHidesTheScreensBehindIt) {
  Panel &shop = PutPanel(camera, "shop", 0), &page = PutPanel(camera, "page", 1),
        &dialog = PutPanel(camera, "dialog", 2);
  Put<Marker>(shop.Object(), "a").Object().Add<BoxCollider>();
  Put<Marker>(PutPanel(page.Object(), "list", 0).Object(), "b");
  Put<Marker>(dialog.Object(), "c");
  page.Object().Add<Backdrop>();
  EXPECT_EQ(Drawn(), "bc");
  // The hidden shop cannot be touched either, though its collider is still there.
  EXPECT_FALSE(ObjectAt({0, 0}));
  page.Object().position.y = 10000;   // put away
  EXPECT_EQ(Drawn(), "ac");
}

TEST_F(DrawingTest, CamerasChooseLayers) {
  SceneObject& loading = Scene().NewObject("LoadingCamera");
  loading.Add<UICamera>().depth = 10;
  Put<Marker>(loading, "z");
  Panel &screen = PutPanel(camera, "screen", 0), &curtain = PutPanel(camera, "curtain", 1);
  curtain.Object().layer = 29;
  Put<Marker>(screen.Object(), "a").Object().Add<BoxCollider>();
  Put<Marker>(curtain.Object(), "b");
  EXPECT_EQ(Drawn(), "abz");
  camera.Get<UICamera>()->cullingMask = 1 << 5;
  EXPECT_EQ(Drawn(), "az");
  EXPECT_TRUE(ObjectAt({0, 0}));
  // What a camera shows and what it lets be touched are separate masks: the control stays visible
  // but is out of reach until its own layer is 29.
  camera.Get<UICamera>()->eventReceiverMask = 1 << 29;   // the guide lets one control be used
  EXPECT_FALSE(ObjectAt({0, 0}));
  screen.Object().Child(0)->layer = 29;
  EXPECT_TRUE(ObjectAt({0, 0}));
  // Its layer is now outside cullingMask, yet it is drawn as before, because its panel's layer has
  // not changed.
  EXPECT_EQ(Drawn(), "az");
}

TEST_F(DrawingTest, ScreensAreScaledAndPanelsCut) {
  Panel& panel = PutPanel(camera, "list", 0);
  panel.Object().scale = glm::vec3(1.5f);
  panel.clipping = true;
  panel.baseClipRegion = {0, 0, 200, 100};
  Marker& cell = Put<Marker>(panel.Object(), "a", {20, 10}, {40, 20});
  Drawn();
  // Scaled by 1.5, the middle lies 30 right of and 15 above (640, 360), and the size is 60 by 30.
  // That puts the upper left corner at (640, 330).
  EXPECT_EQ(Marker::place, (view::Rect{640, 330, 60, 30}));
  cell.Object().position.y = 200;
  EXPECT_EQ(Drawn(), "");
  EXPECT_FALSE(cell.IsVisible());
  // The cell reaches from 45 to 65 and the region up to 50, so a part still shows, which is enough
  // to draw it.
  cell.Object().position.y = 55;
  EXPECT_EQ(Drawn(), "a");
  EXPECT_TRUE(cell.IsVisible());
}

TEST_F(DrawingTest, AlphaComesFromAllAbove) {
  Panel& panel = PutPanel(camera, "panel", 0);
  panel.alpha = 0.5f;
  Sprite& outer = Put(panel.Object(), "outer");
  outer.SetAlpha(0.5f);
  Put(outer.Object(), "inner").SetAlpha(0.8f);
  view::Canvas canvas;
  DrawInterface(canvas);
  // 0.5 of the panel times 0.5 of the outer sprite; the inner one has a further 0.8, which makes
  // 0.2.
  EXPECT_FLOAT_EQ(canvas.Shapes().front().alpha, 0.25f);
  EXPECT_FLOAT_EQ(canvas.Shapes().back().alpha, 0.2f);
}

TEST_F(InterfaceTest, TheTopmostColliderIsHit) {
  Panel &back = PutPanel(camera, "back", 0), &front = PutPanel(camera, "front", 1);
  // The depth of 99 does not lift the button above the front panel.
  PutButton(back.Object(), "deep").depth = 99;
  Sprite& cover = Put(front.Object(), "cover", {0, 0}, {50, 50});
  EXPECT_EQ(ObjectAt({10, 10})->name, "deep");   // without a collider, the cover lets everything through
  cover.Object().Add<BoxCollider>();
  EXPECT_EQ(ObjectAt({10, 10})->name, "cover");
  EXPECT_EQ(ObjectAt({40, 10})->name, "deep");
  EXPECT_FALSE(ObjectAt({52, 0}));
  // The button is 100 wide and ends at 50; enlarged by 1.1 its collider ends at 55 and takes in
  // 52.
  back.Object().Child(0)->Get<BoxCollider>()->enlarged = 1.1f;
  EXPECT_EQ(ObjectAt({52, 0})->name, "deep");
  back.clipping = true;
  // The region is given by its middle and size, so it runs from -100 to 0 and cuts off the touch
  // at 40.
  back.baseClipRegion = {-50, 0, 100, 100};
  EXPECT_FALSE(ObjectAt({40, 0}));
}

TEST_F(InterfaceTest, WhatDrawsNothingLiesOnWhatComesBeforeIt) {
  SceneObject& cell = PutPanel(camera, "list", 0).Object().NewChild("cell");
  SceneObject& card = PutButton(cell, "card").Object();
  card.Get<Sprite>()->depth = 7;
  // It has a collider but no widget, hence no depth of its own. It lies on the card, despite the
  // card's depth of 7, because it comes later in the tree.
  cell.NewChild("touch").Add<BoxCollider>().size = {100, 40, 0};
  EXPECT_EQ(ObjectAt({0, 0})->name, "touch");
  EXPECT_EQ(CoverOf(card)->name, "touch");
  PutButton(cell, "star").depth = 8;
  EXPECT_EQ(ObjectAt({0, 0})->name, "star");
  EXPECT_FALSE(CoverOf(*cell.Child(2)));
}

TEST_F(InterfaceTest, AClickNeedsHalfASecondAndMayBeSwallowed) {
  Ear ear;
  SceneObject& button = PutButton(camera, "buy").Object();
  EventListener::Get(button).onClick += {&ear, &Ear::Hear};
  Tap({0, 0});
  Tap({0, 0});
  EXPECT_EQ(ear.Said(), "buy ");
  gClock.Advance(0.6f);
  // Returning true swallows the click. The callback is static, so it has to be taken away again or
  // later clicks would vanish too.
  EventListener::onGuidArenaClickCallback = [](EventListener&) { return true; };
  Tap({0, 0});
  EventListener::onGuidArenaClickCallback = nullptr;
  EXPECT_EQ(ear.Said(), "");
  gClock.Advance(0.6f);
  button.Get<Button>()->isEnabled = false;
  Tap({0, 0});
  EXPECT_EQ(ear.Said(), "");
  button.Get<Button>()->isEnabled = true;
  PointerDown(0, {0, 0});
  // Still over the button, which reaches to 50, so it is the distance moved that rules out the
  // click.
  PointerMoved(0, {30, 0});
  PointerUp(0, {30, 0});
  EXPECT_EQ(ear.Said(), "");   // a drag is no click
  Tap({0, 0});
  EXPECT_EQ(ear.Said(), "buy ");
}

TEST_F(InterfaceTest, ADoubleTouchAnswersNoQuestionThatItHasOpened) {
  Ear ear;
  Sprite &buy = PutButton(camera, "buy"), &ok = PutButton(camera, "ok");
  for (Sprite* button : {&buy, &ok}) EventListener::Get(button->Object()).onClick += {&ear, &Ear::Hear};
  ok.depth = 1;
  ok.Object().SetActive(false);
  Tap({0, 0});
  ok.Object().SetActive(true);
  // The last of these taps comes 0.6 seconds after the click, but only 0.2 after the tap before
  // it. A tap that is refused must therefore prolong the wait.
  for (int more = 0; more < 3; ++more) {
    gClock.Advance(0.2f);
    Tap({4, 0});
  }
  EXPECT_EQ(ear.Said(), "buy ");
  gClock.Advance(0.5f);
  Tap({4, 0});
  EXPECT_EQ(ear.Said(), "ok ") << "he has seen it";
  ok.Object().SetActive(false);
  gClock.Advance(0.2f);
  // 36 away from the last tap, this is no repeated touch, so it counts after only 0.2 seconds.
  Tap({40, 0});
  EXPECT_EQ(ear.Said(), "buy ") << "elsewhere";
}

// The page may be slow, and his second touch a slow one.
TEST_F(InterfaceTest, ATouchTooManyPaysForNothingOnThePageThatHasJustOpened) {
  Ear ear;
  Sprite &open = PutButton(camera, "open"), &pay = PutButton(camera, "pay");
  for (Sprite* button : {&open, &pay}) EventListener::Get(button->Object()).onClick += {&ear, &Ear::Hear};
  pay.depth = 1;
  // Both times run from the first touch. At 1.6 the page is just 0.1 seconds old, so the touch is
  // refused however long ago the click was. A touch 25 aside still counts as the same place, one
  // 40 aside does not.
  const struct {
    float opens, touches;   // seconds after the first touch
    float aside;
    const char* heard;
  } cases[] = {{0.05f, 0.45f, 0, "open "},
               {1.5f, 1.6f, 0, "open "},
               {0.05f, 0.45f, 25, "open "},
               {0.05f, 0.45f, 40, "open pay "},
               {0.05f, 0.7f, 0, "open pay "}};
  for (const auto& [opens, touches, aside, heard] : cases) {
    pay.Object().SetActive(false);
    Tap({0, 0});
    gClock.Advance(opens);
    pay.Object().SetActive(true);
    NoteNews(pay.Object());
    gClock.Advance(touches - opens);
    Tap({aside, 0});
    EXPECT_EQ(ear.Said(), heard) << opens << ", " << touches;
    // Lets all waits run out, so that the cases do not affect each other.
    gClock.Advance(2);
  }
}

// "Claim" may be "Go" once the answer is there.
TEST_F(InterfaceTest, WhatHasTurnedUnderTheFingerIsUnread) {
  Sprite& button = PutButton(camera, "button");
  Label& label = Put<Label>(button.Object(), "label");
  PutButton(camera, "other").Object().position = {300, 0, 0};
  // A new word is unread until some time has passed. A number that became another number is not,
  // nor is a text that differs only in its colour marks, but a word replaced by a number is.
  const struct {
    const char *before, *after;
    float pause;
    bool isUnread;
  } cases[] = {{"Claim", "Go", 0.7f, true},
               {"Claim", "Go", 1.6f, false},
               {"1,200", "900", 0.7f, false},
               {"[ff0000]Buy[-]", "Buy", 0.7f, false},
               {"免费", "500", 0.7f, true}};
  for (const auto& [before, after, pause, isUnread] : cases) {
    label.text = before;
    Tap({0, 0});
    label.text = after;
    gClock.Advance(pause);
    Tap({0, 0});
    EXPECT_EQ(gIsUnread, isUnread) << before << ", " << after;
    label.text = before;
    gClock.Advance(0.7f);
    Tap({0, 0});
    EXPECT_FALSE(gIsUnread) << before << ": he has clicked that before";
    gClock.Advance(2);
    Tap({300, 0});
    gClock.Advance(2);
  }
}

TEST_F(InterfaceTest, ARestEndsWithTheSecondSinceTheLastClick) {
  Ear ear;
  Sprite& button = PutButton(camera, "button");
  EventListener::Get(button.Object()).onClick += {&ear, &Ear::Hear};
  // News at 0.7 refuses a touch at 0.9 but not at 1.05, when a second has passed since the click.
  // News at 2 comes after that second and holds touches off by itself: 0.4 later is too soon, 0.6
  // is not.
  const struct {
    float news, touch;   // seconds after his click
    bool isHeard;
  } cases[] = {{0.3f, 0.55f, true}, {0.7f, 0.9f, false}, {0.7f, 1.05f, true}, {2, 2.4f, false}, {2, 2.6f, true}};
  for (const auto& [news, touch, isHeard] : cases) {
    Tap({0, 0});
    ear.Said();
    gClock.Advance(news);
    NoteNews(camera);
    gClock.Advance(touch - news);
    // Asked before the tap, as a tap that is heard starts a rest of its own. ClickPoint has to
    // agree with what a real touch would do.
    EXPECT_EQ(bool(ClickPoint(button.Object())), isHeard);
    Tap({0, 0});
    EXPECT_EQ(ear.Said(), isHeard ? "button " : "") << news << ", " << touch;
    gClock.Advance(2);
  }
  Rest(button.Object(), 9);
  button.Object().SetActive(false);
  button.Object().SetActive(true);
  EXPECT_FALSE(IsResting(button.Object())) << "what he opens anew has nothing to rest from";
}

TEST_F(InterfaceTest, HeLeavesAsManyWindowsAsHeTouches) {
  Ear ear;
  // All three lie in one place with the last on top, so the taps meet the window, then the page,
  // then the button.
  Sprite &buy = PutButton(camera, "buy"), &page = PutButton(camera, "page"), &window = PutButton(camera, "window");
  for (Sprite* button : {&page, &window, &buy}) EventListener::Get(button->Object()).onClick += {&ear, &Ear::Hear};
  // These sprite names mark buttons that leave a screen; they may be clicked in quick succession
  // where an ordinary button has to wait.
  page.Object().Get<Button>()->normalSprite = "back";
  window.Object().Get<Button>()->normalSprite = "close";
  for (Sprite* gone : {&window, &page}) {
    Tap({0, 0});
    gone->Object().SetActive(false);
    gClock.Advance(0.3f);
  }
  Tap({0, 0});
  EXPECT_EQ(ear.Said(), "window page ") << "what lies below waits for a pause";
}

TEST_F(InterfaceTest, ATouchTooManyPaysForNothingOnThePartOfAPageThatHasJustOpened) {
  Ear ear;
  SceneObject& page = camera.NewChild("page");
  SceneObject& part = page.NewChild("part");
  Sprite &open = PutButton(page, "open"), &pay = PutButton(part, "pay");
  for (Sprite* button : {&open, &pay}) EventListener::Get(button->Object()).onClick += {&ear, &Ear::Hear};
  pay.depth = 1;
  for (const auto& [pause, heard] : {std::pair(0.45f, "open "), {0.7f, "open pay "}}) {
    part.SetActive(false);
    Tap({0, 0});
    // Nothing calls NoteNews here: switching the part on must be enough to hold back a touch that
    // comes too soon.
    part.SetActive(true);
    gClock.Advance(pause);
    Tap({0, 0});
    EXPECT_EQ(ear.Said(), heard) << pause;
    gClock.Advance(2);
  }
}

TEST_F(InterfaceTest, AClickFindsWhatIsLeftUncovered) {
  Ear ear;
  Sprite& face = PutButton(camera, "buy");
  face.pivot = Pivot::TopLeft;
  EventListener::Get(face.Object()).onClick += {&ear, &Ear::Hear};
  // With its pivot at the top left, the face runs from 0 to 100 and from 0 down to -40, and this
  // is its middle.
  EXPECT_EQ(ClickPoint(face.Object()), glm::vec2(50, -20));
  Sprite& cover = PutButton(camera, "cover", {50, -20});
  // The cover hides 20 to 80 and leaves a strip of 20 on either side for the click.
  cover.width = 60;
  cover.depth = 1;
  ASSERT_TRUE(ClickPoint(face.Object()));
  Tap(*ClickPoint(face.Object()));
  EXPECT_EQ(ear.Said(), "buy ");
  EXPECT_FALSE(ClickPoint(face.Object()));   // for half a second
  gClock.Advance(1);
  EXPECT_TRUE(ClickPoint(face.Object()));
  cover.width = 200;
  EXPECT_FALSE(ClickPoint(face.Object()));
}

TEST_F(InterfaceTest, WhatStandsOnAControlTakesItsTouches) {
  SceneObject& row = camera.NewChild("row");
  SceneObject& card = PutButton(row, "card").Object();
  Sprite& star = PutButton(card, "star");
  star.depth = 1;
  star.width = 20;
  // The star covers -10 to 10, so a point has to be found away from the middle.
  EXPECT_EQ(ClickPoint(card), glm::vec2(-40, 0)) << "beside the star";
  star.width = 100;
  EXPECT_FALSE(ClickPoint(card));
  EXPECT_EQ(CoverOf(card)->name, "star");
  EXPECT_TRUE(ClickPoint(row)) << "a row is no control: whatever stands in it will do";
}

TEST_F(InterfaceTest, EachFingerHasItsOwnObject) {
  Ear ear;
  for (const char* name : {"left", "right"}) {
    SceneObject& button = PutButton(camera, name, {name[0] == 'l' ? -200 : 200, 0}).Object();
    EventListener::Get(button).onClick += {&ear, &Ear::Hear};
  }
  PointerDown(1, {-200, 0});
  PointerDown(2, {200, 0});
  EXPECT_TRUE(IsPressed(*camera.Child(0)) && IsPressed(*camera.Child(1)));
  EXPECT_EQ(camera.Child(0)->Get<Button>()->GetState(), Button::State::Pressed);
  // The fingers are lifted in the opposite order, and the clicks follow the lifting, not the
  // pressing.
  PointerUp(2, {200, 0});
  PointerUp(1, {-200, 0});
  EXPECT_EQ(ear.Said(), "right left ");
}

// Keeps the last press state it was told and how often it was told, so a missing release shows as
// isHeld and a surplus call in told.
struct Plus : Touchable {
  void HearPress(bool pressed) override {
    isHeld = pressed;
    ++told;
  }
  bool isHeld = false;
  int told = 0;
};
TEST_F(InterfaceTest, AButtonThatIsHiddenUnderTheFingerIsLetGo) {
  SceneObject& button = PutButton(camera, "plus").Object();
  Plus& plus = button.Add<Plus>();
  PointerDown(0, {0, 0});
  // The release must be reported although the finger lifts over a button that is no longer there;
  // otherwise it would count as held for good.
  button.SetActive(false);
  PointerUp(0, {0, 0});
  EXPECT_FALSE(plus.isHeld);
}
TEST_F(InterfaceTest, AButtonThatGoesGreyUnderTheFingerIsLetGo) {
  SceneObject& button = PutButton(camera, "plus").Object();
  Plus& plus = button.Add<Plus>();
  PointerDown(0, {0, 0});
  button.Get<Button>()->isEnabled = false;
  PointerUp(0, {0, 0});
  EXPECT_FALSE(plus.isHeld);
  Tap({0, 0});
  // The two calls are the press and its release; the tap on the grey button adds none.
  EXPECT_EQ(plus.told, 2) << "grey, it hears of no new touch";
}

TEST_F(InterfaceTest, AHandlerMayDestroyItsObject) {
  struct Closer : Tracked {
    // Destroys the button together with its screen while the touch is still being handed out, so
    // the rest of the tap and the next frame must do without them.
    void Close(SceneObject& object, bool) { Destroy(object.Parent()); }
  } closer;
  SceneObject& screen = camera.NewChild("screen");
  SceneObject& button = PutButton(screen, "close").Object();
  EventListener::Get(button).onPress += {&closer, &Closer::Close};
  Tap({0, 0});
  EXPECT_EQ(camera.ChildCount(), 0u);
  Frames(1);
}

TEST_F(InterfaceTest, AnchorsFollowTheSidesOfTheScreen) {
  Sprite &right = Put(camera, "right", {600, 300}), &ground = Put(camera, "ground", {0, 0}, {1280, 720});
  right.Object().Add<Anchor>().side = Pivot::TopRight;
  ground.Object().Add<Anchor>().fills = true;
  right.Object().position.x -= 10;   // by code
  SetScreenSize(2400, 1080);
  // At 2400 by 1080 the height stays 720 and the width becomes 1600, so the right side moves out
  // by 160: 590 + 160 = 750. The 10 taken off by code is kept, also on the way back.
  EXPECT_FLOAT_EQ(right.Object().position.x, 750);
  EXPECT_FLOAT_EQ(ground.width, 1600);
  EXPECT_FLOAT_EQ(gScreenSize.x, 1600) << "cameras see as far";
  SetScreenSize(1280, 720);
  EXPECT_FLOAT_EQ(right.Object().position.x, 590);
}
