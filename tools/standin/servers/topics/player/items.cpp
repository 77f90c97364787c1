// What happens to items: used ones shrink, bought ones arrive.
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "tables/StdItemCompose.h"
#include "tables/StdItem_Select.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_ITEM;
using namespace WARSHIP;

namespace standin {
// What items of the scenario give; others give nothing.
struct Gain {
  std::uint32_t kind, becomes, amount;
};
constexpr std::uint32_t kGoldItem = 2101;
constexpr Gain kGains[] = {
    {1200101, kFuelItem, 30}, {1200102, kFuelItem, 60}, {1200201, kGoldItem, 1000}, {1200202, kGoldItem, 10000}};

using UseCall = void (*)(Room&, const StdItem_Stuff& item, std::uint32_t count);
static auto& UseCalls() {
  static std::map<int, UseCall> calls;   // by type
  return calls;
}
Uses::Uses(int itemType, UseCall use) { UseCalls()[itemType] = use; }

static void Use(Room& room, std::uint32_t id, std::uint32_t count) {
  const auto item = ItemOf(room, id);
  if (!Take(room, item, count)) return;
  const auto row = GetMetaData<StdItem_Stuff>(int(item->StdItemId), false);
  if (const auto call = UseCalls().find(row ? row->item_type : 0); call != UseCalls().end())
    call->second(room, *row, count);
  for (const Gain& gain : kGains)
    if (gain.kind == item->StdItemId) Give(room, gain.becomes, gain.amount * count);
  room.Send(SM_ITEM_USE, {.ItemID = id, .ItemStdID = item->StdItemId, .Count = count});
}
static void Use(Room& room, const TCM_ITEM_USE& ask) { Use(room, ask.ItemID, ask.Count); }
static void Confirm(Room& room, const TCM_ITEM_USE_CONFIRM& ask) { Use(room, ask.ItemID, ask.Count); }

static void Sell(Room& room, const TCM_ITEM_SELL& ask) {
  const auto item = ItemOf(room, ask.ItemID);
  const auto row = item ? GetMetaData<StdItem_Stuff>(int(item->StdItemId), false) : Row<StdItem_Stuff>();
  const bool isFair = row && row->can_sell && std::uint32_t(row->price) == ask.Price &&
                      std::uint32_t(row->currency_type) == ask.CurrencyType;
  if (!isFair || ask.Count == 0) return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  if (Take(room, item, ask.Count)) Earn(room, ask.CurrencyType, ask.Price * ask.Count);
}
static void QuickBuy(Room& room, const TCM_ITEM_QUICK_BUY& ask) {
  if (Pay(room, ask.CurrencyType, ask.Price * ask.Count)) Give(room, ask.ItemStdID, ask.Count);
}

static bool TakeForUse(Room& room, std::uint32_t kind, std::uint32_t count) {
  if (count == 0) return Refuse(room, PROTO_ERROR::eError_ItemStuffLack), false;
  return TakeAll(room, {{kind, count}});
}

// Only what the box offers, and as many things as it gives.
static bool IsOffered(const StdItem_Select& box, const SelectUnit& chosen) {
  const auto kinds = GetPropertyList<std::int32_t>(box, "item_id_"),
             counts = GetPropertyList<std::int32_t>(box, "item_num_");
  for (std::size_t i = 0; i < kinds.size(); ++i)
    if (std::uint32_t(kinds[i]) == chosen.id && std::uint32_t(counts[i]) == chosen.num) return true;
  return false;
}
static void UseSelect(Room& room, const TCM_ITEM_USE_SELECT& ask) {
  const auto item = GetMetaData<StdItem_Stuff>(int(ask.baoxiangID), false);
  const auto box = item ? GetMetaData<StdItem_Select>(item->item_to_xxx_param1, false) : Row<StdItem_Select>();
  bool isFair = box && int(ask.list.size()) == box->num;
  for (const auto& chosen : ask.list) isFair = isFair && IsOffered(*box, *chosen);
  if (!isFair) return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  if (!TakeForUse(room, ask.baoxiangID, ask.count)) return;
  for (const auto& chosen : ask.list) Give(room, chosen->id, chosen->num * ask.count);
  room.Send(SM_ITEM_USE, {.ItemStdID = ask.baoxiangID, .Count = ask.count});
}

// A chest waits for a rank (1), a level (2), a time (4) or a key (5).
static bool Opens(Room& room, const StdItem_Stuff& chest, const TCltItemInfo& held) {
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const auto needed = std::uint32_t(chest.item_to_xxx_param3);
  switch (chest.item_to_xxx_param2) {
    case 1: return role && role->MilitaryRank >= needed;
    case 2: return role && role->Level >= needed;
    case 4: return held.UseTime == 0;
    case 5: return TakeForUse(room, needed, std::uint32_t(chest.item_to_xxx_param4));
    default: return true;
  }
}
static void UseCondition(Room& room, const TCM_ITEM_USE_CONDITION& ask) {
  const auto held = ItemOfKind(room, ask.baoxiangID);
  const auto chest = GetMetaData<StdItem_Stuff>(int(ask.baoxiangID), false);
  if (!held || !chest || !Opens(room, *chest, *held)) return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  if (!Take(room, held, 1)) return;
  Earn(room, ECurrencyType_Gold, 5000);
  room.Send(SM_ITEM_USE, {.ItemID = held->ItemID, .ItemStdID = ask.baoxiangID, .Count = 1});
}

// Composing. Everything is there, or nothing is taken.
constexpr int kCrewMember = 5;   // Co_itemType
static bool IsNamed(const TCM_ITEM_COMPOSE& ask, const PROTO_MEMBER::TMemberProp& member) {
  return ask.MemberSID.Contains(member.obj_id);
}
static std::uint32_t NamedOf(Room& room, const TCM_ITEM_COMPOSE& ask, std::uint32_t kind) {
  std::uint32_t count = 0;
  for (const auto& member : room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members)
    count += member->std_id == kind && IsNamed(ask, *member);
  return count;
}
static void Discharge(Room& room, const TCM_ITEM_COMPOSE& ask) {
  if (ask.MemberSID.empty()) return;
  std::erase_if(room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members, [&](auto& member) { return IsNamed(ask, *member); });
  room.Send(PROTO_MEMBER::SM_MEMBER_DELETE, {.obj_id = ask.MemberSID});
}
static void Compose(Room& room, const TCM_ITEM_COMPOSE& ask) {
  const auto recipe = GetMetaData<StdItemCompose>(int(ask.ItemComposeId), false);
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  if (!recipe || ask.Count == 0 || !role || int(role->Level) < recipe->level)
    return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  const auto kinds = GetPropertyList<std::int32_t>(recipe, "Co_nsume_item"),
             types = GetPropertyList<std::int32_t>(recipe, "Co_itemType"),
             counts = GetPropertyList<std::int32_t>(recipe, "Co_nsume_num");
  const auto needed = [&](std::size_t i) { return std::uint32_t(counts[i]) * ask.Count; };
  for (std::size_t i = 0; i < kinds.size(); ++i) {
    const auto kind = std::uint32_t(kinds[i]);
    const bool isThere =
        types[i] == kCrewMember ? NamedOf(room, ask, kind) == needed(i) : HeldOf(room, kind) >= needed(i);
    if (kind > 0 && !isThere) return Refuse(room, PROTO_ERROR::eError_ItemStuffLack);
  }
  if (!Pay(room, std::uint32_t(recipe->Currency_type), std::uint32_t(recipe->Currency_num) * ask.Count)) return;
  for (std::size_t i = 0; i < kinds.size(); ++i)
    if (kinds[i] > 0 && types[i] != kCrewMember) TakeForUse(room, std::uint32_t(kinds[i]), needed(i));
  Discharge(room, ask);
  const std::uint32_t made = std::uint32_t(recipe->Target_nNum) * ask.Count;
  room.Send(SM_ITEM_SHOW, {.is_start = true, .type = EShowType_NULL});   // the answer shows it
  Give(room, std::uint32_t(recipe->Target_id), made);
  room.Send(SM_ITEM_SHOW, {.type = EShowType_NULL});
  room.Send(SM_ITEM_COMPOSE, {.StdItemId = std::uint32_t(recipe->Target_id), .Count = made});
  Did(room, Goal::COMPOSE, ask.Count);
}

// Seconds that chests wait, and that other things last.
static void CountDown(Room& room) {
  List<Ref<TCltItemInfo>> expired;
  for (const auto& item : room.Kept(SM_ITEM_PACK).Items) {
    if (item->UseTime > 0) --item->UseTime;
    if (item->DueTime > 0 && --item->DueTime == 0) expired.push_back(item);
  }
  for (const auto& item : expired) Take(room, item, item->Count);
}
const Events kTimes{{EachSecond, CountDown}};

const Answers kItems{{CM_ITEM_USE, Use},
                     {CM_ITEM_COMPOSE, Compose},
                     {CM_ITEM_USE_CONFIRM, Confirm},
                     {CM_ITEM_SELL, Sell},
                     {CM_ITEM_QUICK_BUY, QuickBuy},
                     {CM_ITEM_USE_SELECT, UseSelect},
                     {CM_ITEM_USE_CONDITION, UseCondition}};
}
