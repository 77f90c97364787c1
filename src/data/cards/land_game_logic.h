// The rules of the landlord card game: what a list of cards is worth, what beats it, and what a hand offers. Client and
// servers play by them.
#pragma once
#include <map>

#include "engine/lang/list.h"

namespace Game::Land {
using Cards = List<int>;   // a card: its suit in the high half of the byte, 1 (ace) to 13 (king) in the low one

constexpr int COLOR_DIAMOND = 0x00, COLOR_CLUB = 0x10, COLOR_HEART = 0x20, COLOR_SPADE = 0x30;
constexpr int COLOR_BLACK_JOKER = 0x4E, COLOR_RED_JOKER = 0x4F;   // whole cards
constexpr int NORMAL_COUNT = 17, MAX_COUNT = 20;                  // in a hand: dealt, with the hidden ones

struct LandPoker {
  enum Type {   // of plays
    Error,
    Single,
    Double,
    Three,
    SingleLine,         // a straight
    DoubleLine,         // pairs in a row
    ThreeLine,          // a plane: triples in a row
    ThreeLineTakeOne,   // one triple or more, each with a card
    ThreeLineTakeTwo,   // each with a pair
    FourTakeOne,        // four of a value with two cards
    FourTakeTwo,        // with two pairs
    SoftBombCard,       // only with wild cards, like MagicBombCard
    BombCard,
    MagicBombCard,
    MissileCard,   // the rocket: both jokers
  };
  static const Cards cardData;   // the whole deck
};

int GetCardColor(int card);
int GetCardLogicValue(int card);   // 3 to 13, ace 14, two 15, jokers 16 and 17; 0: no card
bool IsValidCard(int card);

struct CardType {   // a play, its cards highest first
  int type = LandPoker::Error;
  Cards cards;
  int Value() const { return cards.empty() ? 0 : GetCardLogicValue(cards[0]); }
};
using Plays = List<CardType>;

// A hand by how often its values occur: all single cards as one play; pairs, triples and bombs; the rocket. Searches
// change the pairs and triples that they are given, so each takes a table of its own.
using CardGroups = std::map<int, Plays>;

struct AnalyseResult {   // cards of values that occur four, three, two times and once, in the order of the list
  Cards fourCardData, threeCardData, doubleCardData, signedCardData;
  int fourCount = 0, threeCount = 0, doubleCount = 0, signedCount = 0;
};

// Lists come sorted, highest first, unless a method sorts them itself.
class LandGameLogic {
 public:
  virtual ~LandGameLogic() = default;

  virtual bool AnalysebCardData(const Cards& cards, AnalyseResult& result) const;   // false: one is no card
  int GetCardType(const Cards& cards) const;
  virtual bool CompareCard(const Cards& first, const Cards& next) const;   // `next` may be played over `first`
  virtual void SortCardList(Cards& cards) const;
  virtual bool RemoveCard(const Cards& played, Cards& hand) const;   // false: not all are there, and nothing changed
  void GetAllSpecialCard(const Cards& hand, CardGroups& table) const;

  // All ways to beat what lies on the table: plays of its own kind, bombs, the rocket. Sorts both lists.
  bool HelpOutCard(Cards& table, Cards& hand, Plays& ways) const;
  bool HelpOutCardManual(Cards& table, Cards& picked, Plays& ways) const;   // of exactly the cards that were picked
  // What a finger meant that slid over these cards; false: nothing, and all of them are the answer.
  bool HelpSlideCard(const Cards& slid, Plays& play) const;
  Cards HelpTrusteeCard(const Cards& hand) const;   // what to lead with; none for an empty hand

  // Lines, and what may go with triples and fours
  bool GetSingleLineList(const Cards& hand, Plays& lines) const;
  bool GetDoubleLineList(const Plays& pairs, Plays& lines) const;
  bool GetThreeLineList(Plays& triples, Plays& lines) const;   // takes the triple of twos out
  virtual bool GetSubListCard(const Cards& rest, int count, Cards& extra, bool lowestFirst = true) const;
  virtual void GetLeftSingleNotInSet(const Cards& used, const Cards& hand, Cards& rest) const;
  bool GetLeftDoubleNotInSet(const Cards& used, int count, const Plays& pairs, Plays& extra, bool fromEnd) const;

  // The longest that a hand offers
  bool GetAllSingleLine(const Cards& hand, Plays& lines) const;
  bool GetAllDoubleLine(const Cards& hand, CardGroups& table, Plays& lines) const;
  bool GetAllThreeLine(const Cards& hand, CardGroups& table, Plays& lines) const;
  bool GetAllThreeLineTakeOne(const Cards& hand, CardGroups& table, Plays& lines) const;
  bool GetAllThreeLineTakeTwo(const Cards& hand, CardGroups& table, Plays& lines) const;
  bool GetBombCard(const CardGroups& table, Plays& bombs) const;   // lowest first
  bool GetMissileCard(const CardGroups& table, Plays& rocket) const;

 protected:
  void SearchOutCard(int type, const Cards& table, const Cards& hand, CardGroups& cards, Plays& ways) const;
  static Plays LowestFirst(Plays plays);
  // Every part of these lines that is as long as `length` and begins above `lowest`, each line's lowest first.
  static Plays PartsOf(const Plays& lines, std::size_t length, int lowest);
  static void AddPairsOfTriples(const Plays& triples, int highest, Plays& pairs);

  // `planes`: triples to choose from, in rows where the table has several. `spare` pairs fill up what `pairs` lacks.
  void SearchThreeTakeOne(const Cards& table, const Plays& planes, const Cards& hand, Plays& ways) const;
  void SearchThreeTakeTwo(const Cards& table, const Plays& planes, const Plays& pairs, const Plays& spare,
                          Plays& ways) const;
  void SearchFourTakeOne(const Cards& table, const Cards& hand, const Plays& bombs, Plays& ways) const;

 private:
  CardType WithSingles(const CardType& plane, const Cards& hand) const;   // Error: the hand has no fitting cards
  Plays PlanesFor(const Cards& table, const Cards& hand, CardGroups& cards) const;
  void SearchFourTakeTwo(const Cards& table, const Cards& hand, CardGroups& cards, Plays& ways) const;
};
}
