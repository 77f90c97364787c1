// What the captain's VIP level gives him, and the fight of two camps, which he hasn't joined.
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_VIP.h"
#include "tools/standin/servers/captain/purse.h"

namespace standin {
static void VipGifts(Room& room) {
  constexpr std::uint32_t kLevels = 15;
  PROTO_VIP::TSM_GET_STATE gifts;
  for (std::uint32_t level = 0; level <= kLevels; ++level) {
    gifts.nocost_state.push_back(PROTO_VIP::TVipGiftState{.level = level, .state = true});
    gifts.cost_state.push_back(PROTO_VIP::TVipGiftState{.level = level});
  }
  room.Send(PROTO_VIP::SM_GET_STATE, gifts);
}
static void Camps(Room& room) {
  using namespace PROTO_CAMP_FIGHT;
  room.Send(SM_CAMP_BASE_DATA, {.CampData = {TCampData{.campId = ECampType_Red, .join_Count = 2310},
                                             TCampData{.campId = ECampType_Blue, .join_Count = 2287}}});
}

const Answers kEvents{{PROTO_VIP::CM_GET_STATE, VipGifts}, {PROTO_CAMP_FIGHT::CM_ASK_CAMP_BASE_DATA, Camps}};
}
