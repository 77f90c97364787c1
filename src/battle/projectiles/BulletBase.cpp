// What all projectiles share: the line that they strike along, and what a hit shows and reports.
#include "battle/projectiles/BulletBase.h"

#include <limits>

#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/PlayerShipController.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/sound_player.h"
#include "core/stages/where.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
using namespace PROTO_ARENA_LOGIC;

// What the player perceives

bool IsInPlayerView(glm::vec3 place) {
  const auto ship = PlayerShipController::GetActivePlayerController();
  // Without a ship to see with, everything in the lobby counts as seen and nothing elsewhere.
  if (!ship) return IsInLobby();
  return glm::distance(ship->GetDectectionPostion(), Flat(place)) < ship->Player().DetectionRange();
}
bool IsVisableInCamera(glm::vec3 place) {
  const Camera& camera = ActorController::GetCachedCamera();
  const glm::vec3 view = camera.WorldToViewport(place);
  // The test of z matters as much as the other two: a place behind the camera can still have x and
  // y between 0 and 1.
  return view.z >= 0 && view.z <= camera.farPlane && view.x >= 0 && view.x <= 1 && view.y >= 0 && view.y <= 1;
}

// Its life

BulletBase::BulletBase() = default;
BulletBase::~BulletBase() = default;

void BulletBase::Init(Row<StdBullet> bullet, SceneObject& object) {
  mBInfo = bullet;
  mGameObj = &object;
  GameUtil::SetLayer(&object, LAYER_BULLET);
}
// Stays within a positive int, because Spawn stores it as one and takes a number below 0 as a
// request to draw.
std::uint32_t BulletBase::NewBulletGUID() { return std::uint32_t(RandomRange(0, std::numeric_limits<int>::max())); }
void BulletBase::Spawn(int guid) {
  // A remote shot can hand in the number that its client drew, so that both speak of the same
  // projectile.
  mBulletGuid = guid < 0 ? int(NewBulletGUID()) : guid;
  mGameObj->scale = glm::vec3(mBInfo->Zoom_Factor > 0 ? mBInfo->Zoom_Factor : 1);   // some shots change it
  mGameObj->SetActive(false);
  // Projectiles are used again, so each field that a shot may set goes back to its default here.
  // Anything set before Spawn is lost; set it between Spawn and Fire.
  mSlotID = 0;   // what the last shot had doesn't count
  mSkillId = 0;
  bRemote = false;
  bEnableAudio = true;
  mRemoteTime = 0;
  mMaxRadius = kUsualReach;
}
void BulletBase::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  mOwner = owner;
  mBulletSpeed = speed;
  mPos = pos;
  mFireTarget = target;
  mDir = Normalized(target - pos);
  // Clears the last shot's hit. Without this, a flight that strikes nothing would end with the old
  // one.
  mHitEnity = {};
  // Only told; the shot is fired all the same.
  if (speed <= 0 && NeedsSpeed()) PointEvent(BulletSpeedIsZero);
  bAlive = true;
  mGameObj->position = pos;
  mGameObj->SetActive(true);
}
static bool IsFarOff(glm::vec3 place) {   // only the low end of a shot comes so far
  constexpr float kFar = 400;             // metres
  const Weak<Camera> camera = Camera::Main();
  // Without a main camera nothing counts as far.
  return camera && glm::distance(camera->Object().WorldPosition(), place) > kFar;
}
void BulletBase::PlayFireSounds(bool whistles) {
  const std::string& shot = BySize(*mOwner, mBInfo->fire_sound, mBInfo->fire_sound1, mBInfo->fire_sound2);
  if (!shot.empty() && IsInPlayerView(mPos)) {
    // A shot named "gun_x" is played as "gun_x_far" from more than 400 metres; names with another
    // beginning stay as they are.
    const std::string heard = shot.starts_with("gun_") && IsFarOff(mPos) ? shot + "_far" : shot;
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(heard), mPos, 1, 50, SoundType::BattleSound);
    GameQuality::HeatAudioBGMusic();
  }
  if (!whistles || GameQuality::Quality() == Quality_Low) return;
  // Made at the first shot that needs it and kept with the object, so later shots start the same
  // source again.
  if (!mFlyAudio)
    mFlyAudio = &SoundPlayer::CreateAudioSource(PathManager::GetSoundPath("paodanhuxiao"), false, 1, *mGameObj, 50);
  SoundPlayer::Start(mFlyAudio, SoundType::BattleSound);
}
void BulletBase::MoveTo(glm::vec3 place) {
  const glm::vec3 way = Normalized(place - mGameObj->position);
  // A step of no length has no direction, and the old angles stay. A way that climbs with y = 0.5
  // gives a pitch of -30 degrees.
  if (way != glm::vec3(0)) mGameObj->SetAngles({-glm::degrees(std::asin(way.y)), HeadingOf(way), 0});
  mGameObj->position = place;
}
void BulletBase::Destroy() {
  // Ends it without effect, sound or report. The object is only hidden, so that it can be fired
  // again.
  bAlive = false;
  mGameObj->SetActive(false);
}

