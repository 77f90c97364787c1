// The home port's screens that need somebody to be about.
#include "core/doors/port.h"
#include "../opener.h"
#include "core/doors/dialogs.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "guide/RankGuideUILogic.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_ARSENAL.h"
#include "messages/PROTO_WEAPON.h"
#include "port/dialogs/NavalPortBufferTipUILogic.h"
#include "port/earnings/NavalPortCollectDialog.h"
#include "port/factories/NavalPortProduceHarvestFrameUILogic.h"
#include "port/guide/NPGuideUILogic.h"
#include "port/main/ShipChoiceUILogic.h"
#include "port/six_stars/NavalPortAttributeComparisonUILogic.h"
#include "port/six_stars/NavalPortGetWeaponFrameUILogic.h"
#include "port/six_stars/NavalPortShipFastUpgradeUILogic.h"
#include "port/six_stars/NavalPortWeaponUpFrameUILogic.h"
#include "port/six_stars/ShipUpgradePropertyCompareDialog.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "tables/StdNPRewardBuff.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdNPWeaponPromote.h"

// Puts example data in place for screens of the home port and opens them by the names in kOpeners.
// Rows are taken from the tables when an opener runs, so few ids are written down here. Harvest
// and Weapon also write to shared Datas stores, and nothing here puts the old values back.
// Whatever a screen reads from those stores has to be set before Open is called for it.
static Row<StdNPWarshipPromote> Ship() {
  // The test accepts any row, so this is the first of the table.
  return FirstRow<StdNPWarshipPromote>([](auto&) { return true; });
}
static Ref<AWeapon> Weapon() {   // the first that can be raised, at her highest
  for (const auto& weapon : Datas<Weapons>().GetWeaponList())
    if (FirstRow(&StdNPWeaponPromote::weapon_id, int(weapon->StdWeaponID()))) {
      // Rank and Level are written through the reference, so the raise outlasts this call.
      weapon->Weapon->Rank = weapon->Weapon->Level = AWeapon::kMaxRank;
      return weapon;
    }
  // With no weapon in StdNPWeaponPromote the first one owned is used, and its rank and level stay
  // as they were.
  return Datas<Weapons>().GetWeaponByIndex(0);
}
static void ShowBuff() {
  // Index 0 needs at least one row in the table.
  const auto row = EveryRow<StdNPRewardBuff>()[0];
  ShowNavalPortBufferTip({.Title = ToText(row->bufferName), .Desc = ToText(row->buffdes)}, nullptr);
}
static void Harvest() {
  using PROTO_NAVALPORT_ARSENAL::TItem;
  // The assignment replaces the list, so running this again leaves one reply: 12 of item 1201012,
  // and 2 of 1201022 in items_ex.
  Datas<PortWorks>().NavalProtArsenalGetItemList = {
      PROTO_NAVALPORT_ARSENAL::TSM_GET_ITEM{.items = {TItem{1201012, 12}}, .items_ex = {TItem{1201022, 2}}}};
  Open<NavalPortProduceHarvestFrameUILogic>(int(NavalPortHelper::BING_GONG_CHANG));
}
static void SpeedUp() {   // whatever is being built
  std::string work;
  // There is no break, so the last running work met wins; with none running, the screen is opened
  // with an empty id.
  for (const auto& [id, running] : Datas<PortWorks>().NavalWrokDic)
    if (running->status == PROTO_NAVALPORTBUILDING::WorkStatus_running) work = id;
  Open<NavalPortSpeedUpFrameUILogic>(work);
}
// Both guide screens get this one string. Bars part its fields, and the third field is empty.
const char* const kWords = "Harbour Master|guide_harbourmaster_smile||Captain, this is your home port.";
const Opener kOpeners[] = {
    {"NavalPortProduceHarvestFrameUILogic", Harvest},
    {"NavalPortSpeedUpFrameUILogic", SpeedUp},
    {"NavalPortCollectDialog", [] { Open<NavalPortCollectDialog>(Earnings{NavalPortHelper::SHANG_HUI, 8640}); }},
    {"NavalPortDialogUILogic",
     [] {
       ShowNavalPortDialog(
           DialogData(Localise("ID_Navalport_SpeedUp_Ask_Info", 40), Localise("ID_OK"), {}, Localise("ID_Cancel")));
     }},
    {"NavalPortBufferTipUILogic", ShowBuff},
    {"NPGuideUILogic", [] { GetUI<NPGuideUILogic>().Show(kWords); }},
    {"RankGuideUILogic", [] { GetUI<RankGuideUILogic>().ShowTxtDesc(kWords, nullptr); }},
    {"NavalPortWeaponUpFrameUILogic",
     [] {
       // The screen is opened first, because the weapon is then selected on the instance that
       // GetUI gives. Weapon() runs after Open, so its change of rank comes after the opening too.
       Open<NavalPortWeaponUpFrameUILogic>();
       GetUI<NavalPortWeaponUpFrameUILogic>().SelectWeaponUp(Weapon()->WeaponID());
     }},
    {"NavalPortAttributeComparisonUILogic",
     [] { Open<NavalPortAttributeComparisonUILogic>(EveryRow<StdNPWeaponPromote>()[0]->Id); }},
    {"NavalPortGetWeaponFrameUILogic", [] { Open<NavalPortGetWeaponFrameUILogic>(Weapon()->WeaponID()); }},
    {"NavalPortShipFastUpgradeUILogic", [] { Open<NavalPortShipFastUpgradeUILogic>(Ship()->FormWarship1); }},
    {"ShipUpgradePropertyCompareDialog",
     [] { Open<ShipUpgradePropertyCompareDialog>(ShipPair{Ship()->WarshipStdID, Ship()->FormWarship1}); }},
    {"ShipChoiceUILogic",
     [] {
       Open<ShipChoiceUILogic>(ShipChoice{.title = "ID_SixShip_SelectShip", .ships = {{GetAwarShip(11012), "64.5%"}}});
     }},
};
