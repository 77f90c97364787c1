// A request whose answer the player waits for: he sees a spinner until a handler with HideWaiting hears it.
#pragma once
#include "net/codec/handlers.h"
#include "ui/common/waiting.h"

template <class Body>
void SendAndWait(ToServer<Body> command, const std::type_identity_t<Body>& body) {
  Send(command, body);
  ShowWaitingUI();
}
inline void SendAndWait(ToServer<> command) {
  Send(command);
  ShowWaitingUI();
}
