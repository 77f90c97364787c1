// Held buttons, letters one by one, timers, and objects that there is one of.
#include "ui/common/widgets/small_widgets.h"

#include "tests/fixtures/interface.h"
#include "ui/framework/gui_timer.h"
#include "ui/framework/singletons.h"

namespace {
// Tries out helpers that sit on a single object: a held button, a typewriter, timers and
// singletons. Button and timers call Count, so mCalls tells how often they fired. Pass moves the
// widgets of the scene, while each GUITimer is updated by hand after gClock has moved.
struct SmallWidgets : Interface, testing::Test {
  SceneObject& object = Scene().NewObject("Thing");
  int mCalls = 0;
  void Count() { ++mCalls; }
};

struct Finger : MonoSingleton<Finger> {};
struct Root : MonoSingleton<Root> {
  static constexpr bool IsNotDestroy = true;
};
}

TEST_F(SmallWidgets, AHeldButtonRepeatsAfterAWhile) {
  auto& button = UIButtonRepeated::Get(object);
  button.func += {this, &SmallWidgets::Count};
  button.HearPress(true);
  Pass(0.25f, 1 / 30.f);
  EXPECT_EQ(mCalls, 0);
  // 0.65 s in all: about ten frames after the first 0.3 s, so some five calls.
  Pass(0.4f, 1 / 30.f);   // from 0.3 s on in every second frame
  EXPECT_GE(mCalls, 4);
  button.HearPress(false);
  const int before = mCalls;
  Pass(0.5f);
  EXPECT_EQ(mCalls, before);
}

TEST_F(SmallWidgets, LettersComeOneByOne) {
  auto& label = object.Add<Label>();
  auto& writer = object.Add<TypewriterEffectEx>();
  writer.Show("晨光号");
  EXPECT_EQ(label.text, "晨");
  Pass(0.4f);
  EXPECT_EQ(label.text, "晨光");
  Pass(1);
  EXPECT_EQ(label.text, "晨光号");
  EXPECT_FALSE(writer.IsShowing());
}

TEST_F(SmallWidgets, TimersCarryTheirOvershootAndCountersTickAtOnce) {
  GUITimer timer(1, {this, &SmallWidgets::Count}, true);
  timer.Start();
  const auto pass = [&](GUITimer& one, float seconds) {
    gClock.Advance(seconds);
    one.Update();
  };
  // The timer fires each second. After 1.4 s it has fired once and keeps 0.4 s, so 0.7 s more are
  // enough; starting from zero, it would still stand at 1.
  for (const int expected : {0, 1, 2}) {
    pass(timer, 0.7f);
    EXPECT_EQ(mCalls, expected);
  }
  mCalls = 0;
  bool hasEnded = false;
  GUITimer counter(3, 1);
  counter.OnUpdate = {this, &SmallWidgets::Count};
  counter.OnEnd = [&] { hasEnded = true; };
  counter.StartCount();
  for (const int expected : {1, 2, 3}) {
    pass(counter, 1);
    EXPECT_EQ(mCalls, expected);
  }
  EXPECT_TRUE(hasEnded);
}

TEST_F(SmallWidgets, ThereIsOneOfEachUntilItsSceneEnds) {
  const Weak<Finger> finger = &Finger::Instance();
  const Weak<Root> root = &Root::Instance();
  EXPECT_EQ(&Finger::Instance(), finger.Get());
  Scene().Clear();
  EXPECT_FALSE(finger);
  EXPECT_TRUE(root);
  // Asking again after the scene has ended must make a new one and not fail.
  Finger::Instance();
}
