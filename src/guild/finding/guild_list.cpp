// A list of guilds, each of them once.
#include "guild/finding/guild_list.h"

#include "data/global/records.h"
#include "messages/PROTO_CLIENT_FLEET.h"
using namespace PROTO_CLIENT_FLEET;

// Merges a page into the held guilds by fleet_id and takes an empty page as the end. A page of 20
// with 3 already held returns 17.
int GuildList::Add(const List<Ref<TBaseInfoShow>>& page) {
  const std::size_t before = guilds.size();
  isAsked = false;
  isWhole = page.empty();
  for (const auto& guild : page) PutBy(guilds, guild, &TBaseInfoShow::fleet_id);
  return int(guilds.size() - before);
}
List<Ref<TBaseInfoShow>> GuildList::WhoTakeEverybody() const {
  return Where(guilds, [](const auto& guild) { return guild->is_auto_apply; });
}
