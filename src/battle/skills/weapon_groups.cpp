// Which weapons a button fires, and when.
#include "battle/skills/weapon_groups.h"

#include "battle/control/battle_events.h"
#include "battle/control/fight_flags.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/missile_skills.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/ShipTorpedo.h"
#include "core/device/game_quality.h"
#include "data/global/player/battle_totals.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/WARSHIP.h"
#include "tables/StdSkill.h"

// Lets one button fire several weapons: a group collects the first skill of the ship's weapons of
// one kind and leaves the shooting to those skills. A press comes to OnTriggerSkill, which asks
// CanTrigger and then calls the group's OnFire; if that reports a shot, a use is taken off Count.
// The groups differ in when they are ready and how many weapons one press fires. Torpedoes and
// missiles may spend a press on arming first. UpdateSkill does what depends on time: it notices
// that the button was let go, carries a volley on and disarms what waited too long.
static const ShipController& ShipOf(const SkillBase& skill) {
  return dynamic_cast<const ShipController&>(*skill.Owner());
}

void WeaponGroupSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  SkillBase::Init(info, owner, count);
  if (mWeapons) mMembers = SkillsOf((ShipOf(*this).*mWeapons)());
}
WeaponGroupSkill::Members WeaponGroupSkill::SkillsOf(const auto& weapons) {
  Members members;
  for (auto& weapon : weapons) {
    const Weak<SkillBase> skill = weapon->ASkillManager().GetSkillByIndex(0);
    // A weapon without a skill is left out, so an index into the members need not be the weapon's
    // index on the ship.
    if (!skill) continue;
    // The last group to collect a weapon stays its SkillOwner. This matters for the secondary
    // guns, which two kinds of group collect.
    skill->SkillOwner = this;
    members.push_back(skill);
  }
  return members;
}
Weak<SkillBase> WeaponGroupSkill::GetSubSkill(int index) {
  return index >= 0 && index < GetSubSkillCount() ? mMembers[index] : nullptr;
}

bool WeaponGroupSkill::IsNotUse() const {
  const ActorController& ship = *Owner();
  // A group whose off is 0 can't be switched off by a flag. For the others, either the group's own
  // never flag or kAlwaysFires outweighs it.
  return mOff.off && ship.NetFlagEnable(mOff.off) && !ship.NetFlagEnable(mOff.never) &&
         !ship.NetFlagEnable(kAlwaysFires);
}
bool WeaponGroupSkill::IsAnyReady(const Members& members) {
  return std::any_of(members.begin(), members.end(), [](auto& one) { return one && one->IsReady(); });
}
bool WeaponGroupSkill::CanAnyTrigger(const Members& members) {
  return std::any_of(members.begin(), members.end(), [](auto& one) { return one && one->CanTrigger(); });
}
bool WeaponGroupSkill::IsReady() const { return Owner()->IsReady() && IsAnyReady(mMembers); }
bool WeaponGroupSkill::IsLoadedInVain() const {
  // The ship is ready, nothing is silenced and no wait is left, yet the group isn't ready. So
  // something other than loading holds the weapons back, which is what the WhatIsMissing methods
  // go on to name.
  return Owner()->IsReady() && !IsReady() && !IsBroken() && Numberator() <= 0;
}
bool WeaponGroupSkill::CanTrigger() const {
  // A remote press skips all the tests. For others a Count of 0 blocks, while a negative one never
  // does: ResetSkill only takes it further below 0.
  return IsRemote() || (IsReady() && Count != 0 && CurCD() >= SkillCD() && !IsBroken() && SkillsCanTrigger());
}

