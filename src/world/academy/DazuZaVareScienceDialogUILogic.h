// One science: what it does, how far it has come, and gold or papers to push it on. Some officers choose which comes
// first.
#pragma once
#include "ui/framework/screen.h"

struct StdSLGScience;
struct StdSLGScienceLv;

class DazuZaVareScienceDialogUILogic : public Screen {
 public:
  DazuZaVareScienceDialogUILogic();
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // the science's id
  void ReloadDatas() override;

 private:
  // Serves mEffects as well as mNeeds, so the PropertyDesc cell needs a child named Desc too.
  struct Line : GUIGridCell {   // LockDescItem
    Child<Label> mText{this, "Desc"};
  };
  Row<StdSLGScience> Science() const;
  // more counts on from the level reached: 1 is the next one. The row is empty past the last level
  // in the tables.
  Row<StdSLGScienceLv> Level(int more = 0) const;   // that it has reached
  std::uint32_t CountryId() const;
  // This and the next two expect that the science has a row; ReloadDatas makes sure before it
  // calls them.
  void ShowEffects();
  void ShowNeeds();
  void ShowDonations();
  // Yes also means that Level() has a row, which both donation handlers rely on.
  bool CheckCountryLevelIsEnoughByScience();   // no: the player is told why
  void OnClickDonateBtn1();
  void OnClickDonateBtn2();
  void OnClickPriorityTogle();

  // The two titles with a text key keep that text; ReloadDatas and its helpers fill the others.
  Child<Label> mTitle{this, "Title"}, mDesc{this, "ScienceDesc"}, mLevelLabel{this, "LevelLabel"},
      mExp{this, "ExpLabel"}, mEffectsTitle{this, "SciencePropertyTips", "ID_SLGSciencePropertyTipsTxt"},
      mNeedsTitle{this, "DonateLockTip", "ID_SLGScienceDonateLockTipTxt"}, mMoney{this, "MoneyNum"},
      mItem{this, "ItemNum"}, mMoneyCount{this, "DonateCountDesc"}, mItemCount{this, "DonateCountDesc2"};
  Child<Sprite> mIcon{this, "ScienceIcon"}, mMoneyIcon{this, "MoneyIcon"};
  Child<Texture> mItemIcon{this, "ItemIcon"};
  Child<ProgressBar> mBar{this, "ProgressBar"};
  GUIGrid<Line> mEffects{this, "ItemGrid", "PropertyDesc"}, mNeeds{this, "LockDescGrid", "LockDescItem"};
  Node mNeedsNode{this, "LockDescObject"}, mDonations{this, "Donations"};
  // The text given to mPriority is only the first one: ReloadDatas puts a full or an empty star
  // before it.
  Click mClose{this, "Close", &DazuZaVareScienceDialogUILogic::OnClose, nullptr, "SLGClick"},
      mDonate1{this, "DonateButton", &DazuZaVareScienceDialogUILogic::OnClickDonateBtn1,
               "ID_KoSScienceDonateButtonText", "SLGScience"},
      mDonate2{this, "DonateButton2", &DazuZaVareScienceDialogUILogic::OnClickDonateBtn2,
               "ID_KoSScienceDonateButtonText", "SLGScience"},
      mPriority{this, "PriorityTogle", &DazuZaVareScienceDialogUILogic::OnClickPriorityTogle, "ID_KOSSC_FirstChoose",
                "SLGClick"};
  WhileShown mNews;
  // Set by OnOpen before anything can be drawn; the other lookups of this screen start from it.
  int mScienceId = 0;
};
