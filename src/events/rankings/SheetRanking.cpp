// Puts texts into columns, as wide as the server says.
#include "events/rankings/SheetRanking.h"

#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/view/controls.h"
#include "ui/cells/rank_badges.h"
using namespace PROTO_RANKING;

// Type and ranking are replaced first, since Ask and OnSheet read both. The columns are emptied so
// that headings of the former ranking do not stand over the new one until its first sheet comes.
void SheetRanking::ShowRanking(int type) {
  mType = type;
  mRanking = Ranking(type);
  mColumns.clear();
  LoadResource();
  mList.Restart();
  ShowUI();
}
// The row asked for is ignored: the ranking knows its next page, and a count of 0 means nothing is
// left to ask.
void SheetRanking::Ask(int) {
  if (!mType) return;
  if (const auto page = mRanking.NextPage(); page.count)
    SendToServerHeadRankingDataSimple2(mType, page.begin, page.count);
}
void SheetRanking::OnSheet(const TSM_RANKING_RESULT_TEMPLATE_2& sheet) {
  if (!mType || !mRanking.AddRankDatas2(sheet)) return;
  mColumns = sheet.Labels;
  // Columns stand by `sort`, but their values are found by `index`; the two may differ.
  Sort(mColumns, [](auto& a, auto& b) { return a->sort < b->sort; });
  ReloadDatas();
}

// The first two are a place and a name.
static std::string Cell(const Text& value, std::uint32_t column) {
  const std::string text = ToText(value);
  // At most 18 digits, which always fit into 64 bits. "1234567" is grouped as a score but stays as
  // it is as a name, and so does "-5" or "1.5" anywhere.
  const bool isFigure =
      column > 1 && !text.empty() && text.size() < 19 && text.find_first_not_of("0123456789") == text.npos;
  return isFigure ? view::GroupedNumber(ParseStrict<std::int64_t>(text)) : text;
}
template <class ShowText>
void SheetRanking::FillColumns(GUIGrid<Text>& texts, ShowText&& showText) const {
  // `len` is a percentage of the own row's ground, for titles and rows alike, so they line up.
  // With 800 and 25, the first column is 200 wide, its label 188, its centre at -300, and the next
  // begins at -200.
  constexpr float kMargin = 12;
  const float whole = float(mOwnRow->mGround->width);
  float left = -whole / 2;
  texts.Fill(mColumns.size(), [&](Text& text, int i) {
    const float width = float(mColumns[i]->len) / 100 * whole;
    text.mLabel->width = width - kMargin;
    text.GetGameObject()->position.x = left + width / 2;
    left += width;
    showText(*text.mLabel, *mColumns[i]);
  });
}
void SheetRanking::ReloadDatas() {
  mList.Fill(mRanking.Rows().size());
  FillColumns(mTitles, [](Label& label, const TSheetLabel& column) { label.text = Localise(ToText(column.name)); });
  const auto& own = mRanking.OwnRow();
  const bool isListed = mRanking.OwnRank() > 0 && own && !own->custom_values.empty();
  mOwnRow->SetRootActive(isListed);
  mNotListed.SetActive(!isListed);
  if (isListed) mOwnRow->Show(*this, *own, true);
}
void SheetRanking::ShowRow(Row& cell, int row) {
  const auto& shown = *mRanking.Rows()[std::size_t(row)];
  // Rank 0 is no place, so two zeros do not make a row his own.
  cell.Show(*this, shown, shown.rank && shown.rank == mRanking.OwnRank());
}
void SheetRanking::Row::Show(const SheetRanking& ranking, const Ranking::Row& row, bool isOwn) {
  const RankBadge badge = GetRankSpriteAndColor(row.rank);
  const bool hasBadge = !badge.ground.empty();
  mBadge.SetActive(hasBadge);
  mBadge->spriteName = badge.sprite;
  mGround->spriteName = isOwn ? "物品颜色_金" : "背景分割条";
  const auto& values = row.custom_values;
  ranking.FillColumns(mTexts, [&](Label& label, const TSheetLabel& column) {
    const bool isPlace = column.index == 0;
    // A badge replaces the number of the place and moves to that column. A value that the row
    // lacks leaves its cell empty.
    label.text = column.index < values.size() && !(hasBadge && isPlace) ? Cell(values[column.index], column.index) : "";
    if (hasBadge && isPlace) mBadge.Object().position.x = label.Object().position.x;
  });
}
