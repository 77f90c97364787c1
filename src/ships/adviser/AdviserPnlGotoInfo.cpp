// Leads to sources.
#include "ships/adviser/AdviserPnlGotoInfo.h"

#include "core/doors/dialogs.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "tables/StdAdviserStrongSource.h"
#include "ui/common/feature_locks.h"

// Shows the places that a group of sources leads to. Show picks one row for each colour, chooses
// the tag to begin with and fills the tags. ShowItems then turns the row of the current tag into
// cells, and runs again when a tag is touched. Each Item keeps its own data and decides on a touch
// whether to open a place or only to tell something.
constexpr int kNoColour = -1;   // the list for all: until a colour is touched

void AdviserPnlGotoInfo::Show(SourcesOf what, int sources) {
  mSources.clear();
  const auto rows = RowsWhere(&StdAdviserStrongSource::Group, sources);
  mFirst = rows.empty() ? Row<StdAdviserStrongSource>() : rows[0];
  const bool hasColours = what == SourcesOf::Materials && AnyOf(rows, [](auto& row) { return row->Color > 0; });
  for (const auto& row : rows)
    if ((row->Color > 0) == hasColours && !AnyOf(mSources, [&](auto& one) { return one->Color == row->Color; }))
      mSources.push_back(row);
  Sort(mSources, [](auto& a, auto& b) { return a->Color < b->Color; });
  // mFirst is read only if mSources holds something, and then the group had a first row.
  const auto begin = std::ranges::find_if(mSources, [&](auto& one) { return one->Color == mFirst->Color; });
  mColours.SetActive(hasColours);
  // Rows of the colours 0, 3, 2 give the tags 2 and 3; the first row has no tag, so none is chosen
  // and ShowItems takes mFirst. Rows of 3, 2 begin at place 1.
  mColours.SetCurTagIndex(!hasColours ? 0 : begin == mSources.end() ? kNoColour : int(begin - mSources.begin()));
  mColours.Fill(mSources.size(), [&](LabelledTag& tag, int i) {
    tag.mLabel->text = Localise(Format("ID_Adviser_MaterialQuanlity{0}", mSources[std::size_t(i)]->Color));
  });
  SetRootActive(true);
  ShowItems();
}
void AdviserPnlGotoInfo::OnBtnQuanlityClick(int) { ShowItems(); }

List<AdviserPnlGotoInfo::ItemData> AdviserPnlGotoInfo::ItemsOf(const Row<StdAdviserStrongSource>& source) {
  const auto frames = GetPropertyList<int>(source, "underframe"), jumps = GetPropertyList<int>(source, "Jump");
  const auto icons = GetPropertyList<std::string>(source, "Icon"),
             names = GetPropertyList<std::string>(source, "Describe"),
             tips = GetPropertyList<std::string>(source, "JumpTips");
  List<ItemData> items;
  // The columns are read side by side, up to the first frame of 0 or empty icon, so a gap also
  // hides what follows it.
  for (std::size_t i = 0; i < frames.size() && frames[i] > 0 && !icons[i].empty(); ++i)
    items.push_back({.bg = frames[i], .jumpId = jumps[i], .icon = icons[i], .des = names[i], .jumpTips = tips[i]});
  // 1 and 11 both give 1 and come before 12, which gives 2.
  Sort(items, [](auto& a, auto& b) { return a.bg % 10 < b.bg % 10; });   // words stand with their like
  return items;
}
void AdviserPnlGotoInfo::ShowItems() {
  const int colour = mColours.CurTagIndex();
  const auto source = colour == kNoColour             ? mFirst
                      : colour < int(mSources.size()) ? mSources[std::size_t(colour)]
                                                      : Row<StdAdviserStrongSource>();
  const auto items = source ? ItemsOf(source) : List<ItemData>();
  mItems.Fill(items.size(), [&](Item& cell, int i) { cell.UpdateInfo(items[i]); });
}

void AdviserPnlGotoInfo::Item::UpdateInfo(const ItemData& data) {
  const bool isRecommended = data.bg == Recommended || data.bg == RecommendedWords;
  // Copied, because the list in ShowItems is gone by the time of a touch.
  mData = data;
  mName->text = Localise(data.des);
  mIcon->spriteName = data.icon;
  mGround->spriteName = isRecommended ? "tanchuang_liang" : "tanchuang_an";
  mRecommend.SetActive(isRecommended);
}
void AdviserPnlGotoInfo::Item::OnClick() {
  const bool isOnlyTold = mData.bg == RecommendedWords || mData.bg == Words;
  if (!isOnlyTold && mData.jumpId) FunctionPreviewHelper::ShowFunciton(mData.jumpId);
  if (isOnlyTold && !mData.jumpTips.empty())
    ShowDialog(DialogData(Localise(mData.jumpTips), Localise("ID_OK"), {}, Localise("ID_Cancel")));
}
