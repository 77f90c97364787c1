// Draws places for weapons, those in use first.
#include "ships/page/ShipResearchWeaponController.h"

#include <ranges>

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/weapon_places.h"
#include "data/global/ships/weapons.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/page/page_buttons.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "ui/framework/touch.h"

using Places = List<Row<StdWarshipEquipSlot>>;

// Open places first, then by kind, from bow to stern; closed ones by the rank that opens them, where 10 counts as 0.
static int OrderOf(const StdWarshipEquipSlot& slot, bool isLocked) {
  // The kind comes from the weapon that the place is first fitted with, not from the one mounted
  // now, so exchanging weapons doesn't move a place in the row.
  const auto weapon = FindMetaData<StdWeapon>(slot.init_weapon_id);
  const int kind = OrderOfWeaponKind(weapon ? weapon->Type : 0);
  // A place without a known kind gets key 0 at once, so neither direction nor lock counts for it,
  // and such places keep their slot order.
  if (kind == 0) return 0;
  const int rank = slot.unlock_rank > 9 ? slot.unlock_rank - 10 : slot.unlock_rank;
  // An open place of kind 2 and direction 90 gets 20090; locked until rank 3 it gets 120093. Open
  // places stay ahead of locked ones with kinds up to 9 and directions from 0 to 9999; larger
  // values would need wider steps.
  return kind * 10000 + slot.direction + (isLocked ? 100000 + rank : 0);
}
static Places PlacesOf(const AWarship& ship) {
  Places places;
  // Slot numbers start at 1, and numbers without a row are skipped. An index in the list is
  // therefore not a slot number, and the cells have to be asked for SlotNumber.
  for (std::uint32_t slot = 1; slot <= AWarship::MAX_SLOT_NUMBER; ++slot)
    if (const auto row = ship.GetStdWarshipEquipSlotByWeaponSlotID(slot, false)) places.push_back(row);
  // The sort is stable, so places with equal keys stay in the order of their slot numbers.
  std::ranges::stable_sort(places, {},
                           [&](const auto& row) { return OrderOf(*row, int(ship.Rank()) < row->unlock_rank); });
  return places;
}

void ShipResearchWeaponController::UpdateWeapon(const AWarship& ship, bool isAnothers) {
  const Places places = PlacesOf(ship);
  mShipWeapons.Fill(places.size(), [&](ShipResearchWeaponItem& cell, int i) {
    cell.UpdateWeaponInfo(ship, places[i], isAnothers);
    // The mark belongs to a slot number and not to a cell, so it is set anew after each fill, when
    // a cell may stand for another place.
    cell.SetSelected(cell.SlotNumber() == mSelected);
  });
}

// Pass a real weapon id: WeaponId gives 0 for empty and locked places, so 0 would light all of
// those.
void ShipResearchWeaponController::ShowChangeWeaponEffect(std::uint32_t weapon) {
  for (int i = 0; i < mShipWeapons.Size(); ++i)
    if (mShipWeapons[i].WeaponId() == weapon) {
      // Switched off first so that the effect starts from the beginning even if it is still on
      // from the last change.
      mShipWeapons[i].SetChangeEffect(false);
      mShipWeapons[i].SetChangeEffect(true);
    }
}
void ShipResearchWeaponController::HideChangeWeaponEffect() {
  for (int i = 0; i < mShipWeapons.Size(); ++i) mShipWeapons[i].SetChangeEffect(false);
}

// The number is kept as well as shown, so that the next UpdateWeapon can restore the mark.
void ShipResearchWeaponController::Select(std::uint32_t slot) {
  mSelected = slot;
  for (int i = 0; i < mShipWeapons.Size(); ++i) mShipWeapons[i].SetSelected(mShipWeapons[i].SlotNumber() == slot);
}

// One place

using Item = ShipResearchWeaponController;
constexpr Colour4 kDim = ColourOf(124, 124, 124);

