// Wild cards: what they stand for, and what they beat.
#include "data/cards/land_magic_logic.h"

#include <gtest/gtest.h>
using namespace Game::Land;

static const LandMagicLogic kRules;
constexpr int kWild = 0x0D;

TEST(WildCards, AFingerMeansTheLongestLine) {
  EXPECT_EQ(kRules.MagicHelpSlideCard({MagicCard, 0x0A, 0x09, 0x08, 0x07, 0x06}, kWild),
            (Cards{0x5B, 0x0A, 0x09, 0x08, 0x07, 0x06}));
  EXPECT_EQ(kRules.MagicHelpSlideCard({MagicCard, 0x0A, 0x09, 0x08}, kWild).size(), 4u);
}

TEST(WildCards, ANaturalBombBeatsASoftOneAndFourOfThemBeatBoth) {
  const Cards soft{0x5A, 0x2A, 0x1A, 0x0A}, natural{0x37, 0x27, 0x17, 0x07}, wild(4, MagicCard), rocket{0x4F, 0x4E};
  EXPECT_TRUE(kRules.CompareCard(soft, natural) && kRules.CompareCard(natural, wild) &&
              kRules.CompareCard(wild, rocket));
  EXPECT_FALSE(kRules.CompareCard(natural, soft) || kRules.CompareCard(wild, natural) ||
               kRules.CompareCard(rocket, wild));
  EXPECT_TRUE(kRules.CompareCard({0x57, 0x27, 0x17, 0x07}, {0x58, 0x28, 0x18, 0x08}));
}

TEST(WildCards, EveryHintBeatsTheTableWithCardsOfTheHand) {
  const Cards hand{MagicCard, MagicCard, 0x4E, 0x02, 0x1C, 0x0C, 0x0B, 0x0A, 0x19, 0x08, 0x07, 0x06};
  for (const Cards& table :
       {Cards{0x09}, Cards{0x2A, 0x1A}, Cards{0x2A, 0x29, 0x28, 0x27, 0x26}, Cards{0x38, 0x28, 0x18, 0x06}}) {
    const Plays ways = kRules.MagicHelpOutCard(table, kWild, hand);
    EXPECT_FALSE(ways.empty());
    for (const CardType& way : ways) {
      Cards rest = hand;
      EXPECT_TRUE(kRules.CompareCard(table, way.cards) && kRules.RemoveCard(way.cards, rest));
    }
  }
}

TEST(WildCards, APickIsReadInEachWay) {
  Cards hand{MagicCard, 0x1C, 0x0C, 0x08};
  const Plays ways = kRules.MagicSelfSideOutCardManual({MagicCard, 0x1C, 0x0C}, kWild, hand);
  ASSERT_EQ(ways.size(), 1u);
  EXPECT_EQ(ways[0].type, LandPoker::Three);
  EXPECT_TRUE(kRules.MagicSelfSideOutCardManual({MagicCard}, kWild, hand).empty()) << "never alone";
}
