// Whom the player knows in the social network abroad, two on a page. scenarios/player/friends.txt says who of his
// friends in the game they are.
#include <nlohmann/json.hpp>

#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "tools/standin/servers/world/room.h"
#include "tools/standin/servers/world/web.h"

namespace standin::network_friends {
using nlohmann::json;

static std::string Tell(Room& anyone, WebAsk& ask) {
  constexpr int kPage = 2, kAll = 5;
  const std::string token = ask.word("access_token");
  if (token != "t1") return R"({"error":{"code":190}})";
  const int from = ParseOrZero(ask.word("after")), to = std::min(from + kPage, kAll);
  json page{{"data", json::array()}};
  for (int i = from; i < to; ++i)
    page["data"].push_back({{"id", Format("network-{0}", i + 1)}, {"name", Format("Friend {0}", i + 1)}});
  if (to < kAll)
    page["paging"] = {{"next", Format("http://127.0.0.1:{0}/network/friends?access_token={1}&after={2}",
                                      anyone.port("http"), token, to)}};
  return page.dump();
}
const WebAnswers kNetwork{{"/network/friends", Tell}};
}
