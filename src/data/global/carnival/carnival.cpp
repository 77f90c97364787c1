// Merges what the server sends into what is known.
#include "data/global/carnival/carnival.h"

#include "data/global/carnival/carnival_rules.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitationGroup.h"
using namespace PROTO_CARNIVAL_PARTY;

// For records known by two fields together, where FindBy with its one field isn't enough. Gives
// null when nothing matches.
template <class T>
static Ref<T> FirstOf(const List<Ref<T>>& records, auto isOne) {
  const auto found = std::find_if(records.begin(), records.end(), isOne);
  return found == records.end() ? nullptr : *found;
}

// An initial message, or the first to arrive, replaces everything and reports no news. Later ones
// are merged group by group, and groups they don't mention stay as they were.
CarnivalNews Carnival::SetCarnivalInfo(const TSM_INVITATION& info) {
  if (info.IsInit || !mInvitationInfo) {
    mInvitationInfo = info;
    return CarnivalNews();
  }
  // Has to run before the merge, which overwrites the levels in place; afterwards the old ones
  // would be gone.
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
  // A group not held so far is taken over whole and isn't news, even if it already has open
  // invitations.
  if (!own) return mInvitationInfo->InvitationGroups.push_back(group);
  // Any difference counts, a lower level too. The news holds the kept record, whose Level is
  // overwritten next: after a change from 4 to 5 it reads 5, and GetLastCarnivalLevel still gives
  // 4.
  if (own->Level != group->Level) news.risen.push_back(own);
  own->Level = group->Level;
  own->Exp = group->Exp;
  for (const auto& invitation : group->Invitations) MergeInvitation(*own, invitation, news);
}
void Carnival::MergeInvitation(TInvitationGroup& group, const Ref<TInvitation>& invitation, CarnivalNews& news) {
  const Ref<TInvitation> own = FindBy(group.Invitations, &TInvitation::InvitationId, invitation->InvitationId);
  if (!own) return group.Invitations.push_back(invitation);
  // Compared before IsOpen is overwritten below, so an invitation is reported once, on the message
  // that opens it.
  if (!own->IsOpen && invitation->IsOpen) news.unlocked.push_back(own);
  own->IsOpen = invitation->IsOpen;
  for (const auto& reward : invitation->RewardList) {
    // The old status must be read before PutBy stores the new record. Only a step from EComplete
    // to EGetaward is news; a reward first heard of as already taken is stored silently.
    const Ref<Reward> before = FindBy(own->RewardList, &Reward::Level, reward->Level);
    if (before && before->Status == EComplete && reward->Status == EGetaward)
      if (const auto award = AwardAt(int(own->InvitationId), int(reward->Level))) news.taken.push_back(award);
    PutBy(own->RewardList, reward, &Reward::Level);
  }
}

// Merges like SetCarnivalInfo but reports nothing. A task group is known by GroupID and
// TaskGroupID together, since one group can have several; tasks within it are matched by Id.
void Carnival::SetCarnivalTaskInfo(const TSM_TASK& info) {
  if (info.IsInit || !mCarnivalTaskInfo) return void(mCarnivalTaskInfo = info);
  auto& groups = mCarnivalTaskInfo->TaskGroups;
  for (const auto& group : info.TaskGroups) {
    const auto own = FirstOf(
        groups, [&](auto& old) { return old->GroupID == group->GroupID && old->TaskGroupID == group->TaskGroupID; });
    if (!own) groups.push_back(group);
    // A group just added already has its tasks, and own is null here, so the merge below must be
    // skipped.
    if (!own) continue;
    own->Level = group->Level;
    for (const auto& task : group->TaskLists) PutBy(own->TaskLists, task, &TTask::Id);
  }
}

void Carnival::SetCarnivalLotteryInfo(const TSM_LOTTERY& info) {
  if (info.IsInit || !mCarnivalLotteryInfo) return void(mCarnivalLotteryInfo = info);
  auto& groups = mCarnivalLotteryInfo->LotteryGroups;
  for (const auto& group : info.LotteryGroups) {
    // One group may have several lotteries, so both ids must match. Draws are added by Id to those
    // already known, which lets a message carry just the new ones.
    const auto own = FirstOf(
        groups, [&](auto& old) { return old->GroupID == group->GroupID && old->LotteryId == group->LotteryId; });
    if (!own) groups.push_back(group);
    if (!own) continue;
    for (const auto& drawn : group->LotteryList) PutBy(own->LotteryList, drawn, &TLottery::Id);
  }
}
void Carnival::SetCarnivalBuyLevelInfo(const TSM_BUY_LEVEL& info) {
  if (info.IsInit || !mCarnivalBuyLevelInfo) return void(mCarnivalBuyLevelInfo = info);
  auto& groups = mCarnivalBuyLevelInfo->BuyLevelGroups;
  for (const auto& group : info.BuyLevelGroups) {
    // Here GroupID alone identifies the record, unlike for tasks and lotteries.
    const auto own = FindBy(groups, &TBuyLevelGroup::GroupID, group->GroupID);
    if (!own) groups.push_back(group);
    if (!own) continue;
    for (const auto& pack : group->LevelPackages) PutBy(own->LevelPackages, pack, &TLevelPackage::Id);
  }
}

Ref<TInvitationGroup> Carnival::GetCarnivalInviationInfo(std::uint32_t group) const {
  return mInvitationInfo ? FindBy(mInvitationInfo->InvitationGroups, &TInvitationGroup::GroupID, group) : nullptr;
}
// The type comes from the group's table row, not from the message; a group without a row is left
// out.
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
// Gives 0 as well when no message has come yet, or when the group or pack is unknown.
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
List<Ref<TTask>> Carnival::GetCarnivalInviationTasksType(std::uint32_t groupId, std::uint32_t taskGroup) const {
  // The search covers just the task groups of this groupId, as the same TaskGroupID may occur
  // under another group.
  const auto group = FindBy(GetCarnivalInviationTasksGroups(groupId), &TTaskGroup::TaskGroupID, taskGroup);
  return group ? group->TaskLists : List<Ref<TTask>>();
}

// Both readers below go through this, so a lottery nobody has drawn from and one not yet received
// look alike: an empty list.
static List<Ref<TLottery>> DrawnIn(const Ref<TSM_LOTTERY>& info, std::uint32_t groupId, std::uint32_t lottery) {
  if (info)
    for (const auto& group : info->LotteryGroups)
      if (group->GroupID == groupId && group->LotteryId == lottery) return group->LotteryList;
  return {};
}
bool Carnival::IsCarnivalLotteryItemHasGet(std::uint32_t group, std::uint32_t lottery, std::uint32_t reward) const {
  // Being in the list is enough; no status is checked.
  return bool(FindBy(DrawnIn(mCarnivalLotteryInfo, group, lottery), &TLottery::Id, reward));
}
int Carnival::GetCarnivalLotteryItemCount(std::uint32_t group, std::uint32_t lottery) const {
  constexpr std::size_t kPlaces = 11;   // on the wheel
  // The cap holds the count to the wheel's places: 14 records give 11, none give 0.
  return int(std::min(DrawnIn(mCarnivalLotteryInfo, group, lottery).size(), kPlaces));
}
