// The clocks of a skill, and what the server sets of them.
#include "battle/skills/SkillBase.h"

#include "battle/control/ActorController.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "data/global/ships/skill_growth.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"

// Keeps a skill's cool-down, uses and set-up time, and takes the server's corrections to them. The
// clock rests on mTriggerSkillTime, from which UpdateClocks works out mCurCD anew each time.
// Whatever shifts the clock must therefore move that start as well, or the next update undoes it.
// CurCD and SkillCD read the result, and readiness, the button and the time left follow from them.
void SkillBase::Init(Row<StdSkill> info, ActorController& owner, int count) {
  mSkillInfo = info;
  mOwner = &owner;
  Count = Times = count;
  mSkillCD = info->cd_par1 / 1000;
  mSetUpMax = info->Prepare_par1 / 1000;
  mTriggerSkillTime = gClock.seconds;
}
void SkillBase::SetRemote(bool remote) {
  bRemote = remote;
  // Members pass it on to members of their own; empty places are skipped.
  for (int i = 0; i < GetSubSkillCount(); ++i)
    if (const auto member = GetSubSkill(i)) member->SetRemote(remote);
}

// The clock

float SkillBase::CurCD() const {
  const float passed = mCurCD + mCoolDownCD;
  // An offset that pulls the sum below 0 gives 0: 3 seconds passed with an offset of -5. Without
  // an offset a negative mCurCD stays, so that a wait longer than the full clock is still told: -2
  // of 10 leaves 12.
  return passed >= 0 ? passed : mCoolDownCD != 0 ? 0 : mCurCD;
}
float SkillBase::SkillCD() const {
  // The longer clock counts only until it has run out once; UpdateClocks then drops it.
  const bool isSpecial = mCackSpecialSkillCD > 0 && CurCD() < mCackSpecialSkillCD;
  return isSpecial ? mCackSpecialSkillCD : mSkillCD;
}
// A skill without a cool-down counts as full, which also avoids dividing by 0.
float SkillBase::CD() const { return SkillCD() > 0 ? std::min(CurCD() / SkillCD(), 1.f) : 1; }

void SkillBase::UpdateSkill() {
  if (IsBroken() && !IsHangMuJi()) mTriggerSkillTime = gClock.seconds;   // silence holds it at its beginning
  UpdateClocks();
}
void SkillBase::UpdateClocks() {
  mCurCD = float(gClock.seconds - mTriggerSkillTime);
  if (CurCD() >= mCackSpecialSkillCD) mCackSpecialSkillCD = 0;
  if (gClock.seconds - mTriggerUseSkillTime >= 1) {
    mTriggerUseSkillTime = gClock.seconds;
    --mCurrentUseTime;
  }
  if (mSetUpCCD > 0) mSetUpCCD = std::max(mSetUpCD - float(gClock.seconds - mTriggerSetUpTime), 0.f);
}
void SkillBase::Restart() {
  mTriggerSkillTime = gClock.seconds;
  mCurCD = mCoolDownCD = 0;
}

void SkillBase::SetCommonCD(float milliseconds) {
  // With a clock of 20 seconds, 5000 left means that 15 have passed, so the start moves to 15
  // seconds ago.
  mCurCD = SkillCD() - milliseconds / 1000;
  mTriggerSkillTime = gClock.seconds - mCurCD;
  mCoolDownCD = mChangeBaseCD = 0;
  ChangePostion = false;
}
void SkillBase::SetSkillCoolDownCD(float seconds) {
  // Time waited beyond the full clock is cut off first. Ready for a minute on a clock of 20, -5
  // gives 15, so it takes 5 seconds more.
  mCurCD = std::min(CurCD(), SkillCD()) + seconds;
  mTriggerSkillTime = gClock.seconds - mCurCD;
}
// A longer clock leaves the time that is left as it is; a shorter one takes from it.
void SkillBase::SetChangeBaseCD(float seconds) {
  mChangeBaseCD += seconds;
  mSkillCD += seconds;
  // At 5 of 20 seconds, 10 more give 15 of 30, and 15 are left as before; 4 fewer give 5 of 16,
  // and 11 are left. A change that brings the sum back to 0 only undoes earlier ones, so the time
  // left changes with it.
  if (mChangeBaseCD == 0 || seconds <= 0) return;
  mTriggerSkillTime -= seconds;
  mCurCD += seconds;
}
void SkillBase::ClearSkillCD() {
  constexpr double kLongAgo = -1e6;
  mTriggerSkillTime = kLongAgo;
  mCurCD = float(gClock.seconds - kLongAgo);
}
void SkillBase::ReloadSkill() {
  ClearSkillCD();
  Count = 1;
}
// Leaves the start alone: UpdateClocks goes on counting from the last Restart, or from what the
// server set.
void SkillBase::ResetSkill() { mCurCD = 0; }

