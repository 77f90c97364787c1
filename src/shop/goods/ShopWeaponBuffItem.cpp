// Draws a buff, or the place for one.
#include "shop/goods/ShopWeaponBuffItem.h"

#include "core/device/path_manager.h"
#include "data/global/ships/AWeapon.h"
#include "engine/widgets/controls.h"

// Fills the cell from a buff whose id isn't 0; otherwise hides the icon, empties the text and
// swaps the background, so nothing of an earlier buff remains.
void ShopWeaponBuffItem::InitWeaponBuff(const WeaponBuff& buff) {
  const bool isReal = buff.MBuffId != 0;
  mBuffIcon.SetActive(isReal);
  mBuffIcon->path = isReal ? PathManager::GetBuffIconPath(buff.MBuffIcon) : "";
  mBuffDesc->text = isReal ? buff.MBuffDesc + buff.MBuffAtt : "";
  mBg->spriteName = isReal ? "buff_bitu" : "buff_wu";
}
