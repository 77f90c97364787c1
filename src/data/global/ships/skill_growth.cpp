// Reads the steps of skills from the rules.
#include "data/global/ships/skill_growth.h"

#include "core/text/numbers.h"
#include "data/global/crew/commander_skills.h"
#include "data/global/crew/members.h"
#include "data/global/player/player.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/skill_runes.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "tables/StdExpend.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdSkill.h"

// Works out what a skill costs to raise, how it looks at a rank and which skill it becomes in
// battle. PlayerSkill gathers this once, in its constructor: the learnt skill, then the rune in
// its slot, then the commander's mastery. Its methods take level and rank from the player's data
// and the texts from the form used in battle. CanRankUpSkill builds one for each skill shown,
// until CanRankUp accepts one.
constexpr int kActive = 2;   // skill_type

namespace SkillLevelUpOrJinJieUtil {
std::string CooldownText(const StdSkill& skill, int level, int rank) {
  if (skill.skill_type != kActive) return "";
  return Format("{0}{1}{2}", Localise("ID_Skill_CD_Title"), GameUtil::Round(CalcSkillCD(skill, level, rank), 2),
                Localise("ID_Skill_CD_Unit"));
}

std::string GetSkillRankResouce(std::uint32_t rank) {
  static constexpr const char* kColours[]{"绿", "蓝", "蓝", "蓝", "紫", "紫", "紫", "紫", "黄"};   // from rank 2
  if (rank == 1) return "技能_阶普通";
  // The nine colours belong to ranks 2 to 10, so rank 6 takes index 4. The range is tested before
  // the index is used; rank 0 and ranks above 10 get "XXX".
  return rank >= 2 && rank <= 10 ? std::string("技能_阶") + kColours[rank - 2] : "XXX";
}

Cost CostOfLevel(const StdSkill& skill, std::uint32_t level) { return PriceOfSkillLevel(skill, int(level)); }
Cost CostOfRank(const StdSkill& skill, std::uint32_t rank) { return PriceOfSkillRank(skill, int(rank)); }
}

// The commander who masters skills does so up to a number of stars, which grows with him.
static Row<StdSkill> MasteredForm(const StdSkill& skill) {
  constexpr std::uint32_t kMaster = 15;   // of StdMemberProp
  // Types count from 1 here and from 0 in Members, so type 1 asks for 0. A type below 1 must leave
  // first, or the subtraction would wrap round to a huge unsigned number.
  if (skill.skill_type != kActive || skill.apply_warshiptype < 1) return Row<StdSkill>();
  const auto commander = Datas<Members>().GetServiceCommonder(std::uint32_t(skill.apply_warshiptype - 1));
  if (!commander || commander->std_id != kMaster) return Row<StdSkill>();
  const auto art = CommanderHelper::GetCommanderPoitiveSkill(kMaster, int(commander->stage), int(commander->level));
  const auto row = art ? FindMetaData<StdSkill>(art->mSkillId) : Row<StdSkill>();
  // The first parameter of the commander's own skill is the star limit: with 3, skills of up to 3
  // stars are mastered and one of 4 isn't. A NewSkill without a row counts as not mastered.
  return row && row->propid1_par1 >= float(skill.star) ? FindMetaData<StdSkill>(skill.NewSkill) : Row<StdSkill>();
}

PlayerSkill::PlayerSkill(int id) : own(FindMetaData<StdSkill>(id)), used(own) {
  // For an unknown id the rest stays empty. Methods such as IsActive and IsLocked read the rows
  // without a check, so test the object itself before calling them.
  if (!own) return;
  data = Datas<ShipSkills>().IsNotHaveSkill(std::uint32_t(id));
  const auto runes = GetRunesSkill(id);
  // A slot is looked up only for a learnt skill whose row has IfOpen at 1, and kept only if the
  // slot itself is open. The rune in turn needs the slot, so a closed one changes nothing.
  const auto place = data && runes && runes->IfOpen == 1 ? Datas<SkillRunes>().GetSlotInfoWithSkillID(id) : nullptr;
  if (place && place->SkillRunesIsOpen) slot = place;
  if (const auto fitted = slot ? Datas<SkillRunes>().EquipRunes(id) : nullptr)
    rune = FindMetaData<StdRunes>(int(fitted->RunesStdId));
  if (const auto changed = rune ? FindMetaData<StdSkill>(rune->Formulaid) : Row<StdSkill>()) used = changed;
  // Must come after the rune: mastery is judged on the skill that the rune has made, so both
  // changes can add up.
  if (const auto mastered = MasteredForm(*used)) {
    used = mastered;
    isMastered = true;
  }
}

int PlayerSkill::Level() const { return data ? int(data->skill_level) : 1; }
int PlayerSkill::Rank() const { return data ? int(data->skill_rank) : 1; }
bool PlayerSkill::IsActive() const { return used->skill_type == kActive; }
bool PlayerSkill::IsLocked() const {
  const auto& role = Datas<Player>().PlayerInfo;
  // Before the player's data has arrived his level counts as 0. With a limit of 20, an unlearnt
  // skill is locked at level 19 and no longer at 20.
  return !data && (role ? int(role->Level) : 0) < own->level_limit;
}
// Measured against the learnt skill and not the one used in battle, since the player raises the
// former.
bool PlayerSkill::IsComplete() const { return data && Level() >= own->max_level && Rank() >= own->max_rank; }

std::string PlayerSkill::About() const {
  // Describes the form used in battle, but at the level and rank of the learnt skill. Without an
  // open slot the stars are 0.
  return ASkill::GetSkillDesc(used->id, Level(), Rank(), slot ? int(slot->SlotStar) : 0);
}
std::string PlayerSkill::Kind() const { return Localise(IsActive() ? "ID_Skill_Accord" : "ID_Skill_Passivity"); }
std::string PlayerSkill::Cooldown() const { return SkillLevelUpOrJinJieUtil::CooldownText(*used, Level(), Rank()); }

// Skills that were just learnt stay quiet.
bool CanRankUp(const PlayerSkill& skill) {
  if (!skill.data || skill.own->skill_type != kActive || skill.Rank() < 2 || skill.Rank() >= skill.own->max_rank)
    return false;
  // The price is looked up by the present rank, not by the one to be reached.
  const auto row = SkillLevelUpOrJinJieUtil::GetSkillLevelUpStdExpend(
      skill.own->level_up_expend, SkillLevelUpOrJinJieUtil::RankUp, std::uint32_t(skill.Rank()));
  // Only the first item of the step is weighed, whatever else it costs, and it must be one that
  // StdItem_Stuff knows.
  return row && FindMetaData<StdItem_Stuff>(row->item1) && CostItem{row->item1, row->itemnum1}.IsInStore();
}
bool CanRankUpSkill(int shipType) {
  for (const std::uint32_t id : Datas<ShipSkills>().mSkillShow) {
    const PlayerSkill skill{int(id)};
    // An unknown skill gets type 0 and is passed over, as is one that belongs to no type of ship.
    // This also keeps CanRankUp from reading an empty row.
    const int type = skill ? skill.own->apply_warshiptype : 0;
    if (type != 0 && (shipType == 0 || type == shipType) && CanRankUp(skill)) return true;
  }
  return false;
}
