// The captain's home port: buildings and their science grow by the clock, factories make what is ordered, and money
// buildings fill up. Works end whether he is there or not.
#include "tools/standin/servers/topics/port/port.h"

#include "data/global/port/building_levels.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "messages/PROTO_NAVALPORT_ARSENAL.h"
#include "messages/PROTO_NAVALPORT_MONEY_BUILDING.h"
#include "messages/PROTO_NAVALPORT_MONEY_CAPITAL.h"
#include "messages/PROTO_NAVALPORT_MONEY_GOLD.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "tables/StdExpend.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdNPArsenal.h"
#include "tables/StdNPBuildingFunction.h"
#include "tables/StdNPBuildingLevel.h"
#include "tables/StdNPEffect.h"
#include "tables/StdNPEffectGroup.h"
#include "tables/StdNPMoneyBuilding.h"
#include "tables/StdNPMoneyCapital.h"
#include "tables/StdNPMoneyGold.h"
#include "tables/StdNPScienceLevel.h"
#include "tables/StdNPShipyard.h"
#include "tables/StdNPWorkQueue.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/works.h"
using namespace PROTO_NAVALPORTBUILDING;
using namespace PROTO_NAVALPORTROLE;
namespace Arsenal = PROTO_NAVALPORT_ARSENAL;
namespace Shipyard = PROTO_NAVALPORT_SHIPYARD;
using Building = PROTO_NAVALPORTBUILDING::NPBuildingData;
using Work = PROTO_NAVALPORTBUILDING::NPWorkData;

