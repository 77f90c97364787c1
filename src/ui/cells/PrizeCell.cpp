// Draws a prize, and how far the player is from it.
#include "ui/cells/PrizeCell.h"

#include "core/lookups/items.h"
#include "engine/widgets/events.h"
#include "tables/StdItem_Stuff.h"

// UpdateData has ItemCell's ShowItem fill in the item and hides the cell if that fails; only then
// come the quality frame and the experience sign. It leaves the marks alone, so a cell that is
// filled again keeps its old one until SetMark is called.
PrizeCell::PrizeCell()
    : ItemCell({"RewardIcon|Icon?", "RewardName|ItemDesc|Name?", "RewardNum|Number|Num?", "RewardLevel|Star?",
                "LimitTime?", "LimitTime/LimitTimeValue?"}) {}

void PrizeCell::UpdateData(std::uint32_t id, const std::string& count) {
  SetActive(ShowItem(id, count));
  if (!Item()) return;
  mFrame.Set(&Sprite::spriteName, GameUtil::GoodsFrame(Item()->item_quality));
  const bool isExperience = GameUtil::ItemIsExpMember(Item());
  mExperience.SetActive(isExperience);
  if (isExperience) mStar.SetActive(false);
}
void PrizeCell::SetMark(Mark mark) {
  // Ahead is the grey mask alone, Locked and Taken add a sign to it, and Due is never greyed.
  mMask.SetActive(mark == Mark::Ahead || mark == Mark::Locked || mark == Mark::Taken);
  mLock.SetActive(mark == Mark::Locked);
  mDue.SetActive(mark == Mark::Due);
  mTaken.SetActive(mark == Mark::Taken);
}
void PrizeCell::MakeWay(bool isDue) {
  if (const auto box = GetGameObject()->Get<BoxCollider>()) box->SetEnabled(!isDue);
}
