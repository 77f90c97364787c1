// How the player stands on the ladder, while a ranked match is looked for: what the next division takes and brings, or,
// at the top, who is just before and behind him.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/cells/SimpleItemBase.h"

namespace PROTO_RANKING {
struct TRankingResultRow;
struct TSM_RANKING_RESULT;
}

int GetExpectLadderScore(std::int64_t score);   // what a captain with that score may reach

class HighLadderPush : public GUIGridCell {
 public:
  void UpdataInfo(const Ref<PROTO_RANKING::TSM_RANKING_RESULT>& ranking);   // none has come yet: his divisions
  void UpdateLadderFightCount();

 private:
  struct LadderChildOne : GUIGridCell {
    void ShowOwn();
    void ShowNext();
    void UpdateLadderFightCount();

   private:
    void ShowScore(int score, int ladder);
    void ShowRewards(int ladder);
    Child<Sprite> mLadderSprite{this, "LadderSprite"}, mLadderParagraphSprite{this, "LadderParagraphSprite"};
    Child<Label> mDanGradingLabel{this, "DanGradingLabel"}, mDanGradingCount{this, "DanGradingCount"},
        mDanGradingValue{this, "DanGradingValue"};
    Node mEstimateIntegral{this, "EstimateIntegral"}, mReward{this, "Reward"};
    Child<Label> mIntegralLabel{this, "IntegralLabel", "ID_Match_Expected_integral"},
        mIntegralValue{this, "IntegralValue"}, mFirstLabel{this, "FirstLabel"};
    Child<Label> mDanGradingReward{this, "DanGradingReward"},
        mGetAllLabel{this, "GetAllLabel", "ID_Match_Has_AllAwards"};
    GUIGrid<NewSimpleItemBase> mRewards{this, "ItemGrid"};
  };
  struct LadderChildTwo : GUIGridCell {
    void Show(const Ref<PROTO_RANKING::TRankingResultRow>& row, int ladder, bool isBehind);   // none: hidden
    Child<Label> mLadderDesc{this, "LadderDesc"}, mName{this, "Name"}, mDanGradingLabel{this, "DanGradingLabel"};
    Child<Label> mDanGradingCount{this, "DanGradingCount"}, mDanGradingValue{this, "DanGradingValue"};
    Child<Sprite> mLadderSprite{this, "LadderSprite"};
  };
  void ShowNeighbours(const PROTO_RANKING::TSM_RANKING_RESULT& ranking, int ladder);

  Node mLevelOne{this, "LadderLevel1"}, mLevelTwo{this, "LadderLevel2"}, mArrow{this, "Arrow"};
  Slot<LadderChildOne> mOwn{this, "LadderLevel1/Left"}, mNext{this, "LadderLevel1/Right"},
      mCentre{this, "LadderLevel2/Centre"};
  Slot<LadderChildTwo> mBehind{this, "LadderLevel2/Left"}, mAhead{this, "LadderLevel2/Right"};
};
