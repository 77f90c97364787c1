// Follows a hand from the deal to the last card.
#include "tools/standin/servers/cards/card_table.h"

#include "data/global/records.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_DDZ_ARENA_LOGIN.h"
using namespace Game::Land;
using namespace PROTO_DDZ_ARENA_BATTLE;
using enum PROTO_ERROR::EErrorCode;

namespace standin {
// BeginTurn allows half a second beyond kPlayTime before it acts for a client; bids get no such
// addition.
constexpr int kBidTime = 15, kPlayTime = 20;   // seconds for a client
constexpr std::uint32_t kFlower = 1203015;

CardTable::CardTable(const CardStakes& stakes, const List<CardGuest>& guests, std::uint32_t seed,
                     std::function<std::int64_t()> time)
    : mStakes(stakes), mDice(seed), mTime(std::move(time)), mTable(TArena{}) {
  mTable->ArenaID = "hand";
  mTable->StdArenaID = stakes.room;
  mTable->Game_Type = 1;
  mTable->Multiple = 1;
  mTable->Multiple_Hide = 1;
  // Needs at least three guests. One with an empty role is played by the computer, which counts as
  // linked from the start, while a client is linked only by OnLogin.
  for (std::size_t i = 0; i < 3; ++i) {
    const CardGuest& guest = guests[i];
    mSeats[i].isPlayed = !guest.role.empty();
    mSeats[i].superDoubles = guest.superDoubles;
    mSeats[i].player = TPlayer{.RoleID = guest.role.empty() ? Format("computer-{0}", i) : guest.role,
                               .Seat_Index = std::uint32_t(i),
                               .RoleName = guest.name,
                               .Player_Status = EPlayerStaus_Init,
                               .Is_Link = guest.role.empty(),
                               .Is_Bright = guest.isOpen,
                               .Is_AI = guest.role.empty(),
                               .HeadID = guest.head,
                               .Bean = guest.beans,
                               .CRecorderCount = guest.recorders,
                               .CallPoint = 0,
                               .MultipleSelf = 1};
    // Seat and table share the player: what is written through the seat, such as a bid, is read
    // back through Player_List by HighestBid and sent with the table.
    mTable->Player_List.push_back(mSeats[i].player);
  }
  mTable->Game_Status = EGameStatus_Init;
  // Deals after 20 seconds even if a client has not come; OnLogin lets him in later.
  WaitForAll(20, &CardTable::Deal);
}

// Drives everything that is planned: nothing happens between calls. Steps run in the order of
// their time, and one planned by another step runs in the same call if it is already due.
void CardTable::Pass(double now) {
  mNow = now;
  while (!mLater.empty() && mLater.begin()->first <= now) {
    // Taken out before it runs, because the step itself may add to mLater.
    const auto due = mLater.extract(mLater.begin());
    // A step planned under an earlier mStep is dropped unrun. That is how a timeout lapses once
    // the answer has come.
    if (due.mapped().first == mStep) due.mapped().second();
  }
}
void CardTable::Later(float seconds, std::function<void()> step) {
  // Stamped with the present mStep, so GoOn must come before Later and not after it, or the new
  // step would lapse too.
  mLater.emplace(mNow + seconds, std::pair(mStep, std::move(step)));
}
float CardTable::Thinking() { return std::uniform_real_distribution(1.f, 2.4f)(mDice); }

// Finds clients only. The name of a computer's seat gives nullptr, and so does a stranger's, which
// the On methods take as a reason to do nothing.
CardTable::Seat* CardTable::SeatOf(const std::string& role) {
  for (Seat& seat : mSeats)
    if (seat.isPlayed && seat.player->RoleID == role) return &seat;
  return nullptr;
}
bool CardTable::Seats(const std::string& role) const { return const_cast<CardTable*>(this)->SeatOf(role); }
void CardTable::Refuse(const Seat& seat, std::uint32_t error) { Tell(seat, SCM_DDZ_BATTLE_ERROR, {.Error = error}); }

// Waits until every client has shown what was told, but not for ever.
void CardTable::WaitForAll(float patience, void (CardTable::*next)()) {
  GoOn();
  // Seats of the computer are ready at once; only clients are waited for.
  for (Seat& seat : mSeats) seat.isReady = !seat.isPlayed;
  Later(patience, [this, next] { (this->*next)(); });
  // With no client at the table the patience is dropped and the next step comes after 0.1 seconds.
  if (std::ranges::all_of(mSeats, &Seat::isReady)) {
    GoOn();
    Later(0.1f, [this, next] { (this->*next)(); });
  }
}
void CardTable::Ready(const std::string& role, EGameStatus state) {
  Seat* seat = SeatOf(role);
  // An answer meant for an earlier phase is ignored, so a slow client cannot push the present one
  // forward.
  if (!seat || State() != state) return;
  seat->isReady = true;
  if (!std::ranges::all_of(mSeats, &Seat::isReady)) return;
  // Leaves the timeout of WaitForAll behind; otherwise the next phase would begin a second time
  // when it ran out.
  GoOn();
  const auto next = state == EGameStatus_Init            ? &CardTable::Deal
                    : state == EGameStatus_DealWaitReady ? &CardTable::BeginBids
                                                         : &CardTable::BeginDoubling;
  Later(0.5f, [this, next] { (this->*next)(); });
}
void CardTable::Enter(EGameStatus state) {
  mTable->Game_Status = state;
  // Worked out before the table is told, so factors that belong to the new state must be set
  // before Enter, as Allot and End do.
  mTable->Multiple = Common();
  SayAll(SCM_DDZ_ARENA_INFO, {.Arena_Info = mTable});
}

// May come again in the same hand: the new connection replaces the old one, and the seat keeps its
// cards and bids.
void CardTable::OnLogin(const std::string& role, std::function<bool()> isThere, Say say) {
  Seat* seat = SeatOf(role);
  if (!seat) return;
  seat->isThere = std::move(isThere);
  seat->say = std::move(say);
  seat->player->Is_Link = true;
  seat->say(PROTO_DDZ_ARENA_LOGIN::SM_LOGIN_OK_WAIT, "");
  // After the deal has begun he gets the present state and turn through OnAsk and does not count
  // as ready.
  if (State() != EGameStatus_Init) return OnAsk(role);   // he was long on his way
  Tell(*seat, SCM_DDZ_ARENA_INFO, {.Arena_Info = mTable});
  Ready(role, EGameStatus_Init);
}
void CardTable::OnAsk(const std::string& role) {
  Seat* seat = SeatOf(role);
  if (!seat) return;
  Tell(*seat, SCM_DDZ_ARENA_INFO_RES, {.Arena_Info = mTable});
  // The running turn is sent with its own begin and end, so coming back gives him no extra time.
  if (State() == EGameStatus_CallDiZhu)
    Tell(*seat, SCM_DDZ_CALL_TURN,
         {.Turn = mTurn,
          .Seat_Index = mSeatNow,
          .CallBegin_time = std::uint32_t(mTurnBegan),
          .CallEnd_time = std::uint32_t(mTurnEnds)});
  if (State() == EGameStatus_BattleStart) Tell(*seat, SCM_DDZ_CARD_OUT_TURN, TurnNow());
}

// Cards for all

void CardTable::Deal() {
  ++mDeals;
  Cards deck = LandPoker::cardData;
  std::shuffle(deck.begin(), deck.end(), mDice);
  // A deck laid ready in gDeal is used for one deal and then emptied. It needs three times
  // NORMAL_COUNT cards and three more, since the hidden ones are read from its end.
  if (!gDeal.empty()) deck = std::exchange(gDeal, {});
  TSCM_DDZ_DEAL_CARDS deal;
  for (std::size_t i = 0; i < 3; ++i) {
    Cards hand(deck.begin() + std::ptrdiff_t(i) * NORMAL_COUNT, deck.begin() + std::ptrdiff_t(i + 1) * NORMAL_COUNT);
    kRules.SortCardList(hand);
    mSeats[i].player->card_list = {hand.begin(), hand.end()};
    deal.PlayerCard_List.push_back(TPlayerCard{
        .RoleID = mSeats[i].player->RoleID, .Seat_Index = std::uint32_t(i), .card_list = mSeats[i].player->card_list});
  }
  mTable->Hide_card_list = {deck.end() - 3, deck.end()};
  deal.Hide_card_list = mTable->Hide_card_list;
  Enter(EGameStatus_DealWaitReady);
  SayAll(SCM_DDZ_DEAL_CARDS, deal);
  // Set to 2 and not multiplied, so two open hands double no more than one.
  for (Seat& seat : mSeats)
    if (seat.player->Is_Bright) mMultiples[EMultipleType_CardBright] = 2;
  // Nine seconds for showing the cards, after which the bids begin anyway.
  WaitForAll(9, &CardTable::BeginBids);
}
void CardTable::OnOpen(const std::string& role) {
  Seat* seat = SeatOf(role);
  // Open cards count only between the deal and the bids, and a second call changes nothing.
  if (!seat || State() != EGameStatus_DealWaitReady || seat->player->Is_Bright) return;
  seat->player->Is_Bright = true;
  mMultiples[EMultipleType_CardBright] = 2;
  SayAll(SCM_DDZ_BRIGHT_CARD,
         {.Seat_Index = seat->player->Seat_Index, .Is_BrightCard = true, .Multiple_Cur = Common()});
}
void CardTable::OnDealt(const std::string& role) { Ready(role, EGameStatus_DealWaitReady); }

// Bids

void CardTable::BeginBids() {
  mTurn = 0;
  mBids = 0;
  mSeatNow = std::uint32_t(mDice() % 3);
  // Points of an earlier deal are wiped here, or HighestBid would still find them.
  for (Seat& seat : mSeats) {
    seat.player->CallPoint = 0;
    seat.player->Player_Status = EPlayerStaus_CallPointWait;
  }
  Enter(EGameStatus_CallDiZhu);
  AskBid();
}
static int HighestBid(const TArena& table) {
  int highest = 0;
  for (const auto& player : table.Player_List) highest = std::max(highest, int(player->CallPoint));
  return highest;
}
void CardTable::AskBid() {
  GoOn();
  Seat& seat = mSeats[mSeatNow];
  mTurnBegan = mTime();
  mTurnEnds = mTurnBegan + kBidTime;
  SayAll(SCM_DDZ_CALL_TURN, {.Turn = mTurn,
                             .Seat_Index = mSeatNow,
                             .CallBegin_time = std::uint32_t(mTurnBegan),
                             .CallEnd_time = std::uint32_t(mTurnEnds)});
  // For a client this runs only when he is away or his time is up, and then he bids 0. The highest
  // bid is read when the step runs and not when it is planned.
  const auto decide = [this, &seat] {
    const Cards hand(seat.player->card_list.begin(), seat.player->card_list.end());
    TakeBid(seat, seat.isPlayed ? 0 : Bid(hand, HighestBid(*mTable)));
  };
  Later(seat.IsAway() ? Thinking() : float(kBidTime), decide);
}
void CardTable::OnBid(const std::string& role, const TCSM_DDZ_CALL_POINT& bid) {
  Seat* seat = SeatOf(role);
  if (!seat) return;
  if (State() != EGameStatus_CallDiZhu || !IsAsked(*seat)) return Refuse(*seat, eError_DDZ_Arena_TurnSeatIndexNotMatch);
  // 0 is allowed at any height; anything else must top the highest. After a 2 only 0 and 3 remain.
  if (bid.Call_Point < 0 || bid.Call_Point > 3 || (bid.Call_Point && bid.Call_Point <= HighestBid(*mTable)))
    return Refuse(*seat, eError_DDZ_Arena_CallPointNeetBig);
  TakeBid(*seat, bid.Call_Point);
}
void CardTable::TakeBid(Seat& seat, int bid) {
  seat.player->CallPoint = bid;
  seat.player->Player_Status = EPlayerStaus_CallPointFinish;
  ++mBids;
  ++mTurn;
  mTurnEnds = 0;
  const int highest = HighestBid(*mTable);
  // At least 1, because Common multiplies by it and 0 would wipe out the stake.
  mMultiples[EMultipleType_CallPointMax] = std::uint32_t(std::max(highest, 1));
  SayAll(SCM_DDZ_CALL_POINT,
         {.Turn = mTurn, .Seat_Index = seat.player->Seat_Index, .Call_Score = bid, .Multiple_Cur = Common()});
  // A bid of 3 cannot be topped and ends the round at once; otherwise it ends when all three have
  // spoken.
  if (bid < 3 && mBids < 3) {
    mSeatNow = (mSeatNow + 1) % 3;
    return AskBid();
  }
  GoOn();
  constexpr int kMostDeals = 3;
  // The first and second deal are thrown in if nobody bids. mDeals is then 3, and after the third
  // the landlord is named all the same.
  if (!highest && mDeals < kMostDeals)
    return Later(1.5f, [this] {
      Enter(EGameStatus_Init);
      Deal();
    });
  std::uint32_t landlord = mSeatNow;   // nobody wanted it: the last one has it
  // At most one seat can match, since each bid above 0 had to top those before it.
  for (const Seat& other : mSeats)
    if (highest && other.player->CallPoint == highest) landlord = other.player->Seat_Index;
  Later(1, [this, landlord] { Allot(landlord); });
}

// The three hidden cards can be worth something by themselves.
static ECardsHideMultipleType KindOf(Cards cards) {
  // Sorted so that the first card is the highest and the last the lowest; the comparisons below
  // rely on it.
  kRules.SortCardList(cards);
  const int high = GetCardLogicValue(cards[0]), middle = GetCardLogicValue(cards[1]), low = GetCardLogicValue(cards[2]);
  // Value 15 and above cannot be in a row: 14, 13, 12 is one, 15, 14, 13 is not.
  const bool isRow = high < 15 && high == middle + 1 && middle == low + 1;
  const bool isSuit =
      high < 16 && GetCardColor(cards[0]) == GetCardColor(cards[1]) && GetCardColor(cards[1]) == GetCardColor(cards[2]);
  // The order decides where several kinds fit: 9, 8, 7 in one suit is the combined kind and not
  // just a row, and 16, 5, 5 counts for the 16 and not for the pair.
  if (high == 17 && middle == 16) return ECardsHideMultipleType_ROCKET;
  if (high == low) return ECardsHideMultipleType_SAMEVALUE;
  if (isRow && isSuit) return ECardsHideMultipleType_SAME_COLOR_VALUE;
  if (isRow) return ECardsHideMultipleType_LINESINGLE_THREE;
  if (isSuit) return ECardsHideMultipleType_SAMECOLOR;
  if (high >= 16) return ECardsHideMultipleType_ONEJOKER;
  return high == middle || middle == low ? ECardsHideMultipleType_DOUBLESAME : ECardsHideMultipleType_DEFAULT;
}
void CardTable::Allot(std::uint32_t landlord) {
  // KindOf gives the index, so the order here must follow the enumeration.
  constexpr std::uint32_t kWorth[] = {1, 4, 4, 4, 3, 3, 2, 2};   // by ECardsHideMultipleType
  mLandlord = landlord;
  for (Seat& seat : mSeats) seat.player->Camp = seat.player->Seat_Index == landlord ? ECamp_Dizhu : ECamp_Farmer;
  auto& hand = mSeats[landlord].player->card_list;
  // Put at the end unsorted; PlayFor sorts its own copy before choosing.
  hand.insert(hand.end(), mTable->Hide_card_list.begin(), mTable->Hide_card_list.end());
  mTable->CardsHideMultipleType = KindOf({mTable->Hide_card_list.begin(), mTable->Hide_card_list.end()});
  // Must stand before Enter, which sends the table with the new common multiple.
  mTable->Multiple_Hide = mMultiples[EMultipleType_CardsHide] = kWorth[mTable->CardsHideMultipleType];
  Enter(EGameStatus_CampAllot);
  WaitForAll(8, &CardTable::BeginDoubling);
}
void CardTable::OnReady(const std::string& role) { Ready(role, EGameStatus_CampAllot); }

// Doubling

void CardTable::BeginDoubling() {
  constexpr float kPatience = 8;
  GoOn();
  Enter(EGameStatus_BattleWaitReady);
  // The play begins after this time, whoever has not answered.
  Later(kPatience, [this] { BeginPlay(); });
  for (Seat& seat : mSeats) {
    // A farmer who bid nothing may double. Anyone else is asked only if he is a client with
    // superDoubles.
    const bool mayDouble = seat.player->Camp == ECamp_Farmer && seat.player->CallPoint < 1;
    seat.isReady = !mayDouble && (!seat.isPlayed || !seat.superDoubles);   // he is asked for nothing
    if (seat.isReady || !seat.IsAway()) continue;
    const Cards hand(seat.player->card_list.begin(), seat.player->card_list.end());
    // The strength is measured now and kept for the step. A client who is away gets no doubling,
    // however strong his hand.
    Later(Thinking(), [this, &seat, isStrong = Worth(hand) > -2.5f] {
      TakeDoubling(seat, isStrong && !seat.isPlayed ? EMultipleAdd_Yes : EMultipleAdd_No);
    });
  }
  // Nobody is asked, so the patience planned above is dropped and play begins in a second.
  if (std::ranges::all_of(mSeats, &Seat::isReady)) {
    GoOn();
    Later(1, [this] { BeginPlay(); });
  }
}
// True only when the answer was taken, so the caller can tell it from a refusal.
bool CardTable::OnDouble(const std::string& role, int multipleAdd) {
  Seat* seat = SeatOf(role);
  if (!seat) return false;
  if (State() != EGameStatus_BattleWaitReady || seat->player->MultipleAdd) {
    Refuse(*seat, eError_DDZ_Arena_AlreadyMultipleAdd);
    return false;
  }
  TakeDoubling(*seat, multipleAdd);
  return true;
}
void CardTable::TakeDoubling(Seat& seat, int multipleAdd) {
  seat.player->MultipleAdd = EMultipleAdd(multipleAdd);
  seat.isReady = true;
  const std::uint32_t worth = multipleAdd == EMultipleAdd_Yes_Super ? 4 : multipleAdd == EMultipleAdd_Yes ? 2 : 1;
  // The landlord's factor enters Common and raises both stakes; a farmer's touches only what
  // passes between him and the landlord.
  if (seat.player->Camp == ECamp_Dizhu)
    mMultiples[EMultipleType_Yes_Super] = worth;   // for all three
  else
    seat.player->MultipleSelf = worth;
  SayAll(SCM_DDZ_MULTIPLE_ADD, {.Seat_Index = seat.player->Seat_Index,
                                .MultipleAdd = seat.player->MultipleAdd,
                                .MultipleSelf = seat.player->MultipleSelf,
                                .MultipleCommon = Common()});
  // The last answer ends the wait early; GoOn keeps the longer patience from starting the play
  // again.
  if (std::ranges::all_of(mSeats, &Seat::isReady)) {
    GoOn();
    Later(1, [this] { BeginPlay(); });
  }
}
void CardTable::Throw(const std::string& role, std::uint32_t target, std::uint32_t item, std::uint32_t count) {
  if (const Seat* seat = SeatOf(role))
    SayAll(SCM_DDZ_USE_ITEM,
           {.From_SeatIndex = seat->player->Seat_Index, .To_SeatIndex = target, .Item_Stdid = item, .Item_Num = count});
}

// The play

std::uint32_t CardTable::Common() const {
  // The kinds multiply: a bid of 3, hidden cards worth 4 and one bomb make 3 * 4 * 2 = 24, or 16
  // where mostMultiple is 16. A mostMultiple of 0 means no limit.
  std::uint32_t common = 1;
  for (int kind = EMultipleType_Init; kind <= EMultipleType_CardsHide; ++kind) common *= mMultiples[kind];
  return mStakes.mostMultiple ? std::min(common, mStakes.mostMultiple) : common;
}
void CardTable::BeginPlay() {
  GoOn();
  Enter(EGameStatus_BattleStart);
  mTurn = 0;
  mSeatNow = mLandlord;
  // No seat has played yet, so BeginTurn does not take the first turn for a won round.
  mBest = -1;
  BeginTurn();
}
TSCM_DDZ_CARD_OUT_TURN CardTable::TurnNow() const {
  return {.Turn = mTurn,
          .Out_Seat_Index = mSeatNow,
          .OutBegin_time = std::uint32_t(mTurnBegan),
          .OutEnd_time = std::uint32_t(mTurnEnds),
          .Multiple_Cur = Common(),
          .CurBig_card_list = {mTableCards.begin(), mTableCards.end()},
          .CurBig_Seat_Index = mBest};
}
void CardTable::BeginTurn() {
  GoOn();
  // The lead is back with the one who played last, and an empty table lets him play anything.
  // OnPass refuses him then, since a leader must play.
  if (mBest == int(mSeatNow)) mTableCards.clear();   // the two others passed
  Seat& seat = mSeats[mSeatNow];
  mTurnBegan = mTime();
  mTurnEnds = mTurnBegan + kPlayTime;
  SayAll(SCM_DDZ_CARD_OUT_TURN, TurnNow());
  if (seat.IsAway()) return Later(Thinking(), [this, &seat] { PlayFor(seat); });
  // Half a second more than the client was told, for a play sent at the last moment.
  Later(float(kPlayTime) + 0.5f, [this, &seat] {
    // OnTrustee plans a play of its own for a second later; PlayFor ends in GoOn, which lets that
    // one lapse, so he plays once. From the next turn on the computer plays for him.
    OnTrustee(seat.player->RoleID, true);
    PlayFor(seat);
  });
}
void CardTable::PlayFor(Seat& seat) {
  // Seats go round by 1 modulo 3: after seat 2 comes 0, and the one after next is 1.
  const std::uint32_t next = (mSeatNow + 1) % 3, last = (mSeatNow + 2) % 3;
  CardView view{.hand = {seat.player->card_list.begin(), seat.player->card_list.end()}, .table = mTableCards};
  kRules.SortCardList(view.hand);
  view.isLandlord = mSeatNow == mLandlord;
  view.isLandlordNext = next == mLandlord;
  view.isNextPartner = !view.isLandlord && next != mLandlord;
  // mBest is -1 before the first play, so it is checked before it is compared as an unsigned
  // number.
  view.isPartnersPlay = !view.isLandlord && mBest >= 0 && std::uint32_t(mBest) != mLandlord;
  view.left[0] = int(mSeats[next].player->card_list.size());
  view.left[1] = int(mSeats[last].player->card_list.size());
  const Cards play = Choose(view);
  // About one turn in forty the computer throws something at the seat before it; this has no
  // effect on the play.
  if (!seat.isPlayed && mDice() % 40 == 0)
    SayAll(SCM_DDZ_USE_ITEM, {.From_SeatIndex = mSeatNow, .To_SeatIndex = last, .Item_Stdid = kFlower, .Item_Num = 1});
  play.empty() ? TakePass(seat) : TakePlay(seat, play);
}
void CardTable::OnPlay(const std::string& role, const TCSM_DDZ_CARD_OUT& play) {
  Seat* seat = SeatOf(role);
  if (!seat) return;
  // The turn number is compared too, so a play sent for an earlier turn is refused even if the
  // same seat is asked again.
  if (State() != EGameStatus_BattleStart || !IsAsked(*seat) || play.Turn != mTurn)
    return Refuse(*seat, eError_DDZ_Arena_TurnSeatIndexNotMatch);
  // Checked on copies: a refused play leaves his hand as it was, and TakePlay alone removes the
  // cards.
  Cards cards(play.Out_card_list.begin(), play.Out_card_list.end()),
      hand(seat->player->card_list.begin(), seat->player->card_list.end());
  kRules.SortCardList(cards);
  if (cards.empty()) return Refuse(*seat, eError_DDZ_Arena_CardOutIsEmpty);
  if (!kRules.RemoveCard(cards, hand)) return Refuse(*seat, eError_DDZ_Arena_RemoveCardPlayer);
  if (!kRules.GetCardType(cards)) return Refuse(*seat, eError_DDZ_Arena_CardTypeUnknown);
  if (!kRules.CompareCard(mTableCards, cards)) return Refuse(*seat, eError_DDZ_Arena_NotGreaterCardOutPre);
  TakePlay(*seat, cards);
}
void CardTable::OnPass(const std::string& role, std::uint32_t turn) {
  Seat* seat = SeatOf(role);
  if (!seat) return;
  if (State() != EGameStatus_BattleStart || !IsAsked(*seat) || turn != mTurn || mTableCards.empty())
    return Refuse(*seat, eError_DDZ_Arena_TurnSeatIndexNotMatch);
  TakePass(*seat);
}
// Expects a play already checked, by OnPlay or by Choose, and looks neither at the hand nor at the
// table.
void CardTable::TakePlay(Seat& seat, const Cards& cards) {
  TPlayer& player = *seat.player;
  const int type = kRules.GetCardType(cards);
  for (const int card : cards) std::erase(player.card_list, card);
  player.last_card_list = {cards.begin(), cards.end()};
  player.card_out_vec.push_back(TCardVec{.card_list = player.last_card_list});
  // Every bomb doubles again: two in a hand make a factor of 4.
  if (type == LandPoker::BombCard || type == LandPoker::MissileCard) mMultiples[EMultipleType_Bomb] *= 2;
  // Counted for End, which needs to know who never played or played once.
  ++seat.plays;
  mTableCards = cards;
  mBest = int(mSeatNow);
  SayAll(SCM_DDZ_CARD_OUT, {.Turn = mTurn,
                            .Seat_Index = mSeatNow,
                            .Out_card_list = player.last_card_list,
                            .Surplus_card_list = player.card_list});
  GoOn();
  // The turn does not move on, and End comes after a second, time for the last cards to be seen.
  if (player.card_list.empty()) return Later(1, [this, &seat] { End(seat); });
  ++mTurn;
  mSeatNow = (mSeatNow + 1) % 3;
  // No turn is running during the pause; BeginTurn sets the times anew.
  mTurnEnds = 0;
  Later(0.7f, [this] { BeginTurn(); });
}
void CardTable::TakePass(Seat& seat) {
  // Only his own last play is cleared. The cards on the table and mBest stay, for the next seat
  // must still beat them.
  seat.player->last_card_list.clear();
  SayAll(SCM_DDZ_CARD_OUT_PASS, {.Turn = mTurn, .Seat_Index = mSeatNow});
  GoOn();
  ++mTurn;
  mSeatNow = (mSeatNow + 1) % 3;
  mTurnEnds = 0;
  Later(0.5f, [this] { BeginTurn(); });
}
void CardTable::OnTrustee(const std::string& role, bool isTrustee) {
  Seat* seat = SeatOf(role);
  if (!seat || State() < EGameStatus_BattleStart || State() > EGameStatus_BattleStop) return;
  seat->player->Is_Trustee = isTrustee;
  SayAll(SCM_DDZ_TRUSTEE, {.Seat_Index = seat->player->Seat_Index, .Is_Trustee = isTrustee});
  // If it is his turn already, the timeout is dropped and he is played for in a second, not at the
  // end of his time.
  if (isTrustee && State() == EGameStatus_BattleStart && IsAsked(*seat)) {
    GoOn();
    Later(1, [this, seat] { PlayFor(*seat); });
  }
}

// What it was worth

void CardTable::End(Seat& winner) {
  const bool hasWon = winner.player->Seat_Index == mLandlord;   // the landlord
  int farmersPlays = 0;
  for (const Seat& seat : mSeats) farmersPlays += seat.player->Seat_Index == mLandlord ? 0 : seat.plays;
  // Doubles if the landlord won before a farmer played a single time, or, below, if he lost after
  // his first play alone. Both are set before Enter so that it sends the final multiple.
  if (hasWon && !farmersPlays) mMultiples[EMultipleType_Spring] = 2;
  if (!hasWon && mSeats[mLandlord].plays == 1) mMultiples[EMultipleType_UnSpring] = 2;
  Enter(EGameStatus_BattleStop);

  Report report{.ArenaID = mTable->ArenaID,
                .StdDDZArenaID = mStakes.room,
                .Winer_Camp = winner.player->Camp,
                .Base_Score = mStakes.base,
                .Call_PointMax = mMultiples[EMultipleType_CallPointMax]};
  mMultiples[EMultipleType_All] = Common();
  report.MultipleList = {std::begin(mMultiples), std::end(mMultiples)};
  std::int64_t changes[3]{};
  for (std::size_t i = 0; i < 3; ++i) {
    if (i == mLandlord) continue;
    const std::uint32_t all = Common() * mSeats[i].player->MultipleSelf;
    // The limit is applied again here, because the farmer's own factor came on top of Common. Base
    // 100, common 6 and a farmer's 2 give 1200; with a limit of 8 it is 800.
    const std::int64_t stake =
        std::int64_t(mStakes.base) * (mStakes.mostMultiple ? std::min(all, mStakes.mostMultiple) : all);
    // Nobody pays more than he has. A losing farmer with 500 beans pays 500 of 1200; a losing
    // landlord pays each farmer at most half of his, so 1000 beans cover 500 and 500.
    const std::int64_t paid =
        std::min<std::int64_t>(stake, mSeats[hasWon ? i : mLandlord].player->Bean / (hasWon ? 1 : 2));
    changes[i] = hasWon ? -paid : paid;
    // The landlord takes the opposite of both farmers' changes, so the three add up to 0.
    changes[mLandlord] -= changes[i];
  }
  for (std::size_t i = 0; i < 3; ++i) {
    const TPlayer& player = *mSeats[i].player;
    // The new balance stands only in the report. Bean of the player is not changed here, so
    // whoever keeps the accounts must take it from onEnd.
    report.Player_Report.push_back(TPlayerReport{.RoleID = player.RoleID,
                                                 .Seat_Index = player.Seat_Index,
                                                 .RoleName = player.RoleName,
                                                 .Camp = player.Camp,
                                                 .Multiple = Common() * player.MultipleSelf,
                                                 .Bean = std::int32_t(changes[i]),
                                                 .Bean_init = std::int32_t(player.Bean),
                                                 .Bean_now = std::int32_t(player.Bean + changes[i]),
                                                 .CallPoint = player.CallPoint,
                                                 .MultipleAdd = player.MultipleAdd,
                                                 .MultipleSelf = player.MultipleSelf});
  }
  SayAll(SCM_DDZ_REPORT_CLASSIC, report);
  // Nothing planned during the play may run once the hand is settled; the last two states are
  // planned after this.
  GoOn();
  if (onEnd) onEnd(report);
  Later(1, [this] {
    Enter(EGameStatus_Settlement);
    Later(1, [this] { Enter(EGameStatus_End); });
  });
}
}
