// Reads the handbook's tables.
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/period.h"
#include "data/global/guides/handbook.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdManual.h"
#include "tables/StdManualAward.h"
#include "tables/StdManualAwardType.h"
#include "tables/StdManualCatalog.h"
#include "tables/StdManualChapter.h"
#include "tables/StdManualPage.h"
#include "tables/StdPeriod.h"
#include "tables/StdPeriodActivity.h"
#include "tables/StdTaskManage.h"

// Answers lookups on the handbook's tables and says whether the handbook is on. Section queries
// narrow step by step, from catalog to chapter to section, and the award queries start from those
// sections, go through the award type row to a group number, and collect that group's rows. A
// lookup without a match gives an empty list or an empty row, so callers have to test the result.
// The two checks at the end combine period rows with the player's data, and the first includes the
// second. Nothing is kept between calls.
List<Row<StdManualCatalog>> GlobalDatas::GetManaualCataLogsList() {
  return SortedBy(&StdManualCatalog::ID, EveryRow<StdManualCatalog>());
}
List<Row<StdManualChapter>> GlobalDatas::GetManaualChapterList() {
  return SortedBy(&StdManualChapter::ID, EveryRow<StdManualChapter>());
}
List<Row<StdManualPage>> GlobalDatas::GetManualPages() {
  return SortedBy(&StdManualPage::page_id, EveryRow<StdManualPage>());
}
List<Row<StdManualChapter>> GlobalDatas::GetManualChaptersByCalalog(int catalog) {
  return SortedBy(&StdManualChapter::ID, RowsWhere(&StdManualChapter::catalogID, catalog));
}
List<Row<StdTaskManage>> GlobalDatas::GetManaualTaskList(int group) {
  return RowsWhere(&StdTaskManage::Taskgroup, group);
}
List<Row<StdManualAward>> GlobalDatas::GetManaualAwardList(int group) {
  return RowsWhere(&StdManualAward::awardGroup, group);
}

List<Row<StdManual>> GlobalDatas::GetManualInfosByCatalog(int catalog) {
  return RowsWhere(&StdManual::catalog_id, catalog);
}
List<Row<StdManual>> GlobalDatas::GetManualInfosByCatalog(int catalog, int chapter) {
  return Where(GetManualInfosByCatalog(catalog), [=](auto& section) { return section->chapter_id == chapter; });
}
List<Row<StdManual>> GlobalDatas::GetManualInfosByCatalog(int catalog, int chapter, int sectionId) {
  return Where(GetManualInfosByCatalog(catalog, chapter),
               [=](auto& section) { return section->section_id == sectionId; });
}
// Sorting by section_id puts the highest-numbered section at the back. A chapter without sections
// gives an empty row.
Row<StdManual> GlobalDatas::GetLastSectionManualInfo(int catalog, int chapter) {
  const auto sections = SortedBy(&StdManual::section_id, GetManualInfosByCatalog(catalog, chapter));
  return sections.empty() ? Row<StdManual>() : sections.back();
}
// Looks only for the next number, so a chapter's section ids must run without gaps. With sections
// 1, 2 and 3, asking for 2 finds 3 and gives false, while asking for 3 finds nothing and gives
// true. An unknown chapter also gives true.
bool GlobalDatas::IsLastSection(int catalog, int chapter, int section) {
  return GetManualInfosByCatalog(catalog, chapter, section + 1).empty();
}

// The order by page_id matters to both GetManualPage functions, because they take the first page
// that fits.
static List<Row<StdManualPage>> PagesOf(int catalog, int chapter, int section) {
  return SortedBy(&StdManualPage::page_id, Where(RowsWhere(&StdManualPage::catalog_id, catalog), [=](auto& page) {
    return page->chapter_id == chapter && page->section_id == section;
  }));
}
// A number of 0 or less drops the test on pageNum, so the page of that type with the lowest
// page_id is returned.
Row<StdManualPage> GlobalDatas::GetManualPage(int catalog, int chapter, int section, int type, int number) {
  for (const auto& page : PagesOf(catalog, chapter, section))
    if (page->pageType == type && (number <= 0 || page->pageNum == number)) return page;
  return Row<StdManualPage>();
}
// Takes the section's page with the lowest page_id, whatever its type.
Row<StdManualPage> GlobalDatas::GetManualPage(int catalog, int chapter, int section) {
  const auto pages = PagesOf(catalog, chapter, section);
  return pages.empty() ? Row<StdManualPage>() : pages[0];
}

