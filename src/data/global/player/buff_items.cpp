// Keeps the ends of timed items.
#include "data/global/player/buff_items.h"

#include "core/text/server_time.h"
#include "data/tables/meta_data.h"
#include "tables/StdItem_Buff.h"
#include "tables/StdItem_Stuff.h"

// Keeps timed items by id with the moment at which each ends, worked out from a duration when it
// is added; adding an id again replaces its entry. Entries outlive their end until they are
// deleted, so SavedFuel compares with the clock itself. Ids of ended items wait in a list of their
// own, each once.
void BuffItems::AddRageManagerItem(std::uint32_t stdid, std::uint32_t seconds, const List<int>& param) {
  if (stdid == 0) return;
  const auto item = GetMetaData<StdItem_Stuff>(stdid);
  mManagerItemDic[stdid] = {stdid, GameTime() + seconds, item ? item->item_type : 0, param};
}
float BuffItems::GetManagerItemById(std::uint32_t id) const {
  const ItemBuff* buff = mManagerItemDic.TryGet(id);
  return buff ? buff->time : 0;
}
ItemBuff BuffItems::GetLimitedType(int itemType) const {
  // The first match counts, even if its time is over.
  for (const auto& [id, buff] : mManagerItemDic)
    if (buff.itemType == itemType) return buff;
  return {};
}
int BuffItems::SavedFuel() const {
  constexpr int kFuel = 4;   // value_type
  int percent = 0;
  for (const auto& [id, record] : mManagerItemDic) {
    const auto item = FindMetaData<StdItem_Stuff>(id);
    const auto buff = item ? FindMetaData<StdItem_Buff>(item->item_to_xxx_param1) : Row<StdItem_Buff>();
    if (buff && buff->value_type == kFuel && record.time > GameTime()) percent += buff->value;
  }
  // Running bonuses add up, but 60 and 50 still save 100, not 110.
  return std::min(percent, 100);
}

void BuffItems::PushExpiredBuffRecording(int itemId) {
  if (!mExpiredBuffRecording.Contains(itemId)) mExpiredBuffRecording.push_back(itemId);
}
int BuffItems::ExpiredBuffRecordingPop() {
  if (mExpiredBuffRecording.empty()) return 0;
  const int last = mExpiredBuffRecording.back();
  mExpiredBuffRecording.pop_back();
  return last;
}
