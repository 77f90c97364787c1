// Leads from the row of weapons to the one that was touched.
#include "ships/workshop/CultivateWeaponSubUILogic.h"

#include "data/global/ships/AWarship.h"
#include "ships/equipment/weapon_outline.h"
#include "ships/page/page_buttons.h"
#include "ships/workshop/CultivateUILogic.h"

// Ties the row of weapon places to the panel of one weapon. A touched place opens the panel above
// the page, is marked in the row and has its weapon outlined on the ship; when the panel hides,
// both marks go. Choosing a replacement is left to the owning workshop screen, which also supplies
// the preview ship.
const TemplateOf<CultivateWeaponSubUILogic> kTemplate{"Cultivate/CultivateWeaponSubFrame"};
const WorkshopPage kPage{"Weapon", typeid(CultivateWeaponSubUILogic)};

Ref<AWarship> CultivateWeaponSubUILogic::Ship() const { return Owner<CultivateUILogic>().PreviewShipData(); }

void CultivateWeaponSubUILogic::LoadResource() {
  // The handlers are added with +=, so a second pass would make one touch open the panel and close
  // it again.
  if (IsInitUI()) return;
  TabPage::LoadResource();
  mWeapons->onWeapon += {this, &CultivateWeaponSubUILogic::ChooseWeapon};
  mWeapons->onFreePlace += {this, &CultivateWeaponSubUILogic::ChooseWeaponFor};
  mWeapon->onHide += {this, &CultivateWeaponSubUILogic::OnWeaponLeft};
  mWeapon->onReplace += {this, &CultivateWeaponSubUILogic::Replace};
}
void CultivateWeaponSubUILogic::OnOpen(const Any&) { mLeftAt = 0; }
void CultivateWeaponSubUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  if (mLeftAt) ChooseWeapon(mLeftAt);
}
void CultivateWeaponSubUILogic::HideUI() {
  mExchange.End();
  // Read before the panel is closed, while it still has its slot.
  mLeftAt = mWeapon->ShownSlot();
  if (mWeapon->IsVisible()) mWeapon->Close();
  TabPage::HideUI();
}
void CultivateWeaponSubUILogic::ReloadDatas() {
  const Ref<AWarship> ship = Ship();
  if (!ship) return;
  mWeapons->UpdateWeapon(*ship, false);
  mCommands.SetActive(IsOffered(ShipCommand::ChangeWeapons, *ship));
}

void CultivateWeaponSubUILogic::ChooseWeapon(std::uint32_t slot) {
  // A second touch on the same place closes the panel.
  if (mWeapon->ShownSlot() == slot) return mWeapon->Close();
  const Ref<AWarship> ship = Ship();
  PushUIBase(&*mWeapon, WeaponPlace{ship, slot});
  mWeapons->Select(slot);
  ShowWeaponObjOutline(ship->GetStdWarshipEquipSlotByWeaponSlotID(slot, false));
}
// Reached through the panel's onHide, so closing needs no clean-up of its own; slot 0 marks none.
void CultivateWeaponSubUILogic::OnWeaponLeft() {
  mWeapons->Select(0);
  ShowWeaponObjOutline(Row<StdWarshipEquipSlot>());
}
void CultivateWeaponSubUILogic::ChooseWeaponFor(std::uint32_t slot) { Replace({Ship(), slot}); }
void CultivateWeaponSubUILogic::Replace(const WeaponPlace& place) { Owner<CultivateUILogic>().ShowWeaponsFor(place); }

void CultivateWeaponSubUILogic::AddWeaponResult(const Ref<AWeapon>& weapon) {
  // Comes first, so that the effect plays on a row that already holds the new weapon; a null
  // weapon still gets this redraw.
  ReloadDatas();
  if (!weapon) return;
  mWeapons->ShowChangeWeaponEffect(weapon->WeaponID());
  mExchange.OnMounted(*Ship(), *weapon);
}
