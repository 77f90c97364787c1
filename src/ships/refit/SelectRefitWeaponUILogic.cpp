// Lists weapons with what refits gave them.
#include "ships/refit/SelectRefitWeaponUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/ship_grades.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/weapons.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponChange.h"

// Offers weapons and reports the one that is pressed. OnOpen keeps the RefitChoice, and
// ReloadDatas asks for weapons of its ship type and weapon kind and fills the grid, which draws
// each row through Show. Show notes the weapon's id in the cell, and a press carries that id to
// Choose and on to onChosen.
const TemplateOf<SelectRefitWeaponUILogic> kTemplate{"SelectRefitWeaponFrame"};

void SelectRefitWeaponUILogic::OnOpen(const Any& param) {
  if (const auto* choice = param.TryGet<RefitChoice>()) mChoice = *choice;
}
void SelectRefitWeaponUILogic::ReloadDatas() {
  if (!mChoice.rules) return;
  const int ship = mChoice.rules->ShipType, kind = mChoice.rules->WeaponType;
  mHelp->text = Localise("ID_StdWeaponChange_ChooseType", GameUtil::GetShipTypeNameLong(ship),
                         ShipResearchUtil::GetWeaponSlotStr(kind));
  // Must be set before Fill, because Show finds its weapon in mOffers by row.
  mOffers = Datas<Weapons>().GetWeaponListByType(ship, std::uint32_t(kind), mChoice.isRefitted, mChoice.ignored);
  mWeapons.Fill(mOffers.size());
}

static std::string TextOf(const PROTO_WEAPON::TChangeProp& property) {
  const RefitLine line = RefitLineOf(property);
  // Such a property leaves its label empty but still takes up a row in the cell.
  if (line.name.empty() || !property.StdID) return "";
  return Format("[{0}]{1} {2}{3}[-]", line.isRare ? "FCDA88" : "DDF1FB", line.name, property.Value > 0 ? "+" : "",
                line.value);
}
void SelectRefitWeaponUILogic::Show(WeaponCell& cell, int row) {
  const AWeapon& weapon = *mOffers[row];
  const auto kind = weapon.GetStdWeapon();
  const RefitProperties properties = RareFirst(weapon.Weapon->ChangeProps);
  cell.weapon = weapon.WeaponID();
  cell.mName->text = kind->name;
  cell.mLevel->text = Localise("ID_StdWeaponChange_UP", weapon.Level());
  cell.mRank->text = PlayerShipHelper::GetRankRomanNumber(int(weapon.Rank()));
  cell.mIcon->path = PathManager::GetItemIconPath(kind->icon_id);
  cell.mScore->text = Localise("ID_StdWeaponChange_Score", RefitPointsOf(properties) / kRefitScore);
  cell.mPropertys.Fill(properties.size(),
                       [&](PropertyLabel& label, int i) { label.mText->text = TextOf(*properties[i]); });
}
void SelectRefitWeaponUILogic::Choose(std::uint32_t weapon) {
  // The choice is read after Close, so this screen must outlive that call; the callback can then
  // reload the screen that asked.
  Close();
  if (mChoice.onChosen) mChoice.onChosen(weapon);
}
