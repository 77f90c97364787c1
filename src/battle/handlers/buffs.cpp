// What changes a ship and her weapons for a while: buffs, properties, flags, shields.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/battle_events.h"
#include "battle/handlers/units.h"
#include "battle/hud/sights/DamageTip.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/BufferEffectManager.h"
#include "core/game_manager.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBuffer.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

// Applies to ships, their weapons and their aircraft what the server says of buffs, properties,
// flags, shields and armour. ToHolder finds out whether a number means a ship or an air group and
// passes on the ship with a buffer type that keeps the two sets apart. A weapon's buff is held
// twice, on the turrets of its slot and on the ship, so AddWeaponBuffer and RemoveWeaponBuffer
// have to mirror each other. Shield values are kept by the ship's Player under their kind.
static constexpr auto kWarShip = BufferType::WarShip;
namespace {
// Counts from 1, so the kinds are 1, 2 and 3. SM_DEC_SHIELD names no kind: it only shows a number
// and changes no value.
enum ShipShieldType { Nomal_Shield_Type = 1, Octopus_Shield_Type, Energy_Shield_Type };
}   // namespace

// A ship's buffs, and those of her aircraft: their group has a number of its own.
template <class Body, class Step>
static HandlerRow ToHolder(FromServer<Body> command, Step) {
  return {command, +[](const Body& msg) {
            const auto ship = Battle().GetShipController(int(msg.UnitIndex));
            // A group is looked for only when no ship has the number, so a ship comes first. A
            // group whose ship is gone drops the message.
            const auto group = ship ? nullptr : AirGroupOf(int(msg.UnitIndex));
            if (ship)
              Step{}(*ship, msg, kWarShip);
            else if (group && group->Ship())
              Step{}(*group->Ship(), msg, BufferType::Airforce);
          }};
}
// On the ship a weapon's buff has a number of its own.
static int OnShip(std::uint32_t buff, std::uint32_t slot) { return int(buff * 1000 + slot); }

static void SetShield(ShipController& ship, ShipShieldType type, std::uint32_t most, std::uint32_t value) {
  ship.Player().SetShipShieldMaxValue(type, int(most));
  ship.Player().SetShipShieldCurValue(type, int(value));
}
// Numbers rise over other ships only when the player took it from their shield.
static void DECSheild(ShipController& ship, std::uint32_t value, std::uint32_t source) {
  const auto hitter = Battle().GetShipController(int(source));
  // The hitter is tested first: without that, an unknown source could pass for the player while he
  // has no active ship, as both would be empty.
  const bool isOurs = hitter && hitter == PlayerShipController::GetActivePlayerController();
  // The player's own ship shows each loss, whoever caused it. The value is negated, so 250 taken
  // from a shield appears as -250; a loss of 0 is not shown.
  if (value != 0 && (isOurs || ship.IsMainActor())) OnDamageShown(ship, Tip_Common, -int(value));
}

// What mends her without a button says what it is.
static void ExplainMending(std::uint32_t buff) {
  const auto row = FindMetaData<StdBuffer>(int(buff));
  // Either of the row's first two properties may do the mending, but only with a value above 0:
  // one that lowers the hull is not explained.
  const bool mends = row && ((row->propid1 == AtSea::Hull && row->propid1_par1 > 0) ||
                             (row->propid2 == AtSea::Hull && row->propid2_par1 > 0));
  // The skill is looked up under the buff's own number. If there is one, its name becomes the
  // title, otherwise a general text does.
  const auto skill = mends ? FindMetaData<StdSkill>(int(buff)) : Row<StdSkill>();
  if (mends) OnNewToPlayer(skill ? ToText(skill->name) : Localise("ID_BattleMending"), row->buffer_desc);
}

static bool IsMine(std::uint32_t source) { return int(source) == Battle().GetMainPlayerIndex(); }
static void AddPlayerBuffer(ShipController& ship, const TSM_ADDBUFF& msg, BufferType type) {
  static const List<std::uint32_t> marksOfBosses{360, 362, 364};
  // A buff has two numbers: stdid is its row in the tables and serves for texts and notices, while
  // id is this one buff, by which SM_DELBUFF and SM_UPDATEDURA find it again.
  const std::uint32_t id = msg.buff->stdid;
  const bool isOnAircraft = type == BufferType::Airforce;
  // On aircraft it counts whose planes carry the buff, on ships who laid it.
  const bool isTold = isOnAircraft ? ship.IsMainActor() : IsMine(msg.SourceIndex);
  AddBuff(ship, int(msg.buff->id), *msg.buff, 1, true, isTold, type);
  if (ship.IsMainActor() && !isOnAircraft) ExplainMending(id);
  // At most one of the two notices goes out: a marked boss is announced only when the buff is not
  // the player's own work.
  if (isTold)
    Tell(MsgCmd_PlayerAttackHitBufferInfo, id);
  else if (!isOnAircraft && ship.IsMobaBoss() && marksOfBosses.Contains(id))
    Tell(MsgCmd_NoticeMobaBossBuff, Weak<ShipController>(&ship));
}

