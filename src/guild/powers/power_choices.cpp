// A choice that equals what the servers have is none.
#include "guild/powers/power_choices.h"

#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdPowerContent.h"
using namespace PROTO_CLIENT_FLEET;

// Keeps the player's draft of who holds which power beside what the guild store says. A power
// without an entry in the draft is read from the store, where a missing permission counts as no
// holders. Differences are worked out on demand, so they follow the store when it changes.
static PowerChoices::Roles HeldNow(int power) {
  const auto held = Datas<Guild>().GetFleetPermission(power);
  return held ? PowerChoices::Roles(held->roleID.begin(), held->roleID.end()) : PowerChoices::Roles();
}
static PowerChoices::Roles Without(const PowerChoices::Roles& all, const PowerChoices::Roles& others) {
  PowerChoices::Roles left;
  for (const std::string& role : all)
    if (!others.Contains(role)) left.push_back(role);
  return left;
}

PowerChoices::Roles PowerChoices::HoldersOf(int power) const {
  const auto chosen = mChosen.find(power);
  // An entry with an empty list is a choice as well, that nobody shall hold the power; only a
  // missing entry falls back to the store.
  return chosen == mChosen.end() ? HeldNow(power) : chosen->second;
}
void PowerChoices::Choose(int power, const Roles& roles) {
  mChosen[power] = roles;
  const Roles held = HeldNow(power);
  // Compared both ways, so order doesn't matter: with A, B held, choosing B, A drops the entry,
  // choosing B alone keeps it.
  if (Without(roles, held).empty() && Without(held, roles).empty()) mChosen.erase(power);
}
PowerChoices::Changes PowerChoices::Against() const {
  Changes changes;
  const auto add = [](Permissions& list, int power, const Roles& roles) {
    if (!roles.empty())
      list.push_back(TAllotPermission{.powerID = std::uint32_t(power), .roleID = {roles.begin(), roles.end()}});
  };
  for (const auto& [power, roles] : mChosen) {
    const Roles held = HeldNow(power);
    // With A, B held and B, C chosen, A is removed, C is added and B isn't mentioned.
    add(changes.removed, power, Without(held, roles));
    add(changes.added, power, Without(roles, held));
  }
  return changes;
}

bool MayAssignPowers() { return Datas<Guild>().GetState("AssignPermissions"); }
bool CanSeePower(int power) {
  const auto row = GetMetaData<StdPowerContent>(power);
  const auto self = Datas<Guild>().GetFleetMemberInfo(Datas<Player>().RoleId());
  if (!row || !self || row->PowerSwitch < 1) return false;
  // The captain sees a power that is switched on whatever its columns say; others need a 1 in the
  // column of their post.
  return self->job == EFleetJob_Captain || NumberedColumn(row, "PowerLevel", self->job) == 1;
}
