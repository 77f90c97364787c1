// Counts hits by what struck her.
#include "battle/ships/AIShipController.h"

#include "battle/control/angles.h"
#include "battle/hud/sights/DamageTip.h"
#include "battle/projectiles/ArcBullet.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/projectiles/TorpedoBullet.h"
#include "battle/ships/effect_notices.h"
#include "battle/skills/SkillBase.h"
#include "battle/weapons/ShipBattery.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

// The base class sets up the ship itself. What is added here is the damage that the client works
// out alone.
AIShipController::AIShipController(const Ref<NetPlayerInfo>& player, Row<StdWarship> ship)
    : RemoteShipController(player, ship) {
  // The handlers aren't told who was struck, so a projectile that ends elsewhere calls them too.
  // Suffer counts one when OnBeHited has left a hitter just before.
  MissileBullet::onDeleteGuideStep += {this, &AIShipController::OnShell};
  TorpedoBullet::onDeleteGuideStep += {this, &AIShipController::OnTorpedo};
}

void AIShipController::OnBeHited(Weak<ActorController> hitter) { mHitter = hitter; }

void AIShipController::Suffer(int damage) {
  // Taking the hitter out empties mHitter, so one hit can't be counted twice.
  const auto hitter = std::exchange(mHitter, nullptr);
  if (!hitter || IsDie()) return;
  // The cap keeps hit points from falling below spared: with 2000 left and 1500 spared, a shell of
  // 1600 takes 500. If she is below spared already, the cap is 0 and nothing is taken.
  damage = std::min(damage + damage / 10 * RandomRange(-1, 2), std::max(Player().CurHp() - spared, 0));
  const int left = Player().CurHp() - damage;
  UpdateHp(hitter, -damage, left, true, Tip_Common, false);
  if (left <= 0) OnDie();
  onStruck(*this);
}

void AIShipController::OnDie() {
  // A second call must not play the notices again.
  if (IsDie()) return;
  RemoteShipController::OnDie();
  ShipEffectNotifyManager notices;
  for (const int notice : {kShipSinksNotice, kCrunchNotice}) notices.PlayLocEffectNotify(*this, notice);
}
void AIShipController::OnRevive(bool, int) {
  // The caller's arguments are ignored: she comes back the same way each time, with full hit
  // points.
  RemoteShipController::OnRevive(true, 0);
  UpdateHp(nullptr, 0, Player().MaxHp(), false, Tip_Common, false);
}

void AIShipController::FireAt(glm::vec3 place) {
  for (const auto& gun : MainBatterys()) {
    const auto skill = gun->GetSkillBase();
    if (!skill) continue;
    TSM_ATTACK salvo;
    // One shell for each fire position, with its own UID; they share one target.
    for (int i = 0; i < gun->GetCachedFirePosCount(); ++i)
      salvo.Shells.push_back(
          ShellInfo{.UID = BulletBase::NewBulletGUID(), .AttackPosition = GameUtil::ToServerVec3(place)});
    skill->ReplaySalvo(salvo);
  }
}

void AIShipController::Sail(float heading, float speed) {
  constexpr float kAhead = 1, kSoon = 1;   // seconds
  ShipMoveRemoteData report;
  report.CurPosition = GetPosition();
  // At 5 units a second the target lies 5 units ahead.
  report.TargetPosition = GetPosition() + Ahead(heading) * speed * kSoon;
  report.MoveSpeed = speed;
  report.SetBodyRotation({kAhead, heading, 0, heading});
  OnRemoteMove(report);
}
