// One weapon of the storage.
#include "ships/storage/StorageWeaponDialog.h"

#include "core/doors/toasts.h"
#include "core/doors/weapons.h"
#include "core/lookups/feature_switches.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "data/tables/switch_ids.h"
#include "ships/storage/StorageWeaponBreakDialog.h"
#include "ships/storage/StorageWeaponRankUpDialog.h"
#include "ui/framework/objects.h"

// Shows one weapon of the storage and leads on to breaking, ranking up, refitting or gaining a
// star. Only the id is kept; the weapon is fetched from Weapons whenever it is needed, so one that
// has gone comes back as null and OnChange closes the dialog. Breaking and ranking up close this
// dialog first and pass the id on to the next one.
const TemplateOf<StorageWeaponDialog> kTemplate{"StorageFrameSub/WeaponSellDialog"};

Ref<AWeapon> StorageWeaponDialog::Weapon() const { return Datas<Weapons>().GetWeapon(int(mWeaponId)); }

void StorageWeaponDialog::ShowWeaponDialog(std::uint32_t weaponId) {
  mWeaponId = weaponId;
  if (IsVisible()) ReloadDatas();
}

void StorageWeaponDialog::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  // Decided once, at the first load: outside the domestic area the button depends on the
  // BreakingUp switch.
  mBreakButton.SetActive(GameUtil::IsDomesticArea() || GameUtil::IsFunctionActive(FunctionSwitch::BreakingUp));
}

void StorageWeaponDialog::ReloadDatas() {
  const Ref<AWeapon> weapon = Weapon();
  // Nothing can be drawn without the weapon and its table row, so the dialog keeps its present
  // contents.
  if (!weapon || !weapon->GetStdWeapon()) return;
  mInfo->Show(*weapon);
  mFigures->Show(*weapon);
  mRefitProperty->Show(*weapon);
  mSlots->Show(*weapon);
  mUpStarButton.SetActive(CanGainStar(*weapon));
  mRefitButton.SetActive(GetIsWeaponRefit(*weapon));
}
void StorageWeaponDialog::OnChange() { Weapon() ? ReloadDatas() : Close(); }

void StorageWeaponDialog::OnClickRankUp() {
  if (Weapon()->IsMaxLevel()) return ShowToast(Localise("ID_Weapon_MaxRankLevel"), Positive);
  Close();
  Open<StorageWeaponRankUpDialog>().ShowWeaponRankDialog(mWeaponId);
}
void StorageWeaponDialog::OnClickUpStarButton() { ShowWeaponUpStar(mWeaponId); }
void StorageWeaponDialog::OnClickBreakItem() {
  Close();
  Open<StorageWeaponBreakDialog>().ShowWeaponBreakDialog(mWeaponId);
}
void StorageWeaponDialog::OnClickRefit() { OpenByName("WeaponRefitUILogic", Weapon()); }

void StorageWeaponDialog::OnStarGained() {
  RegisteAndStartTimer(0.3f, {this, [this] { Replay(mUpStarPartical); }});
}
