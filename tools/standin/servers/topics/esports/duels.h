// E-sports rooms: what is known of each, and who is told of it. Captains whom nobody plays take the seats that are
// left, ban and pick when it is their turn, and sail.
#pragma once
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESports.h"
#include "tables/StdESportsMap.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/world/room.h"

namespace standin::duels {
using namespace PROTO_SOCIAL_ESPORTS;

constexpr std::uint32_t kStrangersRooms = 60, kReserve = 60;   // kReserve: seconds of a camp
constexpr float kThought = 1.6f;                               // seconds

struct Duel {
  Ref<stESports> room = nullptr;
  std::uint32_t turn = 0, part = 0;       // part: how often the room has changed its state
  std::map<int, std::uint32_t> reserve;   // by camp
  TSCM_ESPORTS_BP_TURN said;              // the turn that all have been told of
  std::string talk;                       // its number in the chat
  struct Swap {
    std::string with;
    std::uint32_t ship, forShip;
    bool operator==(const Swap&) const = default;
  };
  std::map<std::string, Swap> swaps;   // that captains have asked for
};
struct Duels {
  std::map<std::uint32_t, std::shared_ptr<Duel>> all;   // by number
  List<std::string> listeners;
};

// Who sits where

stESportsBase& Base(const Duel& duel);
Row<StdESports> KindOf(const Duel& duel);
int Places(const Duel& duel, int camp);
Ref<stESCamp> Camp(const Duel& duel, int camp);
Ref<stESMember> At(const Duel& duel, int camp, int pos);
Ref<stESMember> Find(const Duel& duel, const std::string& role);
bool IsFighter(const stESMember& member);
Duels& DuelsOf(Room& room);
std::shared_ptr<Duel> DuelOf(Room& room);   // none: he is in no room

stESMember MemberFrom(const Text& role, const Text& name);
stESMember Newcomer(std::uint32_t seed);
std::uint32_t IdentityOf(const Duel& duel, const stESMember& member);
std::shared_ptr<Duel> NewDuel(std::uint32_t number, std::uint32_t kind, const stESMember& master, const Text& password);

// Who is told

void Refuse(Room& room, std::uint32_t error);
void TellRoom(Room& room, const Duel& duel, auto command, const auto&... body) {
  for (const auto& camp : duel.room->ESCamps)
    for (const auto& member : camp->Members)
      if (IsPlayed(room, member->Role->RoleID)) room.To(member->Role->RoleID).Send(command, body...);
}
void TellHall(Room& room, const Duel& duel, auto command, const auto& body) {   // those outside
  for (const std::string& role : DuelsOf(room).listeners)
    if (!Find(duel, role)) room.To(role).Send(command, body);
}
void TellEverywhere(Room& room, const Duel& duel, auto command, const auto& body) {
  TellRoom(room, duel, command, body);
  TellHall(room, duel, command, body);
}
void TellIdentities(Room& room, const Duel& duel);
void TellCount(Room& room, Duel& duel);

// How a match goes on

// `then` follows after these seconds, unless the room has changed its state by then.
void SetStatus(Room& room, const std::shared_ptr<Duel>& duel, ESportsStatus status, int seconds,
               std::function<void()> then = nullptr);
void ShowInside(Room& room, Duel& duel);
void Remove(Room& room, const std::shared_ptr<Duel>& duel, const std::string& role);
void Reset(Room& room, const std::shared_ptr<Duel>& duel);       // for the next match
Row<StdESportsMap> MapOf(const Duel& duel, std::uint32_t map);   // none: it isn't played there
std::uint32_t AnyMap(const Duel& duel);
void TakeMap(Room& room, Duel& duel, std::uint32_t map);
void BeginBans(Room& room, const std::shared_ptr<Duel>& duel);
void Sail(Room& room, const std::shared_ptr<Duel>& duel);
}
