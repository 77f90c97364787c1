// How long names are, and the ones that chance makes.
#include "core/text/role_names.h"

#include <gtest/gtest.h>

#include <tuple>

// Holds NameManager to its two ways of counting a name, to the length it cuts to and to the
// scripts it accepts, then puts names that CharacterData makes by chance through the same limits.
TEST(RoleNames, FitIntoTheServersCount) {
  // The ship counts 6 + 2 = 8 in one way and 6 + 4 = 10 in the other; cut to seven, it goes whole
  // instead of in halves.
  const std::tuple<const char*, int, int, const char*> names[] = {{"", 0, 0, ""},
                                                                  {"ab?", 3, 4, "ab?"},
                                                                  {"晨曦", 2, 4, "晨曦"},
                                                                  {"12345678", 8, 8, "1234567"},
                                                                  {"123456🚢", 8, 10, "123456"}};
  for (const auto& [name, length, asciiLength, cut] : names) {
    EXPECT_EQ(NameManager::GetStringLength(name, false), length) << name;
    EXPECT_EQ(NameManager::GetStringLength(name, true), asciiLength) << name;
    EXPECT_EQ(NameManager::Cut(name), cut);
  }
  for (const char* lacking : {"สมชาย", "نورا", "נורה", "नोरा", "Nora😀"})
    EXPECT_FALSE(NameManager::IsLegible(lacking)) << lacking;
  for (int i = 0; i < 200; ++i) {
    const std::string name = CharacterData::RankRoleName();
    EXPECT_LE(NameManager::GetStringLength(name, false), NameManager::GetNameLengthLimit);
    EXPECT_TRUE(NameManager::IsLegible(name)) << name;
  }
}
