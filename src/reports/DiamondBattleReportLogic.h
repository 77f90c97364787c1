// After a battle of all against all: the place that was reached, and what it was worth.
#pragma once
#include "reports/ReportScreen.h"

class DiamondBattleReportLogic : public ReportScreen {
 protected:
  void ShowFirstPage() override {}
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;
  bool HasGoneWell(const Report& report, const Ref<ReportPlayer>& own) const override;

 private:
  Slot<ReportBanner> mBanner{this, "Banner"};
  Child<Label> mDesc{this, "Desc"}, mName{this, "PlayerName"}, mKill{this, "PlayerKill"}, mRank{this, "PlayerRank"};
  Child<Label> mShipName{this, "ShipName"}, mEarnDesc{this, "EarnDesc"}, mEarnNum{this, "EarnNum"},
      mScore{this, "PlayerReward"};
  Child<Texture> mShip{this, "Ship"}, mBoxIcon{this, "BoxIcon"};
  Child<Sprite> mShipStar{this, "ShipStar"};
  Click mCloseButton{this, "CloseButton", &DiamondBattleReportLogic::OnClose};
};
