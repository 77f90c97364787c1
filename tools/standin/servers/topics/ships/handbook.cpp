// The handbook: one section at a time. Its tasks count what the captain does; its rewards open the next one.
#include "data/tables/queries.h"
#include "messages/PROTO_MANUAL.h"
#include "tables/StdManual.h"
#include "tables/StdManualAward.h"
#include "tables/StdManualAwardType.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::handbook {
using namespace PROTO_MANUAL;
using namespace PROTO_ERROR;

static void RefuseHandbook(Room& room, std::uint32_t error) { room.Send(SM_MANUAL_ERROR, {.error = error}); }
static auto& Info(Room& room) { return room.Kept(SM_MANUALINFO); }

// Makes a section the current one and replaces the task list with fresh tasks from its two groups.
// A group of 0 or less adds none. The award list stays as it is, since claims on earlier sections
// are still looked up there.
static void Begin(Room& room, const StdManual& section) {
  auto& info = Info(room);
  info.manualstdid = std::uint32_t(section.ManualID);
  info.tasklist.clear();
  for (const int group : {section.task_manager_group1, section.task_manager_group2})
    for (const auto& task : group > 0 ? RowsWhere(&StdTaskManage::Taskgroup, group) : List<Row<StdTaskManage>>())
      info.tasklist.push_back(
          TTask{.taskid = std::to_string(task->protoID), .taskstdid = std::uint32_t(task->protoID)});
}
// A finished task is skipped, so its progress stays where it ended. The others with this goal move
// on, and those whose progress really changed go out together in one message; if none did, nothing
// is sent.
static void Count(Room& room, Goal goal, std::uint32_t count) {
  TSM_TASK_UPDATE changes;
  for (const auto& task : Info(room).tasklist) {
    const auto row = FindMetaData<StdTaskManage>(int(task->taskstdid));
    if (!row || row->completeCondition != int(goal) || task->status) continue;
    const std::uint32_t before = task->progress, needed = std::uint32_t(row->ConditionP1);
    task->progress = CountOn(goal, before, count, needed);
    // Once set, the status keeps the task out of later counts and is what IsDone looks at.
    task->status = task->progress >= needed;
    if (task->progress != before) changes.tasklist.push_back(task);
  }
  if (!changes.tasklist.empty()) room.Send(SM_TASK_UPDATE, changes);
}
const Deeds kHandbookDeeds{Count};

static bool HasAward(Room& room, int section, int type) {
  for (const auto& award : Info(room).awardlist)
    if (int(award->stdmanualid) == section && int(award->awardtype) == type) return award->bisgetaward;
  return false;
}
// A section without tasks counts as done, because all_of is true for an empty list.
static bool IsDone(Room& room) {
  return std::ranges::all_of(Info(room).tasklist, [](const auto& task) { return task->status != 0; });
}
// Sections follow one another by number within the same chapter and catalog. An empty row means
// that the given one is the last.
static Row<StdManual> SectionAfter(const StdManual& section) {
  return FirstRow<StdManual>([&](auto& row) {
    return row.chapter_id == section.chapter_id && row.catalog_id == section.catalog_id &&
           row.section_id == section.section_id + 1;
  });
}

static void TellInfo(Room& room) { room.Send(SM_MANUALINFO, Info(room)); }
static void TellAwards(Room& room) { room.Send(SM_AllGETAWARDSTTUS, {.awardlist = Info(room).awardlist}); }
static void OpenChapter(Room& room, const TCM_OPENMANUALINFO& ask) {
  const auto section = FindMetaData<StdManual>(int(ask.manualid));
  const auto current = FindMetaData<StdManual>(int(Info(room).manualstdid));
  // A new chapter may begin when no section is current, or when the current one is the last of its
  // kind and one of its two awards was taken.
  const bool isFree = !current || (!SectionAfter(*current) &&
                                   (HasAward(room, current->ManualID, 1) || HasAward(room, current->ManualID, 2)));
  if (!section || section->section_id != 1 || !isFree) return RefuseHandbook(room, eError_ItemStuffLack);
  Begin(room, *section);
  TellInfo(room);
}

static void GiveGroup(Room& room, int group) {
  for (const auto& award : RowsWhere(&StdManualAward::awardGroup, group))
    Give(room, std::uint32_t(award->itemID), std::uint32_t(award->num));
}
// The last section of a chapter offers two more, of which he takes one with its reward.
static void Claim(Room& room, const TCM_GETAWARD& ask) {
  const auto section = FindMetaData<StdManual>(int(ask.manualid));
  // Without a section there are no offers either, so the test of offers below also guards the
  // later uses of the section.
  const auto offers = section ? FindMetaData<StdManualAwardType>(section->award_type_id) : Row<StdManualAwardType>();
  const bool isCurrent = section && ask.manualid == Info(room).manualstdid, isBought = ask.awardtype == EmAwardType_Buy;
  if (!offers || HasAward(room, section->ManualID, ask.awardtype) || (isCurrent && !IsDone(room)))
    return RefuseHandbook(room, eError_ItemStuffLack);
  const bool isLast = section->section_id > 0 && !SectionAfter(*section);
  // The free award costs nothing. A bought one costs the "and" price, but in the last section the
  // "or" price takes its place; the two are not added up.
  const int price = !isBought ? 0 : isLast ? offers->or_currency_num_2 : offers->and_currency_num_2;
  const int currency = isLast ? offers->or_currency_type_2 : offers->and_currency_type_2;
  // Payment comes before any goods or record, so a captain who cannot pay leaves the claim open.
  if (price > 0 && !Pay(room, std::uint32_t(currency), std::uint32_t(price))) return;
  GiveGroup(room, isBought ? offers->and_award_groupid_2 : offers->and_award_groupid_1);
  // The last section gives this second group on top of the first.
  if (isLast) GiveGroup(room, isBought ? offers->or_award_groupid_2 : offers->or_award_group_id_1);
  const TAward award{std::uint32_t(section->ManualID), std::uint32_t(ask.awardtype), true};
  Info(room).awardlist.push_back(award);
  room.Send(SM_GETAWARDSTTUS, {.awardlist = award});
  const auto next = SectionAfter(*section);
  // Whichever award is claimed first on the current section opens the next one. When the other is
  // claimed later, that section is no longer current, so the tasks under way are not begun anew.
  if (!isCurrent || !next) return;
  Begin(room, *next);
  TellInfo(room);
}

const Answers kHandbook{{CM_MANUALINFO, TellInfo},
                        {CM_AllGETAWARDSTTUS, TellAwards},
                        {CM_OPENMANUALINFO, OpenChapter},
                        {CM_GETAWARD, Claim}};
}
