// What a press does, and how weapons leave the planes.
#include "battle/skills/air_group_skills.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/straight_bullets.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;

// The group

void TorpedoFlyGroupSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  WeaponGroupSkill::Init(info, owner, count);
  mGroup = dynamic_cast<ShipController&>(owner).GetAirforceManager(mType);
  if (!mGroup) return;
  for (auto& plane : mGroup->Planes())
    if (const auto drop = plane->ASkillManager().GetSkillByIndex(0)) drop->SkillOwner = this, mMembers.push_back(drop);
}

auto TorpedoFlyGroupSkill::NextStep() const -> Next {
  if (!mGroup || mGroup->IsInShip()) return Next::TakeOff;
  return mAttackedIn != mGroup->Flight() && mCanAttackCount > 0 ? Next::Attack : Next::GoHome;
}
bool TorpedoFlyGroupSkill::IsReady() const {
  if (!mGroup || !Owner()->IsReady() || mGroup->GetAirforceState() == AirforceState_Back) return false;
  if (!mGroup->IsInShip()) return true;
  return OwnerShip()->CanTypedAirforceTrigger(*mGroup) && IsAnyReady(mMembers);
}

bool TorpedoFlyGroupSkill::OnTriggerSkill(bool) {
  if (!CanTrigger() || !mGroup) return false;
  Restart();
  switch (NextStep()) {
    case Next::TakeOff: mGroup->RemoteSendToServerAirforceTakeOff(); break;
    case Next::Attack: Attack(); break;
    case Next::GoHome: mGroup->AirforceGoBackToShip(false);
  }
  return true;
}
void TorpedoFlyGroupSkill::Attack() {
  mAttackedIn = mGroup->Flight();
  const float now = float(gClock.seconds);
  Send(CM_WARPLANE_BOMB_RUN, {.CltTime = now, .GroupIndex = std::uint32_t(mType)});
  Send(CM_WARPLANE_ATTACK_COUNT, {.CltTime = now, .GroupIndex = std::uint32_t(mType)});
  mGroup->AirforceTriggerFire({this, [this] {   // the first one that is low gives the sign
    for (auto& drop : mMembers)
      if (drop && drop->CanTrigger()) drop->OnTriggerSkill(false);
  }});
}

std::string TorpedoFlyGroupSkill::SkillName() const {
  const StdSkill& row = *SkillInfo();
  return NextStep() == Next::TakeOff ? row.name : NextStep() == Next::Attack ? row.name1 : row.name2;
}
std::string TorpedoFlyGroupSkill::SkillIcon() const {
  const StdSkill& row = *SkillInfo();
  return NextStep() == Next::TakeOff ? row.icon : NextStep() == Next::Attack ? row.icon1 : row.icon2;
}

// One plane

AirforceController& AirforceDropSkill::Plane() const { return dynamic_cast<AirforceController&>(*Owner()); }
bool AirforceDropSkill::IsReady() const { return Numberator() <= 0 && !Plane().IsDie(); }

void AirforceDropSkill::OnFire() {
  const AirforceController& plane = Plane();
  const glm::vec3 from = plane.GetPosition();
  const glm::vec3 aim = plane.GetAirforceType() == TorpedoAirforce
                            ? from + plane.GetFireDirection() * plane.TorpedoMaxRadius
                            : plane.GetFireTargetPos();
  const Ref<ShellInfo> shell = ShellInfo{.UID = BulletBase::NewBulletGUID(),
                                         .StartPosition = GameUtil::ToServerVec3(from),
                                         .AttackPosition = GameUtil::ToServerVec3(aim)};
  SendFire({shell});
  Drop(*shell);
}
void AirforceDropSkill::Replay(const List<Ref<ShellInfo>>& shells) {
  for (auto& shell : shells) Drop(*shell);
}
void AirforceDropSkill::Drop(const ShellInfo& shell) {
  const auto weapon = BulletManager::Spawn(BulletInfo(), int(shell.UID));
  if (!weapon) return;
  const AirforceController& plane = Plane();
  const bool isTorpedo = plane.GetAirforceType() == TorpedoAirforce;
  weapon->mSlotID = plane.RemoteIndex, weapon->bRemote = IsRemote(), weapon->mRemoteTime = mRemoteTime;
  weapon->mMaxRadius = isTorpedo ? plane.TorpedoMaxRadius : plane.BombRange;
  weapon->Fire(OwnerShip(), isTorpedo ? plane.TorpedoSpeed : plane.BombSpeed, GameUtil::ToEngineVec3(*shell.StartPosition),
               GameUtil::ToEngineVec3(*shell.AttackPosition));
}

const SkillKind kTorpedoPlanes{ST_TorpedoFlyGroupSkill, &NewSkill<TorpedoFlyGroupSkill>},
    kBombers{ST_BomberFlyGroupSkill, &NewSkill<BomberFlyGroupSkill>},
    kTorpedoDrop{ST_TorpedoFlySkill, &NewSkill<AirforceDropSkill>},
    kBombDrop{ST_BomberFlySkill, &NewSkill<AirforceDropSkill>};

// It falls straight to where it was aimed.
struct FlyBombBullet : StraightBullet {
  FlyBombBullet() : StraightBullet(10) {}
};
const BulletKind kBomb{BT_BombBullet, &NewBullet<FlyBombBullet>};
