// A ranking whose columns the server names and measures: any of its sheets. A part of whatever screen shows one:
//   Part<SheetRanking> mRanking{this, "Ranking"};   with the template's `use=SheetRanking`;
//   mRanking->ShowRanking(type);
#pragma once
#include "data/global/matches/ranking.h"
#include "handlers/matches/rankings.h"
#include "messages/PROTO_RANKING.h"
#include "ui/framework/screen.h"
#include "ui/lists/UIListManager.h"

class SheetRanking : public Screen {
 public:
  void ShowRanking(int type);   // 0: an empty one
  void ReloadDatas() override;

 private:
  struct Text : GUIGridCell {
    Child<Label> mLabel{this, "."};
  };
  struct Row : GUIGridCell {
    void Show(const SheetRanking& ranking, const Ranking::Row& row, bool isOwn);
    GUIGrid<Text> mTexts{this, "Texts", "Text"};
    Child<Sprite> mBadge{this, "RankingSprite"}, mGround{this, "BGSprite"};
  };
  template <class ShowText>
  void FillColumns(GUIGrid<Text>& texts, ShowText&& showText) const;
  void ShowRow(Row& cell, int row);
  void Ask(int);
  void OnSheet(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_2& sheet);

  int mType = 0;
  Ranking mRanking{0};
  List<Ref<PROTO_RANKING::TSheetLabel>> mColumns;   // in their order
  GUIGrid<Text> mTitles{this, "Titles", "Text"};
  UIListManager<Row> mList{this, "RankGrid", &SheetRanking::ShowRow, &SheetRanking::Ask, "RankItem"};
  Slot<Row> mOwnRow{this, "OwnRankItem"};
  Child<Label> mNotListed{this, "NotListed", "ID_Rank_NotListed"};
  WhileShown mAnswers{this, &SheetRanking::OnSheet, OnReceiveRankDataSimple2};
};
