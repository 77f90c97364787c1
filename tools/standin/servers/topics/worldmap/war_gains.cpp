// What places on the world map bring to those who hold them, and the shop that takes their medals.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/EErrorCode.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSLGWarMap.h"
#include "tables/StdSLGWarMapReward.h"
#include "tables/StdSLGWarShop.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::war_gains {
using namespace PROTO_SOCIAL_SLG_WAR;

// What the places that he holds bring, by full periods

static void GiveYield(Room& captain, const Row<StdSLGWarMapReward>& reward, const std::string& what,
                      std::uint32_t periods, std::initializer_list<Boost> boosts) {
  // The table has two sets of such columns, and what ("Fixed" or "Occupy") picks one. Ids and
  // counts belong together by position.
  const auto items = GetPropertyList<std::int32_t>(reward, what + "RewardTypeID"),
             counts = GetPropertyList<std::int32_t>(reward, what + "RewardTypeNum");
  for (std::size_t i = 0; i < items.size(); ++i) {
    if (items[i] <= 0) continue;
    // All periods are paid in one sum, and the boosts work on that sum in turn: 50 for each of 3
    // periods makes 150 before the first boost.
    std::uint32_t count = std::uint32_t(counts[i]) * periods;
    for (const Boost kind : boosts) count = Raised(captain, kind, count);
    const bool isItem = bool(FindMetaData<StdItem_Stuff>(items[i]));   // else a currency
    isItem ? Give(captain, std::uint32_t(items[i]), count) : Earn(captain, std::uint32_t(items[i]), count);
  }
}
static std::uint32_t PeriodsSince(Room& captain, std::int64_t& since, std::int64_t period) {   // they are paid now
  // A table without a period pays nothing rather than dividing by zero, and a start in the future
  // counts as no time.
  const std::int64_t periods = period > 0 ? std::max<std::int64_t>((captain.time() - since) / period, 0) : 0;
  // Moves on by full periods only, so the rest counts next time. From 1000 to 9000 with a period
  // of 3600 makes 2 periods; the new start is 8200, and 800 seconds are kept.
  since += periods * period;
  return std::uint32_t(periods);
}
static void Collect(Room& captain) {
  bool hasAny = false;
  // Every team is asked, even after one has brought something. The refusal is sent only if none
  // has.
  for (const auto& team : TeamsOf(captain))
    if (CollectIncome(captain, *team)) {
      hasAny = true;
      TellTeam(captain, team);
    }
  if (!hasAny) RefuseWar(captain, PROTO_ERROR::eError_SLGWar_StatsionRewardNull);
}

// The shop

static List<Ref<TGoodsInfo>>& Goods(Room& captain) {   // all of them, also those that he hasn't bought
  // A reference to the kept list, so what Buy adds to BuyNum lasts. Rows of the table that he has
  // no entry for yet are added below.
  auto& goods = captain.Kept(SCM_SLGWAR_SHOP_INFO).goods;
  for (const auto& [id, row] : GetMetaDataMap<StdSLGWarShop>()) {
    auto& one = FindOrAdd(goods, &TGoodsInfo::StdShopBuyID, {.StdShopBuyID = std::uint32_t(id)});
    if (HasForGood(captain, std::uint32_t(row->TargetItemId)))
      one.BuyNum = std::uint32_t(row->SumCount);   // sold out for him
  }
  return goods;
}
static Bill PriceOf(const Row<StdSLGWarShop>& row, std::uint32_t count) {
  Bill price;
  const auto types = GetPropertyList<std::int32_t>(row, "ConsumeType"),
             ids = GetPropertyList<std::int32_t>(row, "ConsumeId"),
             each = GetPropertyList<std::int32_t>(row, "ConsumeNum");
  // The three lists belong together by position; type 0 means an item, anything else money. Equal
  // ids add up, and empty entries are left out.
  for (std::size_t i = 0; i < types.size(); ++i)
    if (ids[i] > 0 && each[i] > 0)
      (types[i] ? price.money : price.items)[std::uint32_t(ids[i])] += Times(std::uint32_t(each[i]), count);
  return price;
}
static void TellShop(Room& captain) { captain.Send(SCM_SLGWAR_SHOP_INFO, {.goods = Goods(captain)}); }
static void Buy(Room& captain, const TCSM_SLGWAR_BUY& ask) {
  const auto row = FindMetaData<StdSLGWarShop>(int(ask.StdShopBuyID));
  // Goods has just made an entry for each row of the table, so goods may be used once row is known
  // to exist. The test of row must therefore stay first.
  const auto goods = FindBy(Goods(captain), &TGoodsInfo::StdShopBuyID, ask.StdShopBuyID);
  if (!row || ask.BuyNum == 0 || goods->BuyNum + ask.BuyNum > std::uint32_t(row->SumCount))
    return RefuseWar(captain, PROTO_ERROR::eError_Warship_ParameteError);
  // Paid before anything is counted or given; if he can't pay, his limit for the week stays as it
  // was.
  if (!PayBill(captain, PriceOf(row, ask.BuyNum), Refuse)) return;
  goods->BuyNum += ask.BuyNum;
  Give(captain, std::uint32_t(row->TargetItemId), std::uint32_t(row->TargetItemIdNum) * ask.BuyNum);
  captain.Send(SCM_SLGWAR_UPDATE_SHOP_GOOD, {.goods = goods});
}
// Clearing is enough: Goods makes the entries again when they are next asked for, and marks what
// he has for good as sold out once more.
static void NewWeek(Room& captain) { captain.Kept(SCM_SLGWAR_SHOP_INFO).goods.clear(); }

const Answers kWarGains{
    {CSM_SLGWAR_GET_STATIONED_REWARD, Collect}, {CSM_SLGWAR_SHOP_INFO, TellShop}, {CSM_SLGWAR_BUY, Buy}};
const Events kWarWeeks{{EachMonday, NewWeek}};
}

bool standin::CollectIncome(Room& captain, PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team) {
  using namespace war_gains;
  constexpr int kOilField = 5;
  const auto place = FindMetaData<StdSLGWarMap>(int(team.GridID));
  const auto reward = place ? FindMetaData<StdSLGWarMapReward>(place->MapRewardID) : Row<StdSLGWarMapReward>(nullptr);
  // A reward implies a place, so place may be used from here on.
  if (team.Status != kStationed || !reward) return false;
  // PeriodsSince needs a 64-bit time that it can move on, so the team's own is copied and written
  // back.
  std::int64_t stationed = team.RewardTime;
  // Full periods of FixedRewardTimes seconds, whatever their length.
  const std::uint32_t hours = PeriodsSince(captain, stationed, reward->FixedRewardTimes);
  team.RewardTime = std::uint32_t(stationed);
  if (place->Type == kOilField)
    GiveYield(captain, reward, "Fixed", hours, {Boost::StationYield, Boost::OilYield});
  else
    GiveYield(captain, reward, "Fixed", hours, {Boost::StationYield});
  Room war = WarOf(captain);
  // All who are stationed get the fixed yield, but only the owner gets that for holding the place.
  const bool isOwner = ToText(GridOf(war, team.GridID).Owner->RoleID) == captain.role;
  // The time belongs to the captain and the grid, not to the team. If he has two teams there, the
  // first to ask moves it on and the second finds no period left, so the place pays once.
  const std::uint32_t periods =
      isOwner ? PeriodsSince(captain, captain.Number(kHeldSince, team.GridID), reward->OccupyRewardCD) : 0;
  GiveYield(captain, reward, "Occupy", periods, {Boost::OccupyReward});
  return hours || periods;
}