// What it strikes

std::uint32_t BulletBase::FireLayer() const { return mOwner ? std::uint32_t(mOwner->GetFireLayer()) : kShellMask; }

bool BulletBase::Strikes(glm::vec3 from, glm::vec3 to) {
  constexpr float kSurface = 0.1f;   // hits are shown above the water
  // The mask decides what can be met at all; the tests below only sort what was found.
  const RayHit hit = LineCast(from, to, FireLayer());
  if (!hit) {
    // Nothing was met, but a line that ends below the water has reached the sea. Kinds that don't
    // end there fly on.
    if (to.y >= 0 || !EndsInSea()) return false;
    mHitEnity = {HitType_Ground, nullptr, to};
    return true;
  }
  const glm::vec3 place{hit.point.x, std::max(hit.point.y, kSurface), hit.point.z};
  // Comes before the search for an actor, so FliesThrough can't let a shot pass through land.
  if (hit.object->layer == LAYER_BUNKER || hit.object->layer == LAYER_BUNKER_NO_REFLECTION) {
    mHitEnity = {HitType_Bunker, nullptr, place};
    return true;
  }
  const Weak<ActorController> actor = ActorOf(hit.object);
  // The shot goes on as if the line had been free.
  if (actor && (actor == Weak<ActorController>(mOwner.Get()) || FliesThrough(*actor, hit.point))) return false;
  // A ship that can't be hit just now, or an object without an actor, becomes a hit on the ground
  // at the end of the line, so the shot ends there and no ship is struck.
  if (actor && (StrikesAll() || actor->CanBeHited()))
    mHitEnity = {HitType_Actor, actor, place};
  else
    mHitEnity = {HitType_Ground, nullptr, to};
  return true;
}

// The end

const std::string& BySize(const ShipController& ship, const std::string& usual, const std::string& light,
                          const std::string& heavy) {
  // The result refers to one of the three strings passed in, so they have to outlive its use; a
  // temporary would leave it dangling.
  const int type = ship.GetShipType();
  const std::string& sized = type == Ship_Type_QuZhuJian ? light : type == Ship_Type_ZhanLieJian ? heavy : usual;
  // A size without an entry of its own falls back to the usual one.
  return sized.empty() ? usual : sized;
}

std::string BulletBase::ImpactEffect() const {
  if (!Bursts()) return "";
  // Land and ships share one effect; the one for the ground goes by the size of the firing ship,
  // if she is still there.
  if (mHitEnity.mHitType != HitType_Ground) return mBInfo->res_explode_particle;
  if (!mOwner) return mBInfo->res_explode_ground_particle;
  return BySize(*mOwner, mBInfo->res_explode_ground_particle, mBInfo->res_explode_ground_particle1,
                mBInfo->res_explode_ground_particle2);
}
void BulletBase::PlayImpactSound() const {
  if (!Bursts() || !IsInPlayerView(mHitEnity.mHitPos)) return;
  // A shell muted within its salvo is silent on sea and land, but its hit on a ship is still
  // heard.
  if (mHitEnity.mHitType != HitType_Actor && !bEnableAudio) return;
  const std::string& sound = mHitEnity.mHitType == HitType_Ground ? mBInfo->hit_ground_sound : mBInfo->hit_sound;
  if (!sound.empty())
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(sound), mHitEnity.mHitPos, 1, 50, SoundType::BattleSound);
}

