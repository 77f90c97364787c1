// The frame of the pets' screens: its tabs, and what the player can pay with.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/lists/TabPages.h"

enum PetButtonType {   // the tabs, as TabOf<PetUILogic> registers them
  Type_Invalid,
  Type_PetButton,
  Type_ShopButton,
  Type_FreeButton,
  Type_PackButton,
  Type_HandBookButton
};

class PetUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;   // a PetButtonType; none: the pets at home
  void ShowUI(const Any& param) override;
  void OnPushedAgain(const Any& param) override { ShowUI(param); }   // a way from one of its tabs to another
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override;

  // For a kind that the player can't have yet: the way back leads to the handbook.
  void GoToShop();
  void StayInShop() { mShopButtonNeedBack = false; }    // he has touched its tab himself
  void ComeBackHere() { mShopButtonNeedBack = true; }   // from the screen that opens next
  void PetBookJump(int kind) { mNeedJumpPetBookID = kind; }
  int TakePetBookJump() { return std::exchange(mNeedJumpPetBookID, 0); }   // 0: none

 private:
  void OnTab();
  void OnClickHelpButton();
  void OnPressIntegralBtn(SceneObject& pressed, bool isPressed);
  void OnPressStarBtn(SceneObject& pressed, bool isPressed);

  Child<Label> mTitle{this, "Title", "ID_PetTitle"};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Node mIntegralBtn{this, "Integral"}, mStarBtn{this, "Star"};
  Child<Label> mIntegral{this, "Integral/Count"}, mStar{this, "Star/Count"};
  TabPages mTabs{this, "PetButtonGrid", "CenterAnchor", &PetUILogic::OnTab};
  Click mHelpButton{this, "HelpButton", &PetUILogic::OnClickHelpButton};
  Click mCloseButton{this, "CloseButton", &PetUILogic::OnClose};
  WhileShown mChanges{this, &PetUILogic::ReloadDatas, OnReceiveStorageUpdate, OnDelegateReceiveUpdateCurrencyInfo};
  bool mShopButtonNeedBack = false;
  int mNeedJumpPetBookID = 0;   // of StdPokemonSpe: the handbook begins there
};
