// What is left of a recruitment or a training, with the ways to end it. Fragment `AcademyWork`.
#pragma once
#include "data/global/port/academy_places.h"
#include "data/global/port/port_works.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class WorkFoot : public GUIGridCell {
 public:
  void Show(const Ref<PortWorks::Work>& work);   // none: hidden
  void CountDown();
  std::function<void()> onHurry, onCancel;

 private:
  void OnHurry() { onHurry(); }
  void OnCancel() { onCancel(); }
  Child<Label> mTime{this, "CurTimeLabel"};
  Child<ProgressBar> mProgress{this, "CurProgressBar"};
  Click mSpeedUpButton{this, "SpeedUpButton", &WorkFoot::OnHurry, "ID_NavaPortSpeedUp"};
  Click mCancelButton{this, "CancelButton", &WorkFoot::OnCancel, "ID_Cancel"};
  Ref<PortWorks::Work> mWork;
};

void ShowRoom(Button& begin, QueueType type);   // grey while all places are taken; a touch still says why
