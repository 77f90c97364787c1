// Who comes to a server other than the lobby's: he names a captain, and shows what only that captain's lobby has told
// him. A table beside each such login: `const Holders kTalkers{{CM_LOGIN, WhoTalks}};`
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
using HolderCall = std::function<std::string(Room& anyone, std::string_view body)>;   // his role; empty: nobody's
std::map<Command, HolderCall>& AllHolders();

struct Holder {
  template <class Body>
  Holder(ToServer<Body> command, std::string (*who)(Room&, const std::type_identity_t<Body>&)) {
    AllHolders()[command] = [who](Room& anyone, std::string_view bytes) { return who(anyone, Decode<Body>(bytes)); };
  }
};
struct Holders {
  Holders(std::initializer_list<Holder>) {}   // each has added itself
};
}
