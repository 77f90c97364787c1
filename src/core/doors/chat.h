// What players say to each other.
#pragma once
#include <cstdint>
#include <string>

#include "core/lookups/chat_tabs.h"
#include "engine/lang.h"
#include "net/codec/record_json.h"

namespace PROTO_CHAT {
struct TSM_CHAT;
}

// In the lobby
inline namespace NetDataReceiver_Depot {
void SendToServerChatContent(const std::string& content);   // to everybody; bad words are masked
inline Notification<const PROTO_CHAT::TSM_CHAT&> OnReceiveChatContent;
}

// Where a line is said. Each channel has a room or a group of the chat service.
enum SocialChatChannel {
  SocialChatChannel_ALL = 0,   // all servers: horns
  SocialChatChannel_SERVER = 1,
  SocialChatChannel_FLEET = 2,
  SocialChatChannel_TEAM = 3,
  SocialChatChannel_NATION = 4,
  SocialChatChannel_COUNTRY = 5,
  SocialChatChannel_PRIVATE = 6,
  SocialChatChannel_ROOM = 7,
  SocialChatChannel_ROOMTEAM = 8,
  SocialChatChannel_AREANMINE = 9,
  SocialChatChannel_AREANALL = 11,
  SocialChatChannel_ESPORT = 12
};

enum class SocialChatType {   // what a line carries
  SYSTEAM,
  COMMON,
  NEW,
  REDPACK,
  REDPACKGET,
  REDPACKASKRE,
  TEAMINVATE,
  SOCIALTEAMINVATE,
  GLOBALINVATE,
  FLEETINVATE,
  BUILDSHIP,
  SHARE,
  LABA,
  TIP
};

// The window. It lies over whatever is open.
struct SocialChatParam {
  GameUtil::SocialChatFunction function = GameUtil::SocialChatFunction::Main;   // which tabs it offers
  std::optional<SocialChatTagTypeClass> chatTagType;                            // none: the first one
  std::string openRole;                                                         // with whom to talk, on the tab PRIVATE
  int groupId = 0;                                                              // his server; 0: the player's own
  std::string content;                                                          // a text that is ready to be sent
};
void OpenSocialChatUI(const SocialChatParam& param = {});
// A talk with one player, in whichever chat this server has.
void OpenWhisperPanel(const std::string& roleName, const std::string& roleId, int group = 0);

namespace SocialChatSubSystem {
// False: it can't be said now, and the player was told why. What the service refuses later is told then.
//   SendTextMessage(SocialChatChannel_ROOMTEAM, text);
struct ToWhom {
  std::string receiver;        // an account, for PRIVATE; a group, for FLEET: none is the player's own
  std::string tag, typeTag;    // only those of the room who have this tag hear it; under which tab it stands
  List<std::string> targets;   // only these accounts hear it
  bool isEchoed = true;        // the player reads it too
  bool isToSelf = false;       // a note that only the player himself gets, on all his devices
  bool isSilent = false;       // the player didn't ask for it, and isn't told when it can't be said
};
bool SendTextMessage(int channel, const std::string& text, const ToWhom& to = {});
bool IsRefusedMuted();   // true: he may say nothing, and has been told until when

// A record for a card with a button or a link: TeamInviate, GlobalInviate … (messages/CHAT_SERVICE.h), or what a server
// sent. The chat type names it.
//   SendCoustomMessage(SocialChatChannel_SERVER, SocialChatType::TEAMINVATE, TeamInviate{.TeamID = id, .TeamMode = 3});
bool SendJsonMessage(int channel, SocialChatType type, const std::string& json, const ToWhom& to);
template <class Payload>
bool SendCoustomMessage(int channel, SocialChatType type, const Payload& payload, const ToWhom& to = {}) {
  return SendJsonMessage(channel, type, ToJson(payload), to);
}
std::string ExtensionOf(int channel, SocialChatType type);   // what each line tells of its sender, as JSON

// What the lobby server tells of the service behind the rooms
void SetOpen(bool isOpen);
void SetUserAndToken(const std::string& user, const std::string& token);
const std::string& CurUser();                         // the player's account there; empty: none yet
void SetUserMute(bool isMute, std::uint64_t until);   // Unix seconds; 0: for good
void SetChatRoomID(int channel,
                   std::int64_t roomId);   // 0: it has none any more; leaves the old one, enters the new one
void SetSocialChannelGroupId(int channel, const std::string& group);

void SetSocialChannelTags(int channel, const List<std::string>& tags);
void JoinSide(int channel, const List<std::string>& tags);   // as above; who is in its room already hears them at once
List<std::string> GetSocialChannelTags(int channel);
std::int64_t SocialChannelToRoomId(int channel);                          // 0: it has no room
void LoginChatRoom(std::int64_t roomId, const List<std::string>& tags);   // room 0: nothing to enter
void SwitchChatRoom(std::int64_t from, std::int64_t to, const List<std::string>& tags);
void RemoveMessageGroup(std::uint32_t group);   // forgets what was said there
bool HasUnreadWhispers();
void LeaveTeamRooms();   // the player's team is over: so is its chat
}
