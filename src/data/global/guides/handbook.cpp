// How far the player is in the handbook.
#include "data/global/guides/handbook.h"

#include "core/device/game_prefs.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_MANUAL.h"
#include "tables/StdManual.h"
#include "tables/StdManualCatalog.h"
#include "tables/StdManualChapter.h"
#include "tables/StdManualPage.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_MANUAL;
// Answers what the handbook's screens ask: which sections are finished, which awards were fetched,
// what is locked and why. SetManualInfo sets the current section and its tasks, and later messages
// update tasks and awards. Live progress exists for the current section alone, so PlaceOf first
// tells how a section lies to it; in other chapters the awards have to stand in for progress.
// Sections build up to chapters, chapters to catalogs, and CheckManualBtnsState turns it all into
// one state for a button. Finished tasks are also stored on the device, for each role apart.
constexpr int kTaskPage = 8, kFinalPage = 13;   // pageType

void Handbook::SetManualInfo(const TSM_SM_MANUALINFO& info) {
  CurManualID = info.manualstdid;
  // An id without a row leaves the former catalog, chapter and section in place.
  if (const auto section = GetMetaData<StdManual>(CurManualID)) {
    CurCatalogID = section->catalog_id;
    CurChapterID = section->chapter_id;
    CurSectionID = section->section_id;
  }
  mCurManualTask = info.tasklist;
  // Awards are merged by manual and type, since a manual can have a normal and a bought one. The
  // tasks above are replaced as a whole.
  for (const auto& award : info.awardlist) PutBy(mManualAwardStatus, award, &TAward::stdmanualid, &TAward::awardtype);
  // The stored list is read once: loading appends, so a second reading would double each id.
  if (!std::exchange(mFirstManualInfo, true)) LoadManualFinishedTaskList();
}
// This message carries the full list, so it replaces what is there; UpdateManualAward merges a
// single award.
void Handbook::SetManualAwardInfo(const TSM_AllGETAWARDSTTUS& info) { mManualAwardStatus = info.awardlist; }
void Handbook::UpdateManualTask(const TSM_TASK_UPDATE& info) {
  for (const auto& task : info.tasklist) {
    PutBy(mCurManualTask, task, &TTask::taskid);
    // A status other than 0 puts the task on the finished list, on the device too.
    if (task->status != 0) AddManualFinishedTask(task->taskid);
  }
}
void Handbook::UpdateManualAward(const TSM_GETAWARDSTTUS& info) {
  PutBy(mManualAwardStatus, info.awardlist, &TAward::stdmanualid, &TAward::awardtype);
}

// The role id in the key keeps players on one device apart.
static std::string FinishedKey() { return "HandBook_" + Datas<Player>().RoleId(); }
void Handbook::LoadManualFinishedTaskList() {
  const std::string stored = GamePrefs::GetString(FinishedKey());
  if (stored.empty()) return;
  for (const std::string& id : Split(stored, ",")) mHandBookFinished.push_back(id);
}
void Handbook::AddManualFinishedTask(const std::string& taskId) {
  // Without PlayerInfo there is no role to store the task for.
  if (!Datas<Player>().PlayerInfo) return;
  const std::string stored = GamePrefs::GetString(FinishedKey());
  // Ids are joined with commas, as the loading splits them: "12" and then 15 become "12,15".
  GamePrefs::SetString(FinishedKey(), stored.empty() ? taskId : stored + "," + taskId);
  mHandBookFinished.push_back(taskId);
}
bool Handbook::IsManualTaskFinishEffect(int kind) const {
  // The finished list holds task ids, while callers ask by kind, taskstdid. The current tasks link
  // the two, so a finished task of an earlier section doesn't count here.
  return std::any_of(mCurManualTask.begin(), mCurManualTask.end(), [&](auto& task) {
    return int(task->taskstdid) == kind && mHandBookFinished.Contains(task->taskid);
  });
}
void Handbook::CleanManualFinished() {
  // Both copies must go, or the ids would come back with the next loading.
  GamePrefs::Remove(FinishedKey());
  mHandBookFinished.clear();
}

