/*
 * Picks the lines a card shows for each live shop and tells whether that shop is open to the
 * player. FirstLinesOf makes a LiveLine of each usable entry, FirstOf sorts and cuts them by rank,
 * and LiveLineCell::Show draws either a count or a price. The live data must be asked for
 * separately: OpenLiveShops and CloseLiveShops do so for all three shops at once.
 */
#include "events/live_shops/live_cards.h"

#include <limits>

#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/shops/special_shops.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "tables/StdFinanceShop.h"
#include "tables/StdGlobalShopLibrary.h"
#include "tables/StdSaleShop.h"
#include "tables/StdWarship.h"
using namespace FunctionPreviewHelper;

std::string LotName(int item, int count) {
  const std::string name = GameUtil::GetItemName(item);
  return count > 1 ? Format("{0} ×{1}", name, count) : name;
}

static List<LiveLine> FirstOf(List<LiveLine> lines) {
  constexpr std::size_t kShown = 3;
  // Fewer than three keep their order, and the early return also stops resize from padding the
  // list with blank lines. Exactly three are sorted, though nothing is cut.
  if (lines.size() < kShown) return lines;   // as the server orders them
  std::stable_sort(lines.begin(), lines.end(), [](auto& a, auto& b) { return a.rank < b.rank; });
  lines.resize(kShown);
  return lines;
}
// Rank means something else in each shop: boxes left, shares left or end time. Ranks are compared
// within one shop only, so the units never mix.
List<LiveLine> FirstLinesOf(LiveShop shop) {
  List<LiveLine> lines;
  if (shop == LiveShop::Lottery)
    for (const auto& pool : Datas<LotteryShop>().GetLotteryShopList())
      if (const auto row = FindMetaData<StdGlobalShopLibrary>(int(pool->ShopLibId))) {
        // Only the first count is used. Without one the rank is 0 and the count text empty, and
        // Show then blanks the count's name too.
        const auto left = pool->LotteryCount.empty() ? nullptr : pool->LotteryCount[0];
        constexpr int kShip = 2;   // item_type
        // A ship goes by its own name; other types, or a ship without a row, by the tap name.
        const auto ship = row->item_type == kShip ? FindMetaData<StdWarship>(row->item_id) : Row<StdWarship>();
        lines.push_back({left ? left->RemainCount : 0, ship ? ship->name : row->tap_name,
                         left ? Format("{0}/{1}", left->RemainCount, left->MaxCount) : "", "ID_HeartBeat_BoxesLeft"});
      }
  if (shop == LiveShop::Funding)
    for (const auto& entry : Datas<CrowdFundingShop>().GetFinanceOnSaleList())
      if (const auto row = FindMetaData<StdFinanceShop>(int(entry->StdIndexId)); row && entry->FinanceCount)
        lines.push_back({entry->FinanceCount->RemainCount, GameUtil::GetItemName(row->item_id),
                         Format("{0}/{1}", entry->FinanceCount->RemainCount, entry->FinanceCount->MaxCount),
                         "ID_HeartBeat_SharesLeft"});
  if (shop == LiveShop::Auction)
    for (const auto& entry : Datas<AuctionShop>().GetSaleShopOnSaleList())
      if (const auto row = FindMetaData<StdSaleShop>(int(entry->StdIndexId)))
        lines.push_back({entry->EndTime, LotName(row->item_id, row->item_count), "", "", row->currency_type1,
                         int(std::max(entry->CurPrice, entry->OrignPrice))});
  return FirstOf(std::move(lines));
}

bool IsLiveShopOpen(LiveShop shop) {
  constexpr int kNever = std::numeric_limits<int>::max();   // rules that don't name the level have no auction
  const auto role = Datas<Player>().PlayerInfo;
  switch (shop) {
    case LiveShop::Lottery: return GetIsFunctionVisible(XinDongChouJiang);
    case LiveShop::Funding:
      return GetIsFunctionVisible(XinDongZhongChou) && !Datas<CrowdFundingShop>().GetFinanceShopList().empty();
    case LiveShop::Auction:
      // The test of role must precede the line below, which reads its level: without player data
      // the auction stays closed.
      return GetIsFunctionVisible(XinDongPaiMai) && !Datas<AuctionShop>().GetSaleShopList().empty() && role &&
             int(role->Level) >= GameUtil::GetStdGlobalVariablesInt(Variable::HeartbeatAuctionLevel, kNever);
  }
  return false;
}

constexpr LiveShop kAll[] = {LiveShop::Lottery, LiveShop::Funding, LiveShop::Auction};
void OpenLiveShops() {
  for (const LiveShop shop : kAll) SendToServerOpenLiveShop(shop);
}
void CloseLiveShops() {
  for (const LiveShop shop : kAll) SendToServerCloseLiveShop(shop);
}

void LiveLineCell::Show(const LiveLine& line) {
  mName->text = line.name;
  mCount->text = line.count;
  mCountName->text = line.count.empty() ? "" : Localise(line.countName);
  // The currency decides which half is seen: lottery and funding lines leave it 0 and show a
  // count, auction lines show their price.
  mCountNode.SetActive(!line.currency);
  mPriceNode.SetActive(line.currency != 0);
  mPrice->text = GameUtil::SpiltMoney(std::uint32_t(line.price));
  mCurrency->spriteName = GameUtil::GetCurrencyIcon(line.currency);
}
