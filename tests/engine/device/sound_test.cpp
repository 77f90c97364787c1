// Sounds are made from recipes, and nothing depends on a device.
#include "engine/device/sound.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/device/sound_kit.h"

// Makes sounds by name without any sound files, and then plays them with and without a device.
// Each recipe must give samples that are loud enough, stay below the limit of 16 bits and end near
// silence.
TEST(Sounds, EveryRecipeIsHeardAndNeverTooLoud) {
  for (const char* name : {"UI_Button", "ui_click", "ui_reward_rare", "ui_horn", "ambient_gulls", "ambient_gunfire",
                           "gun_heavy", "big_gun", "splash_small"}) {
    const List<std::int16_t> samples = MakeSound(name);
    ASSERT_FALSE(samples.empty()) << name;
    const auto [low, high] = std::minmax_element(samples.begin(), samples.end());
    // The minus works on an int, so that even the lowest sample, -32768, can be turned round.
    const int peak = std::max(-*low, int(*high));
    EXPECT_TRUE(peak > 1500 && peak < 32700) << name << " " << peak;
    EXPECT_LT(std::abs(samples.back()), 700) << name << " ends with a click";
  }
  EXPECT_TRUE(MakeSound("nonsense").empty());
}

TEST(Sounds, PlayOnADeviceAndWithoutOne) {
  setenv("ALSOFT_DRIVERS", "null", 1);   // OpenAL's own, which plays into the void
  // Without a device first, since opening one would spoil that round. The same calls must then do
  // no harm.
  for (const bool hasDevice : {false, true}) {
    if (hasDevice) OpenSoundDevice();
    const auto clip = std::make_shared<const SoundClip>("ui_click"), music = std::make_shared<const SoundClip>("bgm3");
    EXPECT_NEAR(clip->Seconds(), 0.06f, 0.001f);
    EXPECT_GT(music->Seconds(), 60);
    // These outlive CloseSoundDevice below, so their destructors must cope with a device that is
    // gone.
    SoundSource source, band;
    band.Play(music, true);
    band.SetHeat(1);
    band.Pause();
    band.Resume();
    source.Play(clip, true);
    source.SetPlace({1, 2, 3}, 25, 200);
    source.Pause();
    source.Resume();
    CloseSoundDevice();
  }
}
