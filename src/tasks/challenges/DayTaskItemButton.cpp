/*
 * Shows one daily challenge as a card and handles its single button. ReloadData fills the card
 * from a task and its table row. The button claims a waiting prize, or else asks whether to
 * exchange the challenge, at a price once the free changes are used up. PlayFreshCardEffect turns
 * the card over and loads the new task halfway. The counts and prices of changes come from
 * SpecialTaskFreshInfo, which may be absent.
 */
#include "tasks/challenges/DayTaskItemButton.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "data/global/activities/challenges.h"
#include "data/global/activities/prize.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/prices/price_tag.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "handlers/player/special_tasks.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "tables/StdDayRestrict.h"
#include "tables/StdDayTask.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"

// Names one condition: the first unmet one of rank and VIP level, or else the privilege, without
// checking whether the player has it. Whether the card is masked is decided apart from this, by
// MayDo.
static std::string WhatOpens(const PROTO_SPECIALTASK::stSpecialTask& task) {
  const auto limit = GetMetaData<StdDayRestrict>(int(task.stdTaskRestrictId));
  if (!limit) return "";
  if (Datas<Player>().MilitaryRank() < limit->daytaskrank)
    return Localise("ID_Depot_UnlockWithMilitary", GameUtil::GetMilitaryRankName(limit->daytaskrank));
  if (Datas<Player>().PlayerVIPLevel < limit->daytaskvip) return Localise("ID_BoxUse_VIPCondition", limit->daytaskvip);
  return Localise("ID_DayTask_OpensWith", Localise(NameOfPrivilege(limit->daytaskcategory)));
}

void DayTaskItemButton::ReloadData(const Ref<Task>& task) {
  mTask = task;
  const Prize state = Prize(task->status);
  // Places 0 to 3 use icons 1 to 4, and later places repeat the last: place 5 gives min(5, 3) + 1
  // = 4.
  mTexIcon->path = PathManager::GetGUITexturePath(Format("DayTask_Tex_Icon{0}", std::min(Index(), 3) + 1));
  mRewarded.SetActive(state == Prize::Taken);
  mGlow.SetActive(state == Prize::Waits);
  mMaskBtn.SetActive(!MayDo(*task));
  mWhatOpens->text = WhatOpens(*task);
  // Must follow the setting of mMaskBtn, which it reads to hide the button on a masked card.
  ShowOrHideFreshBtn();
  const auto row = GetMetaData<StdDayTask>(int(task->stdid));
  if (!row) return;
  const bool isDone = int(task->param1) >= row->ConditionP1;
  mNameLabel->text = ToText(row->taskName);
  mDesLabel->text = ToText(row->describe);
  mProgressLabel->text =
      Localise(isDone ? "ID_DayTask_Progress_Done" : "ID_DayTask_Progress", task->param1, row->ConditionP1);
  mProgressLabel.SetActive(state != Prize::Taken);
  ShowLevel(row->level);
  ShowPrizes(row);
}

// Compares the kind of challenge, stdid, and not the id of the single task. False until a task has
// been loaded.
bool DayTaskItemButton::Shows(const Task& task) const { return mTask && mTask->stdid == task.stdid; }

void DayTaskItemButton::ShowLevel(int level) {
  static const glm::vec4 colours[] = {{0.9f, 0.95f, 1, 1}, {0.9f, 0.95f, 1, 1}, {0.3f, 0.87f, 0.67f, 1},
                                      {0.26f, 0.7f, 1, 1}, {0.7f, 0.5f, 1, 1},  {1, 0.65f, 0.25f, 1},
                                      {1, 0.32f, 0.22f, 1}};
  // Keeps the index inside the seven colours: level 0 takes the first, level 9 the last.
  const int place = std::clamp(level, 1, int(std::size(colours))) - 1;
  mGlow->colour = mSparkles->colour = colours[place];
  mNameBg->spriteName = GameUtil::GetDayTaskLevel(level);
  // Levels 2 and 3 share a sprite: 1 gives 0, 2 and 3 give 1, 4 gives 2 and 7 gives 5.
  mSprQuality->spriteName = Format("品质短-{0}", level <= 2 ? level - 1 : level - 2);
}

