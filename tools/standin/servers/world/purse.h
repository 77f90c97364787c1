// What a captain pays and gets, and what he is refused. Each of these tells his client. All answers share them.
#pragma once
#include <map>

#include "messages/EErrorCode.h"
#include "tools/standin/servers/world/room.h"

struct PriceTag;
struct StdItem_Stuff;
namespace PROTO_ITEM {
struct TCltItemInfo;
}

namespace standin {
constexpr int kFuelItem = 2106;   // of StdItem_Stuff
enum { kMoneyType = 1, kShipType, kFuelType = 6, kExperienceType = 7, kVipType = 10, kChestType = 14 };   // item_type
constexpr int kWeaponType = 3;                                                                            // item_type

std::uint32_t AmountOf(Room& room, std::uint32_t currency);
bool CanPay(Room& room, std::uint32_t currency, std::uint32_t price);   // for modules that refuse in their own way
bool Pay(Room& room, std::uint32_t currency, std::uint32_t price);   // ECurrencyType; false: he was told that he can't
std::uint32_t Times(std::uint32_t price, std::uint32_t count);   // of so many; nobody can pay for more than there is
void Earn(Room& room, std::uint32_t currency, std::uint32_t amount);
void Learn(Room& room, std::uint32_t experience);    // ranks.cpp: he rises by it
void AddVip(Room& room, std::uint32_t experience);   // payments.cpp
bool CanBurn(Room& room, std::uint32_t fuel);        // fuel.cpp; he has been told when it is too little
void Burn(Room& room, std::uint32_t fuel);

Ref<PROTO_ITEM::TCltItemInfo> ItemOf(Room& room, std::uint32_t itemId);   // none: he hasn't got it
Ref<PROTO_ITEM::TCltItemInfo> ItemOfKind(Room& room, std::uint32_t stdItemId);
std::uint32_t HeldOf(Room& room, std::uint32_t stdItemId);                               // in all stacks of that kind
bool Take(Room& room, const Ref<PROTO_ITEM::TCltItemInfo>& item, std::uint32_t count);   // false: as with Pay

// A price that names kinds of items: they are taken from whatever stacks hold them.
struct Bill {
  std::map<std::uint32_t, std::uint32_t> money, items;   // how much of each currency, how many of each kind
};
void Add(Bill& bill, const PriceTag& price);
// What a row of the rules costs, in columns such as moneytype, moneynum, item1, itemnum1, item2 … No row: nothing.
template <class Row>
void AddRow(Bill& bill, const Row& row, const std::string& items = "item", const std::string& counts = "itemnum");
bool PayBill(Room& room, const Bill& bill, void (*refuse)(Room&, std::uint32_t error));   // all of it, or nothing

// Onto the stack that is there. Items that stand for something else turn into it: money, fuel, ships…
// Silently: for screens that tell it themselves.
enum class Telling : std::uint32_t { Silently, ByToast };   // FlyWords
void Give(Room& room, std::uint32_t stdItemId, std::uint32_t count, Telling telling = Telling::ByToast);
struct Substitute {
  std::uint32_t item = 0, count = 0;   // of StdItem_Stuff
};
// While it lives, what he is given has cost him so much. That comes back in place of a ship that he has, but only once.
class PaidPack {
 public:
  PaidPack(Room& room, std::uint32_t currency, std::uint32_t price);
  PaidPack(Room& room, const Substitute& price);   // none: he has the usual in her place
  PaidPack(const PaidPack&) = delete;
  ~PaidPack();

 private:
  Room& mRoom;
};
// While it lives, what he is given waits. Then his client shows all of it on one panel, until he taps that away.
class Together {
 public:
  explicit Together(Room& room);
  Together(const Together&) = delete;
  ~Together();

 private:
  Room& mRoom;
};
bool Turn(Room& room, std::uint32_t stdItemId, std::uint32_t count);   // into that; false: it stays an item
// All that a row of the rules gives: GiveAll(room, task, "unLvReward", "unLvRewardNum") takes columns 1, 2, 3…
template <class Row>
void GiveAll(Room& room, const Row& row, const std::string& items, const std::string& counts);
// All of them, or nothing; false: he was told that something is lacking.
bool TakeAll(Room& room, const std::map<std::uint32_t, std::uint32_t>& counts);   // by kinds of items
template <class Row>
bool TakeAll(Room& room, const Row& row, const std::string& items, const std::string& counts);

void Refuse(Room& room, std::uint32_t error);   // PROTO_ERROR::eError_…: the client shows its text

// What items of a type turn into when they are given: `const Goods kShips{kShipItems, AddShip};` false: they stay
// items. `has`: he can have it only once, and has it. What comes in its place then says its table, by `instead`, or
// else the item's row, by its price.
struct Goods {
  Goods(int itemType, bool (*add)(Room&, const StdItem_Stuff& item, std::uint32_t count),
        bool (*has)(Room&, const StdItem_Stuff& item) = nullptr,
        Substitute (*instead)(const StdItem_Stuff& item) = nullptr);
};
bool HasForGood(Room& room, std::uint32_t stdItemId);        // whoever sells it refuses to do so again
Substitute InsteadOf(Room& room, std::uint32_t stdItemId);   // which Give gives; none: it arrives as it is
// What happens when items of a type, or one item alone, are used, after they were taken:
// `const Uses kCaskets{kCaskets, OpenCasket};`
struct Uses {
  Uses(int typeOrItem, void (*use)(Room&, const StdItem_Stuff& item, std::uint32_t count));
};
}

#include "data/tables/meta_data.h"
template <class Row>
void standin::GiveAll(Room& room, const Row& row, const std::string& items, const std::string& counts) {
  const auto kinds = GetPropertyList<std::int32_t>(row, items), numbers = GetPropertyList<std::int32_t>(row, counts);
  for (std::size_t i = 0; i < kinds.size(); ++i)
    if (kinds[i] > 0) Give(room, std::uint32_t(kinds[i]), std::uint32_t(numbers[i]));
}
template <class Row>
void standin::AddRow(Bill& bill, const Row& row, const std::string& items, const std::string& counts) {
  if (!row) return;
  if (row->moneytype > 0) bill.money[std::uint32_t(row->moneytype)] += std::uint32_t(row->moneynum);
  const auto kinds = GetPropertyList<std::int32_t>(row, items), numbers = GetPropertyList<std::int32_t>(row, counts);
  for (std::size_t i = 0; i < std::min(kinds.size(), numbers.size()); ++i)
    if (kinds[i] > 0 && numbers[i] > 0) bill.items[std::uint32_t(kinds[i])] += std::uint32_t(numbers[i]);
}
template <class Row>
bool standin::TakeAll(Room& room, const Row& row, const std::string& items, const std::string& counts) {
  const auto kinds = GetPropertyList<std::int32_t>(row, items), numbers = GetPropertyList<std::int32_t>(row, counts);
  std::map<std::uint32_t, std::uint32_t> needed;
  for (std::size_t i = 0; i < std::min(kinds.size(), numbers.size()); ++i)
    if (kinds[i] > 0 && numbers[i] > 0) needed[std::uint32_t(kinds[i])] += std::uint32_t(numbers[i]);
  return TakeAll(room, needed);
}
