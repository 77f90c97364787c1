// Draws a row of the rules.
#include "shop/draws/AdItem.h"

#include "core/lookups/items.h"
#include "core/scenes/effects_over.h"
#include "data/global/items/item_columns.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSupplycenterpicture.h"

// Fills one page from a row of the rules: a background picture with its effect, two texts, and a
// grid of the items that the row names. The outer Init makes a CostItem for each named item and
// hands its id to a RewardItem, which shows it as a single piece whatever number the row gives.
AdItem::RewardItem::RewardItem()
    : ItemCell({"ItemTexture", "ItemName", "ItemNum", "Star?", "LimitTime?", "LimitTimeValue?"}) {}
void AdItem::RewardItem::Init(int itemId) {
  // The frame depends on the item's quality, so it is set just when ShowItem has succeeded.
  if (ShowItem(std::uint32_t(itemId), "x1")) mRank->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
}

void AdItem::Init(const StdSupplycenterpicture& picture) {
  mTexture->path = Format("Gui/Textures/ShopBg/{0}", picture.typename_);
  GameUtil::ShowEffectOver(*mTexture, picture.specialeffectname);
  mRewardDes->text = ToText(picture.picturetext1);
  mOnceMust->text = ToText(picture.picturetext2);
  const List<CostItem> prizes = WithItem(ItemColumns(picture, "pictureid", "Num"));
  mRewards.Fill(prizes.size(), [&](RewardItem& cell, int i) { cell.Init(prizes[i].itemId); });
}
