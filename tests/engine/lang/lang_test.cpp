// What every line of game code leans on.
#include "engine/lang.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <nlohmann/json.hpp>
#include <regex>

#include "engine/lang/any.h"
#include "engine/lang/figures.h"
#include "engine/lang/json.h"
#include "engine/lang/letters.h"
#include "engine/lang/localise.h"
#include "engine/lang/log_file.h"
#include "engine/lang/parse.h"
#include "engine/lang/rounding.h"
#include "engine/lang/thread.h"

// Runs the basic helpers of the language layer through small tables of input and expected output:
// formatting, parsing, rounding, letters, JSON, logs, listeners, containers and threads. Ordinary
// cases stand beside the edges, where a helper must either give a defined value or throw. Some
// tests switch globals such as gOnLog and gDrawsThrees and set them back themselves, because later
// tests in the same process share them. The last one lets a child process crash on purpose.
TEST(Format, PlacesAndNumbers) {
  // The texts are formatted while the table is built, so a throw here ends the test before the
  // first comparison. Rules worth keeping: 2.25 to one place gives 2.3, a value that rounds to
  // zero loses its minus sign, and the sign isn't counted in the width, so -12 in four places is
  // -0012. The plural choice takes the number 1 and the text "1" alike.
  const struct {
    std::string text, expected;
  } cases[] = {
      {Format("{1}/{0}", 3, "a"), "a/3"},
      {Format("{{{0}}}", 7), "{7}"},
      {Format("{0:0.0} {0:F2} {0:0}", 2.25), "2.3 2.25 2"},
      {Format("{0:0.00} {0:F1} {1:0.00}", -0.001, -0.01), "0.00 0.0 -0.01"},
      {Format("{0:00}:{1:00}", 5, 12), "05:12"},
      {Format("{0:0000}", -12), "-0012"},
      {Format("{0:P2} {0:P0} {1:0%}", 0.1234, 0.5f), "12.34% 12% 50%"},
      {Format("{0:N1} {1:N0}", 1234567.85, 999), "1,234,567.9 999"},
      {Format("{0:X2} {0:x} {1:d4}", 171, 42), "AB ab 0042"},
      {Format("{0} {1} {2}", 0.1f, 0.1, 1e20), "0.1 0.1 1e+20"},
      {Format("{0:#0.0#}", 3.0), "3.0"},
      {Format("[{0,4}|{0,-4}]", 12), "[  12|12  ]"},
      {Format("{0} {0|day|days}, {1} {1|day|days}, {2|is|are}", 1, 12u, "1"), "1 day, 12 days, is"},
      {Format("{0}", std::uint64_t(-1)), "18446744073709551615"},
  };
  for (auto& [text, expected] : cases) EXPECT_EQ(text, expected);
  // Broken patterns throw instead of printing something odd: a place with no argument, a brace
  // left open, a place that is no number, and a choice with a single form.
  EXPECT_THROW(Format("{1}", 1), GameError);
  EXPECT_THROW(Format("{0", 1), GameError);
  EXPECT_THROW(Format("{x}", 1), GameError);
  EXPECT_THROW(Format("{0|day}", 1), GameError);
}

TEST(Rounding, WholePartsOfAnythingFit) {
  const double endless = std::numeric_limits<double>::infinity();
  // Fractions are cut towards zero, so -2.9 gives -2. What an int can't hold stops at its nearest
  // limit, and NaN becomes 0, where a plain cast would be undefined behaviour.
  for (const auto& [number, whole] :
       {std::pair(2.9, 2), {-2.9, -2}, {4294967295., INT_MAX}, {-endless, INT_MIN}, {std::nan(""), 0}})
    EXPECT_EQ(WholePart(number), whole) << number;
}

