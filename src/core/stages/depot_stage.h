// The lobby, between battles (defined in src/stages/).
#pragma once
#include "core/random.h"
#include "core/stages/stage.h"

namespace PROTO_MATCH {
struct TSM_ROOM_MATCH_START;
}

class DepotStage : public IStage {
 public:
  static inline bool DepotReady = false;   // its screens have been built

  StageType GetStageType() const override { return StageType_Depot; }
  void OnEnterStage(StageType lastStage) override;
  void OnCreateUI() override;
  void OnLeaveStage(StageType newStage) override;
  void OnUpdate() override;
  bool OnBackKey() override;   // until the first guides are over it closes no page, but asks whether to quit

 private:
  void OnReveiveDepotDatasFromServerFinished();   // the lobby server has sent all of the player's data
  void OnDepotSceneLoadFinished();
  void DepotAllFinished();
  void OnArenaGameMatchEnter();
  void OnArenaGameMatchStart(const PROTO_MATCH::TSM_ROOM_MATCH_START& match);
  void PlayAmbience();

  bool mIsHeldUp = false;                      // by a battle that is being joined
  float SimilatorFireTime = 0, BirdTime = 0;   // seconds since the last distant gunfire, since the last gulls
  float BirdTimdMax = float(RandomRange(20, 40));
};
