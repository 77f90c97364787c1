// Offers to new players.
#include "data/global/activities/beginners.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "tables/StdFirstRechargeTop.h"
using namespace PROTO_FIRST_RECHARGE;

void FirstRecharge::ReceiveThreeDayRewardInfoFunc(const TSCM_FIRST_RECHARGE_INFO& info) {
  constexpr int kNoDay = 5000;
  ReceiveThreeDayRewardInfo = info;
  auto& days = ReceiveThreeDayRewardInfo->GetInfo;
  for (const auto& row : EveryRow<StdFirstRechargeTop>())
    if (row->Day != kNoDay && !FindBy(days, &GetAwardInfo::GetDay, row->Day))
      days.push_back(GetAwardInfo{.GetDay = std::uint32_t(row->Day), .Status = EmAwardStatus_NotGet});
}

void NoviceGuidance::UpdateGuidanceWarshipInfo(const Ref<WarshipInfo>& info) {
  mGuidanceWarshipInfoDic[info->WarshipTypeID] = info;
}
Ref<NoviceGuidance::WarshipInfo> NoviceGuidance::GetGuidanceWarshipInfo(std::uint32_t shipType) const {
  return ValueAt(mGuidanceWarshipInfoDic, shipType);
}
bool NoviceGuidance::IsUnlocked(int shipType) const {
  const auto info = GetGuidanceWarshipInfo(std::uint32_t(shipType));
  return info && info->IsLock;   // despite its name
}
std::uint32_t NoviceGuidance::GetGuidanceWarshipInfUnlockCount() const {
  std::uint32_t count = 0;
  for (const auto& [type, info] : mGuidanceWarshipInfoDic) count += info->IsLock;
  return count;
}
void NoviceGuidance::UpdateGuidanceRewardInfo(const Ref<GetRewardStatus>& info) {
  mGuidanceRewardInfoDic[info->StdGuidanceRoundStdId] = info;
}
Ref<NoviceGuidance::GetRewardStatus> NoviceGuidance::GetGuidanceRewardInfo(std::uint32_t round) const {
  return ValueAt(mGuidanceRewardInfoDic, round);
}
