// A list of items with a title: what there is to win.
#pragma once
#include "ui/cells/Common2023Item.h"
#include "ui/common/PopUp.h"

class ItemPreviewUILogic : public PopUp {
 public:
  struct Item {
    int itemId = 0, count = 0;
  };
  static void OpenUI(const std::string& title, const List<Item>& items);   // the title as it is shown
  void OnOpen(const Any& param) override;
  void OnClose() override {}   // only its button closes it

 private:
  struct Param {
    std::string title;
    List<Item> items;
  };
  void ShowItem(Common2023Item& cell, int row) {
    cell.UpdateData(listItemDatas[row].itemId, ToText(listItemDatas[row].count));
  }
  Child<Label> lblTitle{this, "lblTitle"};
  GUIGrid<Common2023Item> mGrid{this, "grdItems", &ItemPreviewUILogic::ShowItem, "cellItem"};
  Click btnClose{this, "btnClose", &ItemPreviewUILogic::Close};
  List<Item> listItemDatas;
};
