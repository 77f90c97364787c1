// The race: sign-up is always open. Whoever signs up is called to a fight soon, with four captains whom nobody plays.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/WARSHIP.h"
#include "tables/StdIndividualRace.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::race {
using namespace PROTO_INDIVIDUAL_RACE;
using PROTO_INDIVIDUAL_RACE::ELogType;
using PROTO_INDIVIDUAL_RACE::SM_ERROR;
using PROTO_INDIVIDUAL_RACE::TMember;

constexpr int kRace = 1;                                                             // of StdIndividualRace
constexpr float kUntilCall = 8, kBetweenCalls = 60, kUntilFight = 25, kMoment = 2;   // seconds

static Row<StdIndividualRace> Rules() { return GetMetaData<StdIndividualRace>(kRace); }
const NumberName kRaceStatus{"race"};   // EPlayerRaceStatus
static TIRPlayerStatus OwnStatus(Room& room) { return {.status = EPlayerRaceStatus(room.Number(kRaceStatus))}; }
// A race lasts one clock hour. At time 7300 it began at 7200 and ends at 10800. Any status but
// zero shows the race as running for him, else it shows as open for entry.
static TIRStatus Phase(Room& room) {
  constexpr std::int64_t kHour = 3600;
  const std::int64_t begin = room.time() / kHour * kHour;
  return {.status = room.Number(kRaceStatus) ? EGameStatus_Game : EGameStatus_Enter,
          .start_time = begin,
          .end_time = begin + kHour};
}
// The number is stored first, because both messages are built from it.
static void SetStatus(Room& room, EPlayerRaceStatus status) {
  room.Number(kRaceStatus) = status;
  room.Send(SM_UPDATE_RACE_STATUS, {.game_status = Phase(room)});
  room.Send(SM_UPDATE_PLAYER_STATUS, {.player_status = OwnStatus(room), .modify_time = std::uint32_t(room.time())});
}
static void Log(Room& room, ELogType type, const List<Text>& params = {}) {
  room.Send(SM_ADD_LOG, {.log = TLog{.create_time = room.time(), .type = std::uint32_t(type), .params = params}});
}

const NumberName kRaceHour{"hour of the race"};
// Runs every second, but gets past the exchange only when the hour differs from the stored one.
// Whoever refused a call keeps the waiver until then, and SignUp turns down any status but zero.
static void TurnHour(Room& room) {
  const std::int64_t hour = Phase(room).start_time;
  if (std::exchange(room.Number(kRaceHour), hour) == hour) return;
  if (room.Number(kRaceStatus) == EPlayerIRStatus_Waiver) SetStatus(room, EPlayerIRStatus_Null);   // of the last one
  room.Send(SM_UPDATE_RACE_STATUS, {.game_status = Phase(room)});
}

static void TellRace(Room& room) {
  room.Send(SM_INDIVIDUAL_RACE, {.game_status = Phase(room), .player_status = OwnStatus(room), .table_id = kRace});
  TSM_UPDATE_RANK_LIST ranks;
  // Stranger derives a captain from his number, so the podium shows the same three each time.
  for (std::uint32_t rank = 1; rank <= 3; ++rank) {
    const auto he = Stranger(8000 + rank);
    ranks.rank_list.push_back(
        TRankNode{.rank = rank,
                  .role_list = {TRankRole{
                      .role_id = he.role_id, .role_name = he.name, .svr_name = "S1", .vip_level = he.vip_level}}});
  }
  room.Send(SM_UPDATE_RANK_LIST, ranks);
}
static void TellCredit(Room& room) { room.Send(SM_CREDIT_VALUE, {.credit_value = 100}); }

