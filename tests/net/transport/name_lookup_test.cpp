// A server may name any number of hosts.
#include "net/transport/name_lookup.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

// Linux lists each thread of the process as an entry of this directory.
static int Threads() {
  const std::filesystem::directory_iterator all("/proc/self/task");
  return int(std::distance(begin(all), end(all)));
}

TEST(NameLookups, TakeTurns) {
  const int before = Threads();
  std::vector<NameLookup> lookups;
  int most = 0;
  for (int i = 0; i < 200; ++i) {
    lookups.emplace_back("localhost");
    most = std::max(most, Threads() - before);
  }
  EXPECT_LT(most, 2 * NameLookup::kAtATime) << "some may just be leaving";
  // Only the last lookup is awaited, for 5000 rounds of a millisecond or more: its result shows
  // that waiting ones get their turn.
  for (int i = 0; i < 5000 && !lookups.back().Result(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  EXPECT_TRUE(lookups.back().Result());
}
