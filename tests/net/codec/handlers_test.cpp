// How messages find their handlers, and leave.
#include "net/codec/handlers.h"

#include <gtest/gtest.h>

#include "engine/lang.h"
#include "messages/PROTO_CANNONBALL.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
using namespace PROTO_CANNONBALL;

// Handlers, the link and the fault and log hooks all append to one string, so each test can check
// what happened and in which order. Two tables register handlers for the same commands that
// Dispatch is then given, and Send is checked through a replaced link. The hooks are global, so
// the fixture sets them before each test and clears them afterwards.
static std::string gSteps;   // what happened, in order
static void OnAppend(const TSM_CANNONBALL_APPEND& msg) { gSteps += Format("first {0};", msg.CannonBalls.size()); }
static void OnAppendToo(const TSM_CANNONBALL_APPEND&) { gSteps += "second;"; }
static void OnDelete(const TSM_CANNONBALL_DELETE&) { throw GameError("a bad day"); }

// Objects in one file are constructed from top to bottom, so this table registers before kSecond;
// the order "first", "second" rests on it.
static const Handlers kFirst{
    {SM_CANNONBALL_APPEND, OnAppend, HideWaiting},
    {SM_CANNONBALL_DELETE, OnDelete},
};
static const Handlers kSecond{
    {SM_CANNONBALL_APPEND, OnAppendToo},
};

struct HandlersTest : testing::Test {
  HandlersTest() {
    gSteps.clear();
    gLink.send = [](Command command, std::string body) {
      gSteps += Format("sent {0} {1} {2};", command.module, command.number, body.size());
    };
    gLink.hideWaiting = [] { gSteps += "hidden;"; };
    gOnFault = [](const std::string& fault) {
      gSteps += "fault;";
      mLastFault = fault;
    };
    gOnLog = [](const LogLine&) { gSteps += "warning;"; };
  }
  ~HandlersTest() {
    gOnFault = nullptr;
    gOnLog = nullptr;
    gLink = {};
  }
  // Static, so that the fault hook can set it without capturing the fixture.
  static inline std::string mLastFault;
};

TEST_F(HandlersTest, AMessageReachesAllItsHandlersInOrder) {
  Dispatch(SM_CANNONBALL_APPEND, Encode(TSM_CANNONBALL_APPEND{.CannonBalls = {TCannonBallData{}}}));
  // The waiting screen is hidden once, before the handlers, though two of them run.
  EXPECT_EQ(gSteps, "hidden;first 1;second;");
}

TEST_F(HandlersTest, ADamagedMessageOnlyTakesTheWaitingScreenAway) {
  // A key that announces a length, and then nothing: decoding fails, so neither handler may run.
  Dispatch(SM_CANNONBALL_APPEND, "\x0A");
  EXPECT_EQ(gSteps, "fault;hidden;");
  EXPECT_NE(mLastFault.find("103 2 PROTO_CANNONBALL.SM_CANNONBALL_APPEND"), std::string::npos) << mLastFault;
}

TEST_F(HandlersTest, AFailingHandlerIsReportedAndAnUnhandledMessageWarnedOf) {
  static bool isWarned = false;   // once a run, however often this test is repeated
  Dispatch(SM_CANNONBALL_DELETE, "");
  for (int i = 0; i < 2; ++i) Dispatch(SM_CANNONBALL_ERROR, "");
  // OnDelete's exception ends inside Dispatch as a fault. The unhandled message comes twice but is
  // warned of once in the life of the process, so a repeated run sees no warning.
  EXPECT_EQ(gSteps, std::exchange(isWarned, true) ? "fault;" : "fault;warning;");
}

TEST_F(HandlersTest, SendsWhatHasSomethingToSay) {
  Send(CM_CANNONBALL_REMOULD, {.CannonBallStdID = 7, .CannonBallNum = 1});
  Send(CM_CANNONBALL_QUICK_REMOULD);
  Send(PROTO_SOCIAL_SLG_FIGHT::CSM_FIGHT_DATA_148, {});   // its only field is unset
  // The first body is 08 07 10 01, four bytes. A command without a body is sent with 0 bytes, but
  // one whose message encodes to nothing isn't sent at all.
  EXPECT_EQ(gSteps, "sent 103 0 4;sent 103 1 0;");
}
