// The aircraft of a ship: her groups, and which of them may leave the deck.
#include "battle/aircraft/FighterManager.h"
#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"

// CreatePlane adds one group per aircraft type to mAirGroups, the first time a plane of that type
// is made. The other methods find their group in that list by type. They answer who is flying, who
// is at hand and who may start, or they pass orders and updates on to the groups. A type that has
// no group yet yields an empty reference, which callers must test.
constexpr int kTorpedoDrop = 1005, kBombDrop = 1007, kFighterGuns = 1013;   // skills of single planes

Weak<ShipAirforceManager> ShipController::GetAirforceManager(EAirforceType type) const {
  for (auto& group : mAirGroups)
    if (group->GetAirforceType() == type) return &*group;
  return nullptr;
}
// The cast also yields null for an air unit that is no group of a ship.
Weak<ShipAirforceManager> AirGroupOf(int unit) { return dynamic_cast<ShipAirforceManager*>(AirUnit::Find(unit).Get()); }
// Bombers are asked first, so they win if both groups call themselves current.
Weak<ShipAirforceManager> CurrentStrikeGroup(const ShipController& ship) {
  for (const EAirforceType type : {BomberAirforce, TorpedoAirforce})
    if (const auto group = ship.GetAirforceManager(type); group && group->IsCurrent()) return group;
  return nullptr;
}

// Here torpedo planes come first and fighters last; one group is returned even when several are
// out.
Weak<ShipAirforceManager> ShipController::GetFlyingGroup() const {
  for (const EAirforceType type : {TorpedoAirforce, BomberAirforce, Fighter})
    if (const auto group = GetAirforceManager(type); group && !group->IsInShip()) return group;
  return nullptr;
}

Ref<PlayerAirForceController> ShipController::CreatePlane(int weapon, SceneObject& deck, const std::string& path,
                                                          bool remote) {
  // Any weapon but the two named ones counts as fighters.
  const EAirforceType type = weapon == Ship_Weapon_TorpedoFly  ? TorpedoAirforce
                             : weapon == Ship_Weapon_BomberFly ? BomberAirforce
                                                               : Fighter;
  // The group must exist before the last line, which uses the result of the lookup untested.
  if (!GetAirforceManager(type))
    mAirGroups.push_back(type == Fighter ? Ref<ShipAirforceManager>(New<FighterManager>(*this, deck, remote))
                                         : New<ShipAirforceManager>(*this, deck, type, remote));
  const int skill = type == TorpedoAirforce ? kTorpedoDrop : type == BomberAirforce ? kBombDrop : kFighterGuns;
  return GetAirforceManager(type)->CreateAirforce(path, skill);
}

// Both are aboard, or the other one is on its way home.
bool ShipController::CanTypedAirforceTrigger(const ShipAirforceManager& group) const {
  // For torpedo planes the other group is the bombers; for every other type it is the torpedo
  // planes. A missing other group holds nothing back.
  const auto other = GetAirforceManager(group.GetAirforceType() == TorpedoAirforce ? BomberAirforce : TorpedoAirforce);
  return group.IsInShip() && (!other || other->IsInShip() || other->GetAirforceState() == AirforceState_Back);
}
void ShipController::AirforceStartFly(EAirforceType type) {
  if (const auto group = GetAirforceManager(type)) group->TriggerAirforce();
}
void ShipController::UpdateAirGroups() {
  for (auto& group : mAirGroups) group->UpdateAirforceManager();
}
