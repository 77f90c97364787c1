// Wild cards: what they stand for, what they beat, and what a hand with them offers.
#include "data/cards/land_magic_logic.h"

#include <gtest/gtest.h>
using namespace Game::Land;
using enum LandPoker::Type;

static const LandMagicLogic kRules;
// A card's high hex digit is its suit and its low digit its value. A high digit of 5 marks a wild
// card that already stands for something, so 58 is a wild card played as an eight. One that stands
// for nothing yet prints as 43.
constexpr int W = MagicCard, kNine = 0x09, kKing = 0x0D;   // the values of rounds

static std::string Told(const Plays& plays) {   // "4: 0D 0C …; 7: …"
  std::string text;
  for (const CardType& play : plays) {
    text += (text.empty() ? "" : "; ") + std::to_string(play.type) + ":";
    // Quotient and remainder by 16 are the two hex digits, so 0x4E gives 4 and E. The braces build
    // a string of just these two characters.
    for (const int card : play.cards)
      text += " " + std::string{"0123456789ABCDEF"[card / 16], "0123456789ABCDEF"[card % 16]};
  }
  return text;
}

TEST(WildCards, APickIsReadInEachWay) {
  struct Case {
    Cards picked;
    int wild;
    const char* readings;
  };
  // One pick can have several readings, and their order counts. Three sixes and two sevens become
  // two triples with a 57, or four sixes carrying a pair with a 56.
  const Case cases[] = {
      {{W, W, W, W}, kNine, "12: 59 59 59 59"},
      {{W, W, W, 0x08}, kNine, "7: 56 56 56 08; 7: 52 52 52 08; 12: 58 58 58 08"},
      {{W, W, W, 0x4E}, kNine, "7: 56 56 56 4E; 7: 52 52 52 4E"},
      {{W, W, W, 0x12, 0x02}, kNine, "8: 56 56 56 12 02; 8: 52 12 02 51 51"},
      {{W, 0x0A, 0x0B, 0x0C, 0x0D}, kNine, "4: 51 0D 0C 0B 0A; 4: 0D 0C 0B 0A 59"},
      {{W, 0x07, 0x08, 0x09, 0x0A}, kKing, "4: 0A 09 08 07 56"},
      {{W, 0x17, 0x07}, kNine, "3: 57 17 07"},
      {{W, 0x06, 0x16, 0x26, 0x07, 0x17}, kNine, "6: 57 17 07 26 16 06; 9: 56 26 16 06 17 07"},
      {{W, 0x06, 0x16, 0x07, 0x17, 0x27, 0x0B, 0x1B}, kNine, "7: 27 17 07 56 16 06 1B 0B; 10: 57 27 17 07 1B 0B 16 06"},
      {{0x1C, 0x0C}, kNine, "2: 1C 0C"},
      {{0x1C, 0x0B}, kNine, ""},
  };
  for (const auto& [picked, wild, readings] : cases) {
    Cards those = picked, hand = picked;
    // The extra card keeps the pick from being the whole hand. That matters because a single wild
    // card may be played only when it is the last card, as the two checks below the loop show.
    hand.push_back(0x03);
    EXPECT_EQ(Told(GetMagicCardType(those, wild, hand)), readings);
  }
  Cards one{W}, last{W}, hand{W, 0x08};
  EXPECT_EQ(Told(GetMagicCardType(one, kNine, hand)), "") << "never alone";
  EXPECT_EQ(Told(GetMagicCardType(one, kNine, last)), "1: 59") << "but at the end";
}

TEST(WildCards, HintsComeInTheirOrder) {
  struct Case {
    Cards table, hand;
    const char* ways;
  };
  // Hints of the table's own kind come first, then bombs from weak to strong: one with wild cards,
  // a natural one, four wild cards. The last two rows show why the table's bomb matters: natural
  // sixes are beaten by natural eights but not by soft jacks, while soft sixes lose to soft jacks
  // and even to natural fives.
  const Case cases[] = {
      {{0x08}, {W}, "1: 59"},
      {{0x0A}, {W}, ""},
      {{0x18, 0x08}, {W, W}, "2: 59 59"},
      {{0x0A}, {W, 0x0C, 0x0B}, "1: 0B; 1: 0C"},
      {{0x16, 0x06}, {W, 0x17, 0x07}, "2: 17 07"},
      {{0x07}, {W, W, W, 0x08}, "1: 08; 12: 58 58 58 08"},
      {{0x06}, {W, W, W, W, 0x3B, 0x2B, 0x1B, 0x0B, 0x07}, "1: 07; 12: 57 57 57 07; 12: 3B 2B 1B 0B; 12: 43 43 43 43"},
      {{0x16, 0x06}, {W, 0x0C, 0x4F, 0x4E}, "2: 5C 0C; 14: 4F 4E"},
      {{0x2A, 0x1A, 0x0A, 0x03, 0x13}, {W, 0x1B, 0x0B, 0x08}, ""},
      {{0x36, 0x26, 0x16, 0x06}, {W, 0x2B, 0x1B, 0x0B, 0x38, 0x28, 0x18, 0x08}, "12: 38 28 18 08"},
      {{0x56, 0x26, 0x16, 0x06}, {W, 0x2B, 0x1B, 0x0B, 0x35, 0x25, 0x15, 0x05}, "12: 5B 2B 1B 0B; 12: 35 25 15 05"},
  };
  for (const auto& [table, hand, ways] : cases) {
    Cards desk = table, cards = hand;
    EXPECT_EQ(Told(GetMagicTipsCards(desk, kNine, cards)), ways);
  }
}