void WeaponGroupSkill::WaitForNextPress() {
  SetCommonCD(0);
  // A button that is still held would otherwise arm the weapons and fire them in one press.
  // UpdateSkill clears the mark once bPressed is false.
  mIsSamePress = true;
}
void WeaponGroupSkill::UpdateSkill() {
  SkillBase::UpdateSkill();
  mIsSamePress = mIsSamePress && bPressed;
}
bool WeaponGroupSkill::OnTriggerSkill(bool) {
  if (mIsSamePress || !CanTrigger()) return false;
  // This comes before OnFire, so that the SetCommonCD(0) in WaitForNextPress has the last word.
  // The method returns true even if OnFire merely armed the weapons, but a use is counted only
  // when something was fired.
  Restart();
  if (OnFire()) ResetSkill();
  return true;
}
void WeaponGroupSkill::ResetSkill() {
  SkillBase::ResetSkill();
  --Count;
}
bool WeaponGroupSkill::FireFirst(const Members& members) {
  // The members are tried in the order of the list. One that can't trigger is passed over, so
  // further presses reach the weapons behind those that have just fired.
  for (auto& member : members)
    if (member && member->CanTrigger()) {
      FireOne(*member);
      return true;
    }
  return false;
}
void WeaponGroupSkill::FireOne(SkillBase& member) {
  // The mark is handed on before the trigger, because the member's skill must already know whether
  // it repeats a remote shot.
  member.SetRemote(IsRemote());
  member.OnTriggerSkill(false);
  Owner()->OnTriggerSkill(member);
}

static bool MayBear(const SkillBase& weapon) {   // where the player aims, once it has turned
  const auto gun = dynamic_cast<const PlayerShipMainBattery*>(weapon.Owner().Get());
  const auto tubes = dynamic_cast<const ShipTorpedo*>(weapon.Owner().Get());
  // A weapon that is neither gun nor torpedo tube counts as one that bears.
  return gun ? !gun->IsBroken() && gun->CanBear() : !tubes || tubes->CanFire();
}
const SkillBase* WeaponGroupSkill::Soonest() const {   // one that is loaded but can't bear comes last
  // Pairs are compared by their first part, and false comes before true. A gun that is loaded but
  // can't bear gives (true, 0), one that bears and needs 4 seconds gives (false, 4): the second is
  // chosen, and the button shows 4.
  const auto wait = [](auto& one) { return std::pair(!MayBear(*one), one->Numberator()); };
  return mMembers.empty() ? nullptr : std::ranges::min_element(mMembers, {}, wait)->Get();
}
// A group without members shows no wait and a full share, as if it were loaded.
float WeaponGroupSkill::Numberator() const { return Soonest() ? Soonest()->Numberator() : 0; }
float WeaponGroupSkill::Denominator() const { return Soonest() ? Soonest()->Denominator() : 0; }
float WeaponGroupSkill::NumeratorPercent() const { return Soonest() ? Soonest()->NumeratorPercent() : 1; }

// Main guns

MissileGroupSkill::MissileGroupSkill()
    : WeaponGroupSkill({kMainGunsOff, kMainGunsNeverOff}, &ShipController::MainBatterys) {}
void MissileGroupSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  WeaponGroupSkill::Init(info, owner, count);
  mBatteryViceSkills = SkillsOf(ShipOf(*this).ViceMainBatterys());
}
void MissileGroupSkill::SetRemote(bool remote) {
  WeaponGroupSkill::SetRemote(remote);
  for (auto& member : mBatteryViceSkills) member->SetRemote(remote);
}
bool MissileGroupSkill::FiresViceGuns() const {
  const ShipPlayer& player = ShipOf(*this).Player();
  // The range is inclusive: a target exactly at mMaxViceFiringRange is still fired at.
  return player.ChangeMainVice && player.CurFiringRange() <= player.mMaxViceFiringRange;
}
bool MissileGroupSkill::IsReady() const {
  return Owner()->IsReady() && (IsAnyReady(mMembers) || (FiresViceGuns() && IsAnyReady(mBatteryViceSkills)));
}
std::string MissileGroupSkill::WhatIsMissing() const {
  // The test for members must stand here, since Soonest() is null without them and is followed in
  // the last line.
  if (mMembers.empty() || !IsLoadedInVain()) return "";
  const ShipController& ship = ShipOf(*this);
  if (ship.IsQianTing() && ship.GetIsRealDivingDown()) return Localise("ID_Guns_UnderWater");
  if (ship.IsHangMu() && ship.IsCameraAirforceView()) return Localise("ID_Guns_InTheAir");
  return Localise(MayBear(*Soonest()) ? "ID_Guns_Turning" : "ID_Guns_NotAbeam");
}
bool MissileGroupSkill::SkillsCanTrigger() const {
  return CanAnyTrigger(mMembers) || (FiresViceGuns() && CanAnyTrigger(mBatteryViceSkills));
}
bool MissileGroupSkill::OnFire() {
  const bool hasFired = FireFirst(mMembers);
  // FireFirst stands before hasFired on purpose: the other way round, a main gun's shot would end
  // the expression and the secondary guns would stay silent. One press thus fires up to one of
  // each.
  return (FiresViceGuns() && FireFirst(mBatteryViceSkills)) || hasFired;
}
void MissileGroupSkill::UpdateSkill() {
  WeaponGroupSkill::UpdateSkill();
  // A volley ends here, once no gun is ready. A shot that is refused because CurCD() is still
  // short leaves it running, and it is tried again at the next update.
  mIsVolley = mIsVolley && IsReady();
  if (mIsVolley) OnTriggerSkill(true);
}
// Beginners fire one turret and wonder about the others.
static void TellOfHolding(const SkillBase& guns) {
  constexpr int kFirstBattles = 3;
  if (Datas<BattleTotals>().GetTotal(WARSHIP::E_TOTAL_TYPE_Global, 0) <= kFirstBattles)
    OnNewToPlayer(guns.SkillName(), Localise("ID_Guns_HoldToFire"));
}
bool MissileGroupSkill::OnTriggerSkill(bool all) {
  if (!WeaponGroupSkill::OnTriggerSkill(all)) return false;
  mIsVolley = !IsRemote() && GameQuality::VolleyFire();
  // The hint is worth giving only while another gun is ready, as holding the button would do
  // nothing more for a ship with a single loaded one.
  if (!mIsVolley && Owner()->IsMainActor() && IsReady()) TellOfHolding(*this);
  onDeleteGuideStep();
  return true;
}

// Secondary guns

MissileViceGroupSkill::MissileViceGroupSkill() : WeaponGroupSkill({}, &ShipController::ViceMainBatterys) {}
bool MissileViceGroupSkill::IsReady() const {
  const ShipPlayer& player = ShipOf(*this).Player();
  return !LimitFire() && SetUpCCD() <= 0 && player.CurFiringRange() <= player.mMaxViceFiringRange &&
         WeaponGroupSkill::IsReady();
}
bool MissileViceGroupSkill::OnTriggerSkill(bool all) {
  // Full rage is needed for both ways below. The evolved skill takes the place of the guns, and as
  // false is returned before the group's own trigger, no use is taken off Count.
  if (!IsAngerFull()) return false;
  if (CanEvoSkill && OpenSkillEvo) {
    OnFireEvolutionSkill();
    return false;
  }
  return WeaponGroupSkill::OnTriggerSkill(all);
}

// Against aircraft

AntiAircraftGunGroupSkill::AntiAircraftGunGroupSkill() : WeaponGroupSkill({}, &ShipController::AntiaircraftGuns) {}
bool AntiAircraftGunGroupSkill::IsReady() const { return !LimitFire() && WeaponGroupSkill::IsReady(); }
bool AntiAircraftGunGroupSkill::CanTrigger() const {
  // Unlike the general test, this one leaves out CurCD(), so the group's own wait doesn't hold
  // these guns back.
  return IsRemote() || (IsReady() && Count != 0 && !IsBroken() && SkillsCanTrigger());
}
bool AntiAircraftGunGroupSkill::OnFire() {
  // All guns that can fire do so at one press, where FireFirst would stop after one. The result is
  // true in any case, so the press costs a use.
  for (auto& member : mMembers)
    if (member && member->CanTrigger()) FireOne(*member);
  return true;
}

// Torpedoes

constexpr float kFirstLook = 10, kAfterShot = 5, kWhenEmpty = 2;   // seconds that the courses stay in sight

