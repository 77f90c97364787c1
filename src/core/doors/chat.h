// What players say to each other.
#pragma once
#include <cstdint>
#include <string>

#include "engine/lang.h"

namespace PROTO_CHAT {
struct TSM_CHAT;
}

// In the lobby
inline namespace NetDataReceiver_Depot {
void SendToServerChatContent(const std::string& content);   // to everybody; bad words are masked
inline Notification<const PROTO_CHAT::TSM_CHAT&> OnReceiveChatContent;
}

// The chat's rooms. What the player reads in a channel is chosen by tags.
enum SocialChatChannel {
  SocialChatChannel_ALL = 0,
  SocialChatChannel_SERVER = 1,
  SocialChatChannel_FLEET = 2,
  SocialChatChannel_COUNTRY = 5,
  SocialChatChannel_ROOM = 7,
  SocialChatChannel_ROOMTEAM = 8,
  SocialChatChannel_AREANALL = 11,
  SocialChatChannel_ESPORT = 12
};

namespace SocialChatSubSystem {
// What the lobby server tells of the service behind the rooms
void SetOpen(bool isOpen);
void SetUserAndToken(const std::string& user, const std::string& token);
void SetUserMute(bool isMute, std::uint64_t until);   // Unix seconds; 0: for good
void SetChatRoomID(int channel,
                   std::int64_t roomId);   // 0: it has none any more; leaves the old one, enters the new one

void SetSocialChannelTags(int channel, const List<std::string>& tags);
List<std::string> GetSocialChannelTags(int channel);
std::int64_t SocialChannelToRoomId(int channel);                          // 0: it has no room
void LoginChatRoom(std::int64_t roomId, const List<std::string>& tags);   // room 0: nothing to enter
void SwitchChatRoom(std::int64_t from, std::int64_t to, const List<std::string>& tags);
void RemoveMessageGroup(std::uint32_t group);   // forgets what was said there
void LeaveTeamRooms();                          // the player's team is over: so is its chat
}
