// What a player may take each day: fuel at certain hours, war funds, and an egg that lies in the lobby.
#pragma once
#include "data/global/store.h"

namespace PROTO_COLOR_EGG {
struct TEgg;
}
namespace PROTO_STAMINA {
struct TStaminaGetInfo;
}
namespace PROTO_SUPPLIES {
struct TSM_RAISE_COUNT;
}

inline namespace GlobalDatas {
struct DailyGains : Facet {
  // The hours of free fuel by id. Their times are those of GameTime(); 0: it has begun, it is over.
  Dict<int, Ref<PROTO_STAMINA::TStaminaGetInfo>> StaminaGetInfo;
  Ref<PROTO_STAMINA::TStaminaGetInfo> mNextGetInfo;   // see GetNextStaminaTime

  Ref<PROTO_SUPPLIES::TSM_RAISE_COUNT> RaiseWarFundInfo;
  Ref<PROTO_COLOR_EGG::TEgg> ColorEggInfo;

  void AddStaminaGetInfo(int id, const Ref<PROTO_STAMINA::TStaminaGetInfo>& Info) { StaminaGetInfo[id] = Info; }
  bool GetNextStaminaTime();   // finds the next hours whose fuel wasn't taken; true: they are now
  int GetStaminaGetInfoCount() const { return int(StaminaGetInfo.Count()); }
};
}