TEST(Parse, ThreeHabits) {
  EXPECT_EQ(ParseOrZero(" +12 "), 12);
  // A letter after the digits spoils the whole number: the result is 0, not 12.
  EXPECT_EQ(ParseOrZero("12a"), 0);
  EXPECT_EQ(ParseStrict<float>("1.5e2"), 150.f);
  // An 8-bit number ends at 255; 300 throws rather than wrapping round to 44.
  EXPECT_THROW(ParseStrict<std::uint8_t>("300"), GameError);
  // Empty parts are kept, the one after the last comma too, so three commas give four parts.
  EXPECT_EQ(Split("a,,b,", ","), (List<std::string>{"a", "", "b", ""}));
  EXPECT_EQ(Replace("a\\nb\\n", "\\n", "\n"), "a\nb\n");
}

TEST(Letters, DamagedOnesSpareTheirNeighbours) {
  // E8 88 are the first two of the three bytes of 舰. Cut short, they become one U+FFFD together,
  // and the byte that follows is read afresh instead of being swallowed. A stray continuation byte
  // and FF, which UTF-8 never uses, become one mark each.
  const std::pair<std::string, std::u32string> cases[] = {{"a舰é😀", U"a舰é😀"},
                                                          {"a\xE8\x88", U"a\uFFFD"},
                                                          {"\xE8\x88舰", U"\uFFFD舰"},
                                                          {"\xE8z", U"\uFFFDz"},
                                                          {"\x88z\xFFz", U"\uFFFDz\uFFFDz"}};
  for (const auto& [bytes, letters] : cases) EXPECT_EQ(ToLetters(bytes), letters) << bytes;
  // The way back is tried on the undamaged text alone, since U+FFFD no longer tells which bytes it
  // replaced.
  EXPECT_EQ(ToBytes(cases[0].second), cases[0].first);
}

