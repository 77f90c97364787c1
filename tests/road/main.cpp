// Runs each test in a process of its own, all at once: they mostly wait for the network. With switches it runs them as
// usual.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>

#include "engine/lang/fault.h"
#include "tools/standin/servers/host/standin.h"

static bool RunTogether(int tests) {
  for (int i = 0; i < tests; ++i)
    if (fork() == 0) {
      setenv("GTEST_TOTAL_SHARDS", std::to_string(tests).c_str(), 1);
      setenv("GTEST_SHARD_INDEX", std::to_string(i).c_str(), 1);
      std::exit(RUN_ALL_TESTS());
    }
  bool good = true;
  for (int status; wait(&status) > 0;) good &= status == 0;
  return good;
}

int main(int count, char** words) {
  testing::InitGoogleTest(&count, words);
  standin::gRemembersAsked = true;
  gOnFault = [](const std::string& fault) { ADD_FAILURE() << fault; };   // the servers'
  const bool isPlain = testing::GTEST_FLAG(filter) == "*" && !std::getenv("GTEST_TOTAL_SHARDS");
  return isPlain ? !RunTogether(testing::UnitTest::GetInstance()->total_test_count()) : RUN_ALL_TESTS();
}
