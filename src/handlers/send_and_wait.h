// A request whose answer the player waits for: he sees a spinner until a handler with HideWaiting hears it. The same
// request again, as by a second touch on a button that pays, isn't sent meanwhile.
#pragma once
#include "net/codec/handlers.h"

bool BeginWaiting(Command command, std::string body);   // false: it is awaited already

template <class Body>
void SendAndWait(ToServer<Body> command, const std::type_identity_t<Body>& body) {
  if (BeginWaiting(command, Encode(body))) Send(command, body);
}
inline void SendAndWait(ToServer<> command) {
  if (BeginWaiting(command, "")) Send(command);
}
