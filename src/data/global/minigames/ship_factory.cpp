// Finds parts, and the places that are free for them.
#include "data/global/minigames/ship_factory.h"

#include "data/global/records.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
using namespace PROTO_WARSHIPFACTORY;

// Keeps two records for each factory: the finds by position, and the part numbers already built
// into the ship. A placement moves a part from the first to the second, and the questions about
// placing combine both: the part must be among the finds and its number not yet in the ship.
void ShipFactory::UpdateShipFactoryStates(const TSM_WARSHIPFACTORY_SPLITJOINT& update) {
  if (auto* found = mShipFactorySalvageStates.TryGet(int(update.index)))
    RemoveBy(*found, &SalvagePosUnit::Pos, update.pos);
  // The check for the part keeps a repeated message from adding it twice, which would make
  // GetSplitedNumber too high.
  if (const auto ship = ValueAt(mShipFactorySplitStates, int(update.index));
      ship && !ship->poslist.Contains(update.part))
    ship->poslist.push_back(update.part);
}

static List<Ref<SalvagePosUnit>> PartsOf(const ShipFactory& factory, int index) {   // items aren't parts
  // An Itemid of 0 marks a part.
  return AllBy(ValueAt(factory.mShipFactorySalvageStates, index), &SalvagePosUnit::Itemid, 0);
}
bool ShipFactory::HasSalvageItem(int index, int pos, int& part) const {
  const auto found = FindBy(PartsOf(*this, index), &SalvagePosUnit::Pos, pos);
  // Written on a hit alone; otherwise the caller's value stays.
  if (found) part = int(found->Part);
  return bool(found);
}
bool ShipFactory::HasSalvageItem(int index, int pos) const {
  int part = 0;
  return HasSalvageItem(index, pos, part);
}
bool ShipFactory::HasSalvageItemForSplit(int index, int part) const {
  return bool(FindBy(PartsOf(*this, index), &SalvagePosUnit::Part, part));
}
bool ShipFactory::HasCanSplitItem(int index) const {   // one whose place is free: a second one of a kind is of no use
  return AnyOf(PartsOf(*this, index), [&](auto& find) { return HasSplitArea(index, int(find->Part)); });
}
Ref<SalvagePosUnit> ShipFactory::GetSalvageItem(int index, int pos) const {
  return FindBy(ValueAt(mShipFactorySalvageStates, index), &SalvagePosUnit::Pos, pos);
}

bool ShipFactory::HasSplitArea(int index, int part) const {
  const auto ship = ValueAt(mShipFactorySplitStates, index);
  // A factory without a record of its ship counts as having each place free.
  return !ship || !ship->poslist.Contains(part);
}
bool ShipFactory::CanSalvageItemSplit(int index, int pos) const {
  int part = 0;
  // The order matters: the first call fills in the part that the second one asks about.
  return HasSalvageItem(index, pos, part) && HasSplitArea(index, part);
}
bool ShipFactory::CanSplitAreaSplit(int index, int part) const {
  return HasSplitArea(index, part) && HasSalvageItemForSplit(index, part);
}
int ShipFactory::GetSplitedNumber(int index) const {
  const auto ship = ValueAt(mShipFactorySplitStates, index);
  return ship ? int(ship->poslist.size()) : 0;
}
