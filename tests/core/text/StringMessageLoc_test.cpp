// Where the texts on screen come from.
#include "core/text/StringMessageLoc.h"

#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "engine/lang/localise.h"

// InitLoc brings the Chinese texts; after LangType is changed, ReloadLanguageByte has to run
// before the same key is expected in English.
TEST(Language, TheShippedTextsAreFound) {
  SetPersistentFolder(testing::TempDir() + "brackmoor_language");
  StringMessageLoc::InitLoc();
  EXPECT_EQ(Localise("ID_Activity"), "活动");
  StringMessageLoc::LangType = Language_English;
  StringMessageLoc::ReloadLanguageByte();
  EXPECT_EQ(Localise("ID_Activity"), "Events");
}
