// Great ships that players build over a long time, system by system, with the help of others.
#pragma once
#include "data/global/store.h"

struct StdCastship;
struct StdCastsys;
namespace PROTO_SOCIAL_CASTSHIP {
struct TCastship;
struct TCastsys;
struct TDownWater;
struct TMaster;
struct TRankNode;
struct TSCM_CASTSHIP_MESSAGE_LIST;
struct TSCM_CASTSHIP_OTHER_SHIP_INFO;
struct TSCM_CASTSHIP_SELF_FANS_LIST;
struct TSCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG;
struct TSCM_CASTSHIP_VIDEO_REDPACKET_GRAB_RES;
}

inline namespace GlobalDatas {
struct CastShips : Facet {
  using Ship = PROTO_SOCIAL_CASTSHIP::TCastship;
  using Master = PROTO_SOCIAL_CASTSHIP::TMaster;
  using Launch = PROTO_SOCIAL_CASTSHIP::TDownWater;

  Dict<std::uint32_t, Ref<Ship>> CastShipSelfShipDic;   // the player's own, by CastshipStdID
  Dict<std::uint32_t, Ref<PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG>>
      CastShipSelfStageAwardGetLog;                                                // rewards that were taken, by ship
  Ref<PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_SELF_FANS_LIST> CastShipSelfFansList;   // who helps the player
  List<Ref<Master>> CastShipMyMasters;                                             // whom the player helps
  Ref<PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_OTHER_SHIP_INFO> OtherCastShipInfo;     // that the player looks at
  Ref<PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_MESSAGE_LIST> CastShipMessageList;
  bool BarrageSwitch = false;                // messages fly over the screen
  Ref<Ship> CloseSuperShip;                  // waits for the lobby to tell that it is over
  Ref<Launch> DownWaterInfo;                 // waits to be shown
  List<Ref<Launch>> CastShipDownWaterList;   // the ranking
  Ref<PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_VIDEO_REDPACKET_GRAB_RES> CastShipRedPacketGrab;

  // What the servers tell. They say nothing about ships that the player doesn't cast.
  enum Change { Change_Other, Change_Begun, Change_Finished };
  Change UpdateShip(const Ref<Ship>& ship);
  void PutSystem(const Ref<PROTO_SOCIAL_CASTSHIP::TCastsys>& system);   // of one of the player's ships
  void SetHelp(const std::string& roleId, std::uint32_t castShipId,
               std::uint32_t value);                                            // what the player gave there
  bool IsLookedAt(const std::string& roleId, std::uint32_t castShipId) const;   // that ship of his is OtherCastShipInfo

  Ref<Ship> GetMainRoomCurCastingShip() const;    // the one that is furthest
  Ref<Ship> GetMyCastingShip(int status) const;   // ECastshipStatus
  bool CastShipHaveGetStageAward(std::uint32_t castShipid, std::uint32_t index) const;
  bool CastShipCanGetStageAward(std::uint32_t castShipid) const;

  Ref<Master> GetFirstMyMaster(int castShipId) const;
  Ref<Master> GetMyMasterInfo(const std::string& roleId, int castShipId) const;
  bool bIsCastShipMyMasters(const std::string& roleId, int castShipId) const;
};

using CastShipRecord = Ref<PROTO_SOCIAL_CASTSHIP::TCastship>;   // none: there is no ship
int CashShipAllProgressValue(const CastShipRecord& ship);
// In ten-thousandths, as the rules count: marks, rewards and parts of the model open at exactly their share.
int CashShipAllProgressPer(const CastShipRecord& ship);   // at most 10,000
int ShareOfCast(std::int64_t value, std::int64_t whole);
List<std::string> CastShipUnLockModelNames(const CastShipRecord& ship, int castclienttype);   // 0: all types
Ref<PROTO_SOCIAL_CASTSHIP::TCastsys> GetCastShipCastingSysInfo(std::uint32_t castsysId, const CastShipRecord& ship);
int GetCastShipCastingSysStatus(std::uint32_t castsysId, const CastShipRecord& ship);   // ECastsysStatus
bool bTheCastShipSystemIsUnlock(const Row<StdCastsys>& system, const CastShipRecord& ship);
bool bTheCastShipSystemIsFinish(const Row<StdCastsys>& system, const CastShipRecord& ship);   // all of its type are

// A page of a ranking: whoever comes again, as places may have changed meanwhile, is listed once.
void AddRanks(List<Ref<PROTO_SOCIAL_CASTSHIP::TRankNode>>& known,
              const List<Ref<PROTO_SOCIAL_CASTSHIP::TRankNode>>& page);

struct CastStage {             // a reward on the way
  int index, share, rewards;   // the share in ten-thousandths; a group of StdCastReward
};
List<CastStage> StagesOf(const StdCastship& ship);
bool bHaveShipByStartingCondition(int preWarshipId);   // of StdCastPreWarship: the player has one of its ships

std::string GetServerName(std::uint32_t serverId, int sveCount);   // cut to so many letters; 0: whole
}
