// The anniversary of a platform: four boxes, each for a stage, which are earned by tasks of the activity centre.
#include "core/doors/account.h"
#include "core/doors/links.h"
#include "core/lookups/global_variables.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/activity_tasks.h"
#include "data/global/records.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"

// Builds the anniversary screen with its four boxes and puts two buttons into the lobby, one for
// this screen and one for a web page. HasBox serves both screen and lobby: it asks whether the
// activity exists, is running, shown and open, and has a task whose reward waits. The start time
// counts as running, the stop time no longer does.
static bool HasBox() {
  constexpr int kAnniversary = 3606606;
  const auto isEarned = [](auto& task) { return task->Status == PROTO_ACTIVITY_TASK::ETaskStatus_waitReward; };
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(kAnniversary);
  const std::int64_t now = CurServerTime();
  return activity && activity->StartTime <= now && now < activity->StopTime &&
         activity->ShowStatus == PROTO_ACTIVITY::EActivityShowStatus_Open &&
         activity->Status == PROTO_ACTIVITY::EActivityStatus_Open &&
         AnyOf(Datas<ActivityTasks>().GetActTaskInfo(kAnniversary), isEarned);
}

class QQGameAnniversaryUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override {
    // Boxes count from 0 but their texts from 1, so box 0 takes BoxName1 and BoxTime1.
    mBoxes.Fill(4, [](Box& box, int i) {
      box.mName->text = Localise(Format("ID_QQGame_Anniversary_BoxName{0}", i + 1));
      box.mTime->text = Localise(Format("ID_QQGame_Anniversary_BoxTime{0}", i + 1));
    });
    // Only the caption changes; the click opens the activity centre either way.
    mGet.SetText(Localise(HasBox() ? "ID_QQGame_Anniversary_btnGet" : "ID_QQGame_Anniversary_btnGetGrey"));
  }

 private:
  struct Box : GUIGridCell {
    Child<Label> mName{this, "lblName"}, mTime{this, "lblTime"};
  };
  Child<Label> mTitle{this, "lblTitle", "ID_QQGame_Anniversary_Title"};
  GUIGrid<Box> mBoxes{this, "Boxes", "Box"};
  Click mGet{this, "btnGet", [] { OpenByName("ActivityMainLogic"); }};
  Click mCloseButton{this, "btnClose", &QQGameAnniversaryUILogic::Close};
};
const TemplateOf<QQGameAnniversaryUILogic> kTemplate{"QQGameAnniversaryFrame"};
// HasBox goes in as a function, not as a result, so it can be asked anew when tasks change.
const LobbyEntry kEntry{"DaTingAnniversaryButton",
                        "ID_QQGame_Anniversary_Title",
                        "QQGameAnniversaryUILogic",
                        0,
                        {.isDue = SDKConnectorManager::IsFromQQHall, .hasNews = HasBox}};

static std::string PageOfHall() { return GameUtil::GetStdGlobalVariablesString(Variable::AnniversaryPage, ""); }
// Without a page the entry is not due, so its click has something to open.
static bool HasPage() { return SDKConnectorManager::IsFromQQHall() && !PageOfHall().empty(); }
// The page is looked up at the click, not when this static object is built.
const LobbyEntry kPageEntry{"DaTingAnniversaryURLButton",
                            "ID_QQGame_Anniversary_Page",
                            [] { OpenInBrowser(PageOfHall()); },
                            0,
                            {.isDue = HasPage}};
