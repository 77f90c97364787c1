// The rules are there for each test, also for one that runs alone.
#include <gtest/gtest.h>

#include "data/tables/meta_data.h"

struct RulesHere : testing::Environment {
  void SetUp() override { OpenMetaData(); }
};
static const auto* const kRules = testing::AddGlobalTestEnvironment(new RulesHere);
