// Draws gifts from the player's store.
#include "ships/page/ShipGiftsPanel.h"

#include <ranges>

#include "core/device/path_manager.h"
#include "core/doors/pets.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pets.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/special_devices.h"
#include "data/global/ships/star_maps.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/devices/SpecialDevicesUILogic.h"
#include "ships/page/ShipScreen.h"
#include "ships/page/page_buttons.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeTask.h"
#include "tables/StdPokemonGlobel.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdWarship.h"
#include "ui/common/feature_locks.h"

// While AuditIsOpen() holds, no ship has a keepsake, and whatever depends on this row stays hidden
// or unasked. Otherwise it is the first row with the ship's id.
Row<StdKeepsake> KeepsakeFor(const AWarship& ship) {
  return AuditIsOpen() ? Row<StdKeepsake>()
                       : FirstRow<StdKeepsake>([&](auto& row) { return row.ShipID == int(ship.StdWarshipID()); });
}

// Each part sets its own nodes for the ship, present or absent. The grid is arranged last, since
// the parts switch buttons on and off and it has to close the gaps they leave.
void ShipGiftsPanel::Show(const AWarship& ship, bool isAnothers) {
  ShowPet(ship, isAnothers);
  mSpecialDevicesBtn.SetActive(IsOffered(ShipCommand::SpecialDevice, ship, isAnothers));
  ShowSpecialDevice(ship);
  ShowExclusive(ship, isAnothers);
  ShowStarMap(ship, isAnothers);
  mGrid->Reposition();
}
// Goes by way of the page that owns the panel, so the rest of the page is drawn anew as well.
void ShipGiftsPanel::Redraw() { Owner<UIBase>().ReloadDatas(); }

void ShipGiftsPanel::ShowPet(const AWarship& ship, bool isAnothers) {
  const auto rules = FindMetaData<StdPokemonGlobel>(1);
  // Without the rules a ship counts as too small. With a limit of 3, the player's ship of level 2
  // has no button and one of level 3 has; for another player's ship the level doesn't matter.
  const bool isTooSmall = !rules || ship.GetStdWarship()->level < rules->ShipLevelLimit;
  mPetButton.SetActive(FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::Pet) &&
                       (isAnothers || !isTooSmall));
  // The store has this player's pets. Looked up by ship id, another player's ship would seem to
  // carry his pet, so she is shown with none. The same holds for the exclusive equipment and the
  // star map below.
  const auto pet = isAnothers ? nullptr : Datas<Pets>().GetPokemonByShipId(ship.StdWarshipID());
  // A pet whose kind has no row is treated like no pet, so everything below can rely on both.
  const auto kind = pet ? FindMetaData<StdPokemonSpe>(int(pet->pokemon_stdid)) : Row<StdPokemonSpe>();
  mPetNull.SetActive(!kind);
  mPetIcon.SetActive(bool(kind));
  mPetStar.SetActive(bool(kind));
  mPetName->text = kind ? ToText(pet->pokemon_name) : Localise("ID_ShipResearchPetIsNULL");
  // A pet without a name of its own goes by the name of its kind.
  if (kind && mPetName->text.empty()) mPetName->text = kind->name;
  mPetLevel->text = kind ? Localise("ID_UtilityLV_1", pet->pokemon_lv) : "";
  mPetIntimacy->text = kind ? ToText(pet->warship_intimacy) : "";
  if (!kind) return;
  mPetStar->spriteName = GameUtil::GetLevelStarSprint(int(pet->pokemon_starlv), false);
  mPetIcon->path = PathManager::GetPokemonPath(GetPokemonHeadIcon(*pet));
}

static std::string FrameOfDevice(int stars) {
  static constexpr const char* frames[] = {"配件颜色_普通", "配件颜色_绿",      "配件颜色_蓝",
                                           "配件颜色_紫",   "tupo_配件颜色_橙", "tupo_配件颜色_红"};
  // The number of stars is the index: 3 gives the fourth frame, and anything outside 0 to 5 gives
  // the first.
  return frames[stars >= 0 && stars <= 5 ? stars : 0];
}
// The best one that lies free is for her.
static bool WaitsADevice(const AWarship& ship) {
  const List<int> kinds = GetShipDevicesId(*ship.GetStdWarship());
  return ship.Rank() > 0 &&
         std::ranges::any_of(Datas<SpecialDevices>().SpecialDevicesListSort(*ship.GetStdWarship()), [&](auto& device) {
           // A device with warshipId 0 is on no ship. It must also be of a kind that this ship
           // takes. A ship of rank 0 is never given the mark, whatever lies in store.
           return device->DeviceInfo->warshipId == 0 && kinds.Contains(int(device->DeviceInfo->deviceId));
         });
}
void ShipGiftsPanel::ShowSpecialDevice(const AWarship& ship) {
  const auto device = Datas<SpecialDevices>().GetShipEquipedDevice(ship.StdWarshipID());
  const auto row = device ? device->GetStdSpecialDevice() : Row<StdSpecialDevice>();
  const bool isThere = bool(row);
  mDeviceNull.SetActive(!isThere);
  // The three have different types, so they are brought to their common base to be switched in one
  // loop.
  for (const NodeMember* node : {static_cast<NodeMember*>(&mDeviceIcon), static_cast<NodeMember*>(&mDeviceStar),
                                 static_cast<NodeMember*>(&mDeviceRank)})
    node->SetActive(isThere);
  // The mark calls for a device to be put on, so it is for an empty place that could be filled.
  mDeviceRedPoint.SetActive(!isThere && WaitsADevice(ship));
  // Set before the early return, so that an empty place goes back to the first frame and doesn't
  // keep that of the ship shown before.
  mDeviceStage->spriteName = FrameOfDevice(isThere ? int(device->DeviceInfo->deviceStart) : 0);
  mDeviceName->text = isThere ? ToText(row->name) : Localise("ID_SpecialDevices_Title");
  mDeviceLevel->text = "";
  if (!isThere) return;
  // Levels are shown in steps of ten, with the last of each step as 10 and not 0: level 7 reads 7,
  // level 10 reads 10, level 11 reads 1 and level 20 reads 10 again.
  const std::uint32_t level = device->Level() % 10;
  mDeviceIcon->path = PathManager::GetItemIconPath(row->small_res);
  mDeviceRank->spriteName = GameUtil::GetSpecialDeviceRankSprite(int(device->DeviceInfo->deviceRank));
  mDeviceStar->spriteName = GameUtil::StarsName(int(device->DeviceInfo->deviceStart));
  mDeviceLevel->text = Format("{0}{1}", Localise("ID_Rank_Level"), level ? level : 10);
}

