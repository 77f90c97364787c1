// How many of something: a number to type between two buttons, which go faster the longer they are held. Fragment
// `HowMany`: `Slot<CountChoice> mCount{this, "Count"};`
#pragma once
#include "engine/widgets/controls.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/gui_grid.h"

class CountChoice : public GUIGridCell {
 public:
  void Init() override;
  void Offer(int count, int most);         // from 1 to `most`
  void StepOnly() { mStepsOnly = true; }   // held buttons don't go on
  int Count() const;                       // as it stands in the field, also while he types
  Notification<> onChange;

 private:
  void Choose(std::int64_t count);
  int Step(const HeldButton& button) const;
  void OnAdd();
  void OnDis();
  void OnMin() { Choose(1); }
  void OnMax() { Choose(mMost); }
  void OnType();
  void OnLeave() { Choose(Count()); }

  HeldButton mAddButton{this, "AddButton", &CountChoice::OnAdd}, mDisButton{this, "DisButton", &CountChoice::OnDis};
  Click mMinButton{this, "MinNumButton?", &CountChoice::OnMin}, mMaxButton{this, "MaxNumButton?", &CountChoice::OnMax};
  Child<InputField> mInput{this, "Input"};
  int mMost = 1;
  bool mStepsOnly = false;
};
