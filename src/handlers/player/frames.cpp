// Keeps the player's frames, and tells what came and went.
#include "handlers/player/frames.h"

#include "core/doors/toasts.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_ROLE.h"
#include "net/codec/handlers.h"
#include "tables/StdFrame.h"
using namespace PROTO_FRAME;

// Keeps the owned frames in Datas<HeadIcons>().FrameUnitDic under their stdframeid, and the worn
// one as RoleFrameStdID of the player's role, where 0 means none. A list replaces the whole
// dictionary; an added or updated frame goes through Keep, which overwrites the entry of the same
// id. Data is changed first and listeners are told last. Tell shows a toast only if the frame has
// a row in the table.
static void Tell(const char* text, std::uint32_t frame) {
  if (const auto row = GetMetaData<StdFrame>(frame)) ShowToast(Localise(text, row->Name));
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveFrameList(const TSM_FRAME_LIST& msg) {
  Datas<HeadIcons>().FrameUnitDic.Clear();
  for (const Ref<FrameUnit>& frame : msg.frame_list) Datas<HeadIcons>().FrameUnitDic[frame->stdframeid] = frame;
  OnDelegateOnReceiveFrameList();
}
static void Keep(const Ref<FrameUnit>& frame) {
  Datas<HeadIcons>().FrameUnitDic[frame->stdframeid] = frame;
  Tell("ID_FrameAddPromptMessage", frame->stdframeid);
  OnDelegateOnReceiveFrameUpdate();
}
static void OnReceiveFrameAdd(const TSM_FRAME_ADD& msg) { Keep(msg.frame); }
static void OnReceiveFrameUpdate(const TSM_FRAME_UPDATE& msg) { Keep(msg.frame); }
static void OnReceiveFrameAdorn(const TSM_FRAME_ADORN& msg) {
  // Frame_Wear is 0, so a message with state 0 and frame 12 stores 12, and one with state 1 stores
  // 0.
  Datas<Player>().PlayerInfo->RoleFrameStdID = msg.state == Frame_Wear ? msg.stdframeid : 0;
  OnDelegateOnReceiveFrameUpdate();
}
static void OnReceiveFrameDel(const TSM_FRAME_DEL& msg) {
  Datas<HeadIcons>().FrameUnitDic.Remove(msg.stdframeid);
  const auto role = Datas<Player>().PlayerInfo;
  // A worn frame that is deleted must come off too, or the role would name a frame that the
  // dictionary no longer has.
  if (role && role->RoleFrameStdID == msg.stdframeid) role->RoleFrameStdID = 0;
  Tell("ID_FrameDeletePromptMessage", msg.stdframeid);
  // The message goes along because the entry has already left the dictionary.
  OnDelegateOnReceiveFrameDel(msg);
}
static void OnReceiveFrameError(const TSM_FRAME_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendToServerFrameList() { Send(CM_FRAME_LIST); }
void SendToServerFrameGet(std::uint32_t id) { Send(CM_FRAME_GET, {.stdframeid = id}); }
// `frame` is a text id here, whereas the dictionary and SendToServerFrameGet use the number.
void SendToServerFrameAdorn(const std::string& frame, std::uint32_t state) {
  Send(CM_FRAME_ADORN, {.frameid = frame, .state = state});
}

const Handlers kFrames{
    {SM_FRAME_LIST, OnReceiveFrameList},   {SM_FRAME_ADD, OnReceiveFrameAdd}, {SM_FRAME_UPDATE, OnReceiveFrameUpdate},
    {SM_FRAME_ADORN, OnReceiveFrameAdorn}, {SM_FRAME_DEL, OnReceiveFrameDel}, {SM_FRAME_ERROR, OnReceiveFrameError},
};
}
