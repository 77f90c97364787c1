// One tour on its way. Each kind of step is a routine; all of them end with the tour.
#pragma once
#include <optional>

#include "data/tables/meta_data.h"
#include "engine/scene/routine.h"
#include "guide/GuideFinger.h"
#include "guide/TouchFocus.h"

class EventListener;
class Toggle;
struct StdSteps;

class Tour : public Tracked {
 public:
  enum Outcome { Done, Failed };
  Tour(int process, List<Row<StdSteps>> steps);
  bool IsOver() const { return mIsOver; }
  bool IsWaiting() const { return mIsWaiting; }   // until the player is at some screen
  void End(Outcome outcome);                      // also a failed one counts as done: it doesn't come again

 private:
  Routine Run();
  Routine Talk(Row<StdSteps> step);
  Routine Press(Row<StdSteps> step);
  Routine WaitFor(Row<StdSteps> step);
  Routine Jump(Row<StdSteps> step);
  Routine Hint(Row<StdSteps> step);
  Routine Point(Row<StdSteps> step);
  Routine Drag(Row<StdSteps> step);
  Routine Skip(Row<StdSteps> step);
  Routine Do(Row<StdSteps> step);
  void Complete(const StdSteps& step);
  void OnClicked(EventListener& listener);
  void OnTurned(Toggle& toggle);
  void OnDropped(SceneObject& item);

  const int mProcess;
  const List<Row<StdSteps>> mSteps;
  GuideFinger mFinger;
  std::optional<TouchFocus> mFocus;   // while only one thing can be touched, or nothing yet
  Weak<SceneObject> mTarget;          // of a press
  Weak<SceneObject> mDropAt;          // where something is to be dropped
  Weak<SceneObject> mSpokenOf;        // what the next words are about
  bool mWentAhead = false;            // he has touched that before he was asked to
  bool mIsClicked = false, mHasFailed = false, mIsOver = false, mIsWaiting = false;
};
