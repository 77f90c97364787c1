// Events in which commanders and their equipment are won.
#include "../opener.h"
#include "crew/lotteries/CommanderEquipDrawUILogic.h"
#include "crew/lotteries/CommanderOpenBoxUILogic.h"
#include "messages/PROTO_ACTIVITY.h"

using PROTO_ACTIVITY::TActivity;
constexpr int kEquipmentDraw = 2035, kSeaChests = 2043;   // activities

static Ref<TActivity> Running(int id, const char* title) {
  return TActivity{.id = std::uint32_t(id), .title = title, .StartTime = 1766000000, .StopTime = 1768000000};
}
const Opener kOpeners[] = {
    {"CommanderEquipDrawUILogic",
     [] { Open<CommanderEquipDrawUILogic>(Running(kEquipmentDraw, "Officers' Armoury")); }},
    {"CommanderOpenBoxUILogic", [] { Open<CommanderOpenBoxUILogic>(Running(kSeaChests, "Officers' Sea Chests")); }},
};
