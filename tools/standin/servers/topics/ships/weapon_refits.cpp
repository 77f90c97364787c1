// Weapons get other properties, and suits of weapons are activated. What is rolled counts once it is kept.
#include "tools/standin/servers/topics/ships/weapon_refits.h"

#include "data/prices/steps.h"
#include "data/tables/queries.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponChange.h"
#include "tables/StdWeaponChangeDecomDrop.h"
#include "tables/StdWeaponChangeProp.h"
#include "tables/StdWeaponSuit.h"
#include "tables/StdWeaponSuitProp.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_WEAPON;
using namespace PROTO_ERROR;

namespace standin {
// Rolls properties for single weapons and for suits of them. Refit and RollAnew take payment and
// put the roll beside the properties in force; KeepRefit and Replace then move it over them, and
// Discard drops it. RulesOf decides which weapons can be refitted: those with six stars or more
// and a rule for their ship type and weapon type. It gives null for a missing weapon too, so one
// test of the rules covers both cases.
static Row<StdWeaponChange> RulesOf(const Ref<TWeaponData>& weapon) {
  constexpr int kLeastStars = 6;
  const auto row = weapon ? FindMetaData<StdWeapon>(int(weapon->StdWeaponID)) : Row<StdWeapon>();
  if (!row || row->weapon_star < kLeastStars) return Row<StdWeaponChange>();
  return FirstRow<StdWeaponChange>(
      [&](auto& rule) { return rule.ShipType == row->WarshipType1 && rule.WeaponType == row->Type; });
}
// Sends the properties in force and the waiting roll together, with the request's number as the
// reason.
static void Tell(Room& room, const TWeaponData& weapon, Command request) {
  room.Send(SM_WEAPON_UPDATE_CHANGE_PROP, {.WeaponID = weapon.WeaponID,
                                           .ChangeProps = weapon.ChangeProps,
                                           .FreshChangeProps = weapon.FreshChangeProps,
                                           .Reason = std::uint32_t(request.number)});
}
static std::int32_t AnyValue(float least, float most) {   // low ones are likelier
  const float luck = std::uniform_real_distribution<float>(0, 1)(gChance);
  // The luck is raised to the power of 1.5, which pulls it down: between 100 and 300, a luck of
  // 0.25 becomes 0.125 and gives 125 instead of 150.
  return std::int32_t(std::lround(least + (most - least) * luck * std::sqrt(luck)));
}

// Refits

static Ref<TChangeProp> AnyProperty(int library, const List<Ref<TChangeProp>>& others) {
  // A property may come again until the weapon has it RepeatMaxNum times. That is why the ones
  // already chosen, locked ones included, have to be passed in.
  const auto rows = RowsWhere<StdWeaponChangeProp>([&](auto& row) {
    const auto count = std::ranges::count_if(others, [&](auto& other) { return int(other->StdID) == row.ID; });
    return row.PropLibraryID == library && count < row.RepeatMaxNum;
  });
  const auto& row = Drawn(rows);
  return TChangeProp{.StdID = std::uint32_t(row->ID), .Value = AnyValue(row->Min, row->Max)};
}
List<Ref<TChangeProp>> AnyRefits(const Ref<TWeaponData>& weapon, std::uint32_t most) {
  const auto rules = RulesOf(weapon);
  List<Ref<TChangeProp>> refits;
  // Without rules the loop never starts and the list stays empty. Indexes begin at 1, and Refit
  // counts them the same way.
  for (std::uint32_t index = 1; rules && index <= std::min(most, std::uint32_t(rules->AttributeMaxNum)); ++index) {
    const auto property = AnyProperty(rules->AttributeWareID, refits);
    property->Index = index;
    refits.push_back(property);
  }
  return refits;
}
static void Refit(Room& room, const TCM_WEAPON_CHANGE& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponID);
  const auto rules = RulesOf(weapon);
  // Comes before the weapon is used, as null rules may also mean that there is no weapon.
  if (!rules || int(ask.LockPropIndex.size()) > rules->LockMaxNum)
    return RefuseWeapon(room, eError_WeaponChange_StdWeaponChange);
  List<Ref<TChangeProp>> roll;
  // Locked properties open the new roll and keep their index and value.
  for (const auto& property : weapon->ChangeProps)
    if (ask.LockPropIndex.Contains(property->Index)) roll.push_back(TChangeProp(*property));
  const PriceTag price = PriceOfRefit(*rules, int(ask.LockPropIndex.size()));
  // Fewer properties than locks means that a lock names an index the weapon lacks, or names one
  // twice.
  if (!price.isKnown || roll.size() < ask.LockPropIndex.size())
    return RefuseWeapon(room, eError_WeaponChange_StdWeaponChangeExpend);
  Bill bill;
  Add(bill, price);
  if (!PayBill(room, bill, RefuseWeapon)) return;
  // Fills the indexes that aren't locked. With four properties and a lock on 2, the list starts
  // with 2 and then gets 1, 3 and 4.
  for (std::uint32_t index = 1; int(roll.size()) < rules->AttributeMaxNum; ++index) {
    if (ask.LockPropIndex.Contains(index)) continue;
    const auto property = AnyProperty(rules->AttributeWareID, roll);
    property->Index = index;
    roll.push_back(property);
  }
  // What is in force stays untouched until KeepRefit. Another refit before that replaces this
  // roll.
  weapon->FreshChangeProps = roll;
  Tell(room, *weapon, CM_WEAPON_CHANGE);
}
static void KeepRefit(Room& room, const TCM_WEAPON_CHANGE_PROP_REPLACE& ask) {
  const auto weapon = WeaponOf(room, ask.WeaponID);
  if (!weapon || weapon->FreshChangeProps.empty()) return RefuseWeapon(room, eError_WeaponChange_StdWeaponChangeProp);
  // The waiting roll is emptied as it moves, so the same roll can't be kept twice.
  weapon->ChangeProps = std::exchange(weapon->FreshChangeProps, {});
  Tell(room, *weapon, CM_WEAPON_CHANGE_PROP_REPLACE);
}
static void Transfer(Room& room, const TCM_WEAPON_CHANGE_TRANSFER& ask) {
  const auto from = WeaponOf(room, ask.SrcWeaponID), to = WeaponOf(room, ask.TarWeaponID);
  const auto rules = RulesOf(from);
  // Both weapons must fall under the same rule, so ship type and weapon type agree. A missing
  // target has null rules and fails here as well.
  if (!rules || RulesOf(to) != rules || from == to || from->ChangeProps.empty())
    return RefuseWeapon(room, eError_WeaponChange_StdWeaponChange);
  Bill bill;
  Add(bill, PriceOfTransfer(*rules));
  if (!PayBill(room, bill, RefuseWeapon)) return;
  // Moves the properties: the target loses those it had, and the source is left with none. That is
  // why both are told below.
  to->ChangeProps = std::exchange(from->ChangeProps, {});
  Tell(room, *to, CM_WEAPON_CHANGE_TRANSFER);
  Tell(room, *from, CM_WEAPON_CHANGE_TRANSFER);
}

