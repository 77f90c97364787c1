// What the button of fighters does while it is held and when it is pressed, and how they are made ready again.
#include "battle/skills/fighter_skills.h"

#include "battle/aircraft/FighterManager.h"
#include "battle/control/angles.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/traverse.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/global_variables.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "core/sound/sound_player.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Guns

FighterController& FighterSkill::Plane() const { return dynamic_cast<FighterController&>(*Owner()); }
// A dead plane counts as broken, whatever the state of the skill itself.
bool FighterSkill::IsBroken() const { return Plane().IsDie() || SkillBase::IsBroken(); }
bool FighterSkill::ShowHP() const { return Plane().IsMainActor() && Plane().IsFlying(); }
float FighterSkill::HpAmount() const { return Plane().HpAmount(); }

bool FighterSkill::OnTriggerSkill(bool) {
  using PROTO_ARENA_LOGIC::ShellInfo;
  const FighterController& plane = Plane();
  // The control triggers all the guns alike, so a plane that isn't in the air must drop out here.
  if (!plane.IsFlying()) return false;
  const float pitch = glm::radians(GameUtil::GetStdGlobalVariablesFloat(Variable::FighterGunPitch, 16));
  const glm::vec3 ahead = Normalized(Flat(plane.GetFireDirection()));
  // The direction is flattened first, so the guns point down by the same angle however the plane
  // is tilted. At 16 degrees the way is about 0.96 ahead and 0.28 down.
  const glm::vec3 way = ahead * std::cos(pitch) - glm::vec3(0, std::sin(pitch), 0);
  List<Ref<ShellInfo>> shells;
  for (int i = 0; i < plane.MeshComponent()->GetFirePosCount(); ++i) {
    const glm::vec3 from = plane.MeshComponent()->GetCachedFirePos(i)->WorldPosition(),
                    aim = from + 200.f * way + glm::vec3(RandomRange(-10, 5), 0, RandomRange(-5, 5));
    const auto bullet = BulletManager::Spawn(BulletInfo(), -1);
    // A gun without a bullet is passed over, and the others still fire. Such a shell doesn't get
    // into the message either.
    if (!bullet) continue;
    bullet->bRemote = IsRemote();
    bullet->mSlotID = plane.RemoteIndex;
    bullet->bEnableAudio = false;
    bullet->Fire(OwnerShip(), plane.FighterBulletSpeed, from, aim);
    shells.push_back(ShellInfo{.UID = std::uint32_t(bullet->GetBulletGUID()),
                               .StartPosition = GameUtil::ToServerVec3(from),
                               .AttackPosition = GameUtil::ToServerVec3(aim)});
  }
  // The copies of other players' planes fire without telling the server, and a salvo with no
  // shells isn't reported.
  if (!IsRemote() && !shells.empty())
    Send(PROTO_ARENA_LOGIC::CM_ATTACK, {.CltTime = float(gClock.seconds),
                                        .EquipSlot = std::uint32_t(plane.RemoteIndex),
                                        .stdItem = std::uint32_t(BulletInfo()->id),
                                        .Shells = shells,
                                        .TargetIndex = -1});
  return true;
}
void FighterSkill::ReplaySalvo(const PROTO_ARENA_LOGIC::TSM_ATTACK& msg) {
  // An unknown bullet row makes every shell below come out as null, so the message does nothing.
  const auto row = FindMetaData<StdBullet>(int(msg.stdItem));
  for (auto& shell : msg.Shells) {
    // A shell whose UID is already in the air isn't spawned again, so a repeated message doesn't
    // double the salvo. OnTriggerSkill sends these same numbers.
    const auto bullet =
        row && !BulletManager::GetBulletByGuid(int(shell->UID)) ? BulletManager::Spawn(row, int(shell->UID)) : nullptr;
    if (!bullet) continue;
    bullet->bRemote = true;
    bullet->mSlotID = Plane().RemoteIndex;
    bullet->mRemoteTime = msg.time;
    // A message without a speed falls back on the plane's own.
    bullet->Fire(OwnerShip(), msg.Speed > 0 ? msg.Speed : Plane().FighterBulletSpeed,
                 GameUtil::ToEngineVec3(*shell->StartPosition), GameUtil::ToEngineVec3(*shell->AttackPosition));
  }
}

// The button

