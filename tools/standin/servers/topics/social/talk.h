// The service behind the chat, as other answers use it: what the game itself says there.
#pragma once
#include "messages/CHAT_SERVICE.h"
#include "net/codec/record_json.h"
#include "tools/standin/servers/world/chat_accounts.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
constexpr const char *kAllServers = "9001", *kThisServer = "9002";   // where everybody is
constexpr const char* kOneFleet = "fleet-7";                         // the first captain's

std::int64_t& ChatTokenOf(Room& room);   // by which the service knows him
std::string NewTalk(Room& room);         // for those who sit in a room together; its number was never another one's

// In his name, to all who are there; he reads it, too.
void SayInRoom(Room& captain, const std::string& talk, std::uint32_t channel, const std::string& text);

// Live voice: whoever is in company, in a team for instance, talks in its channel and in no other.
//   const VoiceChannels kTeams{[](Room& captain, const std::string& channel) { return …; }};
struct VoiceChannels {
  explicit VoiceChannels(bool (*isHis)(Room& captain, const std::string& channel));
};

// Channel and kind as in core/doors/chat.h. Messages of the game's servers travel as their bytes.
void SayAsTheGame(Room& room, const std::string& talk, std::uint32_t channel, std::uint32_t kind,
                  const std::string& bytes);
template <class Body>
void SayAsTheGame(Room& room, const std::string& talk, std::uint32_t channel, std::uint32_t kind, const Body& body) {
  SayAsTheGame(room, talk, channel, kind, Encode(body));
}
CHAT_SERVICE::RoleInfoExt SpeakerOf(Room& room, const std::string& roleId);   // as his lines name him
}
