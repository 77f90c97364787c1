// The maritime centre of the port: ships that explore, and ships that friends lend each other.
#include "data/global/port/building_levels.h"
#include "data/global/port/voyage_worth.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdNPExploreAward.h"
#include "tables/StdNPExploreType.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::voyages {
using namespace PROTO_NAVALPORTBUILDING;
using namespace PROTO_NAVALPORT_OCEANCENTRE;
using PROTO_NAVALPORT_OCEANCENTRE::TItem;
using PROTO_WARSHIP::TWarshipData;

// A voyage needs exactly kTeam ships of the player's own. One that a friend lends comes on top.
constexpr std::uint32_t kCentre = 1007, kTeam = 3;
constexpr std::uint32_t kDegree = 110, kLentShips = 111;   // kinds of effects

static void RefuseVoyage(Room& room, std::uint32_t error) { room.Send(SM_NP_OCEANCENTRE_ERROR, {.Error = error}); }

// Seas and their voyages

const NumberName kSailedToday{"voyages today {0}"};
// Counts up what has sailed rather than down what is left, so a changed ExploreNum holds at once.
// With 3 allowed and 5 sailed it gives 0, not -2, which as an unsigned number would be huge. A sea
// without a row has none left either.
static std::uint32_t LeftToday(Room& room, int sea) {
  const auto row = FindMetaData<StdNPExploreType>(sea);
  return row ? std::uint32_t(std::max<std::int64_t>(0, row->ExploreNum - room.Number(kSailedToday, sea))) : 0;
}
// Runs each morning and sets the count of each sea in the table back to 0. Players aren't told
// from here.
static void Renew(Room& room) {
  for (const auto [sea, row] : GetMetaDataMap<StdNPExploreType>()) room.Number(kSailedToday, sea) = 0;
}
static void TellSeas(Room& room) {
  TSM_AREA_LASTCOUNT told;
  for (const auto [sea, row] : GetMetaDataMap<StdNPExploreType>())
    told.areacount.push_back(TAREACOUNT{.areaid = std::uint32_t(sea), .count = LeftToday(room, sea)});
  room.Send(SM_AREA_LASTCOUNT, told);
}

// A voyage opens when the building in type1_value1 has reached the level in type1_value2. One with
// another kind of condition stays closed, in the lists and in SetOut alike.
static bool IsOpen(Room& room, const StdNPExplore& voyage) {
  constexpr int kByLevel = 2;
  return voyage.unlockTypeq1 == kByLevel &&
         int(PortLevel(room, std::uint32_t(voyage.type1_value1))) >= voyage.type1_value2;
}
static void TellOpen(Room& room) {
  TSM_GET_UNLOCKAREA told;
  for (const auto [id, voyage] : GetMetaDataMap<StdNPExplore>())
    if (IsOpen(room, *voyage)) told.unlockarea.push_back(std::uint32_t(id));
  room.Send(SM_GET_UNLOCKAREA, told);
}

static void OpenSeas(Room& room, Goal goal, std::uint32_t) {   // a building has risen
  if (goal != Goal::PORT_BUILD) return;
  TSM_ADD_UNLOCKAREA opened;
  // IsOpen alone would announce all the voyages of lower levels again. With the building at level
  // 5, one that asks for 5 is told and one that asks for 3 is not.
  for (const auto [id, voyage] : GetMetaDataMap<StdNPExplore>())
    if (IsOpen(room, *voyage) && int(PortLevel(room, std::uint32_t(voyage->type1_value1))) == voyage->type1_value2)
      opened.unlockarea.push_back(std::uint32_t(id));
  if (!opened.unlockarea.empty()) room.Send(SM_ADD_UNLOCKAREA, opened);
}
const Deeds kNewSeas{OpenSeas};

// Ships that are away, or lent

static List<std::uint32_t> AtSea(Room& room) {
  List<std::uint32_t> ships;
  for (const auto& work : PortWorks(room))
    if (work->buildingid == kCentre) ships.insert(ships.end(), work->ocshipstdid.begin(), work->ocshipstdid.end());
  return ships;
}
static void TellAway(Room& room) { room.Send(SM_LOCK_SHIPLIST, {.shipid = AtSea(room)}); }
// A ship can go out or be lent only if she is the player's, isn't lent and isn't at sea. A lent
// ship whose time is over isn't free yet: Thank must first take her off the list.
static bool IsFree(Room& room, std::uint32_t ship) {
  for (const auto& lent : room.Kept(SM_SUPPROT_INFO).support)
    if (lent->shipid == ship) return false;
  return WarshipOf(room, ship) && !AtSea(room).Contains(ship);
}

