// The rules of the card game. Cards are written by their letters: "33 444 5 K A 2 b R"; suits follow by themselves.
#include "data/cards/land_game_logic.h"

#include <gtest/gtest.h>

#include <random>
#include <sstream>

#include "engine/lang.h"
using namespace Game::Land;
using enum LandPoker::Type;

namespace {
// Checks how the card rules name, compare, suggest and lead plays. Of turns letters into sorted
// cards, the rules work on those, and TextOf and Hints turn the result back into letters, so that
// a case is a pair of short texts. Tables of cases fix the known answers. At the end random hands
// are tried, where CanBeat decides by counting alone and serves as a second opinion on
// HelpOutCard. The lists have to be sorted before they go to the rules.
const LandGameLogic kRules;

// Gives the first card of a letter the spade suit and each repeat the suit 16 lower, so "33"
// becomes COLOR_SPADE + 3 and COLOR_SPADE - 16 + 3. A letter may therefore stand at most four
// times. For b and R the search finds nothing and value becomes 0, but the jokers don't use it.
Cards Of(const std::string& text) {
  const std::string letters = "A23456789TJQK";
  std::map<char, int> used;
  Cards cards;
  for (const char letter : text) {
    if (letter == ' ') continue;
    const int value = int(letters.find(letter)) + 1;
    cards.push_back(letter == 'b'   ? COLOR_BLACK_JOKER
                    : letter == 'R' ? COLOR_RED_JOKER
                                    : COLOR_SPADE - 16 * used[letter]++ + value);
  }
  kRules.SortCardList(cards);
  return cards;
}
std::string TextOf(Cards cards) {
  std::string text;
  // The text is indexed by value less one: 3 gives index 2, the first character after the two
  // blanks, and the red joker's 17 gives 16, the last. A card of value 0 must not come here, as
  // the index would wrap round.
  for (const int card : cards) text += "  3456789TJQKA2bR"[std::size_t(GetCardLogicValue(card)) - 1];
  return text;
}
// Joins the hints in the order in which the rules give them, because that order is part of what is
// tested. No hint gives an empty text.
std::string Hints(const std::string& table, const std::string& hand) {
  Cards first = Of(table), second = Of(hand);
  Plays ways;
  kRules.HelpOutCard(first, second, ways);
  std::string text;
  for (const CardType& way : ways) text += (text.empty() ? "" : ", ") + TextOf(way.cards);
  return text;
}
}

TEST(LandGameLogic, ValuesRunFromThreeToTheRedJoker) {
  // The low digit is the rank; ace and two are lifted to 14 and 15. In the group of the jokers 2
  // is added instead, so 0x4E gives 14 + 2 = 16 and 0x43 gives 3 + 2 = 5. A card without a rank
  // has value 0.
  const std::pair<int, int> kValues[] = {{0x03, 3},  {0x0D, 13}, {0x01, 14}, {0x32, 15},
                                         {0x4E, 16}, {0x4F, 17}, {0x43, 5},  {0x10, 0}};
  for (const auto& [card, value] : kValues) EXPECT_EQ(GetCardLogicValue(card), value) << card;
  EXPECT_EQ(LandPoker::cardData.size(), 54u);
}

TEST(LandGameLogic, KnowsEachKindOfPlay) {
  // Runs need five singles, three pairs or two triples, and may reach the ace but not the two.
  // Cards taken along count singly if they can: in "33344455" the pair goes as two single cards,
  // one for each triple. Two fours together are no play at all.
  const std::pair<const char*, int> kPlays[] = {{"3", Single},
                                                {"33", Double},
                                                {"Rb", MissileCard},
                                                {"3b", Error},
                                                {"333", Three},
                                                {"34567", SingleLine},
                                                {"TJQKA", SingleLine},
                                                {"JQKA2", Error},
                                                {"3456", Error},
                                                {"3344", Error},
                                                {"334455", DoubleLine},
                                                {"KKAA22", Error},
                                                {"333444", ThreeLine},
                                                {"AAA222", Error},
                                                {"KKKAAA", ThreeLine},
                                                {"3334", ThreeLineTakeOne},
                                                {"33344", ThreeLineTakeTwo},
                                                {"33344455", ThreeLineTakeOne},
                                                {"3334445566", ThreeLineTakeTwo},
                                                {"3333", BombCard},
                                                {"333344", FourTakeOne},
                                                {"333345", FourTakeOne},
                                                {"33334455", FourTakeTwo},
                                                {"33334444", Error},
                                                {"33334445", Error},
                                                {"", Error}};
  for (const auto& [cards, type] : kPlays) EXPECT_EQ(kRules.GetCardType(Of(cards)), type) << cards;
}

