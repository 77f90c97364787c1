// The rules as screens read them.
#include "data/tables/meta_data.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/device/files.h"
#include "tables/StdCannonBall.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"

TEST(MetaData, TheShippedRulesOpen) {
  const std::string folder = testing::TempDir() + "brackmoor_tables/";
  // What an earlier run unpacked here could be used again, and the shipped archive would go
  // untested.
  std::filesystem::remove_all(folder);
  // This has to come before OpenMetaData, which unpacks below the folder named here.
  SetPersistentFolder(folder);
  OpenMetaData();
  auto ball = GetMetaData<StdCannonBall>(31011);
  ASSERT_TRUE(ball);
  EXPECT_EQ(ball->remakeMoneyNum, 2000);
  EXPECT_EQ(GetMetaDataMap<StdWarship>().Count(), 104u);
  std::filesystem::remove_all(folder);
}
