// Sounds of the scene end by the clock.
#include "engine/world/audio_source.h"

#include <gtest/gtest.h>

#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"

// Moves the clock and runs one frame, which is all that the test needs to take a sound through
// playing, pausing, ending and looping; no real time passes.
static void Pass(float seconds) {
  gClock.Advance(seconds);
  Scene().Frame();
}

TEST(AudioSource, PlaysAsLongAsItsClip) {
  ResetScene();
  AudioSource& source = Scene().NewObject("Gun").Add<AudioSource>();
  source.Play();
  EXPECT_FALSE(source.IsPlaying()) << "it has no clip";
  source.clip = std::make_shared<const SoundClip>("ambient_gunfire");
  source.Play();
  Pass(1);
  source.Pause();
  Pass(5);
  EXPECT_FALSE(source.IsPlaying());
  // The pause held the place: five more seconds on the clock added nothing to the one played.
  EXPECT_NEAR(source.Seconds(), 1, 0.01);
  source.Play();
  Pass(1.5f);
  EXPECT_TRUE(source.IsPlaying());
  Pass(source.clip->Seconds());
  EXPECT_FALSE(source.IsPlaying());

  source.loop = true;
  source.Play();
  Pass(100);
  EXPECT_TRUE(source.IsPlaying());
  // Even a looping sound stops when its object is hidden.
  source.Object().SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
  ResetScene();
}
