// Tweens end exactly where they should, and tell.
#include "tests/fixtures/stage.h"

// Runs the tweens by the fixture's clock, frame by frame, and checks values on the way, at the end
// and after it, along with how often the end is told. Most steps are chosen so that a count of
// frames gives a known share of a duration. At 30 frames a second, the 0.3 seconds here take 9
// frames: 5 land on the way and 15 well past the end.
TEST_F(InterfaceTest, ATweenEndsExactlyAndTellsOnce) {
  Ear ear;
  SceneObject& object = Put(camera, "card").Object();
  TweenPosition& tween = TweenPosition::Begin(object, 0.3f, {10, 0.1f, 0});
  tween.onFinished += {&ear, &Ear::HearPlainly};
  Frames(5);
  EXPECT_GT(object.position.x, 5);
  EXPECT_LT(object.position.x, 10);
  Frames(10);
  EXPECT_EQ(object.position, glm::vec3(10, 0.1f, 0));
  EXPECT_EQ(ear.Said(), "! ");
  tween.PlayReverse();
  Frames(10);
  EXPECT_EQ(object.position, glm::vec3(0));
  EXPECT_EQ(tween.Factor(), 0);
}

TEST_F(InterfaceTest, DelaysStylesAndTimeScale) {
  struct Case {
    Tweener::Style style;
    float delay, timeScale, seconds, expected;
  };
  // The tweens run from 0 to 1 in one second. After 1.25 seconds a loop is at 0.25 of its second
  // round, and a ping-pong has come back to 0.75. At time scale 0 nothing moves.
  const Case cases[] = {
      {Tweener::Style::Once, 0, 1, 0.5f, 0.5f},   {Tweener::Style::Once, 0.25f, 1, 0.5f, 0.25f},
      {Tweener::Style::Once, 2, 1, 1, 1},   // untouched until the delay is over
      {Tweener::Style::Loop, 0, 1, 1.25f, 0.25f}, {Tweener::Style::PingPong, 0, 1, 1.25f, 0.75f},
      {Tweener::Style::Once, 0, 0, 0.5f, 0},
  };
  for (const Case& one : cases) {
    Sprite& widget = Put(camera, "widget");
    TweenAlpha& tween = widget.Object().Add<TweenAlpha>();
    tween.from = 0;
    tween.style = one.style;
    tween.delay = one.delay;
    tween.ignoreTimeScale = false;
    gClock.timeScale = one.timeScale;
    // Steps of 1/32 are exact in binary, so their sum carries no rounding error.
    Frames(int(one.seconds * 32 + 0.5f), 1 / 32.f);
    EXPECT_NEAR(widget.Alpha(), one.expected, 1e-4f) << &one - cases;
  }
}

TEST_F(InterfaceTest, PlayTweenDrivesAGroupBothWays) {
  Ear ear;
  SceneObject& screen = camera.NewChild("screen");
  for (const int group : {0, 0, 1}) {
    TweenScale& tween = Put(screen, "part").Object().Add<TweenScale>();
    tween.from = glm::vec3(0.5f);
    // The child just added is counted, so the durations are 0.2, 0.3 and 0.4 seconds.
    tween.duration = 0.1f + 0.1f * float(screen.ChildCount());
    tween.tweenGroup = group;
    // Keeps the tweens from starting by themselves before PlayTween does it.
    tween.SetEnabled(false);
  }
  PlayTween& play = screen.Add<PlayTween>();
  play.includeChildren = true;
  play.onFinished = {&ear, &Ear::HearPlainly};
  play.Play(true);
  EXPECT_EQ(screen.Child(0)->scale.x, 0.5f);   // no flash of the end
  Frames(7);
  EXPECT_EQ(screen.Child(0)->scale.x, 1);
  // After 7 frames (0.23 s) the first tween is done but the second isn't, and the group tells its
  // end only when its slowest is through. The third belongs to group 1 and never takes part.
  EXPECT_EQ(ear.Said(), "");
  Frames(4);
  EXPECT_EQ(ear.Said(), "! ");
  EXPECT_EQ(screen.Child(2)->scale.x, 1);
  play.Play(false);
  Frames(10);
  EXPECT_EQ(ear.Said(), "! ");
  EXPECT_EQ(screen.Child(1)->scale.x, 0.5f);
}

