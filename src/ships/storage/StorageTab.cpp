// Filters and search of the storage's tabs.
#include "ships/storage/StorageTab.h"

#include "core/lookups/ship_names.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "ui/lists/reading.h"

// Keeps a tab's filters and its search working on shared state: the search text lives in the
// storage data, where the tab writes it on showing and on input and clears it on hiding. Tabs
// without a search field leave that text alone. The lit toggle gives the filter's kind, and a
// change of filter, or of the search while the tab is visible, reloads the list.
struct StorageTab::FilterButton {
  FilterButton(StorageTab* tab, const Filter& filter)
      : toggle(tab, filter.button, &StorageTab::OnFilter), kind(filter.kind) {}
  const Child<Toggle> toggle;
  const int kind;
};

List<StorageTab::Filter> StorageTab::ShipTypes() {
  return {{"Filter_All_Button", Ship_Type_ALL},
          {"Filter_XunYangJian_Button", Ship_Type_XunYangJian},
          {"Filter_QuZhuJian_Button", Ship_Type_QuZhuJian},
          {"Filter_ZhanLieJian_Button", Ship_Type_ZhanLieJian},
          {"Filter_HangMu_Button", Ship_Type_HangMu},
          {"Filter_QianTing_Button", Ship_Type_QianTing},
          {"Filter_Special_Button", Ship_Type_Special}};
}

StorageTab::StorageTab(const List<Filter>& filters) {
  for (const Filter& filter : filters) mFilters.push_back(std::make_unique<FilterButton>(this, filter));
}
// Stands here because unique_ptr needs the full FilterButton to delete it, and the header has just
// its name.
StorageTab::~StorageTab() = default;

void StorageTab::OnOpen(const Any&) {
  if (!mSearchInput) return;
  mSearchInput->SetQuietly("");
  Datas<Storage>().StrogeSearchString.clear();
}
void StorageTab::ShowUI(const Any& Param) {
  // Set before the page is shown, so that what runs on showing finds the current text.
  if (mSearchInput) Datas<Storage>().StrogeSearchString = mSearchInput->Value();
  TabPage::ShowUI(Param);
}
void StorageTab::HideUI() {
  TabPage::HideUI();
  if (mSearchInput) Datas<Storage>().StrogeSearchString.clear();
}
void StorageTab::OnSearchInput() {
  Datas<Storage>().StrogeSearchString = mSearchInput->Value();
  if (IsVisible()) ReloadDatas();
}

int StorageTab::FilterKind() const {
  for (const auto& filter : mFilters)
    if (filter->toggle->Value()) return filter->kind;
  return 0;
}

// The one that goes out tells it too, before the new one is lit.
void StorageTab::OnFilter() {
  if (!AnyOf(mFilters, [](auto& filter) { return filter->toggle->Value(); })) return;
  ReadFromStart(*mRoot);
  ReloadDatas();
}

void StorageTab::ShowSearchTips(bool isEmpty) {
  const std::string& search = Datas<Storage>().StrogeSearchString;
  // Spaces alone don't count as a search: for an empty list two blanks give no tip, a blank and a
  // letter do.
  mSearchTips.SetActive(isEmpty && search.find_first_not_of(' ') != search.npos);
}
