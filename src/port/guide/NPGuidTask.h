// One thing that the harbour master explains: his words, and where to touch next. All else may be touched, too.
#pragma once
#include "engine/scene/routine.h"
#include "guide/GuideFinger.h"
#include "guide/tasks/guide_steps.h"
#include "port/guide/GuideManager.h"
#include "tables/StdNPGuid.h"

class EventListener;
class SceneObject;

class NPGuidTask : public Tracked {
 public:
  explicit NPGuidTask(NpGuide stage);
  ~NPGuidTask() override;
  NpGuide Stage() const { return mStage; }
  bool IsOver() const { return mIsOver; }
  void FinishTask();   // it doesn't come again
  void OnEnterBuilding() { mIsClicked = mIsClicked || mIsAtBuilding; }

 private:
  Routine Run();
  Routine Teach(GuideStep<StdNPGuid> item);
  void PointAt(const GuideStep<StdNPGuid>& item);
  void Rest();
  void OnClicked(EventListener& listener);

  const NpGuide mStage;
  List<GuideStep<StdNPGuid>> mGuids;
  GuideFinger mFinger;
  Weak<SceneObject> mTarget;
  bool mIsAtBuilding = false, mIsClicked = false, mIsOver = false;
};
