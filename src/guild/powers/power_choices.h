// Who shall hold the guild's powers, as far as the player has chosen and not yet saved it.
#pragma once
#include <map>

#include "engine/lang.h"

namespace PROTO_CLIENT_FLEET {
struct TAllotPermission;
}

class PowerChoices {
 public:
  using Roles = List<std::string>;
  using Permissions = List<Ref<PROTO_CLIENT_FLEET::TAllotPermission>>;
  Roles HoldersOf(int power) const;   // chosen ones; else as the servers have it
  void Choose(int power, const Roles& roles);
  void Forget() { mChosen.clear(); }

  struct Changes {
    Permissions removed, added;
    bool AreNone() const { return removed.empty() && added.empty(); }
  };
  Changes Against() const;   // what the servers have

 private:
  std::map<int, Roles> mChosen;
};

bool MayAssignPowers();   // the player
bool CanSeePower(int power);
