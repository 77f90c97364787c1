// Another weapon for a place aboard: what is there now, and beside it all that lie free, each compared with it. Shown
// with a WeaponPlace: `Page<ShipWeaponReplaceUILogic> mWeapons{this, "OtherSub"};`
#pragma once
#include "data/global/ships/weapon_places.h"
#include "handlers/ships/warships.h"
#include "handlers/ships/weapons.h"
#include "ships/equipment/ReplaceOffer.h"
#include "ships/storage/weapon_cells.h"

// A page inside another screen, with one cell for the mounted weapon and a grid for the offers. A
// cell knows its weapon but leaves the request to this class, which keeps the place, the offers
// and the cell that was clicked. The result of an exchange has a subscription of its own, because
// it brings effects, while changes to weapons or ship just reload.
class ShipWeaponReplaceUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnClose() override { GetOwner()->OnClose(); }   // the frame leads back
  void ReloadDatas() override;

 private:
  class WeaponRelpaceItem : public ReplaceOffer {
   public:
    void UpdateWeapon(const Ref<AWeapon>& weapon, const WeaponPlace& place);   // none: the place is empty

   private:
    void OnClickReplaceWeapon();
    Child<Label> mLevel{this, "WeaponLV"}, mMaxLevel{this, "WeaponMaxLV"};
    Child<Sprite> mStarSlot{this, "StarSlot"};
    GUIGrid<WeaponSlotStateCell> mSlots{this, "SlotGrid", "SlotItem"};
    Slot<WeaponFigures> mFigures{this, "."};
    Slot<WeaponRefitProperties> mRefit{this, "RefitProperty"};
    Click mChange{this, "ChangeButton", &WeaponRelpaceItem::OnClickReplaceWeapon, "ID_ReplaceButton"};
    // What the cell showed last; a click on its button asks for this weapon. Empty for a place
    // without one.
    Ref<AWeapon> mWeapon;
  };
  // The row is an index into mOffers, so that list must be set before the grid is filled.
  void ShowOffer(WeaponRelpaceItem& cell, int row) { cell.UpdateWeapon(mOffers[row], mPlace); }
  void Replace(const AWeapon& weapon, WeaponRelpaceItem& cell);
  void OnEquipSlotChangeWeaponResult();

  Slot<WeaponRelpaceItem> mMounted{this, "WeaponItemOwn"};
  GUIGrid<WeaponRelpaceItem> mItems{this, "WeaponGrid", &ShipWeaponReplaceUILogic::ShowOffer, "WeaponItem"};
  Node mCompared{this, "YRLA_fx_ui_wuqiduibi"};
  // Runs ReloadDatas itself before the effects, so it does not depend on the other subscription
  // having come first.
  WhileShown mResults{this, &ShipWeaponReplaceUILogic::OnEquipSlotChangeWeaponResult,
                      OnDelegateReceiveEquipSlotChangeWeaponResult};
  WhileShown mChanges{this, &ShipWeaponReplaceUILogic::ReloadDatas, OnDelegateReceiveWeaponListUpdate,
                      OnDelegateReceiveWarShipUpdate};

  WeaponPlace mPlace;
  List<Ref<AWeapon>> mOffers;
  // Weak, because the grid owns its cells and one may be gone when the result arrives; it is
  // tested before use. It marks the cell for the effect, not the weapon.
  Weak<WeaponRelpaceItem> mChosen;
  // Above 0 while a result is awaited, and -1 otherwise.
  int mSound = -1;
};
