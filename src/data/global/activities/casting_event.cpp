// Compares what the player gave with what rewards ask for.
#include "data/global/activities/casting_event.h"

#include "data/global/activities/activity_entries.h"
#include "data/global/items/storage.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "tables/StdCastingWarshipsContribute.h"
#include "tables/StdCastingWarshipsItem.h"
#include "tables/StdCastingWarshipsStage.h"
#include "tables/StdItem_Stuff.h"

// Tells whether the casting event holds anything for the player. The three checks look for one
// fitting table row: rewards are held against ownContribute and the bits of those taken, donations
// against the storage. HasCastingNews needs just one of them and leaves the show time to
// IsCastingDue.
bool CastingEvent::CanTakeStageReward() const {
  return bool(FirstRow<StdCastingWarshipsStage>([&](const StdCastingWarshipsStage& reward) {
    // Both must hold: with the ship at stage 3, the row with id 4 stays shut however much he gave.
    return reward.id <= int(stage) && std::uint64_t(reward.AwardMinPlayerContribute) <= ownContribute &&
           !IsStageTaken(reward.id);
  }));
}
bool CastingEvent::CanTakeOwnReward() const {
  return bool(FirstRow<StdCastingWarshipsContribute>([&](const StdCastingWarshipsContribute& reward) {
    return std::uint64_t(reward.contribute) <= ownContribute && !IsRewardTaken(reward.id);
  }));
}
bool CastingEvent::CanDonate() const {
  // The row's id is also the item's id, and one piece held is enough.
  return bool(FirstRow<StdCastingWarshipsItem>([](const StdCastingWarshipsItem& gift) {
    return FindMetaData<StdItem_Stuff>(gift.id) && Datas<Storage>().IsItemCountEnough(std::uint32_t(gift.id), 1);
  }));
}

bool IsCastingDue() { return IsInShowTime(PROTO_ACTIVITY::ID_CastingShip); }
bool HasCastingNews() {
  const auto& event = Datas<CastingEvent>();
  return event.CanTakeOwnReward() || event.CanTakeStageReward() || event.CanDonate();
}
