// Numbers as texts hold them and as screens show them. Amounts of money: currency.h.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/lang/list.h"

namespace GameUtil {
// Half to even, at two decimals: `digit` counts only when Default is false.
float Round(float value, int digit, bool Default = true);
float RoundEx(float value, int digit);   // cuts the further digits off
std::string ConvertUnit(int value);      // above a million: in units of ten thousand
std::string ConvertUnit(float value);

List<int> StringToIntList(char separator, std::string_view text);   // "(1f,2f,x)" gives 1, 2, 0
List<int> ConvertStr2List(std::string_view text);                   // "1,x,2" gives 1, 2
std::string ConvertList2Str(const List<int>& numbers);              // "1,2"
List<std::uint32_t> GetParam(std::string_view text);                // "1|2"

int GetNameSubIndex(int number);   // names made of it sort as the numbers do: 9, 910, 911
}
