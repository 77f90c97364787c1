// Rooms in which captains fight each other: who is in them, and who is told of it. Many are open that nobody plays:
// whoever joins one finds captains who are ready. Friends whom nobody plays come when they are invited.
#pragma once
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_FRIEND.h"
#include "tables/StdGlobalRoom.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/world/room.h"

namespace standin::rooms {
using namespace PROTO_CLIENT_GLOBAL_ROOM;
using Member = TMemberInfo;

constexpr float kMoment = 2;   // seconds

struct Rooms {
  std::map<std::uint32_t, Ref<TRoomInfo>> all;
  std::map<std::uint32_t, std::string> talks;   // by room: their numbers in the chat
  List<std::uint32_t> fighting;
  List<std::string> inHall;   // who hears of all rooms
};
Rooms& All(Room& room);
void Deny(Room& room, std::uint32_t error);

// Who sits where

List<Ref<TTeamInfo>> SidesOf(const TRoomInfo& room);
Ref<Member> Find(const TTeamInfo& team, const std::string& role);
int SideOf(const TRoomInfo& room, const std::string& role);   // 0: he isn't there
Ref<TRoomInfo> RoomOf(Room& room, const std::string& role);   // none: he is in no room
std::size_t CountFighters(const TRoomInfo& room);
Ref<TRoomInfo> Numbered(Room& room, std::uint32_t number);
Ref<TRoomInfo> OfOwner(Room& room);   // none: he may not, and has been told
Member Self(Room& room);
Text FleetNameOf(Room& room, const std::string& role);   // empty: he is in none
void Seat(Room& room, const Ref<TRoomInfo>& one, const Member& member);
void Remove(Room& room, const TRoomInfo& one, const std::string& role);
void NameSides(Room& room, const TRoomInfo& one);   // after the fleets of their captains
void SetReady(Room& room, const TRoomInfo& one, Member& member, bool isReady);
// Whoever is ready to fight for a stake has seen which battle it is, and against whom: there was a change.
void LetAgreeAnew(Room& room, const TRoomInfo& one);

// Captains whom nobody plays

std::uint32_t AnyShip(std::uint32_t seed, int level);
Member MemberFrom(const PROTO_FRIEND::TFriendData& he, bool isReady);
void ChooseForStrangers(Room& room, const TRoomInfo& one);

// Who is told

TListNodeRoomInfo Brief(Room& room, const TRoomInfo& one);
template <class... Body>
void Tell(Room& room, const TRoomInfo& one, auto command, const Body&... body) {   // all who are in it
  for (const auto& side : SidesOf(one))
    for (const auto& member : side->MemberInfo)
      if (IsPlayed(room, member->RoleID)) room.To(member->RoleID).Send(command, body...);
}
void TellHall(Room& room, auto command, const auto& body) {
  for (const std::string& role : All(room).inHall) room.To(role).Send(command, body);
}
void TellCount(Room& room, const TRoomInfo& one);

// Stakes: of each side one captain pays for all

std::uint32_t StakeItem();
void TellPaid(Room& room, const TRoomInfo& one, std::uint32_t side, const Member& payer, bool isPaid);
void GiveBack(Room& room, const TRoomInfo& one, std::uint32_t side);
void ReturnStake(Room& payer, std::uint32_t stake);
void ReturnStakes(Room& payer);              // all that he has paid
TSM_ASK_FIGHT_RESULT& Results(Room& room);   // of fights for stakes, the latest first
void Record(Room& room, const TRoomInfo& one, int winner, std::uint32_t stakes);
extern const NumberName kStake;   // until it is returned, or fought for
}
