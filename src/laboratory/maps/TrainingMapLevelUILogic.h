// Develops a training map: its rank, its talents, or breaks it down to what was spent on it.
#pragma once
#include "handlers/items/items.h"
#include "handlers/laboratory/training_maps.h"
#include "laboratory/amounts.h"
#include "laboratory/maps/TalentTree.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Holds the widgets and the small state of a frame with three tabs over one map, which it borrows
// from its owner through Map. The talent tab is a TalentTree, a screen of its own that calls back
// here for the map and the money bar. The subscriptions at the end lead the server's answers to
// ReloadDatas, two of them by way of methods that also play an effect.
class TrainingMapLevelUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;
  const TrainingMapUnit& Map() const;
  // Public because TalentTree sets the currencies of its own costs here. The tabs share one bar,
  // so the last call wins.
  void ShowMoney(const List<int>& currencies) { mMoney->SetAllCurrency(currencies); }

 private:
  // The values are the tag indexes of mTabs, so the captions in ReloadDatas must stand in the same
  // order: 0, 1, 2.
  enum Tab { Level, Talents, Decomposition };
  // The index isn't needed, as ReloadDatas asks mTabs for it. A change of tab also ends the
  // preview.
  void OnTab(int) {
    isPreMax = false;
    ReloadDatas();
  }
  void UpdateLevelPn();
  void UpdateDecomposePn();
  void UpdatemaxLevel();
  void RankUpButtonClick();
  void SureDecomposeButtonClick();
  void SureUseMoneyDecomposeButtonClick();
  void ClickHelp();
  void OnReceiveTrainingMapRankUpCallBack();
  void OnLevelUp(const PROTO_LABORATORY::TSM_LABORATORY_CHART_LV_UP& msg);

  Click mClose{this, "CloseLevelButton", &TrainingMapLevelUILogic::OnClose},
      mMask{this, "Mask", &TrainingMapLevelUILogic::OnClose},
      mHelp{this, "HelpButton", &TrainingMapLevelUILogic::ClickHelp};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Child<Label> mTitle{this, "Title"}, mRank{this, "RankLabel"}, mRange{this, "RangeLabel"};
  Child<Texture> mPicture{this, "MapPicture"};
  TagUI<LabelledTag> mTabs{this, "Tabs", &TrainingMapLevelUILogic::OnTab};
  Node mLevelPn{this, "LevelPn"}, mDecomposePn{this, "DecomposePn"};
  Part<TalentTree> mTalents{this, "TalentsPn"};

  // Rank
  Child<Label> mTalentNum{this, "TalentNum"};
  Child<Label> mNowTitle{this, "CurTitle", "ID_TrainingMaplevelProTitle1"}, mNow{this, "CurSkill"};
  Child<Label> mNextTitle{this, "NextTitle", "ID_TrainingMaplevelProTitle2"}, mNext{this, "NextSkill"};
  GUIGrid<AmountCell> mCosts{this, "LevelCostGrid", "Item"};
  Click mPreview{this, "MaxButton", &TrainingMapLevelUILogic::UpdatemaxLevel, "ID_TrainingMapManRankPreshow"},
      mRankUp{this, "RankUpButton", &TrainingMapLevelUILogic::RankUpButtonClick};
  Node mRankUpEffect{this, "RankUpEffect"};

  // What comes back
  Child<Label> mNotice{this, "DecomposeNotice"};
  Child<Label> mPlainTitle{this, "PlainTitle", "ID_TrainingMapDecomposeT1"},
      mPaidTitle{this, "PaidTitle", "ID_TrainingMapDecomposeT2"}, mPaidNotice{this, "PaidNotice"};
  Child<Label> mPlainText{this, "PlainText", "ID_TrainingMapDeposeNotice"},
      mPaidText{this, "PaidText", "ID_TrainingMapMoneyDeposeNotice"};
  GUIGrid<AmountCell> mPlainGains{this, "PlainGrid", "Item"}, mPaidGains{this, "PaidGrid", "Item"},
      mPaidCosts{this, "PaidCostGrid", "Item"};
  Click mBreak{this, "DecomposeButton", &TrainingMapLevelUILogic::SureDecomposeButtonClick,
               "ID_TrainingMaplevelTitle3"},
      mPaidBreak{this, "PaidDecomposeButton", &TrainingMapLevelUILogic::SureUseMoneyDecomposeButtonClick,
                 "ID_TrainingMapTalentMoneyBtnLabel"};

  WhileShown mRankUps{this, &TrainingMapLevelUILogic::OnReceiveTrainingMapRankUpCallBack, OnReceiveTrainingMapRankUp};
  // OnLevelUp takes the message because it names the talent whose cell plays the effect.
  WhileShown mLevelUps{this, &TrainingMapLevelUILogic::OnLevelUp, OnReceiveTrainingMapTalentLevelUp};
  // A change of the storage reloads too, since the held items decide how many substitutes the
  // talent tab allows.
  WhileShown mChanges{this, &TrainingMapLevelUILogic::ReloadDatas, OnReceiveTrainingMapDecompos,
                      OnReceiveStorageUpdate};
  // UpdatemaxLevel toggles it, ShowUI and OnTab clear it. A reload caused by the server leaves it
  // alone, so the preview stays open.
  bool isPreMax = false;   // shows what the top rank will give
};
