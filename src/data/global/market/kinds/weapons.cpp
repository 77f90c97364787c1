// Ships' weapons on the market.
#include "data/global/ships/weapons.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/gains/AProperty.h"
#include "data/global/market/goods_views.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/weapon_refits.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdPropShow.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// Lists what a ship's weapon can do: its properties, its buffs, the number of its open slots and
// the refits made to it. ShowWeapon takes the record from the listing or from the player's own
// weapon and wraps it in an AWeapon, so both go through the same calculations. This function walks
// the weapon's properties by index, and TellRefits reads the record itself.
static void TellProperties(GoodsView& view, AWeapon& weapon) {
  const auto all = weapon.GetWeaponProperty();
  for (int i = 0; i < int(all->MProperDic.Count()); ++i) {
    const auto property = all->GetPropDetail(i);
    if (!property || !property->mPropShow || property->mList.empty()) continue;
    const auto& parts = property->mList;
    // The second part, where present, is a share added to the first: 200 with 0.15 gives 230.
    const float value = parts.size() > 1 && parts[1] != 0 ? parts[0] * (1 + parts[1]) : parts[0];
    view.Tell(Localise("ID_Bourse_Button_Description045", ToText(property->mPropShow->Name),
                       GameUtil::PropShownValue(property->mPropShow->Id, value),
                       GameUtil::PropUnit(property->mPropShow->Id)));
  }
}
static void TellRefits(GoodsView& view, const PROTO_WEAPON::TWeaponData& record) {
  // Returning here also keeps the title from standing over an empty list.
  if (record.ChangeProps.empty()) return;
  view.TellTitle(Localise("ID_StdWeaponChange_BourseCurrentProp", RefitPointsOf(record.ChangeProps) / kRefitScore));
  // A refit whose line has no name is left out, though the points in the title are counted from
  // the whole list.
  for (const auto& refit : record.ChangeProps)
    if (const RefitLine line = RefitLineOf(*refit); !line.name.empty()) view.Tell(line.name + "  " + line.value);
}
static bool ShowWeapon(GoodsView& view, const BourseOpenWinData& goods) {
  const auto own = goods.Goods ? nullptr : Datas<Weapons>().GetWeapon(int(goods.Uid));
  const auto record = goods.Goods ? ListedRecord<PROTO_WEAPON::TWeaponData>(goods) : own ? own->Weapon : nullptr;
  if (!record) return false;
  AWeapon weapon(record);
  const auto row = weapon.GetStdWeapon();
  if (!row) return false;
  // The star comes from the table row and is set first, because the name's colour, the rank sprite
  // and the level's colour below all depend on it.
  view.star = row->weapon_star;
  view.shipType = row->WarshipType1;
  view.colour = GameUtil::GetShipNameColorByBousrse(view.star);
  view.rank = int(record->Rank);
  view.rankSign = GameUtil::GetWeaponRankSprite(int(record->Rank), view.star);
  // The colour of the rank opens the text and [-] closes it, so the label and the number share it.
  view.level = Format("{0}{1}{2}[-]", PlayerShipHelper::GetRankColor(int(record->Level), view.star, 0),
                      Localise("ID_Rank_Level"), record->Level);
  if (const auto ship = FindMetaData<StdWarship>(int(record->EquipedWarshipStdID))) view.wearer = ship->name;
  view.Tell(Localise("ID_Bourse_jys_Describe017", GameUtil::GetShipTypeNameLong(row->WarshipType1)));
  TellProperties(view, weapon);
  for (const WeaponBuff& buff : weapon.GetWeaponBuff().MWeaponBuffs) view.Tell(buff.MBuffDesc + " " + buff.MBuffAtt);
  view.Tell(Localise("ID_Bourse_Button_Description021", record->UnlockEquipSlot.size()));
  TellRefits(view, *record);
  return true;
}
const GoodsViewOf kWeapons{EItemType_Weapon, ShowWeapon};
