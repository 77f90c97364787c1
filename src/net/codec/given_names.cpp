// Tells by their fields which texts are names that players chose.
#include "net/codec/given_names.h"

#include <algorithm>
#include <string>

static bool HasAnyOf(std::string_view text, std::initializer_list<std::string_view> parts) {
  return std::any_of(parts.begin(), parts.end(), [&](auto part) { return text.find(part) != text.npos; });
}

bool MayHoldName(const Field& field) {
  if (HasAnyOf(field.name, {"name", "Name", "otice", "anifesto", "custom_value"})) return true;
  return field.rule == Rule::Repeated && HasAnyOf(field.name, {"aram", "alue"});   // for texts with places, and tables
}

// Servers colour the names of what they sell and announce, and captions.
bool IsGivenName(const Schema& schema, const Field& field) {
  const bool isScene = HasAnyOf(field.name, {"MapName", "map_name"});   // a file, which a captain may be called after
  return MayHoldName(field) && !isScene &&
         !HasAnyOf(schema.name, {".TNotice", ".TJumpPhoto", ".TSheetLabel", ".TACBase", ".TTaskData", ".TShopItem",
                                 ".TItemInfo", ".TSM_SHOP_STATUS"});
}
