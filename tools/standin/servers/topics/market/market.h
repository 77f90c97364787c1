// The market among captains: what the lobby and its gateway both work with.
#pragma once
#include <optional>

#include "tools/standin/servers/world/room.h"

struct StdItem_Stuff;

namespace standin {
constexpr std::uint32_t kBlackGold = 26;   // what captains pay each other with

// One of a kind: how it leaves a captain, and comes to another.
std::string TakeThing(Room& captain, const StdItem_Stuff& item,
                      const std::string& id);        // its record in Base64; empty: he hasn't got it
std::string TakeAnything(Room& captain, int type);   // the last of that sort
std::string PutThing(Room& captain, int type, const std::string& record);   // the id that it has now

struct Listing {
  std::uint32_t number = 0, item = 0, count = 1;
  bool isOneOfAKind = false;
  std::string seller, buyer, record;
  List<std::string> bidders;           // the last one leads
  std::int64_t price = 0, first = 0;   // of all of it: now, and at first
  std::int64_t listed = 0, sells = 0, ends = 0, settled = 0;
  bool isOpen = true;
};
struct Market {   // it outlives the servers
  List<Ref<Listing>> all;
  std::uint32_t last = 0;       // of the numbers
  std::int64_t refreshed = 0;   // when Buy was filled up last
};
Market& MarketOf(Room& anyone);
std::int64_t FeeOf(const Listing& listing);   // what the seller doesn't get
}
