// Leads to sources.
#include "ships/adviser/AdviserPnlGotoInfo.h"

#include "core/doors/dialogs.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "tables/StdAdviserStrongSource.h"
#include "ui/common/feature_locks.h"

void AdviserPnlGotoInfo::Show(SourcesOf what, int sources) {
  mSources.clear();
  const auto rows = RowsWhere(&StdAdviserStrongSource::Group, sources);
  const bool hasColours = what == SourcesOf::Materials && AnyOf(rows, [](auto& row) { return row->Color > 0; });
  for (const auto& row : rows)
    if ((row->Color > 0) == hasColours && !AnyOf(mSources, [&](auto& one) { return one->Color == row->Color; }))
      mSources.push_back(row);
  mColours.SetActive(hasColours);
  mColours.SetCurTagIndex(0);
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
  for (std::size_t i = 0; i < frames.size() && frames[i] > 0 && !icons[i].empty(); ++i)
    items.push_back({.bg = frames[i], .jumpId = jumps[i], .icon = icons[i], .des = names[i], .jumpTips = tips[i]});
  Sort(items, [](auto& a, auto& b) { return a.bg % 10 < b.bg % 10; });   // words stand with their like
  return items;
}
void AdviserPnlGotoInfo::ShowItems() {
  const std::size_t colour = std::size_t(mColours.CurTagIndex());
  const auto items = colour < mSources.size() ? ItemsOf(mSources[colour]) : List<ItemData>();
  mItems.Fill(items.size(), [&](Item& cell, int i) { cell.UpdateInfo(items[i]); });
}

void AdviserPnlGotoInfo::Item::UpdateInfo(const ItemData& data) {
  const bool isRecommended = data.bg == Recommended || data.bg == RecommendedWords;
  mData = data;
  mName->text = Localise(data.des);
  mIcon->spriteName = data.icon;
  mGround->spriteName = isRecommended ? "tanchuang_liang" : "tanchuang_an";
  mRecommend.SetActive(isRecommended);
}
void AdviserPnlGotoInfo::Item::OnClick() {
  const bool isOnlyTold = mData.bg == RecommendedWords || mData.bg == Words;
  if (!isOnlyTold) return mData.jumpId ? FunctionPreviewHelper::ShowFunciton(mData.jumpId) : void();
  if (!mData.jumpTips.empty())
    ShowDialog(DialogData(Localise(mData.jumpTips), Localise("ID_OK"), {}, Localise("ID_Cancel")));
}
