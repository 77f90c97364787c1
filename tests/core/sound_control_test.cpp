// What is heard over what.
#include "core/sound/sound_control.h"

#include <gtest/gtest.h>

#include "core/device/game_prefs.h"
#include "core/device/game_quality.h"
#include "core/game_manager.h"
#include "core/sound/sound_player.h"
#include "core/sound/ui_sound_player.h"
#include "engine/device/recording.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"
#include "tables/StdUiSound.h"
#include "tests/fixtures/interface.h"
using namespace std::literals;

namespace {
// Plays sources of several kinds and reads their volume once the client has run for a while.
// SoundTest opens the rules and creates the SoundControlSubSystem; Play makes a source on a new
// object and hands it to that control by its type, and volumes are read after interface.Pass has
// let the control work. The last test reads recordings and needs none of this.
struct SoundTest : testing::Test {
  SoundTest() {
    OpenMetaData();   // which lower by half
    GameManager::Create<SoundControlSubSystem>(SubSystemType::SoundControlManager);
  }
  ~SoundTest() override { SoundPlayer::Desotry(); }
  static SoundControlSubSystem& Control() { return GameManager::SoundControl(); }
  Weak<AudioSource> Play(SoundType type, bool loop = true) {
    AudioSource& source = SoundPlayer::CreateAudioSource("Sounds/ambient_gunfire", loop, 1, Scene().NewObject("x"), 50);
    source.Play();
    Control().AddSoundBlendSource(type, &source);
    return &source;
  }
  Interface interface;
};
}

TEST_F(SoundTest, WhatMattersMoreLowersTheRest) {
  GameQuality::SetAudioBGMVolum(0.5f);
  const auto music = Play(SoundType::BGM), screens = Play(SoundType::UISound);
  interface.Pass(0.2f);
  EXPECT_FLOAT_EQ(music->Volume(), 0.5f);
  EXPECT_FLOAT_EQ(screens->Volume(), 0.5f) << "lowered by the music";
  const auto guns = Play(SoundType::BattleSound);
  interface.Pass(0.2f);
  EXPECT_FLOAT_EQ(music->Volume(), 0.5f) << "battles don't lower the music";
  // Doesn't loop, so that it can end. While it lasts, the music is at 0.5 * 0.5 = 0.25, its own
  // setting halved, and the guns are at 1 * 0.5; six seconds later the music's setting alone is
  // left.
  const auto voice = Play(SoundType::BattleRecord, false);
  interface.Pass(0.2f);
  EXPECT_FLOAT_EQ(voice->Volume(), 1);
  EXPECT_FLOAT_EQ(music->Volume(), 0.25f);
  EXPECT_FLOAT_EQ(guns->Volume(), 0.5f);
  interface.Pass(6);
  EXPECT_FLOAT_EQ(music->Volume(), 0.5f) << "the voice has ended";

  Control().SetBlendAudioVolume(SoundType::BattleSound, 0);
  interface.Pass(0.2f);
  EXPECT_FLOAT_EQ(screens->Volume(), 1) << "what is mute lowers nothing";
  GameQuality::SetSoundSwitch(false);
  EXPECT_EQ(GameQuality::AudioBGMVolum(), 0);
  GameQuality::SetAudioBGMVolum(0.9f);
  GameQuality::SetSoundSwitch(true);
  EXPECT_FLOAT_EQ(GameQuality::AudioBGMVolum(), 0.5f) << "not taken while sound was off";
}

TEST_F(SoundTest, WhatPlaysFollowsTheSwitch) {
  GameQuality::SetSoundSwitch(false);
  Control().Init();   // as at a start without sound
  const auto guns = Play(SoundType::BattleSound), music = Play(SoundType::BGM);
  interface.Pass(0.2f);
  // Starts with the state that holds already, then turns on and off again, so sources that started
  // mute must become audible without being played anew.
  for (const bool isOn : {false, true, false}) {
    GameQuality::SetSoundSwitch(isOn);
    interface.Pass(0.2f);
    EXPECT_EQ(guns->Volume() > 0, isOn);
    EXPECT_EQ(music->Volume() > 0, isOn);
  }
}

TEST_F(SoundTest, SourcesAreUsedAgainOnceTheyHaveEnded) {
  const auto shoot = [] {
    return SoundPlayer::PlayAudioSource("Sounds/gun", {1, 2, 3}, 1, 50, SoundType::BattleSound);
  };
  // The second shot needs a source of its own, as the first still sounds. After two seconds both
  // are free and are taken in the old order.
  const auto first = shoot(), second = shoot();
  EXPECT_FALSE(first == second);
  interface.Pass(2);
  EXPECT_TRUE(shoot() == first);
  EXPECT_TRUE(shoot() == second);
}