// A slot may have several turrets: each carries the buff, and the ship counts them.
static void ForSlot(ShipController& ship, std::uint32_t slot, auto&& step) {
  for (auto& weapon : ship.GetAllWeapons())
    if (weapon->RemoteIndex == int(slot)) step(*weapon);
}
static void AddWeaponBuffer(ShipController& ship, const TSM_SUB_ADDBUFF& msg) {
  const int slot = int(msg.EquipSlot), buff = int(msg.buff->id);
  // The step runs once for each turret: with three in the slot the ship gets three layers, and the
  // removal takes three away.
  ForSlot(ship, msg.EquipSlot, [&](ActorController& weapon) {
    AddBuff(weapon, buff, *msg.buff, 1, true, false);
    ship.AddWeaponBuffLayer(slot, buff);
    // Buff 12 on slot 3 is 12003 on the ship. Slots have to stay below 1000, since slot 1000 of
    // buff 12 would be 13000, the same as slot 0 of buff 13.
    AddBuff(ship, OnShip(msg.buff->id, msg.EquipSlot), *msg.buff, 1, false, IsMine(msg.SourceIndex));
    if (IsMine(msg.SourceIndex)) Tell(MsgCmd_PlayerAttackHitBufferInfo, std::uint32_t(msg.buff->stdid));
  });
}
static void RemoveWeaponBuffer(ShipController& ship, const TSM_SUB_DELBUFF& msg) {
  ForSlot(ship, msg.EquipSlot, [&](ActorController& weapon) {
    weapon.RemoveBuffer(int(msg.id), kWarShip);
    ship.RemoveWeaponBuffLayer(int(msg.EquipSlot), int(msg.id));
    // Has to build the number from the same two values as the adding did, or the ship would keep
    // the buff.
    ship.RemoveBuffer(OnShip(msg.id, msg.EquipSlot), kWarShip);
  });
}

// Takes any message that has flags and props, so ships and single weapons share it.
static void Change(ActorController& actor, const auto& msg) {
  actor.UpdateNetFlags(NetPropertyHelper::GetFlagMapping(msg.flags));
  actor.UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(msg.props));
}

inline namespace NetDataReceiver_Arena {
const Handlers kArenaBuffs{
    ToShip(SM_PROP_CHANGE, [](ShipController& ship, const TSM_PROP_CHANGE& msg) { Change(ship, msg); }),
    ToWeapon(SM_SUB_PROP_CHANGE,
             [](ShipController&, ActorController& weapon, const TSM_SUB_PROP_CHANGE& msg) { Change(weapon, msg); }),
    ToHolder(SM_ADDBUFF,
             [](ShipController& ship, const TSM_ADDBUFF& msg, BufferType type) { AddPlayerBuffer(ship, msg, type); }),
    ToHolder(SM_DELBUFF, [](ShipController& ship, const TSM_DELBUFF& msg,
                            BufferType type) { ship.RemoveBuffer(int(msg.id), type); }),
    ToHolder(SM_UPDATEDURA,
             [](ShipController& ship, const TSM_UPDATEDURA& msg, BufferType type) {
               // Dividing by 1000.f keeps the fraction: 2500 becomes 2.5.
               ship.ABufferManager().UpdateBuffer(int(msg.id), msg.dura / 1000.f, type);
             }),
    ToShip(SM_UPDATEPILE,
           [](ShipController& ship, const TSM_UPDATEPILE& msg) {
             ship.ABufferManager().UpdateBufferPile(int(msg.id), msg.pilecount);
           }),
    ToShip<&AddWeaponBuffer>(SM_SUB_ADDBUFF),
    ToShip<&RemoveWeaponBuffer>(SM_SUB_DELBUFF),
    ToShip(SM_SUB_UPDATEDURA,
           [](ShipController& ship, const TSM_SUB_UPDATEDURA& msg) {
             ForSlot(ship, msg.EquipSlot, [&](ActorController& weapon) {
               weapon.ABufferManager().UpdateBuffer(int(msg.id), msg.dura / 1000.f, kWarShip);
             });
           }),

    // Shields and armour
    ToShip(SM_UPDATESHIELD,
           [](ShipController& ship, const TSM_UPDATESHIELD& msg) {
             // Only the current value changes; the maximum stays as SM_UPDATE_SHIELD_INFO last set
             // it.
             ship.Player().SetShipShieldCurValue(Nomal_Shield_Type, msg.shield);
           }),
    ToShip(SM_UPDATE_SHIELD_INFO,
           [](ShipController& ship, const TSM_UPDATE_SHIELD_INFO& msg) {
             SetShield(ship, Nomal_Shield_Type, msg.shield_max, msg.shield_value);
           }),
    ToShip(SM_SKILL_ENERGY_SHIELD_INFO,
           [](ShipController& ship, const TSM_SKILL_ENERGY_SHIELD_INFO& msg) {
             SetShield(ship, Energy_Shield_Type, msg.max_shield, msg.cur_shield);
           }),
    ToShip(SM_UPDATE_IMPRISON_INFO,
           [](ShipController& ship, const TSM_UPDATE_IMPRISON_INFO& msg) {
             SetShield(ship, Octopus_Shield_Type, msg.shield_max, msg.shield_value);
             // The new value has been set already, so DecValue is not subtracted again: it is only
             // shown.
             DECSheild(ship, msg.DecValue, msg.Sourceindex);
           }),
    ToShip(SM_DEC_SHIELD,
           [](ShipController& ship, const TSM_DEC_SHIELD& msg) { DECSheild(ship, msg.DecValue, msg.Sourceindex); }),
    ToShip(SM_UPDATE_DOMEARMOR_INFO,
           [](ShipController& ship, const TSM_UPDATE_DOMEARMOR_INFO& msg) {
             // Armour is written straight to its two fields and has no part in the shield kinds.
             ship.Player().Armor_max = msg.armor_max;
             ship.Player().Armor_value = msg.armor_value;
           }),
};
}
