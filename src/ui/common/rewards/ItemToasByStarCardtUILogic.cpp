// Star cards that the player has just received.
#include "ui/common/rewards/ItemToasByStarCardtUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/ships/star_maps.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_STARMAP.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarCardQuality.h"
#include "tables/StdStarCardRedEntries.h"
#include "tables/StdStarCardSpecies.h"
#include "tables/StdStarCardsuits.h"
#include "ui/common/rewards.h"
using PROTO_STARMAP::TStarCardData;

const TemplateOf<ItemToasByStarCardtUILogic> kTemplate{"ItemToastByStarCardFrame"};

void ShowStarCards(const List<Ref<TStarCardData>>& cards) { Open<ItemToasByStarCardtUILogic>(cards); }

void ItemToasByStarCardtUILogic::ShowUI(const Any& param) {
  if (const auto* cards = param.TryGet<Cards>()) mStarCardDatas = *cards;
  if (mStarCardDatas.empty()) return Close();
  Screen::ShowUI(param);
  mCards.Fill(0, [](CardRewardItem&, int) {});
  PlayLights();
}

void ItemToasByStarCardtUILogic::ShowRewards() {
  mCards.Fill(mStarCardDatas.size(), [&](CardRewardItem& cell, int i) { cell.UpdateInfo(*mStarCardDatas[i]); });
  mCards.ShowFromStart();
}

static std::string PictureOf(const StdStarCardSpecies& species) {
  enum { OfAPlace = 1, OfAKind, Scattered };
  if (species.speciesId == Scattered) return "ScatteredStar";
  if (species.speciesId == OfAKind) return GetStarCardInlayMainIcon(species.supStarSpecies);
  const auto atlas = GetMetaData<StdStarAtlas>(species.speciesId == OfAPlace ? species.starAtlasId : 0);
  return atlas ? atlas->starCardIcon : "";
}
static std::string FrameOf(std::uint32_t cardQuality) {
  static constexpr int kQualities[] = {0, 2, 3, 5, 7};   // of items: green, blue, orange, red
  const auto quality = GetMetaData<StdStarCardQuality>(cardQuality);
  return GameUtil::GetGoodsQuality(kQualities[quality ? std::clamp(quality->cardQualityID, 0, 4) : 0], true);
}

void ItemToasByStarCardtUILogic::CardRewardItem::UpdateInfo(const TStarCardData& card) {
  const auto species = GetMetaData<StdStarCardSpecies>(card.CardType);
  const auto suit = GetMetaData<StdStarCardsuits>(card.CardSuit);
  mSprBG->spriteName = FrameOf(card.CardQuality);
  if (species) mTexIcon->path = PathManager::GetStarCardIconPath(PictureOf(*species));
  if (suit) mSprSuit->spriteName = GameUtil::GetStarMapCardSuits(suit->cardSuitsId);
  mLblPro->text = GameUtil::GetStarCardEntriesDes(card);
  std::size_t line = 0;
  for (auto* label : {&mLblRedPro1, &mLblRedPro2}) {
    const auto bonus =
        GetMetaData<StdStarCardRedEntries>(line < card.CardRedRim.size() ? card.CardRedRim[line] : 0, false);
    (*label)->text = bonus ? GameUtil::GetStarCardRedEntriesDes(bonus->cardSuitsProperty1, bonus->cardSuitsPropertyNum1,
                                                                card.Level, GameUtil::GetSynthesisStdStarUpgrade(card))
                           : "";
    ++line;
  }
}
