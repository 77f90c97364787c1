// Gatherings on the world map: one is called each minute, for one country after the other. Who joins sails with it.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "tables/StdSLGWarParam.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"
using namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP;
using PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;

namespace standin {
// Keeps the rallies of the war room from call to end. GoOnGathering is the clock: it lets those
// whose time is over depart, lets strangers join the captains' ones and on the full minute calls
// one for strangers; the handlers further down do what clients ask. A rally lives in two places,
// as a TFightGroup in the kept list and as numbers under its id, while own teams point to it by
// MapTeamID. Depart turns it into a march under the same id, Remove ends it and frees the teams.
constexpr std::uint32_t kSecondsToGather = 120, kDefence = 1, kFreeADay = 2, kPaidADay = 5, kMostPlayers = 5;
constexpr std::size_t kMost = 8;

static List<Ref<TFightGroup>>& Rallies(Room& war) { return war.Kept(SCM_SLGWAR_FIGHTGROUP_LIST).FightGroups; }
static void Refuse149(Room& captain, std::uint32_t error = PROTO_ERROR::eError_SLGWar_InvalidGroupID) {
  captain.Send(SCM_SLGWAR_FIGHTGROUP_ERROR, {.Error = error});
}

// Bit i stands for the stranger with the number of the rally plus i: in rally-12, 0b101 means 12
// and 14. The wait is the last half minute that SomebodyJoins has answered.
const NumberName kRallyCountry{"country of {0}"}, kRallyStrangers{"strangers in {0}"},   // a bit for each
    kRallyWaited{"waited in {0}"};                                                       // half minutes
std::uint32_t CountryOfRally(Room& war, const std::string& rally) {
  return std::uint32_t(war.Number(kRallyCountry, rally));
}
static std::uint32_t FirstStranger(const std::string& rally) { return ParseOrZero<std::uint32_t>(rally.substr(6)); }
List<std::uint32_t> StrangersIn(Room& war, const std::string& rally) {
  List<std::uint32_t> numbers;
  for (std::uint32_t i = 0; i < kMostPlayers; ++i)
    if (war.Number(kRallyStrangers, rally) >> i & 1) numbers.push_back(FirstStranger(rally) + i);
  return numbers;
}
// A number kept in the war room under a rally's id must be named in this list, or it stays behind
// when the rally has gone.
void ForgetRally(Room& war, const std::string& rally) {
  for (const NumberName* name : {&kRallyCountry, &kRallyStrangers, &kRallyWaited})
    war.numbers->erase(Format(name->words, rally));
}
// Those of the own country are shown.
static bool IsOurs(Room& captain, const TFightGroup& rally) {
  // Rests on the country noted under the id, so whoever tells of a rally must do it before
  // ForgetRally.
  Room war = WarOf(captain);
  return CountryOfRally(war, rally.FightGroupID) == CountryOf(captain);
}
// type_identity_t keeps the body out of deduction: Body comes from the command alone, and callers
// may pass a plain {...}.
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
  // PlayerNum begins with 1 for the caller, even if he sends no team. MapTeamID equals the id, so
  // teams, march and numbers are found by one name.
  return {.FightGroupID = id,
          .Type = type,
          .FleetID = "",
          .OriginatTime = std::uint32_t(war.time()),
          .Action = action,
          .TarGridID = grid,
          .PlayerNum = 1,
          .MinPlayerNum = 2,
          .MaxPlayerNum = kMostPlayers,
          .EndTime = std::uint32_t(war.time() + kSecondsToGather),
          .MapTeamID = id};
}

static void Remove(Room& war, const Ref<TFightGroup>& rally) {
  const TFightGroup gone = *rally;
  for (auto& [captain, team] : OwnTeamsIn(war, gone.MapTeamID)) {
    team->Status = kWaits;
    team->MapTeamID = "";
    TellTeam(captain, team);
  }
  RemoveBy(Rallies(war), &TFightGroup::FightGroupID, gone.FightGroupID);
  TellOurs(war, gone, SCM_SLGWAR_FIGHTGROUP_REMOVE, {.FightGroupID = gone.FightGroupID});
  // Last, because TellOurs needs the country of the rally to choose whom to tell.
  ForgetRally(war, gone.FightGroupID);
}

