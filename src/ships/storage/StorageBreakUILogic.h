// Breaks up many weapons at once: the player ticks them, one by one or by their stars, and sees what they give.
#pragma once
#include "handlers/items/items.h"
#include "ships/storage/StorageTab.h"
#include "ships/storage/StorageWeaponItem.h"
#include "ships/storage/WeaponReturns.h"

// What was chosen, and what it turns into.
class StorageWeaponsBreakDialog : public Screen {
 public:
  // Opens the dialog for these ids and has mReturns work out the offer. The weapons should still
  // be in the store, or the next storage update closes it again.
  void ShowWeaponsBreakDialog(const List<std::uint32_t>& weapons);

 private:
  // mReturns got the ids through Offer, so Offer has to come before this.
  void OnClickBreakButton() { mReturns->Break(); }
  void OnChange();   // closes when they are gone
  void ShowWeapon(GainCell& cell, int row);

  Child<Label> mTitleLabel{this, "TitleLabel", "ID_WeaponBreak_ChoosenWeapons"},
      mSelectItemLabel{this, "SelectItemLabel"};
  GUIGrid<GainCell> mWeaponGrid{this, "WeaponGrid", &StorageWeaponsBreakDialog::ShowWeapon};
  Slot<WeaponReturns> mReturns{this, "."};
  Click mBreakAllButton{this, "BreakAllButton", &StorageWeaponsBreakDialog::OnClickBreakButton,
                        "ID_WeaponBreak_StartBreak"};
  Click mCloseButton{this, "CloseBreakButton", &StorageWeaponsBreakDialog::Close};
  WhileShown mChanges{this, &StorageWeaponsBreakDialog::OnChange, OnReceiveStorageUpdate};
  // The rows of mWeaponGrid are positions in this list.
  List<std::uint32_t> mWeapons;
};

class StorageBreakUILogic : public StorageTab {
 public:
  StorageBreakUILogic();
  void OnClose() override { Close(); }   // back to the storage
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  // A click ticks the weapon through the owner, while a press shows its tip.
  struct WeaponBreakItem : StorageWeaponItem {
    void Init() override;
    void OnPress(SceneObject& pressed, bool isPressed);
    Node mTick{this, "Info"};
    Click mSelf{this, ".", &WeaponBreakItem::OnClick};
    void OnClick() { Owner<StorageBreakUILogic>().Select(GetItemId()); }
  };
  // The cell's index is itself the number of stars, so the order of the cells must not change.
  struct WeaponBreakSelectItem : GUIGridCell {   // 0: all; else so many stars
    Child<Label> mTitle{this, "Label"};
    Child<Sprite> mTick{this, "Info"};
    Click mSelf{this, ".", &WeaponBreakSelectItem::OnClick};
    void OnClick() { Owner<StorageBreakUILogic>().OnClickSelectType(Index()); }
  };
  void ShowWeapon(WeaponBreakItem& cell, int row);
  // Select and OnClickSelectType both end here, so a changed tick and the count are drawn
  // together.
  void ShowSelected();
  void Select(std::uint32_t weaponId);
  void OnClickSelectType(int stars);
  void OnClickBreakButton();

  Child<Label> mTitle{this, "Title", "ID_Weapon_decomposition"}, mBreakCount{this, "BreakButton/Count"},
      mSkinMoney{this, "UserSkinMoney/Count"};
  GUIGrid<WeaponBreakSelectItem> mSelectGrid{this, "SelectGrid", "Filter_SelectItem_Button"};
  GUIGrid<WeaponBreakItem> mWeaponGrid{this, "WeaponBaseGrid", &StorageBreakUILogic::ShowWeapon, "WeaponBaseItem"};
  Click mBreakButton{this, "BreakButton", &StorageBreakUILogic::OnClickBreakButton};
  Click mCloseButton{this, "CloseButton", &StorageBreakUILogic::Close};
  Part<StorageWeaponsBreakDialog> mWeaponsBreakDialog{this, "WeaponsBreakDialog"};
  // Once weapons are broken up, the update takes them out of the list, and the ticks go with them.
  WhileShown mChanges{this, &StorageBreakUILogic::ReloadDatas, OnReceiveStorageUpdate};

  // These are ids and not weapons, so each use looks the weapon up again and may find it gone. The
  // ticked ones are always among the listed, since a changed list clears them.
  List<std::uint32_t> mWeaponIds, mSelected;   // listed; ticked
  // Holds values from 1 to 6, each at most once; 0 is never stored, as choosing all puts in the
  // six values.
  List<int> mStars;                            // whose weapons were ticked together
};