// Each friend lends one, the same one all the time.
static List<Ref<TSUPPORTLIST>> Offered(Room& room) {
  List<Row<StdWarship>> ships;
  // Only ships of level 3 to 5 without a time limit are lent.
  for (const auto [id, row] : GetMetaDataMap<StdWarship>())
    if (row->level >= 3 && row->level <= 5 && row->time_limit == 0) ships.push_back(row);
  List<Ref<TSUPPORTLIST>> offers;
  for (const auto& he : room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends) {
    if (ships.empty() || he->relation_type != PROTO_FRIEND::E_RELATION_TYPE_FRIEND) continue;
    // The friend's level and the length of his name choose: level 20 and a name of 5 bytes give 20
    // * 7 + 5 = 145. When he rises a level, he offers from another place in the list.
    const auto& ship = InTurn(ships, (he->role_level * 7 + ToText(he->name).size()));
    offers.push_back(TSUPPORTLIST{.roleid = he->role_id,
                                  .index = 1,
                                  .shipid = std::uint32_t(ship->id),
                                  .shipstar = std::uint32_t(ship->level),
                                  .shipquality = std::min(10u, 3 + he->role_level / 8),
                                  .shiptype = std::uint32_t(ship->type),
                                  .rolename = he->name});
  }
  return offers;
}
static void TellOffered(Room& room, const TCM_GET_SUPPORTLIST& ask) {
  room.Send(SM_OTHERSUPPROT_LIST, {.areaid = ask.areaid, .supportlist = Offered(room)});   // the voyage's id
}

