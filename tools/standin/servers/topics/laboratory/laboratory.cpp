// The battle laboratory: books are bound, read, fitted and broken up; training maps rise and learn.
#include <algorithm>

#include "tools/standin/servers/topics/laboratory/laboratory.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLaboratoryFormula.h"
#include "tables/StdLaboratoryIdentifyFormula.h"
#include "tables/StdLaboratoryProp.h"
#include "tables/StdLaboratorySkill.h"
#include "tables/StdLaboratoryTacticalManual.h"
#include "tables/StdLaboratoryTianfushu.h"
#include "tables/StdLaboratoryTianfushuFloor.h"
#include "tables/StdLaboratoryTrainingChart.h"
#include "tables/StdLaboratoryUpLv.h"
#include "tables/StdLaboratoryUpRank.h"
#include "tables/StdUnlockGemstonePlan.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/seat.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/ships/equipment.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/once.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"
using namespace PROTO_LABORATORY;

namespace standin {
// Answers a player's requests about manuals, slots, layouts and training charts from lists kept in
// his Room, and turns those lists into gains for his ship. The tables of answers lead each request
// to its handler, which as a rule checks first, then takes the price, then changes the kept list
// and sends the result. A request refused through Forbid leaves the lists as they were. Chart,
// talents and fitted books meet in TrainingBy, which AddTraining uses as he boards and ChangeMap
// uses when he picks another chart at sea.
static void Forbid(Room& room, std::uint32_t error = PROTO_ERROR::eError_Laboratory_ItemNotEnougt) {
  room.Send(SM_LABORATORY_ERROR, {.Error = error});
}

// A missing row counts as 0, so a limit read through here then refuses every request that needs
// room under it.
static int Setting(int id) {
  const auto row = GetMetaData<StdLaboratoryFormula>(id);
  return row ? int(row->param1) : 0;
}

namespace {
// Money and items share one id, and IsMoney tells them apart, so a single list can hold both.
struct Line {   // of a cost or a refund
  int id = 0, value = 0;
};
}
template <class T>
static void AddLines(List<Line>& lines, const Row<T>& row, const std::string& items, const std::string& money) {
  // Reads numbered pairs of columns until the first id that isn't above 0, so a gap ends the list.
  // With "item_" the pair is item_id_1 and item_num_1; with "MoneyType_" it is MoneyType_1 and
  // MoneyType_num_1, as only items carry "id_" in the name. Lines are appended, so several calls
  // can build up one list, and an empty row adds none.
  for (const std::string& column : {items, money})
    for (int i = 1; row && NumberedColumn(row, column + (column == items ? "id_" : ""), i) > 0; ++i)
      lines.push_back(
          {NumberedColumn(row, column + (column == items ? "id_" : ""), i), NumberedColumn(row, column + "num_", i)});
}
static bool IsMoney(int id) { return id < 100; }   // else it is an item
// All of it or nothing
static bool PayAll(Room& room, const List<Line>& costs) {
  // This pass only looks. The first line he can't meet sends the error and ends the matter, and
  // the caller must then stop without changing anything.
  for (const Line& cost : costs)
    if (IsMoney(cost.id) ? !CanPay(room, std::uint32_t(cost.id), std::uint32_t(cost.value))
                         : int(HeldOf(room, std::uint32_t(cost.id))) < cost.value) {
      Forbid(room);
      return false;
    }
  // Taking starts only after every line has passed, else an early cost would be gone when a later
  // one fell short. Item lines of 0 are passed over; Teach makes such a line when universal items
  // cover the whole need.
  for (const Line& cost : costs)
    if (IsMoney(cost.id))
      Pay(room, std::uint32_t(cost.id), std::uint32_t(cost.value));
    else if (cost.value > 0)
      Take(room, ItemOfKind(room, std::uint32_t(cost.id)), std::uint32_t(cost.value));
  return true;
}
// Lines of 0 or less give nothing, so callers may pass on table rows with empty amounts as they
// are.
static void GiveBack(Room& room, const List<Line>& gains) {
  for (const Line& gain : gains)
    if (gain.value > 0)
      IsMoney(gain.id) ? Earn(room, std::uint32_t(gain.id), std::uint32_t(gain.value))
                       : Give(room, std::uint32_t(gain.id), std::uint32_t(gain.value));
}

// Power

// Books

static auto& BooksOf(Room& room) { return room.Kept(SM_LABORATORY_MANUAL_LIST).TacticalManual; }
static auto& SlotsOf(Room& room) { return room.Kept(SM_LABORATORY_SLOT_LIST).SlotTypeInfo; }
static Ref<TTacticalManual> BookOf(Room& room, const std::string& id) {
  return FindBy(BooksOf(room), &TTacticalManual::ManualSID, id);
}
static Row<StdLaboratoryTacticalManual> KindOf(std::uint32_t id) {
  return FindMetaData<StdLaboratoryTacticalManual>(int(id));
}
// Looks through the slots of all ship types. Saved layouts don't count, so a book named only in a
// layout can still be broken up.
static bool IsFitted(Room& room, const std::string& book) {
  return std::ranges::any_of(
      SlotsOf(room), [&](auto& slots) { return bool(FindBy(slots->SlotInfo, &TSlotInfo::TacticalManualSID, book)); });
}

// What he gets is the unread book as an item whose id is that of its kind; Identify later takes
// that same item and makes the real book. At 10 pieces a book, a Cnt of 3 costs 30 pieces and
// gives 3 items.
static void Bind(Room& room, const TCM_LABORATORY_MANUAL_COMPOSE& ask) {
  const auto kind = KindOf(ask.TacticalManualStdID);
  if (!kind || !kind->IfCompound || !ask.Cnt) return Forbid(room);
  if (!PayBill(room,
               {.items = {{std::uint32_t(kind->CompoundItemID), Times(std::uint32_t(kind->CompoundItemNum), ask.Cnt)}}},
               [](Room& his, std::uint32_t) { Forbid(his); }))
    return;
  Give(room, std::uint32_t(kind->id), ask.Cnt);
  room.Send(SM_LABORATORY_MANUAL_COMPOSE, {.TacticalManualStdID = std::uint32_t(kind->id)});
}

template <RecordType T>
static List<Ref<TManualPropSkillInfo>> Roll(int least, int most, const auto& fits, const auto& value) {
  List<Ref<TManualPropSkillInfo>> rolls;
  // The upper bound is raised to the lower one where the table has them reversed, since the
  // distribution needs them in order: 2 and 1 always give 2.
  const int count = std::uniform_int_distribution(least, std::max(least, most))(gChance);
  while (int(rolls.size()) < count) {
    // Rows already rolled are left out of the draw, so no property or skill comes twice in one
    // book.
    const auto row = Draw<T>("Weight", [&](const T& row) {
      return fits(row) && !FindBy(rolls, &TManualPropSkillInfo::ID, std::uint32_t(row.id));
    });
    // When no fitting row is left, the book gets fewer entries than were rolled for; without this
    // the loop wouldn't end.
    if (!row) break;
    const auto [low, high] = value(*row);
    rolls.push_back(TManualPropSkillInfo{.ID = std::uint32_t(row->id),
                                         .Value = std::uniform_int_distribution(low, std::max(low, high))(gChance)});
  }
  return rolls;
}
const NumberName kBooksRead{"books read"};
// Makes a book with its own random skills and properties but doesn't keep it; the caller adds it
// to BooksOf. The count goes up before it is used and isn't lowered when books are broken, so ids
// aren't used again: after a count of 4 comes book-1005.
static Ref<TTacticalManual> Read(Room& room, const StdLaboratoryTacticalManual& kind) {
  const auto skills = Roll<StdLaboratorySkill>(
      kind.MinSkillNum, kind.MaxSkillNum, [&](auto& row) { return row.SkillGroupID == kind.SkillGroup; },
      [](auto& row) { return std::pair(row.ColourMin3, row.ColourMax6); });
  const auto properties = Roll<StdLaboratoryProp>(
      kind.MinPropNum, kind.MaxPropNum, [&](auto& row) { return row.PropGroupI == kind.PropGroup; },
      [](auto& row) { return std::pair(row.MinValue, row.MaxValue); });
  return TTacticalManual{.ManualStdID = std::uint32_t(kind.id),
                         .ManualSID = Format("book-{0}", 1000 + ++room.Number(kBooksRead)),
                         .Prop = properties,
                         .Skill = skills};
}
// Gives a book already read, with no price, no limit on the number held and no message. An unknown
// kind is ignored.
void AddManual(Room& room, std::uint32_t id) {
  if (const auto kind = KindOf(id)) BooksOf(room).push_back(Read(room, *kind));
}
static void Identify(Room& room, const TCM_LABORATORY_MANUAL_AUTHENTICATE& ask) {
  const auto kind = KindOf(ask.ManualStdID);
  const auto price = kind ? FindMetaData<StdLaboratoryIdentifyFormula>(kind->IdentificationFormula)
                          : Row<StdLaboratoryIdentifyFormula>();
  // The price is empty when the kind is unknown as well as when its formula is, so this one test
  // covers both, and kind can be used below.
  if (!price || !ask.Cnt) return Forbid(room);
  // Full shelves are refused before anything is paid. With a limit of 200 and 195 books held, 5
  // more pass and 6 don't. cmp_greater compares by value, though one side is unsigned and the
  // other signed.
  if (std::cmp_greater(BooksOf(room).size() + ask.Cnt, Setting(2)))
    return Forbid(room, PROTO_ERROR::eError_Laboratory_ManualMaxCnt);   // more materials wouldn't help
  const int count = int(ask.Cnt);
  // The price is three lines: the unread books themselves, then the item and the money of the
  // formula, each times the count.
  if (!PayAll(room, {{kind->id, count},
                     {price->ConsumeItemId, price->ConsumeItemNum * count},
                     {price->ConsumeMoneyId, price->ConsumeMoneyNum * count}}))
    return;
  TSM_LABORATORY_MANUAL_AUTHENTICATE found;
  for (int i = 0; i < count; ++i) found.TacticalManual.push_back(Read(room, *kind));
  // Each book is kept and noted as an addition of its own; the one reply after the loop then shows
  // him all of them together.
  for (const auto& book : found.TacticalManual) {
    BooksOf(room).push_back(book);
    NoteWords(room, SM_LABORATORY_MANUAL_APPEND, Encode(TSM_LABORATORY_MANUAL_APPEND{.TacticalManual = book}));
  }
  room.Send(SM_LABORATORY_MANUAL_AUTHENTICATE, found);
}

static void Break(Room& room, const TCM_LABORATORY_MANUAL_BREAK& ask) {
  // The whole request is checked before the first book goes: a single book that is missing, locked
  // or fitted refuses them all.
  for (const auto& id : ask.ManualSID)
    if (const auto book = BookOf(room, id); !book || book->bIsLock || IsFitted(room, id)) return Forbid(room);
  // Once drops repeated ids. A second pass over the same id would find its book already removed,
  // and BookOf would have nothing to give.
  for (const auto& id : Once(ask.ManualSID))
    if (const auto kind = KindOf(BookOf(room, id)->ManualStdID)) {
      RemoveBy(BooksOf(room), &TTacticalManual::ManualSID, id);
      Give(room, std::uint32_t(kind->ResolveItemID), std::uint32_t(kind->ResolveItemNum));
    }
  room.Send(SM_LABORATORY_MANUAL_BREAK, {.ManualSID = ask.ManualSID});
}
// Ids of books he doesn't have are passed over. The lock is what Break looks at; it doesn't keep a
// book from being fitted or moved.
static void SetLocked(Room& room, const List<Text>& ids, bool isLocked) {
  for (const auto& id : ids)
    if (const auto book = BookOf(room, id)) book->bIsLock = isLocked;
}
static void Lock(Room& room, const TCM_LABORATORY_MANUAL_LOCK& ask) {
  SetLocked(room, ask.ManualSID, true);
  room.Send(SM_LABORATORY_MANUAL_LOCK, {.ManualSID = ask.ManualSID});
}
static void Unlock(Room& room, const TCM_LABORATORY_MANUAL_UNLOCK& ask) {
  SetLocked(room, ask.ManualSID, false);
  room.Send(SM_LABORATORY_MANUAL_UNLOCK, {.ManualSID = ask.ManualSID});
}

// Slots and layouts

static Ref<TSlotTypeInfo> SlotsFor(Room& room, std::uint32_t shipType) {
  // Makes the entry for a ship type the first time it is asked for, so even a reader such as
  // TrainingBy may add an empty one. The kept list and the caller share the same entry, and
  // changes made through the result therefore last.
  auto slots = FindBy(SlotsOf(room), &TSlotTypeInfo::Type, shipType);
  if (!slots) SlotsOf(room).push_back(slots = TSlotTypeInfo{.Type = shipType});
  return slots;
}
static Ref<TTrainingChart> ChartOf(Room& room, std::uint32_t id) {
  return FindBy(room.Kept(SM_LABORATORY_LIST).TrainingChart, &TTrainingChart::ChartID, id);
}
// Gives the number of slots that the map's rank opens. The last step whose rank is reached wins,
// so the plan's ranks must rise: with ranks 1, 3, 5 opening 1, 2, 4 slots, a map of rank 4 opens
// 2. Without a row or a plan it is 0.
static int SlotsOpen(const TTrainingChart& map) {
  const auto row = GetMetaData<StdLaboratoryTrainingChart>(int(map.ChartID));
  const auto plan = row ? GetMetaData<StdUnlockGemstonePlan>(row->UnlockGemstonePlanID) : Row<StdUnlockGemstonePlan>();
  int slots = 0;
  for (int i = 1; plan && NumberedColumn(plan, "Rank", i) > 0; ++i)
    if (int(map.Rank) >= NumberedColumn(plan, "Rank", i)) slots = NumberedColumn(plan, "UnlockNum", i);
  return slots;
}
static void Fit(Room& room, const TCM_LABORATORY_SLOT_EQUIP& ask) {
  const auto map = ChartOf(room, ask.Chart);
  const std::string book = ask.SlotInfo ? ToText(ask.SlotInfo->TacticalManualSID) : "";
  // A book needs a map that he owns and a slot within those which that map opens.
  const bool isOpen = ask.SlotInfo && map && int(ask.SlotInfo->SlotID) <= SlotsOpen(*map);
  if (!ask.SlotInfo || (!book.empty() && !(isOpen && BookOf(room, book)))) return Forbid(room);   // any can be emptied
  auto& slots = SlotsFor(room, ask.Type)->SlotInfo;
  // A book sits in one slot of a ship type at most. Moving it from slot 1 to slot 3 first empties
  // slot 1 and tells him so, then fills slot 3. Slots of other ship types aren't searched, so the
  // same book may serve there too.
  if (const auto before = book.empty() ? nullptr : FindBy(slots, &TSlotInfo::TacticalManualSID, book)) {   // it moves
    before->TacticalManualSID = "";
    room.Send(SM_LABORATORY_SLOT_DOWN, {.Type = ask.Type, .SlotInfo = before});
  }
  PutBy(slots, ask.SlotInfo, &TSlotInfo::SlotID);
  if (book.empty())
    room.Send(SM_LABORATORY_SLOT_DOWN, {.Type = ask.Type, .SlotInfo = ask.SlotInfo});
  else
    room.Send(SM_LABORATORY_SLOT_EQUIP, {.Type = ask.Type, .SlotInfo = ask.SlotInfo});
  // Comes last because the slots must already hold their new books: TrainingBy reads them from the
  // kept list.
  TellPowers(room);
}

static auto& LayoutsOf(Room& room) { return room.Kept(SM_LABORATORY_PROJECT_LIST).ProjectInfo; }
// A layout is known by its number and ship type together, so number 1 can exist once for each
// type.
static Ref<TLabProjectInfo> LayoutOf(Room& room, std::uint32_t id, std::uint32_t shipType) {
  for (const auto& layout : LayoutsOf(room))
    if (layout->ProjectID == id && layout->Type == shipType) return layout;
  return nullptr;
}
static void SaveLayout(Room& room, const TCM_LABORATORY_PROJECT_SAVE& ask) {
  auto layout = LayoutOf(room, ask.ProjectID, ask.Type);
  // Numbers run from 1 to the limit: with a limit of 5, both 0 and 6 are refused. Saving under a
  // number in use overwrites its name and slots.
  if (!ask.ProjectID || std::cmp_greater(ask.ProjectID, Setting(4))) return Forbid(room);
  if (!layout) LayoutsOf(room).push_back(layout = TLabProjectInfo{.ProjectID = ask.ProjectID, .Type = ask.Type});
  layout->ProjectName = ask.ProjectName;
  layout->SlotInfo = ask.SlotProject;
  room.Send(SM_LABORATORY_PROJECT_UPDATE, {.ProjectInfo = layout});
}
static void ApplyLayout(Room& room, const TCM_LABORATORY_PROJECT_EQUIP& ask) {
  const auto layout = LayoutOf(room, ask.ProjectID, ask.Type);
  if (!layout) return Forbid(room);
  auto& slots = SlotsFor(room, ask.Type)->SlotInfo;
  slots.clear();
  // Each slot is copied into a new object. Fit empties slots in place, and with shared objects
  // that would also change the saved layout.
  for (const auto& slot : layout->SlotInfo) slots.push_back(TSlotInfo(*slot));
  room.Send(SM_LABORATORY_PROJECT_EQUIP, {.ProjectID = ask.ProjectID, .Type = ask.Type});
  TellPowers(room);
}
static void RemoveLayout(Room& room, const TCM_LABORATORY_PROJECT_REMOVE& ask) {
  // Removing a layout that isn't there erases nothing and is answered the same way.
  std::erase_if(LayoutsOf(room), [&](auto& own) { return own->ProjectID == ask.ProjectID && own->Type == ask.Type; });
  room.Send(SM_LABORATORY_PROJECT_REMOVE, {.ProjectID = ask.ProjectID, .Type = ask.Type});
}
static void RenameLayout(Room& room, const TCM_LABORATORY_PROJECT_CHANGE_NAME& ask) {
  const auto layout = LayoutOf(room, ask.ProjectID, ask.Type);
  if (!layout) return Forbid(room);
  layout->ProjectName = ask.ProjectName;
  room.Send(SM_LABORATORY_PROJECT_CHANGE_NAME,
            {.ProjectID = ask.ProjectID, .ProjectName = ask.ProjectName, .Type = ask.Type});
}

// Training maps

using Map = Row<StdLaboratoryTrainingChart>;
static Map RowOf(const TTrainingChart& map) { return GetMetaData<StdLaboratoryTrainingChart>(int(map.ChartID)); }
// A talent not yet learnt and one set back by BreakMap both read as 0.
static int LevelOf(const TTrainingChart& map, int talent) {
  const auto learnt = FindBy(map.PropInfo, &TChartPropInfo::PropStdID, std::uint32_t(talent));
  return learnt ? int(learnt->Level) : 0;
}
// The key is made of digits: a RankId of 3 at rank 2 gives 30200. The row of the present rank
// holds the cost of the next rise, and also what breaking the map at this rank returns. The map
// must have its own table row, which AddMap makes sure of.
static Row<StdLaboratoryUpRank> RankRow(const TTrainingChart& map) {
  return FindMetaData<StdLaboratoryUpRank>(RowOf(map)->RankId * 10000 + int(map.Rank) * 100);
}
// The key adds place and level: LevelId 3, Location 5 and level 2 give 30502. Teach asks for the
// level to be reached, BreakMap for the level already learnt.
static Row<StdLaboratoryUpLv> LevelRow(const TTrainingChart& map, const StdLaboratoryTianfushu& talent, int level) {
  return FindMetaData<StdLaboratoryUpLv>(RowOf(map)->LevelId * 10000 + talent.Location * 100 + level);
}

static bool HasMap(Room& room, const StdItem_Stuff& card) {
  return bool(ChartOf(room, std::uint32_t(card.item_to_xxx_param1)));
}
// The card's parameter is the id of the map. False means that nothing was added, because the map
// is unknown or he has it already. A new map starts at the lowest rank of its row, with no
// talents.
static bool AddMap(Room& room, const StdItem_Stuff& card, std::uint32_t) {
  const auto row = FindMetaData<StdLaboratoryTrainingChart>(card.item_to_xxx_param1);
  if (!row || HasMap(room, card)) return false;
  auto& maps = room.Kept(SM_LABORATORY_LIST).TrainingChart;
  maps.push_back(TTrainingChart{.ChartID = std::uint32_t(row->ID), .Rank = std::uint32_t(row->MinRank)});
  room.Send(SM_LABORATORY_CHART_GET, {.TrainingChart = maps.back()});
  return true;
}
constexpr int kMaps = 82;   // item_type
const Goods kMapGoods{kMaps, AddMap, HasMap};

static void Raise(Room& room, const TCM_LABORATORY_CHART_RANK_UP& ask) {
  const auto map = ChartOf(room, ask.ChartID);
  const auto next = map ? RankRow(*map) : Row<StdLaboratoryUpRank>();
  int points = 0;
  if (map)
    for (const auto& talent : map->PropInfo) points += int(talent->Level);
  // An empty next also covers a missing map, so it has to be tested first. The levels of all
  // talents on the map are added up as points: levels 3, 4 and 0 make 7, which is enough for a row
  // that asks 7 but not for one that asks 8.
  if (!next || int(map->Rank) >= RowOf(*map)->MaxRank || points < next->Level) return Forbid(room);
  List<Line> costs;
  AddLines(costs, next, "item_", "MoneyType_");
  if (!PayAll(room, costs)) return;
  // The rank rises here, after payment, and the message carries the new one.
  room.Send(SM_LABORATORY_CHART_RANK_UP, {.ChartID = ask.ChartID, .Rank = ++map->Rank});
}

static void Teach(Room& room, const TCM_LABORATORY_CHART_LV_UP& ask) {
  const auto talent = FindMetaData<StdLaboratoryTianfushu>(int(ask.TianfushuStdID));
  const auto map = talent ? ChartOf(room, std::uint32_t(talent->TrainingChartID)) : nullptr;
  const auto place =
      talent ? GetMetaData<StdLaboratoryTianfushuFloor>(talent->Location) : Row<StdLaboratoryTianfushuFloor>();
  const int level = map ? LevelOf(*map, talent->ID) : 0;
  // A place may ask that another talent of the same map be learnt first: if it names talent 7 with
  // level1 of 3, then talent 7 must stand at 3 or more. An UnlockCondition_1 of 0 asks for
  // nothing.
  if (!map || level >= talent->MaxLevel ||
      (place->UnlockCondition_1 && LevelOf(*map, place->UnlockCondition_1) < place->level1))
    return Forbid(room);
  const auto next = LevelRow(*map, *talent, level + 1);
  List<Line> costs;
  AddLines(costs, next, "item_", "MoneyType_");
  // Universal items may stand in for part of the first cost line, never for more than it asks. If
  // 10 are needed and he offers 4, he pays 6 of the proper item and 4 universal ones; if he offers
  // 25, he pays 10 universal ones.
  const int universal = costs.empty() ? 0 : std::min(int(ask.ItemCnt), costs[0].value);
  if (universal) {
    costs[0].value -= universal;
    costs.push_back({next->Universalitem_id_, universal});
  }
  if (!PayAll(room, costs)) return;
  // Replaces the entry of this talent or adds the first one, so each talent has one entry on the
  // map.
  PutBy(map->PropInfo, Ref<TChartPropInfo>(TChartPropInfo{ask.TianfushuStdID, std::uint32_t(level + 1)}),
        &TChartPropInfo::PropStdID);
  room.Send(SM_LABORATORY_CHART_LV_UP, {.TianfushuStdID = ask.TianfushuStdID, .Lv = std::uint32_t(level + 1)});
}

static void BreakMap(Room& room, const TCM_LABORATORY_CHART_BREAK& ask) {
  constexpr std::uint32_t kPaid = 1;
  const auto map = ChartOf(room, ask.SelectChartStdID);
  if (!map) return Forbid(room);
  // A paid break reads its returns from other columns than a free one, and only the paid one has a
  // price, found in the map's own row.
  const bool isPaid = ask.BreakType == kPaid;
  const std::string items = isPaid ? "PayResolveitem_" : "Resolveitem_",
                    money = isPaid ? "PayResolveMoneyType_" : "ResolveMoneyType_";
  List<Line> price, gains;
  if (isPaid) AddLines(price, RowOf(*map), "Payitem_", "PayMoneyType_");
  // The gains must be gathered before the reset below, as the rows depend on the present rank and
  // levels. Each talent returns what the row of its present level says; the rows of lower levels
  // aren't added.
  AddLines(gains, RankRow(*map), items, money);
  for (const auto& learnt : map->PropInfo)
    if (const auto talent = FindMetaData<StdLaboratoryTianfushu>(int(learnt->PropStdID)))
      AddLines(gains, LevelRow(*map, *talent, int(learnt->Level)), items, money);
  // Tested before the price is taken, so that he doesn't pay to get nothing back.
  if (std::ranges::none_of(gains, [](const Line& gain) { return gain.value > 0; })) return Forbid(room);
  if (!PayAll(room, price)) return;
  GiveBack(room, gains);
  // He keeps the map: it falls to its lowest rank, and its talents stay listed at level 0.
  map->Rank = std::uint32_t(RowOf(*map)->MinRank);
  for (const auto& talent : map->PropInfo) talent->Level = 0;
  room.Send(SM_LABORATORY_CHART_BREAK, {.TrainingChart = map});
}

static void Choose(Room& room, const TCM_LABORATORY_CHART_SELECT& ask) {
  auto& choices = room.Kept(SM_LABORATORY_CHART_SELECT_LIST).SelectChart;
  const bool hasAll = std::ranges::all_of(ask.SelectChart, [&](auto map) { return bool(ChartOf(room, map)); });
  // The map to be shown must be his as well as all those selected. Nothing has been changed yet
  // when this refuses.
  if (!hasAll || !ChartOf(room, ask.ChartID) || int(ask.SelectChart.size()) > Setting(1)) return Forbid(room);
  // If type 1 has maps 11 and 12 and he now picks 12 for type 2, type 1 keeps only 11 and he is
  // told of its shorter list. The entry of the asked type is left alone here, as it is replaced
  // below.
  for (const auto& other : choices) {   // a map goes to battle with one type of ship
    const auto lost = std::erase_if(
        other->SelectChart, [&](auto map) { return other->WarshipType != ask.Type && ask.SelectChart.Contains(map); });
    if (lost) room.Send(SM_LABORATORY_CHART_SELECT, {.SelectChart = other});
  }
  const Ref<TLaboratorySelectChart> choice = TLaboratorySelectChart{ask.Type, ask.SelectChart, ask.ChartID};
  PutBy(choices, choice, &TLaboratorySelectChart::WarshipType);
  room.Send(SM_LABORATORY_CHART_SELECT, {.SelectChart = choice});
}

// In some battles he chooses one of them once he is at sea.
static bool HasChoice(std::uint32_t kind) {
  // Bars are put around both the list and the number so that only whole numbers match: kind 1 is
  // not found in "11|12". Without the row, no battle offers a choice.
  const auto modes = GetMetaData<StdLaboratoryFormula>(8);
  return modes && ("|" + modes->EffectiveMode + "|").find(Format("|{0}|", kind)) != std::string::npos;
}
void OfferTrainingMaps(Room& room, std::uint32_t kind, std::uint32_t shipType) {
  using namespace PROTO_ARENA_LOGIC;
  if (!HasChoice(kind)) return;
  TSM_LABORATORY_CHART_LIST offer{.WaitTime = 5000};
  const auto choice =
      FindBy(room.Kept(SM_LABORATORY_CHART_SELECT_LIST).SelectChart, &TLaboratorySelectChart::WarshipType, shipType);
  if (!choice) return;
  // The number of slot entries for this ship type; for each map it is cut to what the map's rank
  // opens, so 4 entries with a map that opens 2 are shown as 2.
  const auto books = std::uint32_t(SlotsFor(room, shipType)->SlotInfo.size());
  // Maps are numbered from 1 by their place in the offer, so one that is passed over leaves no
  // gap.
  for (const std::uint32_t id : choice->SelectChart)
    if (const auto map = ChartOf(room, id))
      offer.LabChartList.push_back(TLaboratoryChartList{std::uint32_t(offer.LabChartList.size() + 1), id, map->Rank,
                                                        std::min(books, std::uint32_t(SlotsOpen(*map)))});
  offer.LaboratoryLocalShowChartID = choice->ChartID;
  room.Send(SM_LABORATORY_CHART_LIST, offer);
}

// What a map has taught, and what the books say
static ShipGains TrainingBy(Room& room, std::uint32_t type, std::uint32_t mapId) {
  ShipGains gains;
  const auto add = [&](int property, int value) { gains.AddStored(ShipGain::Unlisted, property, float(value)); };
  const auto map = ChartOf(room, mapId);
  // Without the map there are no gains at all, not even from fitted books, since the map decides
  // which slots are open.
  if (!map) return gains;
  const auto addSkill = [&](int skill, int level) { AddSkill(gains, skill, level, int(map->Rank)); };
  bool isTaught = false;   // more than the map itself says
  for (const auto& learnt : map->PropInfo) {
    const auto talent = FindMetaData<StdLaboratoryTianfushu>(int(learnt->PropStdID));
    // After a break the talents are still listed at level 0; they give nothing until learnt again.
    if (!talent || !learnt->Level) continue;
    const int level = int(learnt->Level);
    if (talent->PropID) add(talent->PropID, NumberedColumn(talent, "PropValue", level));
    addSkill(talent->SkillID1, level);
    addSkill(talent->AddPassiveID1, level);
    isTaught |= talent->SkillID1 > 0;
  }
  const auto chart = FindMetaData<StdLaboratoryTrainingChart>(int(map->ChartID));
  // The map's own skill counts only while no learnt talent brings a SkillID1; a taught skill takes
  // its place.
  if (chart && !isTaught) addSkill(chart->SkillId, 1);
  for (const auto& slot : SlotsFor(room, type)->SlotInfo) {
    const auto book = BookOf(room, ToText(slot->TacticalManualSID));
    // Passes over emptied slots and those beyond what this map opens. A book in slot 3 stays
    // fitted but gives nothing with a map that opens 2.
    if (!book || int(slot->SlotID) > SlotsOpen(*map)) continue;
    for (const auto& property : book->Prop)
      if (const auto row = FindMetaData<StdLaboratoryProp>(int(property->ID))) add(row->PropId, property->Value);
    for (const auto& lesson : book->Skill)
      if (const auto row = FindMetaData<StdLaboratorySkill>(int(lesson->ID))) addSkill(row->SkillID, lesson->Value);
  }
  return gains;
}
static Ref<TLaboratorySelectChart> ChoiceFor(Room& room, int shipType) {
  return FindBy(room.Kept(SM_LABORATORY_CHART_SELECT_LIST).SelectChart, &TLaboratorySelectChart::WarshipType,
                std::uint32_t(shipType));
}
// Runs for the type of the ship he boards; with no choice made for that type, he sails without
// laboratory gains.
static void AddTraining(Boarding& boarding) {
  const auto choice = ChoiceFor(boarding.room, boarding.ship.type);
  if (!choice) return;
  // Remembered so that ChangeMap knows whose gains to take back.
  boarding.captain.trainingMap = choice->ChartID;
  std::ranges::copy(TrainingBy(boarding.room, choice->WarshipType, choice->ChartID),
                    std::back_inserter(boarding.captain.gains));
}
const Aboard kTrainingAboard{AddTraining, PROTO_WARSHIP::EFIGHT_CAPACITY_Laboratory};

static void ChangeMap(SeaBattle& battle, SeaCaptain& captain, std::uint32_t map) {
  const auto ship = FindMetaData<StdWarship>(captain.ship);
  // Captains without a home room have no choice to look up and are turned away by the next test.
  const auto choice = ship && captain.home ? ChoiceFor(*captain.home, ship->type) : nullptr;
  if (!HasChoice(battle.wishes.kind) || !choice || !choice->SelectChart.Contains(map)) return;
  // The old gains aren't searched for and removed but met by their opposites: an entry of +30 gets
  // one of -30. This cancels out only if TrainingBy still gives what it gave for the old map. The
  // exchange hands over the old map and stores the new one in a single step.
  for (ShipGain gain : TrainingBy(*captain.home, choice->WarshipType, std::exchange(captain.trainingMap, map))) {
    gain.value = -gain.value;
    captain.gains.push_back(gain);
  }
  std::ranges::copy(TrainingBy(*captain.home, choice->WarshipType, map), std::back_inserter(captain.gains));
  // Must follow both changes to the gains, so that the ship is fitted out with the final list.
  battle.Refit(captain.index);
}
static void TakeMap(Room& room, const PROTO_ARENA_LOGIC::TCM_LABORATORY_CHART_SELECT& ask) {
  const Seat* seat = SeatOf(room);
  if (SeaCaptain* captain = seat ? seat->battle->CaptainOf(seat->ship) : nullptr)
    ChangeMap(*seat->battle, *captain, ask.ChartID);
  // The answer names the map he asked for, whether or not he has a seat and ChangeMap accepted it.
  room.Send(PROTO_ARENA_LOGIC::SM_LABORATORY_CHART_SELECT, {.ChartID = ask.ChartID});
}
const Answer kTakeMap{PROTO_ARENA_LOGIC::CM_LABORATORY_CHART_SELECT, TakeMap};

// The lists again, as his client asks for them
static void TellMaps(Room& room) { room.Tell(SM_LABORATORY_LIST); }
static void TellChoices(Room& room) { room.Tell(SM_LABORATORY_CHART_SELECT_LIST); }
static void TellBooks(Room& room) { room.Tell(SM_LABORATORY_MANUAL_LIST); }
static void TellLayouts(Room& room) { room.Tell(SM_LABORATORY_PROJECT_LIST); }
static void TellSlots(Room& room) { room.Tell(SM_LABORATORY_SLOT_LIST); }

// The chart selection listed here is the one from PROTO_LABORATORY, which sets the lists for each
// ship type. The message of the same name in PROTO_ARENA_LOGIC is the choice made in battle and
// goes to TakeMap.
const Answers kLaboratory{{CM_LABORATORY_LIST, TellMaps},
                          {CM_LABORATORY_CHART_SELECT_LIST, TellChoices},
                          {CM_LABORATORY_MANUAL_LIST, TellBooks},
                          {CM_LABORATORY_PROJECT_LIST, TellLayouts},
                          {CM_LABORATORY_SLOT_LIST, TellSlots},
                          {CM_LABORATORY_MANUAL_COMPOSE, Bind},
                          {CM_LABORATORY_MANUAL_AUTHENTICATE, Identify},
                          {CM_LABORATORY_MANUAL_BREAK, Break},
                          {CM_LABORATORY_MANUAL_LOCK, Lock},
                          {CM_LABORATORY_MANUAL_UNLOCK, Unlock},
                          {CM_LABORATORY_SLOT_EQUIP, Fit},
                          {CM_LABORATORY_PROJECT_SAVE, SaveLayout},
                          {CM_LABORATORY_PROJECT_EQUIP, ApplyLayout},
                          {CM_LABORATORY_PROJECT_REMOVE, RemoveLayout},
                          {CM_LABORATORY_PROJECT_CHANGE_NAME, RenameLayout},
                          {CM_LABORATORY_CHART_RANK_UP, Raise},
                          {CM_LABORATORY_CHART_LV_UP, Teach},
                          {CM_LABORATORY_CHART_BREAK, BreakMap},
                          {CM_LABORATORY_CHART_SELECT, Choose}};
}
