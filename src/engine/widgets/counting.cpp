// Finds the number in a text, and writes another one in its way.
#include "engine/widgets/counting.h"

#include <algorithm>
#include <cstdint>
#include <utility>

#include "engine/widgets/presence.h"
#include "engine/widgets/tween.h"

// Takes the first number out of a text, with the words round it and its spacing of commas, and
// writes a number between two such texts in the same form. Show remembers both ends of the run and
// when it began, so it has to be called again for each picture.
constexpr float kSeconds = 0.6f;
constexpr std::int64_t kMost = 1'000'000'000'000'000;

namespace {
struct Number {
  std::string before, after;
  std::int64_t value = 0;
  std::size_t group = 0;   // digits between two commas
};
}

static bool IsDigit(char c) { return c >= '0' && c <= '9'; }

static Number NumberIn(const std::string& text) {
  const auto start = std::find_if(text.begin(), text.end(), IsDigit);
  auto end = std::find_if(start, text.end(), [](char c) { return !IsDigit(c) && c != ','; });
  Number number{{text.begin(), start}, {end, text.end()}};
  // Stopping at kMost keeps the value in range: less than 10^15, times ten plus a digit, still
  // fits in 64 bits.
  for (auto c = start; c != end && number.value < kMost; ++c)
    if (IsDigit(*c)) {
      number.value = number.value * 10 + (*c - '0');
      // Counts from 1 after a comma, so that 0 can mean none was met: 1,234 ends at 4, which
      // becomes 3 after the loop.
      number.group += number.group > 0;
    } else
      number.group = 1;
  if (number.group > 0) --number.group;
  if (number.value >= kMost) number.value = 0;   // too long to count
  return number;
}

static std::string Written(std::int64_t value, std::size_t group) {
  std::string digits = std::to_string(value);
  // Goes from the right: 1234567 in threes gets its commas at 4, then at 1, and stops there.
  if (group > 0)
    for (std::size_t place = digits.size(); place > group;) digits.insert(place -= group, ",");
  return digits;
}

std::string CountedBetween(const std::string& from, const std::string& to, float part) {
  const Number now = NumberIn(to), then = from.empty() ? Number{now.before, now.after} : NumberIn(from);
  const bool isWhole = std::none_of(now.after.begin(), now.after.end(), IsDigit);   // neither 1.5 nor 3/5
  if (!isWhole || then.before != now.before || then.after != now.after || then.value >= now.value) return to;
  return now.before + Written(then.value + std::int64_t(double(now.value - then.value) * part), now.group) + now.after;
}

std::string Counting::Show(const std::string& text) {
  const double now = Presence::Now();
  if (way == Way::No || now < 0) return text;
  const bool isBack = Presence::Passed() - std::exchange(mSeen, Presence::Passed()) > 0.3;
  if (way == Way::FromZero && isBack) mTo.clear();
  if (text != mTo) {
    // Growth shows its first text at once, as it runs from that text to itself. After the clearing
    // for FromZero the start is empty and counts as 0.
    mFrom = way == Way::Growth && mTo.empty() ? text : mTo;
    mTo = text;
    mSince = now;
  }
  const float part = std::min(float(now - mSince) / kSeconds, 1.f);
  return part < 1 ? CountedBetween(mFrom, text, Eased(Tweener::Method::EaseOut, part)) : text;
}
