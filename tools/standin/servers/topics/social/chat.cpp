// What the lobby's server does for the chat: it leads to the service, and takes horns.
#include <random>

#include "engine/lang.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_VIP.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/player/publisher.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::chat {
using namespace PROTO_SOCIAL_IM;

// Gives the client what it needs to log in to the chat service, and turns a horn from his items
// into a line for all servers. Account draws a token and stores it through ChatTokenOf, where the
// service looks it up at login; rooms, the fleet's talk and a mute, if there is one, follow. Horn
// speaks through SayAsTheGame.
constexpr std::uint32_t kHorn = 3215, kAllChannel = 0, kLaBa = 12;

static void Config(Room& room) { room.Send(SCM_IM_CONFIG, {.is_OpenIM = true}); }
static void Account(Room& room) {
  std::random_device dice;   // not gChance: whoever draws often could foresee it
  // Drawn from 1 upwards, because the service takes a token of 0 for none. Each call replaces the
  // token, so one handed out earlier no longer logs in.
  ChatTokenOf(room) = std::uniform_int_distribution<std::int64_t>(1)(dice);
  room.Send(SCM_IM_ACC_INFO, {.im_accid = ChatAccountOf(room.role), .im_token = ToText(ChatTokenOf(room))});
  room.Send(SCM_IM_CHATROOM_GLOBAL, {.im_room_id = kAllServers});
  room.Send(SCM_IM_CHATROOM_ZunqROOM, {.im_room_id = kThisServer});
  TellFleetsTalk(room);
  if (const auto& mute = room.Kept(SCM_IM_MUTE_INFO); mute.is_mute) room.Send(SCM_IM_MUTE_INFO, mute);
}

static void Horn(Room& room, const TCSM_IM_LABA& ask) {
  const auto horn = ItemOfKind(room, kHorn);
  if (!horn) return Refuse(room, PROTO_ERROR::eError_ItemNotEnough);
  // The horn is spent before anything is said, so if Take fails, no line goes out.
  if (!Take(room, horn, 1)) return;
  const auto he = SpeakerOf(room, room.role);
  SayAsTheGame(room, kAllServers, kAllChannel, kLaBa,
               PROTO_CHAT::TSM_CHAT_LABA{.GroupID = 1,
                                         .GroupName = he.ServerName,
                                         .RoleID = he.RoleId,
                                         .RoleName = he.RoleName,
                                         .Vip = he.VipLevel,
                                         .Text = FromForm(ask.Message_json),
                                         .HeadIcon = he.RoleIcon});
}

const Answers kChat{{CSM_IM_CONFIG, Config}, {CSM_IM_ACC_INFO, Account}, {CSM_IM_LABA, Horn}};
}