TorpedoGroupSkill::TorpedoGroupSkill()
    : WeaponGroupSkill({kTorpedoesOff, kTorpedoesNeverOff}, &ShipController::Torpedos) {}
std::string TorpedoGroupSkill::SkillName() const { return IsArmed() ? SkillInfo()->name1 : SkillInfo()->name; }

std::string TorpedoGroupSkill::WhatIsMissing() const {
  if (!IsHeldUp()) return "";
  if (!OwnerShip()->IsQianTing()) return Localise("ID_Torpedo_NotAbeam");
  // Tells whether some tube with no wait left lies at the given end. If loaded ones lie at the
  // stern alone, the answer becomes ID_Torpedo_NotAstern; if at both ends,
  // ID_Torpedo_NotAheadOrAstern.
  const auto isLoaded = [&](bool (ShipTorpedo::*isThere)() const) {
    return std::ranges::any_of(mMembers, [&](auto& skill) {
      const auto tube = skill && skill->Numberator() <= 0 ? dynamic_cast<ShipTorpedo*>(skill->Owner().Get()) : nullptr;
      return tube && (tube->*isThere)();
    });
  };
  if (!isLoaded(&ShipTorpedo::IsAtStern)) return Localise("ID_Torpedo_NotAhead");
  return Localise(isLoaded(&ShipTorpedo::IsAtBow) ? "ID_Torpedo_NotAheadOrAstern" : "ID_Torpedo_NotAstern");
}

void TorpedoGroupSkill::SetArmed(bool isArmed) {
  bReadyToTorpedo = isArmed;
  // TriggerTorpedoIndicator isn't told which state is wanted, so it is called only when the
  // indicator disagrees with isArmed.
  if (OwnerShip()->IsShowTorpedoIndicator() != isArmed) OwnerShip()->TriggerTorpedoIndicator();
}
void TorpedoGroupSkill::ArmFor(float seconds) { mArmedUntil = gClock.seconds + seconds; }
void TorpedoGroupSkill::UpdateSkill() {
  WeaponGroupSkill::UpdateSkill();
  // While this step of the guide answers true, the torpedoes stay armed beyond their time.
  if (onDeleteBoolGuideStep && onDeleteBoolGuideStep()) return;
  if (bReadyToTorpedo && gClock.seconds > mArmedUntil) {
    // It is noted that torpedoes could still have been fired when the time ran out. The next press
    // that arms them reads this and gives the hint through OnAskedByPlayer instead of
    // OnNewToPlayer.
    mWasArmedInVain = CanAnyTrigger(mMembers);
    SetArmed(false);
  }
}

bool TorpedoGroupSkill::OnFire() {
  // The first press merely arms and returns false, so it costs no use. Ships for which IsQianTing
  // holds skip this step and fire at once.
  if (!bReadyToTorpedo && !Owner()->IsQianTing()) {
    const bool isAgain = std::exchange(mWasArmedInVain, false);   // he took longer than the courses stay
    if (!IsRemote()) (isAgain ? OnAskedByPlayer : OnNewToPlayer)(SkillInfo()->name, Localise("ID_Torpedo_PressAgain"));
    ArmFor(kFirstLook);
    SetArmed(true);
    WaitForNextPress();
    return false;
  }
  // This finds the tube that FireFirst is about to choose. It must be looked up before the shot,
  // as the same search might give another tube afterwards.
  const auto next = std::ranges::find_if(mMembers, [](auto& member) { return member && member->CanTrigger(); });
  const auto tube = next == mMembers.end() ? nullptr : dynamic_cast<ShipTorpedo*>((*next)->Owner().Get());
  if (tube && !IsRemote() && tube->RunsAside())
    OnAskedByPlayer(SkillName(), Localise(tube->IsAtStern() ? "ID_Torpedo_RunAstern" : "ID_Torpedo_RunAhead"));
  const bool hasFired = FireFirst(mMembers);
  // Asked after the shot, this counts what is left: the courses stay for 5 seconds if another tube
  // can fire, otherwise for 2.
  ArmFor(CanAnyTrigger(mMembers) ? kAfterShot : kWhenEmpty);
  return hasFired;
}
bool TorpedoGroupSkill::OnTriggerSkill(bool all) {
  if (!WeaponGroupSkill::OnTriggerSkill(all)) return false;
  onDeleteGuideStep();
  return true;
}

