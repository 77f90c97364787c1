// Keeps what the player drew.
#include "data/global/activities/lottery_core.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCorePool.h"
using namespace PROTO_LOTTERY_CORE;

// Takes in what the server reports about lotteries and answers questions about it by the id of a
// StdLotteryCore row. The player's own records go through PutInfo, which files one under its
// StdLotteryCorelID, unless a full message replaces the whole list. Rewards won, global figures
// and global stages lie in dictionaries by the same id, and the log of prizes is one list for all
// lotteries. Stage awards change a record already held, so they need an info message before them;
// the getters give zero, null or an empty list for what hasn't been reported.
void LotteryCore::PutInfo(const Ref<TLotteryInfo>& info) {
  PutBy(mLotteryInfos, info, &TLotteryInfo::StdLotteryCorelID);
}
void LotteryCore::UpdataAllLotteryCoreInfo(const TSCM_LOTTERY_CORE_INFO& info) { mLotteryInfos = info.LotteryInfo; }
void LotteryCore::UpdataSingleLotteryCoreInfo(const TSCM_LOTTERY_CORE_SINGLE_INFO& info) { PutInfo(info.LotteryInfo); }
void LotteryCore::UpdataLotteryInfo(const TSCM_LOTTERY_CORE_WAY& info) { PutInfo(info.LotteryInfo); }
void LotteryCore::UpdataLotteryStageAward(const TSCM_LOTTERY_CORE_STAGE_AWARD_UPDATE& info) {
  const Ref<TLotteryInfo> lottery = GetLotteryInfo(info.StdLotteryCorelID);
  if (!lottery) return LogError(Data, "UpdataLotteryStageAward lotteryInfo err {0}", info.StdLotteryCorelID);
  // Refers into the record that mLotteryInfos holds, so the push below is seen by everyone who
  // looks the lottery up later.
  auto& taken = lottery->StageGotAward;
  if (taken.Contains(info.StageGotAward))
    return LogError(Data, "UpdataLotteryStageAward contains {0}", info.StageGotAward);
  taken.push_back(info.StageGotAward);
}
void LotteryCore::UpdataLotteryCoreGotReward(const TSCM_LOTTERY_CORE_GOT_REWARD& won) {
  // The list is replaced, not added to, so the message has to carry all rows won so far.
  mGotReward[won.StdLotteryCorelID] = won.GotAllAward;
}
void LotteryCore::UpdateGLOBAL_INFO(const TSCM_LOTTERY_CORE_GLOBAL_INFO& data) {
  mGlobalInfo[data.StdLotteryCorelID] = data;
}
void LotteryCore::UpdateGLOBAL_STAGE_AWARD_UPDATE(const TSCM_LOTTERY_CORE_GLOBAL_STAGE_AWARD_UPDATE& data) {
  // The first award of a lottery starts its list here; no earlier global info is needed. A
  // repeated stage is passed over without an error, unlike the player's own.
  auto& taken = mGlobalGotReward[data.StdLotteryCorelID];
  if (!taken.Contains(data.StageGotAward)) taken.push_back(data.StageGotAward);
}
void LotteryCore::UpdateSHOW_LOG(const TSCM_LOTTERY_CORE_SHOW_LOG& data) {   // only what is newer was asked for
  constexpr std::size_t kMost = 100;
  // Merging by LogId keeps an entry that is sent twice from taking two places.
  for (const auto& log : data.ShowLog) PutBy(mShowLog, log, &TShowLog::LogId);
  Sort(mShowLog, [](auto& a, auto& b) { return a->LogId < b->LogId; });
  // Needs the order from the sort: with 130 entries the 30 lowest ids go and the newest 100 stay.
  // The size check matters, as with 40 entries end() - 100 would lie before the beginning.
  if (mShowLog.size() > kMost) mShowLog.erase(mShowLog.begin(), mShowLog.end() - kMost);
}

Ref<TLotteryInfo> LotteryCore::GetLotteryInfo(std::uint32_t id) const {
  return FindBy(mLotteryInfos, &TLotteryInfo::StdLotteryCorelID, id);
}
int LotteryCore::GetLotteryDrawWayCount(std::uint32_t id, ELotteryWay way) const {
  // A lottery that isn't known, one without counts and a way never drawn all end as 0 draws.
  const Ref<TAccumulativeCnt> counts = GetLotteryDrawCntInfo(GetLotteryInfo(id));
  const Ref<TLotteryCnt> drawn = counts ? FindBy(counts->LotteryCnt, &TLotteryCnt::LotteryWay, way) : nullptr;
  return drawn ? drawn->LotteryCnt : 0;
}
int LotteryCore::GetLotteryDrawWayCount(std::uint32_t id, bool isSingle) const {
  return GetLotteryDrawWayCount(id, isSingle ? ELotteryWay_sigle : ELotteryWay_ten);
}
bool LotteryCore::LotteryCoreIsGotReward(std::uint32_t id, std::uint32_t poolRow) const {
  return ValueAt(mGotReward, id).Contains(poolRow);
}
List<std::uint32_t> LotteryCore::GotRewards(std::uint32_t id) const { return ValueAt(mGotReward, id); }
int LotteryCore::LotteryCoreGotRewardCount(std::uint32_t id) const { return int(ValueAt(mGotReward, id).size()); }
bool LotteryCore::IsGlobalStageTaken(std::uint32_t id, int stage) const {
  return ValueAt(mGlobalGotReward, id).Contains(stage);
}

std::uint32_t LotteryCore::GetLotteryGlobalCount(std::uint32_t id) const {
  const auto info = ValueAt(mGlobalInfo, id);
  return info ? info->GlobalCnt : 0;
}
List<Ref<TOwnerInfo>> LotteryCore::GetLotteryGlobalOwnerInfo(std::uint32_t id) const {
  const auto info = ValueAt(mGlobalInfo, id);
  return info ? info->OwnerInfo : List<Ref<TOwnerInfo>>();
}
bool LotteryCore::ShowLotteryCoreBigReward(std::uint32_t id) const {
  const auto info = ValueAt(mGlobalInfo, id);
  return info && info->IsShow;
}
std::uint32_t LotteryCore::GetBigRewardShowTime(std::uint32_t id) const {
  const auto info = ValueAt(mGlobalInfo, id);
  return info ? info->ShowTime : 0;
}

List<Ref<TShowLog>> LotteryCore::GetLotteryCoreShowLog() const {
  return Where(mShowLog, [](const Ref<TShowLog>& entry) {
    // Entries whose pool row is absent or has no Bullet are left out here but stay in mShowLog, so
    // they still count for GetLotteryCoreShowLogID.
    const auto won = GetMetaData<StdLotteryCorePool>(entry->PoolStdID);
    return won && won->Bullet > 0;
  });
}
std::uint32_t LotteryCore::GetLotteryCoreShowLogID() const {
  std::uint32_t newest = 0;
  for (const auto& entry : mShowLog) newest = std::max(newest, entry->LogId);
  return newest;
}

Ref<TAccumulativeCnt> GlobalDatas::GetLotteryDrawCntInfo(const Ref<TLotteryInfo>& info) {
  return info ? info->AccumulativeCnt : nullptr;
}
bool GlobalDatas::LotteryCoreIsMaxCount(const Ref<TLotteryInfo>& info, const Row<StdLotteryCore>& lottery) {
  const auto counts = GetLotteryDrawCntInfo(info);
  // Reaching the limit is enough: with LotteryLimitMax 200, a StageCnt of 199 gives false and 200
  // gives true. Without counts or a row the answer is false.
  return counts && lottery && int(counts->StageCnt) >= lottery->LotteryLimitMax;
}
