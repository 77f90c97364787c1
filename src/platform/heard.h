// What the platform wants to know of. Heard: what servers say, after the game's own handlers of it. Requested: what the
// player asks them for.
//   const Heard kTold{{PROTO_ROOM_MAIN::SM_DATA_END, TellRole}};
//   const Requested kBuys{PROTO_SHOP::CM_SHOP_BUY, TellPurchase};
#pragma once
#include <functional>

#include "net/codec/codec.h"
#include "net/codec/registry.h"

struct Heard {
  Heard(std::initializer_list<std::pair<Command, void (*)()>> steps);
};
void TellHeard(Command command);

struct Requested {
  Requested(Command command, std::function<void(std::string_view body)> tell);
  template <class Body>
  Requested(ToServer<Body> command, void (*tell)(const std::type_identity_t<Body>&))
      : Requested(Command(command), [tell](std::string_view body) { tell(Decode<Body>(body)); }) {}
};
void TellRequested(Command command, std::string_view body);
