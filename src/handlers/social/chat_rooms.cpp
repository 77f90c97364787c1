// Tells the chat which rooms there are.
#include "handlers/social/chat_rooms.h"

#include "core/doors/chat.h"
#include "core/doors/toasts.h"
#include "core/text/text_filter.h"
#include "engine/device/web_requests.h"
#include "engine/lang/guid.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_IM;

// Feeds SocialChatSubSystem with what the server says of the chat account, its mute state and its
// rooms, and sends the requests for them. kChatRooms picks the handler; the room messages share
// one template, which goes through SetRoom. Nothing is kept here.
inline namespace NetDataReceiver_Depot {
static void OnReciveSocialChatIMState(const TSCM_IM_CONFIG& msg) { SocialChatSubSystem::SetOpen(msg.is_OpenIM); }
static void OnReciveSocialChatIMInfo(const TSCM_IM_ACC_INFO& msg) {
  SocialChatSubSystem::SetUserAndToken(msg.im_accid, msg.im_token);
}
static void OnReciveSocialChatIMMuteInfo(const TSCM_IM_MUTE_INFO& msg) {
  SocialChatSubSystem::SetUserMute(msg.is_mute, msg.unmute_timestamp);
}

// Ids come as text and are handed on as 64-bit numbers: "1207" becomes 1207. A 0 is handed on too,
// rather than the call being skipped.
static void SetRoom(int channel, const Text& id) {
  std::int64_t room = 0;   // what is no number is no room
  TryParse(ToText(id), room);
  SocialChatSubSystem::SetChatRoomID(channel, room);
}
// One body for all messages that carry im_room_id. The channel is a template argument, so each
// instance takes nothing but the message and fits into the table.
template <class Message, int channel>
static void OnReciveRoom(const Message& msg) {
  SetRoom(channel, msg.im_room_id);
}
static void OnReciveSocialChatFleetInfo(const TSCM_IM_TEAM_FLEET& msg) {
  // A fleet has a group id instead of a room number, so it is passed on unparsed and not by
  // SetRoom.
  SocialChatSubSystem::SetSocialChannelGroupId(SocialChatChannel_FLEET, msg.im_tid);
}
static void OnReciveSocialChatError(const TSCM_IM_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendSocialChatIMState() { Send(CSM_IM_CONFIG); }
void SendSocialChatIMInfo() { Send(CSM_IM_ACC_INFO); }
void SendIMLaBa(const std::string& text) {
  using namespace SocialChatSubSystem;
  // The channel stands here twice, for the room and for the extension, so a change must touch
  // both. Masking comes before EncodeForm, because the filter has to see the plain words. Each
  // call makes a new message id.
  Send(CSM_IM_LABA, {.ChatRoomid = ToText(SocialChannelToRoomId(SocialChatChannel_ALL)),
                     .Messageid = NewGuid(),
                     .Accid = CurUser(),
                     .MsgType = EMsgType_text,
                     .Message_json = EncodeForm(TextContentFilter::Instance().Replace(text)),
                     .Ex = ExtensionOf(SocialChatChannel_ALL, SocialChatType::COMMON)});
}

// For a further room, add a row that pairs its message with a channel; a handler of its own is
// needed only if the message has no im_room_id.
const Handlers kChatRooms{
    {SCM_IM_CONFIG, OnReciveSocialChatIMState},
    {SCM_IM_ACC_INFO, OnReciveSocialChatIMInfo},
    {SCM_IM_MUTE_INFO, OnReciveSocialChatIMMuteInfo},
    {SCM_IM_CHATROOM_GLOBAL, OnReciveRoom<TSCM_IM_CHATROOM_GLOBAL, SocialChatChannel_ALL>},
    {SCM_IM_CHATROOM_ZunqROOM, OnReciveRoom<TSCM_IM_CHATROOM_ZunqROOM, SocialChatChannel_SERVER>},
    {SCM_IM_CHATROOM_SOCIAL_COUNTRY, OnReciveRoom<TSCM_IM_CHATROOM_SOCIAL_COUNTRY, SocialChatChannel_COUNTRY>},
    {SCM_IM_CHATROOM_SOCIAL_TEAM, OnReciveRoom<TSCM_IM_CHATROOM_SOCIAL_TEAM, SocialChatChannel_ROOMTEAM>},
    {SCM_IM_CHATROOM_SOCIAL_ESPORTS, OnReciveRoom<TSCM_IM_CHATROOM_SOCIAL_ESPORTS, SocialChatChannel_ESPORT>},
    {SCM_IM_CHATROOM_ARENA, OnReciveRoom<TSCM_IM_CHATROOM_ARENA, SocialChatChannel_AREANALL>},
    {SCM_IM_CHATROOM_GLOBAL_ROOM, OnReciveRoom<TSCM_IM_CHATROOM_GLOBAL_ROOM, SocialChatChannel_ROOM>},
    {SCM_IM_TEAM_FLEET, OnReciveSocialChatFleetInfo},
    {SCM_IM_ERROR, OnReciveSocialChatError},
};
}
