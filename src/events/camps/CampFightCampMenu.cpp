/*
 * Runs the menu of a camp's member: battles, other tasks, the ranking and the shop, one tab each.
 * A change of tab goes through OnTab to ShowTabs, which switches the pages and then redraws by
 * Show. Both task pages fetch their tasks from CampTasks at each drawing and pair them with their
 * rows of StdTaskManage through the helpers at the top. The ranking works differently: it gathers
 * its rows in mRanking from answers to its own requests, and starts afresh when its tab is
 * entered.
 */
#include "events/camps/CampFightCampMenu.h"

#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/nations.h"
#include "core/lookups/player_names.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/guild/guild.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "events/camps/CampFightUILogic.h"
#include "events/camps/camps.h"
#include "handlers/matches/camp_fight.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdTaskManage.h"
#include "ui/cells/prizes.h"
using namespace PROTO_CAMP_FIGHT;

// Empty for a task the table doesn't know. Both task pages drop such tasks before drawing, and the
// code after that dereferences the row unchecked.
static Row<StdTaskManage> RulesOf(const Task& task) { return FindMetaData<StdTaskManage>(int(task.taskstdid)); }
// A status above 3 counts as 3, so that the cast stays within the first four values.
static Prize StateOf(const Task& task) { return Prize(std::min(task.status, 3u)); }
// Progress is capped at what is needed: 12 of 10 reads "10/10". Where less than 1 is needed there
// is no text.
static std::string ProgressOf(const Task& task, const StdTaskManage& rules) {
  const int needed = rules.ConditionP1;
  return needed < 1 ? "" : Format("{0}/{1}", std::min(int(task.progress), needed), needed);
}
static void ShowButton(TaskButton& button, const Task& task, const StdTaskManage& rules) {
  button.Show(StateOf(task), rules.guideButton);
  // The id is copied, as the callback runs long after this call. It is set anew at each drawing,
  // because the button may by then stand for another task.
  button.onTake = [id = int(task.taskstdid)] { SendToServerCampAskTaskReward(id); };
}
static void ShowRewards(GUIGrid<NewSimpleItemBase>& cells, const StdTaskManage& rules) {
  ShowPrizes(cells, ItemsIn(rules, "unLvReward", "unLvRewardNum"));
}

// Battles

void CampFightCampMenuBattle::Show() {
  auto tasks = CampTasks(true);
  // CampTasks returns a list by value, so dropping tasks here leaves the stored lists as they are.
  std::erase_if(tasks, [](auto& task) { return !RulesOf(*task); });
  const auto find = [&](std::uint32_t id) { return FindBy(tasks, &Task::taskstdid, id); };
  // The earlier choice stays as long as its task is listed, else the first task takes over. The
  // result is written back to mStdId before the grid is filled, since the cells compare themselves
  // with it.
  const auto chosen = find(mStdId) ? find(mStdId) : tasks.empty() ? nullptr : tasks[0];
  mStdId = chosen ? chosen->taskstdid : 0;
  mTaskGrid.Fill(tasks.size(), [&](TaskCell& cell, int i) {
    const auto& task = *tasks[std::size_t(i)];
    const auto rules = RulesOf(task);
    const auto before = rules->needTesk ? find(std::uint32_t(rules->needTesk)) : nullptr;
    cell.mTask = task.taskstdid;
    // Open if the task has a status of its own, needs no other, or the one it needs has a status.
    // If it needs task 12 and 12 is at status 0, or isn't in the list, it stays closed.
    cell.mCheckable = task.status || !rules->needTesk || (before && before->status);
    cell.mUniLabel->text = rules->unitName;
    cell.mNameLabel->text = rules->taskName;
    cell.mProgress->text = ProgressOf(task, *rules);
    cell.mChosen.SetActive(task.taskstdid == mStdId);
    cell.mMarkSprite.SetActive(!rules->picture.empty());
    cell.mMarkSprite->spriteName = rules->picture;
    cell.mRedPoint.SetActive(StateOf(task) == Prize::Waits);
  });
  ShowChosen(chosen);
}
void CampFightCampMenuBattle::ShowChosen(const Ref<Task>& task) {
  mAwardTitleLabel.SetActive(bool(task));
  mAwardButton->SetRootActive(bool(task));
  mItemGrid.SetActive(bool(task));
  // Emptied before the early return, so that nothing of a former task remains when there is none
  // to show.
  mTaskTitleLabel->text = mTaskInfoLabel->text = "";
  if (!task) return;
  const auto rules = RulesOf(*task);
  mTaskTitleLabel->text = rules->unitName;
  mTaskInfoLabel->text = rules->describe;
  ShowRewards(mItemGrid, *rules);
  ShowButton(*mAwardButton, *task, *rules);
}
void CampFightCampMenuBattle::TaskCell::OnClickTaskButton() {
  if (!mCheckable) return ShowToast(Localise("ID_CampFight_NeedPreShop"), Refusal);
  // The cell just hands its id to the page, which draws itself whole; so the mark in the grid and
  // the details change together.
  auto& page = Owner<CampFightCampMenuBattle>();
  page.mStdId = mTask;
  page.Show();
}

