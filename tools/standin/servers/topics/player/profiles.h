// What is known of a captain: his page, rankings and lists of people all tell it from here.
#pragma once
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
using Profile = PROTO_COMMON::TSM_OTHER_ROLE_INFO;
Profile ProfileOf(Room him);                                         // whom a client plays
Profile ProfileOf(const PROTO_FRIEND::TFriendData& him);             // whom nobody plays
Ref<Profile> FindProfile(Room& room, const std::string& idOrName);   // none: the captain can't know him
// Without letters that nobody sees, and small: who speaks is known by his name, so no two of them read the same.
std::u32string AsItReads(const Text& name);
std::uint32_t SkinShownBy(Room& room, const std::string& role);          // of StdHeadSkin; 0: his portrait
List<std::uint32_t> ShipGroupsOf(Room& room, const std::string& role);   // that are complete
std::uint32_t TotalOf(const Profile& profile, WARSHIP::EWarshipFightTotal total, int type = 0);
}
