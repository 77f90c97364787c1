/*
 * Writes to a small ring and takes bytes out again by Read and Remove, first in one traced case,
 * then in 20,000 random steps against a plain string that holds what the ring should hold.
 */
#include "net/transport/circular_buffer.h"

#include <gtest/gtest.h>

#include <random>

TEST(CircularBuffer, StartsAnewWhereThereIsMoreRoom) {
  CircularBuffer ring(8);
  std::string read;
  EXPECT_TRUE(ring.Write("abcdef") && ring.Read(read, 4));
  // Of the 8 bytes, 2 remain at places 4 and 5: 4 are free before them and 2 behind.
  EXPECT_EQ(ring.GetSpace(), 4u) << "before what is left, not behind it";
  EXPECT_TRUE(ring.Write("xyz"));
  EXPECT_FALSE(ring.Write("12")) << "all or nothing";
  EXPECT_EQ(ring.GetContiguiousBytes(), "ef");
  EXPECT_FALSE(ring.Read(read, 6));
  EXPECT_TRUE(ring.Read(read, 5));
  EXPECT_EQ(read, "efxyz");
  EXPECT_EQ(ring.GetSpace(), 8u);
}

TEST(CircularBuffer, LosesNothingInAnyOrder) {
  std::mt19937 random(3);
  CircularBuffer ring(64);
  std::string all, read;
  for (int i = 0; i < 20000; ++i) {
    const std::string piece(random() % 40, char('a' + i % 26));
    const bool hasRoom = piece.size() <= ring.GetSpace();
    ASSERT_EQ(ring.Write(piece), hasRoom);
    if (hasRoom) all += piece;
    ASSERT_EQ(ring.GetSize(), all.size());
    const std::size_t count = random() % 40;
    if (count % 3 == 0) {
      // More than there is may be removed; that empties the ring, as erase does the string.
      ring.Remove(count);
      all.erase(0, count);
    } else if (ring.Read(read, count)) {
      ASSERT_EQ(read, all.substr(0, count));
      all.erase(0, count);
    } else {
      ASSERT_LT(all.size(), count);
    }
  }
}
