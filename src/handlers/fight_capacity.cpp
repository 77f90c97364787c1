// Keeps how strong the player's ships are, and tells when that changes.
#include "handlers/fight_capacity.h"

#include "data/global/fight_capacities.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "net/codec/handlers.h"
#include "ui/common/toasts.h"
using namespace PROTO_WARSHIP;

// Stores the strength of the player's ships part by part and shows a toast for each part that rose
// or fell. Strength comes in two kinds, one held per ship and part, the other per part and Param;
// both handlers swap the new number in, take the difference from the old one and then raise their
// notification. Messages marked IsInit fill the store without toasts.
static void TellChange(std::uint32_t part, int change) {
  if (change == 0) return;
  // Parts other than these three share the last text.
  const char* text = part == EFIGHT_CAPACITY_Skill       ? "ID_StdStrong_zhanlibianhua01"
                     : part == EFIGHT_CAPACITY_Commander ? "ID_StdStrong_zhanlibianhua02"
                     : part == EFIGHT_CAPACITY_Member    ? "ID_StdStrong_zhanlibianhua03"
                                                         : "ID_StdStrong_zhanlibianhua04";
  // A loss brings its own minus sign, a gain needs the plus written: 50 gives "[00ff00]+50[-]",
  // -50 gives "[ff0000]-50[-]".
  ShowToast(Format(Localise(text), Format(change > 0 ? "[00ff00]+{0}[-]" : "[ff0000]{0}[-]", change)));
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveShipCapacity(const TSM_FIGHT_CAPACITY_WARSHIP& msg) {
  constexpr std::uint32_t shownByScreen = 1;            // of a ship's upgrade
  auto& parts = Datas<FightCapacities>().ShipCapacityDic[msg.StdWarshipID];
  for (auto& part : msg.WarshipFightCapacitys) {
    const std::uint32_t before = std::exchange(parts[part->Type], part->FightCapacity);
    // The subtraction is unsigned and wraps, and the cast brings the sign back: from 1200 to 1150
    // it gives 4294967246, which as int is -50.
    if (!msg.IsInit && msg.MsgType != shownByScreen) TellChange(part->Type, int(part->FightCapacity - before));
  }
  OnDelegateReceiveShipCapacity(msg);
}

static void OnReceiveShipPublicCapacity(const TSM_FIGHT_CAPACITY_PUBLIC& msg) {
  for (auto& part : msg.PublicFightCapacitys) {
    auto& shared = Datas<FightCapacities>().ShipPublicCapacityDic[part->Type];
    // Must be asked before the next line, whose index access adds the entry. A number met for the
    // first time is stored silently, as there is nothing to compare it with.
    const bool isKnown = shared.Contains(part->Param);
    const std::uint32_t before = std::exchange(shared[part->Param], part->FightCapacity);
    if (!msg.IsInit && isKnown) TellChange(part->Type, int(part->FightCapacity - before));
  }
  OnDelegateReceiveShipPublicCapacity(msg);
}

void OnSendToServerShipCapacity(std::uint32_t ship, int type) {
  Send(CM_FIGHT_CAPACITY_WARSHIP, {.StdWarshipID = ship, .Type = EFIGHT_CAPACITY_TYPE(type)});
}
void OnSendToServerShipPublicCapacity(int type) {
  Send(CM_FIGHT_CAPACITY_PUBLIC, {.Type = EFIGHT_CAPACITY_TYPE(type)});
}

const Handlers kFightCapacity{
    {SM_FIGHT_CAPACITY_WARSHIP, OnReceiveShipCapacity},
    {SM_FIGHT_CAPACITY_PUBLIC, OnReceiveShipPublicCapacity},
};
}
