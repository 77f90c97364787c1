// What events give: a frame by quality, icon, name, count and stars. One class for all their lists; the fragments
// `CarnivalPrize`, `PassPrize`, `PassStepPrize` and `GiftPrize` differ in look, and may lack any of its nodes.
//   GUIGrid<PrizeCell> mPrizes{this, "RewardGrid", "RewardItem"};   then   ShowPrizes(mPrizes, ItemsIn(*row, …));
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/cells/prizes.h"

class PrizeCell : public ItemCell {
 public:
  PrizeCell();
  void UpdateData(std::uint32_t id, const std::string& count);   // an unknown item hides the cell

  enum class Mark { None, Ahead, Locked, Due, Taken };   // how far the player is from it
  void SetMark(Mark mark);
  void SetGreat(bool isGreat) { mGreat.SetActive(isGreat); }   // a steady light
  void MakeWay(bool isDue);   // then a touch reaches what lies below it and takes the prize

 private:
  Child<Sprite> mFrame{this, "RewardBg|ItemBackground|QualityBg?"};
  Node mExperience{this, "ExpSprite?"};
  Node mMask{this, "GreyMask?"}, mLock{this, "StatusLock?"}, mDue{this, "CanReward?"}, mTaken{this, "StatusFinish?"};
  Node mGreat{this, "GreatLight?"};
};
using PeaksPreviewRewardItem = PrizeCell;   // as passes call it