// Kept out of Show, because several answers lead to Redraw: asking while drawing would send a new
// request for each answer.
void ShipGiftsPanel::Ask(const AWarship& ship, bool isAnothers) {
  JudgeExclusive(ship, isAnothers);
  if (IsOffered(ShipCommand::SpecialDevice, ship, isAnothers)) SendToServerSpecialDeviceInfo();
}
void ShipGiftsPanel::JudgeExclusive(const AWarship& ship, bool isAnothers) {
  // Both are hidden before the conditions are checked, so the task of the ship shown before
  // doesn't stay. ReceiveTaskInfo brings them back once the answer is there.
  goExclusiveTask.SetActive(false);
  sprTask.SetActive(false);
  // Nothing is asked for a ship that takes no keepsake, is another player's, or has rank 0.
  if (!KeepsakeFor(ship) || isAnothers || ship.Rank() == 0) return;
  SendServerTaskInfo(ship.StdWarshipID(), 0);
  SendServerKeepsakeInfo(ship.StdWarshipID());
  SendServerKeepsakeList();
}
void ShipGiftsPanel::ShowExclusive(const AWarship& ship, bool isAnothers) {
  const auto own = isAnothers ? nullptr : Datas<Keepsakes>().GetKeepsakeByShipID(ship.StdWarshipID());
  const auto row = own ? FindMetaData<StdKeepsake>(int(own->KeepsakeStdID)) : Row<StdKeepsake>();
  // Whether the button is there depends on the ship taking a keepsake, not on having one; without
  // one, the empty ground stands in place of the picture. The task's nodes are not touched here,
  // so a redraw leaves them as the last answer set them.
  goExclusive.SetActive(bool(KeepsakeFor(ship)));
  sprEquipBg.SetActive(!row);
  texExclusive.SetActive(bool(row));
  if (row) texExclusive->path = PathManager::GetItemIconPath(row->BigRes);
}
void ShipGiftsPanel::ReceiveTaskInfo(const PROTO_KEEPSAKE::TSCM_TASK_INFO& info) {
  // The values of KeepsakeStatus, from 0 to 2.
  enum { Running, Done, Over };
  const Ref<AWarship> ship = Owner<ShipScreen>().PreviewShipData();
  // The player may have gone on to another ship since the question was sent, and then the answer
  // is dropped.
  if (!ship || info.WarshipStdID != ship->StdWarshipID()) return;
  // The row of a task is found by the ship's id. If it is missing, the total reads 0.
  const auto row = FindMetaData<StdKeepsakeTask>(int(info.WarshipStdID));
  goExclusiveTask.SetActive(info.KeepsakeStatus != Over);
  lblTask->text = Format("{0}/{1}", info.KeepsakeProgress, row ? row->TotalTaskNum : 0);
  // Lit when there is something new: progress went from 2 to 3, say, or the task is done.
  sprTask.SetActive(info.LastKeepsakeProgress < info.KeepsakeProgress || info.KeepsakeStatus == Done);
}

void ShipGiftsPanel::ShowStarMap(const AWarship& ship, bool isAnothers) {
  // Map 0 means that she wears none, so the table isn't searched for it.
  const std::uint32_t map = isAnothers ? 0 : Datas<StarMaps>().GetWarshipWearStarMapID(ship.StdWarshipID());
  const auto row = map ? FindMetaData<StdStarAtlas>(int(map)) : Row<StdStarAtlas>();
  mStarMapButton.SetActive(IsOffered(ShipCommand::StarMap, ship, isAnothers));
  mStarNull.SetActive(!row);
  mStarGround.SetActive(bool(row));
  mStarIcon.SetActive(bool(row));
  mStarMapName->text = row ? ToText(row->starAtlasName) : Localise("ID_Pet_StarAtlasName");
  if (row) mStarIcon->path = PathManager::GetStarCardIconPath(row->starCardIcon);
}

void ShipGiftsPanel::OnClickPetButton() {
  const auto& page = Owner<ShipScreen>();
  // On a shared page the button does nothing.
  if (!page.IsShared()) ShowPetsForShip(page.PreviewShipData()->StdWarshipID());
}
void ShipGiftsPanel::OnClickSpecialDevicesButton() {
  Open<SpecialDevicesUILogic>(Owner<ShipScreen>().PreviewShipData());
}
void ShipGiftsPanel::ClickExclusive() {
  OpenByName("ExclusiveUILogic", Owner<ShipScreen>().PreviewShipData()->StdWarshipID());
}
