// Keeps a record for each jackpot.
#include "data/global/activities/jackpots.h"

#include "data/global/activities/activity_entries.h"
#include "data/global/items/storage.h"
#include "data/global/minigames/jackpot.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_JACKPOT.h"
#include "tables/StdJackpotActivity.h"
#include "tables/StdJackpotRewardEx.h"

// Keeps one record for each jackpot activity and tells whether the first open one needs attention.
// Whoever asks first, a message or a screen, creates the record through JackPotDatas, and
// JackPotDataUpdate fills it later.
Ref<JackPotData> JackPots::JackPotDatas(std::uint32_t activity) {
  // A reference into the dictionary, so that the new record is stored there; a copy would be lost.
  Ref<JackPotData>& data = mJackPotData[activity];
  if (!data) data = JackPotData{};
  return data;
}
void JackPots::JackPotDataUpdate(const PROTO_JACKPOT::TSM_JACKPOT_INFO& info) {
  const Ref<JackPotData> data = JackPotDatas(info.ActivityID);
  data->ActivityID = info.ActivityID;
  data->Count = info.Count;
  data->Rounds = info.Rounds;
  data->LuckyValue = info.LuckyValue;
  data->RewardExRecords = info.RewardExRecords;
  data->JackpotItem = info.JackpotItem;
  data->CountOfRewardEx = info.CountOfRewardEx;
}

bool JackPots::GetJackPotRedPoint() {
  // Only the first activity counts, as it is the one on show.
  const std::uint32_t activity = JackPotActivityList.empty() ? 0 : JackPotActivityList[0];
  const auto row = GetMetaData<StdJackpotActivity>(activity);
  if (!row || !Datas<Activities>().GetActivityEntryByActivityId(activity)) return false;
  // A voucher in hand is enough, without a look at the rewards.
  if (Datas<Storage>().GetStuffCountByStdID(row->voucheritemid) > 0) return true;
  const Ref<JackPotData> data = JackPotDatas(activity);
  for (const auto& reward : data->JackPotRewardExs())
    if (reward->count <= int(data->CountOfRewardEx) && !data->GetRewardExRecordsGetState(reward->id)) return true;
  return false;
}
