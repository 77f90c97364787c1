// Compares a weapon with what it becomes.
#include "ships/equipment/WeaponUpStarUILogic.h"

#include "core/doors/weapons.h"
#include "data/global/items/storage.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/storage/StorageWeaponDialog.h"
#include "tables/StdExpend.h"
#include "tables/StdWeapon.h"

// Shows a weapon beside the one it turns into, with the cost, and asks the server to make the
// change. OnOpen keeps only the id, and each reload looks the weapon up again from it, so both
// halves, the cost and the button follow the current data. The button just sends the request; the
// success message closes the window and may lead on to the new weapon in the storage.
const TemplateOf<WeaponUpStarUILogic> kTemplate{"WeaponUpStarDialogFrame"};
void ShowWeaponUpStar(std::uint32_t weaponId) { Open<WeaponUpStarUILogic>(int(weaponId)); }

void WeaponUpStarUILogic::OnOpen(const Any& param) {
  if (const auto* weapon = param.TryGet<int>()) mWeaponId = std::uint32_t(*weapon);
}

void WeaponUpStarUILogic::ReloadDatas() {
  const Ref<AWeapon> weapon = Datas<Weapons>().GetWeapon(int(mWeaponId));
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  if (!row) return;   // it is about to come back with another star
  const bool canRise = CanGainStar(*weapon);
  const auto owned = [](const AWeapon& one) { return Datas<Storage>().GetWeaponCount(int(one.StdWeaponID())); };
  mCurWeapon->mInfo->Show(*weapon, owned(*weapon));
  mCurWeapon->mFigures->Show(*weapon);
  mNextWeapon.SetActive(canRise);
  mUpStarButton->isEnabled = canRise;
  mDesc->text = Localise("ID_WeaponUpStarDesc", row->rankLimit, row->levelLimit);
  ShowCosts(mMaterials, Cost(FindMetaData<StdExpend>(row->expendID)));
  // The row's upWeaponID is used from here on, so a weapon that cannot rise has to leave first;
  // its second half is already hidden.
  if (!canRise) return;
  // The preview is built from the table row, since the raised weapon need not exist yet.
  const Ref<AWeapon> next = AWeapon::CreateWeapon(std::uint32_t(row->upWeaponID), 0, 0, std::uint32_t(row->upLevel),
                                                  std::uint32_t(row->upRank));
  mNextWeapon->mInfo->Show(*next, owned(*next));
  mNextWeapon->mFigures->ShowRaised(*next, *weapon);
}

void WeaponUpStarUILogic::OnClickUpStarButton() { OnSendToServerWeaponUpStar(mWeaponId); }

// Whoever came from the old weapon in the storage goes on with the new one.
void WeaponUpStarUILogic::OnReceiveWeaponUpStarSuccess(const PROTO_WEAPON::TSM_WEAPON_UP_STAR_SUCCESS& msg) {
  Close();
  // The storage must be open and the new weapon already in the data; otherwise this window just
  // closes.
  if (IsOpenByName("StorageUILogic") && Datas<Weapons>().GetWeapon(int(msg.to_WeaponID)))
    Open<StorageWeaponDialog>().ShowWeaponDialog(msg.to_WeaponID);
}