// Other tasks

void CampFightCampMenuTask::Show() {
  // The id is what identifies a task to mOrder. Dropping tasks afterwards doesn't disturb the
  // order of the rest.
  auto tasks = mOrder.Keep(CampTasks(false), [](auto& task) { return task->taskstdid; });
  std::erase_if(tasks, [](auto& task) { return !RulesOf(*task); });
  mTaskGrid.Fill(tasks.size(), [&](TaskCell& cell, int i) {
    const auto& task = *tasks[std::size_t(i)];
    const auto rules = RulesOf(task);
    cell.mTaskTitleLabel->text = rules->taskName;
    cell.mTaskContentLabel->text = rules->describe;
    cell.mProgress->text = ProgressOf(task, *rules);
    ShowRewards(cell.mItemGrid, *rules);
    ShowButton(*cell.mGotoButton, task, *rules);
  });
}

// Places

void CampFightCampMenuRank::Begin() {
  // A fresh Ranking drops the rows of the last visit. It has to be in place before ShowRanks,
  // which takes the length of the list from it. The player's own cell stays hidden until an answer
  // has come.
  mRanking = Ranking(PROTO_RANKING::eRankingType_CampFightScore);
  mPlayerRankCell->SetRootActive(false);
  mRanks.Restart();
  ShowRanks();
}
void CampFightCampMenuRank::ShowRanks() { mRanks.Fill(mRanking.Rows().size()); }
// The argument isn't needed, as mRanking knows which page comes next. A count of 0 means there is
// nothing to ask for.
void CampFightCampMenuRank::AskForRanks(int) {
  if (const auto page = mRanking.NextPage(); page.count)
    SendToServerHeadRankingData(PROTO_RANKING::eRankingType_CampFightScore, page.begin, page.count);
}
// Must keep the layout RankCell::Show reads: score, military rank, an unused 0, camp and VIP level
// as numbers, then guild and server as texts. Outside a camp the camp is 0, and a negative VIP
// level becomes 0.
static Ranking::Row OwnUnranked() {   // as the servers would tell it
  const auto& player = Datas<Player>();
  const auto& data = Datas<CampFight>().mCampBaseData;
  const auto guild = Datas<Guild>().GuildInfo;
  const auto server = Datas<Servers>().DepotServerInfo;
  Ranking::Row row;
  row.values_int = {std::uint64_t(Datas<CampFight>().CampOwnScore), std::uint64_t(player.MilitaryRank()), 0,
                    data && data->IsJoin ? data->JoincampId : 0, std::uint64_t(std::max(player.PlayerVIPLevel, 0))};
  row.values = {guild ? guild->name : Text(), server ? server->name : Text()};
  return row;
}
void CampFightCampMenuRank::OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& answer) {
  if (!mRanking.AddRankDatas(answer)) return;
  const auto& listed = mRanking.OwnRow();
  // A copy, so that the name and country set below don't change the row kept in mRanking. A row
  // with rank 0 counts as not listed and is replaced.
  Ranking::Row own = listed && listed->rank ? *listed : OwnUnranked();
  own.role_name = Datas<Player>().PlayerInfo->Name;   // as they are now, whatever the ranking knows
  own.country = Datas<Player>().PlayerInfo->Country;
  mPlayerRankCell->SetRootActive(true);
  mPlayerRankCell->Show(own);
  ShowRanks();
}
void CampFightCampMenuRank::RankCell::Show(const Ranking::Row& row) {
  enum { Score, MilitaryRank, Camp = 3, Vip };   // values_int
  // Rows may be shorter than expected: a missing number reads as 0, a missing or empty text as
  // "-".
  const auto number = [&](std::size_t i) { return row.values_int.size() > i ? int(row.values_int[i]) : 0; };
  const auto text = [&](std::size_t i) {
    return row.values.size() > i && !ToText(row.values[i]).empty() ? ToText(row.values[i]) : "-";
  };
  // Places 1 to 3 get a picture, such as "place_2", in place of the number. Rank 0 falls to the
  // text side and reads as not listed.
  const bool isTop = row.rank >= 1 && row.rank <= 3;
  mLvSprite.SetActive(isTop);
  mRankingValue.SetActive(!isTop);
  if (isTop) mLvSprite->spriteName = Format("place_{0}", row.rank);
  mRankingValue->text = row.rank ? ToText(row.rank) : Localise("ID_Rank_NotListed");
  mBGSprite.SetActive(row.rank % 2 == 1 || !row.rank);
  mFlag.SetActive(row.country != 0);
  mFlag->spriteName = GameUtil::GetFlagName(int(row.country), CountryType_Small);
  mNameValue->text = ToText(row.role_name);
  mVIPItem->SetRechargeVIPLV(std::uint32_t(number(Vip)));
  mMilitaryRankValue->text = number(MilitaryRank) ? GameUtil::GetMilitaryRankName(number(MilitaryRank)) : "";
  // Stays "-" when the number matches neither camp.
  mCampValue->text = "-";
  for (const auto& camp : kCamps)
    if (int(camp.id) == number(Camp)) mCampValue->text = CampText(camp.shortName);
  mScoreValue->text = GameUtil::SpiltMoney(std::uint32_t(number(Score)));
  mFleetNameValue->text = text(0);
  mServerNameValue->text = text(1);
}

