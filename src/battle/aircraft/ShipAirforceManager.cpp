// A group's planes, and its flights from the first one on deck to the last one home.
#include "battle/aircraft/ShipAirforceManager.h"

#include "battle/control/CameraSmoothFollow.h"
#include "battle/control/angles.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/hud/chart/ChartMarks.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/traverse.h"
#include "core/device/game_quality.h"
#include "core/game_manager.h"
#include "core/scenes/geometry.h"
#include "core/timers.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

constexpr float kGap = 0.5f, kFormationScale = 0.35f;   // seconds between two that take off
constexpr float kAimAhead = 15;                         // units
constexpr float kSeesHits = 1.25f;                      // seconds
constexpr glm::vec3 kInFlight[] = {{0, 0, 3.5f},  {-3, 0, 1.5f}, {3, 0, 1.5f}, {0, 0, 0}, {-6, 0, -1.5f},
                                   {6, 0, -1.5f}, {-3, 0, -3},   {3, 0, -3},   {0, 0, -5}};

ShipAirforceManager::ShipAirforceManager(ShipController& ship, SceneObject& deck, EAirforceType type, bool remote)
    : mController(&ship), mAirforceType(type), bRemote(remote) {
  mAirforceTarget = &ship.GetTransform()->NewChild("_AirforceTarget_");
  mAirforceCamTarget = &mAirforceTarget->NewChild("_AirforceCamTarget_");
  mCachedAirforceRoot = &deck.NewChild("_Airfocrce_");
  mCachedAirforceRoot->scale = glm::vec3(1 / std::max(glm::length(glm::vec3(deck.WorldMatrix()[0])), 0.001f));
  SetReady(true);
}
void ShipAirforceManager::DestroyController() {
  ActorController::DestroyController();
  mMark.Hide();
  BattleMapController::MapInstance().FollowMark(ChartMark::Fighter, *this, false);
  for (auto& plane : mAirforces) plane->DestroyController();
  Destroy(mAirforceTarget);
}
bool ShipAirforceManager::IsMainActor() const { return mController && mController->IsMainActor(); }
bool ShipAirforceManager::IsTeam() const { return mController && mController->IsTeam(); }

void ShipAirforceManager::UpdateNetPropertys(const FightProps& props) {
  using G = ShipAirforceManager;
  static constexpr PropRow<G> kStats[] = {
      {66, 100, &G::mAirforceMoveSpeed}, {171, 100, &G::mAirforceBackMoveSpeed}, {161, 100, &G::mAirforceRotateSpeed}};
  ReadProps<G>(props, kStats, *this);
}

// Planes

Ref<PlayerAirForceController> ShipAirforceManager::CreateAirforce(const std::string& path, int skill) {
  if (mAirforces.size() >= std::size(kInFlight)) return nullptr;
  const auto plane = New<PlayerAirForceController>(*this, mAirforceType);
  mAirforces.push_back(plane);
  SceneObject& model = mCachedAirforceRoot->Adopt(NewPlaneModel(path, mPaint));
  model.position = ParkingPlace(*plane);
  model.SetAngles({-10, 0, 0});
  plane->Init(mController, &model, path);
  if (skill) SkillFactory::CreateSkill(skill, *plane, bRemote);
  plane->MeshComponent()->ActiveAimedCollider(false);
  return plane;
}
void ShipAirforceManager::Paint(const view::PlanePaint& paint) {
  mPaint = paint;
  for (auto& plane : mAirforces)
    for (auto& body : plane->GetTransform()->GetBelow<ModelRenderer>(true)) body->model = view::BuildPlane(paint);
}
glm::vec3 ShipAirforceManager::ParkingPlace(const PlayerAirForceController& plane) const {   // in two rows
  int number = 0;
  while (number < int(mAirforces.size()) && &*mAirforces[number] != &plane) ++number;
  return {number % 2 ? -0.5f : 0.5f, 0.05f, -0.75f * float(number)};
}
int ShipAirforceManager::GetLiveAirforceCount() const {
  return int(std::count_if(mAirforces.begin(), mAirforces.end(), [](auto& plane) { return plane->IsFlying(); }));
}
List<std::uint32_t> ShipAirforceManager::Slots(bool flying) const {
  List<std::uint32_t> slots;
  for (auto& plane : mAirforces)
    if (flying ? plane->IsFlying() : plane->IsCDReady()) slots.push_back(std::uint32_t(plane->RemoteIndex));
  return slots;
}
glm::vec3 ShipAirforceManager::GetBombFireTargetPos() const {
  return Flat(GetPosition() + Normalized(Flat(AheadOf(*mAirforceTarget))) * kAimAhead) - glm::vec3(0, 0.5f, 0);
}

