// One weapon hands its properties to another of its kind, which loses those that it had.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "ships/refit/RefitCell.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

// Keeps two weapons by id and draws each on a side. A Side holds no id: its buttons pass the Side
// itself to Choose or Remove, and IdOf turns it into mSource or mTarget. The rules give the price
// and the kind of weapon that may be chosen. Changes of storage or currency reload the panel while
// it is shown.
class WeaponPropertyTransferPanel : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void Begin(std::uint32_t source);   // and nobody takes them yet
  void ReloadDatas() override;
  // 0 is refused first, since a side that is still empty holds 0 too and would match.
  bool Concerns(std::uint32_t weapon) const { return weapon && (weapon == mSource || weapon == mTarget); }

 private:
  struct Side : GUIGridCell {
    void Show(const Ref<AWeapon>& weapon);   // none: still to be chosen
    void OnAdd() { Owner<WeaponPropertyTransferPanel>().Choose(*this); }
    void OnReduce() { Owner<WeaponPropertyTransferPanel>().Remove(*this); }
    Node mChosen{this, "Chosen"};
    Child<Label> mTitle{this, "SideTitle"}, mName{this, "Name"}, mLevel{this, "Level"}, mScore{this, "Score"},
        mTips{this, "Tips"};
    Child<Texture> mIcon{this, "Icon"};
    GUIGrid<RefitCell> mPropertys{this, "Propertys", "PropertyCell"};
    Click mAdd{this, "Add", &Side::OnAdd}, mReduce{this, "Reduce", &Side::OnReduce};
  };
  // Goes by address, so it needs one of the panel's own two sides; a copy of the source side would
  // count as the target.
  std::uint32_t& IdOf(const Side& side) { return &side == &*mSourceSide ? mSource : mTarget; }
  void Choose(const Side& side);
  void Remove(const Side& side);
  Cost Price() const;
  void OnTransferButton();
  void Transfer();

  Slot<Side> mSourceSide{this, "NewPropertyBG"}, mTargetSide{this, "OldPropertyBG"};
  Child<Label> mCostTitle{this, "CostTitle", "ID_StdWeaponChange_Consume2"};
  GUIGrid<CostCell> mItemGrid{this, "ItemGrid", "ItemCell"};
  Click mTransferButton{this, "TransferButton", &WeaponPropertyTransferPanel::OnTransferButton,
                        "ID_StdWeaponChange_Shift"};
  WhileShown mStock{this, &WeaponPropertyTransferPanel::ReloadDatas, OnReceiveStorageUpdate,
                    OnDelegateReceiveUpdateCurrencyInfo};
  std::uint32_t mSource = 0, mTarget = 0;   // WeaponID
  Row<StdWeaponChange> mRules;              // of the weapon that was chosen last
};
