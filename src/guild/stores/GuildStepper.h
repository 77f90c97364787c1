// A count between two buttons. A tap is one step; held for a second, it runs, and for things ever faster.
//   Slot<GuildStepper> mCount{this, "Stepper"};   mCount->onChange = …;   mCount->SetRange({.step = 5, .most = 60});
#pragma once
#include "engine/scene/routine.h"
#include "ui/framework/gui_grid.h"

class GuildStepper : public GUIGridCell {
 public:
  struct Range {
    std::int64_t step = 1, least = 1, most = 1;
    bool isWhole = false;   // only whole steps
    bool isMoney = false;   // doesn't run faster and faster
  };
  void Init() override;
  void SetRange(const Range& range);   // the count stays, within it
  std::int64_t Count() const { return mCount; }
  void SetCount(std::int64_t count);   // within the range
  std::function<void()> onChange;      // only of what the player does

 private:
  void OnClickAddButton(SceneObject&, bool isPressed) { Press(isPressed ? 1 : 0); }
  void OnClickDisButton(SceneObject&, bool isPressed) { Press(isPressed ? -1 : 0); }
  void Press(int way);
  void Move(int way, int steps);
  Routine Run(int way);
  Node mAddButton{this, "AddButton"}, mDisButton{this, "DisButton"};
  Range mRange;
  std::int64_t mCount = 1;
  std::optional<Routine> mRun;
};
