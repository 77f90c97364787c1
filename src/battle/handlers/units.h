// Most messages of a battle do one thing to one ship, or to one of her weapons. Their handlers are rows:
//   ToShip(SM_RELIVE, [](ShipController& ship, const TSM_RELIVE&) { … }),
//   ToShip<&SwapSkills>(SM_SKILL_SWAP_SKILL),   where a function takes the ship and the message
//   ToSkill(SM_SKILL_DEFEND_INFO, [](DefendInfoSkill& skill, const TSM_SKILL_DEFEND_INFO& msg) { … }),   of that class
//   only
//   ToSkill<&PromoteSkill::SetSkillInfo>(SM_SKILL_PROMOTE_INFO),   where the skill takes the whole message
//   {SM_MISSILE_MOVE, Nothing},   what says nothing new
// Nothing happens when nobody has the number that the message names.
#pragma once
#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "data/global/matches/arena.h"
#include "net/codec/handlers.h"

// One of the battle's own events, for its screen
inline void Tell(MsgCommand event, const Any& body = {}) { GameManager::HandleMessage(MsgType_Arena, event, body); }
inline bool IsOwnShip(std::uint32_t unit) {   // the player's; her role has a number too
  const auto own = PlayerShipController::GetMainPlayerController();
  return own && own->RemoteIndex == int(unit);
}

inline bool IsSailedByPlayer(const ShipController& ship) {   // he neither looks on nor waits for a new one
  return ship.IsMainActor() && !ship.IsDie() && !Datas<Arena>().GameWatch;
}

template <class Body>
void Nothing(const Body&) {}

template <class Message>
int UnitOf(const Message& msg) {
  if constexpr (requires { msg.UnitIndex; })
    return int(msg.UnitIndex);
  else if constexpr (requires { msg.unitindex; })
    return int(msg.unitindex);
  else if constexpr (requires { msg.ShipIndex; })
    return int(msg.ShipIndex);
  else if constexpr (requires { msg.OwnerIndex; })
    return int(msg.OwnerIndex);
  else
    return int(msg.Index);
}

template <class Body, class Step>
HandlerRow ToShip(FromServer<Body> command, Step) {
  return {command, +[](const Body& msg) {
            if (const auto ship = Battle().GetShipController(UnitOf(msg))) Step{}(*ship, msg);
          }};
}
template <auto Take, class Body>
HandlerRow ToShip(FromServer<Body> command) {
  return ToShip(command, [](ShipController& ship, const Body& msg) { Take(ship, msg); });
}
template <class Body, class Step>
HandlerRow ToWeapon(FromServer<Body> command, Step) {
  return ToShip(command, [](ShipController& ship, const Body& msg) {
    if (const auto weapon = ship.GetWeaponBySlot(int(msg.EquipSlot))) Step{}(ship, *weapon, msg);
  });
}

template <class Message>
int SkillOf(const Message& msg) {
  if constexpr (requires { msg.skill_stdid; })
    return int(msg.skill_stdid);
  else if constexpr (requires { msg.skill_id; })
    return int(msg.skill_id);
  else
    return int(msg.SkillId);
}
template <class Body, class Step>
HandlerRow ToSkill(FromServer<Body> command, Step) {
  return ToShip(command, [](ShipController& ship, const Body& msg) {
    const auto apply = []<class Skill>(void (Step::*)(Skill&, const Body&) const, SkillBase& skill, const Body& msg) {
      if (const auto wanted = dynamic_cast<Skill*>(&skill)) Step{}(*wanted, msg);
    };
    if (const auto skill = ship.ASkillManager().GetSkillByID(SkillOf(msg))) apply(&Step::operator(), *skill, msg);
  });
}

template <class Skill, class Body>
Skill* ClassOf(void (Skill::*)(const Body&));   // for its type only
template <class Skill, class Body>
Skill* ClassOf(void (Skill::*)(const Body&) const);
template <auto Take, class Body>
HandlerRow ToSkill(FromServer<Body> command) {
  using Skill = std::remove_pointer_t<decltype(ClassOf(Take))>;
  return ToSkill(command, [](Skill& skill, const Body& msg) { (skill.*Take)(msg); });
}
