// Makes up the weapon, and asks it.
#include "shop/goods/WeaponFacts.h"

#include "core/lookups/items.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/AWeapon.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"

// Builds a weapon from an item's table row, at its first or its highest level and rank, and fills
// two grids from what that weapon reports. Anything without a weapon row hides the whole cell and
// stops there.
void WeaponFacts::Show(const StdItem_Stuff& item, Stage stage) {
  // The item's parameter is looked up as a weapon id only after the type check, since it is a
  // plain number that other item types carry too.
  const auto row =
      item.item_type == EItemType_Weapon ? GetMetaData<StdWeapon>(item.item_to_xxx_param1) : Row<StdWeapon>();
  SetRootActive(bool(row));
  if (!row) return;
  const int level = stage == New ? row->init_level : row->max_level10,
            rank = stage == New ? row->init_rank : row->rank10;
  const auto weapon = AWeapon::CreateWeapon(std::uint32_t(item.item_to_xxx_param1), 0, std::uint32_t(item.warship_type),
                                            std::uint32_t(level), std::uint32_t(rank));
  // The cells ask by index, so the dictionary's values are first put in a list.
  List<Ref<PropDetail>> properties;
  for (const auto& [place, property] : weapon->GetWeaponProperty()->MProperDic) properties.push_back(property);
  mPropertys.Fill(properties.size(), [&](PropertyItem& cell, int i) { cell.Init(*properties[i]); });
  const List<WeaponBuff> buffs = weapon->GetWeaponBuff().MWeaponBuffs;
  mWeaponBuff.SetActive(!buffs.empty());
  mBuffs.Fill(buffs.size(), [&](ShopWeaponBuffItem& cell, int i) { cell.InitWeaponBuff(buffs[i]); });
}
