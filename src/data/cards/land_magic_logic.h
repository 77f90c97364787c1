// The rules of a round with wild cards: all cards of one value, drawn for the round, stand for any value from 6 to 2.
// A hand holds them as MagicCard; in a play each is written with the value for which it stands.
#pragma once
#include <functional>

#include "data/cards/land_game_logic.h"

namespace Game::Land {
constexpr int MagicCard = 0x43;     // a wild card in a hand
constexpr int COLOR_MAGIC = 0x50;   // of one that was played: with the value for which it stands

// `magicCard` is a card of the round's value. All sort the lists that they are given.
Plays GetMagicCardType(Cards& picked, int magicCard, Cards& hand);   // of each kind the lowest and the highest reading
Plays GetMagicTipsCards(Cards& table, int magicCard, Cards& hand);   // all ways to beat the table, as they are offered
Plays GetMagicTipsCardsManual(Cards& table, Cards& picked, int magicCard, Cards& hand);   // of what was picked
Plays GetMagicSlideCards(const Cards& slid, int magicCard);   // what a finger meant; Error: nothing, and all are given

class LandMagicLogic : public LandGameLogic {
 public:
  bool AnalysebCardData(const Cards& cards, AnalyseResult& result) const override;
  bool CompareCard(const Cards& first, const Cards& next) const override;
  void SortCardList(Cards& cards) const override;   // wild cards come first
  bool RemoveCard(const Cards& played, Cards& hand) const override;
  bool GetSubListCard(const Cards& rest, int count, Cards& extra, bool lowestFirst = true) const override;
  void GetLeftSingleNotInSet(const Cards& used, const Cards& hand, Cards& rest) const override;

  static int GetRandomMagicCard(int random);                     // of a value that wild cards may have
  static void UpdateMagicCardList(int magicCard, Cards& hand);   // marks the wild ones
  static int GetMagicCardCount(const Cards& cards);

  Plays MagicSelfSideOutCardManual(Cards& picked, int magicCard, Cards& hand) const;
  Plays MagicHelpOutCard(Cards& table, int magicCard, Cards& hand) const;
  Plays MagicHelpOutCardManual(Cards& table, Cards& picked, int magicCard, Cards& hand) const;
  Plays MagicHelpSlideCard(const Cards& slid, int magicCard) const;

 private:
  using Readings = std::map<int, Plays>;   // by type
  using EnumCardTypeFunc = std::function<void(Cards& assigned, Readings& readings)>;
  struct Hand;   // what the searches ask of it

  Plays ReadPicked(Cards& picked, int magicCard) const;
  void AnalysebCardType(Cards assigned, Readings& readings) const;
  Readings EnumCardType(const Cards& cards, const EnumCardTypeFunc& use) const;
  Plays Lines(const Cards& cards, int type) const;   // with each choice of values
  Plays LinesOf(const Cards& assigned, int type) const;
  Plays SlideLine(const Cards& cards, int type) const;
  CardType WithKickers(const CardType& plane, int type, const Cards& assigned) const;

  void Search(int type, const Cards& table, int magicCard, const Hand& hand, Plays& ways) const;
  void SearchSingle(const Cards& table, int magicCard, const Hand& hand, Plays& ways) const;
  void SearchDouble(const Cards& table, int magicCard, const Hand& hand, Plays& ways) const;
  void SearchThree(const Cards& table, int magicCard, const Hand& hand, Plays& ways) const;
  void SearchLine(int type, const Cards& table, const Hand& hand, Plays& ways) const;
  void SearchPlaneWithSingles(const Cards& table, const Hand& hand, Plays& ways) const;
  void SearchPlaneWithPairs(const Cards& table, const Hand& hand, Plays& ways) const;
  void SearchFourWithSingles(const Cards& table, const Hand& hand, Plays& ways) const;
  void SearchFourWithPairs(const Cards& table, const Hand& hand, Plays& ways) const;
  void AnswerBomb(const Cards& table, const Hand& hand, Plays& ways) const;
};
}
