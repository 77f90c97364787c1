// Great ships that captains cast, and help each other with. Strangers cast some too, so that there is always somebody
// to help; and when a captain asks for it, some of them come to him.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/format.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdCastPreWarship.h"
#include "tables/StdCastRankReward.h"
#include "tables/StdCastReward.h"
#include "tables/StdCastitem.h"
#include "tables/StdCastship.h"
#include "tables/StdCastshipClientGlobal.h"
#include "tables/StdCastsys.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"

namespace standin::ship_casting {
using namespace PROTO_SOCIAL_CASTSHIP;

// Places run from 0 to kOwners - 1 in ShipOf, RankOwners and OthersCast alike. BeginStrangers
// subtracts from the place in unsigned numbers, so kOwners can't grow freely: place 56 still gets
// 15 - 56 / 4 = 1 step, place 60 would get none, and place 64 would wrap around to a huge count.
constexpr std::uint32_t kServer = 1, kOwners = 57, kDay = 86'400;
constexpr std::uint32_t kRestOfMetal = 73;   // a letter
// The whole is 10,000, so a quarter is 2,500. Stage thresholds, the part repaid on calling off and
// the lessened worth of help are all measured against this scale.
constexpr std::int64_t kComplete = 10'000;   // shares are counted so

// Also handed to PayBill by Pay, so that a bill that can't be paid is refused with the same
// message as everything else here.
static void RefuseCast(Room& room, std::uint32_t error) { room.Send(SCM_CASTSHIP_ERROR, {.Error = error}); }

// Who casts what

static TRoleShowBase FaceOf(const PROTO_FRIEND::TFriendData& he) {
  return {.RoleID = he.role_id, .Role_Name = he.name, .RoomSvrID = kServer};
}
static TRoleShowBase FaceOf(Room& room) {
  // Strangers are looked up first, so the same call names either kind of owner. A captain whose
  // role info isn't kept yet is shown with an empty name.
  if (const auto he = FindStranger(room.role)) return FaceOf(*he);
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  return {.RoleID = room.role, .Role_Name = role ? role->Name : Text(""), .RoomSvrID = kServer};
}

// What counts for a system is what its owner and his friends put in, less what the weather took:
// 100 + 50 - 30 = 120. The sum is made in signed 64 bits and held at zero, because the stored
// parts are unsigned.
static std::int64_t ValueOf(const TCastsys& system) {
  return std::max<std::int64_t>(0,
                                std::int64_t(system.CastValue_Self) + system.CastValue_Fans - system.Damped_CastValue);
}
// Adds up all systems and sets them against Castprogress: 3,000 of 12,000 gives 2,500. The share
// stops at the whole even if the last payments went over, and is 0 for a ship without a row or
// without a goal.
static std::int64_t ShareOf(const TCastship& ship) {
  const auto row = FindMetaData<StdCastship>(int(ship.CastshipStdID));
  std::int64_t value = 0;
  for (const auto& system : ship.Castsys) value += ValueOf(*system);
  return row && row->Castprogress ? std::min(kComplete, value * kComplete / row->Castprogress) : 0;
}
// A system that isn't on the ship yet counts as unfinished, so what depends on it stays closed.
static bool IsOver(const TCastship& ship, int system) {
  const auto known = FindBy(ship.Castsys, &TCastsys::CastsysStdID, system);
  return known && known->Castsys_Status == ECastsysStatus_Castend;
}
// The predecessors are read in order up to the first one below 1. A system that has none is
// therefore open from the start, and one with several waits until each of them is finished.
static bool IsOpen(const TCastship& ship, const StdCastsys& row) {
  for (const int before : {row.PreSerieId1, row.PreSerieId2, row.PreSerieId3, row.PreSerieId4}) {
    if (before < 1) return true;
    if (!IsOver(ship, before)) return false;
  }
  return true;
}
// Compares the table's systems for this ship with those she already has, adds the ones that have
// become open and returns just those. Calling it again without a newly finished system adds
// nothing. Cast uses the result to tell the client, OpenStrangers to fill in values.
static List<Ref<TCastsys>> OpenSystems(Room& owner, TCastship& ship) {   // that weren't open before
  List<Ref<TCastsys>> opened;
  for (const auto& row : RowsWhere(&StdCastsys::CastsysGroupId, int(ship.CastshipStdID)))
    if (!FindBy(ship.Castsys, &TCastsys::CastsysStdID, row->Id) && IsOpen(ship, *row))
      opened.push_back(TCastsys{.CastshipStdID = ship.CastshipStdID,
                                .CastsysStdID = std::uint32_t(row->Id),
                                .CastTime_Start = std::uint32_t(owner.time()),
                                .Castsys_Status = ECastsysStatus_Casting});
  ship.Castsys.insert(ship.Castsys.end(), opened.begin(), opened.end());
  return opened;
}

static List<Ref<TCastsys>> OpenStrangers(Room& owner, TCastship& ship) {   // whose friends have been quick
  const auto opened = OpenSystems(owner, ship);
  // These entries are already in the ship's list, and the change is made through the shared
  // reference. Half of what friends may give is there as soon as a stranger's system opens.
  for (const auto& system : opened)
    system->CastValue_Fans = std::uint32_t(GetMetaData<StdCastsys>(int(system->CastsysStdID))->CastValueFans / 2);
  return opened;
}
// A stranger is the further, the smaller his number; at the end his systems hold a part.
static Ref<TCastship> BeginStrangers(Room& owner, std::uint32_t id, std::uint32_t place) {
  // Place 0 began 45 days ago with 130 fans shown, place 56 began 17 days ago with 18: each place
  // is half a day and two fans behind the one before.
  const Ref<TCastship> ship = TCastship{.CastshipStdID = id,
                                        .CastTime_Open = std::uint32_t(owner.time()) - (90 - place) * kDay / 2,
                                        .Castship_Status = ECastshipStatus_Casting,
                                        .Show_Fans_Count = 130 - place * 2};
  // Each step opens what can be opened and, except for the last, finishes one system, which may
  // open others for the next step. Place 0 goes through 15 steps, place 20 through 10, place 56
  // through a single one.
  for (std::uint32_t step = 0; step < 15 - place / 4; ++step) {
    // A system just opened holds between 30 and 59 percent from its owner, depending on the place:
    // for place 10, 30 + 70 % 30 = 40 percent. This is what remains on the systems that no later
    // step finishes.
    for (const auto& system : OpenStrangers(owner, *ship))
      system->CastValue_Self =
          std::uint32_t(GetMetaData<StdCastsys>(int(system->CastsysStdID))->CastValueAll) * (30 + place * 7 % 30) / 100;
    for (const auto& system : ship->Castsys) {
      if (step + 1 >= 15 - place / 4 || system->Castsys_Status == ECastsysStatus_Castend) continue;
      // The owner's part is what the friends' half leaves over, so that ValueOf comes to exactly
      // CastValueAll when the system is marked as finished.
      system->CastValue_Self =
          std::uint32_t(GetMetaData<StdCastsys>(int(system->CastsysStdID))->CastValueAll) - system->CastValue_Fans;
      system->Castsys_Status = ECastsysStatus_Castend;
      break;
    }
  }
  return ship;
}
static auto& ShipsOf(Room& room) { return room.Kept(SCM_CASTSHIP_SELF_SHIP_LIST).Castships; }
// Each ship has a block of a hundred numbers: ship 2, place 5 is stranger 505. With more than a
// hundred owners the blocks would run into each other, and one stranger would cast two ships.
static std::uint32_t OwnerNumber(std::uint32_t ship, std::uint32_t place) { return 300 + ship * 100 + place; }
// Returns the kept ship whatever her status, so callers must check that themselves. A stranger's
// ship is made the first time somebody asks for her and kept from then on; for a captain who
// hasn't begun her the result is null.
static Ref<TCastship> ShipOf(Room& owner, std::uint32_t id) {   // none: he doesn't cast her
  auto& ships = ShipsOf(owner);
  if (const auto known = FindBy(ships, &TCastship::CastshipStdID, id)) return known;
  for (std::uint32_t place = 0; place < kOwners; ++place)
    if (Stranger(OwnerNumber(id, place)).role_id.Get() == owner.role) {
      ships.push_back(BeginStrangers(owner, id, place));
      return ships.back();
    }
  return nullptr;
}

static auto& Masters(Room& room) { return room.Kept(SCM_CASTSHIP_SELF_CARER_LIST).Carers; }
// Both the ship and her owner must match, as a captain can follow several owners of the same ship.
// Follow refuses duplicates, so the first match is the one entry there is.
static Ref<TMaster> MasterOf(Room& room, const Text& role, std::uint32_t ship) {
  for (const auto& master : AllBy(Masters(room), &TMaster::CastshipStdID, ship))
    if (master->Role_Info->RoleID == role) return master;
  return nullptr;
}
static auto& FansOf(Room& owner, std::uint32_t ship) { return owner.Kept(SCM_CASTSHIP_SELF_FANS_LIST, ship).Fans; }
static void ForgetHelp(Room& owner, std::uint32_t ship) {   // she is launched: the next one is helped anew
  // Those who follow her go on following; their own count of help starts again from zero, in step
  // with the owner's list of fans cleared below.
  for (const std::string& role : owner.roles()) {
    Room other = owner.To(role);
    if (const auto master = MasterOf(other, owner.role, ship)) master->SelfHelpCastValue = 0;
  }
  FansOf(owner, ship).clear();
}

static void TellShips(Room& room) {
  room.Send(SCM_CASTSHIP_SELF_SHIP_LIST, room.Kept(SCM_CASTSHIP_SELF_SHIP_LIST));
  for (const auto& ship : ShipsOf(room))
    room.Send(SCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG, room.Kept(SCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG, ship->CastshipStdID));
}
static void TellShip(Room& room, const TCSM_CASTSHIP_SELF_SHIP_INFO& ask) {
  if (const auto ship = ShipOf(room, ask.CastshipStdID)) room.Send(SCM_CASTSHIP_SELF_SHIP_INFO, {.Castship = ship});
}

static bool HasOneToBeginWith(Room& room, int condition) {
  const auto row = FindMetaData<StdCastPreWarship>(condition);
  if (!row) return false;
  const auto ships = GetPropertyList<std::int32_t>(row, "PreWarshipId"),
             ranks = GetPropertyList<std::int32_t>(row, "PreWarshipRank");
  // Ships and ranks are read in pairs, and one fitting pair is enough. With ranks 3 and 5, the
  // first ship at rank 4 will do, the second at rank 4 won't. Entries without a partner in the
  // other list are left out.
  for (std::size_t i = 0; i < std::min(ships.size(), ranks.size()); ++i)
    if (const auto own = FindBy(room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships,
                                &PROTO_WARSHIP::TWarshipData::StdWarshipID, ships[i]);
        own && int(own->Rank) >= ranks[i])
      return true;
  return false;
}
static bool HasCast(Room& room, const StdCastship& row) {
  return HasForGood(room, std::uint32_t(GetMetaData<StdWarship>(row.CastendWarshipId)->item_id));
}
// A share of what he has put in himself, as metal.
static Substitute ReturnOf(const TCastship& ship, const StdCastship& row, std::int64_t share) {
  // Friends' gifts aren't counted, and what the weather took isn't deducted. If he put in 6,000, a
  // share of 5,000 with a CalibrateValue of 20 gives 6,000 * 5,000 / 200,000 = 150 pieces; the
  // division rounds down.
  std::int64_t paid = 0;
  for (const auto& system : ship.Castsys) paid += system->CastValue_Self;
  return {std::uint32_t(row.ReturnItem), std::uint32_t(paid * share / (row.CalibrateValue * kComplete))};
}
static void Begin(Room& room, const TCSM_CASTSHIP_SELF_SHIP_OPEN& ask) {
  const auto row = FindMetaData<StdCastship>(int(ask.CastshipStdID));
  if (!row) return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_NotFindStdData);
  if (!HasOneToBeginWith(room, row->PreWarshipId))
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_PreWarshipNotFind);
  if (HasCast(room, *row)) return RefuseCast(room, PROTO_ERROR::eError_Warship_AlreadyHave);
  // One ship at a time, and a finished one blocks the next until she has been launched.
  for (const auto& ship : ShipsOf(room))
    if (ship->Castship_Status == ECastshipStatus_Casting || ship->Castship_Status == ECastshipStatus_Castend)
      return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_CastingCountUpperLimit);
  // Must come before the old entry is removed, because its status decides. After a launch the help
  // is forgotten; after a ship that was called off, the fans and their sums stay.
  if (const auto last = ShipOf(room, ask.CastshipStdID); last && last->Castship_Status == ECastshipStatus_GetSuccess)
    ForgetHelp(room, ask.CastshipStdID);
  RemoveBy(ShipsOf(room), &TCastship::CastshipStdID, ask.CastshipStdID);   // or one that was called off
  const Ref<TCastship> ship = TCastship{.CastshipStdID = ask.CastshipStdID,
                                        .CastTime_Open = std::uint32_t(room.time()),
                                        .Castship_Status = ECastshipStatus_Casting};
  OpenSystems(room, *ship);
  ShipsOf(room).push_back(ship);
  // An empty log makes the stage prizes available again for the new ship.
  room.Kept(SCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG, ask.CastshipStdID) = {.CastshipStdID = ask.CastshipStdID};
  room.Send(SCM_CASTSHIP_SELF_SHIP_APPEND, {.Castship = ship});
}
static void AddGroup(PlacePrizes& prizes, int group) {
  // Amounts are added, so an item that comes up in several groups ends up as one larger entry.
  for (const auto& reward : RowsWhere(&StdCastReward::CastRewardGroupId, group))
    prizes[std::uint32_t(reward->ItemId)] += std::uint32_t(reward->ItemCount);
}
// Prizes for how far she has come, which he hasn't taken yet.
static PlacePrizes StagesLeft(Room& room, const TCastship& ship, const Row<StdCastship>& row) {
  constexpr std::uint32_t kStages = 4;
  PlacePrizes left;
  const auto& taken = room.Kept(SCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG, ship.CastshipStdID).Index_List;
  // The same four stages that TakeStage accepts. A stage counts as reached when the share equals
  // its ProgressRate.
  for (std::uint32_t stage = 1; stage <= kStages; ++stage)
    if (!taken.Contains(stage) && ShareOf(ship) >= NumberedColumn(row, "ProgressRate_", int(stage)))
      AddGroup(left, NumberedColumn(row, "StageRewardGroupID_", int(stage)));
  return left;
}
static void CallOff(Room& room, const TCSM_CASTSHIP_SELF_SHIP_CLOSE& ask) {
  const auto row = FindMetaData<StdCastship>(int(ask.CastshipStdID));
  const auto ship = ShipOf(room, ask.CastshipStdID);
  if (!row || !ship || ship->Castship_Status != ECastshipStatus_Casting)
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_CastshipNotCasting);
  // Both sums are taken now because ReturnOf adds up the systems, which are cleared below. With a
  // RePayWeight of 8,000 and metal worth 100 in all, back is 80 and all is 100; the other 20 go by
  // letter if he already has the finished ship.
  const Substitute back = ReturnOf(*ship, *row, row->RePayWeight), all = ReturnOf(*ship, *row, kComplete);
  // This too has to happen before the systems are cleared: without them the share would be 0 and
  // no stage would count as reached.
  SendAfter(room, StagesLeft(room, *ship, row));
  // The ship stays in the list as called off. With no systems left, Cast and Help find nothing to
  // pay into, and Begin later replaces the entry.
  ship->Castsys.clear();
  ship->Castship_Status = ECastshipStatus_Castreset;
  ship->Damped_CastValue_Total = ship->Damped_CastValue_Cycle = 0;
  room.Send(SCM_CASTSHIP_SELF_SHIP_CLOSE, {.Castship = ship});
  if (back.count) Give(room, back.item, back.count);
  if (HasCast(room, *row) && all.count > back.count)   // he got her elsewhere, and loses nothing
    WriteLetter(room, kRestOfMetal, {}, {{all.item, all.count - back.count}});
}

