// The fleets' cup. It goes on by itself, round by round, for everybody; a fleet's team lies in her own room.
#include "tools/standin/servers/topics/guild/fleet_cup.h"

#include "data/gains/gains.h"
#include "data/global/records.h"
#include "data/tables/property_ids.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdCwCupCompetition.h"
#include "tables/StdCwCupRoundsReward.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/rankings.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/matches/watching.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"

namespace standin::fleet_cup {
using namespace PROTO_CW_CUP;
using PROTO_CW_CUP::SM_ERROR;
using PROTO_CW_CUP::TFleetInfo;

// The computer's members fill fewer places than this, see OthersJoin, so that captains can still
// join.
constexpr std::size_t kPlaces = 10, kShips = 3;   // in a team; that each of it brings
// The status of a fleet's entry in a round. 0 means that her match isn't decided yet, and much
// below asks for just that.
constexpr std::uint32_t kWon = 1, kOut = 3;

static void RefuseCup(Room& captain, std::uint32_t error) { captain.Send(SM_ERROR, {.errorid = error}); }
// The cup has a room of its own. Phase, fleets, rounds and who has been called are all read
// through it, whichever captain's call comes in.
static Room CupOf(Room& room) { return room.To("fleet-cup"); }
// The phase with its end, and the fleets that take part, each with a mark once she has lost.
static TSM_CWCUB_INFO_SIMPLE& StateOf(Room& cup) { return cup.Kept(SM_CWCUB_INFO_SIMPLE); }
// One entry for a fleet in each round she has reached: Place makes those of the first round, and
// Decide adds the winner's for the next. A roundsmax of 0 means that no cup has been set up yet.
static TSM_CWCUB_INFO& RoundsOf(Room& cup) { return cup.Kept(SM_CWCUB_INFO); }
static TSM_CWCUB_TEAM& TeamOf(Room& fleet) { return fleet.Kept(SM_CWCUB_TEAM); }
static Row<StdCwCupCompetition> Rules() { return GetMetaData<StdCwCupCompetition>(1); }

// Null if she didn't get that far, or hasn't been given a place yet.
static Ref<TFleetInfo> EntryOf(Room& cup, const Text& fleet, std::uint32_t round) {
  for (const auto& entry : RoundsOf(cup).fleetinfo)
    if (entry->fleetid == fleet && entry->rounds == round) return entry;
  return nullptr;
}
// The other fleet of the same round and group. Null if nobody is placed against her, and then she
// goes on without a fight.
static Ref<TFleetInfo> OpponentOf(Room& cup, const TFleetInfo& one) {
  for (const auto& entry : RoundsOf(cup).fleetinfo)
    if (entry->rounds == one.rounds && entry->groupid == one.groupid && entry->fleetid != one.fleetid) return entry;
  return nullptr;
}
// A fleet that clients play takes part, in the place of one of the computer's.
static void Admit(Room& captain) {
  // The newcomer takes the entry of a fleet that no client plays and that has no place in the
  // first round yet. The number of fleets stays the same, and with it the number of rounds. If
  // there is no such fleet, she stays out.
  Room cup = CupOf(captain), fleet = FleetOf(captain);
  auto& all = StateOf(cup).fleetinfosimple;
  if (!IsInFleet(captain) || FindBy(all, &TFleetInfoSimple::fleetid, fleet.role)) return;
  const auto place = std::ranges::find_if(all, [&](const auto& one) {
    Room other = cup.To(one->fleetid);
    return PlayedMembers(other).empty() && !EntryOf(cup, one->fleetid, 1);
  });
  if (place != all.end()) *place = TFleetInfoSimple{.fleetid = fleet.role, .fleetname = InfoOf(fleet).name};
}
// A fleet that isn't in the cup counts as out too. The comparison needs Show and End to have
// higher values than the phases of the rounds.
static bool IsOver(Room& cup, const Text& fleet) {   // for her
  const auto entry = FindBy(StateOf(cup).fleetinfosimple, &TFleetInfoSimple::fleetid, fleet);
  return !entry || entry->blose || StateOf(cup).tatus >= ECwCStatus_Show;
}
static void TellTeam(Room& captain);
static void TellCup(Room& captain) {
  Room cup = CupOf(captain), fleet = FleetOf(captain);
  // Comes before the state is copied, so that the list he is sent already has his fleet in it.
  if (StateOf(cup).tatus == ECwCStatus_DrawShow) Admit(captain);
  // A copy, because groupid differs from captain to captain and mustn't get into the shared state.
  TSM_CWCUB_INFO_SIMPLE state = StateOf(cup);
  const auto place = IsInFleet(captain) ? EntryOf(cup, InfoOf(fleet).fleetid, 1) : nullptr;
  // Turns group and index back into the place from which Place made them: group 3 with index 1 is
  // 3 * 2 - 1 = 5, and with index 2 it is 6. 0 means no place.
  state.groupid = place ? place->groupid * 2 - place->groupindex % 2 : 0;
  captain.Send(SM_CWCUB_INFO_SIMPLE, state);
  TellTeam(captain);
}
static void TellRounds(Room& captain) {
  Room cup = CupOf(captain);
  captain.Send(SM_CWCUB_INFO, RoundsOf(cup));
}

// Rounds

namespace {
struct Lookers {
  std::map<std::string, bool> roles;   // captains who want to hear of fights
};
// Emptied when the fights of a round begin. CallToFight adds a group, CallAgain takes it out
// again, and CallIfLate leaves alone those that are in it.
struct Called {
  std::set<std::uint32_t> groups;   // whose captains have set out in this round
};
}   // namespace
static List<Ref<TFightUnit>> Fights(Room& cup) {   // that are under way
  List<Ref<TFightUnit>> fights;
  const auto& rounds = RoundsOf(cup);
  // Each match has two entries, and the odd one stands for both, so it is listed once. As soon as
  // Decide has set a status it is gone from the list. The name, such as "cup-2-3" for group 3 of
  // round 2, is what FightOfCup searches for.
  if (StateOf(cup).tatus == ECwCStatus_RoundVSing)
    for (const auto& fleet : rounds.fleetinfo)
      if (fleet->rounds == rounds.currounds && fleet->status == 0 && fleet->groupindex % 2 == 1)
        fights.push_back(TFightUnit{.fightunitid = Format("cup-{0}-{1}", fleet->rounds, fleet->groupid),
                                    .groupid = fleet->groupid,
                                    .rounds = fleet->rounds,
                                    .battletype = 20,
                                    .arenaip = "127.0.0.1"});
  return fights;
}
static void TellFights(Room& captain) {
  Room cup = CupOf(captain);
  captain.Send(SM_CWCUB_ARENALIST, {.fightunitlist = Fights(cup)});
}
static void TellLookers(Room& cup) {
  // Captains who no longer want to hear stay in the map with false, so the flag has to be asked.
  for (const auto& [role, isLooking] : cup.State<Lookers>().roles)
    if (Room captain = cup.To(role); isLooking) {
      TellRounds(captain);
      TellFights(captain);
    }
}

static void Place(Room& cup, const TFleetInfoSimple& fleet, std::uint32_t place) {
  // Two neighbouring places make a group: place 1 gives group 1 with index 1, place 2 group 1 with
  // index 2, place 3 group 2 with index 1. TellCup and FreePlaces reckon this backwards, so the
  // three have to change together.
  RoundsOf(cup).fleetinfo.push_back(TFleetInfo{.fleetid = fleet.fleetid,
                                               .fleetname = fleet.fleetname,
                                               .groupid = (place + 1) / 2,
                                               .groupindex = 2 - place % 2,
                                               .rounds = 1,
                                               .botimes = 1});
}
static List<std::uint32_t> FreePlaces(Room& cup) {
  List<std::uint32_t> places;
  // Places count from 1 up to the number of fleets; one is free if no entry of the first round
  // works out to it.
  for (std::uint32_t place = 1; place <= StateOf(cup).fleetinfosimple.size(); ++place)
    if (!AnyOf(RoundsOf(cup).fleetinfo,
               [&](const auto& one) { return one->rounds == 1 && one->groupid * 2 - one->groupindex % 2 == place; }))
      places.push_back(place);
  return places;
}
const NumberName kCupDraws{"draws"};
static bool DrawFor(Room& cup, const Text& id) {
  const auto fleet = FindBy(StateOf(cup).fleetinfosimple, &TFleetInfoSimple::fleetid, id);
  const auto places = FreePlaces(cup);
  // A fleet that has drawn keeps her place. That lets EnterPhase draw for all of them at the start
  // and fill in just those that are missing.
  if (!fleet || places.empty() || EntryOf(cup, id, 1)) return false;
  // The count of draws goes in beside the clock, so that two draws within the same second begin
  // from different numbers.
  Place(cup, *fleet, InTurn(places, std::size_t(++cup.Number(kCupDraws) * 7919 + cup.time())));
  return true;
}

// The team has done what it was there for: its captains may sail in other battles.
static void Dissolve(Room& cup, const Text& id) {
  Room fleet = cup.To(id);
  // An empty team has been dissolved already, so a second call tells nobody anything.
  if (TeamOf(fleet).member.empty()) return;
  TeamOf(fleet) = {};
  for (const std::string& role : PlayedMembers(fleet)) fleet.To(role).Send(SM_CWCUB_DELETETEAM);
}
static void PayRound(Room& cup, const TFleetInfo& one, bool hasWon) {   // each of the team
  constexpr std::uint32_t kGoesOn = 23, kIsOut = 24;                    // letters
  Room fleet = cup.To(one.fleetid);
  std::map<std::uint32_t, std::uint32_t> goods;
  // A reward row has numbered pairs of id and amount, read until an id isn't above 0. If the same
  // goods turn up more than once, their amounts are added.
  for (const auto& row : RowsWhere<StdCwCupRoundsReward>([&](const StdCwCupRoundsReward& reward) {
         return reward.round == int(one.rounds) && reward.isWin == int(hasWon);
       }))
    for (int i = 1; NumberedColumn(row, "rewardId", i) > 0; ++i)
      goods[std::uint32_t(NumberedColumn(row, "rewardId", i))] += std::uint32_t(NumberedColumn(row, "rewardNum", i));
  for (const auto& member : TeamOf(fleet).member) {
    // Members who aren't among the roles get no letter.
    if (!cup.roles().Contains(ToText(member->roleid))) continue;
    Room captain = cup.To(member->roleid);
    WriteLetter(captain, hasWon ? kGoesOn : kIsOut, {ToText(StateOf(cup).stdid)}, goods);
  }
}
static void Decide(Room& cup, const Ref<TFleetInfo>& winner) {   // once
  auto& rounds = RoundsOf(cup);
  // The end of a fight, GoOn and the end of the round can all reach the same match. The first one
  // settles it, and nobody is paid twice.
  if (winner->status) return;
  winner->status = kWon;
  // A match of one battle is entered as 1 to 0: (1 + 1) / 2 = 1 against 1 / 3 = 0. One of three is
  // entered as 2 to 1: (3 + 1) / 2 = 2 against 3 / 3 = 1.
  winner->wincount = (winner->botimes + 1) / 2;
  PayRound(cup, *winner, true);
  if (const auto loser = OpponentOf(cup, *winner)) {
    loser->status = kOut;
    loser->wincount = loser->botimes / 3;
    // The loser is marked as out before her team is dissolved. IsOver then keeps TellTeam from
    // filling it up again.
    if (const auto out = FindBy(StateOf(cup).fleetinfosimple, &TFleetInfoSimple::fleetid, loser->fleetid))
      out->blose = true;
    // Paid first, since PayRound takes the receivers from the team that the next line empties.
    PayRound(cup, *loser, false);
    Dissolve(cup, loser->fleetid);
  }
  // After the last round there is a champion; otherwise the winner gets an entry for the next one.
  // The winners of groups 3 and 4 both come to group 2, with 3 and 4 as their index. From the
  // second round on the index is thus no longer just 1 or 2, and the code asks whether it is odd.
  // The last round is set to three battles.
  if (winner->rounds == rounds.roundsmax) {
    rounds.championfleetid = winner->fleetid;
    rounds.championfleetname = winner->fleetname;
  } else
    rounds.fleetinfo.push_back(TFleetInfo{.fleetid = winner->fleetid,
                                          .fleetname = winner->fleetname,
                                          .groupid = (winner->groupid + 1) / 2,
                                          .groupindex = winner->groupid,
                                          .rounds = winner->rounds + 1,
                                          .botimes = winner->rounds + 1 == rounds.roundsmax ? 3u : 1u});
  TellLookers(cup);
}
// Of the matches that the computer fights, the stronger wins: that is settled by names.
static void DecideOne(Room& cup, std::uint32_t group) {
  const auto& rounds = RoundsOf(cup);
  // Gathered first, because Decide adds entries to the list that is being gone through.
  List<Ref<TFleetInfo>> sides;
  for (const auto& one : rounds.fleetinfo)
    if (one->rounds == rounds.currounds && one->groupid == group && one->status == 0) sides.push_back(one);
  // The hash of the first side's name picks one of the sides. A fleet without an opponent is the
  // sole choice, so she goes on. A group that is decided already leaves no sides, and nothing
  // happens.
  if (!sides.empty()) Decide(cup, sides[std::hash<std::string>()(ToText(sides[0]->fleetname)) % sides.size()]);
}
static bool IsAwaited(Room& cup, std::uint32_t group) {   // a client's captain fights there
  for (const std::string& role : cup.roles()) {
    Room captain = cup.To(role), fleet = FleetOf(captain);
    // He is awaited if his fleet fights in this group in the present round and he has put a ship
    // into her team. Whether he is at his client just now isn't asked.
    const auto own = IsInFleet(captain) ? EntryOf(cup, InfoOf(fleet).fleetid, RoundsOf(cup).currounds) : nullptr;
    const auto self = FindBy(TeamOf(fleet).member, &TTeamMember::roleid, role);
    if (own && own->groupid == group && self && self->shipid) return true;
  }
  return false;
}

static std::uint32_t LengthOf(std::uint32_t state) {   // in seconds
  switch (state) {
    case ECwCStatus_DrawShow: return 900;
    case ECwCStatus_PreReady: return 180;
    case ECwCStatus_RoundReady: return 180;
    case ECwCStatus_RoundVSing: return 720;
    case ECwCStatus_Show: return 600;
    case ECwCStatus_End: return 300;
    // The phases in between just pass, ten seconds each.
    default: return 10;
  }
}
static std::uint32_t NextOf(Room& cup) {
  const auto& rounds = RoundsOf(cup);
  switch (const std::uint32_t state = StateOf(cup).tatus; state) {
    case ECwCStatus_PreReady: return ECwCStatus_Start;
    case ECwCStatus_Start: return ECwCStatus_RoundInit;
    // The rounds repeat from here: with a roundsmax of 4 it goes back to RoundInit after rounds 1,
    // 2 and 3, and on to Show after the fourth.
    case ECwCStatus_RoundBalance: return rounds.currounds < rounds.roundsmax ? ECwCStatus_RoundInit : ECwCStatus_Show;
    case ECwCStatus_Show: return ECwCStatus_End;
    case ECwCStatus_End: return ECwCStatus_DrawShow;
    // The phases that aren't named above simply follow their numbers, so this depends on the order
    // of the enum.
    default: return state + 1;
  }
}
static void BeginAnew(Room& cup) {
  auto& state = StateOf(cup);
  auto& rounds = RoundsOf(cup);
  for (const std::string& role : cup.roles()) {
    Room captain = cup.To(role);
    Admit(captain);
  }
  // Each round halves the fleets: for 16 of them bit_width gives 5, which makes 4 rounds. The new
  // value also clears the old entries, the champion and the count of rounds.
  rounds = {.roundsmax = std::uint32_t(std::bit_width(state.fleetinfosimple.size()) - 1)};
  state.currounds = 0;
  // The fights are announced for the end of the draw, which begins now.
  state.battlebegintime = std::uint32_t(cup.time()) + LengthOf(ECwCStatus_DrawShow);
  for (const auto& fleet : state.fleetinfosimple) fleet->blose = false;
  // Ships lost in the last cup may sail again.
  for (const std::string& role : cup.roles()) cup.To(role).Kept(SM_CWCUB_SHIP_INFO).destroyshipid.clear();
}

// Places: by rounds won, for all members

static std::uint64_t RoundsWon(Room& captain, std::uint32_t) {   // and one for being there
  Room cup = CupOf(captain);
  const Text fleet = IsInFleet(captain) ? FleetOf(captain).role : "";
  const auto won = std::ranges::count_if(
      RoundsOf(cup).fleetinfo, [&](const auto& entry) { return entry->fleetid == fleet && entry->status == kWon; });
  // The place itself counts as one, so a fleet that loses at once still has more than one that
  // wasn't there. A champion of 16 fleets has 4 + 1 = 5.
  return std::uint64_t(won) + bool(EntryOf(cup, fleet, 1));
}
static std::uint64_t RoundsOfOthers(std::uint32_t place) {   // sixteen fleets
  constexpr std::uint32_t kFleets = 16, kChampion = 5;
  // The same scale as RoundsWon, by place: the first has 5, the second 4, the third and fourth 3,
  // the fifth to eighth 2, the ninth to sixteenth 1. Later places have 0.
  return place > kFleets ? 0 : kChampion - std::uint64_t(std::bit_width(place - 1));
}
const Contests kCupPlaces{{.type = PROTO_RANKING::eRankingType_FleetCWCup_BattleScore,
                           .deed = RoundsWon,
                           .others = RoundsOfOthers,
                           .bands = {{1, 1, 1000}, {2, 2, 500}, {3, 3, 333}, {4, 16, 250}},
                           .isShared = true}};
const NumberName kHasPlace{"has a place of the cup"};
// PayPlaces sets the mark together with the rank. Without it a kept rank counts for the one fleet
// alone.
static std::uint32_t LastPlace(Room& fleet) {   // 0: she wasn't in it. At first only one has a place.
  return fleet.role == kOneFleet || fleet.Number(kHasPlace) ? fleet.Kept(SM_CWCUP_RANK).rank : 0;
}
static void PayPlaces(Room& cup) {
  constexpr std::uint32_t kPlace = 30;   // a letter
  for (const std::string& role : cup.roles()) {
    Room captain = cup.To(role), fleet = FleetOf(captain);
    // Goes by captains, not by fleets, so captains of the same fleet write her place and dissolve
    // her team more than once. After the first time Dissolve finds nothing left to do.
    if (!IsInFleet(captain)) continue;
    PayPlace(captain, PROTO_RANKING::eRankingType_FleetCWCup_BattleScore, kPlace);
    fleet.Kept(SM_CWCUP_RANK).rank = PlaceIn(captain, PROTO_RANKING::eRankingType_FleetCWCup_BattleScore);
    fleet.Number(kHasPlace) = 1;
    captain.Send(SM_CWCUP_RANK, {.rank = LastPlace(fleet)});
    Dissolve(cup, fleet.role);
  }
}
static void AddGlory(Boarding& boarding) {   // of the champions, until the next cup has ended
  constexpr float kPercent = 3;
  if (!IsInFleet(boarding.room)) return;
  Room fleet = FleetOf(boarding.room);
  if (LastPlace(fleet) == 1)
    boarding.captain.gains.push_back(
        {.source = ShipGain::Unlisted, .property = AtSea::AllDamage, .value = kPercent, .unit = "%"});
}
const Aboard kGloryAboard{AddGlory};

static void CallToFight(Room& cup, const Ref<TFleetInfo>& one);
static void EnterPhase(Room& cup, std::uint32_t phase) {
  auto& state = StateOf(cup);
  auto& rounds = RoundsOf(cup);
  // Phase and end are set before anything else, because what is called below reads them: PayPlaces
  // dissolves teams, and IsOver must already see Show by then, or TellTeam could fill them again.
  state.tatus = phase;
  state.endtime = std::uint32_t(cup.time()) + LengthOf(phase);
  if (phase == ECwCStatus_DrawShow) BeginAnew(cup);
  // Fleets that haven't drawn by now are given one of the places that are left.
  if (phase == ECwCStatus_Start)
    for (const auto& fleet : state.fleetinfosimple) DrawFor(cup, fleet->fleetid);
  if (phase == ECwCStatus_Show) PayPlaces(cup);
  // The one spot where the round goes up. A phase that is entered again later in a round therefore
  // stays in that round.
  if (phase == ECwCStatus_RoundInit) state.currounds = ++rounds.currounds;
  // Whatever the captains have left undecided is settled now, so that each match has a winner
  // before the next round. Numbers beyond the last group find no sides and do nothing.
  if (phase == ECwCStatus_RoundVSend)
    for (std::uint32_t group = 1; group <= state.fleetinfosimple.size(); ++group) DecideOne(cup, group);
  cup.SendAll(cup.roles(), SM_CWCUB_STATUS_UPDATE,
              {.tatus = state.tatus,
               .endtime = state.endtime,
               .fleetinfosimple = state.fleetinfosimple,
               .battlebegintime = state.battlebegintime,
               .currounds = state.currounds});
  for (const std::string& role : cup.roles()) {
    Room captain = cup.To(role);
    // The draw has just given out the last places, and the message above doesn't carry a captain's
    // own one.
    if (phase == ECwCStatus_Start) TellCup(captain);
  }
  if (phase == ECwCStatus_RoundVSing) {
    // Nobody has been called yet in this round. The odd side of each open match calls for both, so
    // that a match is begun once.
    cup.State<Called>() = {};
    for (const auto& one : AllBy(rounds.fleetinfo, &TFleetInfo::rounds, rounds.currounds))
      if (one->groupindex % 2 == 1 && one->status == 0) CallToFight(cup, one);
  }
  TellLookers(cup);
}
static void BeginRoundAgain(Room& captain) {   // its fights ended with the servers
  Room cup = CupOf(captain);
  // The round number isn't touched, so the same round is made ready and fought again. Matches with
  // a winner keep him, as they are no longer open. Once the phase has been set back, further calls
  // do nothing.
  if (StateOf(cup).tatus == ECwCStatus_RoundVSing) EnterPhase(cup, ECwCStatus_RoundReady);
}
static void GoOn(Room& anyone) {
  constexpr std::uint32_t kFirst = 30, kStep = 15;   // after so many seconds a match of the computer ends
  Room cup = CupOf(anyone);
  auto& state = StateOf(cup);
  // Without fleets there is nothing to go on with.
  if (state.fleetinfosimple.empty()) return;
  const std::int64_t now = cup.time();
  // The very first cup has nothing before it and begins with the draw.
  if (RoundsOf(cup).roundsmax == 0) return EnterPhase(cup, ECwCStatus_DrawShow);
  // The seconds since the phase began. If it began at 1000, fights end at 1720, and at 1045 this
  // is 1045 + 720 - 1720 = 45. That decides group (45 - 30) / 15 + 1 = 2; group 1 had its turn at
  // 30. A second that is missed isn't made up for here, but at RoundVSend.
  const std::uint32_t passed = std::uint32_t(now) + LengthOf(state.tatus) - state.endtime;
  if (state.tatus == ECwCStatus_RoundVSing && passed >= kFirst && passed % kStep == 0)
    if (const std::uint32_t group = (passed - kFirst) / kStep + 1; !IsAwaited(cup, group)) DecideOne(cup, group);
  // One phase at a call, and the next is timed from now and not from the old end. After a long
  // pause the cup goes on where it stood and doesn't rush through the phases.
  if (now >= state.endtime) EnterPhase(cup, NextOf(cup));
}
static void Draw(Room& captain) {
  Room cup = CupOf(captain), fleet = FleetOf(captain);
  const auto self = MemberOf(fleet, captain.role);
  // A higher number is a lower job, so this lets the captain and the vice captain draw, and only
  // while the draw lasts.
  if (!self || self->job > PROTO_CLIENT_FLEET::EFleetJob_ViceCaptain || StateOf(cup).tatus != ECwCStatus_DrawShow)
    return RefuseCup(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  // It doesn't matter here whether she had drawn already: all members who are played are shown the
  // place either way.
  DrawFor(cup, InfoOf(fleet).fleetid);
  for (const std::string& role : PlayedMembers(fleet)) {
    Room member = fleet.To(role);
    TellCup(member);
  }
}
static void WatchFights(Room& captain, const TCM_CWCUP_NEEDARENADATA& ask) {
  captain.State<Lookers>().roles[captain.role] = ask.needdata;
}

// The team

static List<Row<StdWarship>> ShipsForCup() {
  return RowsWhere<StdWarship>(
      [](const StdWarship& ship) { return ship.level >= Rules()->ShipMin && ship.level <= Rules()->ShipMax; });
}
static void OthersJoin(Room& fleet) {   // whom the computer plays
  // Two of the ten places stay free for captains.
  constexpr std::size_t kOthers = 8;
  auto& team = TeamOf(fleet);
  const auto ships = ShipsForCup();
  for (const auto& member : InfoOf(fleet).member) {
    // Members whom a client plays aren't put in; they join by themselves through JoinTeam.
    if (team.member.size() >= kOthers || fleet.roles().Contains(ToText(member->role_id)) ||
        FindBy(team.member, &TTeamMember::roleid, member->role_id))
      continue;
    // Counted from 0, which sets the scores at 900, 1050, 1200 and so on. The eighth, number 7,
    // gets no ship, and SideOf leaves out members without one.
    const auto number = std::uint32_t(team.member.size());
    team.member.push_back(
        TTeamMember{.roleid = member->role_id,
                    .rolename = member->name,
                    .shipid = number == kOthers - 1 ? 0 : std::uint32_t(InTurn(ships, number * 5)->id),
                    .ladderscore = 900 + number * 150,
                    .headicon = 1 + number % 12});
  }
  // The first leads for now; JoinTeam hands the team to the fleet's own captain when he comes.
  if (ToText(team.captainid).empty() && !team.member.empty()) team.captainid = team.member[0]->roleid;
}
static void TellTeam(Room& captain) {
  if (!IsInFleet(captain)) return;
  Room fleet = FleetOf(captain), cup = CupOf(captain);
  // Comes before the team is filled, so that a team dissolved after a defeat or at the end of the
  // cup stays empty.
  if (IsOver(cup, InfoOf(fleet).fleetid)) return;
  if (TeamOf(fleet).member.empty()) OthersJoin(fleet);
  captain.Send(SM_CWCUB_TEAM, TeamOf(fleet));
}
static void JoinTeam(Room& captain) {   // the fleet's own captain leads it
  Room fleet = FleetOf(captain);
  auto& team = TeamOf(fleet);
  const auto self = MemberOf(fleet, captain.role);
  Room cup = CupOf(captain);
  if (!self || IsOver(cup, fleet.role) || team.member.size() >= kPlaces ||
      FindBy(team.member, &TTeamMember::roleid, captain.role))
    return RefuseCup(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  // He joins without a ship and isn't called to a fight until SendShip has given him one.
  team.member.push_back(TTeamMember{.roleid = captain.role,
                                    .rolename = self->name,
                                    .ladderscore = 1200,
                                    .headicon = captain.Kept(PROTO_HEAD_ICON::SM_HEAD_ICON_USED).head_icon_stdid});
  if (self->job == PROTO_CLIENT_FLEET::EFleetJob_Captain) team.captainid = captain.role;
  TellFleet(fleet, SM_CWCUB_TEAM, team);
}
// Does nothing for a role that isn't in the team, so it can be called whenever somebody leaves the
// fleet.
static void LetGo(Room& fleet, const Text& role) {
  auto& team = TeamOf(fleet);
  if (!RemoveBy(team.member, &TTeamMember::roleid, role)) return;
  TellFleet(fleet, SM_CWCUB_EXITTEAM, {.roleid = role});
  if (team.captainid != role) return;
  // The next in the list leads. An empty name is left if nobody remains, and OthersJoin takes that
  // as a sign to name somebody.
  team.captainid = team.member.empty() ? Text("") : team.member[0]->roleid;
  TellFleet(fleet, SM_CWCUB_CHANGECAPTAIN, {.roleid = team.captainid});
}
static void ExitTeam(Room& captain) {
  Room fleet = FleetOf(captain);
  LetGo(fleet, captain.role);
}
static void Remove(Room& captain, const TCM_CWCUB_DELETEMEMBER& ask) {
  Room fleet = FleetOf(captain);
  const auto self = MemberOf(fleet, captain.role);
  // The team's captain may remove members, and so may the fleet's captain and vice captain,
  // whether they are in the team or not.
  if (!self || (TeamOf(fleet).captainid != Text(captain.role) && self->job > PROTO_CLIENT_FLEET::EFleetJob_ViceCaptain))
    return RefuseCup(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  LetGo(fleet, ask.roleid);
}
static void ChangeCaptain(Room& captain, const TCM_CWCUB_CHANGECAPTAIN& ask) {
  Room fleet = FleetOf(captain);
  auto& team = TeamOf(fleet);
  // The team's own captain alone can hand it on, and just to somebody who is in it.
  if (team.captainid != Text(captain.role) || !FindBy(team.member, &TTeamMember::roleid, ask.roleid))
    return RefuseCup(captain, PROTO_ERROR::eError_Fleet_NotEnough_Limit);
  team.captainid = ask.roleid;
  TellFleet(fleet, SM_CWCUB_CHANGECAPTAIN, {.roleid = ask.roleid});
}

// Ships

static bool MaySail(Room& captain, std::uint32_t id) {
  // The ship has to exist, be his, lie within the cup's levels and not be lost in this cup.
  const auto row = FindMetaData<StdWarship>(int(id));
  return row && WarshipOf(captain, id) && row->level >= Rules()->ShipMin && row->level <= Rules()->ShipMax &&
         !captain.Kept(SM_CWCUB_SHIP_INFO).destroyshipid.Contains(id);
}
static void TellLost(Room& captain) { captain.Tell(SM_CWCUB_SHIP_INFO); }
static void TellShips(Room& captain) {
  // The list goes out with three entries; places without a ship are 0.
  captain.Kept(SM_CWCUB_SHIPLIST).shipid.resize(kShips);
  captain.Tell(SM_CWCUB_SHIPLIST);
}
static void ChooseShips(Room& captain, const TCM_CWCUB_SHIPLIST& ask) {
  const auto& lost = captain.Kept(SM_CWCUB_SHIP_INFO).destroyshipid;
  List<int> types;
  for (const std::uint32_t id : ask.shipid) {
    // Empty places and ships that are already lost aren't checked, so a list that was chosen
    // before a defeat can be sent again.
    if (id == 0 || lost.Contains(id)) continue;
    // 0 stands for a ship that may not sail. The others have to be of different types: two of the
    // same type refuse the whole choice, and the old one stays.
    const int type = MaySail(captain, id) ? GetMetaData<StdWarship>(int(id))->type : 0;
    if (!type || types.Contains(type)) return RefuseCup(captain, PROTO_ERROR::eError_Warship_ParameteError);
    types.push_back(type);
  }
  captain.Kept(SM_CWCUB_SHIPLIST).shipid = ask.shipid;
  TellShips(captain);
}
static void SendShip(Room& captain, const TCM_CWCUB_CHANGESHIP& ask) {   // into the next fight
  Room fleet = FleetOf(captain);
  const auto self = FindBy(TeamOf(fleet).member, &TTeamMember::roleid, captain.role);
  if (!self || !MaySail(captain, ask.shipid)) return RefuseCup(captain, PROTO_ERROR::eError_Warship_ParameteError);
  // This one ship is what SideOf and IsAwaited go by.
  self->shipid = ask.shipid;
  TellFleet(fleet, SM_CWCUB_CHANGESHIP, {.roleid = captain.role, .shipid = ask.shipid});
}

// Fights

// The first of a fleet settles it. By then he may be in another one, and the next round may have begun.
static void EndFight(Room& home, const Ref<TFleetInfo>& own, bool hasWon) {
  constexpr float kAfterTheReport = 1;
  // The fleet comes from the entry he fought for, not from where he is now. If he is no longer in
  // her team, the fight still counts in his record, but no ship is taken from him.
  Room cup = CupOf(home), fleet = cup.To(own->fleetid);
  const auto self = FindBy(TeamOf(fleet).member, &TTeamMember::roleid, home.role);
  auto& record = home.Kept(SM_CWCUP_RECORD);
  ++record.racecount;
  record.wincount += hasWon;
  home.Tell(SM_CWCUP_RECORD);
  if (self && !hasWon) {
    // The loser's ship is gone for this cup, and his place in the team is without one until he
    // sends another. This is done before Decide, which may dissolve the team.
    home.Kept(SM_CWCUB_SHIP_INFO).destroyshipid.push_back(std::exchange(self->shipid, 0));
    TellLost(home);
    TellFleet(fleet, SM_CWCUB_CHANGESHIP, {.roleid = home.role, .shipid = 0});
  }
  const auto opponent = OpponentOf(cup, *own);
  // The first captain to report settles it for both fleets; whoever comes later finds a status.
  // Without an opponent his own fleet goes on even after a defeat.
  if (own->status == 0) Decide(cup, hasWon || !opponent ? own : opponent);
  home.after(kAfterTheReport, [home, own]() mutable {
    // Read when the message goes out, so he hears how the match was settled, which can differ from
    // how his own battle ended. The entry is held here, so it lasts even if the round has moved
    // on.
    home.Post(SM_CWCUP_WIN_OR_LOSE, {.fleetid = own->fleetid, .WinOrLose = own->status == kWon});
  });
}

namespace {
struct Side {   // of a match: captains at their clients with their ships, and whom the computer plays
  std::map<std::string, int> played;
  List<Sailor> others;
};
}   // namespace
static Side SideOf(Room& cup, const Text& id) {
  Room fleet = cup.To(id);
  Side side;
  // He has to be at his client and not be busy with something else.
  const auto isThere = [&](const auto& member) {
    Room captain = cup.To(member->roleid);
    return IsPlayed(cup, member->roleid) && IsFree(captain);
  };
  const auto ready = Where(TeamOf(fleet).member, [](const auto& member) { return member->shipid != 0; });
  // Captains who are there are seated first, so that the computer's don't take their places.
  for (const auto& member : Where(ready, isThere))
    if (side.played.size() < kFleet) side.played[member->roleid] = int(member->shipid);
  // Whoever chose a ship but isn't there is sailed by the computer, as long as the fleet isn't
  // full.
  for (const auto& member : ready)
    if (!isThere(member) && side.played.size() + side.others.size() < kFleet)
      side.others.push_back({.name = member->rolename, .ship = int(member->shipid)});
  return side;
}
constexpr std::uint32_t kCupFight = 20;   // EMATCH_TYPE
const NumberName kCupFights{"fights of the cup that go on"};
static void CallAgain(Room& captain) {   // as soon as one of them is back
  Room cup = CupOf(captain);
  // The group is taken out of those that were called, so that CallIfLate may call it once more in
  // this round if it is still undecided.
  captain.Number(kCupFights) = 0;
  if (const auto own = EntryOf(cup, FleetOf(captain).role, RoundsOf(cup).currounds))
    cup.State<Called>().groups.erase(own->groupid);
}
static void CallLate(Room& captain);
static void CallAfterHand(Room& cup, const List<Ref<TFleetInfo>>& fleets) {   // of cards, that one of them has paid for
  for (const auto& one : fleets) {
    if (!one) continue;
    Room fleet = cup.To(one->fleetid);
    // One who has a ship and is at cards is enough: the later call gathers both sides again.
    for (const auto& member : TeamOf(fleet).member)
      if (Room captain = cup.To(member->roleid); member->shipid && PlaysCards(captain)) return CallLate(captain);
  }
}
// One battle for all who are there. A fleet of the computer brings as many ships as the other.
static void CallToFight(Room& cup, const Ref<TFleetInfo>& one) {
  const auto opponent = OpponentOf(cup, *one);
  Side own = SideOf(cup, one->fleetid), other = opponent ? SideOf(cup, opponent->fleetid) : Side();
  // Filled before the sides may be swapped, so that each captain's result goes to his own fleet,
  // whichever side he ends up on.
  std::map<std::string, Ref<TFleetInfo>> fleets;   // of the captains who are there
  for (const auto& [role, ship] : own.played) fleets[role] = one;
  for (const auto& [role, ship] : other.played) fleets[role] = opponent;
  // One of the captains has to begin the battle, so the side that has one comes first.
  if (own.played.empty()) std::swap(own, other);
  // The group isn't marked as called here, so a captain who comes back in time can still get his
  // fight through CallIfLate.
  if (own.played.empty()) return CallAfterHand(cup, {one, opponent});
  cup.State<Called>().groups.insert(one->groupid);
  const auto ships = ShipsForCup();
  // Strangers make up the difference: against two captains and one of the computer's, a side with
  // one ship gets two more. If captains are there on both sides, nobody is added.
  if (other.played.empty())
    for (std::size_t i = other.others.size(); i < own.played.size() + own.others.size(); ++i)
      other.others.push_back({.name = Stranger(std::uint32_t(i) * 7 + 3).name, .ship = InTurn(ships, i * 5)->id});
  constexpr std::int64_t kAround = 80;   // seconds, before and after it
  // The battle has to end before the round does. With the full 720 seconds ahead 640 are left for
  // it; that is set only if it is shorter than usual.
  const std::int64_t left = StateOf(cup).endtime - cup.time() - kAround;
  // Taken out of the map, so that the captain who begins isn't among his own mates as well.
  const auto first = own.played.extract(own.played.begin());
  Room captain = cup.To(first.key());
  const Mission mission{.ship = first.mapped(),
                        .mates = own.played,
                        .rivals = other.played,
                        .fleets = {.friends = own.others, .enemies = other.others},
                        .mode = WARSHIP::emBattleType_FightDeath,
                        .kind = kCupFight,
                        .seconds = left < kUsualSeconds ? int(left) : 0,
                        .prize = [fleets](Room& home, const PROTO_MATCH::TReportPlayer&, bool hasWon) {
                          EndFight(home, fleets.at(home.role), hasWon);
                        }};
  CountAtSea(BeginMission(captain, mission), captain, captain.Number(kCupFights), CallAgain);
}

// Who looks on sees the captains who fight, or else the computer sail for both fleets.
static List<Sailor> CrewFor(Room& cup, const TFleetInfo& one) {
  constexpr int kRank = 10;
  const auto ships = ShipsForCup();
  // Uses the computer's members of the team and fills up with strangers. Their numbers come from
  // the match: in group 3 they begin at 70 for the odd side and at 60 for the other, so a fight
  // shows the same strangers each time.
  List<Sailor> crew = SideOf(cup, one.fleetid).others;
  for (std::size_t i = crew.size(); i < kFleet; ++i)
    crew.push_back({.name = Stranger(std::uint32_t(one.groupid * 20 + one.groupindex % 2 * 10 + i)).name,
                    .ship = InTurn(ships, i * 5)->id});
  for (Sailor& sailor : crew) {
    sailor.rank = kRank;
    sailor.fleet = one.fleetname;
  }
  return crew;
}
static std::shared_ptr<SeaBattle> BattleOf(Room& cup, const TFleetInfo& one) {   // of captains; none: nobody is there
  Room fleet = cup.To(one.fleetid);
  for (const auto& member : TeamOf(fleet).member) {
    Room captain = cup.To(member->roleid);
    // A captain may be at sea in another kind of battle, so the kind is checked before his is
    // taken for the cup's.
    if (const Seat* seat = SeatAtSea(captain); seat && seat->battle->wishes.kind == kCupFight) return seat->battle;
  }
  return nullptr;
}
// His line was lost when the round began, and no captain of either fleet was there.
static void CallIfLate(Room& captain) {
  constexpr std::int64_t kWorthIt = 240;   // seconds left
  Room cup = CupOf(captain);
  const auto own = IsInFleet(captain) ? EntryOf(cup, FleetOf(captain).role, RoundsOf(cup).currounds) : nullptr;
  // Nothing to call for if his fleet isn't in this round, has been decided already, or the fights
  // aren't on.
  if (!own || own->status || StateOf(cup).tatus != ECwCStatus_RoundVSing) return;
  const bool isLate = StateOf(cup).endtime - cup.time() < kWorthIt;
  // A group that was called isn't called a second time while its battle goes on; CallAgain lifts
  // that. With less than 240 seconds left a new battle isn't begun.
  if (!isLate && !cup.State<Called>().groups.contains(own->groupid)) CallToFight(cup, own);
}
static void CallLate(Room& captain) {   // who lost it with him needs a moment as well
  // Whether there is anything to call him for is asked after these seconds, not now, so this may
  // be called at a login in whatever phase the cup is.
  constexpr float kGather = 10;
  if (captain.after) captain.after(kGather, [captain]() mutable { CallIfLate(captain); });
}

// Earlier cups: made up of the present one's fleets, in another order each time

static void TellPlace(Room& captain) {   // in the last one
  Room fleet = FleetOf(captain);
  if (IsInFleet(captain) && LastPlace(fleet)) captain.Send(SM_CWCUP_RANK, {.rank = LastPlace(fleet)});
}
static TCWC_Player_Detail DeedsOf(std::uint32_t number) {
  // Everything follows from the number, so the same question about an earlier cup gets the same
  // captain and the same deeds.
  const auto ships = ShipsForCup();
  const auto he = Stranger(number);
  return {.roleid = he.role_id,
          .role_name = he.name,
          .headicon = 1 + number % 12,
          .WarshipStdid = std::uint32_t(InTurn(ships, number)->id),
          .AtkOut = 90000 + number * 7919 % 150000,
          .AtkDecHP = 70000 + number * 6007 % 90000,
          .MvpCount = {number % 3},
          .AtkKill = {2 + number % 9},
          .AtkAssist = {1 + number % 7}};
}
static void TellFleets(Room& captain, const TCM_CWCUP_FLEET_RECORD& ask) {
  Room cup = CupOf(captain);
  TSM_CWCUP_FLEET_RECORD record{.stdid = ask.stdid};
  // The score depends on the fleet's position and the cup's number and lies between 200 and 1999.
  // For cup 1 the first fleet has 200 + 3 * 5 * 97 % 1800 = 1655, and the second 200 + 1940 % 1800
  // = 340.
  for (const auto& fleet : StateOf(cup).fleetinfosimple)
    record.fleetrecord.push_back(
        TFleetRecord{.fleetid = fleet->fleetid,
                     .fleetname = fleet->fleetname,
                     .score = 200 + std::uint32_t(record.fleetrecord.size() + 3) * (ask.stdid + 4) * 97 % 1800});
  captain.Send(SM_CWCUP_FLEET_RECORD, record);
  // There is no best fleet in an empty list, and max_element may not be read then.
  if (record.fleetrecord.empty()) return;
  const auto first = *std::ranges::max_element(record.fleetrecord, {}, [](const auto& one) { return one->score; });
  captain.Send(SM_CWCUP_MEMBER_BEST, {.stdid = ask.stdid,
                                      .fleetid = first->fleetid,
                                      .fleetname = first->fleetname,
                                      .member_mvp = DeedsOf(ask.stdid * 5 + 1),
                                      .member_atk_kill = DeedsOf(ask.stdid * 5 + 2),
                                      .member_atk_assist = DeedsOf(ask.stdid * 5 + 3)});
}
static void TellMembers(Room& captain, const TCM_CWCUP_MEMBER_DETAIL& ask) {
  Room cup = CupOf(captain);
  const auto fleet = FindBy(StateOf(cup).fleetinfosimple, &TFleetInfoSimple::fleetid, ask.fleetid);
  TSM_CWCUP_MEMBER_DETAIL detail{
      .stdid = ask.stdid, .fleetid = ask.fleetid, .fleetname = fleet ? fleet->fleetname : Text("")};
  // For cup 2 the numbers run 11, 14, 17 and so on, ten of them. A fleet that isn't in the cup
  // gets an empty name and no members.
  for (std::uint32_t i = 0; fleet && i < kPlaces; ++i) detail.member_list.push_back(DeedsOf(ask.stdid * 5 + 1 + i * 3));
  captain.Send(SM_CWCUP_MEMBER_DETAIL, detail);
}
static void TellRecord(Room& captain) { captain.Tell(SM_CWCUP_RECORD); }

const VoiceChannels kCupVoices{[](Room& captain, const std::string& channel) {   // while they get ready
  return IsInFleet(captain) && FleetOf(captain).role == channel;
}};
const SharedWorks kPhases{[](Room& anyone, const Sooner& sooner) {
  Room cup = CupOf(anyone);
  sooner(StateOf(cup).endtime);
  sooner(StateOf(cup).battlebegintime);
}};
// GoOn has to come once a second, since it decides a match just in the second whose number fits.
// CallLate is separate from TellCup, as it waits before it looks.
const Events kFleetCupEvents{
    {EachLogin, TellCup}, {EachLogin, CallLate}, {EachStart, BeginRoundAgain}, {SharedSecond, GoOn}};
const Answers kFleetCup{{CM_CWCUB_INFO, TellRounds},
                        {CM_CWCUB_INFO_SIMPLE, TellCup},
                        {CM_CWCUB_SHIP_INFO, TellLost},
                        {CM_CWCUB_SHIPLISTINFO, TellShips},
                        {CM_CWCUB_SHIPLIST, ChooseShips},
                        {CM_CWCUB_CHANGESHIP, SendShip},
                        {CM_CWCUB_ADDTEAM, JoinTeam},
                        {CM_CWCUB_EXITTEAM, ExitTeam},
                        {CM_CWCUB_DELETEMEMBER, Remove},
                        {CM_CWCUB_CHANGECAPTAIN, ChangeCaptain},
                        {CM_CWCUB_DRAW, Draw},
                        {CM_CWCUB_ARENALIST, TellFights},
                        {CM_CWCUP_NEEDARENADATA, WatchFights},
                        {CM_CWCUP_RANK, TellPlace},
                        {CM_CWCUP_RECORD, TellRecord},
                        {CM_CWCUP_FLEET_RECORD, TellFleets},
                        {CM_CWCUP_MEMBER_DETAIL, TellMembers}};
}

namespace standin {
void LeaveCupTeam(Room& fleet, const std::string& role) { fleet_cup::LetGo(fleet, role); }
void NameInCup(Room& fleet) {
  using namespace fleet_cup;
  Room cup = CupOf(fleet);
  const Text id = fleet.role, name = InfoOf(fleet).name;
  auto& rounds = RoundsOf(cup);
  // Names are copied into the list of fleets, the entries of the rounds and the champion, so a new
  // one has to be put into all three. DecideOne goes by the new name from then on.
  for (const auto& one : AllBy(StateOf(cup).fleetinfosimple, &TFleetInfoSimple::fleetid, id)) one->fleetname = name;
  for (const auto& one : AllBy(rounds.fleetinfo, &TFleetInfo::fleetid, id)) one->fleetname = name;
  if (rounds.championfleetid == id) rounds.championfleetname = name;
  for (const std::string& role : cup.roles()) {
    Room captain = cup.To(role);
    TellCup(captain);
  }
}
std::int64_t BeginOfCup(Room& room) {
  Room cup = fleet_cup::CupOf(room);
  return fleet_cup::StateOf(cup).battlebegintime;
}
std::shared_ptr<SeaBattle> FightOfCup(Room& room, const std::string& name) {
  using namespace fleet_cup;
  Room cup = CupOf(room);
  // Only fights under way are found, so a name from an earlier round or a match already decided
  // gives nothing.
  const auto fight = FindBy(Fights(cup), &TFightUnit::fightunitid, name);
  List<Ref<TFleetInfo>> sides;
  for (const auto& one : RoundsOf(cup).fleetinfo)
    if (fight && one->rounds == fight->rounds && one->groupid == fight->groupid) sides.push_back(one);
  // A fleet that goes on without an opponent has no fight to look at.
  if (sides.size() < 2) return nullptr;
  // A battle with captains in it comes first, from whichever side; the computer's show is for
  // matches where there is none.
  for (const auto& one : sides)
    if (const auto battle = BattleOf(cup, *one)) return battle;
  return ShowOf(room, name, [&] {
    return BeginBetween(room, {.friends = CrewFor(cup, *sides[0]), .enemies = CrewFor(cup, *sides[1])},
                        {.mode = WARSHIP::emBattleType_FightDeath, .kind = kCupFight});
  });
}
}
