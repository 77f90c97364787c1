// Fleets belong to the servers: each is a room of its own, which its members share.
#pragma once
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
// The fleet's own room: `Kept(SM_FLEET_INFO)` there is what all its members hear. For who is in none: without a role.
Room FleetOf(Room& captain);
bool IsInFleet(Room& captain);
inline PROTO_CLIENT_FLEET::TSM_FLEET_INFO& InfoOf(Room& fleet) { return fleet.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO); }
Ref<PROTO_CLIENT_FLEET::TMember> MemberOf(Room& fleet, const std::string& role);   // none: he isn't in it
List<std::string> PlayedMembers(Room& fleet);                                      // those whom clients play
template <class Body>
void TellFleet(Room& fleet, FromServer<Body> command, const std::type_identity_t<Body>& body) {
  fleet.SendAll(PlayedMembers(fleet), command, body);
}

void TellFleet(Room& captain, std::uint32_t error, const List<Text>& details = {});
void RefuseFor(Room& captain, const Text& mate, std::uint32_t error);   // who lacks something is named, unless he asks
// By his post: a column of StdFleetMemLimit. False: he was told that he may not.
bool MayInFleet(Room& captain, Room& fleet, std::string_view right);
// Some are given single powers, whatever their post: StdPowerContent.
enum class Power { Quartermaster = 1, ExpeditionLeader };
bool HoldsPower(Room& fleet, const PROTO_CLIENT_FLEET::TMember& member, Power power);

// What the log says that he did, and what he gave or drew today.
void Note(Room& fleet, const PROTO_CLIENT_FLEET::TMember& doer, PROTO_CLIENT_FLEET::EDynamicType what,
          const List<Text>& details = {});
void NoteOfToday(Room& fleet, const PROTO_CLIENT_FLEET::TMember& doer, PROTO_CLIENT_FLEET::EDynamicType what,
                 std::uint32_t item, std::uint32_t count, bool isFleetMoney = false);

// Coming and going
inline const NumberName kLeftFleet{"left {0}"};   // when
PROTO_CLIENT_FLEET::TMember CardOf(Room& captain);
PROTO_CLIENT_FLEET::TMember CardOfStranger(std::uint32_t number);
std::uint32_t PlacesTaken(const PROTO_CLIENT_FLEET::TSM_FLEET_INFO& info);   // those in reserve have some of their own
inline bool IsFull(const PROTO_CLIENT_FLEET::TSM_FLEET_INFO& info) { return PlacesTaken(info) >= info.max_member; }
void TakeIn(Room fleet, const PROTO_CLIENT_FLEET::TMember& who);   // he is in, and all hear it
void UseUpInvitations(Room& captain, const Room& fleet);           // old ones don't bring him back
Room NewFleet(Room& room, const std::string& id, const PROTO_CLIENT_FLEET::TSM_FLEET_INFO& info);
void NameInCup(Room& fleet);   // others know her by her new name, too
void NameAtSeas(Room& fleet);
void TellFleetsTalk(Room& captain);   // in which group of the chat it speaks
void TellAllOfFleet(Room& captain);   // as at his login

// What the fleet has and becomes
void OpenSciences(Room& fleet);    // those that its level brings
bool CountPlaces(Room& fleet);     // for members and reservists; true: there are more or fewer members' places now
void ReviewPlaces(Room& fleet);    // the same, and all hear it
bool IsWarForSeas(Room& anyone);   // from the signing up to the last round
void ReviewRaids(Room& fleet);     // which of them are open now
void LeaveRaid(Room& fleet, const std::string& role);
void LeaveCupTeam(Room& fleet, const std::string& role);
void LayDownWeapons(Room& fleet, const std::string& role);   // of the war for the seas, unless he has fought with them
void GainExperience(Room& fleet, std::uint32_t experience);
std::uint64_t& InStore(Room& fleet, std::uint32_t item);
void TellStore(Room& fleet, std::uint32_t item);
bool HasStoreJustShrunk(Room& fleet);                    // some members may not have read it yet
void AddActivity(Room& fleet, std::uint32_t points);     // fills the first red packages,
void AddPurchase(Room& fleet, std::uint32_t diamonds);   // and this the second ones
void TellPackages(Room& captain);
void GoOnWithPackages(Room& captain);                   // in another fleet, as far as he has come
void SendPackagesAfter(Room& captain);                  // the full ones, as he leaves this one
void SendBoxAfter(Room& captain);                       // the beast's, if he hasn't opened it
void TellWheel(Room& captain);                          // which box it draws from
std::uint32_t FleetDrawsLeft(Room& captain);            // on its wheel
bool DrawForFleet(Room& captain, std::uint32_t shop);   // false: he has none left
List<std::string> PayForFleetMail(Room& captain);       // who gets it; nobody: he was told why
}
