// Works out whether the player may go on the voyage, and what it has earned.
#include "data/global/activities/period.h"

#include "core/lookups/ship_names.h"
#include "core/text/dates.h"
#include "data/global/guides/handbook.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdPeriod.h"
#include "tables/StdPeriodActivity.h"
#include "tables/StdPeriodEvent.h"
#include "tables/StdPeriodPic.h"
#include "tables/StdSkill.h"
#include "tables/StdTaskManage.h"
#include "tables/StdWarship.h"
using PROTO_PERIODACTIVITY::TPeriodInfo;

// PeriodInfoDict is keyed by stdid, so a group is found by going through the records and reading
// each one's StdPeriod row. Records without a row are passed over, which means that whatever is
// returned has a row. Null if the group has no record.
Ref<TPeriodInfo> PeriodActivity::GetPeriodInfoById(std::uint32_t group) const {
  for (const auto& [id, info] : PeriodInfoDict) {
    const auto row = GetMetaData<StdPeriod>(info->stdid);
    if (row && row->periodGroupID == int(group)) return info;
  }
  return nullptr;
}
// The last entry of mileageinfo counts as the current stage, and its mileageid picks the numbered
// "integral" column with the score to reach. With mileageid 3 and 500 in the third column, a
// PeriodSailScore of 500 is enough and 499 isn't. It doesn't ask whether the reward was taken;
// WaitsForHim does.
bool PeriodActivity::CanGetAwards(PeriodActivityGroupType group) const {
  const auto info = GetPeriodInfoById(std::uint32_t(group));
  if (!info || info->mileageinfo.empty()) return false;
  const int stage = int(info->mileageinfo.back()->mileageid);
  return PeriodSailScore >= NumberedColumn(GetMetaData<StdPeriod>(info->stdid), "integral", stage);
}
bool PeriodActivity::WaitsForHim(PeriodActivityGroupType group) const {
  constexpr std::uint32_t kLast = 5;   // behind it lies nothing more
  if (!CanGetAwards(group)) return false;
  // CanGetAwards has already made sure that the record exists and that mileageinfo isn't empty, so
  // this must stay behind that check.
  const auto step = GetPeriodInfoById(std::uint32_t(group))->mileageinfo.back();
  // A reward that was taken still leaves something to do in stages 1 to 4. Only a taken reward of
  // stage 5 ends the waiting.
  return !step->isgetawards || step->mileageid < kLast;
}

List<Row<StdPeriodPic>> GlobalDatas::GetPeriodPics(int group) {
  return SortedBy(&StdPeriodPic::ID, RowsWhere(&StdPeriodPic::periodPicGroupID, group));
}
List<Row<StdTaskManage>> GlobalDatas::GetPeriodTask(int group) { return RowsWhere(&StdTaskManage::Taskgroup, group); }
Row<StdPeriodEvent> GlobalDatas::GetPeriodEvent(int action) { return FirstRow(&StdPeriodEvent::eventAction1, action); }

