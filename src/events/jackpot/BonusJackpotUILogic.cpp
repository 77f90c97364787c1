// Shows the first one that is on.
#include "events/jackpot/BonusJackpotUILogic.h"

#include "data/global/activities/jackpots.h"
#include "messages/WARSHIP.h"
#include "ui/lists/ActivityPage.h"

// Puts a JackpotBoard in two places: a frame that takes the first id in JackPotActivityList, and a
// page of the activity centre that takes its own activity. Both hide the board before themselves,
// so that it can break off a running light and close its jackpot.
const TemplateOf<BonusJackpotUILogic> kTemplate{"BonusJackpotFrame"};

void BonusJackpotUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mMoney->SetAllCurrency({WARSHIP::ECurrencyType_SuperDiamond, WARSHIP::ECurrencyType_Diamond});
  const auto& open = Datas<JackPots>().JackPotActivityList;
  mBoard->ShowJackpot(open.empty() ? 0 : open[0]);
}
void BonusJackpotUILogic::HideUI() {
  mBoard->HideUI();
  Screen::HideUI();
}
void BonusJackpotUILogic::OnClose() {
  if (!mBoard->CloseWindow()) Close();
}

// In the activity centre
class BonusJackpotUILogicSub : public ActivityPage {
 public:
  void HideUI() override {
    mBoard->HideUI();
    ActivityPage::HideUI();
  }

 private:
  void Draw() override {
    if (std::exchange(mShown, Activity().id) != Activity().id) mBoard->HideUI();   // the other event's
    // A board already up is only refreshed, since ShowJackpot would shut the won window and ask to
    // open the jackpot again.
    mBoard->IsVisible() ? mBoard->ReloadDatas() : mBoard->ShowJackpot(Activity().id);
  }
  std::uint32_t mShown = 0;
  Part<JackpotBoard> mBoard{this, "Board"};
};
const TemplateOf<BonusJackpotUILogicSub> kPageTemplate{"ActivityJackpot"};
const ActivityPageOf<BonusJackpotUILogicSub> kPage{PROTO_ACTIVITY::ID_JackPot};