// Where no server does it
static void TellHit(const ShipController& ship, int slot) {
  constexpr std::uint32_t kBuff = 10, kNotices[] = {999981, 999982};
  const auto weapon = ship.GetWeaponBySlot(slot);
  const auto tell = [](MsgCommand event, const Any& body) { GameManager::HandleMessage(MsgType_Arena, event, body); };
  // A slot without a weapon is told as a hit by the main guns.
  const int kind = weapon ? weapon->WeaponType : Ship_Weapon_MainWeapon;
  tell(MsgCmd_PlayerAttackHitInfo, New<TSM_BEATTACK>(TSM_BEATTACK{.BulletType = std::uint32_t(kind)}));
  tell(MsgCmd_PlayerAttackHitBufferInfo, kBuff);
  for (const std::uint32_t notice : kNotices) tell(MsgCmd_PlayerAttackHitNoticeInfo, notice);
}

void BulletBase::DestroyBullet() {
  if (mOwner) mOwner->UnbindFiredBullet(mGameObj);
  // A copy, moved below just for what is shown. The report still works out the struck part from
  // the untouched mHitPos.
  glm::vec3 place = mHitEnity.mHitPos;
  if (mHitEnity.mHitType == HitType_Ground) place.y = 0;
  // With a hit at x = 50 and a flight along x, the effect appears at x = 48.
  if (mHitEnity.mHitType == HitType_Bunker) place -= 2.f * mDir;   // in front of the rock
  if (IsInPlayerView(place) && IsVisableInCamera(place)) ParticleManager::Spawn(ImpactEffect(), place);
  PlayImpactSound();
  List<Weak<ActorController>> struck;
  // The controller is null for sea, land and a flight that ran out, so all of this is skipped for
  // them.
  if (const auto actor = mHitEnity.mController; actor && mOwner) {
    actor->OnBeHited(Weak<ActorController>(mOwner.Get()));
    actor->Scorch(place);
    mOwner->HitTarget(actor);
    if (mOwner->IsMainActor() && PlayerShipController::sPlayMode == PlayMode_Offline) TellHit(*mOwner, mSlotID);
    // Every client shows the hit, but two may report it: the one that fired and the one whose own
    // ship is struck. A shot between two other players' ships leaves the list empty here.
    if (!bRemote || actor->IsMainActor()) struck.push_back(actor);
  }
  // Called with an empty list as well, because some kinds report where they came down even when
  // they struck nobody.
  if (mOwner) Report(struck);
  // Comes last: the reports above still read the object's position and the noted hit.
  Destroy();
}

void BulletBase::Report(const List<Weak<ActorController>>& struck) {
  // One message for each actor; kinds that want a single message for all of them override this.
  for (auto& actor : struck) SendAttackOK({TargetOf(*actor)});
}
TargetInfo BulletBase::TargetOf(const ActorController& struck) const {
  return {.Index = std::uint32_t(struck.RemoteIndex), .HitPoint = std::uint32_t(struck.GetHitPart(mHitEnity.mHitPos))};
}
// Needs an owner, which DestroyBullet has made sure of before it calls Report.
void BulletBase::SendAttackOK(List<Ref<TargetInfo>> targets, bool isAircraft) const {
  Send(CM_ATTACK_OK, {.CltTime = float(gClock.seconds),
                      .EquipSlot = std::uint32_t(mSlotID),
                      .UID = std::uint32_t(mBulletGuid),
                      .AttackPos = GameUtil::ToServerVec3(mGameObj->position),
                      .Targets = std::move(targets),
                      .Index = std::uint32_t(mOwner->RemoteIndex),
                      .active = isAircraft});
}
