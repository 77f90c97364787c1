// The arsenal's recasts: the levels of one weapon move to another.
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWeaponRecoin.h"
#include "tables/StdWeaponRecoinExpend.h"
#include "tables/StdWeaponRecoinExpendGroup.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::recasts {
using namespace PROTO_WEAPON;

// Moves rank and level from one of the room's weapons to another. Recast finds both weapons in the
// list and refuses pairs that don't fit. PriceOf then follows three tables, from the receiving
// weapon's kind to its rule, to the groups of that rule and to the group for its present rank.
// Once the bill is paid both weapons change, Tell sends the old and new values of each, and the
// success message closes the exchange.
static std::optional<Bill> PriceOf(const TWeaponData& weapon) {   // none: weapons like this one aren't recast
  const auto rule = FindMetaData<StdWeaponRecoin>(int(weapon.StdWeaponID));
  const auto groups = rule ? FindMetaData<StdWeaponRecoinExpend>(rule->RecoinExpend) : Row<StdWeaponRecoinExpend>();
  if (!groups) return {};
  const auto ids = GetPropertyList<std::int32_t>(groups, "RecoinExpendGroupID");
  // Ranks count from 1 and the list from 0, so rank 3 reads ids[2]. A rank beyond the list finds
  // no group and so has no price.
  const auto group = weapon.Rank <= ids.size() ? FindMetaData<StdWeaponRecoinExpendGroup>(ids[weapon.Rank - 1])
                                               : Row<StdWeaponRecoinExpendGroup>();
  if (!group) return {};
  Bill bill;
  const auto add = [&](std::map<std::uint32_t, std::uint32_t>& sums, const char* kinds, const char* counts) {
    const auto ids = GetPropertyList<std::int32_t>(group, kinds),
               numbers = GetPropertyList<std::int32_t>(group, counts);
    // An id of 0 or less marks an empty place. A kind that stands in two places is added up, so 5
    // and 3 become 8.
    for (std::size_t i = 0; i < ids.size(); ++i)
      if (ids[i] > 0) sums[std::uint32_t(ids[i])] += std::uint32_t(numbers[i]);
  };
  add(bill.items, "item_id_", "item_num_");
  add(bill.money, "moneytype", "moneynum");
  return bill;
}

static void Tell(Room& room, const TWeaponData& weapon, std::uint32_t rank, std::uint32_t level) {
  room.Send(SM_WEAPON_QUICK_UP_RANK_LV, {.WeaponID = weapon.WeaponID,
                                         .Rank_Old = rank,
                                         .Level_Old = level,
                                         .Rank_New = weapon.Rank,
                                         .Level_New = weapon.Level});
}
static void Recast(Room& room, const TCM_WEAPON_RECOIN& ask) {
  Ref<TWeaponData> from, to;
  for (const auto& weapon : room.Kept(SM_WEAPON_LIST).Weapons) {
    if (weapon->WeaponID == ask.weaponid_from) from = weapon;
    if (weapon->WeaponID == ask.weaponid_to) to = weapon;
  }
  // Only the ranks are compared: rank 5 level 1 may move to a weapon of rank 4 level 10. One
  // weapon named as both ends here too, as its rank isn't above itself.
  if (!from || !to || from->Rank <= to->Rank) return RefuseWeapon(room, PROTO_ERROR::eError_ItemStuffLack);
  if (from->IsBreak || to->IsBreak) return RefuseWeapon(room, PROTO_ERROR::eError_Weapon_ConsumMake6Star);
  const auto price = PriceOf(*to);
  if (!price) return RefuseWeapon(room, PROTO_ERROR::eError_Weapon_RecastRight_Cannot_Allow);
  if (!PayBill(room, *price, RefuseWeapon)) return;
  // Both are copied before anything changes, as the messages below need the old values after the
  // weapons have been overwritten.
  const TWeaponData before = *to, source = *from;
  to->Rank = source.Rank;
  to->Level = source.Level;
  from->Rank = from->Level = 1;
  Tell(room, *to, before.Rank, before.Level);
  Tell(room, *from, source.Rank, source.Level);
  room.Send(SM_WEAPON_RECOIN, {.isSuccess = 1});
}

const Answers kRecasts{{CM_WEAPON_RECOIN, Recast}};
}
