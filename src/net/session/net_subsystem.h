// The sessions: at most one for each server. Main thread only.
#pragma once
#include <set>

#include "net/session/net_session.h"

class NetSubSystem {
 public:
  static void Init();
  static void Update();   // once a frame
  static void Exit();     // ends all sessions and forgets everything

  // A server that has a session keeps it, also one that is still connecting.
  static void ConnectTo(ServerType role, const Address& address, std::uint32_t protocols,
                        OnDisconnectCallback onDisconnect, OnConnectCallback onConnect);
  static void FinishConnect(ServerType role, const std::string& why);   // without any report to the stages
  static std::shared_ptr<NetSession> GetConnect(ServerType role);       // or none
  // False: neither sent nor kept for later. Features call Send(command, body), which finds the server itself.
  static bool SendNetMessage(ServerType role, Command command, std::string_view body);
  static ServerType ServerOf(Command command);
  static void SetNetSessionReady(ServerType role, bool ready);
  static bool IsConnected(ServerType role);
  static bool IsConnecting(ServerType role);
  static bool IsServerReady(ServerType role);
  static void SimulateDisconnect(ServerType role);
  static void SimulateDisconnect();   // lobby and arena
  static void ClearDepotIPPort();
  static void ClearArenaIPPort();

  static inline std::string SERVER_IP, SERVER_DEPOT_IP, SERVER_ARENA_IP, SERVER_PokerLand_IP, SERVER_CHAT_IP;
  static inline int SERVER_PORT, SERVER_DEPOT_PORT, SERVER_ARENA_PORT, SERVER_PokerLand_PORT, SERVER_CHAT_PORT;
  static inline std::uint32_t SERVER_SOCKET_TYPE, SERVER_DEPOT_SOCKET_TYPE, SERVER_ARENA_SOCKET_TYPE,
      SERVER_Poker_SOCKET_TYPE;

 private:
  static void Remove(const std::shared_ptr<NetSession>& session);
  static inline List<std::shared_ptr<NetSession>> SessionList;   // in the order of their making
  static inline std::set<Address> sWithoutUdp;                   // where it got no answer: the next attempt takes TCP
};
