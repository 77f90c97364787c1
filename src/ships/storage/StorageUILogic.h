// The storage: tabs with the player's goods, a search, and what the player can pay with.
#pragma once
#include "ui/framework/screen.h"

enum StorageSub {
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

// One line beside the class of a tab, which is a Screen with its own template. A tab's button is shown only when its
// class is there:
//   const StorageTab kTab{CannonBallSub, "CannonBallButton", "ID_CannonBall", typeid(StorgaeCannonBallUILogic)};
struct StorageTab {
  StorageTab(StorageSub sub, const char* button, const char* caption, const std::type_info& screen);

  StorageSub sub;
  const char *button, *caption;
  const std::type_info& screen;
};

class StorageUILogic : public Screen {
 public:
  StorageUILogic();
  ~StorageUILogic() override;
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void ShowUI(const Any& Param) override;   // a StorageSub; none: the tab that was open last
  void HideUI() override;
  void ReloadDatas() override;

 private:
  struct TabButton;
  void Choose(TabButton& tab, bool byTouch);
  void ShowRedPoints();
  void OnSearchInput();
  void OnClickCannonBallRankButton();

  Child<Label> mTitle{this, "Title", "ID_Storage"};
  Child<Label> mGold{this, "UserGold/Count"}, mSkinMoney{this, "UserSkinMoney/Count"};
  Child<Label> mBuildMaterial{this, "UserBuildingMaterial/Count"}, mStarMoney{this, "UserStarMoney/Count"};
  Node mStorageType{this, "StorageTypeGrid"}, mSubBase{this, "SubBase"};
  Child<InputField> mSearchInput{this, "SearchInput", &StorageUILogic::OnSearchInput};
  Click mCannonBallRankButton{this, "CannonBallRankButton", &StorageUILogic::OnClickCannonBallRankButton,
                              "ID_Storage_CannonBall_RankUp"};
  Click mCloseButton{this, "CloseButton", &StorageUILogic::Close};

  List<std::unique_ptr<TabButton>> mTabs;
  StorageSub mCurrentSub = WeaponSub;
};