// What is put in

// Others may have been quicker, so that less is missing than he has chosen for: the rest stays his.
static std::optional<std::uint32_t> Pay(Room& room, const List<Ref<TCastitem>>& items, int group, double worth,
                                        std::int64_t missing) {
  // The bill is drawn up for all items first and paid at the end, so one item that doesn't fit
  // refuses the whole request before anything is taken.
  Bill bill;
  std::int64_t value = 0;
  for (const auto& item : items) {
    const auto row = FindMetaData<StdCastitem>(int(item->StdID));
    const auto kind = row ? FindMetaData<StdItem_Stuff>(row->linkitem) : Row<StdItem_Stuff>();
    // The item must belong to the group asked for, which keeps the owner's items and the friends'
    // apart. The cost per unit has to be at least 1, as it is a divisor below.
    if (!kind || row->CastitemGroupId != group || row->CostCountUnit < 1) {
      RefuseCast(room, PROTO_ERROR::eError_SocialCastship_NotFindStdData);
      return std::nullopt;
    }
    constexpr int kMoney = 1;
    // Money and things are billed separately: money under the kind of currency, things under their
    // item number. Two entries of the same kind add up.
    auto& part = kind->item_type == kMoney ? bill.money[std::uint32_t(kind->item_to_xxx_param1)]
                                           : bill.items[std::uint32_t(row->linkitem)];
    // Each item is measured against what the items before it left missing, so the order in the
    // request decides which are used first.
    const auto each = std::int64_t(worth * row->AddCastValue), left = std::max<std::int64_t>(missing - value, 0);
    // Rounded up, so that the last unit may go a little over: with 95 missing and 10 for each
    // unit, (95 + 9) / 10 = 10 units bring 100.
    const std::int64_t needed = each > 0 ? (left + each - 1) / each : left > 0;
    // He can't spend more than he chose: 35 pieces at 2 for each unit make 17 units. If 10 are
    // needed, 20 pieces are billed and 15 stay his.
    const std::int64_t units = std::min<std::int64_t>(item->Count / std::uint32_t(row->CostCountUnit), needed);
    part += std::uint32_t(units * row->CostCountUnit);
    value += units * each;
  }
  // No value means that the request has been refused and answered already; the callers just
  // return.
  return PayBill(room, bill, RefuseCast) ? std::optional(std::uint32_t(value)) : std::nullopt;
}

