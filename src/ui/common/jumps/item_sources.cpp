// Reads jump_ctrl of an item: "10;12#3" is jump 10, and jump 12 with the parameter 3.
#include "ui/common/jumps/item_sources.h"

#include "core/game_manager.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

// Turns the jump list of an item into sources that can be named, tested and followed through
// QuickUI. SourcesOf builds them from the item's row, and Go closes the open windows only once the
// target is known to exist.
std::string ItemSource::Name() const { return QuickUI::GetQuickUILoc(jump, parameter); }
bool ItemSource::IsOpen() const { return QuickUI::HasQuickUI(jump); }

void ItemSource::Go() const {
  if (!IsOpen()) return LogWarn(Ui, "暂未实现跳转链接:{0}", jump);
  GameManager::UIManager().PopAllWinsowUI();
  QuickUI::ShowQuickUI(jump, parameter);
}

List<ItemSource> SourcesOf(int itemId) {
  List<ItemSource> sources;
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  // An unknown item has no sources, which looks the same as an item without jumps.
  if (!item) return sources;
  for (const std::string& entry : Split(item->jump_ctrl, ";")) {
    const List<std::string> parts = Split(entry, "#");
    int jump = 0;
    // An entry whose jump is no number is left out; the others still count.
    if (TryParse(parts[0], jump)) sources.push_back({jump, parts.size() > 1 ? parts[1] : ""});
  }
  return sources;
}