// The limits
static std::string RankLack(int rank) {
  return Datas<Player>().MilitaryRank() >= rank ? "" : Localise("ID_ArsenaNeedMilitaryRankLevel", rank);
}
// Rank and level must both be reached. A ship that the player lacks fails as well, and the text
// then has an empty name in it.
static std::string ShipLack(int id, int rank, int level) {
  const Ref<AWarship> ship = GetAwarShip(id);
  if (ship && int(ship->Rank()) >= rank && ship->GetStdWarship()->level >= level) return "";
  return Localise("ID_Ship_Rank_Level_Limit", ship ? ToText(ship->GetStdWarship()->name) : "", rank, level);
}
// Each unlocked weapon of the given type must have the rank; weapons of other types pass unseen. A
// ship that has no unlocked weapon of that type therefore passes, while a ship that the player
// lacks doesn't.
static std::string WeaponLack(int id, int type, int rank) {
  const Ref<AWarship> ship = GetAwarShip(id);
  const auto isEnough = [=](const Ref<AWeapon>& weapon) {
    return weapon->GetStdWeaponType() != type || int(weapon->Rank()) >= rank;
  };
  const List<Ref<AWeapon>> weapons = ship ? ship->GetUnlockWeapons() : List<Ref<AWeapon>>();
  if (ship && std::all_of(weapons.begin(), weapons.end(), isEnough)) return "";
  return Localise("ID_Ship_Weapon_Rank_Limit", ship ? ToText(ship->GetStdWarship()->name) : "",
                  PlayerShipHelper::GetWeaponTypeName(type), rank);
}
// Only skills in mSkillShow that fit the ship type, the chosen team and the star limit are tested,
// and the first that falls short is named. If none fits, there is no lack. The answer depends on
// PeriodSelectSkillType, so it can change when the player chooses another team.
static std::string SkillLack(int shipType, int rank, int level) {
  constexpr int kHighestStar = 5;
  const int team = int(Datas<PeriodActivity>().PeriodSelectSkillType);
  for (const std::uint32_t id : Datas<ShipSkills>().mSkillShow) {
    const auto row = GetMetaData<StdSkill>(id);
    if (!row || row->apply_warshiptype != shipType || row->skill_team != team || row->star > kHighestStar) continue;
    // Whatever the name suggests, the result is used as the player's record of the skill: null
    // counts as a lack, otherwise its rank and level are compared.
    const auto skill = Datas<ShipSkills>().IsNotHaveSkill(id);
    if (!skill || int(skill->skill_rank) < rank || int(skill->skill_level) < level)
      return Localise("ID_ShipType_Skill_Rank_Level_Limit", ToText(row->name), rank, level);
  }
  return "";
}
// What the three values mean depends on the type: a rank alone for 1; ship, rank and level for 2;
// ship, weapon type and rank for 3; ship type, rank and level for 4. So (2, 1001, 3, 40) asks for
// ship 1001 at rank 3 and level 40. A type outside 1 to 4, such as 0, sets no limit.
std::string GlobalDatas::PeriodActivityLimit(int type, int value1, int value2, int value3) {
  enum { Rank = 1, Ship, Weapon, Skill };
  switch (type) {
    case Rank: return RankLack(value1);
    case Ship: return ShipLack(value1, value2, value3);
    case Weapon: return WeaponLack(value1, value2, value3);
    case Skill: return SkillLack(value1, value2, value3);
    default: return "";
  }
}
// The second limit is looked at only once the first is met, so the player reads one reason at a
// time even if both are unmet.
std::string GlobalDatas::PeriodLack(const StdPeriod& period) {
  const std::string lack = PeriodActivityLimit(period.limitType1, period.value1_1, period.value1_2, period.value1_3);
  return lack.empty() ? PeriodActivityLimit(period.limitType2, period.value2_1, period.value2_2, period.value2_3)
                      : lack;
}

constexpr int kIsDue = 1;   // status of a task
bool IsPeriodDue() {
  const auto record = Datas<PeriodActivity>().GetPeriodInfoById(std::uint32_t(PeriodActivityGroupType::NewPlayer));
  const auto period = record ? GetMetaData<StdPeriod>(int(record->stdid)) : Row<StdPeriod>();
  const auto limits =
      period ? FirstRow(&StdPeriodActivity::PeriodGroupID, period->periodGroupID) : Row<StdPeriodActivity>();
  // limits is set only if both the record and its StdPeriod row were found, so testing it first
  // also guards record->isend. Military rank and VIP level must both be reached.
  return limits && !record->isend && Datas<Player>().MilitaryRank() >= limits->rank &&
         Datas<Player>().PlayerVIPLevel >= limits->viplv && GetPeriodActivityOpen();
}
std::string PeriodName() {
  const auto record = Datas<PeriodActivity>().GetPeriodInfoById(std::uint32_t(PeriodActivityGroupType::NewPlayer));
  const auto period = record ? GetMetaData<StdPeriod>(int(record->stdid)) : Row<StdPeriod>();
  return period ? ToText(period->openButtonDes) : "";
}
// Either of two things is news: the current stage's reward or what follows it, or a task with
// status kIsDue. Tasks of all the stages in mileageinfo are searched, not just those of the last
// one. WaitsForHim copes with a missing record itself, but the task search needs its own check.
bool HasPeriodNews() {
  const auto& periods = Datas<PeriodActivity>();
  const auto period = periods.GetPeriodInfoById(std::uint32_t(PeriodActivityGroupType::NewPlayer));
  const auto hasDoneTask = [](auto& stage) {
    return AnyOf(stage->tasklist, [](auto& task) { return task->status == kIsDue; });
  };
  return periods.WaitsForHim(PeriodActivityGroupType::NewPlayer) || (period && AnyOf(period->mileageinfo, hasDoneTask));
}
