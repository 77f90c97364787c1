// The guilds' war for areas of the sea: sign-up, preparation, fights and their support.
#pragma once
#include "engine/lang.h"
#include "messages/PROTO_FLEET_CLANWARS.h"

// Gives the rest of the program both ends of the guild war: notifications to listen to, and
// requests to the server. The requests return nothing, so a caller learns the outcome by
// listening, not from the call. A notification with a message type hands its listeners that
// message, while one with empty brackets says only that something has changed and leaves them to
// read the state. As inline variables the notifications are single objects shared by every source
// that includes this header, so raising one reaches listeners added elsewhere.
inline namespace NetDataReceiver_Depot {
// The state is in Datas<ClanWar>(); these say what has changed.
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_INFO&> OnDelegateReceiveClanWarsInfo;
inline Notification<> OnDelegateReceiveClanWarsReadyInfo;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_CHANGESIGN&> OnDelegateOnReceiveClanWarsChangeSign;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_CHOSSESHIP&> OnDelegateOnReceiveClanWarsChosseShip;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_BUYBUFF&> OnDelegateOnReceiveClanWarsBuyBuff;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_BUYWEAPON&> OnDelegateOnReceiveClanWarsBuyWeapon;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_GIVEWEAPON&> OnDelegateOnReceiveClanWarsGiveWeapon;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_CREATETEAM&> OnDelegateOnReceiveClanWarsCreateTeam;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_CHANGETEAM&> OnDelegateOnReceiveClanWarsChangeTeam;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_DELETETEAM&> OnDelegateOnReceiveClanWarsDeleteTeam;
inline Notification<> OnDelegateOnReceiveClanWarsSignUp;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_REWARD&> OnDelegateOnReceiveClanWarsReward;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_GETREWARD&> OnDelegateOnReceiveClanWarsGetReward;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_BATTLESCORE&> OnDelegateOnReceiveClanWarsBattleScore;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_UPDATEMEMBERMAINSHIP&>
    OnDelegateOnReceiveUpdateMemberMainShip;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_STATEUPDATE&> OnDelegateOnReceiveClanWarStateUpdate;
inline Notification<> OnDelegateOnReceiveClanWarArenaSupportCount;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_UPDATECLANWARSSCORE&>
    OnDelegateOnReceiveClanWarUpdateScore;
inline Notification<> OnDelegateOnReceiveClanWarGetArenaList;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_ARENAUPDATE&> OnDelegateOnReceiveClanWarArenaUpdate;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_ARENAADD&> OnDelegateOnReceiveOnReceiveClanWarArenaAdd;
inline Notification<const PROTO_FLEET_CLANWARS::TSM_CLANWARS_ARENADELETE&> OnDelegateOnReceiveClanWarArenaDelete;
// Neither of these two carries a message, so a listener has to look up the list or the type in the
// state for itself.
inline Notification<> OnDelegateOnReceiveClanWarArenaSupportList, OnDelegateOnReceiveClanWarArenaSupportType;
inline Notification<> OnDelegateOnReceiveClanWarArenaIsJoinCW;

void SendToServerClanWarsInfo();
void SendToServerClanWarsReadyInfo();
// Both numbers have the same type, so swapped arguments would compile unnoticed: the area goes
// first, then the position, as in the change of a sign-up below.
void SendToServerClanWarsSignUp(std::uint32_t areaId, std::uint32_t position);
void SendToServerClanWarsChangeSign(std::uint32_t areaId, std::uint32_t position);
void SendToServerClanWarsChosseShip(bool isMainShip, std::uint32_t warship);
void SendToServerClanWarsBuyBuff(std::uint32_t buff, std::uint32_t num);
// buyType is a plain number, so the compiler doesn't check that it is a value of EWeaponBuyType,
// nor that it stands in its place between weapon and num.
void SendToServerClanWarsBuyWeapon(std::uint32_t weapon, std::uint32_t buyType, std::uint32_t num);   // EWeaponBuyType
// The weapon is named by a string here, where buying one takes a number, so the same value doesn't
// serve for both requests.
void SendToServerClanWarsGiveWeapon(const std::string& role, const std::string& weapon);
void SendToServerClanWarsCreateTeam(const std::string& leader, const List<std::string>& roles);
// The team's string goes before the leader's; creating a team has no such string and starts with
// the leader.
void SendToServerClanWarsChangeTeam(const std::string& team, const std::string& leader, const List<std::string>& roles);
void SendToServerClanWarsDeleteTeam(const std::string& team);
void SendToServerClanWarQuickCreateTeam();
void SendToServerClanWarReaward();      // what is there to take
void SendToServerClanWarGetReaward();   // takes it
void SendToServerClanWarBattleScore();
void SendToServerClanWarJoinCW();
void SendToServerClanWarQuitCW();

// Fights that can be supported
void SendToServerClanWarGetArenaList();
void SendToServerClanWarNeedArenaData(bool isNeeded);   // whether changes are to be told
void SendToServerClanWarBuySupport();
void SendToServerClanWarSupport(const std::string& fightUnit);
void SendToServerClanWarUnsupport(const std::string& fightUnit);
// Takes the enum itself, so a bare number is refused when compiling, unlike buyType above.
void SendToServerClanWarSetSupportType(PROTO_FLEET_CLANWARS::ECWSupportType type);
}
