// Fights of the sea war told round by round, and the shop that takes its medals.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "tables/StdSLGWarShop.h"
#include "tables/StdSLGWarship.h"
#include "tools/standin/servers/captain/purse.h"
#include "tools/standin/servers/captain/strangers.h"
#include "tools/standin/servers/captain/war.h"
using namespace PROTO_SOCIAL_SLG_FIGHT;
using PROTO_SOCIAL_SLG_WAR::TGoodsInfo;

namespace standin {
// Makes up a sea war fight from its id and runs the shop of the war. FightOf stores nothing: it
// picks an opponent from the id, lines up both sides and writes one round for each enemy ship,
// which is sunk in it. The shop keeps its purchase counts in the room's SCM_SLGWAR_SHOP_INFO
// message; Goods completes that list from the table, Buy raises the counts, and NewWeek clears
// them.
static Ref<TActionData> Act(EActionType type, std::uint32_t side, std::uint32_t ship, std::uint32_t target,
                            List<std::uint32_t> param) {
  // There are two sides, 0 and 1, so the target's is 1 - side.
  return TActionData{.Source = TActionUnit{.RoleIndex = side, .FightUnitIndex = ship},
                     .Target = TActionUnit{.RoleIndex = 1 - side, .FightUnitIndex = target},
                     .ActionType = type,
                     .Param = std::move(param)};
}

// The player's first team against three ships of somebody else's; he wins.
static TSCM_FIGHT_DATA FightOf(Room& captain, const Text& id) {
  const auto self = WarRoleOf(captain);
  // Hashing the id gives the same number, 0 to 39, whenever the client asks for this fight again
  // while the program runs.
  const std::uint32_t number = std::uint32_t(std::hash<std::string>{}(ToText(id)) % 40);
  const auto he = Stranger(number);
  TFightRole ours{.RoleIndex = 0, .RoleName = self.Name, .IsMe = true, .IsAttack = true, .CountryID = self.CountryID};
  // Countries run from 1 to 6: number 17 gives 1 + 5 = 6.
  TFightRole theirs{.RoleIndex = 1, .RoleName = he.name, .CountryID = 1 + number % 6};
  for (const auto& ship : TeamsOf(captain)[0]->WarshipList) {
    ours.FightUnits.push_back(
        TFightUnit{.Index = ship->Index, .Type = EFightUnitWarship, .ID = ship->WarshipStdId, .Rank = 1});
  }
  // Takes up to three ships whose id leaves the same remainder by 7 as the number. For 17 that is
  // 3, so ids such as 10, 17 or 24 would fit.
  for (const auto& [ship, row] : GetMetaDataMap<StdSLGWarship>())
    if (std::uint32_t(ship) % 7 == number % 7 && theirs.FightUnits.size() < 3)
      theirs.FightUnits.push_back(TFightUnit{.Index = std::uint32_t(theirs.FightUnits.size()),
                                             .Type = EFightUnitWarship,
                                             .ID = std::uint32_t(ship),
                                             .Rank = 1});
  // At least 1 even for an empty team, because the rounds below divide by it.
  const std::uint32_t ships = std::uint32_t(std::max<std::size_t>(ours.FightUnits.size(), 1)),
                      foes = std::uint32_t(theirs.FightUnits.size());
  TSCM_FIGHT_DATA fight{.FightID = id, .FightType = 4, .WinnerIndex = 0, .RoleList = {ours, theirs}};
  for (std::uint32_t round = 0; round < foes; ++round) {
    TRoundData data{.RoundNum = round};
    // His ships take turns: with two ships, round 2 falls to ship 0 again. The last value grows
    // with the round: 240, 275, 310.
    data.Actions.push_back(
        Act(EActionAttack, 0, round % ships, round, {number % 3 == round ? 1u : 0u, 240 + 35 * round}));
    // The enemy ship answers before it is sunk, and aims at the ship after the one that struck it,
    // going round to 0 at the end.
    data.Actions.push_back(Act(EActionAttack, 1, round, (round + 1) % ships, {0, 120 + 20 * round}));
    data.Actions.push_back(Act(EActionKillWarship, 0, round % ships, round, {}));
    // Only the last round closes the fight.
    if (round + 1 == foes) data.Actions.push_back(Act(EActionOver, 0, 0, 0, {0}));
    fight.RoundData.push_back(std::move(data));
  }
  return fight;
}
static void TellFight(Room& captain, const TCSM_FIGHT_DATA& ask) {
  captain.Send(SCM_FIGHT_DATA_148, FightOf(captain, ask.FightId));
}

static List<Ref<TGoodsInfo>>& Goods(Room& captain) {   // all of them, also those that he hasn't bought
  auto& goods = captain.Said(PROTO_SOCIAL_SLG_WAR::SCM_SLGWAR_SHOP_INFO).goods;
  // Adds only the goods that are missing, so entries with purchases keep their counts and calling
  // this again changes nothing.
  for (const auto& [id, row] : GetMetaDataMap<StdSLGWarShop>())
    if (!FindBy(goods, &TGoodsInfo::StdShopBuyID, id)) goods.push_back(TGoodsInfo{.StdShopBuyID = std::uint32_t(id)});
  return goods;
}
static void TellShop(Room& captain) {
  captain.Send(PROTO_SOCIAL_SLG_WAR::SCM_SLGWAR_SHOP_INFO, {.goods = Goods(captain)});
}
static void Buy(Room& captain, const PROTO_SOCIAL_SLG_WAR::TCSM_SLGWAR_BUY& ask) {
  const auto row = GetMetaData<StdSLGWarShop>(int(ask.StdShopBuyID), false);
  // Goods has an entry for every row of the table, so when the row exists the entry does too; the
  // test of the row below must stay before the use of goods.
  const auto goods = FindBy(Goods(captain), &TGoodsInfo::StdShopBuyID, ask.StdShopBuyID);
  // With a limit of 5 and 3 already bought, 2 more pass and 3 more are refused.
  if (!row || ask.BuyNum == 0 || goods->BuyNum + ask.BuyNum > std::uint32_t(row->SumCount))
    return RefuseWar(captain, PROTO_ERROR::eError_Warship_ParameteError);
  // The price is taken first; if that fails, neither the count nor his goods change.
  if (!TakeAll(captain, {{std::uint32_t(row->ConsumeId1), std::uint32_t(row->ConsumeNum1) * ask.BuyNum}})) return;
  goods->BuyNum += ask.BuyNum;
  Give(captain, std::uint32_t(row->TargetItemId), std::uint32_t(row->TargetItemIdNum) * ask.BuyNum);
  captain.Send(PROTO_SOCIAL_SLG_WAR::SCM_SLGWAR_UPDATE_SHOP_GOOD, {.goods = goods});
}
// The next call of Goods fills the list again with nothing bought, which gives him the full limits
// back.
static void NewWeek(Room& captain) { captain.Said(PROTO_SOCIAL_SLG_WAR::SCM_SLGWAR_SHOP_INFO).goods.clear(); }

const Answers kWarGains{{CSM_FIGHT_DATA_148, TellFight},
                        {PROTO_SOCIAL_SLG_WAR::CSM_SLGWAR_SHOP_INFO, TellShop},
                        {PROTO_SOCIAL_SLG_WAR::CSM_SLGWAR_BUY, Buy}};
const Events kWarWeeks{{EachMonday, NewWeek}};
}
