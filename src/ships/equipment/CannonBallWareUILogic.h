// Special ammunition for a slot of a weapon: what is loaded, what else fits, and the other slots. Opened with a
// WeaponSlot.
#pragma once
#include "data/global/ships/weapon_slots.h"
#include "handlers/ships/weapons.h"
#include "ships/storage/weapon_cells.h"
#include "ui/common/PopUp.h"

class CannonBallWareUILogic : public PopUp {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct BallRow : GUIGridCell {
    void Show(const CannonBallStack& ball, bool isLoaded, bool isFull);   // isFull: another one lies in the slot
    void OnClickOpButton() { Owner<CannonBallWareUILogic>().Load(mLoaded.IsActive() ? 0 : mItem->BallId()); }
    Node mLoaded{this, "SelectSp"};
    Slot<CannonBallCell> mItem{this, "Item"};
    CannonBallProperties mPropertys{this, "PropertysGrid"};
    Click mButton{this, "OpButton", &BallRow::OnClickOpButton};
  };
  struct SlotIcon : GUIGridCell {
    void Show(const WeaponSlot& slot, bool isChosen);
    void OnClickSlotIcon() { Owner<CannonBallWareUILogic>().ChooseSlot(std::uint32_t(Index())); }
    Child<Texture> mBg{this, "Bg"}, mIcon{this, "Icon"};
    Node mLock{this, "LockIcon"}, mAdd{this, "AddIcon"}, mChosen{this, "YRLA_ui_StorageFrame_tihuan_xuanzhong"};
    Click mTouch{this, "ClickSp", &SlotIcon::OnClickSlotIcon};
  };
  void Load(int ball);   // 0: unloads what is there
  void ChooseSlot(std::uint32_t slot);

  Slot<WeaponSummary> mInfo{this, "WeaponNode"};
  Slot<WeaponFigures> mFigures{this, "Figures"};
  GUIGrid<SlotIcon> mSlots{this, "WeaponSlotGrid"};
  GUIGrid<BallRow> mBalls{this, "CannonBallGrid"};
  Slot<CannonBallTypeChoice> mKind{this, "."};
  Click mClose{this, "Mask", &CannonBallWareUILogic::Close};
  WeaponSlot mSlot;
};
