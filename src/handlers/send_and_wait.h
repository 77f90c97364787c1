// A request whose answer the player waits for: he sees a spinner until a handler with HideWaiting hears it.
#pragma once
#include "core/doors/waiting.h"
#include "net/codec/handlers.h"

template <class Body>
void SendAndWait(ToServer<Body> command, const std::type_identity_t<Body>& body) {
  Send(command, body);
  ShowWaitingUI();
}
inline void SendAndWait(ToServer<> command) {
  Send(command);
  ShowWaitingUI();
}
