// Carries a ship along what others report of her.
#include "battle/ships/RemoteShipController.h"

#include "battle/control/MapSetter.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/hud/modes.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/surroundings/ShipSmoke.h"
#include "battle/weapons/traverse.h"
#include "core/assets/resources.h"
#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "core/timers.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "tables/StdBattleCircleEffects.h"
#include "tables/StdWarshipAction.h"
using namespace WARSHIP;

// Network messages only store what they bring, and the frame updates act on it. OnRemoteMove keeps
// the newest report, OnUpdate lets TakeReport turn it into a curve, and FollowReport carries hull
// and guns along that curve. While Controll is set, Steer moves her instead. StandStill drops
// curve and target together, after which she stays put until another report is taken. OnLateUpdate
// then works out from the ship that the camera is about whether she is shown, and whether her
// wreck is marked.
constexpr float kLongestCurve = 1.5f, kPrediction = 0.5f, kPredictionOfAI = 1.5f;   // seconds
constexpr float kJump = 5;       // ship lengths: she isn't carried that far
constexpr float kHurry = 2.5f;   // times her top speed: so fast she catches up with late reports

RemoteShipController::RemoteShipController(const Ref<NetPlayerInfo>& player, Row<StdWarship> ship) {
  CreatePlayer(player, ship);
}

void RemoteShipController::Init(Weak<ShipController> owner, Weak<SceneObject> model, const std::string& path) {
  ShipController::Init(owner, model, path);
  SetMeshComponent(model->Add<RemoteShipMeshVisualComponent>());
  // NetInfo is dereferenced from here on, so she must have been created with one, though
  // CreatePlayer itself also accepts none.
  CreateWeapons(*Player().NetInfo, true);
  CreateStartSkills(*Player().NetInfo);
  // She starts on the layer of the others, whatever her camp; UpdateTeamInfo moves her colliders
  // to the team's layer.
  SetHullLayer(LAYER_PLAYER_OTHER);
  AddWake();
  CreateBuffList(*Player().NetInfo);
}

bool RemoteShipController::IsTeam() const { return GetCamp() == Datas<Arena>().GetMyLoadingCamp(); }

void RemoteShipController::UpdateTeamInfo() {
  const int layer = IsTeam() ? LAYER_PLAYER_TEAM : LAYER_PLAYER_OTHER;
  for (auto& part : {MeshComponent()->GetCachedMeshCollider(), MeshComponent()->GetSubmarineMeshCollider()})
    if (part) part->layer = layer;
}

void RemoteShipController::OnUpdate() {
  if (Controll)
    Steer();
  else {
    // The heads come last because they are drawn to the middle of the hull, which FollowReport has
    // just moved.
    TakeReport();
    FollowReport();
    KeepHeadsOverHull();
  }
}
void RemoteShipController::OnLateUpdate() {
  ShipController::OnLateUpdate();
  UpdateAirGroups();
  UpdateShipWeapons();
  KeepTargetInView();
  UpdateVisible(true);
  UpdateCorpseEffect();
}

// Reports

void RemoteShipController::OnRemoteMove(const ShipMoveRemoteData& report) {
  // A report that hasn't been taken yet is overwritten, so of several in one frame only the last
  // counts.
  if (IsReady())
    mReceived = report;
  else
    StandStill();
}
void RemoteShipController::OnRemoteFireRotate(float heading, float pitch) {
  // FollowReport compares this time with that of the last move report to decide which of the two
  // turns the guns.
  mHeadRotatePackTime = gClock.seconds;
  mRemoteHeadRotate = heading;
  mTargetBatteryPitchFactor = pitch;
  // The pitch is a share of her full range: 0.5 with a range of 100 puts the aim 50 ahead of her
  // middle.
  AimAt(GetCenterPos() + Ahead(heading) * Player().MaxFiringRange() * pitch);
}
void RemoteShipController::SyncPosition() {   // after a pause
  if (!mReceived || !mHasTarget) return;
  // This is the place from the report already taken, and it must be read before StandStill empties
  // the curve. The newer report stays in mReceived, so the next TakeReport measures its gap from
  // here.
  SetPosition(mCurve.Report().CurPosition);
  StandStill();
}

