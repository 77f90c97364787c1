// A ranking as far as its pages have come, and what to ask for next. Each screen that shows one keeps its own.
#pragma once
#include "engine/lang.h"

namespace PROTO_RANKING {
struct TRankingResultRow;
struct TSM_RANKING_RESULT;
struct TSM_RANKING_RESULT_TEMPLATE_3;
}

class Ranking {
 public:
  using Row = PROTO_RANKING::TRankingResultRow;
  struct Page {
    int begin = 1, count = 0;   // 0: there is nothing to ask for
  };
  explicit Ranking(int type) : mType(type) {}   // ERankingType

  // False: the answer is another list's. A new first page replaces all.
  bool AddRankDatas(const PROTO_RANKING::TSM_RANKING_RESULT& answer);
  bool AddRankDatas3(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& sheet);
  Page NextPage();   // after a short one: none, and then the same again, when the player pulls for it

  const List<Ref<Row>>& Rows() const { return mRows; }   // the best one first
  const Ref<Row>& OwnRow() const { return mOwnRow; }     // none before the first answer
  std::uint32_t OwnRank() const { return mOwnRank; }
  bool IsOwnListed() const;
  std::string GetOwnRankStr() const;

 private:
  void Add(std::uint32_t ownRank, const Ref<Row>& ownRow, const List<Ref<Row>>& rows);
  int mType;
  Page mAsked;
  bool mIsAtEnd = false;
  std::uint32_t mOwnRank = 0;
  Ref<Row> mOwnRow;
  List<Ref<Row>> mRows;
};
