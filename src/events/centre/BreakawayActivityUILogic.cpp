// One activity on a screen of its own, with the page that the centre shows for it.
#include "core/device/path_manager.h"
#include "core/doors/screens.h"
#include "core/game_manager.h"
#include "core/scenes/scene_objects.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/navigation.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "ui/common/QuickUI.h"
#include "ui/common/event_ends.h"
#include "ui/common/help.h"
#include "ui/framework/ui_manager.h"
#include "ui/lists/ActivityPage.h"

// Gives a single activity a whole screen, with its title, two pictures and its page. The number
// arrives in OnOpen and stays in mActivity, which the later steps all use: ReloadDatas looks up
// the entry by it and OnUpdate hands it to LeaveWithEvent. kJump is a way in from elsewhere: it
// reads the number from text and opens the screen only if an entry exists.
class BreakawayActivityUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override {   // the activity's number, as an int
    // A param of another type leaves mActivity as it was, 0 at first.
    if (const int* activity = param.TryGet<int>()) mActivity = *activity;
  }
  void OnUpdate() override { LeaveWithEvent(*this, mActivity); }
  void HideUI() override {
    PopAllUI();
    Screen::HideUI();
  }
  void ReloadDatas() override {
    const auto activity = Datas<Activities>().GetActivityEntryByActivityId(mActivity);
    // Without an entry the title, pictures and page stay as they were.
    if (!activity) return;
    mTitle->text = Localise(ToText(activity->title));
    ShowPicture(*mPoster, 0);
    ShowPicture(*mBackground, 2);
    mPages.Show(activity);
  }

 private:
  void ShowPicture(Texture& picture, std::size_t place) {   // and its effect, which stands behind it
    const auto names = GetActivityFunctionResources(mActivity);
    // The names go in pairs, a picture and then its effect: 0 and 1 for the poster, 2 and 3 for
    // the background. A place behind the end counts as empty, so a list of three names gives the
    // background a picture but no effect name.
    const auto name = [&](std::size_t at) { return at < names.size() ? names[at] : std::string(); };
    picture.Object().SetActive(!name(place).empty());
    picture.path = PathManager::GetActivityNavigationPath(name(place));
    GameUtil::CreateParticle2(&picture.Object(), name(place + 1));
  }
  void OnReturnMain() { GameManager::UIManager().PopAllUIS(); }

  int mActivity = 0;
  Child<Label> mTitle{this, "lblTitle"};
  Child<Texture> mPoster{this, "texPoster"}, mBackground{this, "texBackground"};
  ActivityPages mPages{this, "prefabTask"};
  Click mHelp{this, "btnHelp", [this] { ShowHelp(Format("ID_BreakawayActivityHelp{0}", mActivity)); }};
  Click mHome{this, "btnHome", &BreakawayActivityUILogic::OnReturnMain};
  Click mCloseButton{this, "btnClose", &BreakawayActivityUILogic::Close};
};
const TemplateOf<BreakawayActivityUILogic> kTemplate{"BreakawayActivityFrame"};
const QuickUI::Jump kJump{QuickUI_Breakaway, [](const Any& argument) {
                            // Text that doesn't start with a number becomes 0, and the lookup
                            // below decides whether that opens anything.
                            const int activity = std::atoi(QuickUI::TextIn(argument).c_str());
                            if (Datas<Activities>().GetActivityEntryByActivityId(activity))
                              Open<BreakawayActivityUILogic>(activity);
                          }};
