// What all guns share, and the main guns.
#include "battle/weapons/ShipBattery.h"

#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/skill_ids.h"
#include "battle/weapons/traverse.h"
#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "engine/scene/clock.h"
#include "engine/world/model.h"

using Names = ShipMeshVisualComponent;

// Finds the movable parts of a set of guns, turns and raises them, and takes in what the server
// says of them. The constructor gathers renderers, barrels and muzzles from the mounts once;
// subclasses then create their skill, and differ in the properties they name and in how they turn.
// Mount angles are relative to the hull, so headings towards the target have the hull's heading
// taken off. bRemote decides much: such guns turn faster, and jump to their aim while their ship
// is unseen.
ShipBattery::ShipBattery(ShipController& owner, List<Weak<SceneObject>> mounts, bool remote)
    : mController(&owner), bRemote(remote), mMounts(std::move(mounts)) {
  ActorController::Init(&owner, nullptr, "");
  for (auto& mount : mMounts) FindParts(*mount);
  SetReady(true);
}

// Parts are added mount after mount, so an index into the muzzles runs on through all mounts of
// the slot. Names need only begin with the prefix, which leaves room for endings that tell parts
// apart.
void ShipBattery::FindParts(SceneObject& mount) {
  for (auto& renderer : mount.GetBelow<ModelRenderer>(true)) mBatteryRenders.push_back(renderer);
  mount.Walk([&](const SceneObject& object) {
    const Weak<SceneObject> part = const_cast<SceneObject*>(&object);
    if (object.name.starts_with(Names::SHIP_BATTERY_GUAN_PEX))
      mBatteryGuans.push_back(part);
    else if (object.name.starts_with(Names::SHIP_FIRE_POS_PEX))
      mFirePosTrans.push_back(part);
    return true;
  });
  GameUtil::SetLayer(&mount, LAYER_PLAYER_ADDTION);
}

void ShipBattery::CreateSkill(int id) { SkillFactory::CreateSkill(id, *this, bRemote); }
Weak<SkillBase> ShipBattery::GetSkillBase() const {
  return const_cast<ShipBattery*>(this)->ASkillManager().GetSkillByIndex(0);
}
bool ShipBattery::IsMainActor() const { return mController->IsMainActor(); }
void ShipBattery::TurnToAim(float speed) {
  Update();
  // A broken launcher stays at the angle it had.
  if (IsBroken()) return;
  SceneObject& mount = *GetTransform();
  // A target at heading 120 from a hull that heads 90 gives 30 for the mount.
  const float wanted =
      HeadingOf(mController->GetFireTargetPos(false) - mount.WorldPosition()) - HeadingOf(*mController->GetActorBody());
  if (bRemote && !mController->IsVisible()) return mount.SetAngles({0, wanted, 0});   // nobody sees how it turns
  mount.SetAngles({0, WithinArc(TurnBy(mount.Angles().y, wanted, speed * TurnSeconds())), 0});
}
// Doubling the time doubles the turn for any speed, so TurnToAim and the main guns need no case of
// their own for it.
float ShipBattery::TurnSeconds() const { return gClock.delta * (bRemote ? 2 : 1); }
glm::vec3 ShipBattery::GetFireTargetPos(bool random) const { return mController->GetFireTargetPos(random); }
Weak<SceneObject> ShipBattery::GetCachedFirePos(int index) const {
  return index >= 0 && index < GetCachedFirePosCount() ? mFirePosTrans[index] : nullptr;
}

void ShipBattery::UpdateBatteryPitchAngle(float factor) {
  for (auto& barrel : mBatteryGuans) {
    const glm::vec3 angles = barrel->Angles();
    // A negative angle raises the barrel. With the default of 15 and a factor of 0.5 it stands at
    // -7.5; factors outside 0 to 1 are cut off, and the other two angles are kept.
    barrel->SetAngles({-mHighest * glm::clamp(factor, 0.f, 1.f), angles.y, angles.z});
  }
}

