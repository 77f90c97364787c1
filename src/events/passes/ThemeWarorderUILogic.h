// The pass of a festival. It may run in stages, a pass each; and the more captains buy it, the more all of them get.
#pragma once
#include "events/cells/PrizeStrip.h"
#include "events/passes/PassScreen.h"

class ThemeSeverRewardContent : public Screen {   // what everybody has reached together; a part of the pass
 public:
  void ShowPass(int group);
  void ReloadDatas() override;

 private:
  void LoadResource() override;
  void Claim();                 // all that is due
  int mGroup = 0, mTaken = 0;   // steps up to the last one that he took
  Child<Label> mTitle{this, "Title", "ID_ThemeWarorder_ProgressDesc"}, mNumber{this, "Number"},
      mLockDesc{this, "ProgressLockDesc"};
  Node mLockTip{this, "ProgressLock"};
  Slot<PrizeStrip> mFree{this, "FreeRewards"}, mPaid{this, "SuperRewards"};
  Click mCloseButton{this, "Close", &ThemeSeverRewardContent::Close};
};

class ThemeWarorderUILogic : public PassScreen {
 public:
  ThemeWarorderUILogic() : PassScreen(Levels) {}
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;   // the next stage begins, or all of them are over
  void OfferTrack(const StdInvitation& track) const override;

 private:
  struct PrefabThemeStageItem : GUIGridCell {
    void Show(int group, bool isLast);
    void OnClickStage();
    Child<Label> mName{this, "lbl_StageName"}, mTime{this, "lbl_StageTime"};
    Child<ProgressBar> mProgress{this, "StageProgress"};
    Node mSelect{this, "spr_Select"};
    Click mTouch{this, ".", &PrefabThemeStageItem::OnClickStage};
    int mGroup = 0;
  };
  std::int64_t mAskedAt = 0;
  int mRunning = 0;   // the group whose turn it was when this was drawn
  void ShowStages();
  List<int> Money() const override;
  int RankingType() const override;
  std::string Dates() const override;
  bool SellsLevels() const override { return true; }   // the mall does
  bool CelebratesLevels() const override { return false; }
  void OnClaim() override;
  void OnRanking() override;
  void OnAddLevels() override;
  void OnGlobalRank();
  void OnAllServer() { mAllServer->ShowPass(mGroup); }
  void OnShop();
  void OnHome();
  void OnEnergy() { OpenByName("ThemeWarorderJumpUILogic"); }

  GUIGrid<PrefabThemeStageItem> mStages{this, "Stages", "Stage"};
  Child<Label> mPlayers{this, "ProgressNum"};
  Node mAllServerNews{this, "AllSeverProgress/RedPoint"};
  Click mAllServerButton{this, "AllSeverProgress", &ThemeWarorderUILogic::OnAllServer};
  Click mGlobalRank{this, "GlobalRank", &ThemeWarorderUILogic::OnGlobalRank, "ID_ThemeWarorder_GlobalRank"};
  Click mShop{this, "ShopBtn", &ThemeWarorderUILogic::OnShop, "ID_ThemeWarorder_ShopBtn"};
  Click mEnergy{this, "GetEnergy", &ThemeWarorderUILogic::OnEnergy, "ID_ThemeWarorder_GetEnergy"};
  Click mHome{this, "Home", &ThemeWarorderUILogic::OnHome};
  Part<ThemeSeverRewardContent> mAllServer{this, "ServerProgressContent"};
  WhileShown mThemeChanges{this, &ThemeWarorderUILogic::ReloadDatas, OnDelegateThemeWarStageInfo,
                           OnReceiveServerWarorderRewardsInfo, OnReceiveServerWarorderPlayerNum};
};
