// Keeps the player's skills, one entry for each.
#include "data/global/ships/ship_skills.h"

#include "data/global/player/RedPontStateController.h"
#include "data/global/records.h"
#include "data/global/ships/skill_growth.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_SKILL.h"
#include "tables/StdSkill.h"
using namespace PROTO_SKILL;

// Holds the player's skills, the list that screens show and the team chosen for each type of ship.
// Skills are found by skill_std_id and teams by warship_type. GetHaveSelectInitiativeSkillsTeam
// joins them: it takes the chosen team and picks the owned skills that the rules assign to it.
void ShipSkills::AddSkillShowItem(std::uint32_t id) {
  if (!mSkillShow.Contains(id)) mSkillShow.push_back(id);
}
int ShipSkills::GetSkillShowByIndex(int index) const {
  return index >= 0 && index < GetSkillShowCount() ? int(mSkillShow[index]) : -1;
}

void ShipSkills::AddSkillItem(const Ref<TSkillData>& skill) { PutBy(mSkillList, skill, &TSkillData::skill_std_id); }
void ShipSkills::UpdateSkillItem(const Ref<TSkillData>& skill) {
  ReplaceBy(mSkillList, skill, &TSkillData::skill_std_id);
}
void ShipSkills::DeleteSkillItem(std::uint32_t id) { RemoveBy(mSkillList, &TSkillData::skill_std_id, id); }
Ref<TSkillData> ShipSkills::IsNotHaveSkill(std::uint32_t id) const {
  return FindBy(mSkillList, &TSkillData::skill_std_id, id);
}

// Changes the listed entry in place. A type that isn't listed is passed over, and
// GetCurSelectSkillGroup goes on answering 0 for it.
void ShipSkills::UpdateTeamList(std::uint32_t type, std::uint32_t team) {
  if (const auto chosen = FindBy(mSkillTeamList, &TSkillTeamData::warship_type, type)) chosen->skill_team_index = team;
}
std::uint32_t ShipSkills::GetCurSelectSkillGroup(std::uint32_t type) const {
  const auto chosen = FindBy(mSkillTeamList, &TSkillTeamData::warship_type, type);
  return chosen ? chosen->skill_team_index : 0;
}
List<Ref<TSkillData>> ShipSkills::GetHaveSelectInitiativeSkillsTeam(int type) const {
  constexpr int kInitiative = 2;
  // The stored team counts from 0, so a stored 1 matches skill_team 2. A type without an entry
  // reads as 0 and gets the first team.
  const int team = int(GetCurSelectSkillGroup(type)) + 1;   // the rules count from 1
  return Where(mSkillList, [=](const Ref<TSkillData>& skill) {
    const auto row = GetMetaData<StdSkill>(skill->skill_std_id);
    return row && row->apply_warshiptype == type && row->skill_team == team && row->skill_type == kInitiative;
  });
}

bool HasSkillNews() {
  // The state is asked first, so that the walk through the skills is skipped while it is held.
  // Without an argument CanRankUpSkill looks at every type of ship.
  return !Datas<RedPontStateController>().HaveState(RedPontStateController::eJiNeng) && CanRankUpSkill();
}
