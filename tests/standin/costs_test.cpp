// Whatever takes money or goods, in any of these tests, is marked in schema/registry.txt: so clients ask for it once.
#include <gtest/gtest.h>

#include "engine/lang.h"

namespace {
struct Costs : testing::Environment {
  void SetUp() override {
    gOnFault = [](const std::string& fault) {
      EXPECT_EQ(fault.find("it costs something"), fault.npos) << fault;
      WriteLog({App, LogLevel::Exception, fault});
    };
  }
  void TearDown() override { gOnFault = nullptr; }
};
}
static const auto* const kCosts = testing::AddGlobalTestEnvironment(new Costs);
