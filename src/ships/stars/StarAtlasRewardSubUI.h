// Cards that were just drawn: they land face down, and turn over one by one or all at once.
#pragma once
#include "engine/scene/routine.h"
#include "ui/cells/StarCardFace.h"
#include "ui/framework/screen.h"

class StarAtlasRewardSubUI : public Screen {
 public:
  void OnOpen(const Any& param) override;   // a List<Ref<TStarCardData>>
  void ShowUI(const Any& param) override;
  void HideUI() override;

 private:
  struct CardRewardItem : StarCardFace {
    Routine Land(float delay);
    Routine Turn(float delay);
    void Stop() {
      if (mMoving) mMoving->Stop();
    }
    void OnCardBackClick();
    Node mBody{this, "Body"}, mBack{this, "EffectBG"}, mFlash{this, "Flash"};
    Click mTouch{this, "EffectBG", &CardRewardItem::OnCardBackClick};
    std::optional<Routine> mMoving;
    bool mHasLanded = false, mIsFaceDown = true;
  };
  void OnSprFrameBGClick();
  void SetCloseTips();
  bool IsHaveShowCardBack() const;

  GUIGrid<CardRewardItem> mCards{this, "RewardGrid", "RewardItem"};
  Child<Label> mLblTips{this, "LblTips"};
  Click mSprMask{this, "SprMask", &StarAtlasRewardSubUI::OnSprFrameBGClick};
};
