// Draws an item as the rules describe it.
#include "ui/lists/GoodsCell.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/durations.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/tips.h"
#include "ui/framework/touch.h"

// Fills a cell from an item's record and explains the item while the cell is pressed; OnPress
// takes the id that Show stored, so the tip matches what was last drawn.
void GoodsCell::Init() { AddPressCallback(mRoot, {this, &GoodsCell::OnPress}); }

void GoodsCell::Show(int itemId, const std::string& count) {
  const auto item = GetMetaData<StdItem_Stuff>(itemId);
  if (!item) return;
  // Stored only once the item has been found, so an unknown id leaves the old tip along with the
  // old look.
  mItemId = itemId;
  const bool isExperience = GameUtil::ItemIsExpMember(*item);
  mBg->spriteName = GameUtil::GetGoodsQuality(item->item_quality, true);
  mIcon->path = GameUtil::GetItemTexture2DPath(*item);
  mName->text = item->item_name;
  mNum->text = count;
  mStar->spriteName = PlayerShipHelper::GetShipStar(item->warshiporweapon_star);
  mStar.SetActive(item->warshiporweapon_star != 0 && !isExperience);
  mExpSprite.SetActive(isExperience);
  mLimitNode.SetActive(item->item_term > 0);
  mLimitLabel->text = GameUtil::RefreshTimeString(item->item_term, true);
}

void GoodsCell::OnPress(SceneObject& pressed, bool isPressed) {
  // A release hides the tip in either case; a press before the first successful Show finds 0 and
  // opens nothing.
  if (!isPressed)
    HideTip();
  else if (mItemId != 0)
    ShowTip(TipData(mItemId), &pressed);
}
