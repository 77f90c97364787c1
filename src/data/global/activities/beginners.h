// Offers to new players: rewards for the first purchase, and the guidance that unlocks types of ships.
#pragma once
#include "data/global/store.h"

namespace PROTO_FIRST_RECHARGE {
struct TSCM_FIRST_RECHARGE_INFO;
}
namespace PROTO_NOVICE_GUIDANCE {
struct GetRewardStatus;
struct WarshipInfo;
}
namespace PROTO_TASKMANAGE {
struct TaskInfo;
}

inline namespace GlobalDatas {
struct FirstRecharge : Facet {
  Ref<PROTO_FIRST_RECHARGE::TSCM_FIRST_RECHARGE_INFO> ReceiveThreeDayRewardInfo;   // with all days that the rules have
  bool isReceiveThreeDayRewardShow = false;                                        // the lobby has yet to show it

  void ReceiveThreeDayRewardInfoFunc(const PROTO_FIRST_RECHARGE::TSCM_FIRST_RECHARGE_INFO& info);
};

struct NoviceGuidance : Facet {
  using WarshipInfo = PROTO_NOVICE_GUIDANCE::WarshipInfo;
  using GetRewardStatus = PROTO_NOVICE_GUIDANCE::GetRewardStatus;

  void UpdateGuidanceWarshipInfo(const Ref<WarshipInfo>& info);
  Ref<WarshipInfo> GetGuidanceWarshipInfo(std::uint32_t shipType) const;
  bool IsUnlocked(int shipType) const;
  std::uint32_t GetGuidanceWarshipInfUnlockCount() const;
  void UpdateGuidanceRewardInfo(const Ref<GetRewardStatus>& info);
  Ref<GetRewardStatus> GetGuidanceRewardInfo(std::uint32_t stdId) const;

  Dict<std::uint32_t, Ref<PROTO_TASKMANAGE::TaskInfo>> MainlineGuidance;   // tasks
  bool IsGuide = true;   // the lobby tells what the current one asks for

 private:
  Dict<std::uint32_t, Ref<WarshipInfo>> mGuidanceWarshipInfoDic;      // by type of ship; IsLock: unlocked
  Dict<std::uint32_t, Ref<GetRewardStatus>> mGuidanceRewardInfoDic;   // by round
};
}

// For the lobby's button, and whoever else asks
bool IsThreeDayRewardForHim();   // his role was made since it exists
bool IsThreeDayRewardDue();
int DayOfPurchase();   // since the first one, which is on day 1; 0: there was none
bool HasThreeDayRewardNews();
bool IsTaskChainDue();
bool HasTaskChainNews();
std::string TaskChainTip(const std::string& gift);   // the one that waits, or what the main task asks for; empty: the
                                                     // player has switched that off, or there is neither
