// Compares what is needed with what the player has.
#include "ui/cells/CostCell.h"

#include "core/lookups/items.h"
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "tables/StdItem_Stuff.h"

CostCell::CostCell() : ItemCell({"TexIcon", "LblName", "LblNum", "SprStar?", "LimitTime?", "LimitTimeValue?"}) {}

void CostCell::Show(const CostItem& item) {
  const int held = GameUtil::GetCurrencyOrItemNum(item.itemId);
  const auto row = GetMetaData<StdItem_Stuff>(item.itemId);
  const std::string needed = GameUtil::SpiltMoney(std::uint32_t(item.mCount));
  const bool isMoney = row && row->item_type == EItemType_Currency;
  ShowItem(std::uint32_t(item.itemId), Format("[{0}]{1}[-]", held >= item.mCount ? "63d98c" : "ff6452",
                                              isMoney ? needed : Format("{0}/{1}", held, needed)));
  mFrame->spriteName = GameUtil::GetGoodsQuality(row ? row->item_quality : 1, true);
}
