// Rooms in which players meet to fight each other. The player's own stands in Datas<BattleRoom>(), those that are open
// in Datas<RoomHall>(); both change only when the server says so. Requests about the player's room do nothing without
// one. Sides: 1 and 2, and 3 for those who look on.
#pragma once
#include "engine/lang.h"

namespace PROTO_CLIENT_GLOBAL_ROOM {
struct TFightResult;
struct TSM_VOICE;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveRoomChange;   // anything about the player's room or its members
inline Notification<> OnDelegateReceiveRoomOver;     // he is in none any more
inline Notification<const PROTO_CLIENT_GLOBAL_ROOM::TSM_VOICE&> OnReceiveRoomVoice;
inline Notification<> OnReceiveRoomChat;         // LobbyChat::RoomChatDataList
inline Notification<> OnReceiveUpdateRoomList;   // the hall has changed
inline Notification<const List<Ref<PROTO_CLIENT_GLOBAL_ROOM::TFightResult>>&> OnReceiveAskFightResult;

std::string NameOfSide(std::uint32_t side);   // of the player's room: by its captain's fleet, if they fight for a stake

// The hall
void SendToServerIntoHall();   // from now on it tells of all rooms
void SendToServerRoomList();   // from the beginning; after a full page the next one is asked for by itself
void SendToServerMoreRooms();
void SendToServerAskBriefRoomInfo(std::uint32_t room);
void SendToServerAskFightResult();
void SendToServerCreateRoom(std::uint32_t kind, const std::string& password, int size);   // of StdGlobalRoom
void SendToServerEnterRoom(std::uint32_t room, const std::string& password);
void SendToServerRoomFastJoin();

// For its members
void SendToServerQuitRoom();   // the last one closes it
void SendToServerJoinTeam(int side);
void SendToServerRoomChangeWarship(std::uint32_t ship);   // 0: none
void SendToServerMemReady(bool isReady);
void SendToServerRoomInviteMember(const List<std::string>& roles);
void SendToServerRoomSetBet(std::uint32_t item, bool isPaid);   // for his side
// False: it can't be said, and the player was told. `chatType`: a side, 4 the whole room.
bool SendToServerRoomChat(const std::string& text, int chatType);
void SendToServerRoomVoice(const std::string& clip);

// For captains and the owner
void SendToServerRoomKick(const std::string& role);
void SendToServerRoomChangeTeam(const std::string& role, int from, int to);
void SendToServerRoomChangeCaptain(const std::string& role);
void SendToServerRoomChangeOwner(const std::string& role);
void SendToServerRoomReady();   // begins the battle
void SendToServerChangeBattleMode(std::uint32_t kind);
void SendToServerRoomChangeNumPlayer(int size);
void SendToServerRoomSetPassword(const std::string& password);
void SendToServerRoomSetBetCount(std::uint32_t item, std::uint32_t count);
void SendToServerRoomChangeViewState(bool isOpen);   // whether others may look on
}
