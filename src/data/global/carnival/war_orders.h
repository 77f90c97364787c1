// War orders: passes with rewards by level and tasks. A themed one also rewards everybody once enough players bought
// it.
#pragma once
#include "data/global/store.h"

namespace PROTO_CARNIVAL_PARTY {
struct TGlobalReward;
struct TInvitationGroup;
struct TSM_GLOBAL_REWARD;
struct TSM_GLOBAL_REWARD_NUM;
struct TStage;
}
struct StdInvitationGroup;

inline namespace GlobalDatas {
struct ThemeWarOrder : Facet {
  Ref<PROTO_CARNIVAL_PARTY::TSM_GLOBAL_REWARD_NUM> ThemeGlobalRewardInfo;   // how many bought it
  Ref<PROTO_CARNIVAL_PARTY::TSM_GLOBAL_REWARD> ThemeGlobalRewards;          // what the player has taken
  Ref<PROTO_CARNIVAL_PARTY::TStage> ThemeWarStageInfo;
};

// What a red point stands for.
struct IntegrationWarorderRedPointId {
  enum { ALL, TAG, COMBAT, TASK_ALL, TASK_DAY, TASK_WEEK, TASK_SEASON };
};
bool IsIntegrationWarorderRedPoint(int id, int groupId);   // ALL: groupId is a PassKind
bool IsThemeWarorderRedPoint(int id, int groupId);
bool IsThemeWarorderGroupRedpoint(std::uint32_t groupId);

List<Ref<PROTO_CARNIVAL_PARTY::TGlobalReward>> GetThemeWarorderCanReward(int groupId);   // to be taken now
std::uint32_t GetGlobalInvitationAwardsId(std::uint32_t groupId);          // the highest that was taken; 0: none
Ref<PROTO_CARNIVAL_PARTY::TInvitationGroup> GetStageThemeWarGroupData();   // that runs now
std::string GetStateRuntTime();                                            // empty: it has no text

int SeasonPass();                       // the group that bears the e-sports season's name
Row<StdInvitationGroup> PeaksPass();    // of the event at the peaks; none: it isn't on
constexpr int kLadderPass = 6001;       // its group
Row<StdInvitationGroup> LadderPass();   // none: it isn't on
}
