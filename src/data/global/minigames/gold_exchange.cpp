// Follows the game, turn by turn.
#include "data/global/minigames/gold_exchange.h"

#include "data/global/records.h"
#include "messages/PROTO_GOLD_EXCHANGE_GAME.h"
using namespace PROTO_GOLD_EXCHANGE_GAME;

// Mirrors the server's game. The full data fills the buyers and goods by index, later messages
// replace single entries or pass the turn on, and the finish empties both. The full data has to
// come first, because an update for an index that isn't held is dropped.
void GoldExchange::UpdateDianJinBaseData(const TSM_BASE_DATE& data) {
  mDianJinSurplusCount = int(data.remain_game_count);
  mDianJinIsInGame = data.is_in_game;
}
void GoldExchange::UpdataDianJinGoldExchangeData(const TSM_GOLD_EXCHANGE_DATA& data) {
  mDianJinSurplusCount = int(data.remain_game_count);
  // Entries that the message leaves out stay as they were.
  for (const auto& buyer : data.buy_player) mBuyers[buyer->index] = buyer;
  for (const auto& good : data.exchange_goods) mGoods[good->index] = good;
  nWaitBuyIndex = data.wait_buy_index;
}
void GoldExchange::UpdataDianJinNextPlayer(const TSM_UPDATE_NEXT_BUY_PLAYER& data) {
  nWaitBuyIndex = data.wait_buy_index;
}
void GoldExchange::UpdataDianJinUpdateExchangeData(const TSM_UPDATE_EXCHANGE_DATA& data) {
  const std::uint32_t buyer = data.buy_player->index, good = data.exchange_goods->index;
  if (mBuyers.Contains(buyer)) mBuyers[buyer] = data.buy_player;
  if (mGoods.Contains(good)) mGoods[good] = data.exchange_goods;
  // Any such update ends the wait for an answer, even if its indexes aren't known here.
  mHasSent = false;
}
void GoldExchange::UpdataDianJinExchangeGameFinish() {
  nWaitBuyIndex = 0;
  mDianJinIsInGame = mHasSent = false;
  mBuyers.Clear();
  mGoods.Clear();
}

bool GoldExchange::IsNewDianJinGame() const {
  // Without buyers the loop finds nothing, so an empty game counts as new.
  for (const auto& [index, buyer] : mBuyers)
    if (buyer->use_buy_count != 0) return false;
  return true;
}
bool GoldExchange::CurDianJinWaitIsNpc() const {
  // After the finish no buyer is held, and the answer is false.
  const auto buyer = GetDianJinPlayerInfo(nWaitBuyIndex);
  return buyer && buyer->is_npc;
}
Ref<TBuyPlayer> GoldExchange::GetDianJinPlayerInfo(std::uint32_t index) const { return ValueAt(mBuyers, index); }
Ref<TGOOD> GoldExchange::GetDianJinGood(std::uint32_t index) const { return ValueAt(mGoods, index); }
