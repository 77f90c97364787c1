// Walks through a template once: what was put in is never read again, or a player's name could hold places of its own.
#include "ui/common/places_in_texts.h"

#include "core/lookups/crew_names.h"
#include "core/lookups/ship_names.h"
#include "engine/lang/localise.h"
#include "engine/widgets/markup.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// Fills the places of a template and turns typed values into text. FillPlaces finds each place and
// leaves its meaning to the caller's `read`, which can take it apart with ReadPlace and hand type
// and parameter to ValueOf. The limit counts different places, not how often they occur.
constexpr std::size_t kMostPlaces = 6;

std::string FillPlaces(std::string_view text, const std::function<std::string(const std::string& place)>& read) {
  Dict<std::string, std::string> known;   // places that were met, and what stands there now
  bool isOver = false;
  const auto inPlaceOf = [&](const std::string& place) {
    // A place that comes again is answered from here, so it is read once and is still filled after
    // the limit or a failure.
    if (const std::string* value = known.TryGet(place)) return *value;
    if (known.Count() == kMostPlaces || isOver) return place;
    std::string value = place;
    // If `read` throws, `value` is still the place itself, which then stays in the text. It isn't
    // stored in `known`, and no further place is read.
    isOver = !Guard("a text with places", [&] { value = read(place); });
    if (!isOver) known[place] = value;
    return value;
  };
  std::string filled;
  while (true) {
    // The place runs from the first '<' to the next '>', so "<a <b>" is one place. In "<a> and <b"
    // the last part has no end and is kept as it is.
    const std::size_t open = text.find('<'), close = text.find('>', open);
    if (open == text.npos || close == text.npos) return filled + std::string(text);
    filled += text.substr(0, open);
    filled += inPlaceOf(std::string(text.substr(open, close + 1 - open)));
    text.remove_prefix(close + 1);
  }
}

Place ReadPlace(const std::string& place, const std::string& separator) {
  // `place` must still have both brackets, which are cut off here. "<a=1,b=char>" split at ","
  // gives "a=1" and "b=char", and so number 1 and type "char".
  const List<std::string> parts = Split(place.substr(1, place.size() - 2), separator);
  if (parts.size() < 2) return {};
  // Without a '=' the whole part is kept: find gives npos, and npos + 1 wraps around to 0.
  const auto behind = [](const std::string& part) { return part.substr(part.find('=') + 1); };
  return {ParseOrZero<std::uint32_t>(behind(parts[0])), behind(parts[1])};
}

// The two commander types read one row further on: the value 4 gives the rank_name of id 5.
static const PlaceValue kShared[] = {
    {"text_name", [](const std::string& param) { return Localise(param); }},
    {"char", [](const std::string& param) { return AsWritten(param); }},
    {"wea_name", [](const std::string& param) { return NameIn(param, &StdWeapon::name); }},
    {"warship_name", [](const std::string& param) { return NameIn(param, &StdWarship::name); }},
    {"item_name", [](const std::string& param) { return NameIn(param, &StdItem_Stuff::item_name); }},
    {"warship_type", [](const std::string& param) { return GameUtil::GetShipTypeName(ParseStrict<int>(param)); }},
    {"member_type", [](const std::string& param) { return GameUtil::GetMemberTypeName(ParseStrict<int>(param), -1); }},
    {"wer_name", [](const std::string& param) { return NameIn(param, &StdMemberProp::member_name); }},
    {"commander_stage", [](const std::string& param) { return NameIn(param, &StdMemberRank::rank_name, 1); }},
    {"commander_rank", [](const std::string& param) { return NameIn(param, &StdMemberRank::rank_name, 1); }},
};

std::string ValueOf(std::span<const PlaceValue> own, std::string_view type, const std::string& param) {
  for (const auto values : {own, std::span<const PlaceValue>(kShared)})
    for (const PlaceValue& known : values)
      if (known.type == type) return known.value(param);
  return "";
}
