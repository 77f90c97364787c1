// Reports with three pages: what the player has earned, what he did, how everybody fought.
#pragma once
#include "reports/BattlePersnalTotal.h"
#include "reports/ReportScreen.h"

class TabbedReport : public ReportScreen {
 protected:
  enum Page { Earned, Own, Everybody };
  void ShowFirstPage() override { ChoosePage(Earned); }
  void ChoosePage(Page page);
  void TellScoreAndMedals();                          // in windows of their own, later
  virtual void OnEverybody() {}                       // that page has come up
  virtual bool HasStreaks() const { return false; }   // the player's page counts them too
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

 private:
  void OnTab();

 protected:
  Slot<ReportBanner> mBanner{this, "Banner"};
  Child<Toggle> mJieSuanButton{this, "JieSuanButton", &TabbedReport::OnTab, "ID_BattleJieSuan"},
      mTongJiButton{this, "TongjiButton", &TabbedReport::OnTab, "ID_PersnalTotal"},
      mZCTongJiButton{this, "ZCTongjiButton", &TabbedReport::OnTab, "ID_ZCTotal"};
  Node mJieSuanObject{this, "JieSuan"}, mZCTongJiObject{this, "ZCTongJi"};
  Slot<BattlePersnalTotal> mBattlePersnalTotal{this, "TongJi"};
  Click mCloseButton{this, "CloseButton", &TabbedReport::OnClose};
};
