// Keeps the player's portraits and head skins.
#include "handlers/player/head_icons.h"

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "net/codec/handlers.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_HEAD_ICON;

// Keeps the portraits and head skins that the server reports: the worn portrait in
// Datas<Player>().PlayerStdHeadIconID, the rest in Datas<HeadIcons>(). Notifications go out after
// the data is stored. The skin handlers all end in OnReceiveUpdateObtainSkin, which carries
// nothing, so its listeners must read the skins again. The send functions change no data here: a
// choice takes effect when the server's message comes back.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleHeadIcon(const TSM_HEAD_ICON_USED& msg) {
  Datas<Player>().PlayerStdHeadIconID = int(msg.head_icon_stdid);
  GameManager::UIManager().Reflesh();
  OnReceiveUpdateHeadIcon();
}
static void OnReceiveHandleHeadIconList(const TSM_HEAD_ICON_LIST& msg) {
  // A list is taken in without a notification, unlike the single append, delete and update below.
  Datas<HeadIcons>().AddNewHeads(msg.head_icon_list);
}
static void OnReceiveHandleHeadAppend(const TSM_HEAD_ICON_APPEND& msg) {
  Datas<HeadIcons>().AddNewHead(msg.head_icon);
  OnReceiveAppendHeadIcon(msg.head_icon);
}
static void OnReceiveHandleHeadDelete(const TSM_HEAD_ICON_DELETE& msg) {
  Datas<HeadIcons>().DeleteNewHead(msg.head_icon_id);
  OnReceiveDeleteHeadIcon(msg.head_icon_id);
}
static void OnReceiveHandleHeadUpdate(const TSM_HEAD_ICON_UPDATE& msg) {
  // New and changed portraits go through the same AddNewHead; only the notification tells the two
  // apart.
  Datas<HeadIcons>().AddNewHead(msg.head_icon);
  OnReceiveFreshHeadIcon(msg.head_icon);
}

static void OnReceiveHandleHeadSkinUsed(const TSM_HEAD_SKIN_USED& msg) {
  // The worn skin and the shown skin are two separate ids, each with its own request:
  // SendToServerSKIN_CHANGE and SendToServerSKIN_CHANGE_SHOW.
  Datas<HeadIcons>().SetWearID(msg.head_skin_stdid);
  Datas<HeadIcons>().SetHeadSkinShowID(msg.head_skin_show_stdid);
  OnReceiveUpdateObtainSkin();
}
static void Keep(const THeadSkin& skin) { Datas<HeadIcons>().UpdateObtainSkin(skin.head_skin_stdid, skin.over_time); }
static void OnReceiveHandleHeadSkinList(const TSM_HEAD_SKIN_LIST& msg) {
  // Static, so that one NewData serves all calls of this handler and can remember between them.
  static NewData newData;
  // When this is true, the old skins go before the list is taken in; otherwise the entries join
  // those already kept, and skins from an earlier list stay.
  if (newData.HasBegun()) Datas<HeadIcons>().HeadSkin.ObtainSkin.Clear();
  for (const auto& skin : msg.head_skin_list) Keep(*skin);
  OnReceiveUpdateObtainSkin();
}
static void OnReceiveHandleHeadSkinAppend(const TSM_HEAD_SKIN_APPEND& msg) {
  Keep(*msg.head_skin);
  OnReceiveUpdateObtainSkin();
}
static void OnReceiveHandleHeadSkinUpdate(const TSM_HEAD_SKIN_UPDATE& msg) {
  Keep(*msg.head_skin);
  OnReceiveUpdateObtainSkin();
}
static void OnReceiveHandleHeadSkinDelete(const TSM_HEAD_SKIN_REMOVE& msg) {
  Datas<HeadIcons>().DeleteObtainSkin(msg.head_skin_stdid);
  OnReceiveUpdateObtainSkin();
}
static void OnReceiveHandleHeadIconError(const TSM_HEAD_ICON_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendToServerHeadIconChange(int icon) {
  SendAndWait(CM_HEAD_ICON_CHANGE, {.head_icon_stdid = std::uint32_t(icon)});
}
// Skins are sent without a wait: the row for SM_HEAD_SKIN_USED has no HideWaiting, so it would not
// end one.
void SendToServerSKIN_CHANGE(int skin) { Send(CM_HEAD_SKIN_CHANGE, {.head_skin_stdid = std::uint32_t(skin)}); }
void SendToServerSKIN_BUY(int skin) { Send(CM_HEAD_SKIN_BUY, {.head_skin_stdid = std::uint32_t(skin)}); }
void SendToServerSKIN_CHANGE_SHOW(int skin) {
  Send(CM_HEAD_SKIN_CHANGE_SHOW, {.head_skin_show_stdid = std::uint32_t(skin)});
}

// HideWaiting stands on both answers to SendToServerHeadIconChange, the worn portrait and the
// error. Without it on either row, the wait would not be ended by that answer.
const Handlers kHeadIcons{
    {SM_HEAD_ICON_USED, OnReceiveHandleHeadIcon, HideWaiting},
    {SM_HEAD_ICON_LIST, OnReceiveHandleHeadIconList},
    {SM_HEAD_ICON_APPEND, OnReceiveHandleHeadAppend},
    {SM_HEAD_ICON_DELETE, OnReceiveHandleHeadDelete},
    {SM_HEAD_ICON_UPDATE, OnReceiveHandleHeadUpdate},
    {SM_HEAD_SKIN_USED, OnReceiveHandleHeadSkinUsed},
    {SM_HEAD_SKIN_LIST, OnReceiveHandleHeadSkinList},
    {SM_HEAD_SKIN_APPEND, OnReceiveHandleHeadSkinAppend},
    {SM_HEAD_SKIN_UPDATE, OnReceiveHandleHeadSkinUpdate},
    {SM_HEAD_SKIN_REMOVE, OnReceiveHandleHeadSkinDelete},
    {SM_HEAD_ICON_ERROR, OnReceiveHandleHeadIconError, HideWaiting},
};
}
