// All rankings as data. To add one, write its template and a row in rank_lists.cpp.
#pragma once
#include <span>

#include "engine/lang.h"
#include "messages/PROTO_RANKING.h"

using RankRow = PROTO_RANKING::TRankingResultRow;
using RankCell = std::string (*)(const RankRow& row);   // nothing there: "-"
std::string OwnServer(const RankRow&);                  // where the player is, whatever the row says

struct RankColumn {
  const char* node;   // a label of the row
  RankCell text;
  RankCell ifNotListed = nullptr;   // in the player's own row, while he has no place; none: as ever
  const char* caption = nullptr;    // where its template leaves the heading to the list
};

enum RankFamily : int {   // the tabs at the left, in their order
  T_Ladder_ID,
  T_PersonSeason_ID = 3,
  T_TeamSeason_ID,
  T_ShipScore_ID,
  T_Sort_ID,
  T_Career_ID,
  T_PVE_ID,
  T_RedPacket_ID,
  T_CastShip_ID,
  T_DiamondBattle_ID,
  T_CubMatch_ID,
  // Without a tab: the ladder's strongest, whom the others love most, who was given what, and the race
  T_Strength_ID = 300,
  T_Popularity_ID,
  T_Presents_ID,
  T_Race_ID,
  // The war for areas has tabs of its own, in place of those above: an ERankingType each.
  T_FirstTerritory = 400,
};
struct RankFamilyTag {
  RankFamily family;
  const char* caption;
  const char* help = nullptr;    // its rules
  bool (*isThere)() = nullptr;   // none: always
};

enum class RankMenuKind { None, Details, All };     // what a touched row offers: his page; also friendship and a chat
enum class RankSource { Rows, Sheets, Launches };   // how the servers send it
struct RankListTraits {
  const char* heading = nullptr;   // of the figures, where several lists share a template
  bool isOfGuilds = false;
  RankSource source = RankSource::Rows;
  int ladder = 0;                  // whose badges its rows have, an ELadderType; 0: none
  bool (*isThere)() = nullptr;     // none: always
  std::uint32_t param = 0;         // which one, where there is a list for each ship or group
  int activity = -1;               // whose prizes its places bring, where several share its type; -1: any
  bool isUntagged = false;         // only jumps lead to it
  int podium = 0;                  // so many of the best stand above the list
  const char* note = nullptr;      // when it changes, or what becomes of it
  const char* ifEmpty = nullptr;   // what stands there without a row
  bool isHeadedByServer = false;   // its sheets name the columns in the order of the headings
  bool isSecondary = false;        // its family opens at another one, if it has any
};
struct RankList {
  int type;   // ERankingType
  int kind;   // EClientRankTypeID, by which other screens open it; 0: none does
  RankFamily family;
  std::string caption;   // beside the others of its family: a key, or a name
  const char* panel;     // its template
  RankMenuKind menu;
  std::span<const RankColumn> columns;
  RankListTraits traits = {};
};

inline int ShipTypeOf(const RankList& list) {   // EWarShipType, of the lists of ships' power
  return list.type - PROTO_RANKING::eRankingType_Warship_FightCapacity_XunYang + 1;
}
inline bool IsOfTerritories(RankFamily family) { return family >= T_FirstTerritory; }
List<const RankFamilyTag*> RankFamilies(bool ofTerritories);   // that are open
List<const RankList*> RankListsOf(RankFamily family);          // likewise
const RankList& FirstRankListOf(RankFamily family);            // where it opens
// `which`: its type, or the ship or group that it is about; 0 or a closed one: the first of that kind. Without any of
// that kind: the ladder, or else the players.
const RankList& FindRankList(int kind, int which = 0);
