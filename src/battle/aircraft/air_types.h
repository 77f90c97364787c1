// What kinds of aircraft ships carry, and what a group of them is doing.
#pragma once
#include "messages/WARSHIP.h"

enum EAirforceType : int {   // told by the server: any number may come
  TorpedoNone = -1,
  BomberAirforce,
  TorpedoAirforce,
  WaterAirforce,
  Fighter,
  SubmarineAirforce = 7,
};
using WARSHIP::EAirforceState;
using enum WARSHIP::EAirforceState;   // AirforceState_InShip, AirforceState_Fly, …
