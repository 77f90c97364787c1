// The wire format byte by byte, and what damaged or unexpected bytes do.
#include "net/codec/codec.h"

#include <gtest/gtest.h>

#include "messages/PROTO_CANNONBALL.h"
#include "messages/PROTO_ROLE.h"
using namespace PROTO_CANNONBALL;

TEST(Codec, WritesRequiredNumbersAndLeavesUnsetTextsOut) {
  EXPECT_EQ(Encode(TCannonBallData{.CannonBallStdID = 300}), (std::string{"\x08\xAC\x02\x10\x00", 5}));
}
