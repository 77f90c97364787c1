// Rewrites what is between letters, and keeps marks such as "[ff0000]".
#include "engine/lang/figures.h"

#include <algorithm>
#include <string_view>
#include <utility>

static bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

// Sets commas from the end, so one put in doesn't move the places still to come. No comma comes
// right behind a minus: by fours "12345" gives "1,2345" and "-1234" stays. Anything but digits
// behind the sign sends the text back as it came.
static std::string Grouped(std::string digits, std::size_t size) {
  const std::size_t first = digits.starts_with('-');
  if (digits.find_first_not_of("0123456789", first) != digits.npos) return digits;
  for (std::size_t i = digits.size(); i > first + size;) digits.insert(i -= size, ",");
  return digits;
}

std::string InFours(std::string digits) { return Grouped(std::move(digits), 4); }
std::string AsMeasure(std::string digits) { return gDrawsThrees ? InFours(std::move(digits)) : digits; }

// The next letter outside of marks such as "[ff0000]", from there on or before it; 0: none.
static char Beside(const std::string& text, std::size_t at, int step) {
  // Going back past the start, at wraps to a huge number and fails the same test as at the end; so
  // does a start of 0 - 1. Either bracket flips isMark, so marks are skipped in both directions.
  for (bool isMark = false; at < text.size(); at += std::size_t(step)) {
    if (text[at] == '[' || text[at] == ']')
      isMark = !isMark;
    else if (!isMark && text[at] != ' ')
      return text[at];
  }
  return 0;
}

// "x3" or "Gold x3", but not "1280x720"; "Gold *3", but not "***3", which hides a word.
static bool IsTimes(const std::string& text, std::size_t at) {
  const auto isLatin = [](char letter) { return IsDigit(letter) || ((letter | 32) >= 'a' && (letter | 32) <= 'z'); };
  // Behind its last letter a string reads as a zero byte, so at + 1 may be the end.
  if (text[at] == '*') return at > 0 && text[at - 1] == ' ' && IsDigit(text[at + 1]);
  return text[at] == 'x' && (at == 0 || !isLatin(text[at - 1])) && IsDigit(Beside(text, at + 1, 1));
}

// A mark is copied whole, a letter outside of marks by itself, and a run of digits is grouped if
// its neighbours make it a count or a figure.
static std::string WithFigures(const std::string& text) {
  std::string shown;
  for (std::size_t start = 0; start < text.size();) {
    const std::size_t mark = text[start] == '[' ? text.find(']', start) : start;
    // A bracket that is never closed ends the work: the rest is copied as it is.
    if (mark == text.npos) return shown + text.substr(start);
    std::size_t end = mark;
    while (end < text.size() && IsDigit(text[end])) ++end;
    if (mark > start || end == start) {
      shown += IsTimes(text, start) ? "×" : text.substr(start, mark + 1 - start);
      start = mark + 1;
      continue;
    }
    // Both look into text, where a star is still a star; that it became "×" can be seen only in
    // shown.
    const char before = Beside(text, start - 1, -1), after = Beside(text, end, 1);
    const bool isCount = before == 'x' || shown.ends_with("×");
    const bool isFigure = isCount || (gDrawsThrees && (before == '/' || before == '+' || after == '/'));
    // Groups of four even where threes are drawn: WithThrees knows them by that form.
    shown += isFigure ? InFours(text.substr(start, end - start)) : text.substr(start, end - start);
    start = end;
  }
  return shown;
}

// "2026-12-26", "2026 - 12 - 26" and "2026.12.26" become "2026/12/26".
static std::string WithDates(std::string text) {
  const auto areDigits = [&](std::size_t at, std::size_t count) {
    return at + count <= text.size() && std::all_of(text.begin() + long(at), text.begin() + long(at + count), IsDigit);
  };
  for (const std::string_view line : {"-", " - ", "."})
    for (std::size_t at = text.find(line); at != text.npos; at = text.find(line, at + 1)) {
      // For "2026 - 12 - 26" at is 4, month 7 and day 12.
      const std::size_t month = at + line.size(), day = month + 2 + line.size();
      // The order counts: at >= 4 keeps at - 4 from wrapping, and the digits of the month prove
      // that compare starts inside the text.
      const bool isDate = at >= 4 && areDigits(at - 4, 4) && areDigits(month, 2) && areDigits(day, 2) &&
                          text.compare(month + 2, line.size(), line) == 0;
      // The later line goes first, as putting in a shorter "/" moves what is behind it.
      if (isDate) text.replace(month + 2, line.size(), "/").replace(at, line.size(), "/");
    }
  return text;
}

static std::string WithShares(std::string text) {   // "33.3 %" becomes "33.3%"
  for (std::size_t at = text.find(" %"); at != text.npos; at = text.find(" %", at + 1))
    if (at > 0 && IsDigit(text[at - 1])) text.erase(at, 1);
  return text;
}

// Each of the signs for a whole Roman number is as wide as a Chinese letter.
static std::string WithRomanLetters(const std::string& text) {
  constexpr std::string_view kFirst = "\u2160",
                             kNumbers[] = {"I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"};
  std::string shown;
  for (std::size_t at = 0; at < text.size(); ++at) {
    // The sign for IV is the bytes e2 85 a3: a3 - a0 is 3, its index in kNumbers. A smaller last
    // byte wraps to a huge number and fits none.
    const unsigned number = text.compare(at, 2, kFirst, 0, 2) == 0 && at + 2 < text.size()
                                ? unsigned(static_cast<unsigned char>(text[at + 2])) - 0xa0u
                                : ~0u;
    if (number < std::size(kNumbers)) {
      shown += kNumbers[number];
      // With the loop's own step this passes all three bytes.
      at += 2;
    } else
      shown += text[at];
  }
  return shown;
}

// "128,5600" becomes "1,285,600". Other commas, as in "1,2", stay.
static std::string WithThrees(const std::string& text) {
  std::string shown;
  for (std::size_t start = 0; start < text.size();) {
    std::size_t end = start;
    if (const std::size_t mark = text[start] == '[' ? text.find(']', start) : text.npos; mark != text.npos) {
      shown += text.substr(start, mark - start);
      start = mark;   // a link's address stays
      continue;
    }
    while (IsDigit(text[end]) || (end > start && text[end] == ',' && IsDigit(text[end + 1]))) ++end;
    // At least one letter, so that start moves on.
    const std::string figure = text.substr(start, std::max<std::size_t>(end - start, 1));
    std::string digits = figure;
    std::erase(digits, ',');
    // "128,5600" has the digits 1285600, which InFours writes in the same way, so it is grouped
    // anew; "12,345" would have to be "1,2345" and stays.
    const bool isInFours = digits.size() > 4 && InFours(digits) == figure;
    shown += isInFours ? Grouped(std::move(digits), 3) : figure;
    start += figure.size();
  }
  return shown;
}

std::string AsPlayersRead(const std::string& text) {
  // The two bytes begin the Roman signs in UTF-8; without them or a digit, none of the steps would
  // change anything.
  const bool hasNumbers = std::any_of(text.begin(), text.end(), IsDigit), hasRoman = text.find("\xe2\x85") != text.npos;
  if (!hasNumbers && !hasRoman) return text;
  // WithThrees has to come after WithFigures, whose commas it looks for.
  const std::string shown = WithFigures(WithShares(WithDates(hasRoman ? WithRomanLetters(text) : text)));
  return gDrawsThrees && shown.find(',') != shown.npos ? WithThrees(shown) : shown;
}
