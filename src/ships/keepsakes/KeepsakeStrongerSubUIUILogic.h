// Makes a ship's keepsake better: its levels, ranks and stars, and what another one has learned.
#pragma once
#include "ships/keepsakes/keepsake_cells.h"
#include "ui/lists/TabPage.h"

class ExclusiveInheritSelectSubUILogic;
class ExclusiveInheritSubUILogic;
class ExclusiveLevelSubUILogic;
class ExclusiveRankSubUILogic;
class ExclusiveStarSubUILogic;

class KeepsakeStrongerSubUIUILogic : public TabPage {
 public:
  KeepsakeStrongerSubUIUILogic();
  ~KeepsakeStrongerSubUIUILogic() override;
  void OnOpen(const Any& param) override;   // the ship's id
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

  std::uint32_t WarShipID() const { return mShipId; }
  Ref<PROTO_KEEPSAKE::TKeepsake> Keepsake() const;   // as it is now; none: it is gone
  void OpenInheritSelectSubUILogic(bool isLeft);     // for which side one is chosen
  ExclusiveInheritSubUILogic& Inheritance() const;

 private:
  enum Step { UpLevel, UpRank, UpStar, Inherit, kSteps, None = -1 };
  void OnBtnClick();
  void Show(Step step);
  UIBase& PageOf(Step step);

  Node grdBtns{this, "grdBtns"};
  Child<Toggle> mButtons[kSteps]{
      {this, "btnUpLevel", &KeepsakeStrongerSubUIUILogic::OnBtnClick, "ID_KeepsakeStronger_BtnUpLevel"},
      {this, "btnUpRank", &KeepsakeStrongerSubUIUILogic::OnBtnClick, "ID_KeepsakeStronger_BtnUpRank"},
      {this, "btnUpStar", &KeepsakeStrongerSubUIUILogic::OnBtnClick, "ID_KeepsakeStronger_BtnUpStar"},
      {this, "btnInherit", &KeepsakeStrongerSubUIUILogic::OnBtnClick, "ID_KeepsakeStronger_BtnInherit"}};
  Page<ExclusiveLevelSubUILogic> mLevel{this, "SubUI"};
  Page<ExclusiveRankSubUILogic> mRank{this, "SubUI"};
  Page<ExclusiveStarSubUILogic> mStar{this, "SubUI"};
  Page<ExclusiveInheritSubUILogic> mInherit{this, "SubUI"};
  Page<ExclusiveInheritSelectSubUILogic> mInheritSelect{this, "SubUI"};
  std::uint32_t mShipId = 0;
  std::string mKeepsakeId;
  Step mShown = None, mLast = UpLevel;   // Last: where he goes on after a page that lay over it
};
