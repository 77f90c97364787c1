// One activity of lucky shooting.
#pragma once
#include "data/global/store.h"

namespace PROTO_LUCKYSHOOTING {
struct TSM_LUCKYSHOOTING_INFO;
}

inline namespace GlobalDatas {
struct LuckyShootData {
  std::uint32_t mActivityId = 0;
  List<std::string> mTastIdList;
  Ref<PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_INFO> mShootingInfo;
  LuckyShootData();   // with an empty message
};
}
