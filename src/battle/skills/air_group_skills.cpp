// What a press does, how the others hear of it, and how weapons leave the planes.
#include "battle/skills/air_group_skills.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/control/controller_manager.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/FlyBombBullet.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/skill_ids.h"
#include "battle/skills/strike_group_skills.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/scenes/geometry.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;

constexpr float kFirstAttack = 1.5f, kBetweenTries = 1;     // seconds; after take-off
constexpr int kAerialTorpedo = 1002, kAerialBomb = 1003;    // StdBullet
constexpr int kQuickTorpedoes = 2065, kQuickBombs = 2060;   // flags of the ship: planes load in the air
constexpr int kSpecialTorpedoes = 2068, kSpecialBombs = 2067;

// Steps on their way

void AirforceGroupSkillAction::DeclareFields(Fields& fields) {
  fields("BulletGUIDs", BulletGUIDs)("FirePos", FirePos)("FireSkillID", FireSkillID)("PlayerIndex", PlayerIndex)(
      "SkillGroupID", SkillGroupID)("SkillIndex", SkillIndex)("TargetPos", TargetPos)("TorpedoFlyState",
                                                                                      TorpedoFlyState);
}
void AirforceGroupSkillAction::Execute(int) {
  const auto ship = Battle().GetShipController(PlayerIndex);
  if (!ship) return LogWarn(App, "Remote Player[{0}] NOT FOUND", PlayerIndex);
  // An unknown skill, or one that leads no group, gives null here, and the step is dropped without
  // a log entry.
  const auto group = dynamic_cast<TorpedoFlyGroupSkill*>(ship->ASkillManager().GetSkillByID(SkillGroupID).Get());
  if (group) group->ExecuteRemoteAction(*this);
}
const SerializedClass<AirforceGroupSkillAction> kGroupAction;

void TorpedoFlyGroupSkill::Tell(Action::Step step) const {   // the lists have a first entry without a meaning
  Action action;
  action.PlayerIndex = OwnerShip()->RemoteIndex;
  action.SkillGroupID = Id();
  action.TorpedoFlyState = step;
  // ExecuteRemoteAction reads the lists for Drops alone, so these placeholders never reach a
  // plane.
  action.FirePos = action.TargetPos = {glm::vec3(0)};
  action.BulletGUIDs = action.FireSkillID = {0};
  SendToServerProtoAction(std::move(action));
}

void TorpedoFlyGroupSkill::ExecuteRemoteAction(const Action& action) {
  if (!mGroup) return;
  // Drops comes before the test for the main actor, because TellDrops merely sends: the owner's
  // weapons, too, leave the planes when the message arrives here.
  if (action.TorpedoFlyState == Action::Drops) {
    // The four lists are read side by side, so the shortest one sets the limit: sizes of 4, 4, 3
    // and 4 give three drops.
    const std::size_t count = std::min(
        {action.FireSkillID.size(), action.BulletGUIDs.size(), action.FirePos.size(), action.TargetPos.size()});
    // FireSkillID is the index of the plane within the group, as TellDrops wrote it. TargetPos
    // holds a direction, not a point, and becomes FireDir.
    for (std::size_t i = 0; i < count; ++i)
      if (const auto plane = GetSubSkill(action.FireSkillID[i]))
        dynamic_cast<AirforceDropSkill&>(*plane).Drop({action.FirePos[i], action.TargetPos[i], action.BulletGUIDs[i]});
    return;
  }
  if (mGroup->IsMainActor()) return;   // they did it before they told it
  // These cases call the ship and the group directly rather than TakeOff, GoHome or Attack, so a
  // step that was received is not told again. Attacks passes no callback for the same reason: the
  // drops are announced by the owner.
  switch (action.TorpedoFlyState) {
    case Action::TakesOff: return OwnerShip()->AirforceStartFly(mType);
    case Action::FliesHome: return mGroup->AirforceGoBackToShip(false);
    case Action::IsOnDeck: return mGroup->AirforceGoBackToShip(true);
    case Action::Attacks: return mGroup->AirforceTriggerFire({});
  }
}

// The group

void TorpedoFlyGroupSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  WeaponGroupSkill::Init(info, owner, count);
  mGroup = dynamic_cast<ShipController&>(owner).GetAirforceManager(mType);
  if (!mGroup) return;
  // TellDrops pairs member i with plane i, so mMembers has to keep the order of Planes().
  for (auto& plane : mGroup->Planes())
    if (const auto drop = plane->ASkillManager().GetSkillByIndex(0)) {
      drop->SkillOwner = this;
      mMembers.push_back(drop);
    }
}

