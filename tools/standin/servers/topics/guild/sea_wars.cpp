// The war of fleets for four seas. It goes on by itself, phase by phase, for everybody; what a fleet prepares lies in
// her own room.
#include "tools/standin/servers/topics/guild/sea_wars.h"

#include "core/lookups/report_fields.h"
#include "data/gains/gains.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdClanWarsArea.h"
#include "tables/StdClanWarsBuff.h"
#include "tables/StdClanWarsBuffLevel.h"
#include "tables/StdClanWarsWeapon.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/parts/returns.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"

namespace standin::sea_wars {
using namespace PROTO_FLEET_CLANWARS;
using PROTO_FLEET_CLANWARS::SM_ERROR;
using PROTO_FLEET_CLANWARS::TItem;
using PROTO_FLEET_CLANWARS::TMember;

constexpr std::uint32_t kPause = 30;                  // seconds before a round
constexpr std::uint32_t kAttacks = 1, kDefends = 2;   // positions
constexpr std::uint32_t kRounds = 2, kSupports = 3, kOfAKind = 3;

static void RefuseWarriors(Room& captain, std::uint32_t error) { captain.Send(SM_ERROR, {.error = error}); }
// Captains and fleets all reach the same room by this name, so phase, round and owners are kept
// once for everybody.
static Room SeasOf(Room& room) { return room.To("territorial-war"); }
static TSM_CLANWARS_INFO& WarOn(Room& seas) { return seas.Kept(SM_CLANWARS_INFO); }
// A fleet that has signed for no sea has areaid 0, so callers test the row before they use it.
Row<StdClanWarsArea> AreaOf(Room& fleet) {
  return FindMetaData<StdClanWarsArea>(int(fleet.Kept(SM_CLANWARS_CHANGESIGN).areaid));
}
Ref<TArea> AreaHeldBy(Room& fleet) {
  if (fleet.role.empty()) return nullptr;   // he is in none, and some seas are nobody's
  Room seas = SeasOf(fleet);
  return FindBy(WarOn(seas).area, &TArea::ownerfleetid, InfoOf(fleet).fleetid);
}
// Sends the refusal itself, so callers just return. In a condition it belongs behind the tests
// that are meant to fail without a word.
static bool IsOfficer(Room& fleet, Room& captain) {
  const auto self = MemberOf(fleet, captain.role);
  // Lower numbers rank higher, so this lets in the vice captain and whoever stands above him.
  if (self && self->job <= PROTO_CLIENT_FLEET::EFleetJob_ViceCaptain) return true;
  RefuseWarriors(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  return false;
}

static void TellWar(Room& captain) {
  Room seas = SeasOf(captain), fleet = FleetOf(captain);
  // A copy, because signup, areaid and position are filled in for this one captain and must not
  // get into the war that all share.
  TSM_CLANWARS_INFO info = WarOn(seas);
  const auto& sign = fleet.Kept(SM_CLANWARS_CHANGESIGN);
  info.signup = IsInFleet(captain) && sign.signup;
  info.areaid = sign.areaid;
  info.position = sign.position;
  captain.Send(SM_CLANWARS_INFO, info);
}

// Phases

static std::uint32_t LengthOf(std::uint32_t state) {   // in seconds
  // The first row gives the length of a round for every sea, since all of them fight by one clock.
  const auto any = GetMetaData<StdClanWarsArea>(1);
  switch (state) {
    case EClanWarsState_sign:
    case EClanWarsState_ready: return 600;
    // Each round has its pause in front: with a roundkeeptime of 300 this makes 2 * (30 + 300) =
    // 660 seconds.
    case EClanWarsState_battle: return kRounds * (kPause + std::uint32_t(any->roundkeeptime));
    case EClanWarsState_calculate:
    case EClanWarsState_balance: return 20;
    default: return 300;
  }
}
static void TellRound(Room& seas) { seas.SendAll(seas.roles(), SM_ZONE_SECOND_DOWN, seas.Kept(SM_ZONE_SECOND_DOWN)); }
static void BeginRound(Room& seas, std::uint32_t round) {
  // Second is the moment at which the fighting begins, not a number of seconds left. CallAll also
  // uses it to tell one round from another.
  seas.Kept(SM_ZONE_SECOND_DOWN) = {.Round = round, .Second = std::uint32_t(seas.time()) + kPause};
  TellRound(seas);
}

namespace {
struct Arenas {
  std::map<std::uint32_t, List<Ref<TArena>>> byArea;
  std::map<std::string, bool> lookers;   // captains who want to hear of changes
};
}
List<Ref<TArena>>& ArenasOf(Room& room, std::uint32_t area) {
  constexpr std::uint32_t kArenas = 25;
  auto& arenas = room.State<Arenas>().byArea[area];
  // Fills the list at first use; with 25 zones in it, i starts at 26 and the loop ends at once.
  // The numbers follow from i alone, so zone 1 comes back with 31919 against 29007 whenever the
  // list is made anew. SupportAgain builds on that.
  for (std::uint32_t i = std::uint32_t(arenas.size()) + 1; arenas.empty() || i <= kArenas; ++i)
    arenas.push_back(TArena{.arenaid = Format("arena-{0}-{1}", area, i),
                            .num = i,
                            .ceattact = 24000 + i * 7919 % 9000,
                            .numattact = 3 + i % 5,
                            .cedefine = 23000 + i * 6007 % 9000,
                            .numdefine = 3 + i * 3 % 5});
  return arenas;
}

// A sea goes to the fleet that was the best in the fight for it. Where nobody plays that one, its holder keeps it.
static void ShareOut(Room& seas) {
  constexpr std::uint32_t kTaken = 1600208;   // of StdNotice
  for (const std::string& role : seas.roles()) {
    Room captain = seas.To(role), fleet = FleetOf(captain);
    const auto& sign = fleet.Kept(SM_CLANWARS_CHANGESIGN);
    const auto area = FindBy(WarOn(seas).area, &TArea::areaid, sign.areaid);
    // When several captains of the winning fleet are in the list, the first one changes the owner.
    // For the others the fleet then holds the sea already, so they are skipped and the notice goes
    // out once.
    if (!sign.signup || !area || area->ownerfleetid == InfoOf(fleet).fleetid || !HasWonSea(captain)) continue;
    // A fleet holds one sea at most: whoever wins a second one gives up the first, which is then
    // nobody's.
    for (const auto& other : WarOn(seas).area)
      if (other->ownerfleetid == InfoOf(fleet).fleetid && other != area)
        other->ownerfleetid = other->ownerfleetname = "";
    area->isempty = false;
    // The loop below counts this war too, so a new holder stands at 250 and 1 straight away, and
    // at 750 and 3 after keeping the sea through two more wars.
    area->battlescoredampingvalue = area->occupycontinuecocount = 0;
    area->ownerfleetid = InfoOf(fleet).fleetid;
    area->ownerfleetname = InfoOf(fleet).name;
    seas.SendAll(seas.roles(), SM_CLANWARS_LABA,
                 {.TempID = kTaken, .Params = {area->ownerfleetname, ToText(area->areaid)}});
  }
  for (const auto& area : WarOn(seas).area)
    if (!ToText(area->ownerfleetid).empty()) {
      area->battlescoredampingvalue += 250;
      ++area->occupycontinuecocount;
    }
}
const NumberName kPaidSupports{"paid supports"};
// What she has bought and nobody has used is good for the next war.
static void PrepareAnew(Room& fleet) {
  const auto fought = [&](const std::string& role) { return fleet.To(role).Number(kFoughtFor) != 0; };
  const bool hasFought = AnyOf(PlayedMembers(fleet), fought);
  // A weapon nobody holds is unused. One that a played member holds was used if he fought himself.
  // One held by a member whom nobody plays was used if any played captain of the fleet fought.
  const auto wasUsed = [&](const Ref<TWeapon>& weapon) {
    const std::string holder = ToText(weapon->roleid);
    return !holder.empty() && (IsPlayed(fleet, holder) ? fought(holder) : hasFought);
  };
  auto& ready = fleet.Kept(SM_CLANWARS_READYINFO);
  // This empties everything, teams and shop included. Only unused weapons, and buffs if nobody
  // fought, are put back; ReadyOf fills the shop again when it is next asked.
  const TSM_CLANWARS_READYINFO before = std::exchange(ready, {});
  ready.weapon = Where(before.weapon, [&](const auto& weapon) { return !wasUsed(weapon); });
  if (!hasFought) ready.buff = before.buff;
}
static void BeginAnew(Room& seas) {   // who holds a sea defends it
  // Kept by the fleet's id, so that a fleet with several played captains is prepared once.
  std::map<std::string, Room> fleets;
  for (const std::string& role : seas.roles())
    if (Room captain = seas.To(role); IsInFleet(captain)) fleets.emplace(FleetOf(captain).role, FleetOf(captain));
  // Needs a loop of its own before the next one: PrepareAnew looks at kFoughtFor of all her
  // captains, and the loop below sets that to 0 one by one.
  for (auto& [id, fleet] : fleets) PrepareAnew(fleet);
  for (const std::string& role : seas.roles()) {
    Room captain = seas.To(role), fleet = FleetOf(captain);
    const auto held = AreaHeldBy(fleet);
    // Holders are signed up for their own sea without asking. All other fleets start with no sea
    // and have to sign.
    fleet.Kept(SM_CLANWARS_CHANGESIGN) = {
        .signup = bool(held), .areaid = held ? held->areaid : 0, .position = kDefends};
    for (const auto& member : InfoOf(fleet).member) member->clanwarsscore = 0;
    captain.Kept(SM_UPDATE_ISJOIN_CW).isjoin = false;
    captain.Kept(SM_CLANWARS_BATTLESCORE) = {};
    captain.Kept(SM_CLANWARS_SUPPORTLIST) = {};
    // From here on SeaOf goes by the fleet again, until the captain is called to a fight.
    captain.Number(kFoughtFor) = 0;
    auto& supports = captain.Kept(SM_CLANWARS_SUPPORCOUNT);
    std::int64_t& paid = captain.Number(kPaidSupports);   // used after the free ones, and bought when none is left
    // BuySupport sells only when none is left, so after a purchase all that remain count as paid.
    // Otherwise free ones went first: of 3 free and 2 paid, 4 used leave min(2, 1) = 1 paid, and
    // he begins the next war with 3 + 1 = 4.
    paid = supports.supportbuycount ? supports.supportcount : std::min<std::int64_t>(paid, supports.supportcount);
    // The count of purchases goes back to 0 here as well, so the limit of the sea applies to each
    // war anew.
    supports = {.supportcount = kSupports + std::uint32_t(paid)};
  }
}
static void EnterPhase(Room& seas, std::uint32_t state) {
  auto& war = WarOn(seas);
  war.state = state;
  // The length is added to the present time, not to the planned end, so a phase that began late
  // still lasts its full time.
  war.endtime = std::uint32_t(seas.time()) + LengthOf(state);
  if (state == EClanWarsState_sign) BeginAnew(seas);
  // Both calls go by the places reached in this war, so they must come before the next sign-up,
  // where BeginAnew clears the scores.
  if (state == EClanWarsState_ShowAfter) {
    ShareOut(seas);
    PayWar(seas);
  }
  seas.SendAll(seas.roles(), SM_CLANWARS_STATEUPDATE, {.state = war.state, .endtime = war.endtime});
  if (state == EClanWarsState_battle) BeginRound(seas, 1);
  // In these two phases owners or sign-ups may have changed, which the short message above doesn't
  // tell, so each captain gets the whole war again.
  if (state == EClanWarsState_ShowAfter || state == EClanWarsState_sign)
    for (const std::string& role : seas.roles()) {
      Room captain = seas.To(role);
      TellWar(captain);
    }
}
static void ChangeArenas(Room& seas) {   // some fill, some empty
  for (const auto& [role, isLooking] : seas.State<Arenas>().lookers) {
    // Who stops looking stays in the map with false, so the entry alone doesn't mean that he wants
    // to hear.
    if (!isLooking) continue;
    Room captain = seas.To(role), fleet = FleetOf(captain);
    const auto& arenas = ArenasOf(seas, fleet.Kept(SM_CLANWARS_CHANGESIGN).areaid);
    // GoOn comes here when the time divides by 5, so this index grows by one from one change to
    // the next and the change moves on through the zones.
    const auto& arena = InTurn(arenas, std::size_t(seas.time() / 5));
    // Keeps the number between 2 and 7: 5 becomes 2 + 8 % 6 = 4.
    arena->numattact = 2 + (arena->numattact + 3) % 6;
    // Keeps the power between 22000 and 32999: 31919 becomes 22000 + 36240 % 11000 = 25240. Only
    // the attackers' side changes by itself.
    arena->ceattact = 22000 + (arena->ceattact + 4321) % 11000;
    captain.Send(SM_CLANWARS_ARENAUPDATE, {.arenalist = {arena}});
  }
}

const NumberName kCalledTo{"called to the round of"};   // a fleet or a captain: when it began
// Asking also marks the round as seen, so it answers true once for each round and room. It
// therefore has to be the last test before the act itself.
static bool IsNewTo(Room& one, std::int64_t round) { return std::exchange(one.Number(kCalledTo), round) != round; }
static void CallToFight(Room& captain, int passed);
// A captain who joins brings his fleet along. Who was at sea elsewhere, or had lost his line, comes later.
static void CallAll(Room& seas) {
  constexpr std::int64_t kEach = 10, kWorthIt = 120;   // seconds; those that are left
  const std::int64_t round = seas.Kept(SM_ZONE_SECOND_DOWN).Second, passed = seas.time() - round;
  // During the pause passed is negative and nobody is called. After that calls come at 0, 10, 20
  // and so on, as long as 120 seconds are left: in a round of 300 the last one comes at 180.
  if (passed < 0 || passed % kEach || passed + kWorthIt > GetMetaData<StdClanWarsArea>(1)->roundkeeptime) return;
  for (const std::string& role : seas.roles()) {
    Room captain = seas.To(role), fleet = FleetOf(captain);
    if (!IsInFleet(captain) || !captain.Kept(SM_UPDATE_ISJOIN_CW).isjoin) continue;
    // IsFree must be asked first. The other way round, a captain who is busy would be marked as
    // called and would miss the round, instead of being tried again ten seconds later.
    if (IsFree(captain) && IsNewTo(captain, round)) CallToFight(captain, int(passed));
    // The fleet has a mark of her own, so her other members fight once a round however many of her
    // captains have joined, and also when the captain himself is still busy.
    if (IsNewTo(fleet, round)) OthersFight(fleet);
  }
}
static void FightAgain(Room& captain) {   // the servers ended in the round, or over its beginning
  Room seas = SeasOf(captain);
  auto& war = WarOn(seas);
  const auto round = seas.Kept(SM_ZONE_SECOND_DOWN);
  // This runs at the start for one captain after another. The first one moves the beginning of the
  // round 30 seconds ahead, so the next ones stop here and don't put it off again.
  if (war.state != EClanWarsState_battle || round.Second > seas.time()) return;
  // The phase gets the time of the rounds that remain, the present one included: of 660 seconds,
  // all 660 in round 1 and 660 * 1 / 2 = 330 in round 2.
  war.endtime = std::uint32_t(seas.time()) + LengthOf(war.state) * (kRounds + 1 - round.Round) / kRounds;
  BeginRound(seas, round.Round);
}
static void GoOn(Room& anyone) {
  Room seas = SeasOf(anyone);
  const std::int64_t now = seas.time();
  auto& war = WarOn(seas);
  const auto& round = seas.Kept(SM_ZONE_SECOND_DOWN);
  const auto any = GetMetaData<StdClanWarsArea>(1);
  if (war.state == EClanWarsState_battle) {
    CallAll(seas);
    // The pause of the next round begins when this one has lasted its time. After the last round
    // nothing new begins, and the end of the phase is decided by endtime below.
    if (now >= round.Second + any->roundkeeptime && round.Round < kRounds) BeginRound(seas, round.Round + 1);
    if (now % 5 == 0) ChangeArenas(seas);
  }
  // An endtime of 0 means that the clock was not set yet; without this the first phase would be
  // over at once.
  if (war.endtime == 0) war.endtime = std::uint32_t(now) + LengthOf(war.state);
  // Phases follow each other by their numbers, and from Stop on the war starts over with the
  // sign-up.
  if (now >= war.endtime)
    EnterPhase(seas, war.state >= EClanWarsState_Stop ? std::uint32_t(EClanWarsState_sign) : war.state + 1);
}

// Sign-up

static void Sign(Room& captain, std::uint32_t id) {
  Room fleet = FleetOf(captain), seas = SeasOf(captain);
  const auto area = FindBy(WarOn(seas).area, &TArea::areaid, id);
  const auto row = FindMetaData<StdClanWarsArea>(int(id));
  // IsOfficer has told the captain already when it says no; a captain in no fleet gets no answer.
  if (!IsInFleet(captain) || !IsOfficer(fleet, captain)) return;
  // Signing is open until the battle begins, for a sea that is open and to fleets up to
  // MaxFleetLevel, that level included.
  if (!area || !row || !area->isopen || int(InfoOf(fleet).level) > row->MaxFleetLevel ||
      WarOn(seas).state > EClanWarsState_ready)
    return RefuseWarriors(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  auto& sign = fleet.Kept(SM_CLANWARS_CHANGESIGN);
  // Only the holder of this very sea defends. A fleet that holds another one attacks here, and if
  // she wins, ShareOut takes the old sea from her.
  sign = {.signup = true, .areaid = id, .position = area->ownerfleetid == InfoOf(fleet).fleetid ? kDefends : kAttacks};
  TellFleet(fleet, SM_CLANWARS_CHANGESIGN, sign);
}
static void SignUp(Room& captain, const TCM_CLANWARS_SIGNUP& ask) {
  Sign(captain, ask.areaid);
  Room fleet = FleetOf(captain);
  if (fleet.Kept(SM_CLANWARS_CHANGESIGN).signup)
    for (const std::string& role : PlayedMembers(fleet)) fleet.To(role).Send(SM_CLANWARS_SIGNUP);
}
static void ChangeSign(Room& captain, const TCM_CLANWARS_CHANGESIGN& ask) { Sign(captain, ask.areaid); }

// Preparation

static TSM_CLANWARS_READYINFO& ReadyOf(Room& fleet) {
  // Adds what is missing, the two buffs of her sea and the goods of the shop, and leaves the rest
  // as it is. It can be called any number of times, and it returns the kept preparation itself, so
  // changes made through it last.
  auto& ready = fleet.Kept(SM_CLANWARS_READYINFO);
  if (const auto area = AreaOf(fleet))
    for (const int buff : {area->Buffid1, area->Buffid2})
      FindOrAdd(ready.buff, &TBuff::buffstdid, {.buffstdid = std::uint32_t(buff)});
  // Goods that are sold out stay in the list with a mum of 0. Were they removed, the shop would be
  // empty after the last sale and would fill up again here.
  if (ready.weaponshop.empty())
    for (const auto& [id, row] : GetMetaDataMap<StdClanWarsWeapon>())
      ready.weaponshop.push_back(TWeaponShop{.weaponstdid = std::uint32_t(id), .mum = kOfAKind});
  return ready;
}
static void OthersChooseShips(Room& fleet) {   // whom the computer plays
  const auto area = AreaOf(fleet);
  if (!area) return;
  // Both bounds of the sea's level limits count.
  const auto ships = RowsWhere<StdWarship>([&](const StdWarship& ship) {
    return ship.level >= area->LimitShipLevelMin && ship.level <= area->LimitShipLevelMax;
  });
  for (const auto& member : InfoOf(fleet).member) {
    // A ship once chosen stays, and played members choose for themselves. With no ship that fits,
    // InTurn would have nothing to pick from.
    if (ships.empty() || member->clanwarsmainshipid || fleet.roles().Contains(ToText(member->role_id))) continue;
    // The pick follows from the member's contribute, so members with different ones tend to get
    // different ships: 100 gives index 2, 130 gives index 3.
    member->clanwarsmainshipid = std::uint32_t(InTurn(ships, member->contribute / 40)->id);
    TellFleet(fleet, SM_CLANWARS_UPDATEMEMBERMAINSHIP,
              {.roleid = member->role_id, .shipid = member->clanwarsmainshipid});
  }
}
static void TellReady(Room& captain) {
  Room fleet = FleetOf(captain);
  OthersChooseShips(fleet);
  // A copy, because the preparation belongs to the whole fleet, while the ships put into it are
  // this captain's.
  TSM_CLANWARS_READYINFO ready = ReadyOf(fleet);
  ready.warship = captain.Kept(SM_CLANWARS_CHOSSESHIP).warship;
  captain.Send(SM_CLANWARS_READYINFO, ready);
}
static void ChooseShip(Room& captain, const TCM_CLANWARS_CHOSSESHIP& ask) {
  Room fleet = FleetOf(captain);
  auto& ships = captain.Kept(SM_CLANWARS_CHOSSESHIP).warship;
  // WarshipOf must find the ship with this captain, so he can't send one that he doesn't have.
  if (!WarshipOf(captain, ask.warshipstdid)) return RefuseWarriors(captain, PROTO_ERROR::eError_Warship_ParameteError);
  const auto before = FindBy(ships, &TWarship::ismainship, ask.ismainship);
  // Read before anything changes, because PutBy below replaces this entry.
  const std::uint32_t old = before ? before->warshipstdid : 0;
  const auto other = FindBy(ships, &TWarship::ismainship, !ask.ismainship);
  // With 11 as main ship and 12 as the other, asking for 12 as main turns the other into 11 and
  // then sets 12 as main. If there was no main ship before, the other place is emptied, so that
  // one ship doesn't stand in both.
  if (other && other->warshipstdid == ask.warshipstdid) {   // the two change places
    if (old)
      other->warshipstdid = old;
    else
      RemoveBy(ships, &TWarship::ismainship, !ask.ismainship);
  }
  // ismainship is the key, so the list holds at most one ship for each of the two places.
  PutBy(ships, Ref<TWarship>(TWarship{ask.warshipstdid, ask.ismainship}), &TWarship::ismainship);
  captain.Tell(SM_CLANWARS_CHOSSESHIP);
  const auto main = FindBy(ships, &TWarship::ismainship, true);
  const auto self = MemberOf(fleet, captain.role);
  // The fleet hears of the main ship only, so a captain who has chosen just the other one is done
  // here.
  if (!main || !self) return;
  self->clanwarsmainshipid = main->warshipstdid;
  TellFleet(fleet, SM_CLANWARS_UPDATEMEMBERMAINSHIP, {.roleid = captain.role, .shipid = main->warshipstdid});
}
static bool IsFightAhead(Room& captain) {   // for which she still prepares
  Room seas = SeasOf(captain);
  const auto& round = seas.Kept(SM_ZONE_SECOND_DOWN);
  // Second is when the fighting starts, so the pause before the last round still counts as time to
  // prepare.
  const bool isLastOn = round.Round >= kRounds && seas.time() >= round.Second;
  return IsWarForSeas(captain) && !(WarOn(seas).state == EClanWarsState_battle && isLastOn);
}
static std::uint32_t MissingIn(const TBuff& buff, const StdClanWarsBuff& row) {   // purchases up to its top
  // What was paid towards the next level counts. At level 1 of 3, with steps of 100 and 200, an
  // exp of 50 and 30 for each purchase, 250 are missing, which makes (250 + 29) / 30 = 9
  // purchases.
  std::int64_t missing = -std::int64_t(buff.exp);
  for (int level = int(buff.level); level < row.MaxLevel; ++level)
    missing += std::max(GetMetaData<StdClanWarsBuffLevel>(level)->Exp, 0);
  // At least 1, or a row without BuybuffExp would divide by zero.
  const std::int64_t each = std::max(row.BuybuffExp, 1);
  return std::uint32_t(std::max<std::int64_t>((missing + each - 1) / each, 1));
}
static void BuyBuff(Room& captain, const TCM_CLANWARS_BUYBUFF& ask) {
  Room fleet = FleetOf(captain);
  const auto buff = FindBy(ReadyOf(fleet).buff, &TBuff::buffstdid, ask.buffstdid);
  const auto row = FindMetaData<StdClanWarsBuff>(int(ask.buffstdid));
  if (!buff || !row || ask.num == 0 || int(buff->level) >= row->MaxLevel || !IsFightAhead(captain))
    return RefuseWarriors(captain, PROTO_ERROR::eError_Warship_ParameteError);
  const std::uint32_t count = std::min(ask.num, MissingIn(*buff, *row));   // others may have bought the rest
  // Paying is the last thing that can fail. All tests come before it, so nobody pays for a
  // purchase that is then refused.
  if (!Pay(captain, std::uint32_t(row->BuyMoneyType), Times(std::uint32_t(row->BuyMoneyNum), count))) return;
  buff->exp += std::uint32_t(row->BuybuffExp) * count;
  // One purchase can bring several levels: with steps of 100 and 200, an exp of 320 gives two
  // levels and leaves 20. A step below 1 ends the climb.
  for (int step = 0; int(buff->level) < row->MaxLevel; ++buff->level) {
    step = GetMetaData<StdClanWarsBuffLevel>(int(buff->level))->Exp;
    if (step < 1 || int(buff->exp) < step) break;
    buff->exp -= std::uint32_t(step);
  }
  TellFleet(fleet, SM_CLANWARS_BUYBUFF, {.buffstdid = buff->buffstdid, .level = buff->level, .exp = buff->exp});
}

static void AddBuffs(Boarding& boarding) {
  // The handler is asked for other matches too; the buffs belong to the war for the seas alone.
  if (boarding.match != kWarMatch || !IsInFleet(boarding.room)) return;
  Room fleet = FleetOf(boarding.room);
  // The percent in the row is for one level: 1.5 at level 4 gives a gain of 6 percent, and level 0
  // gives nothing.
  for (const ServerRow& row : ServerList("social/server/war_buffs"))
    if (const auto buff = FindBy(ReadyOf(fleet).buff, &TBuff::buffstdid, row.Number("buff")))
      boarding.captain.gains.push_back({.source = ShipGain::Unlisted,
                                        .property = int(row.Number("property")),
                                        .value = ParseOrZero<float>(row.Words("percent")) * float(buff->level),
                                        .unit = "%"});
}
const Aboard kBuffsAboard{AddBuffs};

const NumberName kWarWeapons{"war weapons"};
static void BuyWeapon(Room& captain, const TCM_CLANWARS_BUYWEAPON& ask) {
  Room fleet = FleetOf(captain);
  auto& ready = ReadyOf(fleet);
  const auto offer = FindBy(ready.weaponshop, &TWeaponShop::weaponstdid, ask.weaponstdid);
  const auto row = FindMetaData<StdClanWarsWeapon>(int(ask.weaponstdid));
  const auto area = AreaOf(fleet);
  // Weapons that PrepareAnew kept from the last war count towards the limit of the sea as well.
  if (!offer || !row || !area || offer->mum == 0 || int(ready.weapon.size()) >= area->CanBuyWeaponMaxCount ||
      !IsFightAhead(captain))
    return RefuseWarriors(captain, PROTO_ERROR::eError_Warship_ParameteError);
  // The store belongs to all, so only an officer may spend from it; with his own money any captain
  // who passes the tests above may buy.
  if (ask.buytype == EWeaponBuyType_FleetGold) {
    const auto funds = std::uint32_t(row->FleetShareItemID);
    if (!IsOfficer(fleet, captain)) return;
    // Tested before the store is lowered, since the subtraction below checks nothing itself.
    if (InStore(fleet, funds) < std::uint64_t(row->FleetShareItemNum))
      return RefuseWarriors(captain, PROTO_ERROR::eError_Fleet_Not_Enough_Item);
    InStore(fleet, funds) -= std::uint64_t(row->FleetShareItemNum);
    TellStore(fleet, funds);
  } else if (!Pay(captain, std::uint32_t(row->MoneyType), std::uint32_t(row->MoneyCount))) {
    return;
  }
  --offer->mum;
  // The number lies in the fleet's room, and PrepareAnew doesn't set it back, so a weapon kept
  // from an earlier war can't have the same id as a new one.
  ready.weapon.push_back(TWeapon{.weaponid = Format("weapon-{0}", ++fleet.Number(kWarWeapons)),
                                 .weaponstdid = ask.weaponstdid,
                                 .roleid = "",
                                 .rolename = ""});
  TellFleet(fleet, SM_CLANWARS_BUYWEAPON, {.weapon = ready.weapon.back(), .num = offer->mum});
  const bool isOwnMoney = ask.buytype != EWeaponBuyType_FleetGold;
  Note(fleet, *MemberOf(fleet, captain.role), PROTO_CLIENT_FLEET::EDynamicType_ClanWars_BuyWeapon,
       {ToText(row->id), ToText(int(isOwnMoney)), ToText(isOwnMoney ? row->MoneyType : row->FleetShareItemID),
        ToText(isOwnMoney ? row->MoneyCount : row->FleetShareItemNum)});
}
static void GiveWeapon(Room& captain, const TCM_CLANWARS_GIVEWEAPON& ask) {
  Room fleet = FleetOf(captain);
  const auto weapon = FindBy(ReadyOf(fleet).weapon, &TWeapon::weaponid, ask.weaponid);
  if (!weapon || !IsOfficer(fleet, captain)) return;
  // A roleid that is no member's takes the weapon back: holder and name become empty, and
  // AddWeapons then finds nobody to give it to.
  const auto holder = MemberOf(fleet, ask.roleid);
  weapon->roleid = holder ? holder->role_id : Text("");
  weapon->rolename = holder ? holder->name : Text("");
  TellFleet(fleet, SM_CLANWARS_GIVEWEAPON, {.weapon = weapon});
}
static void AddWeapons(Boarding& boarding) {   // of a skill that he has already, there are more uses
  if (boarding.match != kWarMatch || !IsInFleet(boarding.room)) return;
  auto& skills = boarding.captain.skills;
  // Reads the kept preparation directly, as neither the shop nor the buffs matter here.
  for (const auto& weapon : FleetOf(boarding.room).Kept(SM_CLANWARS_READYINFO).weapon)
    for (const ServerRow& row : ServerList("social/server/war_weapons")) {
      if (weapon->roleid != boarding.room.role || row.Number("weapon") != weapon->weaponstdid) continue;
      // 0 in the row stands for uses without end. Two weapons of one kind with 2 uses each first
      // add the skill with 2 and then raise it to 4; a skill that is without end already stays so.
      const std::uint32_t uses = row.Number("uses");
      const auto own = std::ranges::find(skills, row.Number("skill"), &SeaSkill::id);
      if (own == skills.end())
        skills.push_back({.id = row.Number("skill"), .level = kUsualLevel, .left = uses ? uses : kWithoutEnd});
      else if (own->left != kWithoutEnd)
        own->left += uses;
    }
}
const Aboard kWeaponsAboard{AddWeapons};

// Teams

static List<Ref<TMember>> CrewOf(Room& fleet, const List<Text>& roles) {
  List<Ref<TMember>> crew;
  // Roles that are not in the fleet drop out without a word, so a crew can be smaller than the
  // list. Icons go from 1 to 12 by place, and the thirteenth gets 1 again.
  for (const Text& role : roles)
    if (const auto member = MemberOf(fleet, role))
      crew.push_back(TMember{.roleid = member->role_id,
                             .rolename = member->name,
                             .Level = member->role_level,
                             .headicon = 1 + std::uint32_t(crew.size()) % 12});
  return crew;
}
const NumberName kWarTeams{"war teams"};
static void Found(Room& fleet, const Text& leader, const List<Text>& roles) {
  auto& teams = ReadyOf(fleet).team;
  // Counts on when teams are deleted or the preparation begins anew, so an id isn't given twice.
  const auto number = std::uint32_t(++fleet.Number(kWarTeams));
  teams.push_back(TTeam{
      .teamid = Format("team-{0}", number), .number = number, .leaderid = leader, .member = CrewOf(fleet, roles)});
  TellFleet(fleet, SM_CLANWARS_CREATETEAM, {.team = teams.back()});
}
static bool IsInTeam(Room& fleet, const Text& role, const Text& except = "") {
  // The team named in except is passed over, so that ChangeTeam doesn't stumble over the members
  // who simply stay.
  return AnyOf(ReadyOf(fleet).team, [&](const auto& team) {
    return team->teamid != except && FindBy(team->member, &TMember::roleid, role);
  });
}
static void CreateTeam(Room& captain, const TCM_CLANWARS_CREATETEAM& ask) {
  Room fleet = FleetOf(captain);
  if (IsOfficer(fleet, captain) && MemberOf(fleet, ask.leaderid) && !IsInTeam(fleet, ask.leaderid))
    Found(fleet, ask.leaderid, ask.roleid);
}
static void ChangeTeam(Room& captain, const TCM_CLANWARS_CHANGETEAM& ask) {
  Room fleet = FleetOf(captain);
  const auto team = FindBy(ReadyOf(fleet).team, &TTeam::teamid, ask.teamid);
  // The leader passes the first test, so IsOfficer isn't asked about him and sends no refusal.
  if (!team || (team->leaderid != Text(captain.role) && !IsOfficer(fleet, captain))) return;
  // Nobody may be in two teams; one name that is in another team stops the whole change before
  // anything is written.
  if (AnyOf(ask.roleid, [&](const Text& role) { return IsInTeam(fleet, role, ask.teamid); }))
    return RefuseWarriors(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  team->leaderid = ask.leaderid;
  team->member = CrewOf(fleet, ask.roleid);
  TellFleet(fleet, SM_CLANWARS_CHANGETEAM, {.team = team});
}
static void DeleteTeam(Room& captain, const TCM_CLANWARS_DELETETEAM& ask) {
  Room fleet = FleetOf(captain);
  // The order matters: a captain who is no officer fails the first test, and nothing is removed.
  if (IsOfficer(fleet, captain) && RemoveBy(ReadyOf(fleet).team, &TTeam::teamid, ask.teamid))
    TellFleet(fleet, SM_CLANWARS_DELETETEAM, {.teamid = ask.teamid});
}
static void FillTeams(Room& captain) {   // of all who are in none yet
  Room fleet = FleetOf(captain);
  const auto area = AreaOf(fleet);
  if (!area || !IsOfficer(fleet, captain)) return;
  List<Text> crew;
  const auto members = InfoOf(fleet).member;
  for (const auto& member : members) {
    if (!IsInTeam(fleet, member->role_id)) crew.push_back(member->role_id);
    // Ten free members and room for four make teams of 4, 4 and 2. The test stands outside the one
    // above, so the last few still get their team when the last member of the list has one
    // already.
    if (!crew.empty() && (int(crew.size()) == area->TeamMemberMaxNum || member == members.back())) {
      // The first of each crew leads it.
      Found(fleet, crew[0], crew);
      crew.clear();
    }
  }
}

// Battle

static void TellArenas(Room& captain) {
  Room fleet = FleetOf(captain);
  captain.Send(SM_CLANWARS_ARENALISTBEGIN);
  captain.Send(SM_CLANWARS_ARENALIST, {.arenalist = ArenasOf(captain, fleet.Kept(SM_CLANWARS_CHANGESIGN).areaid)});
  captain.Send(SM_CLANWARS_ARENALISTEND);
  captain.Tell(SM_CLANWARS_SUPPORCOUNT);
  captain.Tell(SM_CLANWARS_SUPPORTTYPE);
  captain.Tell(SM_CLANWARS_SUPPORTLIST);
  Room seas = SeasOf(captain);
  // The round is kept in the room of the seas and not in his own, so it is sent from there instead
  // of with Tell.
  captain.Send(SM_ZONE_SECOND_DOWN, seas.Kept(SM_ZONE_SECOND_DOWN));
}
static void WatchArenas(Room& captain, const TCM_CLANWARS_NEEDARENADATA& ask) {
  // ChangeArenas goes through this map every five seconds of a battle and sends the changes to
  // those with true.
  captain.State<Arenas>().lookers[captain.role] = ask.isneeddata;
}
static void Strengthen(Room& captain, const Text& id, bool isWithdrawn = false) {   // his side of that zone, by a tenth
  Room fleet = FleetOf(captain);
  const auto& sign = fleet.Kept(SM_CLANWARS_CHANGESIGN);
  const auto zone = FindBy(ArenasOf(captain, sign.areaid), &TArena::arenaid, id);
  if (!zone) return;
  auto& power = sign.position == kAttacks ? zone->ceattact : zone->cedefine;
  // Taking 10/11 undoes the tenth, except for rounding: 24000 goes to 26400 and back to 24000,
  // while 24005 goes to 26405 and back to 24004.
  power = isWithdrawn ? power * 10 / 11 : power + power / 10;
  TellFleet(fleet, SM_CLANWARS_ARENAUPDATE, {.arenalist = {zone}});
}
static void Support(Room& captain, const TCM_CLANWARS_SUPPORT& ask) {   // uses up one each
  if (!IsWarForSeas(captain)) return RefuseWarriors(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  auto& left = captain.Kept(SM_CLANWARS_SUPPORCOUNT);
  auto& arenas = captain.Kept(SM_CLANWARS_SUPPORTLIST).FightUnitId;
  for (const Text& arena : ask.FightUnitId) {
    // A zone that he supports already costs nothing and isn't strengthened again, so asking twice
    // does no harm.
    if (arenas.Contains(arena)) continue;
    if (left.supportcount == 0) return RefuseWarriors(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
    --left.supportcount;
    arenas.push_back(arena);
    Strengthen(captain, arena);
  }
  captain.Tell(SM_CLANWARS_SUPPORTLIST);
  captain.Tell(SM_CLANWARS_SUPPORCOUNT);
}
static void Unsupport(Room& captain, const TCM_CLANWARS_UNSUPPORT& ask) {
  if (!IsWarForSeas(captain)) return RefuseWarriors(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  auto& arenas = captain.Kept(SM_CLANWARS_SUPPORTLIST).FightUnitId;
  for (const Text& arena : ask.FightUnitId) {
    // Only a zone that was really in his list gives a support back; otherwise naming strange zones
    // would earn him supports.
    if (!std::erase(arenas, arena)) continue;
    ++captain.Kept(SM_CLANWARS_SUPPORCOUNT).supportcount;   // he may have paid for it
    Strengthen(captain, arena, true);
  }
  captain.Tell(SM_CLANWARS_SUPPORTLIST);
  captain.Tell(SM_CLANWARS_SUPPORCOUNT);
}
static void SupportAgain(Room& captain) {   // the zones are as they were before the servers ended
  for (const Text& arena : captain.Kept(SM_CLANWARS_SUPPORTLIST).FightUnitId) Strengthen(captain, arena);
}
static void SetSupport(Room& captain, const TCM_CLANWARS_SUPPORTTYPE& ask) {
  captain.Kept(SM_CLANWARS_SUPPORTTYPE).Type = ask.Type;
  captain.Tell(SM_CLANWARS_SUPPORTTYPE);
}
static void BuySupport(Room& captain) {
  Room fleet = FleetOf(captain);
  auto& count = captain.Kept(SM_CLANWARS_SUPPORCOUNT);
  const auto area = AreaOf(fleet);
  // Nothing is sold while one is left. BeginAnew builds on this when it tells paid supports from
  // free ones.
  if (!area || count.supportcount || int(count.supportbuycount) >= area->CanBuyNum)
    return RefuseWarriors(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  // Means the function of the surrounding namespace, which has the same name as this one.
  if (!standin::BuySupport(captain, area)) return;
  captain.Send(SM_CLANWARS_SUPPORTBUY, {.buynum = count.supportbuycount});
  captain.Tell(SM_CLANWARS_SUPPORCOUNT);
}
static void TellScore(Room& captain) { captain.Tell(SM_CLANWARS_BATTLESCORE); }
static void JoinOrQuit(Room& captain, bool isIn) {
  captain.Kept(SM_UPDATE_ISJOIN_CW).isjoin = isIn;
  captain.Tell(SM_UPDATE_ISJOIN_CW);
}
static bool HasMainShip(Room& captain) {
  return bool(FindBy(captain.Kept(SM_CLANWARS_CHOSSESHIP).warship, &TWarship::ismainship, true));
}
static void JoinFight(Room& captain) {   // without a ship he would never be called
  HasMainShip(captain) ? JoinOrQuit(captain, true)
                       : RefuseWarriors(captain, PROTO_ERROR::eError_ESports_NotChooseWarship);
}
static void QuitFight(Room& captain) { JoinOrQuit(captain, false); }

static void EndFight(Room& home, PROTO_MATCH::TReportPlayer& entry, bool) {
  constexpr std::uint32_t kForSinking = 80, kForDamage = 1000;   // points; damage for one
  const std::uint32_t kills = DeedIn(entry, EReportField_AtkKill), damage = DeedIn(entry, EReportField_AtkOut);
  auto& score = home.Kept(SM_CLANWARS_BATTLESCORE);
  score.kill += kills;
  score.damage += damage;
  // Two sinkings and a damage of 45700 give 160 + 45 = 205 points. Damage is rounded down for each
  // fight, so two fights with 900 give none.
  score.score += kForSinking * kills + damage / kForDamage;
  Room fleet = FleetOf(home);
  if (const auto self = MemberOf(fleet, home.role)) {
    // Set and not added, because score.score already holds the sum of all his fights in this war.
    // ScoreOfFleet adds up these numbers of the members.
    self->clanwarsscore = score.score;
    TellFleet(fleet, SM_CLANWARS_UPDATECLANWARSSCORE, {.roleid = home.role, .score = score.score});
  }
  constexpr std::uint32_t kMerit = 20;
  EarnMerit(home, kMerit);
}
const NumberName kWarFights{"fights for a sea that go on"};
static void CallAgain(Room& captain) {
  // With kCalledTo at 0 the present round is new to him again, so CallAll can call him once more
  // if enough of it is left.
  captain.Number(kWarFights) = captain.Number(kCalledTo) = 0;
  // Without a score he counts as not having fought, so PrepareAnew won't take his weapons for used
  // ones.
  if (!captain.Kept(SM_CLANWARS_BATTLESCORE).score) captain.Number(kFoughtFor) = 0;   // nor in an earlier round
}
static void CallToFight(Room& captain, int passed) {   // four against four, with the ship that he chose
  constexpr int kSetsOut = 20;                         // seconds of the round: he comes home before it ends
  const auto chosen = FindBy(captain.Kept(SM_CLANWARS_CHOSSESHIP).warship, &TWarship::ismainship, true);
  const auto row = chosen ? FindMetaData<StdWarship>(int(chosen->warshipstdid)) : Row<StdWarship>();
  if (!row) return;
  // Friends and enemies all get ships of the same level as his.
  const auto ships = RowsWhere<StdWarship>([&](const StdWarship& ship) { return ship.level == row->level; });
  Room fleet = FleetOf(captain);
  const auto area = AreaOf(fleet);
  // Written before the battle begins. SeaOf, PrepareAnew and LayDownWeapons all go by it, even if
  // he leaves the fleet meanwhile.
  captain.Number(kFoughtFor) = area ? area->Id : 0;
  // A late call gives a shorter battle: with a round of 300 seconds and 60 of them passed, 300 -
  // 20 - 60 = 220 are left.
  Mission mission{.ship = row->id,
                  .mode = WARSHIP::emBattleType_FightDeath,
                  .kind = 10,   // EMatch_Type_ClanWars
                  .area = area ? area->Id : 0,
                  .seconds = area ? area->roundkeeptime - kSetsOut - passed : 0,
                  .prize = EndFight};
  // The first three are his friends and the other four his enemies, which with himself makes four
  // on each side.
  for (std::uint32_t i = 0; i < 7; ++i)
    (i < 3 ? mission.fleets.friends : mission.fleets.enemies)
        .push_back({.name = Stranger(i * 5 + 1).name, .ship = InTurn(ships, i * 3)->id});
  SeaBattle& battle = BeginMission(captain, mission);
  // The captain is copied, because the reference passed in may be gone when the battle ends. The
  // battle is held by reference, as this handler belongs to it.
  battle.onEnd.push_back([captain, &battle](int) {
    const SeaCaptain& he = battle.Captains()[0];
    if (he.CountsForHim() && !he.IsHome()) captain.To(captain.role).Send(PROTO_MATCH::SM_ROOM_CLANWARS_QUIT);
  });
  CountAtSea(battle, captain, captain.Number(kWarFights), CallAgain);
}

// What a sea yields to its holder: a part to the fleet, a part each day to each member

static List<Ref<TItem>> YieldOf(const Row<StdClanWarsArea>& area, std::string_view ids, std::string_view counts) {
  const auto items = GetPropertyList<std::int32_t>(area, std::string(ids)),
             numbers = GetPropertyList<std::int32_t>(area, std::string(counts));
  List<Ref<TItem>> yield;
  // The first id that is 0 or less ends the list. The counts are read at the same index, so there
  // must be at least as many of them as ids before that point.
  for (std::size_t i = 0; i < items.size() && items[i] > 0; ++i)
    yield.push_back(TItem{std::uint32_t(items[i]), std::uint32_t(numbers[i])});
  return yield;
}
static void TellYield(Room& captain) {
  Room fleet = FleetOf(captain);
  const auto held = AreaHeldBy(fleet);
  auto& reward = captain.Kept(SM_CLANWARS_REWARD);
  const auto row = held ? FindMetaData<StdClanWarsArea>(int(held->areaid)) : Row<StdClanWarsArea>();
  // Without a sea all three lists are emptied, so that what a lost sea gave isn't shown or paid
  // any longer.
  reward.FleetRewardUp = row ? YieldOf(row, "FleetCurrency", "FleetCurrencyNum") : List<Ref<TItem>>();
  reward.FleetRewardDown = row ? YieldOf(row, "FleetItem", "FleetItemNum") : List<Ref<TItem>>();
  reward.RoleReward = row ? YieldOf(row, "RoleRewardItemId", "RoleRewardItemCount") : List<Ref<TItem>>();
  captain.Tell(SM_CLANWARS_REWARD);
}
static void TakeYield(Room& captain) {
  Room fleet = FleetOf(captain);
  auto& reward = captain.Kept(SM_CLANWARS_REWARD);
  if (!AreaHeldBy(fleet) || reward.isgettoday)
    return RefuseWarriors(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  reward.isgettoday = true;
  // Pays what TellYield last wrote into his room and doesn't look into the table again, so
  // TellYield has to come first.
  for (const auto& item : reward.RoleReward) Give(captain, item->itemid, item->num);
  captain.Send(SM_CLANWARS_GETREWARD, {.isgettoday = true});
}
// Clears only the mark; the lists stay as TellYield left them.
static void NewDay(Room& captain) { captain.Kept(SM_CLANWARS_REWARD).isgettoday = false; }

// Names the two moments at which the war moves by itself, the end of the phase and the beginning
// of the fighting.
const SharedWorks kPhases{[](Room& anyone, const Sooner& sooner) {
  Room seas = SeasOf(anyone);
  sooner(WarOn(seas).endtime);
  sooner(seas.Kept(SM_ZONE_SECOND_DOWN).Second);
}};
// GoOn belongs to every second: CallAll and ChangeArenas wait for exact multiples of 10 and 5, so
// a second left out could cost a call or a change.
const Events kSeaWarEvents{{EachStart, FightAgain},
                           {EachStart, SupportAgain},
                           {EachLogin, TellWar},
                           {SharedSecond, GoOn},
                           {EachMorning, NewDay}};
const Answers kSeaWars{{CM_CLANWARS_INFO, TellWar},
                       {CM_CLANWARS_READYINFO, TellReady},
                       {CM_CLANWARS_SIGNUP, SignUp},
                       {CM_CLANWARS_CHANGESIGN, ChangeSign},
                       {CM_CLANWARS_CHOSSESHIP, ChooseShip},
                       {CM_CLANWARS_BUYBUFF, BuyBuff},
                       {CM_CLANWARS_BUYWEAPON, BuyWeapon},
                       {CM_CLANWARS_GIVEWEAPON, GiveWeapon},
                       {CM_CLANWARS_CREATETEAM, CreateTeam},
                       {CM_CLANWARS_CHANGETEAM, ChangeTeam},
                       {CM_CLANWARS_DELETETEAM, DeleteTeam},
                       {CM_CLANWARS_QUICKCREATETEAM, FillTeams},
                       {CM_CLANWARS_REWARD, TellYield},
                       {CM_CLANWARS_GETREWARD, TakeYield},
                       {CM_CLANWARS_BATTLESCORE, TellScore},
                       {CM_CLANWARS_ARENAINFO, TellArenas},
                       {CM_CLANWARS_NEEDARENADATA, WatchArenas},
                       {CM_CLANWARS_SUPPORT, Support},
                       {CM_CLANWARS_UNSUPPORT, Unsupport},
                       {CM_CLANWARS_SUPPORTTYPE, SetSupport},
                       {CM_CLANWARS_SUPPORTBUY, BuySupport},
                       {CM_PLAYER_JOIN_CW, JoinFight},
                       {CM_PLAYER_QUIT_CW, QuitFight}};
}
void standin::NameAtSeas(Room& fleet) {
  using namespace sea_wars;
  const auto held = AreaHeldBy(fleet);
  if (!held) return;
  // The war keeps its own copy of the name, and ShareOut doesn't renew it for a fleet that keeps
  // her sea, so a new name has to be written here.
  held->ownerfleetname = InfoOf(fleet).name;
  for (const std::string& role : fleet.roles()) {
    Room captain = fleet.To(role);
    TellWar(captain);
  }
}
void standin::LayDownWeapons(Room& fleet, const std::string& role) {
  using namespace sea_wars;
  // Who has fought stays the holder, because PrepareAnew knows used weapons by him. Laid down now,
  // they would pass for unused and last for another war.
  if (fleet.To(role).Number(kFoughtFor)) return;
  for (const auto& weapon : AllBy(fleet.Kept(SM_CLANWARS_READYINFO).weapon, &TWeapon::roleid, role)) {
    weapon->roleid = weapon->rolename = "";
    TellFleet(fleet, SM_CLANWARS_GIVEWEAPON, {.weapon = weapon});
  }
}
bool standin::IsWarForSeas(Room& anyone) {
  Room seas = anyone.To("territorial-war");
  const auto state = seas.Kept(PROTO_FLEET_CLANWARS::SM_CLANWARS_INFO).state;
  // Both ends count, so supports can be given from the sign-up on and no longer once the battle
  // phase is over.
  return state >= PROTO_FLEET_CLANWARS::EClanWarsState_sign && state <= PROTO_FLEET_CLANWARS::EClanWarsState_battle;
}
