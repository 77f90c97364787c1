// What screens show of a weapon beside its properties: its slots with their ammunition, and its extra effects.
//   GUIGrid<SlotCell> mBallSlotGrid{this, "BallSlotGrid", "BallSlot"};   fragment `BallPlace`
#pragma once
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapon_slots.h"
#include "handlers/ships/weapons.h"
#include "ships/storage/ArmSummary.h"
#include "ships/storage/cannon_balls_shown.h"
#include "ui/cells/PropertyItem.h"

// A small mark for each opened slot, in lists: `GUIGrid<WeaponSlotStateCell> mSlots{this, "SlotGrid", "SlotItem"};`
class WeaponSlotStateCell : public GUIGridCell {
 public:
  void ReloadData(const Ref<AWeapon::Record>& weapon);   // of the slot that stands at the cell's place
  void SetUnlockEffectVisiable(bool visible) { mUnlockEffect.SetActive(visible); }

 private:
  Child<Sprite> mStateSprite{this, "StateSprite"};
  Node mUnlockEffect{this, "YRLA_ui_WeaponUnlockSlotFrame_huangcao?"};
};
void ShowSlots(GUIGrid<WeaponSlotStateCell>& grid, const AWeapon& weapon, int more = 0);   // and so many that open next

// A slot with what is loaded into it. A touch leads to what fits, or to opening it.
class SlotCell : public GUIGridCell {
 public:
  void Init() override;
  void ReloadData(const Ref<AWeapon::Record>& weapon);
  void ShowUnlockEffect() { Flash(mOpened); }
  void ShowReplaceEffect() { Flash(mReplaced); }

 private:
  void OnClickSlotIcon();
  void OnClickUnlockButton();
  void ShowEmpty();
  void Flash(const Node& effect);
  WeaponSlot Slot() const { return {mWeaponData, std::uint32_t(Index())}; }

  Node mSlotNode{this, "SlotNode"}, mUnlockNode{this, "UnlockNode"};
  Node mLockIcon{this, "LockIcon"}, mAddIcon{this, "AddIcon"}, mUnLockTips{this, "UnLockTips"};
  Child<Texture> mBg{this, "Bg"}, mIcon{this, "SlotNode/Icon"};
  Child<Label> mUnLockLabel{this, "UnLockLabel"};
  GUIGrid<CannonBallPropertyCell> mPropertysGrid{this, "PropertysGrid"};
  Click mClickSp{this, "ClickSp", &SlotCell::OnClickSlotIcon};
  Click mUnlockButton{this, "UnlockButton", &SlotCell::OnClickUnlockButton, "ID_WeaponSlot_OpenNewSlot"};
  Node mOpened{this, "YRLA_ui_yanfa_caowei_kaiqi?"}, mReplaced{this, "YRLA_ui_StorageFrame_tihuan?"};
  Ref<AWeapon::Record> mWeaponData;
};
// All opened slots and the next one to open; hidden when weapons of its kind have no slots. What is loaded or opened
// meanwhile flashes: `Slot<WeaponSlots> mSlots{this, "BallSlotNode"};`
class WeaponSlots : public GUIGridCell {
 public:
  void Show(const AWeapon& weapon);

 private:
  void OnLoaded(const PROTO_WEAPON::TSM_WEAPON_CHANGE_CANNONBALL& msg);
  void OnSlotOpened(const PROTO_WEAPON::TSM_SLOTOPEN& msg);
  GUIGrid<SlotCell> mGrid{this, "BallSlotGrid", "BallSlot"};
  WhileShown mLoads{this, &WeaponSlots::OnLoaded, OnReceiveHandleWeaponChangeCannonBallDelegate};
  WhileShown mOpened{this, &WeaponSlots::OnSlotOpened, OnReceiveHandleWeaponSlotOpenDelegate};
  std::uint32_t mWeaponId = 0;
};

// One extra effect; dark, with the rank that it needs, until the weapon has that.
class WeaponBuffItem : public GUIGridCell {
 public:
  void InitWeaponBuff(const WeaponBuff& buff, std::uint32_t weaponRank);
  void Compare(const WeaponBuff& buff, const WeaponBuff* before);   // marks what is new or better; none: there was none

 private:
  Child<Sprite> mBg{this, "IconBg"}, mLockLV{this, "LockLV"};
  Child<Texture> mBuffIcon{this, "Icon"};
  Child<Label> mBuffDesc{this, "Desc"};
  Node mNew{this, "NewItem"};
};

// What a refit gave a weapon, rare things first, and how good that is; hidden when there was none. Fragment `ArmRefit`.
class WeaponRefitProperties : public GUIGridCell {
 public:
  void Show(const AWeapon& weapon);

 private:
  struct PropertyCell : GUIGridCell {
    Child<Label> mName{this, "PropertyLabel"}, mValue{this, "ValueLabel"};
  };
  GUIGrid<PropertyCell> mPropertys{this, "RefitPropertys", "RefitItem"};
  Child<Label> mScore{this, "RefitPropertyScore?"};
};

// A weapon at the side of her dialogs.
class WeaponSummary : public ArmSummary {
 public:
  void Show(const AWeapon& weapon, int owned = 1);
};

void ShowWeaponTip(const Ref<AWeapon>& weapon, SceneObject& pressed);   // explains one that is held down

// What she does, and her extra effects. Fragment `ArmFigures`.
class WeaponFigures : public GUIGridCell {
 public:
  void Show(AWeapon& weapon, bool showsNext = false);         // showsNext: and what the next level adds
  void Compare(AWeapon& weapon, const Ref<AWeapon>& other);   // and how much better it is; none: there is no other
  void ShowRaised(AWeapon& weapon, AWeapon& before);          // what it becomes, with all effects that it can have
  void PlayAnimation();                                       // it has just grown

 private:
  void ShowCompared(AWeapon& weapon, const Ref<AProperty>& other);
  void ShowBuffs(const AWeapon& weapon);
  GUIGrid<PropertyItem> mPropertyList{this, "Propertys", "PropertyItem"};
  GUIGrid<WeaponBuffItem> mBuffItems{this, "Buffs", "BuffItem"};
};
