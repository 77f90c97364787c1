// The table of kinds.
#include "ships/paints/paint_kinds.h"

#include "battle/control/ActorController.h"

// Finds how a kind of paint behaves in a constant table indexed by PaintType, so the rows must
// keep the order of that enum. A type out of range gets the row of Paint_Paint, so callers need no
// check.
const PaintKind& KindOf(int type) {
  static constexpr PaintKind kinds[Paint_Max] = {
      {"ID_Skins_UseThisSkin", true},
      {"ID_Skins_UseThisFlag", true},
      {"ID_Skins_UseThisDecal", true},
      {"ID_Skins_UseThisBattery", false, Ship_Weapon_MainWeapon},
      {"ID_Skins_UseThisAirforce", false},
      {"ID_Skins_UseThisTorped", false, Ship_Weapon_Torpedo, 7},
      {"ID_Skins_UseThisCosplay", true},
      {"ID_Skins_UseThisMine", false, Ship_Weapon_WaterBomb},
      {"ID_Skins_UseThisChimney", false},
      {"ID_Skins_UseThisPendant", false},
      {"ID_Skins_UseThisVice", false, Ship_Weapon_ViceWeapon},
  };
  return kinds[type > Paint_Init && type < Paint_Max ? type : Paint_Paint];
}
