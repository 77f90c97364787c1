/*
 * Runs a screen with three tabs for the player's current warship: tasks with merit boxes, a merit
 * ranking, and a shop. OnTab shows one page and hides the others. The task page is redrawn from
 * Datas by ReloadDatas, while the ranking is cleared, requested from the server and filled when
 * the answer comes. Both pages look the ship up through Info() each time, so they follow a change
 * of ship at the next redraw. Clicks only send requests and change no data here.
 */
#include "events/ship_programme/WarShipMainUILogic.h"

#include "core/text/dates.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIPTASK.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdTaskManage.h"
#include "tables/StdTaskWarshipMeritReward.h"
#include "tables/StdTaskWarshipRankReward.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"
#include "ui/cells/prizes.h"
#include "ui/chat/chat_texts.h"
#include "ui/common/help.h"
#include "ui/framework/objects.h"
using namespace PROTO_WARSHIPTASK;

const TemplateOf<WarShipMainUILogic> kTemplate{"WarShipTaskFrame"};
const TemplateOf<WarShipTaskShop> kShopTemplate{"WarShipTaskFrameSub/Stuff"};

// Returns a copy, and a default one while the server has sent nothing, so callers need no test for
// null.
static TSM_WARSHIPTASK_WARSHIPINFO Info() {
  const auto& info = Datas<ShipTasks>().WarShipInfo;
  return info ? *info : TSM_WARSHIPTASK_WARSHIPINFO{};
}
// A ship that is not found counts as not elite.
static bool IsElite() {
  const auto ship = Datas<Warships>().GetWarship(int(Info().warshipid));
  return ship && ship->Warship->Elitewarship != 0;
}

