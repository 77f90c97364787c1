// A long list that tells when a drag has ended beyond one of its ends, so that the screen can fetch more there.
//   UILoopDrag<Record> mRecords{this, "RecordGrid", &Donations::ShowRecord};
//   mRecords.OnArriveBottom() = {this, &Donations::AskForOlderOnes};   // once, in LoadResource
#pragma once
#include "engine/widgets/scroll_view.h"
#include "ui/framework/gui_grid.h"

template <class Cell>
class UILoopDrag : public GUIGrid<Cell> {
 public:
  using GUIGrid<Cell>::GUIGrid;
  Notification<>& OnArriveTop() const { return this->GetParentScrollView()->onPulledPastTop; }
  Notification<>& OnArriveBottom() const { return this->GetParentScrollView()->onPulledPastBottom; }
};
