/*
 * Fills one row of the week's task list and carries out what its button offers. ReFleshData keeps
 * the task, then derives face, caption, ink and glow from its state. ClickGo asks for the state
 * again instead of trusting what was drawn, as it may have changed since.
 */
#include "tasks/week/WeekTask.h"

#include "core/doors/toasts.h"
#include "data/global/activities/newcomer_week.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/activities/newcomer_week.h"
#include "tables/StdTaskManage.h"
#include "ui/common/QuickUI.h"

namespace {
struct Look {
  const char *face, *caption;
  Colour4 ink;
};
}   // namespace
static Look LookOf(Prize state, bool leadsThere) {
  switch (state) {
    case Prize::Waits: return {"qiri_btn04", "ID_Receive", {1, 1, 1, 1}};
    case Prize::Taken: return {"qiri_btn05", "ID_Task_StatusFinished", {0.686275f, 0.709804f, 0.721569f, 1}};
    default:
      // With a guideButton above 0 an unfinished task offers the jump; otherwise it shows the
      // receive caption in another ink, and a touch brings only a toast.
      return leadsThere ? Look{"qiri_btn03", "ID_TaskMainLine_ButtonJump", {1, 1, 1, 1}}
                        : Look{"qiri_btn03", "ID_Receive", {0.380392f, 0.623529f, 0.776471f, 1}};
  }
}

void WeekTask::ReFleshData(const Row<StdTaskManage>& task) {
  mTask = task;
  const auto& week = Datas<NewcomerWeek>();
  const Prize state = week.StateOf(*task);
  const Look look = LookOf(state, task->guideButton > 0);
  mName->text = ToText(task->taskName);
  mProgress->text = Format("{0}/{1}", week.ProgressOf(*task), task->ConditionP1);
  mFace->spriteName = look.face;
  mCaption->text = Localise(look.caption);
  mCaption->color = look.ink;
  mGlow.SetActive(state == Prize::Waits);

  List<std::pair<int, int>> prizes;   // item, count
  for (int i = 1; i <= 8; ++i)
    if (const int item = NumberedColumn(task, "unLvReward", i); item > 0)
      prizes.push_back({item, NumberedColumn(task, "unLvRewardNum", i)});
  // The pairs hold the item first, but ReloadDatas takes the count first, hence second before
  // first.
  mPrizes.Fill(prizes.size(),
               [&](TaskItemContentItem& cell, int i) { cell.ReloadDatas(prizes[i].second, prizes[i].first); });
}

void WeekTask::ClickGo() {
  switch (Datas<NewcomerWeek>().StateOf(*mTask)) {
    case Prize::NotYet:
      return mTask->guideButton > 0 ? QuickUI::GoToTask(mTask->guideButton) : ShowToast(Localise("ID_New7Day_Desc_6"));
    case Prize::Waits: return OnSendToServerGuideTaskReward(*mTask);
    default: return ShowToast(Localise("ID_New7Day_Desc_7"));
  }
}
