// The handbook: catalogs hold chapters, chapters hold sections, and each section (StdManual) has tasks and awards. The
// player works through one section at a time.
#pragma once
#include "data/global/store.h"

struct StdManual;
struct StdManualAward;
struct StdManualAwardType;
struct StdManualCatalog;
struct StdManualChapter;
struct StdManualPage;
struct StdTaskManage;
namespace PROTO_MANUAL {
struct TAward;
struct TSM_AllGETAWARDSTTUS;
struct TSM_GETAWARDSTTUS;
struct TSM_SM_MANUALINFO;
struct TSM_TASK_UPDATE;
struct TTask;
}

inline namespace GlobalDatas {
enum ManualAward { ManualAward_Normal = 1, ManualAward_Bought = 2 };
enum ManualState {
  ManualState_Available,
  ManualState_CatalogLocked,
  ManualState_ChapterNotFinished,
  ManualState_ChapterNotOpen,
  ManualState_TasksNotFinished,
  ManualState_Recived
};

struct Handbook : Facet {
  // The current section.
  int CurManualID = 0, CurCatalogID = 0, CurChapterID = 0, CurSectionID = 0;
  List<Ref<PROTO_MANUAL::TTask>> mCurManualTask;
  List<Ref<PROTO_MANUAL::TAward>> mManualAwardStatus;   // the first that matches counts
  int manualPatticleShowTime = 2;                       // how often the screen still points at its page corner

  void SetManualInfo(const PROTO_MANUAL::TSM_SM_MANUALINFO& info);
  void SetManualAwardInfo(const PROTO_MANUAL::TSM_AllGETAWARDSTTUS& info);
  void UpdateManualTask(const PROTO_MANUAL::TSM_TASK_UPDATE& info);
  void UpdateManualAward(const PROTO_MANUAL::TSM_GETAWARDSTTUS& info);

  // Tasks whose finish was seen; remembered between runs.
  void AddManualFinishedTask(const std::string& taskId);
  const List<std::string>& GetManualFinishedTaskList() const { return mHandBookFinished; }
  bool IsManualTaskFinishEffect(int std) const;
  void CleanManualFinished();

  // -1: finished
  int GetManualTaskProgress(int catalog, int chapter, int section, int taskStd) const;
  int GetManualTaskProgress(int manualid, int taskStd) const;
  float GetManualFinishedProgress(int catalog, int chapter) const;   // 0 to 1
  float GetManualFinishedProgress(int catalog, int chapter, int sectionid, int pageNum) const;
  bool IsCurManualTaskFinished() const;   // its award waits

  bool IsManualAwardRecived(int catalog, int chapter, int section, int awardType) const;
  bool IsManualAwardRecived(int manualId, int awardType) const;
  bool IsManualFianlRewardRecived() const;
  bool IsManualCatalogChapterFinished(int catalog, int chapter, int section) const;   // a section
  bool IsManualCatalogChapterOpened(int catalog, int chapter) const;
  bool IsManualChapterIsFinished(int catalog, int chapter) const;
  bool IsManualCatalogIsFinished(int catalog) const;
  bool IsManualFinished() const;
  bool IsManualChapterUnlock(int catalog) const;   // the catalog is open

  int CheckManualBtnsState(int catalog, int chapter, int section, int awerd) const;   // of an award: ManualState

 private:
  enum class Place { Current, Earlier, Later, Elsewhere };
  Place PlaceOf(int catalog, int chapter, int section) const;
  bool IsAwarded(int catalog, int chapter, int section) const;
  int CountFinished(const List<Row<StdTaskManage>>& tasks, const StdManual& section) const;
  void LoadManualFinishedTaskList();

  List<std::string> mHandBookFinished;
  bool mFirstManualInfo = false;   // the finished tasks were read
};

// The rules. Lists come in the order of their ids.
List<Row<StdManualCatalog>> GetManaualCataLogsList();
List<Row<StdManualChapter>> GetManaualChapterList();
List<Row<StdManualPage>> GetManualPages();
List<Row<StdManualChapter>> GetManualChaptersByCalalog(int catalog);
List<Row<StdTaskManage>> GetManaualTaskList(int groupId);
List<Row<StdManualAward>> GetManaualAwardList(int groupId);
List<Row<StdManual>> GetManualInfosByCatalog(int catalog);
List<Row<StdManual>> GetManualInfosByCatalog(int catalog, int chapterid);
List<Row<StdManual>> GetManualInfosByCatalog(int catalog, int chapterid, int sectionid);
Row<StdManual> GetLastSectionManualInfo(int catalog, int chapterid);
Row<StdManualPage> GetManualPage(int catalog, int chapterid, int sectionid, int type, int page);   // page 0: any
Row<StdManualPage> GetManualPage(int catalog, int chapterid, int sectionid);
bool IsLastSection(int catalog, int chapterid, int sectionid);

// The group of awards (StdManualAward) that an ordinary or bought award gives, free or for gold; 0: none.
int GetManualAwardByType(const Row<StdManualAwardType>& data, int type, bool isGold);
List<Row<StdManualAward>> GetManualCatalogChapterAllAward(int catalog, int chapter, int awardType, bool isGold);
List<Row<StdManualAward>> GetManualCatalogChapterAllAward(int catalog, int chapter, bool isGold);
List<Row<StdManualAward>> GetManualCatalogChapterAllAward(int catalog, int chapter, int section, int awardType,
                                                          bool isGold);

std::string GetManualStateText(int state, int catalog);   // why an award can't be had now, in the player's words
bool CheckManualPeriodOpen();                             // the handbook is on
bool GetPeriodActivityOpen();
}

// For the lobby's button, and whoever else asks
bool IsHandBookDue();
bool HasHandBookNews();