// She now waits for a launch time. The second message asks the captain to choose one, and until
// SetLaunch has stored it LaunchWhatIsDue passes her over.
static void FinishShip(Room& room, const Ref<TCastship>& ship) {
  ship->Castship_Status = ECastshipStatus_Castend;
  ship->CastTime_End = std::uint32_t(room.time());
  ship->Rank_Castime_End = 1;
  room.Send(SCM_CASTSHIP_SELF_SHIP_INFO, {.Castship = ship});
  room.Send(SCM_CASTSHIP_SELF_SHIP_DOWNWATER_SEL, {.CastshipStdID = ship->CastshipStdID});
}
static void Cast(Room& room, const TCSM_CASTSHIP_SELF_CASTING& ask) {
  const auto ship = ShipOf(room, ask.CastshipStdID);
  const auto row = FindMetaData<StdCastsys>(int(ask.CastsysStdID));
  // Null if he doesn't cast the ship, if the system hasn't opened yet or if the ship was called
  // off; all three get the same refusal.
  const auto system = ship ? FindBy(ship->Castsys, &TCastsys::CastsysStdID, ask.CastsysStdID) : nullptr;
  if (!row || !system) return RefuseCast(room, PROTO_ERROR::eError_SocialCastsys_NotUnlock);
  if (system->Castsys_Status == ECastsysStatus_Castend)
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastsys_AlreadyCastend);
  const auto value = Pay(room, ask.Castitems, row->SelfItemGroupid, 1, row->CastValueAll - ValueOf(*system));
  if (!value) return;
  system->CastValue_Self += *value;
  // Counts what the captain himself has put in since the last morning, for Weather to judge by.
  // Help from friends doesn't add to it.
  ship->Damped_CastValue_Cycle += *value;
  system->CastingTime_Self = std::uint32_t(room.time());
  // Measured again after paying, with the friends' part and the losses included, so a system can
  // be finished by a small payment of his own when friends have given the rest.
  const bool isOver = ValueOf(*system) >= row->CastValueAll;
  if (isOver) {
    system->Castsys_Status = ECastsysStatus_Castend;
    system->CastTime_End = std::uint32_t(room.time());
  }
  room.Send(SCM_CASTSHIP_SELF_SHIP_CASTING,
            {.CastshipStdID = ask.CastshipStdID, .Damped_CastValue_Cycle = ship->Damped_CastValue_Cycle});
  room.Send(SCM_CASTSHIP_SELF_CASTING, {.CastshipStdID = ask.CastshipStdID,
                                        .CastsysStdID = ask.CastsysStdID,
                                        .CastTime_End = system->CastTime_End,
                                        .Castsys_Status = system->Castsys_Status,
                                        .CastValue_Self = system->CastValue_Self,
                                        .CastingTime_Self = system->CastingTime_Self});
  if (!isOver) return;
  // Has to follow the change of status, since IsOpen looks at which systems are finished.
  for (const auto& opened : OpenSystems(room, *ship)) room.Send(SCM_CASTSHIP_SELF_SYS_APPEND, {.Castsys = opened});
  const auto all = RowsWhere(&StdCastsys::CastsysGroupId, row->CastsysGroupId);
  // Goes through the table's rows and not the ship's own systems, because those that are still
  // closed aren't on the ship and would be missed.
  if (std::ranges::all_of(all, [&](const auto& one) { return IsOver(*ship, one->Id); })) FinishShip(room, ship);
}

