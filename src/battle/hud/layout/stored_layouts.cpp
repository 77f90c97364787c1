// Reads and writes layouts: "CommonFireNodePos": "(-122.00, 118.00, 0.00)", "CommonFireNodeScale": …
#include "battle/hud/layout/stored_layouts.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "core/device/game_prefs.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/geometry.h"
#include "data/global/player/button_layouts.h"
#include "engine/lang/json.h"
#include "messages/PROTO_SETTING.h"
#include "tables/StdFightUILayout.h"
#include "ui/framework/lookup.h"
using Json = nlohmann::ordered_json;

// This key sits in the same object as the layouts, so it must differ from every name that NameOf
// can give.
constexpr const char* kShipType = "ShipType";

static PrefsType KeyOf(bool isDiamondBattle) {
  return isDiamondBattle ? PrefsType_ArenaUI_Diamond_Layout : PrefsType_ArenaUI_Layout;
}
// The names are keys of what is already stored: a changed one would no longer find its layout. The
// index is shipType - 1, so their order must follow the enum's. A type out of range gets its
// number as key, such as "9".
static std::string NameOf(int shipType) {
  static constexpr const char* names[] = {"Ship_Type_XunYangJian", "Ship_Type_QuZhuJian", "Ship_Type_ZhanLieJian",
                                          "Ship_Type_HangMu",      "Ship_Type_QianTing",  "Ship_Type_Special"};
  const bool isKnown = shipType >= Ship_Type_XunYangJian && shipType <= Ship_Type_Special;
  return isKnown ? names[shipType - 1] : ToText(shipType);
}

// Valid JSON that is no object, such as a list, becomes {} too, so callers may look up and assign
// members without a check.
static Json ObjectOf(const std::string& text) {   // empty: it can't be read
  const Json json = ParseOrderedJson(text);
  return json.is_object() ? json : Json::object();
}
static std::string TextIn(const Json& object, const std::string& member) {
  const auto found = object.find(member);
  return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}
static Json Kept(bool isDiamondBattle) { return ObjectOf(GamePrefs::GetStringValue(KeyOf(isDiamondBattle))); }
// Replaces all that is stored for this kind of battle. Callers therefore start from Kept and
// change one member, or the other types' layouts would be lost.
static void Keep(const Json& kept, bool isDiamondBattle) {
  GamePrefs::SetStringValue(KeyOf(isDiamondBattle), JsonText(kept));
}

// Two decimals are kept: a scale of 1.238 comes back as 1.24.
static std::string TextOf(glm::vec3 vector) {
  char text[96];
  std::snprintf(text, sizeof text, "(%.2f, %.2f, %.2f)", vector.x, vector.y, vector.z);
  return text;
}

Weak<SceneObject> ScaledBy(const StdFightUILayout& row, const Weak<SceneObject>& node) {
  return row.scaleNode.empty() ? node : GetUIGameObject(*node, row.scaleNode);
}

// A NaN fails these comparisons as well, so LoadLayout leaves the control where it is.
static bool IsPlace(glm::vec3 place) { return std::abs(place.x) < 4000 && std::abs(place.y) < 4000; }
static bool IsScale(glm::vec3 scale) { return scale.x > 0.05f && scale.y > 0.05f && scale.x < 20 && scale.y < 20; }

// Once the server has sent a layout, the one kept here isn't looked at. Controls without an entry
// aren't touched, so what an earlier call moved isn't put back.
void LoadLayout(const SceneObject& root, int shipType, bool isDiamondBattle) {
  const auto sent = Datas<ButtonLayouts>().GetSettingButton(shipType, isDiamondBattle);
  const Json layout = ObjectOf(sent ? sent->Buttons.Get() : TextIn(Kept(isDiamondBattle), NameOf(shipType)));
  for (const auto& [id, row] : GetMetaDataMap<StdFightUILayout>()) {
    const auto node = GetUIGameObject(root, row->nodeName);
    if (!node) continue;
    // With "SkillFire7NodePos" at (10, 20, 0), both nodes go to (10, 20, 0).
    const std::string key =
        row->nodeName == "SkillFire6Node" ? "SkillFire7Node" : row->nodeName;   // one place for both
    // Place and scale are judged apart: if one is missing or out of range, the other still counts.
    if (const std::string text = TextIn(layout, key + "Pos"); !text.empty())
      if (const glm::vec3 place = GameUtil::ConvertVector(text); IsPlace(place)) node->position = place;
    const auto scaled = ScaledBy(*row, node);
    if (const std::string text = TextIn(layout, key + "Scale"); scaled && !text.empty())
      if (const glm::vec3 scale = GameUtil::ConvertVector(text); IsScale(scale)) scaled->scale = scale;
  }
  // Has to follow the loop, since it copies from nodes that the loop may just have moved.
  LoadAntiAircraftGunLayout(root);
}

void LoadAntiAircraftGunLayout(const SceneObject& root) {
  static constexpr const char* pairs[][2] = {{"AntiAircraftGunFireNode", "CommonFireNode"},
                                             {"CloseAntiAircraftGunNode", "OpenAntiAircraftGunNode"}};
  for (const auto& [name, like] : pairs) {
    const auto node = GetUIGameObject(root, name), model = GetUIGameObject(root, like);
    if (node && model) {
      node->position = model->position;
      node->scale = model->scale;
    }
  }
}

// Takes in each row whose node is found, moved or not, under the keys that LoadLayout reads.
std::string LayoutOf(const SceneObject& root) {
  Json layout = Json::object();
  for (const auto& [id, row] : GetMetaDataMap<StdFightUILayout>()) {
    const auto node = GetUIGameObject(root, row->nodeName);
    if (!node) continue;
    const auto scaled = ScaledBy(*row, node);
    layout[row->nodeName + "Pos"] = TextOf(node->position);
    layout[row->nodeName + "Scale"] = TextOf(scaled ? scaled->scale : glm::vec3(1));
  }
  return JsonText(layout);
}

// The layout goes in as a string, not as a nested object, because TextIn accepts nothing else when
// LoadLayout reads it.
void KeepLayout(const std::string& layout, int shipType, bool isDiamondBattle) {
  Json kept = Kept(isDiamondBattle);
  kept[NameOf(shipType)] = layout;
  Keep(kept, isDiamondBattle);
}

// Only if nothing at all is stored does the caller's choice count. Layouts without a valid
// "ShipType", or with one such as 42, give the first type.
int LastEditedShipType(bool isDiamondBattle, int otherwise) {
  const Json kept = Kept(isDiamondBattle);
  const auto type = kept.find(kShipType);
  if (kept.empty()) return otherwise;
  const int last = type != kept.end() && type->is_number_integer() ? type->get<int>() : 0;
  return last >= Ship_Type_XunYangJian && last <= Ship_Type_Special ? last : Ship_Type_XunYangJian;
}
void KeepLastEditedShipType(int shipType, bool isDiamondBattle) {
  Json kept = Kept(isDiamondBattle);
  kept[kShipType] = shipType;
  Keep(kept, isDiamondBattle);
}
