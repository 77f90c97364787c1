// Tables of tabs.
#include "core/lookups/chat_tabs.h"

using enum SocialChatTagType;
using Tabs = List<SocialChatTagTypeClass>;

// Decides which chat tabs exist and which a screen shows, and turns a tab into the numbers for its
// messages and its channel. The numbers are computed from the order of SocialChatTagType, so
// moving an entry of that enum changes them.
const Tabs& GameUtil::GetSocialChatTypesFromFunction(SocialChatFunction screen) {
  // One row for each SocialChatFunction, in the order of that enum, whose value is the index.
  static const Tabs tabs[] = {
      {{ALL}, {ALLSERVER}, {SERVER}, {FLEET}, {TEAM}, {PRIVATE}},
      {{ROOM, "0"}, {ROOM, "1"}, {ALL}, {ALLSERVER}, {SERVER}, {FLEET}, {PRIVATE}},
      {{ROOMTEAM}, {ALL}, {ALLSERVER}, {SERVER}, {FLEET}, {PRIVATE}},
      {{ROOM, "1"}, {AREANALL}},
      {{ESPORT, "1"}, {ALL}, {ALLSERVER}, {SERVER}, {FLEET}, {PRIVATE}},
  };
  return tabs[int(screen)];
}

std::optional<SocialChatTagTypeClass> GameUtil::GetSocialChatTagTypeClass(SocialChatTagType type,
                                                                          const std::optional<std::string>& tag) {
  // Type and tag must both match: ROOM without a tag finds nothing, nor does ALL with one. NATION,
  // COUNTRY and AREANOTHER aren't listed.
  static const Tabs all{{ALL},       {ALLSERVER},   {SERVER},      {FLEET},       {TEAM},
                        {PRIVATE},   {ROOMTEAM},    {ROOM, "0"},   {ROOM, "1"},   {AREANALL},
                        {AREANMINE}, {ESPORT, "0"}, {ESPORT, "1"}, {FLEETESPORTS}};
  const SocialChatTagTypeClass wanted{type, tag};
  return all.Contains(wanted) ? std::optional(wanted) : std::nullopt;
}

std::uint32_t GameUtil::GetSocialChatMessageFeature(const SocialChatTagTypeClass& tag) {
  const auto type = std::uint32_t(tag.Type);
  // ROOM is 8, so its tabs give 8000 and 8001; a missing tag counts as "1". TEAM simply gives 4.
  return tag.Type == ROOM || tag.Type == ESPORT ? type * 1000 + (tag.Tag == "0" ? 0 : 1) : type;
}
// ALL would come out as -1, so it shares channel 1 with SERVER.
int GameUtil::SocialChatTagTypeToChannel(SocialChatTagType type) { return type == ALL ? 1 : int(type) - 1; }
