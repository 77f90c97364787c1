// Bad words, and how players try to hide them.
#include "core/text/text_filter.h"

#include <gtest/gtest.h>

// A filter takes its words one to a line, blank lines allowed, then masks them in a text or names
// the first it meets.
TEST(TextContentFilter, MasksWordsHoweverTheyAreHeldApart) {
  TextContentFilter filter;
  filter.AddFilterKeys("坏蛋\r\n\n  bad \n*\nx(y\ncd\nadb\n");
  // What holds a word apart is starred with it: "坏 a 蛋" is five characters and gives five stars.
  // Another Chinese character between them, or a letter inside b.a.d, saves the text, and so do
  // capitals.
  const std::pair<const char*, const char*> texts[] = {
      {"你坏蛋!", "你**!"},       {"坏 a 蛋", "*****"},
      {"坏人蛋", "坏人蛋"},       {"b.a.d bXad BAD", "***** bXad BAD"},
      {"x(y x ( y", "*** *****"}, {"acdb", "a**b"},
      {"adcdb", "*****"},         {"fine\nday", "fineday"},
      {"坏蛋🙂坏蛋", "**🙂**"},   {"", ""},
  };
  for (const auto& [text, masked] : texts) EXPECT_EQ(filter.Replace(text), masked) << text;
}

TEST(TextContentFilter, TellsTheWord) {
  TextContentFilter filter;
  filter.AddFilterKeys("坏蛋\nBad\nb.d");
  // The answer is the word as it was listed, not as it was typed: "b d" gives "b.d".
  const std::pair<const char*, std::optional<std::string>> texts[] = {
      {"a坏1蛋", "坏蛋"}, {"Bad", "Bad"}, {"b.d", "b.d"}, {"b d", "b.d"}, {"good", {}}, {"", {}},
  };
  for (const auto& [text, word] : texts) EXPECT_EQ(filter.HasBadWords(text), word) << text;
}
