// A list of items with a title.
#include "ui/common/tips/ItemPreviewUILogic.h"

const TemplateOf<ItemPreviewUILogic> kTemplate{"ItemPreviewFrame"};

void ItemPreviewUILogic::OpenUI(const std::string& title, const List<Item>& items) {
  Open<ItemPreviewUILogic>(Param{title, items});
}

void ItemPreviewUILogic::OnOpen(const Any& param) {
  const auto* preview = param.TryGet<Param>();
  if (!preview) return;
  lblTitle->text = preview->title;
  listItemDatas = preview->items;
  // ShowItem reads listItemDatas by row, so the list must be in place before the grid is filled
  // with as many cells.
  mGrid.Fill(listItemDatas.size());
}