TEST_F(SoundTest, ASalvoIsOneBlowWithALittleMore) {
  const auto loudnessAt = [](float x) {
    return SoundPlayer::PlayAudioSource("Sounds/hit_steel", {x, 0, 0}, 1, 50, SoundType::BattleSound)->Loudness();
  };
  // The three calls come without time between them: a hit 20 away from the first is taken as part
  // of it and gets 0.2, one 500 away stands alone. After 0.06 seconds the first place is loud
  // again.
  EXPECT_FLOAT_EQ(loudnessAt(0), 1);
  EXPECT_FLOAT_EQ(loudnessAt(20), 0.2f);
  EXPECT_FLOAT_EQ(loudnessAt(500), 1) << "another ship's";
  interface.Pass(0.06f, 0.01f);
  EXPECT_FLOAT_EQ(loudnessAt(0), 1);
}

TEST_F(SoundTest, WhatIsSoftAmongItsKindStaysSo) {
  AudioSource& bell = SoundPlayer::CreateAudioSource("Sounds/chimes", true, 0.1f, Scene().NewObject("Buoy"), 50);
  SoundPlayer::Start(&bell, SoundType::BattleSound);
  interface.Pass(0.2f);
  EXPECT_FLOAT_EQ(bell.Loudness(), 0.1f);
}

TEST_F(SoundTest, AnEngineUnderAVoiceIsLoweredAndDoesNotTremble) {
  SceneObject& camera = Scene().NewObject("Camera");
  // PlayMoveSound puts its source on the main camera, where sail reads it.
  camera.tag = "MainCamera";
  camera.Add<Camera>();
  const auto sail = [&](float seconds) {
    float least = 1, most = 0;
    for (float passed = 0; passed < seconds; passed += 0.03f) {
      SoundPlayer::PlayMoveSound(true, true, 1);
      interface.Pass(0.03f, 0.03f);
      const float loudness = camera.Get<AudioSource>()->Loudness();
      least = std::min(least, loudness);
      most = std::max(most, loudness);
    }
    return std::pair(least, most);
  };
  EXPECT_NEAR(sail(0.06f).second, 0.2, 0.01) << "it fades in";
  sail(0.5f);
  Play(SoundType::BattleRecord);
  interface.Pass(0.2f);
  // Equal ends mean that the loudness stood at exactly half for a whole second, although
  // PlayMoveSound is called anew in each step.
  EXPECT_EQ(sail(1), std::pair(0.5f, 0.5f));
}

TEST_F(SoundTest, EveryScreenSoundOfTheRulesIsThere) {
  for (auto [id, row] : GetMetaDataMap<StdUiSound>())
    EXPECT_TRUE(SoundPlayer::GetCachedAudioClip("Sounds/" + row->sound) || row->sound.starts_with("guide_"))
        << row->sound;
  EXPECT_LT(SoundPlayer::GetCachedAudioClip("Sounds/Poker/sound/salute")->Seconds(), 2) << "names may have folders";
  EXPECT_GT(SoundPlayer::GetCachedAudioClip("Poker/saloon")->Seconds(), 60) << "also those of music";
  EXPECT_EQ(UISoundPlayer::GetSoundTime(), -1);
  UISoundPlayer::PlayUISound(7);
  interface.Pass(0.05f, 0.01f);
  EXPECT_NEAR(UISoundPlayer::GetSoundTime(), 0.05, 0.001);
}

TEST(Recordings, AreReadAsOneChannel) {
  const auto wav = [](char channels, char bits, std::string_view samples) {
    // The s suffix keeps the zero bytes, at which a plain literal would end. 0x1f40 is 8000
    // samples a second. The LIST block of one byte has a filling byte after it, and the reader
    // must skip both to find data.
    return "RIFF----WAVEfmt "s + "\x10\0\0\0\1\0"s + channels + "\0\x40\x1f\0\0----"s + "--"s + bits +
           "\0LIST\1\0\0\0x\0data"s + char(samples.size()) + "\0\0\0"s + std::string(samples);
  };
  const auto both = ReadRecording(wav(2, 16, "\x10\0\x20\0\xf0\xff\xf2\xff"sv));
  ASSERT_TRUE(both);
  EXPECT_EQ(both->perSecond, 8000);
  // Two channels become their mean: (16 + 32) / 2 = 24 and (-16 - 14) / 2 = -15. Samples of 8 bits
  // lie around 0x80, so below 0x81 becomes 1 * 256.
  EXPECT_EQ(both->samples, (List<std::int16_t>{24, -15}));
  EXPECT_EQ(ReadRecording(wav(1, 8, "\x80\x81"sv))->samples, (List<std::int16_t>{0, 256}));
  EXPECT_FALSE(ReadRecording(wav(1, 24, "\x80\x81"sv)));
  EXPECT_FALSE(ReadRecording("ID3, something else"));
}
