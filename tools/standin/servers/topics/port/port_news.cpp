// What is written down about the port: StdNPMassage has the words.
#include "data/global/records.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_NAVALPORTMESSAGE.h"
#include "tools/standin/servers/topics/port/port.h"
using namespace PROTO_NAVALPORTMESSAGE;

namespace standin {
// Puts one entry at the end of the kept list and hands back a reference to it, so that Write and
// Remember can still set roleid on the kept entry itself. Likes go to a list of their own; either
// list is held to kMost by AddBounded.
static NPMessageData& Note(Room& room, PortNews kind, const List<std::string>& words, std::int64_t time) {
  constexpr std::size_t kMost = 100;
  auto& news = room.Kept(SM_NP_MESSAGE_LIST);
  auto& list = kind == PortNews::Liked ? news.mes_like : news.mes;
  NPMessageData message{.messageid = std::uint32_t(kind), .messagetime = std::uint32_t(time)};
  for (const std::string& word : words) message.param.push_back(word);
  AddBounded<Ref<NPMessageData>>(list, kMost, message);
  return *list.back();
}
void Write(Room& room, PortNews kind, const List<std::string>& words, const std::string& role) {
  NPMessageData& message = Note(room, kind, words, room.time());
  // The role has to be set before sending, since Note leaves it empty.
  message.roleid = role;
  room.Send(SM_NP_MESSAGE_ADD, {.mes = message});
}

// The port has a past: one of each kind.
static void Remember(Room& room) {
  const auto& news = room.Kept(SM_NP_MESSAGE_LIST);
  const auto& friends = room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends;
  // Without a friend there is nobody to name in the entries below, and front() would have nothing
  // to return.
  if (!news.mes.empty() || friends.empty()) return;
  const std::string friendsName = ToText(friends.front()->name);
  const std::pair<PortNews, List<std::string>> past[] = {
      {PortNews::Opened, {"1008", "1"}},
      {PortNews::Built, {"1003", "4"}},
      {PortNews::Researched, {"1002", "2"}},
      {PortNews::MadeMore, {"1003", "20", "1201161", "2", "1201162"}},
      {PortNews::Made, {"1002", "12", "1201161"}},
      {PortNews::Collected, {"1004", "2", "3600"}},
      {PortNews::Spirit, {"2"}},
      {PortNews::Liked, {friendsName}},
      {PortNews::SpiritOfVisit, {friendsName, "8"}},
      {PortNews::Recruited, {"30201"}},
      {PortNews::CrewTrained, {"30201", "300", "4"}},
      {PortNews::Voyage, {"101", "1201161", "4"}},
      {PortNews::Retired, {"2", "0", "1"}},
      {PortNews::LookOver, {"10011"}},
  };
  // Starts a day back and moves on 5400 seconds before each entry, so the list runs from oldest to
  // newest: the first of the fourteen is 81,000 seconds old, the last 10,800.
  std::int64_t time = room.time() - 86'400;
  for (const auto& [kind, words] : past)
    if (NPMessageData& message = Note(room, kind, words, time += 5400); kind == PortNews::Liked)
      message.roleid = friends.front()->role_id;
}
static void TellPortNews(Room& room) { room.Tell(SM_NP_MESSAGE_LIST); }

const Events kNews{{FirstLogin, Remember}, {EachLogin, TellPortNews}};
}
