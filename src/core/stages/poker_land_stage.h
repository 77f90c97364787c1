// The card game (defined in src/stages/). It is played over the lobby, which stays the current stage; there is one for
// the whole run.
#pragma once
#include "core/stages/stage.h"

class PokerLandStage : public IStage {
 public:
  static inline bool IsOpen = false;   // its screen
  static PokerLandStage& Instance();
  static void DisConnect();
  static void PlayMianSenceBGSound();   // the lobby's music again

  StageType GetStageType() const override { return StageType_LandBattle; }
  void OnEnterStage(StageType lastStage) override;
  void OnUpdate() override;   // from its screen, in each frame
  static void OnConnectPokerServerFailed();

 private:
  void Connect();
  static inline bool enterConnect = false;   // an attempt is under way
  int ConnectTimes = 0;
  float ConnectTimeOffset = 0;   // seconds since that attempt
};