TEST(LandGameLogic, HigherPlaysOfTheSameKindAndBombsWin) {
  struct Case {
    const char *table, *play;
    bool wins;
  };
  // An empty table is beaten by any valid play. Otherwise kind and length must agree, so six in a
  // row don't beat five, and equal values don't win. Only bombs and the two jokers cross kinds.
  for (const auto& [table, play, wins] : {Case{"", "34", true},
                                          {"5", "6", true},
                                          {"5", "5", false},
                                          {"34567", "456789", false},
                                          {"3337", "4443", true},
                                          {"AA", "3333", true},
                                          {"3333", "4444", true},
                                          {"4444", "3333", false},
                                          {"2222", "Rb", true},
                                          {"Rb", "2222", false},
                                          {"333355", "444466", true},
                                          {"9", "34", false}})
    EXPECT_EQ(kRules.CompareCard(Of(table), Of(play)), wins) << table << " " << play;
}

TEST(LandGameLogic, HintsBeginWithTheCheapest) {
  // Cards that stand alone come first, then those that break a pair or a triple, and bombs come
  // last. On a 9 that gives K, then T from the pair, Q from the triple, and 3333. A four with
  // cards takes the two lowest along, 8 and 3, before the bare bomb is offered.
  const std::pair<std::pair<const char*, const char*>, const char*> kCases[] = {
      {{"9", "5KTTQQQ3333"}, "K, T, Q, 3333"},
      {{"55", "4488777"}, "88, 77"},
      {{"34567", "56789T"}, "98765, T9876"},
      {{"5553", "6669993"}, "6663"},
      {{"444456", "7777389"}, "777783, 7777"},
      {{"66655577", "99988877"}, "99988877"},   // two cards of one value, when there are no others
      {{"Rb", "2222"}, ""},
      {{"6666", "55557777Rb"}, "7777, Rb"},
  };
  for (const auto& [cards, hints] : kCases)
    EXPECT_EQ(Hints(cards.first, cards.second), hints) << cards.first << " " << cards.second;
}

TEST(LandGameLogic, ASlideRaisesWhatWasMeant) {
  // Extra cards are dropped when a long play is found, as the two kings beside 3 to 8. With two
  // triples just two single cards go along, and where nothing fits together, as in "338K", all
  // cards stay raised.
  const std::pair<const char*, const char*> kCases[] = {{"345678KK", "876543"},
                                                        {"5556669J33", "666555J9"},
                                                        {"338K", "K833"},
                                                        {"6665552QQ", "6665552Q"},
                                                        {"3334445556667778 9TJQ", "777666555444333QJT98"}};
  for (const auto& [slid, raised] : kCases) {
    Plays play;
    kRules.HelpSlideCard(Of(slid), play);
    // Reads the first play without asking whether there is one, so every slide listed above must
    // bring at least one.
    EXPECT_EQ(TextOf(play[0].cards), raised) << slid;
  }
}

TEST(LandGameLogic, LeadsWithWhatGetsRidOfMost) {
  // Bombs are held back while something else can lead: "3333Rb" starts with the black joker, and
  // only "33334444" has to open with a four. An empty hand gives an empty lead.
  for (const auto& [hand, lead] : std::map<std::string, std::string>{
           {"339K", "33"}, {"4888Q", "4888"}, {"3333Rb", "b"}, {"33334444", "4444"}, {"34567KK", "76543"}, {"", ""}})
    EXPECT_EQ(TextOf(kRules.HelpTrusteeCard(Of(hand))), lead) << hand;
}

