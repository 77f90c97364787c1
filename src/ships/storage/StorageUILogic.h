// The storage: tabs with the player's goods, a search, and what the player can pay with.
#pragma once
#include "ui/framework/screen.h"

enum StorageSub {
  WeaponSub, StuffSub, ItemSub, ViceEquipmentSub, CannonBallSub, SpecialDevicesSub, BreakSub, ComposeSub, ComposeSub1,
  LimitTime, AreanItemSub
};

// One line beside the class of a tab. Its button is shown in the storage only when there is one:
//   const StorageTab kTab{CannonBallSub, "CannonBallButton", "ID_CannonBall", "CannonBallSub", NewUI<StorgaeCannonBallUILogic>};
struct StorageTab {
  using Make = std::unique_ptr<UIBase> (*)();
  StorageTab(StorageSub sub, const char* button, const char* caption, const char* templateName, Make make);

  StorageSub sub;
  const char *button, *caption, *templateName;          // below Gui/DepotPrefab/StorageFrameSub/
  Make make;
};
template <std::derived_from<UIBase> T>
std::unique_ptr<UIBase> NewUI() {
  return std::make_unique<T>();
}

class StorageUILogic : public Screen {
 public:
  StorageUILogic();
  ~StorageUILogic() override;
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void ShowUI(const Any& Param) override;               // a StorageSub; none: the tab that was open last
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
