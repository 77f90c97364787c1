// Keeps the player's extra parts.
#include "handlers/items/extra_parts.h"

#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "data/global/items/extra_parts.h"
#include "data/global/player/server_settings.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/ask_first.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_EXTRAPART.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_EXTRAPART;

// One part comes at a time, so the count is fixed at 1. An item without a row gets no toast.
static void ToastGain(int item) {
  const auto row = FindMetaData<StdItem_Stuff>(item);
  if (!row) return;
  ShowToast({.mDesc = Localise("ID_Get_ExtraPart", row->item_name, 1),
             .mMsgType = Positive,
             .mItemToastData = ItemToastData{.itemId = item, .mNumber = 1}});
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveExtraPartList(const TSM_EXTRAPART_LIST& msg) {
  // Static, because it has to remember between messages whether a new list has begun. The old
  // parts are cleared only when it says so, and otherwise the parts of this message join those
  // already kept.
  static NewData newData;
  if (newData.HasBegun()) Datas<ExtraParts>().mExtraPartList.clear();
  for (const auto& part : msg.list) Datas<ExtraParts>().AddExtraPart(part);
}
// The part is stored and the red point set before OnReceiveExtraPartAdded, so listeners find both.
// The toast goes by the message's itemid, not by the part.
static void OnReceiveExtraPartAdd(const TSM_EXTRAPART_ADD& msg) {
  Datas<ExtraParts>().AddExtraPart(msg.part);
  Datas<LobbyFlags>().StorageViceEquipRedPoint = true;
  ToastGain(int(msg.itemid));
  OnReceiveExtraPartAdded();
}
// By the time listeners hear of it the part is gone from the list. They get only its id, and can't
// look up anything else about it there.
static void OnReceiveExtraPartDel(const TSM_EXTRAPART_DEL& msg) {
  Datas<ExtraParts>().DelExtraPart(msg.partid);
  OnDelegateReceiveViceEquipUpdate(msg.partid);
}
// Uses the same call as for a new part, so AddExtraPart must cope with a part that is already
// kept. No toast or red point here. Both notifications get the same part.
static void OnReceiveExtraPartUpdate(const TSM_EXTRAPART_UPDATE& msg) {
  Datas<ExtraParts>().AddExtraPart(msg.part);
  OnDelegateReceiveExtraUpUpdate(msg.part);
  OnDelegateReceiveExtraChangeUpdate(msg.part);
}
static void OnReceiveExtraPartDisassemblyItem(const TSM_EXTRAPART_DISASSEMBLY_ITEM& msg) {
  OnDelegateReceiveExtraPartDisassemblyItem(msg);
}
static void OnReceiveExtraPartRefineReturn(const TSM_EXTRAPART_REFINE_RETURN& msg) {
  OnDelegateReceiveExtraPartRefineReturn(msg);
}
// Takes no message, as its entry in the table has no body to read.
static void OnReceiveExtraPartReformReturn() { OnDelegateReceiveExtraPartReformReturn(); }
// The error is shown first, then the screens learn that their request has failed.
static void OnRefused(const TSM_EXTRAPART_ERROR& msg) {
  ForceErrorMsg(msg.error);
  OnReceiveExtraPartError();
}

// The messages want their own text type, so each string is converted into a new list.
static List<Text> Texts(const List<std::string>& texts) { return {texts.begin(), texts.end()}; }

void SendToServerExtraPartRankUp(const std::string& part) { SendAndWait(CM_EXTRAPART_RUNKUP, {.partid = part}); }
void SendToServerExtraPartReForm(const std::string& part, const List<std::string>& properties, bool manyTimes) {
  // SendAndWait is returned only to leave the function: one call sends one of the two messages,
  // not both.
  if (manyTimes) return SendAndWait(CM_EXTRAPART_REFORM_MULTIPLE, {.partid = part, .propids = Texts(properties)});
  SendAndWait(CM_EXTRAPART_REFORM, {.partid = part, .propids = Texts(properties)});
}
void SendToServerExtraPartReFine(const std::string& part, const List<std::string>& properties, bool manyTimes) {
  if (manyTimes) return SendAndWait(CM_EXTRAPART_REFINE_MULTIPLE, {.partid = part, .propids = Texts(properties)});
  SendAndWait(CM_EXTRAPART_REFINE, {.partid = part, .propids = Texts(properties)});
}
// The properties travel as superpropid here, while the ordinary refining calls them propids.
void SendToServerExtraPartSuperReFine(const std::string& part, const List<std::string>& properties) {
  SendAndWait(CM_EXTRAPART_SUPER_REFINE, {.partid = part, .superpropid = Texts(properties)});
}
void SendToServerExtraPartDisassembly(std::uint32_t option, const std::string& part) {
  // Built once, so that the player is asked about exactly the request that would otherwise be
  // sent.
  const TCM_EXTRAPART_DISASSEMBLY body{.opt = option, .partid = part};
  const bool isBroken = option != 0;   // else it is only asked what that would give
  // With option 0 the && stops before AskFirst, and the question about the yield goes straight
  // out. For a real disassembly, once AskFirst has taken it over, nothing is sent from here, and
  // ShowWaitingUI is handed to OnceHeAgrees instead of being called at once.
  if (isBroken && AskFirst(CM_EXTRAPART_DISASSEMBLY, Encode(body))) return OnceHeAgrees(ShowWaitingUI);
  SendAndWait(CM_EXTRAPART_DISASSEMBLY, body);
}
void SendToServerExtraPartEquip(const std::string& part, std::uint32_t ship) {
  SendAndWait(CM_EXTRAPART_EQUIP, {.warshipid = ship, .partid = part});
}
void SendToServerExtraPartDisChange(const std::string& part, std::uint32_t ship) {
  SendAndWait(CM_EXTRAPART_DISCHARGE, {.warshipid = ship, .partid = part});
}
void SendToServerExtraPartLockProp(const std::string& part, const std::string& property) {
  SendAndWait(CM_EXTRAPART_LOCK_PROP, {.partid = part, .lockpropid = property});
}
void SendToServerExtraPartUnLockProp(const std::string& part, const std::string& property) {
  SendAndWait(CM_EXTRAPART_UNLOCK_PROP, {.partid = part, .unlockpropid = property});
}
void SendToServerExtraPartSelectProp(const std::string& part, const List<Ref<SelectProp>>& chosen) {
  SendAndWait(CM_EXTRAPART_SELECT_PROP, {.partid = part, .selectprops = chosen});
}

// FromServer<> without a message type fits a receiver without parameters.
constexpr FromServer<> kReformed{{67, 7}};   // never has a body, so that the schema doesn't list it
// The requests above go out through SendAndWait, and each entry here carries HideWaiting, the
// refusal included. A new answer without it could leave the player waiting.
const Handlers kExtraParts{
    {SM_EXTRAPART_LIST, OnReceiveExtraPartList, HideWaiting},
    {SM_EXTRAPART_ADD, OnReceiveExtraPartAdd, HideWaiting},
    {SM_EXTRAPART_DEL, OnReceiveExtraPartDel, HideWaiting},
    {SM_EXTRAPART_UPDATE, OnReceiveExtraPartUpdate, HideWaiting},
    {SM_EXTRAPART_DISASSEMBLY_ITEM, OnReceiveExtraPartDisassemblyItem, HideWaiting},
    {SM_EXTRAPART_REFINE_RETURN, OnReceiveExtraPartRefineReturn, HideWaiting},
    {kReformed, OnReceiveExtraPartReformReturn, HideWaiting},
    {SM_EXTRAPART_ERROR, OnRefused, HideWaiting},
};
}
