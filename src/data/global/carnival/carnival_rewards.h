// Whether something waits to be taken in the carnival, and whether it is on at all.
#pragma once
#include "data/global/store.h"

namespace PROTO_ACTIVITY {
struct TActivity;
}

inline namespace GlobalDatas {
// How far a level's reward is from the player: cells, buttons and red points all ask here.
enum class LevelReward { Locked, Ahead, Open, Due, Taken, Expired };   // Open: reached, and nothing waits
LevelReward StateOfLevel(std::uint32_t groupID, std::uint32_t invationId,
                         int level);   // above the top: what comes back

bool IsRangeCarnivalRewardRecived(std::uint32_t groupID, int minLevel, int maxLevel);   // nothing there waits
bool IsRangeCarnivalRewardRecived(std::uint32_t groupID, std::uint32_t invationId, int minLevel, int maxLevel);
int GetCarnivalCanRewardLevel(std::uint32_t groupId);   // the first that waits; -1: none
bool HasEveryGreatPrize(int groupId);                   // of all tracks
bool IsHasCarnivalTaskCanGetReward(std::uint32_t groupID);
bool IsHasCarnivalTaskCanGetReward(std::uint32_t groupID, int taskType);   // 0 daily, 1 weekly, 2 of the season
bool IsInvationGroupRedpoint(std::uint32_t groupId);

bool IsCarnivalInvationOpen(int invationId);                   // 0: any
bool IsCarnivalInvationLotteryOpen(std::uint32_t lotteryId);   // 0: any
bool IsGachaMachineOpen(int activityId);
bool IsCarnivalInvationActivity(const PROTO_ACTIVITY::TActivity& activity);
}

// For the lobby's button, and whoever else asks
std::uint32_t OnlyCarnivalGroup();   // the group of invitations that is on; 0: none
bool IsCarnivalDue();                // one that players invite each other to
bool HasCarnivalNews();
