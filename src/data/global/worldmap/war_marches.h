// Everybody's teams on the world map: those under way, and those that stay on a grid. Both go by the id of the map team
// that carries them, which may hold the teams of several players.
#pragma once
#include "data/global/store.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TMovingTeamDetail;
struct TSLGWarMapTeam;
}

inline namespace GlobalDatas {
enum class MarchOwner { Player, Country, Others };   // the first is the most important

struct WarMarches : Facet {
  using March = PROTO_SOCIAL_SLG_WAR::TMovingTeamDetail;
  using MapTeam = PROTO_SOCIAL_SLG_WAR::TSLGWarMapTeam;

  void AddMapMoveTeam(const Ref<March>& march);
  void AddMapMoveTeamList(const List<Ref<March>>& marches);
  void RemoveMapMoveTeam(const std::string& mapTeamId);   // it has arrived, or was called back
  Ref<March> GetMapMoveTeam(const std::string& mapTeamId) const;

  // Who is in a map team is told to those who ask; forgotten when it changes.
  void AddMapWarTeam(const Ref<MapTeam>& team);
  Ref<MapTeam> GetMapWarTeam(const std::string& mapTeamId) const;
  void RemoveMapWarTeam(const std::string& mapTeamId) { mMapTeams.Remove(mapTeamId); }

  void StationedTeamAdd(std::uint32_t gridId, const std::string& mapTeamId);
  void StationedTeamRemove(std::uint32_t gridId, const std::string& mapTeamId);
  std::string GetStationedTeamInfo(std::uint32_t gridId) const;   // empty: nobody
  void ForgetPlaces();                                            // of all teams

 private:
  void Station(std::uint32_t gridId, const std::string& mapTeamId);
  Dict<std::string, Ref<March>> mMarches;
  Dict<std::string, Ref<MapTeam>> mMapTeams;
  Dict<std::uint32_t, std::string> mStationed;
};
MarchOwner GetMapMoveTeamType(const PROTO_SOCIAL_SLG_WAR::TMovingTeamDetail& march);   // as things stand now
}
