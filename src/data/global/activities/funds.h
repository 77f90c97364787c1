// Funds: the player buys one, and its tasks pay it back.
#pragma once
#include "data/global/store.h"

namespace PROTO_FUNDTASK {
struct TFundInfo;
struct TSM_FUND_BUYNUMACTIVE;
struct TSM_FUND_UPDATE;
struct TSM_TFUND_BUYNUM;
struct TTask;
}
struct StdFund;
namespace PROTO_SUBSCRIBE {
struct TSM_SUBSCRIBE_REWARD;
}

inline namespace GlobalDatas {
struct Funds : Facet {
  using Fund = PROTO_FUNDTASK::TFundInfo;
  using Task = PROTO_FUNDTASK::TTask;

  List<Ref<Fund>> FundInfoList;
  Dict<std::uint32_t, Ref<Task>> FundTaskDic;                                         // by taskstdid
  Dict<std::uint32_t, Ref<PROTO_FUNDTASK::TSM_FUND_BUYNUMACTIVE>> FundBuyNumActive;   // by activeID

  // The subscription
  std::uint32_t mSubcriptionStatus = 0;
  Ref<PROTO_SUBSCRIBE::TSM_SUBSCRIBE_REWARD> mSubcriptionReward;

  Ref<Fund> GetFundInfo(std::uint32_t fundid) const;
  Ref<Task> GetFundTaskInfo(std::uint32_t taskid) const;
  bool FundTaskHasBeenCompleted() const;   // a reward waits
  bool TheFundTaskHasBeenCompleted(std::uint32_t fundid) const;
  void UpdataFundInfo(const PROTO_FUNDTASK::TSM_FUND_UPDATE& data);
  void UpDataFundBuyNum(const PROTO_FUNDTASK::TSM_TFUND_BUYNUM& data);
};
List<Row<StdFund>> FundsOnOffer();   // to this player, in the rules' order
bool CanBuyFund(const PROTO_FUNDTASK::TFundInfo& fund);
List<Ref<PROTO_FUNDTASK::TTask>> TasksOfFund(std::uint32_t fundid);   // in the rules' order; those rewarded come last

// Funds whose page the player has seen, on this device.
bool IsFundNew(std::uint32_t fundid);
void NoteFundSeen(std::uint32_t fundid);
bool HasNewFund();
}
