// How crew, commanders and pets climb: each level asks for some experience, and what is left counts for the next.
#pragma once
#include <functional>

#include "engine/lang.h"

namespace PROTO_MEMBER {
struct TMemberProp;
}

struct Growth {
  int level = 0;
  std::int64_t exp = 0;   // within the level; at the highest one: what is wasted
  int highest = 0;
  std::function<std::int64_t(int level)> need;   // from there to the next; 0: there is none
  int beyond = 0;                                // so much more than the need it takes to rise: 1 with pets

  bool IsFull() const { return level >= highest; }
  std::int64_t ToNext() const { return IsFull() ? 0 : need(level) - exp; }
  std::int64_t ToHighest() const;
  int MostUseful(int each) const;   // so many fill him up
  Growth After(std::int64_t gained) const;
};

namespace MemberHelp {
int GetLevelExp(std::uint32_t stdId, int level);   // what crew with as many stars needs there
Growth GrowthOf(const PROTO_MEMBER::TMemberProp& member);
int GetUplvConvertExp(const PROTO_MEMBER::TMemberProp& member);      // what he gives to somebody else
bool HasRisen(const PROTO_MEMBER::TMemberProp& member);              // to a rank that is lost with him
void SortMemberAsc(List<Ref<PROTO_MEMBER::TMemberProp>>& members);   // the cheapest first, trainees before all
}

namespace Commander {
Growth GrowthOf(const PROTO_MEMBER::TMemberProp& commander);
int GetMaxUsedExpItemCount(int itemId, const PROTO_MEMBER::TMemberProp& commander);   // to the last level of all
bool CanUseExpItemWithNum(int itemId, int itemNum,
                          const PROTO_MEMBER::TMemberProp& commander);   // he stays below his highest
}
