/*
 * Shows the port's tasks on three tabs and sends the claims for their rewards. ShowUI requests the
 * list, and ReloadDatas fills the main panel or the card grid from BuildingTaskData for the
 * current tab. A claim doesn't go straight out: Claim stores the task id in mClaimed, and
 * SendClaim empties it and tells the server, either at once or after the card's slide. While
 * mClaimed is set ReloadDatas does nothing, so whatever leaves the current view has to call
 * SendClaim first.
 */
#include "port/tasks/BuildingTaskUILogic.h"

#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/port/port_tasks.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "tables/StdTaskManage.h"

const TemplateOf<BuildingTaskUILogic> kTemplate{"BuildingTaskFrame"};
enum : std::uint32_t { Running, Complete, Rewarded, Closed };

// The group's main task speaks for the whole group; the states of its children count only for the
// choice of button.
static std::uint32_t StatusOf(const BuildingTaskDataJH& group) { return group.MianTasks->TTaskData()->status; }

void BuildingTaskUILogic::OnOpen(const Any&) { mTabs.SetCurTagIndex(ZhuXian); }
void BuildingTaskUILogic::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  SendGetTaskList();   // they may have been refused so far
}
void BuildingTaskUILogic::OnTab(int) {
  // Sent before the reload, because ReloadDatas returns early while a claim is pending and the new
  // tab would keep the old content.
  SendClaim();
  ReloadDatas();
}

void BuildingTaskUILogic::ReloadDatas() {
  if (!mClaimed.empty()) return;   // a card is on its way out
  const BuildingTaskData& tasks = Datas<BuildingTaskData>();
  const std::pair<const char*, bool> tabs[] = {{"ID_BuildingTask_ZhuXianRW", tasks.ZhuXianRedPoint},
                                               {"ID_BuildingTask_ZhiXianRW", tasks.ZhiXianRedPoint},
                                               {"ID_BuildingTask_MeiRiRW", tasks.MeiRiRedPoint}};
  mTabs.Fill(std::size(tabs), [&](TaskTag& tag, int i) {
    tag.mLabel->text = Localise(tabs[i].first);
    tag.mRedPoint.SetActive(tabs[i].second);
  });
  const int tab = mTabs.CurTagIndex();
  const auto& main = tasks.NowZhuXianTask;
  // Running and Complete pass this test; from Rewarded on, the main panel gives way to the "no
  // task" sign.
  const bool hasMain = tab == ZhuXian && main && StatusOf(*main) < Rewarded;
  mMain->SetRootActive(hasMain);
  if (hasMain) {
    mMain->UpdateUseData(main);
    mMain->mFinished.SetActive(StatusOf(*main) == Complete);
  }

  List<Ref<BuildingTaskDataJH>> groups;
  // On the ZhuXian tab groups stays empty, which also hides the card list below.
  if (tab != ZhuXian)
    for (const auto& [id, group] : tab == ZhiXian ? tasks.ZhiXianTaskList : tasks.MeiRiTaskList)
      groups.push_back(group);
  mList.SetActive(!groups.empty());
  mCards.Fill(groups.size(), [&](BuildingTaskCard& card, int i) {
    card.UpdateUseData(groups[i]);
    // Claim slides the content towards x = -935, so it goes back to zero before the card shows a
    // group again.
    card.mContent->position = glm::vec3(0);
  });
  mNoTask.SetActive(!hasMain && groups.empty());
}

void BuildingTaskUILogic::BuildingTaskGroup::UpdateUseData(const Ref<BuildingTaskDataJH>& group) {
  mData = group;
  const auto row = group->MianTasks->StdTaskData();
  const auto& children = group->ChildTasks;
  mName->text = ToText(row->taskName);
  // A group without children gets one line made from its main task; one with three children gets
  // three lines, and the main task then gives only name and rewards.
  mTasks.Fill(std::max<std::size_t>(children.size(), 1),
              [&](BuildingTaskItem& item, int i) { item.Reload(children.empty() ? *group->MianTasks : *children[i]); });
  const auto items = GetPropertyList<std::int32_t>(row, "unLvReward"),
             counts = GetPropertyList<std::int32_t>(row, "unLvRewardNum");
  // Items and counts are matched by position, up to the shorter list, and ids of 0 or less are
  // dropped: items {5, 0, 7} with counts {10, 20} leave just {5, 10}.
  List<std::pair<int, int>> rewards;
  for (std::size_t i = 0; i < std::min(items.size(), counts.size()); ++i)
    if (items[i] > 0) rewards.push_back({items[i], counts[i]});
  mRewards.Fill(rewards.size(),
                [&](CarrerRewardItem& cell, int i) { cell.UpdataInfo(rewards[i].first, rewards[i].second); });
  const bool isOver = StatusOf(*group) == Rewarded;
  const auto state = children.empty() ? GetTaskButtonState(*group->MianTasks) : GetTaskButtonState(children);
  mFinished.SetActive(isOver);
  mNotYet.SetActive(!isOver && state == e_WWC_Button);
  mGo.SetActive(!isOver && state == e_QW_Button);
  mClaim.SetActive(!isOver && state == e_LQ_Button);
}
void BuildingTaskUILogic::BuildingTaskGroup::BuildingTaskItem::Reload(const BuildingTaskTTask& task) {
  const auto row = task.StdTaskData();
  const std::uint32_t progress = task.TTaskData()->progress1, target = std::uint32_t(row->ConditionP1);
  // A daily task that has been rewarded shows neither progress nor the done label; other kinds
  // keep the done label.
  const bool isOver = row->Tasktype == BuildingTaskData::e_MeiRiTask && task.TTaskData()->status == Rewarded;
  mMessage->text = ToText(row->describe);
  mProgress->text = Format("{0}/{1}", progress, target);
  mProgress.SetActive(!isOver && progress < target);
  mDone.SetActive(!isOver && progress >= target);
}

// Rewards. The card of a side task leaves first.

void BuildingTaskUILogic::Claim(BuildingTaskGroup& group) {
  // Another card may still be sliding; its id goes out now, or the next line would overwrite it
  // and that reward would not be asked for.
  SendClaim();
  mClaimed = ToText(group.mData->MianTasks->TTaskData()->taskid);
  const auto card = dynamic_cast<BuildingTaskCard*>(&group);
  // mMain is a plain group, so the cast gives null for it; main and daily tasks are claimed
  // without a slide.
  if (!card || mTabs.CurTagIndex() != ZhiXian) return SendClaim();
  mSlide = &TweenPosition::Begin(*card->mContent, 0.25f, {-935, 0, 0});
}
void BuildingTaskUILogic::OnUpdate() {
  PopUp::OnUpdate();
  // A tween that is gone counts as finished. With nothing pending SendClaim does nothing, so
  // calling it on every later update is harmless.
  if (!mSlide || mSlide->Factor() >= 1) SendClaim();
}
void BuildingTaskUILogic::HideUI() {
  // Closing in the middle of a slide must not lose the claim.
  SendClaim();
  PopUp::HideUI();
}
void BuildingTaskUILogic::SendClaim() {
  // The exchange empties mClaimed before the send runs, so a second call sends nothing and a
  // reload caused by the send isn't held back.
  if (!mClaimed.empty()) SendToGetBuildingTaskReward(std::exchange(mClaimed, ""));
}