void Item::ShipResearchWeaponItem::Init() {
  AddClickCallback(mRoot, {this, &ShipResearchWeaponItem::OnClickWeaponUpdate});
  AddPressCallback(mRoot, {this, &ShipResearchWeaponItem::OnPressWeapon});
}
std::uint32_t Item::ShipResearchWeaponItem::WeaponId() const { return mWeaponData ? mWeaponData->WeaponID() : 0; }
// The last two digits of the row's id are the slot number: an id of 1203 gives 3. The row must be
// set, so UpdateWeaponInfo has to run before this is called.
std::uint32_t Item::ShipResearchWeaponItem::SlotNumber() const { return std::uint32_t(mWeaponSlot->id) % 100; }

void Item::ShipResearchWeaponItem::UpdateWeaponInfo(const AWarship& ship, Row<StdWarshipEquipSlot> slot,
                                                    bool isAnothers) {
  constexpr std::uint32_t kBeginner = 2;   // up to that rank players aren't troubled with red points
  mWeaponSlot = slot;
  const std::uint32_t number = SlotNumber();
  bLocked = int(ship.Rank()) < slot->unlock_rank;
  // A locked place gets no weapon, so clicks, presses and WeaponId all treat it as having none.
  mWeaponData = bLocked ? nullptr : ship.GetWeaponBySlot(number);
  const Colour4 tint = bLocked ? kDim : Colour4();
  mWeaponIcon->color = tint;
  mWeaponBg->color = tint;
  mWeaponName->color = tint;
  // From here to the leaf, things are reset that only some of the three Show methods set. It must
  // happen before they run, or a cell would keep the title, status or leaf of the place it showed
  // earlier.
  mWeaponName->effectStyle = Label::Effect::None;
  mUnlockRank.SetActive(bLocked);
  mUnlockTitle->text = "";
  mStatus.SetActive(false);
  mLeaf->Hide();
  // A weapon without a table row is drawn as an empty place, because ShowWeapon reads that row
  // unchecked.
  bLocked ? ShowLocked() : mWeaponData && mWeaponData->GetStdWeapon() ? ShowWeapon(*mWeaponData) : ShowEmpty();
  const bool isArmed = mWeaponData && mWeaponData->Weapon;
  mSlotGrid.SetActive(isArmed);
  if (isArmed) ShowSlots(mSlotGrid, *mWeaponData);
  const bool isFixed = bLocked || isAnothers || IsOnLoan(ship);
  // ShowWeapon may just have lit the status, so it is put out afterwards for places that the
  // player can't change: locked ones, another player's, and those of a ship on loan.
  if (isFixed) mStatus.SetActive(false);
  // With kBeginner at 2, a player of military rank 2 sees no red point, and from rank 3 on it
  // shows if a better weapon is found for the place.
  mRedPoint.SetActive(!isFixed && Datas<Player>().MilitaryRank() > int(kBeginner) &&
                      ShipAdvancement::HasBetterWeapon(ship, number));
}

// Shows the weapon that the place is first fitted with, as a preview of what the rank will open.
// Without a row for it, name and icon stay blank and the stars are hidden.
void Item::ShipResearchWeaponItem::ShowLocked() {
  const auto weapon = FindMetaData<StdWeapon>(mWeaponSlot->init_weapon_id);
  const int rank = mWeaponSlot->unlock_rank, stars = weapon ? weapon->weapon_star : 0;
  mWeaponName->text = weapon ? ToText(weapon->name) : "";
  mWeaponIcon->path = weapon ? PathManager::GetItemIconPath(ToText(weapon->icon_id)) : "";
  mStage->spriteName = PlayerShipHelper::SetPartsInfoTyStage(-1, 1);
  mLevelStar.SetActive(stars > 0);
  mLevelStar->spriteName = GameUtil::StarSlotsName(stars);
  mLevelStarSlot.SetActive(false);
  mLevel->text = "";
  mUnlockRank->spriteName = GameUtil::GetWeaponRankSprite(rank, 1);
  mUnlockTitle->text = Localise("ID_JieJieSuo");
}

