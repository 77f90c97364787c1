/*
 * Fills a prize cell and picks the background frame by the item's quality.
 */
#include "minigames/RichManGameEstateItem.h"

#include "core/lookups/items.h"
#include "tables/StdItem_Stuff.h"

void RichManGameEstateItem::UpdateData(std::uint32_t id, const std::string& count) {
  SetActive(ShowItem(id, count));
  if (Item()) mBG->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
}