// Order counts within the current chapter alone. With 1, 2, 3 as current catalog, chapter and
// section, section 2 of that chapter is Earlier and 4 is Later, but any section of chapter 1 is
// Elsewhere, though it comes before.
Handbook::Place Handbook::PlaceOf(int catalog, int chapter, int section) const {
  if (catalog != CurCatalogID || chapter != CurChapterID) return Place::Elsewhere;
  if (section == CurSectionID) return Place::Current;
  return section < CurSectionID ? Place::Earlier : Place::Later;
}
bool Handbook::IsAwarded(int catalog, int chapter, int section) const {
  return IsManualAwardRecived(catalog, chapter, section, ManualAward_Normal) ||
         IsManualAwardRecived(catalog, chapter, section, ManualAward_Bought);
}

int Handbook::GetManualTaskProgress(int catalog, int chapter, int section, int kind) const {
  // Earlier sections keep no numbers, so -1 stands for finished. Callers that compare with a
  // target must test for it first, as CountFinished does.
  constexpr int kFinished = -1;
  switch (PlaceOf(catalog, chapter, section)) {
    case Place::Earlier: return kFinished;
    case Place::Later: return 0;
    // Another chapter's tasks aren't known; an award fetched there, normal or bought, is the proof
    // that they were done.
    case Place::Elsewhere: return IsAwarded(catalog, chapter, section) ? kFinished : 0;
    case Place::Current: break;
  }
  const auto task = FindBy(mCurManualTask, &TTask::taskstdid, kind);
  return task ? task->progress : 0;
}
int Handbook::GetManualTaskProgress(int manual, int kind) const {
  const auto section = GetMetaData<StdManual>(manual);
  return section ? GetManualTaskProgress(section->catalog_id, section->chapter_id, section->section_id, kind) : 0;
}

bool Handbook::IsManualAwardRecived(int catalog, int chapter, int section, int type) const {
  for (const auto& award : mManualAwardStatus) {
    // Awards name just their manual, so the place is looked up in its row. The type is compared
    // first, which spares that lookup for awards of the other type.
    const auto row = int(award->awardtype) == type ? GetMetaData<StdManual>(award->stdmanualid) : Row<StdManual>();
    if (row && row->catalog_id == catalog && row->chapter_id == chapter && row->section_id == section)
      return award->bisgetaward;
  }
  return false;
}
bool Handbook::IsManualAwardRecived(int manual, int type) const {
  for (const auto& award : mManualAwardStatus)
    if (int(award->stdmanualid) == manual && int(award->awardtype) == type) return award->bisgetaward;
  return false;
}
bool Handbook::IsManualFianlRewardRecived() const {
  // The final reward is the normal award of the manual that has the final page. Without such a
  // page it counts as not received.
  const auto page = GetManualPage(0, 0, 0, kFinalPage, 0);
  return page && IsManualAwardRecived(page->manual_id, ManualAward_Normal);
}

bool Handbook::IsManualCatalogChapterFinished(int catalog, int chapter, int section) const {
  const Place place = PlaceOf(catalog, chapter, section);
  if (place == Place::Elsewhere) return IsAwarded(catalog, chapter, section);
  if (place != Place::Current) return place == Place::Earlier;
  // Each task has to reach its target, and one without a row never does. With an empty task list
  // the answer is true.
  return std::all_of(mCurManualTask.begin(), mCurManualTask.end(), [](auto& task) {
    const auto row = GetMetaData<StdTaskManage>(task->taskstdid);
    return row && int(task->progress) >= row->ConditionP1;
  });
}
bool Handbook::IsManualCatalogChapterOpened(int catalog, int chapter) const {
  // Another chapter counts as opened once the normal award of its first section was fetched.
  return (catalog == CurCatalogID && chapter == CurChapterID) ||
         IsManualAwardRecived(catalog, chapter, 1, ManualAward_Normal);
}
bool Handbook::IsManualChapterIsFinished(int catalog, int chapter) const {
  // The award of the last section stands for the whole chapter; the sections before it aren't
  // checked.
  const auto last = GetLastSectionManualInfo(catalog, chapter);
  return last && IsAwarded(catalog, chapter, last->section_id);
}
bool Handbook::IsManualCatalogIsFinished(int catalog) const {
  const auto chapters = GetManualChaptersByCalalog(catalog);
  // A catalog without chapters counts as finished, as all_of holds for an empty list.
  return std::all_of(chapters.begin(), chapters.end(),
                     [&](auto& chapter) { return IsManualChapterIsFinished(catalog, chapter->ID); });
}
bool Handbook::IsManualFinished() const {
  const auto catalogs = GetManaualCataLogsList();
  return std::all_of(catalogs.begin(), catalogs.end(),
                     [&](auto& catalog) { return IsManualCatalogIsFinished(catalog->ID); });
}

