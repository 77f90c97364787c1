// The rules keep some members from being spent by mistake.
#include "crew/feeding.h"

#include "core/lookups/ship_names.h"
#include "core/text/enumeration.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/crew/growth.h"
#include "data/global/crew/members.h"
#include "data/global/player/player.h"
#include "data/global/port/port_messages.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "tables/StdMemberProp.h"
using PROTO_MEMBER::TMemberProp;

// Decides which crew members may be fed to another, why one may not, and what would be lost with
// those chosen. GetFoodFor collects candidates by ship type and sorts them, WhyNotEaten checks a
// single member against his table row, and LossesWith looks at the whole selection at once. The
// functions keep no state and read the global data afresh on each call. Candidates aren't filtered
// by WhyNotEaten, so a caller has to ask it separately.
List<Ref<TMemberProp>> GetFoodFor(const std::string& eater, int memberType, const List<int>& withoutShipTypes) {
  constexpr int kShipTypes = 6, kCrewTraining = 4;   // NPWorkType
  const auto trainings = Datas<PortWorks>().GetNavalPortWorkListWithType(kCrewTraining);
  const auto isFree = [&](const TMemberProp& member) {
    for (const auto& work : trainings)
      if (ToText(work->membertrain_memberobjid) == ToText(member.obj_id)) return false;
    return ToText(member.obj_id) != eater;
  };
  List<Ref<TMemberProp>> food;
  for (int type = 0; type < kShipTypes; ++type)
    if (!withoutShipTypes.Contains(type))
      for (const auto& member : Datas<Members>().GetMemberPropList(std::uint32_t(type), false, memberType))
        if (isFree(*member)) food.push_back(member);
  MemberHelp::SortMemberAsc(food);
  return food;
}

std::string WhyNotEaten(const TMemberProp& member) {
  enum { kByRank = 1, kByStageAndLevel, kByActivity };   // EatType
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  if (!row || !row->CanEat) return Localise("ID_MemberEat_CanNotEat");
  if (row->EatType == kByActivity) {
    // The member is barred as long as the activity has an entry; without one he passes, since no
    // later test concerns this EatType.
    const auto activity = Datas<Activities>().GetActivityEntryByActivityId(row->CanEatParam);
    if (activity) return Localise("ID_MemberEat_CanNotEatInActivity", Localise(ToText(activity->title)));
  }
  // Falling short in either is enough: with 3 and 40 required, a member of stage 3 and level 39 is
  // refused.
  if (row->EatType == kByStageAndLevel &&
      (int(member.stage) < row->CanEatParam || int(member.level) < row->CanEatParam2))
    return Localise("ID_MemberEat_StageOrLvLow", GameUtil::GetRomanNum(row->CanEatParam), row->CanEatParam2);
  if (row->EatType == kByRank && Datas<Player>().MilitaryRank() < row->CanEatParam)
    return Localise("ID_MemberEat_RoleLevelLow", GetRoleRankName(row->CanEatParam));
  return "";
}

// A successor needs the same ship type and member type and mustn't be among the spent. The member
// himself is found in the total as well, so he has to be in that list, or he would count as his
// own successor. Two of the same post spent together are both reported if nobody else has it. Rows
// with expmember of 1 or more are never reported.
static bool IsLastOfHisPost(const TMemberProp& member, const List<Ref<TMemberProp>>& spent) {
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  const auto takesOver = [&](const auto& other) {
    return other.second->ship_type == member.ship_type && other.second->member_type == member.member_type &&
           !FindBy(spent, &TMemberProp::obj_id, other.first);
  };
  return row && row->expmember < 1 && !AnyOf(Datas<Members>().GetTotalMemberProp(), takesOver);
}
static std::string LineOn(const char* text, const List<Ref<TMemberProp>>& members) {   // none of them: no line
  List<std::string> names;
  for (const auto& member : members)
    if (const auto row = GetMetaData<StdMemberProp>(int(member->std_id))) names.push_back(ToText(row->member_name));
  return names.empty() ? "" : Localise(text, Enumerate(names)) + "\n\n";
}
// Each kind of loss makes its own paragraph, and a member may appear in both.
std::string LossesWith(const List<Ref<TMemberProp>>& spent) {
  return LineOn("ID_Member_RanksLost", Where(spent, [](auto& member) { return MemberHelp::HasRisen(*member); })) +
         LineOn("ID_Member_PostsLost", Where(spent, [&](auto& member) { return IsLastOfHisPost(*member, spent); }));
}
