// All rankings as data. To add one, write its template and a row in rank_lists.cpp.
#pragma once
#include <span>

#include "engine/lang.h"
#include "messages/PROTO_RANKING.h"

using RankRow = PROTO_RANKING::TRankingResultRow;
using RankCell = std::string (*)(const RankRow& row);   // nothing there: "-"

struct RankColumn {
  const char* node;   // a label of the row
  RankCell text;
  RankCell ifNotListed = nullptr;   // in the player's own row, while he has no place; none: as ever
};

enum RankFamily {   // the tabs at the left, in their order
  T_Ladder_ID,
  T_PersonSeason_ID = 3,
  T_TeamSeason_ID,
  T_ShipScore_ID,
  T_Sort_ID,
  T_Career_ID,
  T_RedPacket_ID = 9,
};
struct RankFamilyTag {
  RankFamily family;
  const char* caption;
  const char* help = nullptr;    // its rules
  bool (*isThere)() = nullptr;   // none: always
};

enum class RankMenuKind { None, Details, All };   // what a touched row offers: his page; also friendship and a chat
struct RankListTraits {
  const char* heading = nullptr;   // of the figures, where several lists share a template
  bool isOfGuilds = false, isSheet = false;
  int ladder = 0;                // whose badges its rows have: 1 main, 2 single, 3 of teams; 0: none
  bool (*isThere)() = nullptr;   // none: always
};
struct RankList {
  int type;   // ERankingType
  int kind;   // by which other screens open it (EClientRankTypeID); 0: none does
  RankFamily family;
  const char* caption;   // beside the others of its family
  const char* panel;     // its template
  RankMenuKind menu;
  std::span<const RankColumn> columns;
  RankListTraits traits = {};
};

List<const RankFamilyTag*> RankFamilies();              // that are open
List<const RankList*> RankListsOf(RankFamily family);   // likewise
const RankList& FindRankList(int kind);                 // 0 or an unknown one: the ladder, or else the players
