// Turns pages.
#include "laboratory/officers/SupportOfficerStoryUILogic.h"

#include "data/global/crew/officer_sheet.h"
#include "engine/lang/localise.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerIntimacy.h"

// Collects the pages of an officer's story once, on opening, and then turns among them. OnOpen and
// Turn both end in FleshUI, which draws the page and enables the arrows that lead somewhere.
const TemplateOf<SupportOfficerStoryUILogic> kTemplate{"SupportOfficer/SupportOfficerStoryFrame"};

// Locked steps keep their page. With 120 points and story steps at 50 and 200, the first page
// tells its story and the second shows the locked text.
static List<std::string> StoryOf(const Row<StdSupportOfficer>& officer) {
  const OfficerIntimacy intimacy = IntimacyOf(officer);
  List<std::string> pages;
  for (const auto& step : intimacy.steps)
    if (step->UnlockType == OfficerIntimacy::Story)
      pages.push_back(Localise(intimacy.points < step->EXP ? "ID_SupportOfficer_Story_Lock" : step->Describe));
  return pages;
}
void SupportOfficerStoryUILogic::OnOpen(const Any& param) {
  if (const auto* officer = param.TryGet<Row<StdSupportOfficer>>()) {
    mPages = StoryOf(*officer);
    mName->text = NameOfOfficer(*officer);
  }
  mPage = 0;
  FleshUI();
}
void SupportOfficerStoryUILogic::FleshUI() {
  mIndex->text = mPages.empty() ? "" : Format("{0}/{1}", mPage + 1, mPages.size());
  mStory->text = mPages.empty() ? "" : mPages[std::size_t(mPage)];
  mLeft->isEnabled = mPage > 0;
  mRight->isEnabled = mPage + 1 < int(mPages.size());
}
void SupportOfficerStoryUILogic::Turn(int by) {
  // The inner max keeps the upper bound at 0 for an empty story, as clamp needs bounds in order.
  mPage = std::clamp(mPage + by, 0, std::max(0, int(mPages.size()) - 1));
  FleshUI();
}
