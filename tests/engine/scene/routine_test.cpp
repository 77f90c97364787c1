// Functions that take several frames: when they go on, and what ends them.
#include "engine/scene/routine.h"

#include <gtest/gtest.h>

#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"

namespace {
// Steps coroutines through hand-driven frames and reads from a log how far they came. The lamp's
// routines write a word after each wait, and its late update adds a dot per frame, so the text
// shows both order and timing. The fixture advances the clock before each scene frame, collects
// faults, and resets scene and clock afterwards.
struct Lamp : Component {
  std::string log;
  void LateUpdate() override { log += "."; }
  Routine Blink() {
    log += "on ";
    co_await Seconds(1);
    log += "off ";
    co_await NextFrame();
    log += "next ";
    co_await EndOfFrame();
    log += "end ";
  }
  Routine Twice() {
    co_await Blink();
    co_await Blink();
    log += "done";
  }
  Routine Fail() {
    co_await NextFrame();
    throw GameError("a broken lamp");
  }
};

struct Routines : testing::Test {
  Routines() {
    gOnFault = [](const std::string& fault) { gFaults.push_back(fault); };
  }
  ~Routines() override {
    ResetScene();
    gClock = {};
    gOnFault = nullptr;
    gFaults.clear();
  }
  // A frame lasts a quarter of a second unless told otherwise, so Seconds(1) is over in the
  // fourth.
  void Frames(int count, float seconds = 0.25f) {
    for (int i = 0; i < count; ++i) {
      gClock.Advance(seconds);
      Scene().Frame();
    }
  }
  static inline List<std::string> gFaults;
  // Must stay above lamp, whose initial value is made from it.
  Weak<SceneObject> object = &Scene().NewObject("lamp");
  Weak<Lamp> lamp = &object->Add<Lamp>();
};
}

TEST_F(Routines, GoThroughTheirWaitsFrameByFrame) {
  const Routine blink = lamp->Blink();
  EXPECT_EQ(lamp->log, "on ");   // at once
  Frames(3);
  EXPECT_EQ(lamp->log, "on ...");
  Frames(1);
  EXPECT_EQ(lamp->log, "on ...off .");
  Frames(1);
  EXPECT_EQ(lamp->log, "on ...off .next .end ");   // the end comes after the late updates
  EXPECT_TRUE(blink.IsOver());
}

TEST_F(Routines, WaitForEachOther) {
  const Routine twice = lamp->Twice();
  Frames(14);
  EXPECT_TRUE(twice.IsOver());
  EXPECT_NE(lamp->log.find("done"), std::string::npos);
}

TEST_F(Routines, EndWithTheirObjectAndWhenTheyAreStopped) {
  Routine stopped = lamp->Blink();
  stopped.Stop();
  Frames(5);
  EXPECT_TRUE(stopped.IsOver());
  // Five late updates and no "off": a stopped routine doesn't go on even when its second is over.
  EXPECT_EQ(lamp->log, "on .....");

  const Routine orphan = lamp->Blink();
  Destroy(object);
  Frames(1);
  EXPECT_TRUE(orphan.IsOver());
}

// The handle isn't read here, but it ties the routine to the lamp, whose end also ends this
// endless loop.
static Routine Count(Weak<Lamp>, int& steps) {
  while (true) {
    ++steps;
    co_await NextFrame();
  }
}

TEST_F(Routines, OfAFunctionEndWithItsFirstHandle) {
  int steps = 0;
  // One step at the call and one in each of two frames make three.
  Count(lamp, steps);
  Frames(2);
  EXPECT_EQ(steps, 3);
  Destroy(object);
  Frames(2);
  EXPECT_EQ(steps, 3);
}

TEST_F(Routines, FailAlone) {
  lamp->Fail();
  const Routine other = lamp->Blink();
  // Half a second: the other lamp must still be waiting for its second.
  Frames(2);
  EXPECT_EQ(gFaults.size(), 1u);
  EXPECT_FALSE(other.IsOver());
}

TEST_F(Routines, StandStillWithTheGame) {
  gClock.timeScale = 0;
  int steps = 0;
  // The counter comes as a parameter because a capture would die with the temporary lambda while
  // the coroutine still waits.
  [](int& steps) -> Routine {
    co_await RealSeconds(1);
    ++steps;
    co_await Seconds(1);
    ++steps;
  }(steps);
  // Three real seconds pass but no game time, so the second wait never ends.
  Frames(12);
  EXPECT_EQ(steps, 1);
}
