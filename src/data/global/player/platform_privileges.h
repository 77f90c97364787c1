// What the platform that the player came from grants: a membership with its levels, and gifts.
#pragma once
#include "data/global/store.h"

namespace PROTO_VIVUDEZBLUEVIP {
struct TSM_VIVUDEZBLUEVIP_REFRESHINFO;
}
namespace PROTO_VIVUDEZQGAMEGIFT {
struct TSM_VIVUDEZQGAMEGIFT_REFRESHINFO;
}

inline namespace GlobalDatas {
struct PlatformPrivileges : Facet {
  bool IsBlueVip = false, IsBlueYearVip = false, IsBlueSuperVip = false;
  std::uint32_t BlueVipLevel = 0;
  Ref<PROTO_VIVUDEZQGAMEGIFT::TSM_VIVUDEZQGAMEGIFT_REFRESHINFO> QQPowerData;

  Ref<PROTO_VIVUDEZBLUEVIP::TSM_VIVUDEZBLUEVIP_REFRESHINFO> BluePowerData() const { return mBluePowerData; }
  void SetBluePowerData(
      const Ref<PROTO_VIVUDEZBLUEVIP::TSM_VIVUDEZBLUEVIP_REFRESHINFO>& data);   // none: the rest stays

 private:
  Ref<PROTO_VIVUDEZBLUEVIP::TSM_VIVUDEZBLUEVIP_REFRESHINFO> mBluePowerData;
};
}
