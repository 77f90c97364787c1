// Lists the weapons that would do.
#include "ships/equipment/NavalPortWeaponUpSelectUILogic.h"

#include <ranges>

#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "data/global/records.h"
#include "data/global/ships/recasts.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdNPWeaponPromote.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "ui/framework/touch.h"

// Filters the player's weapons by the purpose in mChoice, sorts them and keeps one of them chosen.
// ReloadDatas builds the list and ends in OnClickSelectWeapon, which is also where a touch on a
// row arrives; it alone fills the grid and shows the details. The button then checks the chosen
// weapon once more and hands its id to the opener's callback.
const TemplateOf<NavalPortWeaponUpSelectUILogic> kTemplate{"NavalPortWeaponUpSelectFrame"};

NavalPortWeaponUpSelectUILogic::NavalPortWeaponUpSelectUILogic() : StorageTab(ShipTypes()) {}

void NavalPortWeaponUpSelectUILogic::OnOpen(const Any& param) {
  static constexpr const char* kTexts[][3] = {
      // button, description, nothing there
      {"ID_NavalPort_WeaponUpButtonName", "ID_NavalPort_WeaponUpSelectWeaponDesc",
       "ID_NavalPort_WeaponUpSelectNotWeapon"},
      {"ID_StdWeaponRecoin_Chongzhu001", "ID_StdWeaponRecoin_Chongzhu0010", "ID_StdWeaponRecoin_Chongzhu0011"},
      {"ID_StdWeaponRecoin_Chongzhu001", "ID_StdWeaponRecoin_Chongzhu0010", "ID_StdWeaponRecoin_Chongzhu0012"}};
  if (const auto* choice = param.TryGet<WeaponChoice>()) mChoice = *choice;
  mChosen = 0;
  // The purpose is the index, so the rows must keep the order of WeaponChoice::Purpose, and a new
  // purpose needs a row here.
  const auto& texts = kTexts[mChoice.purpose];
  mSelectButton.SetText(Localise(texts[0]));
  mDesc->text = Localise(texts[1]);
  mNoneLabel->text = Localise(texts[2]);
  StorageTab::OnOpen(param);
}

static Row<StdNPWeaponPromote> PromotionOf(const AWeapon& weapon) {
  return FirstRow(&StdNPWeaponPromote::weapon_id, int(weapon.StdWeaponID()));
}
bool NavalPortWeaponUpSelectUILogic::Suits(const AWeapon& weapon) const {
  const auto row = weapon.GetStdWeapon();
  // Matters to TakesOver alone: if there is no such weapon, nothing suits.
  const Ref<AWeapon> from = Datas<Weapons>().GetWeapon(int(mChoice.from));
  if (!row || !IsFiltered(row->WarshipType1)) return false;
  switch (mChoice.purpose) {
    // A weapon can go up when it is at its highest level and the promotion table has a row for it.
    case WeaponChoice::Upgrade: return weapon.IsMaxLevel() && PromotionOf(weapon);
    case WeaponChoice::HandsOn: return CanHandOn(weapon);
    case WeaponChoice::TakesOver: return from && CanTakeOver(weapon, *from);
  }
  return false;
}

void NavalPortWeaponUpSelectUILogic::ReloadDatas() {
  mWeapons = Where(Datas<Weapons>().GetWeaponList(), [this](const Ref<AWeapon>& weapon) { return Suits(*weapon); });
  std::ranges::stable_sort(mWeapons, {}, [](const Ref<AWeapon>& weapon) {
    const auto row = PromotionOf(*weapon);
    // Weapons without a promotion sort as 0, 0 and then by their own table id. Equal ones keep the
    // order of the player's list, because the sort is stable.
    return std::tuple(row ? row->sort : 0, row ? row->Id : 0, weapon->StdWeaponID());
  });
  mHave.SetActive(!mWeapons.empty());
  mNone.SetActive(mWeapons.empty());
  const bool isListed = AnyOf(mWeapons, [this](const auto& weapon) { return weapon->WeaponID() == mChosen; });
  // Keeps the choice while it is still listed, else takes the first weapon, or 0 if the list is
  // empty. This call is needed even when the choice stays, since it fills the grid.
  OnClickSelectWeapon(isListed ? mChosen : mWeapons.empty() ? 0 : mWeapons[0]->WeaponID());
}
void NavalPortWeaponUpSelectUILogic::ShowWeapon(WeaponUpSeletctItem& cell, int row) {
  cell.UpdateItem(mWeapons[row], mWeapons[row]->WeaponID() == mChosen);
}
void NavalPortWeaponUpSelectUILogic::OnClickSelectWeapon(std::uint32_t id) {
  const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(int(id));
  // Set before the grid is filled, because ShowWeapon compares each row with it to place the mark.
  mChosen = id;
  mGrid.Fill(mWeapons.size());
  mInfo.SetActive(bool(weapon));
  mSelectButton.SetActive(bool(weapon));
  if (weapon) mInfo->Show(*weapon);
}

void NavalPortWeaponUpSelectUILogic::OnClickSelectButton() {
  const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(int(mChosen));
  // The weapon may have gone since it was chosen, so it is looked up again by its id.
  if (!weapon) return;
  // A refusal leaves the popup open, so that another weapon can be chosen.
  if (!MayLeaveShip(*weapon)) return ShowToast(Localise("ID_Err_PleaseUninstallWeapon"), Refusal);
  Close();
  if (mChoice.onChosen) mChoice.onChosen(mChosen);
}

void NavalPortWeaponUpSelectUILogic::WeaponUpSeletctItem::Init() {
  AddPressCallback(mRoot, {this, &WeaponUpSeletctItem::OnPressWeapon});
}
void NavalPortWeaponUpSelectUILogic::WeaponUpSeletctItem::OnPressWeapon(SceneObject& pressed, bool isPressed) {
  const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(int(GetItemId()));
  // Letting go hides the tip, and so does a press on a weapon that is no longer there.
  isPressed&& weapon ? ShowWeaponTip(weapon, pressed) : HideTip();
}
void NavalPortWeaponUpSelectUILogic::WeaponUpSeletctItem::UpdateItem(const Ref<AWeapon>& weapon, bool isChosen) {
  StorageWeaponItem::UpdateItem(weapon);
  const auto ship = FindMetaData<StdWarship>(int(weapon->Weapon->EquipedWarshipStdID));
  mEquip.SetActive(bool(ship));
  // The name is emptied for a weapon that is on no ship, as a reused cell could still show the
  // former one.
  mShipName->text = ship ? Format("{0} {1}", Localise("ID_NavalPort_WeaponUpSelectEquip"), ship->name) : "";
  mSelect.SetActive(isChosen);
}
