// A ranking of the festival, with the player's own place below it.
#pragma once
#include "data/global/matches/ranking.h"
#include "engine/widgets/label.h"
#include "handlers/matches/rankings.h"
#include "ui/lists/UIListManager.h"

class FestivalRanking : public GUIGridCell {
 public:
  void Begin(int rankingType);   // anew, from its first page

 private:
  struct Place : GUIGridCell {
    void Show(int rankingType, const Ranking::Row& row, bool isShared);   // isShared: with the one above
    Child<Label> mIndex{this, "lblIndex"}, mName{this, "lblPlayerName"}, mLayer{this, "lblLayer"},
        mTime{this, "lblTime"};
  };
  void ShowRank(Place& place, int row);
  void ShowRanks();
  void AskForRanks(int);
  void OnReceiveSheet(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& sheet);

  int mType = 0;
  Ranking mRanking{0};
  UIListManager<Place> mRanks{this, "RankGrid", &FestivalRanking::ShowRank, &FestivalRanking::AskForRanks, "RankItem"};
  Slot<Place> mOwn{this, "OwnRankItem"};
  WhileShown mSheets{this, &FestivalRanking::OnReceiveSheet, OnReceiveRankDataSimple3};
};
