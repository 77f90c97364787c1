// A ranking as far as its pages have come, and what to ask for next. Each screen that shows one keeps its own.
#pragma once
#include "engine/lang.h"

namespace PROTO_RANKING {
struct TRankingResultRow;
struct TSM_RANKING_RESULT;
struct TSM_RANKING_RESULT_TEMPLATE_2;
struct TSM_RANKING_RESULT_TEMPLATE_3;
}
namespace PROTO_SOCIAL_CASTSHIP {
struct TSCM_CASTSHIP_RANK_RESULT;
}

class Ranking {
 public:
  using Row = PROTO_RANKING::TRankingResultRow;
  struct Page {
    int begin = 1, count = 0;   // 0: there is nothing to ask for
  };
  // An ERankingType; `param` tells which, where the servers keep a list for each ship, group or stage.
  // `idColumn`: of a sheet in which captains share a place, what tells them apart.
  explicit Ranking(int type, std::uint32_t param = 0, std::size_t idColumn = 0)
      : mType(type), mParam(param), mIdColumn(idColumn) {}

  // False: the answer is another list's.
  bool AddRankDatas(const PROTO_RANKING::TSM_RANKING_RESULT& answer);
  bool AddRankDatas2(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_2& sheet);
  bool AddRankDatas3(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& sheet);
  bool AddLaunches(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_RANK_RESULT& answer);
  Page NextPage() const;

  const List<Ref<Row>>& Rows() const { return mRows; }   // the best one first
  const Ref<Row>& OwnRow() const { return mOwnRow; }     // none before the first answer
  std::uint32_t OwnRank() const { return mOwnRank; }
  // Their names; empty: the server leaves them to the client
  const List<std::string>& Columns() const { return mColumns; }
  bool IsOwnShown() const;    // his place isn't beyond the last one that the list shows
  bool IsOwnListed() const;   // as the head of the screen tells it
  std::string GetOwnRankStr() const;

 private:
  void Add(std::uint32_t ownRank, const Ref<Row>& ownRow, const List<Ref<Row>>& rows);
  int mType;
  std::uint32_t mParam;
  std::size_t mIdColumn;
  std::uint32_t mOwnRank = 0;
  Ref<Row> mOwnRow;
  List<Ref<Row>> mRows;
  List<std::string> mColumns;
};
