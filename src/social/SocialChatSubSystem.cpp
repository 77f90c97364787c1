// Keeps the channels' tags. The service behind the rooms isn't there yet, so no channel has one.
#include "core/doors/chat.h"

static Dict<int, List<std::string>>& Tags() {
  static Dict<int, List<std::string>> tags;
  return tags;
}
void SocialChatSubSystem::SetSocialChannelTags(int channel, const List<std::string>& tags) { Tags()[channel] = tags; }
List<std::string> SocialChatSubSystem::GetSocialChannelTags(int channel) {
  const auto* tags = Tags().TryGet(channel);
  return tags ? *tags : List<std::string>();
}

std::int64_t SocialChatSubSystem::SocialChannelToRoomId(int) { return 0; }
void SocialChatSubSystem::LoginChatRoom(std::int64_t roomId, const List<std::string>&) {
  if (roomId) NOT_BUILT_YET("entering a room of the chat");
}
void SocialChatSubSystem::SwitchChatRoom(std::int64_t, std::int64_t to, const List<std::string>& tags) {
  LoginChatRoom(to, tags);
}
void SocialChatSubSystem::RemoveMessageGroup(std::uint32_t) {}   // nothing was said yet
void SocialChatSubSystem::LeaveTeamRooms() {
  for (const std::uint32_t group : {8, 8000, 8001, 9}) RemoveMessageGroup(group);
  for (const int channel : {SocialChatChannel_ROOM, SocialChatChannel_ROOMTEAM}) SetSocialChannelTags(channel, {});
}
