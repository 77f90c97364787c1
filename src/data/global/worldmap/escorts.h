// Convoys on the world map: those that the player sails, and those that can be plundered.
#pragma once
#include "data/global/store.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TCargo;
struct TEscort;
struct TPlunder;
struct TPlunderRecord;
struct TSCM_ESCORT_IDENTIFY;
struct TSCM_ESCORT_INFO;
}
namespace PROTO_SOCIAL_SLG_FIGHT {
struct TSCM_FIGHT_DATA;
}

inline namespace GlobalDatas {
struct Escorts : Facet {
  Ref<PROTO_SOCIAL_SLG_ESCORT::TSCM_ESCORT_INFO> EscortInfo;   // counts of the day
  List<Ref<PROTO_SOCIAL_SLG_ESCORT::TEscort>> EscrotIngList;   // that the player sails
  List<Ref<PROTO_SOCIAL_SLG_ESCORT::TCargo>> EscortList;       // on offer
  List<Ref<PROTO_SOCIAL_SLG_ESCORT::TPlunder>> PlunderList;    // that the player may plunder
  List<Ref<PROTO_SOCIAL_SLG_ESCORT::TPlunderRecord>> PlunderReocrdList;
  List<std::string> EnemyRoleList;   // role ids

  void UpdateEscortingList(const Ref<PROTO_SOCIAL_SLG_ESCORT::TEscort>& escort);
  void UpdateSLGPlunderList(const PROTO_SOCIAL_SLG_ESCORT::TSCM_ESCORT_IDENTIFY& identify);
  void AddPlunderRecordList(const std::string& fightId, const Ref<PROTO_SOCIAL_SLG_ESCORT::TPlunderRecord>& plunder);
  Ref<PROTO_SOCIAL_SLG_ESCORT::TPlunderRecord> GetPlunderRecord(const std::string& fightId) const;
  void AddPlunderFightData(const std::string& fightId, const Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA>& data);
  Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA> GetPlunderFightData(const std::string& fightId) const;
  bool IsHasHightCargoLevel() const;   // one that is too good to be refreshed away

 private:
  Dict<std::string, Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA>> mPlunderFightDatas;   // to watch them again
};
}

// For the lobby's button, and whoever else asks
bool IsEscorting();
bool IsEscortTime();   // the player may sail or plunder one now
bool HasWorldMapNews();
