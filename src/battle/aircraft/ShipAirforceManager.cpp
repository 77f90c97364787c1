// A group's planes, and its flights from the first one on deck to the last one home.
#include "battle/aircraft/ShipAirforceManager.h"

#include "battle/control/LookRound.h"
#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/hud/chart/ChartMarks.h"
#include "battle/hud/sights/ScreenEffect.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/traverse.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "core/sound/sound_player.h"
#include "core/timers.h"
#include "data/global/records.h"
#include "data/tables/property_ids.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

// Keeps a group's planes and leads them through a flight. RemoteSendToServerAirforceTakeOff asks
// the server; TriggerAirforce sends up the planes that are ready, and LeaveShip frees the anchor
// they follow from the ship and clears what the last flight left. Attacks are handed to the flying
// planes as callbacks that run when these are low. AirforceGoBackToShip starts the way home, and
// DoAttachBackToShip ends the flight and ties the anchor to the ship again. Groups with bRemote
// set go through the same states but send nothing.
constexpr float kGap = 0.5f, kFormationScale = 0.35f;   // seconds between two that take off
constexpr float kSeesHits = 1.25f;                      // seconds
constexpr double kLongestAnswer = 5;                    // seconds; a lost line may have swallowed the question
// Places by number, before kFormationScale: {-6, 0, -1.5} ends up 2.1 units left of the anchor and
// 0.525 behind it. The length of this table is also the most planes that a group takes.
constexpr glm::vec3 kInFlight[] = {{0, 0, 3.5f},  {-3, 0, 1.5f}, {3, 0, 1.5f}, {0, 0, 0}, {-6, 0, -1.5f},
                                   {6, 0, -1.5f}, {-3, 0, -3},   {3, 0, -3},   {0, 0, -5}};

// In the changed formation the planes at the two ends swap front and back, so 0 goes from z 3.5 to
// -3.5, while the rest swap sides: 1 goes from x -3 to 3 and keeps its z. `plane` must be 0 to 8,
// as it isn't checked here.
static glm::vec3 SlotOf(int plane, AirforceQueueType formation) {   // the other one is turned round
  const bool isEnd = plane == 0 || plane == 8;
  const glm::vec3 slot = kInFlight[plane];
  if (formation == AirforceQueueType::QueueDefault) return slot;
  return isEnd ? -slot : glm::vec3(-slot.x, 0, slot.z);
}

ShipAirforceManager::ShipAirforceManager(ShipController& ship, SceneObject& deck, EAirforceType type, bool remote)
    : mController(&ship), mAirforceType(type), bRemote(remote) {
  mAirforceTarget = &ship.GetTransform()->NewChild("_AirforceTarget_");
  mAirforceCamTarget = &mAirforceTarget->NewChild("_AirforceCamTarget_");
  mAirforceCamTarget->Add<LookRound>();
  mCachedAirforceRoot = &deck.NewChild("_Airfocrce_");
  // Undoes the deck's own scale, so that planes and parking places keep their size: a deck scaled
  // by 2 gives 0.5. The lower bound keeps a deck of no size from dividing by zero.
  mCachedAirforceRoot->scale = glm::vec3(1 / std::max(glm::length(glm::vec3(deck.WorldMatrix()[0])), 0.001f));
  SetReady(true);
}
void ShipAirforceManager::DestroyController() {
  ActorController::DestroyController();
  mIndicator.Hide();
  BattleMapController::MapInstance().FollowMark(ChartMark::Fighter, *this, false);
  for (auto& plane : mAirforces) plane->DestroyController();
  // In flight the anchor is no child of the ship and wouldn't go with her, so it is destroyed by
  // hand.
  Destroy(mAirforceTarget);
}
bool ShipAirforceManager::IsMainActor() const { return mController && mController->IsMainActor(); }
bool ShipAirforceManager::IsTeam() const { return mController && mController->IsTeam(); }

void ShipAirforceManager::UpdateNetPropertys(const FightProps& props) {
  using G = ShipAirforceManager;
  static constexpr PropRow<G> kStats[] = {{AtSea::AircraftSpeed, &G::mAirforceMoveSpeed},
                                          {AtSea::HomewardSpeed, &G::mAirforceBackMoveSpeed},
                                          {AtSea::AircraftTurning, &G::mAirforceRotateSpeed}};
  ReadProps<G>(props, kStats, *this);
}