static Row<StdManualCatalog> CatalogBefore(int catalog) {   // whose chapters open it; none: it needs none
  // Several catalogs may name this one as the one they unlock; the last by ID decides.
  const auto before = SortedBy(&StdManualCatalog::ID, RowsWhere(&StdManualCatalog::unlock_catalogID, catalog));
  return before.empty() ? Row<StdManualCatalog>() : before.back();
}
bool Handbook::IsManualChapterUnlock(int catalog) const {
  const auto row = GetMetaData<StdManualCatalog>(catalog);
  // The rank is checked before the chapters, in the same order in which WhyLocked gives its
  // reasons.
  if (!row || Datas<Player>().MilitaryRank() < row->unlock_military_rank) return false;
  const auto before = CatalogBefore(catalog);
  if (!before) return true;
  const auto chapters = GetManualChaptersByCalalog(before->ID);
  const auto finished = std::count_if(chapters.begin(), chapters.end(), [&](auto& chapter) {
    return IsManualChapterIsFinished(before->ID, chapter->ID);
  });
  // At least one chapter must be finished, even if the minimum is 0. With a minimum of 2, two
  // finished chapters out of three will do.
  return finished > 0 && finished >= before->chapter_num_min;
}

static List<Row<StdTaskManage>> TasksOf(const StdManual& section) {
  List<Row<StdTaskManage>> tasks = GetManaualTaskList(section.task_manager_group1);
  // The second group is optional, and 0 means that there is none.
  if (section.task_manager_group2 > 0)
    for (const auto& task : GetManaualTaskList(section.task_manager_group2)) tasks.push_back(task);
  return tasks;
}
bool Handbook::IsCurManualTaskFinished() const {
  const auto section = GetMetaData<StdManual>(CurManualID);
  if (!section || !GetManualPage(CurCatalogID, CurChapterID, CurSectionID, kTaskPage, 0)) return false;
  for (const auto& task : TasksOf(*section)) {
    const int progress = GetManualTaskProgress(CurCatalogID, CurChapterID, CurSectionID, task->protoID);
    // A task without any progress is unfinished even if its target is 0.
    if (progress == 0 || progress < task->ConditionP1) return false;
  }
  // It stays true just until the award is fetched, so it can serve as a reminder. In a chapter's
  // last section the bought award ends it as well.
  return !IsManualAwardRecived(CurManualID, ManualAward_Normal) &&
         !(IsLastSection(CurCatalogID, CurChapterID, CurSectionID) &&
           IsManualAwardRecived(CurManualID, ManualAward_Bought));
}

