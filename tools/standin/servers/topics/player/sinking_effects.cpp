// What everybody sees when he sinks a ship: of each kind one is shown, and one in use makes all his ships stronger.
#include "data/global/records.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdArenaSpecialEffect.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::sinking_effects {
using namespace PROTO_CLIENT_ARENA_SPECIAL_EFFECT;

// Keeps the effects that the captain owns, with one flag for being shown and one for being in use.
// Cards add effects to the list, Switch turns the flags on and off, and AddEffects carries the
// result aboard when a battle is prepared. Turning a flag on clears it on his other effects of the
// same Type. The two flags are independent, so one effect may be shown while another makes the
// ships stronger.
static auto& EffectsOf(Room& room) { return room.Kept(SCM_ARENA_SPECIAL_EFFECT_LIST).SpecialEffects; }
static Row<StdArenaSpecialEffect> RowOf(std::uint32_t id) { return FindMetaData<StdArenaSpecialEffect>(int(id)); }

// One body serves four requests: the flag to change and its new value are fixed by the template
// arguments in kSwitches.
template <class Ask, bool TSpecialEffect::* what, bool isOn>
static void Switch(Room& room, const Ask& ask) {
  const auto chosen = FindBy(EffectsOf(room), &TSpecialEffect::ID, ask.SpecialEffectStdID);
  const auto row = RowOf(ask.SpecialEffectStdID);
  if (!chosen || !row)
    return room.Send(SCM_ARENA_SPECIAL_EFFECT_ERROR, {.Error = PROTO_ERROR::eError_ArenaSpecialEffectNotHave});
  TSCM_ARENA_SPECIAL_EFFECT_UPDATE changed;
  for (const auto& effect : EffectsOf(room)) {
    const auto other = RowOf(effect->ID);
    // Lets through the chosen effect and, when switching on, those of its Type that have the flag
    // set. If A is shown and he shows B of the same Type, A is cleared, B is set and both are
    // sent; switching B off sends B alone.
    if (effect != chosen && (!isOn || !other || other->Type != row->Type || !((*effect).*what))) continue;
    (*effect).*what = effect == chosen && isOn;
    changed.SpecialEffect.push_back(effect);
  }
  room.Send(SCM_ARENA_SPECIAL_EFFECT_UPDATE, changed);
}
static void Tell(Room& room) { room.Tell(SCM_ARENA_SPECIAL_EFFECT_LIST); }

static bool Has(Room& room, const StdItem_Stuff& card) {
  return bool(FindBy(EffectsOf(room), &TSpecialEffect::ID, std::uint32_t(card.item_to_xxx_param1)));
}
// What a card is worth in place of its effect, taken from the effect's row; an empty Substitute if
// there is no row.
static Substitute Broken(const StdItem_Stuff& card) {
  const auto row = RowOf(std::uint32_t(card.item_to_xxx_param1));
  return row ? Substitute{std::uint32_t(row->DecomGetItemID), std::uint32_t(row->DecomGetItemNum)} : Substitute{};
}
static bool Add(Room& room, const StdItem_Stuff& card, std::uint32_t) {
  const auto row = RowOf(std::uint32_t(card.item_to_xxx_param1));
  if (!row) return false;
  // Both flags stay at their defaults: a new effect has to be switched on by a request. The count
  // of cards isn't used.
  EffectsOf(room).push_back(TSpecialEffect{.ID = std::uint32_t(row->ID)});
  room.Send(SCM_ARENA_SPECIAL_EFFECT_ADD, {.SpecialEffect = EffectsOf(room).back()});
  return true;
}
constexpr int kCards = 80;   // item_type
const Goods kEffects{kCards, Add, Has, Broken};

static void AddEffects(Boarding& boarding) {
  SeaCaptain& captain = boarding.captain;
  for (const auto& effect : EffectsOf(boarding.room)) {
    // Showing needs no table row, so this stands before the check that skips effects without one.
    if (effect->IsShow) captain.effects.push_back(effect->ID);
    const auto row = RowOf(effect->ID);
    if (!row || !effect->IsEquip) continue;
    // The two lists run in parallel: value i belongs to property i, so PropValue needs at least as
    // many entries as PropID.
    const auto properties = GetPropertyList<int>(row, "PropID"), values = GetPropertyList<int>(row, "PropValue");
    for (std::size_t i = 0; i < properties.size(); ++i)
      captain.gains.AddStored(ShipGain::Unlisted, properties[i], float(values[i]));
  }
}
const Aboard kEffectsAboard{AddEffects, PROTO_WARSHIP::EFIGHT_CAPACITY_SpecialEffect};

const Answers kSwitches{
    {CSM_ARENA_SPECIAL_EFFECT_LIST, Tell},
    {CSM_ARENA_SPECIAL_EFFECT_EQUIP, Switch<TCSM_ARENA_SPECIAL_EFFECT_EQUIP, &TSpecialEffect::IsEquip, true>},
    {CSM_ARENA_SPECIAL_EFFECT_UNEQUIP, Switch<TCSM_ARENA_SPECIAL_EFFECT_UNEQUIP, &TSpecialEffect::IsEquip, false>},
    {CSM_ARENA_SPECIAL_EFFECT_SHOW_EQUIP, Switch<TCSM_ARENA_SPECIAL_EFFECT_SHOW_EQUIP, &TSpecialEffect::IsShow, true>},
    {CSM_ARENA_SPECIAL_EFFECT_SHOW_UNEQUIP,
     Switch<TCSM_ARENA_SPECIAL_EFFECT_SHOW_UNEQUIP, &TSpecialEffect::IsShow, false>}};
}
