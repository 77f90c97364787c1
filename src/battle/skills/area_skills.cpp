// What they look for, and what they show.
#include "battle/skills/area_skills.h"

#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipTorpedo.h"
#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "core/scenes/scene_objects.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBattleCircleEffects.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
#include "tables/StdWarshipAction.h"
using namespace PROTO_ARENA_SKILL;

// Finds what lies round a ship and shows the attacks that the server stages. The wreck skill picks
// its target in UpdateSkill, its Allowed reads that choice, and Fire reports it to the server and
// clears it. The other way round, server messages come in through SetCircleSkillInfo, Erupt,
// DoFireSkill and CreateBullet, which put circles, lava, arms and a torpedo into the scene. The
// heavy torpedo uses both directions: Fire sends where it should run, and CreateBullet launches it
// from the server's message.
static float Now() { return float(gClock.seconds); }

// Wrecks

void EatCorpseSkill::UpdateSkill() {
  CycleSkill::UpdateSkill();
  // Cleared before the search, so a wreck that has been eaten or left behind doesn't stay selected
  // and Allowed turns false again.
  mShipSelectIndex = -1;
  for (auto& ship : Battle().GetAllShips()) {
    const bool isFresh = ship->IsDie() && !ship->HasBeanEatenFlag();
    // The first match in the list wins, not the nearest. A wreck exactly at the radius is out, and
    // with mRadii still 0 every distance fails the test, so nothing is found until the server has
    // told the radius.
    if (!isFresh || glm::distance(Owner()->GetPosition(), ship->GetDectectionPostion()) >= mRadii) continue;
    mShipSelectIndex = ship->RemoteIndex;
    return;
  }
}
void EatCorpseSkill::Fire() {
  if (IsRemote()) return;
  ApplyServerSkillEffect();
  // The exchange sends the index and sets it back to -1 in one step, so Allowed refuses another
  // use until UpdateSkill has found a wreck again.
  Send(CM_SKILL_GHOULS_USE, {Now(), std::uint32_t(Id()), std::uint32_t(std::exchange(mShipSelectIndex, -1))});
}

// Circles

void CircleSkill::SetCircleSkillInfo(const TSM_SKILL_BUFF_EFFECTS_CIRCLE& info) {
  constexpr float kScale = 4000;   // of radii in the message
  const auto ship = OwnerShip();
  const auto body = ship ? ship->GetActorBody() : nullptr;
  if (!body) return;
  for (auto& circle : info.Circles) {
    const auto row = GetMetaData<StdBattleCircleEffects>(int(circle->circle_type));
    if (!row) continue;
    // One object for each type: two circles of a type in one message share it, and the later one
    // wins. The handle is weak because the body owns the object. If that is gone, or loading
    // failed, the next message loads it again.
    Weak<SceneObject>& shown = mCircleCache[int(circle->circle_type)];
    if (!shown)
      if (auto made = ResourceManagerSubsystem::LoadResourceInstance(PathManager::GetGameParticlePath(row->Effects)))
        shown = &body->Adopt(std::move(made));
    if (!shown) continue;
    // The circle hangs on her body, so her own scale is divided out: radii of 8000 give 2 at scale
    // 1 and 4 at scale 0.5. The floor of 0.01 keeps a scale of 0 from dividing by zero.
    const float size = float(circle->radii) / kScale / std::max(ship->GetTransform()->scale.x, 0.01f);
    shown->scale = {size, 1, size};
    shown->SetActive(circle->is_show);
    if (!circle->is_distinguish_camp) continue;
    const auto show = [&](const std::string& name, bool isActive) {
      if (const auto part = GameUtil::FindSubGameObject(shown, name)) part->SetActive(isActive);
    };
    // Both parts are set each time, so one goes off when the other comes on. A part that the
    // effect doesn't have is skipped.
    show(row->MyCamp, ship->IsTeam());
    show(row->EnemyCamp, !ship->IsTeam());
  }
}
// The circles belong to the ship's body and the cache holds them weakly, so dropping the cache
// alone would leave them in the scene.
void CircleSkill::Destrory() {
  for (auto& [type, circle] : mCircleCache)
    if (circle) ::Destroy(circle);
}

// Attacks that the server stages

void VolcanoSkill::Erupt(const TSM_SKILL_VOLCANOES_ATTACK& attack) const {
  // Here the UID names a row of StdBullet, unlike the heavy torpedo's, which is the number of the
  // bullet itself.
  const auto lava = BulletManager::Spawn(GetMetaData<StdBullet>(int(attack.UID)), -1);
  if (!lava) return;
  lava->bRemote = true;
  lava->Fire(OwnerShip(), (attack.end_time - attack.start_time) / 1000, GameUtil::ToEngineVec3(*attack.StartPos),
             GameUtil::ToEngineVec3(*attack.AttackPos));
}