void ShipBattery::SetVisible(bool visible, bool) {
  // Renderers are touched only when the state changes, as this may be asked again and again.
  if (visible == bVisible) return;
  bVisible = visible;
  for (auto& renderer : mBatteryRenders) renderer->SetEnabled(visible);
}

void ShipBattery::UpdateNetPropertys(const FightProps& props) {
  // A property that the message lacks, or that this kind of gun does not name, yields nothing and
  // leaves the present value alone.
  const auto reload = ReadProp(props, ReloadProp()), speed = ReadProp(props, SpeedProp());
  if (const auto skill = GetSkillBase(); skill && reload) skill->UpdateCD(*reload, true);
  if (speed) SetBulletSpeed(*speed);
}
void ShipBattery::UpdateNetFlags(const FightFlags& flags) {
  // The base takes in the flags first, so that IsBroken is asked about the new state.
  ActorController::UpdateNetFlags(flags);
  if (IsBroken()) ASkillManager().ResetAllSkillCD();
}

// Main guns

PlayerShipMainBattery::PlayerShipMainBattery(int side, ShipController& owner, Weak<SceneObject> mount, bool remote)
    : PlayerShipMainBattery(side, owner, List<Weak<SceneObject>>{mount}, remote, SkillId::MainGun) {}
// The skill is a parameter so that secondary guns fired as main guns get their own and not the
// main guns' as well. It also raises the barrels' limit from 15 to 20 degrees.
PlayerShipMainBattery::PlayerShipMainBattery(int side, ShipController& owner, List<Weak<SceneObject>> mounts,
                                             bool remote, int skill)
    : ShipBattery(owner, std::move(mounts), remote) {
  mBatterySide = side;
  mHighest = 20;
  CreateSkill(skill);
}
PlayerShipViceMainBattery::PlayerShipViceMainBattery(int side, ShipController& owner, List<Weak<SceneObject>> mounts,
                                                     bool remote)
    : PlayerShipMainBattery(side, owner, std::move(mounts), remote, SkillId::SecondaryGun) {}

void PlayerShipMainBattery::UpdateBatteryRotation() {
  Update();
  if (IsBroken()) return;
  SceneObject& turret = *GetTransform();
  const SceneObject& hull = *mController->GetActorBody();
  const glm::vec3 aim = GetFireTargetPos(false);
  // Guns under AI control jump to their aim too, even in plain sight; only a player's visible guns
  // go through Traverse with its limits of side and speed.
  if ((bRemote && !mController->IsVisible()) || mController->IsAIControl())   // nobody sees how it turns
    return turret.SetAngles({0, HeadingOf(aim - turret.WorldPosition()) - HeadingOf(hull), 0});
  const float view = HeadingOf(*mController->MeshComponent()->GetCachedShipHead());
  Traverse(turret, hull, view, aim, mBatterySide, mController->Player().mBatteryRotateSpeed, TurnSeconds());
}

void PlayerShipMainBattery::UpdateBatteryPitchAngle(float factor) {
  // Half of 20 degrees: a tower's barrels stand at 10, whatever the distance.
  ShipBattery::UpdateBatteryPitchAngle(mController->IsMobaTower() ? 0.5f : factor);
}
void PlayerShipMainBattery::SetVisible(bool visible, bool fade) {
  // A request to hide a tower's guns is turned into one to show them.
  ShipBattery::SetVisible(visible || mController->IsMobaTower(), fade);
}

bool PlayerShipMainBattery::IsBatteryRange() const { return mController->InBatteryRange(); }
bool PlayerShipMainBattery::CanFire() const {
  // Range, damage and bearing are judged only for the ship sailed here; for a remote one the
  // answer is yes.
  if (bRemote) return true;
  return !IsBroken() && IsBatteryRange() &&
         Bears(*GetTransform(), *mController->GetActorBody(), GetFireTargetPos(false), mBatterySide);
}
bool PlayerShipMainBattery::CanBear() const {
  // The leading colons pick the free function; without them the name would mean this method, which
  // takes no arguments. Unlike CanFire, this asks neither about range nor about damage.
  return ::CanBear(*GetTransform(), *mController->GetActorBody(), GetFireTargetPos(false), mBatterySide);
}
