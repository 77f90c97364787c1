// Fights of the sea war told round by round, and the shop that takes its medals.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "tables/StdSLGWarShop.h"
#include "tools/standin/servers/topics/worldmap/map_fights.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::war_gains {
using namespace PROTO_SOCIAL_SLG_FIGHT;
using PROTO_SOCIAL_SLG_WAR::TGoodsInfo;

// The player's first team against somebody else's; he wins.
static TSCM_FIGHT_DATA FightOf(Room& captain, const Text& id) {
  constexpr int kStars = 2;
  const std::uint32_t number = std::uint32_t(std::hash<std::string>{}(ToText(id)) % 40);
  List<std::uint32_t> ships;
  for (const auto& ship : TeamsOf(captain)[0]->WarshipList) {
    ships.resize(std::max<std::size_t>(ships.size(), ship->Index + 1));
    ships[ship->Index] = ship->WarshipStdId;
  }
  return FightOut(id, FighterOf(captain, 0, ships), StrangeFighter(number, 1 + number % 6, kStars), true);
}
static void TellFight(Room& captain, const TCSM_FIGHT_DATA& ask) {
  captain.Send(SCM_FIGHT_DATA_148, FightOf(captain, ask.FightId));
}

static List<Ref<TGoodsInfo>>& Goods(Room& captain) {   // all of them, also those that he hasn't bought
  auto& goods = captain.Kept(PROTO_SOCIAL_SLG_WAR::SCM_SLGWAR_SHOP_INFO).goods;
  for (const auto& [id, row] : GetMetaDataMap<StdSLGWarShop>())
    if (!FindBy(goods, &TGoodsInfo::StdShopBuyID, id)) goods.push_back(TGoodsInfo{.StdShopBuyID = std::uint32_t(id)});
  return goods;
}
static void TellShop(Room& captain) {
  captain.Send(PROTO_SOCIAL_SLG_WAR::SCM_SLGWAR_SHOP_INFO, {.goods = Goods(captain)});
}
static void Buy(Room& captain, const PROTO_SOCIAL_SLG_WAR::TCSM_SLGWAR_BUY& ask) {
  const auto row = GetMetaData<StdSLGWarShop>(int(ask.StdShopBuyID), false);
  const auto goods = FindBy(Goods(captain), &TGoodsInfo::StdShopBuyID, ask.StdShopBuyID);
  if (!row || ask.BuyNum == 0 || goods->BuyNum + ask.BuyNum > std::uint32_t(row->SumCount))
    return RefuseWar(captain, PROTO_ERROR::eError_Warship_ParameteError);
  if (!TakeAll(captain, {{std::uint32_t(row->ConsumeId1), std::uint32_t(row->ConsumeNum1) * ask.BuyNum}})) return;
  goods->BuyNum += ask.BuyNum;
  Give(captain, std::uint32_t(row->TargetItemId), std::uint32_t(row->TargetItemIdNum) * ask.BuyNum);
  captain.Send(PROTO_SOCIAL_SLG_WAR::SCM_SLGWAR_UPDATE_SHOP_GOOD, {.goods = goods});
}
static void NewWeek(Room& captain) { captain.Kept(PROTO_SOCIAL_SLG_WAR::SCM_SLGWAR_SHOP_INFO).goods.clear(); }

const Answers kWarGains{{CSM_FIGHT_DATA_148, TellFight},
                        {PROTO_SOCIAL_SLG_WAR::CSM_SLGWAR_SHOP_INFO, TellShop},
                        {PROTO_SOCIAL_SLG_WAR::CSM_SLGWAR_BUY, Buy}};
const Events kWarWeeks{{EachMonday, NewWeek}};
}
