// Stages whose hosts aren't built yet: they can be entered and left, and show their scene.
#pragma once
#include "core/stage.h"

class UpdateStage : public IStage {
 public:
  StageType GetStageType() const override { return StageType_Update; }
  void OnEnterStage(StageType LastStage) override;
};

// Loads a scene and returns to the lobby when there is none.
class SceneStage : public IStage {
 public:
  void OnEnterStage(StageType LastStage) override;
  void OnLeaveStage(StageType NewStage) override;
  void OnUpdate() override;

 protected:
  virtual std::string SceneName() const = 0;
  virtual void OnSceneLoadFinished() { NOT_BUILT_YET("this stage"); }
  void OnSceneLoadFailed();
};

class ArenaStage : public SceneStage {
 public:
  StageType GetStageType() const override { return StageType_Arena; }

 protected:
  std::string SceneName() const override;
};

class GuideStage : public SceneStage {
 public:
  StageType GetStageType() const override { return StageType_Guide; }

 protected:
  std::string SceneName() const override;
};

class NavalStage : public SceneStage {
 public:
  StageType GetStageType() const override { return StageType_Naval; }

 protected:
  std::string SceneName() const override;
};

class SLGStage : public SceneStage {
 public:
  StageType GetStageType() const override { return StageType_SLG; }

 protected:
  std::string SceneName() const override;
};

class PokerLandStage : public IStage {
 public:
  static PokerLandStage& Instance();   // the same one whenever the card game is opened
  StageType GetStageType() const override { return StageType_LandBattle; }
  void OnEnterStage(StageType LastStage) override;
};
