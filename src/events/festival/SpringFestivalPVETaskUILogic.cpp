// The festival's tasks: those of the whole festival, and those of the day. What is taken comes last.
#include "core/game_manager.h"
#include "data/global/activities/prize.h"
#include "data/global/carnival/festival_pve.h"
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "events/festival/FestivalTab.h"
#include "handlers/activities/festival_pve.h"
#include "handlers/activities/task_manager.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdTaskManage.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

// Two sources meet here: the festival's info lists which tasks belong to a tab, and
// FestivalPVETask holds the state of each. Both are needed before a task can be shown.
class SpringFestivalPVETaskUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct TaskItem : GUIGridCell {
    void Show(std::uint32_t task);
    void OnClick() { SendServerSpringFestivalPVEGetTaskReward(mTask); }
    Child<Label> mName{this, "TaskName"}, mProgress{this, "TaskProgress"},
        mTips{this, "Tips", "ID_FestivalPve_TaskUnfinished"};
    Slot<SimpleItemBase> mReward{this, "RewardItem"};
    Click mOk{this, "BtnOk", &TaskItem::OnClick};
    std::uint32_t mTask = 0;
  };
  void OnTab(int) { ReloadDatas(); }
  void ShowTask(TaskItem& cell, int row) { cell.Show(mShown[std::size_t(row)]); }

  // The grid asks for its cells by position in this list, so it has to be complete and in order
  // before mTasks is filled.
  List<std::uint32_t> mShown;
  Child<Label> mTitle{this, "TitleName", "ID_FestivalPve_Task"};
  TagUI<FestivalTab> mTabs{this, "ToggleGird", &SpringFestivalPVETaskUILogic::OnTab, "ToggleMember"};
  GUIGrid<TaskItem> mTasks{this, "Grid", &SpringFestivalPVETaskUILogic::ShowTask};
  Click mClose{this, "Close", &SpringFestivalPVETaskUILogic::Close};
  WhileShown mChanges{this, &SpringFestivalPVETaskUILogic::ReloadDatas, OnDelegateReceiveSpringFestivalPVEInfo,
                      OnReceiveServerTaskManagerUpdate};
};
const TemplateOf<SpringFestivalPVETaskUILogic> kTemplate{"SpringFestivalPVETask"};

// Empty when the state of the task isn't known.
static Ref<PROTO_TASKMANAGE::TaskInfo> InfoOf(std::uint32_t task) {
  return ValueAt(Datas<FestivalPve>().FestivalPVETask, task);
}
// Reads the state without a test, so it may be used only for tasks that InfoOf knows. It also
// leans on the order of the enum: statuses up to complete count as open, those after it as done
// with.
static bool IsOpen(std::uint32_t task) { return InfoOf(task)->status <= PROTO_TASKMANAGE::ETaskStatus_complete; }

void SpringFestivalPVETaskUILogic::ShowUI(const Any& param) {
  // One request asks for the states, the other for the lists of tasks. Either answer runs
  // ReloadDatas, so their order of arrival doesn't matter.
  SendToServerTaskManagerListSource(PROTO_TASKMANAGE::Src_FestivalPVE);
  SendServerSpringFestivalPVEInfo();
  Screen::ShowUI(param);
}
void SpringFestivalPVETaskUILogic::ReloadDatas() {
  // The text ids count from 1 and the tabs from 0, hence the added 1.
  mTabs.Fill(2,
             [](FestivalTab& tab, int i) { tab.mLabel->text = Localise(Format("ID_StdFestivalPVETask_{0}", i + 1)); });
  const auto& info = Datas<FestivalPve>().FestivalPveInfo;
  mShown.clear();
  if (info)
    mShown = Where(mTabs.CurTagIndex() ? info->DailyTask : info->MainTask,
                   [](std::uint32_t task) { return bool(InfoOf(task)); });
  // The stable form keeps the server's order within both groups: taken A, open B, open C becomes
  // B, C, A.
  std::stable_partition(mShown.begin(), mShown.end(), IsOpen);
  mTasks.Fill(mShown.size());
}
void SpringFestivalPVETaskUILogic::TaskItem::Show(std::uint32_t task) {
  mTask = task;
  const auto info = InfoOf(task);
  const auto row = FindMetaData<StdTaskManage>(int(task));
  // A task without a row in the table hides its cell. The cell is switched on again here too, as
  // it may be filled later with another task.
  SetRootActive(bool(row));
  if (!row) return;
  // Complete means that the reward still waits to be fetched, getaward that it has been. With any
  // other status both are false, and the task counts as unfinished.
  const bool waits = info->status == PROTO_TASKMANAGE::ETaskStatus_complete,
             isTaken = info->status == PROTO_TASKMANAGE::ETaskStatus_getaward;
  mName->text = row->taskName;
  mProgress->text = Format("[{0}]({1}/{2})[-]", waits ? "89DCC0" : "A5E6FF", info->progress, row->ConditionP1);
  // The table names the reward as a currency, while the cell wants an item, so the currency's item
  // id is looked up first.
  mReward->UpdateData(std::uint32_t(GameUtil::GetCurrencyItemID(row->unLvReward1)), ToText(row->unLvRewardNum1));
  // The tip and the button exclude each other: an unfinished task shows the tip, a finished one
  // the button.
  mTips.SetActive(!waits && !isTaken);
  mOk.SetActive(waits || isTaken);
  mOk.SetText(Localise(waits ? "ID_FestivalPve_Receive" : "ID_FestivalPve_Received"));
  mOk->normalSprite = waits ? "tongyong_anniu8" : "tongyong_tianchuang1_3";
  // After the reward is taken the button stays in sight as a mere notice, so it must not send the
  // request again.
  mOk->isEnabled = waits;
}
