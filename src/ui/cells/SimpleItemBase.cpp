// Frames, marks and the shape of the icon.
#include "ui/cells/SimpleItemBase.h"

#include "core/assets/resources.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"

// Draws an item's icon, frame and marks on top of what ItemCell shows. In both cells UpdateData
// calls ShowItem first, and the rest reads Item(), which is set only for a known item.
// SimpleItemBase also finds or makes its experience mark in Init, so Init has to run before the
// first update. NewSimpleItemBase adds the ship type and the weapon's type instead.
SimpleItemBase::SimpleItemBase()
    : ItemCell({"ItemIcon", "ItemName", "Count", "StarLevel", "LimitTime", "LimitTime/LimitTimeValue"}) {}

void SimpleItemBase::Init() {
  ItemCell::Init();
  // A layout may bring its own mark; one is made only where it is missing.
  mExpSprite = GetUIGameObject(*mRoot, "ExpSprite");
  if (!mExpSprite) MakeExpSprite();
}

void SimpleItemBase::MakeExpSprite() {
  auto made = ResourceManagerSubsystem::LoadResourceInstance("Gui/Common/ExpSprite");
  // If the resource can't be loaded the mark stays empty, which is why ShowExperience tests it
  // before use.
  if (!made) return;
  mExpSprite = &mRoot->Adopt(std::move(made));
  mExpSprite->name = "ExpSprite";
  // The place follows from the cell's own parts: a frame 100 wide and a count label at height -30
  // put the mark at 46, -10.
  mExpSprite->position = {int(mBGSprite->width) / 2 - 4, mCount.Object().position.y + 20, 0};
  mExpSprite->SetActive(false);
}

// The height follows from the width and is cut to a whole number: at width 90 a portrait is 70
// high, a paint 78, and other items are square.
static float IconHeight(const StdItem_Stuff& item, float width) {   // portraits and paints are wide
  if (item.item_type == EItemType_Member) return std::trunc(width * 0.78f);
  if (item.item_type == EItemType_Skin) return std::trunc(width * 0.87f);
  return width;
}

void SimpleItemBase::UpdateData(std::uint32_t Id, const std::string& count) {
  SetActive(ShowItem(Id, count));
  if (Item()) {
    mCountShown = ParseOrZero(count);
    mIcon->height = IconHeight(*Item(), mIcon->width);
    mBGSprite->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
    if (mLockCondition) mLockCondition->SetAlpha(Item()->item_type == EItemType_Condition ? 1 : 0);
    ShowExperience();
  }
  // Called for an unknown item as well, so an override must check Item() before it reads from it.
  UpdateOtherData();
}

void SimpleItemBase::ShowExperience() {
  const bool isExperience = GameUtil::ItemIsExpMember(Item());
  if (mExpSprite) mExpSprite->SetActive(isExperience);
  // An experience member shows the mark in place of the stars.
  if (isExperience) mStar.SetActive(false);
}

void SimpleItemBase::OnPress(SceneObject& pressed, bool isPressed) {   // a box that lists its contents needs no tip
  if (Item() && GameUtil::GetTipsShowType(Item()->id) != 1) ItemCell::OnPress(pressed, isPressed);
}

NewSimpleItemBase::NewSimpleItemBase()
    : ItemCell({"RewardIcon?", "RewardName?", "RewardLabel?", "RewardLevel?", "LimitTime?", "LimitTimeValue?"}) {}

void NewSimpleItemBase::UpdateData(std::uint32_t Id, const std::string& count, int Index) {
  // Stored before the item is looked up, so the index is right even if the item is unknown.
  mItemIndex = Index;
  if (!ShowItem(Id, count)) return;
  sprRewardBg.Set(&Sprite::spriteName, GameUtil::GoodsFrame(Item()->item_quality));
  sprQualityBG.Set(&Sprite::spriteName, GameUtil::GetNewQualityName(Item()->item_quality));
  ShowShipType();
}

// Both parts are set on each call, so nothing stays from the last item. A type below 1 hides both,
// and the weapon's name needs an item of weapon type whose parameter leads to a StdWeapon row.
void NewSimpleItemBase::ShowShipType() {
  const int type = Item()->warship_type;
  mShipType.SetActive(type > 0);
  lblweaponName.SetActive(false);
  if (type < 1) return;
  mShipType.Set(&Sprite::spriteName, PlayerShipHelper::GetNewShipType_D(type));
  if (Item()->item_type != EItemType_Weapon) return;
  const auto weapon = GetMetaData<StdWeapon>(Item()->item_to_xxx_param1);
  lblweaponName.SetActive(bool(weapon));
  if (weapon) lblweaponName.Set(&Label::text, PlayerShipHelper::GetWeaponTypeName(weapon->Type));
}

void NewSimpleItemBase::SetItemName(const std::string& name) { mName.Set(&Label::text, name); }
