// The salvage dock: what the sea gives back, and ships that are put together of it.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
#include "messages/WARSHIP.h"
#include "tables/StdFactory.h"
#include "tables/StdFactoryOverReward.h"
#include "tools/standin/servers/world/attempts.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::salvage {
using namespace PROTO_WARSHIPFACTORY;

// Keeps a state for each dock and moves it in a circle: Start takes it from Game_None to
// Game_Start, Finish to Game_Over if the captain holds enough pieces or else back to Game_None,
// and Collect from Game_Over to Game_None. In between, Salvage brings up finds and Join moves the
// parts among them to the joined list, whose length picks the reward in Finish. Games and salvages
// left are shared by all docks in SM_WARSHIPFACTORY_INFO, while finds, joined parts and diamonds
// paid are kept by dock.
constexpr std::uint32_t kGamesADay = 3, kFreeADay = 5, kPrice = 20, kParts = 6, kFinds = 4;

// Gives a reference into the kept message, so callers set the state by assigning to the result. A
// status below Game_None, as in a record not yet used, is raised to it first, and the index is
// filled in.
static std::uint32_t& StateOf(Room& room, std::uint32_t dock) {
  auto& state = room.Kept(SM_WARSHIPFACTORY_STATUS, dock);
  state.index = dock;
  return state.status = std::max(state.status, std::uint32_t(Game_None));
}
static void TellState(Room& room, std::uint32_t dock) {
  // Called for its effect: the record must have its index and a valid status before it is told.
  StateOf(room, dock);
  room.Tell(SM_WARSHIPFACTORY_STATUS, dock);
}
static void TellDocks(Room& room) {
  room.Tell(SM_WARSHIPFACTORY_INFO);
  for (const auto& row : EveryRow<StdFactory>()) {
    const auto dock = std::uint32_t(row->id);
    // Only a dock at work has lists worth showing. Those of a finished one stay in the room until
    // the next Start.
    if (StateOf(room, dock) == Game_Start) {
      room.Tell(SM_WARSHIPFACTORY_SALVAGEPOSLIST, dock);
      room.Tell(SM_WARSHIPFACTORY_SPLITJOINTLIST, dock);
    }
    TellState(room, dock);
  }
}
const NumberName kByVoucher{"salvages by voucher"};
static void NewDay(Room& room) {
  auto& info = room.Kept(SM_WARSHIPFACTORY_INFO);
  std::int64_t& vouchers = room.Number(kByVoucher);   // they last until they are needed
  // Must be worked out before info is overwritten, as it needs the salvages left over. With 2
  // vouchers still unused the new day begins with 5 + 2 = 7 salvages.
  vouchers = BoughtAmong(info.salvagetimes, kFreeADay, std::uint32_t(vouchers));
  info = {kFreeADay + std::uint32_t(vouchers), kGamesADay, kPrice};
}
static void RefuseWork(Room& room, std::uint32_t error) { room.Send(SM_WARSHIPFACTORY_ERROR, {.error = error}); }

static void Start(Room& room, const TCM_WARSHIPFACTORY_START& ask) {
  auto& info = room.Kept(SM_WARSHIPFACTORY_INFO);
  if (!info.gameTimes || StateOf(room, ask.index) != Game_None)
    return RefuseWork(room, PROTO_ERROR::eError_WarshipFactory_Finish);
  --info.gameTimes;
  // Both lists are emptied, or parts from the dock's previous game would count towards this one's
  // reward.
  room.Kept(SM_WARSHIPFACTORY_SALVAGEPOSLIST, ask.index) = {.index = ask.index};
  room.Kept(SM_WARSHIPFACTORY_SPLITJOINTLIST, ask.index) = {.index = ask.index};
  StateOf(room, ask.index) = Game_Start;
  room.Tell(SM_WARSHIPFACTORY_INFO);
  room.Tell(SM_WARSHIPFACTORY_SPLITJOINTLIST, ask.index);
  TellState(room, ask.index);
}