// One that sweeps over her deck, one that comes down on it.
static void MoveArm(SceneObject& arm, const std::string& movement) {
  struct Movement {
    glm::vec3 from, to;   // degrees
    float seconds;
  };
  // The sweep turns through 160 degrees of heading in 1.6 seconds at a steady pitch of -15. The
  // slam keeps its heading and swings the pitch from -65 to 15 in 1.1 seconds. A name that isn't
  // here leaves the arm as it was spawned.
  static const Dict<std::string, Movement> movements{{"sweep", {{-15, -80, 0}, {-15, 80, 0}, 1.6f}},
                                                     {"slam", {{-65, 0, 0}, {15, 0, 0}, 1.1f}}};
  const Movement* way = movements.TryGet(movement);
  if (!way) return;
  TweenRotation& tween = TweenRotation::Begin(arm, way->seconds, way->to);
  tween.from = way->from;
  tween.method = Tweener::Method::EaseIn;
}

// Comes from the server's message, since Fire is empty for this skill. A target that can't be
// found is passed over and the others are still struck, and ResetSkill runs even if no arm
// appeared.
void OctopusAttackSkill::DoFireSkill(const TSM_SKILL_GENERAL_ATTACK_INFO& attack) {
  const auto actions = OwnerShip()->Player().AniAction;
  for (const std::uint32_t unit : attack.targetindex) {
    const auto target = Battle().GetShipController(int(unit));
    const auto arm = target ? ParticleManager::Spawn(SkillInfo()->model_effect, target->GetPosition()) : nullptr;
    if (!arm) continue;
    arm->SetAngles({0, HeadingOf(target->GetPosition() - Owner()->GetPosition()), 0});
    // The arm itself holds the heading towards the target, so the movement goes to its first
    // child. Tweening the arm would overwrite that heading.
    if (actions) MoveArm(*arm->Child(0), RandomRange(0, 2) ? actions->Attack1 : actions->Attack2);
  }
  ResetSkill();
}

// Heavy torpedoes

Weak<ShipTorpedo> QianTingHETorpedoSkill::BowTubes() const {
  // Takes the first torpedo mount that faces forward, and null if she has none. Allowed, Fire and
  // CreateBullet all ask here, so they agree on the mount.
  for (auto& weapon : OwnerShip()->Torpedos())
    if (const auto tubes = dynamic_cast<ShipTorpedo*>(&*weapon); tubes && tubes->TorpedoSide() == ShipTorpedoSide_Front)
      return tubes;
  return nullptr;
}
bool QianTingHETorpedoSkill::Allowed() const { return BowTubes() && BowTubes()->CanFire(); }
std::string QianTingHETorpedoSkill::Hint() const { return Localise("ID_Torpedo_NotAhead"); }
void QianTingHETorpedoSkill::Fire() {
  const auto tubes = BowTubes();
  const auto barrel = tubes ? tubes->GetCachedFirePos(0) : nullptr;
  if (IsRemote() || !barrel) return;
  const glm::vec3 from = barrel->WorldPosition();
  // No torpedo is made here. The server gets the barrel's place and the point at full range along
  // the tubes' direction, and CreateBullet spawns the torpedo when its message arrives.
  Send(CM_SKILL_HETorpedo, {.CltTime = Now(),
                            .Shells = {ShellInfo{.UID = BulletBase::NewBulletGUID(),
                                                 .StartPosition = GameUtil::ToServerSkillVec3(from),
                                                 .AttackPosition = GameUtil::ToServerSkillVec3(
                                                     from + tubes->GetTorpedoDirection() * tubes->TorpedoMaxRadius())}},
                            .skill_stdid = std::uint32_t(Id())});
}
void QianTingHETorpedoSkill::CreateBullet(const TSM_SKILL_HETorpedo& msg) const {
  const auto tubes = BowTubes();
  if (!tubes || msg.Shells.empty()) return;   // nothing was fired
  const auto torpedo = BulletManager::Spawn(BulletInfo(), int(msg.Shells[0]->UID));
  if (!torpedo) return;
  // Slot, origin, time and range are filled in before Fire sets the torpedo going.
  torpedo->mSlotID = tubes->RemoteIndex;
  torpedo->bRemote = IsRemote();
  torpedo->mRemoteTime = msg.time;
  torpedo->mMaxRadius = tubes->TorpedoMaxRadius();
  const glm::vec3 from = GameUtil::ToEngineVec3(*msg.Shells[0]->StartPosition);
  torpedo->Fire(OwnerShip(), msg.speed / 100, from, GameUtil::ToEngineVec3(*msg.Shells.back()->AttackPosition));
  // The flash at the muzzle would give away a ship that can't be seen, so it depends on her
  // visibility. The torpedo runs either way.
  if (OwnerShip()->IsVisible()) ParticleManager::Spawn(BulletInfo()->res_flame_particle, from);
}

// Each entry ties a skill type to the function that makes its object. The last needs no class of
// its own: a plain cycle skill with an effect will do.
const SkillKind kWrecks{ST_EatCorpseSkill, &NewSkill<EatCorpseSkill>}, kCircles{ST_CircleSkill, &NewSkill<CircleSkill>},
    kVolcano{ST_VolcanoSkill, &NewSkill<VolcanoSkill>}, kOctopus{ST_OctopusAttackSkill, &NewSkill<OctopusAttackSkill>},
    kHeavy{ST_QianTingHETorpedoSkill, &NewSkill<QianTingHETorpedoSkill>},
    kCover{ST_DallowmereBSkill, &NewCycleSkill<Cycle{.hasEffect = true}>};
