// The mall: its service, and the purchases that the lobby's server takes.
#pragma once
#include <nlohmann/json_fwd.hpp>

#include "tools/standin/servers/world/web.h"

namespace standin {
// What goods of the mall bring beside the things in them, in the file of their feature: `const SoldInMall
// kTracks{OpenTrack};`. It looks whether the goods are its own. False: they are his already, or can't be had any more.
struct SoldInMall {
  explicit SoldInMall(bool (*deliver)(Room&, std::uint32_t goods));
};
void SellAgain(Room& room, int goods);   // what can be bought once in each round of an event

// For tests: how its service answers, whoever asks.
struct MallService {
  std::map<int, float> delays;   // seconds, by shop
  std::string fault;             // "drop": no answer; "garbage": no JSON; "broken": one goods of each page is damaged
};
const nlohmann::json& MallGoods(std::uint32_t id);   // as the rules have it
}
