// Both camps: their totals, who leads them, and what the winners get. Anybody can be cheered for.
#pragma once
#include "engine/widgets/controls.h"
#include "events/camps/CampTotals.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

namespace PROTO_CAMP_FIGHT {
struct TLikesNode;
}

// The player is asked first, unless he has ticked that he needn't be; that holds until the camps are opened anew.
void ShowDianZanDialogueBox(const PROTO_CAMP_FIGHT::TLikesNode& whom, std::uint32_t camp);
void AskBeforeLikesAgain();

class CampFightCampHome : public GUIGridCell {
 public:
  void Show();
  void ShowDianZanEffect(std::uint32_t camp, std::uint32_t place);   // 1: who leads

 private:
  struct LikeButton : GUIGridCell {   // on the button's own node
    void Show(const Ref<PROTO_CAMP_FIGHT::TLikesNode>& whom, std::uint32_t camp);
    void Play();
    void Init() override;
    void OnClick() { ShowDianZanDialogueBox(*mWhom, mCamp); }
    void OnHold(SceneObject&);   // goes on liking, unless a question would come each time
    Click mButton{this, ".", &LikeButton::OnClick};
    Node mDianZanPart{this, "YRLA_fx_ui_dianzan"};
    Ref<PROTO_CAMP_FIGHT::TLikesNode> mWhom;
    std::uint32_t mCamp = 0;
  };
  struct InfoCell : GUIGridCell {
    Child<Label> mNameLabel{this, "NameLabel"}, mRankLabel{this, "RankLabel"}, mScoreLabel{this, "ScoreLabel"};
    Child<ProgressBar> mProgressBar{this, "ProgressBar"};
    Node mBg{this, "Bg"};
    Slot<LikeButton> mLike{this, "DianZanButton"};
  };
  struct Side : GUIGridCell {
    void Show(std::uint32_t camp);
    Child<Label> mNameLabel{this, "LeaderName"}, mFirstScoreLabel{this, "LeaderScore"},
        mServerNameLabel{this, "LeaderServer"};
    Slot<LikeButton> mLike{this, "LeaderLike"};
    GUIGrid<InfoCell> mGrid{this, "Grid", "Info"};
  };
  void OnClickEnterButton();
  void OnClickHelpButton();

  Slot<CampTotals> mScores{this, "Scores"};
  Slot<Side> mSides[2]{{this, "LeftSide"}, {this, "RightSide"}};
  Child<Label> mCampAwardLabel{this, "CampAwardLabel", "ID_CampFight_CampAward"},
      mFinishTimeLabel{this, "FinishTimeLabel"};
  GUIGrid<NewSimpleItemBase> mAwardGrid{this, "TaskItemGrid", "Item"};
  Click mEnterButton{this, "EnterButton", &CampFightCampHome::OnClickEnterButton, "ID_CampFight_Enter"};
  Node mEnterRedPoint{this, "EnterButton/RedPoint"};
  Click mHelpButton{this, "HelpButton", &CampFightCampHome::OnClickHelpButton};
};
