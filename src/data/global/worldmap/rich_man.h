// The board game on the world map: dice, squares, players and their scores.
#pragma once
#include "data/global/store.h"

namespace PROTO_SOCIAL_RICH_MAN {
struct TGirdInfo;
struct TPlayerInfo;
struct TRankRow;
struct TSCM_RICH_MAN_DICE_HINT;
struct TSCM_RICH_MAN_DICE_PASS;
struct TlogData;
}

inline namespace GlobalDatas {
struct RichMan : Facet {
  using TRankRow = PROTO_SOCIAL_RICH_MAN::TRankRow;

  int PlayerRichManWealth = 0;
  int PlayerRichManGameScore = -1;                            // -1: not told yet
  std::uint32_t WaitTime = 0, DiceCnt = 0, DiceSetTime = 0;   // DiceSetTime: when DiceCnt changed

  Dict<std::uint32_t, Ref<PROTO_SOCIAL_RICH_MAN::TSCM_RICH_MAN_DICE_HINT>> RichManDiceHint;   // of the last throw
  Ref<PROTO_SOCIAL_RICH_MAN::TSCM_RICH_MAN_DICE_PASS> RichDicePass;
  Dict<std::uint32_t, std::uint32_t> RichManItemInfo;                           // counts by item
  Dict<std::uint32_t, Ref<PROTO_SOCIAL_RICH_MAN::TGirdInfo>> RichManGirdInfo;   // squares
  Dict<std::string, Ref<PROTO_SOCIAL_RICH_MAN::TPlayerInfo>> RichManPlayerInfo;
  List<Ref<PROTO_SOCIAL_RICH_MAN::TlogData>> RichManReports;
  Dict<std::uint32_t, Ref<TRankRow>> RichManSelfRank, RichManAllRank, RichManPeriodRank;   // by place

  std::uint32_t GetRichManItemNum(std::uint32_t id) const;
  Ref<PROTO_SOCIAL_RICH_MAN::TPlayerInfo> GetRichManPlayerBuffInfo(const std::string& playerId) const;
  // Squares whose holder or card has run out since it was last asked: the server wants to be told.
  List<std::uint32_t> TakeDueGrids(std::int64_t now);
  // Entries of a type whose parameter at that place is the role.
  List<Ref<PROTO_SOCIAL_RICH_MAN::TlogData>> GetRichMainReportsByType(int index, const std::string& role,
                                                                      int type) const;

 private:
  Dict<std::uint32_t, std::uint32_t> mHoldsTold, mCardsTold;   // by square: the end that was told
};
}
