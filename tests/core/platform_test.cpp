// What the machine and the platform tell.
#include "core/device/game_quality.h"
#include "core/device/notch.h"
#include "core/device_status.h"
#include "core/frame_rate.h"
#include "core/stages/battle_clock.h"
#include "engine/scene/clock.h"
#include "engine/widgets/picture.h"
#include "platform/platform_messages.h"
#include "tests/fixtures/interface.h"

struct Platform : Interface, testing::Test {};

TEST_F(Platform, MessagesReachTheirReceiverByName) {
  static int turns;
  turns = 0;
  struct Edge : Tracked {
    void Turn() { ++turns; }
  } edge;
  OnScreenResized += {&edge, &Edge::Turn};
  const auto turn = [] {
    for (const char* angle : {"90", "270", "270"}) ReceivePlatformMessage("OnChangeRotate", angle);
  };
  turn();
  EXPECT_EQ(turns, 0) << "no camera covers anything";
  AndroidDeviceMatchManager::gDeviceVersion = [] { return Device_Version::HUAWEI; };
  turn();
  EXPECT_EQ(turns, 1);
  ReceivePlatformMessage("OnChangeRotate", "90");
  AndroidDeviceMatchManager::gDeviceVersion = nullptr;
  UpdateUIAnchor();
  ReceivePlatformMessage("OnNothing", "");
  EXPECT_EQ(Logged("nobody receives OnNothing"), 1);
}

TEST_F(Platform, TheFrameRatesOfADevice) {
  using Rates = List<int>;
  const std::string table = R"({"A": [60, 120, 60], "B": [], "C": ["x"]})";
  EXPECT_EQ(FrameRate::RatesOfDevice(table, "A"), (Rates{60, 120}));
  for (const char* model : {"B", "D"}) EXPECT_EQ(FrameRate::RatesOfDevice(table, model), (Rates{30, 60})) << model;
  EXPECT_EQ(FrameRate::RatesOfDevice("{", "A"), (Rates{30, 60}));
}

TEST_F(Platform, TenSlowSecondsLowerTheQualityWhileSomebodyWatches) {
  const EQuality before = GameQuality::Quality();
  for (const auto& [isWatched, quality] : {std::pair(false, Quality_High), {true, Quality_Middle}}) {
    GameQuality::SetQuality(Quality_High);
    FrameRate::gIsWatched = isWatched;
    for (int i = 0; i < 40; ++i) {
      gClock.Advance(0.3f);
      FrameRate::UpdateFps();
    }
    EXPECT_EQ(GameQuality::Quality(), quality) << isWatched;
  }
  GameQuality::SetQuality(before);
}

// Where the processor draws, the scene comes in every second frame only.
TEST_F(Platform, FramesOfTurningLengthCountByTheirTime) {
  const EQuality before = GameQuality::Quality();
  const auto play = [](float drawn, float kept, float seconds) {
    for (float passed = 0; passed < seconds; passed += drawn + kept)
      for (const float frame : {drawn, kept}) {
        gClock.Advance(frame);
        FrameRate::UpdateFps();
      }
  };
  GameQuality::SetQuality(Quality_High);
  play(0.02f, 0.02f, 2);
  EXPECT_NEAR(FrameRate::FPS(), 50, 0.1);
  play(0.11f, 0.028f, 2);
  EXPECT_NEAR(FrameRate::FPS(), 14.5, 0.1);
  play(0.02f, 0.02f, 2);
  play(0.12f, 0.04f, 9);
  EXPECT_EQ(GameQuality::Quality(), Quality_High);
  play(0.12f, 0.04f, 3);
  EXPECT_EQ(GameQuality::Quality(), Quality_Middle);
  GameQuality::SetQuality(before);
}

TEST_F(Platform, TheSignalFollowsTheDelay) {
  Sprite& signal = Scene().NewObject("signal").Add<Sprite>();
  for (const auto& [delay, sprite] : {std::pair(0.1f, "信号3"), {0.35f, "信号2"}, {0.5f, "信号1"}, {1000.f, "信号1"}}) {
    ArenaSynTime::DelayTime = delay;
    UpdateMobleInfo(&signal, nullptr, nullptr);
    EXPECT_EQ(signal.spriteName, sprite) << delay;
  }
  ArenaSynTime::DelayTime = 0;
}
