// Star cards that the player has just received.
#include "ui/common/rewards/ItemToasByStarCardtUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/ships/star_maps.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_STARMAP.h"
#include "ui/common/rewards.h"
using PROTO_STARMAP::TStarCardData;

const TemplateOf<ItemToasByStarCardtUILogic> kTemplate{"ItemToastByStarCardFrame"};

// An empty list opens nothing, so no panel plays its lights for no cards.
void ShowStarCards(const List<Ref<TStarCardData>>& cards) {
  if (!cards.empty()) Open<ItemToasByStarCardtUILogic>(cards);
}

void ItemToasByStarCardtUILogic::OnOpen(const Any& param) {
  // The cards are copied, since they are needed only later, in ShowRewards().
  if (const auto* cards = param.TryGet<Cards>()) mStarCardDatas = *cards;
  mCards.Fill(0, [](StarCardFace&, int) {});
  mCards.SetActive(false);   // a list on show would say that it is empty
  PlayLights();
}

// RewardPanel calls this when the lights have ended, by themselves or by a touch. The grid is made
// active again here because OnOpen() had hidden it.
void ItemToasByStarCardtUILogic::ShowRewards() {
  mCards.SetActive(true);
  mCards.Fill(mStarCardDatas.size(), [&](StarCardFace& cell, int i) { cell.Show(*mStarCardDatas[i]); });
  mCards.ShowFromStart();
}