// A flying plane counts as busy while OtherSkillNotFinish is false; a plane that isn't flying
// never holds the group up.
constexpr auto IsBusy = [](auto& plane) { return plane->IsFlying() && !plane->OtherSkillNotFinish; };
bool TorpedoFlyGroupSkill::IsReady() const {
  // Other clients replay what the owner has decided, so their own state must not refuse it.
  if (IsRemote()) return true;
  if (!mGroup || !Owner()->IsReady() || mGroup->GetAirforceState() == AirforceState_Back) return false;
  // On deck two things count: the ship lets this type start, and at least one plane is loaded.
  if (mGroup->IsInShip()) return OwnerShip()->CanTypedAirforceTrigger(*mGroup) && IsAnyReady(mMembers);
  if (mGroup->IsDropping() || std::ranges::any_of(mGroup->Planes(), IsBusy)) return false;
  if (!bGobackShip && OwnerShip()->IsCameraLookAtShip()) return false;   // he has to see where they drop
  // Flying home needs neither loaded planes nor attacks left; an attack needs both.
  return bGobackShip || (mCanAttackCount > 0 && IsAnyReady(mMembers));
}
std::string TorpedoFlyGroupSkill::WhatIsMissing() const {
  // The hints follow the refusals in IsReady. The order matters where several apply: flying home
  // comes first, then the camera, then the manoeuvre.
  const bool isUp = !IsRemote() && mGroup && !mGroup->IsInShip();
  if (isUp && mGroup->GetAirforceState() == AirforceState_Back) return Localise("ID_Guns_FlyingHome");
  if (isUp && !bGobackShip && OwnerShip()->IsCameraLookAtShip()) return Localise("ID_Guns_OnBoard");
  if (isUp && (mGroup->IsDropping() || std::ranges::any_of(mGroup->Planes(), IsBusy)))
    return Localise("ID_Guns_Manoeuvring");
  // Loaded planes that the ship still holds on deck are waiting for the other group, so the hint
  // depends on what that group has to do next: return if it has dropped, otherwise drop.
  const bool isKept = mGroup && mGroup->IsInShip() && IsAnyReady(mMembers);
  if (!isKept || OwnerShip()->CanTypedAirforceTrigger(*mGroup)) return "";
  const auto others =
      OwnerShip()->ASkillManager().GetSkillByID(mType == TorpedoAirforce ? SkillId::Bombers : SkillId::TorpedoPlanes);
  const auto* group = dynamic_cast<const TorpedoFlyGroupSkill*>(others.Get());
  return Localise(group && group->bGobackShip ? "ID_Guns_OthersReturnFirst" : "ID_Guns_OthersDropFirst");
}
bool TorpedoFlyGroupSkill::MayAttack() const {
  // With a take-off at 10.0 the first attack is possible just after 11.5. bHaveAttack bars a
  // second one until TellDrops has cleared it.
  return !bHaveAttack && mCanAttackCount > 0 && gClock.seconds - mTookOff > kFirstAttack;
}

