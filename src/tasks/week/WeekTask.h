// A task of the first week, with its prizes and the button that takes them, or leads to where it is done.
#pragma once
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/screen.h"

struct StdTaskManage;

class WeekTask : public GUIGridCell {
 public:
  void ReFleshData(const Row<StdTaskManage>& task);

 private:
  void ClickGo();
  Child<Label> mName{this, "lblTaskDesc"}, mProgress{this, "lblTaskProgress"}, mCaption{this, "btnDayReward/lblDay"};
  GUIGrid<TaskItemContentItem> mPrizes{this, "listGrdItems", "prefabGetItem"};
  Click mTake{this, "btnDayReward", &WeekTask::ClickGo};
  Child<Sprite> mFace{this, "sprBtnBg"};
  Node mGlow{this, "goPar"};
  Row<StdTaskManage> mTask;
};
