// The first battle of a new player: it needs no server of its own, and the tutorial leads through it.
#pragma once
#include "core/stages/scene_stage.h"

class GuideStage : public SceneStage {
 public:
  StageType GetStageType() const override { return StageType_Guide; }
  void OnEnterStage(StageType lastStage) override;
  void OnLeaveStage(StageType newStage) override;

 protected:
  std::string SceneName() const override;   // the rules may name another sea
  void OnSceneLoadFinished() override;
};
