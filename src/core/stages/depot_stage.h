// The lobby, between battles. It also owns the lobby server's session, wherever the player is.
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

  void OnReveiveDepotDatasFromServerFinished();   // the lobby server has sent all of the player's data

  // The session, to the address that NetSubSystem holds.
  static void ConnectDepotServer();
  static void OnConnectDepotServerSuccess();
  static void OnConnectDepotServerFailed();

 private:
  void OnDepotSceneLoadFinished();
  void DepotAllFinished();
  void CheckReconnect();

  float mWaitingTime = 0;   // seconds for which the session has been connecting
};
