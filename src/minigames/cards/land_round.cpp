// Follows the server, which deals, judges and counts.
#include "minigames/cards/land_round.h"

#include "core/text/server_time.h"
#include "data/global/minigames/landlord.h"
#include "data/global/player/player.h"
#include "messages/PROTO_DDZ_ARENA_BATTLE.h"
using namespace Game::Land;
using namespace PROTO_DDZ_ARENA_BATTLE;

const static LandGameLogic kRules;

bool CardSeat::IsLandlord() const { return player && player->Camp == ECamp_Dizhu; }
bool CardSeat::IsOpen() const { return player && player->Is_Bright; }
// A turnEnd of 0 means that it is not his turn; a time gone by gives 0 as well, never less.
int CardSeat::SecondsLeft() const { return turnEnd ? int(std::max<std::int64_t>(turnEnd - CurServerTime(), 0)) : 0; }

void LandRound::Reset() {
  for (CardSeat& seat : mSeats) seat = {};
  hidden.clear();
  mDesk.clear();
  mMayLead = false;
}

// False, with the seats left as they were, when the player is not at the table. His own seat is
// found first, since places are counted from it; then all are emptied, so that nobody who has left
// stays behind.
bool LandRound::FindSeats() {
  const auto me = Datas<Landlord>().GetLandPlayer(Datas<Player>().RoleId());
  if (!me) return false;
  mMySeat = me->Seat_Index;
  for (CardSeat& seat : mSeats) seat.player = nullptr;
  for (const auto& player : Datas<Landlord>().ClassicLandArenaInfo->Player_List) At(player->Seat_Index).player = player;
  return true;
}
// Turns the table so that the player himself comes out as 0: if he has seat 2, then seat 0 gives
// (0 + 3 - 2) % 3 = 1 and seat 1 gives 2. The 3 keeps the unsigned difference from falling below
// zero.
CardPlace LandRound::PlaceOf(std::uint32_t seat) const { return CardPlace((seat + 3 - mMySeat) % 3); }

// Fills `dealt`, not `cards`; a card listed twice is taken once.
void LandRound::SetHand(CardSeat& seat, const List<std::int32_t>& cards) const {
  seat.dealt.clear();
  for (const int card : cards)
    if (!seat.dealt.Contains(card)) seat.dealt.push_back(card);
  kRules.SortCardList(seat.dealt);
}
// Takes over a hand already under way, with nothing left to deal. FindSeats has to come first,
// because seats without a player are passed over. Past plays are kept for the other two, not for
// the player himself.
void LandRound::TakeAll() {
  const auto& table = *Datas<Landlord>().ClassicLandArenaInfo;
  for (CardSeat& seat : mSeats) {
    if (!seat.player) continue;
    SetHand(seat, seat.player->card_list);
    seat.cards = seat.dealt;
    seat.last = {seat.player->last_card_list.begin(), seat.player->last_card_list.end()};
    seat.plays.clear();
    for (const auto& play : seat.player->card_out_vec)
      if (&seat != &mSeats[Mine]) seat.plays.push_back({play->card_list.begin(), play->card_list.end()});
  }
  hidden = {table.Hide_card_list.begin(), table.Hide_card_list.end()};
}

// The hands are known at once but wait in `dealt`; DealOne then moves them to `cards` bit by bit.
void LandRound::TakeDeal(const TSCM_DDZ_DEAL_CARDS& deal) {
  for (CardSeat& seat : mSeats) seat.cards.clear();
  for (const auto& hand : deal.PlayerCard_List) SetHand(At(hand->Seat_Index), hand->card_list);
  hidden = {deal.Hide_card_list.begin(), deal.Hide_card_list.end()};
}
// True if anybody got a card, so the end shows one call late: with 17 cards each, the 18th call
// returns false.
bool LandRound::DealOne() {
  bool isMore = false;
  for (CardSeat& seat : mSeats)
    if (seat.cards.size() < seat.dealt.size()) {
      // The number of cards he holds is also the index of his next one.
      seat.cards.push_back(seat.dealt[seat.cards.size()]);
      isMore = true;
    }
  return isMore;
}
// May be called again, as cards he already has are skipped. Sorting matters: CardHand looks for
// bombs among neighbours.
void LandRound::JoinHidden() {
  for (CardSeat& seat : mSeats) {
    if (!seat.IsLandlord()) continue;
    for (const int card : hidden)
      if (!seat.cards.Contains(card)) seat.cards.push_back(card);
    kRules.SortCardList(seat.cards);
  }
}

void LandRound::EndTurns() {
  for (CardSeat& seat : mSeats) seat.turnEnd = 0;
}
// Ends the other turns first, so that one clock runs at a time.
void LandRound::SetTurn(std::uint32_t seat, std::int64_t end) {
  EndTurns();
  At(seat).turnEnd = end;
}
void LandRound::BeginTurn(const TSCM_DDZ_CARD_OUT_TURN& turn) {
  SetTurn(turn.Out_Seat_Index, turn.OutEnd_time);
  At(turn.Out_Seat_Index).last.clear();
  mDesk = {turn.CurBig_card_list.begin(), turn.CurBig_card_list.end()};
  // He may lead if there is no play to beat, if the biggest is his own, or if he is the landlord
  // in turn 0.
  mMayLead = turn.CurBig_Seat_Index < 0 || std::uint32_t(turn.CurBig_Seat_Index) == mMySeat ||
             (turn.Turn == 0 && mSeats[Mine].IsLandlord());
}

// `held` is a copy, since both lists are sorted before comparing; the order in which the cards
// arrive does not count.
static bool AreSame(Cards held, const List<std::int32_t>& counted) {
  Cards other(counted.begin(), counted.end());
  kRules.SortCardList(held);
  kRules.SortCardList(other);
  return held == other;
}
// Takes the cards out of the seat and also out of the player's stored list, from which TakeAll
// would otherwise bring them back. The result says whether the cards left agree with the server's;
// false means that the two have drifted apart.
bool LandRound::TakePlay(const TSCM_DDZ_CARD_OUT& play) {
  CardSeat& seat = At(play.Seat_Index);
  EndTurns();
  seat.last = {play.Out_card_list.begin(), play.Out_card_list.end()};
  if (&seat != &mSeats[Mine]) seat.plays.push_back(seat.last);
  for (const int card : seat.last) {
    std::erase(seat.cards, card);
    if (seat.player) std::erase(seat.player->card_list, card);
  }
  return AreSame(seat.cards, play.Surplus_card_list);
}
void LandRound::TakePass(std::uint32_t seat) {
  EndTurns();
  At(seat).last.clear();
}

// Works on copies, so the search cannot disturb the desk or the hand.
Plays LandRound::WaysToPlay() const {
  Plays ways;
  Cards desk = mDesk, hand = mSeats[Mine].cards;
  kRules.HelpOutCard(desk, hand, ways);
  return ways;
}
// `value` is a logic value, as GetCardLogicValue gives it, not a card number. His own cards are
// not counted.
int LandRound::LeftOf(int value) const {
  int left = 0;
  for (const CardPlace other : {NextPlayer, UpPlayer})
    left += int(std::ranges::count(mSeats[other].cards, value, GetCardLogicValue));
  return left;
}
// His own factor counts once he has raised: a common 6 with a factor of 2 shows 12. Before that,
// or without a seat, it is the common one.
std::uint32_t LandRound::ShownMultiple(std::uint32_t common) const {
  const auto& me = mSeats[Mine].player;
  return me && me->MultipleAdd > EMultipleAdd_No ? common * me->MultipleSelf : common;
}
