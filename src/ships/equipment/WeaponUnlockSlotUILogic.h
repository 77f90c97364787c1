// Opens a slot for special ammunition on a weapon. It takes other weapons, and keys in place of some of them. Opened
// with a WeaponSlot.
#pragma once
#include "data/global/ships/weapon_slots.h"
#include "handlers/items/items.h"
#include "handlers/ships/weapons.h"
#include "ships/storage/weapon_cells.h"
#include "ui/common/PopUp.h"

// Puts together the payment for a weapon slot: candidates on one side, the places to be filled on
// the other, and the keys beside them. Cells pass a weapon's id to the window, which alone changes
// the payment and redraws. The payment lives in mChosen and mKeyCount, is measured against mNeeded
// and starts empty at each opening. Storage updates reload the window, and the server's answer can
// close it.
class WeaponUnlockSlotUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  // The look that three kinds of cell share; they add their own nodes and clicks to it.
  struct WeaponFace : GUIGridCell {
    void Show(const AWeapon& weapon, int more = 0);   // places than are open
    Child<Sprite> mStage{this, "WeaponStage"}, mStars{this, "StageStar"}, mShipType{this, "Shiptype"};
    Child<Texture> mIcon{this, "WeaponIcon"};
    Child<Label> mName{this, "WeaponName"};
    GUIGrid<WeaponSlotStateCell> mSlots{this, "SlotGrid", "SlotItem"};
  };
  struct WeaponCell : WeaponFace {
    void ReloadData(const AWeapon& weapon);
    Node mAboard{this, "SelectEquip"};
    Child<Label> mEquipLabel{this, "EquipLabel", "ID_NavalPort_WeaponUpSelectEquip"}, mShipName{this, "ShipName"};
  };
  struct WeaponCostCell : WeaponFace {
    void ReloadData(const Ref<AWeapon>& weapon, bool isKey);   // none: an empty place, or one that a key fills
    // A tap on a weapon in the payment takes it back out.
    void OnClick() { Owner<WeaponUnlockSlotUILogic>().OnCancelSelectWeapon(mWeaponId); }
    Node mEmpty{this, "Empty"}, mMask{this, "Mask"}, mWeapon{this, "WeaponItem"};
    Click mTouch{this, ".", &WeaponCostCell::OnClick};
    // An id and not a place, since the weapons behind move up when one is taken out.
    std::uint32_t mWeaponId = 0;
  };
  struct WeaponSelectCell : WeaponFace {
    void OnClick() { Owner<WeaponUnlockSlotUILogic>().OnSelectWeapon(mWeaponId); }
    Node mSelected{this, "Selected"};
    Click mTouch{this, ".", &WeaponSelectCell::OnClick};
    // Set by ShowCandidate whenever the row is drawn.
    std::uint32_t mWeaponId = 0;
  };
  // Used twice, for the keys still in hand and for those put in.
  struct WeaponCommonProp : GUIGridCell {   // the keys
    void ReloadData(int item, std::uint32_t count);
    Node mThere{this, "WeaponItem"};
    Child<Sprite> mStage{this, "WeaponStage"};
    Child<Label> mName{this, "WeaponName"}, mCount{this, "WeaponCount"};
    Child<Texture> mIcon{this, "WeaponIcon"};
  };
  struct Key {
    int item = 0;   // of StdItem_Stuff; 0: none would do
    std::uint32_t held = 0;
  };

  // Asks the storage on each call, so the count held is current and need not be kept in a member.
  Key KeyOfSlot() const;
  List<Ref<AWeapon>> WeaponsToSpend() const;
  // Stops at 0, so callers can test for a full payment by comparing with 0.
  std::uint32_t Free() const;   // places that nothing fills yet
  void ShowCost();
  void ShowCandidate(WeaponSelectCell& cell, int row);
  void OnSelectWeapon(std::uint32_t weapon);
  void OnCancelSelectWeapon(std::uint32_t weapon);
  void OnClickBtnAddCommonProp();
  void OnClickBtnRemoveCommonProp();
  void OnClickOptionButton();
  void OnOpened(const PROTO_WEAPON::TSM_SLOTOPEN& opened);

  Child<Label> mTitle{this, "TitleLabel", "ID_WeaponSlot_SelectWeapon"};
  Slot<WeaponCell> mTargetItem{this, "TargetItem"};
  GUIGrid<WeaponCostCell> mCostGrid{this, "DestGrid", "WeaponCostItem"};
  // Rows are indexes into mWeapons, so ReloadDatas sets that list before it fills this grid.
  GUIGrid<WeaponSelectCell> mSourceGrid{this, "SourceGrid", &WeaponUnlockSlotUILogic::ShowCandidate,
                                        "WeaponSelectItem"};
  Child<Label> mEmpty{this, "SourceEmptyLabel", "ID_WeaponSlotUnlock_EmptyTips"},
      mTips1{this, "Tips1", "ID_WeaponSlot_OpenTip1"}, mTips2{this, "Tips2", "ID_WeaponSlot_OpenTip2"},
      mCounter{this, "Tips3"};
  Slot<WeaponCommonProp> mKeys{this, "ItemCommonProp"}, mSpentKeys{this, "CostItemCommonProp"};
  Click mRemove{this, "btnRemove", &WeaponUnlockSlotUILogic::OnClickBtnRemoveCommonProp,
                "ID_WeaponSlotUnlock_btnRomoveCommonProp"},
      mAdd{this, "btnAdd", &WeaponUnlockSlotUILogic::OnClickBtnAddCommonProp, "ID_WeaponSlotUnlock_btnAddCommonProp"},
      mOpButton{this, "OpButton", &WeaponUnlockSlotUILogic::OnClickOptionButton, "ID_WeaponSlot_Open"},
      mClose{this, "CloseButton", &WeaponUnlockSlotUILogic::Close};
  // Shown once Free() is 0, that is, when weapons and keys together fill the places.
  Node mReady{this, "YRLA_ui_WeaponUnlockSlotFrame_kaiqianniu"};
  WhileShown mChanges{this, &WeaponUnlockSlotUILogic::ReloadDatas, OnReceiveStorageUpdate};
  WhileShown mOpened{this, &WeaponUnlockSlotUILogic::OnOpened, OnReceiveHandleWeaponSlotOpenDelegate};

  WeaponSlot mSlot;
  // Worked out in OnOpen and left alone after that; weaponNum is the number of places to fill.
  WeaponSlotHelper::WeaponSlotUnlockItem mNeeded;
  // Built anew by ReloadDatas, so a row number holds only until the next reload.
  List<Ref<AWeapon>> mWeapons;   // that may be spent
  // No id stands here twice, because choosing a weapon again removes it.
  List<std::uint32_t> mChosen;   // WeaponIDs, in the order of choice
  // Together with the size of mChosen it stays within mNeeded.weaponNum, which ShowCost relies on
  // when it subtracts it.
  std::uint32_t mKeyCount = 0;   // in place of weapons
};
