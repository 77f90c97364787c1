// The player's teams in the war on the world map: a commander and up to ten ships each. What he changes is kept beside
// them until he saves it: an edited team exists exactly as long as something in it is unsaved.
#pragma once
#include "data/global/store.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TSLGWarShip;
struct TSLGWarTeam;
struct TSLGWarWarship;
}

inline namespace GlobalDatas {
enum WarTeamStatus { TeamWaits, TeamMoves, TeamIsStationed, TeamGathers };
constexpr int kWarTeamShips = 10;

struct WarTeams : Facet {
  using Team = PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;
  using Warship = PROTO_SOCIAL_SLG_WAR::TSLGWarWarship;

  List<Ref<Team>> RoleWarTeam;                                              // as the server has them
  Dict<std::uint32_t, Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarShip>> mWarhipDic;   // strength of the player's ships

  void AddRoleTeamList(const List<Ref<Team>>& teams);
  void UpdateRoleTeam(const Ref<Team>& team);   // what was changed in it is saved, or lost
  Ref<Team> GetRoleTeamWar(const std::string& teamId) const;
  int GetRoleTeamIndex(const std::string& teamId) const;   // its number is one more
  List<Ref<Team>> GetRoleTeamListByStatusType(int status) const;
  bool IsSelfMapMoveTeam(const std::string& mapTeamId) const;
  void AddSLGWarshipList(const List<Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarShip>>& ships);

  // As the player has it before him: edited, or as the server has it.
  Ref<Team> GetSettingTeamWar(const std::string& teamId) const;
  Ref<Warship> GetRoleSettingTeamWarShip(const std::string& teamId, int place) const;   // none: the place is empty
  void SetRoleSettingTeamWarShipId(const std::string& teamId, int place, std::uint32_t ship, std::uint32_t rank);
  void SetRoleTeamSettingCommonderId(const std::string& teamId, std::uint32_t commander, std::uint32_t rank);
  bool FillSettingTeamWarWarship(const std::string& teamId, std::uint32_t ship,
                                 std::uint32_t rank);   // false: it is full
  void EmptySettingTeam(const std::string& teamId);
  void ClearSettingTeamWar(const std::string& teamId) { mSettingWarTeam.Remove(teamId); }   // back to the server's
  void ClearAllSettingTeamWar() { mSettingWarTeam.Clear(); }
  bool IsSettingTeamNotSave(const std::string& teamId) const { return mSettingWarTeam.Contains(teamId); }
  List<Ref<Team>> GetSettingTeamsNotSave() const;
  int GetRoleSettingTeamWarCommonderTeamIndex(std::uint32_t commander) const;   // the number of his team; -1: none

  int GetRoleTeamOccpiedGridNum() const;   // grids on which the player's teams stay
  bool CheckRoleTeamCanAction(const std::string& teamId, std::uint32_t gridId) const;   // or he would hold too many
  bool CheckActionNum() const;                                                          // he has orders left today

 private:
  Team& Edited(const std::string& teamId);
  Dict<std::string, Ref<Team>> mSettingWarTeam;
};

Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarWarship> WarshipAt(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team, int place);
// How strong a ship is at most, with her commander and the player's nobility.
std::uint32_t GetWrshipMaxPropertyValue(std::uint32_t commander, std::uint32_t commanderRank, std::uint32_t ship);
// Now, while she recovers.
int GetSLGWarshipCurHp(float strength, float most, std::uint32_t recoverEnd, std::uint32_t recoverStart);
bool IsMapWarTeamCanRecover(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team);   // a ship isn't at full strength
}
