// Compares weapons with the rules of recasts.
#include "data/global/ships/recasts.h"

#include "data/global/player/money.h"
#include "data/global/ships/AWeapon.h"
#include "data/tables/queries.h"
#include "engine/lang/log.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponRecoin.h"
#include "tables/StdWeaponRecoinExpend.h"
#include "tables/StdWeaponRecoinExpendGroup.h"

// Decides which weapons may take part in a recast and adds up its price. The rule row of each
// weapon's kind says whether it may give or receive, and the price is found from the receiver's
// rule and rank by way of a group of costs. Weapons without a rule can do neither.
static Row<StdWeaponRecoin> RuleOf(const AWeapon& weapon) {
  return FindMetaData<StdWeaponRecoin>(int(weapon.StdWeaponID()));
}

bool CanHandOn(const AWeapon& from) {
  const auto rule = RuleOf(from);
  return rule && rule->IfRecastLeft == 1 && int(from.Rank()) >= rule->MinClasslimit;
}
bool CanTakeOver(const AWeapon& to, const AWeapon& from) {
  const auto rule = RuleOf(to), other = RuleOf(from);
  // The receiver must have the lower rank and be of another kind, and its type must be in the
  // giver's list. CanHandOn isn't asked here, so callers need both checks.
  return rule && other && to.GetStdWeapon() && rule->IfRecastRight == 1 && rule->WarshipType1 == other->WarshipType1 &&
         GetPropertyList<int>(other, "Type").Contains(to.GetStdWeapon()->Type) && to.Rank() < from.Rank() &&
         to.StdWeaponID() != from.StdWeaponID();
}

// Each rank of the one that takes over has a group of its own.
List<CostItem> CostOfRecast(const AWeapon& to) {
  const auto rule = RuleOf(to);
  const auto groups = rule ? FindMetaData<StdWeaponRecoinExpend>(rule->RecoinExpend) : Row<StdWeaponRecoinExpend>();
  if (!groups) return {};
  // The rank is the number of the column, so each rank the receiver can have needs one.
  const int id = NumberedColumn(groups, "RecoinExpendGroupID", int(to.Rank()));
  if (id <= 0) {
    LogError(Ui, "no cost for recasts {0} at rank {1}", groups->ID, to.Rank());
    return List<CostItem>();
  }
  const auto group = FindMetaData<StdWeaponRecoinExpendGroup>(id);
  List<CostItem> costs;
  const auto add = [&](int item, int count) {
    if (item > 0 && count > 0) costs.push_back({item, count});
  };
  // Unused places are dropped by add. A missing group also leaves the list empty, so an empty list
  // doesn't prove that the recast is free.
  for (int i = 1; group && i <= 5; ++i) {
    add(NumberedColumn(group, "item_id_", i), NumberedColumn(group, "item_num_", i));
    add(GameUtil::GetCurrencyItemID(NumberedColumn(group, "moneytype", i)), NumberedColumn(group, "moneynum", i));
  }
  return costs;
}

bool MayLeaveShip(const AWeapon& weapon) {
  constexpr int kGreat = 6;   // stars
  const auto ship = FindMetaData<StdWarship>(int(weapon.Weapon->EquipedWarshipStdID));
  // Without a ship's row the weapon counts as lying free.
  return !ship || ship->level >= kGreat;
}
