// Draws a star card from its record.
#include "ui/cells/StarCardFace.h"

#include "core/device/path_manager.h"
#include "core/lookups/pick.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/ships/star_cards.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_STARMAP.h"

// Translates a star card's suit and quality into sprites and names, and fills the card's face with
// them. Show builds a StarCard from the record for the plain fields and passes the record itself
// on for the texts of its entries.
std::string StarSuitSprite(int suit) { return suit ? Format("suit_{0}", suit) : "none"; }
std::string StarQualityName(int quality) {
  constexpr const char* kNames[]{"ID_StarMap_CardQualityGreen", "ID_StarMap_CardQualityBlue",
                                 "ID_StarMap_CardQualityOrange", "ID_StarMap_CardQualityRed"};
  // Qualities count from 1 and the array from 0: 2 gives the blue name, while 0 or 5 gives an
  // empty text.
  return quality >= 1 && quality <= int(std::size(kNames)) ? Localise(kNames[quality - 1]) : "";
}
std::string StarQualityFrame(int quality) {
  return Pick(quality, 1, {"goodscard/1", "goodscard/2", "goodscard/4", "goodscard/enemy"}, "goodscard/0");
}

void StarCardFace::Show(const PROTO_STARMAP::TStarCardData& record) {
  const StarCard card(record);
  mSprBG->spriteName = StarQualityFrame(card.quality);
  mSprSuit->spriteName = StarSuitSprite(card.suit);
  mTexIcon->path = PathManager::GetStarCardIconPath(card.Picture());
  mName->text = card.Name();
  // The level label lies under this node, so hiding the node at level 0 also hides the "+0"
  // written next.
  mUpLevelBg.SetActive(card.level != 0);
  mLevel->text = Format("+{0}", card.level);
  mLblPro->text = GameUtil::GetStarCardEntriesDes(record);
  const List<std::string> red = GameUtil::GetStarCardRedLines(record);
  mLblRedPro1->text = red.empty() ? "" : red[0];
  // With exactly one red line the second label stays empty, so the line isn't shown twice.
  mLblRedPro2->text = red.size() < 2 ? "" : red.back();
  mOrangeGlow.SetActive(card.quality == StarCard::Orange);
  mRedGlow.SetActive(card.quality == StarCard::Red);
}
