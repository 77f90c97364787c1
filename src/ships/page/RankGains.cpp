// Compares a ship with herself at the next rank.
#include "ships/page/RankGains.h"

#include "core/device/path_manager.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/ship_gains.h"
#include "engine/widgets/tween.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"

// The ship's present figures lead: each gets a cell and is paired with the figure of the same id
// at the next rank. A figure that exists at the next rank alone gets no cell.
void RankGains::Show(AWarship& ship) {
  const Ref<AProperty> next = ship.GetWarShipNextProperty();
  const List<Ref<PropDetail>> own = InOrderOfDisplay(*ship.GetWarShipProperty());
  mPropertyList.Fill(own.size(), [&](PropertyItem& cell, int i) {
    cell.Init(*own[i], next->GetPropDetailWithPropId(own[i]->mId), 1, false, true);
  });
  ShowWeapons(ship);
}

void RankGains::ShowWeapons(const AWarship& ship) {
  List<Row<StdWarshipEquipSlot>> opened;
  // Slot numbers begin at 1 and include MAX_SLOT_NUMBER. A place must open at exactly the next
  // rank: for a ship of rank 3 those with unlock_rank 4 are taken, not those with 2 or 5.
  // OpensPlaces() reads the number of cells that comes of this.
  for (std::uint32_t slot = 1; slot <= AWarship::MAX_SLOT_NUMBER; ++slot)
    if (const auto row = ship.GetStdWarshipEquipSlotByWeaponSlotID(slot, false);
        row && row->unlock_rank == int(ship.Rank()) + 1)
      opened.push_back(row);
  mWeaponItem.Fill(opened.size(), [&](WarshipRankWeaponItem& cell, int i) {
    const auto weapon = FindMetaData<StdWeapon>(opened[i]->init_weapon_id);
    // The name is that of the kind of weapon the place takes, so it is there even when the initial
    // weapon has no row and the picture stays empty.
    cell.mName->text = ShipResearchUtil::GetWeaponSlotStr(opened[i]->equip_weapontype_vec_weapontype1);
    cell.mIcon->path = weapon ? PathManager::GetItemIconPath(ToText(weapon->icon_id)) : "";
  });
}

Routine RankGains::Celebrate() {
  constexpr float kPause = 0.3f, kSlides = 0.4f, kWay = 50;
  for (int i = 0; i < mPropertyList.Size(); ++i) mPropertyList[i].PlayAnimation(1);
  for (int i = 0; i < mWeaponItem.Size(); ++i) {
    SceneObject& place = *mWeaponItem[i].GetGameObject();
    // Where the grid has put the cell is read before the cell is moved aside, since the slide has
    // to end there.
    const glm::vec3 end = place.position;
    place.position.x += kWay;
    TweenPosition::Begin(place, kSlides, end);
    // Shorter than the slide of 0.4 seconds, so each place sets off while the one before it still
    // has 0.1 seconds to go.
    co_await Seconds(kPause);
  }
}
void RankGains::StopAnimation() {
  for (int i = 0; i < mPropertyList.Size(); ++i) mPropertyList[i].StopAnimation();
}