// A type other than ManualAward_Normal reads the "or" columns, so an unknown type counts as
// bought.
int GlobalDatas::GetManualAwardByType(const Row<StdManualAwardType>& row, int type, bool isGold) {
  if (!row) return 0;
  const bool isNormal = type == ManualAward_Normal;
  const std::pair<int, int> offers[] = {// what it gives, and for how much
                                        {isNormal ? row->and_award_groupid_1 : row->or_award_group_id_1,
                                         isNormal ? row->and_currency_num_1 : row->or_currency_num_1},
                                        {isNormal ? row->and_award_groupid_2 : row->or_award_groupid_2,
                                         isNormal ? row->and_currency_num_2 : row->or_currency_num_2}};
  // A price above 0 marks the offer for gold. With prices 0 and 50, isGold false gives the first
  // group and true gives the second. If both prices are 0, the first group answers for free and
  // gold gives 0.
  for (const auto& [group, price] : offers)
    if ((price > 0) == isGold) return group;
  return 0;
}
// Awards come section by section, and within a section in the order of types. Sections that share
// a group list its rows once each, so duplicates stay.
static List<Row<StdManualAward>> AwardsOf(const List<Row<StdManual>>& sections, const List<int>& types, bool isGold) {
  List<Row<StdManualAward>> awards;
  for (const auto& section : sections)
    for (const int type : types) {
      // A missing award type row, or one without a fitting offer, gives group 0, which is then
      // looked up like any other. Group 0 must therefore have no rows in StdManualAward.
      const int group = GetManualAwardByType(GetMetaData<StdManualAwardType>(section->award_type_id), type, isGold);
      for (const auto& award : GetManaualAwardList(group)) awards.push_back(award);
    }
  return awards;
}
List<Row<StdManualAward>> GlobalDatas::GetManualCatalogChapterAllAward(int catalog, int chapter, int type,
                                                                       bool isGold) {
  return AwardsOf(GetManualInfosByCatalog(catalog, chapter), {type}, isGold);
}
List<Row<StdManualAward>> GlobalDatas::GetManualCatalogChapterAllAward(int catalog, int chapter, bool isGold) {
  return AwardsOf(GetManualInfosByCatalog(catalog, chapter), {ManualAward_Normal, ManualAward_Bought}, isGold);
}
List<Row<StdManualAward>> GlobalDatas::GetManualCatalogChapterAllAward(int catalog, int chapter, int section, int type,
                                                                       bool isGold) {
  return AwardsOf(GetManualInfosByCatalog(catalog, chapter, section), {type}, isGold);
}

bool GlobalDatas::CheckManualPeriodOpen() {
  const auto info = Datas<PeriodActivity>().GetPeriodInfoById(std::uint32_t(PeriodActivityGroupType::NewPlayer));
  const auto period = info ? GetMetaData<StdPeriod>(info->stdid) : Row<StdPeriod>();
  const auto activity =
      period ? FirstRow(&StdPeriodActivity::PeriodGroupID, period->periodGroupID) : Row<StdPeriodActivity>();
  // The test of activity has to come first: it is set only when info and the period row were
  // found, so info may be read after it.
  return activity && !info->isend && Datas<Player>().MilitaryRank() >= activity->rank &&
         Datas<Player>().PlayerVIPLevel >= activity->viplv && GetPeriodActivityOpen();
}
bool GlobalDatas::GetPeriodActivityOpen() {
  const auto role = Datas<Player>().PlayerInfo;
  const auto row = GetMetaData<StdPeriodActivity>(1);
  // Without row 1 the limit on the role's age falls away. A role created in the very second of
  // StartTime still passes, and one created a second later does not.
  if (!role || (row && row->StartTime < int(role->CreateTime))) return false;   // later roles don't get it
  const auto activity = Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_PeriodActivity);
  // Both ends are exclusive: at exactly StartTime or StopTime the activity is closed.
  return activity && activity->StartTime < CurServerTime() && CurServerTime() < activity->StopTime;
}
