// What the launcher's answer changes.
#include "core/switches.h"

#include <gtest/gtest.h>

#include "engine/lang.h"
#include "messages/PROTO_SVRLIST.h"
#include "net/session/net_hooks.h"

// The launcher's answers go into ApplySwitch as a name and a value, and the tests read back what
// they leave in gSwitches and gNetHooks. Both are globals, so the destructor empties them and no
// test begins with the switches of the one before.
struct SwitchesTest : testing::Test {
  ~SwitchesTest() override {
    gSwitches = {};
    gNetHooks = {};
  }
};

TEST_F(SwitchesTest, AOneAnywhereTurnsThemOnOrOff) {
  // For this name a 1 turns the flag off, and a value without one turns it on; "ad" works the
  // other way round.
  ApplySwitch("LandGameOpenFlag", "10", "");
  EXPECT_FALSE(gSwitches.LandGameOpenFlag);
  ApplySwitch("LandGameOpenFlag", "0", "");
  EXPECT_TRUE(gSwitches.LandGameOpenFlag);
  ApplySwitch("ad", "01", "");
  EXPECT_TRUE(gSwitches.IsReView);
  for (const char* version : {"0", "x", "8"}) ApplySwitch("ClientProtoType", version, "");
  EXPECT_EQ(gNetHooks.clientProtoType, 8u);
  ApplySwitch("nobody knows it", "1", "");
}

TEST_F(SwitchesTest, TheDefaultServerHasOneGatewayHoweverOftenItIsTold) {
  // Without the fifth field no server is made.
  ApplySwitch("DefaultServer", "5;Harbour;10.0.0.1;8000", "");
  EXPECT_FALSE(gSwitches.DefaultServer);
  for (int i = 0; i < 2; ++i) ApplySwitch("DefaultServer", "5;Harbour;10.0.0.1;8000;2", "");
  EXPECT_EQ(gSwitches.DefaultServer->gateways.size(), 1u);
  EXPECT_EQ(gSwitches.DefaultServer->gateways[0]->port, 8000);
  EXPECT_THROW(ApplySwitch("DefaultServer", "5;Harbour;10.0.0.1;x;2", ""), GameError);
}

TEST_F(SwitchesTest, VersionsAreComparedPartByPart) {
  EXPECT_TRUE(IsOlderVersion("1.9.10", "1.10.0"));
  EXPECT_FALSE(IsOlderVersion("1.10.0", "1.9.10"));
  EXPECT_FALSE(IsOlderVersion("1.2", "1.2.0"));
  ApplySwitch("Version", "1200010.1.1", "");
  EXPECT_EQ(gSwitches.LowerVersionStr, "");
  // A version of two parts is kept as the lower limit; the one of three above left it empty.
  ApplySwitch("Version", "1200010.2", "");
  EXPECT_EQ(gSwitches.LowerVersionStr, "1200010.2");
}