// All of it

static void TellIfTooLate() {   // to join a camp
  if (!HasJoinedCamp() && GetCampFightInExchangeState()) ShowToast(Localise("ID_eError_CampFightTimeOut"), Refusal);
}
void CampFightCampMenu::Begin() {
  // The old choice is forgotten and the tab set before ShowTabs, which reads both when it draws.
  mMenuBattle->Begin();
  mTabs.SetCurTagIndex(Battle);
  ShowTabs();
  TellIfTooLate();
}
void CampFightCampMenu::OnTab(int tab) {
  ShowTabs();
  // The ranking begins here and not in Show, which also runs when data changes and would throw the
  // player back to the first page each time.
  if (tab == Rank) mMenuRank->Begin();
  if (tab <= Tasks) TellIfTooLate();
}
void CampFightCampMenu::ShowTabs() {
  const int tab = mTabs.CurTagIndex();
  mMenuBattle->SetRootActive(tab == Battle);
  mMenuTask->SetRootActive(tab == Tasks);
  mMenuRank->SetRootActive(tab == Rank);
  // Told at each switch, so that leaving the shop's tab hides it; the shop belongs to the owner,
  // not to this menu.
  Owner<CampFightUILogic>().ShowShop(tab == Shop);
  Show();
}
void CampFightCampMenu::Show() {
  static constexpr const char* kNames[] = {"ID_CampFight_CampBattle", "ID_CampFight_CampTask", "ID_CampFight_CampRank",
                                           "ID_CampFight_CampShop"};
  const auto hasPrize = [](bool inBattle) {
    return AnyOf(CampTasks(inBattle), [](auto& task) { return StateOf(*task) == Prize::Waits; });
  };
  mTabs.Fill(kTabs, [&](MenuTag& tag, int i) {
    tag.mLabel->text = Localise(kNames[i]);
    // The last two tabs never show a point, and the comparison i == Battle picks which of the two
    // task lists is searched.
    tag.mRedPoint.SetActive(i <= Tasks && hasPrize(i == Battle));
  });
  mScores->ShowResult();
  // Just the visible task page is redrawn. The hidden one catches up when its tab is chosen, since
  // ShowTabs ends in Show.
  if (mTabs.CurTagIndex() == Battle) mMenuBattle->Show();
  if (mTabs.CurTagIndex() == Tasks) mMenuTask->Show();
}
