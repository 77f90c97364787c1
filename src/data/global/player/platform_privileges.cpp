// Takes over what the platform tells.
#include "data/global/player/platform_privileges.h"

#include "messages/PROTO_VIVUDEZBLUEVIP.h"

void PlatformPrivileges::SetBluePowerData(const Ref<PROTO_VIVUDEZBLUEVIP::TSM_VIVUDEZBLUEVIP_REFRESHINFO>& data) {
  mBluePowerData = data;
  if (!data) return;
  IsBlueVip = data->is_blue_vip, IsBlueYearVip = data->is_blue_year_vip, IsBlueSuperVip = data->is_super_blue_vip;
  BlueVipLevel = data->blue_vip_level;
}