void RemoteShipController::TakeReport() {
  if (!mReceived) return;
  // The exchange empties mReceived, so that each report is taken once.
  const ShipMoveRemoteData report = *std::exchange(mReceived, std::nullopt);
  mHasTarget = true;
  mMovePackTime = gClock.seconds;
  // Without points of its own this start only makes the report known. It is enough when she is
  // already within 0.05 of the reported place.
  mCurve.Start(report);
  // Both places get her own height, so that the gap and the course are level.
  const glm::vec3 place = GetPosition(), now{report.CurPosition.x, place.y, report.CurPosition.z},
                  soon{report.TargetPosition.x, place.y, report.TargetPosition.z};
  const float off = glm::distance(place, now);
  if (off <= 0.05f) return;
  if (off > kJump * GetBodySize()) {
    SetPosition(now);
    // This also clears the mHasTarget set above: after a jump she waits for the next report.
    return StandStill();
  }
  // The time is what she needs to close the gap at the reported speed, with a cap. A gap of 3 at
  // speed 10 gives 0.3 seconds and a way of 3; a gap of 30 gives 1.5 seconds, not 3, and a way of
  // 15. The floor of 0.1 avoids a division by zero for a ship that lies still.
  const float seconds = std::min(off / std::max(report.MoveSpeed, 0.1f), kLongestCurve),
              way = seconds * report.MoveSpeed;
  const glm::vec3 bow = AheadOf(*GetActorBody()) * float(report.Direction()), course = Normalized(soon - place);
  // The end lies beyond the reported place, since she sails on meanwhile. With her at 0, the
  // report at 3 straight ahead and a way of 3, it is 1.5 + 3.6 = 5.1. The inner points, a tenth of
  // the way from either end, make her leave along her bow and arrive along the new course.
  const glm::vec3 end = (place + now) / 2.f + course * way * 1.2f;
  mCurve.Start(report, {place, place + bow * way * 0.1f, end - course * way * 0.1f, end}, seconds);
}

bool RemoteShipController::IsWatched() const { return PlayerShipController::GetActivePlayerController().Get() == this; }

static glm::vec3 Towards(glm::vec3 from, glm::vec3 to, float most) {
  // A target within reach is returned as it is, which also keeps a length of zero out of the
  // division.
  const float length = glm::distance(from, to);
  return length > most ? from + (to - from) * (most / length) : to;
}

void RemoteShipController::FollowReport() {
  if (!IsReady() || !mHasTarget) return;
  const glm::vec3 place = GetPosition();
  // Whatever place is asked for, one frame covers at most 2.5 times her top speed: 0.5 for a speed
  // of 10 and a frame of 0.02 seconds. The rest of the gap is left to the next frames.
  const glm::vec3 next = Towards(place, IsWatched() ? NextWatchedPlace(place) : NextPlace(place),
                                 kHurry * Player().mShipMoveSpeed * gClock.delta);
  const glm::vec4 angles = mCurve.Report().BodyRotation();
  TurnHull(angles.y);
  SetPosition(MapSetter::CheckMapEdge(next));
  if (const auto actions = Player().AniAction)
    DirectPlayShipAction(glm::distance(place, next) < 1e-5f ? actions->Standby : actions->Move);
  const float part = gClock.delta;
  mBatteryPitchFactor = Ease(mBatteryPitchFactor, mTargetBatteryPitchFactor, part);
  // The fire report's time starts at -1, so move reports turn the guns until the first one comes.
  // At equal times the move report wins.
  if (mHeadRotatePackTime > mMovePackTime)
    TurnGuns(mRemoteHeadRotate);
  else if (angles.w > 0)   // 0: the report says nothing of them
    TurnGuns(angles.w);
}