// From the ship and the fighters the camera comes to them first. Whoever has only just come there meant that, too: the
// button said so when his finger began to move.
bool TorpedoFlyGroupSkill::TakesCamera() {
  constexpr double kArrives = 0.7;   // seconds
  const auto player = dynamic_cast<PlayerShipController*>(OwnerShip().Get());
  // The order to fly home needs no view of the planes, so it passes straight through. mGroup is
  // used without a test here; OnTriggerSkill has made it.
  if (!player || bGobackShip || mGroup->GetAirforceState() != AirforceState_Fly) return false;
  // UpdateSkill renews mWasAway while the camera is elsewhere. If that was last at 20.0, a press
  // at 20.5 is swallowed and one at 20.8 goes through.
  if (player->IsCameraAirforceView() && !player->IsCameraLookAtFighter()) return gClock.seconds - mWasAway < kArrives;
  // Shortly after take-off the camera stays where it is, but the press is still used up.
  if (gClock.seconds - mTookOff > kFirstAttack) player->SwitchAirforceCamera(*mGroup);
  return true;
}
bool TorpedoFlyGroupSkill::IsAnyoneNear() const {
  constexpr float kNear = 120;   // units
  return std::ranges::any_of(Battle().GetEnemyControllers(), [&](const Weak<ShipController>& ship) {
    // Height is left out, so planes far above a ship still count as near it.
    return ship && !ship->IsDie() && glm::distance(Flat(ship->GetPosition()), Flat(mGroup->GetPosition())) < kNear;
  });
}
bool TorpedoFlyGroupSkill::OnTriggerSkill(bool) {
  // TakesCamera has to come before CanTrigger: with the camera on the ship IsReady refuses, and
  // the press that should bring the camera over would be lost.
  if (!mGroup || TakesCamera() || !CanTrigger()) return false;
  if (mGroup->IsInShip()) {
    // This only asks. The planes start when TakeOff is called, so the state of the group doesn't
    // change here.
    mGroup->RemoteSendToServerAirforceTakeOff();
    return true;
  }
  if (bGobackShip) {
    Restart();
    GoHome(false);
    return true;
  }
  if (gClock.seconds - mWaitingTime < kBetweenTries) return false;
  // Noted before MayAttack, so a refused try also costs the full second.
  mWaitingTime = gClock.seconds;
  if (!MayAttack()) return false;
  // Just a hint; the attack goes ahead even with nobody near.
  if (!IsAnyoneNear()) OnAskedByPlayer(SkillName(), Localise("ID_Guns_NobodyNear"));
  Restart();
  Attack();
  return true;
}

void TorpedoFlyGroupSkill::TakeOff() {
  // The ship may have sunk or the planes may have left between the request and this call.
  if (!mGroup || !mGroup->IsInShip() || OwnerShip()->IsDie()) return;
  OwnerShip()->AirforceStartFly(mType);
  // Arms the watch in UpdateSkill for the loss of the whole group, once for each take-off.
  bCheckAllDie = true;
  bGobackShip = bHaveAttack = false;
  mTookOff = gClock.seconds;
  OnNewToPlayer(SkillName(), Localise("ID_Guns_HomeAfterDrop"));
  Tell(Action::TakesOff);
  if (const auto formation = Owner()->ASkillManager().GetSkillByType<HangMuChangeQueueSkill>())
    formation->OtherSkillFire();
}
void TorpedoFlyGroupSkill::Attack() {
  // Must be set before the planes are sent down, since TellDrops does nothing without it.
  // mCanAttackCount isn't lowered here; it changes through UpdateCanAttackCount.
  bHaveAttack = true;
  Tell(Action::Attacks);
  const float now = float(gClock.seconds);
  Send(CM_WARPLANE_BOMB_RUN, {.CltTime = now, .GroupIndex = std::uint32_t(mType)});
  mGroup->AirforceTriggerFire({this, &TorpedoFlyGroupSkill::TellDrops});   // the first one that is low gives the sign
  Send(CM_WARPLANE_ATTACK_COUNT, {.CltTime = now, .GroupIndex = std::uint32_t(mType)});
}
void TorpedoFlyGroupSkill::TellDrops() {
  // Only the first sign of an attack passes; a further one finds the flag cleared and can't drop
  // the weapons twice.
  if (!std::exchange(bHaveAttack, false)) return;
  bGobackShip = true;
  Action action;
  action.PlayerIndex = OwnerShip()->RemoteIndex;
  action.SkillGroupID = Id();
  action.TorpedoFlyState = Action::Drops;
  const bool isMirrored = mGroup->GetAirforceQueueType() == AirforceQueueType::QueueChange;
  for (int i = GetSubSkillCount(); i-- > 0;) {
    // Planes that are lost, on deck or not loaded are left out, so the lists may be shorter than
    // the group.
    if (!mMembers[i] || !mMembers[i]->CanTrigger()) continue;
    const PlayerAirForceController& plane = *mGroup->Planes()[i];
    // The fan spreads the tracks: with an angle of 4, FanOf values of -1, 0 and 1 give -4, 0 and
    // 4. The changed formation uses its own angle.
    const float angle = (isMirrored ? plane.TorpedoReverseAngle : plane.TorpedoAngle) * mGroup->FanOf(i);
    // Swapping x and z and negating one gives the level direction across the way: (0, 0, 1) turns
    // into (1, 0, 0).
    const glm::vec3 way = plane.GetFireDirection(), right{way.z, 0, -way.x};
    action.FireSkillID.push_back(i);
    action.FirePos.push_back(plane.GetPosition() + right * mGroup->TorpedoAirRotateOffset());
    action.TargetPos.push_back(Ahead(HeadingOf(way) + angle));
    // The number is drawn once here and sent along, so the same weapon has the same number on
    // every client and ReplaySalvo can recognise it.
    action.BulletGUIDs.push_back(std::int32_t(BulletBase::NewBulletGUID()));
  }
  SendToServerProtoAction(std::move(action));
  // Has to follow the line that sets bGobackShip, because it clears that flag again: with this
  // ship flag the next press attacks instead of sending them home.
  if (OwnerShip()->NetFlagEnable(mType == TorpedoAirforce ? kQuickTorpedoes : kQuickBombs)) ReloadSkill();
}
void TorpedoFlyGroupSkill::ReloadSkill() {
  if (mGroup) mGroup->SetAirforceReload();
  bGobackShip = bHaveAttack = false;
}