// Seen or hidden

void ShipAirforceManager::SetUnderDetection(bool under) {
  ActorController::SetUnderDetection(under);
  for (auto& plane : mAirforces) plane->SetUnderDetection(under);
}
void ShipAirforceManager::SetVisible(bool visible, bool) {
  if (visible && !IsTeam() && mAirforceState == AirforceState_Fly)   // the warning stays as long as it is told
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_EnimyAirforceFound, 1);
  // 1 is seen, -1 hidden, and the 0 from LeaveShip matches neither, so the first call of a flight
  // always takes effect. Later calls with the same answer stop here.
  const int wanted = visible ? 1 : -1;
  if (std::exchange(mVisible, wanted) == wanted) return;
  for (auto& plane : mAirforces)
    if (plane->IsFlying()) plane->SetAirforceVisible(visible);
  if (visible && !IsTeam()) PlayerShipController::PlayerAddLocEffectNotify(kAircraftNotice);
}
// Planes

Ref<PlayerAirForceController> ShipAirforceManager::CreateAirforce(const std::string& path, int skill) {
  // There is no place in the formation for a tenth plane; callers must expect null.
  if (mAirforces.size() >= std::size(kInFlight)) return nullptr;
  const auto plane = NewPlane();
  mAirforces.push_back(plane);
  SceneObject& model = mCachedAirforceRoot->Adopt(NewPlaneModel(path, mPaint));
  model.position = ParkingPlace(*plane);
  model.SetAngles({-10, 0, 0});
  plane->Init(mController, &model, path);
  if (skill) SkillFactory::CreateSkill(skill, *plane, bRemote, 1);
  plane->MeshComponent()->ActiveAimedCollider(false);
  return plane;
}
Ref<PlayerAirForceController> ShipAirforceManager::NewPlane() {
  return New<PlayerAirForceController>(*this, mAirforceType);
}
// Looks for the plane's RemoteIndex, the number the server's messages use, which needn't be its
// position in the list.
Weak<PlayerAirForceController> ShipAirforceManager::PlaneIn(int slot) const {
  for (auto& plane : mAirforces)
    if (plane->RemoteIndex == slot) return &*plane;
  return nullptr;
}
List<float> ShipAirforceManager::Strength() const {
  List<float> strength;
  // A lost plane stays in the list as 0, so the others keep their positions.
  for (auto& plane : mAirforces) strength.push_back(plane->IsDie() ? 0 : plane->HpAmount());
  return strength;
}
float ShipAirforceManager::Loaded() const {
  // The first living plane with a skill speaks for the whole group; with none, the group counts as
  // loaded.
  for (auto& plane : mAirforces)
    if (const auto weapon = plane->IsDie() ? nullptr : plane->ASkillManager().GetSkillByIndex(0))
      return weapon->NumeratorPercent();
  return 1;
}
void ShipAirforceManager::Paint(const view::PlanePaint& paint) {
  // Remembered as well, because CreateAirforce gives it to planes that are made later.
  mPaint = paint;
  for (auto& plane : mAirforces) plane->MeshComponent()->Paint(paint);
}
// Even numbers stand on the right and odd ones on the left, each 0.75 further back than the one
// before: number 3 stands at x -0.5, z -2.25.
glm::vec3 ShipAirforceManager::ParkingPlace(const PlayerAirForceController& plane) const {   // in two rows
  int number = 0;
  while (number < int(mAirforces.size()) && &*mAirforces[number] != &plane) ++number;
  return {number % 2 ? -0.5f : 0.5f, 0.05f, -0.75f * float(number)};
}
int ShipAirforceManager::GetLiveAirforceCount() const {
  return int(std::count_if(mAirforces.begin(), mAirforces.end(), [](auto& plane) { return plane->IsFlying(); }));
}
// Without a test it names the planes of the whole group, lost ones too.
List<std::uint32_t> ShipAirforceManager::Slots(bool (PlayerAirForceController::*of)() const) const {
  List<std::uint32_t> slots;
  for (auto& plane : mAirforces)
    if (!of || ((*plane).*of)()) slots.push_back(std::uint32_t(plane->RemoteIndex));
  return slots;
}