// Flights

void ShipAirforceManager::RemoteSendToServerAirforceTakeOff() {
  const List<std::uint32_t> ready = Slots(false);
  if (bRemote || ready.empty() || std::exchange(bSendToServerTakeOff, true)) return;
  const auto place = GameUtil::ToServerVec3(mCachedAirforceRoot->WorldPosition());
  Send(CM_WARPLANE_TAKEOFF, {.CltTime = float(gClock.seconds),
                             .StartPosition = place,
                             .TargetPosition = place,
                             .Equipslots = ready,
                             .GroupIndex = std::uint32_t(mAirforceType)});
}

void ShipAirforceManager::TriggerAirforce() {
  if (!IsInShip()) return;
  int started = 0;
  for (auto& plane : mAirforces) {
    if (!plane->IsCDReady()) continue;
    plane->StartFly(mAirforceTarget, kInFlight[started] * kFormationScale, kGap * float(started));
    ++started;
  }
  if (!started) return;
  const glm::vec3 place = mCachedAirforceRoot->WorldPosition();
  const float heading = HeadingOf(*mCachedAirforceRoot);
  mAirforceTarget->SetParent(nullptr);
  mAirforceTarget->position = place, mAirforceTarget->scale = glm::vec3(1);
  mAirforceTarget->SetAngles({0, heading, 0});
  mAirforceState = AirforceState_Fly, ++mFlight;
  bBackToShip = mHasReport = false, mControlTime = mRotateAccSpeed = 0, mCachedOffset = {};
  BattleMapController::MapInstance().FollowMark(ChartMark::Fighter, *this, true);
  mController->ABufferManager().ShowOnAircraft();
}

void ShipAirforceManager::AirforceTriggerFire(Callback fire) {
  if (mAirforceState != AirforceState_Fly) return;
  WidenView(true);
  const Callback fireAndLookClosely{
      this, [this, fire] {
        fire();
        GameManager::TimeManager().RegisteTime(kSeesHits, {this, [this] { WidenView(false); }});
      }};
  for (auto& plane : mAirforces)
    if (plane->IsFlying()) plane->TriggerFire(fireAndLookClosely);
}
void ShipAirforceManager::WidenView(bool isWide) {   // whoever is with them sees more of an attack
  const auto camera = CameraSmoothFollow::Running();
  if (!camera || camera->GetTarget() != mAirforceCamTarget) return;
  const bool isFar = GameQuality::HangMuNewFireScene();
  camera->UpdateCameraDamping(kAircraftView.height * (!isWide ? 1
                                                      : isFar ? 7.5f
                                                              : 2.5f),
                              kAircraftView.distance * (!isWide ? 1
                                                        : isFar ? 4.f
                                                                : 2.f));
}

void ShipAirforceManager::AirforceGoBackToShip(bool attach) {
  if (IsInShip()) return;
  if (!bRemote && !bBackToShip)
    Send(CM_WARPLANE_RETURN, {.Equipslots = Slots(true), .GroupIndex = std::uint32_t(mAirforceType)});
  bBackToShip = true, mAirforceState = AirforceState_Back;
  if (attach || GetLiveAirforceCount() == 0) DoAttachBackToShip();
}
void ShipAirforceManager::DoAttachBackToShip() {
  const List<std::uint32_t> home = Slots(true);
  for (auto& plane : mAirforces) plane->EndFly();
  mMark.Hide();
  BattleMapController::MapInstance().FollowMark(ChartMark::Fighter, *this, false);
  mAirforceState = AirforceState_InShip, bBackToShip = bSendToServerTakeOff = mHasReport = false;
  mAirforceTarget->SetParent(mController->GetTransform());
  mAirforceTarget->position = glm::vec3(0), mAirforceTarget->SetAngles(glm::vec3(0));
  mController->ABufferManager().ShowOnAircraft();
  if (!bRemote)
    Send(CM_WARPLANE_LAND,
         {.CltTime = float(gClock.seconds), .Equipslots = home, .GroupIndex = std::uint32_t(mAirforceType)});
}

void ShipAirforceManager::OnOwnerShipDie() {   // nowhere to land
  for (auto& plane : mAirforces)
    if (plane->IsFlying()) plane->OnDie();
  AirforceGoBackToShip(true);
  mCachedAirforceRoot->SetActive(false);   // those on deck go down with her
}
void ShipAirforceManager::OnOwnerShipRelive() {
  mCachedAirforceRoot->SetActive(true);
  for (auto& plane : mAirforces) plane->OnRevive(true, 1);
}
