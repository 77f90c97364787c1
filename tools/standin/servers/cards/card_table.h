// A hand of cards for three: deals, judges, counts, and plays for who is away. Its time is that of whoever calls Pass.
#pragma once
#include <functional>
#include <random>

#include "messages/PROTO_DDZ_ARENA_BATTLE.h"
#include "net/codec/codec.h"
#include "tools/standin/servers/cards/card_player.h"

namespace standin {
struct CardGuest {
  std::string role, name;   // empty role: the computer's
  std::uint32_t head = 0, beans = 0, recorders = 0, superDoubles = 0;
  bool isOpen = false;   // plays with open cards from the start
};
struct CardStakes {
  std::uint32_t base = 10, room = 0, mostMultiple = 0;   // 0: no limit
};
inline Cards gDeal;   // for tests: the next deck, in the order of the seats and the hidden cards; empty: shuffled

class CardTable {
 public:
  using Report = PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_REPORT_CLASSIC;
  using Say = std::function<void(Command, const std::string&)>;
  // `time`: Unix seconds, for the clients' clocks.
  CardTable(const CardStakes& stakes, const List<CardGuest>& guests, std::uint32_t seed,
            std::function<std::int64_t()> time);
  void Pass(double now);
  bool IsOver() const { return State() == PROTO_DDZ_ARENA_BATTLE::EGameStatus_End; }
  bool Seats(const std::string& role) const;
  std::function<void(const Report&)> onEnd;
  const PROTO_DDZ_ARENA_BATTLE::TArena& Record() const { return *mTable; }

  // What a guest's client says
  void OnLogin(const std::string& role, std::function<bool()> isThere, Say say);
  void OnAsk(const std::string& role);
  void OnOpen(const std::string& role);
  void OnDealt(const std::string& role);   // he has seen his cards come
  void OnBid(const std::string& role, const PROTO_DDZ_ARENA_BATTLE::TCSM_DDZ_CALL_POINT& bid);
  bool OnDouble(const std::string& role, int multipleAdd);   // false: he was told that it is too late
  void OnReady(const std::string& role);                     // he has seen the hidden ones
  void OnPlay(const std::string& role, const PROTO_DDZ_ARENA_BATTLE::TCSM_DDZ_CARD_OUT& play);
  void OnPass(const std::string& role, std::uint32_t turn);
  void OnTrustee(const std::string& role, bool isTrustee);
  void Throw(const std::string& role, std::uint32_t target, std::uint32_t item, std::uint32_t count);

 private:
  struct Seat {
    Ref<PROTO_DDZ_ARENA_BATTLE::TPlayer> player;
    std::uint32_t superDoubles = 0;
    bool isPlayed = false, isReady = false;
    int plays = 0;
    std::function<bool()> isThere;
    Say say;
    bool IsAway() const { return !isPlayed || player->Is_Trustee || !isThere || !isThere(); }
  };
  PROTO_DDZ_ARENA_BATTLE::EGameStatus State() const { return mTable->Game_Status; }
  void Enter(PROTO_DDZ_ARENA_BATTLE::EGameStatus state);
  Seat* SeatOf(const std::string& role);
  bool IsAsked(const Seat& seat) const { return mTurnEnds && &seat == &mSeats[mSeatNow]; }
  template <class Body>
  void SayAll(FromServer<Body> command, const std::type_identity_t<Body>& body) {
    for (const Seat& seat : mSeats)
      if (seat.say) seat.say(command, Encode(SchemaOf<Body>(), &body));
  }
  template <class Body>
  void Tell(const Seat& seat, FromServer<Body> command, const std::type_identity_t<Body>& body) {
    if (seat.say) seat.say(command, Encode(SchemaOf<Body>(), &body));
  }
  void Refuse(const Seat& seat, std::uint32_t error);
  void Later(float seconds, std::function<void()> step);   // unless the table has gone on by then
  void GoOn() { ++mStep; }
  void WaitForAll(float patience, void (CardTable::*next)());
  void Ready(const std::string& role, PROTO_DDZ_ARENA_BATTLE::EGameStatus state);
  float Thinking();

  void Deal();
  void BeginBids();
  void AskBid();
  void TakeBid(Seat& seat, int bid);
  void Allot(std::uint32_t landlord);
  void BeginDoubling();
  void TakeDoubling(Seat& seat, int multipleAdd);
  void BeginPlay();
  void BeginTurn();
  PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_CARD_OUT_TURN TurnNow() const;
  void PlayFor(Seat& seat);
  void TakePlay(Seat& seat, const Cards& cards);
  void TakePass(Seat& seat);
  void End(Seat& winner);
  std::uint32_t Common() const;

  const CardStakes mStakes;
  std::mt19937 mDice;
  const std::function<std::int64_t()> mTime;
  Ref<PROTO_DDZ_ARENA_BATTLE::TArena> mTable;
  Seat mSeats[3];
  std::multimap<double, std::pair<int, std::function<void()>>> mLater;
  double mNow = 0;
  int mStep = 0, mBids = 0, mDeals = 0;
  std::uint32_t mTurn = 0, mSeatNow = 0, mLandlord = 0;
  std::int64_t mTurnBegan = 0, mTurnEnds = 0;   // 0: nobody is asked
  int mBest = -1;                               // who played what is to be beaten
  Cards mTableCards;
  std::uint32_t mMultiples[9]{1, 1, 1, 1, 1, 1, 1, 1, 1};   // by EMultipleType
};
}
