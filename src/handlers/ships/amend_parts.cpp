// Keeps the amended parts.
#include "handlers/ships/amend_parts.h"

#include "core/doors/toasts.h"
#include "data/global/ships/ship_collections.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_AMENDPART.h"
#include "net/codec/handlers.h"
using namespace PROTO_AMENDPART;

// Holds the player's amended parts by AmendPartStdId and tells listeners when they change.
// Messages with a list or a single part both go through Keep. The two requests alter nothing here;
// the store follows the server's messages.
inline namespace NetDataReceiver_Depot {
// A part with the same id is replaced, so the latest message wins.
static void Keep(const Ref<TAmendPart>& part) { Datas<ShipCollections>().AmendPartDict[part->AmendPartStdId] = part; }

static void OnReceiveAmendpartList(const TSM_AMENDPART_LIST& msg) {
  static NewData newData;
  // The dictionary is emptied only when new data begins, so a list may come in several messages
  // that add up. The object is static because it must remember between them.
  if (newData.HasBegun()) Datas<ShipCollections>().AmendPartDict.Clear();
  for (const auto& part : msg.AmendParts) Keep(part);
  OnDelegateReceiveAmendpartList();
}
static void OnReceiveAmendPartInfo(const TSM_AMENDPART_INFO& msg) {
  Keep(msg.AmendPart);
  OnDelegateReceiveAmendPartInfo(msg.AmendPart);
}
static void OnReceiveAmendPartDelete(const TSM_AMENDPART_DELETE& msg) {
  Datas<ShipCollections>().AmendPartDict.Remove(msg.AmendPartStdId);
  // A removal is told as a change of the list, since the part is gone.
  OnDelegateReceiveAmendpartList();
}
static void OnReceiveAmendPartError(const TSM_AMENDPART_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendToServerAmendPartReform(std::uint32_t part, std::uint32_t planItem, std::uint32_t count) {
  Send(CM_AMENDPART_REFORM, {.AmendPartStdId = part, .PlanItemId = planItem, .PlanItemNum = count});
}
void SendToServerAmendPartLevelUp(std::uint32_t part) { Send(CM_AMENDPART_LEVELUP, {.AmendPartStdId = part}); }

const Handlers kAmendParts{
    {SM_AMENDPART_LIST, OnReceiveAmendpartList},
    {SM_AMENDPART_INFO, OnReceiveAmendPartInfo},
    {SM_AMENDPART_DELETE, OnReceiveAmendPartDelete},
    {SM_AMENDPART_ERROR, OnReceiveAmendPartError},
};
}
