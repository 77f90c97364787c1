// E-sports rooms: two teams choose a map, ban and pick ships by turns, and sail. The player's own room stands in
// Datas<EsportsRooms>(), its turns in Datas<EsportsBanPick>(); both change only when the server says so.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<>
    OnDelegateReciveEsportRoomListInfo;                   // the rooms that can be joined, or one of them, have changed
inline Notification<> OnDelegateReciveEsportInfo;         // the player has come into a room
inline Notification<> OnDelegateReciveEsportRoomUpdate;   // anything about his room, its members or their turns
inline Notification<std::uint32_t> OnDelegateReciveEsportRoomMapRandom;   // the lot fell on this map

// Those that can be joined
void SendToServerIntoEsportListenOn();   // from now on it tells of all rooms
void SendToServerIntoEsportListenOff();
void SendServerEsportRoomList(std::uint32_t start, std::uint32_t num);   // by their numbers
void SendServerEsportSeekRoom(std::uint32_t room);
void SendServerEsprotCreateRoom(std::uint32_t kind, const std::string& password);   // of StdESports
void SendServerEsprotEnterRoom(std::uint32_t room, const std::string& password);
void SendServerEsprotQuickRoom();

// The player's
void SendServerEsportQuitRoom();
void SendServerEsportDelete(std::uint32_t room);
void SendServerEsprotKickMember(const std::string& role);
void SendServerEsportSwapMaster(const std::string& role);
void SendServerEsprotRoomPos(int camp, std::uint32_t pos);   // he takes that seat
void SendServerEsportReady(bool isReady);
void SendServerEsportsStart();
void SendServerEsportsForceStop();

void SendServerEsportSelectMap(std::uint32_t map);
void SendServerEsportRandomMapId();
void SendServerEsportSelectMapOk(std::uint32_t map);

void SendServerEsportBanShip(std::uint32_t turn, std::uint32_t ship);   // ships: of StdESportsWarship
void SendServerEsprotSelectShip(std::uint32_t turn, int camp, std::uint32_t pos, std::uint32_t ship);
void SendServerEsprotSelectSpecialDevice(std::uint32_t ship, std::uint32_t device);
void SendServerEsprotSelectSkill(std::uint32_t ship, std::uint32_t skillGroup);
void SendServerEsprotSelectCommonder(std::uint32_t commander);
void SendServerEsprotSelectPokemon(std::uint32_t pet);
void SendServerEsprotSwapWarship(const std::string& from, const std::string& to);
void SendServerEsprotSwapWarshipAnswer(const std::string& from, const std::string& to, bool isOk);
}
