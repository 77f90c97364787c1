// What others see of the captain: portrait, head skin, title and frame.
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_FRAME;
using namespace PROTO_HEAD_ICON;
using namespace PROTO_ROLE;
using namespace PROTO_ROLETITLE;

namespace standin {
// Answers requests that change a captain's looks by writing the choice into the messages kept in
// the room and then sending the client what changed. The worn frame is kept in the role info, the
// other choices in messages of their own. Titles and frames are searched in the kept lists, so an
// unknown id changes nothing and gets no answer. A bought frame is appended to that list, which is
// how a later request to wear it finds it.
static void HeadIcon(Room& room, const TCM_HEAD_ICON_CHANGE& ask) {
  room.Said(SM_HEAD_ICON_USED).head_icon_stdid = ask.head_icon_stdid;
  room.Send(SM_HEAD_ICON_USED, {.head_icon_stdid = ask.head_icon_stdid});
}
// The pointer to member picks the field, so the worn and the shown skin share one path and setting
// one leaves the other as it was.
static void Wear(Room& room, std::uint32_t TSM_HEAD_SKIN_USED::*place, std::uint32_t skin) {
  room.Said(SM_HEAD_SKIN_USED).*place = skin;
  room.Tell(SM_HEAD_SKIN_USED);
}
static void HeadSkin(Room& room, const TCM_HEAD_SKIN_CHANGE& ask) {
  Wear(room, &TSM_HEAD_SKIN_USED::head_skin_stdid, ask.head_skin_stdid);
}
static void HeadSkinShown(Room& room, const TCM_HEAD_SKIN_CHANGE_SHOW& ask) {
  Wear(room, &TSM_HEAD_SKIN_USED::head_skin_show_stdid, ask.head_skin_show_stdid);
}
static void HeadSkinBought(Room& room, const TCM_HEAD_SKIN_BUY& ask) {
  auto& skins = room.Said(SM_HEAD_SKIN_LIST).head_skin_list;
  skins.push_back(THeadSkin{.head_skin_stdid = ask.head_skin_stdid});
  room.Send(SM_HEAD_SKIN_APPEND, {.head_skin = skins.back()});
}
static void Title(Room& room, const TCM_ROLETITLE_EQUIP& ask) {
  auto& titles = room.Said(SM_ROLETITLE_LIST);
  for (const auto& title : titles.roletileinfo)
    if (title->titleid == ask.titleid) {
      titles.equipedtitleid = title->titleid, titles.equipedtitlestdid = title->titlestdid;
      room.Send(SM_ROLETITLE_UPDATE, {.updatetype = 1, .roletileinfo = title});
    }
}
static void Frame(Room& room, const TCM_FRAME_ADORN& ask) {
  for (const auto& frame : room.Said(SM_FRAME_LIST).frame_list)
    if (frame->frameid == ask.frameid) {
      // A set state takes the frame off: 0 is kept, while the answer still names the frame that
      // was asked about.
      room.Said(SM_ROLE_INFO).RoleInfo->RoleFrameStdID = ask.state ? 0 : frame->stdframeid;
      room.Send(SM_FRAME_ADORN, {.stdframeid = frame->stdframeid, .state = ask.state});
    }
}
static void FrameBought(Room& room, const TCM_FRAME_GET& ask) {
  auto& frames = room.Said(SM_FRAME_LIST).frame_list;
  // The id comes from the length before the push: with two frames kept, the new one is frame-3.
  frames.push_back(FrameUnit{.frameid = Format("frame-{0}", frames.size() + 1), .stdframeid = ask.stdframeid});
  room.Send(SM_FRAME_ADD, {.frame = frames.back()});
}

const Answers kLooks{
    {CM_HEAD_ICON_CHANGE, HeadIcon},    {CM_HEAD_SKIN_CHANGE, HeadSkin}, {CM_HEAD_SKIN_CHANGE_SHOW, HeadSkinShown},
    {CM_HEAD_SKIN_BUY, HeadSkinBought}, {CM_ROLETITLE_EQUIP, Title},     {CM_FRAME_ADORN, Frame},
    {CM_FRAME_GET, FrameBought}};
}
