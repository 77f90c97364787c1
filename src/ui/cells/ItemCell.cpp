// Draws what the rules say of an item.
#include "ui/cells/ItemCell.h"

#include "core/doors/tips.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/durations.h"
#include "data/global/crew/members.h"
#include "data/global/ships/warships.h"
#include "engine/lang/figures.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/touch.h"

// Draws an item's row from the rules into the template's nodes and answers touches on the cell's
// root. Init connects the touches, and ShowItem stores the row in mItem, which the handlers and
// IsOwn read later. Until a row is there, presses and clicks do nothing.
ItemCell::ItemCell(const Nodes& nodes)
    : mIcon(this, nodes.icon),
      mName(this, nodes.name),
      mCount(this, nodes.count),
      mStar(this, nodes.star),
      mLimit(this, nodes.limit),
      mLimitValue(this, nodes.limitValue) {}
ItemCell::~ItemCell() = default;

void ItemCell::Init() {
  SetRootActive(true);
  AddPressCallback(mRoot, {this, &ItemCell::OnPress});
  AddClickCallback(mRoot, {this, &ItemCell::OnClickItem});
}

bool ItemCell::ShowItem(std::uint32_t id, const std::string& count) {
  // An unknown id empties mItem before the return: the nodes keep the look of the item before, but
  // touches no longer do anything.
  mItem = GetMetaData<StdItem_Stuff>(int(id));
  if (!mItem) return false;
  mIcon.Set(&Texture::path, GameUtil::GetItemTexture2DPath(*mItem));
  mName.Set(&Label::text, mItem->item_name);
  // The mark for an owned ship or commander wins over the caller's count; a subclass that clears
  // mMarksOwn, as GainedItem does, gets the count regardless.
  mCount.Set(&Label::text, mMarksOwn && IsOwn() ? Localise("ID_Shop_Have") : InFours(count));
  mStar.Set(&Sprite::spriteName, PlayerShipHelper::GetShipStar(mItem->warshiporweapon_star));
  mStar.SetActive(mItem->warshiporweapon_star != 0);
  mLimit.SetActive(mItem->item_term > 0);
  mLimitValue.Set(&Label::text, GameUtil::RefreshTimeString(mItem->item_term, true));
  return true;
}

bool ItemCell::IsOwn() const {
  return mItem && (Datas<Warships>().HasShipOf(mItem->id) || Datas<Members>().HasCommanderOf(mItem->id));
}

void ItemCell::OnClickItem() {
  // A tips type of 0 opens no list.
  if (mItem && mListsContents && GameUtil::GetTipsShowType(mItem->id) != 0) GameUtil::GetTipsBoxItemList(mItem->id);
}

void ItemCell::OnPress(SceneObject& pressed, bool isPressed) {
  if (!mItem) return;
  if (isPressed)
    ShowTip(TipData(mItem->id), &pressed);
  else
    HideTip();
}
