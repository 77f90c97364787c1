// Items that help for a while. Times are seconds of GameTime.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
inline Notification<> OnReceiveRateManageItem;   // one has begun, goes on for longer or is over

struct ItemBuff {
  std::uint32_t stdid = 0;   // 0: there is none
  float time = 0;            // when it ends
  int itemType = 0;
  List<int> param;
};

struct BuffItems : Facet {
  void AddRageManagerItem(std::uint32_t stdid, std::uint32_t time, const List<int>& param);   // for so many seconds
  void DeleteManagerItemById(std::uint32_t Id) { mManagerItemDic.Remove(Id); }
  float GetManagerItemById(std::uint32_t id) const;   // when it ends; 0: it isn't there
  const Dict<std::uint32_t, ItemBuff>& GetManagerItemDic() const { return mManagerItemDic; }
  ItemBuff GetLimitedType(int itemType) const;
  int SavedFuel() const;   // per cent of what a battle burns, by those that run now

  // Those that ended and weren't announced yet: the last comes first.
  void PushExpiredBuffRecording(int itemId);
  int ExpiredBuffRecordingPop();   // 0: none is left

 private:
  Dict<std::uint32_t, ItemBuff> mManagerItemDic;
  List<int> mExpiredBuffRecording;
};
}
