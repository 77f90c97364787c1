// How many cards of a suit a star map holds, and what that unlocks. While it is open, the places show their suits.
#pragma once
#include "ui/framework/screen.h"

class PnlSuits : public Screen {
 public:
  void OnOpen(const Any& param) override;   // StarCard::Suit
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  struct SuitUlockSkillItem : GUIGridCell {
    Child<Sprite> mMark{this, "SprIcon"};
    Child<Label> mLblUlockNeedNum{this, "LblUlockNeedNum"}, mLblDes{this, "LblDes"};
  };
  Child<Sprite> mSprSuitIcon{this, "SprSuitIcon"};
  Child<Label> mLblSuitCount{this, "LblSuitCount"};
  GUIGrid<SuitUlockSkillItem> mBonuses{this, "SuitGrid", "item"};
  Click mBtnClose{this, "BtnCloseSuits", &PnlSuits::HideUI};
  int mStarMapCardSuit = 1;
};
