// One of the player's weapons is chosen, to hand on her properties or to take others: pushed with a RefitChoice.
#pragma once
#include <functional>

#include "data/global/ships/weapon_refits.h"
#include "ui/framework/screen.h"

struct RefitChoice {
  Row<StdWeaponChange> rules;    // of their kind
  bool isRefitted = false;       // only those that have properties
  List<std::uint32_t> ignored;   // WeaponIDs
  std::function<void(std::uint32_t weaponId)> onChosen;
};

class SelectRefitWeaponUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct PropertyLabel : GUIGridCell {
    Child<Label> mText{this, "."};
  };
  struct WeaponCell : GUIGridCell {
    void OnSelect() { Owner<SelectRefitWeaponUILogic>().Choose(weapon); }
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mName{this, "Name"}, mRank{this, "Rank"}, mLevel{this, "Level"}, mScore{this, "RefitPropertyScore"};
    GUIGrid<PropertyLabel> mPropertys{this, "Propertys", "PropertyDesc"};
    Click mSelf{this, ".", &WeaponCell::OnSelect};
    std::uint32_t weapon = 0;
  };
  void Show(WeaponCell& cell, int row);
  void Choose(std::uint32_t weapon);

  Child<Label> mTitle{this, "TitleLabel", "ID_StdWeaponChange_ChooseTargetWeapon"}, mHelp{this, "HelpLabel"};
  GUIGrid<WeaponCell> mWeapons{this, "Grid", &SelectRefitWeaponUILogic::Show, "WeaponCell"};
  Click mCloseButton{this, "CloseButton", &SelectRefitWeaponUILogic::Close};
  RefitChoice mChoice;
  List<Ref<AWeapon>> mOffers;
};
