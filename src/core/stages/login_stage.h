// From the start, and from every logout, to the lobby: asks the launcher for servers, keeps the login server's session,
// and connects the lobby server once the player has confirmed one (defined in src/stages/).
#pragma once
#include "core/stages/stage.h"
#include "engine/lang/any.h"

class LoginStage : public IStage {
 public:
  StageType GetStageType() const override { return StageType_Login; }
  void OnEnterStage(StageType lastStage) override;
  void OnCreateUI() override;
  void OnLeaveStage(StageType newStage) override;
  void OnUpdate() override;

  static void ConnectLoginServer();
  static void ConnectDepotServer();   // at most every 5 s

 private:
  void RegisterMsgFunc();
  void UnRegisterMsgFunc();
  void OnLoginSceneLoadFinished();
  void RequestConnectInfo();
  void ConnectLauncherSuccessed();
  void ConnectLauncherFailed();
  void CheckCDNUpdate();
  void CheckDepotServer();

  float mConnectTimeOffset = 0;
  static inline double mLastConnectFailedTime = -1, mConnectTime = -5;   // -1: no outage
  static inline bool mIsDepotAwaited = false;                            // it hasn't answered the latest attempt
};
