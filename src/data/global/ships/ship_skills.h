// The skills of the player's ships, and the team of skills that was chosen for each type of ship.
#pragma once
#include "data/global/store.h"

namespace PROTO_SKILL {
struct TSkillData;
struct TSkillTeamData;
}

inline namespace GlobalDatas {
struct ShipSkills : Facet {
  using Skill = PROTO_SKILL::TSkillData;

  List<Ref<Skill>> mSkillList;                             // owned, in order of arrival
  List<std::uint32_t> mSkillShow;                          // what the screens of skills list
  List<Ref<PROTO_SKILL::TSkillTeamData>> mSkillTeamList;   // as the server last listed them

  void AddSkillShowItem(std::uint32_t id);
  int GetSkillShowCount() const { return int(mSkillShow.size()); }
  int GetSkillShowByIndex(int index) const;   // -1: there is none

  void AddSkillItem(const Ref<Skill>& data);   // takes the place of the one with its id
  void UpdateSkillItem(const Ref<Skill>& data);
  void DeleteSkillItem(std::uint32_t id);
  Ref<Skill> IsNotHaveSkill(std::uint32_t id) const;   // none: the player lacks it

  void ClearSkillTeamList() { mSkillTeamList.clear(); }
  void AddSkillTeamItem(const Ref<PROTO_SKILL::TSkillTeamData>& Data) { mSkillTeamList.push_back(Data); }
  void UpdateTeamList(std::uint32_t warShipType, std::uint32_t index);
  std::uint32_t GetCurSelectSkillGroup(std::uint32_t shipType) const;          // from 0
  List<Ref<Skill>> GetHaveSelectInitiativeSkillsTeam(int warShipType) const;   // of the chosen team, what is owned
};
}

// For the lobby's button, and whoever else asks
bool HasSkillNews();
