// The arsenal's recast: one weapon gives its rank and level to another.
#pragma once
#include "data/global/items/cost.h"
#include "handlers/items/items.h"
#include "handlers/ships/weapons.h"
#include "ships/storage/weapon_cells.h"
#include "ui/framework/screen.h"

// Holds the page on which one weapon is chosen on the left and another on the right before a
// recast. Both sides are the same kind of cell and hand their clicks to the screen, which keeps
// the two ids and redraws everything from them. Server results and storage changes are listened to
// through the WhileShown members.
class RecastUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Side : GUIGridCell {
    void Show(const Ref<AWeapon>& weapon);   // none: it is still to be chosen
    Child<Label> mTitle{this, "PleaseSelectWeapon"}, mLevel{this, "WeaponLevel"};
    Node mNull{this, "Null"}, mHave{this, "Have"};
    Child<Texture> mIcon{this, "StuffIcon"};
    Child<Sprite> mRank{this, "WeaponRank"};
    // Show turns on exactly one of these two nodes, so an empty side and a filled one both lead to
    // the same choice.
    Click mChoose{this, "Null", &Side::OnChoose}, mChange{this, "Have", &Side::OnChoose};
    // The cell passes itself, because the screen tells left from right by comparing its address
    // with that of mLeft.
    void OnChoose() { Owner<RecastUILogic>().OnClickSelectWeapon(*this); }
  };
  struct RecastlMaterialItem : GUIGridCell {
    void RefreshMaterial(const CostItem& item);
    Child<Label> mName{this, "Name"}, mCount{this, "Count"};
    Child<Texture> mStuffIcon{this, "StuffIcon"};
  };
  void OnClickSelectWeapon(const Side& side);
  void OnRecastl();
  void OnClickHelpButton();
  void OnRecast();
  void Reset();

  Child<Label> mTitle{this, "Title", "ID_StdWeaponRecoin_Chongzhu001"},
      mHelp{this, "help", "ID_StdWeaponRecoin_Chongzhu006"}, mUp{this, "LabelUp", "ID_StdWeaponRecoin_Chongzhu008"},
      mDown{this, "LabelDown", "ID_StdWeaponRecoin_Chongzhu009"};
  Slot<Side> mLeft{this, "SelectWeapon1"}, mRight{this, "SelectWeapon2"};
  GUIGrid<RecastlMaterialItem> mCosts{this, "RecastGrid", "RecastlItem"};
  Node mFlicker{this, "FlickerEffects"};
  Click mRecast{this, "RecastlButton", &RecastUILogic::OnRecastl, "ID_StdWeaponRecoin_Chongzhu001", "SLGClick"};
  Click mHelpButton{this, "HelpButton", &RecastUILogic::OnClickHelpButton};
  Click mCloseButton{this, "CloseButton", &RecastUILogic::Close, nullptr, "SLGClick"};
  WhileShown mResults{this, &RecastUILogic::OnRecast, OnDelegateReceiveWeaponRecoinSuccess};
  WhileShown mChanges{this, &RecastUILogic::ReloadDatas, OnReceiveStorageUpdate};
  // 0 means that nothing is chosen. A new mFrom sets mTo back to 0.
  std::uint32_t mFrom = 0, mTo = 0;   // WeaponID
};
