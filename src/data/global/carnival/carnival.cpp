// Merges what the server sends into what is known.
#include "data/global/carnival/carnival.h"

#include "data/global/carnival/carnival_rules.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationGroup.h"
using namespace PROTO_CARNIVAL_PARTY;

CarnivalNews Carnival::SetCarnivalInfo(const TSM_INVITATION& info) {
  if (info.IsInit || !mInvitationInfo) return mInvitationInfo = info, CarnivalNews();
  FillLastCarnivalLevel();
  CarnivalNews news;
  for (const auto& group : info.InvitationGroups) MergeGroup(group, news);
  return news;
}
void Carnival::FillLastCarnivalLevel() {
  for (const auto& group : mInvitationInfo->InvitationGroups) mLastCarnivalLevel[group->GroupID] = group->Level;
}
void Carnival::MergeGroup(const Ref<TInvitationGroup>& group, CarnivalNews& news) {
  const Ref<TInvitationGroup> own = GetCarnivalInviationInfo(group->GroupID);
  if (!own) return mInvitationInfo->InvitationGroups.push_back(group);
  if (own->Level != group->Level) news.risen.push_back(own);
  own->Level = group->Level, own->Exp = group->Exp;
  for (const auto& invitation : group->Invitations) MergeInvitation(*own, invitation, news);
}
void Carnival::MergeInvitation(TInvitationGroup& group, const Ref<TInvitation>& invitation, CarnivalNews& news) {
  const Ref<TInvitation> own = FindBy(group.Invitations, &TInvitation::InvitationId, invitation->InvitationId);
  if (!own) return group.Invitations.push_back(invitation);
  if (!own->IsOpen && invitation->IsOpen) news.unlocked.push_back(InvitationStatus = own);
  own->IsOpen = invitation->IsOpen;

  List<int> taken;   // levels whose reward came with this message
  for (const auto& reward : invitation->RewardList) {
    const Ref<Reward> before = FindBy(own->RewardList, &Reward::Level, reward->Level);
    if (before && before->Status == EComplete && reward->Status == EGetaward) taken.push_back(reward->Level);
    if (before)
      before->Status = reward->Status;
    else
      own->RewardList.push_back(reward);
  }
  if (taken.empty()) return;
  news.hasRewards = true;
  const auto [first, last] = std::minmax_element(taken.begin(), taken.end());
  FillCarnivalRewardData(own->InvitationId, *first - 1, *last);
}

void Carnival::FillCarnivalRewardData(int invitation, int minLevel, int maxLevel) {
  const auto row = GetMetaData<StdInvitation>(invitation);
  if (!row) return;
  for (const auto& item : GetStdInvitationAwardsAndBigSingLevel(row->awardGroup, 0, minLevel, maxLevel, true)) {
    const auto same = std::find_if(mItemToastData.begin(), mItemToastData.end(),
                                   [&](auto& other) { return other.itemid == item.itemid; });
    if (same == mItemToastData.end())
      mItemToastData.push_back(item);
    else
      same->itemNum += item.itemNum;
  }
}

void Carnival::SetCarnivalTaskInfo(const TSM_TASK& info) {
  if (info.IsInit || !mCarnivalTaskInfo) return void(mCarnivalTaskInfo = info);
  for (const auto& group : info.TaskGroups) {
    const auto groups = GetCarnivalInviationTasksGroups(group->GroupID);
    if (groups.empty()) mCarnivalTaskInfo->TaskGroups.push_back(group);
    for (const auto& own : groups) {
      own->Level = group->Level;
      for (const auto& task : group->TaskLists) MergeTask(own->TaskLists, task);
    }
  }
}
void Carnival::MergeTask(List<Ref<TTask>>& tasks, const Ref<TTask>& task) {
  enum { Finished = 1, Rewarded };
  const Ref<TTask> before = FindBy(tasks, &TTask::Id, task->Id);
  if (before && before->Status == Finished && task->Status == Rewarded) StatusRewardGetTask = task;
  PutBy(tasks, task, &TTask::Id);
}

