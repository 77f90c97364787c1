// The ranking boards of the fleet cups, one at a time. A tab or a swipe chooses another one, which slides in when its
// ranking has come. Fragment `CupSeasonPage`.
#pragma once
#include "core/doors/tips.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "handlers/guild/guild_cup.h"
#include "handlers/matches/rankings.h"
#include "ui/lists/TagUI.h"

struct StdCwCupTotal;
namespace PROTO_RANKING {
struct TSheetRow;
}

class CupSeasonBoards : public GUIGridCell {
 public:
  void Begin() { mAsked = 0; }   // a visit, with the season that runs now
  void Show();
  void Update();   // in each frame in which no other screen lies above

 private:
  using Season = Row<StdCwCupTotal>;
  using Ranking = PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3;
  struct RankItem : GUIGridCell {
    void Show(const PROTO_RANKING::TSheetRow& row, int limit);
    void OnPressIcon();
    Child<Label> mRankingValue{this, "RankingValue"}, mFleetNameValue{this, "FleetNameValue"},
        mCurScore{this, "CurScore"};
    Node mGoUp{this, "GoUp"};
    Click mWhy{this, "GoUp", &RankItem::OnPressIcon};
  };
  struct Board : GUIGridCell {
    void Show(const Ranking& ranking, const Season& season);
    void SlideTo(float from, float to);
    Child<Texture> mSeasonBG{this, "SeasonBG"};
    Child<Label> mStartAndEndTime{this, "StartAndEndTime"}, mFirstFleetName{this, "FirstFleetName"};
    GUIGrid<RankItem> mRanks{this, "RankGrid", "RankItem"};
  };
  struct SeasonTag : TagItem {
    Child<Label> mLabel{this, "Label"};
    Node mSprite{this, "Sprite"};
    void Selected(bool isChosen) override { mSprite.SetActive(isChosen); }
  };
  void ListSeasons();
  void AskForChampion();
  void Ask(const Season& season);
  void Leaf(int by);
  void SelectedTag(int index);
  void ShowTags();
  void ShowChampion();
  void OnReciveDatas(const Ranking& ranking);
  void OnCwcubFleetRecord(const PROTO_CW_CUP::TSM_CWCUP_FLEET_RECORD& record);

  List<Season> mSeasons;                      // the earliest first
  int mCurrent = 0, mShown = 0, mAsked = 0;   // of StdCwCupTotal; 0: none
  std::string mChampion;                      // of the last cup
  int mFront = 0;                             // the board in view
  std::optional<float> mSwipeFrom;
  bool mHasLeafed = false;   // by the finger that is still down

  Child<Label> mDesc{this, "CupMatchSeasonDesc", "ID_CupMatchSeasonDesc"};
  Slot<Board> mBoards[2]{{this, "CurSeasonInfo"}, {this, "NextSeasonInfo"}};
  TagUI<SeasonTag> mTagUI{this, "TagGrid", &CupSeasonBoards::SelectedTag, "TagItem"};
  WhileShown mRanking{this, &CupSeasonBoards::OnReciveDatas, OnReceiveRankDataSimple3};
  WhileShown mRecord{this, &CupSeasonBoards::OnCwcubFleetRecord, OnDelegateReceiveCwcubFleetRecord};
};
