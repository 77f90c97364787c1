// The frame of the pets' screens: its tabs, and what the player can pay with.
#pragma once
#include "crew/pets/PetWarehouseUILogic.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "ui/cells/PlayerGoldDimaondUI.h"

class PetUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void ShowUI(const Any& Param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  struct PetButton : GUIGridCell {
    Child<Sprite> mButtonBg{this, "ButtonBg"};
    Node mRedPoint{this, "RedPoint"};
    Child<Label> mLabel{this, "Label"};
  };
  void OnClickPetButton() {}   // the pets at home are there already
  void OnClickShopButton();
  void OnClickFreeButton();
  void OnClickPackButton();
  void OnClickHandbookButton();
  void OnClickHelpButton();
  void OnPressIntegralBtn(SceneObject& pressed, bool isPressed);
  void OnPressStarBtn(SceneObject& pressed, bool isPressed);

  Child<Label> mTitle{this, "Title", "ID_PetTitle"};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Node mIntegralBtn{this, "Integral"}, mStarBtn{this, "Star"};
  Child<Label> mIntegral{this, "Integral/Count"}, mStar{this, "Star/Count"};
  Slot<PetButton> mPetButtons[5]{
      {this, "PetButton"}, {this, "ShopButton"}, {this, "FreeButton"}, {this, "PackButton"}, {this, "HandbookButton"}};
  Click mPet{this, "PetButton", &PetUILogic::OnClickPetButton};
  Click mShop{this, "ShopButton", &PetUILogic::OnClickShopButton};
  Click mFree{this, "FreeButton", &PetUILogic::OnClickFreeButton};
  Click mPack{this, "PackButton", &PetUILogic::OnClickPackButton};
  Click mHandbook{this, "HandbookButton", &PetUILogic::OnClickHandbookButton};
  Click mHelpButton{this, "HelpButton", &PetUILogic::OnClickHelpButton};
  Click mCloseButton{this, "CloseButton", &PetUILogic::Close};
  Page<PetWarehouseUILogic> mPetWarehouseUILogic{this, "CenterAnchor"};
  WhileShown mChanges{this, &PetUILogic::ReloadDatas, OnReceiveStorageUpdate, OnDelegateReceiveUpdateCurrencyInfo};
};
