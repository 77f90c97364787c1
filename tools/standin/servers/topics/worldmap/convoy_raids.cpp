// Convoys of the computer's captains, for a raid; some of them raid his.
#include "data/global/records.h"
#include "data/prices/shops.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSLGCargo.h"
#include "tables/StdSLGEscortLevel.h"
#include "tables/StdSLGEscortParam.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/worldmap/convoys.h"
#include "tools/standin/servers/topics/worldmap/map_fights.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/made_names.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_ERROR;
using namespace PROTO_SOCIAL_SLG_ESCORT;

namespace standin {
// Makes up convoys for the captain to raid, fights out his raids, and lets the computer's captains
// raid his convoys. The prey stands in the kept SCM_ESCORT_PLUNDERLIST, which TellPrey tidies and
// fills before it is sent; clearing it and calling TellPrey is how new prey is found. The day's
// counters are in SCM_ESCORT_INFO and set both prices and limits. Raids in either direction
// compare strengths, remember the fight and end in Report, which keeps a record and sends it.
static Row<StdSLGEscortParam> Rules() { return GetMetaData<StdSLGEscortParam>(1); }

static TSLGTeamData TeamOf(const TFightRole& fighter) {
  TSLGTeamData team{.CommanderStdID = fighter.CommanderStdID, .CommanderRank = fighter.CommanderRank};
  for (const auto& ship : fighter.FightUnits)
    team.SLGFightWarshipList.push_back(
        TSLGFightWarship{.Index = ship->Index, .WarshipStdId = ship->ID, .Rank = ship->Rank});
  return team;
}
const NumberName kPreyMet{"prey"};
// Everything but the drawn level and cargo follows from a running number, which also makes the
// convoy's id. Name and team both use number % 40, so they belong to the same stranger.
static Ref<TPlunder> NewConvoy(Room& captain) {
  const std::uint32_t number = std::uint32_t(++captain.Number(kPreyMet)), own = CountryOf(captain);
  // One of six countries, but not his own. For country 3 the five remainders give 4, 5, 6, 1 and
  // 2.
  const std::uint32_t country = 1 + (own + number % 5) % 6;
  const auto level = Draw<StdSLGEscortLevel>("Probability", [](const auto&) { return true; });
  const auto he = Stranger(number % 40);
  // RestTime is the moment of arrival and not a duration: half the usual journey, and up to eight
  // minutes more, so that they don't all arrive together. With CostTimes 3600 and number 13 that
  // is 1800 + 240 = 2040 seconds from now.
  return TPlunder{.EscortId = Format("prey-{0}", number),
                  .RoleName = he.name,
                  .CargoStdId = CargoFrom(level->CargoPool),
                  .CompleteCargoStdId = CargoFrom(level->CompletePool),
                  .RestTime = std::uint32_t(captain.time() + level->CostTimes / 2 + 60 * (number % 9)),
                  .Status = EEscorting,
                  .CountryID = country,
                  .TeamData = TeamOf(StrangeFighter(number % 40, country, std::min(1 + level->Level / 2, 4))),
                  .RoleID = he.role_id,
                  .CargoLevel = std::uint32_t(level->Level)};
}
static void TellPrey(Room& captain) {
  constexpr std::size_t kConvoys = 8;
  auto& convoys = captain.Kept(SCM_ESCORT_PLUNDERLIST).PlunderList;
  // Convoys that have arrived make way for new ones, so the captain always gets a list of at least
  // eight. One that has been robbed stays until it arrives.
  std::erase_if(convoys, [&](const auto& convoy) { return convoy->RestTime <= captain.time(); });
  while (convoys.size() < kConvoys) convoys.push_back(NewConvoy(captain));
  captain.Tell(SCM_ESCORT_PLUNDERLIST);
}
static void OtherPrey(Room& captain) {
  auto& done = captain.Kept(SCM_ESCORT_INFO).FreshEscortNumToday;
  Bill bill;
  // The price depends on how many searches he has made today, so it is worked out before the
  // counter rises. If the bill isn't paid, list and counter stay as they were.
  Add(bill, PriceOfPrey(*Rules(), int(done)));
  if (!PayBill(captain, bill, Refuse)) return;
  ++done;
  captain.Kept(SCM_ESCORT_PLUNDERLIST).PlunderList.clear();
  TellEscortsToday(captain);
  TellPrey(captain);
}
static void UseScoutReport(Room& captain, const StdItem_Stuff& report, std::uint32_t count) {
  // One report renews the whole list, so the rest of those used go back to him: of 3, he gets 2.
  if (count > 1) Give(captain, std::uint32_t(report.id), count - 1, Telling::Silently);   // one finds them all
  captain.Kept(SCM_ESCORT_PLUNDERLIST).PlunderList.clear();
  TellPrey(captain);
}
constexpr int kScoutReport = 1600015;
const Uses kScoutReports{kScoutReport, UseScoutReport};
static void BuyRaid(Room& captain) {
  auto& today = captain.Kept(SCM_ESCORT_INFO);
  if (int(today.BuyPlunderNumToday) >= Rules()->BuyPlunderNum)
    return RefuseConvoy(captain, eError_SLG_Escort_BuyPlunderNumLimit);
  const auto prices = GetPropertyList<std::int32_t>(Rules(), "BuyCost");
  // Indexed by the number already bought today: the first costs prices[0], the second prices[1].
  // The limit checked above keeps the index below BuyPlunderNum, so BuyCost needs that many
  // entries.
  if (!Pay(captain, std::uint32_t(Rules()->BuyPlunderNumCurrencyType), std::uint32_t(prices[today.BuyPlunderNumToday])))
    return;
  // Raises the limit that Raid checks by one; the raids already made aren't touched.
  ++today.BuyPlunderNumToday;
  TellEscortsToday(captain);
}

// What raiders find out before they attack.
static List<Ref<TShowInfo>> InfosOf(Room& captain, std::uint32_t country, std::uint32_t commander, std::uint32_t rank,
                                    std::uint32_t cargoLevel) {
  List<Ref<TShowInfo>> infos;
  // A heading without entries is left out altogether, so whoever has no sciences or policies to
  // help him shows none.
  const auto add = [&](EShowInfoType type, const List<List<std::uint32_t>>& entries) {
    TShowInfo info{.Type = type};
    for (const auto& entry : entries) info.InfoList.push_back(TInfoData{.Param = entry});
    if (!entries.empty()) infos.push_back(info);
  };
  List<List<std::uint32_t>> sciences, policies;
  const ConvoyHelp help = ConvoyHelpOf(captain, country);
  for (const auto& [number, level] : help.sciences) sciences.push_back({number, level});
  for (const std::uint32_t effect : help.effects) policies.push_back({effect});
  // Commander 0 means that no team is set, as HisEscort gives it, and then there is nothing to
  // show of him.
  if (commander) add(EShowInfoCommander, {{commander, rank}});
  add(EShowInfoScore, {{0, 1200 + 650 * cargoLevel}});
  add(EShowInfoScience, sciences);
  add(EShowInfopolicy, policies);
  return infos;
}
static void Identify(Room& captain, const TCSM_ESCORT_IDENTIFY& ask) {
  const auto convoy = FindBy(captain.Kept(SCM_ESCORT_PLUNDERLIST).PlunderList, &TPlunder::EscortId, ask.EscortId);
  if (!convoy) return RefuseConvoy(captain, eError_SLG_Escort_NotInCanPlunderList);
  const auto& team = *convoy->TeamData;
  // Stays with the convoy in the kept list, so later lists show it, too. It is built anew each
  // time, which matters below: the entries are pairs again and aren't converted twice.
  convoy->ShowInfos = InfosOf(captain, convoy->CountryID, team.CommanderStdID, team.CommanderRank, convoy->CargoLevel);
  // Science 12 at level 3 becomes the single number 1203. The captain's own convoy, in
  // SpyOnHisConvoy, keeps the pairs.
  for (const auto& info : convoy->ShowInfos)   // raiders hear of effects, which are numbered by science and level
    for (const auto& entry : info->InfoList)
      if (info->Type == EShowInfoScience) entry->Param = {entry->Param[0] * 100 + entry->Param[1]};
  captain.Send(SCM_ESCORT_IDENTIFY, {.EscortId = ask.EscortId, .ShowInfos = convoy->ShowInfos});
}

// Raids, and what stays of them

constexpr const char* kOwnServer = "晨曦港|Port Aurora";   // as the list of servers calls it
const MadeNames kOwnServerName{[] { return List<std::string>{kOwnServer}; }};
static Ref<TPlunderRole> RoleOf(const Text& id, const Text& name, std::uint32_t country) {
  return TPlunderRole{.RoleName = name, .RoleID = id, .SLGCountryID = country, .ServerName = Spoken(kOwnServer)};
}
static Ref<TPlunderRole> Himself(Room& captain) {
  const auto self = WarRoleOf(captain);
  return RoleOf(captain.role, self.Name, self.CountryID);
}
static void Report(Room& captain, const TPlunderRecord& record) {
  captain.Kept(SCM_ESCORT_PLUNDER_RECORD).PlunderRecord.push_back(record);
  captain.Send(SCM_ESCORT_PLUNDER_ADD_RECORD, {.PlunderRecord = record});
}
// Must run before BePlunderNum is raised for this raid, as it counts the earlier ones. Each of
// those has halved what is left, and half of the rest, rounded up, goes to the raider. Of 10
// pieces after one raid 5 are left, and he takes 3; a single piece is gone after the first.
static List<Ref<TItem>> Loot(Room& captain, const TPlunder& convoy) {   // half of what others have left in the holds
  List<Ref<TItem>> loot;
  const auto cargo = GetMetaData<StdSLGCargo>(int(convoy.CargoStdId));
  const auto items = GetPropertyList<std::int32_t>(cargo, "ItemId"),
             counts = GetPropertyList<std::int32_t>(cargo, "ItemNum");
  for (std::size_t i = 0; i < items.size(); ++i)
    if (const std::uint32_t left = std::uint32_t(counts[i]) >> convoy.BePlunderNum; items[i] > 0 && left) {
      loot.push_back(TItem{.ItemStdID = std::uint32_t(items[i]), .ItemNum = (left + 1) / 2});
      Give(captain, loot.back()->ItemStdID, loot.back()->ItemNum);
    }
  return loot;
}
static void Raid(Room& captain, const TCSM_ESCORT_PLUNDER_CARGO& ask) {
  auto& today = captain.Kept(SCM_ESCORT_INFO);
  const auto convoy = FindBy(captain.Kept(SCM_ESCORT_PLUNDERLIST).PlunderList, &TPlunder::EscortId, ask.EscortId);
  // A convoy can't be raided if it is unknown, has arrived, or has been robbed as often as the
  // rules allow. The list he sees may be older than any of these.
  if (!convoy || convoy->RestTime <= captain.time() || int(convoy->BePlunderNum) >= Rules()->EscortBePlunderTimes)
    return RefuseConvoy(captain, eError_SLG_Escort_CantBePlunder);
  // Raids bought today are added to the daily ones: with 5 a day and 2 bought, the eighth is
  // refused.
  if (int(today.PlunderNumToday) >= Rules()->DailyPlunderTimes + int(today.BuyPlunderNumToday))
    return RefuseConvoy(captain, eError_SLG_Escort_PlunderNumMax);
  List<std::uint32_t> ships;
  for (const auto& ship : ask.TeamData->FightWarshipList) ships.push_back(ship->WarshipStdId);
  const TFightRole ours = FighterOf(captain, ask.TeamData->CommandID, ships);
  TFightRole theirs{.RoleName = convoy->RoleName,
                    .CommanderStdID = convoy->TeamData->CommanderStdID,
                    .CommanderRank = convoy->TeamData->CommanderRank,
                    .CountryID = convoy->CountryID};
  for (const auto& ship : convoy->TeamData->SLGFightWarshipList)
    theirs.FightUnits.push_back(PROTO_SOCIAL_SLG_FIGHT::TFightUnit{
        .Index = ship->Index, .Type = PROTO_SOCIAL_SLG_FIGHT::EFightUnitWarship, .ID = ship->WarshipStdId, .Rank = 1});
  // Equal strength is enough for him to win. In RaidHisConvoy a raider must be stronger, so there
  // a tie goes to the captain as well.
  const bool isWon = StrengthOf(ours) >= StrengthOf(theirs);
  const std::string fight = RememberFight(captain, ours, theirs, isWon);
  // Counted whether he wins or loses; only a raid refused above costs him nothing.
  ++today.PlunderNumToday;
  captain.Send(SCM_ESCORT_PLUNDER_RESULT,
               {.IsWin = isWon, .FightId = fight, .RewardItem = isWon ? Loot(captain, *convoy) : List<Ref<TItem>>()});
  // Adds 1 for a victory and 0 for a defeat, and only after Loot has used the old number.
  convoy->BePlunderNum += isWon;
  Report(captain, {.Plunder = Himself(captain),
                   .BePlunder = RoleOf(convoy->RoleID, convoy->RoleName, convoy->CountryID),
                   .FightID = fight,
                   .time = std::uint32_t(captain.time()),
                   .Winner = isWon ? 1u : 2u});
  TellEscortsToday(captain);
  TellPrey(captain);
}

// The first team he has set for escorts. Without one he gets a fighter with no commander and no
// ships, so callers needn't treat that case on their own.
static TFightRole HisEscort(Room& captain) {
  const auto& teams = captain.Kept(PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_TEAMDATA).TeamDataTypeList;
  const auto kind =
      FindBy(teams, &PROTO_SOCIAL_SLG_COUNTRY::TCltTeamDataType::TeamType, PROTO_SOCIAL_SLG_COUNTRY::ETeamEscort);
  if (!kind || kind->TeamDataList.empty()) return FighterOf(captain, 0, {});
  List<std::uint32_t> ships;
  for (const auto& ship : kind->TeamDataList[0]->FightWarshipList) ships.push_back(ship->WarshipStdId);
  return FighterOf(captain, kind->TeamDataList[0]->CommandID, ships);
}
void SpyOnHisConvoy(Room& captain, TEscort& convoy) {
  const TFightRole escort = HisEscort(captain);
  convoy.ShowInfos =
      InfosOf(captain, CountryOf(captain), escort.CommanderStdID, escort.CommanderRank, convoy.CargoLevel);
}

const NumberName kRaidsOnHim{"raids on him"};
void RaidHisConvoy(Room& captain, TEscort& convoy) {
  // The country after his own, going round at six: 3 gives 4, and 6 gives 1. It can't be his own.
  const std::uint32_t number = std::uint32_t(++captain.Number(kRaidsOnHim)), country = 1 + CountryOf(captain) % 6;
  // Drawn on each call, also when the number below spares him anyway. With a boost of 30, a
  // remainder of 29 spares him and 30 doesn't.
  const bool isSpared = gChance() % 100 < PercentOf(captain, Boost::RaidRisk);
  if (number % 2 == 0 || isSpared) return;   // every other one comes home unseen
  // The same number picks the stranger's name here and his fighter below, so the two must stay
  // alike. Raid 3 gives 21.
  const auto he = Stranger(number * 7 % 40);
  // Only odd numbers come this far, and they leave 1 or 3 when divided by 4. So the raiders' last
  // argument takes turns between 2 and 4.
  const TFightRole raider = StrangeFighter(number * 7 % 40, country, number % 4 == 3 ? 4 : 2),
                   ours = HisEscort(captain);
  // The boost raises only the defender's strength, and only for this comparison; the fight is
  // remembered with his fighter as it is.
  const bool isLost = StrengthOf(raider) > int(Raised(captain, Boost::EscortStrength, std::uint32_t(StrengthOf(ours))));
  const std::string fight = RememberFight(captain, raider, ours, isLost);
  convoy.BePlunderNum += isLost;
  // Only those who have won against him become his enemies; one who was beaten off appears in the
  // reports alone.
  if (isLost) captain.Kept(SCM_ESCORT_ENEMY_LIST).EnemyRoleList.push_back(he.role_id);
  Report(captain, {.Plunder = RoleOf(he.role_id, he.name, country),
                   .BePlunder = Himself(captain),
                   .FightID = fight,
                   .time = std::uint32_t(captain.time()),
                   .Winner = isLost ? 1u : 2u});
  // Counts every raid he was found in, won or lost, until he opens the reports and TellReports
  // sets it back to 0.
  captain.Send(SCM_ESCORT_UPDATE_NOREAD_FIGHT_NUM,
               {.NoReadFightNum = ++captain.Kept(SCM_ESCORT_INFO).NoReadFightRecord});
}
static void TellReports(Room& captain) {
  captain.Kept(SCM_ESCORT_INFO).NoReadFightRecord = 0;
  captain.Tell(SCM_ESCORT_PLUNDER_RECORD);
}
static void TellEnemies(Room& captain) { captain.Tell(SCM_ESCORT_ENEMY_LIST); }

const Answers kConvoyRaids{{CSM_ESCORT_SEARCH_PLUNDERLIST, TellPrey}, {CSM_ESCORT_SEARCH_PLUNDER, OtherPrey},
                           {CSM_ESCORT_BUY_PLUNDER_NUM, BuyRaid},     {CSM_ESCORT_IDENTIFY, Identify},
                           {CSM_ESCORT_PLUNDER_CARGO, Raid},          {CSM_ESCORT_PLUNDER_RECORD, TellReports},
                           {CSM_ESCORT_ENEMY_LIST, TellEnemies}};
}
