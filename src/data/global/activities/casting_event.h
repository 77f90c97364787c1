// The event in which all players build a great ship together, by donating items.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
struct CastingEvent : Facet {
  std::uint32_t stage = 0;   // that the ship has reached
  std::uint64_t stageContribute = 0, ownContribute = 0;
  std::uint64_t takenStages = 0, takenRewards = 0;   // a bit for each id; 64 has that of 0 again

  bool IsStageTaken(int id) const { return takenStages >> (id & 63) & 1; }
  bool IsRewardTaken(int id) const { return takenRewards >> (id & 63) & 1; }
  bool CanTakeStageReward() const;
  bool CanTakeOwnReward() const;   // for all that the player gave
  bool CanDonate() const;
};
}

// For the lobby's button, and whoever else asks
bool IsCastingDue();
bool HasCastingNews();
