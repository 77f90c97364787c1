// The badge of somebody's VIP level.
#include "ui/cells/VIPItem.h"

#include "core/lookups/player_names.h"
#include "engine/widgets/picture.h"

void VIPItem::SetRechargeVIPLV(std::uint32_t level) {
  SetActive(level > 0);
  mVIPBG->spriteName = GameUtil::GetNewVipName(int(level));
}