void TorpedoFlyGroupSkill::Rearm() {
  ReloadSkill();
  // ReloadSkill above resets the group alone. Each plane also needs its weapon back and its
  // waiting time removed before IsAnyReady can count it.
  for (auto& member : mMembers)
    if (member) {
      member->ReloadSkill();
      member->ClearSkillCD();
    }
}

void TorpedoFlyGroupSkill::GoHome(bool atOnce) {
  // Sent before the call whose callback tells IsOnDeck, so the two steps leave in the right order.
  Tell(Action::FliesHome);
  mGroup->AirforceGoBackToShip(atOnce, {this, [this] {
                                          bGobackShip = false;
                                          // Other clients answer IsOnDeck by putting the planes on
                                          // deck at once, which brings stragglers there into line
                                          // with the owner's group.
                                          if (!IsRemote()) Tell(Action::IsOnDeck);
                                        }});
}
void TorpedoFlyGroupSkill::UpdateSkill() {
  WeaponGroupSkill::UpdateSkill();
  const auto player = dynamic_cast<PlayerShipController*>(OwnerShip().Get());
  // Stands before the early return, so the time is kept while the planes are on deck as well.
  if (player && (!player->IsCameraAirforceView() || player->IsCameraLookAtFighter())) mWasAway = gClock.seconds;
  if (IsRemote() || !mGroup || !bCheckAllDie || mGroup->IsInShip() || mGroup->GetLiveAirforceCount()) return;
  // Cleared first, so the loss is handled once and not in each update.
  bCheckAllDie = false;
  if (!mGroup->TakeSelfBomb()) GameManager::HandleMessage(MsgType_Arena, MsgCmd_AllAirforceDie);
  // No plane is left to fly back, so the group is put on deck directly; otherwise it would never
  // count as in the ship again.
  GoHome(true);
}

float TorpedoFlyGroupSkill::Numberator() const {
  return mGroup && !mGroup->IsInShip() ? SkillBase::Numberator() : WeaponGroupSkill::Numberator();
}
float TorpedoFlyGroupSkill::Denominator() const {
  return mGroup && !mGroup->IsInShip() ? SkillBase::Denominator() : WeaponGroupSkill::Denominator();
}
float TorpedoFlyGroupSkill::NumeratorPercent() const {
  return mGroup && !mGroup->IsInShip() ? SkillBase::NumeratorPercent() : WeaponGroupSkill::NumeratorPercent();
}
auto TorpedoFlyGroupSkill::NextStep() const -> Next {
  if (!mGroup || mGroup->IsInShip()) return Next::TakeOff;
  // For the first 1.5 seconds in the air the button keeps the take-off text, as an attack would
  // still be refused.
  return bGobackShip ? Next::GoHome : gClock.seconds - mTookOff > kFirstAttack ? Next::Attack : Next::TakeOff;
}
bool TorpedoFlyGroupSkill::ShowsOtherWeapons() const {
  constexpr int kSpecial = 2062;   // flag of the ship
  // One return for two cases: without a group it gives false, with the ship's flag true.
  if (!mGroup || OwnerShip()->NetFlagEnable(kSpecial)) return bool(mGroup);
  const auto flown = CurrentStrikeGroup(*OwnerShip());
  // True while the other group is up and this one waits on deck; then it shows its own weapons.
  const bool isOtherFlown = flown && flown.Get() != mGroup.Get() && mGroup->IsInShip();
  return mGroup->AirforceSkillChangeStatusUI() && !isOtherFlown;
}
Row<StdSkill> TorpedoFlyGroupSkill::Texts() const {   // with other weapons aboard those of the other group
  if (!mGroup || !mGroup->AirforceSkillChangeStatusUI()) return SkillInfo();
  return GetMetaData<StdSkill>(mType == TorpedoAirforce ? SkillId::Bombers : SkillId::TorpedoPlanes);
}
std::string TorpedoFlyGroupSkill::SkillName() const {
  const Row<StdSkill> row = Texts();
  if (!row) return "";
  return NextStep() == Next::TakeOff ? row->name : NextStep() == Next::Attack ? row->name1 : row->name2;
}
std::string TorpedoFlyGroupSkill::SkillIcon() const {
  const Row<StdSkill> row = Texts();
  if (!row) return "";
  return NextStep() == Next::TakeOff ? row->icon : NextStep() == Next::Attack ? row->icon1 : row->icon2;
}

