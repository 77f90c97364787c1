// Chooses how an attempt is paid, and lists who can be won.
#include "data/global/crew/recruiting.h"

#include <tuple>

#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRecruitGlobal.h"
#include "tables/StdMemberRecruitHouse.h"

// Settles how one attempt to win a crew member is paid for, and lists who is on offer.
// PayForRecruit goes down a fixed order: a free attempt of the day, the recruit's exclusive item,
// the general item, then currency. The RecruitPay it fills is what Attempts later reads to size a
// request. RecruitsFor works apart from this, from the rule rows alone.
static Row<StdMemberRecruitGlobal> Rules() { return GetMetaData<StdMemberRecruitGlobal>(1); }

int RecruitPay::Attempts(bool isTen, int left) const {
  constexpr int kTen = 10;
  if (isFree || !isTen) return 1;
  const int payable =
      way == Money ? (price > 0 ? GameUtil::GetCurrencyNum(currency) / price : 0) : (need > 0 ? held / need : 0);
  // With 35 items held and 10 needed, payable is 3, so a touch for ten asks for 3. The floor of 1
  // holds even when nothing can be paid; `left` limits currency only.
  return std::max(1, std::min({payable, way == Money ? left : kTen, kTen}));
}

static bool IsHeld(RecruitPay& pay, RecruitPay::Way way, int item, int need) {
  const int held = item > 0 ? CostItem{item}.Held() : 0;
  if (held < 1 || held < need) return false;
  pay.way = way;
  pay.itemId = item;
  pay.held = held;
  pay.need = need;
  return true;
}
RecruitPay PayForRecruit(const StdMemberRecruitHouse& house, int tried) {
  RecruitPay pay{.currency = house.CurrencyType, .price = house.CurrencyNum};
  pay.freeLeft = Rules() ? std::max(Rules()->FreeAssemblyTimesDay - tried, 0) : 0;
  pay.isFree = pay.freeLeft > 0;
  if (pay.isFree) return pay;
  // A failed IsHeld writes nothing to pay, so when both items fall short the default way, Money,
  // stands.
  if (!IsHeld(pay, RecruitPay::OwnItem, house.CurrencyExclusiveItemId, house.CurrencyExclusiveItemIdNum))
    IsHeld(pay, RecruitPay::Item, house.CurrencyItemId, house.CurrencyItemIdNum);
  return pay;
}

static int ShipTypeOf(const StdMemberRecruitHouse& house) {
  const auto member = FindMetaData<StdMemberProp>(house.MemberId);
  return member ? member->ship_type : 0;
}
bool ComesBefore(const StdMemberRecruitHouse& a, const StdMemberRecruitHouse& b) {
  return std::tuple(a.AssembleValueMax, ShipTypeOf(a)) > std::tuple(b.AssembleValueMax, ShipTypeOf(b));
}
List<Row<StdMemberRecruitHouse>> RecruitsFor(int shipType) {
  List<int> known;
  auto houses = RowsWhere<StdMemberRecruitHouse>([&](auto& house) {
    if (house.AtlasDisplay != 1 || known.Contains(house.MemberId)) return false;
    // Noted before the type is compared, so only the first displayed row of a member counts.
    known.push_back(house.MemberId);
    return ShipTypeOf(house) == shipType;
  });
  Sort(houses, [](auto& a, auto& b) { return ComesBefore(*a, *b); });
  return houses;
}
