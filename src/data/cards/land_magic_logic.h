// The rules of a round with wild cards: all cards of one value, drawn for the round, stand for any value from 6 to 2.
#pragma once
#include <functional>

#include "data/cards/land_game_logic.h"

namespace Game::Land {
constexpr int MagicCard = 0x43;     // a wild card in a hand
constexpr int COLOR_MAGIC = 0x50;   // of one that was played: with the value for which it stands

class LandMagicLogic : public LandGameLogic {
 public:
  bool CompareCard(const Cards& first, const Cards& next) const override;
  void SortCardList(Cards& cards) const override;   // wild cards come first
  bool RemoveCard(const Cards& played, Cards& hand) const override;

  static int GetRandomMagicCard(int random);                     // of a value that wild cards may have
  static void UpdateMagicCardList(int magicCard, Cards& hand);   // marks the wild ones
  static int GetMagicCardCount(const Cards& cards);

  // What these cards may be: of each kind the lowest and the highest.
  Plays MagicSelfSideOutCardManual(const Cards& picked, int magicCard, const Cards& hand) const;
  Plays MagicHelpOutCard(const Cards& table, int magicCard, const Cards& hand) const;   // all ways to beat the table
  Plays MagicHelpOutCardManual(const Cards& table, const Cards& picked, int magicCard, const Cards& hand) const;
  Cards MagicHelpSlideCard(const Cards& slid, int magicCard) const;   // what a finger meant

 private:
  void EnumCardType(const Cards& cards, int magicCard, const std::function<void(const Cards&)>& use) const;
};
}
