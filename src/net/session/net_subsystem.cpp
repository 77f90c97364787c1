// The register of sessions.
#include "net/session/net_subsystem.h"

#include "net/codec/handlers.h"
#include "net/session/net_hooks.h"

// Keeps one list of sessions, at most one for each server role, and finds the one for a message by
// its command's module number. ConnectTo adds a session, Update drives it each frame, and Remove
// takes it out, either when its Update returns false or when FinishConnect ends it. Remove also
// notes where UDP failed, and ConnectTo reads those notes to go straight to TCP. Init installs the
// sending function in gLink, which picks the server through ServerOf.
void NetSubSystem::Init() {
  SERVER_IP = "";
  SERVER_PORT = 19005;
  SERVER_SOCKET_TYPE = NetSessionProtocol::TCP;
  SERVER_PokerLand_IP = "";
  SERVER_PokerLand_PORT = 19116;
  SERVER_Poker_SOCKET_TYPE = NetSessionProtocol::TCP;
  ClearDepotIPPort();
  ClearArenaIPPort();
  gLink.send = [](Command command, const std::string& body) { SendNetMessage(ServerOf(command), command, body); };
}

void NetSubSystem::Exit() {
  for (const ServerType role : {CON_Login, CON_Depot, CON_Arena, CON_Poker, CON_SLG, CON_Chat})
    FinishConnect(role, "Exit");
  // This comes after the sessions have ended, because ending them passes through Remove, which may
  // still add addresses here.
  sWithoutUdp.clear();
}

// A handler may end and begin sessions meanwhile: the walk goes over those of its start that are still there.
void NetSubSystem::Update() {
  // The copy also shares ownership: a session that its own handler takes off the list lives until
  // its Update has returned.
  for (const auto& session : List<std::shared_ptr<NetSession>>(SessionList))
    if (SessionList.Contains(session) && !session->Update()) Remove(session);
}

void NetSubSystem::ConnectTo(ServerType role, const Address& address, std::uint32_t protocols,
                             OnDisconnectCallback onDisconnect, OnConnectCallback onConnect) {
  // A session still on the list wins, and the new address and callbacks are dropped. For a fresh
  // connection the old session must be finished first.
  if (GetConnect(role)) return;
  // The mask is narrowed only if it allows TCP: for a noted address 10 (KCP and TCP) becomes 2,
  // while 8 (KCP alone) stays 8.
  if (protocols & NetSessionProtocol::TCP && sWithoutUdp.contains(address)) protocols = NetSessionProtocol::TCP;
  SessionList.push_back(
      std::make_shared<NetSession>(role, address, protocols, std::move(onDisconnect), std::move(onConnect)));
}

std::shared_ptr<NetSession> NetSubSystem::GetConnect(ServerType role) {
  for (const auto& session : SessionList)
    if (session->mServerType == role) return session;
  return nullptr;
}

void NetSubSystem::FinishConnect(ServerType role, const std::string& why) {
  const auto session = GetConnect(role);
  if (!session) return;
  // The wording of the reason picks the event: a text containing "PingPong" is told as an
  // exceptional end with the full report, any other as a plain one.
  const bool isSilence = why.find("PingPong") != std::string::npos;
  if (gNetHooks.executionEvent)
    gNetHooks.executionEvent(isSilence ? NetEvent::DisconnectExceptional : NetEvent::DisconnectServer,
                             isSilence ? session->ReportOfEnd(why) : Format("{0}|{1}", session->Description(), why));
  // Remove asks whether UDP has failed, which is answered for a session still connecting, so it
  // precedes Disconnect. Disabling also comes first, or the end would be reported.
  Remove(session);
  session->DisableSession();
  session->Disconnect();
}

// Stages cut what does not connect within seconds, long before reliable UDP would give way to TCP by itself.
void NetSubSystem::Remove(const std::shared_ptr<NetSession>& session) {
  // An end before any connection, with no UDP failure, clears the note, so UDP may be tried again.
  // A session that had connected leaves the notes as they are.
  if (session->HasUdpFailed())
    sWithoutUdp.insert(session->mAddress);
  else if (!session->HasConnected())
    sWithoutUdp.erase(session->mAddress);
  std::erase(SessionList, session);
}

ServerType NetSubSystem::ServerOf(Command command) {
  const int module = command.module;   // schema/registry.txt names it; those of the lobby are the others
  if (module == 2) return CON_Login;
  if ((module >= 150 && module <= 155) || module == 170 || module == 254) return CON_Arena;
  if (module == 180 || module == 181) return CON_Poker;
  if (module == 200) return CON_Chat;
  return CON_Depot;
}

bool NetSubSystem::SendNetMessage(ServerType role, Command command, std::string_view body) {
  const auto session = GetConnect(role);
  // An open connection is not enough: a new session refuses messages until SetNetSessionReady
  // marks it.
  if (session && session->IsServerReady()) return session->SendMessage(command, body);
  LogWarn(Net, "Send Net Message {0} - {1}", session ? "Not Ready" : "Failed", NameOf(Direction::ToServer, command));
  return false;
}

void NetSubSystem::SetNetSessionReady(ServerType role, bool ready) {
  if (const auto session = GetConnect(role)) session->SetServerReady(ready);
}

bool NetSubSystem::IsConnected(ServerType role) {
  const auto session = GetConnect(role);
  return session && session->IsConnected();
}

bool NetSubSystem::IsConnecting(ServerType role) {
  const auto session = GetConnect(role);
  return session && session->IsConnecting();
}

bool NetSubSystem::IsServerReady(ServerType role) {
  const auto session = GetConnect(role);
  return session && session->IsServerReady();
}

void NetSubSystem::SimulateDisconnect(ServerType role) {
  // Unlike FinishConnect, this leaves the session listed and enabled, so the next Update reports
  // the end and removes it, as with a real loss.
  if (const auto session = GetConnect(role)) session->Disconnect();
}

void NetSubSystem::SimulateDisconnect() {
  SimulateDisconnect(CON_Depot);
  SimulateDisconnect(CON_Arena);
}

void NetSubSystem::ClearDepotIPPort() {
  SERVER_DEPOT_IP = "";
  SERVER_DEPOT_PORT = 0;
  SERVER_DEPOT_SOCKET_TYPE = NetSessionProtocol::TCP;
}

void NetSubSystem::ClearArenaIPPort() {
  SERVER_ARENA_IP = "";
  SERVER_ARENA_PORT = 0;
  SERVER_ARENA_SOCKET_TYPE = NetSessionProtocol::TCP;
}