// Half of what comes up are parts of the ship, the rest is the captain's at once. For the sake of that he may go on
// when he has her, but not for diamonds.
const NumberName kPaidFor{"diamonds for the ship of dock {0}"};
static void Salvage(Room& room, const TCM_WARSHIPFACTORY_SALVAGE& ask) {
  auto& info = room.Kept(SM_WARSHIPFACTORY_INFO);
  if (StateOf(room, ask.index) != Game_Start) return RefuseWork(room, PROTO_ERROR::eError_WarshipFactory_Finish);
  // Salvages in hand go first, free or by voucher. Only without them does it cost diamonds, and
  // then the ship must not be owned yet. If the payment fails, nothing has changed.
  if (info.salvagetimes) {
    --info.salvagetimes;
  } else {
    const auto dock = FindMetaData<StdFactory>(int(ask.index));
    if (dock && HasForGood(room, std::uint32_t(dock->itemid)))
      return RefuseWork(room, PROTO_ERROR::eError_Warship_AlreadyHave);
    if (!Pay(room, WARSHIP::ECurrencyType_Diamond, info.money)) return;
    // Added up by dock until Collect reads it; three paid salvages at 20 make 60.
    room.Number(kPaidFor, ask.index) += info.money;
  }
  constexpr std::pair<std::uint32_t, std::uint32_t> kGoods[] = {
      {2101, 2000}, {1190001, 5}, {1200101, 1}};   // gold, steel, oil
  auto& finds = room.Kept(SM_WARSHIPFACTORY_SALVAGEPOSLIST, ask.index).poslist;
  // Parts not joined by now are lost with the old finds.
  finds.clear();
  for (std::uint32_t pos = 1; pos <= kFinds; ++pos) {
    const auto& [item, count] = kGoods[gChance() % std::size(kGoods)];
    // Each of the four places is a part or goods with even chances. Parts are numbered 1 to 6 and
    // may repeat one already joined. Goods are given here, and their entry with an Itemid only
    // shows them.
    if (gChance() % 2)
      finds.push_back(SalvagePosUnit{.Pos = pos, .Part = std::uint32_t(1 + gChance() % kParts)});
    else {
      finds.push_back(SalvagePosUnit{.Pos = pos, .Itemid = item, .Count = count});
      Give(room, item, count);
    }
  }
  room.Tell(SM_WARSHIPFACTORY_INFO);
  room.Tell(SM_WARSHIPFACTORY_SALVAGEPOSLIST, ask.index);
}
static void Join(Room& room, const TCM_WARSHIPFACTORY_SPLITJOINT& ask) {
  auto& finds = room.Kept(SM_WARSHIPFACTORY_SALVAGEPOSLIST, ask.index).poslist;
  auto& joined = room.Kept(SM_WARSHIPFACTORY_SPLITJOINTLIST, ask.index).poslist;
  const auto find = FindBy(finds, &SalvagePosUnit::Pos, ask.pos);
  // Goods were already given in Salvage, and each part counts once, so neither can be joined.
  if (!find || find->Itemid || joined.Contains(find->Part))
    return RefuseWork(room, PROTO_ERROR::eError_WarshipFactory_Finish);
  joined.push_back(find->Part);
  RemoveBy(finds, &SalvagePosUnit::Pos, ask.pos);
  room.Send(SM_WARSHIPFACTORY_SPLITJOINT, {.index = ask.index, .pos = ask.pos, .part = find->Part});
}

