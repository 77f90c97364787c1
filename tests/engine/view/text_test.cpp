// How text flows into lines, and what it measures. Runs without OpenGL.
#include "engine/view/text.h"

#include <gtest/gtest.h>

#include "engine/view/font.h"

using namespace view;

namespace {

// Lays out short texts and compares their lines, sizes, places and decoded letters with what is
// expected. The shared style has size 20, so a width follows from the number of Chinese letters. A
// layout keeps its letters in one array into which its lines point, and a helper turns the two
// back into readable text.
constexpr TextStyle kStyle{20, 0xffffffff};   // Chinese letters are 20 wide

// Holds for codes below 0x10000, which take one to three bytes. 军 is 0x519b: its top four bits
// give 0xe5, the next six 0x86, the last six 0x9b.
std::string Utf8(char32_t c) {
  if (c < 0x80) return {char(c)};
  if (c < 0x800) return {char(0xc0 | c >> 6), char(0x80 | (c & 63))};
  return {char(0xe0 | c >> 12), char(0x80 | (c >> 6 & 63)), char(0x80 | (c & 63))};
}

// A line is a half-open range of letters. The bar is added after an empty line too, so
// "one\ntwo\n" reads one|two|| and a lost last line would be noticed.
std::string Lines(const TextLayout& text) {
  std::string lines;
  for (const TextLayout::Line& line : text.lines) {
    for (int i = line.first; i < line.end; ++i) lines += Utf8(text.letters[i].code);
    lines += '|';
  }
  return lines;
}

}

TEST(Text, FlowsIntoLines) {
  struct Case {
    const char* text;
    TextFlow flow;
    const char* lines;
  };
  // Five letters take 100, so 105 holds them, while a sixth would need 120.
  const float five = 105;
  // A hyphen lets well-known part, yet speed-up goes down whole although "speed-" would still fit.
  for (const Case& c : std::initializer_list<Case>{
           {"", {}, "|"},
           {"one\ntwo\n", {}, "one|two||"},
           {"军团招人每晚一起", {.width = five}, "军团招人每|晚一起|"},
           {"军团招人每，晚一起", {.width = five}, "军团招人|每，晚一起|"},   // a comma never begins a line
           {"军团招人《每晚》", {.width = five}, "军团招人|《每晚》|"},       // nor does an opening mark end it
           {"军团招人每晚。", {.width = five}, "军团招人|每晚。|"},           // two letters at least end a text
           {"军团招人每晚", {.width = five, .maxLines = 1}, "军团招人每|"},
           {"军团", {.width = 25}, "军|团|"},
           {"ships at sea", {.width = 60}, "ships |at sea|"},
           {"two-way -40%", {.width = 60}, "two-|way |-40%|"},   // a minus stays with its number
           {"unsinkable", {.width = 40}, "unsi|nka|ble|"},
           {"a big well-known", {.width = TextWidth("a big well-", kStyle)}, "a big well-|known|"},
           {"at sea speed-up", {.width = TextWidth("at sea speed-", kStyle)}, "at sea |speed-up|"},
           {"军团招人每晚一起", {.width = five, .maxLines = 1}, "军团招人每|"},
           {"军团招人每晚一起", {.width = five, .maxLines = 1, .dots = true}, "军团招人…|"},
           {"a\nb", {.maxLines = 1, .dots = true}, "a…|"},
       })
    EXPECT_EQ(Lines(LayOutText(c.text, kStyle, c.flow)), c.lines) << c.text;
}

TEST(Text, MeasuresWhatItShows) {
  // Three lines have two gaps of 4, hence the 8, and the third line is the widest with 3 * 20.
  const TextLayout one = LayOutText("军团", kStyle), three = LayOutText("军团\n军\n军团军", kStyle, {.lineGap = 4});
  EXPECT_EQ(one.size, vec2(40, LineHeight(kStyle)));
  EXPECT_EQ(three.size, vec2(60, 3 * LineHeight(kStyle) + 8));
  EXPECT_EQ(TextWidth("军团军", kStyle), 60);
  EXPECT_FALSE(one.cut);
  EXPECT_TRUE(LayOutText("军团", kStyle, {.width = 25, .maxLines = 1}).cut);
  const TextLayout right = LayOutText("军团\n军", kStyle, {.width = 100, .align = Align::Right});
  EXPECT_EQ(right.letters[0].x, 60);
  EXPECT_EQ(right.letters.back().x, 80);
  EXPECT_EQ(right.size.x, 40);   // of the widest line, not of the room
}

TEST(Text, LettersHaveTheWidthOfTheirSizeWhicheverWasMeasuredFirst) {
  const std::string letters = "the quick brown fox jumps over the lazy dog";
  // The larger size comes first: if 30 were then given the widths kept for 30.2, the two would be
  // equal and the strict comparison would fail.
  const float larger = TextWidth(letters, {30.2f});
  EXPECT_LT(TextWidth(letters, {30}), larger);
}

TEST(Text, RunsShareLinesAndAreFoundAgain) {
  // The runs cover 0 to 20, 20 to 60 and 60 to 80, so x = 90 lies in none.
  const TextLayout text = LayOutText({{"军", kStyle}, {"团", kStyle.Sized(40)}, {"军", kStyle}}, {});
  EXPECT_EQ(text.size, vec2(80, LineHeight(kStyle.Sized(40))));
  EXPECT_EQ(text.letters[0].base, text.letters[1].base);
  EXPECT_EQ(text.RunAt({30, 20}), 1);
  EXPECT_EQ(text.RunAt({70, 20}), 2);
  EXPECT_EQ(text.RunAt({90, 20}), -1);
}

TEST(Text, DamagedBytesShowASignAndNothingIsReadPastTheEnd) {
  for (const auto& [bytes, letters] :
       std::initializer_list<std::pair<std::string, std::u32string>>{{"\xe5\x86\x9b", U"军"},
                                                                     {"\xe5\x86", U"\xfffd"},
                                                                     {"\x86z", U"\xfffdz"},
                                                                     {"\xf0\x9f\x9a\xa2", U"🚢"},
                                                                     {"\xe5z", U"\xfffdz"}}) {
    std::u32string read;
    // NextLetter moves "at" forward itself; the loop ends only because damaged bytes are stepped
    // over as well.
    for (std::size_t at = 0; at < bytes.size();) read += NextLetter(bytes, at);
    EXPECT_EQ(read, letters);
  }
}

TEST(Text, RomanNumbersHaveAShape) {
  for (char32_t number = U'Ⅰ'; number <= U'Ⅹ'; ++number) EXPECT_GT(PictureOf({number, 20}).size.x, 0) << Utf8(number);
}
