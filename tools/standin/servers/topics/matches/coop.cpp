// Battles of a team against the computer: three attempts a day of each kind, more for money. Before they sail all are
// asked; whom nobody plays agrees.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEBuyChallege.h"
#include "tables/StdGlobalPVEType.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/activities/festival.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/matches/teams.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_GLOBAL_PVE;
using namespace PROTO_SOCIAL_TEAM;
using namespace PROTO_SOCIAL_TEAM_PVE;

namespace standin {
constexpr float kBeforeSailing = 2;   // seconds

// Attempts

static void RenewAttempts(Room& room) {
  auto& counts = room.Kept(SM_PVE_INFO).challenge_count;
  counts = {};
  for (const auto& type : EveryRow<StdGlobalPVEType>())
    counts.push_back(TChallengeCount{.group = std::uint32_t(type->Id),
                                     .count = std::uint32_t(type->DailyCount),
                                     .open_count = std::uint32_t(type->CanOpenCount)});
}
static void TellBattles(Room& room) {
  TSM_PVE_INFO& info = room.Kept(SM_PVE_INFO);
  if (info.instance_list.empty())
    for (const auto& battle : EveryRow<StdGlobalPVE>())
      info.instance_list.push_back(
          TINSTANCE{.InstanceStdID = std::uint32_t(battle->Id),
                    .status = battle->PreCopiesId > 0 ? PVE_STATUS_NOT_OPEN : PVE_STATUS_OPEN});
  if (info.challenge_count.empty()) RenewAttempts(room);
  room.Tell(SM_PVE_INFO);
}
static Ref<TChallengeCount> AttemptsAt(Room& room, std::uint32_t type) {
  return FindBy(room.Kept(SM_PVE_INFO).challenge_count, &TChallengeCount::group, type);
}
static void BuyAttempt(Room& room, const TCM_ASK_BUY_CHALLENGE& ask) {
  const auto attempts = AttemptsAt(room, ask.group);
  const auto type = GetMetaData<StdGlobalPVEType>(int(ask.group), false);
  const auto price = attempts ? GetMetaData<StdGlobalPVEBuyChallege>(int(attempts->buy_count) + 1, false)
                              : Row<StdGlobalPVEBuyChallege>();
  if (!price || !type || int(attempts->buy_count) >= type->CanBuyCount) return;
  const int currency = NumberedColumn(price, "CurrencyType", int(ask.group));
  if (currency < 0 ||
      !Pay(room, std::uint32_t(currency), std::uint32_t(NumberedColumn(price, "CurrencyCount", int(ask.group)))))
    return;
  ++attempts->count, ++attempts->buy_count;
  room.Send(SM_UPDATE_CHALLENGE, {.challenge_count = attempts});
}

// Teams

static void Create(Room& room, const TCSM_TEAMPVE_CREATE& ask) { FoundTeam(room, ask.InstanceStdID, 0); }
static void Search(Room& room, const TCSM_TEAMPVE_SEARCH_TEAM& ask) {
  if (TeamOf(room, room.role)) return;
  room.Send(SCM_TEAM_MEMBER_INFO, {.WarshipStdID = ask.WarshipStdID, .IsSearch = true, .PVEId = ask.InstanceStdID});
  JoinAnyTeam(room, ask.InstanceStdID, 0, ask.WarshipStdID);
}
static void CountSeekers(Room& room, const TCSM_TEAMPVE_SEARCH_NUM& ask) {
  TSCM_TEAMPVE_SEARCH_NUM answer{.InstanceStdID = ask.instancestdid, .TeamNum = std::uint32_t(gChance() % 9)};
  for (std::uint32_t type = 1; type <= 5; ++type)
    answer.ShipTypeNum.push_back(TSEARCHNUM{.shiptype = type, .num = std::uint32_t(gChance() % 6)});
  room.Send(SCM_TEAMPVE_SEARCH_NUM, answer);
}
static void ChangeBattle(Room& room, const TCSM_TEAM_CHANGE_INSTANCE& ask) {
  const auto team = OfCaptain(room);
  if (!team || team->Team_Type != ETeamType_PVE) return;
  team->Team_Mode = ask.InstanceID;
  TellAll(room, *team, SCM_TEAM_CHANGE_INSTANCE, TSCM_TEAM_CHANGE_INSTANCE{.New_Instance = ask.InstanceID});
}

// Into battle

struct Calls {
  std::map<std::string, List<std::string>> agreed;   // by team that has been asked: who wants to sail
};
static void UseAttempt(Room& his, const StdGlobalPVE& battle) {
  const auto attempts = AttemptsAt(his, std::uint32_t(battle.PVEType));
  if (!attempts || !attempts->count) return;
  --attempts->count;
  his.Send(SM_UPDATE_CHALLENGE, {.challenge_count = attempts});
}
// Where no waves come: a leader, or a team that is as strong.
static List<Sailor> EnemiesOf(const StdGlobalPVE& battle, std::size_t team) {
  constexpr int kMasters = 9, kBossRank = 10;   // PVEType
  List<Sailor> enemies{{.name = ToText(GetMetaData<StdWarship>(battle.LoadingBossId)->name),
                        .ship = battle.LoadingBossId,
                        .rank = kBossRank}};
  if (battle.PVEType == kMasters)
    for (const Pair& pair : Muster(gChance, List<int>(team - 1), StarsOf(battle.LoadingBossId)))
      enemies.push_back(pair.sailors[1]);
  return enemies;
}
static void SailTogether(Room& room, const Ref<stTeam>& team) {
  const auto battle = GetMetaData<StdGlobalPVE>(int(team->Team_Mode));
  TellAll(room, *team, SCM_TEAMPVE_BATTLECONFIRMCANCL);
  List<Room> captains;
  for (const auto& member : team->Members)
    if (IsPlayed(room, member->Role->RoleID)) captains.push_back(room.To(member->Role->RoleID));
  for (Room& his : captains) UseAttempt(his, *battle);
  const BattleKind kind = KindOf(*battle);
  Mission mission{.mode = kind.mode, .kind = kind.kind, .stage = kind.map};
  if (!IsInWaves(kind.mode)) mission.fleets.enemies = EnemiesOf(*battle, team->Members.size());
  BeginMission(room, MatesOf(room, *team), mission)
      .onEnd.push_back([room, team, battle, captains, began = room.now()](int) mutable {   // they come back unready
        constexpr int kFestival = 6;                                                       // PVEType
        const auto held = std::uint32_t(room.now() - began);
        for (Room& his : captains)
          if (battle->PVEType == kFestival) HeldOut(his, held);
        for (const auto& member : team->Members) SetReady(room, *team, *member, !IsPlayed(room, member->Role->RoleID));
      });
}
static void Hear(Room& room, const Ref<stTeam>& team, const std::string& role, bool isReady) {
  auto& agreed = room.State<Calls>().agreed;
  const auto call = agreed.find(team->TeamID);
  if (call == agreed.end()) return;
  TellAll(room, *team, SCM_TEAMPVE_BATTLECONFIRMINFO,
          TSCM_TEAMPVE_BATTLECONFIRMINFO{.roleid = role, .isready = isReady});
  if (isReady && !call->second.Contains(role)) call->second.push_back(role);
  const bool isComplete = call->second.size() >= team->Members.size();
  if (isReady && !isComplete) return;
  agreed.erase(call);
  isReady ? SailTogether(room, team) : TellAll(room, *team, SCM_TEAMPVE_BATTLECONFIRMCANCL);
}
void AskBeforeSailing(Room& room, const Ref<stTeam>& team) {
  constexpr std::uint32_t kPatience = 30;   // seconds
  room.State<Calls>().agreed[team->TeamID] = {};
  TellAll(room, *team, SCM_TEAMPVE_BATTLECONFIRM, TSCM_TEAMPVE_BATTLECONFIRM{.time = kPatience});
  room.after(kBeforeSailing, [room, team]() mutable {
    const auto members = team->Members;
    for (const auto& member : members)
      if (member->IsCaptain || !IsPlayed(room, member->Role->RoleID)) Hear(room, team, member->Role->RoleID, true);
  });
}
static void Start(Room& room, const TCSM_TEAMPVE_BATTLEENTER&) {
  const auto team = OfCaptain(room);
  if (!team) return;
  const auto battle = GetMetaData<StdGlobalPVE>(int(team->Team_Mode), false);
  if (const std::uint32_t error = WhatIsMissing(*team)) return room.Send(SCM_TEAMPVE_ERROR, {.Error = error});
  if (battle && int(team->Members.size()) >= battle->MiniPlayerCount) AskBeforeSailing(room, team);
}
static void AnswerQuestion(Room& room, const TCSM_TEAMPVE_BATTLECONFIRM& ask) {
  if (const auto team = TeamOf(room, room.role)) Hear(room, team, room.role, ask.isready);
}

const Answers kCoop{{CM_ASK_PVE_INFO, TellBattles},         {CM_ASK_BUY_CHALLENGE, BuyAttempt},
                    {CSM_TEAMPVE_CREATE, Create},           {CSM_TEAMPVE_SEARCH_TEAM, Search},
                    {CSM_TEAMPVE_SEARCH_NUM, CountSeekers}, {CSM_TEAM_CHANGE_INSTANCE, ChangeBattle},
                    {CSM_TEAMPVE_BATTLEENTER, Start},       {CSM_TEAMPVE_BATTLECONFIRM, AnswerQuestion}};
const Events kCoopDays{{EachLogin, TellBattles}, {EachMorning, RenewAttempts}};
}
