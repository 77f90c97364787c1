// An overview of what is on, in four lists: daily things, events, matches and the home port.
#include "core/text/dates.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/red_points.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "events/centre/ActivityMainLogic.h"
#include "ui/common/PopUp.h"
#include "ui/lists/TagUI.h"
using namespace PROTO_ACTIVITY;

// Sorts the activities of the centre under four tabs and leads from an entry to its page.
// ReloadDatas does all the drawing: it reads the current tab, keeps the activities that TagOf
// assigns to it and fills the list with them. Touching a tab or an arrow ends there too, so the
// title and list follow the tab index. An entry remembers just its activity's id, which OnGo
// passes to the centre.
class ScheduleUILogic : public PopUp {
 public:
  void ReloadDatas() override {
    mTags.Fill(std::size(kTitles), [&](LabelledTag& tag, int i) { tag.mLabel->text = Localise(kTitles[i]); });
    mTitle->text = Localise(kTitles[mTags.CurTagIndex()]);
    mShown = Where(EventsInCentre(), [&](auto& activity) { return TagOf(*activity) == mTags.CurTagIndex(); });
    mEntries.Fill(mShown.size(), [&](Entry& cell, int i) { cell.Show(*mShown[i]); });
  }

 private:
  static constexpr const char* kTitles[] = {"日常助手", "活动助手", "赛事助手", "军港助手"};
  // The order must match kTitles, since the same number serves as tab index, title index and the
  // result of TagOf.
  enum Tag { Daily, Event, Match, Port };
  static int TagOf(const TActivity& activity) {
    switch (activity.type) {
      case ID_Stamina:
      case ID_Signin:
      case ID_Task:
      case ID_MuchConditionTask: return Daily;
      case ID_TimingRank: return Match;
      // A type that isn't named above, such as one added later, lands among the events.
      default: return Event;
    }
  }
  struct Entry : GUIGridCell {
    void Show(const TActivity& activity) {
      mId = int(activity.id);
      mName->text = Localise(ToText(activity.title));
      mText->text = Localise(ToText(activity.Content));
      mTime->text = PeriodOf(activity);
      mRedPoint.SetActive(HasActivityNews(activity));
    }
    void OnGo() { Open<ActivityMainLogic>(ActivityPath{.activity = mId}); }
    int mId = 0;
    Child<Label> mName{this, "LblTaskName"}, mText{this, "LblTaskContext"}, mTime{this, "LblTaskTime"};
    Node mRedPoint{this, "RedPoint"};
    Click mGo{this, "ChangeButton", &Entry::OnGo, "ID_Member_GoTo"};
  };
  void OnTag(int) { ReloadDatas(); }
  void Step(int by) {
    const int tag = mTags.CurTagIndex() + by;
    // The arrows stop at the ends instead of going round: from tab 3 a step of 1 gives 4, which is
    // refused.
    if (tag < 0 || tag >= int(std::size(kTitles))) return;
    mTags.SetCurTagIndex(tag);
    ReloadDatas();
  }
  List<Ref<TActivity>> mShown;
  Child<Label> mTitle{this, "LblTitle"};
  TagUI<LabelledTag> mTags{this, "TypeGrid", &ScheduleUILogic::OnTag};
  GUIGrid<Entry> mEntries{this, "TaskGrid"};
  Click mLeft{this, "LeftArrow", [this] { Step(-1); }}, mRight{this, "RightArrow", [this] { Step(1); }};
  Click mCloseButton{this, "CloseButton", &ScheduleUILogic::Close};
};
const TemplateOf<ScheduleUILogic> kTemplate{"ScheduleFrame"};