void ShipAirforceManager::UpdateHP(Weak<ActorController> hitter, PlayerAirForceController& plane, float hp,
                                   bool active) {
  // Must be read before UpdateHP replaces the old value. Repairs and unchanged figures end at the
  // return below; a loss is shown to the group's own player, and to the one who aimed it.
  const int change = WholePart(hp - plane.CurHp());
  plane.UpdateHP(hp);
  if (change >= 0) return;
  if (const auto view = ScreenEffect::Instance(); view && IsMainActor()) view->ShowHit(*this, hitter);
  if (active && hitter && hitter->IsMainActor() && plane.IsFlying()) OnDamageShown(plane, 0, change);
}

// Formations

float ShipAirforceManager::FanOf(int plane) const {
  // How far to the side a plane's place is, from -2 to 2: number 4 gives -2 and number 5 gives 2,
  // the other way round in the changed formation. Numbers outside the table give 1.
  return plane >= 0 && plane < int(std::size(kInFlight)) ? SlotOf(plane, mAirforceQueueType).x / 3 : 1;
}
void ShipAirforceManager::ChangeAirforceQueue(bool reset) {
  mAirforceQueueType = reset ? AirforceQueueType::QueueDefault : AirforceQueueType::QueueChange;
  // Drawn once, so that all the planes change places in the same manner. They set off one after
  // another: number 4 waits 1.2 seconds.
  const int move = RandomRange(0, 4);
  for (int i = 0; i < int(mAirforces.size()); ++i)
    if (!mAirforces[i]->IsDie())
      mAirforces[i]->SetLocalPosition(SlotOf(i, mAirforceQueueType) * kFormationScale, 0.3f * float(i), move, reset);
}

// Flights

void ShipAirforceManager::RemoteSendToServerAirforceTakeOff() {
  // Only asks; the planes stay on deck until TriggerAirforce.
  const List<std::uint32_t> ready = Slots(&PlayerAirForceController::IsCDReady);
  if (bRemote || ready.empty() || gClock.seconds < mTakeOffAnswerBy) return;
  AnnounceTakeOff(ready);
  // Blocks further requests while the answer is due: asked at second 100, it may ask again from
  // 105 on. Landing, or the loss of the last flying plane, lifts the block at once.
  mTakeOffAnswerBy = gClock.seconds + kLongestAnswer;
  const auto place = GameUtil::ToServerVec3(mCachedAirforceRoot->WorldPosition());
  Send(CM_WARPLANE_TAKEOFF, {.CltTime = float(gClock.seconds),
                             .StartPosition = place,
                             .TargetPosition = place,
                             .Equipslots = ready,
                             .GroupIndex = std::uint32_t(mAirforceType)});
}

// The part that both ways of starting share. Callers have made sure that the group is aboard and
// has planes to fly.
void ShipAirforceManager::LeaveShip(glm::vec3 place, float heading) {
  // Must come before the position is set: without a parent `place` is a place in the world, and
  // the ship's movements no longer carry the anchor along.
  mAirforceTarget->SetParent(nullptr);
  mAirforceTarget->position = place;
  mAirforceTarget->scale = glm::vec3(1);
  mAirforceTarget->SetAngles({0, heading, 0});
  SetAirforceState(AirforceState_Fly);
  ++mFlight;
  // Of the bomber and torpedo groups only the one that started last is current. A fighter group
  // leaves both as they are.
  for (const EAirforceType type : {BomberAirforce, TorpedoAirforce})
    if (const auto group = mAirforceType == Fighter ? nullptr : mController->GetAirforceManager(type))
      group->mIsCurrent = group.Get() == this;
  mAirforceQueueType = AirforceQueueType::QueueDefault;
  bBackToShip = mHasReport = mFire = bSendToServerHitBunker = mIsAtEdge = false;
  mControlTime = mRotateAccSpeed = mSway = mSwayTo = mShake = 0;
  mFireTime = 10;
  mVisible = 0;
  mCachedOffset = {};
  mAimHeading = heading;
  mStruckAt.reset();
  BattleMapController::MapInstance().FollowMark(ChartMark::Fighter, *this, true);
  mController->ABufferManager().ShowOnAircraft();
  PlayEngine();
}
void ShipAirforceManager::PlayEngine() {
  // Made at the first flight and hung on the anchor, so that the sound travels with the group;
  // landing only stops it, and the next flight starts it again.
  if (!mFlyAudio)
    mFlyAudio = &SoundPlayer::CreateAudioSource(PathManager::GetSoundPath("fly"), true, 0.5f, *mAirforceTarget, 50);
  SoundPlayer::Start(mFlyAudio, SoundType::BattleSound);
}

