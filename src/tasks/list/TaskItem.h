// A task in the list: how far it is, its prizes, and a button that leads there or takes them.
#pragma once
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/screen.h"
#include "ui/sharing/share_for_gift.h"

namespace PROTO_TASK {
struct TTaskInfo;
}

class TaskItem : public GUIGridCell {
 public:
  void ReloadDatas(const Ref<PROTO_TASK::TTaskInfo>& task);
  bool Shows(std::uint32_t taskId) const;
  void PlayAnimation();   // it turns over

 private:
  void ShowButton(bool isDone);
  void ShowPrizes();
  void OnClickGoTO();

  Child<Sprite> mMark{this, "Mark"};
  Child<Label> mTitle{this, "TaskTitleName"}, mContent{this, "TaskContent"};
  GUIGrid<TaskItemContentItem> mPrizes{this, "TaskItemGrid", "TaskContentItem"};
  Click mGo{this, "GoToButton", &TaskItem::OnClickGoTO};
  Click mShareButton{this, "ShareButton", [] { ShareForGift(SocialNetwork::Achievement); }, "ID_Share"};
  Node mFinished{this, "Finished"};
  Child<Label> mFinishedTime{this, "FinishedTime"};   // of an achievement
  Ref<PROTO_TASK::TTaskInfo> mTask;
};
