// Rounding, and lists of numbers in texts.
#include "core/text/numbers.h"

#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/lang/rounding.h"

float GameUtil::Round(float value, int digit, bool isDefault) { return Rounded(value, isDefault ? 2 : digit); }
float GameUtil::RoundEx(float value, int digit) {
  // The noise goes first because the cut below works on the decimal text, where a stray last digit
  // would decide what is kept.
  value = WithoutNoise(value, digit);
  const std::string text = ToText(value);
  const std::size_t point = text.find('.');
  // The end of the cut is counted from the point: 3.14159 with `digit` 2 has its point at 1, so
  // four characters stay, "3.14". A text without a point needs no cut.
  return point == text.npos ? value : ParseOrZero<float>(std::string_view(text).substr(0, point + 1 + digit));
}

constexpr int kMillion = 1000000, kUnit = 10000;
std::string GameUtil::ConvertUnit(int value) {
  // The division drops the rest: 1239999 shows 123. Exactly a million is still written out.
  return value > kMillion ? Localise("ID_UtilityW_1", value / kUnit) : ToText(value);
}
std::string GameUtil::ConvertUnit(float value) {
  // Rounds where the int version cuts: 1235000 gives 123.5 and so 124, not 123. Without the
  // `false`, two decimals would be kept.
  return value > kMillion ? Localise("ID_UtilityW_1", Round(value / kUnit, 0, false)) : ToText(value);
}

List<int> GameUtil::StringToIntList(char separator, std::string_view text) {
  List<int> numbers;
  if (text.empty()) return numbers;
  std::string plain(Trim(text));
  // These marks go wherever they stand, so "(1f,2f)" is split as "1,2".
  std::erase_if(plain, [](char letter) { return letter == 'f' || letter == '(' || letter == ')'; });
  for (const std::string& part : Split(plain, {&separator, 1})) numbers.push_back(ParseOrZero(part));
  return numbers;
}
List<int> GameUtil::ConvertStr2List(std::string_view text) {
  List<int> numbers;
  int number = 0;
  for (const std::string& part : Split(text, ","))
    if (TryParse(part, number)) numbers.push_back(number);
  return numbers;
}
std::string GameUtil::ConvertList2Str(const List<int>& numbers) {
  std::string text;
  for (int number : numbers) text += (text.empty() ? "" : ",") + ToText(number);
  return text;
}
List<std::uint32_t> GameUtil::GetParam(std::string_view text) {
  List<std::uint32_t> numbers;
  if (text.empty()) return numbers;
  // A part that isn't a number still adds a 0, so later numbers keep their places.
  for (const std::string& part : Split(text, "|")) numbers.push_back(ParseOrZero<std::uint32_t>(part));
  return numbers;
}

int GameUtil::GetNameSubIndex(int number) {
  if (number < 10) return number;
  std::uint32_t unit = 1;
  for (int left = number; left; left /= 10) unit *= 10;
  return int(number + 9 * unit);
}