int Handbook::CountFinished(const List<Row<StdTaskManage>>& tasks, const StdManual& section) const {
  return int(std::count_if(tasks.begin(), tasks.end(), [&](const Row<StdTaskManage>& task) {
    const int progress =
        GetManualTaskProgress(section.catalog_id, section.chapter_id, section.section_id, task->protoID);
    // The -1 of a finished section lies below any positive target, so it needs its own test.
    return progress < 0 || progress >= task->ConditionP1;
  }));
}
float Handbook::GetManualFinishedProgress(int catalog, int chapter) const {
  int finished = 0, all = 0;
  for (const auto& section : GetManualInfosByCatalog(catalog, chapter)) {
    // Sections without a task page count neither as finished nor in the total.
    if (!GetManualPage(catalog, chapter, section->section_id, kTaskPage, 0)) continue;
    const auto tasks = TasksOf(*section);
    finished += CountFinished(tasks, *section);
    all += int(tasks.size());
  }
  // The share is taken over tasks, not sections: 3 of 3 in one and 1 of 2 in the next give 4 / 5 =
  // 0.8. Without tasks it is 0, which also avoids dividing by zero.
  return all ? float(finished) / all : 0;
}
float Handbook::GetManualFinishedProgress(int catalog, int chapter, int sectionId, int page) const {
  int finished = 0, all = 0;
  for (const auto& section : GetManualInfosByCatalog(catalog, chapter, sectionId)) {
    if (!GetManualPage(catalog, chapter, sectionId, kTaskPage, 0)) continue;
    // Each page of a section shows one group: the first page group 1, later ones group 2.
    const auto tasks = GetManaualTaskList(page > 1 ? section->task_manager_group2 : section->task_manager_group1);
    finished += CountFinished(tasks, *section);
    all += int(tasks.size());
  }
  return all ? float(finished) / all : 0;
}

static std::string WhyLocked(int catalog) {
  const auto row = GetMetaData<StdManualCatalog>(catalog);
  const auto before = CatalogBefore(catalog);
  // When both rank and chapters are lacking, the rank is named. The empty text is left for a
  // catalog with neither hindrance.
  if (row && Datas<Player>().MilitaryRank() < row->unlock_military_rank)
    return Localise("ID_ManualBook_LockLevel", row->unlock_military_rank);
  return before ? Localise("ID_ManualBook_LockCatalog", before->catalogName, before->chapter_num_min) : "";
}
std::string GlobalDatas::GetManualStateText(int state, int catalog) {
  switch (state) {
    case ManualState_CatalogLocked: return WhyLocked(catalog);
    case ManualState_ChapterNotFinished: return Localise("ID_ManualBook_NeedFinished");
    case ManualState_ChapterNotOpen: return Localise("ID_ManualBook_NotOpen");
    case ManualState_TasksNotFinished: return Localise("ID_ManualBook_TaskNotFinish");
    case ManualState_Recived: return Localise("ID_ManualBook_HadRecived");
    default: return "";
  }
}
// The checks run from the widest hindrance to the narrowest, and the first that applies is the
// answer. A locked catalog is thus reported as such even if its tasks are unfinished too.
int Handbook::CheckManualBtnsState(int catalog, int chapter, int section, int award) const {
  if (!IsManualChapterUnlock(catalog)) return ManualState_CatalogLocked;
  // A section below 1 asks whether the chapter as a whole can be begun. That takes a finished
  // current chapter, or a player who has none yet and picks catalog 1.
  if (section < 1) {
    const bool isStart = CurCatalogID == 0 && CurChapterID == 0 && catalog == 1;
    return isStart || IsManualChapterIsFinished(CurCatalogID, CurChapterID) ? ManualState_Available
                                                                            : ManualState_ChapterNotFinished;
  }
  if (!IsManualCatalogChapterOpened(catalog, chapter)) return ManualState_ChapterNotOpen;
  if (!IsManualCatalogChapterFinished(catalog, chapter, section)) return ManualState_TasksNotFinished;
  // An award of 0 skips this test, for callers that just ask whether the tasks are done.
  if (award > 0 && IsManualAwardRecived(catalog, chapter, section, award)) return ManualState_Recived;
  return ManualState_Available;
}

bool IsHandBookDue() {
  const auto& book = Datas<Handbook>();
  return book.IsManualChapterUnlock(1) && !CheckManualPeriodOpen() && !book.IsManualFianlRewardRecived();
}
bool HasHandBookNews() {
  const auto& book = Datas<Handbook>();
  // Three things count as news: tasks on the finished list, a final reward waiting after the whole
  // book, and an award waiting in the current section.
  return !book.GetManualFinishedTaskList().empty() || (book.IsManualFinished() && !book.IsManualFianlRewardRecived()) ||
         book.IsCurManualTaskFinished();
}
