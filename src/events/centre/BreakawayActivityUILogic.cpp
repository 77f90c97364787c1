// One activity on a screen of its own, with the page that the centre shows for it.
#include "core/doors/screens.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/lists/ActivityPage.h"

class BreakawayActivityUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override {   // the activity's number, as an int
    if (const int* activity = param.TryGet<int>()) mActivity = *activity;
    Screen::ShowUI(param);
  }
  void HideUI() override {
    PopAllUI();
    Screen::HideUI();
  }
  void ReloadDatas() override {
    const auto activity = Datas<Activities>().GetActivityEntryByActivityId(mActivity);
    if (!activity) return;
    mTitle->text = Localise(ToText(activity->title));
    mPages.Show(activity);
  }

 private:
  int mActivity = 0;
  Child<Label> mTitle{this, "lblTitle"};
  ActivityPages mPages{this, "prefabTask"};
  Click mHelp{this, "btnHelp", [this] { ShowHelp(Format("ID_BreakawayActivityHelp{0}", mActivity)); }};
  Click mCloseButton{this, "btnClose", &BreakawayActivityUILogic::Close};
};
const TemplateOf<BreakawayActivityUILogic> kTemplate{"BreakawayActivityFrame"};
const QuickUI::Jump kJump{QuickUI_Breakaway, [](const Any& argument) {
                            const int activity = std::atoi(QuickUI::TextIn(argument).c_str());
                            if (Datas<Activities>().GetActivityEntryByActivityId(activity))
                              Open<BreakawayActivityUILogic>(activity);
                          }};
