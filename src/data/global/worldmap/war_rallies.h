// What the war on the world map brings beside grids and teams: gatherings that others may join (fight groups), reports
// of fights, and notes on the map.
#pragma once
#include "data/global/store.h"

namespace PROTO_SOCIAL_SLG_FIGHT {
struct TSCM_FIGHT_DATA;
}
namespace PROTO_SOCIAL_SLG_WAR {
struct TFightRecord;
struct TMapMark;
}
namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP {
struct TFightGroup;
struct TSCM_SLGWAR_FIGHTGROUP_INFO;
}

inline namespace GlobalDatas {
enum SLGWarAssembleChannelType {
  Channel_Country = 0,
  Channel_Fleet = 1,
  Channel_Defend = 997,
  Channel_My = 998,
  Channel_All = 999,
  Channel_Chat = 1000,   // no gatherings: the country's chat
};

struct WarRallies : Facet {
  using Rally = PROTO_SOCIAL_SLG_WAR_FIGHTGROUP::TFightGroup;

  List<Ref<Rally>> MapWarFightInfos;                                                    // in the server's order
  Ref<PROTO_SOCIAL_SLG_WAR_FIGHTGROUP::TSCM_SLGWAR_FIGHTGROUP_INFO> MyFightGroupInfo;   // none: not told yet

  void UpdateMapWarFightGroup(const Ref<Rally>& rally);
  void RemoveMapWarFightGroup(const std::string& id);
  Ref<Rally> GetMapWarFightGroup(const std::string& id) const;
  void SetMapWarFightGroupPlayerNum(const std::string& id, std::uint32_t players);
  List<Ref<Rally>> GetMapWarFightInfoByType(int channel) const;   // but for Channel_All, the oldest first
  bool IsIn(const Rally& rally) const;                            // the player called it, or joined
  bool CheckFightGroupFreeNum() const;                            // he may still call one for nothing
  bool CheckFightGroupPayNum() const;                             // or pay for one
};

struct WarReports : Facet {
  using Report = PROTO_SOCIAL_SLG_WAR::TFightRecord;
  using Fight = PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA;

  List<Ref<Report>> SLGWarFightRecords;   // the oldest first

  void AddSLGWarFightRecords(const List<Ref<Report>>& reports);
  void AddSLGWarFightData(const Ref<Fight>& fight);
  Ref<Fight> GetSLGWarFightData(const std::string& fightId) const;   // round by round; none: to be asked for

 private:
  Dict<std::string, Ref<Fight>> mFightData;
};

struct WarMarks : Facet {
  List<Ref<PROTO_SOCIAL_SLG_WAR::TMapMark>> MapMarks;   // at most one a grid
};
}
