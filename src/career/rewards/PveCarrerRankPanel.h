// The three fastest victories over a sea's leader. Its parameter is the stage.
#pragma once
#include "handlers/matches/rankings.h"
#include "ui/framework/screen.h"

namespace PROTO_RANKING {
// Declares a small page that opens over the career, asks for a stage's ranking and keeps the rows
// for its three places.
struct TSheetRow;
}

class PveCarrerRankPanel : public Screen {
 public:
  // The page below stays visible.
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct PveCarrerRankItem : GUIGridCell {
    void UpdateItem(const PROTO_RANKING::TSheetRow& row);
    Child<Label> mName{this, "Name"}, mPassTime{this, "PassTime"};
    Child<Texture> mIcon{this, "Icon"};
  };
  void OnReciveDatas(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& msg);

  Child<Label> mTitle{this, "Title", "ID_CarrerRward_RankTitle"},
      mTips{this, "NoneTips", "ID_PveCarrer_PassedRankTips"};
  Click mClose{this, "CloseButton", &PveCarrerRankPanel::OnClose};
  // The size of this array is also the number of rows asked for, so a further place needs no other
  // change in the request.
  Slot<PveCarrerRankItem> mRankList[3]{{this, "Rank1"}, {this, "Rank2"}, {this, "Rank3"}};
  WhileShown mAnswer{this, &PveCarrerRankPanel::OnReciveDatas, OnReceiveRankDataSimple3};
  // From the last answer; emptied when the panel is opened for a stage.
  List<Ref<PROTO_RANKING::TSheetRow>> mRankDatas;
};
