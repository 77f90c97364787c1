// Who sent the captain flowers, or threw eggs at him; eggs can be washed away.
#pragma once
#include "data/global/battle/gift_records.h"
#include "ui/framework/screen.h"

// Serves two lists with one layout: mKind decides the title, the sprites, the wording of the rows
// and whether the button for washing appears. The records are held as a member, because the grid
// asks for its rows by index through ShowGift.
class UserInfoFlowerAndEggUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct UserInfoFlowerAndEggMember : GUIGridCell {
    Child<Sprite> mSprite{this, "Sprite"};
    Child<Label> mGiver{this, "Label"}, mCount{this, "Num"}, mTime{this, "Time"};
  };
  void ShowGift(UserInfoFlowerAndEggMember& row, int i);
  void OnEliminate();
  Child<Label> mTitle{this, "ProductionTitle"}, mPrice{this, "Price"};
  Child<Sprite> mPriceIcon{this, "GoldIcon"};
  Click mClose{this, "Close", &UserInfoFlowerAndEggUILogic::Close};
  Click mEliminate{this, "Eliminate", &UserInfoFlowerAndEggUILogic::OnEliminate, "ID_SlipperClear"};
  GUIGrid<UserInfoFlowerAndEggMember> mGifts{this, "Grid", &UserInfoFlowerAndEggUILogic::ShowGift, "Member"};
  // Replaced as a whole by ReloadDatas; the grid must be filled again after each change.
  List<GiftRecord> mRecords;
  // Set it before ReloadDatas, which reads it.
  PrefsType mKind = PrefsType_Flower;
};
