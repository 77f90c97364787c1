// Reads the ways to an item from the rules.
#include "data/global/items/item_sources.h"

#include "data/global/player/feature_unlocks.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "tables/Stdshopskip.h"

// Turns a row of Stdshopskip into the ways that the player may open now. Its columns hold lists
// separated by bars, in which entries at the same position belong together: target, feature,
// description and parameter. A way is kept if its feature is visible, or if either number is -1.
constexpr int kAlways = -1;

List<SkipData> GlobalDatas::GetSkipData(int id, MaterialType type) {
  const auto row = GetMetaData<Stdshopskip>(id);
  if (!row) return {};
  // The row has two sets of columns: Other reads the first, None and Silver both read the second.
  const bool isFirst = type == MaterialType::Other;
  const List<std::string> skips = Split(ToText(isFirst ? row->skip1 : row->skip2), "|"),
                          features = Split(ToText(isFirst ? row->open1 : row->open2), "|"),
                          texts = Split(ToText(isFirst ? row->skipdescribe1 : row->skipdescribe2), "|"),
                          parameters = Split(isFirst ? row->jumpID1_param : row->jumpID2_param, "|");
  // The other lists may be shorter than that of the skips; a missing entry reads as empty text
  // instead of reaching past the end.
  const auto at = [](const List<std::string>& entries, std::size_t i) { return i < entries.size() ? entries[i] : ""; };
  List<SkipData> ways;
  for (std::size_t i = 0; i < skips.size(); ++i) {
    int skip = 0, feature = 0;
    // An entry with an unreadable number is left out alone; those after it keep their positions
    // and so their own texts.
    if (!TryParse(skips[i], skip) || !TryParse(at(features, i), feature)) continue;
    if (skip == kAlways || feature == kAlways || FunctionPreviewHelper::GetIsFunctionVisible(feature))
      ways.push_back({skip, at(texts, i), at(parameters, i)});
  }
  return ways;
}
