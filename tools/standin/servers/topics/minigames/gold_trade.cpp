// The trading game: a captain and two merchants buy in turns, and hope for a good price.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_GOLD_EXCHANGE_GAME.h"
#include "messages/WARSHIP.h"
#include "tables/StdGoldExchangeGoods.h"
#include "tables/StdGoldExchangeNPC.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::gold_trade {
using namespace PROTO_GOLD_EXCHANGE_GAME;
using PROTO_GOLD_EXCHANGE_GAME::SM_ERROR;

// Plays a game of fifteen purchases, in which three buyers take turns of five each. The kept
// SM_GOLD_EXCHANGE_DATA message is itself the state of the game: Start fills it, Buy changes it
// and Finish empties it, so an empty buy_player list means that no game is on. Purchases come one
// request at a time, the merchants' as well as the captain's, and wait_buy_index says whose
// request is due. Gains pile up in the buyer's exchange_money, and the captain's reach his purse
// only in Finish.
constexpr std::uint32_t kBuyers = 3, kTurns = 5, kGamesADay = 3, kGold = WARSHIP::ECurrencyType_Gold;

static auto& Game(Room& room) { return room.Kept(SM_GOLD_EXCHANGE_DATA); }
const NumberName kTradesToday{"trades today"};
static void TellBase(Room& room) {
  const auto played = std::uint32_t(room.Number(kTradesToday));
  // The count is capped before it is subtracted because the numbers are unsigned: more than three
  // trades would otherwise wrap to a huge remainder.
  room.Send(SM_BASE_DATE, {.use_game_count = played,
                           .is_in_game = !Game(room).buy_player.empty(),
                           .remain_game_count = kGamesADay - std::min(played, kGamesADay)});
}
static void RefuseTrade(Room& room) { room.Send(SM_ERROR, {.error_code = PROTO_ERROR::eError_Shop_Failed}); }

static void Start(Room& room) {
  // A reference, so the increment below is written to the day's count. The game is used up at the
  // start, and closing it early doesn't give it back.
  auto& played = room.Number(kTradesToday);
  if (!Game(room).buy_player.empty() || played >= kGamesADay) return RefuseTrade(room);
  ++played;
  const auto merchants = EveryRow<StdGoldExchangeNPC>();
  auto& game =
      Game(room) = {.use_game_count = std::uint32_t(played), .remain_game_count = std::uint32_t(kGamesADay - played)};
  // Buyer 0 is the captain. Merchant 1 is drawn from rows 0, 2 and 4 and merchant 2 from rows 1, 3
  // and 5, so they can't be the same row; a draw of 2 gives merchant 1 row 2 * 2 + 1 - 1 = 4. The
  // table must have at least six rows.
  for (std::uint32_t i = 0; i < kBuyers; ++i)
    game.buy_player.push_back(TBuyPlayer{.index = i,
                                         .is_npc = i > 0,
                                         .npc_id = i ? std::uint32_t(merchants[(gChance() % 3) * 2 + i - 1]->Id) : 0,
                                         .exchange_money = TCurrency{kGold, 0},
                                         .remain_buy_count = kTurns});
  for (const auto& row : EveryRow<StdGoldExchangeGoods>())
    game.exchange_goods.push_back(TGOOD{.index = std::uint32_t(game.exchange_goods.size()),
                                        .id = std::uint32_t(row->Id),
                                        .remain_count = std::uint32_t(row->ExchangeMaxCount)});
  TellBase(room);
  room.Tell(SM_GOLD_EXCHANGE_DATA);
}
static void Finish(Room& room) {
  auto& game = Game(room);
  if (game.buy_player.empty()) return;
  // Taken by value, since the game is emptied before the last message, which still needs his
  // money.
  const auto me = game.buy_player[0];
  std::uint32_t best = 0;
  for (const auto& row : EveryRow<StdGoldExchangeGoods>()) best = std::max(best, std::uint32_t(row->MaxExchangeValue));
  Earn(room, kGold, me->exchange_money->count);
  ReachPoints(room, PROTO_RANKING::eRankingType_GoldExchange_MaxMoneyRank, me->exchange_money->count);
  // Must come before TellBase, which reads is_in_game from the buyer list.
  game = {};
  room.Send(SM_EXCHANGE_GAME_FINISH, {.exchange_money = me->exchange_money, .max_exchange_count = best * kTurns / 4});
  TellBase(room);
}

static void Buy(Room& room, const TCM_AKS_EXCHANGE& ask) {
  auto& game = Game(room);
  const auto buyer = FindBy(game.buy_player, &TBuyPlayer::index, ask.buy_player_index);
  if (!buyer || ask.buy_player_index != game.wait_buy_index) return RefuseTrade(room);
  // A merchant buys any good still in stock, whatever good_index the request names. The captain
  // gets the one he asked for.
  const auto on = Where(game.exchange_goods, [](auto& good) { return good->remain_count > 0; });
  const auto good =
      buyer->is_npc && !on.empty() ? Drawn(on) : FindBy(game.exchange_goods, &TGOOD::index, ask.good_index);
  if (!good || !good->remain_count) return RefuseTrade(room);
  const auto row = GetMetaData<StdGoldExchangeGoods>(int(good->id));
  const auto price = std::uint32_t(row->CurrencyCount);
  // Payment is the last check, so a refusal for another reason costs nothing. Merchants don't pay.
  if (!buyer->is_npc && !Pay(room, std::uint32_t(row->BuyCurrencyType), price)) return RefuseTrade(room);
  // Nine equal chances: 1 and 1.5 stand twice and so come up two times in nine. A price of 20 at a
  // rate of 1.5 gains 20 * 1000 * 1.5 = 30000 gold.
  constexpr float kLuck[] = {0.5f, 1, 1, 1.2f, 1.5f, 1.5f, 2, 3, 5};
  const float rate = kLuck[gChance() % std::size(kLuck)];
  const auto gain = std::uint32_t(float(price) * 1000 * rate);
  --good->remain_count;
  ++good->use_count;
  --buyer->remain_buy_count;
  ++buyer->use_buy_count;
  buyer->exchange_money->count += gain;
  room.Send(SM_UPDATE_EXCHANGE_DATA, {.buy_player = buyer, .exchange_goods = good});
  room.Send(SM_EXCHANGE_RESULT, {.buy_player_index = buyer->index,
                                 .good_index = good->index,
                                 .get_currency = TCurrency{kGold, gain},
                                 .critical_rate = rate});
  // Turns go round 0, 1, 2, 0. The next buyer has none left only when all fifteen purchases are
  // made, so looking at him alone is enough to end the game.
  game.wait_buy_index = (game.wait_buy_index + 1) % kBuyers;
  if (!game.buy_player[game.wait_buy_index]->remain_buy_count) return Finish(room);
  room.Send(SM_UPDATE_NEXT_BUY_PLAYER, {.wait_buy_index = game.wait_buy_index});
}

const Contests kTraders{{.type = PROTO_RANKING::eRankingType_GoldExchange_MaxMoneyRank, .best = 900'000}};
const Answers kTrade{{CM_ASK_BASE_DATA, TellBase},
                     {CM_ASK_GOLD_EXCHANGE_DATA, [](Room& room) { room.Tell(SM_GOLD_EXCHANGE_DATA); }},
                     {CM_ASK_START_GAME, Start},
                     {CM_ASK_CLOSE_GAME, Finish},
                     {CM_AKS_EXCHANGE, Buy}};
// Only the count is reset; a game that is on goes on.
const Events kTradeDays{{EachMorning, [](Room& room) { room.Number(kTradesToday) = 0; }}};
}
