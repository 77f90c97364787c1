// Rolls other properties for the weapon. What she has counts until the player replaces it.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "ships/refit/RefitCell.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

// Shows a weapon's present properties beside the rolled ones, and lets the player lock some before
// rolling again. WeaponRefitUILogic drives it from outside: ShowAnew runs when the refit tab opens
// and after the properties have changed, ShowRolled after a roll has been answered. Both need the
// owner's weapon to be set first. The locks are the panel's own state, and the price follows the
// stock by itself while the panel is shown.
class WeaponRefitPanel : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowAnew();   // without locks
  void ReloadDatas() override;
  // Runs half a second after the answer to a roll. A roll leaves the present properties as they
  // are, so the locks still fit them and the player can roll again with the same ones.
  void ShowRolled();   // the new properties alone: locks stay
  void OnLock(int place);

 private:
  Row<StdWeaponChange> Rules() const;
  RefitProperties Now() const;
  RefitProperties Rolled() const;
  void ShowLocks();
  void ShowPrice();
  void OnRefitButton();
  const char* QuestionBefore() const;   // a roll would lose something; none: the player needn't be asked
  void Roll();
  void OnReplaceOldProperty();
  void Replace();

  Child<Label> mWeaponTitle{this, "WeaponTitle", "ID_StdWeaponChange_CurrentWeapon"}, mWeaponName{this, "WeaponName"},
      mWeaponLevel{this, "WeaponLevel"};
  Child<Texture> mWeaponIcon{this, "WeaponIcon"};
  Child<Sprite> mWeaponStar{this, "WeaponStar"};
  Child<Label> mOldTitle{this, "OldTitle", "ID_StdWeaponChange_OrigProp"},
      mNewTitle{this, "NewTitle", "ID_StdWeaponChange_NewProp1"}, mOldScore{this, "OldScore"},
      mNewScore{this, "NewScore"}, mNone{this, "OldPropertyTips1", "ID_StdWeaponChange_ShowProp1"},
      mMostLocks{this, "OldPropertyTips2"}, mNoneRolled{this, "NewPropertyTips1", "ID_StdWeaponChange_ShowProp3"},
      mNewTips{this, "NewPropertyTips2", "ID_StdWeaponChange_ShowProp4"},
      mCostTitle{this, "CostTitle", "ID_StdWeaponChange_Consume1"}, mSkip{this, "Skip", "ID_WeaponChangeItemSkip"};
  GUIGrid<RefitCell> mOldPropertys{this, "OldPropertys", "PropertyCell"},
      mNewPropertys{this, "NewPropertys", "PropertyCell"};
  Node mHoist{this, "Hoist"};
  GUIGrid<CostCell> mItemGrid{this, "ItemGrid", "ItemCell"};
  Child<Toggle> mToggle{this, "Toggle"};
  Click mRefitButton{this, "RefitButton", &WeaponRefitPanel::OnRefitButton, "ID_StdWeaponChange_Button"};
  Click mReplaceOldProperty{this, "ReplaceOldProperty", &WeaponRefitPanel::OnReplaceOldProperty,
                            "ID_StdWeaponChange_OrigPropChange"};
  // These messages change what the player can pay, not the weapon, so they lead to the price and
  // leave the locks alone.
  WhileShown mStock{this, &WeaponRefitPanel::ShowPrice, OnReceiveStorageUpdate, OnDelegateReceiveUpdateCurrencyInfo};
  List<std::uint32_t> mLocks;   // by Index
};
