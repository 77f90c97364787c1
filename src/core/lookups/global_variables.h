// Numbers and texts of the rules that belong to no table of their own. The fallback is for those without a row.
#pragma once
#include <cstdint>
#include <string>

namespace GameUtil {
int GetStdGlobalVariablesInt(std::uint32_t key, int fallback = 0);
float GetStdGlobalVariablesFloat(std::uint32_t key, float fallback = 0);
std::string GetStdGlobalVariablesString(std::uint32_t key, const std::string& fallback = "");
}
