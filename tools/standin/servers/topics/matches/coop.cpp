// Battles of a team against the computer: three attempts a day of each kind, more for money. Only those that pay are
// used up. Before they sail all are asked; whom nobody plays agrees.
#include "tools/standin/servers/topics/matches/coop.h"
#include "core/lookups/report_fields.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "tables/StdGlobalPVEBuyChallege.h"
#include "tables/StdGlobalPVEType.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/activities/festival.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/matches/teams.h"
#include "tools/standin/servers/world/attempts.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_GLOBAL_PVE;
using namespace PROTO_SOCIAL_TEAM;
using namespace PROTO_SOCIAL_TEAM_PVE;

namespace standin {
// Runs battles of a team against the computer, from a captain's kept standings through founding or
// joining a team to the sailing itself. Standings and attempts live in the kept SM_PVE_INFO, which
// StandingsOf fills on first use; whatever reads them should go through it. Start checks the team
// and asks its members, Hear gathers their answers, and SailTogether begins the mission once the
// last one has agreed. When a captain's report comes in, ComeHome has the prizes written into it
// first and then moves his standing on. Besides the kept message, a few numbers in the room
// remember paid attempts, opened charts and what was left as the day began.
constexpr float kBeforeSailing = 2;   // seconds

// Where he stands

const NumberName kPaidAttempts{"attempts at battles of kind {0} that he has paid for"},
    kFreeBefore{"free attempts at battles of kind {0} left as the day began"},
    kHelpsBefore{"prizes for help in battle {0} left as the day began"};
// Starts a new day for one captain. It reads the kept message directly and not through
// StandingsOf, because that calls this whenever the list of attempts is empty. The old list is
// moved out first, so that each kind can be looked up in it while the new one is filled.
static void RenewAttempts(Room& room) {
  auto& info = room.Kept(SM_PVE_INFO);
  const auto before = std::exchange(info.challenge_count, {});
  const auto left = [&](const StdGlobalPVEType& type) {
    // None on the very first call: then nothing is carried over, and both the paid attempts and
    // the free ones of the day before count as 0.
    const auto attempts = FindBy(before, &TChallengeCount::group, std::uint32_t(type.Id));
    const auto free = std::uint32_t(type.DailyCount);
    std::int64_t& paid = room.Number(kPaidAttempts, type.Id);
    if (attempts) paid = std::max<std::int64_t>(paid, attempts->buy_count);   // as earlier versions counted them
    paid = attempts ? BoughtAmong(attempts->count, free, std::uint32_t(paid)) : 0;
    // What was still free is noted for battles that began before the morning and are reported
    // after it; UseAttempt draws on it. Charts count theirs in help_count. For the others the paid
    // ones are subtracted unsigned, so paid must not exceed the old count here.
    room.Number(kFreeBefore, type.Id) = !attempts            ? 0
                                        : type.Id == kCharts ? attempts->help_count
                                                             : attempts->count - std::uint32_t(paid);
    // Free attempts don't pile up, paid ones are carried over: with a DailyCount of 3 and 2 paid
    // ones left the day begins with 5.
    return free + std::uint32_t(paid);
  };
  // buy_count isn't carried over, so the price of the next attempt starts again at the first row.
  for (const auto& type : EveryRow<StdGlobalPVEType>())
    info.challenge_count.push_back(TChallengeCount{.group = std::uint32_t(type->Id),
                                                   .count = left(*type),
                                                   .open_count = std::uint32_t(type->CanOpenCount),
                                                   .help_count = std::uint32_t(type->CanHelpCount)});
  // The old number of help prizes goes into kHelpsBefore in the same step that puts the full
  // number in its place. Standings whose battle is no longer in the table are passed over.
  for (const auto& standing : info.instance_list)
    if (const auto battle = FindMetaData<StdGlobalPVE>(int(standing->InstanceStdID)))
      room.Number(kHelpsBefore, battle->Id) = std::exchange(standing->HelpAwardTimes, std::uint32_t(battle->HelpTimes));
}
// Everything that reads or changes standings or attempts comes through here, so both lists are
// filled before use. The battles come first, as RenewAttempts also walks them to note their help
// prizes.
static TSM_PVE_INFO& StandingsOf(Room& room) {
  TSM_PVE_INFO& info = room.Kept(SM_PVE_INFO);
  // A battle with a predecessor in PreCopiesId starts closed and is opened by OpenWhatFollows; the
  // rest are open from the start.
  if (info.instance_list.empty())
    for (const auto& battle : EveryRow<StdGlobalPVE>())
      info.instance_list.push_back(TINSTANCE{.InstanceStdID = std::uint32_t(battle->Id),
                                             .status = battle->PreCopiesId > 0 ? PVE_STATUS_NOT_OPEN : PVE_STATUS_OPEN,
                                             .HelpAwardTimes = std::uint32_t(battle->HelpTimes)});
  if (info.challenge_count.empty()) RenewAttempts(room);
  return info;
}
static void TellBattles(Room& room) { room.Send(SM_PVE_INFO, StandingsOf(room)); }
// Hands out the kept entry itself, so what callers change through it stays changed. The client
// learns of it only by the SM_UPDATE_PVE_STATUS they send afterwards.
TINSTANCE& StandingIn(Room& captain, const StdGlobalPVE& battle) {
  return FindOrAdd(StandingsOf(captain).instance_list, &TINSTANCE::InstanceStdID,
                   {.InstanceStdID = std::uint32_t(battle.Id), .status = PVE_STATUS_OPEN});
}
// For most kinds count is what may still be fought for prizes. Charts use open_count for openings
// and help_count for sailing on somebody else's chart.
TChallengeCount& AttemptsAt(Room& captain, int kind) {
  return FindOrAdd(StandingsOf(captain).challenge_count, &TChallengeCount::group, {.group = std::uint32_t(kind)});
}
bool HasPassed(Room& captain, const StdGlobalPVE& battle) {
  return StandingIn(captain, battle).status == PVE_STATUS_PASS;
}

// Sells one more attempt. All checks stand before Pay, and the counters move only after it, so a
// refusal leaves everything as it was.
static void BuyAttempt(Room& room, const TCM_ASK_BUY_CHALLENGE& ask) {
  const auto type = FindMetaData<StdGlobalPVEType>(int(ask.group));
  if (!type) return Refuse(room, PROTO_ERROR::eError_PacketParamErr);
  auto& attempts = AttemptsAt(room, type->Id);
  // The row of the price is the number of the purchase, the column that of the kind: after 2
  // purchases row 3 is read. With a CanBuyCount of 3 this one still goes through, as 2 < 3, and
  // the next is refused. A missing row gives currency -1 and is refused as well.
  const auto price = FindMetaData<StdGlobalPVEBuyChallege>(int(attempts.buy_count) + 1);
  const int currency = price ? NumberedColumn(price, "CurrencyType", int(ask.group)) : -1;
  if (currency < 0 || int(attempts.buy_count) >= type->CanBuyCount)
    return Refuse(room, PROTO_ERROR::eError_PacketParamErr);
  if (!Pay(room, std::uint32_t(currency), std::uint32_t(NumberedColumn(price, "CurrencyCount", int(ask.group)))))
    return;
  // Three counters with different lives: count is what may be used, buy_count sets today's price,
  // and kPaidAttempts lets the attempt outlast the morning.
  ++attempts.count;
  ++attempts.buy_count;
  ++room.Number(kPaidAttempts, type->Id);
  room.Send(SM_UPDATE_CHALLENGE, {.challenge_count = attempts});
}

constexpr int kPasses = 84;   // item_type; for which kind of battle says their row
// Works like a purchase but leaves buy_count alone, so passes neither raise the price of the next
// attempt nor use up the daily limit of purchases.
static void UsePass(Room& room, const StdItem_Stuff& pass, std::uint32_t count) {
  auto& attempts = AttemptsAt(room, pass.item_to_xxx_param1);
  attempts.count += count;
  room.Number(kPaidAttempts, pass.item_to_xxx_param1) += count;
  room.Send(SM_UPDATE_CHALLENGE, {.challenge_count = attempts});
}
const Uses kMoreAttempts{kPasses, UsePass};

// Later battles wait for earlier ones; after waves for so many that were survived.
static void OpenWhatFollows(Room& captain, const StdGlobalPVE& passed) {
  // Several battles may name the same predecessor, and each gets its own message. Only closed ones
  // are touched; otherwise winning the earlier battle again would set a passed one back to open.
  for (const auto& next : RowsWhere(&StdGlobalPVE::PreCopiesId, passed.Id)) {
    auto& standing = StandingIn(captain, *next);
    if (standing.status != PVE_STATUS_NOT_OPEN) continue;
    standing.status = PVE_STATUS_OPEN;
    captain.Send(SM_UPDATE_PVE_STATUS, {.instance_list = standing});
  }
}
// Moves the standing on after a battle. It isn't set back here: the highest storey is a maximum,
// and a defeat leaves a status of passed as it is.
static void Advance(Room& captain, const StdGlobalPVE& battle, const PROTO_MATCH::TReportPlayer& entry, bool hasWon) {
  const std::uint32_t waves = EnvironmentIn(entry, WARSHIP::EnemyRound),
                      storeys = DeedIn(entry, EReportField_Climbing_CompleteLayer);
  auto& standing = StandingIn(captain, battle);
  standing.CompleteLayer = std::max(standing.CompleteLayer, storeys);
  // EnemyRound counts the wave that is being fought, so it has to exceed OpenLevelNum: with 10
  // asked for, reaching wave 11 means that 10 were survived. For the other kinds the victory
  // decides.
  const bool isPassed = battle.PVEType == kRoutes ? int(waves) > battle.OpenLevelNum : hasWon;
  if (isPassed) standing.status = PVE_STATUS_PASS;
  captain.Send(SM_UPDATE_PVE_STATUS, {.instance_list = standing});
  if (isPassed) OpenWhatFollows(captain, battle);
}

// Sealed charts

const NumberName kOpened{"chart {0} is open"};
bool HasChart(Room& captain, const StdGlobalPVE& battle) { return captain.Number(kOpened, battle.Id); }
static void RefuseCoop(Room& room, std::uint32_t error) { room.Send(SCM_TEAMPVE_ERROR, {.Error = error}); }
// Opens a sealed chart, or does nothing if it is open already, so that calling it before every
// battle costs only once. Openings left are checked before the bill and taken off after it; a
// captain who can't pay loses none. ComeHome closes the chart again after a victory.
bool OpenChart(Room& captain, const StdGlobalPVE& battle) {
  if (HasChart(captain, battle)) return true;
  auto& openings = AttemptsAt(captain, kCharts);
  if (!openings.open_count) {
    RefuseCoop(captain, PROTO_ERROR::eError_PVE_CantOpen);
    return false;
  }
  const Bill chart{.items = {{std::uint32_t(battle.OpenItemId), std::uint32_t(battle.OpenItemNumb)}}};
  if (!PayBill(captain, chart, RefuseCoop)) return false;
  --openings.open_count;
  captain.Number(kOpened, battle.Id) = 1;
  captain.Send(SM_UPDATE_CHALLENGE, {.challenge_count = openings});
  return true;
}

// Teams

static Row<StdGlobalPVE> OpenBattle(Room& room, std::uint32_t id) {   // none: he has been told
  const auto battle = FindMetaData<StdGlobalPVE>(int(id));
  if (battle && StandingIn(room, *battle).status != PVE_STATUS_NOT_OPEN) return battle;
  RefuseCoop(room, PROTO_ERROR::eError_Team_NotOpenPVE);
  return {};
}
static void Create(Room& room, const TCSM_TEAMPVE_CREATE& ask) {
  const auto battle = OpenBattle(room, ask.InstanceStdID);
  if (!battle) return;
  // Only a founder who has no team yet pays for the chart. OpenChart tells him itself what is
  // lacking, hence no answer here when it fails.
  const bool needsChart = battle->PVEType == kCharts && !TeamOf(room, room.role);
  if (!needsChart || OpenChart(room, *battle)) FoundTeam(room, ask.InstanceStdID, 0);
}
static void Search(Room& room, const TCSM_TEAMPVE_SEARCH_TEAM& ask) {
  if (TeamOf(room, room.role) || !OpenBattle(room, ask.InstanceStdID)) return;
  // Sent before JoinAnyTeam, so that the client hears of the search before anything the joining
  // may bring.
  room.Send(SCM_TEAM_MEMBER_INFO, {.WarshipStdID = ask.WarshipStdID,
                                   .IsSearch = true,
                                   .PVEId = ask.InstanceStdID,
                                   .ReplaceShipType = ask.ReplaceShipType});
  JoinAnyTeam(room, ask.InstanceStdID, 0, ask.WarshipStdID, ask.ReplaceShipType);
}
// The numbers are drawn, not counted: at most 8 teams, and at most 5 seekers for each of the ship
// types 1 to 5.
static void CountSeekers(Room& room, const TCSM_TEAMPVE_SEARCH_NUM& ask) {
  TSCM_TEAMPVE_SEARCH_NUM answer{.InstanceStdID = ask.instancestdid, .TeamNum = std::uint32_t(gChance() % 9)};
  for (std::uint32_t type = 1; type <= 5; ++type)
    answer.ShipTypeNum.push_back(TSEARCHNUM{.shiptype = type, .num = std::uint32_t(gChance() % 6)});
  room.Send(SCM_TEAMPVE_SEARCH_NUM, answer);
}
// An entry means that a question is open for that team, even while nobody has agreed. Removing it
// ends the question, and answers that come later find nothing.
struct Calls {
  std::map<std::string, List<std::string>> agreed;   // by team that has been asked: who wants to sail
};
static void ChangeBattle(Room& room, const TCSM_TEAM_CHANGE_INSTANCE& ask) {
  const auto team = OfCaptain(room);
  if (!team || team->Team_Type != ETeamType_PVE) return;
  const auto now = GetMetaData<StdGlobalPVE>(int(team->Team_Mode)), next = OpenBattle(room, ask.InstanceID);
  if (!next) return;
  // The new battle has to be of the same kind, and charts can't be changed even for another chart,
  // since nothing on this path would open the new one.
  if (next->PVEType != now->PVEType || next->PVEType == kCharts)
    return RefuseCoop(room, PROTO_ERROR::eError_Team_NotSamePVE);
  team->Team_Mode = ask.InstanceID;
  // erase gives the number of entries removed, so the cancellation goes out only if a question was
  // open.
  if (room.State<Calls>().agreed.erase(team->TeamID))   // they were asked about another one
    TellAll(room, *team, SCM_TEAMPVE_BATTLECONFIRMCANCL);
  TellAll(room, *team, SCM_TEAM_CHANGE_INSTANCE, TSCM_TEAM_CHANGE_INSTANCE{.New_Instance = ask.InstanceID});
}

// Into battle

// Where no waves come: a leader, or a team that is as strong.
static List<Sailor> EnemiesOf(const StdGlobalPVE& battle, std::size_t team) {
  constexpr int kBossRank = 10;
  List<Sailor> enemies{{.name = ToText(GetMetaData<StdWarship>(battle.LoadingBossId)->name),
                        .ship = battle.LoadingBossId,
                        .rank = kBossRank}};
  if (battle.PVEType == kMasters)
    for (const Pair& pair : Muster(gChance, List<int>(team - 1), StarsOf(battle.LoadingBossId)))
      enemies.push_back(pair.sailors[1]);
  return enemies;
}
// Runs once for each captain's report, with the sortie as it was at departure. Festivals pay by
// the time held and end there: they touch neither attempts nor standings.
static void ComeHome(Room& captain, const Sortie& sortie, PROTO_MATCH::TReportPlayer& entry, bool hasWon) {
  const StdGlobalPVE& battle = *sortie.battle;
  if (battle.PVEType == kFestivals)
    return void(entry.PVEAwardItems = HeldOut(captain, EnvironmentIn(entry, WARSHIP::DefenTime), sortie.began));
  PaySortie(captain, sortie, entry, hasWon);
  Advance(captain, battle, entry, hasWon);
  if (hasWon && battle.PVEType == kWeekly) NoteLeaderBeaten(captain, std::uint32_t(battle.Id));
  // Only after PaySortie: while the chart counts as open, the prize is paid for it and UseAttempt
  // spares help_count. Closed any earlier, the owner would be treated as a helper.
  if (hasWon && battle.PVEType == kCharts) captain.Number(kOpened, battle.Id) = 0;
}
// Turns the agreed team into a mission. The sortie and the right to a prize are settled before it
// begins, stamina is burnt after it, since BurnAtSea needs the battle that BeginMission returns.
static void SailTogether(Room& room, const Ref<stTeam>& team) {
  const auto battle = GetMetaData<StdGlobalPVE>(int(team->Team_Mode));
  // The same message that calls a question off also ends it when they do sail.
  TellAll(room, *team, SCM_TEAMPVE_BATTLECONFIRMCANCL);
  Sortie sortie{.battle = battle, .began = room.time()};
  List<TeamMate> mates = MatesOf(room, *team);
  for (TeamMate& mate : mates) {
    if (!mate.isPlayed) continue;
    Room his = room.To(mate.role);
    // Settled at departure, because a victory marks the battle as passed. Helpers are thus still
    // paid for a newcomer whose own report came in before theirs.
    if (!HasPassed(his, *battle)) sortie.newcomers.push_back(mate.role);
    mate.mayWin = battle->PVEType == kFestivals || HasPrize(his, *battle);
  }
  const BattleKind kind = KindOf(*battle);
  Mission mission{.mode = kind.mode, .kind = kind.kind, .stage = std::uint32_t(battle->Id), .hasUsualPay = false};
  // The sortie is copied into the function here, so its newcomers must all have been added by now.
  mission.prize = [sortie](Room& home, PROTO_MATCH::TReportPlayer& entry, bool hasWon) {
    ComeHome(home, sortie, entry, hasWon);
  };
  // Kinds that come in waves get no enemies from here. A single enemy makes it a hunt, which
  // includes a lone captain against a master.
  if (!IsInWaves(kind.mode)) mission.fleets.enemies = EnemiesOf(*battle, team->Members.size());
  mission.fleets.isHunt = mission.fleets.enemies.size() == 1;
  mission.onOver = [room, team]() mutable {   // they come back unready
    // Captains whom nobody plays are ready again at once, as no one would confirm for them;
    // players have to do so anew.
    for (const auto& member : team->Members) SetReady(room, *team, *member, !IsPlayed(room, member->Role->RoleID));
  };
  SeaBattle& sea = BeginMission(room, mates, mission);
  if (battle->PVEType == kWeekly) NoteLeaderFought(room, *team, sea);
  for (const TeamMate& mate : mates) {
    if (!mate.isPlayed) continue;
    Room his = room.To(mate.role);
    BurnAtSea(sea, his, std::uint32_t(battle->CostStamina));
    if (battle->PVEType == kFestivals) BeginWatch(his, sea);
  }
}
// Takes one answer, from a player or from the timer of AskBeforeSailing. One refusal ends the
// question, an agreement ends it only when it was the last one missing. Without an open question
// the answer is dropped.
static void Hear(Room& room, const Ref<stTeam>& team, const std::string& role, bool isReady) {
  auto& agreed = room.State<Calls>().agreed;
  const auto call = agreed.find(team->TeamID);
  if (call == agreed.end()) return;
  TellAll(room, *team, SCM_TEAMPVE_BATTLECONFIRMINFO,
          TSCM_TEAMPVE_BATTLECONFIRMINFO{.roleid = role, .isready = isReady});
  if (isReady && !call->second.Contains(role)) call->second.push_back(role);
  // Names are compared, not numbers: if A, B and D agreed, D left and C joined, there are three
  // answers for three members, but C is still missing.
  const bool isComplete = std::ranges::all_of(   // somebody else may have agreed and left
      team->Members, [&](const auto& member) { return call->second.Contains(ToText(member->Role->RoleID)); });
  if (isReady && !isComplete) return;
  // Removed before they sail, so that a late answer can't send the team out twice. The iterator
  // must not be used after this.
  agreed.erase(call);
  const bool isAnyAway = AnyOf(team->Members, [&](const auto& member) { return IsAway(room, member->Role->RoleID); });
  isReady && !isAnyAway ? SailTogether(room, team) : TellAll(room, *team, SCM_TEAMPVE_BATTLECONFIRMCANCL);
}
void AskBeforeSailing(Room& room, const Ref<stTeam>& team) {
  constexpr std::uint32_t kPatience = 30;   // seconds
  // Replaces an earlier question of the same team together with the answers it had.
  room.State<Calls>().agreed[team->TeamID] = {};
  TellAll(room, *team, SCM_TEAMPVE_BATTLECONFIRM, TSCM_TEAMPVE_BATTLECONFIRM{.time = kPatience});
  // After 2 seconds the captain, who gave the order, and everyone whom nobody plays agree. A team
  // without other players sails at that moment.
  room.after(kBeforeSailing, [room, team]() mutable {
    // A copy, since the last Hear may already send the team to sea while this loop is still
    // running.
    const auto members = team->Members;
    for (const auto& member : members)
      if (member->IsCaptain || !IsPlayed(room, member->Role->RoleID)) Hear(room, team, member->Role->RoleID, true);
  });
}
// Only players need stamina. Having exactly the price is enough: at a cost of 10, 10 may sail and
// 9 may not. The error depends on whether it is the asker himself or one of his team.
static std::uint32_t WhoLacksFuel(Room& room, const stTeam& team, const StdGlobalPVE& battle) {   // an error; 0: nobody
  for (const auto& member : team.Members) {
    const std::string role = member->Role->RoleID;
    const std::uint32_t fuel = room.To(role).Kept(PROTO_STAMINA::SM_STAMINA).Value;
    if (IsPlayed(room, role) && int(fuel) < battle.CostStamina)
      return role == room.role ? PROTO_ERROR::eError_Stamina_Lack : PROTO_ERROR::eError_Team_MemberStaminaLack;
  }
  return 0;
}
static std::uint32_t WhoHasNoWatchLeft(Room& room, const stTeam& team) {
  for (const auto& member : team.Members) {
    const std::string role = member->Role->RoleID;
    if (!IsPlayed(room, role)) continue;
    Room his = room.To(role);
    if (!HasWatchLeft(his))
      return role == room.role ? PROTO_ERROR::eError_FestivalPVE_ChallengeNumIsZero
                               : PROTO_ERROR::eError_FestivalPVE_TeamMemberCanJoin;
  }
  return 0;
}
// The checks run from cheap to costly. Opening a chart may take items from him, so it comes after
// team size and stamina; the checks that follow concern other kinds only, so none of them can stop
// a team whose chart has just been paid for.
static void Start(Room& room, const TCSM_TEAMPVE_BATTLEENTER&) {
  const auto team = OfCaptain(room);
  if (!team) return;
  const auto battle = FindMetaData<StdGlobalPVE>(int(team->Team_Mode));
  if (!MaySail(room, *team)) return;
  if (!battle || int(team->Members.size()) < battle->MiniPlayerCount)
    return RefuseCoop(room, PROTO_ERROR::eError_PVE_PlayerCount_Lack);
  if (const std::uint32_t error = WhoLacksFuel(room, *team, *battle)) return RefuseCoop(room, error);
  if (battle->PVEType == kCharts && !OpenChart(room, *battle)) return;   // he has won with the last one
  const std::uint32_t error = battle->PVEType == kWeekly      ? WhoIsSpent(room, *team)
                              : battle->PVEType == kFestivals ? WhoHasNoWatchLeft(room, *team)
                                                              : 0;
  error ? RefuseCoop(room, error) : AskBeforeSailing(room, team);
}
static void AnswerQuestion(Room& room, const TCSM_TEAMPVE_BATTLECONFIRM& ask) {
  const auto team = TeamOf(room, room.role);
  const bool isOpen = team && room.State<Calls>().agreed.contains(team->TeamID);
  // If the question is gone, only the one who answered is told, so that his client closes it.
  isOpen ? Hear(room, team, room.role, ask.isready) : room.Send(SCM_TEAMPVE_BATTLECONFIRMCANCL);
}

// Messages from the client and what handles them. The handlers take the room of the one who sent
// it, and mostly refuse by a message of their own.
const Answers kCoop{{CM_ASK_PVE_INFO, TellBattles},         {CM_ASK_BUY_CHALLENGE, BuyAttempt},
                    {CSM_TEAMPVE_CREATE, Create},           {CSM_TEAMPVE_SEARCH_TEAM, Search},
                    {CSM_TEAMPVE_SEARCH_NUM, CountSeekers}, {CSM_TEAM_CHANGE_INSTANCE, ChangeBattle},
                    {CSM_TEAMPVE_BATTLEENTER, Start},       {CSM_TEAMPVE_BATTLECONFIRM, AnswerQuestion}};
const Events kCoopDays{{EachLogin, TellBattles}, {EachMorning, RenewAttempts}};
}
