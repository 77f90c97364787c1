// Prices rise with each return, up to a number that the rules name.
#include "battle/hud/world_boss_prices.h"

#include "data/tables/meta_data.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdWorldBossResurgence.h"
using namespace PROTO_ARENA_LOGIC;


// Of so many returns, when some have been bought before.
static int Sum(const StdWorldBossResurgence& rule, const char* prefix, int bought, int count, int most) {
  // Walks the list one price at a time, so a return's place among all returns picks its price.
  List<int> prices = GetPropertyList<int>(rule, prefix);
  // The first price below 1 ends the list: 100, 200, 0, 300 leaves 100 and 200. Without such an
  // entry nothing is cut.
  prices.resize(std::find_if(prices.begin(), prices.end(), [](int price) { return price < 1; }) - prices.begin());
  int sum = 0;
  // Returns past the end of the list cost as much as its last entry. With prices 100, 200, 300, a
  // ration of 10, 1 bought, 3 wanted and 5 left, it takes places 2, 3 and 3 again: 200 + 300 + 300
  // = 800. An empty list costs 0.
  for (int i = 0; !prices.empty() && i < std::min(std::max(most, 0) + 1, count); ++i)
    sum += prices[std::max(std::min({bought + 1 + i, rule.ration, int(prices.size())}), 1) - 1];
  return sum;
}

static int ItemsHeld(const TSM_RELIVE_INFO_WORLDBOSS& offer, int item) {
  for (const auto& held : offer.have_item)
    if (int(held->Item_id) == item) return int(held->Item_count);
  return 0;
}

static ReturnPrice PriceOf(const TSM_RELIVE_INFO_WORLDBOSS& offer, int row, int bought, int count, int most) {
  const auto rule = GetMetaData<StdWorldBossResurgence>(row, false);
  // The default result has isSold false, which tells "not on offer" apart from a price of 0.
  if (!rule || count == 0 || most == 0) return {};
  ReturnPrice price{.isSold = true, .money = Sum(*rule, "iconNumber", bought, count, most), .currency = rule->iconType};
  if (rule->itemId >= 0) price.items = Sum(*rule, "itemNumber", bought, count, most);
  // The item is named only when the player's stock covers the whole sum; otherwise it stays 0,
  // while items still says how many are needed.
  if (price.items > 0 && ItemsHeld(offer, rule->itemId) >= price.items) price.item = rule->itemId;
  return price;
}

ReturnPrice PriceOfHelpers(const TSM_RELIVE_INFO_WORLDBOSS& offer) {
  return PriceOf(offer, kHelpers, int(offer.buy_aicount), int(offer.die_aicount), int(offer.residue_aicount));
}
ReturnPrice PriceOfOwnShip(const TSM_RELIVE_INFO_WORLDBOSS& offer) {
  ReturnPrice own = PriceOf(offer, kOwnShip, int(offer.buy_count), offer.player_die ? 1 : 0, int(offer.residue_count));
  if (!own.isSold) return own;
  const ReturnPrice helpers = PriceOfHelpers(offer);
  // Needs no test for null: isSold was set, so this row has been found before.
  const auto rule = GetMetaData<StdWorldBossResurgence>(kOwnShip);
  own.money += helpers.money, own.items += helpers.items;
  // Decided anew for the sum. If she needs 2 and the helpers 3, a stock of 4 pays for either alone
  // but not for 5, so the item becomes 0.
  own.item = own.items > 0 && ItemsHeld(offer, rule->itemId) >= own.items ? rule->itemId : 0;
  return own;
}
