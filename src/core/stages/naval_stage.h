// The home port as a scene of its own (defined in src/stages/). The lobby also shows the port, without leaving its
// stage.
#pragma once
#include "core/stages/scene_stage.h"

class NavalStage : public SceneStage {
 public:
  static inline bool NavalReady = false;   // the port is shown
  StageType GetStageType() const override { return StageType_Naval; }
  void OnEnterStage(StageType lastStage) override;
  void OnCreateUI() override;
  void OnLeaveStage(StageType newStage) override;
  void OnUpdate() override;

 protected:
  std::string SceneName() const override;
  void OnSceneLoadFinished() override;
  bool FadesFrom(StageType) const override { return false; }   // clouds hide the change

 private:
  void OnReveiveDepotDatasFromServerFinished();
  void NavalSceneAllFinished();
  static void OnConnectDepotServerFailed();
  bool mHasScene = false, mHasData = false;
  bool CheckDepotServerDisconnected = true;      // once for each visit
  float CheckDepotServerDisconnectedDelay = 5;   // seconds
};
