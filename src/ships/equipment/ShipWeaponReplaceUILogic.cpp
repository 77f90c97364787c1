// Compares weapons, and mounts the one that the player likes.
#include "ships/equipment/ShipWeaponReplaceUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/queries.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// Lists the weapons that could go into a place, compares them with the mounted one and asks the
// server for the exchange. ReloadDatas collects the offers before it fills the grid, because the
// cells read them by row. Replace notes the cell and the sound and sends the request; the display
// changes when the result arrives, and the effects follow the reload. The mounted weapon and the
// offers use the same kind of cell, filled by UpdateWeapon.
const TemplateOf<ShipWeaponReplaceUILogic> kTemplate{"ShipResearchFrameSub/ShipWeaponReplaceSub"};

void ShipWeaponReplaceUILogic::OnOpen(const Any& param) {
  if (const auto* place = param.TryGet<WeaponPlace>()) mPlace = *place;
}
void ShipWeaponReplaceUILogic::ShowUI(const Any& param) {
  mSound = -1;
  Screen::ShowUI(param);
  mCompared.SetActive(false);
}

void ShipWeaponReplaceUILogic::ReloadDatas() {
  // Without a place there is nothing to compare, and the lines below would have no ship to ask.
  if (!mPlace) return;
  mMounted->UpdateWeapon(mPlace.Weapon(), mPlace);
  mOffers = WeaponsFor(mPlace);
  mItems.Fill(mOffers.size());
}

void ShipWeaponReplaceUILogic::Replace(const AWeapon& weapon, WeaponRelpaceItem& cell) {
  constexpr int kFitted = 50;   // of StdUiSound
  mChosen = &cell;
  mSound = kFitted;
  OnSendToServerEquipSlotChangeWeapon(mPlace.slot, weapon.WeaponID(), mPlace.ship->StdWarshipID());
}
// Reloads first, so that the effects play over cells that show the new state. The sound is used up
// by the exchange, and a result that was not asked for here brings none.
void ShipWeaponReplaceUILogic::OnEquipSlotChangeWeaponResult() {
  ReloadDatas();
  if (mSound > 0) UISoundPlayer::PlayUISound(std::exchange(mSound, -1));
  mMounted->PlayEffect();
  if (mChosen) mChosen->PlayEffect();
  mCompared.SetActive(false);
  // Switched off and back on 0.2 seconds later, so that the effect starts anew even if it was
  // still showing from the last exchange.
  RegisteAndStartTimer(0.2f, {this, [this] { mCompared.SetActive(true); }});
}

// One weapon

static std::string LevelText(int level, int stars) {
  return Format("{0}{1}{2}", PlayerShipHelper::GetRankColor(level, stars, 0), Localise("ID_Rank_Level"), level);
}
void ShipWeaponReplaceUILogic::WeaponRelpaceItem::UpdateWeapon(const Ref<AWeapon>& weapon, const WeaponPlace& place) {
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  const auto ship = place.Ship()->GetStdWarship();
  const Ref<AWeapon> mounted = place.Weapon();
  // Also true when both are empty, but then there is no row and the method returns before using
  // it.
  const bool isMounted = weapon == mounted;
  // Comes before the early return, so that the cell of an empty place is hidden. A weapon without
  // a row leaves its cell visible with its earlier content.
  SetRootActive(bool(weapon));
  mWeapon = weapon;
  if (!row) return;
  const int stars = row->weapon_star;
  ShowThing({.name = ToText(row->name),
             .icon = PathManager::GetItemIconPath(ToText(row->icon_id)),
             .rank = int(weapon->Rank()),
             .stars = stars,
             .highestRank = AWeapon::kMaxRank,
             .isMounted = isMounted,
             .isSuitable = isMounted || !ship || SuitsStars(*row, *ship)});
  mName->color = GameUtil::GetShipNameColor(stars);
  mLevel->text = LevelText(int(weapon->Level()), stars);
  // The highest level depends on the rank and is read from the column with that number: rank 3
  // reads max_level3.
  mMaxLevel->text = LevelText(NumberedColumn(row, "max_level", int(weapon->Rank())), stars);
  mStarSlot.SetActive(row->upStar >= 1);
  mStarSlot->spriteName = GameUtil::StarsName(row->maxStar);
  ShowSlots(mSlots, *weapon);
  // The mounted weapon gets nothing to be compared with, as it would be measured against itself.
  mFigures->Compare(*weapon, isMounted ? nullptr : mounted);
  mRefit->Show(*weapon);
}
void ShipWeaponReplaceUILogic::WeaponRelpaceItem::OnClickReplaceWeapon() {
  // An unsuitable weapon stays in the list, and the refusal comes with the click.
  if (!IsSuitable()) return ShowToast(Localise("ID_WeaponCanNotChangeTips"));
  Owner<ShipWeaponReplaceUILogic>().Replace(*mWeapon, *this);
}
