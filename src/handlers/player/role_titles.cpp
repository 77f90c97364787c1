// Keeps the player's titles, and tells what came and went.
#include "handlers/player/role_titles.h"

#include "core/doors/toasts.h"
#include "data/global/player/role_titles.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ROLETITLE.h"
#include "net/codec/handlers.h"
#include "tables/StdRoleTitle.h"
using namespace PROTO_ROLETITLE;

// Applies the server's title messages to Datas<RoleTitles>() and then raises
// OnReceiveRoleTitleData, which carries nothing, so listeners read the store. The requests at the
// end change nothing here: the store follows when a message comes in through kRoleTitles. Gains
// and losses are shown as toasts worded from the StdRoleTitle row, and a title without a row gets
// no toast. Messages about conditions change the store without raising a notification.
static void TellGain(const RoleTitleInfo& title) {
  if (const auto row = GetMetaData<StdRoleTitle>(title.titlestdid))
    ShowToast(Localise("ID_RoleTitle_Add", row->listname), Honour);
}
static void TellLoss(const RoleTitleInfo& title) {
  if (const auto row = GetMetaData<StdRoleTitle>(title.titlestdid))
    ShowToast(Localise("ID_eError_RoleTitle_DelTitle", row->name));
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleRoleTitleList(const TSM_ROLETITLE_LIST& msg) {
  Datas<RoleTitles>().mQuipedTitleID = msg.equipedtitlestdid;
  Datas<RoleTitles>().mRoleTitleInfos = msg.roletileinfo;
  OnReceiveRoleTitleData();
}
static void OnReceiveHandleRoleTitleAdd(const TSM_ROLETITLE_ADD& msg) {
  TellGain(*msg.roletileinfo);
  Datas<RoleTitles>().AddRoleTitle(msg.roletileinfo);
  OnReceiveRoleTitleData();
}
static void OnReceiveHandleRoleTitleDel(const TSM_ROLETITLE_DEL& msg) {
  // Has to run before DelRoleTitle: the message brings just the id, and the toast needs the stored
  // title's titlestdid. An id that isn't in the store gives no toast, but both notifications still
  // go out.
  if (const auto title = Datas<RoleTitles>().GetRoleTitleData(msg.titleid.Get())) TellLoss(*title);
  Datas<RoleTitles>().DelRoleTitle(msg.titleid);
  OnReceiveRoleTitleData();
  OnReceiveRoleTitleDataDelect();
}

enum { Update_Worn = 1, Update_Silently = 4 };
static void OnReceiveHandleRoleTitleUpdate(const TSM_ROLETITLE_UPDATE& msg) {
  const Ref<RoleTitleInfo> title = msg.roletileinfo;
  // Type 1 moves only the mark of the worn title and leaves the stored title as it is. Types 1 and
  // 4 bring no toast; a type 2, for instance, updates the title and is told as a gain.
  if (msg.updatetype == Update_Worn)
    Datas<RoleTitles>().mQuipedTitleID = title->titlestdid;
  else
    Datas<RoleTitles>().UpdateRoleTitle(title);
  if (msg.updatetype != Update_Worn && msg.updatetype != Update_Silently) TellGain(*title);
  OnReceiveRoleTitleData();
}
static void OnReceiveHandleRoleTitleError(const TSM_ROLETITLE_ERROR& msg) { ForceErrorMsg(msg.error); }
static void OnReceiveRoleTitleConditionList(const TSM_ROLETITLE_CONDIONLIST& msg) {
  Datas<RoleTitles>().RoleTitleCondition = msg.titlecondion;
}
static void OnReceiveRoleTitleConditionUpdate(const TSM_ROLETITLE_CONDIONUPDATE& msg) {
  // Swaps the entry with the same titlestdid. A condition that isn't in the list yet is not added,
  // so the full list has to have come first.
  for (auto& condition : Datas<RoleTitles>().RoleTitleCondition)
    if (condition->titlestdid == msg.titlecondion->titlestdid) condition = msg.titlecondion;
}

void SendToServerRoleTitleList() { Send(CM_ROLETITLE_LIST); }
void SendToServerRoleTitleConditionList() { Send(CM_ROLETITLE_CONDIONLIST); }
// Takes the titleid of an owned title, not the titlestdid that mQuipedTitleID holds.
void SendToServerEquipRoleTitle(const std::string& title) { Send(CM_ROLETITLE_EQUIP, {.titleid = title}); }
void SendToServerRoleTitleChangeShow(const std::string& title, const std::string& shown) {
  Send(CM_ROLETITLE_CHANGE_SHOW, {.titleid = title, .titleshowid = shown});
}

const Handlers kRoleTitles{
    {SM_ROLETITLE_LIST, OnReceiveHandleRoleTitleList},
    {SM_ROLETITLE_ADD, OnReceiveHandleRoleTitleAdd},
    {SM_ROLETITLE_DEL, OnReceiveHandleRoleTitleDel},
    {SM_ROLETITLE_UPDATE, OnReceiveHandleRoleTitleUpdate},
    {SM_ROLETITLE_ERROR, OnReceiveHandleRoleTitleError},
    {SM_ROLETITLE_CONDIONLIST, OnReceiveRoleTitleConditionList},
    {SM_ROLETITLE_CONDIONUPDATE, OnReceiveRoleTitleConditionUpdate},
};
}
