// How the player has moved on the ladder: his score counts up or down, or a new division drops in with its prizes.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/matches/rankings.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"

struct StdSports;
namespace PROTO_LADDER {
struct TSM_LADDER_RANK_UP;
}

class LadderRankUpFrameUILogic : public OneByOne<PopUp> {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;   // a Ref<TSM_LADDER_RANK_UP>
  void OnUpdate() override;
  void OnClose() override;   // not before all is shown

 private:
  struct LadderRankUpRewardItem : NewSimpleItemBase {
    void Show(int item, int count);
    Node mTeamObj{this, "TeamObj"};   // comes a little later than the one before
    Node mExpSprite{this, "ExpSprite"};
  };
  Routine TellScore();
  Routine TellRankUp();
  std::optional<Routine> mTelling;
  void DropBadge();
  void FillRewards();
  void LetClose(bool mayClose);
  void OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& ranking);
  bool IsPromotion() const;

  Ref<PROTO_LADDER::TSM_LADDER_RANK_UP> mChange;
  Row<StdSports> mDivision;   // of the new score; may be none
  bool mCanClose = true;
  float mTime = -1;   // of the count, 0 to 1; -1: it stands

  Click mMark{this, "Mark", &LadderRankUpFrameUILogic::OnClose};
  Child<Label> mTitleLabel{this, "TitleLabel", "ID_CongratulationsLevelUp"}, mRankName{this, "RankName"};
  Child<Sprite> mSprotsIcon{this, "SprotsIcon"};
  Node mAnimaterObj{this, "AnimaterObj"}, mNoUpRankAnimaterObj{this, "NoUpRankAnimaterObj"}, mScore{this, "Score"};
  Node mPlace{this, "Place"};   // among all captains, if that ladder has a list
  Child<Label> mNoUpRankScore{this, "NoUpRankScore"};
  Child<ProgressBar> mExpProgressBar{this, "ExpProgressBar"};
  Node mUp{this, "Up"}, mDown{this, "Down"};
  Child<Label> mDescribe{this, "Describe", "ID_BattleValueRankingRealTimeRanking"}, mAddScore{this, "AddScore"};
  Child<Label> mRewardDesc{this, "RewardDesc", "ID_LadderLevelUpAwardTitle"};
  Child<Label> mCloseTip{this, "CloseTip", "ID_PeaksCombat_CloseTip"};
  GUIGrid<LadderRankUpRewardItem> mRewards{this, "RewardGrid", "RewardItem"};
  WhileShown mRanking{this, &LadderRankUpFrameUILogic::OnReceiveRankData, ::OnReceiveRankData};
};
