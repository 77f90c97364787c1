// Draws of all kinds share one core: how often the player drew, what the next draw costs, and rewards for many draws,
// of the player (stages) and of all players together (global stages).
#pragma once
#include "data/global/store.h"

enum class DrawRule;
struct StdLotteryCore;
struct StdLotteryCorePool;
struct StdLotteryCoreShow;
namespace PROTO_ACTIVITY {
struct TActivity;
}
namespace PROTO_LOTTERY_CORE {
enum ELotteryWay : std::int32_t;
struct TAccumulativeCnt;
struct TLotteryInfo;
struct TOwnerInfo;
struct TSCM_LOTTERY_CORE_GLOBAL_INFO;
struct TSCM_LOTTERY_CORE_GLOBAL_STAGE_AWARD_UPDATE;
struct TSCM_LOTTERY_CORE_GOT_REWARD;
struct TSCM_LOTTERY_CORE_INFO;
struct TSCM_LOTTERY_CORE_SHOW_LOG;
struct TSCM_LOTTERY_CORE_SINGLE_INFO;
struct TSCM_LOTTERY_CORE_STAGE_AWARD_UPDATE;
struct TSCM_LOTTERY_CORE_WAY;
struct TShowLog;
}

inline namespace GlobalDatas {
struct LotteryCore : Facet {
  using TLotteryInfo = PROTO_LOTTERY_CORE::TLotteryInfo;

  bool MilitarySuppliesIsSkipAnimation = true;   // what is drawn is shown without a cutscene

  void UpdataAllLotteryCoreInfo(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_INFO& info);
  void UpdataSingleLotteryCoreInfo(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_SINGLE_INFO& info);
  void UpdataLotteryInfo(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_WAY& info);   // a draw
  void UpdataLotteryStageAward(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_STAGE_AWARD_UPDATE& info);
  void UpdataLotteryCoreGotReward(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_GOT_REWARD& gotReward);
  void UpdateGLOBAL_INFO(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_GLOBAL_INFO& data);
  void UpdateGLOBAL_STAGE_AWARD_UPDATE(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_GLOBAL_STAGE_AWARD_UPDATE& data);
  void UpdateSHOW_LOG(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_SHOW_LOG& data);

  // Of a lottery, by its StdLotteryCore.
  Ref<TLotteryInfo> GetLotteryInfo(std::uint32_t stdID) const;
  int GetLotteryDrawWayCount(std::uint32_t stdID, PROTO_LOTTERY_CORE::ELotteryWay lotteryWay) const;
  int GetLotteryDrawWayCount(std::uint32_t stdID, bool isSingleDraw) const;
  bool LotteryCoreIsGotReward(std::uint32_t stdCoreID, std::uint32_t stdcorePoolID) const;
  int LotteryCoreGotRewardCount(std::uint32_t stdCoreID) const;
  List<std::uint32_t> GotRewards(std::uint32_t stdCoreID) const;   // pool rows
  bool IsGlobalStageTaken(std::uint32_t stdCoreID, int libIndex) const;

  // What all players did together.
  std::uint32_t GetLotteryGlobalCount(std::uint32_t stdCoreID) const;
  List<Ref<PROTO_LOTTERY_CORE::TOwnerInfo>> GetLotteryGlobalOwnerInfo(std::uint32_t stdCoreID) const;
  bool ShowLotteryCoreBigReward(std::uint32_t stdCoreID) const;
  std::uint32_t GetBigRewardShowTime(std::uint32_t stdCoreID) const;
  List<Ref<PROTO_LOTTERY_CORE::TShowLog>> GetLotteryCoreShowLog() const;   // that are worth a banner
  std::uint32_t GetLotteryCoreShowLogID() const;                           // the newest

 private:
  void PutInfo(const Ref<TLotteryInfo>& info);

  List<Ref<TLotteryInfo>> mLotteryInfos;
  Dict<std::uint32_t, List<std::uint32_t>> mGotReward, mGlobalGotReward;   // pool rows won; global stages taken
  Dict<std::uint32_t, Ref<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_GLOBAL_INFO>> mGlobalInfo;
  List<Ref<PROTO_LOTTERY_CORE::TShowLog>> mShowLog;
};

Ref<PROTO_LOTTERY_CORE::TAccumulativeCnt> GetLotteryDrawCntInfo(const Ref<PROTO_LOTTERY_CORE::TLotteryInfo>& info);
bool LotteryCoreIsMaxCount(const Ref<PROTO_LOTTERY_CORE::TLotteryInfo>& info,
                           const Row<StdLotteryCore>& stdLotteryCore);

// The rules.
Row<StdLotteryCore> GetStdLotteryCoreGlobel(const PROTO_ACTIVITY::TActivity& mTActivity);
List<Row<StdLotteryCoreShow>> GetStdLotteryCoreShowMain(const Row<StdLotteryCore>& stdGlobal);
List<Row<StdLotteryCoreShow>> GetStdLotteryCoreShow(const Row<StdLotteryCore>& stdGlobal);
int GuaranteedWithin(const StdLotteryCore& lottery);   // so many draws bring a great prize; 0: none is sure
// Where a pool's row lies among the rows that are shown, -1: nowhere. It is found by its item.
int PlaceAmong(const List<Row<StdLotteryCoreShow>>& shown, std::uint32_t poolRow);
List<Row<StdLotteryCorePool>> GetStdLotteryCorePool(int id);
List<Row<StdLotteryCorePool>> GetStdLotteryCorePool(const Row<StdLotteryCore>& stdGlobal);

// Rewards for many draws.
enum LotteryStage { LotteryStage_NotMet, LotteryStage_CanTake, LotteryStage_Taken };
int GetLottoryStageRewardState(const Row<StdLotteryCore>& stdGlobal,
                               const Ref<PROTO_LOTTERY_CORE::TLotteryInfo>& lotteryInfo, int libIndex);
int GetLottoryStageGlobalRewardState(const Row<StdLotteryCore>& stdGlobal, int libIndex);
bool IsShowLotteryCoreStageRedPoint(const PROTO_ACTIVITY::TActivity& _activity);
bool IsShowLotteryCoreStageGlobalRedPoint(const PROTO_ACTIVITY::TActivity& _activity);
bool IsShowLotteryCoreRedPoint(const PROTO_ACTIVITY::TActivity& _activity);   // or a draw is free
bool HasFreeDraw(const Row<StdLotteryCore>& lottery, DrawRule rule);          // of any kind; none: no
bool SmallGameFishingRedPoint(int activityId);
}