// Mines

WaterBombGroupSkill::WaterBombGroupSkill()
    : WeaponGroupSkill({kMinesOff, kMinesNeverOff}, &ShipController::WaterBombs) {}

// Missiles

TrackingMissileGroupSkill::TrackingMissileGroupSkill()
    : WeaponGroupSkill({kMissilesOff, kMissilesNeverOff}, &ShipController::Missiles) {}
std::string TrackingMissileGroupSkill::SkillName() const { return mIsArmed ? SkillInfo()->name1 : SkillInfo()->name; }
void TrackingMissileGroupSkill::UpdateSkill() {
  WeaponGroupSkill::UpdateSkill();
  // Leaving the missile range disarms at once, whatever time is left.
  if (mIsArmed && (gClock.seconds > mArmedUntil || !ShipOf(*this).Player().IsMissileRange())) SetArmed(false);
}
void TrackingMissileGroupSkill::SetArmed(bool isArmed) {
  mIsArmed = isArmed;
  if (OwnerShip()->IsShowMissileIndicator() != isArmed) OwnerShip()->TriggerMissileIndicator();
}
bool TrackingMissileGroupSkill::IsReady() const {
  return !LimitFire() && ShipOf(*this).Player().IsMissileRange() && WeaponGroupSkill::IsReady();
}
std::string TrackingMissileGroupSkill::WhatIsMissing() const {
  if (!IsHeldUp()) return "";
  const ShipController& ship = ShipOf(*this);
  const ShipPlayer& stats = ship.Player();
  if (!ship.GetTarget()) return Localise("ID_Missile_NoTarget");
  if (stats.CurFiringRange() < stats.mMissileFiringMinRange) return Localise("ID_Missile_TooNear");
  // Here there is a target and it isn't too near, so if the range is right, the direction is what
  // remains.
  return Localise(stats.IsMissileRange() ? "ID_Missile_NotAbeam" : "ID_Missile_TooFar");
}
bool TrackingMissileGroupSkill::OnFire() {   // a salvo that has begun goes on
  if (!mIsArmed) {
    mArmedUntil = gClock.seconds + kFirstLook;
    SetArmed(true);
    WaitForNextPress();
    return false;
  }
  const auto hasBegun = [](const Weak<SkillBase>& member) {
    const auto missile = dynamic_cast<TrackingMissileSkill*>(member.Get());
    return missile && missile->CanTrigger() && missile->GetFireIndex() != 0;
  };
  const auto next = std::find_if(mMembers.begin(), mMembers.end(), hasBegun);
  // With a salvo under way, || skips FireFirst, and that launcher fires in the next line, so one
  // press never sets off two. If the first launcher is at index 0 and the second at 2, and both
  // can trigger, the second goes on, where FireFirst would have begun with the first.
  const bool hasFired = next != mMembers.end() || FireFirst(mMembers);
  if (next != mMembers.end()) FireOne(**next);
  mArmedUntil = gClock.seconds + (CanAnyTrigger(mMembers) ? kAfterShot : kWhenEmpty);
  return hasFired;
}

const SkillKind kGuns{ST_MissileGroupSkill, &NewSkill<MissileGroupSkill>},
    kViceGuns{ST_MissileViceGroupSkill, &NewSkill<MissileViceGroupSkill>},
    kFlak{ST_AntiAircraftGunGroupSkill, &NewSkill<AntiAircraftGunGroupSkill>},
    kTorpedoes{ST_TorpedoGroupSkill, &NewSkill<TorpedoGroupSkill>},
    kMines{ST_WaterBombGroupSkill, &NewSkill<WaterBombGroupSkill>},
    kMissiles{ST_TrackingMissileGroupSkill, &NewSkill<TrackingMissileGroupSkill>};
