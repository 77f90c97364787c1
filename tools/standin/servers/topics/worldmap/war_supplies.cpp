// Supplies for teams on the world map. What would help nobody isn't taken.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/EErrorCode.h"
#include "tables/StdSLGWarEffect.h"
#include "tables/StdSLGWarItem.h"
#include "tables/StdSLGWarShop.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_SOCIAL_SLG_WAR;

namespace standin::war_supplies {
using Effect = Row<StdSLGWarEffect>;
// kStrengthen is asked for nowhere: whatever isn't one of the first three lasts an hour in Help.
enum Kind { kRecover = 1, kHurry, kDemolish, kStrengthen };   // of StdSLGWarItem, and of its effect

static Ref<TMovingTeamDetail> MarchOf(Room& war, const TSLGWarTeam& team) {
  return FindBy(war.Kept(SCM_SLGWAR_MOVE_ALL).Movingteams, &TMovingTeamDetail::MapTeamID, team.MapTeamID);
}
// A recovery needs a damaged ship and a hurry a march; the other kinds help any team.
static bool Helps(Room& war, const Effect& effect, const TSLGWarTeam& team) {
  if (effect->Type == kRecover)
    return AnyOf(team.WarshipList, [](const auto& ship) { return ship->CurHp < ship->MaxHp; });
  return effect->Type != kHurry || MarchOf(war, team);
}

static void Repair(TSLGWarTeam& team, std::uint32_t share) {   // ten-thousandths of each ship's strength
  for (const auto& ship : team.WarshipList) {
    // With a share of 2500, a ship of 8000 gains 2000, but one that has 7000 stops at the full
    // 8000.
    ship->CurHp = std::min(ship->CurHp + ship->MaxHp * share / 10000, ship->MaxHp);
    // A full ship must not stay in recovery.
    if (ship->CurHp == ship->MaxHp) ship->RecoverStartTime = ship->RecoverEndTime = 0;
  }
}
static std::uint32_t Hurry(Room& war, const TSLGWarTeam& team, std::int64_t faster) {   // when it arrives now
  // There must be a march: Helps has made sure of it before payment. It belongs to the whole map
  // team, so others who sail in it arrive sooner too.
  const auto march = MarchOf(war, team);
  const std::int64_t left = std::max<std::int64_t>(march->ArriveTime - war.time(), 0);
  // Only the time still left shrinks: 600 seconds with faster at 5000 become 600 * 10000 / 15000 =
  // 400.
  march->ArriveTime = std::uint32_t(war.time() + left * 10000 / (10000 + faster));
  TellLookers(war, SCM_SLGWAR_MOVING_TEAM_APPEND, {.MovingTeam = march});
  return march->ArriveTime;
}
static void Help(Room& captain, const Effect& effect, const Ref<TSLGWarTeam>& team) {
  constexpr std::uint32_t kHour = 3600;
  Room war = WarOf(captain);
  if (effect->Type == kRecover) {
    Repair(*team, std::uint32_t(effect->Param1));
  } else {
    const auto running = FindBy(team->Effects, &TEffect::EffectID, effect->ID);   // then it lasts longer
    const auto now = std::uint32_t(war.time());
    // A hurry is shown until arrival. Others get an hour on top of what still runs: with 20
    // minutes left it ends in 80, while one that has run out starts from now.
    const std::uint32_t end = effect->Type == kHurry ? Hurry(war, *team, effect->Param2)
                                                     : std::max(now, running ? running->EndTime : 0) + kHour;
    PutBy(team->Effects, Ref<TEffect>({std::uint32_t(effect->ID), end}), &TEffect::EffectID);
  }
  TellTeam(captain, team);
}

static List<std::uint32_t> PlacesToBreach(Room& captain, const List<std::uint32_t>& grids) {
  Room war = WarOf(captain);
  // A wall that is already down drops out, so nobody pays to breach it twice; kWallGone holds the
  // time until which it is down.
  return Where(grids, [&](std::uint32_t id) {
    constexpr std::uint32_t kCapital = 1;
    const TGridInfo grid = GridOf(war, id);
    return grid.CountryID != CountryOf(captain) && grid.Type != kCapital && war.Number(kWallGone, id) <= war.time();
  });
}

static void UseItem(Room& captain, const TCSM_SLGWAR_USE_ITEM& ask) {
  constexpr int kAllTeams = 2;
  const auto item = FindMetaData<StdSLGWarItem>(int(ask.SLGWarItemID));
  const Effect effect = item ? FindMetaData<StdSLGWarEffect>(item->Effect1) : Effect();
  if (!effect) return RefuseWar(captain, PROTO_ERROR::eError_SLGWar_InvalidStdSLGWarItem);
  Room war = WarOf(captain);
  // Chosen before payment, so that only those whom it helps count. A demolition picks no teams,
  // the other kinds no places; if both lists stay empty, he is refused and keeps his goods.
  const auto teams = Where(TeamsOf(captain), [&](const auto& team) {
    return effect->Type != kDemolish && (item->TargetType == kAllTeams || ask.TeamIDs.Contains(team->TeamID)) &&
           Helps(war, effect, *team);
  });
  const auto places = effect->Type == kDemolish ? PlacesToBreach(captain, ask.GridIDs) : List<std::uint32_t>();
  if (teams.empty() && places.empty())
    return RefuseWar(captain, effect->Type == kRecover ? PROTO_ERROR::eError_SLGWar_SelectTeamFullHp
                              : effect->Type == kHurry ? PROTO_ERROR::eError_SLGWar_InvalidMapTeam
                                                       : PROTO_ERROR::eError_SLGWar_InvalidSLGWarItemTarget);
  Bill price;
  (item->ConsumeType1 ? price.money : price.items)[std::uint32_t(item->ConsumeID)] = std::uint32_t(item->ConsumeNum);
  // He pays once, however many teams or places it reaches.
  if (!PayBill(captain, price, Refuse)) return;
  for (const auto& team : teams) Help(captain, effect, team);
  for (const std::uint32_t grid : places) war.Number(kWallGone, grid) = war.time() + effect->Param1;
  captain.Send(SCM_SLGWAR_USE_ITEM);
}

static void Outfit(Room& captain) {   // some of all supplies, and medals for the shop
  for (const auto& [id, item] : GetMetaDataMap<StdSLGWarItem>())
    if (!item->ConsumeType1) Give(captain, std::uint32_t(item->ConsumeID), 2);
  // The return ends the loop at the first goods paid with an item, so the 240 are given once.
  for (const auto& [id, goods] : GetMetaDataMap<StdSLGWarShop>())
    if (!goods->ConsumeType1) return Give(captain, std::uint32_t(goods->ConsumeId1), 240);
}

const Answer kSupplies{CSM_SLGWAR_USE_ITEM, UseItem};
const Event kFirstSupplies{FirstLogin, Outfit};
}