const NumberName kSignUps{"sign-ups for the race"};
static void Call(Room& room, std::int64_t signUp) {   // until he answers: he may be away, or at sea
  // A call still pending from an older sign-up stops here. If he signed up as number 1, refused,
  // and signed up again as number 2, the timer that holds 1 no longer matches. Without the number,
  // two chains of calls would run side by side.
  if (room.Number(kRaceStatus) != EPlayerIRStatus_EnterSucc || room.Number(kSignUps) != signUp) return;
  // While he is busy only the invitation is left out. The next call is set all the same, so he is
  // asked again a minute later.
  if (!IsBusy(room))
    room.Send(SM_IR_FIGHT_INVITE, {.player_status = OwnStatus(room),
                                   .cur_circle_cnt = 1,
                                   .invite_time = std::uint32_t(room.time()),
                                   .table_id = kRace});
  room.after(kBetweenCalls, [room, signUp]() mutable { Call(room, signUp); });
}
static void SignUp(Room& room) {
  if (room.Number(kRaceStatus)) return room.Send(SM_ERROR, {.Error = PROTO_ERROR::eError_ESports_StatusCannotOperate});
  const auto rules = Rules();
  // An item count of zero makes the race free. If he can't pay, he keeps his status and no call is
  // set.
  if (rules->ItemCount && !TakeAll(room, {{std::uint32_t(rules->CurrencyItemId), std::uint32_t(rules->ItemCount)}}))
    return;
  SetStatus(room, EPlayerIRStatus_EnterSucc);
  Log(room, LogType_FirstRoundWait);
  // The number is raised as the timer is made, so this timer holds the newest one and all older
  // ones are out of date.
  room.after(kUntilCall, [room, signUp = ++room.Number(kSignUps)]() mutable { Call(room, signUp); });
}
static void GivePennants(Room& room) {   // for his first races
  Give(room, std::uint32_t(Rules()->CurrencyItemId), 5);
}
static void GivePennantsBack(Room& room) {
  Give(room, std::uint32_t(Rules()->CurrencyItemId), std::uint32_t(Rules()->ItemCount));
}
const NumberName kRacesAtSea{"races that go on"};
// Setting the count to zero while reading it means that one race at sea is paid back once, however
// often this is called.
static void ReturnRace(Room& room) {   // that ended without him
  if (std::exchange(room.Number(kRacesAtSea), 0)) GivePennantsBack(room);
}
// Clears his status and pays back unless it was zero or a waiver, since Refuse has already
// returned the pennants for that. The count of races at sea is cleared as well, so that ReturnRace
// can't pay a second time.
static void ReturnPennants(Room& room) {   // his race ended with the servers, or never began
  const std::int64_t status = std::exchange(room.Number(kRaceStatus), 0);
  room.Number(kRacesAtSea) = 0;
  if (status && status != EPlayerIRStatus_Waiver) GivePennantsBack(room);
}
// Counts only while he is being called. A refusal that comes after he has accepted changes nothing
// and pays nothing back.
static void Refuse(Room& room) {   // the call may have come under his finger
  if (room.Number(kRaceStatus) != EPlayerIRStatus_EnterSucc) return;
  GivePennantsBack(room);
  SetStatus(room, EPlayerIRStatus_Waiver);
}

// The team of a fight

