// What changes a ship and her weapons for a while: buffs, properties, flags, shields.
#include "battle/ships/fight_props.h"
#include "battle/skills/BufferEffectManager.h"
#include "handlers/arena/units.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

// Adding, updating and removing all pass this same type, so that they speak of the same group of
// buffs.
static constexpr auto kWarShip = BufferType::WarShip;
static constexpr int kNormalShield = 1;   // ShipShieldType

// The guid names this one buff and stdid its kind. Durations arrive in thousandths and are kept in
// seconds: 2500 becomes 2.5. Dividing by a float keeps the fraction.
static void Add(ActorController& actor, int guid, const TBuffInfo& buff, std::uint32_t layers, bool show, bool isOwn) {
  actor.AddBuffer(guid, int(buff.stdid), buff.dura / 1000.f, buff.effectradius, kWarShip, layers, show, isOwn);
}
// On the ship a weapon's buff has a number of its own.
static int OnShip(std::uint32_t buff, std::uint32_t slot) { return int(buff * 1000 + slot); }

// Takes any message with flags and props, so ships and weapons share it.
static void Change(ActorController& actor, const auto& msg) {
  actor.UpdateNetFlags(NetPropertyHelper::GetFlagMapping(msg.flags));
  actor.UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(msg.props));
}

inline namespace NetDataReceiver_Arena {
const Handlers kArenaBuffs{
    ToShip(SM_PROP_CHANGE, [](ShipController& ship, const TSM_PROP_CHANGE& msg) { Change(ship, msg); }),
    ToWeapon(SM_SUB_PROP_CHANGE,
             [](ShipController&, ActorController& weapon, const TSM_SUB_PROP_CHANGE& msg) { Change(weapon, msg); }),
    ToShip(SM_ADDBUFF,
           [](ShipController& ship, const TSM_ADDBUFF& msg) {
             // Starts with one layer and is shown. It counts as own only if its source is the main
             // player's ship.
             Add(ship, int(msg.buff->id), *msg.buff, 1, true, int(msg.SourceIndex) == Battle().GetMainPlayerIndex());
           }),
    ToShip(SM_DELBUFF, [](ShipController& ship, const TSM_DELBUFF& msg) { ship.RemoveBuffer(int(msg.id), kWarShip); }),
    ToShip(SM_UPDATEDURA,
           [](ShipController& ship, const TSM_UPDATEDURA& msg) {
             ship.ABufferManager().UpdateBuffer(int(msg.id), msg.dura / 1000.f, kWarShip);
           }),
    ToShip(SM_UPDATEPILE,
           [](ShipController& ship, const TSM_UPDATEPILE& msg) {
             // Each buff is added with one layer; later counts arrive here.
             ship.ABufferManager().UpdateBufferPile(int(msg.id), msg.pilecount);
           }),
    ToWeapon(SM_SUB_ADDBUFF,
             [](ShipController& ship, ActorController& weapon, const TSM_SUB_ADDBUFF& msg) {
               // A weapon's buff is entered three times: on the weapon, in the ship's layers for
               // that slot, and on the ship as an entry that isn't shown. SM_SUB_DELBUFF has to
               // undo all three.
               Add(weapon, int(msg.buff->id), *msg.buff, 1, true, false);
               ship.AddWeaponBuffLayer(int(msg.EquipSlot), int(msg.buff->id));
               // Buff 12 in slot 3 gets the number 12003 on the ship, so the same buff on two
               // weapons stays apart. This holds for slots below 1000: slot 1000 of buff 12 would
               // meet slot 0 of buff 13.
               Add(ship, OnShip(msg.buff->id, msg.EquipSlot), *msg.buff, 1, false, false);
             }),
    ToWeapon(SM_SUB_DELBUFF,
             [](ShipController& ship, ActorController& weapon, const TSM_SUB_DELBUFF& msg) {
               // Weapon and slot layer use the plain id, but the ship's entry needs the number
               // from OnShip, built from the same id and slot as when it was added.
               weapon.RemoveBuffer(int(msg.id), kWarShip);
               ship.RemoveWeaponBuffLayer(int(msg.EquipSlot), int(msg.id));
               ship.RemoveBuffer(OnShip(msg.id, msg.EquipSlot), kWarShip);
             }),
    ToWeapon(SM_SUB_UPDATEDURA,
             [](ShipController&, ActorController& weapon, const TSM_SUB_UPDATEDURA& msg) {
               weapon.ABufferManager().UpdateBuffer(int(msg.id), msg.dura / 1000.f, kWarShip);
             }),
    ToShip(SM_UPDATESHIELD,
           [](ShipController& ship, const TSM_UPDATESHIELD& msg) {
             ship.Player().SetShipShieldCurValue(kNormalShield, msg.shield);
           }),
    ToShip(SM_UPDATE_SHIELD_INFO,
           [](ShipController& ship, const TSM_UPDATE_SHIELD_INFO& msg) {
             // Brings the limit and the current value together, whereas SM_UPDATESHIELD changes
             // the current value alone.
             ship.Player().SetShipShieldMaxValue(kNormalShield, int(msg.shield_max));
             ship.Player().SetShipShieldCurValue(kNormalShield, int(msg.shield_value));
           }),
    ToShip(SM_UPDATE_DOMEARMOR_INFO,
           [](ShipController& ship, const TSM_UPDATE_DOMEARMOR_INFO& msg) {
             // Dome armour has fields of its own and leaves the normal shield's values untouched.
             ship.Player().Armor_max = msg.armor_max, ship.Player().Armor_value = msg.armor_value;
           }),
};
}
