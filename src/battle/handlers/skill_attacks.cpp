// What skills do to others: the server has settled it, and all clients show it.
#include "battle/handlers/combat.h"
#include "battle/handlers/units.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/skills/BattleSkillSelectUILogic.h"
#include "battle/projectiles/BomberFlight.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/shown_bullets.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/SummonSkill.h"
#include "battle/skills/aimed_skills.h"
#include "battle/skills/area_skills.h"
#include "battle/skills/assist_skills.h"
#include "battle/skills/buff_circles.h"
#include "battle/skills/choice_skills.h"
#include "battle/skills/depth_charges.h"
#include "battle/skills/mine_skills.h"
#include "battle/skills/paired_skills.h"
#include "battle/skills/pulse_skills.h"
#include "battle/skills/strike_group_skills.h"
#include "core/game_manager.h"
#include "core/scenes/geometry.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ARENA_SKILL;

template <class Skill>
static Skill* SkillOn(ShipController& ship) {
  // Looks the skill up by type and then checks its class, giving null when she has none or it is
  // of another class. The pointer does not own the skill, so use it at once and do not store it.
  return dynamic_cast<Skill*>(ship.ASkillManager().GetSkillByType<Skill>().Get());
}
// One that flies or strikes: with its sound and effect.
template <auto Take, class Body>
static HandlerRow Strikes(FromServer<Body> command) {
  using Skill = std::remove_pointer_t<decltype(ClassOf(Take))>;
  // The skill's class is read off the member function in Take: &ThrowingSkill::DoSkill makes this
  // a handler for ThrowingSkill. As Take is a template argument, the lambda needs no capture.
  return ToSkill(command, [](Skill& skill, const Body& msg) {
    (skill.*Take)(msg);
    // Comes after the skill has taken the message, so the effect is applied to a strike that has
    // its data.
    skill.ApplyServerSkillEffect();
  });
}

// Depth charges

static std::map<std::uint32_t, std::pair<std::uint32_t, glm::vec3>> sLateCharges;   // by unit: whose, and where

// Ends what SM_SKILL_DEPTHCHARGE_BULLT began. The entry is taken out of the map as it is read, so
// a second message for the same unit finds nothing. It is gone even when the ship or her skill is
// missing and no blast can be shown.
static void LateChargeGoesOff(const TSM_SKILL_DEPTHCHARGE_BULLT_DISAPPEAR& msg) {
  const auto late = sLateCharges.extract(msg.UnitIndex);
  const auto ship = late ? Battle().GetShipController(int(late.mapped().first)) : nullptr;
  if (const auto skill = ship ? SkillOn<DepthBombSkill>(*ship) : nullptr) skill->ShowLateBlast(late.mapped().second);
}

// Eagles. Their hits may be told of before either ship is there.

static std::map<std::pair<std::uint32_t, std::uint32_t>, std::uint32_t> sEagleHits;   // by owner and struck ship
// The order of the pair counts: hits by ship 3 on ship 7 lie under {3, 7}, not {7, 3}. The number
// is the last one the server told, as each message overwrites the one before; a pair not told of
// gives 0.
std::uint32_t EagleHits(const ShipController& owner, const ShipController& struck) {
  const auto hits = sEagleHits.find({std::uint32_t(owner.RemoteIndex), std::uint32_t(struck.RemoteIndex)});
  return hits == sEagleHits.end() ? 0 : hits->second;
}

// Both maps belong to the program, not to a battle, so they must be emptied between battles. A
// charge left over would block a new one with the same unit number, since try_emplace keeps the
// old entry, and old hits would be counted for new ships with the same indices.
void ForgetSkillAttacks() {
  sLateCharges.clear();
  sEagleHits.clear();
}

// Pairs of skills

