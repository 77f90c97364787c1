// Most messages of a battle do one thing to one ship, or to one of her weapons. Their handlers are rows:
//   ToShip(SM_RELIVE, [](ShipController& ship, const TSM_RELIVE&) { … }),
// Nothing happens when nobody has the number that the message names.
#pragma once
#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"
#include "net/codec/handlers.h"

template <class Message>
int UnitOf(const Message& msg) {
  if constexpr (requires { msg.UnitIndex; })
    return int(msg.UnitIndex);
  else if constexpr (requires { msg.unitindex; })
    return int(msg.unitindex);
  else if constexpr (requires { msg.ShipIndex; })
    return int(msg.ShipIndex);
  else
    return int(msg.Index);
}

template <class Body, class Step>
HandlerRow ToShip(FromServer<Body> command, Step) {
  return {command, +[](const Body& msg) {
            if (const auto ship = Battle().GetShipController(UnitOf(msg))) Step{}(*ship, msg);
          }};
}
template <class Body, class Step>
HandlerRow ToWeapon(FromServer<Body> command, Step) {
  return ToShip(command, [](ShipController& ship, const Body& msg) {
    if (const auto weapon = ship.GetWeaponBySlot(int(msg.EquipSlot))) Step{}(ship, *weapon, msg);
  });
}