TEST_F(InterfaceTest, CodePutsMovementsTogether) {
  SceneObject &card = Put(camera, "card").Object(), &left = Put(camera, "left").Object();
  left.position.x = -300;
  // Wait puts the scaling at 0.1 to 0.3 seconds; At(0) goes back, so the fade runs beside it from
  // 0 to 0.2.
  TweenValue& opening = TweenValue::Begin(card).Wait(0.1f).Scale(card, glm::vec3(2), 0.2f).At(0).Fade(card, 0.5f, 0.2f);
  opening.At(0.3f).Move(left, {0, 0, 0}, 0.2f);
  // The sequence is destroyed when it ends, so only a weak handle may be asked about it
  // afterwards.
  const Weak<TweenValue> handle = &opening;
  Frames(2, 0.1f);
  EXPECT_EQ(card.Get<Sprite>()->Alpha(), 0.5f);
  EXPECT_GT(card.scale.x, 1);
  EXPECT_EQ(left.position.x, -300);
  Frames(4, 0.1f);
  EXPECT_EQ(card.scale.x, 2);
  EXPECT_EQ(left.position.x, 0);
  EXPECT_FALSE(handle);
}

TEST_F(InterfaceTest, AMovementLoopsUntilItIsStopped) {
  SceneObject& text = Put(camera, "text").Object();
  TweenValue& run = TweenValue::Begin(text).Ease(Tweener::Method::Linear).Move(text, {-100, 0, 0}, 1).Loop();
  Frames(5, 0.25f);
  // 1.25 rounds leave a quarter of the way, which is -25 only because the movement is linear.
  EXPECT_NEAR(text.position.x, -25, 0.01f);
  Destroy(Weak<Component>(&run));
  Frames(3, 0.25f);
  EXPECT_NEAR(text.position.x, -25, 0.01f);
}

TEST_F(InterfaceTest, SpritesFollowOneAnotherAndStopAtTheLast) {
  Ear ear;
  Sprite& sprite = Put(camera, "fire");
  SpriteAnimation& animation = sprite.Object().Add<SpriteAnimation>();
  animation.frames = {"a", "b", "c"};
  animation.framesPerSecond = 10;
  animation.loop = false;
  animation.onFinished += {&ear, &Ear::HearPlainly};
  std::string seen;
  for (int i = 0; i < 5; ++i) {
    Frames(1, 0.1f);
    seen += sprite.spriteName;
  }
  // The first frame of the clock already moves on to "b"; without a loop the last sprite then
  // stays.
  EXPECT_EQ(seen, "bcccc");
  EXPECT_EQ(ear.Said(), "! ");
  animation.loop = true;
  animation.ResetToBeginning();
  Frames(4, 0.1f);
  EXPECT_EQ(sprite.spriteName, "b");
}

// A picture may be taken when the clock has moved on and the tweens haven't.
TEST_F(InterfaceTest, LettersAreSquashedWithTheCardThatFlips) {
  SceneObject& card = Put(camera, "card").Object();
  Label& label = Put<Label>(card, "label", {0, 0}, {200, 30});
  label.text = "Flip";
  const auto width = [] {
    view::Canvas canvas;
    DrawInterface(canvas);
    return canvas.Shapes().back().rect.w;
  };
  const float whole = width();
  TweenScale::Begin(card, 1, {0, 1, 1});
  Frames(5);
  EXPECT_LT(width(), whole * 0.9f);
  // Only the clock moves here and no frame runs, so the card's scale is still the old one.
  gClock.Advance(0.01f);
  EXPECT_LT(width(), whole * 0.9f);
}
