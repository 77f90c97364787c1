// Picks out of tables and records what belongs to one event.
#include "data/global/activities/daily_event.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "tables/StdTaskManage.h"
#include "tables/StdThe7dayActivityShop.h"
#include "tables/StdThe7dayProgressReward.h"
using namespace PROTO_THE7DAYACTIVITY;

// Joins the rules of one seven-day event with the player's records of it. The constructor copies
// the records, so an object goes on answering from that moment and a later update needs a new one.
// Rows are picked by source and IsOwn, then matched with records by their ids to get states, and
// the HasNews methods gather these for the red points.
DailyEvent::DailyEvent(std::uint32_t source) : mSource(source), mRecords(ValueAt(Datas<SevenDays>().events, source)) {}

// In the first weeks, day 7 still shows days 1 to 7, and day 8 moves on to 8 to 14.
int DailyEvent::FirstDay() const { return mSource == SevenDays::FirstWeeks && Today() > kDays ? kDays + 1 : 1; }

// Both ends of the VIP range belong to it: a row from 3 to 5 fits a player with 3, 4 or 5.
bool DailyEvent::IsOwn(const auto& row) const {   // homecomings have others for each activity and rank of customer
  const auto& days = Datas<SevenDays>();
  return std::uint32_t(row.src) == mSource &&
         (mSource != SevenDays::Homecoming ||
          (row.promotionID == days.mRegressionActivityId && row.unVip1 <= days.mRegeressionVip &&
           days.mRegeressionVip <= row.unVip2));
}

List<Row<StdTaskManage>> DailyEvent::TasksOf(int day, int page) const {
  return Where(RowsWhere(&StdTaskManage::src, int(mSource)),
               [&](const Row<StdTaskManage>& row) { return row->daytime == day && row->page == page && IsOwn(*row); });
}
// Takes the name from the first row in table order; the order of Tasks would change with the
// player's progress.
std::string DailyEvent::NameOf(int day, int page) const {
  const auto tasks = TasksOf(day, page);
  return tasks.empty() ? "" : ToText(tasks[0]->pageName);
}
List<Row<StdTaskManage>> DailyEvent::Tasks(int day, int page) const {
  const auto place = [this](const Row<StdTaskManage>& task) {
    const std::uint32_t state = StateOf(*task);
    // Outdated tasks share the middle place with undone ones; just the rewarded ones sink to the
    // end.
    return state == Done ? 0 : state == Rewarded ? 2 : 1;
  };
  auto sorted = TasksOf(day, page);
  Sort(sorted, [&](auto& one, auto& other) { return place(one) < place(other); });
  return sorted;
}
std::uint32_t DailyEvent::StateOf(const StdTaskManage& task) const {
  const auto record = FindBy(mRecords.tasks, &Task::taskstdid, task.protoID);
  // A task without a record hasn't been started, so it counts as undone, with progress 0.
  return record ? record->status : std::uint32_t(Undone);
}
std::uint32_t DailyEvent::ProgressOf(const StdTaskManage& task) const {
  const auto record = FindBy(mRecords.tasks, &Task::taskstdid, task.protoID);
  return record ? record->progress : 0;
}
Row<StdTaskManage> DailyEvent::GrandPrize() const {
  constexpr int kEveryDay = 38;   // the captain has come on all of them
  // The last day shown is 7, or 14 in the second of the first weeks.
  for (const auto& row : RowsWhere(&StdTaskManage::src, int(mSource)))
    if (row->daytime == FirstDay() + kDays - 1 && row->completeCondition == kEveryDay && IsOwn(*row)) return row;
  return Row<StdTaskManage>();
}

Row<StdThe7dayActivityShop> DailyEvent::Bargain(int day) const {
  for (const auto& row : RowsWhere(&StdThe7dayActivityShop::src, int(mSource)))
    if (row->daytime == day && IsOwn(*row)) return row;
  return Row<StdThe7dayActivityShop>();
}
// Purchases are matched by day alone, not by the article.
bool DailyEvent::IsBought(int day) const { return bool(FindBy(mRecords.purchases, &BuyRecord::daytime, day)); }

List<Row<StdThe7dayProgressReward>> DailyEvent::Chests() const {
  return Where(RowsWhere(&StdThe7dayProgressReward::src, int(mSource)), [this](auto& row) { return IsOwn(*row); });
}
DailyEvent::Chest DailyEvent::StateOf(const StdThe7dayProgressReward& chest) const {
  // This must come first, since an opened chest still has enough points to pass as full. With
  // progress 50, an unopened chest is filling at 49 points and full at 50.
  if (FindBy(mRecords.chests, &RewardRecord::boxid, chest.protoID)) return Chest::Opened;
  return Points() >= chest.progress ? Chest::Full : Chest::Filling;
}

bool DailyEvent::HasTaskNews(int day, int page) const {
  return AnyOf(Tasks(day, page), [this](auto& task) { return StateOf(*task) == Done; });
}
bool DailyEvent::HasBargain(int day) const { return !IsBought(day) && Bargain(day); }
bool DailyEvent::HasNews(int day) const {
  // Days ahead give no news, even if one of their tasks is done already.
  return IsOpen(day) && (HasTaskNews(day, OfTheDay) || HasTaskNews(day, Goals) || HasBargain(day));
}
bool DailyEvent::HasNews() const {
  for (int day = FirstDay(); day < FirstDay() + kDays; ++day)
    if (HasNews(day)) return true;
  // The track of chests belongs to no single day, so it is asked about once, after the days, and
  // only in the first weeks.
  return mSource == SevenDays::FirstWeeks &&
         AnyOf(Chests(), [this](auto& chest) { return StateOf(*chest) == Chest::Full; });
}