void ShipAirforceManager::TriggerAirforce() {
  if (!IsInShip()) return;
  mFlyAirforceSlots.clear();
  for (auto& plane : mAirforces) {
    if (!plane->IsCDReady()) continue;
    // Counts those that start, not those in the list, so planes that aren't ready leave no gaps.
    // If only 0 and 2 are ready, 2 takes the second place and leaves after 0.5 seconds.
    const int started = int(mFlyAirforceSlots.size());
    plane->StartFly(mAirforceTarget, kInFlight[started] * kFormationScale, kGap * float(started));
    mFlyAirforceSlots.push_back(std::uint32_t(plane->RemoteIndex));
  }
  // With nobody ready the anchor stays with the ship and the state InShip.
  if (mFlyAirforceSlots.empty()) return;
  LeaveShip(mCachedAirforceRoot->WorldPosition(), HeadingOf(*mCachedAirforceRoot));
}
// Puts the group straight into the air at `place`, heading along `way`, with no wait on deck. It
// asks which planes are alive, not which are ready to start.
void ShipAirforceManager::TriggerAirforceAgain(glm::vec3 place, glm::vec3 way) {
  if (!IsInShip()) return;
  mFlyAirforceSlots = Slots(&PlayerAirForceController::IsAlive);
  if (mFlyAirforceSlots.empty()) return;
  LeaveShip(place, HeadingOf(way));
  for (int i = 0; i < int(mAirforces.size()); ++i)
    mAirforces[i]->SetAirforcePosition(mAirforceTarget, place, kInFlight[i] * kFormationScale);
}

void ShipAirforceManager::AirforceDie() {
  // The last flying plane is gone, so a new take-off may be asked for without waiting out the old
  // request.
  if (!GetLiveAirforceCount()) mTakeOffAnswerBy = 0;
}

// Runs the step and narrows the view again 1.25 seconds later, so the player still sees the hits.
// It is the other half of the WidenView(true) in the two attacks.
Callback ShipAirforceManager::ThenLookClosely(Callback step) {
  return {this, [this, step] {
            step();
            GameManager::TimeManager().RegisteTime(kSeesHits, {this, [this] { WidenView(false); }});
          }};
}
void ShipAirforceManager::AirforceTriggerFire(Callback fire) {
  if (mAirforceState != AirforceState_Fly) return;
  // No plane is left to come low and call it, so the shot is let go at once rather than lost.
  if (!GetLiveAirforceCount()) return fire();
  WidenView(true);
  mFire = true;
  mFireTime = 0;
  const Callback strike = ThenLookClosely([this, fire] {
    // The planes share this callback. The first to strike fixes the place and later ones leave it
    // alone, until landing or the next start clears it.
    if (!mStruckAt) mStruckAt = GetBombFireTargetPos();
    fire();
  });
  for (auto& plane : mAirforces)
    if (plane->IsFlying()) plane->TriggerFire(strike);
}
void ShipAirforceManager::AirforceTriggerDrop(Callback drop, float seconds) {
  if (mAirforceState != AirforceState_Fly) return;
  WidenView(true);
  mFireTime = 0;
  // Kept by the group and not copied to the planes: the first one that is low takes it out and
  // runs it, and the rest find it empty. So one order gives one drop, however many planes fly.
  mDrop = ThenLookClosely(std::move(drop));
  // Counted from the order, not from the moment when the drop falls.
  mDropEnd = gClock.seconds + seconds;
  for (auto& plane : mAirforces)
    if (plane->IsFlying()) plane->TriggerDrop({this, [this] { std::exchange(mDrop, {})(); }});
}
bool ShipAirforceManager::IsDropping() const { return gClock.seconds < mDropEnd; }
List<Ref<PlayerAirForceController>> ShipAirforceManager::AirforceCanFireTransform() const {
  if (mAirforceState != AirforceState_Fly) return {};
  return Where(mAirforces, [](auto& plane) { return plane->IsFlying(); });
}
void ShipAirforceManager::AirForceStartBomb(glm::vec3 place) {
  mAirforceSelfBomb = true;
  if (IsInPlayerView(place)) ParticleManager::Spawn("YRLA_fx_feijibaozha_dimian_2", place);
}

