// Whom a line of a chat room is for.
#include <gtest/gtest.h>

#include "tools/standin/servers/world/tags.h"

// Runs FitsTags over a table of tag expressions: a line fits when the listed tags satisfy its
// and/or expression, brackets group as usual, and an empty expression fits nobody.
TEST(Tags, AndOrAndPatterns) {
  const struct {
    const char* expression;
    List<std::string> tags;
    bool fits;
  } cases[] = {
      {R"({"tag":"1"})", {"0", "1"}, true},
      {R"({"tag":"1"})", {"0"}, false},
      {R"({"tag":"1"} or {"tag":"2"})", {"2"}, true},
      {R"({"tag":"1"} and {"tag":"2"})", {"2"}, false},
      {R"({"tag":"0"} and ({"tag":"1"} or {"tag":"2"}))", {"0", "2"}, true},
      {"", {"0"}, false},
  };
  for (const auto& one : cases) EXPECT_EQ(standin::FitsTags(one.expression, one.tags), one.fits) << one.expression;
}
