// Draws a weapon in a list.
#include "ships/storage/StorageWeaponItem.h"

#include "core/device/path_manager.h"
#include "core/lookups/ship_grades.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWeapon.h"

// Fills one list cell from a weapon and its table row, and keeps the weapon so that GetItemId can
// name it later. The weapon must not be null, as it is read at once.
void StorageWeaponItem::UpdateItem(const Ref<AWeapon>& weapon) {
  mWeaponData = weapon;
  mIsReforming.SetActive(weapon->Weapon->IsBreak);
  const auto row = weapon->GetStdWeapon();
  // Everything below needs the row, so without one the name label carries an error text and the
  // rest is left alone.
  if (!row) return void(mWeaponName->text = Localise("ID_Data_Error"));
  mWeaponName->text = row->name;
  mWeaponLv->text = Localise("ID_Rank_Level") + ToText(weapon->Level());
  mTypeName->text = PlayerShipHelper::GetWeaponTypeName(row->Type);
  mWeaponIcon->path = PathManager::GetItemIconPath(row->icon_id);
  mWeaponRank->spriteName = GameUtil::GetWeaponRankSprite(int(weapon->Rank()), row->weapon_star);
  mLevelStar->spriteName = PlayerShipHelper::GetShipStar(row->weapon_star);
  mStarSlot->spriteName = PlayerShipHelper::GetShipGrayStar(row->maxStar);
  mStarSlot.SetActive(row->upStar > 0);
  mWeaponStage->spriteName = PlayerShipHelper::GetShipRank(int(weapon->Rank()));
  mSuitShip->spriteName = PlayerShipHelper::GetShipType(row->WarshipType1);
  ShowSlots(mSlotGrid, *weapon);
}
