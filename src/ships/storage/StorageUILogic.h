// The storage: tabs with the player's goods, a search, and what the player can pay with.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/lists/TabPages.h"

enum StorageSub {   // its tabs, as TabOf<StorageUILogic> registers them
  WeaponSub,
  StuffSub,
  ItemSub,
  ViceEquipmentSub,
  CannonBallSub,
  SpecialDevicesSub,
  BreakSub,   // over the weapons
  LimitTime = 9,
  AreanItemSub
};

class StorageUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;   // a StorageSub; none: the tab that was open last
  void ShowUI(const Any& param) override;
  void OnPushedAgain(const Any& param) override { ShowUI(param); }   // a way from one of its tabs to another
  void HideUI() override;
  void ReloadDatas() override;

 private:
  void OnTab();
  void LeaveTab(int next);
  void OnSearchInput();
  void OnClickBatchBreakButton();
  void OnClickComposeButton();
  void OnClickCannonBallRankButton();
  void OnPressSkinMoney(SceneObject& pressed, bool isPressed);
  void OnPressBuildMaterial(SceneObject& pressed, bool isPressed);

  Child<Label> mTitle{this, "Title", "ID_Storage"};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Node mUserSkinMoneyObj{this, "UserSkinMoney"}, mUserBuildMaterialObj{this, "UserBuildingMaterial"};
  Child<Label> mUserSkinMoney{this, "UserSkinMoney/Count"}, mUserStarMoney{this, "UserStarMoney/Count"},
      mUserBuildMaterial{this, "UserBuildingMaterial/Count"};
  TabPages mTabs{this, "StorageTypeGrid", "SubBase", &StorageUILogic::OnTab};
  int mSeenTab = WeaponSub;   // in front of the player
  Child<InputField> mSearchInput{this, "SearchInput", &StorageUILogic::OnSearchInput};
  Click mBatchBreakButton{this, "BatchBreakButton", &StorageUILogic::OnClickBatchBreakButton, "ID_Storage_BatchBreak"};
  Click mComposeButton{this, "ComposeButton", &StorageUILogic::OnClickComposeButton, "ID_StorageCompose_CLHC"};
  Node mComposeRedPoint{this, "ComposeButton/RedPoint"};
  Click mCannonBallRankButton{this, "CannonBallRankButton", &StorageUILogic::OnClickCannonBallRankButton,
                              "ID_Storage_CannonBall_RankUp"};
  Click mCloseButton{this, "CloseButton", &StorageUILogic::Close};
  WhileShown mChanges{this, &StorageUILogic::ReloadDatas, OnReceiveStorageUpdate, OnDelegateReceiveUpdateCurrencyInfo};
};
