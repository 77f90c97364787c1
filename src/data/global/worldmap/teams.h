// The player's teams on the world map: a commander and up to ten ships each. Some play the board game (ETeamRichMan),
// others escort (ETeamEscort). A team goes by its TeamIndex, a ship's place by its Index.
#pragma once
#include "data/global/store.h"

namespace PROTO_SOCIAL_SLG_COUNTRY {
struct TCltTeamData;
struct TCltTeamDataType;
}

inline namespace GlobalDatas {
struct WorldMapTeams : Facet {
  using TCltTeamData = PROTO_SOCIAL_SLG_COUNTRY::TCltTeamData;
  using TCltTeamDataType = PROTO_SOCIAL_SLG_COUNTRY::TCltTeamDataType;

  Dict<std::int32_t, Ref<TCltTeamDataType>> TeamEscortTeamData;   // by ETeamType
  Dict<std::string, int> ShipIsFormation;   // "ship_7", "Commonder_7": the team of the board game that has them
  std::uint32_t NowSLGTeamId = 0;           // on screen

  void UpDateTeamData(const Ref<TCltTeamDataType>& data);
  void UpDateTeamData(int teamType, const List<Ref<TCltTeamData>>& teamDataList);
  void UpDateTeamData(int teamType, const Ref<TCltTeamData>& teamData, std::uint32_t defaultTeamIndex);
  void UpDateTeam();   // works out ShipIsFormation anew
  std::uint32_t GetDefaultTeamIndex(int teamType) const;
  Ref<TCltTeamData> GetTCltTeamData(int teamType, std::uint32_t teamId) const;

  void SetFormation(const std::string& key, int value);         // -1: in no team any more
  int GetShipIsFormation(const std::string& warshipId) const;   // -1: in no team

  std::uint32_t GetEscortWarship(int teamType, std::uint32_t teamId, int index) const;   // 0: none
  int GetFightWarshipCount(int teamType, std::uint32_t teamId) const;                    // places, empty ones too
  bool IsEscortWarshipEquied(int teamType, std::uint32_t teamId, std::uint32_t warship) const;
  // Ship 0 leaves the place.
  void SetEscortWarship(int teamType, std::uint32_t teamId, int index, std::uint32_t warshipId);
  List<std::uint32_t> GetEscortWarshipList(int teamType, std::uint32_t teamId) const;   // ten, by place
  // Both also choose whose bonuses are shown.
  void SetEscortCommonderId(int teamType, std::uint32_t teamId, std::uint32_t escortCommonderId);
  std::uint32_t GetEscortCommonderId(int teamType, std::uint32_t teamId) const;

  // Why the team may not sail, and why no further ship fits, in the player's words; empty: nothing is in the way.
  std::string CheckEscortWarshipLimit(int teamType, std::uint32_t teamId) const;
  std::string CheckEscortWarshipLimitMax(int teamType, std::uint32_t teamId) const;

 private:
  Ref<TCltTeamData> TeamOf(int teamType, std::uint32_t teamId);
  int CountShips(int teamType, std::uint32_t teamId) const;
};
}
