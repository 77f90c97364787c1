// Where a weapon slot bears to.
#pragma once

constexpr int kMostSlots = 30;   // of a ship; they count from 1

enum EShipWeaponSide {
  ShipWeaponSide_Front = 1,
  ShipWeaponSide_RightFront,
  ShipWeaponSide_LeftFront,
  ShipWeaponSide_Back,
  ShipWeaponSide_LeftBack,
  ShipWeaponSide_RightBack,
  ShipWeaponSide_Left,
  ShipWeaponSide_Right,
  ShipWeaponSide_Left_Right,
  ShipWeaponSide_360,
  ShipTorpedoSide_Front,
  ShipTorpedoSide_Back,
  ShipWeaponSide_Left_Right_Front,
  ShipWeaponSide_Front30Rotate135,
  ShipWeaponSide_Front30Rotate360,
  ShipWeaponSide_Front270Rotate360,
  ShipWeaponSide_Back30Rotate360,
};