// One plane

PlayerAirForceController& AirforceDropSkill::Plane() const { return dynamic_cast<PlayerAirForceController&>(*Owner()); }
// Asks the base class for the wait, because the override below gives the time to a new plane once
// this one is lost.
bool AirforceDropSkill::IsReady() const { return WeaponSkill::Numberator() <= 0 && Count != 0 && !Plane().IsDie(); }
bool AirforceDropSkill::CanTrigger() const { return Plane().IsFlying() && WeaponSkill::CanTrigger(); }
bool AirforceDropSkill::IsBroken() const { return Plane().IsDie() || WeaponSkill::IsBroken(); }
float AirforceDropSkill::Numberator() const {
  return Plane().IsDie() ? std::max(Plane().ReliveTime(), 0.f) : WeaponSkill::Numberator();
}
float AirforceDropSkill::Denominator() const { return Plane().IsDie() ? Plane().ReliveCD : WeaponSkill::Denominator(); }
float AirforceDropSkill::NumeratorPercent() const {
  // With 3 of 12 seconds left this gives 0.75. The floor of 0.1 avoids a division by zero, and the
  // cap keeps the result from going below 0.
  return Plane().IsDie() ? 1 - std::min(Numberator() / std::max(Plane().ReliveCD, 0.1f), 1.f)
                         : WeaponSkill::NumeratorPercent();
}
bool AirforceDropSkill::ShowHP() const { return Plane().IsMainActor() && Plane().IsFlying(); }
float AirforceDropSkill::HpAmount() const { return Plane().HpAmount(); }
bool AirforceDropSkill::HasOtherWeapons() const { return Plane().Group().AirforceSkillChangeStatusUI(); }

void AirforceDropSkill::UpdateSkill() {
  // While nothing is loaded the start of the wait moves along with the clock, so loading begins
  // when ReloadSkill sets Count to 1 and time spent empty isn't credited.
  if (Count == 0) mTriggerSkillTime = gClock.seconds;   // it loads on deck
  WeaponSkill::UpdateSkill();
}
void AirforceDropSkill::LoadSpecial() {
  const auto ship = OwnerShip();
  const bool isTorpedoPlane = Plane().GetAirforceType() == TorpedoAirforce;
  const bool isSpecial =
      !Plane().Group().IsInShip() && ship->NetFlagEnable(isTorpedoPlane ? kSpecialTorpedoes : kSpecialBombs);
  // Unequal means the plane carries its usual kind reversed or not: a torpedo plane drops
  // torpedoes unless the weapons are exchanged, a bomber only if they are.
  const bool dropsTorpedoes = isTorpedoPlane != Plane().Group().AirforceSkillChangeStatusUI();
  SetBulletUIEffect(!isSpecial ? "" : dropsTorpedoes ? "YRLA_ui_MissileBullet_6" : "YRLA_ui_MissileBullet_5");
}

Row<StdBullet> AirforceDropSkill::GetReplaceSkinBatteryBulletInfo() const {
  return Plane().GetAirforceType() == TorpedoAirforce ? OwnerShip()->PaintedBullet(Ship_Weapon_Torpedo)
                                                      : Row<StdBullet>();
}

