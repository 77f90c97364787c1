// The lobby, between battles.
#pragma once
#include "core/stage.h"

class DepotStage : public IStage {
 public:
  static inline bool DepotReady = false;   // its screens have been built

  StageType GetStageType() const override { return StageType_Depot; }
  void OnEnterStage(StageType LastStage) override;
  void OnCreateUI() override;
  void OnLeaveStage(StageType NewStage) override;
  void OnUpdate() override;

 private:
  void OnReveiveDepotDatasFromServerFinished();   // the lobby server has sent all of the player's data
  void OnDepotSceneLoadFinished();
  void DepotAllFinished();
};
