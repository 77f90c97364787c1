// What the commanders of a country give all ships together, when a captain has enough of them.
#pragma once
#include "data/tables/meta_data.h"

struct StdMemberCollect;
struct StdMemberCollectCond;
namespace PROTO_MEMBER {
struct TMemberProp;
}

namespace MemberHelp {
List<int> CommandersOf(const Row<StdMemberCollect>& country);   // up to the first gap
List<Row<StdMemberCollectCond>> BonusesOf(const Row<StdMemberCollect>& country);
bool IsMet(const StdMemberCollectCond& bonus, const List<int>& commanders,
           const List<Ref<PROTO_MEMBER::TMemberProp>>& own);
}
