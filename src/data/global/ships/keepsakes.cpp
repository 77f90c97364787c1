// Ties keepsakes to ships.
#include "data/global/ships/keepsakes.h"

#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdKeepsake.h"
#include "tables/StdWarship.h"
using PROTO_KEEPSAKE::TKeepsake;

// Holds the player's keepsakes by KeepsakeID and manages their tie to ships, which is written down
// twice: as WarshipStdID in the keepsake and as KeepsakeSID in the ship. New records replace old
// ones whole, refining writes into the stored record, and ChangeKeepsake rewrites both ends of the
// tie. The ships themselves belong to Warships, so lookups by ship go through there first.
void Keepsakes::AddKeepsakeList(const List<Ref<TKeepsake>>& list) {
  for (const auto& keepsake : list) UpdateKeepsakeInfo(keepsake);
}
void Keepsakes::UpdateKeepsakeInfo(const Ref<TKeepsake>& keepsake) { KeepsakeList[keepsake->KeepsakeID] = keepsake; }
KeepsakeRefinement Keepsakes::UpdateKeepsakeRefine(const PROTO_KEEPSAKE::TSCM_KEEPSAKE_REFINE& data) {
  KeepsakeRefinement result{.keepsakeId = data.KeepsakeID};
  const auto keepsake = GetKeepsakeByID(data.KeepsakeID);
  // An unknown keepsake gives a result with its id and no changes.
  if (!keepsake) return result;
  for (const auto& refined : data.SubProps)
    for (const auto& own : keepsake->SubPropS)
      if (own->PropStdID == refined->PropStdID) {
        // Must come before the assignments below, which overwrite the old value.
        result.changes.push_back({own->PropStdID, own->Value, refined->Value, refined->CriticalTime});
        own->Value = refined->Value;
        own->Num = refined->Num;
        own->Lucky = refined->Lucky;
        own->Percent = refined->Percent;
      }
  return result;
}

// Ship and keepsake both leave whom they had before.
void Keepsakes::ChangeKeepsake(const PROTO_WARSHIP::TSM_CHANGE_KEEPSAKE& msg) {
  const Ref<AWarship> ship = msg.StdWarshipID ? Datas<Warships>().GetWarship(msg.StdWarshipID) : nullptr;
  if (!ship) return;
  const std::string& id = msg.KeepsakeSID;
  // Null if the list has no such keepsake; the ship then just loses the one she had.
  const Ref<TKeepsake> chosen = GetKeepsakeByID(id);
  const Ref<AWarship> last = chosen ? Datas<Warships>().GetWarship(chosen->WarshipStdID) : nullptr;
  // Has to come before the ship gets her new id: if she already wears this keepsake, last is the
  // same ship, and clearing later would undo it.
  if (last) last->Warship->KeepsakeSID = "";
  // Frees whatever names this ship, perhaps the chosen keepsake too, which is why that one is tied
  // again at the end.
  for (const auto& [other, keepsake] : KeepsakeList)
    if (keepsake->WarshipStdID == msg.StdWarshipID) keepsake->WarshipStdID = 0;
  ship->Warship->KeepsakeSID = id;
  if (chosen) chosen->WarshipStdID = msg.StdWarshipID;
}
Ref<TKeepsake> Keepsakes::RemoveKeepsake(const std::string& id) {
  // Fetched before the removal, so the caller still gets the record; null if there was none.
  const auto keepsake = GetKeepsakeByID(id);
  KeepsakeList.Remove(id);
  return keepsake;
}

Ref<TKeepsake> Keepsakes::GetKeepsakeByID(const std::string& id) const { return ValueAt(KeepsakeList, id); }
Ref<TKeepsake> Keepsakes::GetKeepsakeByShipID(std::uint32_t shipId) const {
  const Ref<AWarship> ship = Datas<Warships>().GetWarship(shipId);
  // Follows the ship's end of the tie, not the WarshipStdID of the keepsakes.
  return ship ? GetKeepsakeByID(ship->Warship->KeepsakeSID) : nullptr;
}
List<Ref<TKeepsake>> Keepsakes::GetCanEqiupKeepsakeByShipId(int shipId) const {
  const auto ship = GetMetaData<StdWarship>(shipId);
  List<Ref<TKeepsake>> fitting;
  for (const auto& [id, keepsake] : KeepsakeList) {
    const auto row = GetMetaData<StdKeepsake>(keepsake->KeepsakeStdID);
    // Her own keepsake fits by ShipID even if she has no row; those that other ships wear are
    // listed as well.
    if (row && (row->ShipID == shipId || (ship && row->KeepsakeType == ship->type))) fitting.push_back(keepsake);
  }
  return fitting;
}
