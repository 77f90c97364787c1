// The carnival, and war orders, which work alike: groups with a level, whose invitations reward each level once they
// are open; tasks, draws and packs of levels to buy. The server sends all at first, then what changed.
#pragma once
#include "data/global/store.h"

struct StdInvitationAward;
namespace PROTO_CARNIVAL_PARTY {
struct TInvitation;
struct TInvitationGroup;
struct TSM_BUY_LEVEL;
struct TSM_INVITATION;
struct TSM_LOTTERY;
struct TSM_TASK;
struct TTask;
struct TTaskGroup;
}

inline namespace GlobalDatas {
// An item and how many of it, as reward lists show it.
struct CarnivalBigSignData {
  List<int> level;   // that give it
  int itemid = 0, itemNum = 0, showsign = 0;
};

struct CarnivalNews {
  List<Ref<PROTO_CARNIVAL_PARTY::TInvitationGroup>> risen;   // to another level
  List<Ref<PROTO_CARNIVAL_PARTY::TInvitation>> unlocked;
  List<Row<StdInvitationAward>> taken;   // of levels, just now
};

enum PassKind { kLobbyPasses, kThemePasses };   // InvitationType of StdInvitationGroup

struct Carnival : Facet {
  using TInvitationGroup = PROTO_CARNIVAL_PARTY::TInvitationGroup;
  using TInvitation = PROTO_CARNIVAL_PARTY::TInvitation;
  using TTask = PROTO_CARNIVAL_PARTY::TTask;
  using TTaskGroup = PROTO_CARNIVAL_PARTY::TTaskGroup;

  CarnivalNews SetCarnivalInfo(const PROTO_CARNIVAL_PARTY::TSM_INVITATION& info);
  void SetCarnivalTaskInfo(const PROTO_CARNIVAL_PARTY::TSM_TASK& info);
  void SetCarnivalLotteryInfo(const PROTO_CARNIVAL_PARTY::TSM_LOTTERY& info);
  void SetCarnivalBuyLevelInfo(const PROTO_CARNIVAL_PARTY::TSM_BUY_LEVEL& info);

  // Groups, by GroupID.
  Ref<PROTO_CARNIVAL_PARTY::TSM_INVITATION> GetCarnivalInviationInfo() const { return mInvitationInfo; }
  Ref<PROTO_CARNIVAL_PARTY::TSM_INVITATION> GetInvitation() const { return mInvitationInfo; }
  Ref<TInvitationGroup> GetCarnivalInviationInfo(std::uint32_t groupID) const;
  List<Ref<TInvitationGroup>> GetCarnivalInviationGroupsByType(int passKind) const;
  Ref<TInvitation> GetCarnivalInviationById(std::uint32_t groupID, std::uint32_t invationId) const;
  int GetLastCarnivalLevel(std::uint32_t groupId) const;   // before the last message
  // Times that a pack was bought.
  std::uint32_t GetCarnivalBuyLevelInfoNum(std::uint32_t groupID, std::uint32_t id) const;

  List<Ref<TTaskGroup>> GetCarnivalInviationTasksGroups(std::uint32_t groupID) const;
  List<Ref<TTask>> GetCarnivalInviationTasksType(std::uint32_t groupID, std::uint32_t taskGroupId) const;

  bool IsCarnivalLotteryItemHasGet(std::uint32_t groupID, std::uint32_t lotteryId, std::uint32_t rewrdId) const;
  int GetCarnivalLotteryItemCount(std::uint32_t groupID, std::uint32_t lotteryId) const;   // at most 11

 private:
  void FillLastCarnivalLevel();
  void MergeGroup(const Ref<TInvitationGroup>& group, CarnivalNews& news);
  void MergeInvitation(TInvitationGroup& own, const Ref<TInvitation>& invitation, CarnivalNews& news);

  Ref<PROTO_CARNIVAL_PARTY::TSM_INVITATION> mInvitationInfo;
  Ref<PROTO_CARNIVAL_PARTY::TSM_TASK> mCarnivalTaskInfo;
  Ref<PROTO_CARNIVAL_PARTY::TSM_LOTTERY> mCarnivalLotteryInfo;
  Ref<PROTO_CARNIVAL_PARTY::TSM_BUY_LEVEL> mCarnivalBuyLevelInfo;
  Dict<std::uint32_t, std::uint32_t> mLastCarnivalLevel;
};
}
