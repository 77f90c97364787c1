// Keeps what commanders wear.
#include "handlers/crew/commander_equips.h"

#include "core/doors/toasts.h"
#include "core/type_events.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/records.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_MEMBER.h"
#include "net/codec/handlers.h"
using namespace PROTO_MEMBER;

// Equipment answers from the server are written to Datas<CommanderEquips>() and then announced, so
// whoever listens finds the new state already in place. Requests merely send and leave that state
// alone; it changes when the answer comes in through kCommanderEquips. Newly got pieces are the
// exception in how they are announced: they are shown to the player and raise no TypeEvent.
inline namespace NetDataReceiver_Depot {
// The updating method is a template argument, so one body serves every message that needs just an
// update and an event. The update must stay ahead of the event, or listeners would read the old
// state.
template <auto keep, class Message>
static void Keep(const Message& msg) {
  (Datas<CommanderEquips>().*keep)(msg);
  TypeEvent<Message>()(msg);
}
static void ReceiveMEMBER_EQUIP_LIST(const TSM_MEMBER_EQUIP_LIST& msg) {
  static NewData newData;
  // newData is static and so outlives the call. The old pieces are cleared only when it reports a
  // new beginning; otherwise this list is added to what earlier ones brought.
  if (newData.HasBegun()) Datas<CommanderEquips>().DicAllCommanderEquip.Clear();
  Datas<CommanderEquips>().UpdateAllCommanderEquip(msg.MemberEquipInfo);
  TypeEvent<TSM_MEMBER_EQUIP_LIST>()(msg);
}
static void ReceiveMEMBER_EQUIP_New(const TSM_MEMBER_EQUIP_GET& msg) {
  // An empty list changes nothing and shows nothing.
  if (msg.MemEquip.empty()) return;
  Datas<CommanderEquips>().UpdateAllCommanderEquip(msg.MemEquip);
  ShowNewCommanderEquips(msg.MemEquip);
}

void SendMEMBER_EQUIP(const std::string& commander, const std::string& equip, std::uint32_t slot) {
  Send(CM_MEMBER_EQUIP, {.MemberSId = commander, .EquipSID = equip, .SlotId = slot});
}
void SendMEMBER_EQUIP_BREAK(const List<std::string>& equips) {
  Send(CM_MEMBER_EQUIP_BREAK, {.EquipSID = {equips.begin(), equips.end()}});
}
void SendMEMBER_EQUIP_STAR_UP(const std::string& equip, const List<std::string>& eatenEquips,
                              const List<Ref<MEMBER_EXPEND_ITEM>>& eatenItems) {
  // Items with a count of 0 are dropped here, so callers may pass their whole selection: counts of
  // 2, 0 and 1 send two entries.
  Send(CM_MEMBER_EQUIP_STAR_UP, {.EquipSID = equip,
                                 .EatEquipSID = {eatenEquips.begin(), eatenEquips.end()},
                                 .EatItem = Where(eatenItems, [](const auto& item) { return item->count > 0; })});
}

const Handlers kCommanderEquips{
    {SM_MEMBER_EQUIP_SLOT_LIST, Keep<&CommanderEquips::UpdateCommanderEquipSlotInfo>},
    {SM_MEMBER_EQUIP_LIST, ReceiveMEMBER_EQUIP_LIST},
    {SM_MEMBER_EQUIP, Keep<&CommanderEquips::CommanderEquip>},
    {SM_MEMBER_EQUIP_BREAK, Keep<&CommanderEquips::EquipBreak>},
    {SM_MEMBER_EQUIP_STAR_UP, Keep<&CommanderEquips::EquipStarUp>},
    {SM_MEMBER_EQUIP_GOT, Keep<&CommanderEquips::UpdateCommanderEquipGot>},
    {SM_MEMBER_EQUIP_GET, ReceiveMEMBER_EQUIP_New},
};
}
