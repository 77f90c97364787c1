// Looks for updates, then goes on to the login. On this platform they come with the package of assets, before the login
// (assets/package_update.h), so there is nothing to wait for.
#pragma once
#include "core/stages/stage.h"

class UpdateStage : public IStage {
 public:
  StageType GetStageType() const override { return StageType_Update; }
  void OnEnterStage(StageType lastStage) override;
  void OnLeaveStage(StageType newStage) override;

 private:
  void OnResourceUpdateFinished();
};
