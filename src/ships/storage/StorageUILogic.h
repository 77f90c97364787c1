// The storage: tabs with the player's goods, a search, and what the player can pay with.
#pragma once
#include "ui/lists/TabPages.h"

enum StorageSub {   // its tabs, as TabOf<StorageUILogic> registers them
  WeaponSub,
  StuffSub,
  ItemSub,
  ViceEquipmentSub,
  CannonBallSub,
  SpecialDevicesSub,
  BreakSub,
  ComposeSub,
  ComposeSub1,
  LimitTime,
  AreanItemSub
};

class StorageUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& Param) override;   // a StorageSub; none: the tab that was open last
  void HideUI() override;
  void ReloadDatas() override;

 private:
  void OnTab();
  void OnSearchInput();
  void OnClickCannonBallRankButton();

  Child<Label> mTitle{this, "Title", "ID_Storage"};
  Child<Label> mGold{this, "UserGold/Count"}, mSkinMoney{this, "UserSkinMoney/Count"};
  Child<Label> mBuildMaterial{this, "UserBuildingMaterial/Count"}, mStarMoney{this, "UserStarMoney/Count"};
  TabPages mTabs{this, "StorageTypeGrid", "SubBase", &StorageUILogic::OnTab};
  Child<InputField> mSearchInput{this, "SearchInput", &StorageUILogic::OnSearchInput};
  Click mCannonBallRankButton{this, "CannonBallRankButton", &StorageUILogic::OnClickCannonBallRankButton,
                              "ID_Storage_CannonBall_RankUp"};
  Click mCloseButton{this, "CloseButton", &StorageUILogic::Close};
};