void WarShipMainUILogic::OnOpen(const Any&) { OnTab(Tasks); }
void WarShipMainUILogic::ShowUI(const Any& param) {
  // The effect is off at each showing; only OnElite plays it.
  mEliteEffect.SetActive(false);
  Screen::ShowUI(param);
}
// The tab is set first because ReloadDatas at the end reads it to decide whether the tasks are
// drawn. The shop is hidden only if it was made, since it may never have been opened.
void WarShipMainUILogic::OnTab(int tab) {
  constexpr int kShop = 131;
  mTabs.SetCurTagIndex(tab);
  mTaskUI->SetRootActive(tab == Tasks);
  mRankUI->SetRootActive(tab == Rank);
  if (tab == Rank) mRankUI->Begin();
  if (tab == Shop)
    mShopUI->ShowUI(kShop);
  else if (mShopUI.IsMade())
    mShopUI->HideUI();
  ReloadDatas();
}
void WarShipMainUILogic::ReloadDatas() {
  // Indexed by tab, so the names must stand in the order of the tabs' numbers.
  static constexpr const char* kNames[] = {"ID_Task", "ID_CampFight_CampRank", "ID_WarShipTask_Shop"};
  using namespace WARSHIP;
  mMoney->SetAllCurrency(
      {ECurrencyType_WarshipTaskCurrency, ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
  mTabs.Fill(kTabs, [](LabelledTag& tab, int i) { tab.mLabel->text = Localise(kNames[i]); });
  // Only the task page is redrawn here; the ranking is filled by its own answers.
  if (mTabs.CurTagIndex() == Tasks) mTaskUI->Show();
}
void WarShipMainUILogic::OnElite() {
  Replay(mEliteEffect);
  ReloadDatas();
}
void WarShipMainUILogic::OnHelp() { ShowHelp("ID_WarShipTask_Help"); }

// Tasks

List<Ref<WarShipTaskData>> ShownTasks(std::uint32_t ship) {
  // Tasks form chains, each naming the one before it in needTesk, and one task per chain is shown:
  // the first whose reward is not taken, or the last if all are. In a chain 11, 12, 13 with only
  // 11 taken, 12 is shown.
  constexpr int kTaken = 2;
  const auto& all = Datas<ShipTasks>().WarShipTaskDatas;
  Dict<int, Ref<WarShipTaskData>> after;   // by the task before
  List<Ref<WarShipTaskData>> shown;
  for (const auto& [id, task] : all)
    if (task->WarShipID == ship && task->TaskData->needTesk) after[task->TaskData->needTesk] = task;
  for (const auto& [id, first] : all) {
    // A chain starts at a task that needs no other; the rest are reached only through `after`.
    if (first->WarShipID != ship || first->TaskData->needTesk) continue;
    auto task = first;
    while (int(task->TaskMessage->status) == kTaken && after.Contains(task->TaskData->protoID))
      task = after[task->TaskData->protoID];
    shown.push_back(task);
  }
  Sort(shown, [](auto& a, auto& b) { return a->TaskData->protoID < b->TaskData->protoID; });
  return shown;
}

void WarShipTaskUILogic::Show() {
  ShowShip();
  ShowMerit();
  // An elite ship gets an empty list, which also clears the cells of an earlier ship.
  const auto tasks = IsElite() ? List<Ref<WarShipTaskData>>() : ShownTasks(Info().warshipid);
  mTasks.Fill(tasks.size(), [&](TaskItem& cell, int i) { cell.Show(*tasks[std::size_t(i)]); });
}
void WarShipTaskUILogic::ShowShip() {
  const auto ship = Datas<Warships>().GetWarship(int(Info().warshipid));
  mShip->SetRootActive(bool(ship));
  if (ship) mShip->Show(*ship);
  mElite.SetActive(IsElite());
}
// Shows the way to the next merit box, the upkeep that is left and the row of all boxes. If the
// table has no row for the ship, it returns early and the widgets stay as they were.
void WarShipTaskUILogic::ShowMerit() {
  const auto info = Info();
  const auto row = FindMetaData<StdTaskWarshipMeritReward>(int(info.warshipid));
  if (!row) return;
  // The index counts the boxes already received, so the next is one more: at index 2, box 3 and
  // its numbered columns are read. A needed merit of 0 or less means that no box is left.
  const int box = int(info.meritboxindex) + 1, needed = NumberedColumn(row, "unMeritValue", box),
            merit = int(info.merit), care = row->Curing - int(info.maintenancecount);
  const bool hasBox = needed > 0;
  mMerit->text = GameUtil::SpiltMoney(info.merit);
  mNext->text = hasBox ? Format("{0}/{1}", merit, needed) : "";
  // With 300 of 500 the bar stands at 0.6. It stops at 1 when merit exceeds the need, and is full
  // when no box remains.
  mProgress->Set(hasBox ? std::min(float(merit) / float(needed), 1.f) : 1);
  mBox->SetRootActive(hasBox);
  mReceive.SetActive(hasBox);
  mBoxGlow.SetActive(hasBox && merit > needed);
  if (hasBox) mBox->UpdateData(std::uint32_t(NumberedColumn(row, "unReward", box)), "1");
  mReceive->isEnabled = merit >= needed;
  mCareLeft->text = Localise("ID_WarShipTask_ContributionIndex", care);
  mCare->isEnabled = care > 0;
  ShowPrice(Cost(row->money_type, row->CuringSpend), *mCarePrice, *mCareIcon);

  List<PrizeStep> boxes;
  // Ends at the first number whose index column gives -1. Boxes are received in order: with box 3
  // next, 1 and 2 are taken, 3 waits once merit reaches its count, and 4 is not yet due even if
  // merit would be enough.
  for (int n = 1; NumberedColumn(row, "unMeritIndex", n) != -1; ++n) {
    const int count = NumberedColumn(row, "unMeritValue", n);
    boxes.push_back({.id = std::uint32_t(n),
                     .count = count,
                     .prize = {NumberedColumn(row, "unReward", n), 1},
                     .state = n < box                      ? Prize::Taken
                              : n == box && merit >= count ? Prize::Waits
                                                           : Prize::NotYet});
  }
  // The id can be ignored, since only the next box is ever marked as waiting, and that is the one
  // OnClickReceiveBtn asks for.
  mAllBoxes->onTake = [this](std::uint32_t) { OnClickReceiveBtn(); };
  mAllBoxes->Show(boxes, merit);
}
// Adds 1 as ShowMerit does, so the request names the box that is shown.
void WarShipTaskUILogic::OnClickReceiveBtn() { SendToServerReceiveBox(Info().warshipid, Info().meritboxindex + 1); }
void WarShipTaskUILogic::OnClickMaintenanceBtn() { SendToServerWarShipMaintenance(Info().warshipid); }

void WarShipTaskUILogic::TaskItem::Show(const WarShipTaskData& task) {
  constexpr int kTwoGoals = 1000, kAll = 1;   // completeCondition, relation
  const auto& rules = *task.TaskData;
  const auto& state = *task.TaskMessage;
  // Progress is capped at the goal: 12 of 10 reads 10/10.
  const auto line = [](const std::string& text, std::uint32_t done, int needed) {
    return Format("{0} {1}/{2}", text, std::min(int(done), needed), needed);
  };
  const bool isTwo = rules.completeCondition == kTwoGoals;
  mName->text = rules.taskName;
  mRule->text =
      isTwo ? Localise(rules.relation == kAll ? "ID_WarShipTask_FinishedAll" : "ID_WarShipTask_FinishedOne") : "";
  // The first goal's number stands in another column when there are two: ConditionP2 instead of
  // ConditionP1. The second goal's is ConditionP5.
  mDesc1->text = line(rules.describe1, state.progress, isTwo ? rules.ConditionP2 : rules.ConditionP1);
  mDesc2->text = isTwo ? line(rules.describe2, state.progress2, rules.ConditionP5) : "";
  mMerit->text = Format("{0} +{1}", Localise("ID_GongJi"), rules.unWarshipMerit);
  ShowPrizes(mRewards, ItemsIn(rules, "unLvReward", "unLvRewardNum"));
  // A status above 3 is treated as 3 before it becomes a Prize.
  mButton->Show(Prize(std::min(int(state.status), 3)), rules.guideButton);
  // Captures copies of both ids, so a later click does not depend on the task passed in here.
  mButton->onTake = [ship = task.WarShipID, id = ToText(state.taskid)] { SendToServerReceiveTaskReward(ship, id); };
}

// Rankings

void WarShipTaskRankUILogic::OnRanking(int tab) {
  mTabs.SetCurTagIndex(tab);
  mTabs.Fill(2, [](LabelledTag& tag, int i) {
    tag.mLabel->text = Localise(i ? "ID_WarShipTask_TotalRanking" : "ID_WarShipTask_AddRanking");
  });
  const auto ship = FindMetaData<StdWarship>(int(Info().warshipid));
  mShip->text = ship ? ToText(ship->name) : "";
  mMeritTitle->text = Localise(IsNew() ? "ID_WarShipTask_Contribution" : "ID_GongJi");
  mLastTitle->text = Localise(IsNew() ? "ID_Rank_Rewards" : "ID_Rank_ServerName");
  // Everything of the former list is cleared before the request, so old ranks do not stand under
  // the new titles while the answer is on its way.
  mOwn->SetRootActive(false);
  mRanks.Fill(0, [](RankingItem&, int) {});
  mBest.SetActive(false);
  mRefresh.SetActive(false);
  SendToServerRequesteRank(Info().warshipid, IsNew() ? MeritRanking::New : MeritRanking::Total);
}
void WarShipTaskRankUILogic::OnReceiveWarShipRankList(const TSM_WARSHIPTASK_RANKLIST& list) {
  const bool isNew = MeritRanking(list.ranktype) == MeritRanking::New;
  // The player may switch tabs before an answer arrives. Each answer carries its type, and one for
  // the other tab is dropped.
  if (isNew != IsNew()) return;   // of the button that he chose before
  // An own rank of 0 counts as unranked and hides the row.
  mOwn->SetRootActive(list.own && list.own->rank);
  if (list.own && list.own->rank) mOwn->Show(*list.own, isNew);
  mRanks.Fill(list.ranklist.size(), [&](RankingItem& row, int i) { row.Show(*list.ranklist[std::size_t(i)], isNew); });
  mBest.SetActive(isNew && !list.lastweekfirstname.Get().empty());
  mRefresh.SetActive(isNew);
  mBest->text = Localise("ID_WarShipTask_RankingOne", ToText(list.lastweekfirstname));
  mRefresh->text =
      Localise("ID_WarShipTaskUpdateTime", ToText(LocalTime(list.refreshremainingtime), "yyyy/MM/dd HH:mm"));
}
void WarShipTaskRankUILogic::RankingItem::Show(const PROTO_WARSHIPTASK::Rank& rank, bool isNew) {
  // Places 1 to 3 show a picture, "place_1" to "place_3"; the others show a number.
  const bool isTop = rank.rank >= 1 && rank.rank <= 3;
  mRanking.SetActive(isTop);
  mNumber.SetActive(!isTop);
  if (isTop) mRanking->spriteName = Format("place_{0}", rank.rank);
  mNumber->text = ToText(rank.rank);
  mName->text = NewChatHelpUtil::SetNameTitle(ToText(rank.name), rank.vip, true);
  mMerit->text = GameUtil::SpiltMoney(isNew ? rank.meritnewlyadded : rank.merit);
  // In the list of new merit the last column is titled as rewards, so the server is left out.
  mServer->text = isNew ? "" : ToText(rank.svrname);
  const auto prizes = FindMetaData<StdTaskWarshipRankReward>(int(Info().warshipid));
  const int place = int(rank.rank);
  // A reward needs the list of new merit, a table row for the ship and a column for this place. If
  // one is missing, the item stays 0 and the cell is hidden.
  const bool isPaid = isNew && prizes && NumberedColumn(prizes, "Rank", place) != -1;
  const int item = isPaid ? NumberedColumn(prizes, "ItemId", place) : 0;
  mReward->SetRootActive(item > 0);
  if (item > 0) mReward->UpdateData(std::uint32_t(item), ToText(NumberedColumn(prizes, "ItemNum", place)));
}
