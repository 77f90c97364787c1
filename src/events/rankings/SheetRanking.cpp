// Puts pages together, and texts into columns.
#include "events/rankings/SheetRanking.h"

#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "tables/Stdranking.h"
#include "ui/cells/rank_badges.h"
using namespace PROTO_RANKING;

void SheetRanking::ShowRanking(int type) {
  mType = type, mRows.clear(), mColumns.clear(), mOwn = nullptr, mIsAtEnd = false;
  ShowUI();
  mList.Restart();
}
void SheetRanking::Ask(int from) {
  const auto rules = GetMetaData<Stdranking>(mType, false);
  const int page = !rules ? 50 : from ? rules->dragload : rules->firstload;
  const int count = rules ? std::min(page, rules->shownum - from) : page;
  if (mType && count > 0 && !mIsAtEnd) SendToServerHeadRankingDataSimple2(mType, from + 1, count);
}
void SheetRanking::OnSheet(const TSM_RANKING_RESULT_TEMPLATE_2& sheet) {
  if (int(sheet.ranking_type) != mType) return;
  mOwnRank = sheet.own_rank, mOwn = sheet.own_row, mColumns = sheet.Labels, mIsAtEnd = sheet.row.empty();
  Sort(mColumns, [](auto& a, auto& b) { return a->sort < b->sort; });
  for (const auto& row : sheet.row) mRows.push_back(row);
  ReloadDatas();
}

template <class ShowText>
void SheetRanking::FillColumns(GUIGrid<Text>& texts, ShowText&& showText) const {
  constexpr float kWidth = 1000, kMargin = 12;
  float left = -kWidth / 2;
  texts.Fill(mColumns.size(), [&](Text& text, int i) {
    const float width = float(mColumns[i]->len) / 100 * kWidth;
    text.mLabel->width = width - kMargin;
    text.GetGameObject()->position.x = left + width / 2;
    left += width;
    showText(*text.mLabel, *mColumns[i]);
  });
}
void SheetRanking::ReloadDatas() {
  FillColumns(mTitles, [](Label& label, const TSheetLabel& column) { label.text = Localise(ToText(column.name)); });
  mList.Fill(mRows.size());
  const bool isListed = mOwn && mOwnRank > 0;
  mOwnRow->SetRootActive(isListed), mNotListed.SetActive(!isListed);
  if (isListed) mOwnRow->Show(*this, *mOwn, true);
}
void SheetRanking::Row::Show(const SheetRanking& ranking, const TSheetRow& row, bool isOwn) {
  const auto rank = row.value.empty() ? 0 : ParseOrZero<std::uint32_t>(ToText(row.value[0]));
  const RankBadge badge = GetRankSpriteAndColor(rank);
  const bool hasBadge = !badge.ground.empty();
  mBadge.SetActive(hasBadge);
  mBadge->spriteName = badge.sprite;
  mGround->spriteName = isOwn ? "物品颜色_金" : "背景分割条";
  ranking.FillColumns(mTexts, [&](Label& label, const TSheetLabel& column) {
    label.text =
        column.index < row.value.size() && !(hasBadge && column.index == 0) ? ToText(row.value[column.index]) : "";
    if (hasBadge && column.index == 0) mBadge.Object().position.x = label.Object().position.x;
  });
}