// All plays of a hand by counts alone: whether any of them beats the table.
static bool CanBeat(const Cards& table, const Cards& hand) {
  const int type = kRules.GetCardType(table), size = int(table.size());
  std::map<int, int> count;
  for (const int card : hand) ++count[GetCardLogicValue(card)];
  // The order of these checks matters: nothing beats the two jokers, they beat all else, and then
  // any four beats what is no bomb, while a bomb needs a higher four.
  if (type == MissileCard) return false;
  if (count[16] && count[17]) return true;
  const int value = GetCardLogicValue(table[0]);
  for (const auto& [v, n] : count)
    if (n == 4 && (type != BombCard || v > value)) return true;
  if (type == BombCard) return false;
  AnalyseResult found;
  kRules.AnalysebCardData(table, found);
  const int each = type == Single || type == SingleLine ? 1 : type == Double || type == DoubleLine ? 2 : 3;
  // The number of neighbouring values in the play: "334455" has six cards at two each, so 3. With
  // cards taken along the size would mislead, so the triples are counted.
  const int length = type == Single || type == Double || type == Three ? 1
                     : type == SingleLine                              ? size
                     : type == DoubleLine                              ? size / 2
                     : type == ThreeLine                               ? size / 3
                                                                       : found.threeCount;
  // For triples the lowest triple counts, not the last card: in "4443" that is 4, although the 3
  // lies at the end.
  const int lowest = GetCardLogicValue(each == 3 ? found.threeCardData.back() : table.back());
  if (type == FourTakeOne || type == FourTakeTwo) return false;   // a four would be a bomb
  // Tries each start above the table's. For 34567 the length is 5 and the starts run from 4 to 10,
  // since 10 + 4 = 14 is the ace; only plays of a single value may go up to 17.
  for (int first = lowest + 1; first + length - 1 <= (length > 1 ? 14 : 17); ++first) {
    // A fresh copy for each start, because the tried cards are taken out of it. What remains is
    // what may be taken along.
    std::map<int, int> rest = count;
    bool fits = true;
    for (int v = first; v < first + length; ++v) {
      fits = fits && rest[v] >= each;
      rest[v] -= each;
    }
    if (!fits) continue;
    // Each value gives one pair at most, even if more of it is left, and every triple needs one.
    if (type == ThreeLineTakeTwo) {
      int pairs = 0;
      for (const auto& [v, n] : rest) pairs += n >= 2;
      if (pairs < length) continue;
    }
    // For a single triple it is enough that the hand has as many cards as the table; any fourth
    // card will do.
    if (type == ThreeLineTakeOne && int(hand.size()) < size) continue;
    if (type == ThreeLineTakeOne && length > 1) {   // the rest may not lengthen the plane, or be a triple by itself
      int best = 0;
      // At most two of a value count, so three sevens left over serve a plane of two but not one
      // of three.
      for (const auto& [v, n] : rest) best += std::min(n, 2);
      if (best < length) continue;
    }
    return true;
  }
  return false;
}

TEST(LandGameLogic, ThereIsAHintExactlyWhenSomethingBeatsTheTable) {
  // The fixed seed gives the same hands on each run with the same library, so a failure can be
  // looked at again.
  std::mt19937 dice(7);
  int tried = 0;
  // Many rounds yield no usable table, so there may be four times as many rounds as tries. The
  // count at the end makes sure that the limit did not cut the test short.
  for (int round = 0; round < 40'000 && tried < 10'000; ++round) {
    Cards deck = LandPoker::cardData;
    std::shuffle(deck.begin(), deck.end(), dice);
    // The two hands come from neighbouring parts of the deck and share no card: 17 cards, then 1
    // to 20, at most 37 of 54.
    Cards other(deck.begin(), deck.begin() + 17), hand(deck.begin() + 17, deck.begin() + 17 + 1 + int(dice() % 20));
    kRules.SortCardList(other);
    kRules.SortCardList(hand);
    CardGroups groups;
    kRules.GetAllSpecialCard(other, groups);
    Plays tables;   // some play of the other hand
    switch (dice() % 6) {
      case 0: kRules.GetAllSingleLine(other, tables); break;
      case 1: kRules.GetAllDoubleLine(other, groups, tables); break;
      case 2: kRules.GetAllThreeLineTakeOne(other, groups, tables); break;
      case 3: kRules.GetAllThreeLineTakeTwo(other, groups, tables); break;
      case 4: tables = groups[Three]; break;
      default: tables = groups[dice() % 2 ? int(Double) : int(BombCard)];
    }
    if (tables.empty()) continue;
    Cards table = tables[dice() % tables.size()].cards;
    // Makes one triple in three into a triple with a card. The highest card is added unless the
    // triple itself starts with it, then the lowest; the list must be sorted again afterwards.
    if (dice() % 3 == 0 && table.size() == 3) table.push_back(other[0] == table[0] ? other.back() : other[0]);
    kRules.SortCardList(table);
    if (!kRules.GetCardType(table)) continue;
    ++tried;
    Plays ways;
    kRules.HelpOutCard(table, hand, ways);
    // Both directions are tested: a hint without a winning play fails as much as a winning play
    // without a hint. The loop below then asks of each single hint whether it really wins.
    ASSERT_EQ(!ways.empty(), CanBeat(table, hand)) << TextOf(table) << " / " << TextOf(hand);
    for (const CardType& way : ways)
      ASSERT_TRUE(kRules.CompareCard(table, way.cards)) << TextOf(table) << " / " << TextOf(way.cards);
  }
  EXPECT_EQ(tried, 10'000);
}
