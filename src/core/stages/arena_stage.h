// A battle against others. Its scene can be entered and left; the battle itself isn't built yet.
#pragma once
#include "core/stages/scene_stage.h"

class ArenaStage : public SceneStage {
 public:
  StageType GetStageType() const override { return StageType_Arena; }

 protected:
  std::string SceneName() const override { return "Level05"; }
  void OnSceneLoadFinished() override { NOT_BUILT_YET("battles"); }
};
