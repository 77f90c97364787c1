// An event of seven days, as its screen, its cells and the lobby's red point ask about it. Nothing is kept here: make
// it where it is needed, `DailyEvent(SevenDays::Homecoming).HasNews()`.
#pragma once
#include "data/global/activities/seven_days.h"
#include "data/tables/meta_data.h"

struct StdTaskManage;
struct StdThe7dayActivityShop;
struct StdThe7dayProgressReward;

class DailyEvent {
 public:
  explicit DailyEvent(std::uint32_t source);

  static constexpr int kDays = 7;
  int Today() const { return int(mRecords.day); }   // from 1; 0: it isn't on
  int FirstDay() const;                             // of the seven that are shown; a new captain has two weeks
  bool IsOpen(int day) const { return day <= Today(); }

  enum TaskState : std::uint32_t { Undone, Done, Rewarded, Outdated };
  enum Page { OfTheDay = 1, Goals };                         // StdTaskManage.page: goals may be reached later, too
  List<Row<StdTaskManage>> Tasks(int day, int page) const;   // prizes that wait come first
  std::string NameOf(int day, int page) const;               // empty: it has no tasks
  std::uint32_t StateOf(const StdTaskManage& task) const;
  std::uint32_t ProgressOf(const StdTaskManage& task) const;
  Row<StdTaskManage> GrandPrize() const;   // of the last of the seven days

  Row<StdThe7dayActivityShop> Bargain(int day) const;
  bool IsBought(int day) const;

  enum class Chest { Filling, Full, Opened };
  int Points() const { return int(mRecords.points); }
  List<Row<StdThe7dayProgressReward>> Chests() const;   // one track for all days
  Chest StateOf(const StdThe7dayProgressReward& chest) const;

  bool HasTaskNews(int day, int page) const;
  bool HasBargain(int day) const;   // that can still be bought
  bool HasNews(int day) const;
  bool HasNews() const;

 private:
  List<Row<StdTaskManage>> TasksOf(int day, int page) const;   // as the rules list them
  bool IsOwn(const auto& row) const;
  const std::uint32_t mSource;
  const SevenDays::Records mRecords;
};
