// The raids of a fleet: each has one team at a time. Members whom nobody plays come along, with a ship that may sail.
#include "data/global/records.h"
#include "data/tables/hunts.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdPVE.h"
#include "tables/StdPVEAward.h"
#include "tables/StdPVEBuyChallege.h"
#include "tables/StdPVERoundAward.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/world/attempts.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/works.h"

namespace standin::raids {
using namespace PROTO_PVE_ROOM;
using namespace PROTO_ERROR;
using enum PROTO_CLIENT_FLEET::EDynamicType;

// Takes a raid from its opening through the gathering of a team to the battle and the way home.
// The fleet's room keeps the raids with their status and seats, so that its members act on the
// same ones; tries, rests and own victories lie in each member's room. Review derives the status
// anew, except while a battle runs: Sail marks that state and Disperse ends it. Sail also gives
// the mission its callbacks, through which ComeHome books the try, the rest and the prizes.
constexpr std::uint32_t kRest = 1800, kFreeToday = 5;   // seconds; raids
constexpr std::uint32_t kRaid = 4;                      // EMatch_Type_Fleet_PVE
constexpr int kGoldItem = 2101;                         // as gold is called in the log

const NumberName kOpened{"raid {0} is open"}, kFleetWins{"raid {0} won by the fleet"}, kMostWaves{"waves in raid {0}"},
    kRaidsWon{"raid {0} won"};

// As it is while nobody fights there. Earlier raids come first, some of them with so many waves.
static PVE_STATUS StatusOf(Room& fleet, const StdPVE& raid) {
  if (raid.FleetLevel > int(InfoOf(fleet).level)) return PVE_STATUS_CLOSE;
  // A raid without a predecessor is next at once. Otherwise a HistoricalMinWaveNum of 10 asks for
  // a record of at least 10 waves in the earlier raid, and one of 0 asks for a victory of the
  // fleet there.
  const bool isNext =
      raid.PreCopiesId <= 0 ||
      (raid.HistoricalMinWaveNum > 0 ? fleet.Number(kMostWaves, raid.PreCopiesId) >= raid.HistoricalMinWaveNum
                                     : fleet.Number(kFleetWins, raid.PreCopiesId) > 0);
  if (!isNext) return PVE_STATUS_CLOSE;
  // Endless raids cost nothing to open. For the others OpenRaid sets kOpened, and the end of a
  // battle doesn't take it back, so one payment serves for many battles.
  return raid.PVEType == EndlessMode || fleet.Number(kOpened, raid.Id) ? PVE_STATUS_OPEN : PVE_STATUS_COST_OPEN;
}
// Brings the kept list in line with the table at each call and returns the list itself, so changes
// made through it last. As entries without a row are dropped first, callers may look up the StdPVE
// row of any raid they find here.
static List<Ref<TPVE>>& RaidsOf(Room& fleet) {
  auto& raids = fleet.Kept(SM_PVE_INFO).pve_list;
  std::erase_if(raids, [](auto& raid) { return !FindMetaData<StdPVE>(int(raid->pve_id)); });
  for (const auto& row : EveryRow<StdPVE>())   // an update may have brought some, and taken others
    if (!FindBy(raids, &TPVE::pve_id, std::uint32_t(row->Id)))
      raids.push_back(TPVE{.pve_id = std::uint32_t(row->Id),
                           .status = StatusOf(fleet, *row),
                           .show_team_info = TTeamInfo{.Max_Team_Count = std::uint32_t(row->MaxPlayerCount),
                                                       .team_id = Format("raid-{0}", row->Id)}});
  return raids;
}
// Who has won there himself reads so: he isn't promised the first victory's prize again.
static PVE_STATUS SeenBy(Room& member, const TPVE& raid) {
  // Only what is sent says PASS. The stored status stays OPEN, which is what Join asks for.
  return raid.status == PVE_STATUS_OPEN && member.Number(kRaidsWon, raid.pve_id) ? PVE_STATUS_PASS : raid.status;
}
static void SetStatus(Room& fleet, TPVE& raid, PVE_STATUS status) {
  raid.status = status;
  // Each member gets a message of his own, as SeenBy may differ between them; one TellFleet for
  // all couldn't do that.
  for (const std::string& role : PlayedMembers(fleet)) {
    Room member = fleet.To(role);
    member.Send(SM_UPDATE_PVE_STATUS, {.pve_id = raid.pve_id, .status = SeenBy(member, raid)});
  }
}
static void Review(Room& fleet) {
  for (const auto& raid : RaidsOf(fleet)) {
    const PVE_STATUS status = StatusOf(fleet, *GetMetaData<StdPVE>(int(raid->pve_id)));
    // StatusOf knows nothing of battles and would call a raid open in the middle of one, so raids
    // in challenge are left to Disperse. The others are sent only if something has changed.
    if (raid->status != PVE_STATUS_IN_CHALLENGE && raid->status != status) SetStatus(fleet, *raid, status);
  }
}
static TChallengeCount& CountsOf(Room& captain) {
  auto& counts = captain.Kept(SM_UPDATE_CHALLENGE).challenge_count;
  if (!counts) counts = TChallengeCount{};
  // Written at each call, so that counts kept from earlier follow the constant.
  counts->free_max_count = kFreeToday;
  return *counts;
}
namespace {
// Who sits where. Both are null if nothing was found, and a raid can come without self, but self
// never without its raid; so it is enough to test self.
struct Seat {
  Ref<TPVE> raid;
  Ref<TMemberInfo> self;
};
}
static Seat SeatOf(Room& fleet, std::uint32_t id, const std::string& role) {
  const auto raid = FindBy(RaidsOf(fleet), &TPVE::pve_id, id);
  return {raid, raid ? FindBy(raid->show_team_info->member_info, &TMemberInfo::RoleID, role) : nullptr};
}
// Join and Come ask this before they seat anybody, which keeps a member to one raid at a time. The
// first seat found is therefore the one he has.
static Seat AnySeatOf(Room& fleet, const std::string& role) {
  for (const auto& raid : RaidsOf(fleet))
    if (const Seat seat = SeatOf(fleet, raid->pve_id, role); seat.self) return seat;
  return {};
}

static void TellAll(Room& room) {
  if (!IsInFleet(room)) return TellFleet(room, eError_Fleet_NotExistFleet);
  Room fleet = FleetOf(room);
  const Seat own = AnySeatOf(fleet, room.role);
  // Called for its effect: it creates the counts that the message below reads from the room.
  CountsOf(room);
  Review(fleet);
  List<Ref<TPVE>> raids;
  for (const auto& raid : RaidsOf(fleet)) {
    // A copy, because the status set in it holds for this member alone. Written into the raid
    // itself, it would become the fleet's.
    raids.push_back(TPVE(*raid));
    raids.back()->status = SeenBy(room, *raid);
  }
  room.Send(SM_PVE_INFO, {.pve_list = raids,
                          .player_cd = room.Kept(SM_UPDATE_PVE_CD).player_cd,
                          .challenge_count = room.Kept(SM_UPDATE_CHALLENGE).challenge_count,
                          .join_pve_id = own.raid ? own.raid->pve_id : 0});
}

// Opening

static bool MayPayFromFleet(Room& room, Room& fleet) {
  const auto self = MemberOf(fleet, room.role);
  // Posts with smaller numbers rank higher, so this takes the vice captain and those above him.
  // Others need the single power.
  return self &&
         (self->job <= PROTO_CLIENT_FLEET::EFleetJob_ViceCaptain || HoldsPower(fleet, *self, Power::ExpeditionLeader));
}
static bool PayFromFleet(Room& room, Room& fleet, int item, int count) {
  if (!MayPayFromFleet(room, fleet)) return false;
  std::uint64_t& held = InStore(fleet, std::uint32_t(item));
  // The store is unsigned: taking 5 from 3 would wrap round to a huge number. A refusal leaves it
  // untouched, and PayForOpening can try the next price.
  if (held < std::uint64_t(count)) return false;
  held -= std::uint64_t(count);
  TellStore(fleet, std::uint32_t(item));
  return true;
}
static bool PayOwn(Room& room, int currency, int count) {
  return CanPay(room, std::uint32_t(currency), std::uint32_t(count)) &&
         Pay(room, std::uint32_t(currency), std::uint32_t(count));
}
// Of a chart, the fleet's funds or his own purse. What the log says of it; nothing: he can't.
static List<Text> PayForOpening(Room& room, Room& fleet, const StdPVE& raid) {
  // The log reads these five texts by their order. 300 diamonds from his own purse for raid 7 give
  // 1, 1, 2101, 300, 7; 40 of item 12 from the store give 0, 0, 12, 40, 7.
  const auto paid = [&](bool isMoney, bool isOwn, int item, int count) {
    return List<Text>{ToText(int(isMoney)), ToText(int(isOwn)), ToText(item), ToText(count), ToText(raid.Id)};
  };
  const std::uint32_t key = std::uint32_t(raid.OpenCostItemId), keys = std::uint32_t(raid.Count);
  // The sources are tried from here downwards and the first that suffices pays alone; nothing is
  // put together from two of them.
  if (HeldOf(room, key) >= keys && TakeAll(room, {{key, keys}})) return paid(false, true, int(key), int(keys));
  for (const auto& [item, count] : {std::pair(raid.FleetOpenCostItemId_1, raid.FleetOpenCostCount_1),
                                    {raid.FleetOpenCostItemId_2, raid.FleetOpenCostCount_2}})
    if (PayFromFleet(room, fleet, item, count)) return paid(false, false, item, count);
  // This has to stand between the store and the purse. Whoever may spend the fleet's goods could
  // otherwise be charged himself, because somebody else had emptied the store a moment before.
  if (MayPayFromFleet(room, fleet) && HasStoreJustShrunk(fleet)) return {};   // he has read that she would pay
  for (const auto& [currency, count] :
       {std::pair(raid.CurrencyType_1, raid.CurrencyCount_1), {raid.CurrencyType_2, raid.CurrencyCount_2}})
    if (PayOwn(room, currency, count)) return paid(currency == WARSHIP::ECurrencyType_Diamond, true, kGoldItem, count);
  return {};
}
static void OpenRaid(Room& room, const TCM_ASK_OPEN_PVE& ask) {
  if (!IsInFleet(room)) return TellFleet(room, eError_Fleet_NotExistFleet);
  Room fleet = FleetOf(room);
  const auto raid = FindBy(RaidsOf(fleet), &TPVE::pve_id, ask.pve_id);
  if (!raid) return Refuse(room, eError_PVE_NotExistPVE);
  if (raid->status == PVE_STATUS_CLOSE) {
    // StatusOf closes a raid for two reasons. The level is asked first here as there, so if both
    // hold, he hears of the level.
    const bool isTooSoon = GetMetaData<StdPVE>(int(ask.pve_id))->FleetLevel > int(InfoOf(fleet).level);
    return Refuse(room, isTooSoon ? eError_PVE_FleetLevel_Low : eError_PVE_PrePVENotFinish);
  }
  if (raid->status != PVE_STATUS_COST_OPEN) return Refuse(room, eError_PVE_Already_Open);
  const List<Text> paid = PayForOpening(room, fleet, *GetMetaData<StdPVE>(int(ask.pve_id)));
  if (paid.empty()) return Refuse(room, eError_PVE_NotEnoughMoney);
  Note(fleet, *MemberOf(fleet, room.role), EDynamicType_PVEOpen, paid);
  // The status alone wouldn't last: without this number the next Review would set the raid back to
  // COST_OPEN.
  fleet.Number(kOpened, ask.pve_id) = 1;
  SetStatus(fleet, *raid, PVE_STATUS_OPEN);
}

// The team

static void SetShip(Room& fleet, const Seat& seat, std::uint32_t ship, std::uint32_t rank) {
  // The seat points into the kept team, so this is also what MaySail and Sail read later.
  seat.self->WarshipStdID = ship;
  seat.self->WarshipRank = rank;
  TellFleet(fleet, SM_UPDATE_WARSHIP,
            {.pve_id = seat.raid->pve_id,
             .ship = {TWARSHIP_INFO{.RoleID = seat.self->RoleID, .WarshipStdID = ship, .WarshipRank = rank}}});
}
static void SetReady(Room& fleet, const Seat& seat, bool isReady) {
  seat.self->Ready = isReady;
  TellFleet(fleet, SM_UPDATE_REDAY,
            {.pve_id = seat.raid->pve_id, .updateReady = {TReadyState{.RoleID = seat.self->RoleID, .Ready = isReady}}});
}
// The caller must have made sure that the role is in the fleet, that the team has room and that he
// sits nowhere else; nothing of this is asked here. Whoever finds the team empty becomes its
// captain, so IsCaptain has to be worked out before the push.
static void SitDown(Room& fleet, TPVE& raid, const std::string& role) {
  const auto who = MemberOf(fleet, role);
  auto& members = raid.show_team_info->member_info;
  const Ref<TMemberInfo> member = TMemberInfo{.RoleID = role,
                                              .RoleName = SpokenWithin(who->name),
                                              .level = who->role_level,
                                              .MilitaryRank = who->military_rank,
                                              .LadderScore = std::uint32_t(who->ladder_Score),
                                              .IsCaptain = members.empty(),
                                              .Ladder_type = 1};
  members.push_back(member);
  TellFleet(fleet, SM_ADD_TEAM_MEMBER, {.pve_id = raid.pve_id, .member = member});
}
// Draws among the smaller ships that the raid takes. 0 means that none fits; MaySail then refuses,
// as for anybody without a ship.
static std::uint32_t ShipFor(const StdPVE& raid) {   // for those whom nobody plays
  const auto fitting = RowsWhere<StdWarship>([&](const StdWarship& ship) {
    return ship.type <= 3 && ship.level <= 3 && !ship.time_limit && TakesShip(raid, ship);
  });
  return fitting.empty() ? 0 : std::uint32_t(Drawn(fitting)->id);
}
static void Come(Room fleet, std::uint32_t id, const std::string& role) {   // somebody whom nobody plays
  constexpr float kMoment = 2;                                              // seconds
  // The lambda holds copies, since the caller's variables are gone when it runs. It keeps the
  // raid's id and looks the raid up anew, as the list may have changed meanwhile.
  fleet.after(kMoment, [=]() mutable {
    const auto raid = FindBy(RaidsOf(fleet), &TPVE::pve_id, id);
    const auto& team = *raid->show_team_info;
    // An empty team means that its captain has left. Somebody seated now would become captain
    // himself, with no client to give the command to sail.
    if (team.member_info.empty() || team.member_info.size() >= team.Max_Team_Count) return;
    // Within the moment he may have left the fleet or, through another invitation, taken a seat.
    if (!MemberOf(fleet, role) || AnySeatOf(fleet, role).self) return;
    SitDown(fleet, *raid, role);
    fleet.after(kMoment, [=]() mutable {
      // Asked again, for he may have been kicked or the team dissolved since he sat down. If all
      // goes well, he is ready four seconds after the call.
      if (const Seat seat = SeatOf(fleet, id, role); seat.self) {
        SetShip(fleet, seat, ShipFor(*GetMetaData<StdPVE>(int(id))), 1);
        SetReady(fleet, seat, true);
      }
    });
  });
}
static void ComeAlong(Room& fleet, std::uint32_t id) {
  // Of those online without a client and without a seat, one is drawn. If there is none, the
  // captain waits for others.
  const auto free = Where(InfoOf(fleet).member, [&](const auto& one) {
    return one->is_online && !fleet.roles().Contains(std::string(one->role_id)) && !AnySeatOf(fleet, one->role_id).self;
  });
  if (!free.empty()) Come(fleet, id, Drawn(free)->role_id);
}

static bool IsResting(Room& room, std::uint32_t raid) {
  const auto rest = FindBy(room.Kept(SM_UPDATE_PVE_CD).player_cd, &TPlayerCD::pve_id, raid);
  // A rest is over in the very second of its end. An end of 0, as EndRest writes it, is long past.
  return rest && std::int64_t(rest->end_time) > room.time();
}
static bool HasTry(Room& room) {
  const auto& counts = CountsOf(room);
  // A try is booked only at the return, so battles still under way are added here. With 4 used, 1
  // under way and 1 bought, 5 < 6 allows another; with 2 under way it doesn't. Otherwise he could
  // set out more often than he has tries.
  return counts.use_count + std::uint32_t(BattlesFor(room, kRaid)) < counts.free_max_count + counts.buy_count;
}
static std::uint32_t WhyAshore(Room& room, std::uint32_t raid) {   // an error; 0: he may sail there
  return IsResting(room, raid) ? eError_PVE_In_CD : HasTry(room) ? 0 : eError_PVE_NotEnoughChallenge;
}
const Works kRests{[](Room& room, const Sooner& sooner) {
  for (const auto& rest : room.Kept(SM_UPDATE_PVE_CD).player_cd) {
    sooner(rest->start_time);
    sooner(rest->end_time);
  }
  room.Tell(SM_UPDATE_PVE_CD);
}};
static void Join(Room& room, const TCM_JOIN_PVE_TEAM& ask) {
  if (!IsInFleet(room)) return TellFleet(room, eError_Fleet_NotExistFleet);
  Room fleet = FleetOf(room);
  const auto raid = FindBy(RaidsOf(fleet), &TPVE::pve_id, ask.pve_id);
  if (!raid) return Refuse(room, eError_PVE_NotExistPVE);
  // The stored status counts, not the PASS that a former winner sees, so he can join again.
  if (raid->status != PVE_STATUS_OPEN) return Refuse(room, eError_PVE_NotOpenPVE);
  if (AnySeatOf(fleet, room.role).self) return Refuse(room, eError_PVE_AlreadyInOtherPVE);
  if (const std::uint32_t error = WhyAshore(room, ask.pve_id)) return Refuse(room, error);
  if (raid->show_team_info->member_info.size() >= raid->show_team_info->Max_Team_Count)
    return Refuse(room, eError_PVE_Team_Full);
  SitDown(fleet, *raid, room.role);
  room.Send(SM_UPDATE_JOIN_PVE, {.join_pve_id = ask.pve_id});
  // True only for the captain, so a team gets one companion by itself and not one for each who
  // joins. More come by invitation.
  if (raid->show_team_info->member_info.size() == 1) ComeAlong(fleet, ask.pve_id);
}
static void Leave(Room& fleet, const Seat& seat) {   // a captain takes his team along
  // Copied before the team is cleared, as its members must still be told below.
  const auto left = seat.raid->show_team_info->member_info;
  const std::string role = seat.self->RoleID;
  if (seat.self->IsCaptain) {
    seat.raid->show_team_info->member_info.clear();
    TellFleet(fleet, SM_REMOVE_TEAM, {.pve_id = seat.raid->pve_id, .team_id = seat.raid->show_team_info->team_id});
  } else {
    RemoveBy(seat.raid->show_team_info->member_info, &TMemberInfo::RoleID, role);
    TellFleet(fleet, SM_QUIT_TEAM_MEMBER, {.pve_id = seat.raid->pve_id, .role_id = role});
  }
  // If the captain goes, all who sat there hear that they are in no raid; otherwise only the one
  // who left does. Those without a client are passed over.
  for (const auto& member : left)
    if ((seat.self->IsCaptain || ToText(member->RoleID) == role) && fleet.roles().Contains(std::string(member->RoleID)))
      fleet.To(member->RoleID).Send(SM_UPDATE_JOIN_PVE, {.join_pve_id = 0});
}
static void Quit(Room& room, const TCM_QUIT_PVE_TEAM& ask) {
  Room fleet = FleetOf(room);
  if (const Seat seat = SeatOf(fleet, ask.pve_id, room.role); seat.self) return Leave(fleet, seat);
  Refuse(room, eError_PVE_NotInPVE);
}
static void Kick(Room& room, const TCM_KICK& ask) {
  Room fleet = FleetOf(room);
  const Seat own = SeatOf(fleet, ask.pve_id, room.role), his = SeatOf(fleet, ask.pve_id, ask.role_id);
  // Only the captain may do it, and not to himself: the team would be left without one. For that
  // there is Quit, which dissolves it.
  if (!own.self || !own.self->IsCaptain || !his.self || his.self == own.self)
    return Refuse(room, eError_PVE_Target_NotInPVE);
  TellFleet(fleet, SM_KICK_TEAM_MEMBER,
            {.pve_id = ask.pve_id,
             .kick_role_id = ask.role_id,
             .kick_role_name = his.self->RoleName,
             .op_role_id = room.role,
             .op_role_name = own.self->RoleName});
  RemoveBy(his.raid->show_team_info->member_info, &TMemberInfo::RoleID, ask.role_id);
  if (fleet.roles().Contains(std::string(ask.role_id)))
    fleet.To(ask.role_id).Send(SM_UPDATE_JOIN_PVE, {.join_pve_id = 0});
}
static void Board(Room& room, const TCM_CHANGE_WARSHIP& ask) {
  Room fleet = FleetOf(room);
  const Seat seat = SeatOf(fleet, ask.pve_id, room.role);
  if (!seat.self) return Refuse(room, eError_PVE_NotInPVE);
  const auto& ships = room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  // The ship must be among his own, and its rank is read from there, since the request names only
  // the ship.
  const auto ship = FindBy(ships, &PROTO_WARSHIP::TWarshipData::StdWarshipID, ask.WarshipStdID);
  if (!ship) return Refuse(room, eError_PVE_NotExistWarship);
  if (!TakesShip(*GetMetaData<StdPVE>(int(ask.pve_id)), *GetMetaData<StdWarship>(int(ask.WarshipStdID))))
    return Refuse(room, eError_PVE_Warship_CanNotUse);
  SetShip(fleet, seat, ask.WarshipStdID, ship->Rank);
}
static void BeReady(Room& room, std::uint32_t raid, bool isReady) {
  Room fleet = FleetOf(room);
  const Seat seat = SeatOf(fleet, raid, room.role);
  if (!seat.self) return Refuse(room, eError_PVE_NotInPVE);
  // The ship, the rest and the tries matter only for getting ready. Who has a seat can take it
  // back at any time.
  if (isReady && !seat.self->WarshipStdID) return Refuse(room, eError_PVE_NotSelectWarship);
  // Asked again although Join has asked, because a battle may have cost him a try or brought a
  // rest since he sat down.
  if (const std::uint32_t error = isReady ? WhyAshore(room, raid) : 0) return Refuse(room, error);
  SetReady(fleet, seat, isReady);
}
static void GetReady(Room& room, const TCM_READY& ask) { BeReady(room, ask.pve_id, true); }
static void CancelReady(Room& room, const TCM_CANCEL_READY& ask) { BeReady(room, ask.pve_id, false); }
static void Invite(Room& room, const TCM_ASK_INVITE& ask) {
  Room fleet = FleetOf(room);
  const Seat seat = SeatOf(fleet, ask.pve_id, room.role);
  if (!seat.self) return Refuse(room, eError_PVE_NotInPVE);
  // Those with a client get a message and decide for themselves through Join. The others come on
  // their own, and Come checks seat and membership when the moment has passed.
  for (const Text& role : ask.invite_role_id)
    if (fleet.roles().Contains(std::string(role)))
      fleet.To(role).Send(SM_INVITE, {.pve_id = ask.pve_id,
                                      .role_id = room.role,
                                      .role_name = seat.self->RoleName,
                                      .role_level = seat.self->level});
    else
      Come(fleet, ask.pve_id, role);
}

// The battle

static void PayFleet(Room& fleet, const PrizeItems& share) {
  for (const auto& item : share) {
    InStore(fleet, item->stdId) += item->num;
    TellStore(fleet, item->stdId);
  }
}
static void AddAward(Room& home, Room& fleet, const StdPVE& raid, PROTO_MATCH::TReportPlayer& entry) {   // of a victory
  // The victory is counted before the prize is looked at, so the number rises even if the raid has
  // no first prize. With a first prize, the count goes from 0 to 1 and isFirst is true; from the
  // second victory on, or without such a prize, the usual award is taken.
  const bool isFirst = home.Number(kRaidsWon, raid.Id)++ == 0 && raid.FirstWinAwardPropId;
  entry.isFirstPass = isFirst;
  const auto award = FindMetaData<StdPVEAward>(isFirst ? raid.FirstWinAwardPropId : raid.AwardWinPropId);
  if (!award) return;
  for (const auto& item : ItemsIn(award, "MustAwardId_{0}", "MustAwardCount_{0}")) entry.PVEAwardItems.push_back(item);
  // ComeHome passes this list to PayFleet, for the fleet's store.
  entry.Ex_DropItems = ItemsIn(award, "FleetAwardId_{0}", "FleetAwardCount_{0}");
  entry.PVE_RandItems = LuckyIn(award);
  const auto self = MemberOf(fleet, home.role);
  // Who has left the fleet since has no card to note it under; the empty list then keeps the loop
  // from touching self.
  for (const auto& item : self ? entry.PVE_RandItems : PrizeItems())
    Note(fleet, *self, EDynamicType_PVERandDrop, {ToText(raid.Id), ToText(item->stdId), ToText(item->num)});
}
static void AddRounds(const StdPVE& raid, int waves, PROTO_MATCH::TReportPlayer& entry) {   // also after a defeat
  constexpr int kGroup = 10000;
  // Group and waves make up the row's id: group 3 with 12 waves is row 30012. Without such a row
  // the entry stays as it was.
  const auto award = FindMetaData<StdPVERoundAward>(raid.RoundAwardGroupId * kGroup + waves);
  if (!award) return;
  entry.PVEAwardItems = ItemsIn(award, "Personal{0}Reward", "Personal{0}RewardNum");
  entry.Ex_DropItems = ItemsIn(award, "Fleet{0}Reward", "Fleet{0}RewardNum");
}
const NumberName kFreeBefore{"free raids left as the day began"};
static void UseTry(Room& home, std::int64_t began) {
  auto& counts = CountsOf(home);
  // A battle may have begun before the morning and ended after it. If this takes its try from what
  // Renew noted as left, today's counts don't move.
  if (TakesFromBefore(home, began, home.Number(kFreeBefore))) return;
  // If he set out yesterday and 1 bought try is left, that one goes to 0 and today's five free
  // ones stay whole. Without a bought one, today's pay for it.
  if (began < MorningOf(home.time()) && counts.buy_count)
    --counts.buy_count;   // it was bought
  else
    ++counts.use_count;
}
namespace {
// One for a whole battle. Sail creates it behind a shared pointer that copies of the prize
// callback have in common, so what one member's return changes here, the next one's sees.
struct Expedition {
  std::uint32_t id = 0;
  Room fleet;   // that sent them: somebody may have left her since
  std::int64_t began = 0;
  bool isFleetPaid = false;   // once, however many come home
};
}
static void ComeHome(Room& home, Expedition& expedition, PROTO_MATCH::TReportPlayer& entry, bool hasWon) {
  Room& fleet = expedition.fleet;
  const std::uint32_t id = expedition.id;
  const auto raid = GetMetaData<StdPVE>(int(id));
  UseTry(home, expedition.began);
  home.Tell(SM_UPDATE_CHALLENGE);
  const std::uint32_t now = std::uint32_t(home.time());
  auto& rest = FindOrAdd(home.Kept(SM_UPDATE_PVE_CD).player_cd, &TPlayerCD::pve_id, {.pve_id = id});
  rest.start_time = now;
  rest.end_time = now + kRest;
  home.Tell(SM_UPDATE_PVE_CD);
  // The round he was in isn't beaten yet: round 8 means 7 waves. The max keeps a round of 0 from
  // giving -1.
  const int waves = std::max(int(EnvironmentIn(entry, WARSHIP::EnemyRound)) - 1, 0);
  if (raid->PVEType == EndlessMode)
    AddRounds(*raid, waves, entry);
  else if (hasWon)
    AddAward(home, fleet, *raid, entry);
  // This must follow the awards above, which fill the list. The exchange gives the old value and
  // sets the new one at once, so the first to come home pays with his entry and later ones skip
  // it.
  if (!std::exchange(expedition.isFleetPaid, true)) PayFleet(fleet, entry.Ex_DropItems);
  const auto self = MemberOf(fleet, home.role);
  // Counted for each winner who comes home, so three mates add 3; StatusOf asks only whether it is
  // above 0. As the count stands before self, a victory also tells if he has left the fleet since.
  if (hasWon && fleet.Number(kFleetWins, id)++ == 0 && self)
    Note(fleet, *self, EDynamicType_FirstPVEPass, {ToText(id)});
  // A record only rises: 7 waves after 9 leave 9. Later raids with a HistoricalMinWaveNum open by
  // it.
  fleet.Number(kMostWaves, id) = std::max<std::int64_t>(fleet.Number(kMostWaves, id), waves);
}
static void Disperse(Room& fleet, std::uint32_t id) {   // however it ended
  const auto raid = FindBy(RaidsOf(fleet), &TPVE::pve_id, id);
  // Has to come before Review, which passes over raids in challenge and would leave this one so.
  SetStatus(fleet, *raid, PVE_STATUS_OPEN);
  // The team stays together for another battle, but those with clients must get ready anew. The
  // others keep their readiness, as nobody would press the button for them.
  for (const auto& member : raid->show_team_info->member_info)
    if (fleet.roles().Contains(std::string(member->RoleID))) SetReady(fleet, {raid, member}, false);
  // The battle may have brought the wins or waves that another raid waits for.
  Review(fleet);
}
static bool MaySail(Room& room, const TPVE& raid) {   // else he has been told why not; his mates are ready
  const auto refuse = [&](const Text& mate, std::uint32_t error) {
    RefuseFor(room, mate, error);
    return false;
  };
  const auto& members = raid.show_team_info->member_info;
  if (int(members.size()) < GetMetaData<StdPVE>(int(raid.pve_id))->MiniPlayerCount)
    return refuse(room.role, eError_PVE_PlayerCount_Lack);
  // Only the captain's rest and tries are asked for, since BeReady has asked them of his mates who
  // have clients.
  if (const std::uint32_t error = WhyAshore(room, raid.pve_id)) return refuse(room.role, error);
  for (const auto& member : members) {
    if (!member->WarshipStdID) return refuse(member->RoleID, eError_PVE_NotSelectWarship);
    // The captain needn't be ready, as his command to sail says it. A ship he needs like all the
    // others.
    if ((!member->Ready && !member->IsCaptain) || IsAway(room, member->RoleID))
      return refuse(member->RoleID, eError_Team_Somebody_NotReady);
  }
  return true;
}
static void Sail(Room& room, const TCM_MATCH_ENTER& ask) {
  Room fleet = FleetOf(room);
  const Seat seat = SeatOf(fleet, ask.pve_id, room.role);
  if (!seat.self || !seat.self->IsCaptain) return Refuse(room, eError_PVE_NotInPVE);
  if (!MaySail(room, *seat.raid)) return;
  const auto members = seat.raid->show_team_info->member_info;
  // From here on Join turns newcomers away, and the raid stays in this state until onOver calls
  // Disperse.
  SetStatus(fleet, *seat.raid, PVE_STATUS_IN_CHALLENGE);
  Mission mission{.mode = WARSHIP::emBattleType_PVE,
                  .kind = kRaid,
                  .stage = ask.pve_id,
                  .hasUsualPay = GetMetaData<StdPVE>(int(ask.pve_id))->PVEType != EndlessMode,
                  .onOver = [fleet, id = ask.pve_id]() mutable { Disperse(fleet, id); }};
  // The captain's ship leads the mission, members with clients become mates by their role, and the
  // rest sail as friends with name, ship and rank. A captain with one of each gives one ship, one
  // mate and one friend.
  for (const auto& mate : members)
    if (mate == seat.self)
      mission.ship = int(mate->WarshipStdID);
    else if (fleet.roles().Contains(std::string(mate->RoleID)))
      mission.mates[mate->RoleID] = int(mate->WarshipStdID);
    else
      mission.fleets.friends.push_back(
          {.name = mate->RoleName, .ship = int(mate->WarshipStdID), .rank = int(mate->WarshipRank)});
  // The time is taken as they set out, because UseTry needs it to tell yesterday's battles from
  // today's. The fleet is kept too: at the return, FleetOf might name another.
  mission.prize = [expedition = std::make_shared<Expedition>(ask.pve_id, fleet, room.time())](
                      Room& home, PROTO_MATCH::TReportPlayer& entry, bool hasWon) {
    ComeHome(home, *expedition, entry, hasWon);
  };
  BeginMission(room, mission);
}

// Rests and further tries

static void EndRest(Room& room, const TCM_ASK_CLEAR_CD& ask) {
  const auto rest = FindBy(room.Kept(SM_UPDATE_PVE_CD).player_cd, &TPlayerCD::pve_id, ask.pve_id);
  const std::int64_t left = rest ? std::int64_t(rest->end_time) - room.time() : 0;
  // The table is asked only while he still rests from this raid. Without a rest, or with one that
  // is over, there is no price and nothing to pay.
  const auto price = left > 0 ? PriceOfRest(*GetMetaData<StdPVE>(int(ask.pve_id)), left) : std::nullopt;
  if (!price) return Refuse(room, eError_PVE_Not_CD);
  if (!HasTry(room)) return Refuse(room, eError_PVE_NotEnoughChallenge);   // he would pay for nothing
  if (!Pay(room, std::uint32_t(price->currency), std::uint32_t(price->cost))) return;
  // Written only after the payment, so a failed one leaves the rest as it was.
  rest->start_time = rest->end_time = 0;
  room.Send(SM_REMOVE_CD, {.std_pve_id = {ask.pve_id}});
}
static void BuyTry(Room& room) {
  auto& counts = CountsOf(room);
  // The rows are numbered by purchase: with 2 bought the third row gives the price. Where the rows
  // end, the sale ends.
  const auto price = FindMetaData<StdPVEBuyChallege>(int(counts.buy_count) + 1);
  if (!price) return Refuse(room, eError_PVE_Challenge_SellOver);
  if (!Pay(room, std::uint32_t(price->CurrencyType), std::uint32_t(price->CurrencyCount))) return;
  ++counts.buy_count;
  room.Tell(SM_UPDATE_CHALLENGE);
}
static void Renew(Room& room) {
  auto& counts = CountsOf(room);
  // Unsigned, hence the min: 3 used leave 2, while 7 used leave 0 instead of wrapping round. This
  // and the next line read yesterday's use_count, so it may be cleared only after them.
  room.Number(kFreeBefore) = kFreeToday - std::min(kFreeToday, counts.use_count);
  counts.buy_count = LeftOfBought(counts.buy_count, kFreeToday, counts.use_count);
  counts.use_count = 0;
}
static void EndBattles(Room& room) {   // they ended with the servers
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  // The status is kept but the mission's onOver isn't there to reset it after a start, so without
  // this nobody could join such a raid again. It comes before Review for the same reason as in
  // Disperse.
  for (const auto& raid : RaidsOf(fleet))
    if (raid->status == PVE_STATUS_IN_CHALLENGE) SetStatus(fleet, *raid, PVE_STATUS_OPEN);
  Review(fleet);
}
static void Watch(Room&) {}

const Answers kRaids{
    {CM_ASK_PVE_INFO, TellAll}, {CM_OPEN_PVE_UI, Watch},        {CM_CLOSE_PVE_UI, Watch}, {CM_ASK_OPEN_PVE, OpenRaid},
    {CM_JOIN_PVE_TEAM, Join},   {CM_QUIT_PVE_TEAM, Quit},       {CM_KICK, Kick},          {CM_CHANGE_WARSHIP, Board},
    {CM_READY, GetReady},       {CM_CANCEL_READY, CancelReady}, {CM_ASK_INVITE, Invite},  {CM_MATCH_ENTER, Sail},
    {CM_ASK_CLEAR_CD, EndRest}, {CM_ASK_BUY_CHALLENGE, BuyTry}};
const Events kMornings{{EachMorning, Renew}, {EachStart, EndBattles}};
}
void standin::ReviewRaids(Room& fleet) { raids::Review(fleet); }
void standin::LeaveRaid(Room& fleet, const std::string& role) {
  // For callers who know the member but not his raid. Without a seat nothing happens; if he was
  // captain, Leave dissolves the team.
  if (const raids::Seat seat = raids::AnySeatOf(fleet, role); seat.self) raids::Leave(fleet, seat);
}
