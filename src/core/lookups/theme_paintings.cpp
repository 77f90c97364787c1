// Reads what paintings replace.
#include "core/lookups/theme_paintings.h"

#include "core/lookups/pick.h"
#include "engine/lang/localise.h"
#include "tables/StdThemePainting.h"
#include "tables/StdWeapon.h"

// Looks up what a theme painting puts in place of a ship's model, paintings and weapons. The
// lookups go through RowOf, and an id without a row replaces nothing. For weapons, the result
// holds one entry for each type, whose GetReplaceRes adds the tube count: "gun" with three tubes
// gives "gun_3".
std::string ThemePaintingWeaponReplace::GetReplaceRes(Row<StdWeapon> weapon) const {
  return weapon && !mStdReplaceRes.empty() ? Format("{0}_{1}", mStdReplaceRes, weapon->tube_count) : "";
}

static Row<StdThemePainting> RowOf(int id) { return FindMetaData<StdThemePainting>(id); }

int GameUtil::HaveSpecialThemePainting(const List<int>& paintings) {
  for (int id : paintings)
    if (RowOf(id)) return id;
  return 0;
}
std::string GameUtil::IsThemePaintingReplacemodel(int id) {
  const auto row = RowOf(id);
  return row && row->is_replace_model == 1 ? row->model_res : "";
}
int GameUtil::IsThemePaintingReplacePainting(int id) { return RowOf(id) ? RowOf(id)->is_replace_painting : 0; }
int GameUtil::IsThemePaintingReplaceFlag(int id) { return RowOf(id) ? RowOf(id)->is_replace_flag : 0; }
int GameUtil::IsThemePaintingReplaceDecal(int id) { return RowOf(id) ? RowOf(id)->is_replace_decal : 0; }
List<int> GameUtil::GetThemeReplacePaintingIds(int id) {
  List<int> ids{IsThemePaintingReplacePainting(id), IsThemePaintingReplaceDecal(id), IsThemePaintingReplaceFlag(id)};
  // Drops the zeros of parts that aren't replaced: with only a flag of 40, the list is {40}.
  std::erase_if(ids, [](int replacement) { return replacement <= 0; });
  return ids;
}

Dict<int, ThemePaintingWeaponReplace> GameUtil::IsThemePaintingReplaceWeapon(int id) {
  Dict<int, ThemePaintingWeaponReplace> replaced;
  const auto row = RowOf(id);
  if (!row || row->is_replace_weapon != 1) return replaced;
  const auto types = GetPropertyList<int>(row, "weapon_type");
  const auto models = GetPropertyList<std::string>(row, "weapon_res");
  // The two lists run side by side. The first negative type or empty model ends them, so types 2,
  // 3, -1, 5 give only 2 and 3. Of a repeated type the first model stays.
  for (std::size_t i = 0; i < types.size() && types[i] >= 0 && !models[i].empty(); ++i)
    if (!replaced.Contains(types[i])) replaced.Add(types[i], {types[i], models[i]});
  return replaced;
}
std::string GameUtil::GetShipModelResPathByPainting(const List<int>& skins) {
  // The first painting with a row decides alone; if it replaces no model, later ones aren't asked.
  return IsThemePaintingReplacemodel(HaveSpecialThemePainting(skins));
}

std::string GameUtil::GetPaintingTypeName(int type) {
  if (type == 999) return Localise("ID_ALL");
  const std::string key = Pick(type, 0,
                               {"ID_Paint", "ID_Flag", "ID_Decal", "ID_Battery", "ID_Airforce", "ID_WeaponSlot_Torpedo",
                                "ID_Paint_Cosplay", "ID_Mine", "ID_Chimney", "ID_Pendant", "ID_Vice"});
  // Types outside 0 to 10 get a key made of their number, such as "ID_Paint_Type_12".
  return Localise(key.empty() ? Format("ID_Paint_Type_{0}", type) : key);
}
