// The player chooses one of his weapons, for a recast or for the arsenal:
//   Open<NavalPortWeaponUpSelectUILogic>(WeaponChoice{WeaponChoice::HandsOn, [](std::uint32_t weaponId) { … }});
#pragma once
#include <functional>

#include "ships/storage/StorageTab.h"
#include "ships/storage/StorageWeaponItem.h"

// Carries a request for one weapon to the popup below, which answers through onChosen with the
// weapon's id. The purpose decides which weapons are listed and which texts are shown; from is
// needed for TakesOver. A touch on a row just moves the choice, and the select button confirms it.
// Closing the popup in another way makes no call, so an opener can't count on an answer.
struct WeaponChoice {
  enum Purpose { Upgrade, HandsOn, TakesOver };   // the last two of a recast
  Purpose purpose = Upgrade;
  std::function<void(std::uint32_t weaponId)> onChosen;
  std::uint32_t from = 0;   // the weapon whose levels it takes over
};

class NavalPortWeaponUpSelectUILogic : public StorageTab {
 public:
  NavalPortWeaponUpSelectUILogic();
  bool IsHidePreUI() const override { return false; }
  void OnClose() override { Close(); }
  void OnOpen(const Any& param) override;   // a WeaponChoice
  void ReloadDatas() override;
  void OnClickSelectWeapon(std::uint32_t weapon);

 private:
  struct WeaponUpSeletctItem : StorageWeaponItem {
    void Init() override;
    void UpdateItem(const Ref<AWeapon>& weapon, bool isChosen);
    void OnClickSelectWeaponUp() { Owner<NavalPortWeaponUpSelectUILogic>().OnClickSelectWeapon(GetItemId()); }
    void OnPressWeapon(SceneObject& pressed, bool isPressed);
    Node mEquip{this, "Equip"}, mSelect{this, "Select"};
    Child<Label> mShipName{this, "ShipName"};
    Click mSelf{this, ".", &WeaponUpSeletctItem::OnClickSelectWeaponUp};
  };
  void ShowWeapon(WeaponUpSeletctItem& cell, int row);
  bool Suits(const AWeapon& weapon) const;
  void OnClickSelectButton();

  Child<Label> mTitle{this, "ShipTitle", "ID_NavalPort_WeaponUpSelectWeapon"}, mDesc{this, "SelectWeaponDescLabel"},
      mNoneLabel{this, "NotWeaponLabel"};
  Node mHave{this, "HaveWeapon"}, mNone{this, "NotWeapon"};
  // Fill gets just a count; ShowWeapon is called back for the content of a row.
  GUIGrid<WeaponUpSeletctItem> mGrid{this, "WeaponBaseGrid", &NavalPortWeaponUpSelectUILogic::ShowWeapon, "WeaponItem"};
  Slot<WeaponFigures> mInfo{this, "SelectInfo"};
  Click mSelectButton{this, "SelectButton", &NavalPortWeaponUpSelectUILogic::OnClickSelectButton};
  Click mCloseButton{this, "CloseButton", &NavalPortWeaponUpSelectUILogic::Close};
  WeaponChoice mChoice;
  // ShowWeapon reads this by row number, so a change to it needs a new fill of the grid.
  List<Ref<AWeapon>> mWeapons;
  // An id and not a row, so that it outlasts a new sort; 0 means none.
  std::uint32_t mChosen = 0;
};