glm::vec3 RemoteShipController::NextPlace(glm::vec3 place) {
  const ShipMoveRemoteData& report = mCurve.Report();
  const float seconds = gClock.delta;
  // A stopped ship goes straight to the reported place, slowed only by the limit in FollowReport.
  // The computer's ships skip this and finish their curve even at speed zero.
  if (report.MoveSpeed <= 1e-5f && !IsAIControl()) {
    mCurMoveSpeed = 0;
    return report.CurPosition;
  }
  // The curve comes first. Once it is done she is carried on by prediction, for 0.5 seconds or for
  // 1.5 if the computer has her.
  if (mCurve.IsInterpMoving())
    mCurve.Step(place, mCurMoveSpeed, seconds, 3);
  else if (mCurve.PredicTime() < (IsAIControl() ? kPredictionOfAI : kPrediction))
    mCurve.PredicMove(place, mCurMoveSpeed, seconds);
  return place;   // without news she holds her place
}

glm::vec3 RemoteShipController::NextWatchedPlace(glm::vec3 place) {
  const ShipMoveRemoteData& report = mCurve.Report();
  const float seconds = gClock.delta, speed = report.MoveSpeed;
  const glm::vec3 now = Flat(report.CurPosition - place), soon = Normalized(Flat(report.TargetPosition - place));
  const float behind = glm::length(now);
  if (speed <= 1e-5f) {
    mPursueSpeed = 0;
    mCurMoveSpeed = 0;
    // When stopped she closes a share of the gap in each frame, 0.04 of a gap of 2 at 0.02
    // seconds, and rests once within 0.5, so that the camera doesn't creep.
    return place + (behind > 0.5f ? soon * behind * seconds : soon * 0.f);
  }
  // She hurries only if the reported place lies ahead on her course and she hasn't reached the
  // reported speed yet.
  const bool mustCatchUp = glm::dot(soon, now) > 0 && mCurMoveSpeed < speed;
  // Each begun twentieth of a second that she lags adds one percent, up to 20. At speed 10 and 2.5
  // behind that is 0.25 * 20 = 5, so a factor of 1.05.
  const float hurry = mustCatchUp ? std::min(std::ceil(behind / speed * 20) / 100 + 1, 1.2f) : 1;
  // The lower bound keeps her from falling further behind while the eased value still climbs.
  mPursueSpeed = std::max(Ease(mPursueSpeed, speed * hurry, seconds), speed);
  mCurMoveSpeed = Ease(mCurMoveSpeed, speed, seconds);
  return place + soon * mPursueSpeed * seconds;
}

void RemoteShipController::TurnHull(float heading) {
  SceneObject& body = *GetActorBody();
  // Only the heading is kept; pitch and roll of the body are set to zero.
  body.SetAngles({0, EaseAngle(body.Angles().y, heading, 3 * gClock.delta), 0});
}
void RemoteShipController::TurnGuns(float heading) {
  SceneObject& head = *MeshComponent()->GetCachedAimedShipHead();
  const glm::vec3 angles = head.Angles();
  head.SetAngles({angles.x, EaseAngle(angles.y, heading, 2 * gClock.delta), angles.z});
}
void RemoteShipController::KeepHeadsOverHull() {
  const glm::vec3 middle = GetCenterPos();
  for (auto& head : {MeshComponent()->GetCachedAimedShipHead(), MeshComponent()->GetCamRotateShipHead()})
    head->SetWorldPosition(Ease(head->WorldPosition(), middle, 10 * gClock.delta));
}

