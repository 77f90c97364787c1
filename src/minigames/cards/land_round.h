// The hand that is being played: who sits where, who holds what, and what lies on the table. Without widgets.
#pragma once
#include "data/cards/land_game_logic.h"
#include "engine/lang.h"

namespace PROTO_DDZ_ARENA_BATTLE {
struct TPlayer;
struct TSCM_DDZ_CARD_OUT;
struct TSCM_DDZ_CARD_OUT_TURN;
struct TSCM_DDZ_DEAL_CARDS;
}

enum CardPlace { Mine, NextPlayer, UpPlayer };   // seats as the player sees them, in the order of their turns
constexpr int kCardPlaces = 3;

struct CardSeat {
  using Cards = Game::Land::Cards;
  Ref<PROTO_DDZ_ARENA_BATTLE::TPlayer> player;   // the table's own record; none: nobody sits there
  Cards cards;                                   // in his hand as it is shown, highest first
  Cards dealt;                                   // all that he is given: they come into his hand one by one
  Cards last;                                    // what he played last
  List<Cards> plays;                             // in this round; the player's own aren't kept
  std::int64_t turnEnd = 0;                      // by the servers' clock; 0: it isn't his turn

  bool IsLandlord() const;
  bool IsOpen() const;   // shows his cards to everybody
  int SecondsLeft() const;
};

class LandRound {
 public:
  using Cards = Game::Land::Cards;
  void Reset();
  bool FindSeats();   // by the table's latest record; false: the player doesn't sit there
  void TakeAll();     // hands, plays and hidden cards as the record has them
  CardPlace PlaceOf(std::uint32_t seat) const;
  CardSeat& At(std::uint32_t seat) { return mSeats[PlaceOf(seat)]; }
  CardSeat& operator[](CardPlace place) { return mSeats[place]; }
  const CardSeat& operator[](CardPlace place) const { return mSeats[place]; }
  std::uint32_t MySeat() const { return mMySeat; }

  void TakeDeal(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_DEAL_CARDS& deal);
  bool DealOne();      // a card to each; false: all are dealt
  void JoinHidden();   // the landlord takes the hidden cards
  void SetTurn(std::uint32_t seat, std::int64_t end);
  void EndTurns();
  void BeginTurn(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CARD_OUT_TURN& turn);
  bool TakePlay(const PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CARD_OUT& play);   // false: the server counts other cards
  void TakePass(std::uint32_t seat);

  bool MayLead() const { return mMayLead; }                  // with whatever the player likes
  Game::Land::Plays WaysToPlay() const;                      // that beat the table
  int LeftOf(int cardValue) const;                           // how many the two others still hold
  std::uint32_t ShownMultiple(std::uint32_t common) const;   // of the stake, with the player's own doubling

  Cards hidden;   // three, for the landlord

 private:
  void SetHand(CardSeat& seat, const List<std::int32_t>& cards) const;
  CardSeat mSeats[kCardPlaces];
  std::uint32_t mMySeat = 0;
  Cards mDesk;   // to beat; only the server sets them
  bool mMayLead = false;
};
