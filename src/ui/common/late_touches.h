// For a question that others end, or whose time runs out: a touch that was meant for it comes too late, and buys
// nothing on the page below.
//   if (IsOver()) { mLate.Note(*this); return Close(); }   HideUI: Screen::HideUI(); mLate.Spare();
#pragma once

class UIBase;

class LateTouches {
 public:
  void Note(const UIBase& question);   // as it ends by itself
  void Spare();                        // once it is hidden

 private:
  bool mAreComing = false;
};