namespace standin {
using enum NavalPortHelper::TimeEffect;
// Most of the port is a list of works with due times. BeginWork adds one, the clock or a paid
// hurry brings it to End, and End either raises a building and drops the work or marks it
// finished, to be claimed through FinishedWork. TellEffects rebuilds the effect list from which
// PortEffect answers for times, yields and output, so it has to follow a change of level. Money
// buildings need no works: their store is computed from the time since it was last counted. Other
// captains' ports are read from their rooms if somebody plays them, and made up by formula if not.
constexpr std::uint32_t kHall = 1001, kArsenal = 1002, kShipyard = 1003, kCommerce = 1004, kSupplies = 1005,
                        kAcademy = 1006, kChemistry = 1008;
constexpr int kBuildQueue = 1, kFactoryQueue = 2;           // StdNPWorkQueue
constexpr std::uint32_t kOutput = 105, kExtraYield = 112;   // kinds of effects, besides those of times

static auto& Buildings(Room& room) { return room.Kept(SM_NP_BUILDING_INFO).buildings; }
List<Ref<Work>>& PortWorks(Room& room) { return room.Kept(SM_NP_WORK_INFO).works; }
static Ref<Building> BuildingOf(Room& room, std::uint32_t id) {
  for (const auto& building : Buildings(room))
    if (building->buildingid == id) return building;
  return nullptr;
}
Ref<Work> PortWorkOf(Room& room, const Text& id) {
  for (const auto& work : PortWorks(room))
    if (work->workid == id) return work;
  return nullptr;
}
// A building that isn't there has level 0, so comparisons with a needed level simply fail.
std::uint32_t PortLevel(Room& room, std::uint32_t id) {
  const auto building = BuildingOf(room, id);
  return building ? building->buildinglevel : 0;
}
static void RefuseBuilding(Room& room, std::uint32_t error) { room.Send(SM_NP_BUILDING_ERROR, {.error = error}); }
static void RefuseRole(Room& room, std::uint32_t error) { room.Send(SM_NP_ROLE_ERROR, {.error = error}); }

// What levels and science bring

template <class Level>
static Row<Level> RowOf(std::uint32_t building, std::int32_t Level::* column, std::uint32_t level) {
  // The column is passed in, so that one search serves both building levels and science levels.
  return FirstRow<Level>(
      [&](const Level& row) { return row.FunctionID == int(building) && row.*column == int(level); });
}
static void AddEffects(TSM_NP_EFFECT_LIST& list, int group) {
  const auto row = FindMetaData<StdNPEffectGroup>(group);
  if (!row) return;
  for (const int id : GetPropertyList<std::int32_t>(row, "Effects"))
    if (const auto effect = id > 0 ? FindMetaData<StdNPEffect>(id) : Row<StdNPEffect>())
      list.effacts.push_back(NPEffectData{.effecttype = std::uint32_t(effect->type),
                                          .effectrange = std::uint32_t(effect->Value1),
                                          .effectvalue = std::uint32_t(effect->Value2)});
}
// What VIP levels and his country take off, so that the client names the same times
const NumberName kToldBoost{"port works boosted"};
// Boosts come in whole percents and effects in ten-thousandths: 15 becomes 1500. The same percent
// goes to building, making, research and sailing.
static void AddBoost(Room& room, TSM_NP_EFFECT_LIST& list) {
  const std::uint32_t percent = PercentOf(room, Boost::PortWork);
  // Remembers what was told, for FollowBoost to compare with each second.
  room.Number(kToldBoost) = percent;
  for (const std::uint32_t kind : {BuildsFaster, MakesFaster, ResearchesFaster, SailsFaster})
    list.effacts.push_back(NPEffectData{.effecttype = kind, .effectvalue = percent * 100});
}
static void StoreEarnings(Room& room);
const NumberName kBoughtQueue{"port queue {0}"};
void TellEffects(Room& room) {
  StoreEarnings(room);   // at what they have brought until now
  TSM_NP_EFFECT_LIST& list = room.Kept(SM_NP_EFFECT_LIST);
  // The list is built from nothing each time. StoreEarnings has to come before this, because
  // Earned takes the output effects from the old list; afterwards the past hours would count with
  // the new ones.
  list = {};
  for (const auto& building : Buildings(room)) {
    if (const auto level = RowOf(building->buildingid, &StdNPBuildingLevel::Level, building->buildinglevel))
      AddEffects(list, level->GroupID);
    if (const auto science = RowOf(building->buildingid, &StdNPScienceLevel::ScienceLevel, building->sciencelevel))
      AddEffects(list, science->GroupID);
  }
  AddSpirits(room, list);
  AddBoost(room, list);
  room.Send(SM_NP_EFFECT_LIST, list);
  const auto places = [&](int queue) {
    // Bought places come on top of those that levels open. One bought and two rows whose building
    // is high enough make three.
    std::uint32_t open = std::uint32_t(room.Number(kBoughtQueue, queue));   // that were bought
    for (const auto& row : RowsWhere(&StdNPWorkQueue::QueueID, queue))
      open += int(PortLevel(room, std::uint32_t(row->UnlockCon))) >= row->ConValue;
    return open;
  };
  auto& queues = room.Kept(SM_NP_WORKQUEUE_INFO);
  // Boosts add places for building only; factories get just what was bought or opened.
  queues = {.queuenum_building = Raised(room, Boost::BuildQueues, places(kBuildQueue)),
            .queuenum_Produce = places(kFactoryQueue)};
  room.Send(SM_NP_WORKQUEUE_INFO, queues);
  // The academy computes its gains with PortEffect and so has to wait for the new list.
  TellAcademy(room);
}
// Nothing else in the port reports a changed boost, so the percent last told is compared each
// second. An absent captain gets the new one at login.
static void FollowBoost(Room& room) {   // his country may decide at any time
  if (room.isThere() && room.Number(kToldBoost) != PercentOf(room, Boost::PortWork)) TellEffects(room);
}
// An effect with range 0 holds for every building, others only for their own. The sum stops at
// 10,000: 8000 and 4000 would otherwise take more than the whole time off a work and make it
// negative.
std::uint32_t PortEffect(Room& room, std::uint32_t kind, std::uint32_t building) {   // ten-thousandths
  std::uint32_t sum = 0;
  for (const auto& effect : room.Kept(SM_NP_EFFECT_LIST).effacts)
    if (effect->effecttype == kind && (effect->effectrange == 0 || effect->effectrange == building))
      sum += effect->effectvalue;
  return std::min(sum, 10'000u);
}

// Works

static bool IsUpgrade(const Work& work) { return work.worktype == WorkType_01 || work.worktype == WorkType_02; }

// Upgrades and factory works fill separate places. This is more than a question: when all are
// taken it sends the offer to buy one, so callers ask it after their other checks and just before
// payment.
static bool HasPlace(Room& room, bool isUpgrade) {   // else he may buy one
  constexpr std::uint32_t kPrice = 200;
  std::uint32_t busy = 0;
  for (const auto& work : PortWorks(room)) {
    // What the academy recruits or trains is counted by the academy itself, against its own
    // places.
    const bool hasOwnPlaces = work->buildingid == kAcademy && !IsUpgrade(*work);
    // Finished works that wait to be claimed take no place.
    busy += !hasOwnPlaces && IsUpgrade(*work) == isUpgrade && work->status == WorkStatus_running;
  }
  const auto& queues = room.Kept(SM_NP_WORKQUEUE_INFO);
  if (busy < (isUpgrade ? queues.queuenum_building : queues.queuenum_Produce)) return true;
  room.Send(SM_NP_WORKQUEUE_UNLOCK,
            {.queueindex = std::uint32_t(isUpgrade ? kBuildQueue : kFactoryQueue), .goldnum = kPrice});
  return false;
}
bool HasFactoryPlace(Room& room) { return HasPlace(room, false); }
static void BuyPlace(Room& room, const TCM_NP_WORKQUEUE_UNLOCK& ask) {
  // The same price that HasPlace offers; the two have to change together.
  if (!Pay(room, WARSHIP::ECurrencyType_Diamond, 200)) return;
  ++room.Number(kBoughtQueue, ask.queueindex);
  // Counts the places again, now with the bought one, and sends them.
  TellEffects(room);
}

static void TellBuilding(Room& room, const Building& building) {
  room.Send(SM_NP_BUILDING_UPDATE, {.building = building});
}
void DressBuilding(Room& room, std::uint32_t id, std::uint32_t skin) {
  const auto building = BuildingOf(room, id);
  if (!building) return;
  building->skin = skin;
  TellBuilding(room, *building);
}
const NumberName kPortWorks{"port works"};
void BeginWork(Room& room, Work work, std::int64_t seconds) {
  // The counter goes on after works are removed, so an id isn't given twice: the third work of
  // role 7 is 7-3.
  work.workid = Format("{0}-{1}", room.role, ++room.Number(kPortWorks));   // guests remember which ones they liked
  work.status = WorkStatus_running;
  work.starttime = std::uint32_t(room.time());
  // With 0 seconds the work is due at once and ends when EndWhatIsDue next runs.
  work.duetime = std::uint32_t(room.time() + seconds);
  work.canacctime = std::uint32_t(seconds);
  PortWorks(room).push_back(work);
  room.Send(SM_NP_WORK_ADD, {.work = work});
  const auto building = BuildingOf(room, work.buildingid);
  if (!IsUpgrade(work) || !building) return;
  // One bit for building and one for science, at worktype - 1. Raise refuses while it is set, and
  // End clears it.
  building->work |= 1u << (work.worktype - 1);
  TellBuilding(room, *building);
}
// The copy comes first because the argument may refer to the very element of the list that is
// erased; its id is still needed for the message.
void RemoveWork(Room& room, const Ref<Work>& work) {
  const Ref<Work> gone = work;
  std::erase(PortWorks(room), gone);
  room.Send(SM_NP_WORK_DEL, {.workid = gone->workid});
}
static void OpenBuildings(Room& room, std::uint32_t hallLevel) {
  for (const auto& building : Buildings(room)) {
    const auto row = FindMetaData<StdNPBuildingFunction>(int(building->buildingid));
    // Passes over what is open already, what the hall's level doesn't open at all, and what needs
    // a higher hall.
    if (building->unlockstatus || !row || row->UnlockLv <= 0 || row->UnlockLv > int(hallLevel)) continue;
    // A building opens at level 1, not 0, since PortLevel is compared with levels that start
    // there.
    building->unlockstatus = building->buildinglevel = 1;
    TellBuilding(room, *building);
    room.Send(SM_NP_BUILDING_UNLOCK, {.buildingid = building->buildingid});
    Report(room, PortNews::Opened, building->buildingid, building->buildinglevel);
  }
}
// Products, recruits and trainings are only marked as finished and wait for their claim. Upgrades
// take effect here, with no claim, and their work goes away.
static void End(Room& room, const Ref<Work>& work) {
  const auto building = BuildingOf(room, work->buildingid);
  if (!IsUpgrade(*work) || !building) {
    work->status = WorkStatus_finish;
    return room.Send(SM_NP_WORK_UPDATE, {.work = work});
  }
  building->work &= ~(1u << (work->worktype - 1));
  ++(work->worktype == WorkType_01 ? building->buildinglevel : building->sciencelevel);
  TellBuilding(room, *building);
  const bool isBuilding = work->worktype == WorkType_01;
  if (isBuilding) Did(room, Goal::PORT_BUILD);
  // The level has been raised above, so the hall opens what its new level allows.
  if (isBuilding && work->buildingid == kHall) OpenBuildings(room, building->buildinglevel);
  isBuilding ? Report(room, PortNews::Built, building->buildingid, building->buildinglevel)
             : Report(room, PortNews::Researched, building->buildingid, building->sciencelevel);
  RemoveWork(room, work);
  // The new level may bring other effects and more places, so both are worked out again.
  TellEffects(room);
}
// Null for an unknown work as well as for one that still runs. Claims here and at the academy rely
// on it to give nothing early.
Ref<Work> FinishedWork(Room& room, const Text& id) {
  const auto work = PortWorkOf(room, id);
  return work && work->status == WorkStatus_finish ? work : nullptr;
}
static void EndWhatIsDue(Room& room) {
  // Walks over a copy of the list, because End removes finished upgrades from the real one. The
  // copy holds the same works, so changes to them are kept.
  for (const auto& work : List<Ref<Work>>(PortWorks(room)))
    if (work->status == WorkStatus_running && work->duetime <= room.time()) End(room, work);
}
const Works kBuilding{[](Room& room, const Sooner& sooner) {
  for (const auto& work : PortWorks(room)) {
    // Start and due time both go through sooner, and the client then gets the work as it stands.
    sooner(work->starttime);
    sooner(work->duetime);
    room.Send(SM_NP_WORK_UPDATE, {.work = work});
  }
}};

// For a building, value is its id and amount the level; for a currency, amount is what he has to
// own, and nothing is taken. Any other kind counts as met, so a row may leave a condition empty.
static bool IsMet(Room& room, int kind, int value, int amount) {
  enum { MilitaryRank = 1, BuildingLevel, Currency };
  if (kind == MilitaryRank) return int(room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank) >= amount;
  if (kind == BuildingLevel) return int(PortLevel(room, std::uint32_t(value))) >= amount;
  return kind != Currency || CanPay(room, std::uint32_t(value), std::uint32_t(amount));
}
// A step without a cost row is free.
static bool PayStep(Room& room, int expend) {
  const auto cost = FindMetaData<StdExpend>(expend);
  return !cost || Pay(room, std::uint32_t(cost->moneytype), std::uint32_t(cost->moneynum));
}

template <class Level>
static void Raise(Room& room, std::uint32_t id, std::int32_t Level::* column, std::uint32_t Building::* own,
                  NPWorkType type) {
  const auto building = BuildingOf(room, id);
  const auto function = FindMetaData<StdNPBuildingFunction>(int(id));
  if (!building || !building->unlockstatus || !function)
    return RefuseBuilding(room, PROTO_ERROR::eError_NavalPortBuildingUnlock);
  // Points to either the building level or the science level, so that both ways of raising share
  // these checks.
  const std::uint32_t next = (*building).*own + 1;
  const auto row = RowOf(id, column, next);
  // A row may exist for a level that isn't open yet; OpenLevel sets the limit.
  if (!row || int(next) > function->OpenLevel)
    return RefuseBuilding(room, PROTO_ERROR::eError_NavalPortBuildingLevelLimit);
  // Looks only at the bit of this type, so a building can grow while its science is researched,
  // but neither twice at once.
  if (building->work >> (type - 1) & 1)
    return RefuseBuilding(room, PROTO_ERROR::eError_NavalPort_BuildingOrWorkLevelUp);
  std::int64_t seconds = row->NeedTime;
  // Chosen when compiling: a table with LevelupCondition1 takes this branch, and one without it is
  // checked by the level of another building instead.
  if constexpr (requires { row->LevelupCondition1; }) {
    if (!IsMet(room, row->LevelupCondition1, row->ConValue1_1, row->ConValue1_2) ||
        !IsMet(room, row->LevelupCondition2, row->ConValue2_1, row->ConValue2_2))
      return RefuseBuilding(room, PROTO_ERROR::eError_NavalPort_LevelTooLow);
    // 3600 seconds with an effect of 2500 become 2700.
    seconds -= seconds * PortEffect(room, BuildsFaster, id) / 10'000;
  } else if (int(PortLevel(room, std::uint32_t(row->UnlockFunctionID))) < row->FunctionLevel) {
    return RefuseBuilding(room, PROTO_ERROR::eError_NavalPortScienceLevelLimit);
  } else {
    seconds -= seconds * PortEffect(room, ResearchesFaster, id) / 10'000;
  }
  // The place is asked for first, so that nobody pays for a work that can't begin.
  if (HasPlace(room, true) && PayStep(room, row->ExpendID))
    BeginWork(room, {.buildingid = id, .worktype = std::uint32_t(type)}, seconds);
}
static void RaiseBuilding(Room& room, const TCM_NP_BUILDING_LEVELUP& ask) {
  Raise(room, ask.buildingid, &StdNPBuildingLevel::Level, &Building::buildinglevel, WorkType_01);
}
static void RaiseScience(Room& room, const TCM_NP_SCIENCE_LEVELUP& ask) {
  Raise(room, ask.buildingid, &StdNPScienceLevel::ScienceLevel, &Building::sciencelevel, WorkType_02);
}

// Sooner

static std::uint32_t LeftOf(Room& room, const Work& work) {
  // An overdue work has 0 left; without the floor the negative number would turn into a huge
  // unsigned one.
  return std::uint32_t(std::max<std::int64_t>(0, work.duetime - room.time()));
}
// Rounds up: 1 to 180 seconds cost one diamond, 181 cost two, and 0 costs nothing.
static std::uint32_t PriceOf(std::uint32_t seconds) { return (seconds + 179) / 180; }   // a diamond for three minutes

// Only names a price. HurryForDiamonds reckons it again from the time left when he pays.
static void TellPrice(Room& room, const TCM_NP_REQUEST_ACCELERATE& ask) {
  if (const auto work = PortWorkOf(room, ask.workid))
    room.Send(SM_NP_REQUEST_ACCELERATE,
              {.workid = ask.workid, .goldnum = PriceOf(LeftOf(room, *work)), .canacctime = LeftOf(room, *work)});
}
static void Shorten(Room& room, const Ref<Work>& work, std::uint32_t seconds) {
  // Never moves the due time into the past, however many seconds were given.
  work->duetime -= std::min(seconds, LeftOf(room, *work));
  work->canacctime = LeftOf(room, *work);
  room.Send(SM_NP_WORK_UPDATE, {.work = work});
  DidAtPort(room, PortDeed::Hurried);
  // Ends the work right away instead of at the next tick. End may take it off the list, so it
  // comes last.
  if (LeftOf(room, *work) == 0) End(room, work);
}
static void HurryForDiamonds(Room& room, const TCM_NP_GOLD_ACCELERATE& ask) {
  const auto work = PortWorkOf(room, ask.workid);
  if (!work || work->status != WorkStatus_running) return RefuseRole(room, PROTO_ERROR::eError_NavalPortNoCanAccTime);
  // Price and shortening use this one number, so what he pays covers exactly what is left.
  const std::uint32_t left = LeftOf(room, *work);
  if (Pay(room, WARSHIP::ECurrencyType_Diamond, PriceOf(left))) Shorten(room, work, left);
}
static void HurryByItems(Room& room, const TCM_NP_ITEM_ACCELERATE& ask) {
  constexpr int kSpeedUps = 27;   // item_type
  const auto work = PortWorkOf(room, ask.workid);
  const auto row = FindMetaData<StdItem_Stuff>(int(ask.itemid));
  if (!work || work->status != WorkStatus_running || !row || row->item_type != kSpeedUps || ask.itemnum == 0)
    return RefuseRole(room, PROTO_ERROR::eError_NavalPortItemCannotUse);
  // At least 1, because the next line divides by it.
  const auto each = std::uint32_t(std::max(row->item_to_xxx_param2, 1));
  // Rounded up, so the last item may be used in part: 1000 seconds left and 300 an item make 4,
  // even if 10 were offered.
  const std::uint32_t count = std::min(ask.itemnum, (LeftOf(room, *work) + each - 1) / each);   // no more than help
  if (Take(room, ItemOfKind(room, ask.itemid), count)) Shorten(room, work, Times(each, count));
}

// Factories. A batch holds so many pieces as the building's level allows.

template <class Product>
static void Produce(Room& room, std::uint32_t building, NPWorkType type, std::uint32_t id, std::uint32_t count,
                    void (*refuse)(Room&, std::uint32_t)) {
  const auto row = FindMetaData<Product>(int(id));
  const std::uint32_t level = PortLevel(room, building);
  if (!row || row->UnLockLeve > int(level)) return refuse(room, PROTO_ERROR::eError_NavalPortArsenal_ProduceidUnlock);
  // The limit is in the MaxCount column for the building's level, so a higher level allows larger
  // batches.
  if (count == 0 || int(count) > NumberedColumn(row, "MaxCount", int(level)))
    return refuse(room, PROTO_ERROR::eError_NavalPortArsenal_ProduceNum_Too_Much);
  if (HasForGood(room, std::uint32_t(row->ItemId))) return refuse(room, PROTO_ERROR::eError_Warship_AlreadyHave);
  // The same product can't be ordered twice in one building, not even while a finished batch waits
  // to be claimed.
  for (const auto& work : PortWorks(room))
    if (work->buildingid == building && work->produceid == id && work->worktype == std::uint32_t(type))
      return refuse(room, PROTO_ERROR::eError_NavalPortArsenal_Produceing);
  // The effect shortens each piece before multiplying: 600 seconds with an effect of 1000 become
  // 540, and 20 pieces take 10,800.
  const std::int64_t each =
      row->BuildTime - std::int64_t(row->BuildTime) * PortEffect(room, MakesFaster, building) / 10'000;
  // Place before payment, as in Raise; the price is for the whole batch.
  if (HasPlace(room, false) && Pay(room, std::uint32_t(row->moneytype), std::uint32_t(row->moneynum) * count))
    BeginWork(room, {.buildingid = building, .worktype = std::uint32_t(type), .produceid = id, .producenum = count},
              each * count);
}
void RefuseArsenal(Room& room, std::uint32_t error) { room.Send(Arsenal::SM_NP_ARSENAL_ERROR, {.Error = error}); }
void RefuseShipyard(Room& room, std::uint32_t error) { room.Send(Shipyard::SM_NP_SHIPYARD_ERROR, {.Error = error}); }

static void ProduceAtArsenal(Room& room, const Arsenal::TCM_PRODUCE& ask) {
  Produce<StdNPArsenal>(room, kArsenal, WorkType_06, ask.id, ask.num, RefuseArsenal);
}
static void ProduceAtShipyard(Room& room, const Shipyard::TCM_PRODUCE& ask) {
  Produce<StdNPShipyard>(room, kShipyard, WorkType_07, ask.id, ask.num, RefuseShipyard);
}
template <class Product>
static void Cancel(Room& room, const std::string& id, NPWorkType type, void (*refuse)(Room&, std::uint32_t)) {
  const auto work = PortWorkOf(room, id);
  const auto row = work ? FindMetaData<Product>(int(work->produceid)) : Row<Product>();
  // The type is compared too, since produceid only has a meaning in the table of the factory that
  // took the order.
  if (!row || work->worktype != std::uint32_t(type) || work->status != WorkStatus_running)
    return refuse(room, PROTO_ERROR::eError_NavalPortArsenal_Not_Produceing);
  // The price of every piece comes back, however long the work has run.
  Earn(room, std::uint32_t(row->moneytype), std::uint32_t(row->moneynum) * work->producenum);
  RemoveWork(room, work);
}
static void CancelAtArsenal(Room& room, const Arsenal::TCM_UN_PRODUCE& ask) {
  Cancel<StdNPArsenal>(room, ToText(ask.workid), WorkType_06, RefuseArsenal);
}
static void CancelAtShipyard(Room& room, const Shipyard::TCM_UN_PRODUCE& ask) {
  Cancel<StdNPShipyard>(room, ToText(ask.workid), WorkType_07, RefuseShipyard);
}

template <class Product>
static int GoodsOf(std::uint32_t product) {
  const auto row = FindMetaData<Product>(int(product));
  return row ? row->ItemId : 0;
}
// Each piece may bring one more. Says how many have.
static std::uint32_t Reap(Room& room, const Ref<Work>& work, std::uint32_t item) {
  const double chance = PortEffect(room, kExtraYield, work->buildingid) / 10'000.;
  // Every piece has its own chance: 20 pieces with an effect of 1000 bring 2 more on average. The
  // distribution needs a chance between 0 and 1, which the cap in PortEffect ensures.
  const std::uint32_t extra = std::binomial_distribution<std::uint32_t>(work->producenum, chance)(gChance);
  Give(room, item, work->producenum + extra);
  // Extra pieces are reported with numbers of their own, as the claims also list them apart from
  // the order.
  extra ? Report(room, PortNews::MadeMore, work->buildingid, work->producenum, item, extra, item)
        : Report(room, PortNews::Made, work->buildingid, work->producenum, item);
  DidAtPort(room, PortDeed::Made, work->buildingid, work->producenum);
  RemoveWork(room, work);
  Did(room, Goal::PORT_COLLECT);
  CheerByHarvest(room);
  return extra;
}
static void ClaimAtArsenal(Room& room, const Arsenal::TCM_GET_ITEM& ask) {
  const auto work = FinishedWork(room, ask.workid);
  if (!work) return RefuseArsenal(room, PROTO_ERROR::eError_NavalPortArsenal_NotProduceFinish);
  const std::uint32_t item = std::uint32_t(GoodsOf<StdNPArsenal>(work->produceid)), count = work->producenum;
  Arsenal::TSM_GET_ITEM told{.id = ask.id, .items = {Arsenal::TItem{.item_stdid = item, .item_num = count}}};
  // The list of extras is filled only if there were some.
  if (const std::uint32_t extra = Reap(room, work, item))
    told.items_ex = {Arsenal::TItem{.item_stdid = item, .item_num = extra}};
  room.Send(Arsenal::SM_GET_ITEM, told);
}
static void ClaimAtShipyard(Room& room, const Shipyard::TCM_GET_ITEM& ask) {
  const auto work = FinishedWork(room, ask.workid);
  if (!work) return RefuseShipyard(room, PROTO_ERROR::eError_NavalPortShipyard_NotProduceFinish);
  const std::uint32_t item = std::uint32_t(GoodsOf<StdNPShipyard>(work->produceid)), count = work->producenum;
  Shipyard::TSM_GET_ITEM told{.id = ask.id, .items = Shipyard::TItem{.item_stdid = item, .item_num = count}};
  const auto product = GetMetaData<StdNPShipyard>(int(work->produceid));
  // Has to be asked before Reap gives the ship, or the answer would tell of this very one.
  const bool hasCome = HasForGood(room, item);   // she was being built meanwhile
  // Made before Reap and kept until the method ends. Its amount is the price of the batch if she
  // had come by another way, 2 times 500 being 1000 for instance, and otherwise 0.
  const PaidPack build(room, std::uint32_t(product->moneytype), hasCome ? std::uint32_t(product->moneynum) * count : 0);
  if (const std::uint32_t extra = Reap(room, work, item))
    told.items_ex = {Shipyard::TItem{.item_stdid = item, .item_num = extra}};
  room.Send(Shipyard::SM_GET_ITEM, told);
}

// Money buildings: the store fills by itself since it was emptied.

struct Output {
  std::uint32_t speed = 0, limit = 0, goods = 0;   // an hour; goods: an item, or a currency
};
static Output OutputOf(Room& room, std::uint32_t building) {
  constexpr std::uint32_t kStoreHours = 10;
  // Rows are numbered by building and level: 1004 at level 7 is row 100407. This holds for levels
  // below 100.
  const int row = int(building * 100 + PortLevel(room, building));
  Output output;
  if (const auto gold = building == kCommerce ? FindMetaData<StdNPMoneyGold>(row) : Row<StdNPMoneyGold>())
    output = {std::uint32_t(gold->CProTotal), 0, std::uint32_t(gold->CurrencyType)};
  if (const auto stuff = building == kSupplies ? FindMetaData<StdNPMoneyBuilding>(row) : Row<StdNPMoneyBuilding>())
    output = {std::uint32_t(stuff->BProTotal), 0, std::uint32_t(stuff->CurrencyType)};
  // Goods are an item here but a currency in the two cases above, which is why Collect has to tell
  // this building from the others. Any other building keeps zeros throughout.
  if (const auto powder = building == kChemistry ? FindMetaData<StdNPMoneyCapital>(row) : Row<StdNPMoneyCapital>())
    output = {std::uint32_t(powder->DProTotal), 0, std::uint32_t(powder->ItemId)};
  // The limit comes from the speed before the effect is added. With 600 an hour it is 6000; an
  // effect of 2000 raises the speed to 720, so the store is full after 8 hours and 20 minutes but
  // holds no more.
  output.limit = output.speed * kStoreHours;
  output.speed += output.speed * PortEffect(room, kOutput, building) / 10'000;
  return output;
}
const NumberName kEmptiedAt{"port emptied {0}"}, kStored{"port stored {0}"};   // what was there at that time
// Nothing is counted up by the clock; the sum is worked out whenever it is needed. With 100
// stored, 1800 seconds and 720 an hour, it is 100 + 360 = 460, and never above the limit.
static std::uint32_t Earned(Room& room, std::uint32_t building) {
  const Output output = OutputOf(room, building);
  const std::int64_t seconds = std::max<std::int64_t>(0, room.time() - room.Number(kEmptiedAt, building));
  return std::uint32_t(
      std::min<std::int64_t>(output.limit, room.Number(kStored, building) + seconds * output.speed / 3600));
}
// Moves what was earned so far into the stored number and starts the time anew, so that a later
// change of speed touches only what comes after. Earned reads both numbers and therefore has to
// run before either is written.
static void StoreEarnings(Room& room) {
  for (const std::uint32_t building : {kCommerce, kSupplies, kChemistry}) {
    const std::uint32_t earned = Earned(room, building);
    room.Number(kStored, building) = earned;
    room.Number(kEmptiedAt, building) = room.time();
  }
}
template <class Info>
static void TellEarnings(Room& room, std::uint32_t building, FromServer<Info> command) {
  const Output output = OutputOf(room, building);
  room.Send(
      command,
      Info{.produce_count = Earned(room, building), .storage_limit = output.limit, .produce_speed = output.speed});
}
template <class Info, class Collected>
static void Collect(Room& room, std::uint32_t building, FromServer<Info> info, FromServer<Collected> command) {
  // Taken before the two resets below, after which the store would seem empty.
  const std::uint32_t earned = Earned(room, building), goods = OutputOf(room, building).goods;
  room.Number(kEmptiedAt, building) = room.time();
  room.Number(kStored, building) = 0;
  // Chemistry yields an item, the others a currency. An empty store still gets its answer, but no
  // report, deed or cheer.
  if (earned > 0) building == kChemistry ? Give(room, goods, earned) : Earn(room, goods, earned);
  room.Send(command, Collected{.collect_count = earned});
  if (earned > 0) {
    building == kChemistry ? Report(room, PortNews::Made, building, earned, goods)
                           : Report(room, PortNews::Collected, building, goods, earned);
    Did(room, Goal::PORT_COLLECT);
    DidAtPort(room, PortDeed::Collected, building);
    CheerByHarvest(room);
  }
  // Told after the reset, so the client sees the store begin again.
  TellEarnings(room, building, info);
}
namespace Gold = PROTO_NAVALPORT_MONEY_GOLD;
namespace Stuff = PROTO_NAVALPORT_MONEY_BUILDING;
namespace Powder = PROTO_NAVALPORT_MONEY_CAPITAL;
static void TellGold(Room& room) { TellEarnings(room, kCommerce, Gold::SM_INFO); }
static void TellStuff(Room& room) { TellEarnings(room, kSupplies, Stuff::SM_INFO); }
static void TellPowder(Room& room) { TellEarnings(room, kChemistry, Powder::SM_INFO); }
static void CollectGold(Room& room) { Collect(room, kCommerce, Gold::SM_INFO, Gold::SM_COLLECT); }
static void CollectStuff(Room& room) { Collect(room, kSupplies, Stuff::SM_INFO, Stuff::SM_COLLECT); }
static void CollectPowder(Room& room) { Collect(room, kChemistry, Powder::SM_INFO, Powder::SM_COLLECT); }

// Visits: captains whom clients play have their own ports, all others an older one.

// Whom nobody plays begins a work anew as soon as it ends.
static Ref<Work> SteadyWork(Room& room, const std::string& role, std::uint32_t building, NPWorkType type,
                            std::int64_t seconds) {
  // The start is the last full multiple of the length: at 10,000 with 2700 seconds it is 8100, and
  // the work is due at 10,800. All visitors thus see the same work without anything being kept.
  // The start is part of the id, so the next round is a new work that may be liked again.
  const std::int64_t start = room.time() - room.time() % seconds;
  return Work{.workid = Format("{0}-{1}-{2}", role, building, start),
              .buildingid = building,
              .worktype = std::uint32_t(type),
              .status = WorkStatus_running,
              .starttime = std::uint32_t(start),
              .duetime = std::uint32_t(start + seconds)};
}
static List<Ref<Work>> WorksAt(Room& room, const std::string& role) {
  if (!IsPlayed(room, role))
    return {SteadyWork(room, role, kShipyard, WorkType_01, 4 * 3600),
            SteadyWork(room, role, kArsenal, WorkType_06, 2700)};
  Room host = room.To(role);
  // Only running works are shown to guests; finished ones wait for their owner.
  return Where(PortWorks(host), [](const Ref<Work>& work) { return work->status == WorkStatus_running; });
}
static List<Ref<PROTO_NAVALPORTROLE::NPBuildingData>> BuildingsAt(Room& room, const std::string& role) {
  List<Ref<PROTO_NAVALPORTROLE::NPBuildingData>> buildings;
  const auto add = [&](const Building& one) {
    // Two message families each have their own type for a building, so the fields are copied one
    // by one.
    buildings.push_back(PROTO_NAVALPORTROLE::NPBuildingData{.buildingid = one.buildingid,
                                                            .unlockstatus = one.unlockstatus,
                                                            .buildinglevel = one.buildinglevel,
                                                            .sciencelevel = one.sciencelevel,
                                                            .skinid = one.skin});
  };
  if (IsPlayed(room, role)) {
    Room host = room.To(role);
    for (const auto& one : Buildings(host)) add(*one);
  } else
    for (const auto& row : EveryRow<StdNPBuildingFunction>()) {   // everything stands there
      const auto id = std::uint32_t(row->FunctionID);
      // From 6 to 12, and the same at each visit, since it depends only on the building and the
      // length of the role's name. For 1002 and eight letters, 5018 leaves 6, which gives level
      // 12. The cap below keeps it within what is open, but at least 1.
      const int level = 6 + int(id * 5 + role.size()) % 7;
      add({.buildingid = id,
           .unlockstatus = 1,
           .buildinglevel = std::uint32_t(std::min(level, std::max(row->OpenLevel, 1)))});
    }
  return buildings;
}
static void See(Room& room, const TCM_NP_NAVALPORT_SEE& ask) {
  const std::string role = ToText(ask.roleid);
  TSM_NP_NAVALPORT_INFO told{.roleid = ask.roleid, .buildings = BuildingsAt(room, role)};
  for (const auto& work : WorksAt(room, role))
    told.works.push_back(PROTO_NAVALPORTROLE::NPWorkData{.workid = work->workid,
                                                         .buildingid = work->buildingid,
                                                         .worktype = work->worktype,
                                                         .status = work->status,
                                                         .starttime = work->starttime,
                                                         .duetime = work->duetime});
  for (const auto& buff : SpiritsAt(room, role))
    told.buffs.push_back(PROTO_NAVALPORTROLE::NPRewardBuffData{buff->buffid, buff->duetime});
  room.Send(SM_NP_NAVALPORT_INFO, told);
  // Looking at his own port is no visit.
  if (role != room.role) DidAtPort(room, PortDeed::Visited);
}
// What a friend enjoys, and whether one may like his works
static void Survey(Room& room, const TCM_NP_REQUEST_FRIENDSURVEY& ask) {
  const std::string role = ToText(ask.friendid);
  const auto& liked = room.Kept(SM_NP_WORKLIKE_INFO).records;
  TSM_NP_REQUEST_FRIENDSURVEY told{.friendid = ask.friendid};
  // One running work that he hasn't liked yet is enough.
  for (const auto& work : WorksAt(room, role)) told.canlike |= !FindBy(liked, &WorkLikeRecord::workid, work->workid);
  for (const auto& buff : SpiritsAt(room, role)) told.buffs.push_back(buff->buffid);
  room.Send(SM_NP_REQUEST_FRIENDSURVEY, told);
}
static void Like(Room& room, const TCM_NP_WORK_LIKES& ask) {
  auto& likes = room.Kept(SM_NP_WORKLIKE_INFO);
  // Each work can be liked once. The records are the guest's own, and Survey asks the same list.
  for (const auto& like : likes.records)
    if (like->workid == ask.workid) return RefuseRole(room, PROTO_ERROR::eError_NavalPortWorkLikeWorkMax);
  likes.records.push_back(WorkLikeRecord{.workid = ask.workid, .count = 1});
  room.Send(SM_NP_WORKLIKE_INFO, likes);
  auto& count = room.Kept(SM_NP_WORKLIKE_COUNT);
  ++count.worklikescount;
  room.Send(SM_NP_WORKLIKE_COUNT, count);
  room.Send(SM_NP_WORKLIKE_RESULT, {.workid = ask.workid, .is_success = true});
  DidAtPort(room, PortDeed::Liked);
  // The like is counted before this. Only a role that has a room here can be cheered by the visit.
  if (!room.roles().Contains(ToText(ask.roleid))) return;
  Room host = room.To(ask.roleid);
  CheerByVisit(host, room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Name, room.role);
}

// A port that has been there for a while: something grows, something is made, and the stores aren't empty.
static void Inhabit(Room& room) {
  // Leaves a port alone that has no academy yet or where something is already going on, so the
  // works below are never added to others.
  if (PortLevel(room, kAcademy) == 0 || !PortWorks(room).empty()) return;
  for (const std::uint32_t building : {kCommerce, kSupplies, kChemistry})
    room.Number(kEmptiedAt, building) = room.time() - 5400;
  // These begin directly, past the checks and payments of Raise and Produce, and then end by the
  // clock like others.
  BeginWork(room, {.buildingid = kAcademy, .worktype = WorkType_01}, 1600);
  BeginWork(room, {.buildingid = kShipyard, .worktype = WorkType_07, .produceid = 1201011, .producenum = 20}, 1085);
}

const Answers kPort{{CM_NP_BUILDING_LEVELUP, RaiseBuilding},
                    {CM_NP_SCIENCE_LEVELUP, RaiseScience},
                    {CM_NP_WORKQUEUE_UNLOCK, BuyPlace},
                    {CM_NP_REQUEST_ACCELERATE, TellPrice},
                    {CM_NP_GOLD_ACCELERATE, HurryForDiamonds},
                    {CM_NP_ITEM_ACCELERATE, HurryByItems},
                    {CM_NP_NAVALPORT_SEE, See},
                    {CM_NP_REQUEST_FRIENDSURVEY, Survey},
                    {CM_NP_WORK_LIKES, Like},
                    {Arsenal::CM_PRODUCE, ProduceAtArsenal},
                    {Arsenal::CM_UN_PRODUCE, CancelAtArsenal},
                    {Arsenal::CM_GET_ITEM, ClaimAtArsenal},
                    {Shipyard::CM_PRODUCE, ProduceAtShipyard},
                    {Shipyard::CM_UN_PRODUCE, CancelAtShipyard},
                    {Shipyard::CM_GET_ITEM, ClaimAtShipyard},
                    {Gold::CM_INFO, TellGold},
                    {Stuff::CM_INFO, TellStuff},
                    {Powder::CM_INFO, TellPowder},
                    {Gold::CM_COLLECT, CollectGold},
                    {Stuff::CM_COLLECT, CollectStuff},
                    {Powder::CM_COLLECT, CollectPowder}};
// Effects are told again at login and at a new VIP level, as both can change boosts or places
// without any work having ended.
const Events kClock{{FirstLogin, Inhabit},
                    {EachLogin, TellEffects},
                    {EachVipLevel, TellEffects},
                    {EachSecond, FollowBoost},
                    {EachSecond, EndWhatIsDue}};
}
