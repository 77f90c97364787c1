// The tournament of single players: status, team, ranks, and what happened so far.
#pragma once
#include "data/global/store.h"

namespace PROTO_INDIVIDUAL_RACE {
struct TLog;
struct TMember;
struct TSM_CREDIT_VALUE;
struct TSM_INDIVIDUAL_RACE;
struct TSM_IRM_TEAM_CHAT;
struct TSM_IR_FIGHT_INVITE;
struct TSM_IR_MATCH_TEAM_INFO;
struct TSM_UPDATE_RANK_LIST;
}

inline namespace GlobalDatas {
struct BattlePeaksData : Facet {
  // Never none, but for the invitation: handlers change them in place.
  Ref<PROTO_INDIVIDUAL_RACE::TSM_CREDIT_VALUE> CREDITVALUE;
  Ref<PROTO_INDIVIDUAL_RACE::TSM_INDIVIDUAL_RACE> BASEDATA;
  Ref<PROTO_INDIVIDUAL_RACE::TSM_IR_MATCH_TEAM_INFO> TEAMDATA;
  Ref<PROTO_INDIVIDUAL_RACE::TMember> MY_TEAMDATA;
  Ref<PROTO_INDIVIDUAL_RACE::TSM_UPDATE_RANK_LIST> RANKDATA;
  Ref<PROTO_INDIVIDUAL_RACE::TSM_IR_FIGHT_INVITE> FIGHT_YAOQINGDATA;
  List<Ref<PROTO_INDIVIDUAL_RACE::TSM_IRM_TEAM_CHAT>> TEAM_CHAT;   // the last 50, oldest first
  List<std::string> RiZhiList;                                     // the log, newest first

  BattlePeaksData();
  void ClearRiZhiList() { RiZhiList.clear(); }
  void AddRiZhiData(const PROTO_INDIVIDUAL_RACE::TLog& data);
};
}

// For the lobby's button, and whoever else asks
bool IsPeakBattleDue();
bool HasPeakBattleNews();