static bool IsFollowed(const ShipController& ship) {   // her skills are on the bar
  // Asks for the active controller, not the main one, so the ship followed need not be the
  // player's own. With no active ship the answer is no.
  return PlayerShipController::GetActivePlayerController().Get() == &ship;
}
static void UseAbInfo(ShipController& ship, const TSM_SKILL_USE_AB_INFO& msg) {
  // Both skills of the pair are told the same id, the one in use. With 11 in use and 12 the other,
  // both get 11, and each can tell from it whether it is the one. An id that is no paired skill is
  // passed over.
  for (const std::uint32_t id : {msg.useskillid, msg.otherskillid})
    if (const auto skill = dynamic_cast<PairedSkill*>(ship.ASkillManager().GetSkillByID(int(id)).Get()))
      skill->SetSkillInfo(int(msg.useskillid));
  // The skill in use goes to the end of the manager's order, before the bar is told, so the bar
  // reads the new order.
  ship.ASkillManager().MoveToEnd(int(msg.useskillid));
  if (IsFollowed(ship)) Tell(MsgCmd_UseABInfo, New<TSM_SKILL_USE_AB_INFO>(msg));
}
// The ship may have the mode, the pulse or both, and each is updated if it is there.
static void EMPInfoSkillInfo(ShipController& ship, const TSM_SKILL_EMP_INFO& msg) {
  SkillManager& skills = ship.ASkillManager();
  const auto mode = dynamic_cast<EMPActiveSkill*>(skills.GetSkillByType(ST_EMPActiveSkill).Get());
  const auto pulse = dynamic_cast<EMPAttackSkill*>(skills.GetSkillByType(ST_EMPAttackSkill).Get());
  if (mode) mode->SetSkillInfo(msg);
  if (pulse) pulse->SetSkillInfo(msg);
  // State 1 moves the pulse to the end, another value the mode. Both must be there, since an order
  // between the two has no meaning with one alone.
  if (mode && pulse) skills.MoveToEnd(msg.skill_state == 1 ? pulse->Id() : mode->Id());
  if (IsFollowed(ship)) Tell(MsgCmd_EmpABSkillChange, New<TSM_SKILL_EMP_INFO>(msg));
}
static void EMPAttack(ShipController& ship, const TSM_SKILL_EMP_ATTACK& msg) {
  auto skill = ship.ASkillManager().GetSkillByType(ST_EMPAttackSkill);
  // A ship without the ordinary pulse may have the boss's. Both are used through EMPAttackSkill,
  // and a message without shells does nothing.
  if (!skill) skill = ship.ASkillManager().GetSkillByType(ST_EMPBossAttackSkill);
  if (const auto pulse = dynamic_cast<EMPAttackSkill*>(skill.Get()); pulse && msg.Shells) {
    pulse->DoSkill(msg);
    pulse->ApplyServerSkillEffect();
  }
}

// Circles on the sea

static void AddBuffCircle(const TSM_SKILL_BUFF_CIRCLE& msg) {
  // The circle needs its ship and her skill: the ship decides whose side it is on, the skill how
  // it comes and which effect is applied. If either is missing, nothing is shown or kept.
  const auto ship = Battle().GetShipController(int(msg.shipindex));
  const auto skill = ship ? ship->ASkillManager().GetSkillByID(int(msg.skill_stdid)) : nullptr;
  if (!skill) return;
  constexpr std::uint32_t kDropped = 1;   // type: by aircraft, for everyone to see
  // The server sends the radius in hundredths: 2500 becomes 25.
  const BuffCircles::Circle circle{.place = GameUtil::ToEngineVec3(*msg.attackpos),
                                   .radius = msg.radii / 100.f,
                                   .ofEnemies = !ship->IsTeam(),
                                   .hasBox = msg.type == kDropped};
  // Holds its own copies of the unit and the circle, because DropAt may call it after this
  // function has returned.
  const auto show = [unit = int(msg.unitindex), circle] { BuffCircles::Show(unit, circle); };
  const auto aircraft = dynamic_cast<StrikeGroupSkill*>(skill.Get());
  // A circle dropped by a strike group is handed to DropAt, with the time in seconds: 1500 becomes
  // 1.5. Dropped by another skill, it is shown at once. Not dropped, it is shown at once for a
  // ship of the player's team and only kept for an enemy's.
  if (msg.type == kDropped && aircraft)
    aircraft->DropAt(circle.place, msg.throwtime / 1000.f, show);
  else
    msg.type == kDropped || ship->IsTeam() ? show() : BuffCircles::Keep(int(msg.unitindex), circle);
  skill->ApplyServerSkillEffect();
}

