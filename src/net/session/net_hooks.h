// What the network asks of the game. All run on the main thread; unset ones are skipped.
#pragma once
#include <functional>
#include <string>

#include "net/session/message_object.h"

enum class NetEvent { DisconnectServer = 30006, ConnectServer = 30007, DisconnectExceptional = 30008 };

struct NetHooks {
  std::function<void(const MessageObject&)> handleMessage;                 // unset: straight to the message's handlers
  std::function<void(NetEvent, const std::string& text)> executionEvent;   // analytics
  std::uint32_t clientProtoType = 2;   // what the launcher allows this client (NetSessionProtocol)
  bool closeKCPEncryption = false;
};
inline NetHooks gNetHooks;

void HandleMessage(const MessageObject& message);   // as the hook wants it