static void TakeStage(Room& room, const TCSM_CASTSHIP_SELF_SHIP_STAGE_GET& ask) {
  const auto row = FindMetaData<StdCastship>(int(ask.CastshipStdID));
  const auto ship = ShipOf(room, ask.CastshipStdID);
  auto& taken = room.Kept(SCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG, ask.CastshipStdID);
  // The refusals go from a request that makes no sense, through one already granted, to one that
  // comes too early; nothing is changed until all three are passed.
  if (!row || !ship || ask.Index < 1 || ask.Index > 4)
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_InvalidGetRewardID);
  if (taken.Index_List.Contains(ask.Index))
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_AlreadyGetedStageReward);
  if (ShareOf(*ship) < NumberedColumn(row, "ProgressRate_", int(ask.Index)))
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_CastRatioLow);
  taken.CastshipStdID = ask.CastshipStdID;
  // Logged before the items are given, so asking again for the same stage is refused.
  taken.Index_List.push_back(ask.Index);
  room.Send(SCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG, taken);
  const int group = NumberedColumn(row, "StageRewardGroupID_", int(ask.Index));
  for (const auto& reward : RowsWhere(&StdCastReward::CastRewardGroupId, group))
    Give(room, std::uint32_t(reward->ItemId), std::uint32_t(reward->ItemCount));
}

// Whoever neglects his ship loses a little of her.
static void Weather(Room& room) {
  for (const auto& ship : ShipsOf(room)) {
    const auto row = FindMetaData<StdCastship>(int(ship->CastshipStdID));
    if (!row || ship->Castship_Status != ECastshipStatus_Casting) continue;
    // Reads the count of the past day and sets it to 0 in the same step, so each day is judged by
    // itself, whether or not anything is lost.
    const bool isNeglected = int(std::exchange(ship->Damped_CastValue_Cycle, 0)) < row->DamepedDayCastValueMin;
    for (const auto& system : ship->Castsys) {
      // Finished systems lose nothing, and one that holds less than the loss is passed over, which
      // keeps values from going below zero. The first that fits takes the loss and ends the
      // search, so a ship loses DampedValue once a day at most.
      if (!isNeglected || system->Castsys_Status != ECastsysStatus_Casting || ValueOf(*system) < row->DampedValue)
        continue;
      system->Damped_CastValue += std::uint32_t(row->DampedValue);
      ship->Damped_CastValue_Total += std::uint32_t(row->DampedValue);
      break;
    }
    room.Send(SCM_CASTSHIP_SELF_SHIP_INFO, {.Castship = ship});
  }
}

// Launches: all captains share the list of them.