glm::vec3 RemoteShipController::GetAimTargetPosition() const {
  return mHasTarget ? mCurve.Report().TargetPosition : GetPosition();
}
glm::vec3 RemoteShipController::GetViewRotation() const { return MeshComponent()->GetCamRotateShipHead()->Angles(); }
glm::vec3 RemoteShipController::GetFireTargetPos(bool) const {
  if (IsAIControl() && mAITargetPostion) return *mAITargetPostion;
  // The floor of a tenth keeps the target off her own hull when the factor is near zero.
  const float range = Player().MaxFiringRange() * std::max(mBatteryPitchFactor, 0.1f);
  return GetCenterPos() + Ahead(MeshComponent()->GetCachedAimedShipHead()->Angles().y) * range;
}
glm::vec3 RemoteShipController::GetMaxFireTargetPos() const {
  return GetCenterPos() + Ahead(MeshComponent()->GetCachedAimedShipHead()->Angles().y) * Player().MaxFiringRange();
}

// Life and sight

void RemoteShipController::OnDie() {
  // Asked before the base class handles the death, so that a repeated call doesn't register the
  // collapse twice.
  const bool isNew = !IsDie();
  ShipController::OnDie();
  StandStill();
  if (isNew && IsMobaTower())
    GameManager::TimeManager().RegisteTime(IsMobaMainTower() ? 3 : 0, {this, &RemoteShipController::CollapseTower});
}
void RemoteShipController::CollapseTower() {   // her ruin takes her place
  // She may have been revived between the registration and this call.
  if (!IsDie()) return;
  const glm::vec3 place = GetActorBody()->WorldPosition(), angles = GetBodyRotation();
  const bool isMain = IsMobaMainTower();
  const std::string ruin = isMain ? "16004/16004_posun" : "16005/16005";
  // If no model loads, she stays in view as she is, and the effects play all the same.
  if (auto model = ResourceManagerSubsystem::LoadResourceInstance("Models/Ships/HighModuleShips/" + ruin)) {
    mRuin = &Scene().Adopt(std::move(model));
    mRuin->SetWorldPosition(place);
    mRuin->SetAngles(angles);
    GetTransform()->SetActive(false);
  }
  const List<std::string> effects = isMain ? List<std::string>{"YRLA_fx_16004_posun"}
                                           : List<std::string>{"YRLA_fx_16005_posun_bao", "YRLA_fx_16005_posun_yan"};
  for (const std::string& effect : effects) ParticleManager::Spawn(effect, place, Play_Default);
}

// Some players can eat wrecks: those within their sight are marked. An eaten one is gone.
void RemoteShipController::UpdateCorpseEffect() {
  constexpr int kCorpseMark = 30;
  SceneObject& body = *GetActorBody();
  // Being active and being eaten must be opposites, so equal values mean the body has to be
  // switched. This also brings it back when the flag is cleared.
  if (body.IsActive() == HasBeanEatenFlag()) body.SetActive(!HasBeanEatenFlag());
  const auto eater = IsDie() && !HasBeanEatenFlag() ? PlayerShipController::GetActivePlayerController() : nullptr;
  const bool isMarked = eater && eater->ASkillManager().GetSkillByType(ST_EatCorpseSkill) &&
                        glm::distance(GetPosition(), eater->GetDectectionPostion()) <= eater->Player().DetectionRange();
  const auto mark = isMarked ? GetMetaData<StdBattleCircleEffects>(kCorpseMark) : Row<StdBattleCircleEffects>();
  if (mark)
    mCorpseEffect.Keep(mark->Effects, body);
  else
    mCorpseEffect.Hide();
}
void RemoteShipController::OnRevive(bool init, int type) {
  // Undoes CollapseTower before the base class revives her: the ruin goes and her own model is
  // active again.
  Destroy(mRuin);
  GetTransform()->SetActive(true);
  ShipController::OnRevive(init, type);
  StandStill();
  // An enemy starts out hidden, and UpdateVisible then shows her without a fade if she is in
  // sight.
  if (!IsTeam()) SetVisible(false, false);
  UpdateVisible(false);
}
void RemoteShipController::OnAppear() {
  ShipController::OnAppear();
  UpdateVisible(false);
}
void RemoteShipController::ResetCamera() {
  if (!IsTeam()) SetVisible(false, false);
  UpdateVisible(false);
}

