// Switches that can't be read are told to the player, never guessed.
#include "app/options.h"

#include <gtest/gtest.h>

#include "engine/lang.h"

// Puts the program's name in front, as main gets it, so that the given words start at index 1.
static Options Read(std::initializer_list<const char*> words) {
  List<const char*> all{"brackmoor"};
  all.insert(all.end(), words);
  return ReadOptions(int(all.size()), all.data());
}

TEST(Options, SayHowTheClientStarts) {
  // The last word is no switch but a setting with an equals sign, and it must not be refused.
  const Options options = Read({"--headless", "--size", "1600x720", "--clock", "fast", "--language", "english",
                                "--quality", "low", "ENTRANCE=/opt/launcher"});
  EXPECT_TRUE(options.headless && options.fastClock);
  EXPECT_EQ(options.size.x, 1600);
  EXPECT_EQ(options.language, Language_English);
  EXPECT_EQ(options.quality, view::Quality::Low);
  // Without the switch the quality stays empty, which differs from any chosen level.
  EXPECT_FALSE(Read({}).quality);
}

TEST(Options, RefuseWhatTheyDoNotKnow) {
  // An unknown switch, a value that can't be read, a value that is missing, and two words outside
  // the known ones.
  for (auto words : {std::initializer_list<const char*>{"--sise", "1x1"},
                     {"--size", "big"},
                     {"--size"},
                     {"--clock", "slow"},
                     {"--language", "latin"}})
    EXPECT_THROW(Read(words), GameError) << *words.begin();
}
