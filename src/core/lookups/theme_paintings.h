// Paintings that change more of a ship than their own part: her model, other paintings, her weapons.
#pragma once
#include <cstdint>
#include <string>

#include "data/tables/meta_data.h"

struct StdWeapon;

enum PaintType {   // StdPainting.type
  Paint_Init = -1,
  Paint_Paint,
  Paint_Flag,
  Paint_Decal,
  Paint_Battery,
  Paint_Airforce,
  Paint_Torped,
  Paint_Cosplay,
  Paint_Mine,
  Paint_Chimney,
  Paint_Pendant,
  Paint_Vice,
  Paint_Max,
};

// The model that stands in for one type of weapon.
struct ThemePaintingWeaponReplace {
  int mWeaponType = 0;
  std::string mStdReplaceRes;
  std::string GetReplaceRes(Row<StdWeapon> weapon) const;   // by the number of its tubes; empty: the weapon's own
};

namespace GameUtil {
int HaveSpecialThemePainting(const List<int>& paintings);   // the first that is one; 0: none
std::string IsThemePaintingReplacemodel(int id);            // her model; empty: her own
// The paintings that take the place of others; 0: none.
int IsThemePaintingReplacePainting(int id);
int IsThemePaintingReplaceFlag(int id);
int IsThemePaintingReplaceDecal(int id);
List<int> GetThemeReplacePaintingIds(int id);                                 // all of them
Dict<int, ThemePaintingWeaponReplace> IsThemePaintingReplaceWeapon(int id);   // by type of weapon
std::string GetShipModelResPathByPainting(const List<int>& skins);            // empty: her own model

std::string GetPaintingTypeName(int painttype);   // PaintType; 999: all

}
