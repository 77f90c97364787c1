// Holds the current stage and changes it (defined in src/stages/). StageManagerSubsystem::EnterDepotStage() and its
// like are the ways to go.
#pragma once
#include "core/stages/stage.h"
#include "core/subsystem.h"

class StageManagerSubsystem : public ISubsystem {
 public:
  StageManagerSubsystem() = default;
  StageManagerSubsystem(const StageManagerSubsystem&) : ISubsystem() {}   // stages are never copied

  StageType GetCurStageType() const;
  StageType GetLastStageType() const { return mLastStageType; }
  Weak<IStage> GetCurStage() const { return mCurStage.get(); }
  void EnterStage(std::unique_ptr<IStage> stage);
  void StepToStageByLoadingNetLoss();   // the lobby's connection was lost while a scene was loading

  // Nothing happens when that stage is current already, but for updates and battles, which begin anew.
  static void EnterUpdateStage();
  static void EnterLoginStage();
  static void EnterDepotStage();
  static void EnterArenaStage();
  static void EnterGuideStage();
  static void EnterNavalStage();
  static void EnterSLGStage();
  static void EnterPokerStage();   // over the current stage, which stays

  void Update() override;
  void LateUpdate() override;

 private:
  std::unique_ptr<IStage> mCurStage;
  StageType mLastStageType = StageType_None;
};