static TSCM_CASTSHIP_DOWNWATER_LIST& Launches(Room& room) {
  constexpr std::uint32_t kPast = 30;
  auto& list = room.To("launches").Kept(SCM_CASTSHIP_DOWNWATER_LIST);
  // Fills an empty list with thirty past launches: ships 1 to 6 in turn, ranks 1 to 5 for each,
  // from 150 days ago up to 5 days ago. The list isn't topped up once it has thirty, so a
  // captain's own launch of one of these ships is sixth at best.
  for (std::uint32_t i = 0; list.DownWater_Ships.size() < kPast; ++i)
    list.DownWater_Ships.push_back(TDownWater{.CastshipStdID = i % 6 + 1,
                                              .Role_Info = FaceOf(Stranger(900 + i)),
                                              .DownWater_Time = std::uint32_t(room.time()) - (kPast - i) * 5 * kDay,
                                              .Rank = i / 6 + 1});
  return list;
}
static void TellLaunches(Room& room) { room.Send(SCM_CASTSHIP_DOWNWATER_LIST, Launches(room)); }
static void SetLaunch(Room& room, const TCSM_CASTSHIP_SELF_SHIP_DOWNWATER& ask) {
  const auto rules = GetMetaData<StdCastshipClientGlobal>(1);
  const auto ship = ShipOf(room, ask.CastshipStdID);
  // A time already chosen can't be changed by asking again: DownWaterTime must still be zero.
  if (!ship || ship->Castship_Status != ECastshipStatus_Castend || ship->DownWaterTime)
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_CastshipNotCastend);
  if (int(ask.Later_Second) < rules->DownWatermintime || int(ask.Later_Second) > rules->DownWatermaxtime)
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_CanNotDownWaterRange);
  // The request gives a delay, the ship keeps a moment; LaunchWhatIsDue compares that with the
  // clock.
  ship->DownWaterTime = std::uint32_t(room.time()) + ask.Later_Second;
  room.Send(SCM_CASTSHIP_SELF_SHIP_DOWNWATER_RES, {.CastshipStdID = ask.CastshipStdID,
                                                   .DownWater_Time = ship->DownWaterTime,
                                                   .Server_Time = std::uint32_t(room.time()),
                                                   .Is_PublicList = true});
}
static void PayLaunch(Room& room, const TDownWater& launch) {   // by how many were quicker
  const auto prizes =
      PrizesAt(launch.Rank, RowsWhere(&StdCastRankReward::CastshipStdID, int(launch.CastshipStdID)),
               &StdCastRankReward::RankTop, &StdCastRankReward::RankLow, "reward_item_{0}_id", "reward_item_{0}_count");
  if (!prizes.empty()) WriteLetter(room, 34, {ToText(launch.Rank)}, prizes);
}
static PlacePrizes PrizesOfFan(const Row<StdCastship>& row, std::uint32_t value) {
  PlacePrizes prizes;
  // Groups are read in number order until one isn't above zero, so a gap ends the search. Both
  // limits belong to the range, and where ranges overlap the prizes add up.
  for (int n = 1; NumberedColumn(row, "RewardGroupID", n) > 0; ++n)
    if (int(value) >= NumberedColumn(row, "FansRewardmin", n) && int(value) <= NumberedColumn(row, "FansRewardmax", n))
      AddGroup(prizes, NumberedColumn(row, "RewardGroupID", n));
  return prizes;
}
// The best one gets more. Of a stranger's own friends, who aren't listed, the best has given a quarter.
static void PayFans(Room& owner, const TCastship& ship) {
  constexpr std::uint32_t kThanks = 75;   // a letter
  const auto row = FindMetaData<StdCastship>(int(ship.CastshipStdID));
  if (!row) return;
  const auto& fans = FansOf(owner, ship.CastshipStdID);
  std::int64_t best = 0, unlisted = 0;
  // Begins with all that friends gave and loses each listed fan's part in the next loop, which
  // leaves what the unlisted ones gave.
  for (const auto& system : ship.Castsys) unlisted += system->CastValue_Fans;
  for (const auto& fan : fans) {
    unlisted -= fan->FansCastValue;
    best = std::max<std::int64_t>(best, fan->FansCastValue);
  }
  for (const auto& fan : fans) {
    PlacePrizes prizes = PrizesOfFan(row, fan->FansCastValue);
    // Strangers are listed as fans too, but letters go to those who are played.
    if (prizes.empty() || !IsPlayed(owner, fan->Role_Info->RoleID)) continue;
    // With 1,000 given in all and listed fans at 200 and 100, 700 are unlisted and count as a
    // rival at 175: the fan with 200 gets the extra prizes. Had a single fan given 100, the rival
    // would stand at 225 and nobody would. Fans who tie for best all get them.
    if (fan->FansCastValue >= std::max(best, unlisted / 4)) AddGroup(prizes, row->FansExRewardGroupID);
    Room helper = owner.To(fan->Role_Info->RoleID);
    const auto item = GetMetaData<StdWarship>(row->CastendWarshipId)->item_id;
    WriteLetter(helper, kThanks, {FaceOf(owner).Role_Name, ToText(item), ToText(fan->FansCastValue)}, prizes);
  }
}
static void LaunchWhatIsDue(Room& room) {
  for (const auto& ship : ShipsOf(room)) {
    if (ship->Castship_Status != ECastshipStatus_Castend || !ship->DownWaterTime || ship->DownWaterTime > room.time())
      continue;
    // The new status comes first and keeps her from being launched again in the next second.
    ship->Castship_Status = ECastshipStatus_GetSuccess;
    auto& all = Launches(room).DownWater_Ships;
    // Counted before her own launch is added, so the rank is one more than the earlier launches of
    // this ship.
    const auto before = AllBy(all, &TDownWater::CastshipStdID, ship->CastshipStdID).size();
    const Ref<TDownWater> launch = TDownWater{.CastshipStdID = ship->CastshipStdID,
                                              .Role_Info = FaceOf(room),
                                              .DownWater_Time = ship->DownWaterTime,
                                              .Rank = std::uint32_t(before) + 1};
    all.push_back(launch);
    PayLaunch(room, *launch);
    // Her systems and fans are still in place here, and PayFans needs both; they are kept until
    // the captain begins the same ship again.
    PayFans(room, *ship);
    room.Send(SCM_CASTSHIP_SELF_SHIP_INFO, {.Castship = ship});
    if (const auto row = FindMetaData<StdCastship>(int(ship->CastshipStdID))) {
      // A named local, so that it is still there while GiveShip runs in the next line.
      const PaidPack metal(room, ReturnOf(*ship, *row, kComplete));   // in her place, if he has her
      GiveShip(room, std::uint32_t(row->CastendWarshipId));
    }
    room.Send(SCM_CASTSHIP_SELF_SHIP_DOWNWATER, {.DownWater_Ship = launch});
    room.SendAll(room.roles(), SCM_CASTSHIP_DOWNWATER_PUB, {.DownWater_Ship = launch});
  }
}

constexpr std::uint32_t kPacketTakers = 40;
// Kept under the owner and the ship, so each captain opens the packet of a launch once.
const NumberName kLaunchPacket{"launch packet {0} {1}"};
static void OpenPacket(Room& room, const TCSM_CASTSHIP_VIDEO_REDPACKET_GRAB& ask) {
  const auto& launches = Launches(room).DownWater_Ships;
  const auto launch = std::ranges::find_if(launches, [&](auto& one) {
    return one->CastshipStdID == ask.CastshipStdID && one->Role_Info->RoleID == ask.Owner_RoleID;
  });
  if (launch == launches.end()) return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_GrabRedPacketFailed);
  std::int64_t& taken = room.Number(kLaunchPacket, ask.Owner_RoleID, ask.CastshipStdID);
  if (taken) return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_AlreadyGrabRedPacket);
  // Between 20 and 99. Zero marks a packet that hasn't been opened, so the sum itself serves as
  // the mark and mustn't be 0.
  taken = 20 + std::int64_t(gChance() % 80);
  Earn(room, WARSHIP::ECurrencyType_Diamond, std::uint32_t(taken));
  room.Send(SCM_CASTSHIP_VIDEO_REDPACKET_GRAB_RES, {.CastshipStdID = ask.CastshipStdID,
                                                    .Master_Role_Info = (*launch)->Role_Info,
                                                    .Currency_Type = WARSHIP::ECurrencyType_Diamond,
                                                    .Currency_Count = std::uint32_t(taken)});
}
static void TellPacket(Room& room, const TCSM_CASTSHIP_VIDEO_REDPACKET_LOG& ask) {
  const std::int64_t own = room.Number(kLaunchPacket, ask.Owner_RoleID, ask.CastshipStdID);
  TSCM_CASTSHIP_VIDEO_REDPACKET_LOG log{.Count_All = kPacketTakers + 1, .Begin_Index = ask.Begin_Index};
  // Entry 0 is the one who asks, the other forty are strangers. Their sums and names follow from
  // the index, so pages fit together and asking again gives the same people: entry 3 has 20 + 111
  // % 80 = 51.
  for (std::uint32_t i = ask.Begin_Index; i < std::min(ask.Begin_Index + ask.Count, log.Count_All); ++i)
    log.Logs.push_back(TRedPacketLog{.Role_Info = i ? FaceOf(Stranger(1500 + i)) : FaceOf(room),
                                     .Get_Time = std::uint32_t(room.time()) - i * 7,
                                     .Currency_Type = WARSHIP::ECurrencyType_Diamond,
                                     .Currency_Count = i ? 20 + i * 37 % 80 : std::uint32_t(own)});
  room.Send(SCM_CASTSHIP_VIDEO_REDPACKET_LOG, log);
}

