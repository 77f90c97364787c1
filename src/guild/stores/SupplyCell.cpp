// One of the guild's supplies.
#include "guild/stores/SupplyCell.h"

#include "core/lookups/items.h"
#include "core/text/enumeration.h"
#include "data/global/guild/guild.h"
#include "data/global/player/money.h"
#include "data/tables/item_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetSupplies.h"
#include "tables/StdItem_Stuff.h"

// An item without an entry counts the same as one with none left.
static std::uint64_t Held(int item) {
  const auto held = Datas<Guild>().GetGuildShareItem(std::uint32_t(item));
  return held ? held->llCount : 0;
}
List<Row<StdFleetSupplies>> GetGuildSupplies() {
  // A supply is listed if any are in stock, or if its Sale is 1 even with none in stock.
  return RowsWhere<StdFleetSupplies>(
      [](const StdFleetSupplies& row) { return Held(row.ItemID) != 0 || row.Sale == 1; });
}

SupplyCell::SupplyCell()
    : ItemCell({"RewardIcon", "RewardName", "RewardNum", "RewardLevel", "LimitTime", "LimitTimeValue"}) {}
SupplyCell::~SupplyCell() = default;

static std::string PriceOf(const StdFleetSupplies& supply) {
  constexpr int kGold = ItemId::Diamonds;   // as fleets call them
  // Only the item id of Diamonds selects the gold caption; any other currency is captioned as
  // silver.
  return Labelled(Localise(supply.SaleCurrencyType == kGold ? "ID_Fleet_Gold_Coin" : "ID_Fleet_SilverCoin"),
                  GameUtil::SpiltMoney(std::uint32_t(supply.SaleCurrencyNum)));
}
void SupplyCell::UpdataInfo(const StdFleetSupplies& supply) {
  mItemId = std::uint32_t(supply.ItemID);
  // ShowItem has to succeed first, as the frame below is taken from Item().
  if (!ShowItem(mItemId, ToText(supply.DistributionNum))) return;
  mBg->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  const std::uint64_t held = Held(supply.ItemID);
  // The label does double duty: the stock if there is any, else the price.
  mHaveNum->text = held > 0 ? Localise("ID_Owner_Counter", held) : PriceOf(supply);
  // The mark appears when the stock is less than one handout: with a DistributionNum of 10, at 9
  // but not at 10.
  mNotDistribution.SetActive(held < std::uint64_t(supply.DistributionNum));
}
void SupplyCell::OnClickOkButton() {
  // A list that only shows its supplies sets no callback, and a click then does nothing.
  if (onDistribute) onDistribute(mItemId);
}