static void JoinRest(Room& room, std::uint32_t dock) {   // what lies there when he finishes counts as well
  auto& joined = room.Kept(SM_WARSHIPFACTORY_SPLITJOINTLIST, dock).poslist;
  const std::size_t before = joined.size();
  // The joined list grows during the loop, so a part lying there twice is still added once: 1 and
  // 2 joined with 2, 5 and 5 lying there make 1, 2 and 5.
  for (const auto& find : room.Kept(SM_WARSHIPFACTORY_SALVAGEPOSLIST, dock).poslist)
    if (!find->Itemid && !joined.Contains(find->Part)) joined.push_back(find->Part);
  if (joined.size() > before) room.Tell(SM_WARSHIPFACTORY_SPLITJOINTLIST, dock);
}
static void Finish(Room& room, const TCM_WARSHIPFACTORY_OVER& ask) {
  const auto dock = FindMetaData<StdFactory>(int(ask.index));
  if (!dock || StateOf(room, ask.index) != Game_Start)
    return RefuseWork(room, PROTO_ERROR::eError_WarshipFactory_Finish);
  JoinRest(room, ask.index);
  const int joined = int(room.Kept(SM_WARSHIPFACTORY_SPLITJOINTLIST, ask.index).poslist.size());
  // The row must match the exact number of joined parts, from 0 to 6. If there is none, the game
  // ends without a reward.
  const auto reward =
      FirstRow<StdFactoryOverReward>([&](auto& row) { return row.index == dock->id && row.num == joined; });
  room.Send(SM_WARSHIPFACTORY_CLEAR, {.index = ask.index});
  if (reward) GiveAll(room, reward, "itemid", "count");
  // Counted after the reward is given, so that pieces in it count too. If they are too few, they
  // stay with the captain for a later game; if they are enough, they are taken only in Collect.
  const bool isWhole = HeldOf(room, std::uint32_t(dock->pieceid)) >= std::uint32_t(dock->needpiece);
  StateOf(room, ask.index) = isWhole ? Game_Over : Game_None;
  TellState(room, ask.index);
}
static void Collect(Room& room, const TCM_WARSHIPFACTORY_GETWARSHIP& ask) {
  const auto dock = FindMetaData<StdFactory>(int(ask.index));
  // TakeAll stands last because it has an effect: the pieces go only if the dock exists and is at
  // Game_Over. If they are no longer there, the dock stays as it is.
  if (!dock || StateOf(room, ask.index) != Game_Over ||
      !TakeAll(room, {{std::uint32_t(dock->pieceid), std::uint32_t(dock->needpiece)}}))
    return RefuseWork(room, PROTO_ERROR::eError_WarshipFactory_Finish);
  // Read and set to zero in one step, so the next ship from this dock starts without old payments.
  // The sum covers every paid salvage since the last ship, also those of games that ended without
  // one.
  const auto paid = std::uint32_t(std::exchange(room.Number(kPaidFor, ask.index), 0));
  const PaidPack work(room, WARSHIP::ECurrencyType_Diamond, paid);   // she may have come meanwhile
  Give(room, std::uint32_t(dock->itemid), 1);
  StateOf(room, ask.index) = Game_None;
  room.Send(SM_WARSHIPFACTORY_GETWARSHIPOK);
  TellState(room, ask.index);
}

constexpr int kVoucher = 1500037;
// The count goes to both numbers: salvagetimes is what Salvage uses up, and kByVoucher lets NewDay
// tell bought salvages from free ones, which don't carry over.
static void UseVoucher(Room& room, const StdItem_Stuff&, std::uint32_t count) {
  room.Kept(SM_WARSHIPFACTORY_INFO).salvagetimes += count;
  room.Number(kByVoucher) += count;
  room.Tell(SM_WARSHIPFACTORY_INFO);
}
const Uses kVouchers{kVoucher, UseVoucher};

const Answers kDock{{CM_WARSHIPFACTORY_START, Start},
                    {CM_WARSHIPFACTORY_SALVAGE, Salvage},
                    {CM_WARSHIPFACTORY_SPLITJOINT, Join},
                    {CM_WARSHIPFACTORY_OVER, Finish},
                    {CM_WARSHIPFACTORY_GETWARSHIP, Collect}};
// NewDay also runs at the first login, since until then the kept info holds no games, salvages or
// price.
const Events kDockDays{{FirstLogin, NewDay}, {EachMorning, NewDay}, {EachLogin, TellDocks}};
}
