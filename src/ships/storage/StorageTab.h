// What the storage's tabs share: a row of filters, the search, and the way out. A tab fills its list in ReloadDatas,
// which runs whenever something changes. It registers itself beside its class:
//   const TabOf<StorageUILogic> kTab{ItemSub, "ItemButton", "ID_Item", typeid(StorgaeItemUILogic)};
#pragma once
#include "core/local_messages.h"
#include "ui/lists/TabPage.h"

// What lies over the whole storage has a search of its own, which begins empty.
class StorageTab : public TabPage {
 public:
  ~StorageTab() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;

 protected:
  struct Filter {
    const char* button;   // a toggle
    int kind;
  };
  explicit StorageTab(const List<Filter>& filters = {});
  static List<Filter> ShipTypes();
  int FilterKind() const;   // 0: all
  bool IsFiltered(int kind) const { return FilterKind() == 0 || FilterKind() == kind; }
  void ShowSearchTips(bool isEmpty);   // a search that finds nothing says so

 private:
  void OnFilter();
  void OnSearchInput();
  struct FilterButton;
  List<std::unique_ptr<FilterButton>> mFilters;
  Child<InputField> mSearchInput{this, "SearchInput?", &StorageTab::OnSearchInput};
  Child<Label> mSearchTips{this, "SearchTips", "ID_StorageItem_SearchNoneTips"};
  WhileShown mSearch{this, &StorageTab::ReloadDatas, MsgType_Logic, MsgCmd_StorgeSearchInputChange};
};
