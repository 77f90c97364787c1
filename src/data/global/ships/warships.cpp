// Keeps the fleet in order of arrival, and the chosen ship between runs.
#include "data/global/ships/warships.h"

#include "core/device/game_prefs.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/server_time.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"

// Keeps the player's ships in one list and holds the chosen ship and its id apart from it. New
// data for a known id replaces the old object in both, so neither goes on showing outdated data.
// The choice is settled on first request, from the saved id or else the first ship that can sail,
// and choosing a ship saves her id. Clearing the list leaves the choice alone; ForgetChoiceIfGone
// drops it if the refilled list lacks that ship.
void Warships::AddWarship(const Ref<AWarship>& ship) {
  const std::uint32_t id = ship->StdWarshipID();
  if (mSelectPlayerShip && mSelectPlayerShip->StdWarshipID() == id) mSelectPlayerShip = ship;   // after a reconnection
  for (Ref<AWarship>& own : mWarships)
    if (own->StdWarshipID() == id) return void(own = ship);
  mWarships.push_back(ship);
}

void Warships::ClearWarship() {
  mWarships.clear();
  mLimitShipList.Clear();
}

void Warships::RemoveWarship(int id) {
  std::erase_if(mWarships, [id](auto& ship) { return int(ship->StdWarshipID()) == id; });
}

Ref<AWarship> Warships::GetWarship(int id) const {
  for (const Ref<AWarship>& ship : mWarships)
    if (int(ship->StdWarshipID()) == id) return ship;
  return nullptr;
}

bool Warships::HasShipOf(int itemId) const {   // one on loan can still be had for good
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  const auto ship = item && item->item_type == EItemType_Warship ? GetWarship(item->item_to_xxx_param1) : nullptr;
  return ship && ship->Rank() > 0 && ship->Warship->DueTime == 0;
}
Ref<AWarship> Warships::GetWarshipByIndex(int index) const {
  return index >= 0 && index < GetWarshipCount() ? mWarships[index] : nullptr;
}
void Warships::SetZoom(int id, std::uint32_t zoom) {
  if (const Ref<AWarship> ship = GetWarship(id)) ship->Warship->ZoomLv = zoom;
}
bool Warships::GetWarShipHaveSkinById(int id, int skinId) const {
  const Ref<AWarship> ship = GetWarship(id);
  return ship && ship->Warship->Skins.Contains(skinId);
}

Ref<AWarship> Warships::GetAllWarshipDataById(int id) {
  // The id is checked first because the lookup below creates an entry for it; an unknown id would
  // leave an empty one behind.
  if (!GetMetaData<StdWarship>(id)) return nullptr;
  Ref<AWarship>& ship = mAllWarshipDatas[id];
  if (!ship) ship = AWarship::CreateDefaultWarship(id, true, 0);
  return ship;
}
Dict<std::uint32_t, Ref<AWarship>> Warships::GetHaveOwnShipDic() const {
  Dict<std::uint32_t, Ref<AWarship>> ships;
  for (const Ref<AWarship>& ship : mWarships)
    if (ship->Rank() != 0) ships[ship->StdWarshipID()] = ship;
  return ships;
}
bool Warships::CanTryDriveWarship(int id) const {
  const auto row = GetMetaData<StdWarship>(id);
  const Ref<AWarship> own = GetWarship(id);
  // A ship of rank 0 in the list doesn't count as owned, so she can still be tried.
  return row && row->drivetest >= 1 && (!own || own->Rank() == 0);
}

static bool IsOfType(const StdWarship& ship, int type) {
  if (type == Ship_Type_ALL) return true;
  // A ship with a time limit is left out of her own type and found only under Ship_Type_Limit and
  // Ship_Type_ALL.
  return type == Ship_Type_Limit ? ship.time_limit >= 1 : ship.type == type && ship.time_limit == 0;
}

List<Ref<AWarship>> Warships::GetWarShipListByType(int type) const {
  List<Ref<AWarship>> found;
  for (const Ref<AWarship>& ship : mWarships)
    if (ship->IsUsable() && IsOfType(*ship->GetStdWarship(), type)) found.push_back(ship);
  return found;
}

int Warships::GetLimitWarShipList() const { return int(GetWarShipListByType(Ship_Type_Limit).size()); }

Ref<AWarship> Warships::UsableShip(int id) const {
  const Ref<AWarship> ship = GetWarship(id);
  if (ship && ship->Warship->Equiped && ship->GetStdWarship()) return ship;
  // The list keeps the order of arrival, so the ship that came first stands in for the one asked
  // for.
  const List<Ref<AWarship>> usable = GetWarShipListByType(Ship_Type_ALL);
  return usable.empty() ? nullptr : usable[0];
}
Ref<AWarship> Warships::SelectPlayerShip() {
  // If no ship can sail, the choice stays empty and the saved id untouched, so the next call tries
  // again.
  if (!mSelectPlayerShip) SetSelectPlayerShip(UsableShip(SelectPlayerShipID()));
  return mSelectPlayerShip;
}

void Warships::SetSelectPlayerShip(const Ref<AWarship>& ship) {
  if (ship == mSelectPlayerShip) return;
  mSelectPlayerShip = ship;
  // Clearing the choice doesn't touch the id, so SelectPlayerShip can find the same ship again
  // once she is back.
  if (ship) SetSelectPlayerShipID(ship->StdWarshipID());
}

void Warships::ForgetChoiceIfGone() {
  if (!GetWarship(SelectPlayerShipID())) SetSelectPlayerShip(nullptr);
}

int Warships::SelectPlayerShipID() {
  // A saved 0 looks the same as not read yet, so it is simply read again on the next call.
  if (!mSelectPlayerShipID) mSelectPlayerShipID = OwnChoice(ToText(PrefsType_PlayerSelectShipID));
  return mSelectPlayerShipID;
}
void Warships::SetSelectPlayerShipID(int id) {
  mSelectPlayerShipID = id;
  KeepOwnChoice(ToText(PrefsType_PlayerSelectShipID), id);
}

void Warships::AddLimitShip(int id, std::uint32_t seconds) {
  // The end is stored, not the length: 600 seconds given at 1000 end at 1600. A second call
  // replaces the end and doesn't add to it.
  if (seconds) mLimitShipList[id] = GameTime() + seconds;
}
float Warships::GetLimitShipById(int id) const {
  const float* end = mLimitShipList.TryGet(id);
  return end ? *end : 0;
}