// Helping

static void TellMasters(Room& room) {
  room.Send(SCM_CASTSHIP_SELF_CARER_LIST, room.Kept(SCM_CASTSHIP_SELF_CARER_LIST));
}
static void TellOther(Room& room, const TCSM_CASTSHIP_OTHER_SHIP_INFO& ask) {
  Room owner = room.To(ask.Owner_RoleID);
  const auto ship = ShipOf(owner, ask.CastshipStdID);
  if (!ship) return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_TargetRoleNotCastship);
  room.Send(SCM_CASTSHIP_OTHER_SHIP_INFO, {.Owner_RoleID = ask.Owner_RoleID, .Castship = ship});
}
static void TellMastersShip(Room& room, const TCSM_CASTSHIP_SELF_CARER_SHIP_INFO& ask) {
  Room owner = room.To(ask.Master_RoleID);
  // A ship that isn't there gets no answer here, whereas TellOther refuses.
  if (const auto ship = ShipOf(owner, ask.CastshipStdID))
    room.Send(SCM_CASTSHIP_SELF_CARER_SHIP_INFO, {.Master_RoleID = ask.Master_RoleID, .Castship = ship});
}
static void Follow(Room& room, const TCSM_CASTSHIP_SELF_CARE_SHIP_APPEND& ask) {
  Room owner = room.To(ask.Master_RoleID);
  const auto ship = ShipOf(owner, ask.CastshipStdID);
  if (ask.Master_RoleID.Get() == room.role) return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_CareNotSelf);
  if (!ship) return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_TargetRoleNotCastship);
  // Keeps the list to one entry for each owner and ship, which MasterOf relies on.
  if (MasterOf(room, ask.Master_RoleID, ask.CastshipStdID))
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_CaredAlready);
  ++ship->Show_Fans_Count;
  Masters(room).push_back(TMaster{.CastshipStdID = ask.CastshipStdID, .Role_Info = FaceOf(owner)});
  room.Send(SCM_CASTSHIP_SELF_CARE_SHIP_APPEND, {.Carer = Masters(room).back()});
}
static void Unfollow(Room& room, const TCSM_CASTSHIP_SELF_CARE_SHIP_REMOVE& ask) {
  const auto master = MasterOf(room, ask.Master_RoleID, ask.CastshipStdID);
  if (!master) return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_CaredNot);
  // His own count of help goes with the entry; what he gave stays on the ship and in her owner's
  // list of fans.
  std::erase(Masters(room), master);
  room.Send(SCM_CASTSHIP_SELF_CARE_SHIP_REMOVE,
            {.Master_RoleID = ask.Master_RoleID, .CastshipStdID = ask.CastshipStdID});
}

// Keeps one entry for each helper and adds to it, so that PayFans and RankFans see his whole help
// and not single gifts.
static void Thank(Room& owner, std::uint32_t ship, const TRoleShowBase& fan, std::uint32_t value) {
  auto& list = owner.Kept(SCM_CASTSHIP_SELF_FANS_LIST, ship);
  list.CastshipStdID = ship;
  for (const auto& known : list.Fans)
    if (known->Role_Info->RoleID == fan.RoleID) return void(known->FansCastValue += value);
  list.Fans.push_back(TFans{.Role_Info = fan, .FansCastValue = value});
}
static void Help(Room& room, const TCSM_CASTSHIP_FANS_CASTING& ask) {
  Room owner = room.To(ask.Master_RoleID);
  const auto ship = ShipOf(owner, ask.CastshipStdID);
  const auto row = FindMetaData<StdCastsys>(int(ask.CastsysStdID));
  const auto system = ship ? FindBy(ship->Castsys, &TCastsys::CastsysStdID, ask.CastsysStdID) : nullptr;
  const auto master = MasterOf(room, ask.Master_RoleID, ask.CastshipStdID);
  // Only followers can help, because the count of a captain's help is kept in his entry for that
  // owner.
  if (!master) return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_CaredNotOptNot);
  if (!row || !system) return RefuseCast(room, PROTO_ERROR::eError_SocialCastsys_TargetRoleNotUnlock);
  if (system->Castsys_Status == ECastsysStatus_Castend)   // its owner was quicker: it would help nobody
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastsys_AlreadyCastend);
  const std::int64_t now = ValueOf(*system);
  // Two limits apply, and the smaller one counts. If friends may give 400 and have given 350,
  // there is room for 50; if the system stands at 980 of 1,000, just 20 are missing, and 20 it is.
  const auto missing = std::min(row->CastValueFans - std::int64_t(system->CastValue_Fans), row->CastValueAll - now);
  if (missing <= 0) return RefuseCast(room, PROTO_ERROR::eError_SocialCastsys_AlreadyFullFansCasting);
  // Between the two marks a friend's gift is worth less: a dampedpervalue of 5,000 halves it. The
  // worth is fixed by where the system stands before the payment, even if the payment carries it
  // past a mark.
  const bool isTired = now >= row->fanscastdampedmin && now < row->fanscastdampedmax;
  const double worth = isTired ? row->dampedpervalue / 10'000. : 1;
  const auto value = Pay(room, ask.Castitems, row->FansItemGroupId, worth, missing);
  if (!value) return;
  // The same value goes to the system, to the helper's own count and to the owner's list of fans,
  // which have to stay in step. The status isn't touched here even when the system is full: Cast
  // ends it, or Grow for a stranger.
  system->CastValue_Fans += *value;
  system->CastingTime_Fans = std::uint32_t(room.time());
  master->SelfHelpCastValue += *value;
  Thank(owner, ask.CastshipStdID, FaceOf(room), *value);
  owner.Send(SCM_CASTSHIP_SELF_SYS_INFO, {.Castsys = system});
  room.Send(SCM_CASTSHIP_FANS_CASTING, {.Master_RoleID = ask.Master_RoleID,
                                        .CastshipStdID = ask.CastshipStdID,
                                        .CastsysStdID = ask.CastsysStdID,
                                        .CastTime_End = system->CastTime_End,
                                        .Castsys_Status = system->Castsys_Status,
                                        .CastValue_Fans = system->CastValue_Fans,
                                        .CastingTime_Fans = system->CastingTime_Fans,
                                        .SelfHelpCastValue = master->SelfHelpCastValue});
}

