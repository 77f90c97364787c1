// Reads suits, qualities and red lines off the rules.
#include "data/gains/star_cards.h"

#include "data/gains/property_values.h"
#include "messages/PROTO_STARMAP.h"
#include "tables/StdStarCardQuality.h"
#include "tables/StdStarCardRedEntries.h"
#include "tables/StdStarCardSpecies.h"
#include "tables/StdStarCardUpgrade.h"
#include "tables/StdStarCardsuits.h"
using PROTO_STARMAP::TStarCardData;

// Works out what a star card gives from its suit, quality, species, level and red entries.
// GetStarCardGains joins the card's own gain and its red ones, both grown by the upgrade row that
// GetSynthesisStdStarUpgrade finds, and converts them for display at the end. The other methods
// return unconverted values, so their results must not be mixed with those of GetStarCardGains.
Row<StdStarCardUpgrade> GameUtil::GetSynthesisStdStarUpgrade(const TStarCardData& card) {
  const auto species = FindMetaData<StdStarCardSpecies>(card.CardType);
  const auto quality = FindMetaData<StdStarCardQuality>(card.CardQuality);
  // The id is composed of digits: speciesId 2, supStarSpecies 3 and cardQualityID 4 give 200000 +
  // 3 + 4000 = 204003. A missing species or quality adds 0.
  const int id = (species ? species->speciesId * 100000 + species->supStarSpecies : 0) +
                 (quality ? quality->cardQualityID * 1000 : 0);
  return FindMetaData<StdStarCardUpgrade>(id);
}

// What the level adds, in ten-thousandths; the rules know two levels.
static float Grown(float value, int level, int first, int second) {
  // With 1500 for the first level, a value of 200 grows to 230 at level 1. Levels other than 1 and
  // 2 leave it unchanged.
  return value + value * float(level == 1 ? first : level == 2 ? second : 0) / 10000;
}
// The suit gives a card its property, the quality how much of it.
std::optional<GameUtil::StarCardGain> GameUtil::GetStarCardOwnGain(const TStarCardData& card) {
  const auto suit = FindMetaData<StdStarCardsuits>(card.CardSuit);
  const auto quality = FindMetaData<StdStarCardQuality>(card.CardQuality);
  // Both rows are needed, as one names the property and the other scales it. A missing upgrade row
  // further down only means no growth.
  if (!suit || !quality) return std::nullopt;
  const float value = quality->cardCoefficient * float(suit->cardSuitsPropertyNum);
  const auto upgrade = GameUtil::GetSynthesisStdStarUpgrade(card);
  return GameUtil::StarCardGain{suit->cardSuitsProperty,
                                upgrade ? Grown(value, int(card.Level), upgrade->PropUp1, upgrade->PropUp2) : value};
}
List<Row<StdStarCardRedEntries>> GameUtil::GetStarCardRedEntries(const TStarCardData& card) {
  List<Row<StdStarCardRedEntries>> entries;
  // Ids that the rules don't know are skipped, so the result can be shorter than CardRedRim.
  for (const std::uint32_t id : card.CardRedRim)
    if (const auto entry = FindMetaData<StdStarCardRedEntries>(int(id))) entries.push_back(entry);
  return entries;
}
float GameUtil::GetStarCardRedValue(int number, int level, const Row<StdStarCardUpgrade>& upgrade) {
  return upgrade ? Grown(float(number), level, upgrade->RedPropUp1, upgrade->RedPropUp2) : float(number);
}

List<GameUtil::StarCardGain> GameUtil::GetStarCardGains(const TStarCardData& card) {
  List<StarCardGain> gains;
  if (const auto own = GetStarCardOwnGain(card)) gains.push_back(*own);
  // Red entries grow by the RedPropUp columns, not by those used for the card's own gain.
  for (const auto& red : GetStarCardRedEntries(card))
    gains.push_back({red->cardSuitsProperty1, GetStarCardRedValue(red->cardSuitsPropertyNum1, int(card.Level),
                                                                  GetSynthesisStdStarUpgrade(card))});
  // Conversion comes last because it rounds; growing a rounded value would add to the error.
  for (StarCardGain& gain : gains) gain.value = PropShownValue(gain.property, gain.value);
  return gains;
}
