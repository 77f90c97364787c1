// Frames it by its quality.
#include "ui/cells/CarrerRewardItem.h"

#include "core/lookups/items.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "tables/StdItem_Stuff.h"

// Lets ShowItem decide whether the cell is seen at all, then frames a known item by its quality
// and marks experience.
CarrerRewardItem::CarrerRewardItem() : ItemCell({"Icon", "Name?", "Count", "Star?", "LimitTime?", "LimitTimeValue?"}) {}

void CarrerRewardItem::UpdataInfo(int itemId, int count) {
  SetActive(ShowItem(std::uint32_t(itemId), ToText(count)));
  if (!Item()) return;
  const bool isExperience = GameUtil::ItemIsExpMember(Item());
  mQuality->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  mExpSprite.SetActive(isExperience);
  // Only hidden here; for other items the star stays as ShowItem left it.
  if (isExperience) mStar.SetActive(false);
}
