// Connecting and disconnecting a server on behalf of a stage.
#include "net/session/net_data_processor.h"

#include "net/session/net_hooks.h"

using namespace NetSessionProtocol;

// Reliable UDP only when both ends know it; TCP when the server's entry names neither.
static std::uint32_t CommonProtocols(std::uint32_t server, std::uint32_t client) {
  if (!(server & (TCP | KCP)) || !(client & KCP)) return TCP;
  return server;
}

void NetDataProcessor::Connect(ServerType role, const std::string& ip, int port, std::uint32_t protocols,
                               OnDisconnectCallback onDisconnected, OnConnectCallback onConnected) {
  if (ip.empty()) return;
  LogInfo(Net, "[Net Connet] Connect --- {0} : {1} - {2}-{3}", role, ip, port, protocols);
  NetSubSystem::ConnectTo(role, {ip, port}, CommonProtocols(protocols, gNetHooks.clientProtoType),
                          std::move(onDisconnected), std::move(onConnected));
  const std::string text =
      Format("IP: {0} - Port: {1} - Type:{2}|Server:{2}-Client:{3}", ip, port, protocols, gNetHooks.clientProtoType);
  LogInfo(Net, "-----{0}", text);
  if (gNetHooks.executionEvent) gNetHooks.executionEvent(NetEvent::ConnectServer, text);
}

void NetDataProcessor::DisConnect(ServerType role, const std::string& why) {
  LogInfo(Net, "[Net Connet] Disconnect --- {0}", role);
  NetSubSystem::FinishConnect(role, Format("Disconnect-{0}:{1}", role, why));
}
