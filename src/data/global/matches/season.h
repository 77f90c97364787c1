// The season with its ladders (1 main, 2 single, 3 of teams), and the modes in which matches can be played.
#pragma once
#include "data/global/store.h"

struct StdSports;
namespace PROTO_BATTLE_SUPPLIES {
struct TSM_SUPPLIES_INFO;
}
namespace PROTO_LADDER {
struct TSM_UPDATE_WARSHIPTASK_CURRENCY;
}
namespace PROTO_MATCH {
struct TModeStatus;
}
namespace PROTO_RANKING {
struct TSM_RANKING_RESULT;
}
namespace PROTO_SEASON {
struct TSM_SEASON_INFO;
}

inline namespace GlobalDatas {
struct MatchModeData;

struct Season : Facet {
  Ref<PROTO_SEASON::TSM_SEASON_INFO> mSeasonInfo;
  Ref<PROTO_LADDER::TSM_UPDATE_WARSHIPTASK_CURRENCY> LadderFightCount;   // battles on the ladder
  Ref<PROTO_BATTLE_SUPPLIES::TSM_SUPPLIES_INFO> SupplesInfo;             // draws after a battle
  List<Ref<PROTO_MATCH::TModeStatus>> ModeStatus;               // which modes are open, in the order of the screens
  Ref<PROTO_RANKING::TSM_RANKING_RESULT> MatchPushRankResult;   // what the screen of a search shows

  // Rewards that were taken: a bit for each tier of a ladder.
  void SetStageAwardMark(std::uint32_t mType, std::uint64_t mMark) { mStageAwardMarkDic[mType] = mMark; }
  std::uint64_t GetStageAwardMark(std::uint32_t mType) const;
  bool CheckLadderAward(int type, int stdSportsId) const;
  int GetNextStdSportId(int type) const;   // the first tier whose reward wasn't taken; 0: none

 private:
  Dict<std::uint32_t, std::uint64_t> mStageAwardMarkDic;
};

List<Row<StdSports>> GetSprotsFileData();
int GetMyNextSportMinScore(int myScore, int type);   // where the next tier begins; 0: there is none
bool IsMaxLadderSport(int myScore, int type);
bool DoubleLadderIsOpen();   // this edition has the ladders 2 and 3

const Dict<std::uint32_t, MatchModeData>& ModeDataList();   // in the player's language
const MatchModeData* GetMatchModeData(std::uint32_t modeID);
List<const MatchModeData*> OpenModes();   // in the server's order; all of the rules when it has said nothing
int FuelFor(const MatchModeData& mode);   // less while something saves fuel
}
