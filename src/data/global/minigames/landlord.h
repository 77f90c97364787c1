// The card game: the table at which the player sits, and how far the deal is.
#pragma once
#include "data/global/store.h"

namespace PROTO_DDZ_ARENA_BATTLE {
struct TArena;
struct TPlayer;
struct TSCM_DDZ_REPORT_CLASSIC;
}

inline namespace GlobalDatas {
struct Landlord : Facet {
  using Player = PROTO_DDZ_ARENA_BATTLE::TPlayer;

  std::uint32_t DDZCardRecorder = 0;   // uses that are left of what tells the cards that were played

  // On the way to a table
  std::uint32_t LandOpenType = 0, LandEnterMatchQueueID = 0;
  std::string LandEnterToken;   // the ticket to the game's server; never logged

  Ref<PROTO_DDZ_ARENA_BATTLE::TArena> ClassicLandArenaInfo;   // none: no table
  int LandGameState = 0;                                      // EGameStatus
  int LootLandScore = 0;                                      // the highest bid
  std::uint32_t CurLandTurn = 0;
  std::int64_t LandUsePropTime = 0;   // when the player last threw something, by the server's clock
  Ref<PROTO_DDZ_ARENA_BATTLE::TSCM_DDZ_REPORT_CLASSIC> LandClasssicReport;

  Ref<Player> GetLandPlayer(const std::string& roleId) const;
  Ref<Player> GetLandPlayer(std::uint32_t seatIndex) const;
};
}