void RemoteShipController::OnFireEffect() {
  constexpr double kPause = 5;
  const auto eyes = PlayerShipController::GetActivePlayerController();
  // Only an enemy who isn't detected gives a flash, and at most one in kPause seconds however fast
  // she fires.
  if (IsTeam() || IsUnderDetection() || !eyes || gClock.seconds < mLightAgain) return;
  if (glm::distance(GetPosition(), eyes->GetDectectionPostion()) >= 1.3f * eyes->Player().MaxFiringRange()) return;
  mLightAgain = gClock.seconds + kPause;
  ParticleManager::Spawn("firing_light", GetPosition() + glm::vec3(0, 1.5f, 0));
}

void RemoteShipController::UpdateVisible(bool fadeOut) {
  if (!IsReady() && !IsDie()) return;
  const Sight sight = GetSight();
  // Must be worked out before SetUnderDetection below, as it needs the state of the last frame:
  // the notice is for the moment she is found.
  const bool isFound = sight == Sight::Found, isNews = isFound && !IsUnderDetection() && !IsTeam() && !IsDie();
  if (isNews) PlayerShipController::PlayerAddLocEffectNotify(IsQianTing() ? kSubmarineNotice : kShipInSightNotice);
  SetUnderDetection(isFound);
  // Drawn shows her without counting her as detected. Hidden never fades, even if the caller
  // allows it.
  SetVisible(isFound || sight == Sight::Drawn, fadeOut && sight != Sight::Hidden);
}

// Who only looks on sees what the ship sees that he follows, whichever side she is on.
bool RemoteShipController::IsAlwaysSeenBy(const ShipController& eyes) const {
  return GameWatchController::GetGameWatchController() ? GetCamp() == eyes.GetCamp() : IsTeam() || IsDie();
}

// The player's eyes are those of the ship that the camera is about.
RemoteShipController::Sight RemoteShipController::GetSight() const {
  const auto active = PlayerShipController::GetActivePlayerController();
  // The order of the tests is the rule: kHidden hides even a teammate, while blinded eyes still
  // see their own team.
  if (NetFlagEnable(kHidden) || (active && active->NetFlagEnable(kBlinded) && !IsTeam())) return Sight::Hidden;
  if (!active || IsAlwaysSeenBy(*active)) return Sight::Found;
  const bool isDived = IsShipDivingDown();
  if (IsQianTing() && isDived && NetFlagEnable(kConcealed)) return Sight::Hidden;
  const ShipPlayer& eyes = active->Player();
  const float distance = glm::length(Flat(GetPosition() - active->GetDectectionPostion()));
  // In smoke the answer is final, and neither the ranges nor the campaign rule below are asked.
  // Ships in Enemy_SignBySkill are judged as if there were no smoke.
  if (!eyes.Enemy_SignBySkill.Contains(std::uint32_t(RemoteIndex)) && ShipSmokeEffectManager::IsInShipSmoke(*this))
    return IsSeenInSmoke(*active, distance) ? Sight::Found : Sight::Lost;
  const bool isNear = distance <= (isDived ? eyes.UnderWaterDetectionRange() : eyes.DetectionRange());
  // Shared sight finds a dived ship within the surface range. With ranges of 2 under water and 8
  // above, one at 5 is found only that way.
  if ((isNear && IsVisibleOnMap()) || (IsSharedSight() && isDived && distance < eyes.DetectionRange()))
    return Sight::Found;
  return IsCampaign() ? Sight::Drawn : Sight::Lost;
}
bool RemoteShipController::IsSeenInSmoke(const ShipController& observer, float distance) const {
  const ShipPlayer& eyes = observer.Player();
  // From the aircraft's view nobody is seen in smoke; otherwise any one of the three conditions is
  // enough.
  return !observer.IsCameraAirforceView() &&
         (distance < Player().mSmokeDetectionRange || distance <= eyes.mIgnoreSmokeRange ||
          eyes.SmokeVisibleList.Contains(std::uint32_t(RemoteIndex)));
}