// Shows an effect passing from one ship to another as a bullet built from the shell's table row.
// Without a row nothing is spawned.
static void TransferEffect(ShipController& ship, const TSM_SKILL_TRANSFER_EFFECT& msg) {
  const auto row = GetMetaData<StdBullet>(int(msg.shell_id));
  const auto bullet = row ? BulletManager::Spawn(row, -1) : nullptr;
  const auto effect = dynamic_cast<TransferEffectBullet*>(bullet.Get());
  if (!effect) {
    // A bullet of another class cannot carry the effect. It has been spawned already, so it is
    // destroyed here and does not stay in the scene.
    if (bullet) bullet->Destroy();
    return;
  }
  effect->bRemote = ship.IsRemote();
  // Both points are the ship's own centre; the two ships concerned are named afterwards, by
  // SetTarget. The remote mark is set before firing, so that it holds from the start.
  effect->Fire(&ship, row->speed, ship.GetCenterPos(), ship.GetCenterPos());
  effect->SetTarget(msg.skill_stdid, int(msg.form_index), int(msg.to_index));
}
static void StageSelectSkillInfo(ShipController& ship, const TSM_SKILL_SELECT_INFO& msg) {
  SkillManager& skills = ship.ASkillManager();
  const auto skill = skills.GetSkillByID(int(msg.skill_stdid));
  if (const auto stages = dynamic_cast<StageSelectOneFromMultipleSkill*>(skill.Get()))
    stages->StageSelectSkillInfo(msg);
  // Looked up after the stages have had the message, so that a change they make to her skills is
  // seen. The skill chosen is another than the one that offers the choice, and just the main
  // actor's is announced.
  const auto chosen = skills.GetSkillByID(int(msg.select_id));
  if (ship.IsMainActor() && chosen) Tell(MsgCmd_Create10SkillPos, chosen);
}
// Gives a ship a skill taken from another, provided the table knows it and its skill_type is 2.
// Others end here without a change.
static void StealSkillInit(ShipController& ship, const TSM_SKILL_STEAL_SKILLSTATE& msg) {
  constexpr int kFired = 2;   // skill_type
  const auto row = FindMetaData<StdSkill>(int(msg.skill_stdidsteal));
  if (!row || row->skill_type != kFired) return;
  auto skill = ship.ASkillManager().GetSkillByID(int(msg.skill_stdidsteal));
  // A skill she already has is used again rather than made twice. What CreateSkill returns serves
  // as a test of success, and the skill itself is then fetched from her manager; it may still be
  // missing, hence the check that follows.
  if (!skill && SkillFactory::CreateSkill(int(msg.skill_stdidsteal), ship, ship.IsRemote()))
    skill = ship.ASkillManager().GetSkillByID(int(msg.skill_stdidsteal));
  if (!skill) return;
  // Set before the message goes out, so that whoever creates the button finds it already marked.
  skill->ChangePostion = true;
  if (ship.IsMainActor()) Tell(MsgCmd_BattleCreateSkill1, skill);
}
static void OfferSkills(ShipController& ship, const TSM_SKILL_RAND_REQUEST_INFO& msg) {
  // An offer for a ship the player does not sail is not his to choose from, and an empty one would
  // open a choice with nothing in it.
  if (!IsSailedByPlayer(ship) || msg.skill_ids.empty()) return;
  // Copied, because the offer outlives the server's message, in the choice screen or in the battle
  // state. There is room for one waiting offer, so a later one replaces it.
  const auto offer = New<TSM_SKILL_RAND_REQUEST_INFO>(msg);
  if (GameManager::UIManager().GetStackUI<BattleUILogic>())
    Open<BattleSkillSelectUILogic>(offer);
  else
    Datas<BattleState>().SkillRandRequestInfo = offer;   // until the battle's screen is there
}

