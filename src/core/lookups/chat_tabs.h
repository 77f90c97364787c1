// The tabs of the chat: which of them each screen offers.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/lang/list.h"

enum class SocialChatTagType {
  ALL,
  ALLSERVER,
  SERVER,
  FLEET,
  TEAM,
  NATION,
  COUNTRY,
  PRIVATE,
  ROOM,
  ROOMTEAM,
  AREANMINE,
  AREANOTHER,
  AREANALL,
  ESPORT,
  FLEETESPORTS
};
struct SocialChatTagTypeClass {
  SocialChatTagType Type = SocialChatTagType::ALL;
  std::optional<std::string> Tag;   // rooms and matches have two tabs: "0" and "1"
  bool operator==(const SocialChatTagTypeClass&) const = default;
};

namespace GameUtil {
enum class SocialChatFunction { Main, Room, Team, Battle, Esport };
const List<SocialChatTagTypeClass>& GetSocialChatTypesFromFunction(
    SocialChatFunction screen);   // in the order of the tabs
std::optional<SocialChatTagTypeClass> GetSocialChatTagTypeClass(SocialChatTagType type,
                                                                const std::optional<std::string>& tag);

std::uint32_t GetSocialChatMessageFeature(const SocialChatTagTypeClass& tag);   // the number by which messages are kept
int SocialChatTagTypeToChannel(SocialChatTagType type);                         // SocialChatChannel
}