// A dozen strangers hear the call and bring something.
static void BringHelp(Room& room, const Ref<TCastship>& ship) {
  constexpr std::uint32_t kWhoCome = 13;
  // New helpers are numbered on from the fans already listed, so a second call brings other
  // strangers: after 13 fans the next is number 1013.
  const std::uint32_t known = std::uint32_t(room.Kept(SCM_CASTSHIP_SELF_FANS_LIST, ship->CastshipStdID).Fans.size());
  for (std::uint32_t i = 0; i < kWhoCome; ++i) {
    // Gifts lie between 20 and 109 and differ from helper to helper: for the eighth of a first
    // call, 20 + 91 % 90 = 21.
    const std::uint32_t value = 20 + (known + i) * 13 % 90;
    for (const auto& system : ship->Castsys) {
      const auto row = FindMetaData<StdCastsys>(int(system->CastsysStdID));
      // A gift isn't split. It goes to the first unfinished system that has room for the whole of
      // it within the friends' limit.
      if (!row || system->Castsys_Status != ECastsysStatus_Casting ||
          int(system->CastValue_Fans + value) > row->CastValueFans)
        continue;
      system->CastValue_Fans += value;
      break;
    }
    Thank(room, ship->CastshipStdID, FaceOf(Stranger(1000 + known + i)), value);
  }
  ship->Show_Fans_Count = known + kWhoCome;
  room.Send(SCM_CASTSHIP_SELF_SHIP_INFO, {.Castship = ship});
}
static void Call(Room& room, const TCSM_CASTSHIP_SELF_CATE_SEEK& ask) {
  const auto ship = ShipOf(room, ask.CastshipStdID);
  if (!ship || ship->Castship_Status != ECastshipStatus_Casting)
    return RefuseCast(room, PROTO_ERROR::eError_SocialCastship_CastshipNotCasting);
  room.SendAll(room.roles(), SCM_CASTSHIP_SELF_CATE_SEEK,
               {.Master_Role_Info = FaceOf(room),
                .CastshipStdID = ask.CastshipStdID,
                .CastRatio = std::uint32_t(ShareOf(*ship))});
  // Room and ship are captured by value, because Call has long returned when the helpers come.
  room.after(4, [room, ship]() mutable { BringHelp(room, ship); });
}
static void TellFans(Room& room, const TCSM_CASTSHIP_SELF_FANS_LIST& ask) {
  room.Send(SCM_CASTSHIP_SELF_FANS_LIST, room.Kept(SCM_CASTSHIP_SELF_FANS_LIST, ask.CastshipStdID));
}

// Words that fly over a ship

static void Say(Room& room, const TCSM_CASTSHIP_MESSAGE_SEND& ask) {
  constexpr std::size_t kKept = 50;
  // Words are kept with the owner of the ship, whoever says them, so that all who look at her read
  // the same ones.
  auto& said = room.To(ask.Owner_RoleID).Kept(SCM_CASTSHIP_MESSAGE_LIST, ask.CastshipStdID).Messages;
  AddBounded(said, kKept,
             TMessage{.Sender_Role_Info = FaceOf(room),
                      .Send_Time = std::uint32_t(room.time()),
                      .Type = ECSMessageType_Text,
                      .Text = ask.Message});
  room.SendAll(room.roles(), SCM_CASTSHIP_MESSAGE_RECV,
               {.Owner_RoleID = ask.Owner_RoleID, .CastshipStdID = ask.CastshipStdID, .Message = said.back()});
}
static void TellWords(Room& room, const TCSM_CASTSHIP_MESSAGE_LIST& ask) {
  static constexpr const char* kWords[] = {
      "加油！|Keep going!",        "她真漂亮|What a beauty",    "Fair winds!",
      "龙骨稳了|The keel is firm", "Can't wait for the launch", "我出二十块钢板|Twenty plates from me"};
  // A copy: the strangers' words below are added to the answer alone. Added to the kept list, they
  // would pile up with each request.
  TSCM_CASTSHIP_MESSAGE_LIST list = room.To(ask.Owner_RoleID).Kept(SCM_CASTSHIP_MESSAGE_LIST, ask.CastshipStdID);
  list.Owner_RoleID = ask.Owner_RoleID;
  list.CastshipStdID = ask.CastshipStdID;
  for (std::uint32_t i = 0; i < std::size(kWords); ++i)
    list.Messages.push_back(TMessage{.Sender_Role_Info = FaceOf(Stranger(1200 + i)),
                                     .Send_Time = std::uint32_t(room.time()) - i * 600,
                                     .Type = ECSMessageType_Text,
                                     .Text = Spoken(kWords[i])});
  room.Send(SCM_CASTSHIP_MESSAGE_LIST, list);
}

// Rankings

