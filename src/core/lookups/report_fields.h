// What a battle counts for each player, as servers number it. Damage is what he did, DecHP what he lost by it; Atk
// counts shots, Hit those that hit.
#pragma once
#include <algorithm>
#include <array>

#include "messages/WARSHIP.h"

// Else other deeds decide, and sunk ships are counted.
inline bool IsWonByPoints(std::uint32_t mode) {   // BATTLE_TYPE
  using namespace WARSHIP;
  return !std::ranges::count(
      std::array{emBattleType_Head, emBattleType_FlagDefine, emBattleType_Moba, emBattleType_MobaPVE,
                 emBattleType_Bounty, emBattleType_Zombie, emBattleType_FightDeath},
      mode);
}

enum EReportFieldID {
  EReportField_Die,
  EReportField_AtkHit = 2,
  EReportField_AtkKill,
  EReportField_AtkOut,
  EReportField_KillFirst = 6,
  EReportField_KillDouble,
  EReportField_KillThird,
  EReportField_BuffFire = 12,
  EReportField_BuffWater,
  EReportField_BreakWeapon,
  EReportField_BreakPlane,
  EReportField_ArtilleryAtk,
  EReportField_ArtilleryHit,
  EReportField_TorpedoFishAtk_Warship,
  EReportField_TorpedoFishHit_Warship,
  EReportField_TorpedoFishAtk_Plane,
  EReportField_TorpedoFishHit_Plane,
  EReportField_MineAtk,
  EReportField_MineHit,
  EReportField_BomberAtk,
  EReportField_BomberHit,
  EReportField_DecHP = 27,
  EReportField_DeathModeValue,
  EReportField_DeathModeLossValue,
  EReportField_BreakParts,
  EReportField_GetFlag,
  EReportField_SubCannosAtk,
  EReportField_SubCannosHit,
  EReportField_ArtilleryDamage = 35,
  EReportField_TorpedoDamage,
  EReportField_MineDamage,
  EReportField_SubCannosDamage,
  EReportField_BomberPlaneDamage,
  EReportField_TorpedePlaneDamage,
  EReportField_FireDamage,
  EReportField_WaterDamage,
  EReportField_Scabbing = 44,
  EReportField_BreakArmor,
  EReportField_Crit,
  EReportField_ArtilleryDecHP,
  EReportField_TorpedoDecHP,
  EReportField_MineDecHP,
  EReportField_SubCannosDecHP,
  EReportField_BomberPlaneDecHP,
  EReportField_TorpedePlaneDecHP,
  EReportField_FireDecHP,
  EReportField_WaterDecHP,
  EReportField_Lighting,
  EReportField_Assist,
  EReportField_HelpGetFlag,
  EReportField_DefenseFlag,
  EReportField_BeBreakPlane,
  EReportField_HPBottomTower = 72,   // of the towers: what is left, then the whole
  EReportField_HPMiddleTower = 74,
  EReportField_HPTopTower = 76,
  EReportField_KillUntilDie3 = 78,   // so many, one after the other, without being sunk
  EReportField_KillUntilDie4,
  EReportField_KillUntilDie5,
  EReportField_KillUntilDie6,
  EReportField_KillUntilDie7,
  EReportField_AddHP,
  EReportField_Bounty = 90,
  EReportField_AtkKillZombie = 100,
  EReportField_Climbing_CompleteLayer = 134,
  EReportField_MissileDamage = 141,
  EReportField_SpecialShips,
};
