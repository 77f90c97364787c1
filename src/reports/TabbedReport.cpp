// One page at a time.
#include "reports/TabbedReport.h"

#include "core/doors/match.h"
#include "core/doors/profile.h"
#include "messages/PROTO_MATCH.h"

void TabbedReport::ChoosePage(Page page) {
  // In the order of Page, whose value is the index here; the two must change together.
  Child<Toggle>* const tabs[] = {&mJieSuanButton, &mTongJiButton, &mZCTongJiButton};
  (*tabs[page])->Set(true);
  OnTab();
}

void TabbedReport::TellScoreAndMedals() {
  OpenLater([] {
    if (!ShowUpScore()) ShowFoundMedals();   // else they follow the score
  });
}

void TabbedReport::OnTab() {
  // Must be read before the pages are switched: afterwards the page is already active, and
  // OnEverybody would never run. Touching the tab of an open page doesn't start the effect again.
  const bool isOpening = mZCTongJiButton->Value() && !mZCTongJiObject.IsActive();
  mJieSuanObject.SetActive(mJieSuanButton->Value());
  mBattlePersnalTotal.SetActive(mTongJiButton->Value());
  mZCTongJiObject.SetActive(mZCTongJiButton->Value());
  if (isOpening) OnEverybody();
}

void TabbedReport::Fill(const Report& report, const Ref<ReportPlayer>& own) {
  mBattlePersnalTotal->Show(own, HasStreaks());
  if (own)
    mBanner->Show(own->Camp == report.WinCamp);
  else
    mBanner->Hide();
}
