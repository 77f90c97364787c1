// What happens to items: used ones shrink, bought ones arrive.
#include "data/global/records.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_VIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdItemCompose.h"
#include "tables/StdItem_Select.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRoleInfo.h"
#include "tables/StdRoleRank.h"
#include "tables/StdVip.h"
#include "tools/standin/servers/topics/player/boxes.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_ITEM;
using namespace WARSHIP;

namespace standin {
using UseCall = void (*)(Room&, const StdItem_Stuff& item, std::uint32_t count);
// Maps item types, and ids of single items, to what using them does. Uses objects in several files
// fill it as the program starts, in an order that isn't fixed between files; being static inside a
// function, the map is built at the first call, whoever comes first. Use finds the call through
// UseOf, takes the pieces and then runs it.
static auto& UseCalls() {
  static std::map<int, UseCall> calls;   // by type, or of one item
  return calls;
}
// A later entry under the same key replaces the earlier one.
Uses::Uses(int typeOrItem, UseCall use) { UseCalls()[typeOrItem] = use; }
static UseCall UseOf(const Row<StdItem_Stuff>& item) {   // none: it isn't used
  // The item's own id is tried before its type, so a single item can act differently from the rest
  // of its kind.
  for (const int key : {item ? item->id : 0, item ? item->item_type : 0})
    if (const auto use = UseCalls().find(key); use != UseCalls().end()) return use->second;
  return nullptr;
}

// At the top, books and cards would bring him nothing. 0: he isn't there.
static std::uint32_t WhyFull(Room& room, const Row<StdItem_Stuff>& item) {
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // The row looked for is two above the kept level: at level 3 a VIP card is refused unless row 5
  // exists.
  const int type = item ? item->item_type : 0, nextVip = int(room.Kept(PROTO_VIP::SM_VIP_LEVEL).level) + 2;
  if (type == kVipType && !FindMetaData<StdVip>(nextVip)) return PROTO_ERROR::eError_VipExpFull;
  // He is at the top only when the tables have neither a next level nor a next rank; while one of
  // them is left, books are still accepted.
  const bool hasRisen = role && !FindMetaData<StdRoleInfo>(int(role->Level) + 1) &&
                        !FindMetaData<StdRoleRank>(int(role->MilitaryRank) + 1);
  return type == kExperienceType && hasRisen ? std::uint32_t(PROTO_ERROR::eError_ExpFull) : 0;
}
// Everything that can refuse comes before Take, so a refused use costs no pieces.
static void Use(Room& room, std::uint32_t id, std::uint32_t count) {
  const auto item = ItemOf(room, id);
  if (!item || count == 0 || item->Count < count) return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  const auto row = FindMetaData<StdItem_Stuff>(int(item->StdItemId));
  if (const std::uint32_t error = WhyFull(room, row)) return Refuse(room, error);
  const UseCall use = UseOf(row);
  // Turn is asked only about items without a registered call; if it declines as well, the item
  // can't be used.
  if (!use && !Turn(room, item->StdItemId, count)) return Refuse(room, PROTO_ERROR::eError_ItemPack_CannotUse);
  Take(room, item, count);
  if (use) use(room, *row, count);
  // The item is still read here after Take: the reference held in this function keeps it alive
  // even if it has left the pack.
  room.Send(SM_ITEM_USE, {.ItemID = id, .ItemStdID = item->StdItemId, .Count = count});
}
static void Use(Room& room, const TCM_ITEM_USE& ask) { Use(room, ask.ItemID, ask.Count); }
static void Confirm(Room& room, const TCM_ITEM_USE_CONFIRM& ask) { Use(room, ask.ItemID, ask.Count); }

// Barrels, logbooks and cards: what one piece holds stands in its row.
template <void (*add)(Room&, std::uint32_t)>
static void Add(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  // A logbook that holds 50, used three at a time, adds 150 in one call.
  add(room, std::uint32_t(item.item_to_xxx_param1) * count);
}
static void Refuel(Room& room, std::uint32_t fuel) { Give(room, kFuelItem, fuel); }
const Uses kPacks[] = {{kFuelType, Add<Refuel>}, {kExperienceType, Add<Learn>}, {kVipType, Add<AddVip>}};

static void Sell(Room& room, const TCM_ITEM_SELL& ask) {
  const auto item = ItemOf(room, ask.ItemID);
  const auto row = item ? FindMetaData<StdItem_Stuff>(int(item->StdItemId)) : Row<StdItem_Stuff>();
  // The client sends the price and currency it has shown. They must match the row, so a sale at
  // other terms is refused rather than paid.
  const bool isFair = row && row->can_sell && std::uint32_t(row->price) == ask.Price &&
                      std::uint32_t(row->currency_type) == ask.CurrencyType;
  if (!isFair || ask.Count == 0) return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  // Money comes only if Take could remove that many pieces.
  if (Take(room, item, ask.Count)) Earn(room, ask.CurrencyType, Times(ask.Price, ask.Count));
}
static void QuickBuy(Room& room, const TCM_ITEM_QUICK_BUY& ask) {
  const auto row = FindMetaData<StdItem_Stuff>(int(ask.ItemStdID));
  // Reckoned in 64 bits: a price of 50000 for 100000 pieces is 5000000000, more than the 32 bits
  // Pay is given, and is refused below. A count of 0 gives a price of 0 and is refused too.
  const std::uint64_t price = row ? std::uint64_t(row->quick_buy_price) * ask.Count : 0;
  if (!row || !row->can_quick_buy || !price || price > ~0u || std::uint32_t(row->quick_buy_price) != ask.Price)
    return Refuse(room, PROTO_ERROR::eError_Shop_PriceError);
  if (Pay(room, std::uint32_t(row->quick_buy_currency_type), std::uint32_t(price)))
    Give(room, ask.ItemStdID, ask.Count);
}

static bool TakeForUse(Room& room, std::uint32_t kind, std::uint32_t count) {
  // Without this, a count of 0 would go on as a use that takes nothing.
  if (count == 0) {
    Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
    return false;
  }
  return TakeAll(room, {{kind, count}});
}

// Only what the box offers, and as many things as it gives.
static bool IsOffered(const StdItem_Select& box, const SelectUnit& chosen) {
  // Two parallel columns: entry i of one belongs to entry i of the other, so the kind and the
  // number have to match at the same place.
  const auto kinds = GetPropertyList<std::int32_t>(box, "item_id_"),
             counts = GetPropertyList<std::int32_t>(box, "item_num_");
  for (std::size_t i = 0; i < kinds.size(); ++i)
    if (std::uint32_t(kinds[i]) == chosen.id && std::uint32_t(counts[i]) == chosen.num) return true;
  return false;
}
static void UseSelect(Room& room, const TCM_ITEM_USE_SELECT& ask) {
  const auto item = FindMetaData<StdItem_Stuff>(int(ask.baoxiangID));
  const auto box = item ? FindMetaData<StdItem_Select>(item->item_to_xxx_param1) : Row<StdItem_Select>();
  // False without a box, and the && in the loop then keeps *box from being read.
  bool isFair = box && int(ask.list.size()) == box->num;
  for (const auto& chosen : ask.list) isFair = isFair && IsOffered(*box, *chosen);
  if (!isFair) return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  // The boxes are taken only once the whole choice has been checked, and before anything is given.
  if (!TakeForUse(room, ask.baoxiangID, ask.count)) return;
  room.Send(SM_ITEM_SHOW, {.is_start = true, .type = EShowType_Box});
  // The choice holds for every box of the request: 2 pieces chosen with 5 boxes give 10.
  for (const auto& chosen : ask.list) Give(room, chosen->id, chosen->num * ask.count);
  room.Send(SM_ITEM_SHOW, {.is_start = false, .type = EShowType_Box});
  room.Send(SM_ITEM_USE, {.ItemStdID = ask.baoxiangID, .Count = ask.count});
}

// Chests with a condition

enum Condition { kRank = 1, kStar, kVip, kWait, kKey };   // item_to_xxx_param2

// What param3 means depends on param2: a rank, a level, a VIP level or the item id of the key,
// with param4 as the number of keys. Without a role, chests that ask for rank or level stay shut.
static bool Opens(Room& room, const StdItem_Stuff& chest, const TCltItemInfo& held) {
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const auto needed = std::uint32_t(chest.item_to_xxx_param3);
  switch (chest.item_to_xxx_param2) {
    case kRank: return role && role->MilitaryRank >= needed;
    case kStar: return role && role->Level >= needed;
    case kVip: return room.Kept(PROTO_VIP::SM_VIP_LEVEL).level >= needed;
    // UseTime is the number of seconds left to wait, which CountDown lowers; at 0 the chest opens.
    case kWait: return held.UseTime == 0;
    case kKey: return HeldOf(room, needed) >= std::uint32_t(chest.item_to_xxx_param4);
    default: return true;
  }
}
static void UseCondition(Room& room, const TCM_ITEM_USE_CONDITION& ask) {
  const auto chest = FindMetaData<StdItem_Stuff>(int(ask.baoxiangID));
  // The pack may hold the same chest more than once with different waits, so each entry is tested
  // and the first that opens is used. Without a row for the chest nothing passes, which is why the
  // lines after the check may read it.
  const auto ready = Where(room.Kept(SM_ITEM_PACK).Items, [&](const Ref<TCltItemInfo>& item) {
    return chest && chest->item_type == kChestType && item->StdItemId == ask.baoxiangID && Opens(room, *chest, *item);
  });
  if (ready.empty()) return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  // A reference of its own, as the answer reads the item after Take.
  const Ref<TCltItemInfo> held = ready[0];
  // Only a chest with a key costs more than itself; Opens has already counted the keys.
  if (chest->item_to_xxx_param2 == kKey)
    TakeAll(room, {{std::uint32_t(chest->item_to_xxx_param3), std::uint32_t(chest->item_to_xxx_param4)}});
  Take(room, held, 1);
  Unpack(room, ask.baoxiangID, 1);
  room.Send(SM_ITEM_USE, {.ItemID = held->ItemID, .ItemStdID = ask.baoxiangID, .Count = 1});
}

// Composing. Everything is there, or nothing is taken.
constexpr int kCrewMember = 5;   // Co_itemType
static bool IsNamed(const TCM_ITEM_COMPOSE& ask, const PROTO_MEMBER::TMemberProp& member) {
  return ask.MemberSID.Contains(member.obj_id);
}
// Walks his crew and not the numbers sent, so one sent twice counts once and one that isn't his
// adds nothing.
static std::uint32_t NamedOf(Room& room, const TCM_ITEM_COMPOSE& ask, std::uint32_t kind) {
  std::uint32_t count = 0;
  for (const auto& member : room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members)
    count += member->std_id == kind && IsNamed(ask, *member);
  return count;
}
static void Discharge(Room& room, const TCM_ITEM_COMPOSE& ask, std::uint32_t kind) {
  PROTO_MEMBER::TSM_MEMBER_DELETE gone;
  // The predicate runs once for each member, so noting the number there lists everyone who goes
  // exactly once, for a single message.
  std::erase_if(room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members, [&](auto& member) {
    const bool goes = member->std_id == kind && IsNamed(ask, *member);
    if (goes) gone.obj_id.push_back(member->obj_id);
    return goes;
  });
  if (!gone.obj_id.empty()) room.Send(PROTO_MEMBER::SM_MEMBER_DELETE, gone);
}
static void Compose(Room& room, const TCM_ITEM_COMPOSE& ask) {
  const auto recipe = FindMetaData<StdItemCompose>(int(ask.ItemComposeId));
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  if (!recipe || ask.Count == 0 || !role || int(role->Level) < recipe->level)
    return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  // Three parallel columns: kind, type and number at the same index make up one ingredient.
  const auto kinds = GetPropertyList<std::int32_t>(recipe, "Co_nsume_item"),
             types = GetPropertyList<std::int32_t>(recipe, "Co_itemType"),
             counts = GetPropertyList<std::int32_t>(recipe, "Co_nsume_num");
  // For the whole batch: 3 pieces in the recipe, composed 4 times, need 12.
  const auto needed = [&](std::size_t i) { return Times(std::uint32_t(counts[i]), ask.Count); };
  for (std::size_t i = 0; i < kinds.size(); ++i) {
    const auto kind = std::uint32_t(kinds[i]);
    // Crew must match exactly, because Discharge lets every named member of the kind go; of other
    // things he may hold more than is needed.
    const bool isThere =
        types[i] == kCrewMember ? NamedOf(room, ask, kind) == needed(i) : HeldOf(room, kind) >= needed(i);
    // A kind of 0 is an empty place in the recipe and asks for nothing.
    if (kind > 0 && !isThere) return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  }
  // Stands between the checks and the taking: the ingredients are known to be there, and if he
  // can't pay he keeps them all.
  if (!Pay(room, std::uint32_t(recipe->Currency_type), Times(std::uint32_t(recipe->Currency_num), ask.Count))) return;
  for (std::size_t i = 0; i < kinds.size(); ++i) {
    if (kinds[i] <= 0) continue;
    if (types[i] == kCrewMember)
      Discharge(room, ask, std::uint32_t(kinds[i]));
    else
      TakeForUse(room, std::uint32_t(kinds[i]), needed(i));
  }
  // The recipe's yield times the count: 2 from one go, composed 4 times, make 8.
  const std::uint32_t made = std::uint32_t(recipe->Target_nNum) * ask.Count;
  room.Send(SM_ITEM_SHOW, {.is_start = true, .type = EShowType_NULL});   // the answer shows it
  Give(room, std::uint32_t(recipe->Target_id), made);
  room.Send(SM_ITEM_SHOW, {.type = EShowType_NULL});
  room.Send(SM_ITEM_COMPOSE, {.StdItemId = std::uint32_t(recipe->Target_id), .Count = made});
  Did(room, Goal::COMPOSE, ask.Count);
}

// Seconds that chests wait, and that other things last; also while the servers rest.
const NumberName kCountedUntil{"item times counted until"}, kOwnedUntil{"item times counted until, at the latest"};
static void CountDown(Room& room) {
  // Reads the moment of the last count and stores this one in a single step.
  const std::int64_t now = room.time(), last = std::exchange(room.Number(kCountedUntil), now);
  const auto since = [=](std::int64_t moment) {
    // A moment of 0 means nothing was counted yet, so the first call takes no time off; a clock
    // set back gives 0 rather than a negative span that would wrap.
    return std::uint32_t(moment ? std::max<std::int64_t>(now - moment, 0) : 0);
  };
  std::int64_t& latest = room.Number(kOwnedUntil);   // an hour that comes again, as a clock is set back, costs nothing
  // Waits run from the last count, lent things from the latest moment ever seen. With the clock at
  // 1000, set back to 400 and now at 500, a chest has waited 100 seconds more, but a lent thing
  // loses nothing until 1000 has passed again.
  const std::uint32_t passed = since(last), owned = since(std::max(latest, last));
  // Has to follow the line above, which needs the old value.
  latest = std::max({latest, last, now});
  List<Ref<TCltItemInfo>> expired;
  for (const auto& item : room.Kept(SM_ITEM_PACK).Items) {
    item->UseTime -= std::min(item->UseTime, passed);
    // A DueTime of 0 means no end, so only an item that reaches 0 in this step expires. The
    // smaller of the two is taken off, as the unsigned value would wrap otherwise.
    if (item->DueTime > 0 && (item->DueTime -= std::min(item->DueTime, owned)) == 0) expired.push_back(item);
  }
  // Taken after the walk, since Take may change the list that was being walked.
  for (const auto& item : expired) Take(room, item, item->Count);
  constexpr std::uint32_t kMoved = 60;   // the clock was moved: his client has another one
  if (passed > kMoved) room.Tell(SM_ITEM_PACK);
}
// Earlier versions left cards lying of what he had already.
static void RedeemCards(Room& room) {
  // Walks a copy of the list, as Take and Give may change the pack.
  for (const auto& item : List<Ref<TCltItemInfo>>(room.Kept(SM_ITEM_PACK).Items))
    if (HasForGood(room, item->StdItemId)) {
      // Noted first, because Take may change the item that they are read from.
      const std::uint32_t kind = item->StdItemId, count = item->Count;
      Take(room, item, count);
      Give(room, kind, count);
    }
}
const Events kTimes{{EachSecond, CountDown}, {EachLogin, RedeemCards}};

const Answers kItems{{CM_ITEM_USE, Use},
                     {CM_ITEM_COMPOSE, Compose},
                     {CM_ITEM_USE_CONFIRM, Confirm},
                     {CM_ITEM_SELL, Sell},
                     {CM_ITEM_QUICK_BUY, QuickBuy},
                     {CM_ITEM_USE_SELECT, UseSelect},
                     {CM_ITEM_USE_CONDITION, UseCondition}};
}
