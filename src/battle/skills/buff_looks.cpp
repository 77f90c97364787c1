// Where on a ship a buff shows.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/weapons/ShipBattery.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "tables/StdBuffer.h"
#include "ui/framework/ui_manager.h"

using Shown = List<Weak<SceneObject>>;

// Turns a buff's table row into particles on the right part of its owner, and returns handles to
// them. ShowBuff picks the place from aircraft_display first and weapon_display second, and the
// helpers for tubes, aircraft and the screen fill the list. Most of them go through this function,
// which adds nothing when the node is missing or no particle comes, so callers needn't check
// either.
static void Show(Shown& shown, const std::string& effect, Weak<SceneObject> node, float height = 0, float heading = 0) {
  const auto particle =
      node ? ParticleManager::SpawnOn(effect, *node, Play_NotRecycleSelf, {0, height, 0}, {0, heading, 0}) : nullptr;
  if (particle) shown.push_back(particle);
}

static Weak<SceneObject> NodeFor(const StdBuffer& row, const ActorController& owner) {
  // Without a name the buff goes on the owner's body. A name that can't be found gives null,
  // except for the hull: a gun has none, so the body of the ship that carries it is used.
  if (row.bind_node_name.empty()) return owner.GetActorBody();
  const auto node = owner.GetSubTransform(row.bind_node_name);
  const bool isHerHull = row.bind_node_name == ShipMeshVisualComponent::SHIP_BODY;   // a gun is on one
  return !node && isHerHull && owner.Owner() ? owner.Owner()->GetActorBody() : node;
}

static const char* SizeOf(const ShipController& ship) {
  // The ending picks an effect made for her size. Types not listed get an empty one, so the
  // effect's plain name is used.
  switch (ship.GetShipType()) {
    case Ship_Type_XunYangJian: return "_zhong";
    case Ship_Type_QuZhuJian:
    case Ship_Type_QianTing: return "_xiao";
    case Ship_Type_ZhanLieJian:
    case Ship_Type_HangMu: return "_da";
    default: return "";
  }
}

static Shown AtTubes(const StdBuffer& row, const ShipController& ship) {   // at the ends that have any
  Shown shown;
  const auto hasAt = [&](int side) {
    return std::any_of(ship.Torpedos().begin(), ship.Torpedos().end(),
                       [&](auto& tubes) { return tubes->BatterySide() == side; });
  };
  // Each end gets one effect however many tubes stand there, and none if it has no tubes. The one
  // at the back is turned by 180 degrees to face astern.
  if (hasAt(ShipTorpedoSide_Front))
    Show(shown, row.particle_res, ship.GetSubTransform(ShipMeshVisualComponent::SHIP_FRONTEFF));
  if (hasAt(ShipTorpedoSide_Back))
    Show(shown, row.particle_res, ship.GetSubTransform(ShipMeshVisualComponent::SHIP_BEHINDEFF), 0, 180);
  return shown;
}

static Shown OnHud(const StdBuffer& row) {
  const auto hud = GameManager::UIManager().GetStackUI<BattleUILogic>();
  const auto node = hud ? hud->GetUIParticlesBindNode(row.bind_node_name) : nullptr;
  const auto effect = GameUtil::CreateParticleGameObject(node, row.particle_res);
  if (!effect) return {};
  effect->SetActive(true);
  return {effect};
}

static Shown OnAircraft(const StdBuffer& row, const ShipController& ship) {   // as long as they fly
  Shown shown;
  // A group that is still aboard gets nothing. This is checked once, when the buff is shown, so
  // one that takes off later isn't added here.
  for (const EAirforceType type : {BomberAirforce, TorpedoAirforce, Fighter})
    if (const auto group = ship.GetAirforceManager(type); group && !group->IsInShip())
      Show(shown, row.particle_res, group->GetTransform());
  return shown;
}

// Ink that a monster spits: it runs off again.
static void ShowInk(const StdBuffer& row, const ActorController& owner) {
  // This particle isn't put into the list, so the caller gets no handle to it. It plays once,
  // without looping.
  if (const auto node = NodeFor(row, owner))
    ParticleManager::SpawnOn(row.particle_res, *node, Play_NotLoop, {0, row.hight, 0});
}

List<Weak<SceneObject>> ShowBuff(const BufferEffect& buffer, ActorController& owner) {
  // The order is the table's numbering, from 0 for kAtNode to 5 for kByRadius. Moving a name would
  // send buffs to the wrong place.
  enum { kAtNode, kAtGuns, kAtTubes, kOnHud, kBySize, kByRadius };   // weapon_display
  const StdBuffer& row = *buffer.mData();
  const auto ship = dynamic_cast<ShipController*>(&owner);
  Shown shown;
  // Comes before the switch, so weapon_display has no say for a buff on aircraft. An owner that
  // isn't a ship gets an empty list.
  if (row.aircraft_display) return ship ? OnAircraft(row, *ship) : shown;
  switch (row.weapon_display) {
    case kAtGuns:
      if (ship && !ship->IsQianTing())
        for (auto& gun : ship->MainBatterys()) Show(shown, row.particle_res, gun->GetTransform());
      break;
    case kAtTubes: return ship ? AtTubes(row, *ship) : shown;
    // The screen belongs to the player's own ship, so the same buff on another ship shows nothing
    // there.
    case kOnHud: return owner.IsMainActor() ? OnHud(row) : shown;
    case kBySize:
      if (ship) Show(shown, row.particle_res + SizeOf(*ship), NodeFor(row, owner));
      break;
    case kByRadius:   // the rings are made for 40 units
      if (ship) Show(shown, row.particle_res, NodeFor(row, owner));
      // A radius of 60 gives a scale of 1.5 across the sea, while the height stays 1. If the
      // particle didn't come, the list is empty and nothing is scaled.
      for (auto& ring : shown) ring->scale = {buffer.Effectradius() / 40, 1, buffer.Effectradius() / 40};
      break;
    case kAtNode:
      // Ink is known by its effect's name alone. Anything else at a node is lifted by 0.3.
      if (row.particle_res.find("YRLA_fx_wuzei") != std::string::npos)
        ShowInk(row, owner);
      else
        Show(shown, row.particle_res, NodeFor(row, owner), 0.3f);
  }
  return shown;
}