// Columns whose item has no row in StdItem_Stuff are passed over and leave no gap: with the second
// one empty, the third prize stands in the second cell.
void DayTaskItemButton::ShowPrizes(const Row<StdDayTask>& row) {
  List<std::pair<int, int>> prizes;   // item, count
  for (int i = 1; i <= 3; ++i)
    if (const int item = NumberedColumn(row, "unLvReward", i); FindMetaData<StdItem_Stuff>(item))
      prizes.push_back({item, NumberedColumn(row, "unLvRewardNum", i)});
  mGrid.Fill(prizes.size(),
             [&](TaskItemContentItem& cell, int i) { cell.ReloadDatas(prizes[i].second, prizes[i].first); });
}

// Another challenge is free a few times a day, then it has a price, and some day's end comes first.
void DayTaskItemButton::ShowOrHideFreshBtn() {
  const Prize state = Prize(mTask->status);
  const auto info = Datas<Tasks>().SpecialTaskFreshInfo;
  const bool waits = state == Prize::Waits, isFree = info && info->freerefreshsurplusnum > 0;
  // Without the info no change is offered, so the button then appears only for a waiting prize.
  const bool canChange = state == Prize::NotYet && (isFree || (info && info->refreshsurplusnum > 0));
  mFreshBtn.SetActive(!mMaskBtn.IsActive() && (waits || canChange));
  mFreshBtn->normalSprite = waits ? "primary" : "secondary";
  // Exactly one of these three is active: the claim comes first, then the free change, then the
  // price.
  mReceive.SetActive(waits);
  mFree.SetActive(!waits && isFree);
  mCost.SetActive(!waits && !isFree);
  if (!info) return;
  mFreeLabel->text = Localise("ID_DayTask_NewFreeTimes", info->freerefreshsurplusnum, info->freerefreshtotalnum);
  mCostIcon->spriteName = GameUtil::GetCurrencyIcon(int(info->paymentrefreshtype));
  mCostLabel->text = ToText(info->paymentrefresh);
}

void DayTaskItemButton::OnClickFreshBtn() {
  if (Prize(mTask->status) == Prize::Waits)
    SendToServerSpecialGetReward(mTask->id);
  else
    AskForAnother();
}
// Zero while free changes remain or the info is absent. AtPrice gets the function itself and not
// its result, so the price can be read again after the dialog has opened.
static std::uint32_t PriceOfAnother() {
  const auto info = Datas<Tasks>().SpecialTaskFreshInfo;
  return info && info->freerefreshsurplusnum == 0 ? info->paymentrefresh : 0;
}
void DayTaskItemButton::AskForAnother() {   // in place of the one that the question names, whatever comes meanwhile
  const auto row = GetMetaData<StdDayTask>(int(mTask->stdid));
  const std::string id = mTask->id, name = row ? ToText(row->taskName) : "";
  const auto info = Datas<Tasks>().SpecialTaskFreshInfo;
  const PriceTag price{.currency = info ? int(info->paymentrefreshtype) : 0, .money = int(PriceOfAnother())};
  ShowDialog(DialogData(WithPrice(Localise("ID_ExtreTask_IsRefreshTaskTest", name), price), Localise("ID_OK"),
                        AtPrice(PriceOfAnother, [id] { SendToServerSpecoalTaskReFresh(id); }), Localise("ID_Cancel")));
}

// The task is held by value, so it lives on through the waits. The new content is loaded at 90
// degrees, when the card is edge-on and the swap is not seen; this may also light the glow again.
// The whole turn takes half a second, and mIsTurning is set throughout.
Routine DayTaskItemButton::PlayFreshCardEffect(Ref<Task> next) {
  constexpr float kHalf = 0.25f;   // seconds of a turn
  mIsTurning = true;
  mGlow.SetActive(false);
  TweenRotation::Begin(*mCard, kHalf, {0, 90, 0});
  co_await Seconds(kHalf);
  ReloadData(next);
  // Starts from -90 and not from the 90 just reached, so the card turns on in the same direction
  // and ends face up at 0.
  TweenRotation::Begin(*mCard, kHalf, {0, 0, 0}).from = {0, -90, 0};
  mSparkles.SetActive(true);
  mSparkles->Play();
  co_await Seconds(kHalf);
  mIsTurning = false;
}
