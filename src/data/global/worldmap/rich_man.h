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
struct RichGameTimeNodeStruct {
  int LatticeType = 0;         // RichManGridType; RichManGridType_Max: a card on it runs out
  std::int64_t TimeNode = 0;   // Unix seconds
  int LatticeId = 0;
};

struct RichMan : Facet {
  using TRankRow = PROTO_SOCIAL_RICH_MAN::TRankRow;

  int PlayerRichManWealth = 0;
  int PlayerRichManGameScore = -1;   // -1: not told yet
  std::uint32_t RichManRoomId = 0;
  std::uint32_t WaitTime = 0, DiceCnt = 0, DiceSetTime = 0;   // DiceSetTime: when DiceCnt changed
  bool IsShowDialogData = true;                               // the game's screen shows what a throw brought

  Dict<std::uint32_t, Ref<PROTO_SOCIAL_RICH_MAN::TSCM_RICH_MAN_DICE_HINT>> RichManDiceHint;   // of the last throw
  Ref<PROTO_SOCIAL_RICH_MAN::TSCM_RICH_MAN_DICE_PASS> RichDicePass;
  Dict<std::uint32_t, std::uint32_t> RichManItemInfo;                           // counts by item
  Dict<std::uint32_t, Ref<PROTO_SOCIAL_RICH_MAN::TGirdInfo>> RichManGirdInfo;   // squares
  Dict<std::string, Ref<PROTO_SOCIAL_RICH_MAN::TPlayerInfo>> RichManPlayerInfo;
  List<Ref<PROTO_SOCIAL_RICH_MAN::TlogData>> RichManReports;
  Dict<std::uint32_t, Ref<TRankRow>> RichManSelfRank, RichManAllRank, RichManPeriodRank;   // by place
  List<RichGameTimeNodeStruct> RichGameTimeNode;                                           // squares that will change

  std::uint32_t GetRichManItemNum(std::uint32_t id) const;
  Ref<PROTO_SOCIAL_RICH_MAN::TPlayerInfo> GetRichManPlayerBuffInfo(const std::string& playerId) const;
  // The first for a square and type counts.
  void AddRichGameTimeNode(std::int64_t time, int latticeId, int latticeType);
  void SortRichGameTimeNode();   // the next one first
  // Entries of a type whose parameter at that place is the role.
  List<Ref<PROTO_SOCIAL_RICH_MAN::TlogData>> GetRichMainReportsByType(int index, const std::string& role,
                                                                      int type) const;
};
}
