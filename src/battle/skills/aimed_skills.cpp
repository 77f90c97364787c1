// What they ask the server for, and what flies then.
#include "battle/skills/aimed_skills.h"

#include "battle/control/angles.h"
#include "battle/projectiles/BomberFlight.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/lobs.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/light_line.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Carries out skills that are aimed at a place: Launch sends the request, and what the server
// tells everyone comes back through methods such as DoFireSkill, DoSkill and DoAttack, which let
// something fly. Aiming itself lies in AimedSkill, to which these classes supply a marker, a
// condition and the launch. Where the server's figures replace those of the table, they are kept
// for the next aim as well.
static float Now() { return float(gClock.seconds); }
static std::uint32_t IdOf(const SkillBase& skill) { return std::uint32_t(skill.Id()); }
static bool IsDived(const ShipController& ship) { return ship.IsQianTing() && ship.IsShipDivingDown(); }
static ShellInfo ShellFrom(const ShipController& ship, glm::vec3 aim) {
  return {.StartPosition = GameUtil::ToServerSkillVec3(ship.GetPosition()),
          .AttackPosition = GameUtil::ToServerSkillVec3(aim)};
}
// Shared by bomber and smoke, so the id in the message is what tells them apart.
static void CallBomber(const SkillBase& skill, glm::vec3 aim) {
  Send(CM_SKILL_SKY_BOMB,
       {.CltTime = Now(), .AttackPos = GameUtil::ToServerSkillVec3(aim), .skill_stdid = IdOf(skill)});
}

// Bombers

void XunYangBombStrikeSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  AimedSkill::Init(info, owner, count);
  AttackWidth = Across(info->propid2_par1);
}
void XunYangBombStrikeSkill::Launch(glm::vec3 aim) { CallBomber(*this, aim); }
void XunYangBombStrikeSkill::DoFireSkill(const TSM_SKILL_SKY_BOMB& strike) {
  // The marker reads this too, so the next aim shows the width that the server gave.
  AttackWidth = Across(float(strike.R));
  FlyBomber(Owner()->GetPosition(), GameUtil::ToEngineVec3(*strike.AttackPos), strike.FlyTime / 1000.f, AttackWidth,
            IsRemote());
  // The use is counted here, when the strike really comes, and not in Launch, which only asks.
  ResetSkill();
}

namespace {
// Smoke where it is needed: only the one who fires it shows the shell.
class FogSignSkill : public AimedSkill {
 protected:
  AimMarker Marker() const override { return {Across(SkillInfo()->propid2_par1)}; }
  void Launch(glm::vec3 aim) override {
    ThrowFromDeck(*this, {.bullet = BulletInfo(), .aim = aim, .speed = 150, .skill = Id()});
    CallBomber(*this, aim);
  }
};
}   // namespace

// Barrages

void LineDamageSkill::SetValue(float width, float length, float range) {   // in 80ths and 800ths of a unit
  mWidth = width / 80;
  mLength = length / 80;
  mRange = range / 800;
}
bool LineDamageSkill::Allowed() const { return !IsDived(*OwnerShip()); }
glm::vec3 LineDamageSkill::Centre() const { return Flat(Owner()->GetPosition()) + Ahead(mHeading) * mRange; }
void LineDamageSkill::ShowMarker(PlayerShipController&, bool show) {
  // Built when first shown, then only switched on and off.
  if (!mStrip) {
    mStrip = &Scene().NewObject("_LineDamageIndicator_");
    for (int side = 0; side < 4; ++side) mStrip->Add<LightLine>().width = 0.4f;
  }
  mStrip->SetActive(show);
  // Starts where the guns point now; otherwise the strip would swing in from where the last aim
  // left it.
  if (show) mHeading = OwnerShip()->MeshComponent()->GetCachedAimedShipHead()->Angles().y;
}
// Done here rather than in UpdateSkill, which comes only about every tenth of a second and would
// make the strip jerk.
void LineDamageSkill::UpdateSkillEx() {   // it swings after the guns
  constexpr float kPace = 9;
  if (!IsAiming() || !mStrip) return;
  mHeading =
      EaseAngle(mHeading, OwnerShip()->MeshComponent()->GetCachedAimedShipHead()->Angles().y, gClock.delta * kPace);
  const glm::vec3 along = Ahead(mHeading) * (mLength / 2), across = Ahead(mHeading + 90) * (mWidth / 2);
  // In order round the strip, so that each side joins neighbours and the last returns to the
  // first. With a length of 50 and a width of 30 they lie at (25, 15), (25, -15), (-25, -15) and
  // (-25, 15), along and across; another order would draw the diagonals.
  const glm::vec3 corners[] = {along + across, along - across, -along - across, -along + across};
  const auto lines = mStrip->GetAll<LightLine>();
  for (int side = 0; side < 4; ++side) {
    lines[side]->from = Centre() + corners[side];
    lines[side]->to = Centre() + corners[(side + 1) % 4];
  }
}
// The aimed place isn't used: the server gets the strip as it is drawn, which may still lag behind
// the guns.
void LineDamageSkill::Launch(glm::vec3) {
  Send(CM_SKILL_AIRCARRIER_BOMB_ATK, {.CltTime = Now(),
                                      .Skill_Stdid = IdOf(*this),
                                      .centrePosition = GameUtil::ToServerSkillVec3(Centre()),
                                      .fAngle = mHeading,
                                      .curPosition = GameUtil::ToServerSkillVec3(Owner()->GetPosition())});
}