void GiveForRefits(Room& room, const Ref<TWeaponData>& broken) {
  const auto rules = RulesOf(broken);
  const std::size_t refits = broken->ChangeProps.size();
  if (!rules || !refits) return;
  // The number of refits chooses the columns: a weapon with 3 reads Drop3_ID and Random3_Drop_ID.
  const auto group = [&](const char* column) { return GetProperty(rules, Format(column, refits)).Get<std::int32_t>(); };
  const int sure = group("Drop{0}_ID"), possible = group("Random{0}_Drop_ID");
  // Everything in the sure group is given, but from the possible group only one row, drawn by
  // weight.
  for (const auto& drop : RowsWhere(&StdWeaponChangeDecomDrop::dropGroupId, sure))
    Give(room, std::uint32_t(drop->itemId), std::uint32_t(drop->itemNum));
  const auto luck = Draw<StdWeaponChangeDecomDrop>("weight", [=](auto& drop) { return drop.dropGroupId == possible; });
  if (luck) Give(room, std::uint32_t(luck->itemId), std::uint32_t(luck->itemNum));
}

// Suits

std::int64_t RefitScoreOf(const TWeaponData& weapon) {
  // Rank 3 with 4 refits gives 120 * 7 = 840.
  constexpr std::uint32_t kForEach = 120;   // rank, and refit
  return kForEach * (weapon.Rank + std::uint32_t(weapon.ChangeProps.size()));
}
static void TellSuits(Room& room) { room.Tell(SM_WEAPON_SUIT_LIST); }
// Null means that the suit isn't activated yet; Activate needs that, while RollAnew and KeepRoll
// refuse it.
static Ref<TWeaponSuit> SuitOf(Room& room, std::uint32_t id) {
  for (const auto& suit : room.Kept(SM_WEAPON_SUIT_LIST).WeaponSuits)
    if (suit->StdID == id) return suit;
  return nullptr;
}
static List<Ref<TWeaponSuitProp>> RollSuit(const StdWeaponSuit& suit) {
  auto rows = RowsWhere<StdWeaponSuitProp>(
      [&](auto& row) { return row.PropLibraryID == suit.AttributeID && row.IsFixedProp == 0; });
  // Shuffling and then taking the first rows keeps a property from coming twice. If there are
  // fewer rows than AttributeNum, the suit gets just those.
  std::shuffle(rows.begin(), rows.end(), gChance);
  List<Ref<TWeaponSuitProp>> properties;
  for (int i = 0; i < std::min(suit.AttributeNum, int(rows.size())); ++i)
    properties.push_back(TWeaponSuitProp{.ID = std::uint32_t(rows[i]->ID),
                                         .Value = std::uint32_t(AnyValue(rows[i]->Min, rows[i]->Max))});
  return properties;
}
bool Wears(Room& room, std::uint32_t ship, std::uint32_t suit) {
  const auto row = FindMetaData<StdWarship>(int(ship));
  const auto weapon = FindMetaData<StdWeapon>(int(suit));
  if (!row || !weapon) return false;
  // The two lists run side by side: with types 1, 4 and numbers 3, 2, a weapon of type 4 must be
  // aboard twice.
  const auto types = GetPropertyList<std::int32_t>(row, "WeaponType"),
             counts = GetPropertyList<std::int32_t>(row, "WeaponNum");
  const auto place = std::ranges::find(types, weapon->Type);
  const auto aboard = std::ranges::count_if(room.Kept(SM_WEAPON_LIST).Weapons, [&](auto& one) {
    return one->EquipedWarshipStdID == ship && one->StdWeaponID == suit;
  });
  // The test for the end has to stand first, or a type that the ship lacks would read past the
  // numbers.
  return place != types.end() && int(aboard) >= counts[std::size_t(place - types.begin())];
}
static void Activate(Room& room, const TCM_WEAPON_SUIT_ACTIVATE& ask) {
  const auto row = FindMetaData<StdWeaponSuit>(int(ask.WeaponSuitStdID));
  // The suit's id is also the id of the weapon that makes it up, so Wears can count that weapon
  // aboard the ship.
  if (!row || SuitOf(room, ask.WeaponSuitStdID) || !Wears(room, ask.WarshipStdID, ask.WeaponSuitStdID))
    return RefuseWeapon(room, eError_ItemStuffLack);
  auto& suits = room.Kept(SM_WEAPON_SUIT_LIST).WeaponSuits;
  // The first roll costs nothing and is in force at once; later ones wait in FreshProps.
  suits.push_back(TWeaponSuit{.StdID = ask.WeaponSuitStdID, .Props = RollSuit(*row)});
  room.Send(SM_WEAPON_SUIT_UPDATE, {.WeaponSuit = suits.back()});
}
static void RollAnew(Room& room, const TCM_WEAPON_SUIT_FRESH& ask) {
  const auto row = FindMetaData<StdWeaponSuit>(int(ask.WeaponSuitStdID));
  const auto suit = SuitOf(room, ask.WeaponSuitStdID);
  if (!row || !suit) return RefuseWeapon(room, eError_ItemStuffLack);
  Bill bill;
  Add(bill, PriceOfSuitRoll(*row));
  if (!PayBill(room, bill, RefuseWeapon)) return;
  suit->FreshProps = RollSuit(*row);
  room.Send(SM_WEAPON_SUIT_UPDATE, {.WeaponSuit = suit});
}
static void KeepRoll(Room& room, std::uint32_t id, bool isKept) {
  const auto suit = SuitOf(room, id);
  if (!suit || suit->FreshProps.empty()) return RefuseWeapon(room, eError_ItemStuffLack);
  // The waiting roll is emptied whether it is kept or not, so a second answer to the same roll is
  // refused.
  const auto roll = std::exchange(suit->FreshProps, {});
  if (isKept) suit->Props = roll;
  room.Send(SM_WEAPON_SUIT_UPDATE, {.WeaponSuit = suit});
}
static void Replace(Room& room, const TCM_WEAPON_SUIT_REPLACE& ask) { KeepRoll(room, ask.WeaponSuitStdID, true); }
static void Discard(Room& room, const TCM_WEAPON_SUIT_CLEAR& ask) { KeepRoll(room, ask.WeaponSuitStdID, false); }

const Answers kWeaponRefits{{CM_WEAPON_CHANGE, Refit},
                            {CM_WEAPON_CHANGE_PROP_REPLACE, KeepRefit},
                            {CM_WEAPON_CHANGE_TRANSFER, Transfer},
                            {CM_WEAPON_SUIT_LIST, TellSuits},
                            {CM_WEAPON_SUIT_ACTIVATE, Activate},
                            {CM_WEAPON_SUIT_FRESH, RollAnew},
                            {CM_WEAPON_SUIT_REPLACE, Replace},
                            {CM_WEAPON_SUIT_CLEAR, Discard}};
}