static void Depart(Room& war, const Ref<TFightGroup>& rally) {
  const TFightGroup gone = *rally;
  // A defence can be called without a team, and those who joined can quit. PlayerNum wouldn't show
  // it, as it never falls below 1.
  if (OwnTeamsIn(war, gone.MapTeamID).empty() && StrangersIn(war, gone.FightGroupID).empty()) {   // all have left it
    Remove(war, rally);
    return EndRallyFee(war, gone.FightGroupID, true);
  }
  const std::uint32_t country = CountryOfRally(war, gone.FightGroupID);
  for (auto& [captain, team] : OwnTeamsIn(war, gone.MapTeamID)) {
    team->Status = kMoves;
    team->Action = gone.Action == kDefence ? kStation : kAttack;
    TellTeam(captain, team);
  }
  // Only the list entry goes. Country and strangers stay noted under the id, because MapTeamOf
  // needs them to build the rally while it is under way.
  RemoveBy(Rallies(war), &TFightGroup::FightGroupID, gone.FightGroupID);
  TellOurs(war, gone, SCM_SLGWAR_FIGHTGROUP_DEPART,
           {.FightGroupID = gone.FightGroupID, .DepartTime = std::uint32_t(war.time())});
  Room caller = war.To(gone.Originator);
  // The march starts in the capital, wherever the teams stood before. Only a played caller has
  // boosts to speed it up.
  SetOut(war, gone.MapTeamID, CapitalOf(country), gone.TarGridID, country, gone.Action == kDefence ? kStation : kAttack,
         gone.OriginatorName, 1, IsPlayed(war, gone.Originator) ? PercentOf(caller, Boost::MapSpeed) : 0);
}

static void TellPlayers(Room& war, const Ref<TFightGroup>& rally, int more) {
  // Reckoned as int, since more can be negative: 1 player and -2 give 1, where an unsigned sum
  // would wrap round to a huge number.
  rally->PlayerNum = std::uint32_t(std::max(int(rally->PlayerNum) + more, 1));
  TellOurs(war, *rally, SCM_SLGWAR_FIGHTGROUP_UPDATE_MAPTEAM,
           {.FightGroupID = rally->FightGroupID, .PlayerNum = rally->PlayerNum});
}
static void SomebodyJoins(Room& war, const Ref<TFightGroup>& rally) {   // whom a captain has called
  constexpr std::uint32_t kEnough = 3, kEach = 30;                      // players; seconds
  // Whole half minutes since the call: after 75 seconds it is 2. A stranger comes at most once for
  // each of them, and none comes as long as three players are there.
  const std::int64_t waited = (war.time() - rally->OriginatTime) / kEach;
  std::int64_t& before = war.Number(kRallyWaited, rally->FightGroupID);
  if (!IsPlayed(war, rally->Originator) || rally->PlayerNum >= kEnough || waited <= before) return;
  before = waited;
  // The half minute chooses the bit: the first sets bit 0, the second bit 1. waited can't be 0
  // here, as it has just been greater than before.
  war.Number(kRallyStrangers, rally->FightGroupID) |= 1 << (waited - 1);
  TellPlayers(war, rally, 1);
}
void GoOnGathering(Room& war) {
  // A copy of the list, because Depart takes rallies out of the real one while the loop runs. The
  // limit below counts this copy, so those that have just left still count.
  const auto all = Rallies(war);
  for (const auto& rally : all) rally->EndTime <= war.time() ? Depart(war, rally) : SomebodyJoins(war, rally);
  if (war.time() % 60 || all.size() >= kMost) return;
  const std::uint32_t number = std::uint32_t(war.Number(kRallies)), country = 1 + number % 6;
  const Cell home = SLGWarMapDataIdToPos(int(CapitalOf(country)));
  // A place near the capital, up to 9 away in x and 8 in y, held within the map at its edges.
  // Number 7 gives 35 % 19 - 9 = 7 and 49 % 17 - 8 = 7.
  const std::uint32_t goal =
      std::uint32_t(SLGWarMapPosToDataId({std::clamp(home.x + int(number * 5 % 19) - 9, 1, kMapSide),
                                          std::clamp(home.y + int(number * 7 % 17) - 8, 1, kMapSide)}));
  const auto he = Stranger(number % 40);
  TFightGroup rally = NewRally(war, country, goal, number % 2, GridOf(war, goal).CountryID == country ? kDefence : 0);
  rally.Originator = he.role_id;
  rally.OriginatorName = he.name;
  rally.FleetName = NameOfFleet(number % 9);
  rally.PlayerNum = 1 + number % 2;
  // The bits must agree with PlayerNum: two players are 0b11, one is 1. With no bit set, Depart
  // would take the rally for an empty one.
  war.Number(kRallyStrangers, rally.FightGroupID) = rally.PlayerNum == 2 ? 0b11 : 1;
  Rallies(war).push_back(rally);
  TellOurs(war, rally, SCM_SLGWAR_FIGHTGROUP_APPEND, {.FightGroup = rally});
}

// What clients ask

static void TellRallies(Room& captain) {
  Room war = WarOf(captain);
  captain.Send(SCM_SLGWAR_FIGHTGROUP_LIST,
               {.FightGroups = Where(Rallies(war), [&](const auto& rally) { return IsOurs(captain, *rally); })});
}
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

