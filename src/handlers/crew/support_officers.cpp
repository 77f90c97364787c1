// Keeps the support officers, and shows who is new.
#include "handlers/crew/support_officers.h"

#include "core/doors/toasts.h"
#include "core/text/text_filter.h"
#include "core/type_events.h"
#include "data/global/crew/support_officers.h"
#include "data/global/items/cost.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "net/codec/handlers.h"
using namespace PROTO_SUPPORT_OFFICER;

// Carries support officers between the server and the client's store. An incoming message is first
// written into Datas<SupportOfficers>() and then raised as a TypeEvent of its own type, so that
// listeners can read the new state; an error goes only to the player and to its event. The senders
// pack their arguments into a request and change nothing here: the store moves when the server's
// message arrives. kSupportOfficers ties the message ids to the handlers.
inline namespace NetDataReceiver_Depot {
// The updater is a template argument, so each pairing becomes a plain function that fits the
// table, and the compiler refuses an updater that takes another message type.
template <class Message, void (SupportOfficers::*keep)(const Message&)>
static void Keep(const Message& msg) {
  (Datas<SupportOfficers>().*keep)(msg);
  TypeEvent<Message>()(msg);
}
static void OnReceiveSUPPORT_OFFICER_APPEND(const TSM_SUPPORT_OFFICER_APPEND& msg) {
  Datas<SupportOfficers>().UpdateSUPPORT_OFFICER_APPEND(msg);
  // This step stands between storing and the event, which is why the message does not go through
  // Keep.
  ShowNewSupportOfficers(msg.pokemon_data);
  TypeEvent<TSM_SUPPORT_OFFICER_APPEND>()(msg);
}
static void OnReceiveSUPPORT_OFFICER_ERROR(const TSM_SUPPORT_OFFICER_ERROR& msg) {
  ShowErrorMsg(msg.error);
  TypeEvent<TSM_SUPPORT_OFFICER_ERROR>()(msg);
}

// Drops entries whose id or count is zero or less, since the cast to unsigned would turn -1 into
// 4294967295. Of {101, 3}, {0, 5} and {102, 0} only the first is asked for. If nothing is left,
// the callers still send their request, with an empty list.
static List<Ref<PROTO_SUPPORT_OFFICER::TExpendItem>> AsRequest(const List<CostItem>& items) {
  List<Ref<PROTO_SUPPORT_OFFICER::TExpendItem>> asked;
  for (const CostItem& item : items)
    if (item.itemId > 0 && item.mCount > 0)
      asked.push_back(PROTO_SUPPORT_OFFICER::TExpendItem{.ItemID = std::uint32_t(item.itemId),
                                                         .Count = std::uint32_t(item.mCount)});
  return asked;
}
void SendToServerSUPPORT_OFFICER_CHANGE(std::uint32_t officer, bool isDown, std::uint32_t shipType) {
  // Taking an officer down sends type 0 whatever shipType holds.
  Send(CM_SUPPORT_OFFICER_CHANGE, {.SuOfficerStdid = officer, .WarshipType = isDown ? 0 : shipType});
}
void SendToServerSUPPORT_OFFICER_CHANGE_NAME(std::uint32_t officer, const std::string& name) {
  Send(CM_SUPPORT_OFFICER_CHANGE_NAME,
       {.SuOfficerStdid = officer, .SuOfficerName = TextContentFilter::Instance().Replace(name)});
}
void SendToServerSUPPORT_OFFICER_START_UP(std::uint32_t officer, const List<CostItem>& items) {
  Send(CM_SUPPORT_OFFICER_START_UP, {.SuOfficerStdid = officer, .StarUpItem = AsRequest(items)});
}
void SendToServerSUPPORT_OFFICER_LV_UP(std::uint32_t officer, std::uint32_t property) {
  Send(CM_SUPPORT_OFFICER_LV_UP, {.SuOfficerStdid = officer, .PropStdid = property});
}
void SendToServerSUPPORT_OFFICER_INTIMACY_UP(std::uint32_t officer, const List<CostItem>& items) {
  Send(CM_SUPPORT_OFFICER_INTIMACY_UP, {.SuOfficerStdid = officer, .ExpendItem = AsRequest(items)});
}
void SendToServerSUPPORT_OFFICER_EQUIP_SKIN(std::uint32_t officer, std::uint32_t skin, bool isWorn) {
  Send(CM_SUPPORT_OFFICER_EQUIP_SKIN, {.SuOfficerStdid = officer, .SkinID = skin, .IsEquip = isWorn});
}
void SendToServerSUPPORT_OFFICER_COMPOSITE(std::uint32_t officer) {
  Send(CM_SUPPORT_OFFICER_COMPOSITE, {.SuOfficerStdid = officer});
}

const Handlers kSupportOfficers{
    {SM_SUPPORT_OFFICER_LIST, Keep<TSM_SUPPORT_OFFICER_LIST, &SupportOfficers::UpdateSUPPORT_OFFICER_LIST>},
    {SM_SUPPORT_OFFICER_INFO, Keep<TSM_SUPPORT_OFFICER_INFO, &SupportOfficers::UpdateSUPPORT_OFFICER_INFO>},
    {SM_SUPPORT_OFFICER_APPEND, OnReceiveSUPPORT_OFFICER_APPEND},
    {SM_SUPPORT_OFFICER_UPDATE_NAME,
     Keep<TSM_SUPPORT_OFFICER_UPDATE_NAME, &SupportOfficers::UpdateSUPPORT_OFFICER_UPDATE_NAME>},
    {SM_SUPPORT_OFFICER_SKIN_LIST,
     Keep<TSM_SUPPORT_OFFICER_SKIN_LIST, &SupportOfficers::UpdateSUPPORT_OFFICER_SKIN_LIST>},
    {SM_SUPPORT_OFFICER_SKIN_APPEND,
     Keep<TSM_SUPPORT_OFFICER_SKIN_APPEND, &SupportOfficers::UpdateSUPPORT_OFFICER_SKIN_APPEND>},
    {SM_SUPPORT_OFFICER_CHANGE, Keep<TSM_SUPPORT_OFFICER_CHANGE, &SupportOfficers::UpdateSUPPORT_OFFICER_CHANGE>},
    {SM_SUPPORT_OFFICER_ERROR, OnReceiveSUPPORT_OFFICER_ERROR},
};
}
