// How weapons reload, and what a shot tells the server.
#include "battle/skills/WeaponSkill.h"

#include "battle/control/ActorController.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;

// Runs a weapon's reload as seconds that count down, starting with a full reload from the table's
// milliseconds. A press checks CanTrigger, starts the reload, lets the subclass fire through
// OnFire and spends a use; ReplaySalvo starts the same clock for a shot told by the server, but
// checks nothing and spends nothing.
void WeaponSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  SkillBase::Init(info, owner, count);
  mNumerator = mDenominator = mDenominatorCack = info->cd_par1 / 1000;
}

void WeaponSkill::UpdateSkill() {
  LoadSpecial();
  UpdateClocks();
  if (!IsBroken()) SetNumerator(float(gClock.seconds - mTriggerSkillTime));
  // Moves on even while the weapon is broken, or the whole silence would be taken off the reload
  // at its end.
  mTriggerSkillTime = gClock.seconds;
}
void WeaponSkill::UpdateCD(float seconds, bool) {
  mDenominator = seconds;
  // A reload under way keeps its own length, so the bar doesn't jump: with 10 of 20 s left, a new
  // time of 30 s still shows half.
  if (mNumerator <= 0) mDenominatorCack = seconds;
}
float WeaponSkill::NumeratorPercent() const {
  return mDenominatorCack > 0 ? std::clamp(1 - mNumerator / mDenominatorCack, 0.f, 1.f) : 1;
}
void WeaponSkill::StartReload() {
  Restart();
  mNumerator = mDenominatorCack = mDenominator;
}

bool WeaponSkill::CanTrigger() const {
  return IsRemote() || (Owner()->IsReady() && IsReady() && Count != 0 && mNumerator <= 0);
}
bool WeaponSkill::OnTriggerSkill(bool) {
  LoadSpecial();
  if (!CanTrigger()) return false;
  StartReload();
  OnFire();
  ResetSkill();
  return true;
}
void WeaponSkill::ResetSkill() {
  SkillBase::ResetSkill();
  --Count;
}

void WeaponSkill::ReplaySalvo(const TSM_ATTACK& msg) {
  mRemoteTime = msg.time;
  StartReload();
  LoadSpecial();
  Replay(msg.Shells);
}

void WeaponSkill::SendFire(List<Ref<ShellInfo>> shells) const {
  Send(CM_ATTACK, {.CltTime = float(gClock.seconds),
                   .EquipSlot = std::uint32_t(Owner()->RemoteIndex),
                   .Shells = std::move(shells),
                   .TargetIndex = -1});
}