TEST(Json, SurvivesDamage) {
  // Text that breaks off or is empty gives a discarded value, not an exception, so callers have to
  // ask is_discarded().
  EXPECT_TRUE(ParseJson("{\"a\": ").is_discarded());
  EXPECT_TRUE(ParseOrderedJson("").is_discarded());
  const auto record = ParseOrderedJson(R"({"b": "7", "a": [7, null]})");
  // The ordered kind keeps "b" before "a"; sorted keys would change the text.
  EXPECT_EQ(JsonText(record), R"({"b":"7","a":[7,null]})");
  EXPECT_EQ(PlainText(record["b"]) + PlainText(record["a"]), "7[7,null]");
  // JsonText puts U+FFFD for a broken byte, where the library's own strict dump would throw.
  // PlainText hands the bytes of a string on as they are, without quotes.
  EXPECT_EQ(JsonText(nlohmann::json("a\xFF")), "\"a\uFFFD\"");
  EXPECT_EQ(PlainText(nlohmann::json("a\xFF")), "a\xFF");
}
TEST(Json, IsNoDeeperThanTheStack) {
  // The innermost string holds an escaped quote and two brackets. A depth count that ended the
  // string at that quote, or counted brackets inside it, would find 102 levels in nested(100) and
  // refuse it.
  const auto nested = [](std::size_t levels) {
    return std::string(levels, '[') + "\"\\\"[[\"" + std::string(levels, ']');
  };
  EXPECT_EQ(JsonText(ParseJson(nested(100))), nested(100));
  EXPECT_TRUE(ParseJson(nested(101)).is_discarded());
  EXPECT_TRUE(ParseOrderedJson(std::string(100'000, '[')).is_discarded());
}

TEST(Log, CommandsNoTerminal) {
  // Static, so that the listener can reach it without a capture.
  static std::string logged;
  gOnLog = [](const LogLine& line) { logged = line.text; };
  // Escape, the two-byte control U+009B, the carriage return and the right-to-left override U+202E
  // turn into one space each. Tab, line feed and ordinary letters stay.
  LogWarn(Net, "{0}", "a\x1b[2J\xc2\x9b\r\tb\n\u202e海");
  gOnLog = nullptr;
  EXPECT_EQ(logged, "a [2J  \tb\n 海");
}

TEST(Log, LinesHaveATimeAndAFullFileTakesErrorsOnly) {
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::tmpfile(), std::fclose);
  // Writes one line at the given place and returns what was added, found from how far the file
  // position moved; a refused line gives an empty text. The seek before reading is also what C
  // demands between writing to a stream and reading from it.
  const auto written = [&](long place, LogLevel level) {
    std::fseek(file.get(), place, SEEK_SET);
    WriteLine(file.get(), {Net, level, "hello"});
    const long end = std::ftell(file.get());
    std::string text(end - place, '\0');
    std::fseek(file.get(), place, SEEK_SET);
    EXPECT_EQ(std::fread(text.data(), 1, text.size(), file.get()), text.size());
    return text;
  };
  constexpr long kFull = 10 << 20;
  EXPECT_TRUE(std::regex_match(written(0, LogLevel::Warning),
                               std::regex(R"([0-2]\d:[0-5]\d:[0-6]\d\.\d{3} \[net\] warning: hello\n)")));
  // The file holds one short line so far, yet the warning is refused: the position in the file
  // counts. From 10 MiB on errors still get in, and at 20 MiB not even an exception does.
  EXPECT_EQ(written(kFull, LogLevel::Warning), "");
  EXPECT_NE(written(kFull, LogLevel::Error), "");
  EXPECT_EQ(written(2 * kFull, LogLevel::Exception), "");
}

TEST(Notification, LosesTheLatestOfEqualListeners) {
  struct Crew : Tracked {
    std::string heard;
    void Port() { heard += "port "; }
    void Starboard() { heard += "starboard "; }
  } crew, others;
  Notification<> bell;
  bell += {&crew, &Crew::Port};
  bell += {&others, &Crew::Port};
  bell += {&crew, &Crew::Starboard};
  bell += {&crew, &Crew::Port};
  // The same listener was added first and last, and the last one goes. Had the first gone, the
  // crew would hear "starboard port ".
  bell -= {&crew, &Crew::Port};
  bell();
  EXPECT_EQ(crew.heard, "port starboard ");
  EXPECT_EQ(others.heard, "port ");
}

TEST(Dict, KeepsTheOrderAndReusesThePlaceFreedLast) {
  Dict<int, std::string> dict{{3, "c"}, {1, "a"}, {2, "b"}};
  dict.Remove(3);
  dict.Remove(1);
  // Removing 3 and then 1 frees the first and then the second place. The new key takes the second,
  // so it is met before 2 and the order reads "ib".
  dict[9] = "i";
  std::string order;
  for (auto& [key, value] : dict) order += value;
  EXPECT_EQ(order, "ib");
  EXPECT_THROW(dict.At(3), NullError);
  EXPECT_THROW(dict.Add(9, ""), GameError);
}

TEST(Sort, IsStableAndSurvivesAContradictoryComparison) {
  // The second number of each pair is its starting place, which shows that equal keys keep their
  // order.
  List<std::pair<int, int>> list{{2, 0}, {1, 1}, {2, 2}, {1, 3}, {0, 4}};
  Sort(list, [](auto& a, auto& b) { return a.first < b.first; });
  EXPECT_EQ(list, (List<std::pair<int, int>>{{0, 4}, {1, 1}, {1, 3}, {2, 0}, {2, 2}}));
  // This comparison calls each element less than the other, which is undefined behaviour in
  // std::sort. No order would be right, so the test asks just that nothing is lost.
  Sort(list, [](auto&, auto&) { return true; });
  EXPECT_EQ(list.size(), 5u);
}

TEST(Any, GivesBackItsExactType) {
  enum Kind { Seven = 7 };
  // An unsigned number and an enum value can be read as int, but a wider integer type is refused
  // even though 7 would fit.
  for (const Any& number : {Any(7), Any(7u), Any(Seven)}) EXPECT_EQ(number.Get<int>(), 7);
  EXPECT_THROW(Any(7).Get<std::int64_t>(), GameError);
  EXPECT_EQ(Any("x").Get<std::string>(), "x");
  EXPECT_FALSE(Any());
}

TEST(Figures, AreDrawnAsEachLanguageReadsThem) {
  struct {
    const char *written, *chinese, *english;
  } cases[] = {
      {"128,5600 gold", "128,5600 gold", "1,285,600 gold"},
      {"-1,2345,6789.5", "-1,2345,6789.5", "-123,456,789.5"},
      {"[ff0000]2,0000[-], 5000", "[ff0000]2,0000[-], 5000", "[ff0000]20,000[-], 5000"},
      {"1,2, 3,456, 12,345", "1,2, 3,456, 12,345", "1,2, 3,456, 12,345"},
      {"[url=1,2345]1,2345[/url]", "[url=1,2345]1,2345[/url]", "[url=1,2345]12,345[/url]"},
      {"100000/100000", "100000/100000", "100,000/100,000"},
      {"[ff0000]20000[-]/30000  Sink 3", "[ff0000]20000[-]/30000  Sink 3", "[ff0000]20,000[-]/30,000  Sink 3"},
      {"+20000 [00ff00]+12000[-]", "+20000 [00ff00]+12000[-]", "+20,000 [00ff00]+12,000[-]"},
      {"x20000", "×2,0000", "×20,000"},
      {"Gold x[ff0000]3[-], 金币x3", "Gold ×[ff0000]3[-], 金币×3", "Gold ×[ff0000]3[-], 金币×3"},
      {"1280x720, max 3", "1280x720, max 3", "1280x720, max 3"},
      {"Captain 20000", "Captain 20000", "Captain 20000"},
      {"Until 2026-12-26 05:00", "Until 2026/12/26 05:00", "Until 2026/12/26 05:00"},
      {"2026 - 12 - 26, 1-3, 2026-1", "2026/12/26, 1-3, 2026-1", "2026/12/26, 1-3, 2026-1"},
      {"2026.12.26, 1.2.3", "2026/12/26, 1.2.3", "2026/12/26, 1.2.3"},
      {"钻石 *3000, *** 3, ***3, 2*3", "钻石 ×3000, *** 3, ***3, 2*3", "钻石 ×3000, *** 3, ***3, 2*3"},
      {"33.3 %, a %", "33.3%, a %", "33.3%, a %"},
      {"Seaman \u2162. [12345", "Seaman III. [12345", "Seaman III. [12345"},
  };
  // The same text is read in both ways: large figures in groups of four digits, then of three. The
  // flag goes back to false before the next row, whose first check relies on it.
  for (const auto& [written, chinese, english] : cases) {
    EXPECT_EQ(AsPlayersRead(written), chinese);
    gDrawsThrees = true;
    EXPECT_EQ(AsPlayersRead(written), english);
    gDrawsThrees = false;
  }
  SetLocalText("ID_Deal", "Deal {0} damage, {1:0}, {2}, {3}");
  // Large whole numbers are grouped when put in, here in fours. A place with its own format and an
  // argument that is already text keep their digits as they are.
  EXPECT_EQ(Localise("ID_Deal", 100000, 20000, "30000", 1.5f), "Deal 10,0000 damage, 20000, 30000, 1.5");
}

// Eats the stack: the array takes room in each call, and reading it after the inner call keeps the
// frame alive. From 0 upwards the stack runs out long before depth could turn negative.
static int Deepen(int depth) {
  volatile int room[100] = {depth};
  return depth < 0 ? 0 : Deepen(depth + 1) + room[0];
}
TEST(Thread, ItsCrashIsHeardWhenItsStackHasRunOut) {
  struct sigaction hear{};
  hear.sa_handler = [](int) { _exit(7); };
  // The handler has to run on an alternative stack, as the ordinary one has no room left for it.
  // Such a stack belongs to a single thread, so Thread must have set one up for its own.
  hear.sa_flags = SA_ONSTACK;
  const auto crash = [&] {
    sigaction(SIGSEGV, &hear, nullptr);
    Thread([] { Deepen(0); }).join();
  };
  // The crash happens in a child process, so the changed handler doesn't reach the other tests.
  // Exit code 7 proves that the handler ran.
  EXPECT_EXIT(crash(), testing::ExitedWithCode(7), "");
}