static bool CanRankUp(const AWeapon& weapon) {
  // A weapon must reach its full level before its next rank is considered. At the highest rank it
  // ends here, so no cost is looked up for a step that doesn't exist.
  if (weapon.Level() < AWeapon::kMaxLevel || weapon.Rank() >= AWeapon::kMaxRank) return false;
  const Cost cost(ShipResearchUtil::GetWarshipWeaponRankupStdExpend(*weapon.GetStdWeapon(), weapon.Rank()));
  return cost && cost.HasItems();
}
void Item::ShipResearchWeaponItem::ShowWeapon(const AWeapon& weapon) {
  const auto row = weapon.GetStdWeapon();
  const int rank = int(weapon.Rank()), stars = row->weapon_star;
  mWeaponName->text = row->name;
  // Replaces the plain tint set by UpdateWeaponInfo, so the name's colour tells the weapon's
  // stars.
  mWeaponName->color = GameUtil::GetShipNameColor(stars);
  mWeaponIcon->path = PathManager::GetItemIconPath(ToText(row->icon_id));
  mLeaf->Show(rank, stars);
  mStage->spriteName = PlayerShipHelper::SetPartsInfoTyStage(rank, stars);
  mLevelStar.SetActive(true);
  mLevelStar->spriteName = GameUtil::StarsName(stars);
  // The row of star slots, sized by maxStar, appears only for weapons whose upStar is at least 1.
  mLevelStarSlot.SetActive(row->upStar >= 1);
  mLevelStarSlot->spriteName = GameUtil::StarSlotsName(row->maxStar);
  mLevel->text = Format("{0}{1}", Localise("ID_Rank_Level"), weapon.Level());
  mStatus.SetActive(CanRankUp(weapon));
}
void Item::ShipResearchWeaponItem::ShowEmpty() {
  constexpr const char* kAnyWeapon = "23104";
  mWeaponName->text = Localise("ID_CanEquip");
  mWeaponIcon->path = PathManager::GetItemIconPath(kAnyWeapon);
  mStage->spriteName = PlayerShipHelper::SetPartsInfoTyStage(-1, 1);
  mLevelStar.SetActive(false);
  mLevelStarSlot.SetActive(false);
  mLevel->text = "";
}
void Item::ShipResearchWeaponItem::OnClickWeaponUpdate() {
  auto& row = Owner<ShipResearchWeaponController>();
  // A mounted weapon is handled first, so it can be opened on another player's ship too. Only then
  // do the checks for a shared ship and a lock decide whether an empty place may be filled.
  if (mWeaponData) return row.onWeapon(SlotNumber());
  if (Datas<Weapons>().ShareData) return;   // another player's ship
  if (bLocked) return ShowToast(Localise("ID_WeaponSlot_Error", mWeaponSlot->unlock_rank));
  row.onFreePlace(SlotNumber());
}

void Item::ShipResearchWeaponItem::OnPressWeapon(SceneObject& pressed, bool isPressed) {
  if (!isPressed) return HideTip();
  if (mWeaponData) return ShowWeaponTip(mWeaponData, pressed);
  // An open place without a weapon has no tip; only a locked one explains what it waits for.
  if (!mWeaponSlot || !bLocked) return;
  const std::string kind = ShipResearchUtil::GetWeaponSlotStr(mWeaponSlot->equip_weapontype_vec_weapontype1);
  TipData tip;
  // Reuses the icon that ShowLocked has put on the cell.
  tip.Tex = mWeaponIcon->path;
  tip.mType = Tip_Auto;
  tip.mSize = 120;
  tip.Name = Localise("ID_WeaponSlot_Title", kind);
  tip.Desc = Localise("ID_WeaponSlot_Condition", kind, mWeaponSlot->unlock_rank);
  ShowTip(tip, &pressed);
}
