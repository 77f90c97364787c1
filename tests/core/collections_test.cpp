// Lists with a habit of their own.
#include "core/collections.h"

#include <gtest/gtest.h>

// Tries containers at their edges: taking from an empty queue or outside a buffer throws
// GameError, while a value or group that isn't there is answered with false or an empty result.
TEST(Collections, QueuesTakeFromBothEnds) {
  FLinkedList<int> queue{1, 2, 3, 2};
  EXPECT_TRUE(queue.Remove(2));
  EXPECT_FALSE(queue.Remove(7));
  queue.RemoveFirst();
  queue.RemoveLast();
  EXPECT_EQ(queue, FLinkedList<int>{3});
  queue.RemoveFirst();
  EXPECT_THROW(queue.RemoveFirst(), GameError);
}

TEST(Collections, ABufferIsNeverReadBeyondItsEnd) {
  const char received[] = {'a', 'b', 'c', 'd'};
  MyList<char> waiting;
  waiting.AddRange(received, 3);
  EXPECT_THROW(waiting.AddRange(received, 5), GameError);
  EXPECT_THROW(waiting.GetRange(2, 2), GameError);
  // 1 plus the largest size wraps round to 0, so a check that adds the two would let this through.
  EXPECT_THROW(waiting.RemoveRange(1, std::size_t(-1)), GameError);
  EXPECT_EQ(waiting.GetRange(1, 2), (MyList<char>{'b', 'c'}));
  waiting.RemoveRange(0, 2);
  EXPECT_EQ(waiting, MyList<char>{'c'});
}

TEST(Collections, RankingsFallIntoGroups) {
  RankDataGroup<int> ranks;
  // Without a delegate the row is dropped: 5 is odd, yet group 1 holds just 1 and 3.
  ranks.AddDataList(5);   // nobody has said how yet
  ranks.SetFliterDelegate([](int row, const Any&) { return row % 2; });
  for (int row : {1, 2, 3}) ranks.AddDataList(row);
  EXPECT_EQ(*ranks.GetDataListByFliter(1), (List<int>{1, 3}));
  EXPECT_FALSE(ranks.GetDataListByFliter(2));
}