// What is thrown

bool ThrowingSkill::Allowed() const { return !IsDived(*OwnerShip()); }
void ThrowingSkill::Launch(glm::vec3 aim) {
  ApplyServerSkillEffect();
  Send(CM_SKILL_FUEL_BARREL_ATTACK,
       {.CltTime = Now(), .Skill_Stdid = IdOf(*this), .Shells = ShellFrom(*OwnerShip(), aim)});
  // Spent at the request, without waiting for the answer; DoSkill only shows the throw.
  ResetSkill();
}
void ThrowingSkill::DoSkill(const TSM_SKILL_FUEL_BARREL_ATTACK& attack) { ThrowFromDeck(*this, LobOf(*this, attack)); }

bool FuelBarrelSkill::Allowed() const { return OwnerShip()->InBatteryRange(); }
bool FuelBarrelSkill::OnTriggerSkill(bool all) {
  // Read before the base class handles the press, which may change it. Only the change from not
  // aiming to aiming is a first press; a press that fails during the aim must not start the clock
  // again.
  const bool wasAiming = IsAiming();
  if (AimedSkill::OnTriggerSkill(all)) return true;
  if (wasAiming || !IsAiming()) return false;
  Restart();
  SendToServerSkillFire(*this);
  return true;
}
// Unlike the base class, it applies no effect, and also reports the ST_ChangeABSkill skill as used
// if the owner has one.
void FuelBarrelSkill::Launch(glm::vec3 aim) {
  Send(CM_SKILL_FUEL_BARREL_ATTACK,
       {.CltTime = Now(), .Skill_Stdid = IdOf(*this), .Shells = ShellFrom(*OwnerShip(), aim)});
  if (const auto other = Owner()->ASkillManager().GetSkillByType(ST_ChangeABSkill)) SendToServerSkillFire(*other);
  ResetSkill();
}

// Thrown mines

void DropMineAttackSkill::ReceiveSkillInfo(const TSM_SKILL_DROPMINE_INFO& info) {
  RechargeCnt = info.recharge;
  MaxRechargeCnt = info.max_recharge;
  mRadii = info.radii;
  mPeriod = info.recharge_cd / 1000.f;
  // The message tells the time that is left, this keeps the time gone by: with recharge_cd 20000
  // and recharge_times 5000 the period is 20 s, of which 15 have passed. Two seconds later
  // RechargePart gives 17 / 20 = 0.85.
  mPassed = mPeriod - info.recharge_times / 1000.f;
  mNews = gClock.seconds;
}
float DropMineAttackSkill::RechargePart() const {
  // A full stock has nothing to show, and a period of 0 before the first news must not be divided
  // by.
  if (mPeriod <= 0 || !IsShowRechangeCD()) return 0;
  // Stays at 1 when the time is up, as the stock grows only when the server says so.
  return std::clamp((mPassed + float(gClock.seconds - mNews)) / mPeriod, 0.f, 1.f);
}
void DropMineAttackSkill::UpdateSkill() {
  Times = -1;   // the stock alone says how many are left
  AimedSkill::UpdateSkill();
}
bool DropMineAttackSkill::Allowed() const {
  return RechargeCnt > 0 && OwnerShip()->InBatteryRange() && !IsDived(*OwnerShip());
}
// Doesn't lower the stock; RechargeCnt follows with the server's next news.
void DropMineAttackSkill::Launch(glm::vec3 aim) {
  Send(CM_SKILL_DROPMINE_ATTACK,
       {.CltTime = Now(),
        .Skill_Stdid = IdOf(*this),
        .Shells = ShellInfo{.UID = BulletBase::NewBulletGUID(),
                            .StartPosition = GameUtil::ToServerSkillVec3(Flat(DeckOf(*OwnerShip()))),
                            .AttackPosition = GameUtil::ToServerSkillVec3(aim)}});
}
void DropMineAttackSkill::DoAttack(const TSM_SKILL_DROPMINE_ATTACK& attack) {
  constexpr int kThrownMine = 1083;   // StdBullet
  ThrowFromDeck(*this, {.bullet = GetMetaData<StdBullet>(kThrownMine),
                        .aim = GameUtil::ToEngineVec3(*attack.shells->AttackPosition),
                        .speed = attack.speed,
                        .skill = int(attack.skill_stdid),
                        .time = attack.time});
}

// These constants register the classes before the battle starts; without its entry here,
// CreateSkill finds no maker for a type and returns none.
const SkillKind kBomber{ST_XunYangBombStrikeSkill, &NewSkill<XunYangBombStrikeSkill>},
    kSmoke{ST_FogSign, &NewSkill<FogSignSkill>}, kBarrage{ST_LineDamageSkill, &NewSkill<LineDamageSkill>},
    kCharge{ST_ThrowingSkill, &NewSkill<ThrowingSkill>}, kBarrel{ST_FUELBarrelSkill, &NewSkill<FuelBarrelSkill>},
    kMine{ST_DROPMINEATTACK, &NewSkill<DropMineAttackSkill>};
