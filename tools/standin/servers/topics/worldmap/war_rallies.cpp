// Gatherings on the world map: one is called each minute, for one country after the other. Who joins sails with it.
#include "data/global/records.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP;
using PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;

namespace standin {
constexpr std::uint32_t kSecondsToGather = 120, kDefence = 1, kFreeADay = 2, kPaidADay = 5;
constexpr std::size_t kMost = 8;

static List<Ref<TFightGroup>>& Rallies(Room& war) { return war.Kept(SCM_SLGWAR_FIGHTGROUP_LIST).FightGroups; }
static void Refuse149(Room& captain) {
  captain.Send(SCM_SLGWAR_FIGHTGROUP_ERROR, {.Error = PROTO_ERROR::eError_Warship_ParameteError});
}

const NumberName kRallyCountry{"country of {0}"};
// Those of the own country are shown.
static bool IsOurs(Room& captain, const TFightGroup& rally) {
  Room war = WarOf(captain);
  return std::uint32_t(war.Number(kRallyCountry, rally.FightGroupID)) == CountryOf(captain);
}
template <class Body>
static void TellOurs(Room& war, const TFightGroup& rally, FromServer<Body> command,
                     const std::type_identity_t<Body>& body) {
  for (const std::string& role : Lookers(war)) {
    Room captain = war.To(role);
    if (IsOurs(captain, rally)) captain.Send(command, body);
  }
}

const NumberName kRallies{"rallies"};
static TFightGroup NewRally(Room& war, std::uint32_t country, std::uint32_t grid, std::uint32_t type,
                            std::uint32_t action) {
  const std::int64_t number = ++war.Number(kRallies);
  const std::string id = Format("rally-{0}", number);
  war.Number(kRallyCountry, id) = country;
  return {.FightGroupID = id,
          .Type = type,
          .FleetID = "",
          .OriginatTime = std::uint32_t(war.time()),
          .Action = action,
          .TarGridID = grid,
          .PlayerNum = 1,
          .MinPlayerNum = 2,
          .MaxPlayerNum = 5,
          .EndTime = std::uint32_t(war.time() + kSecondsToGather),
          .MapTeamID = id};
}

static void Remove(Room& war, const Ref<TFightGroup>& rally) {
  const TFightGroup gone = *rally;
  for (auto& [captain, team] : OwnTeamsIn(war, gone.MapTeamID)) {
    team->Status = kWaits, team->MapTeamID = "";
    TellTeam(captain, team);
  }
  RemoveBy(Rallies(war), &TFightGroup::FightGroupID, gone.FightGroupID);
  TellOurs(war, gone, SCM_SLGWAR_FIGHTGROUP_REMOVE, {.FightGroupID = gone.FightGroupID});
  war.numbers->erase("country of " + ToText(gone.FightGroupID));
}

static void Depart(Room& war, const Ref<TFightGroup>& rally) {
  const TFightGroup gone = *rally;
  const std::uint32_t country = std::uint32_t(war.Number(kRallyCountry, gone.FightGroupID));
  for (auto& [captain, team] : OwnTeamsIn(war, gone.MapTeamID)) {
    team->Status = kMoves, team->Action = gone.Action == kDefence ? kStation : kAttack;
    TellTeam(captain, team);
  }
  RemoveBy(Rallies(war), &TFightGroup::FightGroupID, gone.FightGroupID);
  TellOurs(war, gone, SCM_SLGWAR_FIGHTGROUP_DEPART,
           {.FightGroupID = gone.FightGroupID, .DepartTime = std::uint32_t(war.time())});
  war.numbers->erase("country of " + ToText(gone.FightGroupID));
  SetOut(war, gone.MapTeamID, CapitalOf(country), gone.TarGridID, country, gone.Action == kDefence ? kStation : kAttack,
         gone.OriginatorName, 1);
}

void GoOnGathering(Room& war) {
  const auto all = Rallies(war);
  for (const auto& rally : all)
    if (rally->EndTime <= war.time()) Depart(war, rally);
  if (war.time() % 60 || all.size() >= kMost) return;
  const std::uint32_t number = std::uint32_t(war.Number(kRallies)), country = 1 + number % 6;
  const Cell home = SLGWarMapDataIdToPos(int(CapitalOf(country)));
  const std::uint32_t goal =
      std::uint32_t(SLGWarMapPosToDataId({std::clamp(home.x + int(number * 5 % 19) - 9, 1, kMapSide),
                                          std::clamp(home.y + int(number * 7 % 17) - 8, 1, kMapSide)}));
  const auto he = Stranger(number % 40);
  TFightGroup rally = NewRally(war, country, goal, number % 2, GridOf(war, goal).CountryID == country ? kDefence : 0);
  rally.Originator = he.role_id, rally.OriginatorName = he.name, rally.FleetName = NameOfFleet(number % 9);
  rally.PlayerNum = 1 + number % 2;
  Rallies(war).push_back(rally);
  TellOurs(war, rally, SCM_SLGWAR_FIGHTGROUP_APPEND, {.FightGroup = rally});
}

// What clients ask

static void TellRallies(Room& captain) {
  Room war = WarOf(captain);
  captain.Send(SCM_SLGWAR_FIGHTGROUP_LIST,
               {.FightGroups = Where(Rallies(war), [&](const auto& rally) { return IsOurs(captain, *rally); })});
}
const NumberName kFreeRallies{"free rallies"};
const NumberName kPaidRallies{"paid rallies"};
static bool HasTeamIn(Room& captain, const TFightGroup& rally) {
  return FindBy(TeamsOf(captain), &TSLGWarTeam::MapTeamID, rally.MapTeamID) != nullptr;
}
static void TellOwnRally(Room& captain) {
  Room war = WarOf(captain);
  TSCM_SLGWAR_FIGHTGROUP_INFO info{.FightGroupFreeNum = std::uint32_t(captain.Number(kFreeRallies)),
                                   .FightGroupPayNum = std::uint32_t(captain.Number(kPaidRallies))};
  for (const auto& rally : Rallies(war))
    if (HasTeamIn(captain, *rally)) info.FightGroups.push_back(rally->FightGroupID);
  captain.Send(SCM_SLGWAR_FIGHTGROUP_INFO, info);
}

static bool AddTeams(Room& captain, const Ref<TFightGroup>& rally, const List<Text>& ids) {
  bool hasJoined = false;
  for (const Text& id : ids)
    if (const auto team = FindBy(TeamsOf(captain), &TSLGWarTeam::TeamID, id);
        team && (team->Status == kWaits || team->Status == kStationed)) {
      LeaveGrid(captain, team);
      team->Status = kGathers, team->MapTeamID = rally->MapTeamID;
      TellTeam(captain, team);
      hasJoined = true;
    }
  return hasJoined;
}
static void Start(Room& captain, const TCSM_SLGWAR_FIGHTGROUP_START& ask) {
  Room war = WarOf(captain);
  std::int64_t& free = captain.Number(kFreeRallies);
  std::int64_t& paid = captain.Number(kPaidRallies);
  if (!IsGridInMap(SLGWarMapDataIdToPos(int(ask.TargetGridID))) || (free >= kFreeADay && paid >= kPaidADay))
    return Refuse149(captain);
  const auto self = WarRoleOf(captain);
  Ref<TFightGroup> rally = NewRally(war, CountryOf(captain), ask.TargetGridID, ask.Type, ask.Action);
  rally->Originator = self.RoleID, rally->OriginatorName = self.Name, rally->FleetName = self.FleetName;
  if (!AddTeams(captain, rally, ask.TeamID) && ask.Action != kDefence) return Refuse149(captain);
  ++(free < kFreeADay ? free : paid);
  Rallies(war).push_back(rally);
  TellOurs(war, *rally, SCM_SLGWAR_FIGHTGROUP_APPEND, {.FightGroup = rally});
  TellOwnRally(captain);
}
static bool IsIn(Room& captain, const TFightGroup& rally) {   // who called it is, with or without a team
  return captain.role == ToText(rally.Originator) || HasTeamIn(captain, rally);
}
static void TellPlayers(Room& war, const Ref<TFightGroup>& rally, int more) {
  rally->PlayerNum = std::uint32_t(std::max(int(rally->PlayerNum) + more, 1));
  TellOurs(war, *rally, SCM_SLGWAR_FIGHTGROUP_UPDATE_MAPTEAM,
           {.FightGroupID = rally->FightGroupID, .PlayerNum = rally->PlayerNum});
}
static void Join(Room& captain, const TCSM_SLGWAR_FIGHTGROUP_JOIN& ask) {
  Room war = WarOf(captain);
  const auto rally = FindBy(Rallies(war), &TFightGroup::FightGroupID, ask.FightGroupID);
  const bool wasIn = rally && IsIn(captain, *rally);
  if (!rally || (!wasIn && rally->PlayerNum >= rally->MaxPlayerNum) || !AddTeams(captain, rally, ask.TeamID))
    return Refuse149(captain);
  TellPlayers(war, rally, wasIn ? 0 : 1);
  TellOwnRally(captain);
}
static void LetGo(Room& war, const Text& id, const List<Text>& teams) {
  const auto rally = FindBy(Rallies(war), &TFightGroup::FightGroupID, id);
  if (!rally) return;
  int left = 0;
  for (auto& [captain, team] : OwnTeamsIn(war, rally->MapTeamID))
    if (AnyOf(teams, [&](const Text& one) { return ToText(one) == ToText(team->TeamID); })) {
      team->Status = kWaits, team->MapTeamID = "";
      left += !IsIn(captain, *rally);
      TellTeam(captain, team);
      TellOwnRally(captain);
    }
  TellPlayers(war, rally, -left);
}
static void Quit(Room& captain, const TCSM_SLGWAR_FIGHTGROUP_QUIT& ask) {
  Room war = WarOf(captain);
  LetGo(war, ask.FightGroupID, ask.TeamID);
}
static Ref<TFightGroup> OwnRally(Room& captain, const Text& id) {   // none: he was refused
  Room war = WarOf(captain);
  const auto rally = FindBy(Rallies(war), &TFightGroup::FightGroupID, id);
  if (rally && ToText(rally->Originator) == captain.role) return rally;
  Refuse149(captain);
  return nullptr;
}
static void Kick(Room& captain, const TCSM_SLGWAR_FIGHTGROUP_KICK& ask) {
  Room war = WarOf(captain);
  if (OwnRally(captain, ask.FightGroupID)) LetGo(war, ask.FightGroupID, ask.TeamID);
}
static void Cancel(Room& captain, const TCSM_SLGWAR_FIGHTGROUP_CANCEL& ask) {
  Room war = WarOf(captain);
  if (const auto rally = OwnRally(captain, ask.FightGroupID)) Remove(war, rally);
}
static void DepartNow(Room& captain, const TCSM_SLGWAR_FIGHTGROUP_DEPART& ask) {
  Room war = WarOf(captain);
  if (const auto rally = OwnRally(captain, ask.FightGroupID)) Depart(war, rally);
}
static void BeginRallyDay(Room& captain) { captain.Number(kFreeRallies) = captain.Number(kPaidRallies) = 0; }

const Answers kWarRallies{{CSM_SLGWAR_FIGHTGROUP_START, Start},      {CSM_SLGWAR_FIGHTGROUP_LIST, TellRallies},
                          {CSM_SLGWAR_FIGHTGROUP_JOIN, Join},        {CSM_SLGWAR_FIGHTGROUP_QUIT, Quit},
                          {CSM_SLGWAR_FIGHTGROUP_CANCEL, Cancel},    {CSM_SLGWAR_FIGHTGROUP_KICK, Kick},
                          {CSM_SLGWAR_FIGHTGROUP_DEPART, DepartNow}, {CSM_SLGWAR_FIGHTGROUP_INFO, TellOwnRally}};
const Events kRallyDays{{EachMorning, BeginRallyDay}};
}
