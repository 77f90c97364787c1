// The list comes in pages, each of which names the next one.
#include "platform/network_friends.h"

#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "data/global/activities/facebook_gifts.h"
#include "data/global/player/player.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
using nlohmann::json;

// Gathers the player's friends from the network into mFriends, page after page.
// FetchNetworkFriends empties the list and asks for the first page; FetchPage keeps each reply and
// follows the address NextOf finds in it. It ends when there is no next page, when that lies on
// another host or when the count runs out; a failed page ends it too, but the friends so far stay.
static void KeepFriends(const json& page) {
  const auto textOf = [](const json& one, const char* name) {
    const json text = one.is_object() ? one.value(name, json()) : json();
    return text.is_string() ? text.get<std::string>() : "";
  };
  auto& friends = Datas<FacebookData>().mFriends;
  for (const json& one : page.value("data", json::array()))
    if (const std::string id = textOf(one, "id"); !id.empty() && !friends.Contains(id))
      friends.Add(id, textOf(one, "name"));
}
static std::string NextOf(const json& page) {
  const json paging = page.value("paging", json::object());
  const json next = paging.is_object() ? paging.value("next", json()) : json();
  return next.is_string() ? next.get<std::string>() : "";
}
// `host`: "https://network.example/". Other hosts hear nothing, since the addresses hold the player's token.
static void FetchPage(const std::string& url, const std::string& host, int pagesLeft) {
  Request({.url = url, .mostBytes = 1 << 20}, [=, player = Datas<Player>().RoleId()](const WebReply& reply) {
    // The player may have changed while the request was out; the old one's friends mustn't get
    // into the new one's list.
    if (Datas<Player>().RoleId() != player) return;
    const json page = ParseJson(reply.body);
    if (!reply || !page.is_object()) return LogWarn(Net, "the network's friends didn't come: {0}", reply.error);
    KeepFriends(page);
    const std::string next = NextOf(page);
    if (pagesLeft > 0 && IsTrustedUrl(next) && next.starts_with(host)) FetchPage(next, host, pagesLeft - 1);
  });
}
void FetchNetworkFriends(const std::string& token) {
  // Counts the pages after the first, so at most 101 are fetched.
  constexpr int kMostPages = 100;
  const std::string list = Services::Address("social.friends");
  Datas<FacebookData>().mFriends.Clear();
  if (list.empty() || token.empty()) return;
  const std::string host = list.substr(0, list.find('/', list.find("://") + 3)) + "/";
  FetchPage(list + "?" + EncodeForm({{"access_token", token}}), host, kMostPages);
}
