// Reads single values of the rules.
#include "core/lookups/global_variables.h"

#include "tables/StdGlobalVariables.h"

// GetStdGlobalVariablesInt, GetStdGlobalVariablesFloat and GetStdGlobalVariablesString find the
// row in the same way and differ only in the column they read. The fallback stands in for a
// missing row, not for a zero or empty value.
int GameUtil::GetStdGlobalVariablesInt(std::uint32_t key, int fallback) {
  const auto row = FindMetaData<StdGlobalVariables>(key);
  return row ? row->type_int : fallback;
}
float GameUtil::GetStdGlobalVariablesFloat(std::uint32_t key, float fallback) {
  const auto row = FindMetaData<StdGlobalVariables>(key);
  return row ? row->type_float : fallback;
}
std::string GameUtil::GetStdGlobalVariablesString(std::uint32_t key, const std::string& fallback) {
  const auto row = FindMetaData<StdGlobalVariables>(key);
  return row ? row->type_string : fallback;
}
