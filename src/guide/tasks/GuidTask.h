// A guide task: controls that are to be pressed one after the other. Datas/Guids/NAME.txt lists them, each with its row
// in StdGuid, which says what the adjutant tells and whether anything else may be touched. The console starts one:
// "guid 210". What the server has noted as learned is pressed by itself.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "guide/TouchFocus.h"
#include "guide/tasks/guide_steps.h"
#include "tables/StdGuid.h"

class EventListener;

class GuidTask : public Tracked {
 public:
  explicit GuidTask(int id);
  ~GuidTask() override;
  bool IsOver() const { return mIsOver; }

 private:
  using GuidItem = GuideStep<StdGuid>;
  static bool IsLearned(const StdGuid& step);
  Routine Run();
  Routine Repeat(GuidItem item);
  Routine Teach(GuidItem item);
  void AimAt(Weak<SceneObject> target, const StdGuid& step);
  void OnClicked(EventListener& listener);
  void End();

  List<GuidItem> mItems;
  std::optional<TouchFocus> mFocus;
  Weak<SceneObject> mTarget;
  bool mIsClicked = false, mIsOver = false;
};
