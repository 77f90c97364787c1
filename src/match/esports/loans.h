// What an e-sports room lends to its members: ships at one rank, commanders, pets and devices. All numbers are those of
// the room's own tables.
#pragma once
#include "match/preparation/CompanionCards.h"

class AWarship;
struct StdESportsWarship;
struct StdWarship;
namespace PROTO_SOCIAL_ESPORTS {
struct stESMember;
struct stESports;
}

Ref<PROTO_SOCIAL_ESPORTS::stESports> MatchRoom();    // the player's; none: he is in no room
Ref<PROTO_SOCIAL_ESPORTS::stESMember> MatchSelf();   // he himself in it
int MatchStatus();                                   // ESportsStatus; 0: there is no room
bool IsChoosing();                                   // members may still change what they take along
bool LooksOn();                                      // he is a referee or a spectator

Row<StdESportsWarship> LentShipRow(std::uint32_t ship);   // none: there is no such ship
Ref<AWarship> LentShip(std::uint32_t ship);               // for display; none for none
std::string LentShipName(std::uint32_t ship);

List<Companion> LentCommanders();   // in this room
List<Companion> LentPets();
List<Companion> LentDevices(std::uint32_t ship);    // that fit on her
Companion LentCommander(std::uint32_t commander);   // id 0: there is no such one
Companion LentPet(std::uint32_t pet);
Companion LentDevice(std::uint32_t device);