static bool MayGather(const TSLGWarTeam& team) { return team.Status == kWaits || team.Status == kStationed; }
static bool AddTeams(Room& captain, const Ref<TFightGroup>& rally, const List<Text>& ids) {
  bool hasJoined = false;
  for (const Text& id : ids)
    if (const auto team = FindBy(TeamsOf(captain), &TSLGWarTeam::TeamID, id); team && MayGather(*team)) {
      // Before the status changes: LeaveGrid does nothing for a team that isn't stationed any
      // more, and the place would go on counting it.
      LeaveGrid(captain, team);
      team->Status = kGathers;
      team->MapTeamID = rally->MapTeamID;
      TellTeam(captain, team);
      hasJoined = true;
    }
  return hasJoined;
}
enum RallyFee : std::int64_t { kNoFee, kFreeRally, kPaidRally };   // the first ones of a day are free
static Bill PriceOfRally() {
  // The enum counts on from its fixed values: rows 55, 56 and 57 belong to payment in money, 49
  // and 50 to payment in items. A missing row reads as 0 and so leads to the items.
  enum { PaidWith = 55, Currency, Amount, Item = 49, Count };   // StdSLGWarParam
  const auto param = [](int id) {
    const auto row = FindMetaData<StdSLGWarParam>(id);
    return std::uint32_t(row ? row->Param : 0);
  };
  if (param(PaidWith) == 1) return {.money = {{param(Currency), param(Amount)}}, .items = {}};
  return {.money = {}, .items = {{param(Item), param(Count)}}};
}
static RallyFee PayForRally(Room& captain) {   // an attack; none: he was refused
  // First two free ones, then up to five paid ones, so seven attacks in a day.
  if (captain.Number(kFreeRallies) < kFreeADay) {
    ++captain.Number(kFreeRallies);
    return kFreeRally;
  }
  if (captain.Number(kPaidRallies) >= kPaidADay) {
    Refuse149(captain, PROTO_ERROR::eError_SLGWar_GroupDayMaxNum);
    return kNoFee;
  }
  if (!PayBill(captain, PriceOfRally(), Refuse)) return kNoFee;
  ++captain.Number(kPaidRallies);
  return kPaidRally;
}
const NumberName kRallyFee{"fee for {0}"};   // of who called it
static void EndFeeOf(Room& captain, const std::string& rally, bool isReturned) {
  // Taken out and erased in one go, so a second call for the same rally returns nothing twice.
  const std::int64_t fee = std::exchange(captain.Number(kRallyFee, rally), kNoFee);
  captain.numbers->erase(Format(kRallyFee.words, rally));
  if (!isReturned || fee == kNoFee) return;
  std::int64_t& today = captain.Number(fee == kFreeRally ? kFreeRallies : kPaidRallies);
  // Called before the morning and cancelled after it, the count may stand at 0 already; without
  // the limit it would become -1 and grant one rally too many.
  today = std::max<std::int64_t>(today - 1, 0);   // a new day may have begun
  const Bill price = fee == kPaidRally ? PriceOfRally() : Bill();
  for (const auto& [currency, amount] : price.money) Earn(captain, currency, amount);
  for (const auto& [item, count] : price.items) Give(captain, item, count);
  TellOwnRally(captain);
}
void EndRallyFee(Room& war, const std::string& rally, bool isReturned) {   // he may have withdrawn his own team since
  for (const std::string& role : war.roles()) {
    Room captain = war.To(role);
    EndFeeOf(captain, rally, isReturned);
  }
}
static void Start(Room& captain, const TCSM_SLGWAR_FIGHTGROUP_START& ask) {
  Room war = WarOf(captain);
  // The checks come before the fee, and nothing after PayForRally turns him away, so he doesn't
  // pay for a rally that isn't called.
  if (!IsGridInMap(SLGWarMapDataIdToPos(int(ask.TargetGridID))))
    return Refuse149(captain, PROTO_ERROR::eError_SLGWar_InvalidGridID);
  RallyFee fee = kNoFee;
  if (ask.Action != kDefence) {   // for a defence he may send his own team later
    const bool hasTeam = AnyOf(ask.TeamID, [&](const Text& id) {
      const auto team = FindBy(TeamsOf(captain), &TSLGWarTeam::TeamID, id);
      return team && MayGather(*team);
    });
    if (!hasTeam) return Refuse149(captain, PROTO_ERROR::eError_SLGWar_NotSelectTeam);
    fee = PayForRally(captain);
    if (fee == kNoFee) return;
  }
  const auto self = WarRoleOf(captain);
  Ref<TFightGroup> rally = NewRally(war, CountryOf(captain), ask.TargetGridID, ask.Type, ask.Action);
  rally->EndTime = rally->OriginatTime + Lowered(captain, Boost::GatherTime, kSecondsToGather);
  rally->Originator = self.RoleID;
  rally->OriginatorName = self.Name;
  rally->FleetName = self.FleetName;
  if (fee != kNoFee) captain.Number(kRallyFee, rally->FightGroupID) = fee;
  AddTeams(captain, rally, ask.TeamID);
  Rallies(war).push_back(rally);
  TellOurs(war, *rally, SCM_SLGWAR_FIGHTGROUP_APPEND, {.FightGroup = rally});
  TellOwnRally(captain);
}
static bool IsIn(Room& captain, const TFightGroup& rally) {   // who called it is, with or without a team
  return captain.role == ToText(rally.Originator) || HasTeamIn(captain, rally);
}
static void Join(Room& captain, const TCSM_SLGWAR_FIGHTGROUP_JOIN& ask) {
  Room war = WarOf(captain);
  const auto rally = FindBy(Rallies(war), &TFightGroup::FightGroupID, ask.FightGroupID);
  // Asked before AddTeams, which would make the answer yes for everybody it lets in.
  const bool wasIn = rally && IsIn(captain, *rally);
  // AddTeams comes last, since it already moves teams. Whoever is in may send further teams even
  // to a full rally, as he takes no new seat.
  if (!rally || !IsOurs(captain, *rally) || (!wasIn && rally->PlayerNum >= rally->MaxPlayerNum) ||
      !AddTeams(captain, rally, ask.TeamID))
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
      team->Status = kWaits;
      team->MapTeamID = "";
      // After his team is out: a captain counts as gone only with his last team. Of two that leave
      // together, the first adds 0 and the second 1. The caller stays counted even without a team.
      left += !IsIn(captain, *rally);
      TellTeam(captain, team);
      TellOwnRally(captain);
    }
  std::int64_t& strangers = war.Number(kRallyStrangers, id);
  for (const std::uint32_t number : StrangersIn(war, id))
    if (teams.Contains(Text(TeamOfStrangerIn(id, number)))) {
      // In rally-12 stranger 14 has bit 2, and just that one is cleared.
      strangers &= ~(1ll << (number - FirstStranger(id)));
      ++left;
    }
  TellPlayers(war, rally, -left);
}
static void Quit(Room& captain, const TCSM_SLGWAR_FIGHTGROUP_QUIT& ask) {
  Room war = WarOf(captain);
  const auto isHis = [&](const Text& id) { return bool(FindBy(TeamsOf(captain), &TSLGWarTeam::TeamID, id)); };
  // LetGo takes out whatever team it is told to, strangers' too, so the ids are cut down to his
  // own first.
  LetGo(war, ask.FightGroupID, Where(ask.TeamID, isHis));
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
  const auto rally = OwnRally(captain, ask.FightGroupID);
  if (!rally) return;
  // First Remove, then the fee: EndFeeOf tells the caller which rallies he is in, and this one
  // must no longer be among them.
  Remove(war, rally);
  EndRallyFee(war, ask.FightGroupID, true);
}
// Once the time is over, everybody who looks at it asks; the first of them lets it go.
static void DepartNow(Room& captain, const TCSM_SLGWAR_FIGHTGROUP_DEPART& ask) {
  Room war = WarOf(captain);
  const auto rally = FindBy(Rallies(war), &TFightGroup::FightGroupID, ask.FightGroupID);
  if (!rally) return;
  // Before the end only the caller may let it go, and OwnRally refuses the others.
  if (rally->EndTime <= war.time() || OwnRally(captain, ask.FightGroupID)) Depart(war, rally);
}
static void BeginRallyDay(Room& captain) { captain.Number(kFreeRallies) = captain.Number(kPaidRallies) = 0; }

const Answers kWarRallies{{CSM_SLGWAR_FIGHTGROUP_START, Start},      {CSM_SLGWAR_FIGHTGROUP_LIST, TellRallies},
                          {CSM_SLGWAR_FIGHTGROUP_JOIN, Join},        {CSM_SLGWAR_FIGHTGROUP_QUIT, Quit},
                          {CSM_SLGWAR_FIGHTGROUP_CANCEL, Cancel},    {CSM_SLGWAR_FIGHTGROUP_KICK, Kick},
                          {CSM_SLGWAR_FIGHTGROUP_DEPART, DepartNow}, {CSM_SLGWAR_FIGHTGROUP_INFO, TellOwnRally}};
const Events kRallyDays{{EachMorning, BeginRallyDay}};
// Both times go to sooner, the call as well as the end, since SomebodyJoins counts its half
// minutes from the call.
const SharedWorks kGathering{[](Room& anyone, const Sooner& sooner) {
  Room war = WarOf(anyone);
  for (const auto& rally : Rallies(war)) {
    sooner(rally->OriginatTime);
    sooner(rally->EndTime);
  }
}};
}