// Asks everything that can fail first. The count of the day goes up and the work begins only after
// the last refusal, so a request that is turned down costs nothing.
static void SetOut(Room& room, const TCM_PRODUCE& ask) {
  const auto voyage = FindMetaData<StdNPExplore>(int(ask.id));
  if (!voyage || !IsOpen(room, *voyage)) return RefuseVoyage(room, PROTO_ERROR::eError_NavalPortOC_ProduceidNotUnlock);
  // The same voyage can't run twice at once. A finished one that hasn't been unloaded still stands
  // in the way.
  for (const auto& work : PortWorks(room))
    if (work->buildingid == kCentre && work->produceid == ask.id)
      return RefuseVoyage(room, PROTO_ERROR::eError_NavalPortOC_Produceing);
  if (LeftToday(room, voyage->exploreType) == 0)
    return RefuseVoyage(room, PROTO_ERROR::eError_NavalPortOC_AreaCountLack);
  if (ask.shipid.size() != kTeam || !std::ranges::all_of(ask.shipid, [&](auto ship) { return IsFree(room, ship); }))
    return RefuseVoyage(room, PROTO_ERROR::eError_NavalPortOC_ShipError);
  PortWork work{
      .buildingid = kCentre, .worktype = WorkType_06, .produceid = ask.id, .producenum = 1, .ocshipstdid = ask.shipid};
  // 0 means that no friend's ship comes along. Otherwise the friend and the ship must both match
  // an offer, and what the work records about her comes from that offer and not from the request.
  if (ask.supportshipid) {
    const auto offers = Offered(room);
    const auto offer = std::ranges::find_if(
        offers, [&](const auto& one) { return one->roleid == ask.roleid && one->shipid == ask.supportshipid; });
    if (offer == offers.end()) return RefuseVoyage(room, PROTO_ERROR::eError_NavalPortOC_FriendSupportShipNULL);
    work.ocsupportshipstdid = (*offer)->shipid;
    work.ocsupportshiptype = (*offer)->shiptype;
    work.ocsupportshipstar = (*offer)->shipstar;
    work.ocsupportshipquality = (*offer)->shipquality;
  }
  if (!HasFactoryPlace(room)) return;
  ++room.Number(kSailedToday, voyage->exploreType);
  const std::int64_t time = voyage->exploreTime;
  // The effect counts in ten-thousandths: with 1500, a voyage of 7200 seconds is shortened by 7200
  // * 1500 / 10000 = 1080 and takes 6120.
  BeginWork(room, work, time - time * PortEffect(room, NavalPortHelper::SailsFaster, kCentre) / 10'000);
  room.Send(SM_UPDATEAREA_LASTCOUNT,
            {.areaid = std::uint32_t(voyage->exploreType), .areacount = LeftToday(room, voyage->exploreType)});
  // Comes after BeginWork, because AtSea finds the ships in the works.
  TellAway(room);
}

// How well the voyage went: its base value, the effect of the centre in hundredths (500 adds 5)
// and the worth of each ship. It is reckoned when unloading, so the player's ships count with the
// rank they have by then.
static int DegreeOf(Room& room, const StdNPExplore& voyage, const PortWork& work) {
  float degree = float(voyage.baseValue) + float(PortEffect(room, kDegree, kCentre) / 100);
  const auto add = [&](std::uint32_t ship, std::uint32_t rank) {
    // A ship without a row adds nothing.
    if (const auto row = FindMetaData<StdWarship>(int(ship)))
      degree += MaritimeHelper::ShipsWorth(voyage, row->type, row->level, int(rank));
  };
  for (const std::uint32_t id : work.ocshipstdid)
    if (const auto ship = WarshipOf(room, id)) add(id, ship->Rank);
  // A friend's ship isn't among the player's own, so her rank can't be looked up. The quality
  // noted when they set out takes its place.
  add(work.ocsupportshipstdid, work.ocsupportshipquality);
  // Never below the base nor above the gross value, and the fraction is dropped: 87.9 counts as 87
  // against the limits of the awards.
  return int(std::clamp(degree, float(voyage.baseValue), float(voyage.grossValue)));
}
static void Unload(Room& room, const TCM_COLLECT& ask) {
  const auto work = FinishedWork(room, ask.workid);
  const auto voyage = work ? FindMetaData<StdNPExplore>(int(work->produceid)) : Row<StdNPExplore>();
  // The voyage is missing too when the work is, so this one check covers an unknown workid, a
  // voyage still under way and a row that is gone.
  if (!voyage) return RefuseVoyage(room, PROTO_ERROR::eError_NavalPortOC_NotTime);
  TSM_COLLECT told{.id = work->produceid};
  // Does the three things each find needs: gives it, lists it in the answer and reports it. It is
  // given silently, as SM_COLLECT shows the player the whole list at the end.
  const auto find = [&](const StdNPExploreAward& award, PortNews kind) {
    Give(room, std::uint32_t(award.itemID), std::uint32_t(award.num), Telling::Silently);
    told.items.push_back(TItem{.item_stdid = std::uint32_t(award.itemID), .item_num = std::uint32_t(award.num)});
    Report(room, kind, work->produceid, award.itemID, award.num);
  };
  DidAtPort(room, PortDeed::Sailed, work->buildingid);
  const int degree = DegreeOf(room, *voyage, *work);
  // Both limits belong to the range, and each award of the first group whose range holds the
  // degree is given, not just the first. With a degree of 60, rows for 0 to 60 and 60 to 100 would
  // both count.
  for (const auto& award : RowsWhere(&StdNPExploreAward::groupID, voyage->AwardGroupID1))
    if (award->exploreMin <= degree && degree <= award->exploreMax) find(*award, PortNews::Voyage);
  // One voyage in four also draws a single award from the second group, by weight and whatever the
  // degree was.
  if (gChance() % 4 == 0)   // a surprise
    if (const auto award = Draw<StdNPExploreAward>(
            "weight", [&](const StdNPExploreAward& row) { return row.groupID == voyage->AwardGroupID2; }))
      find(*award, PortNews::Surprise);
  // Must come before TellAway: as long as the work is there, AtSea still counts its ships.
  // Everything that reads the work is done by now.
  RemoveWork(room, work);
  TellAway(room);
  room.Send(SM_COLLECT, told);
  CheerByHarvest(room);
}

// Ships that he lends: he earns something for each, again and again.

static std::uint32_t Told(int variable, std::uint32_t usual) {
  const auto row = FindMetaData<StdGlobalVariables>(variable);
  return row && row->type_int ? std::uint32_t(row->type_int) : usual;
}
static void TellLent(Room& room) { room.Tell(SM_SUPPROT_INFO); }
static Ref<TSUPPORT> DueAt(Room& room, std::uint32_t place) {   // a lent ship whose time is over; none: there isn't one
  const auto ship = FindBy(room.Kept(SM_SUPPROT_INFO).support, &TSUPPORT::index, place);
  // Without a value in the table a ship is lent for 36,000 seconds, which is ten hours: lent at
  // 1000, she is due from 37,000 on.
  const bool isDue = ship && room.time() >= ship->settime + Told(Variable::LentShipSeconds, 36'000);
  return isDue ? ship : nullptr;
}
static void Thank(Room& room, const Ref<TSUPPORT>& ship) {
  // The place is noted before the ship leaves the list, as the last message needs it.
  const std::uint32_t present = Told(Variable::LentShipReward, 0), place = ship->index;
  // From here on IsFree no longer finds her among the lent ones, so she can sail or be lent again.
  std::erase(room.Kept(SM_SUPPROT_INFO).support, ship);
  Give(room, present, 1, Telling::Silently);
  room.Send(SM_COLLECT_SUPPORTSHIP, {.items = {TItem{.item_stdid = present, .item_num = 1}}});
  room.Send(SM_DELET_SUPPORTSHIP, {.index = place});
}
static void Lend(Room& room, const TCM_SET_SUPPORT& ask) {
  // Places are counted from 1, and the effect of the centre says how many there are: with 2, the
  // places 1 and 2 will do, while 0 and 3 are refused.
  if (ask.index == 0 || ask.index > PortEffect(room, kLentShips, kCentre))
    return RefuseVoyage(room, PROTO_ERROR::eError_NavalPortOC_SupportShipTooMuch);
  // Asked before the place is cleared, so the ship that lies there still counts as lent and can't
  // simply be lent anew in one step.
  if (!IsFree(room, ask.shipid)) return RefuseVoyage(room, PROTO_ERROR::eError_NavalPortOC_SupportShipRepeat);
  // If the ship before has served her time, the player gets his thanks for her now. One that is
  // replaced too early falls to the erase below and brings nothing.
  if (const auto before = DueAt(room, ask.index)) Thank(room, before);
  auto& lent = room.Kept(SM_SUPPROT_INFO).support;
  // Keeps one ship to a place, which DueAt relies on when it looks her up by the index alone.
  std::erase_if(lent, [&](const auto& one) { return one->index == ask.index; });
  lent.push_back(TSUPPORT{.index = ask.index, .shipid = ask.shipid, .settime = std::uint32_t(room.time())});
  room.Send(SM_SET_SUPPORT, {.index = ask.index, .shipid = ask.shipid, .settime = std::uint32_t(room.time())});
}
static void TakeThanks(Room& room, const TCM_COLLECT_SUPPORTSHIP& ask) {
  const auto ship = DueAt(room, ask.index);
  // DueAt gives nothing both for an empty place and for a ship whose time isn't over, so either
  // gets the same refusal. Nothing is paid until the player asks or fills the place again.
  ship ? Thank(room, ship) : RefuseVoyage(room, PROTO_ERROR::eError_NavalPortOC_NotTime);
}

// A voyage goes from CM_PRODUCE to CM_COLLECT. Lending goes from CM_SET_SUPPORT to
// CM_COLLECT_SUPPORTSHIP, and both share IsFree, so that no ship does the two at once.
const Answers kVoyages{{CM_GET_UNLOCKAREA, TellOpen},
                       {CM_GET_AREALASTCOUNT, TellSeas},
                       {CM_GET_LOCKSHIP, TellAway},
                       {CM_GET_SUPPORTLIST, TellOffered},
                       {CM_PRODUCE, SetOut},
                       {CM_COLLECT, Unload},
                       {CM_GET_SUPPORTSHIP, TellLent},
                       {CM_SET_SUPPORT, Lend},
                       {CM_COLLECT_SUPPORTSHIP, TakeThanks}};
const Events kMornings{{EachMorning, Renew}};
}