// Some uses count only once the server lets them: it may have told the new number by then.
void SkillBase::SetTimesLeft(int uses) {
  Times = uses;
  mTimesTold = gClock.seconds;
}
void SkillBase::CountUse() {
  constexpr double kSameUse = 1;   // seconds
  // Told at 100, a use at 100.4 is taken as included, while one at 103 takes one off. An unlimited
  // -1 sinks further, which is harmless as HasTimesLeft asks only for 0.
  if (gClock.seconds - mTimesTold > kSameUse) --Times;
}

// What the server says

float SkillBase::CalcSkillCD() const { return SkillLevelUpOrJinJieUtil::CalcSkillCD(*mSkillInfo, mLevel, mRank); }

void SkillBase::SetLvRkCD(const PROTO_ARENA_LOGIC::TSkillInfo& info) {
  mLevel = int(info.StdSkillLevel);
  mRank = int(info.StdSkillRank);
  State = int(info.shape);
  Times = int(info.count_left);
  AngerMaxValue = int(info.std_anger);
  const float left = info.cd / 1000, full = info.std_cd / 1000.f;
  // Cleared before SkillCD is asked below, since it compares the longer clock with CurCD.
  mCurCD = mCoolDownCD = mChangeBaseCD = mCackSpecialSkillCD = 0;
  ChangePostion = false;
  if (full > 0) {
    mSkillCD = full;
    mChangeBaseCD = full - CalcSkillCD();
    if (left > full) mCackSpecialSkillCD = left;
  }
  mSetUpCD = mSetUpCCD = info.setup_time / 1000.f;
  mTriggerSetUpTime = gClock.seconds;
  // With 4 of 10 seconds left, 6 have passed. With 15 left of 10, the longer clock makes SkillCD
  // 15, and it starts at 0.
  mCurCD = SkillCD() - left;
  mTriggerSkillTime = gClock.seconds - mCurCD;
}

void SkillBase::SetUseTime(float seconds) {
  mCurrentUseTime = mUseTime = seconds;
  mTriggerUseSkillTime = gClock.seconds;
}
float SkillBase::UseTS() {
  if (mUseTime <= 0) return 0;
  if (mCurrentUseTime > 0) return std::min(mCurrentUseTime / mUseTime, 1.f);
  // Zeroed before the bar is told, so that later calls return at the top and the end is told once.
  SetUseTime(0);
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_ChangeSkillButtonPos);
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_BattleDeleteSkill, Id());
  return 0;
}
void SkillBase::TellBarIfMoved() {
  if (!bRemote && std::exchange(ChangePostion, false))
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_ChangeSkillButtonPos);
}

inline namespace NetDataReceiver_Arena {
void SendToServerSkillFire(const SkillBase& skill) {
  Send(PROTO_ARENA_SKILL::CM_SKILL_FIRE, {.CltTime = float(gClock.seconds), .skill_stdid = std::uint32_t(skill.Id())});
}
}
void SkillBase::OnFireEvolutionSkill() {
  if (OpenSkillEvo && CanEvoSkill)
    Send(PROTO_ARENA_SKILL::CM_SKILL_EVOLUTION_SKILL_INFO,
         {.CltTime = float(gClock.seconds), .Skill_Stdid = EvoSkillBaseId, .Evo_Skill_Stdid = std::uint32_t(Id())});
}

// Members

int SkillBase::GetSubSkillIndex(const SkillBase& skill) {
  for (int i = 0; i < GetSubSkillCount(); ++i)
    if (GetSubSkill(i).Get() == &skill) return i;
  return -1;
}
void SkillBase::UpdateSubSkillCD(float seconds) {
  for (int i = 0; i < GetSubSkillCount(); ++i)
    if (const auto member = GetSubSkill(i)) member->UpdateCD(seconds, false);
}

Row<StdBullet> SkillBase::BulletInfo() const {
  if (const auto replacement = GetReplaceBulletInfo()) return replacement;
  const auto painted = GetReplaceSkinBatteryBulletInfo();
  return painted ? painted : GetMetaData<StdBullet>(mSkillInfo->bullet_id);
}
void SkillBase::SetSkillRepaceBulletInfo(Row<StdBullet> bullet) {
  SetReplaceBulletInfo(bullet);
  for (int i = 0; i < GetSubSkillCount(); ++i)
    if (const auto member = GetSubSkill(i)) member->SetReplaceBulletInfo(bullet);
}
