// Counts while it is held.
#include "crew/FeedCell.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/items/storage.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "engine/widgets/touch_count.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/touch.h"

// Tells a touch from a hold and makes one gift of either. A press clears the count, each repeat
// lets HeldOn raise it, and the release is followed either by a click, which passes the count to
// Give, or by none, and then LetGo is called a frame later. The click and the waiting routine
// share mIsHeldOn: whichever takes it first settles the press.
void FeedCell::Init() {
  AddPressCallback(mRoot, {this, &FeedCell::OnPressCell});
  AddRepreatedCallback(mRoot, {this, &FeedCell::OnRepeated});
}
int FeedCell::Held() const { return int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(mItemId))); }
float FeedCell::SecondsPressed() const { return float(gClock.seconds - mPressedAt); }

void FeedCell::ShowItem(int itemId, int exp) {
  mItemId = itemId;
  mExp = exp;
  StandsFor(*mRoot, itemId);
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  SetRootActive(bool(item));
  mName->text = item ? ToText(item->item_name) : "";
  mNum->text = ToText(Held());
  mExpValue.Set(&Label::text, ToText(exp));
  mIcon->path = GameUtil::GetItemIcon(itemId);
  mBG.Set(&Sprite::spriteName, GameUtil::GoodsFrame(item ? item->item_quality : 0));
  mLevel.Set(&Sprite::spriteName, GameUtil::StarsName(item ? item->warshiporweapon_star : 0));
}

// It comes right after the release, if that was over the cell.
void FeedCell::OnClickCell() {
  const int count = std::exchange(mCount, 0);
  Give(std::exchange(mIsHeldOn, false) ? count : 1);
}
void FeedCell::OnPressCell(SceneObject&, bool isPressed) {
  if (isPressed) {
    mCount = 0;
    mIsHeldOn = false;
    mPressedAt = gClock.seconds;
  } else if (mIsHeldOn)
    DropUnlessClicked();
}
Routine FeedCell::DropUnlessClicked() {
  // The click comes after the release, so it needs this frame to take the count; dropped at once,
  // the count would never reach Give.
  co_await NextFrame();
  if (!std::exchange(mIsHeldOn, false)) co_return;
  mCount = 0;
  LetGo();
}
void FeedCell::OnRepeated() {
  if (gIsUnchosen) return;   // it is a tap, and asks once
  mIsHeldOn = true;
  const int count = HeldOn(mCount);
  if (count == mCount) return;
  mCount = count;
  // Only a preview: with 10 held and 3 counted it shows 7, while the storage still has 10.
  mNum->text = ToText(Held() - mCount);
}
