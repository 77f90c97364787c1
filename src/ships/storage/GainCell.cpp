// Draws an item in a bill.
#include "ships/storage/GainCell.h"

#include "core/lookups/items.h"
#include "core/text/colours.h"
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWeapon.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"

// Draws an item with its count, or a text mark in its place. The numeric ReloadData formats the
// count and passes it to the text one; the weapon and cost variants go through them first and then
// set the frame or colour on top. A cell may change from one state to the other, so each way of
// drawing hides the other's parts.
GainCell::GainCell()
    : ItemCell({"RewardIcon", "RewardName", "RewardNum", "RewardLevel", "LimitTime?", "LimitTimeValue?"}) {}

void GainCell::SetThingActive(bool active) {
  for (const NodeMember* part : std::initializer_list<const NodeMember*>{&mBg, &mIcon, &mName, &mCount})
    part->SetActive(active);
  mMarkLabel.SetActive(!active);
}

void GainCell::ReloadData(std::uint32_t id, std::uint32_t count) { ReloadData(id, GameUtil::SpiltMoney(count)); }
void GainCell::ReloadData(std::uint32_t id, const std::string& count) {
  SetThingActive(true);
  if (!ShowItem(id, count)) return;
  const bool isExperience = GameUtil::ItemIsExpMember(*Item());
  mBg->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  mExpSprite.SetActive(isExperience);
  // Has to follow ShowItem, so that an experience item ends up with its own sprite and no star.
  if (isExperience) mStar.SetActive(false);
}
void GainCell::ReloadWeapon(const AWeapon& weapon) {
  const auto row = weapon.GetStdWeapon();
  if (!row) return;
  ReloadData(std::uint32_t(row->item_id), 1);
  // Comes after ReloadData, which sets the frame by the item's quality and would replace this one.
  mBg->spriteName = GameUtil::GetWeaponGoodsQuality(int(weapon.Rank()), row->weapon_star, true);
  mIsReforming.SetActive(weapon.Weapon->IsBreak);
}
void GainCell::ReloadNeeded(const CostItem& item) {
  ReloadData(std::uint32_t(item.itemId), std::uint32_t(item.mCount));
  const bool isEnough = GameUtil::GetCurrencyOrItemNum(item.itemId) >= item.mCount;
  // Set in both cases, or a cell that was red once would stay red for the next item.
  mCount->color = isEnough ? Colour4{} : ColourOf(255, 100, 82);
}

void GainCell::ShowMark(const char* key) {
  SetThingActive(false);
  // SetThingActive doesn't cover the star and the experience sprite, so they are hidden here.
  mStar.SetActive(false);
  mExpSprite.SetActive(false);
  mMarkLabel.Set(&Label::text, Localise(key));
}