void AirforceDropSkill::Drop(const AirforceSkillAction& action) {
  // OnFire takes place, direction and number from mDrop, so it must be stored before the trigger.
  mDrop = action;
  OnTriggerSkill(false);
  const bool isTorpedoPlane = Plane().GetAirforceType() == TorpedoAirforce;
  // With this flag the plane is loaded again in the air; TellDrops does the same for the group.
  if (!Plane().IsDie() && OwnerShip()->NetFlagEnable(isTorpedoPlane ? kQuickTorpedoes : kQuickBombs)) ReloadSkill();
}
// The server's news of a drop comes after the group's own, but for those that the computer flies: they dip only now.
void AirforceDropSkill::ReplaySalvo(const TSM_ATTACK& msg) {
  for (auto& shell : msg.Shells) {
    const int id = int(shell->UID);
    // Skips a shell this plane dropped last, one whose number is already in flight, and one
    // without a starting point. That keeps a drop already shown from appearing twice.
    if (id == mDrop.BulletGUID || BulletManager::GetBulletByGuid(id) || !shell->StartPosition) continue;
    mRemoteTime = msg.time;
    Plane().TriggerFire({});
    const glm::vec3 from = GameUtil::ToEngineVec3(*shell->StartPosition),
                    way = shell->AttackPosition ? Flat(GameUtil::ToEngineVec3(*shell->AttackPosition) - from)
                                                : glm::vec3(0);
    // OnFire reports a bomber's start as its target too, so the way has length 0 and the plane's
    // own direction serves instead. A torpedo from (0, 50, 0) to (0, 0, 400) gives (0, 0, 1).
    Drop({from, glm::length(way) > 1 ? Normalized(way) : Plane().GetFireDirection(), id});
  }
}

void AirforceDropSkill::OnFire() {
  const PlayerAirForceController& plane = Plane();
  const bool isTorpedoPlane = plane.GetAirforceType() == TorpedoAirforce,
             dropsTorpedo = isTorpedoPlane != plane.Group().AirforceSkillChangeAttackStatus();
  // A torpedo runs straight along the direction that was sent, to the end of its range; a bomb
  // goes to the plane's own target point.
  const glm::vec3 from = mDrop.FirePos,
                  aim = dropsTorpedo ? from + mDrop.FireDir * plane.TorpedoMaxRadius : plane.GetFireTargetPos();
  if (!IsRemote())   // where bombers drop, and where a torpedo bomber's run ends, whatever they carry
    SendFire({ShellInfo{.UID = std::uint32_t(mDrop.BulletGUID),
                        .StartPosition = GameUtil::ToServerVec3(from),
                        .AttackPosition = GameUtil::ToServerVec3(
                            isTorpedoPlane ? from + mDrop.FireDir * plane.TorpedoMaxRadius : from)}});
  // Equal means the plane drops its own kind, described by its skill. Otherwise a torpedo plane
  // takes the row for aerial bombs and a bomber the one for aerial torpedoes.
  const auto weapon = BulletManager::Spawn(dropsTorpedo == isTorpedoPlane
                                               ? BulletInfo()
                                               : GetMetaData<StdBullet>(dropsTorpedo ? kAerialTorpedo : kAerialBomb),
                                           mDrop.BulletGUID);
  if (!weapon) return;
  weapon->mSlotID = plane.RemoteIndex;
  weapon->bRemote = IsRemote();
  weapon->mRemoteTime = mRemoteTime;
  weapon->mMaxRadius = dropsTorpedo ? plane.TorpedoMaxRadius : plane.BombRange;
  // Only this kind of bomb has an ellipse to scatter in, and like the other fields it is set
  // before Fire.
  if (const auto bomb = dynamic_cast<FlyBombBullet*>(weapon.Get()))
    bomb->SetRadiusParamXZ(plane.EllipseRangeMin, plane.EllipseRangeMax);
  weapon->Fire(OwnerShip(), dropsTorpedo ? plane.TorpedoSpeed : plane.BombSpeed, from, aim);
}

// Both kinds of plane share AirforceDropSkill, which asks the plane for its type; the groups
// differ by the type given to their constructor.
const SkillKind kTorpedoPlaneGroup{ST_TorpedoFlyGroupSkill, &NewSkill<TorpedoFlyGroupSkill>},
    kBomberGroup{ST_BomberFlyGroupSkill, &NewSkill<BomberFlyGroupSkill>},
    kTorpedoDrop{ST_TorpedoFlySkill, &NewSkill<AirforceDropSkill>},
    kBombDrop{ST_BomberFlySkill, &NewSkill<AirforceDropSkill>};
