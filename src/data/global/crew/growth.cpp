// Adds up levels.
#include "data/global/crew/growth.h"

#include <tuple>

#include "data/gains/member_properties.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberLevel.h"
#include "tables/StdMemberProp.h"
using PROTO_MEMBER::TMemberProp;

// Turns experience into levels for crew and commanders. A Growth holds a level, the experience
// within it and a function that tells what each level asks, and the GrowthOf functions fill it
// from a member's record and the level tables. ToHighest and MostUseful work out what is still
// missing, while After plays a gain forward on a copy, so the member's record stays as it was.
std::int64_t Growth::ToHighest() const {
  std::int64_t missing = -exp;
  for (int at = std::max(level, 0); at < highest; ++at) missing += need(at);
  return std::max<std::int64_t>(0, missing);
}
// Rounds up: with 250 missing and 100 from each, (250 + 99) / 100 gives 3.
int Growth::MostUseful(int each) const { return each < 1 ? 0 : int((ToHighest() + each - 1) / each); }

Growth Growth::After(std::int64_t gained) const {
  Growth then = *this;
  then.exp += gained;
  // Pays for one level per round. With 30 in level 1, a gain of 180 and a need of 100 at each
  // level, 210 becomes level 3 with 10 left. A need of 0 ends the climb, or he would rise for free
  // where the table has no row.
  for (std::int64_t step; !then.IsFull() && (step = need(then.level)) > 0 && then.exp >= step + beyond; ++then.level)
    then.exp -= step;
  return then;
}

// Each number of stars has columns of its own.
static int StarColumn(const char* prefix, int level, const StdMemberProp& member) {
  const auto row = FindMetaData<StdMemberLevel>(level);
  return row ? std::max(0, NumberedColumn(row, prefix, member.memberstar)) : 0;
}
int MemberHelp::GetLevelExp(std::uint32_t stdId, int level) {
  const auto row = GetMetaData<StdMemberProp>(int(stdId));
  return row ? StarColumn("exp", level, *row) : 0;
}
Growth MemberHelp::GrowthOf(const TMemberProp& member) {
  // The function keeps its own copy of std_id, so the Growth can outlive the record.
  return {int(member.level), member.level_exp, GetMemberMaxlevel(member),
          [stdId = member.std_id](int level) { return GetLevelExp(stdId, level); }};
}
int MemberHelp::GetUplvConvertExp(const TMemberProp& member) {
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  if (!row || !FindMetaData<StdMemberLevel>(int(member.level))) return 0;
  // Trainees give a flat amount at whatever level. Others give returnExp percent of their expTotal
  // column: 80 of 5000 is 4000.
  if (row->expmember >= 1) return row->expmember;
  return int(double(row->returnExp * float(StarColumn("expTotal", int(member.level), *row))) * 0.01);
}

bool MemberHelp::HasRisen(const TMemberProp& member) { return member.stage > 1 || member.pormote_rank > 0; }

void MemberHelp::SortMemberAsc(List<Ref<TMemberProp>>& members) {
  const auto key = [](const TMemberProp& member) {
    const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
    if (!row) return std::tuple(true, false, 0, 0, 0u, 0u, 0);   // unknown ones come last
    const bool isTrainee = row->expmember >= 1;
    // false sorts before true, so trainees lead, by what they give. For the others that field is
    // 0, and stars, stage and level decide.
    return std::tuple(false, !isTrainee, isTrainee ? row->expmember : 0, row->memberstar, member.stage, member.level,
                      row->memberid);
  };
  Sort(members, [&](auto& a, auto& b) { return key(*a) < key(*b); });
}

static std::int64_t CommanderNeed(int level) {
  const auto row = FindMetaData<StdMemberLevel>(level);
  return row ? row->commanderexp : 0;
}
static int ExpOf(int itemId) {
  const auto item = GetMetaData<StdItem_Stuff>(itemId);
  return item ? item->item_to_xxx_param1 : 0;
}
// From level 10 with 60 allowed and rows up to 50 this gives 50.
static int HighestFrom(int level, int allowed) {   // the table may end before
  while (level < allowed && FindMetaData<StdMemberLevel>(level + 1)) ++level;
  return level;
}
Growth Commander::GrowthOf(const TMemberProp& commander) {
  const int level = int(commander.level);
  return {level, commander.level_exp, HighestFrom(level, MemberHelp::GetMemberMaxlevel(commander)), CommanderNeed};
}
int Commander::GetMaxUsedExpItemCount(int itemId, const TMemberProp& commander) {
  Growth growth = GrowthOf(commander);
  if (!FindMetaData<StdMemberLevel>(growth.level)) return 0;
  // Here the end of the table counts, not the highest level the commander is allowed.
  for (growth.highest = growth.level + 1; FindMetaData<StdMemberLevel>(growth.highest + 1);) ++growth.highest;
  return growth.MostUseful(ExpOf(itemId));
}
bool Commander::CanUseExpItemWithNum(int itemId, int itemNum, const TMemberProp& commander) {
  if (!GetMetaData<StdMemberProp>(int(commander.std_id)) || !GetMetaData<StdItem_Stuff>(itemId)) return false;
  // Multiplied in 64 bits, since a large stack could overflow an int.
  return CommanderNeed(int(commander.level)) < 1 ||
         !GrowthOf(commander).After(std::int64_t(ExpOf(itemId)) * itemNum).IsFull();
}