static void SendPage(List<Ref<TRankNode>>& all, std::uint32_t begin, std::uint32_t count, auto&& add) {
  // Highest value first, and equal values keep the order they came in. Ranks are then counted from
  // 1 without sharing, over the whole list and not just the page. The caller's list is reordered,
  // so it has to be one made for the purpose.
  std::ranges::stable_sort(all, std::greater(), &TRankNode::RankValue);
  for (std::uint32_t i = 0; i < all.size(); ++i) all[i]->Rank = i + 1;
  // Ranks begin at 1 and indices at 0: from rank 11 with a count of 10, indices 10 to 19 are sent,
  // or fewer if the list ends before.
  for (std::uint32_t i = std::max(begin, 1u) - 1; i < std::min<std::size_t>(begin - 1 + count, all.size()); ++i)
    add(all[i]);
}
static void RankLaunches(Room& room, const TCSM_CASTSHIP_ASK_RANK& ask) {
  TSCM_CASTSHIP_RANK_RESULT answer{.CastshipStdID = ask.CastshipStdID, .RankID = ask.RankID};
  // Ranks were fixed at the launch, so nothing is sorted here; the page is picked out by rank, and
  // his own is noted even if it lies outside the page.
  for (const auto& launch : AllBy(Launches(room).DownWater_Ships, &TDownWater::CastshipStdID, ask.CastshipStdID)) {
    if (launch->Role_Info->RoleID.Get() == room.role) answer.Self_Rank = launch->Rank;
    if (launch->Rank >= ask.Begin_Rank && launch->Rank < ask.Begin_Rank + ask.Count)
      answer.RankNode_List.push_back(
          TRankNode{.Role_Info = launch->Role_Info, .Rank = launch->Rank, .RankValue = launch->DownWater_Time});
  }
  room.Send(SCM_CASTSHIP_RANK_RESULT, answer);
}
static void RankOwners(Room& room, const TCSM_CASTSHIP_ASK_RANK& ask) {
  if (ask.RankID == ECastshipRankID_Castend) return RankLaunches(room, ask);
  List<std::string> owners = room.roles();
  for (std::uint32_t place = 0; place < kOwners; ++place)
    owners.push_back(Stranger(OwnerNumber(ask.CastshipStdID, place)).role_id);
  List<Ref<TRankNode>> all;
  for (const std::string& role : owners) {
    Room owner = room.To(role);
    // Asking for each ship also brings the strangers' ships into being. From then on OthersCast
    // finds them.
    const auto ship = ShipOf(owner, ask.CastshipStdID);
    if (ship && ship->Castship_Status == ECastshipStatus_Casting)
      all.push_back(TRankNode{.Role_Info = FaceOf(owner), .RankValue = std::uint32_t(ShareOf(*ship))});
  }
  TSCM_CASTSHIP_RANK_RESULT answer{.CastshipStdID = ask.CastshipStdID, .RankID = ask.RankID};
  SendPage(all, ask.Begin_Rank, ask.Count, [&](const auto& node) { answer.RankNode_List.push_back(node); });
  room.Send(SCM_CASTSHIP_RANK_RESULT, answer);
}
static void RankFans(Room& room, const TCSM_CASTSHIP_ASK_RANK_EX& ask) {
  List<Ref<TRankNode>> all;
  // Copied into new nodes, so that ranking doesn't disturb the owner's own list of fans.
  for (const auto& fan : room.To(ask.Owner_RoleID).Kept(SCM_CASTSHIP_SELF_FANS_LIST, ask.CastshipStdID).Fans)
    all.push_back(TRankNode{.Role_Info = fan->Role_Info, .RankValue = fan->FansCastValue});
  TSCM_CASTSHIP_RANK_RESULT_EX answer{
      .CastshipStdID = ask.CastshipStdID, .Owner_RoleID = ask.Owner_RoleID, .RankID = ask.RankID};
  SendPage(all, ask.Begin_Rank, ask.Count, [&](const auto& node) { answer.RankNode_List.push_back(node); });
  room.Send(SCM_CASTSHIP_RANK_RESULT_EX, answer);
}

// A stranger whom captains help goes on each morning. His launch takes nobody's place in the ranking.

static bool Grow(Room& owner, TCastship& ship) {            // true: she is whole
  std::int64_t left = 5'000;                                // cast value
  // Goes by index because OpenStrangers appends to this very list, which would make iterators
  // invalid; the size is read anew each time for the same reason.
  for (std::size_t i = 0; i < ship.Castsys.size(); ++i) {   // those that open meanwhile, too
    const Ref<TCastsys> system = ship.Castsys[i];
    if (system->Castsys_Status == ECastsysStatus_Castend) continue;
    const std::int64_t missing = GetMetaData<StdCastsys>(int(system->CastsysStdID))->CastValueAll - ValueOf(*system);
    // With 5,000 to spend, a system missing 3,000 is finished and 2,000 are left. If the next one
    // misses 4,500 it gets those 2,000, and Grow stops there for the day.
    const std::int64_t added = std::clamp<std::int64_t>(missing, 0, left);
    system->CastValue_Self += std::uint32_t(added);
    left -= added;
    if (added < missing) return false;
    system->Castsys_Status = ECastsysStatus_Castend;
    OpenStrangers(owner, ship);
  }
  return true;
}
static void OthersCast(Room& captain) {
  for (const auto& row : EveryRow<StdCastship>())
    for (std::uint32_t place = 0; place < kOwners; ++place) {
      Room owner = captain.To(Stranger(OwnerNumber(std::uint32_t(row->Id), place)).role_id);
      // Looks without ShipOf, which would make the ship if she weren't there.
      const auto ship = FindBy(ShipsOf(owner), &TCastship::CastshipStdID, row->Id);
      if (!ship) break;   // nobody has looked at them yet
      // A stranger whom nobody has helped stands still; the empty list of fans ends the test
      // before Grow is called.
      if (FansOf(owner, ship->CastshipStdID).empty() || !Grow(owner, *ship)) continue;
      // Prizes are worked out from the fans and the systems, so they come before the help is
      // forgotten and the ship is replaced by one just begun.
      PayFans(owner, *ship);
      ForgetHelp(owner, ship->CastshipStdID);
      *ship = *BeginStrangers(owner, ship->CastshipStdID, kOwners - 1);
    }
}

const Answers kShipCasting{{CSM_CASTSHIP_SELF_SHIP_LIST, TellShips},
                           {CSM_CASTSHIP_SELF_SHIP_INFO, TellShip},
                           {CSM_CASTSHIP_SELF_SHIP_OPEN, Begin},
                           {CSM_CASTSHIP_SELF_SHIP_CLOSE, CallOff},
                           {CSM_CASTSHIP_SELF_SHIP_DOWNWATER, SetLaunch},
                           {CSM_CASTSHIP_SELF_SHIP_STAGE_GET, TakeStage},
                           {CSM_CASTSHIP_SELF_CASTING, Cast},
                           {CSM_CASTSHIP_SELF_CARER_LIST, TellMasters},
                           {CSM_CASTSHIP_SELF_CARER_SHIP_INFO, TellMastersShip},
                           {CSM_CASTSHIP_SELF_CARE_SHIP_APPEND, Follow},
                           {CSM_CASTSHIP_SELF_CARE_SHIP_REMOVE, Unfollow},
                           {CSM_CASTSHIP_SELF_CATE_SEEK, Call},
                           {CSM_CASTSHIP_SELF_FANS_LIST, TellFans},
                           {CSM_CASTSHIP_FANS_CASTING, Help},
                           {CSM_CASTSHIP_MESSAGE_SEND, Say},
                           {CSM_CASTSHIP_MESSAGE_LIST, TellWords},
                           {CSM_CASTSHIP_OTHER_SHIP_INFO, TellOther},
                           {CSM_CASTSHIP_ASK_RANK, RankOwners},
                           {CSM_CASTSHIP_ASK_RANK_EX, RankFans},
                           {CSM_CASTSHIP_DOWNWATER_LIST, TellLaunches},
                           {CSM_CASTSHIP_VIDEO_REDPACKET_GRAB, OpenPacket},
                           {CSM_CASTSHIP_VIDEO_REDPACKET_LOG, TellPacket}};
const Works kLaunches{[](Room& room, const Sooner& sooner) {
  for (const auto& ship : ShipsOf(room))
    if (ship->Castship_Status == ECastshipStatus_Castend) sooner(ship->DownWaterTime);
  TellShips(room);
}};
const Events kShipCastingClock{
    {EachLogin, TellShips}, {EachSecond, LaunchWhatIsDue}, {EachMorning, Weather}, {EachMorning, OthersCast}};
}
