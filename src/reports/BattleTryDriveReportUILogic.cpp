// Two pages about one ship.
#include "reports/BattleTryDriveReportUILogic.h"

// Fills both pages from the player's own entry and lets two toggles choose which is seen.
static const TemplateOf<BattleTryDriveReportUILogic> kTemplate{"BattleTryDriveReportFrame"};

void BattleTryDriveReportUILogic::ShowFirstPage() {
  mZhanChangBiaoXian->Set(true);
  // Called directly, so the pages fit the toggles even if Set changed nothing.
  OnTab();
}
void BattleTryDriveReportUILogic::OnTab() {
  mBiaoXianNode.SetActive(mZhanChangBiaoXian->Value());
  mTongJiNode.SetActive(mShuJuTongJi->Value());
}
void BattleTryDriveReportUILogic::Fill(const Report&, const Ref<ReportPlayer>& own) {
  mPlayerInfo->Show(own);
  mPlayerInfo->ShowBest();
  mTotals->Show(own);
}
