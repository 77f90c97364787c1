// A stage on the chart: a light whose look tells its kind, and the way to the next one.
#pragma once
#include "career/chart/BezierLine.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

struct StdCampaignCheckPoint;

class MapCareerItem : public GUIGridCell {
 public:
  void UpdateItem(const Row<StdCampaignCheckPoint>& stage);
  void SetLine(const Row<StdCampaignCheckPoint>& next);   // none: it is the last one
  void SetSelected(int stageId);

 private:
  void ClickPoint();
  Child<BezierLine> mLine{this, "Line"};
  Child<Sprite> mPoint{this, "Point"}, mCur{this, "Cur"};
  Node mRewardTip{this, "RewardTip"}, mEffect{this, "Effect"};
  Click mTouch{this, "Point", &MapCareerItem::ClickPoint};
  Row<StdCampaignCheckPoint> mStage;
};
