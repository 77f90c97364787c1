// The captain may be the player himself.
#include "data/global/guild/raid_seats.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_PVE_ROOM.h"

// Builds the seats in the order they are shown: captain, player, the others, then free ones. Null
// marks a free seat, so whoever walks the list must check each entry.
List<Ref<PROTO_PVE_ROOM::TMemberInfo>> SeatsOf(const PROTO_PVE_ROOM::TTeamInfo& team) {
  const auto& members = team.member_info;
  const auto captain = FindBy(members, &PROTO_PVE_ROOM::TMemberInfo::IsCaptain, true);
  const auto self = FindBy(members, &PROTO_PVE_ROOM::TMemberInfo::RoleID, Datas<Player>().RoleId());
  List<Ref<PROTO_PVE_ROOM::TMemberInfo>> seats{captain};
  // A player who is the captain already has the first seat.
  if (self && self != captain) seats.push_back(self);
  // With 3 of 5 places taken and the player not among them, this gives captain, free, two others,
  // and the resize adds one more free seat.
  if (!self && members.size() < team.Max_Team_Count) seats.push_back(nullptr);   // his, if he likes
  for (const auto& member : members)
    if (member != captain && member != self) seats.push_back(member);
  constexpr std::uint32_t kMost = 30;   // whatever the server says
  seats.resize(std::min(team.Max_Team_Count, kMost));
  return seats;
}
