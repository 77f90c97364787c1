// What is written down about the port: StdNPMassage has the words.
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_NAVALPORTMESSAGE.h"
#include "tools/standin/servers/topics/port/port.h"
using namespace PROTO_NAVALPORTMESSAGE;

namespace standin {
constexpr std::uint32_t kLiked = 1008;

static NPMessageData& Write(Room& room, std::uint32_t kind, const List<std::string>& words, std::int64_t time) {
  auto& news = room.Kept(SM_NP_MESSAGE_LIST);
  auto& list = kind == kLiked ? news.mes_like : news.mes;
  NPMessageData message{.messageid = kind, .messagetime = std::uint32_t(time)};
  for (const std::string& word : words) message.param.push_back(word);
  list.push_back(message);
  return *list.back();
}
void Report(Room& room, std::uint32_t kind, const List<std::string>& words, const std::string& role) {
  NPMessageData& message = Write(room, kind, words, room.time());
  message.roleid = role;
  room.Send(SM_NP_MESSAGE_ADD, {.mes = message});
}

// The port has a past: one of each kind.
static void Remember(Room& room) {
  const auto& news = room.Kept(SM_NP_MESSAGE_LIST);
  const auto& friends = room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends;
  if (!news.mes.empty() || friends.empty()) return;
  const std::string friendsName = ToText(friends.front()->name);
  const std::pair<std::uint32_t, List<std::string>> past[] = {
      {1001, {"1008", "1"}},
      {1002, {"1003", "4"}},
      {1003, {"1002", "2"}},
      {1004, {"1003", "20", "1201161", "2", "1201162"}},
      {1005, {"1002", "12", "1201161"}},
      {1006, {"1004", "2", "3600"}},
      {1007, {"2"}},
      {1008, {friendsName}},
      {1009, {friendsName, "8"}},
      {1010, {"30201"}},
      {1012, {"30201", "300", "4"}},
      {1017, {"101", "1201161", "4"}},
      {1016, {"2", "0", "1"}},
      {1020, {"10011"}},
  };
  std::int64_t time = room.time() - 86'400;
  for (const auto& [kind, words] : past)
    if (NPMessageData& message = Write(room, kind, words, time += 5400); kind == kLiked)
      message.roleid = friends.front()->role_id;
}
static void TellPortNews(Room& room) { room.Tell(SM_NP_MESSAGE_LIST); }

const Events kNews{{FirstLogin, Remember}, {EachLogin, TellPortNews}};
}