TEST(WildCards, EveryHintBeatsTheTableWithCardsOfTheHand) {
  const Cards hand{W, W, 0x4E, 0x02, 0x1C, 0x0C, 0x2B, 0x1B, 0x0B, 0x0A, 0x19, 0x08, 0x07, 0x06};
  for (const Cards& table :
       {Cards{0x09}, Cards{0x2A, 0x1A}, Cards{0x25, 0x15, 0x05}, Cards{0x2A, 0x29, 0x28, 0x27, 0x26},
        Cards{0x25, 0x15, 0x24, 0x14, 0x23, 0x13}, Cards{0x24, 0x14, 0x04, 0x23, 0x13, 0x03},
        Cards{0x38, 0x28, 0x18, 0x06}, Cards{0x38, 0x28, 0x18, 0x16, 0x06},
        Cards{0x24, 0x14, 0x04, 0x23, 0x13, 0x03, 0x36, 0x35}, Cards{0x34, 0x24, 0x14, 0x04, 0x36, 0x35},
        Cards{0x34, 0x24, 0x14, 0x04, 0x36, 0x26, 0x35, 0x25}}) {
    Cards desk = table, cards = hand;
    const Plays ways = GetMagicTipsCards(desk, kKing, cards);
    EXPECT_TRUE(!ways.empty() && ways[0].type == kRules.GetCardType(desk)) << Told({{0, table}});
    for (const CardType& way : ways) {
      // Each hint gets a fresh copy of the hand, since the hints are alternatives and may share
      // cards. Substituted cards such as 58 have to come out of it as wild cards.
      Cards rest = hand;
      EXPECT_TRUE(kRules.CompareCard(desk, way.cards) && kRules.RemoveCard(way.cards, rest)) << Told({way});
    }
  }
}

TEST(WildCards, HintsForAPickTakeAllOfIt) {
  Cards table{0x16, 0x06}, hand{W, W, 0x0C, 0x08, 0x07}, pick{W, 0x08}, other{0x0C, 0x08}, wild{W, W};
  EXPECT_EQ(Told(GetMagicTipsCardsManual(table, pick, kNine, hand)), "2: 58 08");
  EXPECT_EQ(Told(GetMagicTipsCardsManual(table, other, kNine, hand)), "");
  // As nines the two wild cards would beat the sixes, but a pair of them is expected only where it
  // empties the hand, as in the hint test above.
  EXPECT_EQ(Told(GetMagicTipsCardsManual(table, wild, kNine, hand)), "");
}

TEST(WildCards, AFingerMeansTheFirstKindThatFits) {
  // No kind fits these four cards, so they come back as type 0 with the wild card still unread.
  EXPECT_EQ(Told(GetMagicSlideCards({W, 0x0A, 0x09, 0x08}, kKing)), "0: 43 0A 09 08");
  EXPECT_EQ(Told(GetMagicSlideCards({W, 0x0A, 0x09, 0x08, 0x07, 0x06}, kKing)), "4: 5B 0A 09 08 07 06");
  EXPECT_EQ(Told(GetMagicSlideCards({W, 0x1A, 0x0A, 0x19, 0x09, 0x08}, kKing)), "5: 1A 0A 19 09 58 08");
  EXPECT_EQ(Told(GetMagicSlideCards({0x0A, 0x09, 0x08, 0x07, 0x06}, kKing)), "4: 0A 09 08 07 06");
}

TEST(WildCards, ANaturalBombBeatsASoftOneAndFourOfThemBeatBoth) {
  const Cards soft{0x5A, 0x2A, 0x1A, 0x0A}, natural{0x37, 0x27, 0x17, 0x07}, wild(4, W), rocket{0x4F, 0x4E};
  // CompareCard is true when its second argument beats its first, so the reversed pairs below must
  // all fail.
  EXPECT_TRUE(kRules.CompareCard(soft, natural) && kRules.CompareCard(natural, wild) &&
              kRules.CompareCard(wild, rocket));
  EXPECT_FALSE(kRules.CompareCard(natural, soft) || kRules.CompareCard(wild, natural) ||
               kRules.CompareCard(rocket, wild));
  EXPECT_TRUE(kRules.CompareCard({0x57, 0x27, 0x17, 0x07}, {0x58, 0x28, 0x18, 0x08}));
}
