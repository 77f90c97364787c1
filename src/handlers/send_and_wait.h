// A request whose answer the player waits for: he sees a spinner until a handler with HideWaiting hears it. Until then
// the same request isn't sent again, however often he touches the button.
#pragma once
#include "core/doors/waiting.h"
#include "net/codec/handlers.h"

bool IsAwaited(Command command, const std::string& body);   // and remembers it as the latest

template <class Body>
void SendAndWait(ToServer<Body> command, const std::type_identity_t<Body>& body) {
  if (IsAwaited(command, Encode(body))) return;
  Send(command, body);
  ShowWaitingUI();
}
inline void SendAndWait(ToServer<> command) {
  if (IsAwaited(command, "")) return;
  Send(command);
  ShowWaitingUI();
}
