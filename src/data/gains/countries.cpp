// Counts commanders by rank and level.
#include "data/gains/countries.h"

#include "data/tables/queries.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCollect.h"
#include "tables/StdMemberCollectCond.h"

// Finds a country's commanders and bonuses, and tests whether a captain has earned one of the
// bonuses. Both lists are read off the country's row, commanders up to an id below 1 and bonuses
// up to a negative one. IsMet then takes one bonus together with the commander ids.
List<int> MemberHelp::CommandersOf(const Row<StdMemberCollect>& country) {
  List<int> ids = GetPropertyList<int>(country, "MemberID");
  ids.erase(std::find_if(ids.begin(), ids.end(), [](int id) { return id < 1; }), ids.end());
  return ids;
}
List<Row<StdMemberCollectCond>> MemberHelp::BonusesOf(const Row<StdMemberCollect>& country) {
  List<Row<StdMemberCollectCond>> bonuses;
  for (const int id : GetPropertyList<int>(country, "Condition")) {
    if (id < 0) break;
    if (const auto row = FindMetaData<StdMemberCollectCond>(id)) bonuses.push_back(row);
  }
  return bonuses;
}
bool MemberHelp::IsMet(const StdMemberCollectCond& bonus, const List<int>& commanders,
                       const List<Ref<PROTO_MEMBER::TMemberProp>>& own) {
  // One entry must reach both rank and level. An id counts once, however many entries match.
  const auto counts = [&](int id) {
    return std::ranges::any_of(own, [&](auto& one) {
      return int(one->std_id) == id && int(one->stage) >= bonus.UnlockRank && int(one->level) >= bonus.UnlockLv;
    });
  };
  return std::ranges::count_if(commanders, counts) >= bonus.CollectNum;
}
