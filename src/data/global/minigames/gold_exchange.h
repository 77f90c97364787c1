// The game of buyers who take turns to change their money into goods.
#pragma once
#include "data/global/store.h"

namespace PROTO_GOLD_EXCHANGE_GAME {
struct TBuyPlayer;
struct TGOOD;
struct TSM_BASE_DATE;
struct TSM_GOLD_EXCHANGE_DATA;
struct TSM_UPDATE_EXCHANGE_DATA;
struct TSM_UPDATE_NEXT_BUY_PLAYER;
}

inline namespace GlobalDatas {
struct GoldExchange : Facet {
  using Buyer = PROTO_GOLD_EXCHANGE_GAME::TBuyPlayer;
  using Good = PROTO_GOLD_EXCHANGE_GAME::TGOOD;

  bool PlayOtherPlayerAni = true;   // the player wants to see what the others do

  void UpdateDianJinBaseData(const PROTO_GOLD_EXCHANGE_GAME::TSM_BASE_DATE& data);
  void UpdataDianJinGoldExchangeData(const PROTO_GOLD_EXCHANGE_GAME::TSM_GOLD_EXCHANGE_DATA& data);
  void UpdataDianJinNextPlayer(const PROTO_GOLD_EXCHANGE_GAME::TSM_UPDATE_NEXT_BUY_PLAYER& data);
  void UpdataDianJinUpdateExchangeData(const PROTO_GOLD_EXCHANGE_GAME::TSM_UPDATE_EXCHANGE_DATA& data);
  void UpdataDianJinExchangeGameFinish();

  int GetDianJinSurPlusCount() const { return mDianJinSurplusCount; }   // games that are left today
  bool DianJinIsInGame() const { return mDianJinIsInGame; }
  bool IsNewDianJinGame() const;                                    // nobody has bought yet
  std::uint32_t CurWaitBuyIndex() const { return nWaitBuyIndex; }   // whose turn it is
  bool CurDianJinWaitIsNpc() const;
  // The turn's purchase was sent, and isn't answered yet.
  bool GetDianJinSendToServerToNextState() const { return mHasSent; }
  void SetDianJinSendToServerToNext(bool toNext) { mHasSent = toNext; }

  // By index
  const Dict<std::uint32_t, Ref<Buyer>>& GetDianJinPlayerList() const { return mBuyers; }
  const Dict<std::uint32_t, Ref<Good>>& GetDianJinGoodList() const { return mGoods; }
  Ref<Buyer> GetDianJinPlayerInfo(std::uint32_t index) const;
  Ref<Good> GetDianJinGood(std::uint32_t index) const;

 private:
  int mDianJinSurplusCount = 0;
  bool mDianJinIsInGame = false, mHasSent = false;
  std::uint32_t nWaitBuyIndex = 0;
  Dict<std::uint32_t, Ref<Buyer>> mBuyers;
  Dict<std::uint32_t, Ref<Good>> mGoods;
};
}
