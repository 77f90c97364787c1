// Joins the messages' road with the sessions: each module's requests go to the server that answers them.
#include "net/codec/handlers.h"
#include "net/session/net_subsystem.h"
#include "ui/common/waiting.h"

static ServerType ServerOf(std::uint8_t module) {
  switch (module) {
    case 2: return CON_Login;
    case 150: case 151: case 152: case 153: case 154: case 155: case 170: case 192: case 197: case 254: return CON_Arena;
    case 180: case 181: return CON_Poker;
    default: return CON_Depot;
  }
}

static const bool kLinked = [] {
  gLink.send = [](Command command, std::string body) {
    NetSubSystem::SendNetMessage(ServerOf(command.module), {command.module, command.number, std::move(body)});
  };
  gLink.hideWaiting = HideWaitingUI;
  return true;
}();
