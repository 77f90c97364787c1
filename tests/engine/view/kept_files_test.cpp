// What took long to draw: made once, read at later starts, and gone when the program has changed.
#include "engine/view/kept_files.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace view {

static int gMade = 0;
static std::vector<int> Make() { return {1, 2, ++gMade}; }

TEST(KeptFiles, TexelsAreMadeOnceUntilTheirFileIsDamagedAndOtherVersionsGo) {
  const int before = gMade;
  SetPersistentFolder(testing::TempDir() + "kept_files_" + std::to_string(before));   // another one for each run
  std::filesystem::remove_all(PersistentFolder());
  const std::string older = PersistentFolder() + "posters/1/old";
  WriteFileAtomically(older, "x");
  EXPECT_EQ(KeptTexels("three", 3, Make), (std::vector<int>{1, 2, before + 1}));
  EXPECT_EQ(KeptTexels("three", 3, Make), (std::vector<int>{1, 2, before + 1}));
  EXPECT_FALSE(ReadFile(older));
  WriteFileAtomically(KeptFile("three"), "damaged");
  EXPECT_EQ(KeptTexels("three", 3, Make), (std::vector<int>{1, 2, before + 2}));
  SetPersistentFolder("");
}

}
