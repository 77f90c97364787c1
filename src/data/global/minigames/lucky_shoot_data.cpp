// One activity of lucky shooting.
#include "data/global/minigames/lucky_shoot_data.h"

#include "messages/PROTO_LUCKYSHOOTING.h"

LuckyShootData::LuckyShootData() : mShootingInfo(PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_INFO{}) {}
