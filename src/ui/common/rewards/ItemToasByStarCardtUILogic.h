// Star cards that the player has just received, face up.
#pragma once
#include "ui/common/rewards/RewardPanel.h"

namespace PROTO_STARMAP {
struct TStarCardData;
}

class ItemToasByStarCardtUILogic : public RewardPanel {
 public:
  using Cards = List<Ref<PROTO_STARMAP::TStarCardData>>;
  void ShowUI(const Any& param) override;   // Cards

 private:
  struct CardRewardItem : GUIGridCell {
    void UpdateInfo(const PROTO_STARMAP::TStarCardData& card);
    Child<Sprite> mSprBG{this, "SprBG"}, mSprSuit{this, "SprSuit"};
    Child<Texture> mTexIcon{this, "TexIcon"};
    Child<Label> mLblPro{this, "LblPro1"}, mLblRedPro1{this, "LblPro2"}, mLblRedPro2{this, "LblPro3"};
  };
  void ShowRewards() override;
  GUIGrid<CardRewardItem> mCards{this, "RewardGrid"};
  Cards mStarCardDatas;
};
