// A battle against others, played or looked at: its map, its loading screen, its server's data, and then the battle
// itself (battle/control/controller_manager.h), which also leads back to the lobby.
#pragma once
#include "core/stages/scene_stage.h"

namespace PROTO_ACTION {
struct TSM_POING;
}

class ArenaStage : public SceneStage {
 public:
  StageType GetStageType() const override { return StageType_Arena; }
  void OnEnterStage(StageType lastStage) override;
  void OnLeaveStage(StageType newStage) override;
  void OnUpdate() override;
  bool OnBackKey() override;   // offers to leave, unless a screen is open: that closes first

 protected:
  std::string SceneName() const override;
  void OnSceneLoadFinished() override;
  void ShowLoading() override;

 private:
  void OnReveiveArenaDatasFromServerFinished();
  void OnReceiveServerPong(const PROTO_ACTION::TSM_POING& pong);
  void CheckReconnect();
  void ReportingFrame();
  std::int64_t mFrameWaitingTime = 0;   // seconds of the battle, until the next report
};
