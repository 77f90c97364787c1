// A guide task: controls that are to be pressed one after the other. Datas/Guids/NAME.txt lists them, each with its row
// in StdGuid, which says what the adjutant tells and whether anything else may be touched. The console starts one:
// "guid 210". What the server has noted as learned is pressed by itself. Of what has a `specialHigh` she only speaks. A
// step without a control is taught by its screen, which asks for it and ends it.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "guide/GuideFinger.h"
#include "guide/TouchFocus.h"
#include "guide/tasks/guide_steps.h"
#include "tables/StdGuid.h"

class EventListener;

constexpr int kGuideShipChoice = 50007;   // steps that a screen ends
constexpr int kGuideLineUp = 2800800;

class GuidTask : public Tracked {
 public:
  explicit GuidTask(int id);
  ~GuidTask() override;
  static int Current();         // the step that runs, by its row; 0: none
  static void Pass(int step);   // the player has done what it asks for

 private:
  using GuidItem = GuideStep<StdGuid>;
  static bool IsLearned(const StdGuid& step);
  Routine Run();
  Routine Repeat(GuidItem item);
  Routine Teach(GuidItem item);
  Routine Explain(GuidItem item);
  Routine Ask(GuidItem item);
  void AimAt(Weak<SceneObject> target, const StdGuid& step);
  void OnClicked(EventListener& listener);
  void End();

  List<GuidItem> mItems;
  GuideFinger mFinger;
  std::optional<TouchFocus> mFocus;
  Weak<SceneObject> mTarget;
  int mStep = 0;
  bool mIsDone = false, mIsOver = false;
};
