// The base of stages that have a scene of their own: loads it, and returns to the lobby when there is none (defined in
// src/stages/). Meanwhile the lobby's session is kept up.
#pragma once
#include "core/stages/stage.h"

class SceneStage : public IStage {
 public:
  void OnEnterStage(StageType lastStage) override;
  void OnLeaveStage(StageType newStage) override;
  void OnUpdate() override;

 protected:
  virtual std::string SceneName() const = 0;
  virtual void OnSceneLoadFinished() = 0;
  virtual void ShowLoading();
  virtual bool FadesFrom(StageType /*LastStage*/) const { return true; }   // through black
  void OnSceneLoadFailed();
};