// The planes are only hidden; they keep their hit points, and the group's state doesn't change.
void ShipAirforceManager::Vanish() {
  mAirforceSelfBomb = true;
  for (auto& plane : mAirforces)
    if (plane->IsFlying()) plane->SetAirforceVisible(false);
}

void ShipAirforceManager::AirforceGoBackToShip(bool attach, Callback back) {
  if (IsInShip()) return;
  // bBackToShip is set just below, so the server hears of the return once, even if this is called
  // again on the way. Such a call does replace the callback for the landing.
  if (!bRemote && !bBackToShip)
    Send(CM_WARPLANE_RETURN, {.Equipslots = Slots(), .GroupIndex = std::uint32_t(mAirforceType)});
  bBackToShip = true;
  mFire = false;
  mTakeOffAnswerBy = 0;
  mGoBackAction = std::move(back);
  SetAirforceState(AirforceState_Back);
  // Without a flying plane there is nobody to wait for, so the flight ends at once.
  if (attach || GetLiveAirforceCount() == 0) DoAttachBackToShip();
}
// Undoes what LeaveShip set up and leaves the group ready for another flight.
void ShipAirforceManager::DoAttachBackToShip() {
  for (auto& plane : mAirforces) plane->EndFly();
  mIndicator.Hide();
  mStruckAt.reset();
  BattleMapController::MapInstance().FollowMark(ChartMark::Fighter, *this, false);
  SetAirforceState(AirforceState_InShip);
  bBackToShip = mHasReport = mIsCurrent = false;
  mTakeOffAnswerBy = 0;
  mAirforceQueueType = AirforceQueueType::QueueDefault;
  // The parent comes first: the zeros below then mean the ship's own place and heading, not the
  // middle of the world.
  mAirforceTarget->SetParent(mController->GetTransform());
  mAirforceTarget->position = glm::vec3(0);
  mAirforceTarget->SetAngles(glm::vec3(0));
  if (mFlyAudio) mFlyAudio->Stop();
  mController->ABufferManager().ShowOnAircraft();
  // Taken out before it runs, so it can't run a second time at a later landing.
  std::exchange(mGoBackAction, {})();
  // The list that was made at the start goes into the landing message and is left empty for the
  // next flight.
  const auto home = std::exchange(mFlyAirforceSlots, {});
  if (!bRemote)
    Send(CM_WARPLANE_LAND,
         {.CltTime = float(gClock.seconds), .Equipslots = home, .GroupIndex = std::uint32_t(mAirforceType)});
}

void ShipAirforceManager::SendToServerAirforceDast() {
  if (!bRemote) Send(CM_WARPLANE_DASH, {.Equipslots = Slots(), .GroupIndex = std::uint32_t(mAirforceType)});
}
void ShipAirforceManager::OnOwnerShipDie() {   // nowhere to land
  mTakeOffAnswerBy = 0;
  // Has to come before the return below, which puts the group aboard; IsInShip would then hold and
  // nothing would be sent.
  if (!IsInShip()) SendToServerAirforceDast();
  for (auto& plane : mAirforces)
    if (plane->IsFlying()) plane->OnDie();
  // True skips the way home, so the group's state, anchor and sound are put back in this very
  // call. For a group already aboard it does nothing.
  AirforceGoBackToShip(true);
  mCachedAirforceRoot->SetActive(false);   // those on deck go down with her
}
void ShipAirforceManager::OnOwnerShipRelive() {   // lost planes come when the server sends new ones
  mCachedAirforceRoot->SetActive(true);
  // Every plane's wait starts again from the full ReliveCD, whatever was left of it before she
  // sank; this by itself revives none.
  for (auto& plane : mAirforces) plane->OwnerShipReliveResetReliveCD();
}
