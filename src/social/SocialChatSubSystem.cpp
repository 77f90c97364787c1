// Keeps the channels' rooms and tags, and who the player is there. The service behind the rooms isn't there yet.
#include "core/doors/chat.h"

#include "data/global/records.h"
#include "data/global/store.h"

namespace {
// Holds the chat's state: whether it is open, the player's account and mute, and the room of each
// channel. Most of the setters only store their values; SetChatRoomID also moves the player to the
// new room when the chat is open. The tags are kept apart from this, by channel, and go along with
// such a move, so they should be set before the room.
struct ChatService : Facet {
  bool isOpen = false, isMute = false;
  std::string user, token;   // of the service
  std::uint64_t muteUntil = 0;
  Dict<int, std::int64_t> rooms;   // by channel
};
}
// Not part of ChatService: this map is made at the first use and lasts until the program ends.
static Dict<int, List<std::string>>& Tags() {
  static Dict<int, List<std::string>> tags;
  return tags;
}
void SocialChatSubSystem::SetSocialChannelTags(int channel, const List<std::string>& tags) { Tags()[channel] = tags; }
List<std::string> SocialChatSubSystem::GetSocialChannelTags(int channel) { return ValueAt(Tags(), channel); }

void SocialChatSubSystem::SetOpen(bool isOpen) { Datas<ChatService>().isOpen = isOpen; }
void SocialChatSubSystem::SetUserAndToken(const std::string& user, const std::string& token) {
  Datas<ChatService>().user = user, Datas<ChatService>().token = token;
}
void SocialChatSubSystem::SetUserMute(bool isMute, std::uint64_t until) {
  Datas<ChatService>().isMute = isMute, Datas<ChatService>().muteUntil = until;
}
void SocialChatSubSystem::SetChatRoomID(int channel, std::int64_t room) {
  // Read before the new id overwrites it below.
  const std::int64_t before = SocialChannelToRoomId(channel);
  // Setting the same room again moves nobody, and while the chat is closed the new id is only
  // stored.
  if (before != room && Datas<ChatService>().isOpen) SwitchChatRoom(before, room, GetSocialChannelTags(channel));
  Datas<ChatService>().rooms[channel] = room;
}
std::int64_t SocialChatSubSystem::SocialChannelToRoomId(int channel) {
  return ValueAt(Datas<ChatService>().rooms, channel);
}

void SocialChatSubSystem::LoginChatRoom(std::int64_t roomId, const List<std::string>&) {
  // Room 0 stands for no room, so a switch to 0 passes without entering anything.
  if (roomId) NOT_BUILT_YET("entering a room of the chat");
}
void SocialChatSubSystem::SwitchChatRoom(std::int64_t, std::int64_t to, const List<std::string>& tags) {
  LoginChatRoom(to, tags);
}
void SocialChatSubSystem::RemoveMessageGroup(std::uint32_t) {}   // nothing was said yet
void SocialChatSubSystem::LeaveTeamRooms() {
  for (const std::uint32_t group : {8, 8000, 8001, 9}) RemoveMessageGroup(group);
  // Empties the tags of both channels; their room ids stay as they are.
  for (const int channel : {SocialChatChannel_ROOM, SocialChatChannel_ROOMTEAM}) SetSocialChannelTags(channel, {});
}