void FighterSkillControl::Init(Row<StdSkill> info, ActorController& owner, int count) {
  SkillBase::Init(info, owner, count);
  // This may be null for a ship without fighters. Then Fighters is empty, FlightState says that
  // they are in the ship, and IsReady refuses.
  mFighterManager = dynamic_cast<FighterManager*>(OwnerShip()->GetAirforceManager(Fighter).Get());
  if (mFighterManager) mFighterManager->InitSkillControlId(Id());
}
List<Weak<FighterSkill>> FighterSkillControl::Fighters() const {
  List<Weak<FighterSkill>> fighters;
  if (!mFighterManager) return fighters;
  // The guns are expected as the first skill of a plane; one that has something else there is left
  // out.
  for (auto& plane : mFighterManager->Planes())
    if (const auto guns = dynamic_cast<FighterSkill*>(plane->ASkillManager().GetSkillByIndex(0).Get()))
      fighters.push_back(guns);
  return fighters;
}
EAirforceState FighterSkillControl::FlightState() const {
  return mFighterManager ? mFighterManager->GetAirforceState() : AirforceState_InShip;
}
bool FighterSkillControl::IsLooking() const {
  // Ships other than the player's fail this cast, so for them the answer is false.
  const auto player = dynamic_cast<PlayerShipController*>(OwnerShip().Get());
  return player && player->IsCameraLookAtFighter();
}
bool FighterSkillControl::IsCanFly() const {
  return FlightState() == AirforceState_InShip && mWeaponState == Fighter_Finish;
}
bool FighterSkillControl::IsReady() const {
  if (!mFighterManager || LimitFire() || SetUpCCD() > 0 || Owner()->IsDie()) return false;
  // In the ship they must be repaired and loaded. In the air a press counts as long as they aren't
  // on their way back.
  return FlightState() == AirforceState_InShip ? IsCanFly() : FlightState() != AirforceState_Back && Owner()->IsReady();
}

bool FighterSkillControl::OnTriggerSkill(bool) {
  if (!IsAngerFull() || IsRemote()) return false;
  if (CanEvoSkill && OpenSkillEvo) {
    OnFireEvolutionSkill();
    return false;
  }
  if (!CanTrigger()) return false;
  const auto player = dynamic_cast<PlayerShipController*>(OwnerShip().Get());
  // CanTrigger has ruled out a missing manager, so it can be used here and in GoHome. With the
  // camera on the fighters and shells left, none of the cases applies: Lead does the attacking
  // from bPressed, not from this press.
  if (FlightState() == AirforceState_InShip)
    mFighterManager->RemoteSendToServerAirforceTakeOff();
  else if (IsLooking() && mShells < 1)
    GoHome(false);
  else if (!IsLooking() && player && mFighterManager->GetLiveAirforceCount())
    player->SwitchAirforceCamera(*mFighterManager);
  return true;
}
void FighterSkillControl::GoHome(bool atOnce) { mFighterManager->AirforceGoBackToShip(atOnce); }

void FighterSkillControl::UpdateSkill() {
  UpdateClocks();
  // Repairs run on before the tests below, so they also go on for other players' ships and while
  // the planes are in the ship.
  Mend();
  if (IsRemote() || !mFighterManager || mFighterManager->IsInShip()) return;
  if (mFighterManager->GetLiveAirforceCount()) return Lead();
  // None is left alive, so there is nobody to lead: the loss is announced, and they are called
  // back at once.
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_AllAirforceDie);
  GoHome(true);
}
void FighterSkillControl::Lead() {
  const auto change = [this](EAirforceState state) { mFighterManager->SetAirforceState(state); };
  // Each update makes at most one change. A press leads from Fly to StartAttack, a release to
  // StopAttack and from there to Fly. DoAttack is not set here.
  switch (FlightState()) {
    case AirforceState_Fly:
      if (bPressed && mShells >= 1 && IsLooking()) change(AirforceState_StartAttack);
      return;
    case AirforceState_StartAttack:
      if (!bPressed) change(AirforceState_StopAttack);
      return;
    case AirforceState_DoAttack:
      if (!bPressed) return change(AirforceState_StopAttack);
      // With the camera elsewhere they hold their fire but keep the state. Out of shells they
      // return to Fly, which they can't leave for an attack until there is a shell again.
      if (IsLooking()) mShells > 0 ? FireVolley() : change(AirforceState_Fly);
      return;
    case AirforceState_StopAttack: return change(AirforceState_Fly);
    default: return;
  }
}
void FighterSkillControl::FireVolley() {
  constexpr int kShells = 2;            // however many they are
  constexpr std::uint32_t kCount = 4;   // what the value is
  // Lead comes here at every update while the button is held, so this pause sets the rate of fire.
  // The start value of -100 lets the first volley out without a wait.
  if (gClock.seconds - mLastVolley < GameUtil::GetStdGlobalVariablesFloat(Variable::FighterBurstPause, 0.3f)) return;
  mLastVolley = gClock.seconds;
  if (const auto shell = BulletInfo())   // the button's own row may name none: the guns have theirs
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(shell->fire_sound), mFighterManager->GetPosition(), 1, 50,
                                 SoundType::BattleSound);
  for (auto& fighter : Fighters()) fighter->OnTriggerSkill(false);
  // A last single shell still makes a volley: 1 less 2 is raised to 0. The number sent below is
  // what is left after it.
  mShells = std::max(mShells - kShells, 0);
  Send(CM_SKILL_PLANE_FIGHT_CHANGE_STATE, {.CltTime = float(gClock.seconds),
                                           .skill_stdid = std::uint32_t(Id()),
                                           .type = kCount,
                                           .value = std::uint32_t(mShells)});
}

// Shells and repairs

