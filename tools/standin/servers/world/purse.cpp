// Changes money and items, and tells the client.
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/new_id.h"

#include "data/global/records.h"
#include "data/prices/price_tag.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_GASHAPON.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdCurrency.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/told_again.h"
using namespace PROTO_ITEM;
using namespace PROTO_ROLE;
using namespace WARSHIP;

namespace standin {
// A currency that the table lacks gets an entry, so even asking for an amount can add one.
static TCurrency& InTable(Room& room, std::uint32_t type) {
  return FindOrAdd(room.Kept(SM_UPDATE_CURRENCY_INFO).Currencys, &TCurrency::CurrencyType, {.CurrencyType = type});
}

static std::uint32_t* InRole(TcltRoleInfo& role, std::uint32_t type) {   // none: it is told apart from the role
  switch (type) {
    case ECurrencyType_Gold: return &role.Gold;
    case ECurrencyType_Score: return &role.CurrencyScore;
    case ECurrencyType_FleetScore: return &role.FleetScoreCurrency;
    case ECurrencyType_Honor: return &role.CurrencyHonor;
    case ECurrencyType_AthleticsPoint: return &role.Athletics_Point;
    case ECurrencyType_CampFightScore: return &role.CampFightScore_Currency;
    case ECurrencyType_WarshipTaskCurrency: return &role.warshiptask_currency;
    default: return nullptr;
  }
}
// Finds the one place where a currency is kept: the role, the two messages for diamonds, or the
// table for the rest. It returns a reference, so Pay and Earn change the kept state itself, and
// whatever is sent from it later agrees.
static std::uint32_t& Amount(Room& room, std::uint32_t type) {
  const auto role = room.Kept(SM_ROLE_INFO).RoleInfo;
  if (std::uint32_t* amount = role ? InRole(*role, type) : nullptr) return *amount;
  if (type == ECurrencyType_Diamond) return room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond;
  if (type == ECurrencyType_SuperDiamond) return room.Kept(PROTO_DIAMOND::SM_SUPER_DIAMOND).Super_Diamond;
  return InTable(room, type).CurrencyNum;
}

// Sends the whole amount that he now has, not the difference, so it has to come after the change.
// Score, honor and others that InRole finds go out by the general message at the end, though they
// are kept in the role.
static void Tell(Room& room, std::uint32_t type) {
  const std::uint32_t amount = Amount(room, type);
  if (type == ECurrencyType_Gold)
    room.Send(SM_GOLD, {.gold = amount});
  else if (type == ECurrencyType_Diamond)
    room.Send(PROTO_DIAMOND::SM_DIAMOND, {.Diamond = amount});
  else if (type == ECurrencyType_SuperDiamond)
    room.Send(PROTO_DIAMOND::SM_SUPER_DIAMOND, {.Super_Diamond = amount});
  else if (type == ECurrencyType_GashaponCurrency || type == ECurrencyType_GashaponCurrency_1)
    room.Send(PROTO_GASHAPON::SCM_GASHAPON_CURRENCY, {.currency_type = type, .currency_num = amount});
  else if (type == ECurrencyType_GashaponDebris || type == ECurrencyType_GashaponDebris_1)
    room.Send(PROTO_GASHAPON::SCM_GASHAPON_DEBRIS, {.debris_type = type, .debris_num = amount});
  else
    room.Send(SM_UPDATE_CURRENCY_INFO,
              {.Currencys = {TCurrency{.CurrencyType = type, .CurrencyNum = amount}}, .InformType = EInformType_Tips});
}

void Refuse(Room& room, std::uint32_t error) { room.Send(SM_ITEM_ERROR, {.error = error}); }

static PROTO_ERROR::EErrorCode LackOf(std::uint32_t type) {
  switch (type) {
    case ECurrencyType_Gold: return PROTO_ERROR::eError_GoldLack;
    case ECurrencyType_Diamond:
    case ECurrencyType_SuperDiamond: return PROTO_ERROR::eError_DiamondLack;
    case ECurrencyType_Score: return PROTO_ERROR::eError_CurrencyScoreLack;
    case ECurrencyType_Honor: return PROTO_ERROR::eError_CurrencyHonorLack;
    case ECurrencyType_AthleticsPoint: return PROTO_ERROR::eError_AthleticsPointLack;
    default: return PROTO_ERROR::eError_Currency_Lack;
  }
}
std::uint32_t AmountOf(Room& room, std::uint32_t type) { return Amount(room, type); }
bool CanPay(Room& room, std::uint32_t type, std::uint32_t price) { return Amount(room, type) >= price; }
// The check comes first because the amounts are unsigned: 100 less 130 would wrap to a huge
// fortune. On a lack he gets the error and nothing changes. A price of 0 succeeds and still sends
// the amount, but doesn't count as a cost.
bool Pay(Room& room, std::uint32_t type, std::uint32_t price) {
  const bool isGold = type == ECurrencyType_Gold;
  if (!CanPay(room, type, price)) {
    Refuse(room, LackOf(type));
    return false;
  }
  if (price > 0) TellCost();
  Amount(room, type) -= price;
  Tell(room, type);
  if (isGold) Did(room, Goal::SPEND_GOLD, price);
  return true;
}
// Stops at the highest number instead of wrapping. 3,000,000,000 twice would otherwise come to
// 1,705,032,704, less than a single one costs.
std::uint32_t Times(std::uint32_t price, std::uint32_t count) {
  return std::uint32_t(std::min<std::uint64_t>(std::uint64_t(price) * count, ~0u));
}
void Earn(Room& room, std::uint32_t type, std::uint32_t amount) {
  std::uint32_t& held = Amount(room, type);
  // With 4,294,967,290 held, 10 more add just 5. NoteGain below is told the full 10 all the same.
  held += std::min(amount, ~0u - held);   // a full purse stays full
  Tell(room, type);
  if (const auto money = FindMetaData<StdCurrency>(int(type))) NoteGain(room, std::uint32_t(money->ItemStdID), amount);
}

// The first match in the order of the pack, or null. For a kind that lies in several stacks this
// is one of them; HeldOf counts them all.
static Ref<TCltItemInfo> Find(Room& room, std::uint32_t TCltItemInfo::* field, std::uint32_t value) {
  for (const auto& item : room.Kept(SM_ITEM_PACK).Items)
    if ((*item).*field == value) return item;
  return nullptr;
}
Ref<TCltItemInfo> ItemOf(Room& room, std::uint32_t id) { return Find(room, &TCltItemInfo::ItemID, id); }
Ref<TCltItemInfo> ItemOfKind(Room& room, std::uint32_t kind) { return Find(room, &TCltItemInfo::StdItemId, kind); }

// Takes from this one stack, or refuses and changes nothing. The caller needs a Ref of his own, as
// ItemOf returns it, and not the element in Items: the item is still read after it has been erased
// from there.
bool Take(Room& room, const Ref<TCltItemInfo>& item, std::uint32_t count) {
  if (!item || item->Count < count) {
    Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
    return false;
  }
  if (count > 0) TellCost();
  item->Count -= count;
  if (item->Count > 0)
    room.Send(SM_ITEM_UPDATE,
              {.ItemID = item->ItemID, .Count = item->Count, .FlyWords = std::uint32_t(Telling::ByToast)});
  else {
    std::erase(room.Kept(SM_ITEM_PACK).Items, item);
    room.Send(SM_ITEM_REMOVE, {.ItemID = item->ItemID, .FlyWords = std::uint32_t(Telling::ByToast)});
  }
  return true;
}

std::uint32_t HeldOf(Room& room, std::uint32_t kind) {
  std::uint32_t held = 0;
  for (const auto& item : room.Kept(SM_ITEM_PACK).Items)
    if (item->StdItemId == kind) held += std::min(item->Count, ~0u - held);
  return held;
}
// Empties one stack after the other. Of stacks of 3 and 5, a count of 6 takes the first whole,
// which removes it, and then 3 of the second. If they run out it stops without a word, so PayBill
// counts them beforehand.
static void TakeKind(Room& room, std::uint32_t kind, std::uint32_t count) {
  while (const auto item = count > 0 ? ItemOfKind(room, kind) : nullptr) {
    const std::uint32_t taken = std::min(count, item->Count);
    if (!Take(room, item, taken)) return;
    count -= taken;
  }
}
// Lines that mean the same currency become one sum, so they are checked together: 50 gold as money
// and 30 as its item ask for 80. Checked apart, both would pass with 60 in the purse.
static Bill InMoney(Bill bill) {   // where it names a currency by its item: nobody has that in his storage
  for (auto line = bill.items.begin(); line != bill.items.end();) {
    const auto item = FindMetaData<StdItem_Stuff>(int(line->first));
    const bool isMoney = item && item->item_type == kMoneyType;
    if (isMoney) bill.money[std::uint32_t(item->item_to_xxx_param1)] += line->second;
    line = isMoney ? bill.items.erase(line) : std::next(line);
  }
  return bill;
}
// Adds to what the bill holds already, so several prices can be paid at once. Money counts if both
// the currency and the amount are given.
void Add(Bill& bill, const PriceTag& price) {
  if (price.currency && price.money) bill.money[std::uint32_t(price.currency)] += std::uint32_t(price.money);
  for (const auto& [id, count] : price.items) bill.items[std::uint32_t(id)] += std::uint32_t(count);
}
// All or nothing: every line is checked before the first one is paid. Each currency and each kind
// stands once in its map, so paying one line can't use up what another was promised. The caller
// chooses by `refuse` how the lack is told.
bool PayBill(Room& room, const Bill& asked, void (*refuse)(Room&, std::uint32_t error)) {
  const Bill bill = InMoney(asked);
  for (const auto& [kind, count] : bill.items)
    if (HeldOf(room, kind) < count) {
      refuse(room, PROTO_ERROR::eError_ItemStuffLack);
      return false;
    }
  for (const auto& [currency, price] : bill.money)
    if (!CanPay(room, currency, price)) {
      refuse(room, LackOf(currency));
      return false;
    }
  for (const auto& [currency, price] : bill.money) Pay(room, currency, price);
  for (const auto& [kind, count] : bill.items) TakeKind(room, kind, count);
  return true;
}

bool TakeAll(Room& room, const std::map<std::uint32_t, std::uint32_t>& counts) {
  return PayBill(room, {.money = {}, .items = counts}, Refuse);
}

// What items turn into

using AddGoods = bool (*)(Room&, const StdItem_Stuff&, std::uint32_t);
using HasGoods = bool (*)(Room&, const StdItem_Stuff&);
namespace {
// What an item_type does when its items are given: `add` turns them into something else, `has`
// tells whether he owns that already, and `instead` names what a second one brings. The last two
// may be null.
struct KnownGoods {
  AddGoods add;
  HasGoods has;   // none: he may have many
  Substitute (*instead)(const StdItem_Stuff&);
};
}
static std::map<int, KnownGoods>& AllGoods() {   // by item_type
  static std::map<int, KnownGoods> goods;
  return goods;
}
// Meant for globals beside each feature, whose constructors fill the table. If two name the same
// type, the later one replaces the earlier.
Goods::Goods(int itemType, AddGoods add, HasGoods has, Substitute (*instead)(const StdItem_Stuff&)) {
  AllGoods()[itemType] = {add, has, instead};
}
static const KnownGoods* GoodsOf(const Row<StdItem_Stuff>& item) {   // none: it stays an item
  const auto goods = item ? AllGoods().find(item->item_type) : AllGoods().end();
  return goods == AllGoods().end() ? nullptr : &goods->second;
}

// Whether this kind can be had just once, whoever asks; HasForGood tells whether he has it now.
static bool IsHadOnce(std::uint32_t kind) {
  const KnownGoods* goods = GoodsOf(FindMetaData<StdItem_Stuff>(int(kind)));
  return goods && goods->has;
}
bool HasForGood(Room& room, std::uint32_t kind) {
  const auto item = FindMetaData<StdItem_Stuff>(int(kind));
  const KnownGoods* goods = GoodsOf(item);
  return goods && goods->has && goods->has(room, *item);
}
// Empty while he doesn't have it yet. Otherwise what its type names, if that has both an item and
// a count, or else the item's own price, as the item that stands for its currency. The row and the
// goods need no check here, since HasForGood has found both.
Substitute InsteadOf(Room& room, std::uint32_t kind) {
  if (!HasForGood(room, kind)) return {};
  const auto item = GetMetaData<StdItem_Stuff>(int(kind));
  const auto instead = GoodsOf(item)->instead;
  if (const Substitute named = instead ? instead(*item) : Substitute{}; named.item && named.count) return named;
  const auto money = FindMetaData<StdCurrency>(item->currency_type);
  return money ? Substitute{std::uint32_t(money->ItemStdID), std::uint32_t(item->price)} : Substitute{};
}

constexpr int kExperienceItself = 2104, kVipItself = 2107;   // others of their type are books, cards and barrels

static bool AddMoney(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  Earn(room, std::uint32_t(item.item_to_xxx_param1), count);
  return true;
}
// False for other items of this type: then Turn fails too, and Give puts them into the storage.
// The functions for experience below do the same.
static bool AddFuel(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  if (item.id != kFuelItem) return false;
  auto& fuel = room.Kept(PROTO_STAMINA::SM_STAMINA);
  fuel.Value += count;
  room.Send(PROTO_STAMINA::SM_STAMINA, fuel);
  return true;
}
static bool AddExperience(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  if (item.id != kExperienceItself) return false;
  Learn(room, count);
  return true;
}
static bool AddVipExperience(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  if (item.id != kVipItself) return false;
  AddVip(room, count);
  return true;
}
// These have no `has`, so Give passes any count on in one go and nothing is given in their stead.
const Goods kGoods[] = {
    {kMoneyType, AddMoney}, {kFuelType, AddFuel}, {kExperienceType, AddExperience}, {kVipType, AddVipExperience}};

// False means that nothing was turned, and the caller still has to find a place for the items.
bool Turn(Room& room, std::uint32_t kind, std::uint32_t count) {
  const auto item = FindMetaData<StdItem_Stuff>(int(kind));
  const KnownGoods* goods = GoodsOf(item);
  return goods && goods->add(room, *item, count);
}

// Chests that open with time have a clock of their own, so they lie by themselves.
static std::uint32_t WaitOf(std::uint32_t kind) {
  constexpr int kWaits = 4, kHour = 3600;   // item_to_xxx_param2
  const auto item = FindMetaData<StdItem_Stuff>(int(kind));
  const bool waits = item && item->item_type == kChestType && item->item_to_xxx_param2 == kWaits;
  // item_to_xxx_param3 counts hours: 8 give 28,800 seconds. 0 stands for whatever doesn't wait.
  return waits ? std::uint32_t(item->item_to_xxx_param3) * kHour : 0;
}
static Ref<TCltItemInfo> StackOf(Room& room, std::uint32_t kind) {   // none: only such that end or wait
  for (const auto& item : room.Kept(SM_ITEM_PACK).Items)
    if (item->StdItemId == kind && !item->DueTime && !item->UseTime) return item;
  return nullptr;
}
namespace {
// Lies in the room's state, by which PaidPack hands the price to GiveInstead without passing it
// through every Give between them.
struct PackPrice {
  Substitute paid;
};
}
PaidPack::PaidPack(Room& room, std::uint32_t currency, std::uint32_t price)
    : PaidPack(room, {std::uint32_t(GetMetaData<StdCurrency>(int(currency))->ItemStdID), price}) {}
// The price holds as long as this object lives; the destructor clears it, so a ship that comes
// from elsewhere later isn't paid back at this price. There is one place for it in a room: a
// second PaidPack overwrites the first.
PaidPack::PaidPack(Room& room, const Substitute& price) : mRoom(room) { mRoom.State<PackPrice>().paid = price; }
PaidPack::~PaidPack() { mRoom.State<PackPrice>().paid = {}; }
static void GiveInstead(Room& room, std::uint32_t kind, std::uint32_t count, Substitute other, Telling telling) {
  using namespace PROTO_WARSHIP;
  const auto item = GetMetaData<StdItem_Stuff>(int(kind));
  const bool isShip = item->item_type == kShipType;
  other.count *= count;
  // The exchange empties the price, so it is given back for one ship he already has, and any
  // further one brings its usual substitute. The price replaces the whole count and isn't
  // multiplied by it.
  if (const Substitute paid = isShip ? std::exchange(room.State<PackPrice>().paid, {}) : Substitute{}; paid.count)
    other = paid;
  Give(room, other.item, other.count, telling);
  if (isShip)
    room.Send(SM_WARSHIP_TO_ITEMS, {.WarshipStdID = std::uint32_t(item->item_to_xxx_param1),
                                    .WarshipRank = 1,
                                    .Item_from = PROTO_WARSHIP::TItemData{kind, count},
                                    .Item_to = {PROTO_WARSHIP::TItemData{other.item, other.count}}});
}
// First looks for a substitute, then lets the item turn into what it stands for, and at last puts
// it into the storage. The substitute comes through here again, so money named by its item ends in
// the purse.
void Give(Room& room, std::uint32_t kind, std::uint32_t count, Telling telling) {
  if (const Substitute other = InsteadOf(room, kind); other.item) return GiveInstead(room, kind, count, other, telling);
  if (count > 1 && IsHadOnce(kind))   // the others find the first one there
  {
    // Of three that he lacks, the first is given by itself. The call for the other two then finds
    // it owned and gives the substitute twice.
    Give(room, kind, 1, telling);
    return Give(room, kind, count - 1, telling);
  }
  const auto row = FindMetaData<StdItem_Stuff>(int(kind));
  // Money is left out because Earn notes it on the way through Turn; it would count double.
  if (!row || row->item_type != kMoneyType) NoteGain(room, kind, count);
  if (Turn(room, kind, count)) return;
  const std::uint32_t wait = WaitOf(kind);
  if (const auto item = wait ? nullptr : StackOf(room, kind)) {
    item->Count += std::min(count, ~0u - item->Count);   // as in a full purse
    return room.Send(SM_ITEM_UPDATE,
                     {.ItemID = item->ItemID, .Count = item->Count, .FlyWords = std::uint32_t(telling)});
  }
  auto& items = room.Kept(SM_ITEM_PACK).Items;
  // The id is taken before the item is added, and lies above those of all items he has or had. A
  // waiting chest gets an entry of its own even beside others of its kind.
  const std::uint32_t id = NewId(room, "items", items, &TCltItemInfo::ItemID);
  items.push_back(TCltItemInfo{.ItemID = id, .StdItemId = kind, .Count = count, .UseTime = wait});
  room.Send(SM_ITEM_APPEND, {.Item = items.back(), .FlyWords = std::uint32_t(telling)});
}

// The destructor sends the end, so the client gets it however the block is left. What is given
// while the object lives falls between the two messages.
Together::Together(Room& room) : mRoom(room) { mRoom.Send(SM_ITEM_SHOW, {.is_start = true, .type = EShowType_Box}); }
Together::~Together() { mRoom.Send(SM_ITEM_SHOW, {.is_start = false, .type = EShowType_Box}); }

const Answers kPurse{};
}
