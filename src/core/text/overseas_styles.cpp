// Files the styles by the texts that they belong to.
#include "core/text/overseas_styles.h"

#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "tables/StdOverseas.h"

Row<StdOverseas> GameUtil::GetOverseasData(const std::string& key) {
  static const auto styles = [] {
    Dict<std::string, Row<StdOverseas>> byText;
    // Where rows share an id, the first one counts.
    for (const auto& row : EveryRow<StdOverseas>())
      if (!byText.Contains(row->id)) byText.Add(row->id, row);
    return byText;
  }();
  // The rows are filed by the text as shown, not by its key, so the key is localised before the
  // lookup.
  const auto* style = styles.TryGet(Localise(key));
  return style ? *style : Row<StdOverseas>();
}