void FighterSkillControl::FightInitShell(const TSM_SKILL_PLANE_FIGHT_INIT_SHELL& msg) {
  mShellinit = int(msg.shell_init);
  mShells = int(msg.shell_count);
}
void FighterSkillControl::UpdateShellcount(const TSM_SKILL_PLANE_FIGHT_UPDATE_SHELL& msg) {
  if (IsRemote()) mShells = int(msg.shell_count);   // the player's own are counted here
}
void FighterSkillControl::UpdateFighterSkillState(const TSM_SKILL_PLANE_FIGHT_WEAPON_INFO& msg) {
  // A state above the last one is taken as Fighter_Finish, so the cast can't give a value outside
  // the list.
  mWeaponState = FighterState(std::min(msg.state, std::uint32_t(Fighter_Finish)));
  mRelodetime = float(msg.relode_time / 1000);
  mMaxReloadTime = float(msg.relode_cd / 1000);
  mCurReliveIndex = msg.relive_index;
  // The times in the message count from its arrival, so the clock starts again here.
  mSince = gClock.seconds;
  mMaxIndex = 0;
  for (auto& news : msg.weapon) {
    // This counts even the planes that aren't found below. Mend then passes over such a place,
    // since StateLeft is 0 for it.
    mMaxIndex = std::max(mMaxIndex, news->index);
    for (auto& fighter : Fighters())
      if (fighter->Plane().RemoteIndex == int(news->equipslot)) {
        fighter->Index = news->index;
        fighter->ReliveTime = float(news->relive_time / 1000);
        fighter->Plane().UpdateHP(float(news->hp));
      }
  }
}
Weak<FighterSkill> FighterSkillControl::UnderRepair() const {
  for (auto& fighter : Fighters())
    if (fighter->Index == mCurReliveIndex) return fighter;
  return nullptr;
}
void FighterSkillControl::Mend() {
  // Fighter_Fly ends with a report from the server, not here; Fighter_Finish is the end of the
  // row.
  if (mWeaponState == Fighter_Fly || mWeaponState == Fighter_Finish || StateLeft() > 0) return;
  mSince = gClock.seconds;
  if (mWeaponState == Fighter_Loading)
    mWeaponState = Fighter_Finish;
  else if (mCurReliveIndex < mMaxIndex)
    ++mCurReliveIndex;
  else
    mWeaponState = Fighter_Loading;
}
float FighterSkillControl::StateLeft() const {
  const auto fighter = mWeaponState == Fighter_Repair ? UnderRepair() : nullptr;
  // With 12 seconds needed and 5 gone, 7 are left. States other than repair and loading have
  // nothing to wait for, nor has a place without a plane.
  const float takes = fighter ? fighter->ReliveTime : mWeaponState == Fighter_Loading ? mRelodetime : 0;
  return std::max(takes - float(gClock.seconds - mSince), 0.f);
}
// With 3 of 12 seconds left, 0.75 is done. The callers must rule out a whole of 0.
static float DonePart(float left, float whole) { return std::max(1 - left / whole, 0.f); }   // of seconds
float FighterSkillControl::ReloadPercent() const {
  // Measured against the time for empty ones, a load that needs just 4 of 8 seconds starts at one
  // half.
  return mWeaponState == Fighter_Loading && mMaxReloadTime > 0 ? DonePart(StateLeft(), mMaxReloadTime) : 0;
}
float FighterSkillControl::RepairedPart(const FighterSkill& fighter) const {
  if (mWeaponState == Fighter_Fly) return fighter.Plane().IsDie() ? 0 : fighter.HpAmount();
  const float whole = fighter.Plane().ReliveCD;
  // Planes earlier in the row are done, and once loading has begun all of them are. A plane
  // without a repair time counts as done too, which keeps the division from zero.
  if (mWeaponState != Fighter_Repair || fighter.Index < mCurReliveIndex || whole <= 0) return 1;
  // A plane still waiting stands at its own share: 15 of 20 seconds to go shows 0.25 until its
  // turn comes.
  return DonePart(IsRepairing(fighter) ? StateLeft() : fighter.ReliveTime, whole);
}

// What the next press does

std::string FighterSkillControl::SkillName() const {
  const StdSkill& row = *SkillInfo();
  if (FlightState() == AirforceState_InShip) return row.name;
  // The second name stands for attacking, the third for being out of shells or on the way back.
  return FlightState() != AirforceState_Back && mShells >= 1 ? row.name1 : row.name2;
}
std::string FighterSkillControl::SkillIcon() const {
  const StdSkill& row = *SkillInfo();
  if (FlightState() == AirforceState_InShip) return row.icon;
  // The cases must stay the same as in SkillName, or the picture and the name would disagree.
  return FlightState() != AirforceState_Back && mShells >= 1 ? row.icon1 : row.icon2;
}

const SkillKind kFighterControl{ST_FighterSkillControl, &NewSkill<FighterSkillControl>},
    kFighterGuns{ST_FighterSkill, &NewSkill<FighterSkill>};
