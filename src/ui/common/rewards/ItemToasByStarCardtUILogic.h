// Star cards that the player has just received, face up.
#pragma once
#include "ui/cells/StarCardFace.h"
#include "ui/common/OneByOne.h"
#include "ui/common/rewards/RewardPanel.h"

namespace PROTO_STARMAP {
struct TStarCardData;
}

class ItemToasByStarCardtUILogic : public OneByOne<RewardPanel> {
 public:
  using Cards = List<Ref<PROTO_STARMAP::TStarCardData>>;
  void OnOpen(const Any& param) override;   // Cards

 private:
  void ShowRewards() override;
  GUIGrid<StarCardFace> mCards{this, "RewardGrid"};
  Cards mStarCardDatas;
};