inline namespace NetDataReceiver_Arena {
// Some rows name the ship in a field of their own, such as ShipIndex, OwnerIndex or atk_index.
// They look her up themselves and must allow for her not being found. Where a skill both acts and
// has an effect, it acts first.
const Handlers kArenaSkillAttacks{
    ToShip(SM_SKILL_DEPTHCHARGE_INFO,
           [](ShipController&, const TSM_SKILL_DEPTHCHARGE_INFO& msg) {
             // The ship that comes with the message is not used: the values are set on the
             // player's own ship, with radius and range divided by 100.
             const auto own = PlayerShipController::GetMainPlayerController();
             if (const auto skill = own ? SkillOn<DepthBombSkill>(*own) : nullptr)
               skill->SetInfo(msg.radii / 100, msg.range / 100, int(msg.num));
           }),
    ToShip(SM_SKILL_DEPTHCHARGE_LAUNCH,
           [](ShipController& ship, const TSM_SKILL_DEPTHCHARGE_LAUNCH& msg) {
             if (const auto skill = SkillOn<DepthBombSkill>(ship)) {
               skill->DoFireSkill(msg);
               skill->ApplyServerSkillEffect();
             }
           }),
    {SM_SKILL_DEPTHCHARGE_EFFECT,   // its UnitIndex is the effect's own
     [](const TSM_SKILL_DEPTHCHARGE_EFFECT& msg) {
       const auto ship = Battle().GetShipController(int(msg.ShipIndex));
       if (const auto skill = ship ? SkillOn<DepthBombSkill>(*ship) : nullptr)
         skill->ActiveCircle(GameUtil::ToEngineVec3(*msg.AttackPos), msg.Radii / 100.f);
     }},
    {SM_SKILL_DEPTHCHARGE_EFFECT_DISAPPEAR,
     [](const TSM_SKILL_DEPTHCHARGE_EFFECT_DISAPPEAR& msg) {
       const auto ship = Battle().GetShipController(int(msg.OwnerIndex));
       if (const auto skill = ship ? SkillOn<DepthBombSkill>(*ship) : nullptr) skill->HideCircle();
     }},
    {SM_SKILL_DEPTHCHARGE_BULLT,
     [](const TSM_SKILL_DEPTHCHARGE_BULLT& msg) {
       // The first message for a unit counts; a repeated one changes neither owner nor place. The
       // entry waits for the disappearance of the same unit, which shows the blast there.
       sLateCharges.try_emplace(msg.UnitIndex, msg.ShipIndex, GameUtil::ToEngineVec3(*msg.AttackPos));
     }},
    {SM_SKILL_DEPTHCHARGE_BULLT_DISAPPEAR, LateChargeGoesOff},

    // Strikes at a place
    Strikes<&XunYangBombStrikeSkill::DoFireSkill>(SM_SKILL_SKY_BOMB),
    ToShip(SM_SKILL_SKY_BOMB_INFO,
           [](ShipController& ship, const TSM_SKILL_SKY_BOMB_INFO& msg) {
             // Found by id, then checked for its class. If it is no such strike the width is left
             // alone, but the sign on the enemy is still set, as it belongs to the player and not
             // to the skill.
             const auto skill = ship.ASkillManager().GetSkillByID(int(msg.skill_stdid));
             if (const auto strike = dynamic_cast<XunYangBombStrikeSkill*>(skill.Get()))
               strike->AttackWidth = Across(float(msg.R));
             ship.Player().Enemy_SignBySkill = msg.sign_target;
           }),
    ToShip(SM_SKILL_RECTANGLES_BOMB,
           [](ShipController& ship, const TSM_SKILL_RECTANGLES_BOMB& msg) {
             // Flies from where the ship is now to the place attacked, in seconds: a FlyTime of
             // 2500 becomes 2.5. No skill is looked up, so the bomber flies even if she has none
             // here.
             FlyBomber(ship.GetPosition(), GameUtil::ToEngineVec3(*msg.AttackPos), msg.FlyTime / 1000.f, 0, false);
           }),
    ToSkill(SM_SKILL_AIRCARRIER_BOMB_INFO,
            [](LineDamageSkill& skill, const TSM_SKILL_AIRCARRIER_BOMB_INFO& msg) {
              skill.SetValue(msg.Wight, msg.Hight, msg.Raddis);
            }),
    ToSkill(SM_SKILL_FUEL_BARREL_INFO,
            [](ThrowingSkill& skill, const TSM_SKILL_FUEL_BARREL_INFO& msg) { skill.Radii = msg.radii; }),
    Strikes<&ThrowingSkill::DoSkill>(SM_SKILL_FUEL_BARREL_ATTACK),
    ToSkill<&DropMineAttackSkill::ReceiveSkillInfo>(SM_SKILL_DROPMINE_INFO),
    Strikes<&DropMineAttackSkill::DoAttack>(SM_SKILL_DROPMINE_ATTACK),
    ToSkill(SM_SKILL_MOVE_MINE_INFO, [](MoveWaterBombSkill& skill,
                                        const TSM_SKILL_MOVE_MINE_INFO& msg) { skill.SetValue(msg.range, msg.speed); }),

    // Pulses, chains, support
    ToShip<&EMPInfoSkillInfo>(SM_SKILL_EMP_INFO),
    ToShip<&EMPAttack>(SM_SKILL_EMP_ATTACK),
    ToShip(SM_SKILL_DEATH_CHAIN_RNAGE_INFO,
           [](ShipController& ship, const TSM_SKILL_DEATH_CHAIN_RNAGE_INFO& msg) {
             if (const auto skill = SkillOn<DeathChainAOEAttackSkill>(ship)) skill->SetSkillInfo(msg);
           }),
    ToShip(SM_SKILL_DEATH_CHAIN_RNAGE_ATK,
           [](ShipController& ship, const TSM_SKILL_DEATH_CHAIN_RNAGE_ATK& msg) {
             if (const auto skill = SkillOn<DeathChainAOEAttackSkill>(ship)) {
               skill->DoSkill(msg);
               skill->ApplyServerSkillEffect();
             }
           }),
    {SM_SKILL_DEATH_CHAIN_TARGET,
     [](const TSM_SKILL_DEATH_CHAIN_TARGET& msg) {
       const auto ship = Battle().GetShipController(int(msg.atk_index));
       const auto skill = ship ? ship->ASkillManager().GetSkillByID(int(msg.skill_stdid)) : nullptr;
       // Status 0 is the one that strikes; with another value neither the chain nor its effect is
       // started.
       if (const auto chain = dynamic_cast<DeathChainSkill*>(skill.Get()); chain && msg.status == 0) {
         chain->DoSkill(msg);
         chain->ApplyServerSkillEffect();
       }
     }},
    {SM_SKILL_DEATH_CHAIN,
     [](const TSM_SKILL_DEATH_CHAIN& msg) {
       // Shown just to the player whose own ship is struck. The message is copied, so what is
       // shown does not hang on the handler's reference.
       if (IsOwnShip(msg.be_atk_index)) ShowDeathChain(New<TSM_SKILL_DEATH_CHAIN>(msg));
     }},
    ToSkill<&KestrovaneSkill::SetSkillInfo>(SM_SKILL_FRIENDLYASSIST_INFO),
    ToSkill(SM_SKILL_FRIENDLYASSIST_ATK,
            [](KestrovaneSkill& skill, const TSM_SKILL_FRIENDLYASSIST_ATK& msg) {
              skill.DoSkill(msg);
              skill.ApplyServerSkillEffect();
            }),
    ToSkill(SM_SKILL_RALLY_FIRE_INFO,
            [](RallyInfoSkill& skill, const TSM_SKILL_RALLY_FIRE_INFO& msg) {
              skill.SetMark(int(msg.targetindex), msg.state);
            }),
    Strikes<&QianTingHETorpedoSkill::CreateBullet>(SM_SKILL_HETorpedo),

    // Pairs and choices
    ToShip<&UseAbInfo>(SM_SKILL_USE_AB_INFO),
    ToShip(SM_SKILL_INIT_AB_INFO,
           [](ShipController& ship, const TSM_SKILL_INIT_AB_INFO& msg) {
             // The pair is set on the ship first and then told to the bar, and the bar hears of it
             // just when it shows her skills.
             ship.ASkillManager().SetABSkillId(int(msg.skillid1), int(msg.skillid2));
             if (IsFollowed(ship)) Tell(MsgCmd_InitABSkill, New<TSM_SKILL_INIT_AB_INFO>(msg));
           }),
    ToShip<&StageSelectSkillInfo>(SM_SKILL_SELECT_INFO),
    ToShip<&StealSkillInit>(SM_SKILL_STEAL_SKILLSTATE),
    ToShip<&OfferSkills>(SM_SKILL_RAND_REQUEST_INFO),
    ToSkill<&SelectSummonSkill::SetSummonSkillInfo>(SM_SKILL_SUMMON_INFO),
    ToSkill<&SummonSkill::SetSummonSkillInfo>(SM_SKILL_SUMMON_WARSHIP_INFO),
    ToSkill(SM_SKILL_REVIVE_INFO,
            [](SelectReviveSkill& skill, const TSM_SKILL_REVIVE_INFO& msg) { skill.SetSelectReviveSkill(msg.range); }),
    ToShip(SM_SKILL_REVIVE_SELF_INFO,
           [](ShipController& ship, const TSM_SKILL_REVIVE_SELF_INFO& msg) {
             // Every ship's message comes through here, but the time is announced for the main
             // actor alone.
             if (ship.IsMainActor()) Tell(MsgCmd_SkillReviveSelfInfo, msg.revive_time);
           }),

    // Round ships, and from ship to ship
    ToSkill<&CircleSkill::SetCircleSkillInfo>(SM_SKILL_BUFF_EFFECTS_CIRCLE),
    ToSkill(SM_SKILL_GHOULS_INFO,
            [](EatCorpseSkill& skill, const TSM_SKILL_GHOULS_INFO& msg) { skill.SetEatCorpseSkillInfo(msg.radii); }),
    {SM_SKILL_BUFF_CIRCLE, AddBuffCircle},
    {SM_SKILL_BUFF_CIRCLE_DISAPPEAR,
     [](const TSM_SKILL_BUFF_CIRCLE_DISAPPEAR& msg) { BuffCircles::End(int(msg.UnitIndex)); }},
    {SM_SKILL_BUOY_CIRCLE_APPER,
     [](const TSM_SKILL_BUOY_CIRCLE_APPER& msg) { BuffCircles::Appear(int(msg.UnitIndex), msg.second / 1000.f); }},
    ToShip<&TransferEffect>(SM_SKILL_TRANSFER_EFFECT),
    ToSkill(SM_SKILL_VOLCANOES_ATTACK,
            [](VolcanoSkill& skill, const TSM_SKILL_VOLCANOES_ATTACK& msg) { skill.Erupt(msg); }),
    ToShip(SM_SKILL_GENERAL_ATTACK_INFO,
           [](ShipController& ship, const TSM_SKILL_GENERAL_ATTACK_INFO& msg) {
             if (const auto skill = SkillOn<OctopusAttackSkill>(ship)) skill->DoFireSkill(msg);
           }),
    ToShip(SM_SKILL_GHOST_SHIP_INFO,
           [](ShipController& ship, const TSM_SKILL_GHOST_SHIP_INFO& msg) {
             // The state is given the present clock along with the value and its maximum, both
             // turned from thousandths into seconds: 5000 becomes 5.
             ship.Signs.UpdateGhostShipState(gClock.seconds, msg.super_time_value / 1000.f,
                                             msg.super_time_max / 1000.f);
           }),

    {SM_SKILL_EAGLEPET_HIT_INFO,
     [](const TSM_SKILL_EAGLEPET_HIT_INFO& msg) { sEagleHits[{msg.atk_index, msg.be_atk_index}] = msg.hit_num; }},

    // What they have struck: damage and buffs say the same.
    {SM_SKILL_MISSILE_ATTACK_OK, Nothing},
    {SM_SKILL_DOT_IMMEDIATE_OK, Nothing},
    {SM_SKILL_STEAL_BUFF_OK, Nothing},
    {SM_SKILL_FRIENDLYASSIST_ATK_OK, Nothing},
    {SM_SKILL_EMP_ATTACK_OK, Nothing},
    {SM_SKILL_FUEL_BARREL_ATTACK_OK, Nothing},
    {SM_SKILL_GHOST_HUNTER, Nothing},
    {SM_SKILL_CRASH, Nothing},
    {SM_SKILL_MINE_CLEAR, Nothing},
    {SM_SKILL_BULLET_ATTACK, Nothing},
    {SM_SKILL_SEACORDONOFF_INFO, Nothing},
};
}
