// How the stages reach the sessions.
#pragma once
#include "net/session/net_subsystem.h"

// Keeps no state of its own: it passes the stages' wishes and questions on to NetSubSystem by
// server role.
class NetDataProcessor {
 public:
  // With an empty ip nothing is started, and neither callback is kept or called.
  static void Connect(ServerType role, const std::string& ip, int port, std::uint32_t protocols,
                      OnDisconnectCallback onDisconnected, OnConnectCallback onConnected);
  static void DisConnect(ServerType role, const std::string& why);
  static bool IsConnected(ServerType role) { return NetSubSystem::IsConnected(role); }
  static bool IsConnecting(ServerType role) { return NetSubSystem::IsConnecting(role); }
  static bool IsServerReady(ServerType role) { return NetSubSystem::IsServerReady(role); }
};
