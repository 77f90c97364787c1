// War funds: diamonds for gold, so many times a day, sometimes with a multiple of it.
#include "data/prices/shops.h"
#include "data/tables/queries.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "tables/StdGoldRaise.h"
#include "tables/StdGoldRaiseMeeting.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::war_funds {
using namespace PROTO_EXCHANGE_GOLD;
using PROTO_EXCHANGE_GOLD::SM_ERROR;

// Exchanges one currency for another, and runs a wheel whose turns are earned by exchanging.
// Exchange charges for one or ten at a time, draws a multiple for each, and adds them to the
// party's count, from which the turns come that Spin uses up. Both take their rules from row 1 of
// StdGoldRaise. Renew clears the day's count in SM_INFO but leaves SM_SHOOT_UPDATA alone, so
// unused turns outlast the day.
constexpr std::uint32_t kADay = 20;

static std::uint32_t Most(Room& room) { return Raised(room, Boost::WarFunds, kADay); }
static void Tell(Room& room) {
  auto& info = room.Kept(SM_INFO);
  // The min keeps this unsigned subtraction from wrapping should the limit be lower than what was
  // used. With a limit of 20 and 13 used, 7 are left.
  info.times = Most(room) - std::min(info.exchange_times, Most(room));
  room.Send(SM_INFO, info);
  room.Tell(SM_SHOOT_UPDATA);
}
static std::uint32_t Multiple() {
  const auto luck = gChance() % 100;   // per cent
  // The bounds add up: 2 in 100 give tenfold, the next 4 fivefold, 8 threefold, 16 double, and the
  // other 70 the plain amount.
  return luck < 2 ? 10 : luck < 6 ? 5 : luck < 14 ? 3 : luck < 30 ? 2 : 1;
}

static void Exchange(Room& room, const TCM_EXCHANGE_TYPE& ask) {
  const auto row = GetMetaData<StdGoldRaise>(1);
  auto& info = room.Kept(SM_INFO);
  // Ten are all or nothing: with 15 of 20 used they are refused, though five single ones would
  // still pass.
  if ((ask.times != 1 && ask.times != 10) || info.exchange_times + ask.times > Most(room))
    return room.Send(SM_ERROR, {.error = PROTO_ERROR::eError_ShopItem_Lack});
  // The price is worked out from the exchanges before this one, so it is asked for before
  // exchange_times grows.
  const GoldExchangeOffer offer = PriceOfGold(*row, int(info.exchange_times), int(ask.times));
  if (!Pay(room, std::uint32_t(offer.from), std::uint32_t(offer.price))) return;
  TSM_EXCHANGE_TYPE answer;
  std::uint32_t sum = 0;
  for (std::uint32_t i = 0; i < ask.times; ++i) {
    const std::uint32_t multiple = Multiple(), count = std::uint32_t(row->count) * multiple;
    answer.exchangedata.push_back(TExchangeData{
        .currency_type = std::uint32_t(row->currencyTypeTo), .currency_cnt = count, .multiple_cnt = multiple});
    sum += count;
  }
  Earn(room, std::uint32_t(row->currencyTypeTo), sum);
  info.exchange_times += ask.times;
  info.silver_cnt += sum;
  AddPoints(room, PROTO_RANKING::eRankingType_ExchangeGold_GetMax1, sum);
  auto& party = room.Kept(SM_SHOOT_UPDATA);
  party.exchange_cnt += ask.times;
  // At least 1, because it is a divisor below. If 10 are needed, 7 in hand and 10 more make 17:
  // one turn is earned, and 7 stay towards the next.
  const auto needed = std::uint32_t(std::max(row->raiseStart, 1));
  party.dial_times += party.exchange_cnt / needed;
  party.exchange_cnt %= needed;
  room.Send(SM_EXCHANGE_TYPE, answer);
  Tell(room);
}
static void Renew(Room& room) {
  room.Kept(SM_INFO) = {};
  Tell(room);
}

// The party: exchanges earn turns of its wheel.
static void TellParty(Room& room) {
  room.Tell(SM_SHOOT_UPDATA);
  room.Tell(SM_SHOOT_GETLIST);
}
static void RefuseTurn(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.error = error}); }
static void Spin(Room& room) {
  constexpr std::size_t kMost = 30;
  auto& party = room.Kept(SM_SHOOT_UPDATA);
  if (!party.dial_times) return room.Send(SM_ERROR, {.error = PROTO_ERROR::eError_ShopItem_Lack});
  const auto rules = GetMetaData<StdGoldRaise>(1);
  Bill bill;
  if (rules->countRaise > 0) bill.money[std::uint32_t(rules->currencyTypeRaise)] = std::uint32_t(rules->countRaise);
  // The turn is taken off after this, so a payment that fails doesn't cost him one.
  if (!PayBill(room, bill, RefuseTurn)) return;
  const auto prizes = EveryRow<StdGoldRaiseMeeting>();
  const auto prize = Drawn(prizes);
  --party.dial_times;
  Earn(room, std::uint32_t(rules->currencyTypeTo), std::uint32_t(prize->count));
  auto& results = room.Kept(SM_SHOOT_GETLIST).shoot_list;
  // The list holds his last thirty results, the oldest in front.
  if (results.size() >= kMost) results.erase(results.begin());
  results.push_back(std::uint32_t(prize->id));
  room.Send(SM_SHOOT_RESULT, {.StdGoldRaiseMeeting = std::uint32_t(prize->id)});
  room.Tell(SM_SHOOT_UPDATA);
}

// Exchange adds its points under this same ranking type.
const Contests kGoldOfTheWeek{
    {.type = PROTO_RANKING::eRankingType_ExchangeGold_GetMax1, .best = 46'000'000, .end = EndOfWeek, .letter = 60}};
const Answers kWarFunds{
    {CM_INFO, Tell}, {CM_EXCHANGE_TYPE, Exchange}, {CM_SHOOT_INFO, TellParty}, {CM_SHOOT_START, Spin}};
const Events kMornings{{EachMorning, Renew}, {EachVipLevel, Tell}};
}
