// Hit points, sinkings and returns; salvos of others, and orders to secondary guns.
#include "battle/handlers/combat.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/handlers/units.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/RemoteShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/WeaponSkill.h"
#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/geometry.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

// Applies the server's news of hit points, sinkings, returns and gunfire to Battle() and to the
// ships, weapons and bullets that it finds by number. The table at the end ties each message to
// its handler, and two functions go the other way and ask the server for a return. Handlers that
// need a ship, weapon or bullet look it up first and leave it alone when it is not there. What is
// known of a return gathers in Battle().Relive, which four handlers fill, each in part.
static constexpr int kNobody = -1;
static constexpr std::uint32_t kCountdown = 4;   // residue_type: the time is one to wait
static constexpr std::uint32_t kNoShell = 0xffffffff;

inline namespace NetDataReceiver_Arena {
static void OnReceiveHandleIncHP(const TSM_INC_HP& msg) {
  // A repair has no source, so kNobody goes in where damage names the attacker, and the change is
  // positive.
  Battle().UpdatePlayerHP(int(msg.Index), kNobody, int(msg.incValue), int(msg.hp), 0, true);
}
static void OnReceiveHandleDamage(const TSM_DAMAGE& msg) {
  LogInfo(App, "{0} hits {1}: {2}", msg.Sourceindex, msg.Index, msg.Damage);
  // The change is negative here: a hit of 250 goes in as -250. The last argument is true only if
  // the message names a shell, that is if ShellUID is not kNoShell.
  Battle().UpdatePlayerHP(int(msg.Index), int(msg.Sourceindex), -int(msg.Damage), int(msg.hp), int(msg.DamageEffect),
                          msg.ShellUID != kNoShell);
}
static void OnReceiveHandlePlayerDie(const TSM_DIE& msg) {
  // The battle deals with the sinking before the event goes out, so listeners do not meet the
  // state from before it.
  Battle().DiePlayer(msg);
  Tell(MsgCmd_PlayerDie, New<TSM_DIE>(msg));
}
static void OnReceiveHandlePlayerRelive(const TSM_RELIVE& msg) {
  Battle().RelivePlayer(int(msg.Index));
  if (IsOwnShip(msg.Index)) Tell(MsgCmd_SkillReviveSelfInfo, std::uint32_t(0));
  Tell(MsgCmd_PlayerDie, New<TSM_RELIVE>(msg));
}
static void OnReceiveReliveCD(const TSM_RELIVE_CD& msg) {
  // Of the two times, ForceTime goes to HeroReliveCD. The other messages about returns write that
  // field as well, so the latest one counts.
  Battle().Relive.HeroReliveCD = float(msg.ForceTime);
  Battle().Relive.HeroControlReliveCD = float(msg.time);
}
static void OnReceiveReliveInfoCD(const TSM_RELIVE_INFO& msg) {
  // A reference, so that the fields land in the battle's own offer. HeroControlReliveCD and
  // CanBuyCount keep what earlier messages left in them.
  ReliveOffer& offer = Battle().Relive;
  offer.HeroReliveCD = float(msg.time);
  offer.TotalCount = msg.support_total_count;
  offer.BuyCount = msg.support_buy_count;
  offer.Price = msg.support_price;
  offer.PriceType = msg.price_type;
  offer.CanBuy = msg.canbuy_flag;
}
static void OnReceiveReliveInfoMobaCD(const TSM_RELIVE_INFO_MOBA& msg) {
  ReliveOffer& offer = Battle().Relive;
  offer.HeroReliveCD = float(msg.time);
  offer.Price = msg.support_price;
  offer.PriceType = msg.price_type;
  offer.CanBuy = msg.canbuy_flag;
  // Of these handlers only this one fills CanBuyCount. It leaves TotalCount and BuyCount as they
  // were.
  offer.CanBuyCount = msg.canbuy_count;
}
static void OnReceiveHanleReliveInfoWorldBoss(const TSM_RELIVE_INFO_WORLDBOSS& msg) {
  // The time counts as a wait only with residue type 4 and player_die set. The message itself is
  // kept whole in either case.
  if (msg.residue_type == kCountdown && msg.player_die) Battle().Relive.HeroReliveCD = float(msg.time);
  Battle().Relive.WorldBoss = msg;
}
// Both functions only send a request and change nothing in the battle. The return itself comes
// with SM_RELIVE.
void OnSendToServerRelivePlayerNow(int index) { Send(CM_RELIVE, {.warship_useindex = std::uint32_t(index)}); }
void OnSendToServerReliveWorldBoss(std::uint32_t type) { Send(CM_RELIVE_WORLDBOSS, {.Relivetype = type}); }

static void OnReceiveHandleDisAttackHitInfo(const TSM_ATTACK_MISS& msg) {
  if (IsOwnShip(msg.miss_index)) Tell(MsgCmd_PlayerDisAttackHitInfo, New<TSM_ATTACK_MISS>(msg));
  // Static, so it lasts from one message to the next. With a pause of 3, reports at 10.0, 10.2 and
  // 13.1 seconds give notices at 10.0 and 13.1 only.
  static double nextWarning = 0;   // one for each salvo
  if (!IsOwnShip(msg.UnitIndex) || gClock.seconds < nextWarning) return;
  PlayerShipController::PlayerAddLocEffectNotify(kNearMissNotice);
  nextWarning = gClock.seconds + GameUtil::GetStdGlobalVariablesInt(Variable::NearMissPause);
}
static void OnReceiveHandleAttackHitInfo(const TSM_BEATTACK& msg) {
  Tell(MsgCmd_PlayerAttackHitInfo, New<TSM_BEATTACK>(msg));
}
// The server tells everyone of each salvo, whoever fired it too. His torpedoes wait for that; his shells are on their
// way already.
static void OnReceiveHandleAttack(const TSM_ATTACK& msg) {
  const auto ship = Battle().GetShipController(int(msg.UnitIndex));
  const auto weapon = ship ? ship->GetWeaponBySlot(int(msg.EquipSlot)) : nullptr;
  // Noted before the return below, so that the player's own gunfire counts too, although it is not
  // replayed.
  if (ship) ship->Signs.firedAt = gClock.seconds;
  // Without this the player's own shells would be fired a second time. A weapon is found only
  // through a ship, so from here on the ship needs no test.
  if (!weapon || (IsOwnShip(msg.UnitIndex) && weapon->WeaponType != Ship_Weapon_Torpedo)) return;
  const auto remote = dynamic_cast<RemoteShipController*>(ship.Get());
  // The first shell's target sets the aim, before the salvo is replayed below. Main guns and
  // anti-aircraft guns have separate aims, and the test for an empty list protects Shells[0].
  if (remote && !msg.Shells.empty() && weapon->WeaponType == Ship_Weapon_MainWeapon)
    remote->SetAiTargetPos(GameUtil::ToEngineVec3(*msg.Shells[0]->AttackPosition));
  if (remote && !msg.Shells.empty() && weapon->WeaponType == Ship_Weapon_AircraftMachineGun)
    remote->SetAntiAircraftTargetPos(GameUtil::ToEngineVec3(*msg.Shells[0]->AttackPosition));
  if (const auto skill = weapon->ASkillManager().GetSkillByIndex(0)) skill->ReplaySalvo(msg);
}
static void OnReceiveHandleAttackOK(const TSM_ATTACK_OK& msg) {
  // Without a position in the message, the place where this client has the bullet now is used
  // instead.
  if (const auto bullet = BulletManager::GetBulletByGuid(int(msg.UID)))
    bullet->RemoteAttackOK(msg.AttackPos ? GameUtil::ToEngineVec3(*msg.AttackPos) : bullet->GetGameObject()->position);
}
static void OnReceiveHandleDestoryTorpedoTmp(const TSM_UNINIT_TORPEDO& msg) {
  if (const auto torpedo = BulletManager::GetBulletByGuid(int(msg.TorpedoID)))
    torpedo->RemoteAttackOK(torpedo->GetGameObject()->position);
}
// What secondary guns and flak fire at
static Weak<ActorController> TargetOf(const TSM_AUTO_FIRE& msg) {
  constexpr std::uint32_t kShip = 0;   // the other types are aircraft of all kinds
  const int unit = int(msg.TargetIndex);
  // The type decides where the number is looked up, among ships or among aircraft in the air. If
  // nothing is found the result is null and the caller drops the order.
  if (msg.TargetType == kShip) return Battle().GetShipController(unit).Get();
  return AirUnit::InTheAir(unit).Get();
}
static void OnReceiveViceWeaponAutoAttack(const TSM_AUTO_FIRE& msg) {
  const auto ship = Battle().GetShipController(int(msg.UnitIndex));
  const auto target = TargetOf(msg);
  if (!ship || !target) return;
  // Aircraft are left to the ordinary weapon of the slot. Against a ship the secondary gun of that
  // slot goes first, and the ordinary weapon fires only if there is none.
  const auto gun = target->IsAirforce() ? nullptr : ship->GetViceWeaponBySlot(int(msg.EquipSlot));
  const auto weapon = ship->GetWeaponBySlot(int(msg.EquipSlot));
  if (gun)
    gun->DoServerFire(target);
  else if (weapon)
    weapon->DoServerFire(target);
}

const Handlers kArenaCombat{
    {SM_INC_HP, OnReceiveHandleIncHP},
    {SM_DAMAGE, OnReceiveHandleDamage},
    {SM_ATTACK, OnReceiveHandleAttack},
    {SM_ATTACK_OK, OnReceiveHandleAttackOK},
    {SM_UNINIT_TORPEDO, OnReceiveHandleDestoryTorpedoTmp},
    {SM_DIE, OnReceiveHandlePlayerDie},
    {SM_RELIVE, OnReceiveHandlePlayerRelive},
    {SM_RELIVE_CD, OnReceiveReliveCD},
    {SM_RELIVE_INFO, OnReceiveReliveInfoCD},
    {SM_RELIVE_INFO_MOBA, OnReceiveReliveInfoMobaCD},
    {SM_RELIVE_INFO_WORLDBOSS, OnReceiveHanleReliveInfoWorldBoss},
    {SM_ATTACK_MISS, OnReceiveHandleDisAttackHitInfo},
    {SM_BEATTACK, OnReceiveHandleAttackHitInfo},
    {SM_AUTO_FIRE, OnReceiveViceWeaponAutoAttack},
    ToShip(SM_TUBECOUNT_UPDATE,
           [](ShipController& ship, const TSM_TUBECOUNT_UPDATE& msg) { ship.TorpedoTubeCount = int(msg.Count); }),
};
}