void Carnival::SetCarnivalLotteryInfo(const TSM_LOTTERY& info) {
  if (info.IsInit || !mCarnivalLotteryInfo) return void(mCarnivalLotteryInfo = info);
  auto& groups = mCarnivalLotteryInfo->LotteryGroups;
  for (const auto& group : info.LotteryGroups) {
    const auto own = FindBy(groups, &TLotteryGroup::GroupID, group->GroupID);
    if (!own) groups.push_back(group);
    if (!own) continue;
    own->LotteryId = group->LotteryId;
    for (const auto& drawn : group->LotteryList) PutBy(own->LotteryList, drawn, &TLottery::Id);
  }
}
void Carnival::SetCarnivalBuyLevelInfo(const TSM_BUY_LEVEL& info) {
  if (info.IsInit || !mCarnivalBuyLevelInfo) return void(mCarnivalBuyLevelInfo = info);
  auto& groups = mCarnivalBuyLevelInfo->BuyLevelGroups;
  for (const auto& group : info.BuyLevelGroups) {
    const auto own = FindBy(groups, &TBuyLevelGroup::GroupID, group->GroupID);
    if (!own) groups.push_back(group);
    if (!own) continue;
    for (const auto& pack : group->LevelPackages) PutBy(own->LevelPackages, pack, &TLevelPackage::Id);
  }
}

Ref<TInvitationGroup> Carnival::GetCarnivalInviationInfo(std::uint32_t group) const {
  return mInvitationInfo ? FindBy(mInvitationInfo->InvitationGroups, &TInvitationGroup::GroupID, group) : nullptr;
}
List<Ref<TInvitationGroup>> Carnival::GetCarnivalInviationGroupsByType(int type) const {
  if (!mInvitationInfo) return {};
  return Where(mInvitationInfo->InvitationGroups, [=](auto& group) {
    const auto row = GetMetaData<StdInvitationGroup>(group->GroupID);
    return row && row->InvitationType == type;
  });
}
Ref<TInvitation> Carnival::GetCarnivalInviationById(std::uint32_t groupId, std::uint32_t invitation) const {
  const auto group = GetCarnivalInviationInfo(groupId);
  return group ? FindBy(group->Invitations, &TInvitation::InvitationId, invitation) : nullptr;
}
int Carnival::GetLastCarnivalLevel(std::uint32_t group) const { return ValueAt(mLastCarnivalLevel, group); }
std::uint32_t Carnival::GetCarnivalBuyLevelInfoNum(std::uint32_t groupId, std::uint32_t id) const {
  const auto group = mCarnivalBuyLevelInfo
                         ? FindBy(mCarnivalBuyLevelInfo->BuyLevelGroups, &TBuyLevelGroup::GroupID, groupId)
                         : nullptr;
  const auto pack = group ? FindBy(group->LevelPackages, &TLevelPackage::Id, id) : nullptr;
  return pack ? pack->BuyNum : 0;
}

List<Ref<TTaskGroup>> Carnival::GetCarnivalInviationTasksGroups(std::uint32_t groupId) const {
  if (!mCarnivalTaskInfo) return {};
  return Where(mCarnivalTaskInfo->TaskGroups, [=](auto& group) { return group->GroupID == groupId; });
}
List<Ref<TTask>> Carnival::GetCarnivalInviationTasks(std::uint32_t groupId) const {
  const auto groups = GetCarnivalInviationTasksGroups(groupId);
  return groups.empty() ? List<Ref<TTask>>() : groups[0]->TaskLists;
}
List<Ref<TTask>> Carnival::GetCarnivalInviationTasksType(std::uint32_t groupId, std::uint32_t taskGroup) const {
  const auto group = FindBy(GetCarnivalInviationTasksGroups(groupId), &TTaskGroup::TaskGroupID, taskGroup);
  return group ? group->TaskLists : List<Ref<TTask>>();
}

static List<Ref<TLottery>> DrawnIn(const Ref<TSM_LOTTERY>& info, std::uint32_t groupId, std::uint32_t lottery) {
  if (info)
    for (const auto& group : info->LotteryGroups)
      if (group->GroupID == groupId && group->LotteryId == lottery) return group->LotteryList;
  return {};
}
bool Carnival::IsCarnivalLotteryItemHasGet(std::uint32_t group, std::uint32_t lottery, std::uint32_t reward) const {
  return bool(FindBy(DrawnIn(mCarnivalLotteryInfo, group, lottery), &TLottery::Id, reward));
}
int Carnival::GetCarnivalLotteryItemCount(std::uint32_t group, std::uint32_t lottery) const {
  constexpr std::size_t kPlaces = 11;   // on the wheel
  return int(std::min(DrawnIn(mCarnivalLotteryInfo, group, lottery).size(), kPlaces));
}
