// Breaks up a weapon of the storage.
#include "ships/storage/StorageWeaponBreakDialog.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "ships/storage/StorageWeaponDialog.h"
#include "tables/StdWeapon.h"

// Shows a weapon with what breaking it up returns, and notices when it has gone from the weapon
// data. ShowUI resets the state and offers the id to mReturns; OnChange then either redraws the
// weapon or plays the end once and closes.
const TemplateOf<StorageWeaponBreakDialog> kTemplate{"StorageFrameSub/WeaponBreakDialog"};

Ref<AWeapon> StorageWeaponBreakDialog::Weapon() const { return Datas<Weapons>().GetWeapon(int(mWeaponId)); }

void StorageWeaponBreakDialog::ShowUI(const Any& Param) {
  mIsBroken = false;
  Screen::ShowUI(Param);
  mBroken.SetActive(false);
  mReturns->Offer({mWeaponId});
}

void StorageWeaponBreakDialog::ReloadDatas() {
  const Ref<AWeapon> weapon = Weapon();
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  if (!row) return;
  mInfo->Show(*weapon);
  mFigures->Show(*weapon);
  mRefitProperty->Show(*weapon);
  mRefitButton.SetActive(GetIsWeaponRefit(*weapon));
  // The row holds a fraction: 0.25 shows as 25.0.
  mItemBreakenDesc->text =
      Localise("ID_WeaponDecompositionPercent", NumberText(row->breakreturn_material * 100, "0.0"));
}

void StorageWeaponBreakDialog::OnClickDetail() {
  Close();
  // After a break there is no weapon left to explain, so the dialog just closes.
  if (Weapon()) Open<StorageWeaponDialog>().ShowWeaponDialog(mWeaponId);
}
void StorageWeaponBreakDialog::OnClickRefit() { OpenByName("WeaponRefitUILogic", Weapon()); }

void StorageWeaponBreakDialog::OnChange() {
  constexpr int kBreakSound = 5;
  if (Weapon()) return ReloadDatas();
  // Further updates during the closing delay must not repeat the sound and the timer.
  if (std::exchange(mIsBroken, true)) return;
  UISoundPlayer::PlayUISound(kBreakSound);
  mBroken.SetActive(true);
  RegisteAndStartTimer(0.5f, {this, &StorageWeaponBreakDialog::Close});
}