struct RaceTeam {
  std::map<std::string, TSM_IR_MATCH_TEAM_INFO> teams;   // by player
};
// Creates an empty team for a player who has none yet, so callers may ask before any race. Its
// member list is then empty.
static TSM_IR_MATCH_TEAM_INFO& Team(Room& room) { return room.State<RaceTeam>().teams[room.role]; }
static TMember MemberFrom(const Profile& page) {
  return {.RoleId = page.ID,
          .Name = page.Name,
          .HeadIcon = page.HeadIcon,
          .LadderScore = page.LadderScore,
          .Level = page.Level,
          .MilitaryRank = page.MilitaryRank,
          .VipLevel = page.VipLevel,
          .Ladder_type = 1};
}
// Finds the ship's column in the rules and takes the skill groups from the same column. The search
// ends at column 10 at the latest, whether or not that one holds the ship.
static void ChooseShip(Room& room, const Ref<TMember>& member, std::uint32_t ship, std::uint32_t skills) {
  int column = 1;
  while (column < 10 && NumberedColumn(Rules(), "WarshipId", column) != int(ship)) ++column;
  const int first = NumberedColumn(Rules(), "SkillGoupA", column),
            second = NumberedColumn(Rules(), "SkillGoupB", column);
  member->WarshipId = ship;
  // The asked skills count only if they are the column's second group. Anything else, such as the
  // 0 that is passed for the computer's captains, gives the first group.
  member->SkillGroupId = int(skills) == second ? skills : std::uint32_t(first);
  room.Send(SM_UPDATE_IRF_WARSHIP,
            {.RoleId = member->RoleId, .WarshipId = member->WarshipId, .SkillGroupId = member->SkillGroupId});
}
// Wraps any number into columns 1 to 10. The four mates ask with 3, 6, 9 and 12 and get columns 4,
// 7, 10 and 3, so no two share a column.
static std::uint32_t ShipInColumn(std::uint32_t column) {
  return std::uint32_t(NumberedColumn(Rules(), "WarshipId", int(column % 10) + 1));
}
static void TellState(Room& room, ETeamStatus status) {
  auto& team = Team(room);
  team.status = status;
  team.status_modify_time = std::uint32_t(room.time());
  room.Send(SM_UPDATE_IRM_TEAM_STATUS, {.status = status, .status_modify_time = team.status_modify_time});
}
static void CountRace(Room& room, bool hasWon) {
  AddPoints(room, PROTO_RANKING::eRankingType_IndividualRace_RankRaward, hasWon ? 20 : -10);
}
static void Fight(Room& room) {
  if (IsBusy(room)) {
    // Must come before the status is set to null, because ReturnPennants reads the status to
    // decide whether he gets anything back.
    ReturnPennants(room);
    SetStatus(room, EPlayerIRStatus_Null);
    return room.Send(SM_REMOVE_IR_MATCH_TEAM, {.teamId = Team(room).teamId});
  }
  // Hides the constant of the same name above, which is the row of the rules and not the kind of
  // battle.
  constexpr std::uint32_t kRace = 9;   // EMATCH_TYPE
  List<TeamMate> captains;
  for (const auto& member : Team(room).member)
    captains.push_back({.role = member->RoleId,
                        .name = member->Name,
                        .ship = int(member->WarshipId ? member->WarshipId : ShipInColumn(0)),
                        .rank = 8,
                        .isPlayed = IsPlayed(room, member->RoleId),
                        .isLent = true});
  TellState(room, ETeamStatus_Fighting);
  SetStatus(room, EPlayerIRStatus_InFighting);
  SeaBattle& battle = SailTogether(
      room, captains, {.kind = kRace},
      [room](int) mutable {
        SetStatus(room, EPlayerIRStatus_Null);   // he may sign up once more
        Log(room, LogType_RoundEnd, {"1", "5"});
        room.Send(SM_REMOVE_IR_MATCH_TEAM, {.teamId = Team(room).teamId});
      },
      true, [](Room& home, PROTO_MATCH::TReportPlayer&, bool hasWon) { CountRace(home, hasWon); });
  battle.onOver.push_back([room, &battle]() mutable {
    // Accept puts the player first in the team, so captain 0 is he. If he left before the end, the
    // race counts as lost and costs him 10 points.
    if (battle.Captains()[0].hasLeft) CountRace(room, false);
  });
  // Ties the battle to his count of races at sea, with ReturnRace as the way to pay him back.
  CountAtSea(battle, room, room.Number(kRacesAtSea), ReturnRace);
}
static void Accept(Room& room) {
  // A second tap on the invitation ends here, since the first has already moved the status on.
  // Otherwise two fights would be set.
  if (room.Number(kRaceStatus) != EPlayerIRStatus_EnterSucc) return;
  // The time of change is set back, so that the full ready time from there ends when the fight
  // begins. If the rules gave 60 seconds and it were 1000 now, the change would be dated 965, and
  // 965 plus 60 is 1025, which is 25 seconds from now.
  auto& team = Team(room) = {.teamId = "race-" + room.role, .status = ETeamStatus_Ready};
  // The rules give them longer; here nobody waits for others.
  team.status_modify_time = std::uint32_t(room.time() - Rules()->FightReadyTime + std::int64_t(kUntilFight));
  // He must be the first member: Fight takes captain 0 for the player.
  team.member.push_back(MemberFrom(ProfileOf(room)));
  for (std::uint32_t i = 0; i < 4; ++i) team.member.push_back(MemberFrom(ProfileOf(Stranger(7900 + i))));
  SetStatus(room, EPlayerIRStatus_ReadyGame);
  room.Send(SM_IR_MATCH_TEAM_INFO, team);
  // The mates choose one after another, 2, 4, 6 and 8 seconds from now, all well before the fight
  // begins at 25.
  for (std::uint32_t i = 1; i < 5; ++i)
    room.after(kMoment * float(i), [room, i]() mutable {
      if (Team(room).member.size() > i) ChooseShip(room, Team(room).member[i], ShipInColumn(3 * i), 0);
    });
  room.after(kUntilFight, [room]() mutable { Fight(room); });
}
// A choice counts only while the team is ready. Fight changes that state before it sails, so a
// late choice can't differ from the ship already sent to sea. Without a team no member is found,
// and nothing happens.
static void Choose(Room& room, const TCM_SELECT_IRF_WARSHIP& ask) {
  const auto self = FindBy(Team(room).member, &TMember::RoleId, room.role);
  if (self && Team(room).status == ETeamStatus_Ready) ChooseShip(room, self, ask.WarshipId, ask.SkillGroupId);
}
static void Talk(Room& room, const TCM_IRM_TEAM_CHAT& ask) {
  room.Send(SM_IRM_TEAM_CHAT, {.RoleId = room.role, .Name = NameOf(room), .Chat_Text = ask.Chat_Text});
}
static void Speak(Room&, const TCM_IRM_TEAM_VOICE&) {}   // the others of his team are the computer's
static void Ignore(Room&) {}

const Answers kRaceAnswers{{CM_ASK_CREDIT_VALUE, TellCredit}, {CM_ASK_INDIVIDUAL_RACE, TellRace},
                           {CM_ASK_JOIN_IRACE, SignUp},       {CM_ACCEPT_IRF_INVITE, Accept},
                           {CM_REFUSE_IRF_INVITE, Refuse},    {CM_SELECT_IRF_WARSHIP, Choose},
                           {CM_IRM_TEAM_CHAT, Talk},          {CM_IRM_TEAM_VOICE, Speak},
                           {CM_OPEN_IR_UI, Ignore},           {CM_CLOSE_IR_UI, Ignore}};
const Contests kRacers{
    {.type = PROTO_RANKING::eRankingType_IndividualRace_RankRaward, .best = 640, .end = EndOfWeek, .letter = 40}};
// A status left from before a start would bar him from signing up, so EachStart clears it and pays
// him back. The turn of the hour is looked for every second.
const Events kNewcomers{{FirstLogin, GivePennants}, {EachStart, ReturnPennants}, {EachSecond, TurnHour}};
}
