// The storage's tab of weapons that no ship carries.
#pragma once
#include "handlers/items/items.h"
#include "ships/storage/StorageTab.h"
#include "ships/storage/StorageWeaponItem.h"

class StorgaeWeaponUILogic : public StorageTab {
 public:
  StorgaeWeaponUILogic();
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct WeaponCell : StorageWeaponItem {
    Click mSelf{this, ".", &WeaponCell::OnClickWeaponItem};
    void OnClickWeaponItem();
  };
  void ShowWeapon(WeaponCell& cell, int row);
  void OnClickWeaponSuit() { OpenByName("WeaponSuitUILogic"); }

  GUIGrid<WeaponCell> mGrid{this, "WeaponBaseGrid", &StorgaeWeaponUILogic::ShowWeapon, "WeaponBaseItem"};
  Click btnWeaponSuit{this, "btnWeaponSuit", &StorgaeWeaponUILogic::OnClickWeaponSuit};
  WhileShown mChanges{this, &StorgaeWeaponUILogic::ReloadDatas, OnReceiveStorageUpdate};
  List<std::uint32_t> mWeaponIds;   // in the order in which they are shown
};

// Weapons in the order of the storage: by ship, kind, stars, rank and level.
List<std::uint32_t> SortedWeaponIds(const List<Ref<AWeapon>>& weapons);
